#include "backend/LocalBackend.h"

#include <httplib.h>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "services/SignCommand.h"

namespace {

constexpr int kThreads = 16;  // an open connection holds one

void SendSlowly(httplib::Response& response, double bytesPerSecond) {
  static constexpr double kPause = 0.02;
  auto body = std::make_shared<const std::string>(std::move(response.body));
  response.body.clear();
  auto send = [body, bytesPerSecond](size_t offset, size_t length, httplib::DataSink& sink) {
    std::this_thread::sleep_for(std::chrono::duration<double>(kPause));
    return sink.write(body->data() + offset, std::min(length, size_t(bytesPerSecond * kPause) + 1));
  };
  response.set_content_provider(body->size(), "application/zip", send);
}

}  // namespace

LocalBackend::LocalBackend(Options given)
    : options(std::move(given)), commands(options.databaseFile), server(std::make_unique<httplib::Server>()) {
  Route();
  address = "http://127.0.0.1:" + std::to_string(server->bind_to_any_port("127.0.0.1"));
  thread = std::thread([this] { server->listen_after_bind(); });
  // A server that has not begun yet can't be stopped.
  while (!server->is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

LocalBackend::~LocalBackend() {
  server->stop();
  thread.join();
}

void LocalBackend::Route() {
  server->new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
  server->set_keep_alive_max_count(1);  // else each player would hold a thread for seconds after his save
  server->set_tcp_nodelay(true);
  server->set_payload_max_length(64 << 20);
  if (!options.contentFolder.empty()) server->set_mount_point("/", options.contentFolder);

  server->set_file_request_handler([this](auto&, auto& response) {
    auto behaviour = Meet("content");
    if (behaviour.httpStatus >= 400) {
      response.status = behaviour.httpStatus;
      response.body.clear();
    } else if (behaviour.bytesPerSecond > 0) {
      SendSlowly(response, behaviour.bytesPerSecond);
    }
  });
  server->Get("/test", [this](auto&, auto& response) { response.status = Meet("content").httpStatus; });

  server->Post("/control/(\\w+)", [this](auto& request, auto& response) {
    auto wish = Json::parse(request.body, nullptr, false);
    if (!wish.is_object()) {
      response.status = 400;
      return;
    }
    Behave(request.matches[1], {.delaySeconds = wish.value("delaySeconds", 0.0),
                                .httpStatus = wish.value("httpStatus", 200),
                                .status = wish.value("status", 0),
                                .answer = wish.contains("answer") ? wish["answer"].dump() : "",
                                .times = wish.value("times", -1),
                                .bytesPerSecond = wish.value("bytesPerSecond", 0.0)});
  });
  server->Post("/(\\w+)", [this](auto& request, auto& response) {
    std::string envelope;
    response.status = Answer({request.matches[1], request.body}, envelope);
    response.set_content(envelope, "application/json");
  });
}

void LocalBackend::Behave(const std::string& command, Behaviour behaviour) {
  std::lock_guard guard(lock);
  behaviours[command] = std::move(behaviour);
}

std::vector<LocalBackend::Request> LocalBackend::Requests() {
  std::lock_guard guard(lock);
  return requests;
}

LocalBackend::Behaviour LocalBackend::Next(const std::string& command) {
  auto found = behaviours.find(command);
  if (found == behaviours.end() || found->second.times == 0) return {};
  if (found->second.times > 0) --found->second.times;
  return found->second;
}

LocalBackend::Behaviour LocalBackend::Meet(const std::string& command) {
  std::unique_lock guard(lock);
  auto now = Next(command);
  guard.unlock();
  std::this_thread::sleep_for(std::chrono::duration<double>(now.delaySeconds));
  return now;
}

int LocalBackend::Answer(const Request& request, std::string& envelope) {
  if (!Commands::Knows(request.command)) return 404;
  std::unique_lock guard(lock);
  requests.push_back(request);
  if (requests.size() > options.requestsKept) requests.erase(requests.begin());
  auto behaviour = Next(request.command);  // whoever sees the request may change what comes after it
  guard.unlock();
  std::this_thread::sleep_for(std::chrono::duration<double>(behaviour.delaySeconds));
  if (behaviour.httpStatus >= 400) return behaviour.httpStatus;
  try {
    auto message = ParseJson(request.body);
    if (message.at("Sign") != SignCommand(request.command, message.at("TimeStamp"), options.signSalt))
      return 403;
    message["Status"] = behaviour.status;
    std::lock_guard guard(lock);
    auto answer = Json::object();
    if (behaviour.status == 0) {
      answer = commands.Answer(request.command, ParseJson(message.at("Payload").get<std::string>()));
      if (!behaviour.answer.empty()) answer.update(Json::parse(behaviour.answer));
    }
    message["Payload"] = answer.dump();
    envelope = message.dump();
    return 200;
  } catch (const SqliteError& failure) {
    Log::Error("[LocalBackend] {}: {}", request.command, failure.what());
    return 500;
  } catch (const std::exception& failure) {
    Log::Error("[LocalBackend] {}: {}", request.command, failure.what());
    return 400;
  }
}
