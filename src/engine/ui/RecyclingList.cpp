#include "engine/ui/RecyclingList.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/ui/Templates.h"

namespace {

constexpr float kFirstGuess = 150;
constexpr float kMargin = 80;  // rows stand ready this far outside of the view: their badges reach into it
constexpr int kRounds = 12;    // of filling; heights that were guessed wrong make room for more rows

}  // namespace

void RecyclingList::Start() {
  if (content) return;
  content = &FindContent();
  view = content->FindAbove<ScrollView>();
  if (!view) Log::Error("The list '{}' stands in no scroll view and stays empty", Owner().name);
  HideLines(*content);
  grid = content->GetLayout();
  if (grid.flow != Layout::Grid) grid.across = 1;

  // The rows are placed here: for the layout each stands for itself.
  auto& layout = content->ChangeLayout();
  layout.flow = Layout::Box;
  layout.pad = {};
  layout.align = {};
  if (layout.size[0].kind != Length::Fixed) layout.size[0] = kFill;
  layout.size[1] = 0;
}

void RecyclingList::HideLines(Element& element) {
  for (auto* line : std::vector(element.Shown())) {
    if (!firstLine) firstLine = line;
    line->SetActive(false);
  }
}

Element* RecyclingList::CopyFirstLine() {
  return firstLine ? Templates::Get().Copy(*firstLine, *content) : nullptr;
}

Element& RecyclingList::FindContent() {
  auto& list = ListElement();
  if (!list.Find<ScrollView>()) return list;
  for (auto* child : list.Shown()) {
    if (child->GetLayout().flow == Layout::Grid) return *child;
  }
  HideLines(list);
  auto& rows = list.AddChild<Element>("rows");
  auto& layout = rows.ChangeLayout();
  layout.flow = Layout::Column;
  layout.gap = list.GetLayout().gap;
  return rows;
}

void RecyclingList::ResetItems(int newCount) {
  if (!content) Start();  // the window around it wakes first, and may fill it at once
  while (!visible.empty()) Free(*visible.back());
  count = newCount;
  heights.assign(size_t(LineCount()), kUnknown);
  tops.clear();
  guess = kFirstGuess;
  isFresh = true;
  Arrange();
}

void RecyclingList::InsertItems(int index, int added) {
  if (count == 0) return ResetItems(added);
  KeepInView(index, [&] {
    for (auto* holder : visible) {
      if (holder->itemIndex >= index) holder->itemIndex += added;
    }
    count += added;
    size_t line = size_t(index / grid.across);
    heights.insert(heights.begin() + std::ptrdiff_t(line), size_t(LineCount()) - heights.size(), kUnknown);
    tops.resize(std::min(tops.size(), line));
  });
  Arrange();
}

void RecyclingList::RemoveItems(int index, int removed) {
  KeepInView(index, [&] { Forget(index, removed); });
  Arrange();
}

// Lines that come or go above the view don't move what the player sees, and may be about to tap.
void RecyclingList::KeepInView(int changedIndex, const std::function<void()>& change) {
  auto* first = visible.empty() ? nullptr : FindFirstInView();
  if (!first || first->itemIndex <= changedIndex) return change();
  auto top = [&] { return TopOf((first->itemIndex + grid.across - 1) / grid.across); };
  float before = top();
  change();
  if (first->itemIndex >= 0) view->KeepPlace(top() - before);
}

void RecyclingList::Forget(int index, int removed) {
  for (auto* holder : std::vector(visible)) {
    if (holder->itemIndex >= index + removed) {
      holder->itemIndex -= removed;
    } else if (holder->itemIndex >= index) {
      Free(*holder);
    }
  }
  count -= removed;
  size_t line = size_t(index / grid.across);
  auto from = heights.begin() + std::ptrdiff_t(line);
  heights.erase(from, from + std::ptrdiff_t(heights.size() - size_t(LineCount())));
  tops.resize(std::min(tops.size(), line));
}

void RecyclingList::Refresh() {
  for (auto* holder : std::vector(visible)) UpdateHolder(*holder);
}

void RecyclingList::GuessHeight(int index, float height) { SetHeight(index / grid.across, height); }

