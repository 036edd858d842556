/*
 * Reads models, colours, poses, effects and light from JSON into tables, and turns entries into
 * shared models and particle styles when they are first asked for. Load fills the tables; Make and
 * FindEffect look in a cache first and build on a miss. Make shares one built model among all
 * calls with the same name and the same models in slots, and sets colours on the instance it
 * returns. A successful Load empties both caches, so what is asked for afterwards is built from
 * the new tables.
 */
#include "engine/render/ModelLibrary.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "engine/render/ModelBuilder.h"
#include "engine/render/ModelJson.h"
#include "engine/render/Particles.h"

using nlohmann::json;

// Derives from ModelSources so that the tables can go to BuildModel as they are, while light,
// effects and caches stay here.
struct ModelLibrary::Data : ModelSources {
  Light light;
  std::map<std::string, json, std::less<>> effects;
  std::map<std::string, std::shared_ptr<const ParticleStyle>, std::less<>> styles;
  std::map<std::string, std::shared_ptr<const Model>, std::less<>> built;  // by name and models in slots

  // Looks at what the data declares, not at what was built. Only the part before the first dot
  // counts: "waiter.crowd" is looked up as "waiter".
  bool Declares(std::string_view model, std::string_view slot) const {
    auto found = models.find(model.substr(0, model.find('.')));
    return found != models.end() && found->second.slots.contains(slot);
  }
};

// What ParseColour can read wins over the table, so a table entry with such a name is never
// reached.
Colour ModelSources::FindColour(std::string_view nameOrHex, std::string_view user) const {
  if (auto colour = ParseColour(nameOrHex)) return *colour;
  if (auto found = colours.find(nameOrHex); found != colours.end()) return found->second;
  Log::Error("{}: there is no colour \"{}\"", user, nameOrHex);
  return {};
}

ModelLibrary::ModelLibrary() : data(std::make_unique<Data>()) {}
// Must stand here, where Data is complete: the unique_ptr in the header can't delete a type that
// is only declared.
ModelLibrary::~ModelLibrary() = default;

ModelLibrary& ModelLibrary::Get() { return Run::Get<ModelLibrary>(); }

// A bare array is short for a model that has parts but neither slots nor poses. An object must
// have "parts", or at() throws, which Load catches and logs.
static ModelData ReadModel(const json& model) {
  if (model.is_array()) return {model, {}, ""};
  return {model.at("parts"), model.value("slots", ModelSlots{}), model.value("poses", "")};
}

bool ModelLibrary::Load(std::string_view text, std::string_view fileName) {
  json file = json::parse(text, nullptr, false);
  // With exceptions turned off, the parser returns a discarded value for broken text. That is no
  // object either, so this one test covers both cases.
  if (!file.is_object()) {
    Log::Error("{} is no JSON object", fileName);
    return false;
  }
  try {
    // The scale comes first because the light below is read with it. A file without one keeps the
    // scale of the files before.
    data->scale = file.value("scale", data->scale);
    for (auto& [name, colour] : file.value("colours", json::object()).items())
      data->colours[name] = data->FindColour(colour.get<std::string>(), fileName);
    for (auto& [name, poses] : file.value("poses", json::object()).items()) data->poseSets[name] = poses;
    for (auto& [name, model] : file.value("models", json::object()).items())
      data->models[name] = ReadModel(model);
    for (auto& [name, effect] : file.value("effects", json::object()).items()) data->effects[name] = effect;
    if (file.contains("light")) data->light.Read(file["light"], data->scale);
  } catch (const json::exception& mistake) {
    Log::Error("{}: {}", fileName, mistake.what());
    return false;
  }
  // Built models and styles may rest on entries that this file has just replaced. Whoever still
  // holds one by shared_ptr keeps it.
  data->built.clear();
  data->styles.clear();
  return true;
}

// Files go in one after the other into the same tables, so where two use the same name for an
// entry, the later one counts.
void ModelLibrary::LoadAll(Content& content) {
  constexpr std::string_view kFolder = "models/";
  for (auto& [name, file] : content.BuiltIn().addresses) {
    if (!name.starts_with(kFolder) || !name.ends_with(".json")) continue;
    if (auto document = content.Load<Document>(name)) Load(document->text, name);
  }
}

bool ModelLibrary::Knows(std::string_view model) const { return data->models.contains(model); }

