// A module's window is a pair: the model works, the view shows it. IWindowsService makes both.
//
// The view owns its model. However the window closes, by its button, the back key, the model itself or with
// the level, the model is released then, with all that the view loaded.
#pragma once
#include "engine/base/Event.h"
#include "ui/BaseWindow.h"

// What model and view are given; others derive from them.
struct WindowModelContext {};
struct WindowViewContext {
  WindowPriority Priority = WindowPriority::FromClick;
};

class IWindowModel : public ContentConsumer {
 public:
  void SetView(BaseWindow& value) { view = &value; }
  virtual void OnSetViewComplete() {}

  void Release();  // closes the window
  bool IsDisposed() const { return isDisposed; }
  Task<> Closed() const { return closed.GetTask(); }

 protected:
  Subscriber Disposable;  // for subscriptions that end with the model

 private:
  template <class, class>
  friend class WindowView;
  void Dispose();

  Ref<BaseWindow> view;
  TaskSource<> closed;
  bool isDisposed = false;
};

template <class C = WindowModelContext>
class WindowModel : public IWindowModel {
 public:
  using ContextType = C;
  void SetModelContext(C context) { Context = std::move(context); }

 protected:
  C Context;
};

template <class M, class C = WindowViewContext>
class WindowView : public BaseWindow {
 public:
  using ContextType = C;

  void SetModel(std::shared_ptr<M> model) { Model = std::move(model); }
  void SetViewContext(C context) {
    priority = context.Priority;
    Context = std::move(context);
  }
  virtual void OnSetModelComplete() {}

  void OnHide() override {
    BaseWindow::OnHide();
    if (Model) Model->Dispose();
  }

 protected:
  std::shared_ptr<M> Model;
  C Context;
};
