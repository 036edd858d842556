// HTTP requests. A thread of their own carries them out; their tasks end on the main thread.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Run.h"
#include "engine/tasks/Task.h"

struct HttpRequest {
  enum Method { Get, Head, Post };

  std::string url;
  Method method = Get;
  std::string body;
  std::vector<std::string> headers;  // "Content-Type: application/json"
  double timeoutSeconds = 15;        // for the whole exchange
};

struct HttpResponse {
  int status = 0;  // 0: no answer came
  std::string body;
  std::string error;  // empty after an answer with a status below 400

  bool IsSuccess() const { return error.empty(); }
};

// A host is a name, reached by https, or an address with its scheme. Plain http works on this machine only.
std::string HostUrl(const std::string& host, const std::string& path);
bool IsOnThisMachine(const std::string& url);

// The running game's own: HttpClient::Get().
class HttpClient {
 public:
  static HttpClient& Get() { return Run::Get<HttpClient>(); }

  using Progress = std::function<void(int64_t downloadedBytes, int64_t totalBytes)>;

  HttpClient();
  ~HttpClient();

  Task<HttpResponse> Send(HttpRequest request, CancellationToken token = {});

  // Saves the answer in the file. What an interrupted download left in "FILE.part" is not fetched again, so
  // the content of an address must never change.
  Task<HttpResponse> Download(std::string url, std::string file, Progress onProgress = {},
                              CancellationToken token = {});

  // Blocks the calling thread.
  static HttpResponse SendAndWait(const HttpRequest& request);

 private:
  struct Transfer;
  class Network;

  Task<HttpResponse> Start(std::unique_ptr<Transfer> transfer, const CancellationToken& token);
  void KeepPace() const;
  void Deliver();

  std::vector<std::unique_ptr<Transfer>> transfers;  // begun and not yet delivered
  std::unique_ptr<Network> network;
  double usedAt = 0;  // by Time::SteadyUtc
};
