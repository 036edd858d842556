#include "services/local/LocalPrivacyConsent.h"

#include "engine/base/Run.h"
#include "engine/device/SystemQuestions.h"
#include "services/local/OutsideWorld.h"

Task<Outcome<>> LocalPrivacyConsent::Update() { return OutsideWorld::Get().Reach(); }

Task<Outcome<>> LocalPrivacyConsent::ShowFormIfRequired() {
  if (record->allowsAdvertising) co_return {};
  record->allowsAdvertising = co_await SystemQuestions::Get().AskPermission("personal advertising");
  record.Save();
  co_return {};
}
