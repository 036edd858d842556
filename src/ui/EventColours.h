// Give a window the colours of the event that runs or comes next. In the main game they do so only when
// forced.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Picture.h"
#include "game/base/EEventType.h"

struct CityData;

class BackgroundColorChanger : public Component {
 public:
  void SetBackgroundColor(const CityData* city);
  void OnCreate() override;

  Ref<Picture> background;
  bool _forced = false;
  FIELDS(background, _forced)
};

// Of what covers the whole screen, by the kind of event in whose restaurant the player is.
class BaseAppearanceChanger : public Component {
 public:
  void OnCreate() override;

  Ref<Picture> backgroundImage, tiledImage;
  std::vector<Colour> backgroundColors;  // of the main game, story events and progress events
  std::vector<SpriteRef> tileSprites;    // the same
  bool forced = false;                   // then as in an event of that type
  EEventType forcedType = EEventType::Default;
  FIELDS(backgroundImage, tiledImage, backgroundColors, tileSprites, forced, forcedType)
};

class GlowColorChanger : public Component {
 public:
  void OnCreate() override;

  std::vector<Ref<Picture>> _glows;
  bool _forced = false;
  FIELDS(_glows, _forced)
};
