#include "packing/Packing.h"

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <map>
#include <set>
#include <sstream>
#include <thread>
#include <vector>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/ImageSizes.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "packing/AddressBook.h"
#include "packing/BundleWriter.h"
#include "packing/Drawings.h"
#include "packing/Halves.h"
#include "packing/MapPictures.h"
#include "packing/ModelPictures.h"
#include "packing/Svg.h"
#include "packing/Uses.h"
#include "packing/Workshop.h"
#include "packing/synthesis/Synthesiser.h"

using nlohmann::json;
namespace fs = std::filesystem;

namespace {

constexpr float kIconPixels = 192, kMostPixels = 1024;
constexpr int kModelPixels = 512;  // twice as many for what templates draw larger

using Texts = std::map<std::string, std::string>;  // files by their path in a folder

template <class F>
void ForEachFile(const std::string& folder, F use) {
  for (auto& entry : fs::recursive_directory_iterator(folder)) {
    std::string extension = entry.path().extension();
    if (entry.is_regular_file() && extension != ".md") use(entry);
  }
}

Texts ReadTexts(const std::string& folder) {
  Texts texts;
  ForEachFile(folder, [&](auto& entry) {
    texts[entry.path().lexically_relative(folder)] = ReadFile(entry.path()).value_or("");
  });
  return texts;
}

// Sizes and times of all that the result depends on.
std::string Fingerprint(const PackFolders& folders) {
  std::set<std::string> files;
  auto add = [&](const fs::directory_entry& entry) {
    files.insert(fmt::format("{} {} {}\n", entry.path().string(), entry.file_size(),
                             entry.last_write_time().time_since_epoch().count()));
  };
  ForEachFile(folders.source, add);
  ForEachFile(folders.code, add);
  add(fs::directory_entry(folders.icons + "/icons.json"));
  add(fs::directory_entry(fs::read_symlink("/proc/self/exe")));
  return Sha256Hex(fmt::format("{}", fmt::join(files, "")));
}

void InParallel(size_t count, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) {
    threads.emplace_back([&] {
      for (size_t index; (index = next++) < count;) work(index);
    });
  }
}

class Packing {
 public:
  explicit Packing(const PackFolders& folders)
      : folders(folders),
        sources(ReadTexts(folders.source)),
        code(ReadTexts(folders.code)),
        book(sources["addresses.txt"]),
        drawings(sources, folders.icons),
        workshop(folders.destination + "/made", code),
        models(sources),
        uses([this](std::string_view name) { return drawings.Has(name) || name.ends_with(".png"); }) {}

  bool Run() {
    FindUses();
    AddTexts();
    AddModels();
    AddSprites();
    AddModelPictures();
    AddMaps();
    if (!AddSounds()) return false;
    if (!AddPlaceholders() || !WriteLicence() || !Write()) return false;
    workshop.RemoveUnused();
    return true;
  }

 private:
  void FindUses() {
    std::map<std::string, std::string_view> templates;
    for (auto& [file, text] : code) uses.AddQuoted("src/" + file, text);
    for (auto& [file, text] : sources) {
      if (file.starts_with("tables/")) uses.AddQuoted(file, text);
      if (file.ends_with(".ui")) templates[fs::path(file).stem()] = text;
      if (auto drawn = Fit("sprites/*.svg", file)) uses.sprites.try_emplace(*drawn);
    }
    uses.AddTemplates(templates);
    std::vector<std::string> asked;
    for (auto& [address, users] : uses.addresses) asked.push_back(address);
    book.Expand(asked);
    for (auto& line : book.Lines()) asked.push_back(line.address);  // code may ask for names without a folder
    for (auto& address : asked) {
      for (auto& source : book.SourcesOf("sprite", address)) {
        if (drawings.Has(source)) uses.sprites.try_emplace(source);
      }
    }
  }

  // Texts are found by their path, sprites and sounds by their name, and all by what the address book says.
  void Add(PackedFile file, std::string_view kind, std::string_view source) {
    file.addresses = book.AddressesOf(kind, source);
    if (kind != "model" && kind != "picture") file.addresses.emplace_back(source);
    for (auto& address : file.addresses) {
      if (file.label.empty()) file.label = book.LabelOf(address);
      uses.addresses.erase(address);
    }
    file.bundle = file.label.empty() ? file.name.substr(0, file.name.find('/')) : file.label;
    files.push_back(std::move(file));
  }

  void AddTexts() {
    for (auto& [file, text] : sources) {
      bool isMade = file.starts_with("sprites/") || file.starts_with("sounds/") ||
                    file.starts_with("maps/") || !file.contains('/');
      if (!isMade) Add({.name = file, .bytes = text}, "file", file);
    }
  }

