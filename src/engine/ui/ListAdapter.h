// What a game derives its long lists and grids from. The template says how a row looks, in the list's first
// line, and a class of its own knows the parts that change:
//
//   list height=fill
//     GuestList
//     row back=ui-row
//       GuestRow
//       image #icon
//       text rowTitle #name "A guest"
//
//   class GuestRow : public Component {
//    public:
//     Ref<Picture> icon;
//     Ref<Text> name;
//     FIELDS(name, icon)
//   };
//   struct GuestHolder : ViewsHolder {
//     GuestRow* row;
//     void CollectViews() override { row = Root().Find<GuestRow>(); }
//   };
//   class GuestList : public ListAdapter<GuestHolder> {
//     void UpdateViewsHolder(GuestHolder& guest) override {
//       guest.row->name->SetText(guests[guest.ItemIndex()].name);
//     }
//   };
//
// ResetItems(guests.size()) fills it, also from the OnEnable of the window around it.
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
