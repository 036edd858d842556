#include "shop/slots/ShopSlotItem.h"

#include <algorithm>

#include <fmt/format.h>

#include "app/InfoController.h"
#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/rewards/SOStorages.h"
#include "game/shop/ShopOfferStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/shop/ShopTabDataStorage.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "hud/HUD.h"
#include "shop/ShopController.h"
#include "shop/ShopEventController.h"
#include "shop/offers/ShopOfferController.h"
#include "sound/SoundsManager.h"

COMPONENT(ShopSlotItem)

static void SetText(const Ref<Text>& text, std::string value) {
  if (!text) return;
  text->Owner().SetActive(!value.empty());
  text->SetText(std::move(value));
}

void ShopSlotItem::OnCreate() {
  if (shine) shine->cutsSides = shine->cutsTopAndBottom = true;
}

void ShopSlotItem::Init(const ShopSlotData& slotData, IShopSlotProxy& shopSlotProxy) {
  _slotData = &slotData;
  _shopProxy = &shopSlotProxy;
  StopRoutines();
  DisableShiny();
  if (saleShinySticker) saleShinySticker->SetActive(false);  // it may still move
  ShowContent();
  StartRoutine(TickEverySecond());
}

void ShopSlotItem::OnEnable() {
  if (_slotData) StartRoutine(TickEverySecond());
}

Routine<> ShopSlotItem::TickEverySecond() {
  for (;; co_await Seconds(1)) Tick();
}

void ShopSlotItem::Tick() {
  if (FindInKit(KitElementType::SkipTime)) ShowCount();  // boosts end while the player looks at it
  if (!lifeTimeBack) return;
  bool isTimed = _slotData->lifetime > 0;
  lifeTimeBack->Owner().SetActive(isTimed);
  if (isTimed) lifeTime->SetText(Utility::GetLocalizeTime(Record().SecondsLeft(_slotData->lifetime)));
}

ShopSlotUserData& ShopSlotItem::Record() const {
  return *ShopSlotUserDataStorage::Get().GetDataOrCreateNew(_slotData->id, true);
}

const ShopKitData* ShopSlotItem::Kit() const {
  return _slotData->rewardType == SlotRewardType::Kit
             ? ShopKitStorage::Get().GetObjectByID(_slotData->rewardId)
             : nullptr;
}

const ShopKitElement* ShopSlotItem::FindInKit(KitElementType type) const {
  auto* kit = Kit();
  if (!kit) return nullptr;
  auto found = std::ranges::find(kit->elements, type, &ShopKitElement::rewardType);
  return found == kit->elements.end() ? nullptr : &*found;
}

// What it shows

// Each event has tokens of its own.
static const std::string& IconOf(const ShopSlotData& slot) {
  bool isToken = slot.rewardType == SlotRewardType::EventToken;
  return isToken ? CurrencyStorage::Get().GetSpritePathByID(CurrencyType::EventToken) : slot.icon;
}

void ShopSlotItem::ShowContent() {
  if (icon && !IconOf(*_slotData).empty()) icon->SetSprite(IconOf(*_slotData));
  SetText(title, TitleText());
  SetText(description, _slotData->description > 0 ? Utility::Translate(_slotData->description) : "");
  ShowColours();
  ShowCount();
  ShowSticker();
  ShowLimits();
  ShowPrice();
}

std::string ShopSlotItem::TitleText() const {
  constexpr int kSecondsPerHour = 3600;
  auto* time = FindInKit(KitElementType::SkipTime);
  if (!time) return Utility::Translate(_slotData->title);
  return Utility::Translate(_slotData->title, {std::to_string(time->count / kSecondsPerHour)});
}

ShopSlotItem::ColourIds ShopSlotItem::ColoursOfKind() const {
  auto* tab = ShopTabDataStorage::Get().GetShopTabBySlotID(_slotData->id);
  return tab ? ColourIds{tab->textColorId, tab->backColorId, tab->cageColorId} : ColourIds{};
}

// Its own colours go before those of its kind; without any, the template's stay.
void ShopSlotItem::ShowColours() {
  auto kind = ColoursOfKind();
  auto set = [](auto& colour, int own, int ofKind) {
    if (int id = own > 0 ? own : ofKind; id > 0) colour = ColorStorage::Get().GetColorById(id);
  };
  if (title) set(title->colour, _slotData->textColorOverrideId, kind.text);
  if (innerBackground) set(innerBackground->tint, _slotData->backColorOverrideId, kind.back);
  for (auto& cage : {background, lifeTimeBack}) {
    if (cage) set(cage->tint, _slotData->cageColorOverrideId, kind.cage);
  }
  if (background && !_slotData->background.empty()) background->SetSprite(_slotData->background);
}

static std::string IncomeText(int seconds) {
  double money = LevelHelper::Get().GetMoneyForTime(seconds);
  return money > 0 ? Currency(CurrencyType::Soft, money).ToString() : "";
}

