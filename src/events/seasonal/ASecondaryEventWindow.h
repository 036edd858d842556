// What the two windows of a seasonal event share: they offer its prizes, show what was taken, and say what is
// missing for the others.
#pragma once
#include "engine/ui/Text.h"
#include "equipment/rewards/RewardViews.h"
#include "game/events/FillingEvent.h"
#include "ui/GameWindow.h"

// What the player has just taken, for a moment.
class SecondaryEventWindowRewardAnimations : public Component {
 public:
  void ShowRewardsAnimations(const std::vector<RewardRef>& rewards);

  FIELDS(_rewardAnimations)

 private:
  std::vector<Ref<SecondaryEventProgressRewardView>> _rewardAnimations;
};

class ASecondaryEventWindow : public BaseWindow {
 public:
  WindowType windowType() const override { return WindowType::WindowMode; }
  const FillingEvent& Event() const { return *event; }

  void Claim(const SecondaryEventRewardData& reward);
  void Buy(const SecondaryEventRewardData& reward);          // with real money
  void TellMissing(const SecondaryEventRewardData& reward);  // if anything is

  void OnBecomeTopWindowAgain() override;

  SHARED_FIELDS(BaseWindow, RewardAnimations, hintPanel, hintTitle, hintText)

 protected:
  void PreInit() override;
  void ShowHint(const std::string& title, const std::string& text = "");
  virtual void UpdateUI() = 0;
  virtual void Tick() = 0;  // each second

  std::optional<FillingEvent> event;

 private:
  static void ShowClaimed(Ref<ASecondaryEventWindow> window, const FillingEvent& event,
                          const SecondaryEventRewardData& reward);

  Ref<SecondaryEventWindowRewardAnimations> RewardAnimations;
  Ref<Element> hintPanel;
  Ref<Text> hintTitle, hintText;
  RoutineHandle hidingHint;
  double hintTime = 0;
};
