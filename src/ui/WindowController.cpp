#include "ui/WindowController.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"
#include "engine/input/BackKey.h"
#include "engine/tasks/Application.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "sound/SoundsManager.h"

WindowController& WindowController::Get() { return Run::Get<WindowController>(); }

WindowController::WindowController() {
  backKey = BackKey::Get().Push([this] { return PressBack(); });
}

// Windows cover the screen and let touches through where they show nothing.
static Element& AddLayer(std::string name) {
  auto& layer = ScreenRoot::Get().AddChild<Element>(std::move(name));
  layer.ChangeLayout().size = {kFill, kFill};
  layer.ChangeLayout().align = {.5f, .5f};
  return layer;
}

Element& WindowController::Layer() {
  if (!layer) layer = &AddLayer("windows");
  return *layer;
}

Task<BaseWindow*> WindowController::Load(std::string_view className, std::string address) {
  _loadingWindows.emplace_back(className);
  co_await Templates::Get().Prepare(address).Over();
  BaseWindow* window = LoadAtOnce(className, address);
  _loadingWindows.erase(std::ranges::find(_loadingWindows, className));  // another one may still load
  if (!window && !AnyWindowIsOpenedOrLoading()) OpenNextWaiting();
  co_return window;
}

BaseWindow* WindowController::LoadAtOnce(std::string_view className, const std::string& address) {
  if (!waitingRoom) {
    waitingRoom = &AddLayer("waiting windows");
    waitingRoom->SetActive(false);
  }
  auto* window = Templates::Get().Create<BaseWindow>(address, *waitingRoom);
  if (!window)
    Log::Error("[ WindowController ] {} can't be opened: its template {} fails", className, address);
  return window;
}

void WindowController::ShowWindow(BaseWindow* baseWindow) {
  if (!baseWindow || !baseWindow->IsAlive()) return;
  bool waits = baseWindow->priority != WindowPriority::FromClick && AnyWindowIsOpenedOrLoading();
  if (!waits) return Open(*baseWindow);
  auto& queue = baseWindow->priority == WindowPriority::First ? _firstPriority : _secondPriority;
  queue.push_back(baseWindow);
}

void WindowController::Open(BaseWindow& window) {
  _currentWindows.push_back(&window);
  if (window.SilencesLevel()) SoundsManager::Get().DisableFxSounds();
  bool isShown = false;
  Mistakes::Contain("a window that was to open", [&] {
    window.OnShow();
    isShown = true;
  });
  if (!window.IsAlive()) return;
  if (!isShown) return window.OnHide();  // others wait until it has gone
  OnWindowOpened.Raise(window);
}

void WindowController::HideWindow(BaseWindow& baseWindow, bool callOnBecomeTopWindowAgain) {
  std::erase(_currentWindows, &baseWindow);
  if (baseWindow.SilencesLevel() && std::ranges::none_of(_currentWindows, &BaseWindow::SilencesLevel))
    SoundsManager::Get().EnableFxSounds();
  OnWindowHide.Raise(baseWindow);
  if (callOnBecomeTopWindowAgain && AnyWindowIsOpened()) {
    _currentWindows.back()->OnBecomeTopWindowAgain();
  } else {
    OpenNextWaiting();
  }
}

void WindowController::OpenNextWaiting() {
  auto* next = TakeNext(_firstPriority);
  if (!next) next = TakeNext(_secondPriority);
  if (next) Open(*next);
}

BaseWindow* WindowController::TakeNext(Queue& queue) {
  while (!queue.empty()) {
    auto next = std::move(queue.front());
    queue.pop_front();
    if (next) return &*next;  // others went while they waited
  }
  return nullptr;
}

bool WindowController::PressBack() {
  auto* window = ActiveWindow();
  bool mayClose = window && !TutorialHole::Get().IsTutorialHoleCut() && Application::Get().HasFocus() &&
                  window->canCloseWindowByEsc();
  if (mayClose) window->Hide();
  return window;
}

bool WindowController::AnyWindowOfTypeIsOpened(WindowType type) const {
  return std::ranges::any_of(_currentWindows, [&](auto* window) { return window->windowType() == type; });
}

bool WindowController::WindowIsLoading(std::string_view className) const {
  return Contains(_loadingWindows, className);
}

bool WindowController::HasWindowInQueue(const ComponentType& type) const {
  auto isOne = [&](auto& window) { return window && &window->Type() == &type; };
  return std::ranges::any_of(_firstPriority, isOne) || std::ranges::any_of(_secondPriority, isOne);
}
