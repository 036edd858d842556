// What the game and its backend say to each other through the module transport.
#pragma once
#include <optional>

#include "engine/base/Fields.h"

enum class NetworkCommandType { Request, Response };
enum class NetworkCommandDestination { Game };

// The envelope of a command and of its answer.
struct NetworkCommand {
  int32_t Sequence = 0;  // the number of the command in this run
  NetworkCommandType Type = NetworkCommandType::Request;
  std::string Path;
  int32_t TimeStamp = 0;  // when it was sent first: seconds since 1970 by the device's clock
  std::string Sign;
  int32_t Status = 0;  // of an answer: 0 if the backend has accepted the command
  std::optional<std::string> Payload;
  std::optional<std::vector<uint8_t>> PayloadByteArray;
  int32_t OverrideTimeout = 0;  // seconds; 0: the usual time
  NetworkCommandDestination Destination = NetworkCommandDestination::Game;
  FIELDS(Sequence, Type, Path, TimeStamp, Sign, Status, Payload, PayloadByteArray, OverrideTimeout,
         Destination)
};

enum class NetworkCommandResultState {
  Success,
  ErrorOnSend,
  ErrorOnServer,       // the backend refused
  ErrorOnDeserialize,  // there was no answer that could be read
  ErrorOnTimeout,
};

struct NetworkCommandResult {
  std::optional<std::string> Payload;
  std::optional<std::vector<uint8_t>> PayloadByteArray;
  int64_t Code = 0;  // the HTTP status; 0: no answer came
  NetworkCommandResultState State = NetworkCommandResultState::Success;
  std::string Error;
};
