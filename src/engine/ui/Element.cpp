#include "engine/ui/Element.h"

#include <algorithm>

#include "engine/base/Run.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Graphic.h"

static constexpr float kFar = 10000;  // beyond every screen

// Lays out all that has changed in a frame, each changed part once.
class LayoutStep {
 public:
  LayoutStep() {
    Loop::On(Step::Layout, [this] {
      for (size_t i = 0; i < changed.size(); ++i) {
        Element* root = changed[i].Get();
        if (root && root->needsLayout) LayOut(*root);
      }
      changed.clear();
    });
  }

  void Add(Element& root) {
    if (std::exchange(root.needsLayout, true)) return;
    changed.push_back(&root);
  }

 private:
  static void LayOut(Element& root) {
    for (auto* above = root.parentElement; above; above = above->parentElement) {
      if (above->needsLayout) return;  // which includes this one
    }
    if (root.IsActiveInTree()) {
      root.LayOut();
    } else {
      root.needsLayout = false;  // it is laid out when it becomes active
    }
  }

  std::vector<Ref<Element>> changed;
};

Layout& Element::ChangeLayout() {
  bool concernsParent = parentElement && !parentElement->IsFirmBox();
  (concernsParent ? parentElement : this)->ContentChanged();
  return layout;
}

void Element::ContentChanged() { Run::Get<LayoutStep>().Add(LayoutRoot()); }

// The nearest element above whose content can't change anything around it.
Element& Element::LayoutRoot() {
  auto* root = this;
  while (auto* parent = root->parentElement) {
    if (root->IsFirm() || root->layout.isAnchored || parent->IsFirmBox()) break;
    root = parent;
  }
  return *root;
}

void Element::Rebuild() {
  auto* root = &LayoutRoot();
  for (auto* above = root->parentElement; above; above = above->parentElement) {
    if (above->needsLayout) root = above;
  }
  root->LayOut();
}

void Element::OnParentChanged() { parentElement = dynamic_cast<Element*>(Parent()); }

void Element::OnChildrenChanged() {
  isShownKnown = false;
  if (!IsFirmBox()) ContentChanged();  // else each child stands for itself, and speaks up when it is active
}

void Element::OnActiveChanged() {
  if (IsActiveInTree()) ContentChanged();
}

const std::vector<Element*>& Element::Shown() {
  if (!isShownKnown) {
    isShownKnown = true;
    shown.clear();
    for (auto* child : Children()) {
      if (!child->IsActive() || child->IsBeingDestroyed()) continue;
      if (auto* element = dynamic_cast<Element*>(child)) shown.push_back(element);
    }
  }
  return shown;
}

const std::vector<Graphic*>& Element::Graphics() {
  if (componentsKnown != Components().size()) {
    componentsKnown = Components().size();
    graphics.clear();
    for (auto& component : Components()) {
      if (auto* graphic = dynamic_cast<Graphic*>(component.get())) graphics.push_back(graphic);
    }
  }
  return graphics;
}

// Widths first, measured from the leaves up and given out from the root down; then heights, so that a text
// knows its width before it breaks into lines.
void Element::LayOut() {
  for (int axis : {0, 1}) {
    Measure(axis);
    if (!parentElement) {
      size[axis] = wanted[axis];
      isFirm[axis] = layout.size[size_t(axis)].kind == Length::Fixed;
      ForgetWorld();
    } else if (layout.isAnchored || parentElement->layout.flow == Layout::Box) {
      parentElement->PlaceAlone(*this, axis);
    }
    Arrange(axis);
  }
}

Length Element::LengthAlong(int axis) const {
  Length length = layout.size[size_t(axis)];
  bool fills = axis == 0 && length.kind == Length::Fit && layout.fillsColumn && !layout.isAnchored &&
               parentElement && parentElement->layout.flow == Layout::Column &&
               parentElement->layout.align.x == 0;
  return fills ? kFill : length;
}

void Element::Measure(int axis) {
  for (auto* child : Shown()) child->Measure(axis);
  content[axis] = MeasureContent(axis);  // asked even if the size is given: texts break here
  Length length = layout.size[size_t(axis)];
  wanted[axis] = length.kind == Length::Fixed ? length.value : content[axis];
}

