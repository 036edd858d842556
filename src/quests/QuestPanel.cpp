#include "quests/QuestPanel.h"

#include <cmath>

#include "app/HapticFeedbackController.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/input/Touchable.h"
#include "engine/ui/CentreOf.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/CurrencyStorage.h"
#include "game/rewards/KitElementSprite.h"
#include "game/rewards/SOStorages.h"
#include "game/texts/Localization.h"
#include "level/benches/Bench.h"
#include "quests/QuestHelp.h"
#include "quests/QuestNotifController.h"
#include "sound/SoundsManager.h"
#include "ui/LocaliztionLabel.h"
#include "ui/loader/LoaderWindow.h"
#include "visitors/StaffButton.h"

COMPONENT(QuestPanel)

using enum QuestType;

void QuestPanel::OnCreate() {
  LocaliztionLabel::switchLang().Subscribe(this, [this] {
    if (quest) InitTitle();
  });
}

void QuestPanel::Init(const QuestData* data) {
  bool isAnother = !quest || &quest->Data() != data;
  quest.reset();
  if (!data) return;
  quest.emplace(*data);
  quest->CountWhatStands();
  if (isAnother) {
    progressStateGO->SetActive(true);
    rewardStateGO->SetActive(false);
    InitTitle();
    InitIcon();
  }
  InitView();
}

void QuestPanel::InitView() {
  if (!quest) return;
  if (quest->IsCompleted()) quest->FixReward();
  InitState();
  InitProgress();
  InitReward();
}

void QuestPanel::LetShine() {
  Animator::Of(Owner()).SetBool("IsRewardAvailable", quest && quest->IsCompleted());
}

// Its end is heard and felt, also below a window.
void QuestPanel::InitState() {
  bool isCompleted = quest->IsCompleted();
  if (rewardStateGO->IsActive() == isCompleted) return;
  progressStateGO->SetActive(!isCompleted);
  rewardStateGO->SetActive(isCompleted);
  LetShine();
  Animator::Of(Owner()).SetTrigger(isCompleted ? "change" : "normal_state");
  if (!isCompleted) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::TASK_COMPLETE);
  auto* news = QuestNotifController::Get();
  if (news && !LoaderWindow::Get()) news->ShowNotif(icon->GetSprite(), title->GetText());
}

void QuestPanel::InitTitle() {
  std::vector<std::string> values{NumberText(quest->Data().value, 0)};
  if (auto* bench = quest->GetBench()) values.insert(values.begin(), bench->Name());
  title->SetText(Utility::Translate(quest->Data().title, values));
}

// Pictures

static std::string IconOfBench(const Quest& quest) {
  if (auto* bench = quest.GetBench()) return bench->GetSpritePath();
  return quest.IsForWholeLevel() ? "Max" : "";
}

static std::string IconOfManager(int id) {
  if (id < 0) return "ic_quest_mine_2";
  auto* look = SOStorages::Get()->progressEventManagerViewStorage.GetById(id);
  return look ? look->icon : "";
}

static std::string IconOfCurrency(CurrencyType type) {
  return CurrencyStorage::Get().GetSpritePathByID(type);
}

// Some are no files but the panel's or the HUD's own.
static std::string IconOf(const Quest& quest) {
  auto& data = quest.Data();
  if (!data.icon.empty()) return data.icon;
  switch (data.type) {
    case ExecuteOrders:
      return "N_dishes";
    case TakeTips:
    case GetSoft:
      return IconOfCurrency(CurrencyType::Soft);
    case HireWorkers:
      return "UpgradesIcons/ic_bonus_staff.png";
    case ExecuteCarOrders:
      return "UpgradesIcons/ic_bonus_car.png";
    case GetEventTokens:
    case SpendEventTokens:
      return IconOfCurrency(CurrencyType::EventToken);
    case UpgradeManager:
      return IconOfManager(data.index);
    case MakeOffer:
      return "icCrownBig";
    case AutomateManager:
      return data.index < 0 ? "ic_automata_quest" : IconOfBench(quest);
    case UpgradeBench:
    case InstallBench:
    case UpgradeBenchToLevel:
    case SellGoodsOfBench:
      return IconOfBench(quest);
    case HireAdWorker:
    case GetMoneyFromInvestor:
    case UpgradeAnyUpgrades:
      break;  // the panel has their pictures
  }
  return "";
}

void QuestPanel::InitIcon() {
  switch (quest->Data().type) {
    case HireAdWorker:
      return icon->SetSprite(StaffButton::Get()->GetWorkerIcon());
    case GetMoneyFromInvestor:
      return icon->SetSprite(investorIcon);
    case UpgradeAnyUpgrades:
      return icon->SetSprite(upgradeIcon);
    default:
      return icon->SetSprite(IconOf(*quest));
  }
}

// How far it is, and what it brings

void QuestPanel::InitProgress() {
  progress->fill = quest->Share();
  auto type = quest->Data().type;
  auto write = [&](double value) {
    bool isLarge = type == GetSoft || type == MakeOffer;
    return isLarge ? Currency::ToString(value, 0) : NumberText(std::floor(value), 0);
  };
  progressText->SetText(quest->IsForWholeLevel() ? ""
                                                 : write(quest->Progress()) + "/" + write(quest->Goal()));
}

static SpriteRef PictureOf(const ShopKitElement& reward) {
  if (!reward.icon.empty()) return Content::Get().Load<Sprite>(reward.icon);
  if (reward.rewardType == KitElementType::SkipTime) return Content::Get().Load<Sprite>("Gold64");
  return Utility::GetKitElementSprite(reward);
}

void QuestPanel::InitReward() {
  auto& reward = quest->Reward();
  bool isTime = reward.rewardType == KitElementType::SkipTime;
  bool isLast = reward.count == 0;
  auto picture = isLast ? finalReward : PictureOf(reward);
  double count = isTime ? quest->SoftReward() : reward.count;
  for (auto& icon : {iconReward, rewardStateIconReward}) {
    icon->SetSprite(picture);
    icon->Owner().SetActive(isLast || count > 0);  // time is worth nothing yet before there is an income
  }
  rewardStateRewardCount->Owner().SetActive(count > (isTime || showsSingle ? 0 : 1));
  rewardStateRewardCount->SetText(isTime ? Currency::ToString(count, 0) : NumberText(count, 0));
}

// Taps

void QuestPanel::Click() {
  if (!quest) return;
  IsClicked = true;
  if (!quest->IsCompleted()) return QuestHelp::LeadTo(*quest);
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  OnCollect.Raise();
  Touchable::Of(Owner()).Rest();  // a second tap would lead to what the next quest wants
}

void QuestPanel::ShowReward() {
  auto& reward = quest->Reward();
  auto from = CentreOf(ElementOf(*rewardStateIconReward));
  if (reward.rewardType == KitElementType::SkipTime) {
    CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Soft, quest->SoftReward(), from);
  } else if (reward.rewardType == KitElementType::Chest) {
    ChestWindow::ShowPrize(reward);
  } else {
    LetKitElementFly(reward, from);
  }
}
