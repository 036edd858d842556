#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

#include <doctest/doctest.h>
#include <httplib.h>
#include <openssl/evp.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include "engine/base/Files.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/net/HttpClient.h"
#include "engine/tasks/Loop.h"

namespace {

struct TestServer {
  httplib::Server server;
  std::string address;
  std::atomic<int> rangesAsked = 0;
  std::string film = std::string(300'000, 'x') + "the end";
  std::thread thread;

  TestServer() {
    server.Post("/echo", [](auto& request, auto& response) {
      response.set_content(request.get_header_value("Content-Type") + "|" + request.body, "text/plain");
    });
    server.Get("/slow", [](auto&, auto&) { std::this_thread::sleep_for(std::chrono::milliseconds(400)); });
    server.Get("/busy", [](auto&, auto& response) {
      response.status = 503;
      response.set_content("come back later", "text/plain");
    });
    server.Get("/port", [](auto& request, auto& response) {
      response.set_content(std::to_string(request.remote_port), "text/plain");
    });
    server.Get("/film", [this](auto& request, auto& response) {
      if (request.has_header("Range")) ++rangesAsked;
      response.set_content(film, "video/plain");
    });
    address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { server.listen_after_bind(); });
  }
  ~TestServer() {
    server.stop();
    thread.join();
  }
};

template <class T>
const Task<T>& Finish(const Task<T>& task) {
  while (!task.IsOver()) {
    Loop::Frame(0.001);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return task;
}

struct Folder {
  std::string path = std::filesystem::temp_directory_path() / ("http-client-" + std::to_string(getpid()));
  Folder() { std::filesystem::create_directory(path); }
  ~Folder() { std::filesystem::remove_all(path); }
};

}  // namespace

TEST_CASE("a request brings the answer, or says what went wrong") {
  TestServer server;
  Run run;
  auto& client = HttpClient::Get();
  auto url = [&](const char* path) { return HostUrl(server.address, path); };

  auto echo = client.Send({.url = url("echo"),
                           .method = HttpRequest::Post,
                           .body = std::string("\0soup", 5),
                           .headers = {"Content-Type: application/json"}});
  CHECK(Finish(echo).Result().body == std::string("application/json|\0soup", 22));
  CHECK(echo.Result().status == 200);

  auto busy = Finish(client.Send({.url = url("busy")})).Result();
  CHECK(busy.status == 503);
  CHECK(busy.body == "come back later");
  CHECK(!busy.IsSuccess());

  auto late = Finish(client.Send({.url = url("slow"), .timeoutSeconds = 0.1})).Result();
  CHECK(late.status == 0);
  CHECK(!late.IsSuccess());

  CHECK(HttpClient::SendAndWait({.url = url("film"), .method = HttpRequest::Head}).IsSuccess());
  CHECK(HttpClient::SendAndWait({.url = url("nothing"), .method = HttpRequest::Head}).status == 404);
}

TEST_CASE("a cancelled request ends at once") {
  TestServer server;
  Run run;
  CancellationSource source;
  auto task = HttpClient::Get().Send({.url = HostUrl(server.address, "slow")}, source.Token());
  Loop::Frame(0.01);
  source.Cancel();
  CHECK(task.IsOver());
  CHECK_THROWS_AS(task.Result(), OperationCancelled);
  CHECK(Finish(HttpClient::Get().Send({.url = HostUrl(server.address, "film")})).Result().IsSuccess());
  HttpClient::Get().Send({.url = HostUrl(server.address, "slow")}).Forget();  // ends with the run
}

TEST_CASE("a connection is used again, but not once the device has slept") {
  TestServer server;
  Run run;
  Time::DriveByHand(1700000000);
  auto port = [&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(1100));
    return Finish(HttpClient::Get().Send({.url = HostUrl(server.address, "port")})).Result().body;
  };
  auto before = port();
  CHECK(port() == before);
  Time::DriveByHand(1700003600);
  CHECK(port() != before);
}

TEST_CASE("a download goes on where it was interrupted") {
  TestServer server;
  Folder folder;
  Run run;
  auto& client = HttpClient::Get();
  std::string file = folder.path + "/film", url = HostUrl(server.address, "film");

  struct Case {
    std::string part;
    int ranges;
  };
  for (auto& [part, ranges] : {Case{"", 0}, {server.film.substr(0, 100'000), 1}, {server.film, 1}}) {
    CAPTURE(part.size());
    std::filesystem::remove(file);
    if (!part.empty()) std::ofstream(file + ".part") << part;
    server.rangesAsked = 0;
    int64_t downloaded = 0, total = 0;
    auto task = client.Download(url, file, [&](int64_t now, int64_t all) { downloaded = now, total = all; });
    CHECK(Finish(task).Result().error == "");
    CHECK((ReadFile(file) == server.film));
    CHECK(server.rangesAsked == ranges);
    CHECK(downloaded == int64_t(server.film.size()));
    CHECK(total == downloaded);
    CHECK(!std::filesystem::exists(file + ".part"));
  }

  CHECK(
      Finish(client.Download(HostUrl(server.address, "nothing"), folder.path + "/nothing")).Result().status ==
      404);
  CHECK(!std::filesystem::exists(folder.path + "/nothing"));
}

TEST_CASE("plain http leads to this machine only") {
  CHECK(HostUrl("play.example", "ping") == "https://play.example/ping");
  CHECK(HostUrl("play.example/", "ping") == "https://play.example/ping");
  TestServer server;
  setenv("http_proxy", "http://127.0.0.1:1", true);
  Run run;
  CHECK(Finish(HttpClient::Get().Send({.url = HostUrl(server.address, "film")})).Result().IsSuccess());
  unsetenv("http_proxy");
  auto response = HttpClient::SendAndWait({.url = "http://192.0.2.1/ping", .timeoutSeconds = 0.2});
  // Refused for its scheme, not for the silence there.
  CHECK(response.error.find("http") != std::string::npos);
}

TEST_CASE("a server whose certificate nobody vouches for is refused") {
  EVP_PKEY* key = EVP_RSA_gen(2048);
  X509* certificate = X509_new();
  X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
  X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
  X509_set_pubkey(certificate, key);
  auto* name = X509_get_subject_name(certificate);
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, (const unsigned char*)"localhost", -1, -1, 0);
  X509_set_issuer_name(certificate, name);
  X509_sign(certificate, key, EVP_sha256());
  httplib::SSLServer server(certificate, key);
  int port = server.bind_to_any_port("127.0.0.1");
  std::thread thread([&] { server.listen_after_bind(); });

  auto response = HttpClient::SendAndWait({.url = "https://localhost:" + std::to_string(port) + "/ping"});
  CHECK(response.status == 0);
  CHECK(response.error.find("certificate") != std::string::npos);

  server.stop();
  thread.join();
  X509_free(certificate);
  EVP_PKEY_free(key);
}
