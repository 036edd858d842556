#include "backend/Commands.h"

#include <ctime>
#include <random>
#include <utility>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace {

std::string NewId() {
  std::random_device random;
  return fmt::format("{:08x}{:08x}", random(), random());
}

// A text that the game leaves out or has none of is empty here.
std::string Text(const Json& payload, const char* name) {
  auto found = payload.find(name);
  return found != payload.end() && found->is_string() ? found->get<std::string>() : "";
}

// The player's own record inside a save: the window that offers an account shows how far it has come.
Json PlayerRecord(const PlayerRow& player) {
  try {
    return ParseJson(player.save)
        .value(Json::json_pointer("/playerUserStorage/baseUserData/0"), Json::object());
  } catch (const std::exception&) {
    return Json::object();
  }
}

}  // namespace

const std::map<std::string, Commands::Handler>& Commands::Handlers() {
  static const std::map<std::string, Handler> handlers = {
      {"authenticate", &Commands::Authenticate},
      {"get_save", &Commands::GetSave},
      {"ts", &Commands::GetSaveTime},
      {"save", &Commands::Save},
      {"ping", &Commands::Ping},
      {"get_xsolla_token", &Commands::GetPaymentToken},
      {"send_logs", &Commands::SendLogs},
      {"wipe_account", &Commands::WipeAccount},
  };
  return handlers;
}

int32_t Commands::Now() const { return time ? time.load() : int32_t(std::time(nullptr)); }

// What lies a day ahead is no save's time. It would be the newest for good.
int32_t Commands::Possible(int32_t saveTime, int32_t otherwise) const {
  constexpr int kDay = 86400;
  return saveTime > int64_t(Now()) + kDay ? otherwise : saveTime;
}

bool Commands::Knows(const std::string& command) { return Handlers().contains(command); }

Json Commands::Answer(const std::string& command, const Json& payload) {
  return (this->*Handlers().at(command))(payload);
}

// An account of the platform's game service that is linked to another player's save is offered first. Then
// the game asks again, keeping this device's progress or taking the account's.
Json Commands::Authenticate(const Json& payload) {
  enum Type { SignIn, KeepDevice, TakeAccount, SignOut };
  const std::string account = Text(payload, "pf_token");
  auto player = players.WithId(Text(payload, "uid"));
  auto linked = players.WithAccount(account);
  int type = payload.at("type");
  bool isOther = linked && (!player || linked->id != player->id);
  Json answer = {{"uid", player ? player->id : ""}, {"utime", 0}, {"city", 0}, {"level", 0}};

  if (type == SignIn && isOther && linked->saveTime > 0) {
    auto record = PlayerRecord(*linked);
    return {{"uid", linked->id},
            {"utime", linked->saveTime},
            {"city", record.value("cityID", 1)},
            {"level", record.value("level", 1)}};
  }
  if (type == TakeAccount && linked) {
    answer["uid"] = linked->id;
    if (isOther && player && !player->device.empty()) {
      // The device's next start finds it even without the account's service.
      linked->device = std::exchange(player->device, "");
      players.Store(*player);
      players.Store(*linked);
    }
  } else if (type != SignOut && player) {
    players.Link(account, player->id);
  }
  return answer;
}

// A game that has lost its player's id is known by the account, then by the device. One whose player was
// deleted begins as a new one: others who play on that device keep theirs.
Json Commands::GetSave(const Json& payload) {
  const std::string id = Text(payload, "uid"), account = Text(payload, "pf_token");
  auto player = players.WithId(id);
  if (id.empty()) player = players.WithAccount(account);
  if (id.empty() && !player) player = players.OnDevice(Text(payload, "udid"));
  if (!player) {
    player = PlayerRow{.id = NewId(), .device = Text(payload, "udid")};
    players.Store(*player);
    auto linked = players.WithAccount(account);
    if (!linked || linked->saveTime == 0) players.Link(account, player->id);
  }
  bool isNewer = Possible(player->saveTime, Now()) > Possible(payload.value("saveTime", 0), 0);
  return {{"save", isNewer ? player->save : ""}, {"uid", player->id}, {"country", ""}};
}

// The time under which the save that follows will be known.
Json Commands::GetSaveTime(const Json&) { return {{"saveTime", Now()}}; }

// One that was long on its way doesn't replace a newer one, nor does it bring a deleted player back. Others
// learn of a device's save by its later time, also in the same second or once the clock has been set back.
// The device itself must know that time beforehand: if the answer got lost, it would take its own save for
// another's.
Json Commands::Save(const Json& payload) {
  constexpr int kLongestWay = 10;  // seconds; then the game has given it up
  auto player = players.WithId(Text(payload, "uid"));
  if (!player) return {{"saveTime", 0}, {"uid", ""}};
  const std::string device = Text(payload, "udid");
  const int32_t newest = Possible(player->saveTime, 0);
  int32_t saveTime = Possible(payload.at("saveTime"), Now());
  bool isOfSameSecond = saveTime == newest && device != player->device;
  bool isLate = saveTime < Now() - kLongestWay;
  bool isClockBehind = saveTime < newest && newest > Now() && !isLate;
  if (isOfSameSecond || isClockBehind) saveTime = newest + 1;
  if (saveTime >= newest) {
    player->device = device;
    player->save = Text(payload, "save");
    player->saveTime = saveTime;
    players.Store(*player);
  }
  return {{"saveTime", saveTime}, {"uid", player->id}};
}

Json Commands::Ping(const Json& payload) {
  return {{"diffTime", Now() - payload.at("clientTime").get<int32_t>()}, {"state", 0}};
}

Json Commands::GetPaymentToken(const Json&) {
  return {{"status", 0},
          {"token", NewId()},
          {"unfinishedPurchase", {{"orderId", ""}, {"shopSlotId", 0}, {"shopSlotOverrideId", 0}}}};
}

Json Commands::SendLogs(const Json& payload) {
  players.StoreLog(Text(payload, "title"), Text(payload, "body"), Text(payload, "file"),
                   Text(payload, "oldFile"));
  return {{"saved", true}};
}

Json Commands::WipeAccount(const Json& payload) {
  players.Remove(payload.at("uid"));
  return Json::object();
}
