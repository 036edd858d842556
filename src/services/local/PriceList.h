// What the outside shops ask for the game's products: the prices in its own shop table.
#pragma once
#include <map>
#include <string>

#include "engine/base/Run.h"
#include "services/ProductType.h"

struct PriceList {
  static PriceList& Get() { return Run::Get<PriceList>(); }

  struct Entry {
    double dollars = 0;
    ProductType type = ProductType::Consumable;
  };
  PriceList();
  std::map<std::string, Entry> entries;  // by the product's store id
};