void ShopSlotItem::ShowCount() {
  bool hasOldCount = fakeCountGO && IsSaleActive();
  if (fakeCountGO) fakeCountGO->SetActive(hasOldCount);
  if (icon) icon->Owner().SetActive(!hasOldCount);
  if (saleShinySticker) saleShinySticker->SetActive(IsSaleActive());
  auto* time = FindInKit(KitElementType::SkipTime);
  bool isCounted = _slotData->rewardCount > 1 && !hasOldCount;
  SetText(count, !isCounted ? "" : time ? IncomeText(time->count) : std::to_string(_slotData->rewardCount));
  if (!hasOldCount) return;
  fakeCount->SetText(std::to_string(_slotData->rewardFakeCount));
  newCount->SetText(std::to_string(_slotData->rewardCount));
  fakeIcon->SetSprite(IconOf(*_slotData));
}

void ShopSlotItem::ShowSticker() {
  if (!sticker) return;
  auto* sale = ShopEventController::Get().GetScheduler(*_slotData);
  bool isShown = sale && sale->shopEvent && !sale->shopEvent->shopSticker.empty();
  sticker->Owner().SetActive(isShown);
  if (!isShown) return;
  sticker->SetSprite(sale->shopEvent->shopSticker);
  multiplier->SetText(fmt::format("x{}", sale->shopEvent->shopMultiplier));
}

void ShopSlotItem::ShowLimits() {
  constexpr int kLeft = 1243, kAccumulated = 1;
  std::string left = std::to_string(_slotData->purchaseLimit - Record().buyCount);
  SetText(limitCount, ExistLimit() ? Utility::Translate(kLeft, {left}) : "");
  if (!accumulative) return;
  int owned = ShopBuyButton::CountOwned(*_slotData);
  accumulative->SetActive(owned > 0);
  accumulativeCount->SetText(Utility::Translate(kAccumulated, {std::to_string(owned)}));
}

void ShopSlotItem::ShowPrice() {
  if (!buyButton) return;
  buyButton->Init(*_slotData);
  auto* time = FindInKit(KitElementType::SkipTime);
  if (time && IncomeText(time->count).empty()) buyButton->SetInactiveState(false);
}

// What is done with it

static const ShopOfferData* OfferOf(const ShopSlotData& slot) {
  auto* offer = ShopOfferStorage::Get().GetObjectByID(slot.offerId);
  using enum OfferWindowType;
  return offer && offer->offerWindowType != None && offer->offerWindowType != MoneyBox ? offer : nullptr;
}

void ShopSlotItem::OnClickSlot() {
  auto* offer = OfferOf(*_slotData);
  offer ? ShopOfferController::ShowOfferWindow(*offer, true, true) : InfoController::Show(*_slotData);
}

void ShopSlotItem::OnClickBuySlot() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  auto* offer = OfferOf(*_slotData);
  if (offer && offer->offerWindowType == OfferWindowType::Subscription)
    return ShopOfferController::ShowOfferWindow(*offer, true, true);
  if (ShopBuyButton::OpenOwnedChests(*_slotData)) return;
  if (!_shopProxy->TakesClicks()) return;
  _shopProxy->ClickSlot();
  Touchable::Of(buyButton->Owner()).Rest();  // after a slow frame that pause is over before the second tap
  // Until the money has come the view may show another slot, or be gone.
  ShopController::Get().BuyShopItem(*_slotData, [self = Ref(this), bought = _slotData] {
    if (self && self->_slotData == bought) self->OnRewardAction();
  });
}

void ShopSlotItem::OnRewardAction() {
  switch (_slotData->rewardType) {
    case SlotRewardType::Hard:
      return FlyFromCentre(CurrencyType::Hard);
    case SlotRewardType::AdTicket:
      return FlyFromCentre(CurrencyType::AdTicket);
    case SlotRewardType::EventToken:
      return Fly(CurrencyType::EventToken, _slotData->rewardCount, ElementOf(*icon));
    default:
      return;
  }
}

void ShopSlotItem::Fly(CurrencyType type, double amount, const Element& from) const {
  if (auto* hud = HUD::Get()) hud->CreateCurrencyTakeAnimation(CentreOf(from), amount, type, {}, true);
}

// One large piece shows what was bought, and what sets out from behind it is counted.
void ShopSlotItem::FlyFromCentre(CurrencyType type) const {
  auto* hud = HUD::Get();
  if (!hud) return;
  auto& screen = ElementOf(*hud);
  Vector2 centre = CentreOf(screen);
  Fly(type, _slotData->rewardCount, screen);
  hud->CreateCurrencyTakeAnimation(
      centre, centre, 1, CurrencyStorage::Get().GetSpriteByType(type), {},
      {.playShowAnim = "ShowAnimLong",
       .useAlternativeFly = true,
       .isInstant = true,
       .alternateCenterIcon = SOStorages::Get()->rewardViewStorage.GetCurrencyVo(type).IconSprite,
       .glowIndex = type == CurrencyType::Hard ? 1 : 0});
}

// Glares

void ShopSlotItem::PlayShinyAnimation() {
  if (!shine) return;
  shine->SetActive(true);
  Animator::Of(*shine).SetTrigger("Shine");
}

void ShopSlotItem::PlaySaleShinyAnimation() {
  if (saleShinySticker) Animator::Of(*saleShinySticker).SetTrigger("Shine");
}

void ShopSlotItem::DisableShiny() {
  if (shine) shine->SetActive(false);
}