float Element::MeasureContent(int axis) {
  for (auto* graphic : Graphics()) {
    if (auto length = graphic->Measure(axis)) return *length;
  }
  float sum = 0, most = 0;
  int count = 0;
  for (auto* child : Shown()) {
    if (!child->IsInFlow()) continue;
    sum += child->wanted[axis];
    most = std::max(most, child->wanted[axis]);
    ++count;
  }
  float inner = most;
  if (layout.flow == Layout::Grid) {
    int cells = axis == 0 ? layout.across : (count + layout.across - 1) / layout.across;
    inner = most * float(cells) + layout.gap * float(std::max(0, cells - 1));
  } else if (IsAlong(axis)) {
    inner = sum + layout.gap * float(std::max(0, count - 1));
  }
  return inner + layout.pad[size_t(axis)] + layout.pad[size_t(axis) + 2];
}

void Element::Arrange(int axis) {
  needsLayout = false;
  if (layout.flow == Layout::Grid) {
    ArrangeCells(axis);
  } else if (IsAlong(axis)) {
    ArrangeInLine(axis);
  }
  for (auto* child : Shown()) {
    if (!child->IsInFlow() || (!IsAlong(axis) && layout.flow != Layout::Grid)) PlaceAlone(*child, axis);
    child->Arrange(axis);
  }
}

// One after the other. Those that fill share what is left; if the row is too full, texts and rows of texts
// give up some width.
void Element::ArrangeInLine(int axis) {
  float inner = size[axis] - layout.pad[size_t(axis)] - layout.pad[size_t(axis) + 2];
  float rest = inner + layout.gap, yielding = 0;
  int filling = 0;
  for (auto* child : Shown()) {
    if (!child->IsInFlow()) continue;
    rest -= layout.gap;
    if (child->LengthAlong(axis).kind == Length::Fill) {
      ++filling;
    } else {
      rest -= child->wanted[axis];
      if (axis == 0 && child->CanShrink()) yielding += child->wanted[axis];
    }
  }
  float at = layout.pad[size_t(axis)] + (filling ? 0 : layout.align[axis] * std::max(rest, 0.f));
  for (auto* child : Shown()) {
    if (!child->IsInFlow()) continue;
    Length length = child->LengthAlong(axis);
    float given = child->wanted[axis];
    if (length.kind == Length::Fill) {
      given = std::max(0.f, rest / float(filling));
    } else if (axis == 0 && rest < 0 && !filling && child->CanShrink()) {
      given += rest * given / yielding;
    }
    Put(*child, axis, at, given,
        length.kind != Length::Fit && (length.kind == Length::Fixed || isFirm[size_t(axis)]));
    at += given + layout.gap;
  }
}

void Element::ArrangeCells(int axis) {
  float inner = size[axis] - layout.pad[size_t(axis)] - layout.pad[size_t(axis) + 2];
  float length = (inner - layout.gap * float(layout.across - 1)) / float(layout.across);
  if (axis == 1) {
    length = 0;
    for (auto* child : Shown()) {
      if (child->IsInFlow()) length = std::max(length, child->wanted[1]);
    }
  }
  int index = 0;
  for (auto* child : Shown()) {
    if (!child->IsInFlow()) continue;
    int cell = axis == 0 ? index % layout.across : index / layout.across;
    ++index;
    Put(*child, axis, layout.pad[size_t(axis)] + float(cell) * (length + layout.gap), length,
        axis == 0 && isFirm[0]);
  }
}

// For children whose place doesn't depend on the others: anchored ones, those in a box, and across a line.
void Element::PlaceAlone(Element& child, int axis) {
  Length length = child.LengthAlong(axis);
  bool isFirmThere = length.kind == Length::Fixed || (length.kind != Length::Fit && isFirm[size_t(axis)]);
  auto& own = child.layout;
  if (own.isAnchored) {
    float given = child.wanted[axis];
    if (length.kind == Length::Fill) given = size[axis];
    if (length.kind == Length::Reach)
      given = size[axis] * (1 - own.at[axis]) - own.shift[axis] + length.value;
    Put(child, axis, own.at[axis] * size[axis] - own.pivot[axis] * given + own.shift[axis], given,
        isFirmThere);
    return;
  }
  float inner = size[axis] - layout.pad[size_t(axis)] - layout.pad[size_t(axis) + 2];
  float given = child.wanted[axis];
  if (length.kind == Length::Fill) {
    given = inner;
  } else if (axis == 0 && child.CanShrink()) {
    given = std::min(given, inner);
  }
  float free = layout.align[axis] * (inner - given);
  Put(child, axis, layout.pad[size_t(axis)] + free + own.shift[axis], given, isFirmThere);
}

