// A burst of small pictures: sparks, stars and the like.
#pragma once
#include <string>

#include "engine/ui/Graphic.h"

class Effect : public Graphic {
 public:
  std::string name;
};
