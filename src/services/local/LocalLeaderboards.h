// Leaderboards on which this player stands alone.
#pragma once
#include "engine/device/KeptRecord.h"
#include "services/Leaderboards.h"

class LocalLeaderboards : public Leaderboards {
 public:
  Task<Outcome<>> Start(std::string environment) override;
  Task<Outcome<>> SignInAnonymously() override;
  std::string PlayerId() const override;
  std::string PlayerName() const override { return record->playerName; }
  Task<Outcome<>> UpdatePlayerName(std::string name) override;
  Task<Outcome<LeaderboardEntry>> AddScore(std::string leaderboard, double score,
                                           std::map<std::string, std::string> metadata) override;
  Task<Outcome<LeaderboardPage>> GetScores(LeaderboardQuery query) override;
  Task<Outcome<std::vector<LeaderboardVersion>>> GetVersions(std::string leaderboard,
                                                             std::optional<int> limit) override;

 private:
  struct Score {
    double score = 0;
    std::map<std::string, std::string> metadata;
    FIELDS(score, metadata)
  };
  struct Record {
    std::string playerName;
    std::map<std::string, Score> scores;  // by leaderboard
    FIELDS(playerName, scores)
  };
  Task<Outcome<>> Ask() const;  // fails without a sign-in too
  LeaderboardEntry MakeEntry(const Score& score, bool includeMetadata) const;

  KeptRecord<Record> record{"services/leaderboards.json"};
  bool isSignedIn = false;
};
