// Shows models that live, with their animations. They stand side by side on a small stage of their own, far
// from the level, and are drawn only while the element is shown. They keep inside its `pad`.
//
//   box width=400 height=500
//     LivePicture models=chef,waiter motion=people flag=Wait
//
//   picture->Show({{"chef", {{"hat", "beret"}}}});      // other clothes; the movement goes on
//   picture->At(0).GetAnimator().SetTrigger("Wave");
//
// A SwipeRotate on the element, or above it, lets a finger turn them.
#pragma once
#include <memory>

#include "engine/animation/Figure.h"
#include "engine/render/CameraView.h"
#include "engine/render/ModelReference.h"
#include "engine/ui/Graphic.h"

class LivePicture : public Graphic {
 public:
  std::vector<std::string> models;
  std::string motion;  // a plan of content/animations, or none
  std::string flag;    // that their animators have on
  std::string stand;   // a model below each of them, or none; another one comes with Show
  FIELDS(models, motion, flag, stand)

  void Show(const std::vector<ModelReference>& shown);
  Figure& At(size_t index) { return *figures.at(index); }
  const std::shared_ptr<RenderTexture>& Texture() const { return camera->Target(); }

  void OnCreate() override;
  void OnEnable() override;
  void OnFirstFrame() override { LetFingerTurn(); }
  void OnLateFrame() override;
  void OnDisable() override;
  void OnDestroy() override;
  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  Figure& AddFigure();
  void LineUp();
  void LetFingerTurn();
  void FitTexture();
  void FitCamera();
  Rectangle Box() const;  // in the element

  Ref<SceneObject> stage;
  Ref<CameraView> camera;
  std::vector<Ref<Figure>> figures;
  Bounds room;  // that they take when they turn
};
