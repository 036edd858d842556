// A model with what fills its slots, as a content address names one: "Dishes/ramen.prefab".
#pragma once
#include <memory>
#include <string>

#include "engine/content/ContentFile.h"
#include "engine/render/ModelLibrary.h"

struct ModelReference {
  std::string model;
  ModelSlots slots;
  std::string pose;  // or none

  static std::shared_ptr<const ModelReference> Read(const ContentFile& file);
  ModelInstance Make(ModelLibrary& library) const;
};
