#include "engine/device/Network.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>

#include "engine/base/Time.h"

namespace {

constexpr double kSecondsBetween = 1;

bool IsOnNetwork() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return true;  // can't tell; requests will
  bool found = false;
  for (auto* one = all; one && !found; one = one->ifa_next) {
    bool isUp =
        (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    found = isUp && one->ifa_addr &&
            (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
  }
  freeifaddrs(all);
  return found;
}

}  // namespace

bool Network::IsReachable() {
  if (assumed) return *assumed;
  if (Time::RealNow() >= asksAt) {
    asksAt = Time::RealNow() + kSecondsBetween;
    wasReachable = IsOnNetwork();
  }
  return wasReachable;
}
