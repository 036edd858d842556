// What a game derives its long lists and grids from. A holder knows the parts of one row:
//
//   struct GuestHolder : ViewsHolder {
//     Text* name;
//     void CollectViews() override { name = Root().FindBelow<Text>(); }
//   };
//   class GuestList : public ListAdapter<GuestHolder> {
//     void UpdateViewsHolder(GuestHolder& row) override { row.name->SetText(guests[row.ItemIndex()]); }
//   };
//
// and the template says how a row looks, in its first line:
//
//   list height=fill
//     GuestList
//     row back=ui-row
//       text rowTitle "A guest"
#pragma once
#include "engine/ui/RecyclingList.h"

template <class Holder>
class ListAdapter : public RecyclingList {
 public:
  // Null: this item has no row. Lists with rows of several kinds override it, and say which row can show
  // what.
  virtual std::unique_ptr<Holder> CreateViewsHolder(int) {
    if constexpr (std::is_default_constructible_v<Holder>) {
      if (auto* row = CopyFirstLine()) {
        auto holder = std::make_unique<Holder>();
        holder->Init(*row);
        return holder;
      }
    }
    return nullptr;
  }
  virtual bool IsRecyclable(Holder&, int) { return true; }
  virtual void UpdateViewsHolder(Holder& holder) = 0;

 private:
  std::unique_ptr<ViewsHolder> MakeHolder(int index) final { return CreateViewsHolder(index); }
  bool CanReuse(ViewsHolder& holder, int index) final {
    return IsRecyclable(static_cast<Holder&>(holder), index);
  }
  void UpdateHolder(ViewsHolder& holder) final { UpdateViewsHolder(static_cast<Holder&>(holder)); }
};

// The same for a grid: the element is a `grid`, and its first line is the cell.
template <class Holder>
class GridAdapter : public ListAdapter<Holder> {
 public:
  virtual void UpdateCellViewsHolder(Holder& cell) = 0;

 private:
  void UpdateViewsHolder(Holder& holder) final { UpdateCellViewsHolder(holder); }
};