ViewsHolder* RecyclingList::FindVisible(int index) const {
  auto found = std::ranges::lower_bound(visible, index, {}, &ViewsHolder::itemIndex);
  return found != visible.end() && (*found)->itemIndex == index ? *found : nullptr;
}

ViewsHolder* RecyclingList::FindFirstInView() const {
  auto reachesIn = [top = ViewTop()](auto* holder) {
    return holder->Root().Place().y + holder->Root().Size().y > top;
  };
  auto found = std::ranges::find_if(visible, reachesIn);
  return found == visible.end() ? nullptr : *found;
}

void RecyclingList::FoldAway(int index, std::function<void()> onEnd, float seconds) {
  // The game takes the item out of its own list before others come into view.
  auto end = [this, onEnd = std::move(onEnd)] {
    if (onEnd) onEnd();
    Arrange();
  };
  auto* holder = FindVisible(index);
  if (!holder) {
    KeepInView(index, [&] { Forget(index, 1); });
    return end();
  }
  auto& row = holder->Root();
  row.cutsTopAndBottom = true;
  auto fold = [holder, &row, height = row.Size().y](float share) {
    holder->folded = std::max(share, .001f);
    row.SetHeight(height * (1 - share));
    row.alpha = 1 - share;
  };
  fold(0);
  Tween(this)
      .InRealTime()
      .Over(seconds, Ease::InOutQuad, fold)
      .OnEnd([this, holder, &row, height = row.GetLayout().size[1], end = std::move(end)] {
        row.SetHeight(height);
        row.alpha = 1;
        row.cutsTopAndBottom = false;
        holder->folded = 0;
        if (holder->itemIndex >= 0) Forget(holder->itemIndex, 1);
        end();
      });
}

void RecyclingList::ScrollToItem(int index, float seconds, float at) {
  int line = index / grid.across;
  auto target = [this, line, at] {
    float middle = at * (view->ViewLength() - HeightOf(line));
    return TopOf(line) + view->PlaceOf(*content) - middle;
  };
  if (seconds > 0) {
    view->ScrollTo(target, seconds).OnEnd([this, index, at] { ScrollToItem(index, 0, at); });
    return;
  }
  for (int round = 0; round < kRounds; ++round) {  // the rows on the way tell their true heights
    float place = target();
    view->SetOffset(place);
    Arrange();
    if (target() == place) return;
  }
}

float RecyclingList::TopOf(int line) {
  if (tops.empty()) tops.push_back(grid.pad[1]);
  while (int(tops.size()) <= line) {
    int above = int(tops.size()) - 1;
    bool isLast = above + 1 == LineCount();
    tops.push_back(tops.back() + HeightOf(above) + (isLast ? grid.pad[3] : grid.gap));
  }
  return tops[size_t(line)];
}

void RecyclingList::SetHeight(int line, float height) {
  if (heights[size_t(line)] == height) return;
  heights[size_t(line)] = height;
  tops.resize(std::min(tops.size(), size_t(line) + 1));
}

float RecyclingList::CellWidth() const {
  float inner = content->Size().x - grid.pad[0] - grid.pad[2];
  return (inner - grid.gap * float(grid.across - 1)) / float(grid.across);
}

void RecyclingList::FitWidth(Element& row) const {
  Length now = row.GetLayout().size[0], fitting = grid.across == 1 ? kFill : Length(CellWidth());
  bool keepsOwn = grid.across == 1 && now.kind == Length::Fixed;
  if (!keepsOwn && now != fitting) row.SetWidth(fitting);
}

float RecyclingList::ViewTop() const { return view->Offset() - view->PlaceOf(*content); }

RecyclingList::Lines RecyclingList::LinesInView() {
  float from = ViewTop() - kMargin, to = ViewTop() + view->ViewLength() + kMargin;
  TopOf(LineCount());
  auto first = std::ranges::upper_bound(tops, from), end = std::ranges::lower_bound(tops, to);
  return {std::max(0, int(first - tops.begin()) - 1), std::min(LineCount(), int(end - tops.begin()))};
}

void RecyclingList::OnLateFrame() { Arrange(); }

