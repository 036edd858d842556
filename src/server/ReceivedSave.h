#pragma once
#include <string>

#include "engine/base/Fields.h"

namespace DataManagement {
struct IStoragesStartup;
}

struct GetSaveMessageRequest {
  explicit GetSaveMessageRequest(int saveTime);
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

// Asks the backend for a newer save, then for an older one too if something here can't be read.
class ReceivedSave {
 public:
  explicit ReceivedSave(DataManagement::IStoragesStartup& storagesStartup);

  bool IsComplete() const { return isComplete; }
  GetSaveMessageRequest Request() const { return GetSaveMessageRequest(saveTime); }  // until it is complete
  // False: the answer is of no use, ask again. After some tries the game has to start with what is stored
  // here; then nothing is saved on the backend until the next start.
  bool Take(const std::string& payload);

 private:
  bool TryTake(const std::string& payload);

  DataManagement::IStoragesStartup& storagesStartup;
  int saveTime = 0;
  bool isMending = false, isComplete = false;
  int failures = 0;
};
