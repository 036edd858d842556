// Lets the player write. It stands on a text: what the template wrote there is the hint that shows while
// nothing is written. The box around the text takes the taps too; a list there scrolls with the caret.
#pragma once
#include "engine/input/Keyboard.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

class TextField : public Graphic, private KeyboardReader {
 public:
  bool isMultiline = false;
  FIELDS(isMultiline)

  const std::string& GetText() const { return text; }
  void SetText(std::string newText);

  void Edit();  // takes the keyboard
  void EndEdit();
  bool IsEditing() const { return isEditing; }
  void SetInteractable(bool interactable) { box->isInteractable = interactable; }

  Ref<TextField> next;  // where the tabulator leads

  Event<const std::string&> changed;
  Event<> editBegan, editEnded;

  void OnCreate() override;
  void OnLateFrame() override;
  void OnDisable() override { EndEdit(); }
  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  void OnText(std::string_view typed) override;
  void OnComposing(std::string_view signs) override;
  void OnEditKey(EditKey key) override;
  void OnKeyboardClosed() override;

  void Replace(size_t from, size_t to, std::string_view by);
  void MoveCaret(size_t to);
  void MoveCaretToward(Vector2 place);  // in the text's units
  void Show();
  void ScrollToCaret();
  void FitLine();
  Vector2 PlaceOf(size_t at) const;  // the middle of the line, before the sign at that byte of `visible`
  float Measure(std::string_view part) const;
  using Graphic::Measure;

  Ref<Text> shown;
  Ref<Element> box;
  Ref<ScrollView> list;
  std::string text, composing, hint;
  std::string shownText;  // any other one that stands there is a new hint, such as a translation
  std::optional<Colour> hintColour;
  size_t caret = 0;
  bool isEditing = false, isAllSelected = false;
  std::string visible;  // the part of the text that fits, with what is being composed
  size_t visibleFrom = 0;
  float room = 0;  // it was fitted into
  Subscription backKey, touches;
  double blinksSince = 0;
};
