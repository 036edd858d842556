// Draws the windows as their templates describe them, samples included, without the game behind them.
#include <algorithm>
#include <cstdio>
#include <filesystem>

#include <fmt/format.h>

#include "engine/base/Enumerators.h"
#include "engine/base/Files.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/Stage.h"
#include "engine/render/WorldRenderer.h"
#include "engine/render/canvas/CanvasRenderer.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Shade.h"
#include "engine/ui/Templates.h"
#include "main/MisplacedTexts.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kUse =
    "sheets FOLDER             a picture for each group of windows, in all the states of states.txt\n"
    "sheets --classes          the classes that templates name and no code defines yet\n"
    "sheets --faults           texts that leave their place in any language, on any shape of screen\n"
    "sheets WINDOW OUT.png     one window\n"
    "  --show content,-form    shows and hides elements of this window\n"
    "  --size 768x1024         of this window's screen\n"
    "  --behind LEVEL.png      what the windows stand before\n"
    "  --language German       of the texts; for FOLDER, too\n";
constexpr int kWidth = 230, kHeight = 409, kSmallHeight = 106, kGap = 10, kAcross = 8;  // on a sheet
constexpr uint8_t kPaper[] = {246, 234, 214, 255};

class Studio {
 public:
  Studio(int width, int height, const std::string& background)
      : device(GraphicsDevice::Open({.width = width, .height = height, .offscreen = true, .samples = 0})) {
    ModelLibrary::Get().LoadAll(Content::Get());
    auto& screen = ScreenRoot::Get();
    screen.SetWindow({float(width), float(height)});
    auto& behind = screen.AddChild<Element>("level");
    behind.ChangeLayout().size = {kFill, kFill};
    if (background.empty()) {
      behind.Add<Shade>().colour = {.72f, .83f, .56f, 1};
      return;
    }
    auto level = std::make_shared<Sprite>();
    auto image = Image::FromPng(ReadFile(background).value_or(""));
    level->image = image;
    level->size = {float(image.width), float(image.height)};
    auto& picture = behind.Add<Picture>();
    picture.isBack = true;
    picture.SetSprite(level);
  }

  Image Draw(const WindowSample& window) {
    auto* element = window.Create();
    if (!element) return {};
    if (language != Languages::English) SampleTexts(*element).Show(language);
    Loop::Frame(0.001);
    device->BeginFrame();
    Stage::Get().Draw(world, ScreenRoot::Get().Pixels());
    renderer.Draw(ScreenRoot::Get().Paint());
    auto image = device->ReadPixels();
    element->Destroy();
    return image;
  }

  Languages language = Languages::English;

 private:
  std::unique_ptr<GraphicsDevice> device;
  WorldRenderer world;
  CanvasRenderer renderer;
};

// The middle part of a picture of twice the size.
void Place(Image& sheet, const Image& picture, int left, int top, int height) {
  int skipped = picture.height / 2 - height;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < kWidth; ++x) {
      for (int i = 0; i < 4; ++i) {
        auto at = [&](int dx, int dy) { return picture.At(2 * x + dx, skipped + 2 * y + dy)[i]; };
        sheet.At(left + x, top + y)[i] = uint8_t((at(0, 0) + at(1, 0) + at(0, 1) + at(1, 1) + 2) / 4);
      }
    }
  }
}

// Large pictures first; small ones below, without what surrounds them.
Image MakeSheet(const std::vector<Image>& large, const std::vector<Image>& small) {
  auto rows = [](size_t count) { return int(count + kAcross - 1) / kAcross; };
  int largeRows = rows(large.size()) * (kHeight + kGap);
  Image sheet(kAcross * (kWidth + kGap), largeRows + rows(small.size()) * (kSmallHeight + kGap));
  for (size_t i = 0; i < sheet.pixels.size(); ++i) sheet.pixels[i] = kPaper[i % 4];
  auto place = [&](const std::vector<Image>& pictures, int top, int height) {
    for (int i = 0; i < int(pictures.size()); ++i) {
      int left = kGap / 2 + i % kAcross * (kWidth + kGap);
      Place(sheet, pictures[size_t(i)], left, top + kGap / 2 + i / kAcross * (height + kGap), height);
    }
  };
  place(large, 0, kHeight);
  place(small, largeRows, kSmallHeight);
  return sheet;
}

bool IsSmall(std::string_view window) {
  auto ends = {"Bubble", "Widget", "Controller", "Notif", "Arrow", "ProgressPanel", "Awards"};
  return std::ranges::any_of(ends, [&](auto* end) { return window.ends_with(end); });
}

void ListMissingClasses() {
  for (auto& [group, windows] : FindWindowSamples()) {
    for (auto& window : windows) Templates::Get().Check(window.address);
  }
  for (auto& name : Templates::Get().MissingClasses()) std::puts(name.c_str());
}

bool TellFaults() {
  ModelLibrary::Get().LoadAll(Content::Get());
  bool isFine = true;
  for (auto& [group, windows] : FindWindowSamples()) {
    for (auto& window : windows) {
      for (auto& fault : FindMisplacedTexts(window)) {
        isFine = false;
        std::puts(fault.c_str());
      }
    }
  }
  return isFine;
}

bool DrawSheets(const std::string& folder, const std::string& background, Languages language) {
  fs::create_directories(folder);
  bool isFine = true;
  Studio studio(2 * kWidth, 2 * kHeight, background);
  studio.language = language;
  for (auto& [group, windows] : FindWindowSamples()) {
    std::vector<Image> large, small;
    for (auto& window : windows) {
      auto picture = studio.Draw(window);
      isFine &= !picture.IsEmpty();
      auto& pictures = IsSmall(fs::path(window.address).stem().string()) ? small : large;
      if (!picture.IsEmpty()) pictures.push_back(std::move(picture));
    }
    auto name = fmt::format("{}/{}.png", folder, group);
    isFine &= MakeSheet(large, small).SavePng(name);
  }
  return isFine;
}

}  // namespace

int main(int count, char** words) {
  std::vector<std::string> arguments(words + 1, words + count);
  auto take = [&](const char* option) {
    auto found = std::ranges::find(arguments, option);
    if (found == arguments.end() || found + 1 == arguments.end()) return std::string();
    std::string value = found[1];
    arguments.erase(found, found + 2);
    return value;
  };
  auto changes = take("--show"), background = take("--behind"), size = take("--size");
  auto named = take("--language");
  auto language = FindEnumerator(EnumeratorList<Languages>(), named.empty() ? "English" : named);
  bool isUnknown = !arguments.empty() && arguments[0].starts_with("--") && arguments[0] != "--classes" &&
                   arguments[0] != "--faults";
  if (!language || arguments.empty() || arguments.size() > 2 || isUnknown) {
    std::fputs(kUse, stderr);
    return 2;
  }
  Run run;
  if (arguments[0] == "--classes") {
    ListMissingClasses();
    return 0;
  }
  if (arguments[0] == "--faults") return TellFaults() ? 0 : 1;
  if (arguments.size() == 1) return DrawSheets(arguments[0], background, Languages(*language)) ? 0 : 1;
  int width = 540, height = 960;
  std::sscanf(size.c_str(), "%dx%d", &width, &height);
  Studio studio(width, height, background);
  studio.language = Languages(*language);
  auto picture = studio.Draw({arguments[0], changes});
  return !picture.IsEmpty() && picture.SavePng(arguments[1]) ? 0 : 1;
}
