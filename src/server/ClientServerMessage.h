#pragma once
#include <optional>

#include "engine/tasks/Loop.h"
#include "engine/tasks/Routine.h"
#include "storage/JsonHelper.h"

// The envelope of the game's own commands and of their answers.
struct NetMessage {
  std::string Path;
  int TimeStamp = 0;
  std::string Sign;
  std::string Payload;
  int Status = 0;  // of an answer: 0 if the backend has accepted the command
  FIELDS(Path, TimeStamp, Sign, Payload, Status)
};

// A command of the game to its backend. It is stamped and signed when it is made and stays the same however
// often it is sent.
class ClientServerMessage {
 public:
  inline static double TIMEOUT_VALUE = 5;  // seconds; tests on a busy machine need more

  ClientServerMessage(std::string path, std::string payload);
  template <class T>
    requires HasFields<T>
  ClientServerMessage(std::string path, const T& payload)
      : ClientServerMessage(std::move(path), JsonHelper::ToJson(payload)) {}

  // The answer's payload; none if the backend was not reached or has refused.
  Routine<std::optional<std::string>> Send() const;
  // The same as a T; none, too, where it can't be read as one.
  template <class T>
  Routine<std::optional<T>> Send() const {
    auto payload = co_await Send();
    if (!payload) co_return {};
    co_return Read<T>(*payload);
  }
  template <class T>
  std::optional<T> Read(const std::string& payload) const {
    try {
      return JsonHelper::FromJson<T>(payload);
    } catch (const std::exception&) {
      ReportUnreadable();
      return {};
    }
  }

 private:
  void ReportUnreadable() const;  // without the reason, which could quote a payment token
  NetMessage _netMessage;
};

// The pauses of a request that is sent until it succeeds: short at first, then up to a few seconds while the
// player waits for it, or longer where he plays on.
class ResendPauses {
 public:
  explicit ResendPauses(double longest = 4) : longest(longest) {}
  auto Next() { return RealSeconds(std::exchange(seconds, std::min(seconds * 2, longest))); }

 private:
  double seconds = 0.5, longest;
};
