#include "app/ApplicationController.h"

#include "app/SharedSave.h"
#include "engine/base/Log.h"
#include "engine/device/Browser.h"
#include "engine/device/Clipboard.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/days/MarathonController.h"
#include "game/days/ThreeDaysRewardController.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/Shop.h"
#include "server/PingCommand.h"
#include "ui/messages/LicenseWindow.h"
#include "ui/messages/OkInfoWindow.h"
#include "ui/messages/UpdateWindow.h"

using enum ELoaderAppearanceReason;

// In seconds. Who has only looked at another window sees no loader, unless the backend takes its time.
static constexpr double kBlink = 0.5;
static constexpr double kPatience = 4;  // then the player is told that the backend is slow

static Ref<ApplicationController>& Instance() { return Run::Get<Ref<ApplicationController>>(); }

ApplicationController* ApplicationController::Get() { return Instance().Get(); }

void ApplicationController::OnCreate() {
  Application::Get().quitting.Subscribe(this, [this] { Quit(); });
}

void ApplicationController::Init() {
  Instance() = this;
  Application::Get().focusChanged.Subscribe(this, [this](bool) { CheckAppState(); });
  Application::Get().pauseChanged.Subscribe(this, [this](bool) { CheckAppState(); });
  Browser::Get().cannotOpen.Subscribe(this, [](const std::string& address) {
    constexpr int kAddressIsCopied = 9116;
    Clipboard::Get().SetText(address);
    OkInfoWindow::ShowAsync(kAddressIsCopied, WindowPriority::FromClick).Forget();
  });
}

bool ApplicationController::IsFocused() const { return Application::Get().HasFocus(); }

void ApplicationController::OpenUrl(const std::string& url) { Browser::Get().Open(url); }

void ApplicationController::CheckAppState() {
  bool isActive = IsFocused() && !Application::Get().IsPaused();
  Log::Info("Application resumed: {}", isActive ? "True" : "False");
  OnAppResume.Raise(isActive);
  startAfterPause.Stop();
  if (isActive) {
    Subscriptions::Get().ResetSubscriptionData();
    startAfterPause = StartRoutine(StartAfterPause());
  } else {
    Utility::ResetTimeDiffServer();
  }
}

Routine<> ApplicationController::StartAfterPause() {
  Routines meanwhile;
  meanwhile.Start(CoverIfSlow(AppNotFocus));
  co_await WaitServer(false);
  bool isOutdated = co_await SharedSave::Get().EndIfOutdated() == true;
  WebShop::Get().RestartWebPayment();
  meanwhile.StopAll();
  LoaderWindow::Release(AppNotFocus);
  if (isOutdated || LicenseWindow::Get()) co_return;
  MarathonController::Init();
  ThreeDaysRewardController::Get().Init();
}

Routine<> ApplicationController::CoverIfSlow(ELoaderAppearanceReason reason) {
  co_await Seconds(kBlink);
  LoaderWindow::Show(reason);
}

Routine<> ApplicationController::TellIfSlow() {
  co_await Seconds(kPatience);
  LoaderWindow::SetConnectingActive(true);
}

Routine<> ApplicationController::WaitServer(bool openUpdateWindowIfNeed) {
  Routines meanwhile;
  meanwhile.Start(TellIfSlow());
  auto response = co_await PingCommand::SendRequest();
  meanwhile.StopAll();
  if (openUpdateWindowIfNeed && response.state != 0) {
    co_await UpdateWindow::ShowAsync(response.state == 2, WindowPriority::FromClick);
    co_await Until([] { return !UpdateWindow::Get() || UpdateWindow::Get()->IsHiding(); });
  }
  LoaderWindow::SetConnectingActive(false);
}

void ApplicationController::Quit() {
  OnAppQuit.Raise();
  auto* event = EventScheduleController::Get().CurrentEvent();
  if (LevelIsInEventState::IsInEvent() && event) {
    StatHelper::SendEventEnterExit("event_exit", event->cityNom, event->id);
  }
  tools->SendGameQuit();
}
