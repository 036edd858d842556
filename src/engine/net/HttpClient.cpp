#include "engine/net/HttpClient.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>

#include <curl/curl.h>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/tasks/Background.h"
#include "engine/tasks/Loop.h"

namespace fs = std::filesystem;

namespace {

constexpr int kConnectSeconds = 15;
constexpr int kIdleSeconds = 10;         // after which a connection may be dead: the device slept, or moved
constexpr int kSilentSeconds = 30;       // after which a download counts as broken
constexpr size_t kMostBytes = 16 << 20;  // of an answer that is no download; a late player's save has a tenth

void InitialiseOnce() {
  static const bool done = [] {
    std::signal(SIGPIPE, SIG_IGN);  // a server that hangs up must not end the game
    return curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
  }();
  if (!done) Log::Error("[HttpClient] the network library did not start");
}

}  // namespace

std::string HostUrl(const std::string& host, const std::string& path) {
  std::string url = host.find("://") == std::string::npos ? "https://" + host : host;
  while (url.ends_with('/')) url.pop_back();
  return url + "/" + path;
}

bool IsOnThisMachine(const std::string& url) {
  std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
  char* text = nullptr;
  if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK ||
      curl_url_get(parts.get(), CURLUPART_HOST, &text, 0) != CURLUE_OK) {
    return false;
  }
  std::string host = text;
  curl_free(text);
  return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

struct HttpClient::Transfer {
  HttpRequest request;
  HttpResponse response;
  std::string file;  // of a download
  Progress onProgress;

  int longestIdle = kIdleSeconds;  // of a connection that it takes over

  TaskSource<HttpResponse> source;
  Subscription cancellation;
  int64_t reportedBytes = -1;

  void ReportProgress() {
    bool isKnown = totalBytes != 0;  // not before the first bytes have come
    if (!onProgress || isCancelled || !isKnown || reportedBytes == downloadedBytes) return;
    reportedBytes = downloadedBytes;
    onProgress(reportedBytes, totalBytes);
  }

  std::atomic<bool> isCancelled = false, isFinished = false;
  std::atomic<int64_t> downloadedBytes = 0, totalBytes = 0;

  // From here on the network's own.
  CURL* handle = nullptr;
  curl_slist* headers = nullptr;
  char errorText[CURL_ERROR_SIZE] = "";
  std::ofstream part;
  int64_t resumedFrom = 0;

  ~Transfer() { Close(); }

  std::string PartFile() const { return file + ".part"; }
  void Open();
  void Close();
  void Finish(CURLcode result);

 private:
  void OpenPart();
  void KeepPart();
  static size_t Receive(char* bytes, size_t, size_t count, void* transfer);
};

void HttpClient::Transfer::Open() {
  handle = curl_easy_init();
  errorText[0] = 0;
  curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
  bool isLocal = IsOnThisMachine(request.url);
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, isLocal ? "http,https" : "https");
  if (isLocal) curl_easy_setopt(handle, CURLOPT_PROXY, "");  // in place of the environment's
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // else its end waits for a name server that is silent
  curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, long(kConnectSeconds));
  curl_easy_setopt(handle, CURLOPT_MAXAGE_CONN, long(longestIdle));
  curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, errorText);
  curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Transfer::Receive);
  if (request.method == HttpRequest::Head) {
    curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
  } else if (request.method == HttpRequest::Post) {
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.c_str());
    headers = curl_slist_append(headers, "Expect:");  // the body follows at once, without asking first
  }
  for (auto& header : request.headers) headers = curl_slist_append(headers, header.c_str());
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
  if (file.empty()) {
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, long(request.timeoutSeconds * 1000));
  } else {
    OpenPart();
  }
}

void HttpClient::Transfer::OpenPart() {
  std::error_code missing;
  auto size = fs::file_size(PartFile(), missing);
  resumedFrom = missing ? 0 : int64_t(size);
  downloadedBytes = resumedFrom;
  part.open(PartFile(), std::ios::binary | std::ios::app);
  curl_easy_setopt(handle, CURLOPT_RESUME_FROM_LARGE, curl_off_t(resumedFrom));
  curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
  curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, long(kSilentSeconds));
}

void HttpClient::Transfer::Close() {
  curl_easy_cleanup(std::exchange(handle, nullptr));
  curl_slist_free_all(std::exchange(headers, nullptr));
  part.close();
}

