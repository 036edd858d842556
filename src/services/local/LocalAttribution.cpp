#include "services/local/LocalAttribution.h"

#include "engine/base/Run.h"
#include "engine/device/DeviceInfo.h"
#include "services/PlatformStore.h"
#include "services/local/EventFile.h"

void LocalAttribution::ObservePurchases() {
  observing = PlatformStore::Get().sold.Subscribe([this](const StoreProduct& product) {
    Send("store_purchase",
         {{"product", product.id}, {"revenue", product.price}, {"currency", product.currency}});
  });
}

std::string LocalAttribution::DeviceId() { return DeviceInfo::Get().Id(); }

void LocalAttribution::Send(std::string event, NamedValues values) {
  Run::Get<EventFile>().Write("attribution", user, event, values);
}

void LocalAttribution::SendAdRevenue(AdRevenue revenue, NamedValues values) {
  NamedValues all{{"network", revenue.network}, {"revenue", revenue.amount}, {"currency", revenue.currency}};
  all.insert(all.end(), values.begin(), values.end());
  Send("ad_revenue", std::move(all));
}
