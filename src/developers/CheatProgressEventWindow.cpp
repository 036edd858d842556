#include "developers/CheatProgressEventWindow.h"

#include <charconv>

#include "engine/base/Numbers.h"
#include "events/TokenToHardExchangeWindow.h"
#include "events/progress/windows/ProgressEventRewardWindow.h"
#include "game/base/ServerTime.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"

COMPONENT(CheatProgressEventWindow)

using namespace MainProgressEventManagerController;

static std::optional<int> WholeNumber(const TextField& field) {
  auto& text = field.GetText();
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

static ProgressEventInvestorUserData& Investor() {
  return ProgressEventInvestorUserStorage::Get().GetById(1);
}

void CheatProgressEventWindow::SetTokens() {
  auto count = WholeNumber(*tokens);
  if (!count) return;
  auto& player = PlayerHelper::Get();
  player.SpendMoney(CurrencyType::EventToken, player.GetMyMoney(CurrencyType::EventToken)->count);
  player.AddMoney(CurrencyType::EventToken, *count, "cheat");
}
void CheatProgressEventWindow::SetStage() {
  auto number = WholeNumber(*stage);
  if (!number) return;
  auto& record = ProgressEventUserStorage::Get().GetData();
  record.SetStageProgress(0);
  record.SetStage(*number);
}
void CheatProgressEventWindow::AddProgress() {
  if (auto amount = ParseNumber(progress->GetText())) ProgressEventStageController::AddProgress(*amount);
}
void CheatProgressEventWindow::SetInvestorLevel() {
  if (auto level = WholeNumber(*investorLevel)) Investor().SetLevel(*level);
}
void CheatProgressEventWindow::SkipInvestorCoolDown() {
  Investor().SetRewardAvailableTime(Utility::GetUnixTime());
}

void CheatProgressEventWindow::SetManagerLevel() {
  auto id = WholeNumber(*managerId), level = WholeNumber(*managerLevel);
  if (id && level) MainProgressEventManagerController::SetManagerLevel(*id, *level);
}
void CheatProgressEventWindow::AddManagerCards() {
  auto id = WholeNumber(*cardManagerId), count = WholeNumber(*cardCount);
  if (id && count) AddCards(*id, *count, "Cheat");
}
void CheatProgressEventWindow::AutomateManager() {
  auto id = WholeNumber(*automate);
  if (id && GetManagerLevel(*id) > 0)
    ProgressEventManagerUserStorage::Get().GetById(*id)->SetIsAutomated(true);
}

void CheatProgressEventWindow::ShowExchange() {
  auto tokens = PlayerUserStorage::Get().GetEventTokens();
  double gems = ProgressEventStorage::Get().GetPlayed().GemsFor(tokens.count);
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, gems, "cheat");
  TokenToHardExchangeWindow::ShowAsync(tokens, gems, [] {}, WindowPriority::FromClick).Forget();
}

void CheatProgressEventWindow::ShowStagePrizes() {
  auto& events = ProgressEventStorage::Get();
  int finished = ProgressEventUserStorage::Get().GetData().Stage() - 1;
  auto prizes = events.GetRewardsByIdAndStage(events.GetPlayed().id, finished);
  ProgressEventRewardWindow::ShowAsync(prizes, WindowPriority::FromClick).Forget();
}
