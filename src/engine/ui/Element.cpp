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
    root.needsLayout = false;  // one that is hidden is laid out when it becomes active
    for (auto* above = root.parentElement; above; above = above->parentElement) {
      if (above->needsLayout) return;  // which includes this one
    }
    if (root.IsActiveInTree()) root.LayOut();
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

void Element::ShiftContent(Vector2 by) {
  if (contentShift == by) return;
  contentShift = by;
  ForgetWorld();  // with all below it, hidden elements too
}

void Element::PutAt(Vector2 newPlace) {
  if (place == newPlace) return;
  place = newPlace;
  ForgetWorld();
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

float Element::AlphaInTree() const { return alpha * (parentElement ? parentElement->AlphaInTree() : 1); }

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

Element& Graphic::Host() const { return ElementOf(*this); }
