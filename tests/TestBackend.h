// A backend on this machine, used by every game that starts after it. It must outlast them: a server waits
// for those who are still on the line.
//
//   TestBackend backend;
//   TestHome home;
//   backend.Behave("ping", {.httpStatus = 500, .times = 1});
#pragma once
#include <chrono>
#include <cstdlib>
#include <thread>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "backend/LocalBackend.h"
#include "engine/tasks/Loop.h"

class TestBackend : public LocalBackend {
 public:
  TestBackend() { setenv("RESTAURANT_BACKEND", Address().c_str(), true); }
  ~TestBackend() { unsetenv("RESTAURANT_BACKEND"); }

  // The envelopes of all commands of that kind, with their payloads as objects.
  std::vector<Json> Received(const std::string& command) {
    std::vector<Json> received;
    for (auto& request : Requests()) {
      if (request.command != command) continue;
      received.push_back(Json::parse(request.body));
      auto& payload = received.back()["Payload"];
      payload = Json::parse(payload.get<std::string>());
    }
    return received;
  }
};

// Gives the network its time, in frames and not in seconds, of which a busy machine needs more. The game's
// clock stands still unless frames have a length. False: nothing came of it.
template <class Condition>
bool WaitFor(Condition condition, double frame = 0) {
  for (int frames = 0; !condition(); ++frames) {
    if (frames == 10'000) return false;
    Loop::Frame(frame);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}

// Lets the game's clock go on, in frames that are short enough for it.
inline void Pass(double seconds) {
  for (double left = seconds; left > 1e-6; left -= 0.5) Loop::Frame(std::min(left, 0.5));
}
