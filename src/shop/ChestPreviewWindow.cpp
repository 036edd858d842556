#include "shop/ChestPreviewWindow.h"

#include <map>

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "game/base/StartsWith.h"
#include "game/benches/LevelBenches.h"
#include "game/chests/ChestHelper.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/Localization.h"
#include "shop/ShopController.h"
#include "sound/SoundsManager.h"

COMPONENT(ChestPreviewWindow)
COMPONENT(FakeSlotChestInfo)
STARTS_WITH(Game, Run::Get<ShowChestInformation>())

namespace {

// The level that the player has reached, where a chest has several.
const ChestData* FindChest(const ChestPreviewWindow::Request& request) {
  auto& chests = ChestStorage::Get();
  auto* chest = chests.GetObjectByID(request.chestId, request.replaceChestIfNeeded);
  if (!chest || chest->nextLevelId <= 0) return chest;
  int reached = ChestHelper::GetLastChestIndex(chests.GetObjectByID(request.chestId), false)->id;
  chest = chests.GetObjectByID(reached, true);
  return chest ? ChestHelper::GetLastChestIndex(chest, request.replaceChestIfNeeded) : nullptr;
}

void ListEquipment(const ChestData& chest, const SpriteRef& icon, std::vector<ChestContent>& contents) {
  double total = 0;
  for (auto& row : chest.rewards.equipmentRewards) total += row->chance;
  for (auto& row : chest.rewards.equipmentRewards) {
    // Either each kind has its own draw, or all share one.
    double chance = chest.withMultipleItems ? row->chance : row->chance / total * 100;
    if (row->chance > 0) contents.push_back({icon, row->grade, NumberText(row->count, 0), chance});
  }
}

void ListManagerCards(const ChestData& chest, const SpriteRef& icon, std::vector<ChestContent>& contents) {
  struct Cards {
    double count = 0;
    int chance = 0;
  };
  std::map<ERareType, Cards> byRarity;
  for (auto& row : chest.rewards.managerCardRewards) {
    auto& cards = byRarity[ProgressEventManagerStorage::Get().GetById(row->managerId).rareType];
    cards.count += row->count;
    cards.chance = std::max(cards.chance, row->chance);
  }
  for (auto& [rarity, cards] : byRarity)
    contents.push_back({icon, int(rarity) + 1, NumberText(cards.count, 0), double(cards.chance)});
}

void ListCurrencies(const ChestData& chest, std::vector<ChestContent>& contents) {
  constexpr int kGrade = 3;  // for the colours
  for (auto& row : chest.rewards.currencyRewards) {
    bool isSoft = row->type == CurrencyType::Soft;
    if (isSoft && LevelBenches::Get().GetTotalSumPerSecond(EBenchRevenueConditionType::Any) <= 0) continue;
    double most = isSoft ? LevelHelper::Get().GetMoneyForTime(row->max) : row->max;
    contents.push_back({CurrencyStorage::Get().GetSpriteByType(row->type), kGrade,
                        Currency(row->type, most).ToString(), 100, false});
  }
}

}  // namespace

Task<> ChestPreviewWindow::ShowAsync(Request request, WindowPriority priority) {
  if (FindChest(request)) co_await Open(priority, [&](auto& window) { window.request = request; });
}

void ChestPreviewWindow::PreInit() {
  GameWindow::PreInit();
  auto& chest = *FindChest(request);
  auto* next = chest.nextLevelId > 0 ? ChestStorage::Get().GetObjectByID(chest.nextLevelId, true) : nullptr;
  chestName->SetText(Utility::Translate(chest.name));
  chestIcon->SetSprite(chest.icon);
  chestState->SetActive(!next);
  freeChestState->SetActive(next);
  bool isSold = !next && request.slot && request.slot->Price() > 0;
  buyButtonContainer->SetActive(isSold);
  if (isSold) buyButton->Init(*request.slot);
  next ? ShowGrowth(chest, *next) : Show(ListContent(chest, true), chestSlots);
}

void ChestPreviewWindow::ShowGrowth(const ChestData& chest, const ChestData& next) {
  constexpr int CURRENT_LEVEL_LOCAL = 376, NEXT_LEVEL_LOCAL = 377, LEFT_TO_NEXT_LEVEL_LOCAL = 378;
  std::string level = std::to_string(next.level);
  currLevel->SetText(Utility::Translate(CURRENT_LEVEL_LOCAL, {std::to_string(chest.level)}));
  nextLevel->SetText(Utility::Translate(NEXT_LEVEL_LOCAL, {level}));
  leftToNextLevel->SetText(Utility::Translate(LEFT_TO_NEXT_LEVEL_LOCAL, {level}));
  int opened = PlayerUserStorage::Get().GetChestOpenCount(chest.id);
  counter->SetText(fmt::format("{}<color=#9FACB2>/{}</color>", opened, chest.upgradeCount));
  progress->fill = chest.upgradeCount > 0 ? float(opened) / float(chest.upgradeCount) : 1;
  Show(ListContent(chest, false), freeChestSlots);
  Show(ListContent(next, false), freeChestNextLevelSlots);
}

std::vector<ChestContent> ChestPreviewWindow::ListContent(const ChestData& chest, bool withCurrencies) const {
  std::vector<ChestContent> contents;
  ListEquipment(chest, equipmentIcon, contents);
  ListManagerCards(chest, managerCardIcon, contents);
  if (withCurrencies) ListCurrencies(chest, contents);
  return contents;
}

void ChestPreviewWindow::Show(const std::vector<ChestContent>& contents, const Slots& slots) {
  for (size_t i = 0; i < slots.size(); ++i) {
    slots[i]->Owner().SetActive(i < contents.size());
    if (i < contents.size()) slots[i]->Init(contents[i]);
  }
}

void FakeSlotChestInfo::Init(const ChestContent& content) {
  auto outline = EquipmentHelper::GetEquipmentOutlineColor(content.grade);
  back->tint = EquipmentHelper::GetEquipmentBackgroundColor(content.grade);
  cage->tint = corner->tint = outline;
  icon->SetSprite(content.icon);
  if (content.isTinted) icon->tint = outline;
  int plus = EquipmentHelper::GetPlusLvlByGrade(content.grade);
  cornerGO->SetActive(plus >= 0);
  cornerText->SetText(fmt::format("+{}", plus));
  chance->SetText(NumberText(content.chance, 2) + "%");
  count->SetText("max\n" + content.most);
  cage->Owner().SetActive(FeaturesDisablingStorage::IsItemsXpSystemAvailable(false));
}

void ChestPreviewWindow::OnBuyButtonClick() {
  if (!request.slot) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  if (ShopBuyButton::OpenOwnedChests(*request.slot)) return Hide();
  ShopController::Get().BuyShopItem(
      *request.slot,
      [self = Ref(this)] {
        if (self) self->Hide();
      },
      "");
}
