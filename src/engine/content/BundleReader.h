// An open bundle: a zip archive. Any thread may read.
#pragma once
#include <expected>
#include <mutex>
#include <string>

struct zip;

class BundleReader {
 public:
  explicit BundleReader(const std::string& path);
  BundleReader(const BundleReader&) = delete;
  ~BundleReader();

  bool IsOpen() const { return archive; }  // false: it is no bundle, or only a part of one
  std::expected<std::string, std::string> Read(const std::string& file);  // its bytes, or why not

 private:
  std::mutex lock;  // an archive serves one reader at a time
  zip* archive = nullptr;
  std::string failure;
};
