// An open bundle: a zip archive. Any thread may read.
#pragma once
#include <expected>
#include <memory>
#include <mutex>
#include <string>

struct zip;

class BundleReader {
 public:
  // Null if there is none, or only the part of one that a power cut has left.
  static std::shared_ptr<BundleReader> Open(const std::string& path);

  explicit BundleReader(zip& archive) : archive(&archive) {}
  BundleReader(const BundleReader&) = delete;
  ~BundleReader();

  std::expected<std::string, std::string> Read(const std::string& file);  // its bytes, or why not

 private:
  std::mutex lock;  // an archive serves one reader at a time
  zip* archive;
};
