#include "packing/BundleWriter.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include <zip.h>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

// Pictures and sounds are compressed already.
bool IsCompressed(std::string_view name) { return name.ends_with(".pixels") || name.ends_with(".ogg"); }

}  // namespace

std::string ZipArchive(const std::vector<const PackedFile*>& files) {
  auto* buffer = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  zip_source_keep(buffer);
  auto* archive = zip_open_from_source(buffer, ZIP_TRUNCATE, nullptr);
  for (auto* file : files) {
    auto* source = zip_source_buffer(archive, file->bytes.data(), file->bytes.size(), 0);
    auto index = zip_file_add(archive, file->name.c_str(), source, ZIP_FL_ENC_UTF_8);
    zip_set_file_compression(archive, index, IsCompressed(file->name) ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 0);
    zip_file_set_dostime(archive, index, 0, (1 << 5) | 1,
                         0);  // 1980-01-01, wherever and whenever it is packed
  }
  std::string bytes;
  if (zip_close(archive)) {
    Log::Error("A bundle can't be made: {}", zip_strerror(archive));
    zip_discard(archive);
  } else if (zip_stat_t about; !zip_source_open(buffer) && !zip_source_stat(buffer, &about)) {
    bytes.resize(about.size);
    zip_source_read(buffer, bytes.data(), about.size);
    zip_source_close(buffer);
  }
  zip_source_free(buffer);
  return bytes;
}

bool WriteBundles(const std::string& folder, const std::vector<const PackedFile*>& files,
                  const std::string& host) {
  Catalogue catalogue;
  catalogue.host = host;
  std::map<std::string, std::vector<const PackedFile*>> bundles;
  for (auto* file : files) {
    bundles[file->bundle].push_back(file);
    catalogue.files[file->name] = {file->name, file->bundle, file->properties};
    for (auto& address : file->addresses) {
      auto [known, isNew] = catalogue.addresses.emplace(address, file->name);
      if (!isNew) Log::Error("{} is the address of {} and of {}", address, known->second, file->name);
    }
  }
  std::set<std::string> kept;
  for (auto& [name, members] : bundles) {
    std::ranges::sort(members, {}, &PackedFile::name);
    auto bytes = ZipArchive(members), hash = Sha256Hex(bytes);
    auto file = name + "-" + hash.substr(0, 12) + ".zip";
    auto& label = members[0]->label;
    catalogue.bundles[name] = {file, int64_t(bytes.size()), hash,
                               label.empty() ? std::vector<std::string>{} : std::vector{label}};
    kept.insert(file);
    if (!std::filesystem::exists(folder + "/" + file) && !WriteFile(folder + "/" + file, bytes)) return false;
  }
  auto text = catalogue.Write();
  if (!WriteFile(folder + "/catalogue.json", text)) return false;
  // So that a game need not fetch it again.
  if (!WriteFile(folder + "/catalogue.hash", Sha256Hex(text))) return false;
  for (auto& entry : std::filesystem::directory_iterator(folder)) {
    std::string name = entry.path().filename();
    if (name.ends_with(".zip") && !kept.contains(name)) std::filesystem::remove(entry);
  }
  return true;
}
