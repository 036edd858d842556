// Log lines. They go to the standard error output at once and to the listeners on the main thread.
#pragma once
#include <concepts>
#include <exception>
#include <functional>
#include <string>

#include <fmt/core.h>

class Subscriber;

struct LogEntry {
  enum Level { Info, Warning, Error, Exception };
  Level level;
  std::string text;
  std::string trace;  // of errors and exceptions only
};

class Log {
 public:
  template <class... A>
  static void Info(fmt::format_string<A...> form, A&&... values) {
    Write(LogEntry::Info, fmt::format(form, std::forward<A>(values)...));
  }
  template <class... A>
  static void Warning(fmt::format_string<A...> form, A&&... values) {
    Write(LogEntry::Warning, fmt::format(form, std::forward<A>(values)...));
  }
  template <class... A>
  static void Error(fmt::format_string<A...> form, A&&... values) {
    Write(LogEntry::Error, fmt::format(form, std::forward<A>(values)...));
  }
  static void LogException(const std::exception& exception, std::string_view where = "");
  static void Write(LogEntry::Level level, std::string text);

  // Finished texts, such as those of the backend, get numbers in the order in which they are printed. They go
  // to the listeners alone, unless they tell of an error. An empty text is no line.
  static void PrintLog(std::string_view message, LogEntry::Level level);
  template <std::same_as<std::string> Text>
  static void Warning(const Text& message) {
    PrintLog(message, LogEntry::Warning);
  }

  // Called on the main thread for each line; lines of other threads arrive with the next Deliver.
  using Listener = std::function<void(const LogEntry&)>;
  static void Listen(Listener listener);
  static void Listen(Subscriber* owner, Listener listener);  // as long as the owner lives
  static void Deliver();

  static void SetQuiet(bool quiet);  // errors still show
};
