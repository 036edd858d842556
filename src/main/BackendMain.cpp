// The backend as a program of its own: backend FOLDER_OF_CONTENT. It prints its address and ends with the
// program that started it.
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <filesystem>

#include <fmt/format.h>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "backend/LocalBackend.h"

int main(int count, char** arguments) {
  prctl(PR_SET_PDEATHSIG, SIGTERM);
  // From the terminal they reach the game too, which still has to save.
  for (int signal : {SIGINT, SIGHUP}) std::signal(signal, SIG_IGN);
  umask(S_IRWXG | S_IRWXO);  // what players keep here and write to us is for nobody else
  Settings settings;
  std::error_code failure;
  std::filesystem::create_directories(settings.home, failure);
  if (!failure && access(settings.home.c_str(), W_OK) != 0) failure = {errno, std::generic_category()};
  if (failure) {
    fmt::print(stderr, "Nothing can be kept in {}: {}. RESTAURANT_HOME can name another folder.\n",
               settings.home, failure.message());
    return 1;
  }
  LocalBackend backend({.databaseFile = settings.home + "/backend.sqlite",
                        .contentFolder = count > 1 ? arguments[1] : "",
                        .signSalt = settings.signSalt,
                        .requestsKept = 0});
  std::puts(backend.Address().c_str());
  std::fflush(stdout);
  for (;;) pause();
}