size_t HttpClient::Transfer::Receive(char* bytes, size_t, size_t count, void* transfer) {
  auto& self = *static_cast<Transfer*>(transfer);
  if (self.file.empty()) {
    self.response.body.append(bytes, count);
    return self.response.body.size() <= kMostBytes ? count : 0;
  }
  curl_off_t length = 0;
  curl_easy_getinfo(self.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  self.totalBytes = self.resumedFrom + length;
  self.part.write(bytes, std::streamsize(count));
  self.downloadedBytes += int64_t(count);
  return self.part ? count : 0;
}

void HttpClient::Transfer::Finish(CURLcode result) {
  long status = 0;
  curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
  response.status = int(status);
  if (result != CURLE_OK) {
    response.error = errorText[0] ? errorText : curl_easy_strerror(result);
  } else if (status >= 400) {
    response.error = fmt::format("the server answered with status {}", status);
  }
  Close();
  if (!file.empty() && response.IsSuccess()) KeepPart();
}

void HttpClient::Transfer::KeepPart() {
  std::error_code failure;
  if (part) fs::rename(PartFile(), file, failure);
  if (!part || failure) response.error = fmt::format("{} can't be written", file);
}

// Runs the transfers on its thread. The main thread owns them and leaves them alone until they are finished,
// but for the flags and counts of each.
class HttpClient::Network {
 public:
  Network() : multi(curl_multi_init()) {
    // Each open connection can hold a thread of a small server.
    curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);
    thread = std::thread([this] { Work(); });
  }
  ~Network() {
    isStopping = true;
    Wake();
    thread.join();
    for (auto* transfer : active) curl_multi_remove_handle(multi, transfer->handle);
    curl_multi_cleanup(multi);
  }

  void Add(Transfer* transfer) {
    {
      std::lock_guard guard(lock);
      added.push_back(transfer);
    }
    Wake();
  }
  void Wake() { curl_multi_wakeup(multi); }

 private:
  void Work() {
    while (!isStopping) {
      RemoveCancelled();
      BeginAdded();
      int running = 0, left = 0;
      curl_multi_perform(multi, &running);
      while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
        if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
      }
      curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
  }

  // First, so that a download may be cancelled and begun again at once: both write to one file.
  void RemoveCancelled() {
    std::erase_if(active, [this](Transfer* transfer) {
      if (!transfer->isCancelled) return false;
      curl_multi_remove_handle(multi, transfer->handle);
      transfer->Close();
      transfer->isFinished = true;
      return true;
    });
  }

  void BeginAdded() {
    std::vector<Transfer*> batch;
    {
      std::lock_guard guard(lock);
      batch.swap(added);
    }
    for (auto* transfer : batch) {
      transfer->Open();
      curl_multi_add_handle(multi, transfer->handle);
      active.push_back(transfer);
    }
  }

  void End(CURL* handle, CURLcode result) {
    Transfer* ended = nullptr;
    curl_easy_getinfo(handle, CURLINFO_PRIVATE, &ended);
    curl_multi_remove_handle(multi, handle);
    ended->Finish(result);
    if (ended->resumedFrom > 0 && (result == CURLE_RANGE_ERROR || ended->response.status == 416)) {
      return BeginAnew(*ended);
    }
    std::erase(active, ended);
    ended->isFinished = true;
  }

  // The server can't go on from there: the rest was complete already, or it knows no ranges.
  void BeginAnew(Transfer& transfer) {
    std::error_code ignored;
    fs::remove(transfer.PartFile(), ignored);
    transfer.response = {};
    transfer.Open();
    curl_multi_add_handle(multi, transfer.handle);
  }

  CURLM* multi;
  std::vector<Transfer*> active;
  std::mutex lock;
  std::vector<Transfer*> added;
  std::atomic<bool> isStopping = false;
  std::thread thread;
};

HttpClient::HttpClient() {
  InitialiseOnce();
  network = std::make_unique<Network>();
  Loop::On(Step::Input, [this] { Deliver(); });
}

HttpClient::~HttpClient() = default;

Task<HttpResponse> HttpClient::Send(HttpRequest request, CancellationToken token) {
  auto transfer = std::make_unique<Transfer>();
  transfer->request = std::move(request);
  return Start(std::move(transfer), token);
}

Task<HttpResponse> HttpClient::Download(std::string url, std::string file, Progress onProgress,
                                        CancellationToken token) {
  auto transfer = std::make_unique<Transfer>();
  transfer->request.url = std::move(url);
  transfer->file = std::move(file);
  transfer->onProgress = std::move(onProgress);
  return Start(std::move(transfer), token);
}

Task<HttpResponse> HttpClient::Start(std::unique_ptr<Transfer> transfer, const CancellationToken& token) {
  auto task = transfer->source.GetTask();
  // The network library's clock stands still while the device sleeps.
  double now = Time::SteadyUtc();
  if (now > std::exchange(usedAt, now) + kIdleSeconds) transfer->longestIdle = 0;
  network->Add(transfer.get());
  transfer->cancellation = token.Register([this, &transfer = *transfer] {
    transfer.isCancelled = true;
    network->Wake();
    transfer.source.TrySetCancelled();
  });
  transfers.push_back(std::move(transfer));
  return task;
}

// In a test's quick frames minutes would pass before a server can answer. So a frame lasts until an answer
// has come, though no longer than it says.
void HttpClient::KeepPace() const {
  auto isFinished = [](auto& transfer) { return bool(transfer->isFinished); };
  auto end = std::chrono::steady_clock::now() + std::chrono::duration<float>(Time::RealDelta());
  while (!transfers.empty() && std::ranges::none_of(transfers, isFinished) &&
         std::chrono::steady_clock::now() < end)
    std::this_thread::sleep_for(std::chrono::microseconds(100));
}

void HttpClient::Deliver() {
  if (Workers::holdUpFrames) KeepPace();
  for (size_t i = 0; i < transfers.size();) {  // whoever awaited one may begin another
    auto& transfer = *transfers[i];
    bool isFinished = transfer.isFinished;
    transfer.ReportProgress();
    if (!isFinished) {
      ++i;
      continue;
    }
    auto finished = std::move(transfers[i]);
    transfers.erase(transfers.begin() + std::ptrdiff_t(i));
    finished->source.TrySetResult(std::move(finished->response));
  }
}

HttpResponse HttpClient::SendAndWait(const HttpRequest& request) {
  InitialiseOnce();
  Transfer transfer;
  transfer.request = request;
  transfer.Open();
  transfer.Finish(curl_easy_perform(transfer.handle));
  return std::move(transfer.response);
}
