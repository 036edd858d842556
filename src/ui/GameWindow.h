// A window that can be opened. Its class has only what is its own: data, fields, operations.
//
//   class OkInfoWindow : public GameWindow<OkInfoWindow> {  // content/templates/…/OkInfoWindow.ui
//    public:
//     static Task<> ShowAsync(int infoLocalizationKey, WindowPriority priority) {
//       co_await Open(priority, [&](auto& window) { window._infoLocalizationKey = infoLocalizationKey; });
//     }
//     FIELDS(infoText)
//    ...
//   };
//
// and COMPONENT(OkInfoWindow) in its source file. A family of windows names its common base:
// GameWindow<SubscriptionWindow, BaseOfferWindow>. tests/stories/WindowsTest.cpp opens them all.
#pragma once
#include "ui/WindowController.h"

template <class Self, class Base = BaseWindow>
class GameWindow : public Base {
 public:
  // The one that was opened last, if it is still there, seen or waiting for its turn; or null.
  static Self* Get() {
    auto* window = Run::Get<Last>().window.Get();
    return window && !window->Owner().IsBeingDestroyed() ? window : nullptr;
  }
  static bool IsOpenOrLoading() { return Get() || WindowController::Get().WindowIsLoading<Self>(); }

 protected:
  using Prepare = std::function<void(Self&)>;  // hands the window its data

  // Ends when the window appears or waits for its turn. Does nothing if there is one already.
  static Task<Self*> Open(WindowPriority priority, Prepare prepare = {},
                          std::string address = TypeNameOfSelf()) {
    if (IsOpenOrLoading()) co_return nullptr;
    co_return co_await OpenAnother(priority, std::move(prepare), std::move(address));
  }
  // Also if there is one already.
  static Task<Self*> OpenAnother(WindowPriority priority, Prepare prepare = {},
                                 std::string address = TypeNameOfSelf()) {
    auto* window = co_await WindowController::Get().Load(TypeName<Self>(), std::move(address));
    co_return Show(window, priority, prepare);
  }
  // A tap opens it only once; others may wait for their turn besides.
  static Task<Self*> OpenInTurn(WindowPriority priority, Prepare prepare) {
    if (priority == WindowPriority::FromClick) co_return co_await Open(priority, std::move(prepare));
    co_return co_await OpenAnother(priority, std::move(prepare));
  }
  // A tap opens it in the place of an open one; others wait for their turn besides.
  static Task<Self*> OpenInPlace(WindowPriority priority, Prepare prepare) {
    if (priority == WindowPriority::FromClick) {
      if (WindowController::Get().WindowIsLoading<Self>()) co_return nullptr;  // a second tap
      if (auto* open = Get()) open->Hide();
    }
    co_return co_await OpenAnother(priority, std::move(prepare));
  }
  // Without waiting for its pictures: for those that are seldom opened or must cover the game now.
  static Self* OpenAtOnce(WindowPriority priority, Prepare prepare = {},
                          const std::string& address = TypeNameOfSelf()) {
    if (IsOpenOrLoading()) return nullptr;
    return Show(WindowController::Get().LoadAtOnce(TypeName<Self>(), address), priority, prepare);
  }

 private:
  struct Last {
    Ref<Self> window;
  };
  static std::string TypeNameOfSelf() { return std::string(TypeName<Self>()); }

  static Self* Show(BaseWindow* loaded, WindowPriority priority, const Prepare& prepare) {
    auto* window = dynamic_cast<Self*>(loaded);
    if (!window) return nullptr;
    Run::Get<Last>().window = window;
    window->priority = priority;
    if (prepare) prepare(*window);
    WindowController::Get().ShowWindow(window);
    return window;
  }
};
