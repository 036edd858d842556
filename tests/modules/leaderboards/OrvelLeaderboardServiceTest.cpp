#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/tasks/Loop.h"
#include "modules/leaderboards/OrvelLeaderboardService.h"
#include "services/Services.h"
#include "services/local/LocalLeaderboards.h"

namespace {

// Remembers what it was asked.
struct Heard : LocalLeaderboards {
  Task<Outcome<LeaderboardPage>> GetScores(LeaderboardQuery query) override {
    asked.push_back(query);
    return LocalLeaderboards::GetScores(std::move(query));
  }
  static std::vector<LeaderboardQuery> asked;
};
std::vector<LeaderboardQuery> Heard::asked;

template <class T>
auto Wait(Task<T> task) {
  while (!task.IsOver()) Loop::Frame(0.1);
  return task.Result();
}

struct Scores : TestHome {
  Scores() {
    Heard::asked.clear();
    Services::Get().leaderboards = std::make_unique<Heard>();
  }
  OrvelLeaderboardService service;
};

}  // namespace

TEST_CASE("an offset and a limit that make no sense leave the choice to the service, or a page with all") {
  struct {
    int offset, limit;
    bool withMetadata;
    std::optional<int> expectedOffset, expectedLimit;
  } cases[] = {{3, 5, false, 3, 5}, {0, 0, false, {}, {}}, {0, 0, true, 0, 10}, {-1, 5, true, 0, 10}};
  for (auto& one : cases) {
    CAPTURE(one.limit);
    Scores scores;
    scores.service.GetScores("cooks", one.offset, one.limit, one.withMetadata).Forget();
    CHECK(Heard::asked.at(0).offset == one.expectedOffset);
    CHECK(Heard::asked.at(0).limit == one.expectedLimit);
    CHECK(Heard::asked.at(0).includeMetadata == one.withMetadata);
  }
}

TEST_CASE("a score comes back once the player is signed in; until then the log tells why there is none") {
  Scores scores;
  auto& service = scores.service;
  CHECK_FALSE(Wait(service.GetPlayerScore("cooks", false)));
  CHECK(scores.Logged("[OrvelLeaderboardService:GetPlayerScore] error: the player is not signed in"));
  auto signingIn = service.SignInAnonymously();
  while (!signingIn.IsOver()) Loop::Frame(0.1);
  CHECK(Wait(service.AddScore("cooks", 1500, {{"restaurant", "3"}}))->score == 1500);
  CHECK(Wait(service.GetPlayerScore("cooks", true))->metadata.at("restaurant") == "3");
  CHECK_FALSE(Wait(service.GetPlayerScore("waiters", true)));

  Heard::asked.clear();
  CHECK_FALSE(Wait(service.GetScoresByPlayerIds("cooks", {}, true)));
  CHECK(Heard::asked.empty());
}
