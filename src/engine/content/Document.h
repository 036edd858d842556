// A text, or any bytes, as they are.
#pragma once
#include <memory>

#include "engine/content/ContentFile.h"

struct Document {
  std::string text;

  static std::shared_ptr<const Document> Read(const ContentFile& file) {
    return std::make_shared<Document>(std::string(file.bytes));
  }
};
