// Leads new players: it offers the lessons one after the other, and keeps the buttons locked that they will
// open. TutorialStep.h tells how a lesson is written.
#pragma once
#include <deque>

#include "engine/objects/Scene.h"
#include "game/player/Tutorial.h"
#include "game/relics/Relics.h"
#include "tutorial/HoledScreen.h"
#include "tutorial/Tutorial2dArrow.h"
#include "tutorial/Tutorial3dArrow.h"
#include "tutorial/TutorialStep.h"
#include "tutorial/UITutorialTips.h"
#include "upgrades/UpgradeButton.h"

class Bench;

class TutorialController : public Component,
                           public Published<TutorialController>,
                           public Tutorial,
                           public TutorialArrows,
                           public UpgradeHints,
                           public RelicLessons {
 public:
  using Published<TutorialController>::Get;
  static void Create();  // above all windows

  void Init() { AddIncompleteSteps(); }
  void StartTutorial() override;
  void TryReInit() override;

  void SkipTutorial(const std::vector<Lesson>& expect);  // all but these
  void SkipStepWithId(Lesson id);
  bool IsTutorialCompleted() const { return _currentSteps.empty(); }

  bool NeedShowRelicFooter(const RelicData* relicData) override;
  bool CanShowRelicTabs() override;
  void PointAt(Element& element, double seconds) override;
  void HopOver(SceneObject& thing) override;
  void ShowSoftTutorial(bool isShown) override;
  void ShowArrow(bool isShown) override;

  void OnCreate() override;

  Ref<HoledScreen> screenHole;
  Ref<UITutorialTips> tutorialTips;
  FIELDS(screenHole, tutorialTips)

 private:
  void AddIncompleteSteps();
  void GetNextStep();
  void Finish(TutorialStep& step);
  void LeaveLevel();
  Routine<> TutorialLoop();
  Routine<> Teach();
  Routine<> PointFor(Ref<Tutorial2dArrow> arrow, double seconds);
  Routine<> LeadToFirstBench(Ref<Bench> bench);
  bool IsCurrent(Lesson id) const { return _currentStep && _currentStep->id() == id; }

  std::vector<std::unique_ptr<TutorialStep>> _allSteps = TutorialStep::MakeAll();
  std::deque<TutorialStep*> _currentSteps;  // the next one first
  TutorialStep* _currentStep = nullptr;     // waits until it can start, or runs
  bool isTeaching = false;
  RoutineHandle loop, lesson;
  Ref<Tutorial2dArrow> upgradeArrow, pointing;
  Ref<Tutorial3dArrow> hopping;
};
