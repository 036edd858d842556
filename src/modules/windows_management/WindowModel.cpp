#include "modules/windows_management/WindowModel.h"

#include "modules/content_management/LocalContentTools.h"

void IWindowModel::Release() { view ? view->Hide() : Dispose(); }

void IWindowModel::Dispose() {
  if (std::exchange(isDisposed, true)) return;
  Disposable.EndSubscriptions();
  LocalContentTools::Get().FreeContents(this);
  closed.TrySetResult();
}
