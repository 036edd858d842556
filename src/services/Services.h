// The outside services of the running game, each reached by its own Get: Advertising::Get(). They begin as
// the stand-ins of this machine (services/local). A test can put others in their place before it uses them:
//
//   Services::Get().advertising = std::make_unique<NeverReadyAdvertising>();
#pragma once
#include <memory>

#include "engine/base/Run.h"
#include "services/Advertising.h"
#include "services/Analytics.h"
#include "services/Attribution.h"
#include "services/CrashReports.h"
#include "services/Leaderboards.h"
#include "services/PlatformStore.h"
#include "services/PrivacyConsent.h"
#include "services/RemoteConfiguration.h"
#include "services/SocialSignIn.h"
#include "services/WebPayment.h"

struct Services {
  static Services& Get() { return Run::Get<Services>(); }

  Services();

  std::unique_ptr<CrashReports> crashReports;
  std::unique_ptr<PrivacyConsent> privacyConsent;
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<Attribution> attribution;
  std::unique_ptr<RemoteConfiguration> remoteConfiguration;
  std::unique_ptr<SocialSignIn> socialSignIn;
  std::unique_ptr<Leaderboards> leaderboards;
  std::unique_ptr<PlatformStore> platformStore;
  std::unique_ptr<WebPayment> webPayment;
  std::unique_ptr<Advertising> advertising;
};
