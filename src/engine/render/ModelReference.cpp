/*
 * Reads a model's name, slots and pose from the JSON of a content file, and later makes an
 * instance of them through a library. Read gives null for broken JSON, for anything but an object
 * and for one without "model".
 */
#include "engine/render/ModelReference.h"

#include <nlohmann/json.hpp>

std::shared_ptr<const ModelReference> ModelReference::Read(const ContentFile& file) {
  auto data = nlohmann::json::parse(file.bytes, nullptr, false);
  if (!data.is_object() || !data.contains("model")) return nullptr;
  auto reference = std::make_shared<ModelReference>();
  reference->model = data["model"];
  reference->slots = data.value("slots", ModelSlots{});
  reference->pose = data.value("pose", "");
  return reference;
}

ModelInstance ModelReference::Make(ModelLibrary& library) const {
  auto instance = library.Make(model, slots);
  if (!pose.empty()) instance.Take(pose);
  return instance;
}
