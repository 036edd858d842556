// The backend as a program of its own: backend FOLDER_OF_CONTENT. It prints its address and ends with the
// program that started it.
#include <csignal>
#include <cstdio>
#include <filesystem>

#include <sys/prctl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "backend/LocalBackend.h"

int main(int count, char** arguments) {
  prctl(PR_SET_PDEATHSIG, SIGTERM);
  std::signal(SIGINT, SIG_IGN);  // from the keyboard it reaches the game too, which still has to save
  umask(S_IRWXG | S_IRWXO);      // what players keep here and write to us is for nobody else
  Settings settings;
  std::filesystem::create_directories(settings.home);
  LocalBackend backend({.databaseFile = settings.home + "/backend.sqlite",
                        .contentFolder = count > 1 ? arguments[1] : "",
                        .signSalt = settings.signSalt});
  std::puts(backend.Address().c_str());
  std::fflush(stdout);
  for (;;) pause();
}
