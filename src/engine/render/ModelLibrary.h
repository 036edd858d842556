// All models, described in readable data and built when first asked for. content/models/README.md tells the
// format.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/render/Light.h"
#include "engine/render/Model.h"

class Content;
struct ParticleStyle;

// What fills a model's slots: the name of a colour or "#rrggbb", or the name of a model or "none".
using ModelSlots = std::map<std::string, std::string, std::less<>>;

class ModelLibrary {
 public:
  ModelLibrary();
  ~ModelLibrary();
  static ModelLibrary& Get();  // the run's own

  // Adds the colours, models and poses of a file; its name is for complaints.
  bool Load(std::string_view text, std::string_view fileName);
  void LoadAll(Content& content);  // all that came with the game

  // Mistakes are logged with the model's name; what is wrong is left out of the result.
  ModelInstance Make(std::string_view model, const ModelSlots& slots = {});
  bool Knows(std::string_view model) const;
  std::shared_ptr<const ParticleStyle> FindEffect(std::string_view name);  // null and logged if there is none
  Colour FindColour(std::string_view nameOrHex) const;                     // unknown: logged, and white

  const Light& UsualLight() const;
  float Scale() const;  // the world's length of 1 in the files

 private:
  struct Data;
  std::unique_ptr<Data> data;
};
