// All windows of the game: those that are open, the last one on top, those that wait for their turn, and the
// names of those that are being loaded.
#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/TypeName.h"
#include "engine/base/Upward.h"
#include "ui/BaseWindow.h"

// The tutorial lets the player touch one place only, through a hole in its shade.
struct TutorialHole : Upward<TutorialHole> {
  virtual bool IsTutorialHoleCut() { return false; }
};

class WindowController {
 public:
  static WindowController& Get();
  WindowController();

  Event<BaseWindow&> OnWindowOpened;
  Event<BaseWindow&> OnWindowHide;

  void ShowWindow(BaseWindow* baseWindow);  // at once or when its turn comes, by its priority

  BaseWindow* ActiveWindow() const { return _currentWindows.empty() ? nullptr : _currentWindows.back(); }
  BaseWindow* GetLastOpenedWindow() const { return ActiveWindow(); }
  const std::vector<BaseWindow*>& CurrentWindows() const { return _currentWindows; }
  int CurrentWindowsCount() const { return int(_currentWindows.size()); }
  bool AnyWindowIsLoading() const { return !_loadingWindows.empty(); }
  bool AnyWindowIsOpened() const { return !_currentWindows.empty(); }
  bool AnyWindowIsOpenedOrLoading() const { return AnyWindowIsOpened() || AnyWindowIsLoading(); }
  bool AnyWindowOfTypeIsOpened(WindowType type) const;
  void HideAllOpenedWindows() { HideAll<BaseWindow>(); }

  // The first open window of that class, or of one derived from it.
  template <class T>
  T* GetWindowByType() const {
    for (auto* window : _currentWindows) {
      if (auto* found = dynamic_cast<T*>(window)) return found;
    }
    return nullptr;
  }
  template <class T>
  void HideAll() {
    for (size_t i = _currentWindows.size(); i-- > 0;) {
      if (i < _currentWindows.size() && dynamic_cast<T*>(_currentWindows[i])) _currentWindows[i]->Hide();
    }
  }
  template <class T>
  bool HasWindowInQueue() const {
    return HasWindowInQueue(ComponentTypeOf<T>());
  }
  template <class T>
  bool WindowIsLoading() const {
    return WindowIsLoading(TypeName<T>());
  }

  // For GameWindow and the module's windows: makes the window from its template, unseen. Null if that fails;
  // then the next one that waits has its turn.
  Task<BaseWindow*> Load(std::string_view className, std::string address);
  BaseWindow* LoadAtOnce(std::string_view className, const std::string& address);

  Element& Layer();  // in which open windows stand: the HUD's, as soon as there is one
  void SetLayer(Element& element) { layer = &element; }

 private:
  friend class BaseWindow;
  using Queue = std::deque<Ref<BaseWindow>>;
  bool WindowIsLoading(std::string_view className) const;
  bool HasWindowInQueue(const ComponentType& type) const;
  void HideWindow(BaseWindow& baseWindow, bool callOnBecomeTopWindowAgain);
  void Open(BaseWindow& window);
  void OpenNextWaiting();
  static BaseWindow* TakeNext(Queue& queue);
  bool PressBack();

  std::vector<std::string> _loadingWindows;
  Queue _firstPriority, _secondPriority;
  std::vector<BaseWindow*> _currentWindows;  // in the order in which they appeared
  Ref<Element> layer, waitingRoom;
  Subscription backKey;
};
