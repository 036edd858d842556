#pragma once
#include "modules/leaderboards/IOrvelLeaderboardService.h"

class OrvelLeaderboardService : public IOrvelLeaderboardService {
 public:
  // Nobody is signed in before there is anything to see.
  Task<> Initialize() override { return CompletedTask(); }
  Task<> SignInAnonymously();  // throws when it fails

  Task<> UpdatePlayerNameAsync(std::string playerName) override;
  Task<Entry> AddScore(std::string leaderboardId, int score, Metadata metadata) override;
  Task<Entry> GetPlayerScore(std::string leaderboardId, bool isIncludeMetadata) override;
  Task<Page> GetScores(std::string leaderboardId, int offset, int limit, bool isIncludeMetadata) override;
  Task<Page> GetPlayersRangeScores(std::string leaderboardId, int rangeLimit,
                                   bool isIncludeMetadata) override;
  Task<Page> GetScoresByPlayerIds(std::string leaderboardId, std::vector<std::string> playerIds,
                                  bool isIncludeMetadata) override;
  Task<Page> GetScoresByTier(std::string leaderboardId, std::string tier, int offset, int limit,
                             bool isIncludeMetadata) override;
  Task<Versions> GetLeaderboardVersions(std::string leaderboardId, int limit) override;
  Task<Entry> GetVersionPlayerScore(std::string leaderboardId, std::string versionId,
                                    bool isIncludeMetadata) override;
  Task<Page> GetVersionScores(std::string leaderboardId, std::string versionId, int offset, int limit,
                              bool isIncludeMetadata) override;
  Task<Page> GetVersionPlayersRangeScores(std::string leaderboardId, std::string versionId, int rangeLimit,
                                          bool isIncludeMetadata) override;
  Task<Page> GetVersionScoresByPlayerIds(std::string leaderboardId, std::string versionId,
                                         std::vector<std::string> playerIds, bool isIncludeMetadata) override;
  Task<Page> GetVersionScoresByTier(std::string leaderboardId, std::string versionId, std::string tier,
                                    int offset, int limit, bool isIncludeMetadata) override;
};
