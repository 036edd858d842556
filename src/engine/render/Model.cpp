#include "engine/render/Model.h"

#include "engine/base/Log.h"

PartPlace Mix(const PartPlace& from, const PartPlace& to, float share) {
  return {Mix(from.at, to.at, share), Mix(from.turn, to.turn, share), Mix(from.scale, to.scale, share)};
}

bool Model::HasSlot(std::string_view slotName) const {
  return std::any_of(slots.begin(), slots.end(), [&](auto& slot) { return slot.name == slotName; });
}

int Model::FindPart(std::string_view partName) const {
  for (size_t i = 0; i < parts.size(); ++i)
    if (parts[i].name == partName) return int(i);
  return -1;
}

const Pose* Model::FindPose(std::string_view poseName) const {
  for (auto& pose : poses)
    if (pose.name == poseName) return &pose;
  return nullptr;
}

ModelInstance::ModelInstance(std::shared_ptr<const Model> drawn)
    : parts(drawn->rest), model(std::move(drawn)) {
  for (auto& slot : model->slots) colours.push_back(PackColour(slot.colour));
}

void ModelInstance::SetColour(std::string_view slot, Colour colour) {
  for (size_t i = 0; i < colours.size(); ++i)
    if (model->slots[i].name == slot) colours[i] = PackColour(colour);
}

void ModelInstance::Take(std::string_view name, float share) {
  if (const Pose* pose = model ? model->FindPose(name) : nullptr)
    Take(*pose, share);
  else
    Log::Error("model {} has no pose \"{}\"", model ? model->name : "", name);
}

void ModelInstance::Take(const Pose& pose, float share) {
  for (auto& [part, place] : pose.parts)
    parts[size_t(part)] = share < 1 ? Mix(parts[size_t(part)], place, share) : place;
}

Transform ModelInstance::PlaceOf(int index) const {
  Transform found;
  for (; index >= 0; index = model->parts[size_t(index)].parent) {
    const PartPlace& part = parts[size_t(index)];
    found = model->parts[size_t(index)].frame * Transform::Of(part.at, part.turn, part.scale) * found;
  }
  return place * found;
}

uint32_t PackColour(Colour colour) {
  auto byte = [](float value) { return uint32_t(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
  return byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
}
