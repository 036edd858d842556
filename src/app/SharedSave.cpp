#include "app/SharedSave.h"

#include <utility>

#include "engine/tasks/Application.h"
#include "game/base/ServerTime.h"
#include "server/GetSaveCommand.h"
#include "server/LastSaveTime.h"
#include "server/SaveCommand.h"
#include "server/SavesData.h"
#include "ui/messages/OkInfoWindow.h"

// The start has asked already. So the device that was started last goes on, though another was left open and
// saves every minute. But during a start that takes long, or while he was away from this one, he may have
// played on another.
Task<bool> SharedSave::Send(DataManagement::IStoragesContainer& storagesContainer) {
  constexpr int kLongestStart = 300;              // seconds
  bool isThere = Utility::IsSetTimeDiffServer();  // the time is forgotten as he leaves
  bool hasAsked = std::exchange(hasJustStarted, false) && isThere &&
                  Utility::GetUnixTime() - LastSaveTime() < kLongestStart;
  bool isNewest = hasAsked || co_await EndIfOutdated() == false;
  if (!isNewest) co_return SavesData::AreKeptBack();
  co_return co_await GetSaveTimeCommand::SendRequest(storagesContainer);
}

Task<std::optional<bool>> SharedSave::EndIfOutdated() {
  hasJustStarted = false;
  if (SavesData::AreKeptBack()) co_return std::nullopt;
  auto hasNewer = co_await GetSaveCommand::HasNewer();
  if (SavesData::AreKeptBack()) co_return std::nullopt;  // it was asked twice
  if (hasNewer == true) StartAnew().Forget();
  co_return hasNewer;
}

// The other device may be open too: if both went on saving, they would end each other's game in turn.
Task<> SharedSave::StartAnew() {
  constexpr int kPlayedElsewhere = 9335;
  SavesData::KeepBack();
  co_await OkInfoWindow::ShowUntilRead(kPlayedElsewhere);
  Application::Get().Restart();
}
