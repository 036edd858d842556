#include "shop/slots/ShopSlotItemsSwipableGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/input/Touchable.h"
#include "engine/input/Touches.h"
#include "engine/ui/Templates.h"
#include "game/base/SettingsStorage.h"
#include "shop/slots/ShopWindowHelper.h"

COMPONENT(ShopSlotItemsSwipableGroup)

static constexpr double kLongestFlick = 0.3;  // seconds; a slower finger chooses the page where it lets go

// What its template has there are patterns.
void ShopSlotItemsSwipableGroup::OnCreate() {
  for (auto* pattern : std::vector(SlotsContainer->Shown())) pattern->SetActive(false);
  Touchable::Of(ScrollRect->Owner()).dragBegan.Subscribe(this, [this](const Touch& touch) {
    dragBegan = touch.time;
    dragStart = ScrollRect->Offset();
  });
  ScrollRect->dragEnded.Subscribe(this, [this](const Touch& touch) { EndDrag(touch); });
}

void ShopSlotItemsSwipableGroup::Init(const ShopSlotData& slotData, IShopSlotProxy& shopSlotProxy) {
  std::vector<const ShopSlotData*> shown;
  for (auto& page : pages) shown.push_back(page.slot);
  auto wanted = ShopWindowHelper::GetValidSlots(slotData.subElements);
  if (shown != wanted) {
    for (auto& page : pages) page.row->Destroy();
    pages.clear();
    for (auto* slot : wanted) AddPage(*slot, shopSlotProxy);
    ScrollRect->SetOffset(0);
    ScrollRect->isLocked = !CanScroll();
    stillSince = Time::Now();
  }
  for (auto& page : pages) page.row->FindBelow<ShopSlotItem>()->Init(*page.slot, shopSlotProxy);
  PlacePages();
  ShowDots();
}

void ShopSlotItemsSwipableGroup::AddPage(const ShopSlotData& slot, IShopSlotProxy& shopSlotProxy) {
  auto type = ShopWindowHelper::GetRowType(slot);
  auto* row = type ? ShopRowInfo::Find(shopSlotProxy.Templates(), *type) : nullptr;
  if (row) pages.push_back({&slot, &row->CopyTo(*SlotsContainer)});
}

// They stand in a ring: the last one is also before the first.
void ShopSlotItemsSwipableGroup::PlacePages() {
  float round = ItemsWidth * float(pages.size()), offset = ScrollRect->Offset();
  for (size_t i = 0; i < pages.size(); ++i) {
    float place = ItemsWidth * float(i);
    Vector2 shift{place + round * std::round((offset - place) / round), 0};
    auto& row = *pages[i].row;
    if (row.GetLayout().shift != shift) row.ChangeLayout().shift = shift;
  }
}

void ShopSlotItemsSwipableGroup::ShowDots() {
  elementsButtonsContainer->SetActive(CanScroll());
  while (dots.size() < pages.size()) {
    dots.push_back(dots.empty() ? elementButtonPrefab
                                : Templates::Get().Copy(*elementButtonPrefab, *elementsButtonsContainer));
  }
  for (size_t i = 0; i < dots.size(); ++i) {
    dots[i]->Owner().SetActive(i < pages.size());
    dots[i]->SetSprite(i == ActivePage() ? selectedSprite : deSelectedSprite);
  }
}

size_t ShopSlotItemsSwipableGroup::ActivePage() const {
  auto count = std::max<long>(1, long(pages.size()));
  long page = std::lround(ScrollRect->Offset() / ItemsWidth) % count;
  return size_t(page < 0 ? page + count : page);
}

ShopSlotItem* ShopSlotItemsSwipableGroup::ActiveSlotItem() const {
  return pages.empty() ? nullptr : pages[ActivePage()].row->FindBelow<ShopSlotItem>();
}

void ShopSlotItemsSwipableGroup::OnLateFrame() {
  if (!CanScroll()) return;
  auto& settings = SettingsStorage::Get();
  if (ScrollRect->IsMoving()) {
    stillSince = Time::Now();
    PlacePages();
    ShowDots();
  } else if (Time::Now() - stillSince >= settings.GetShopItemGroupAutoScrollDelay()) {
    Turn(ScrollRect->Offset() + ItemsWidth, settings.GetShopItemGroupAutoScrollDuration());
  }
}

// Also a tap that has stopped a turning page ends here.
void ShopSlotItemsSwipableGroup::EndDrag(const Touch& touch) {
  auto& settings = SettingsStorage::Get();
  Vector2 way = touch.position - touch.start;
  bool isSideways = std::abs(way.x) > std::max(std::abs(way.y), Touches::Get().dragDistance);
  if (!isSideways || touch.time > dragBegan + kLongestFlick)
    return Turn(ScrollRect->Offset(), settings.GetShopItemGroupScrollSnapDuration());
  Turn(dragStart - std::copysign(ItemsWidth, way.x), settings.GetShopItemGroupSwipeDuration());
}

void ShopSlotItemsSwipableGroup::Turn(float offset, float seconds) {
  ScrollRect->ScrollTo(SnapToPage(offset, ItemsWidth), seconds);
}

// Half way between two pages it goes back.
float ShopSlotItemsSwipableGroup::SnapToPage(float offset, float pageWidth) {
  return std::copysign(std::ceil(std::abs(offset) / pageWidth - .5f), offset) * pageWidth;
}
