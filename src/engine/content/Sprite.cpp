#include "engine/content/Sprite.h"

#include <array>

#include <nlohmann/json.hpp>

static Sprite::Edges ReadEdges(const nlohmann::json& properties, const char* name) {
  auto edges = properties.value(name, std::array<float, 4>{});
  return {edges[0], edges[1], edges[2], edges[3]};
}

std::shared_ptr<const Sprite> Sprite::Read(const ContentFile& file) {
  auto sprite = std::make_shared<Sprite>();
  sprite->image = Image::FromPng(file.bytes);
  if (sprite->image.IsEmpty()) return nullptr;
  auto& properties = file.properties;
  auto size = properties.value("size", std::array{float(sprite->image.width), float(sprite->image.height)});
  sprite->size = {size[0], size[1]};
  sprite->slice = ReadEdges(properties, "slice");
  sprite->bleed = ReadEdges(properties, "bleed");
  sprite->inner = ReadEdges(properties, "inner");
  sprite->isTiled = properties.value("tileX", false);
  sprite->isTinted = properties.value("tint", false);
  return sprite;
}
