#include "shop/MoneyBoxController.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "equipment/skins/SkinWindows.h"
#include "game/base/StartsWith.h"
#include "game/money/TokenHelper.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/rewards/Prizes.h"
#include "game/rewards/RewardController.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelNews.h"
#include "shop/ShopController.h"
#include "shop/moneybox/MoneyBoxOfferWindows.h"
#include "ui/messages/StepsInfoWindow.h"

STARTS_WITH(Records, MoneyBoxController::Get().Init())

static MoneyBoxUserData& Record() { return MoneyBoxUserStorage::Get().GetCurrentData(); }

MoneyBoxController::MoneyBoxController() {
  LevelNews::Get().upgradeBought.Subscribe(this, [](const UpgradeData&) {
    bool isShopOpen = LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::ShopButton);
    if (isShopOpen) TokenHelper::TokenEventOccurred(TokenGiveAwayType::UserBoughtUpgrade);
  });
}

bool MoneyBoxController::IsLevelPiggyBankEnabled() const {
  auto* first = MoneyBoxStorage::Get().GetObjectByID(1);
  return first && first->nextLevelId != 0;
}

void MoneyBoxController::Init() {
  if (!IsLevelPiggyBankEnabled()) return;
  auto& record = Record();
  auto& row = MoneyBoxStorage::Get().GetDataByLevelOrMax(record.currentLevel);
  if (row.level == record.currentLevel) return;
  record.currentLevel = row.level;
  record.currentLevelReactive = row.level;
  MoneyBoxUserStorage::Get().UpdateItem(record);
}

const MoneyBoxData& MoneyBoxController::GetCurrentLevelConfig() const {
  return MoneyBoxStorage::Get().GetDataByLevelOrMax(IsLevelPiggyBankEnabled() ? Record().currentLevel : 1);
}

const MoneyBoxData* MoneyBoxController::TryGetNextLevelConfig() const {
  return IsLevelPiggyBankEnabled() ? MoneyBoxStorage::Get().GetObjectByID(GetCurrentLevelConfig().nextLevelId)
                                   : nullptr;
}

TokenUserData& MoneyBoxController::Tokens() const {
  return *TokenUserStorage::Get().GetDataOrCreateNew(GetCurrentLevelConfig().tokenId, true);
}

int MoneyBoxController::PayableCount() const {
  return std::min(Tokens().count, GetCurrentLevelConfig().maximumTokenCount);
}

MoneyBoxState MoneyBoxController::StateOf(int count) const {
  auto& box = GetCurrentLevelConfig();
  if (count >= box.maximumTokenCount) return MoneyBoxState::Complete;
  return count >= box.minimalTokenCount ? MoneyBoxState::Enough : MoneyBoxState::NotEnough;
}
bool MoneyBoxController::CanBePurchased() const {
  return StateOf(Tokens().count) != MoneyBoxState::NotEnough;
}

void MoneyBoxController::StartPurchase(std::function<void()> onComplete) {
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(GetCurrentLevelConfig().slotId);
  if (slot) ShopController::Get().BuyShopItem(*slot, std::move(onComplete));
}

void MoneyBoxController::HandleCompletedPurchase() {
  auto& tokens = Tokens();
  auto& record = Record();
  bool hasLevels = IsLevelPiggyBankEnabled();
  // Paid late, it may have been emptied by another purchase meanwhile.
  int gems = std::max(PayableCount(), GetCurrentLevelConfig().minimalTokenCount);
  auto reported = hasLevels ? fmt::format("money_box_new_{}", record.currentLevel) : "money_box";
  DBHelper::AllOrNothing([&] {
    Prizes::Grant({.rewardType = KitElementType::Hard, .count = gems},
                  {.placement = "shop", .gems = reported});
    if (auto* next = TryGetNextLevelConfig()) {
      record.currentLevel = next->level;
      MoneyBoxUserStorage::Get().UpdateItem(record);
    }
    tokens.Clear();
    TokenUserStorage::Get().UpdateItem(tokens);
  });
  if (!hasLevels) return;
  record.currentLevelReactive.SetAndNotify(record.currentLevel);  // the last box stays, and yet begins anew
  StatHelper::SendMoneyBoxAction("level_up", std::to_string(record.currentLevel));
}

std::vector<MoneyBoxRewardInfo> MoneyBoxController::GetNotClaimedRewards() const {
  std::vector<MoneyBoxRewardInfo> presents;
  auto& boxes = MoneyBoxStorage::Get();
  auto* box = boxes.GetDataByLevel(1);
  while (box && box->nextLevelId != -1) {
    bool isClaimed = Contains(Record().claimedLevels, box->level);
    if (!isClaimed && !box->rewards.ToList().empty()) presents.push_back({box->level, &box->rewards});
    box = boxes.GetObjectByID(box->nextLevelId);
  }
  return presents;
}

void MoneyBoxController::Reward(int level) {
  auto* box = MoneyBoxStorage::Get().GetDataByLevel(level);
  auto& record = Record();
  if (!box || Contains(record.claimedLevels, level)) return;
  DBHelper::AllOrNothing([&] {
    RewardController::Reward(box->rewards.ToList(), "money_box_gift");
    record.claimedLevels.push_back(level);
    MoneyBoxUserStorage::Get().UpdateItem(record);
  });
  record.claimedLevelsObservable = record.claimedLevels;
  RewardRef present;
  auto* skin =
      box->rewards.IsSingleReward(present) ? dynamic_cast<const SkinReward*>(present.get()) : nullptr;
  if (skin) SkinReceivedWindow::ShowAsync(skin->id, WindowPriority::FromClick).Forget();
}

void MoneyBoxController::ShowWindow(bool isManual, WindowPriority priority) {
  StatHelper::SendWindowOpen("MoneyBox", isManual);
  (IsLevelPiggyBankEnabled() ? MoneyBoxLevelsOfferWindow::ShowAsync(priority)
                             : MoneyBoxOfferWindow::ShowAsync(priority))
      .Forget();
}

void MoneyBoxController::ShowInfoWindow() {
  constexpr int kTitle = 460;
  auto& box = GetCurrentLevelConfig();
  bool hasLevels = IsLevelPiggyBankEnabled();
  int text = hasLevels ? 2455 : 457;  // the first of three
  ThreeStepInfoWindow::Show(kTitle,
                            {{{box.firstTutorialImage, text},
                              {box.secondTutorialImage, text + 1},
                              {box.thirdTutorialImage, text + 2}}},
                            {}, WindowPriority::FromClick, hasLevels ? "" : "ThreeStepPiggyInfoWindow")
      .Forget();
}

std::string MoneyBoxController::GetShopWindowWidgetPath() const {
  return IsLevelPiggyBankEnabled() ? "ShopLevelsMoneyBoxWidget" : "ShopSimpleMoneyBoxWidget";
}
std::string MoneyBoxController::GetUpgradeWindowWidgetPath() const {
  return IsLevelPiggyBankEnabled() ? "UpgradeWindowLevelMoneyBoxWidget" : "UpgradeWindowSimpleMoneyBoxWidget";
}
