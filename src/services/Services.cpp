#include "services/Services.h"

#include "services/local/LocalAdvertising.h"
#include "services/local/LocalAnalytics.h"
#include "services/local/LocalAttribution.h"
#include "services/local/LocalCrashReports.h"
#include "services/local/LocalLeaderboards.h"
#include "services/local/LocalPrivacyConsent.h"
#include "services/local/LocalRemoteConfiguration.h"
#include "services/local/LocalSocialSignIn.h"
#include "services/local/LocalStore.h"
#include "services/local/LocalWebPayment.h"
#include "services/local/OutsideWorld.h"

Services::Services()
    : crashReports(std::make_unique<LocalCrashReports>()),
      privacyConsent(std::make_unique<LocalPrivacyConsent>()),
      analytics(std::make_unique<LocalAnalytics>()),
      attribution(std::make_unique<LocalAttribution>()),
      remoteConfiguration(std::make_unique<LocalRemoteConfiguration>()),
      socialSignIn(std::make_unique<LocalSocialSignIn>()),
      leaderboards(std::make_unique<LocalLeaderboards>()),
      platformStore(std::make_unique<LocalStore>()),
      webPayment(std::make_unique<LocalWebPayment>()),
      advertising(std::make_unique<LocalAdvertising>()) {
  OutsideWorld::Get();  // settings that say how the player answers hold from the start
}

CrashReports& CrashReports::Get() { return *Services::Get().crashReports; }
PrivacyConsent& PrivacyConsent::Get() { return *Services::Get().privacyConsent; }
Analytics& Analytics::Get() { return *Services::Get().analytics; }
Attribution& Attribution::Get() { return *Services::Get().attribution; }
RemoteConfiguration& RemoteConfiguration::Get() { return *Services::Get().remoteConfiguration; }
SocialSignIn& SocialSignIn::Get() { return *Services::Get().socialSignIn; }
Leaderboards& Leaderboards::Get() { return *Services::Get().leaderboards; }
PlatformStore& PlatformStore::Get() { return *Services::Get().platformStore; }
WebPayment& WebPayment::Get() { return *Services::Get().webPayment; }
Advertising& Advertising::Get() { return *Services::Get().advertising; }

std::optional<StoreProduct> PlatformStore::Find(const std::string& id) const {
  for (auto& product : Products()) {
    if (product.id == id) return product;
  }
  return {};
}
