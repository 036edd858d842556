#pragma once
#include "engine/tasks/Task.h"
#include "services/Leaderboards.h"

// The players' scores, online. Where the service fails the log tells it, and there is no answer. A limit or
// an offset that makes no sense leaves the choice to the service.
struct IOrvelLeaderboardService {
  virtual ~IOrvelLeaderboardService() = default;
  using Metadata = std::map<std::string, std::string>;
  using Entry = std::optional<LeaderboardEntry>;
  using Page = std::optional<LeaderboardPage>;
  using Versions = std::optional<std::vector<LeaderboardVersion>>;

  virtual Task<> Initialize() = 0;
  virtual Task<> UpdatePlayerNameAsync(std::string playerName) = 0;
  virtual Task<Entry> AddScore(std::string leaderboardId, int score, Metadata metadata) = 0;

  virtual Task<Entry> GetPlayerScore(std::string leaderboardId, bool isIncludeMetadata) = 0;
  virtual Task<Page> GetScores(std::string leaderboardId, int offset, int limit, bool isIncludeMetadata) = 0;
  virtual Task<Page> GetPlayersRangeScores(std::string leaderboardId, int rangeLimit,  // around the player
                                           bool isIncludeMetadata) = 0;
  virtual Task<Page> GetScoresByPlayerIds(std::string leaderboardId, std::vector<std::string> playerIds,
                                          bool isIncludeMetadata) = 0;
  virtual Task<Page> GetScoresByTier(std::string leaderboardId, std::string tier, int offset, int limit,
                                     bool isIncludeMetadata) = 0;

  // The same of an earlier round
  virtual Task<Versions> GetLeaderboardVersions(std::string leaderboardId, int limit) = 0;
  virtual Task<Entry> GetVersionPlayerScore(std::string leaderboardId, std::string versionId,
                                            bool isIncludeMetadata) = 0;
  virtual Task<Page> GetVersionScores(std::string leaderboardId, std::string versionId, int offset, int limit,
                                      bool isIncludeMetadata) = 0;
  virtual Task<Page> GetVersionPlayersRangeScores(std::string leaderboardId, std::string versionId,
                                                  int rangeLimit, bool isIncludeMetadata) = 0;
  virtual Task<Page> GetVersionScoresByPlayerIds(std::string leaderboardId, std::string versionId,
                                                 std::vector<std::string> playerIds,
                                                 bool isIncludeMetadata) = 0;
  virtual Task<Page> GetVersionScoresByTier(std::string leaderboardId, std::string versionId,
                                            std::string tier, int offset, int limit,
                                            bool isIncludeMetadata) = 0;
};
