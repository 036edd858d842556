#include "services/local/LocalPrivacyConsent.h"

#include "engine/base/Run.h"
#include "engine/device/SystemQuestions.h"
#include "services/local/OutsideWorld.h"

Task<Outcome<>> LocalPrivacyConsent::Update() { return Run::Get<OutsideWorld>().Reach(); }

Task<Outcome<>> LocalPrivacyConsent::ShowFormIfRequired() {
  if (record->allowsAdvertising) co_return {};
  record->allowsAdvertising = co_await Run::Get<SystemQuestions>().AskPermission("personal advertising");
  record.Save();
  co_return {};
}
