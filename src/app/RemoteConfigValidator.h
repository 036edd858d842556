#pragma once
#include <map>
#include <string>

namespace RemoteConfigValidator {

// Puts what the remote configuration changes into the tables. A player who has once been given a trial of
// another balance stays in it, whatever the configuration says later. While new documents can't be read the
// last ones hold; then it throws at the end.
void ValidateRemoteConfigData(const std::map<std::string, std::string>& remoteConfigAllValues);

std::string& ABTestValue();  // the trials that this player is in, for the analytics

}  // namespace RemoteConfigValidator
