#include "modules/leaderboards/OrvelLeaderboardService.h"

#include "engine/base/Log.h"

namespace {

constexpr int kUsualLimit = 10;

// None, and a line in the log that names the operation, if the service failed.
template <class T>
std::optional<T> AnswerOf(std::string_view operation, Outcome<T> outcome) {
  if (outcome) return std::move(*outcome);
  Log::Error("[OrvelLeaderboardService:{}] error: {}", operation, outcome.error());
  return {};
}

using Page = IOrvelLeaderboardService::Page;
using Entry = IOrvelLeaderboardService::Entry;

Task<Page> Ask(std::string_view operation, LeaderboardQuery query) {
  co_return AnswerOf(operation, co_await Leaderboards::Get().GetScores(std::move(query)));
}

Task<Page> AskForPage(std::string_view operation, LeaderboardQuery query, int offset, int limit) {
  bool makesSense = limit >= 1 && offset >= 0;
  if (makesSense || query.includeMetadata) {
    query.offset = makesSense ? offset : 0;
    query.limit = makesSense ? limit : kUsualLimit;
  }
  return Ask(operation, std::move(query));
}

Task<Page> AskForRange(std::string_view operation, LeaderboardQuery query, int rangeLimit) {
  query.isAroundPlayer = true;
  if (rangeLimit >= 1 || query.includeMetadata) query.limit = rangeLimit >= 1 ? rangeLimit : kUsualLimit;
  return Ask(operation, std::move(query));
}

Task<Page> AskForPlayers(std::string_view operation, LeaderboardQuery query) {
  return query.players.empty() ? CompletedTask(Page()) : Ask(operation, std::move(query));
}

Task<Entry> AskForPlayer(std::string_view operation, LeaderboardQuery query) {
  query.players = {Leaderboards::Get().PlayerId()};
  auto page = co_await Ask(operation, std::move(query));
  co_return page && !page->entries.empty() ? Entry(page->entries[0]) : std::nullopt;
}

}  // namespace

Task<> OrvelLeaderboardService::SignInAnonymously() {
  auto& service = Leaderboards::Get();
  if (auto signedIn = co_await service.SignInAnonymously(); !signedIn) {
    Log::Error("[OrvelLeaderboardService:SignInAnonymously] Signed in error!");
    throw std::runtime_error(signedIn.error());
  }
  Log::Info("[OrvelLeaderboardService:SignInAnonymously] Signed in as playerId:{} | playerName: {} ",
            service.PlayerId(), service.PlayerName());
}

Task<> OrvelLeaderboardService::UpdatePlayerNameAsync(std::string playerName) {
  auto updated = co_await Leaderboards::Get().UpdatePlayerName(std::move(playerName));
  if (!updated) Log::Error("[OrvelLeaderboardService:UpdatePlayerNameAsync] error: {}", updated.error());
}

Task<Entry> OrvelLeaderboardService::AddScore(std::string leaderboardId, int score, Metadata metadata) {
  auto added = co_await Leaderboards::Get().AddScore(std::move(leaderboardId), score, std::move(metadata));
  co_return AnswerOf("AddScoreWithMetadata", std::move(added));
}

Task<Entry> OrvelLeaderboardService::GetPlayerScore(std::string leaderboardId, bool isIncludeMetadata) {
  return AskForPlayer("GetPlayerScore",
                      {.leaderboard = std::move(leaderboardId), .includeMetadata = isIncludeMetadata});
}
Task<Entry> OrvelLeaderboardService::GetVersionPlayerScore(std::string leaderboardId, std::string versionId,
                                                           bool isIncludeMetadata) {
  return AskForPlayer("GetVersionPlayerScore", {.leaderboard = std::move(leaderboardId),
                                                .version = std::move(versionId),
                                                .includeMetadata = isIncludeMetadata});
}

Task<Page> OrvelLeaderboardService::GetScores(std::string leaderboardId, int offset, int limit,
                                              bool isIncludeMetadata) {
  return AskForPage("GetScores",
                    {.leaderboard = std::move(leaderboardId), .includeMetadata = isIncludeMetadata}, offset,
                    limit);
}
Task<Page> OrvelLeaderboardService::GetVersionScores(std::string leaderboardId, std::string versionId,
                                                     int offset, int limit, bool isIncludeMetadata) {
  return AskForPage("GetVersionScores",
                    {.leaderboard = std::move(leaderboardId),
                     .version = std::move(versionId),
                     .includeMetadata = isIncludeMetadata},
                    offset, limit);
}

Task<Page> OrvelLeaderboardService::GetPlayersRangeScores(std::string leaderboardId, int rangeLimit,
                                                          bool isIncludeMetadata) {
  return AskForRange("GetPlayersRangeScores",
                     {.leaderboard = std::move(leaderboardId), .includeMetadata = isIncludeMetadata},
                     rangeLimit);
}
Task<Page> OrvelLeaderboardService::GetVersionPlayersRangeScores(std::string leaderboardId,
                                                                 std::string versionId, int rangeLimit,
                                                                 bool isIncludeMetadata) {
  return AskForRange("GetVersionPlayersRangeScores",
                     {.leaderboard = std::move(leaderboardId),
                      .version = std::move(versionId),
                      .includeMetadata = isIncludeMetadata},
                     rangeLimit);
}

Task<Page> OrvelLeaderboardService::GetScoresByPlayerIds(std::string leaderboardId,
                                                         std::vector<std::string> playerIds,
                                                         bool isIncludeMetadata) {
  return AskForPlayers("GetScoresByPlayerIds", {.leaderboard = std::move(leaderboardId),
                                                .players = std::move(playerIds),
                                                .includeMetadata = isIncludeMetadata});
}
Task<Page> OrvelLeaderboardService::GetVersionScoresByPlayerIds(std::string leaderboardId,
                                                                std::string versionId,
                                                                std::vector<std::string> playerIds,
                                                                bool isIncludeMetadata) {
  return AskForPlayers("GetVersionScoresByPlayerIds", {.leaderboard = std::move(leaderboardId),
                                                       .version = std::move(versionId),
                                                       .players = std::move(playerIds),
                                                       .includeMetadata = isIncludeMetadata});
}

Task<Page> OrvelLeaderboardService::GetScoresByTier(std::string leaderboardId, std::string tier, int offset,
                                                    int limit, bool isIncludeMetadata) {
  return AskForPage("GetScoresByTier",
                    {.leaderboard = std::move(leaderboardId),
                     .tier = std::move(tier),
                     .includeMetadata = isIncludeMetadata},
                    offset, limit);
}
Task<Page> OrvelLeaderboardService::GetVersionScoresByTier(std::string leaderboardId, std::string versionId,
                                                           std::string tier, int offset, int limit,
                                                           bool isIncludeMetadata) {
  return AskForPage("GetVersionScoresByTier",
                    {.leaderboard = std::move(leaderboardId),
                     .version = std::move(versionId),
                     .tier = std::move(tier),
                     .includeMetadata = isIncludeMetadata},
                    offset, limit);
}

Task<IOrvelLeaderboardService::Versions> OrvelLeaderboardService::GetLeaderboardVersions(
    std::string leaderboardId, int limit) {
  std::optional<int> most = limit >= 1 ? std::optional(limit) : std::nullopt;
  co_return AnswerOf("GetLeaderboardVersions",
                     co_await Leaderboards::Get().GetVersions(std::move(leaderboardId), most));
}
