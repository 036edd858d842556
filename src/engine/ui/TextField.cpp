#include "engine/ui/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/device/Clipboard.h"
#include "engine/input/BackKey.h"
#include "engine/input/Touches.h"
#include "engine/ui/Element.h"
#include "engine/ui/Paintbox.h"
#include "engine/ui/ScreenRoot.h"

COMPONENT(TextField)

namespace {

constexpr float kLineStep = 1.3f;  // of the letters' size
constexpr float kCaretWidth = 4;
constexpr double kBlinkSeconds = .5;

bool IsInside(std::string_view text, size_t at) { return at < text.size() && (text[at] & 0xc0) == 0x80; }

size_t Before(std::string_view text, size_t at) {
  if (at > 0) --at;
  while (IsInside(text, at)) --at;
  return at;
}

size_t After(std::string_view text, size_t at) {
  if (at < text.size()) ++at;
  while (IsInside(text, at)) ++at;
  return at;
}

// A line can break here: at a blank, and between any two Chinese or Japanese signs.
bool EndsWord(std::string_view text, size_t at) {
  return at >= text.size() || text[at] == ' ' || text[at] == '\n' || uint8_t(text[at]) >= 0xe3;
}

Vector2 CanvasPoint(const Touch& touch) { return touch.position * (1 / ScreenRoot::Get().PixelsPerUnit()); }

}  // namespace

void TextField::OnCreate() {
  shown = Host().Find<Text>();
  hint = shownText = shown->GetText();
  hintColour = shown->colour;
  auto style = shown->GetStyle();
  style.isRich = false;
  shown->SetStyle(style);
  shown->SetLeast(1);  // letters keep their size while somebody writes

  auto* around = Host().ParentElement();
  list = around ? around->Find<ScrollView>() : nullptr;
  if (list) around = around->ParentElement();
  box = around && around->catchesTouches ? around : &Host();
  box->catchesTouches = true;
  Touchable::Of(*box).clicked.Subscribe(this, [this](const Touch& touch) {
    Edit();
    MoveCaretToward(Host().FromCanvas(CanvasPoint(touch)));
  });
}

void TextField::SetText(std::string newText) {
  if (text == newText) return;
  Replace(0, text.size(), newText);
}

void TextField::Edit() {
  if (isEditing) return;
  isEditing = true;
  Keyboard::Get().Open(*this);
  backKey = BackKey::Get().Push([this] {
    EndEdit();
    return true;
  });
  touches = Touches::Get().changed.Subscribe([this](const Touch& touch) {
    Vector2 point = box->FromCanvas(CanvasPoint(touch));
    bool isOutside = !Rectangle{0, 0, box->Size().x, box->Size().y}.Contains(point);
    if (touch.phase == Touch::Began && isOutside) EndEdit();
  });
  MoveCaret(text.size());
  editBegan.Raise();
}

void TextField::EndEdit() { Keyboard::Get().Close(*this); }

void TextField::OnKeyboardClosed() {
  if (!std::exchange(isEditing, false)) return;
  backKey.End();
  touches.End();
  composing.clear();
  isAllSelected = false;
  Show();
  editEnded.Raise();
}

void TextField::Replace(size_t from, size_t to, std::string_view by) {
  text.replace(from, to - from, by);
  composing.clear();
  MoveCaret(from + by.size());
  changed.Raise(text);
}

void TextField::MoveCaret(size_t to) {
  caret = std::min(to, text.size());
  isAllSelected = false;
  blinksSince = Time::RealNow();
  Show();
  ScrollToCaret();
}

void TextField::OnText(std::string_view typed) {
  std::string plain(typed);
  std::ranges::replace(plain, '\t', ' ');
  std::erase_if(plain, [](char sign) { return uint8_t(sign) < ' ' && sign != '\n'; });
  if (!isMultiline) std::ranges::replace(plain, '\n', ' ');
  isAllSelected ? Replace(0, text.size(), plain) : Replace(caret, caret, plain);
}

void TextField::OnComposing(std::string_view signs) {
  composing = signs;
  Show();
  ScrollToCaret();
}