void RecyclingList::Arrange() {
  hasChanged = true;
  if (isArranging || !view || !Owner().IsActiveInTree()) return;  // it is done soon, or when it shows
  isArranging = true;
  if (content->Size().x == 0) view->Measure();
  int measured = -1;
  for (auto* holder : visible) {
    int line = holder->itemIndex / grid.across;
    if (line != measured) TakeHeight(measured = line);
  }
  for (int round = 0; round < kRounds && std::exchange(hasChanged, false); ++round) FillView();
  PlaceRows();
  isArranging = false;
}

// What is in view already stays in its place, whatever the lines above it turn out to need.
void RecyclingList::FillView() {
  Lines lines = LinesInView();
  for (size_t i = visible.size(); i-- > 0;) {
    int line = visible[i]->itemIndex / grid.across;
    if ((line < lines.first || line >= lines.end) && visible[i]->folded == 0) Free(*visible[i]);
  }
  int anchor =
      visible.empty() ? lines.first : std::max(lines.first, visible.front()->itemIndex / grid.across);
  auto keepPlace = [&](float before) {
    float moved = TopOf(anchor) - before;
    if (moved != 0) view->KeepPlace(moved);
  };
  for (int line = lines.first; line < LineCount() && TopOf(line) < ViewTop() + view->ViewLength() + kMargin;
       ++line) {
    float before = TopOf(anchor);
    int end = std::min(count, (line + 1) * grid.across);
    for (int index = line * grid.across; index < end; ++index) {
      if (!FindVisible(index)) Show(index);
    }
    TakeHeight(line);
    keepPlace(before);
  }
  if (std::exchange(isFresh, false)) {
    float before = TopOf(anchor);
    TakeGuess();
    keepPlace(before);
  }
  hasChanged |= LinesInView().first < lines.first;  // lower lines than guessed make room for more
}

void RecyclingList::TakeHeight(int line) {
  float height = 0;
  int end = std::min(count, (line + 1) * grid.across);
  for (int index = line * grid.across; index < end; ++index) {
    auto* holder = FindVisible(index);
    if (!holder) continue;
    auto& row = holder->Root();
    if (row.NeedsLayout()) row.Rebuild();
    height = std::max(height, row.Size().y - grid.gap * holder->folded);
  }
  SetHeight(line, height);
}

void RecyclingList::TakeGuess() {
  float sum = 0;
  int known = 0;
  for (float height : heights) {
    if (height == kUnknown) continue;
    sum += height;
    ++known;
  }
  if (known > 0) guess = sum / float(known);
  tops.clear();
}

void RecyclingList::Show(int index) {
  auto* holder = FindFree(index);
  if (!holder) {
    auto made = MakeHolder(index);
    if (!made) return;
    holder = holders.emplace_back(std::move(made)).get();
  }
  holder->itemIndex = index;
  visible.insert(std::ranges::upper_bound(visible, index, {}, &ViewsHolder::itemIndex), holder);
  auto& row = holder->Root();
  row.SetActive(true);
  FitWidth(row);
  UpdateHolder(*holder);
}

ViewsHolder* RecyclingList::FindFree(int index) {
  ViewsHolder* found = nullptr;
  for (auto& holder : holders) {
    if (holder->itemIndex >= 0 || holder->folded > 0 || !CanReuse(*holder, index)) continue;
    found = holder.get();
    if (found->Root().IsActive()) break;  // it has just left the view: nothing needs to wake up
  }
  return found;
}

void RecyclingList::Free(ViewsHolder& holder) {
  std::erase(visible, &holder);
  holder.itemIndex = -1;
}

void RecyclingList::PlaceRows() {
  float step = CellWidth() + grid.gap;
  for (auto& holder : holders) {
    auto& row = holder->Root();
    int index = holder->itemIndex;
    if (index < 0) {
      row.SetActive(false);
      continue;
    }
    FitWidth(row);
    Vector2 place{grid.pad[0] + step * float(index % grid.across), TopOf(index / grid.across)};
    if (row.GetLayout().shift != place) row.ChangeLayout().shift = place;
  }
  float height = TopOf(LineCount());
  if (content->GetLayout().size[1] == Length(height)) return;
  content->SetHeight(height);
  view->Measure();
}
