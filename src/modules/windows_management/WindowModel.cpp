#include "modules/windows_management/WindowModel.h"

void IWindowModel::Release() { view ? view->Hide() : Dispose(); }

void IWindowModel::Dispose() {
  if (std::exchange(isDisposed, true)) return;
  Disposable.EndSubscriptions();
  closed.TrySetResult();
}
