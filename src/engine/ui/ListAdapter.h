// What a game derives its long lists and grids from:
//
//   class GuestList : public ListAdapter<GuestHolder> {
//     std::unique_ptr<GuestHolder> CreateViewsHolder(int itemIndex) override;  // with a row in Content()
//     void UpdateViewsHolder(GuestHolder& holder) override {
//     holder.name->SetText(guests[holder.ItemIndex()]); }
//   };
#pragma once
#include "engine/ui/RecyclingList.h"

template <class Holder>
class ListAdapter : public RecyclingList {
 public:
  virtual std::unique_ptr<Holder> CreateViewsHolder(int itemIndex) = 0;  // null: this item has no row
  virtual void UpdateViewsHolder(Holder& holder) = 0;
  virtual bool IsRecyclable(Holder&, int) { return true; }  // whether its row can show that item

 private:
  std::unique_ptr<ViewsHolder> MakeHolder(int index) final { return CreateViewsHolder(index); }
  void UpdateHolder(ViewsHolder& holder) final { UpdateViewsHolder(static_cast<Holder&>(holder)); }
  bool CanReuse(ViewsHolder& holder, int index) final {
    return IsRecyclable(static_cast<Holder&>(holder), index);
  }
};
