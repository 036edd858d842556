// Builds one model from its data; the inner part of the ModelLibrary.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/render/ModelLibrary.h"

struct ModelData {
  nlohmann::json parts;
  ModelSlots slots;   // with what fills them if nothing else is given
  std::string poses;  // the name of a set of poses
};

struct ModelSources {
  std::map<std::string, ModelData, std::less<>> models;
  std::map<std::string, Colour, std::less<>> colours;
  std::map<std::string, nlohmann::json, std::less<>> poseSets;
  float scale = 1;

  Colour FindColour(std::string_view nameOrHex,
                    std::string_view user) const;  // logs the user of an unknown one
};

// The fillings are only those that are models; colours stay open and are set on each instance.
std::shared_ptr<const Model> BuildModel(const ModelSources& sources, std::string_view name,
                                        const ModelSlots& fillings);