void Element::Put(Element& child, int axis, float at, float length, bool isFirmThere) {
  child.isFirm[size_t(axis)] = isFirmThere;
  if (child.place[axis] == at && child.size[axis] == length) return;
  child.place[axis] = at;
  child.size[axis] = length;
  child.ForgetWorld();
}

bool Element::CanShrink() {
  if (!Graphics().empty()) return Graphics().front()->CanShrink();
  bool isLine = layout.flow == Layout::Row || layout.flow == Layout::Column;
  return isLine && layout.size[0].kind == Length::Fit;
}

void Element::ShiftContent(Vector2 by) {
  if (contentShift == by) return;
  contentShift = by;
  ForgetWorld();  // with all below it, hidden elements too
}

Vector3 Element::RestingPlace() const {
  Vector2 centre = place + size * .5f;
  if (parentElement) centre = centre + parentElement->contentShift - parentElement->size * .5f;
  return {centre.x, centre.y, 0};
}

Vector2 Element::ToCanvas(Vector2 point) const {
  Vector3 there = World() * Vector3{point.x - size.x / 2, point.y - size.y / 2, 0};
  return {there.x, there.y};
}

Vector2 Element::FromCanvas(Vector2 point) const {
  Vector3 here = World().Inverse() * Vector3{point.x, point.y, 0};
  return {here.x + size.x / 2, here.y + size.y / 2};
}

Element* Element::FindTouched(Vector2 canvasPoint) {
  if (!isTouchable || Scale().x == 0 || Scale().y == 0) return nullptr;
  Vector2 point = FromCanvas(canvasPoint);
  bool isAcross = point.x >= 0 && point.x < size.x, isDown = point.y >= 0 && point.y < size.y;
  if ((cutsSides && !isAcross) || (cutsTopAndBottom && !isDown)) return nullptr;

  auto findInChildren = [&](bool behind) -> Element* {
    auto& children = Shown();
    for (size_t i = children.size(); i-- > 0;) {
      if (children[i]->isBehind != behind) continue;
      if (auto* found = children[i]->FindTouched(canvasPoint)) return found;
    }
    return nullptr;
  };
  if (auto* found = findInChildren(false)) return found;
  if (catchesTouches && CatchesAt(point)) return this;
  return findInChildren(true);
}

bool Element::CatchesAt(Vector2 point) {
  Rectangle box{-touchReach, -touchReach, size.x + 2 * touchReach, size.y + 2 * touchReach};
  return box.Contains(point) &&
         std::ranges::all_of(Graphics(), [&](auto* graphic) { return graphic->CatchesAt(point); });
}

bool Element::IsInteractableInTree() const {
  return isInteractable && (!parentElement || parentElement->IsInteractableInTree());
}

void Element::Draw(Canvas& canvas, const TextGround& ground) {
  if (alpha <= 0 || Scale().x == 0 || Scale().y == 0) return;
  canvas.Save();
  canvas.Move(place + Vector2{Position().x, Position().y});
  if (Turn() != Quaternion{} || Scale() != Vector3{1, 1, 1}) {
    canvas.Move(size * .5f);
    canvas.Turn(2 * std::atan2(Turn().z, Turn().w) / kDegrees);
    canvas.Scale({Scale().x, Scale().y});
    canvas.Move(size * -.5f);
  }
  if (alpha < 1) canvas.BeginGroup(alpha);

  auto drawChildren = [&](bool behind, const TextGround& below) {
    for (auto* child : Shown()) {
      if (child->isBehind == behind) child->Draw(canvas, below);
    }
  };
  drawChildren(true, ground);
  const TextGround* below = &ground;
  for (auto* graphic : Graphics()) {
    if (!graphic->IsActive()) continue;
    graphic->Draw(canvas, ground);
    if (auto* own = graphic->Ground()) below = own;
  }
  if (cutsSides || cutsTopAndBottom) {
    canvas.Clip({cutsSides ? 0 : -kFar, cutsTopAndBottom ? 0 : -kFar, cutsSides ? size.x : 2 * kFar,
                 cutsTopAndBottom ? size.y : 2 * kFar});
  }
  canvas.Move(contentShift);
  drawChildren(false, *below);
  if (alpha < 1) canvas.EndGroup();
  canvas.Restore();
}

std::optional<Animatable::Property> Element::FindProperty(std::string_view property) {
  if (property != "alpha") return {};
  return Property{[this](float value) { alpha = std::clamp(value, 0.f, 1.f); }, alpha};
}

Element& Graphic::Host() const { return static_cast<Element&>(Owner()); }
