// The treasure. On a wheel lies the chest of the present stage: the first goods burst it open, and when the
// stage is done the wheel turns the next one up, gold rises around it, and the captain dances.
#pragma once
#include "engine/animation/Figure.h"
#include "level/LevelScene.h"

class ProgressEventChestBubble;

class ProgressEventChestStageView : public Component {
 public:
  void Place(LevelScene& scene);

  Vector3 ScrollFinalPoint() const;  // for a camera that wants to see it
  Vector3 Top() const;               // of the chest, in the world
  void CheerForGoods();              // the captain does, now and then

 private:
  Routine<> ShowStages();
  Routine<> AnimateStage(int stage);
  void ShowPrizes(int fromStage);
  Figure& PutChest(std::string_view side, int stage);
  void OpenChest();
  float HeightOf(size_t heap, int stage) const;
  void RaiseHeaps(int stage);

  Ref<LevelScene> scene;
  Ref<Figure> wheel, leader, chest;
  Ref<ProgressEventChestBubble> bubble;
  std::vector<Ref<SceneObject>> heaps;
  int shownStage = 0;
  bool isOpen = false;  // the chest
  double lastCheer = -kCheerPause;
  static constexpr double kCheerPause = 15;
};
