// Opens the windows of modules:
//
//   auto [model, view] = co_await IWindowsService::Get().CreateWindow<RewardModel, RewardView>("RewardView");
//
// It ends when the view appears or waits for its turn. A view whose template fails is null, and its model
// released.
#pragma once
#include "modules/Facade.h"
#include "modules/windows_management/WindowModel.h"
#include "ui/WindowController.h"

struct IWindowsService : Facade<IWindowsService> {
  template <class M, class V>
  Task<std::pair<std::shared_ptr<M>, V*>> CreateWindow(std::string addressableId,
                                                       typename M::ContextType modelContext = {},
                                                       typename V::ContextType viewContext = {}) {
    auto model = std::make_shared<M>();
    Scene::Get().Services().Inject(*model);
    model->SetModelContext(std::move(modelContext));
    auto* view = dynamic_cast<V*>(co_await LoadView(TypeName<V>(), std::move(addressableId)));
    if (!view) {
      co_await model->Release();
      co_return std::pair(model, nullptr);
    }
    view->SetViewContext(std::move(viewContext));
    model->SetView(*view);
    view->SetModel(*model);
    model->OnSetViewComplete();
    view->OnSetModelComplete();
    WindowController::Get().ShowWindow(view);
    co_return std::pair(model, view);
  }

 protected:
  virtual Task<BaseWindow*> LoadView(std::string_view className, std::string addressableId) = 0;
};
