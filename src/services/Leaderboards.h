// Scores of all players, kept online. Players have no account for it: each device signs in by itself.
#pragma once
#include <map>
#include <optional>

#include "services/Outcome.h"

struct LeaderboardEntry {
  std::string playerId, playerName;
  int rank = 0;  // 0 is the best
  double score = 0;
  std::string tier;
  std::map<std::string, std::string> metadata;
};

struct LeaderboardPage {
  int offset = 0, total = 0;
  std::vector<LeaderboardEntry> entries;
  std::vector<std::string> unknownPlayers;  // of those asked for
};

struct LeaderboardVersion {
  std::string id;
  double startTime = 0, endTime = 0;  // seconds since 1970
};

struct LeaderboardQuery {
  std::string leaderboard;
  std::string version;               // an earlier round of it; empty: the present one
  std::string tier;                  // if given, only its players
  std::vector<std::string> players;  // if given, only these
  bool isAroundPlayer = false;       // those next to this player, instead of the best
  std::optional<int> offset, limit;  // as the service likes where absent
  bool includeMetadata = false;
};

class Leaderboards {
 public:
  static Leaderboards& Get();
  virtual ~Leaderboards() = default;

  virtual Task<Outcome<>> Start(std::string environment) = 0;  // "production"
  virtual Task<Outcome<>> SignInAnonymously() = 0;
  virtual std::string PlayerId() const = 0;  // empty without a sign-in
  virtual std::string PlayerName() const = 0;
  virtual Task<Outcome<>> UpdatePlayerName(std::string name) = 0;

  virtual Task<Outcome<LeaderboardEntry>> AddScore(std::string leaderboard, double score,
                                                   std::map<std::string, std::string> metadata = {}) = 0;
  virtual Task<Outcome<LeaderboardPage>> GetScores(LeaderboardQuery query) = 0;
  virtual Task<Outcome<std::vector<LeaderboardVersion>>> GetVersions(std::string leaderboard,
                                                                     std::optional<int> limit = {}) = 0;
};
