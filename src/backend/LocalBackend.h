// The world outside the game, on this machine: a server that answers the game's commands and offers the
// content to download. It lives as long as this object, on a free port.
#pragma once
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "backend/Commands.h"
#include "services/Settings.h"

namespace httplib {
class Server;
}

class LocalBackend {
 public:
  struct Options {
    std::string databaseFile = ":memory:";
    std::string contentFolder;
    std::string signSalt = Settings().signSalt;
    size_t requestsKept = 200;  // of the latest; each can hold a whole save
  };
  // How a command is answered when not as usual.
  struct Behaviour {
    double delaySeconds = 0;
    int httpStatus = 200;       // from 400 on the command fails and has no effect
    int status = 0;             // other than 0: the command is refused and has no effect
    std::string answer;         // a JSON object whose members replace those of the usual answer
    int times = -1;             // for so many commands; -1: from now on
    double bytesPerSecond = 0;  // of downloads; 0: as fast as it goes
  };
  struct Request {
    std::string command;
    std::string body;
  };

  LocalBackend() : LocalBackend(Options()) {}
  explicit LocalBackend(Options options);
  ~LocalBackend();

  const std::string& Address() const { return address; }  // "http://127.0.0.1:40321"

  // The command "content" stands for all downloads. From outside, a POST to ADDRESS/control/COMMAND does the
  // same; its body is a JSON object with the members of Behaviour.
  void Behave(const std::string& command, Behaviour behaviour);

  void SetTime(int32_t unixTime) { commands.SetTime(unixTime); }  // by its own clock

  std::vector<Request> Requests();  // the latest commands, as they came

 private:
  void Route();
  Behaviour Next(const std::string& command);  // the lock is held
  Behaviour Meet(const std::string& command);
  // Puts the answer in the envelope that brought the command.
  int Answer(const Request& request, std::string& envelope);

  const Options options;
  std::mutex lock;
  Commands commands;
  std::map<std::string, Behaviour> behaviours;
  std::vector<Request> requests;
  std::unique_ptr<httplib::Server> server;
  std::string address;
  std::thread thread;
};
