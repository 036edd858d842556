#include "settings/ConsentButton.h"

#include "advertising/AdManager.h"
#include "engine/base/Log.h"
#include "services/PrivacyConsent.h"

COMPONENT(ConsentButton)

void ConsentButton::OnCreate() { Show(); }

void ConsentButton::Show() { Owner().SetActive(PrivacyConsent::Get().AreOptionsRequired()); }

Task<> ConsentButton::OnClick() {
  auto closed = co_await PrivacyConsent::Get().ShowOptions();
  if (!closed) Log::Error("Error showing privacy options form with error: {}", closed.error());
  AdManager::Get().FollowConsent().Forget();
  if (IsAlive()) Show();
}