void TextField::OnEditKey(EditKey key) {
  if (!composing.empty()) return;  // the keys belong to what is being composed
  auto& clipboard = Clipboard::Get();
  float line = shown->GetStyle().size * kLineStep;
  switch (key) {
    case EditKey::Enter:
      return isMultiline ? OnText("\n") : EndEdit();
    case EditKey::Tab:
      return next ? next->Edit() : void();
    case EditKey::Backspace:
      if (isAllSelected) return Replace(0, text.size(), "");
      return caret > 0 ? Replace(Before(text, caret), caret, "") : void();
    case EditKey::Delete:
      if (isAllSelected) return Replace(0, text.size(), "");
      return caret < text.size() ? Replace(caret, After(text, caret), "") : void();
    case EditKey::Left:
      return MoveCaret(Before(text, caret));
    case EditKey::Right:
      return MoveCaret(After(text, caret));
    case EditKey::Up:
      return MoveCaretToward(PlaceOf(caret - visibleFrom) - Vector2{0, line});
    case EditKey::Down:
      return MoveCaretToward(PlaceOf(caret - visibleFrom) + Vector2{0, line});
    case EditKey::Home:
      return MoveCaret(0);
    case EditKey::End:
      return MoveCaret(text.size());
    case EditKey::SelectAll:
      isAllSelected = !text.empty();
      return;
    case EditKey::Copy:
      return clipboard.SetText(text);
    case EditKey::Cut:
      clipboard.SetText(text);
      return Replace(0, text.size(), "");
    case EditKey::Paste:
      return OnText(clipboard.Text());
  }
}

void TextField::MoveCaretToward(Vector2 place) {
  size_t nearest = 0;
  float least = INFINITY;
  for (size_t at = 0;; at = After(visible, at)) {
    Vector2 way = PlaceOf(at) - place;
    float distance = std::abs(way.x) + 100 * std::abs(way.y);  // the right line comes first
    if (distance < least) {
      least = distance;
      nearest = at;
    }
    if (at == visible.size()) break;
  }
  MoveCaret(visibleFrom + nearest);
}

void TextField::OnLateFrame() {
  if (shown->GetText() != shownText || Host().Size().x != room) Show();
}

void TextField::Show() {
  if (shown->GetText() != shownText) hint = shown->GetText();
  visible = text;
  visible.insert(caret, composing);
  visibleFrom = 0;
  room = Host().Size().x;
  if (!isMultiline) FitLine();
  bool isHint = text.empty() && composing.empty();
  shown->colour = isHint ? hintColour : std::nullopt;
  shownText = isHint ? hint : visible;
  shown->SetText(shownText);
}

// Half a line before it and after it is seen, too.
void TextField::ScrollToCaret() {
  if (!list) return;
  const float line = shown->GetStyle().size * kLineStep, middle = PlaceOf(caret + composing.size()).y;
  list->SetOffset(std::clamp(list->Offset(), middle + line - list->ViewLength(), middle - line));
}

// Leaves the part around the caret that fits.
void TextField::FitLine() {
  size_t end = caret + composing.size();
  auto isTooLong = [&] {
    return Measure(std::string_view(visible).substr(visibleFrom, end - visibleFrom)) > room;
  };
  while (visibleFrom < end && isTooLong()) visibleFrom = After(visible, visibleFrom);
  visible.erase(0, visibleFrom);
  while (!visible.empty() && Measure(visible) > room) visible.erase(Before(visible, visible.size()));
}

float TextField::Measure(std::string_view part) const {
  auto& fonts = Paintbox::Get().fonts;
  // Blanks at the end count too, which a text's width leaves out.
  return fonts.MeasureWidth(std::string(part) + "|", shown->GetStyle()) -
         fonts.MeasureWidth("|", shown->GetStyle());
}

Vector2 TextField::PlaceOf(size_t at) const {
  // Lines break before words, so the text up to the word's end has its last line where the caret is.
  size_t wordEnd = at;
  while (!EndsWord(visible, wordEnd)) ++wordEnd;
  auto& style = shown->GetStyle();
  std::string_view all = visible;
  auto layout =
      Paintbox::Get().fonts.ShapeText(all.substr(0, wordEnd), style, {.width = Host().Size().x, .least = 1});
  float x = layout.lines.back() - Measure(all.substr(at, wordEnd - at));
  size_t inked = all.substr(0, at).find_last_not_of(' ') + 1;
  if (wordEnd == at) x += Measure(all.substr(inked, at - inked));
  return {std::min(x, Host().Size().x), style.size * (.5f + kLineStep * float(layout.lines.size() - 1))};
}

void TextField::Draw(Canvas& canvas, const TextGround&) {
  if (!isEditing) return;
  auto& style = shown->GetStyle();
  if (isAllSelected)
    canvas.DrawRectangle({0, 0, Host().Size().x, Host().Size().y}, style.colour.WithAlpha(.2f));
  bool isOn = std::fmod(Time::RealNow() - blinksSince, 2 * kBlinkSeconds) < kBlinkSeconds;
  if (!isOn) return;
  Vector2 place = PlaceOf(caret + composing.size() - visibleFrom);
  canvas.DrawRectangle(
      {place.x - kCaretWidth / 2, place.y - style.size * .55f, kCaretWidth, style.size * 1.1f}, style.colour);
}
