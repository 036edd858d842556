#include "engine/render/ModelLibrary.h"

#include <charconv>

#include "engine/base/Log.h"
#include "engine/render/ModelBuilder.h"

using nlohmann::json;

struct ModelLibrary::Data : ModelSources {
  Light light;
  std::map<std::string, std::shared_ptr<const Model>, std::less<>> built;  // by name and models in slots

  bool Declares(std::string_view model, std::string_view slot) const {
    auto found = models.find(model.substr(0, model.find('.')));
    return found != models.end() && found->second.slots.contains(slot);
  }
};

static bool ReadHex(std::string_view text, Colour& colour) {
  unsigned value = 0;
  if (text.size() != 7 || text[0] != '#') return false;
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, value, 16);
  colour = {float(value >> 16) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255};
  return error == std::errc() && end == text.data() + 7;
}

Colour ModelSources::FindColour(std::string_view nameOrHex, std::string_view user) const {
  Colour colour;
  if (ReadHex(nameOrHex, colour)) return colour;
  if (auto found = colours.find(nameOrHex); found != colours.end()) return found->second;
  Log::Error("{}: there is no colour \"{}\"", user, nameOrHex);
  return colour;
}

ModelLibrary::ModelLibrary() : data(std::make_unique<Data>()) {}
ModelLibrary::~ModelLibrary() = default;

static ModelData ReadModel(const json& model) {
  if (model.is_array()) return {model, {}, ""};
  return {model.at("parts"), model.value("slots", ModelSlots{}), model.value("poses", "")};
}

bool ModelLibrary::Load(std::string_view text, std::string_view fileName) {
  json file = json::parse(text, nullptr, false);
  if (!file.is_object()) {
    Log::Error("{} is no JSON object", fileName);
    return false;
  }
  try {
    data->scale = file.value("scale", data->scale);
    for (auto& [name, colour] : file.value("colours", json::object()).items())
      data->colours[name] = data->FindColour(colour.get<std::string>(), fileName);
    for (auto& [name, poses] : file.value("poses", json::object()).items()) data->poseSets[name] = poses;
    for (auto& [name, model] : file.value("models", json::object()).items())
      data->models[name] = ReadModel(model);
    if (file.contains("light")) data->light.Read(file["light"], data->scale);
  } catch (const json::exception& mistake) {
    Log::Error("{}: {}", fileName, mistake.what());
    return false;
  }
  data->built.clear();
  return true;
}

bool ModelLibrary::Knows(std::string_view model) const { return data->models.contains(model); }

Colour ModelLibrary::FindColour(std::string_view nameOrHex) const {
  return data->FindColour(nameOrHex, "colours");
}

const Light& ModelLibrary::UsualLight() const { return data->light; }

float ModelLibrary::Scale() const { return data->scale; }

ModelInstance ModelLibrary::Make(std::string_view name, const ModelSlots& slots) {
  ModelSlots models;
  std::string key(name);
  for (auto& [slot, filling] : slots)
    if (filling == "none" || Knows(filling)) {
      models[slot] = filling;
      key += '|' + slot + '=' + filling;
    }
  auto& model = data->built[key];
  if (!model) model = BuildModel(*data, name, models);
  ModelInstance instance(model);
  for (auto& [slot, filling] : slots) {
    if (models.contains(slot)) continue;
    if (model->HasSlot(slot))
      instance.SetColour(slot, data->FindColour(filling, name));
    else if (!data->Declares(name, slot))
      Log::Error("model {} has no slot \"{}\"", name, slot);
    else if (!data->colours.contains(filling) && filling[0] != '#')
      Log::Error("model {}: there is no {} \"{}\"", name, slot, filling);
  }
  return instance;
}
