#include "services/local/PriceList.h"

#include "engine/base/Json.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"

namespace {

struct Slot {
  std::string storeId, saleStoreId, fakeStoreId;
  double price = 0, salePrice = 0, fakePrice = 0;
  ProductType type = ProductType::Consumable;
  FIELDS(storeId, saleStoreId, fakeStoreId, price, salePrice, fakePrice, type)
};

struct ShopTable {
  std::vector<Slot> Items;
  FIELDS(Items)
};

}  // namespace

PriceList::PriceList() {
  auto document = Content::Get().Load<Document>("tables/ShopSlot.json");
  if (!document) return;
  for (auto& slot : FromJson<ShopTable>(document->text).Items) {
    entries[slot.storeId] = {slot.price, slot.type};
    entries[slot.saleStoreId] = {slot.salePrice, slot.type};
    entries[slot.fakeStoreId] = {slot.fakePrice};
  }
  entries.erase("");
}
