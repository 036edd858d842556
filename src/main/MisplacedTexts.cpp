#include "main/MisplacedTexts.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "engine/ui/Blueprint.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Text.h"
#include "game/texts/LocalizationStorage.h"

namespace {

constexpr float kAny = 1e6f;

// What a window shows, in one language and on one screen.
class ShownTexts {
 public:
  explicit ShownTexts(Element& window) {
    Vector2 screen = ScreenRoot::Get().Size();
    Look(window, {0, 0, screen.x, screen.y}, {0, 0, screen.x, screen.y});
  }

  struct Fault {
    Element* text;
    std::string what;
    auto operator<=>(const Fault&) const = default;
  };
  std::set<Fault> tooSmall, outside;

 private:
  struct Shown {
    Element* element;
    Rectangle box;
    bool isText;
  };

  // `card` is what stands behind, which texts must keep to; a list hides what lies outside `visible`.
  void Look(Element& element, Rectangle card, Rectangle visible) {
    if (element.alpha < .05f) return;
    Rectangle box = BoxOf(element, element.Size());
    if (element.cutsTopAndBottom) {
      visible = visible.Within({-kAny, box.y, 2 * kAny, box.height});
      card = {card.x, -kAny, card.width, 2 * kAny};
    }
    if (element.cutsSides) {
      visible = visible.Within({box.x, -kAny, box.width, 2 * kAny});
      card = {-kAny, card.y, 2 * kAny, card.height};
    }
    auto* picture = element.Find<Picture>();
    if (picture && picture->isBack && picture->GetSprite()) {
      card = box;
      std::erase_if(all, [&](auto& shown) { return shown.box.Within(box) == shown.box; });  // it hides them
    }
    if (picture && element.Find<Button>()) Compare({&element, box.Within(visible), false});
    if (auto* text = element.Find<Text>(); text && !text->GetLayout().lines.empty())
      LookAt(*text, card, visible);
    for (auto* child : element.Shown()) Look(*child, card, visible);
  }

  void LookAt(Text& text, const Rectangle& card, const Rectangle& visible) {
    constexpr float kReadable = 22;
    auto& layout = text.GetLayout();
    auto& host = text.Host();
    Rectangle box = BoxOf(host, layout.size);
    if (layout.style.size * layout.scale < kReadable) tooSmall.insert({&host, "is too small"});
    if (layout.scale < .5f) tooSmall.insert({&host, "breaks its words"});
    bool isInCard = box.x > card.x - 1 && box.y > card.y - 1 && box.Right() < card.Right() + 1 &&
                    box.Bottom() < card.Bottom() + 1;
    if (!isInCard) outside.insert({&host, "leaves what it stands on"});
    Compare({&host, box.Within(visible), true});
  }

  // Texts lie over no other text and no button, but for the button that they stand in.
  void Compare(const Shown& now) {
    for (auto& earlier : all) {
      if (!now.isText && !earlier.isText) continue;
      auto common = now.box.Within(earlier.box);
      if (common.width < 4 || common.height < 5 || IsIn(*now.element, *earlier.element)) continue;
      outside.insert({earlier.isText ? earlier.element : now.element, "lies over " + PlaceOf(*now.element)});
    }
    all.push_back(now);
  }

  static bool IsIn(Element& inner, Element& outer) {
    for (auto* above = &inner; above; above = above->ParentElement()) {
      if (above == &outer) return true;
    }
    return false;
  }

  // Of what the element shows in its middle, or where it aligns it.
  static Rectangle BoxOf(Element& element, Vector2 shown) {
    Vector2 room = element.Size() - shown;
    Vector2 from = element.ToCanvas({std::max(0.f, room.x) * element.GetLayout().align.x, room.y / 2});
    return {from.x, from.y, shown.x, shown.y};
  }

 public:
  static std::string PlaceOf(Element& element) {  // "content/templates/parts/dockButton.ui:7"
    for (auto* above = &element; above && above->origin.blueprint; above = above->ParentElement()) {
      auto& ids = above->origin.blueprint->nodes[size_t(above->origin.node)].ids;
      if (!ids.empty()) return ids[0].place;
    }
    return "the window";
  }

 private:
  std::vector<Shown> all;
};

std::vector<Languages> OfferedLanguages() {
  constexpr int kAnyText = 9000;
  auto& storage = LocalizationStorage::Get();
  storage.InitItems();
  std::vector<Languages> offered;
  auto& texts = storage.GetObjectByID(kAnyText)->localizations;
  for (size_t i = 0; i < texts.size(); ++i) {
    if (!texts[i].empty()) offered.push_back(Languages(i));
  }
  return offered;
}

}  // namespace

std::vector<std::string> FindMisplacedTexts(const WindowSample& sample) {
  auto* window = sample.Create();
  if (!window) return {sample.address + " can't be shown"};
  Loop::Frame(0.001);
  std::vector<std::string> faults;
  SampleTexts texts(*window);
  for (Vector2 screen : {Vector2{1080, 1920}, {1080, 2400}, {1440, 1920}}) {
    ScreenRoot::Get().SetWindow(screen);
    std::set<ShownTexts::Fault> meant;
    for (auto language : OfferedLanguages()) {
      texts.Show(language);
      Loop::Frame(0.001);
      ShownTexts found(*window);
      if (language == Languages::English) meant = found.outside;
      found.tooSmall.merge(found.outside);
      for (auto& fault : found.tooSmall) {
        if (meant.contains(fault)) continue;
        faults.push_back(fmt::format("{} {} in {} on {}x{}: \"{}\" of {} {}", sample.address, sample.changes,
                                     Utility::LanguageCode(), screen.x, screen.y,
                                     fault.text->Find<Text>()->GetText(), ShownTexts::PlaceOf(*fault.text),
                                     fault.what));
      }
    }
  }
  window->Destroy();
  Loop::Frame(0.001);
  return faults;
}