  // The models themselves are texts; an address refers to one and fills its slots.
  void AddModels() {
    std::set<std::string> added;
    for (auto& line : book.Lines()) {
      if (line.kind != "model" || !added.insert(line.source).second) continue;
      auto [model, slots, pose] = ModelPicture::Parse(line.source).thing;
      if (!Knows(model, line)) continue;
      json reference{{"model", model}, {"slots", slots}};
      if (!pose.empty()) reference["pose"] = pose;
      auto name = "models/" + line.address.substr(0, line.address.rfind('.')) + ".json";
      Add({.name = name, .bytes = reference.dump()}, "model", line.source);
    }
  }

  bool Knows(const std::string& model, const AddressBook::Line& line) {
    if (models.Knows(model)) return true;
    uses.addresses[line.address].insert("addresses.txt");
    return false;
  }

  void AddModelPictures() {
    auto makers = workshop.HashOf({"engine/base/Image", "packing/Halves", "packing/ModelPictures",
                                   "engine/render/Light", "engine/render/Mesh", "engine/render/Model",
                                   "engine/render/Shape", "engine/render/World"});
    std::set<std::string> added;
    for (auto& line : book.Lines()) {
      if (line.kind != "picture" || !added.insert(line.source).second) continue;
      auto picture = ModelPicture::Parse(line.source);
      if (!Knows(picture.thing.model, line)) continue;
      int length = uses.sprites[line.address] > kModelPixels ? 2 * kModelPixels : kModelPixels;
      auto pixels =
          workshop.Make(makers + line.source + models.TextsBehind(line.source) + std::to_string(length),
                        [&] { return PackWithHalves(models.Draw(picture, length)); });
      if (pixels.empty()) continue;
      json properties{{"size", {kModelPixels, kModelPixels}}};
      Add({.name = "sprites/" + line.address.substr(0, line.address.rfind('.')) + ".pixels",
           .bytes = pixels,
           .properties = properties.dump()},
          "picture", line.source);
    }
  }

  void AddMaps() {
    auto makers =
        workshop.HashOf({"engine/base/Image", "packing/Halves", "packing/MapPictures", "engine/render/Light",
                         "engine/render/Model", "engine/render/Shape", "engine/render/World"});
    auto& road = sources["maps/road.json"];
    makers += road + models.TextsBehind("slab roadDot cloud");  // what every map has
    for (auto& [file, text] : sources) {
      auto name = Fit("maps/*.json", file);
      if (!name || name == "road") continue;
      for (auto [layer, kind] :
           {std::pair("low", MapLayer::Low), {"middle", MapLayer::Middle}, {"high", MapLayer::High}}) {
        auto pixels = workshop.Make(makers + models.TextsBehind(text) + text + layer,
                                    [&] { return PackWithHalves(DrawMap(models, text, road, kind)); });
        if (pixels.empty()) continue;
        auto map = fmt::format("{} {}", *name, layer);
        json properties{{"size", {kMapSize.x, kMapSize.y}}};
        Add({.name = fmt::format("sprites/Maps/{}-{}.pixels", *name, layer),
             .bytes = pixels,
             .properties = properties.dump()},
            "map", map);
      }
    }
  }

  void AddSprites() {
    auto parts = json::parse(sources["look/tokens.json"]).at("parts");
    std::vector<std::pair<std::string, float>> sprites;
    std::ranges::copy_if(uses.sprites, std::back_inserter(sprites),
                         [&](auto& sprite) { return drawings.Has(sprite.first); });
    std::vector<PackedFile> made(sprites.size());
    auto makers = workshop.HashOf({"engine/base/Image", "packing/Drawings", "packing/Svg"});
    InParallel(sprites.size(),
               [&](size_t i) { made[i] = MakeSprite(sprites[i].first, sprites[i].second, parts, makers); });
    for (size_t i = 0; i < made.size(); ++i) Add(std::move(made[i]), "sprite", sprites[i].first);
  }

  PackedFile MakeSprite(const std::string& name, float largest, const json& parts,
                        const std::string& makers) {
    auto svg = drawings.Svg(name);
    auto size = SizeOfSvg(svg);
    if (size.x <= 0 || size.y <= 0) {
      Log::Error("sprites/{}.svg is no drawing, or has neither a width and a height nor a viewBox", name);
    }
    auto properties = parts.value(name, json::object());
    properties.erase("note");
    properties["size"] = {size.x, size.y};
    if (!drawings.IsOwn(name)) largest = std::max(largest, kIconPixels);
    if (properties.contains("slice")) largest = 0;  // its edges keep their size
    float longer = std::max(size.x, size.y);
    float scale = std::clamp(largest / longer, 1.f, std::max(1.f, kMostPixels / longer));
    auto pixels = workshop.Make(fmt::format("{} {} {}", makers, scale, svg),
                                [&] { return PackInSizes(svg, size * scale); });
    return {.name = "sprites/" + name + ".pixels", .bytes = pixels, .properties = properties.dump()};
  }

