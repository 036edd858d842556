// One element's line of a template while its kind reads it. What nobody has taken in the end is a mistake.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Sprite.h"
#include "engine/ui/Blueprint.h"

class TemplateLine {
 public:
  using SpriteSource = std::function<SpriteRef(std::string_view name)>;  // null: there is none
  TemplateLine(std::string kind, std::string place, const SpriteSource& sprites,
               std::vector<std::string>& problems)
      : kind(std::move(kind)), place(std::move(place)), sprites(sprites), problems(problems) {}

  std::string kind, place;
  std::optional<std::string> text;
  std::vector<std::string> words;
  Blueprint::Values values;

  std::optional<std::string> TakeWord();   // the next one
  bool TakeWord(std::string_view wanted);  // wherever it stands

  // Each is empty if the value isn't given, or wrong, which is reported.
  std::optional<std::string> Take(std::string_view name);
  std::optional<float> TakeNumber(std::string_view name, std::string_view section = "");
  std::optional<Length> TakeLength(std::string_view name, std::string_view section = "");
  std::vector<float> TakeNumbers(std::string_view name, std::string_view section = "");
  std::optional<Vector2> TakePoint(std::string_view name);  // topLeft, bottom, centre
  std::optional<Colour> TakeColour(std::string_view name);
  std::optional<SpriteRef> TakeSprite(std::string_view name);
  std::optional<bool> TakeAnswer(std::string_view name);  // yes or no

  SpriteRef FindSprite(std::string_view name);
  void Complain(std::string_view problem, std::string_view where = "");
  void ComplainAboutRest();

 private:
  const Blueprint::Value* Find(std::string_view name);
  std::optional<float> ReadNumber(const std::string& word, std::string_view section);

  const SpriteSource& sprites;
  std::vector<std::string>& problems;
  std::vector<std::string> known;  // all that was asked for
  std::vector<std::string> taken;
  std::string current;  // where the value stands that is read now
};
