// What the scene shows in 3D. Components put themselves here while they are active; whoever draws the frame
// calls Draw once, and the pictures of second cameras are in their textures.
#pragma once
#include <vector>

#include "engine/objects/Component.h"
#include "engine/render/Light.h"

class CameraView;
class ParentConstraint;
class WorldRenderer;

// Something that is drawn where its object stands.
class StageThing : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  virtual void TakePlace() = 0;  // before it is drawn
  virtual bool HoldsOthers() const { return false; }
  virtual void Draw(WorldRenderer& renderer) = 0;
};

class Stage {
 public:
  Stage();
  static Stage& Get();

  Light light;  // ModelLibrary::UsualLight, with what a level changes
  Colour background{0, 0, 0, 1};
  bool hasShadows = true;

  void Draw(WorldRenderer& renderer, Vector2 screen);
  // The same in two steps, for who knows only after the first what the interface will cover.
  void DrawPictures(WorldRenderer& renderer);
  void DrawWindow(WorldRenderer& renderer, Vector2 screen, const Rectangle& covered);

  std::vector<StageThing*> things;
  std::vector<CameraView*> cameras;
  std::vector<ParentConstraint*> constraints;

 private:
  void MoveFollowers();
  void MoveListener() const;
};
