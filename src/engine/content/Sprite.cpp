#include "engine/content/Sprite.h"

#include <array>
#include <filesystem>

#include <nlohmann/json.hpp>

#include "engine/base/Fields.h"
#include "engine/content/Content.h"

static std::array<float, 4> ReadFour(const nlohmann::json& properties, const char* name) {
  return properties.value(name, std::array<float, 4>{});
}

static Edges ReadEdges(const nlohmann::json& properties, const char* name) {
  auto [left, top, right, bottom] = ReadFour(properties, name);
  return {left, top, right, bottom};
}

std::shared_ptr<const Sprite> Sprite::Read(const ContentFile& file) {
  auto sprite = std::make_shared<Sprite>();
  sprite->name = std::filesystem::path(file.name).stem();
  sprite->image = ImageSizes(std::string(file.bytes));
  if (sprite->image.IsEmpty()) return nullptr;
  auto& properties = file.properties;
  auto [width, height] = properties.at("size").get<std::array<float, 2>>();
  auto [x, y, inner, outer] = ReadFour(properties, "arc");
  sprite->size = {width, height};
  sprite->slice = ReadEdges(properties, "slice");
  sprite->bleed = ReadEdges(properties, "bleed");
  sprite->solid = ReadEdges(properties, "solid");
  sprite->tileX = properties.value("tileX", false);
  sprite->arc = {{x, y}, inner, outer};
  return sprite;
}

void Map(Archive& archive, SpriteRef& sprite) {
  std::string before = sprite ? sprite->name : "", address = before;
  archive.Value(address);
  if (!archive.isReading || address == before) return;
  sprite = address.empty() ? nullptr : Content::Get().Load<Sprite>(address);
}
