#pragma once
#include "engine/tasks/Background.h"
#include "storage/sqlite/Sqlite.h"

// A connection with a thread of its own: all work runs there in the order in which it was given, and its
// results arrive on the main thread in the same order. Its end waits until all work is done.
class SqliteAsyncConnection {
 public:
  explicit SqliteAsyncConnection(const std::string& path) : connection(path), worker(1) {}

  template <class F>  // F(SqliteConnection&)
  auto Run(F work) {
    return InBackground([this, work = std::move(work)] { return work(connection); }, worker);
  }

 private:
  SqliteConnection connection;
  Workers worker;
};
