// Give a window the colours of the event that runs or comes next. In the main game they do so only when
// forced.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Picture.h"

struct CityData;

class BackgroundColorChanger : public Component {
 public:
  void SetBackgroundColor(const CityData* city);
  void OnCreate() override;

  Ref<Picture> background;
  bool _forced = false;
  FIELDS(background, _forced)
};

class GlowColorChanger : public Component {
 public:
  void OnCreate() override;

  std::vector<Ref<Picture>> _glows;
  bool _forced = false;
  FIELDS(_glows, _forced)
};
