// How an element finds its size and places what stands in it.
#include <algorithm>

#include "engine/ui/Element.h"
#include "engine/ui/Graphic.h"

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

// A last row that isn't full stands where the grid's `align` says.
void Element::ArrangeCells(int axis) {
  float inner = size[axis] - layout.pad[size_t(axis)] - layout.pad[size_t(axis) + 2];
  float length = (inner - layout.gap * float(layout.across - 1)) / float(layout.across), highest = 0;
  int count = 0;
  for (auto* child : Shown()) {
    if (!child->IsInFlow()) continue;
    highest = std::max(highest, child->wanted[1]);
    ++count;
  }
  if (axis == 1) length = highest;
  int index = 0, fullRows = count / layout.across;
  for (auto* child : Shown()) {
    if (!child->IsInFlow()) continue;
    int row = index / layout.across;
    float cell = float(axis == 0 ? index % layout.across : row);
    if (axis == 0 && row == fullRows) cell += layout.align.x * float(layout.across - count % layout.across);
    ++index;
    float at = layout.pad[size_t(axis)] + cell * (length + layout.gap);
    Put(*child, axis, at, length, axis == 0 && isFirm[0]);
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
