#pragma once

struct RewardData;
struct ShopKitElement;
struct ShopSlotData;

// Opens the window that tells about a thing whose information button was pressed. Some things have none.
namespace InfoController {

void Show(const ShopSlotData& shopSlot);
void Show(const ShopKitElement& kitElement);
void Show(const RewardData* reward);  // null: nothing

}  // namespace InfoController
