#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// A row of the info table. What is set here takes the place of the row's own; the texts go into its name and
// description.
struct InfoWindowArguments {
  int infoId = 0;
  int nameOverride = 0;
  int descriptionOverride = 0;
  std::string iconOverride = {};
  SpriteRef iconOverrideSprite = {};
  std::string text1 = {};
  std::string text2 = {};
};

// Tells about one thing: its picture, kind, name and use.
class InfoWindow : public GameWindow<InfoWindow> {
 public:
  static Task<> ShowAsync(InfoWindowArguments arguments, WindowPriority priority);
  FIELDS(_icon, _name, _categoryName, _categoryBackground, _description)

 private:
  void PreInit() override;

  Ref<Picture> _icon, _categoryBackground;
  Ref<Text> _name, _categoryName, _description;
  InfoWindowArguments arguments;
};
