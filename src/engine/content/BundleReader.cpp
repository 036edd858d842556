#include "engine/content/BundleReader.h"

#include <zip.h>

std::shared_ptr<BundleReader> BundleReader::Open(const std::string& path) {
  auto* archive = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
  return archive ? std::make_shared<BundleReader>(*archive) : nullptr;
}

BundleReader::~BundleReader() { zip_discard(archive); }

std::expected<std::string, std::string> BundleReader::Read(const std::string& name) {
  std::lock_guard guard(lock);
  zip_stat_t about;
  if (zip_stat(archive, name.c_str(), 0, &about)) return std::unexpected(zip_strerror(archive));
  auto* file = zip_fopen_index(archive, about.index, 0);
  if (!file) return std::unexpected(zip_strerror(archive));
  std::string bytes(about.size, '\0');
  char beyond;  // the checksum is compared when a read meets the end of the file
  bool isWhole = zip_fread(file, bytes.data(), about.size) == zip_int64_t(about.size) &&
                 zip_fread(file, &beyond, 1) == 0;
  zip_fclose(file);
  if (!isWhole) return std::unexpected("its bundle is damaged");
  return bytes;
}
