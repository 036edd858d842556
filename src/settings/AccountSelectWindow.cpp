#include "settings/AccountSelectWindow.h"

#include <fmt/chrono.h>

#include "app/ApplicationController.h"
#include "app/SharedSave.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/UserServerId.h"
#include "game/restaurants/CityStorage.h"
#include "game/texts/Localization.h"
#include "modules/data_management/IStoragesContainer.h"
#include "server/ClientServerMessage.h"
#include "server/LastSaveTime.h"
#include "server/PingCommand.h"
#include "settings/AccountConnectWindow.h"
#include "settings/SettingsWindow.h"

COMPONENT(AccountSelectWindow)
COMPONENT(AccountSelectBlock)
STARTS_WITH(Game, Run::Get<AccountSelection>())

using AuthCommand::KeepLocal, AuthCommand::TakeAccount;

// Somebody else may come back to the game on this device, by his own account. But a network too slow for a
// whole save doesn't keep the player here for ever: he was told that this game will be lost. While the
// backend doesn't answer at all, he has to wait for his own game, too.
static Task<> SendLastSave() {
  constexpr int kAttempts = 5;
  auto& records = Scene::Get().Services().Get<DataManagement::IStoragesContainer>();
  ResendPauses pauses;
  for (int i = 0; i < kAttempts && !co_await SharedSave::Get().Send(records); ++i) {
    co_await pauses.Next();
    co_await PingCommand::SendRequest();
  }
}

// The question can come while the game still starts, before it knows its own progress.
Task<> AccountSelectWindow::ShowAsync(AuthenticateMessageResponse response, WindowPriority priority) {
  co_await Until([] { return PlayerUserStorage::Get().IsInited(); });
  auto* window = co_await Open(
      priority, [&](auto& window) { window._authenticateMessageResponse = std::move(response); });
  if (!window) co_return;
  const auto chosen = co_await window->choice.GetTask();
  Routines meanwhile;
  if (chosen == TakeAccount) {
    meanwhile.Start(ApplicationController::CoverIfSlow(ELoaderAppearanceReason::Account));
    meanwhile.Start(ApplicationController::TellIfSlow());
    co_await SendLastSave();
  }
  co_await AuthCommand::SendRequest(chosen);
  if (chosen != TakeAccount) co_return;
  ForgetLastSaveTime();  // first: killed in between, the account's game would be taken for an older one
  ForgetUserServerId();
  Application::Get().Quit();
}

void AccountSelectWindow::PreInit() {
  GameWindow::PreInit();
  // They led here, but their X is no way out of this question.
  WindowController::Get().HideAll<AccountConnectWindow>();
  WindowController::Get().HideAll<SettingsWindow>();
  auto& player = PlayerUserStorage::Get().GetData();
  auto& server = _authenticateMessageResponse;
  _localAccount->Init({UserServerId(), player.cityID, player.level, Utility::GetUnixTime()},
                      {.label = 2179, .progressLoss = 2181, .button = 2182}, [this] {
                        choice.TrySetResult(KeepLocal);
                        Hide();
                      });
  _serverAccount->Init({server.uid, server.city, server.level, server.utime},
                       {.label = 2183, .progressLoss = 2184, .button = 2185}, [this] {
                         ElementOf(*this).isInteractable = false;  // the backend may take long
                         choice.TrySetResult(TakeAccount);
                       });
}

// Taken away without an answer: he is asked again at the next sign-in.
void AccountSelectWindow::OnHide() {
  GameWindow::OnHide();
  choice.TrySetCancelled();
}

void AccountSelectBlock::Init(const SavedGame& game, const Texts& texts, std::function<void()> onChosen) {
  using Utility::Translate;
  auto& cities = CityStorage::Get();
  auto* city = cities.GetObjectByID(game.city == 0 ? 1 : game.city);
  const auto restaurant = std::to_string(cities.GetLevelNumberInCity(game.level));
  const auto lastEnter = fmt::format("{:%d-%m-%Y, %H:%M}", fmt::localtime(std::time_t(game.lastEnterTime)));
  labelText->SetText(Translate(texts.label));
  uidText->SetText("<color=#7f8689>UID:</color> " + game.uid);
  levelText->SetText((city ? Translate(city->name) : "") + "\n" + Translate(2270, {restaurant}));
  lastEnterText->SetText(Translate(2180, {lastEnter}));
  progressLossText->SetText(Translate(texts.progressLoss));
  buttonText->SetText(Translate(texts.button));
  button->clicked.Subscribe(this, std::move(onChosen));
}
