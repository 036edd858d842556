#include "app/RemoteConfigValidator.h"

#include <exception>
#include <filesystem>

#include "engine/base/Lists.h"
#include "engine/objects/Scene.h"
#include "game/RemoteConfigStoragesUpdateWrapper.h"
#include "game/ValidatorUserStorage.h"
#include "game/base/BuildNumber.h"
#include "game/player/StatHelper.h"
#include "modules/data_management/IStoragesContainer.h"
#include "services/RemoteConfiguration.h"

namespace {

using StoragesMap::Read;
using Values = std::map<std::string, std::string>;

struct JsonActiveKeysWrapper {
  std::vector<std::string> items;
  FIELDS(items)
};

bool IsForThisBuild(const std::string& json) {
  auto versions = Read(json).versions;
  return versions.empty() || Contains(versions, BuildNumber::Number);
}

std::vector<std::string> ActiveKeys(const Values& values) {
  auto Find = [&](const std::string& key) {
    auto found = values.find(key);
    return found == values.end() ? "" : found->second;
  };
  std::vector<std::string> active;
  auto list = Find("ActiveKeys");
  if (list.empty()) return active;
  for (auto& key : JsonHelper::FromJson<JsonActiveKeysWrapper>(list).items) {
    auto json = Find(key);
    if (!json.empty() && IsForThisBuild(json)) active.push_back(key);
  }
  return active;
}

void KeepFirstTrial(const std::string& key, const std::string& json) {
  auto& record = ValidatorUserStorage::Get().GetDataOrCreateNew(key);
  if (!record.json.empty() && Read(record.json).value != Read(json).value) return;
  record.json = json;
  ValidatorUserStorage::Get().UpdateItem(record);
}

// The name comes from outside and must not lead out of the folder.
std::string PathOf(const std::string& file) {
  auto path = std::filesystem::path("ABTests/" + file).lexically_normal().string();
  if (!path.starts_with("ABTests/")) throw std::invalid_argument(file + " is no document of ABTests");
  return path;
}

DataManagement::IStoragesContainer& Modules() {
  return Scene::Get().Services().Get<DataManagement::IStoragesContainer>();
}

// Reads all of them before it replaces any.
void KeepNew(const Values& values) {
  auto active = ActiveKeys(values);
  for (auto& key : active) Modules().CheckRemoteConfig(values.at(key));
  ValidatorUserStorage::Get().RemoveExtraItems(active);
  for (auto& key : active) KeepFirstTrial(key, values.at(key));
}

void Apply(const ValidatorUserData& record) {
  auto document = Read(record.json);
  if (!document.file.empty()) document = Read(JsonHelper::ReadResource(PathOf(document.file)));
  if (document.value != 0) {
    RemoteConfigValidator::ABTestValue() += record.name + " " + std::to_string(document.value) + ",";
  }
  StoragesMap::UpdateStorages(document);
  Modules().UpdateFromFirebaseRemoteConfig(record.json);
}

}  // namespace

std::string& RemoteConfigValidator::ABTestValue() {
  struct Trials {
    std::string text;
  };
  return Run::Get<Trials>().text;
}

// An event or a season that only these rows know would end without them, and with it what the player has
// there. So one mistake leaves all others in place, and all stay on a new device until it has reached the
// service.
void RemoteConfigValidator::ValidateRemoteConfigData(const Values& remoteConfigAllValues) {
  std::exception_ptr mistake;
  auto go = [&](auto&& step) {
    try {
      step();
    } catch (const std::exception&) {
      mistake = std::current_exception();
    }
  };
  ABTestValue().clear();
  bool isAnswered = !remoteConfigAllValues.empty() || RemoteConfiguration::Get().LastFetchTime() > 0;
  if (isAnswered) go([&] { KeepNew(remoteConfigAllValues); });
  for (auto* record : ValidatorUserStorage::Get().GetActiveDatas()) {
    if (!record->json.empty()) go([&] { Apply(*record); });
  }
  StatHelper::GeneratedABTEstValue(ABTestValue());
  if (mistake) std::rethrow_exception(mistake);
}
