// A scene object with a rectangle: windows and the HUD are made of them. An element lays out what stands in
// it; what it shows and does is the work of its components, as everywhere in the scene.
//
// Lengths are canvas units: the screen is 1080 wide, y grows downwards and turns go clockwise. Position, turn
// and scale are for motion: they count from the place the layout gives, about the element's centre.
#pragma once
#include <array>

#include "engine/animation/Animatable.h"
#include "engine/objects/SceneObject.h"

class Canvas;
class Graphic;
struct Blueprint;
struct TextGround;

struct Length {
  enum Kind : uint8_t { Fit, Fixed, Fill, Reach };
  Kind kind = Fit;
  float value = 0;

  constexpr Length() = default;
  constexpr Length(float value) : kind(Fixed), value(value) {}
  constexpr Length(Kind kind) : kind(kind) {}
  // Of an anchored element: from where it begins to its parent's right or lower edge, and so much further.
  static constexpr Length ToEdge(float further = 0) {
    Length length(Reach);
    length.value = further;
    return length;
  }
  friend bool operator==(const Length&, const Length&) = default;
};
inline constexpr Length kFit = Length::Fit;    // as large as its content
inline constexpr Length kFill = Length::Fill;  // takes the free room

// How an element lies in its parent, and how its own children lie in it.
struct Layout {
  enum Flow : uint8_t { Box, Row, Column, Grid };

  Flow flow = Box;
  std::array<Length, 2> size{};  // width, height
  bool fillsColumn = false;      // with a fitting width: takes the whole width of a column
  Vector2 shift{};               // moves it, except along its row or column

  // An anchored element leaves the flow: its own point `pivot` stands on its parent's point `at`.
  bool isAnchored = false;
  Vector2 at{.5f, .5f}, pivot{.5f, .5f};

  std::array<float, 4> pad{};  // left, top, right, bottom
  float gap = 0;
  Vector2 align{};  // 0 is left or top, 1 is right or bottom
  int across = 3;   // cells of a grid's row
};

class Element : public SceneObject, public Animatable {
 public:
  using SceneObject::SceneObject;

  // What follows is for the element with all that stands in it.
  float alpha = 1;
  bool isInteractable = true;  // false: its buttons don't react
  bool isTouchable = true;     // false: touches go to what lies behind

  bool catchesTouches = false;  // its own rectangle does, so they don't reach what lies behind
  float touchReach = 0;         // and so far around it: for small things
  bool cutsSides = false, cutsTopAndBottom = false;  // hides what stands out there
  bool isBehind = false;                             // drawn before the picture of its parent

  // Any change is laid out at the end of the frame. Code that needs the sizes at once calls Rebuild.
  const Layout& GetLayout() const { return layout; }
  Layout& ChangeLayout();
  void SetWidth(Length width) { ChangeLayout().size[0] = width; }
  void SetHeight(Length height) { ChangeLayout().size[1] = height; }
  void ContentChanged();  // its graphics may want another size
  void Rebuild();
  bool NeedsLayout() const { return needsLayout; }  // something in it has changed

  void ShiftContent(Vector2 by);  // moves all that stands in it, without a new layout
  void PutAt(Vector2 place);      // in its parent, until the next layout
  Vector2 ContentShift() const { return contentShift; }

  Vector2 Size() const { return size; }
  Vector2 Place() const { return place; }          // its upper left corner in its parent, at rest
  Vector2 ContentSize() const { return content; }  // that would show all that stands in it
  Element* ParentElement() const { return parentElement; }
  const std::vector<Element*>& Shown();  // the children that take part: active, and not being destroyed
  const std::vector<Graphic*>& Graphics();

  // Points of the canvas and of the element, counted from its upper left corner.
  Vector2 ToCanvas(Vector2 point) const;
  Vector2 FromCanvas(Vector2 point) const;
  // The topmost element that catches a touch there: this one, one in it, or none.
  Element* FindTouched(Vector2 canvasPoint);
  bool IsInteractableInTree() const;
  float AlphaInTree() const;

  void Draw(Canvas& canvas, const TextGround& ground);
  std::optional<Property> FindProperty(std::string_view property) override;  // for clips: alpha

  // The line of a template that it was made from.
  struct Origin {
    std::shared_ptr<Blueprint> blueprint;
    int node = 0;
  };
  Origin origin;

 protected:
  void OnChildrenChanged() override;
  void OnActiveChanged() override;
  void OnParentChanged() override;
  Vector3 RestingPlace() const override;

 private:
  friend class LayoutStep;
  bool CatchesAt(Vector2 point);
  bool IsAlong(int axis) const { return layout.flow == (axis ? Layout::Column : Layout::Row); }
  bool IsInFlow() const { return !layout.isAnchored; }
  bool IsFirm() const { return isFirm[0] && isFirm[1]; }
  bool IsFirmBox() const { return layout.flow == Layout::Box && IsFirm(); }
  bool CanShrink();
  Length LengthAlong(int axis) const;
  Element& LayoutRoot();

  void LayOut();
  void Measure(int axis);
  float MeasureContent(int axis);
  void Arrange(int axis);
  void ArrangeInLine(int axis);
  void ArrangeCells(int axis);
  void PlaceAlone(Element& child, int axis);
  void Put(Element& child, int axis, float at, float length, bool isFirm);

  Layout layout;
  Element* parentElement = nullptr;
  Vector2 wanted, size, place, contentShift;
  Vector2 content;               // the size that would show all of it
  std::array<bool, 2> isFirm{};  // its content can't change its size
  bool needsLayout = false, isShownKnown = false;
  size_t componentsKnown = 0;
  std::vector<Element*> shown;
  std::vector<Graphic*> graphics;
};

// Where a component stands that is made for the screen.
inline Element& ElementOf(const Component& component) { return static_cast<Element&>(component.Owner()); }
