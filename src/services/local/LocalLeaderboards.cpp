#include "services/local/LocalLeaderboards.h"

#include "engine/base/Run.h"
#include "engine/device/DeviceInfo.h"
#include "services/local/OutsideWorld.h"

Task<Outcome<>> LocalLeaderboards::Start(std::string) { return OutsideWorld::Get().Reach(); }

Task<Outcome<>> LocalLeaderboards::SignInAnonymously() {
  auto reached = co_await OutsideWorld::Get().Reach();
  isSignedIn = reached.has_value();
  co_return reached;
}

std::string LocalLeaderboards::PlayerId() const { return isSignedIn ? DeviceInfo::Get().Id() : ""; }

Task<Outcome<>> LocalLeaderboards::Ask() const {
  auto reached = co_await OutsideWorld::Get().Reach();
  if (reached && !isSignedIn) co_return std::unexpected("the player is not signed in");
  co_return reached;
}

Task<Outcome<>> LocalLeaderboards::UpdatePlayerName(std::string name) {
  auto answer = co_await Ask();
  if (!answer) co_return answer;
  record->playerName = std::move(name);
  record.Save();
  co_return {};
}

Task<Outcome<LeaderboardEntry>> LocalLeaderboards::AddScore(std::string leaderboard, double score,
                                                            std::map<std::string, std::string> metadata) {
  if (auto answer = co_await Ask(); !answer) co_return std::unexpected(answer.error());
  auto& best = record->scores[leaderboard];
  if (score >= best.score) best = {score, std::move(metadata)};
  record.Save();
  co_return MakeEntry(best, true);
}

Task<Outcome<LeaderboardPage>> LocalLeaderboards::GetScores(LeaderboardQuery query) {
  if (auto answer = co_await Ask(); !answer) co_return std::unexpected(answer.error());
  if (!query.version.empty()) co_return std::unexpected("there is no version " + query.version);
  LeaderboardPage page{.offset = query.offset.value_or(0)};
  page.unknownPlayers = query.players;
  std::erase(page.unknownPlayers, PlayerId());
  bool isMeant = query.tier.empty() && page.offset == 0 &&
                 (query.players.empty() || page.unknownPlayers.size() < query.players.size());
  auto own = record->scores.find(query.leaderboard);
  if (own == record->scores.end()) co_return page;
  page.total = 1;
  if (isMeant) page.entries.push_back(MakeEntry(own->second, query.includeMetadata));
  co_return page;
}

Task<Outcome<std::vector<LeaderboardVersion>>> LocalLeaderboards::GetVersions(std::string,
                                                                              std::optional<int>) {
  if (auto answer = co_await Ask(); !answer) co_return std::unexpected(answer.error());
  co_return std::vector<LeaderboardVersion>();
}

LeaderboardEntry LocalLeaderboards::MakeEntry(const Score& score, bool includeMetadata) const {
  LeaderboardEntry entry{.playerId = PlayerId(), .playerName = record->playerName, .score = score.score};
  if (includeMetadata) entry.metadata = score.metadata;
  return entry;
}
