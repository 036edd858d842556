// Every window of the game. Its template is content/templates/…/NAME.ui, whose class it is: see GameWindow.h
// for how a new one is written and opened.
//
// A window waits for its turn unseen, then WindowController lets it appear. Its template moves it: the
// trigger Open ends with OnShowAnimationEnd, Close with OnHideAnimationEnd. Without an animator it is there,
// or gone, at once.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "modules/content_management/ContentConsumer.h"

enum class WindowState { Hided, Showing, Showed, Hiding };
enum class WindowPriority {
  FromClick,  // appears at once, over whatever is open
  First,      // these wait until no window is open or being loaded,
  Second      // and these until nobody waits before them
};
enum class WindowType { None, WindowMode, FullScreen };

class BaseWindow : public Component, public ContentConsumer {
 public:
  Event<> OnBecomeTopWindowAgainEvent;
  Event<> OnPreInit;

  WindowPriority priority = WindowPriority::FromClick;

  virtual WindowType windowType() const { return WindowType::None; }
  virtual bool canCloseWindowByEsc() const { return true; }
  virtual bool HasMultiTouch() const { return true; }
  virtual bool SilencesLevel() const { return false; }  // as long as it is open
  // False: the next waiting window opens as soon as this one has gone, even over others.
  virtual bool CallOnBecomeTopWindowAgain() const { return true; }

  WindowState windowState() const { return state; }
  bool IsHiding() const { return state == WindowState::Hided || state == WindowState::Hiding; }

  virtual void Hide();
  Task<> HideAsync();     // ends when it has gone
  virtual void OnHide();  // it has gone
  virtual void OnBecomeTopWindowAgain();
  void OnShowAnimationEnd();
  void OnHideAnimationEnd();

  void OnDestroy() override;

  SHARED_FIELDS(Component, animator, canvasGroup, closeButton)
  SHARED_OPERATIONS(Component, Hide, OnShowAnimationEnd, OnHideAnimationEnd)

 protected:
  virtual void PreInit();  // it is about to appear: fill it
  virtual void Init() {}   // it is fully there
  virtual void ForceHide() { OnHide(); }
  virtual bool SoundsWhenOpening() const { return true; }
  virtual bool SoundsWhenClosing() const { return true; }
  void ReturnWhileHiding();

  Ref<Animator> animator;
  Ref<Element> canvasGroup;
  Ref<Button> closeButton;  // the template lets it press Hide

 private:
  friend class WindowController;
  void OnShow();
  WindowState state = WindowState::Hided;
};