  // Each size is drawn anew, which looks sharper than a smaller copy.
  static std::string PackInSizes(const std::string& svg, Vector2 pixels) {
    std::vector<Image> sizes{DrawSvg(svg, pixels)};
    while (std::min(pixels.x, pixels.y) >= 2 * kFewestPixels) {
      pixels = pixels * .5f;
      sizes.push_back(DrawSvg(svg, pixels));
    }
    return ImageSizes::Pack(sizes);
  }

  bool AddSounds() {
    std::vector<RecipeFile> recipes;
    std::string all = workshop.HashOf({"packing/synthesis/"});
    for (auto& [file, text] : sources) {
      if (!file.starts_with("sounds/")) continue;
      recipes.push_back({file, text});
      all += text;
    }
    auto names = workshop.Make(all, [&] {
      auto sounds = MakeSoundFiles(recipes);
      if (!sounds) Log::Error("{}", sounds.error());
      std::string names;
      for (auto& sound : sounds.value_or(std::vector<SoundFile>{})) {
        Log::Info("{}", sound.report);
        workshop.Make(all + sound.name, [&] { return sound.vorbis; });
        names += sound.name + "\n";
      }
      return names;
    });
    std::istringstream lines(names);
    for (std::string name; std::getline(lines, name);) {
      Add({.name = "sounds/" + name + ".ogg", .bytes = workshop.Make(all + name, [] { return ""; })}, "sound",
          name);
    }
    return recipes.empty() || !names.empty();
  }

  // What is left in uses.addresses is made of nothing.
  bool AddPlaceholders() {
    std::string missing;
    for (auto& [address, users] : uses.addresses) {
      missing += fmt::format("{}  ({})\n", address, fmt::join(users, ", "));
      auto* placeholder =
          FindFile(address.ends_with(".png") ? "sprites/placeholder.pixels" : "models/placeholder.json");
      if (placeholder) placeholder->addresses.push_back(address);
    }
    return WriteFile(folders.destination + "/missing.txt", missing);
  }

  PackedFile* FindFile(std::string_view name) {
    auto file = std::ranges::find(files, name, &PackedFile::name);
    return file == files.end() ? nullptr : &*file;
  }

  // A label that a city or the silent download names is downloaded; all others come with the game.
  std::set<std::string> DownloadedLabels() {
    std::set<std::string> labels;
    for (auto [table, field] :
         {std::pair("CityData", "addressableLabels"), {"GameContentManagementData", "labels"}}) {
      for (auto& row : json::parse(sources[fmt::format("tables/{}.json", table)]).at("Items")) {
        for (std::string label : row.at(field)) {
          if (!Contains(files, label, &PackedFile::label))
            Log::Error("{}: no content has the label {}", table, label);
          labels.insert(label);
        }
      }
    }
    return labels;
  }

  // The icons' licence asks to be handed on with them.
  bool WriteLicence() {
    auto licence = ReadFile("/usr/share/common-licenses/Apache-2.0");
    auto about = ReadFile(folders.icons + "/info.json");
    if (!licence || !about) return true;
    auto icons = json::parse(*about);
    return WriteFile(
        folders.destination + "/ICONS-LICENCE.txt",
        fmt::format("Icons: {} by {}, {}\n\n{}", icons.value("name", ""), icons["author"].value("name", ""),
                    icons["author"].value("url", ""), *licence));
  }

  bool Write() {
    auto downloaded = DownloadedLabels();
    std::vector<const PackedFile*> builtIn, remote;
    for (auto& file : files) (downloaded.contains(file.label) ? remote : builtIn).push_back(&file);
    return WriteBundles(folders.destination, builtIn, book.Host()) &&
           WriteBundles(folders.destination + "/remote", remote);
  }

  PackFolders folders;
  Texts sources, code;
  AddressBook book;
  Drawings drawings;
  Workshop workshop;
  ModelPictures models;
  Uses uses;
  std::vector<PackedFile> files;
};

}  // namespace

bool Pack(const PackFolders& folders) {
  auto fingerprint = Fingerprint(folders);
  auto stamp = folders.destination + "/fingerprint";
  if (ReadFile(stamp) == fingerprint) return true;
  return Packing(folders).Run() && WriteFile(stamp, fingerprint);
}
