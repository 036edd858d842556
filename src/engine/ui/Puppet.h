// A flat figure of a window: a cat, a piggy bank. Its animator plays the clips of its file by their names.
//
//   box #cat size=480
//     Puppet shape=cat                                     // content/animations/cat.puppet
//
//   cat->GetAnimator().Play("touch_left");
//   cat->GetAnimator().Queue("touch_left_idle");
#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/PuppetShape.h"
#include "engine/ui/Graphic.h"

class Puppet : public Graphic, public Animatable {
 public:
  std::string shape;
  FIELDS(shape)

  void Show(std::string_view shape);
  Animator& GetAnimator() { return Animator::Of(Owner()); }
  float LengthOf(std::string_view clip) const;  // in seconds; 0 if it has none of that name

  // "head.turn": a part's x, y, turn, scale, scaleX, scaleY, alpha
  std::optional<Property> FindProperty(std::string_view name) override;

  void OnCreate() override;
  std::optional<float> Measure(int axis) override;
  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  struct Moved {
    float x = 0, y = 0, turn = 0, scale = 1, scaleX = 1, scaleY = 1, alpha = 1;
  };
  void DrawPart(Canvas& canvas, size_t index) const;

  std::shared_ptr<const PuppetShape> known;
  std::vector<std::shared_ptr<const struct Sprite>> sprites;  // of its parts
  std::vector<Moved> moved;
};
