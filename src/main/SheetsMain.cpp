// Draws the windows as their templates describe them, samples included, without the game behind them.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include <fmt/format.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/Stage.h"
#include "engine/render/WorldRenderer.h"
#include "engine/render/canvas/CanvasRenderer.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Shade.h"
#include "engine/ui/Templates.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kUse =
    "sheets FOLDER             a picture for each group of windows, in all the states of states.txt\n"
    "sheets --classes          the classes that templates name and no code defines yet\n"
    "sheets WINDOW OUT.png     one window\n"
    "  --show content,-form    shows and hides elements of this window\n"
    "  --size 768x1024         of this window's screen\n"
    "  --behind LEVEL.png      what the windows stand before\n";
constexpr int kWidth = 230, kHeight = 409, kSmallHeight = 106, kGap = 10, kAcross = 8;  // on a sheet
constexpr uint8_t kPaper[] = {246, 234, 214, 255};

class Studio {
 public:
  Studio(int width, int height, const std::string& background)
      : device(GraphicsDevice::Open({.width = width, .height = height, .offscreen = true, .samples = 0})) {
    Templates::Get().showsSamples = true;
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

  // `changes` names elements to show, or to hide: "content,-form".
  Image Draw(const std::string& window, const std::string& changes) {
    auto* element = Templates::Get().Create(window, ScreenRoot::Get());
    if (!element) return {};
    element->SetActive(true);
    std::istringstream list(changes);
    for (std::string id; std::getline(list, id, ',');) {
      bool hides = id[0] == '-';
      auto named = FindElements(*element, id.substr(hides));
      for (auto* one : named) one->SetActive(!hides);
      if (named.empty()) Log::Error("{} has no element #{}", window, id);
    }
    Loop::Frame(0.001);
    device->BeginFrame();
    Stage::Get().Draw(world, ScreenRoot::Get().Pixels());
    renderer.Draw(ScreenRoot::Get().Paint());
    auto image = device->ReadPixels();
    element->Destroy();
    return image;
  }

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

std::map<std::string, std::vector<std::string>> ReadStates() {
  std::map<std::string, std::vector<std::string>> states;
  std::ifstream file("content/templates/states.txt");
  for (std::string line; std::getline(file, line);) {
    if (line.starts_with('#')) continue;
    states[line.substr(0, line.find(' '))].push_back(line.substr(line.find(' ') + 1));
  }
  return states;
}

// Each group's files, in the order of their names.
std::map<std::string, std::vector<fs::path>> FindWindows() {
  std::map<std::string, std::vector<fs::path>> groups;
  fs::path folder = "content/templates/windows";
  for (auto& file : fs::recursive_directory_iterator(folder)) {
    if (file.path().extension() != ".ui") continue;
    groups[*file.path().lexically_relative(folder).begin()].push_back(
        file.path().lexically_relative("content"));
  }
  for (auto& [group, files] : groups) std::ranges::sort(files);
  return groups;
}

void ListMissingClasses() {
  for (auto& [group, files] : FindWindows()) {
    for (auto& file : files) Templates::Get().Check(file.string());
  }
  for (auto& name : Templates::Get().MissingClasses()) std::puts(name.c_str());
}

bool DrawSheets(const std::string& folder, const std::string& background) {
  fs::create_directories(folder);
  bool isFine = true;
  auto states = ReadStates();
  Studio studio(2 * kWidth, 2 * kHeight, background);
  for (auto& [group, files] : FindWindows()) {
    std::vector<Image> large, small;
    for (auto& file : files) {
      auto shown = states[fs::path(file).lexically_relative("templates/windows").replace_extension()];
      shown.insert(shown.begin(), "");
      for (auto& changes : shown) {
        auto picture = studio.Draw(file, changes);
        isFine &= !picture.IsEmpty();
        if (!picture.IsEmpty()) (IsSmall(file.stem().string()) ? small : large).push_back(std::move(picture));
      }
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
  if (arguments.empty() || arguments.size() > 2) {
    std::fputs(kUse, stderr);
    return 2;
  }
  Run run;
  if (arguments[0] == "--classes") {
    ListMissingClasses();
    return 0;
  }
  if (arguments.size() == 1) return DrawSheets(arguments[0], background) ? 0 : 1;
  int width = 540, height = 960;
  std::sscanf(size.c_str(), "%dx%d", &width, &height);
  auto picture = Studio(width, height, background).Draw(arguments[0], changes);
  return !picture.IsEmpty() && picture.SavePng(arguments[1]) ? 0 : 1;
}
