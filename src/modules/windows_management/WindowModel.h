// A module's window is a pair: the model works, the view shows it. IWindowsService makes both.
#pragma once
#include "engine/base/Event.h"
#include "ui/BaseWindow.h"

struct IWindowModel {
  Event<IWindowModel&> OnDispose;  // it was released
  virtual ~IWindowModel() = default;
};

struct IWindowView {
  virtual Task<> Release() = 0;  // closes it; ends when it has gone
  virtual ~IWindowView() = default;
};

// What model and view are given; others derive from them.
struct WindowModelContext {};
struct WindowViewContext {
  WindowPriority Priority = WindowPriority::FromClick;
};

// Lives until its owner releases it, also when the player has closed the view. It owns what the view loads.
template <class C = WindowModelContext>
class WindowModel : public IWindowModel,
                    public ContentConsumer,
                    public std::enable_shared_from_this<WindowModel<C>> {
 public:
  using ContextType = C;

  void SetModelContext(C context) { Context = std::move(context); }
  template <class V>
  void SetView(V& view) {
    viewWindow = &view;
    _view = &view;
  }
  virtual void OnSetViewComplete() {}

  bool IsDisposed() const { return isDisposed; }
  Task<> Release() {
    if (std::exchange(isDisposed, true)) co_return;
    Disposable.EndSubscriptions();
    OnDisposed();
    OnDispose.Raise(*this);
    if (viewWindow) co_await _view->Release();
    _view = nullptr;
  }

 protected:
  virtual void OnDisposed() {}
  C Context;
  Subscriber Disposable;  // for subscriptions that end with the model

 private:
  Ref<BaseWindow> viewWindow;
  IWindowView* _view = nullptr;
  bool isDisposed = false;
};

// `I` is what the view knows of its model.
template <class I, class C = WindowViewContext>
class WindowView : public BaseWindow, public IWindowView {
 public:
  using ContextType = C;

  void SetModel(I& model) { Model = &model; }
  void SetViewContext(C context) {
    priority = context.Priority;
    Context = std::move(context);
  }
  virtual void OnSetModelComplete() {}

  Task<> Release() override {
    Model = nullptr;
    return HideAsync();
  }

 protected:
  I* Model = nullptr;
  C Context;
};
