// Lets a finger move what stands in its element, and cuts off what does not fit. What is moved may be laid
// out in any way; long lists are better made by a ListAdapter.
#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/Touch.h"
#include "engine/objects/Component.h"
#include "engine/ui/ScrollMotion.h"

class Element;
class ScrollBar;
class Touchable;

class ScrollView : public Component {
 public:
  enum Ends : uint8_t { Elastic, Firm, Endless };

  bool isHorizontal = false;
  bool hasBar = true;
  Ends ends = Elastic;
  FIELDS(isHorizontal, hasBar, ends)

  bool isLocked = false;  // fingers don't move it, code still does

  // How far the content has moved: 0 shows its beginning.
  float Offset() const { return motion.position; }
  float LastOffset() const { return motion.most; }
  void SetOffset(float offset);  // at once; it then stands still
  // Goes there in that time. The target is asked all the way, so it may still move.
  Tween& ScrollTo(std::function<float()> target, float seconds = .3f, const Curve& ease = Ease::InOutQuad);
  Tween& ScrollTo(float offset, float seconds = .3f, const Curve& ease = Ease::InOutQuad);
  void Stop();

  bool IsMoving() const { return isHeld || flight.IsRunning() || motion.IsMoving(); }

  // For lists that make their own content. PlaceOf is how far the element is from the content's beginning.
  float ViewLength() const;
  float PlaceOf(const Element& inside) const;
  void Measure();            // takes over at once what has changed in the content
  void KeepPlace(float by);  // what comes before grew by so much: what is in view stays where it is

  Event<> scrolled;               // after any movement, once a frame
  Event<const Touch&> dragEnded;  // it swings on unless ScrollTo now leads it elsewhere

  void OnCreate() override;
  void OnLateFrame() override;
  void OnDisable() override;

 private:
  struct Sample {
    double time;
    float finger;
  };
  Element& Host() const;
  int Axis() const { return isHorizontal ? 0 : 1; }
  float FingerAt(Vector2 pixel) const;  // along the view, whatever moved or scaled it
  void TouchView(const Touch& touch);
  void BeginDrag(const Touch& touch);
  void Drag(const Touch& touch);
  void EndDrag(const Touch& touch);
  void TurnWheel(float notches);
  void ForgetOldSamples(double now);
  void MeasureEnds();
  void ShiftContent();
  void Show();

  Ref<Touchable> touchable;
  ScrollMotion motion;
  Tween flight;
  float flightStart = 0;
  bool isHeld = false;
  float grabbed = 0;            // the finger's place plus the offset that the view would have without ends
  std::vector<Sample> samples;  // where the finger was in the last moments
  float shownOffset = 0;
  Ref<ScrollBar> bar;
};
