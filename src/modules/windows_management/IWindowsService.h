// Opens the windows of modules:
//
//   auto model = co_await IWindowsService::Get().CreateWindow<RewardModel, RewardView>("RewardView");
//   co_await model->Closed();
//
// It ends when the view appears or waits for its turn. If its template fails, the model is released.
#pragma once
#include "modules/Facade.h"
#include "modules/windows_management/WindowModel.h"
#include "ui/WindowController.h"

struct IWindowsService : Facade<IWindowsService> {
  template <class M, class V>
  Task<std::shared_ptr<M>> CreateWindow(std::string addressableId, typename M::ContextType modelContext = {},
                                        typename V::ContextType viewContext = {}) {
    auto model = std::make_shared<M>();
    Scene::Get().Services().Inject(*model);
    model->SetModelContext(std::move(modelContext));
    auto* view = dynamic_cast<V*>(co_await LoadView(TypeName<V>(), std::move(addressableId)));
    if (!view) {
      model->Release();
      co_return model;
    }
    view->SetViewContext(std::move(viewContext));
    model->SetView(*view);
    view->SetModel(model);
    model->OnSetViewComplete();
    view->OnSetModelComplete();
    WindowController::Get().ShowWindow(view);
    co_return model;
  }

 protected:
  virtual Task<BaseWindow*> LoadView(std::string_view className, std::string addressableId) = 0;
};
