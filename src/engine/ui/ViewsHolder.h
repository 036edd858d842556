// What a long list knows of one of its rows. The row shows one item now and another one later; a game derives
// holders that remember the parts they fill.
#pragma once
#include "engine/ui/Element.h"

class ViewsHolder {
 public:
  virtual ~ViewsHolder() = default;

  Element& Root() const { return *root; }
  int ItemIndex() const { return itemIndex; }  // -1: shows nothing at the moment

  void Init(Element& row) {
    root = &row;
    CollectViews();
  }
  virtual void CollectViews() {}  // once, when its row stands

 private:
  friend class RecyclingList;
  Ref<Element> root;
  int itemIndex = -1;
  float folded = 0;  // above 0: it is on its way out, and no other item may have the row
};
