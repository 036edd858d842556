// All windows as their templates describe them, samples included and without the game behind them: for
// pictures and for tests.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/ui/Element.h"
#include "game/texts/Localization.h"

class Text;

struct WindowSample {
  std::string address;    // "templates/windows/hud/HUD.ui"
  std::string changes{};  // elements to show, or to hide: "content,-form"

  Element* Create() const;  // null if the template is wrong
};

// The windows of each group, in all the states of content/templates/states.txt.
std::map<std::string, std::vector<WindowSample>> FindWindowSamples();

// The texts of a window in other languages. Samples become what the game would write in their place.
class SampleTexts {
 public:
  explicit SampleTexts(Element& window);  // whose samples are still English
  void Show(Languages language);

 private:
  struct Sample {
    Text* text;
    std::string english;
    int id;  // in the table of texts; 0: the game writes it
  };
  std::vector<Sample> samples;
};