Colour ModelLibrary::FindColour(std::string_view nameOrHex) const {
  return data->FindColour(nameOrHex, "colours");
}

const Light& ModelLibrary::UsualLight() const { return data->light; }

float ModelLibrary::Scale() const { return data->scale; }

// Sorts the fillings into models, which shape what is built and so belong to the cache key, and
// colours, which don't. "waiter" with dish=dishRamen and shirt=#ff0000 gives the key
// "waiter|dish=dishRamen"; another shirt finds the same model again. A name that is both a model
// and a colour counts as a colour. ModelSlots is sorted, so the same fillings always give the same
// key.
ModelInstance ModelLibrary::Make(std::string_view name, const ModelSlots& slots) {
  ModelSlots models;
  std::string key(name);
  for (auto& [slot, filling] : slots)
    if (filling == "none" || (Knows(filling) && !data->colours.contains(filling))) {
      models[slot] = filling;
      key += '|' + slot + '=' + filling;
    }
  // A new key makes an empty entry, which the next line fills through the reference.
  auto& model = data->built[key];
  if (!model) model = BuildModel(*data, name, models);
  ModelInstance instance(model);
  for (auto& [slot, filling] : slots) {
    if (models.contains(slot)) continue;
    // Three cases are left for a filling that is no model. The built model has the slot: it is a
    // colour. The data doesn't declare the slot: the caller's mistake. It is declared but absent
    // from the built model: only a filling that can't be a colour is reported, such as a misspelt
    // "dishRamem".
    if (model->HasSlot(slot))
      instance.SetColour(slot, data->FindColour(filling, name));
    else if (!data->Declares(name, slot))
      Log::Error("model {} has no slot \"{}\"", name, slot);
    else if (!data->colours.contains(filling) && filling[0] != '#')
      Log::Error("model {}: there is no {} \"{}\"", name, slot, filling);
  }
  return instance;
}

static void ReadRange(const json& data, const char* key, float scale, ParticleStyle::Range& range) {
  if (!data.contains(key)) return;
  const json& given = data[key];
  range =
      given.is_number() ? ParticleStyle::Range{given, given} : ParticleStyle::Range{given.at(0), given.at(1)};
  range = {range.from * scale, range.to * scale};
}

// Only finished styles are cached, so an effect that is unknown or has a mistake is tried and
// logged again at each call.
std::shared_ptr<const ParticleStyle> ModelLibrary::FindEffect(std::string_view name) {
  if (auto known = data->styles.find(name); known != data->styles.end()) return known->second;
  auto found = data->effects.find(name);
  if (found == data->effects.end()) {
    Log::Error("there is no effect \"{}\"", name);
    return nullptr;
  }
  auto style = std::make_shared<ParticleStyle>();
  const json& effect = found->second;
  try {
    style->model = Make(effect.at("model").get<std::string>()).GetModel();
    style->burst = effect.value("burst", 0);
    style->rate = effect.value("rate", 0.f);
    style->seconds = effect.value("seconds", 0.f);
    ReadRange(effect, "life", 1, style->life);
    // Speed, area and gravity are lengths in the file's measure and take the scale. Life, spin,
    // size and opacity don't, nor does the direction, since Emit normalizes it.
    ReadRange(effect, "speed", data->scale, style->speed);
    ReadRange(effect, "spin", 1, style->spin);
    ReadRange(effect, "size", 1, style->size);
    ReadRange(effect, "opacity", 1, style->opacity);
    if (effect.contains("direction")) style->direction = ReadVector(effect["direction"]);
    if (effect.contains("area")) style->area = ReadVector(effect["area"]) * data->scale;
    style->spread = effect.value("spread", 0.f);
    style->gravity = effect.value("gravity", 0.f) * data->scale;
    style->drag = effect.value("drag", 0.f);
    style->hasSoftEdges = effect.value("soft", false);
    style->glow = effect.value("glow", 0.f);
    for (auto& colour : effect.value("colours", json::array()))
      style->colours.push_back(data->FindColour(colour.get<std::string>(), name));
    for (auto& colour : effect.value("endColours", json::array()))
      style->endColours.push_back(data->FindColour(colour.get<std::string>(), name));
  } catch (const json::exception& mistake) {
    Log::Error("effect {}: {}", name, mistake.what());
    return nullptr;
  }
  return data->styles[std::string(name)] = style;
}
