// Ways to give game tables rows of a test's own, written as in the documents.
#pragma once
#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/base/Json.h"
#include "engine/content/Content.h"
#include "packing/BundleWriter.h"

// Adds them, as remote configuration would.
template <class S>
S& Give(std::string_view rows) {
  using Row = typename S::RowType;
  for (auto& row : FromJson<std::vector<Row>>(rows)) S::Get().UpdateItemByRemoteConfig(row);
  return S::Get();
}

// From here on the game's content is this one document.
inline void GiveDocument(const TestHome& home, const std::string& address, const std::string& text) {
  PackedFile document{.name = "document", .bytes = text, .addresses = {address}, .bundle = "documents"};
  REQUIRE(WriteBundles(home.folder, {&document}));
  Content::Get().Open(home.folder);
}
