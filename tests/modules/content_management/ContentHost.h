// A content host that offers the labels "hill" and "beach", and a game that knows of it.
//
//   ContentHost host;
//   TestHome home;
//   host.Connect();
#pragma once
#include <filesystem>

#include "TestBackend.h"
#include "TestHome.h"
#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/content/Content.h"
#include "packing/BundleWriter.h"

class ContentHost {
 public:
  ContentHost() {
    PackedFile hill{.name = "hill", .bytes = "up", .addresses = {"Hill"}, .bundle = "hill", .label = "hill"};
    PackedFile beach{
        .name = "beach", .bytes = "by the sea", .addresses = {"Beach"}, .bundle = "beach", .label = "beach"};
    WriteBundles(folder / "remote", {&hill, &beach});
    WriteBundles(folder / "game", {}, "https://CDN_PATH");
  }
  ~ContentHost() { std::filesystem::remove_all(folder); }

  void Connect() {
    Settings::Get().contentMain = Settings::Get().contentAdditional = backend.Address();
    Content::Get().Open(folder / "game");
  }
  void PretendSize(const std::string& label, int64_t size) {
    auto catalogue = *Catalogue::Parse(*ReadFile(folder / "remote/catalogue.json"));
    catalogue.bundles[label].size = size;
    WriteFile(folder / "remote/catalogue.json", catalogue.Write());
    WriteFile(folder / "remote/catalogue.hash", Sha256Hex(catalogue.Write()));
  }

 private:
  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("content-host-" + std::to_string(getpid()));
  // A server finds its folder when it begins.
  const bool hasFolder = std::filesystem::create_directories(folder / "remote");

 public:
  LocalBackend backend{{.contentFolder = folder / "remote"}};
};
