// What all of the interface draws with.
#pragma once
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/render/canvas/Canvas.h"

struct Paintbox {
  SpriteAtlas sprites;
  Fonts fonts{sprites, [](std::string_view name) { return Content::Get().Load<Sprite>(name); }};
  Canvas canvas{sprites, fonts};

  static Paintbox& Get() { return Run::Get<Paintbox>(); }
};
