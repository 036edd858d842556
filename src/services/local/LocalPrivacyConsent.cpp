#include "services/local/LocalPrivacyConsent.h"

#include "engine/device/SystemQuestions.h"
#include "services/local/OutsideWorld.h"

Task<Outcome<>> LocalPrivacyConsent::Update() { return OutsideWorld::Get().Reach(); }

Task<Outcome<>> LocalPrivacyConsent::ShowFormIfRequired() {
  if (record->allowsAdvertising) co_return {};
  co_return co_await ShowOptions();
}

Task<Outcome<>> LocalPrivacyConsent::ShowOptions() {
  record->allowsAdvertising = co_await SystemQuestions::Get().AskPermission("personal advertising");
  record.Save();
  co_return {};
}

void LocalPrivacyConsent::Reset() {
  record->allowsAdvertising.reset();
  record.Save();
}
