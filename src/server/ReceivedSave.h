#pragma once
#include <string>

#include "engine/base/Fields.h"

namespace DataManagement {
struct IStoragesStartup;
}

struct GetSaveMessageRequest {
  GetSaveMessageRequest();
  std::string udid;
  int saveTime = 0;
  std::string uid;
  FIELDS(udid, saveTime, uid)
};

struct GetSaveMessageResponse {
  std::string save;  // empty: there is none that is newer
  std::string uid;
  std::string country;
  FIELDS(save, uid, country)
};

// Takes what the backend answers to "get_save".
class ReceivedSave {
 public:
  explicit ReceivedSave(DataManagement::IStoragesStartup& storagesStartup)
      : storagesStartup(storagesStartup) {}

  // False: the answer is of no use, ask again. After some tries the game has to start with what is stored
  // here; then nothing is saved on the backend until the next start.
  bool Take(const std::string& payload);

 private:
  bool TryTake(const std::string& payload);

  DataManagement::IStoragesStartup& storagesStartup;
  int failures = 0;
};
