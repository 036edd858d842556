#include "packing/ModelPictures.h"

#include <cctype>
#include <sstream>
#include <utility>

#include <nlohmann/json.hpp>

#include "engine/render/RenderTexture.h"
#include "packing/Halves.h"

using nlohmann::json;

namespace {

constexpr float kPitch = 20, kFieldOfView = 20, kMargin = 1.04f;

// What the renderer multiplied by alpha is divided by it again.
void Divide(Image& image) {
  for (size_t i = 0; i < image.pixels.size(); i += 4) {
    auto* pixel = &image.pixels[i];
    int alpha = pixel[3];
    for (int channel = 0; alpha > 0 && channel < 3; ++channel) {
      pixel[channel] = uint8_t(std::min(255, (pixel[channel] * 255 + alpha / 2) / alpha));
    }
  }
}

}  // namespace

ModelPicture ModelPicture::Parse(const std::string& text) {
  ModelPicture picture;
  std::istringstream words(text);
  words >> picture.thing.model;
  for (std::string word; words >> word;) {
    auto name = word.substr(0, word.find('=')), value = word.substr(word.find('=') + 1);
    if (name == "pose") {
      picture.thing.pose = value;
    } else if (name == "turn") {
      picture.turn = std::stof(value);
    } else if (name == "view") {
      std::sscanf(value.c_str(), "%f,%f,%f", &picture.middle.x, &picture.middle.y, &picture.length);
    } else if (word == "onMap") {
      picture.isOnMap = true;
    } else {
      picture.thing.slots[name] = value;
    }
  }
  return picture;
}

struct ModelPictures::Descriptions {
  json models = json::object();
  std::string common;  // colours, light and poses

  // Adds what the model is built from. All its words that name a model count, slots and their fillings too.
  void Collect(const std::string& name, std::map<std::string, std::string>& texts) const {
    if (!models.contains(name) || texts.contains(name)) return;
    auto& model = models[name];
    texts[name] = model.dump();
    for (auto& [path, value] : model.flatten().items()) {
      if (value.is_string()) Collect(value, texts);
    }
  }
};

ModelPictures::ModelPictures(const std::map<std::string, std::string>& sources)
    : descriptions(std::make_unique<Descriptions>()) {
  for (auto& [file, text] : sources) {
    if (!file.starts_with("models/") || !library.Load(text, file)) continue;
    auto data = json::parse(text);
    descriptions->models.update(data.value("models", json::object()));
    data.erase("models");
    descriptions->common += data.dump();
  }
}

ModelPictures::~ModelPictures() = default;

bool ModelPictures::Knows(const std::string& model) const {
  return library.Knows(model.substr(0, model.find(".crowd")));
}

std::string ModelPictures::TextsBehind(const std::string& text) const {
  std::map<std::string, std::string> texts;
  std::string word;
  for (char letter : text + " ") {
    if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '-') {
      word += letter;
    } else {
      descriptions->Collect(std::exchange(word, ""), texts);
    }
  }
  std::string all = descriptions->common;
  for (auto& [name, description] : texts) all += description;
  return all;
}

Image ModelPictures::Draw(const ModelPicture& picture, int pixels) {
  auto thing = picture.thing.Make(library);
  thing.place = Transform::Of({}, Quaternion::About({0, 1, 0}, picture.turn));
  Vector3 middle = Vector3{picture.middle.x, picture.middle.y, 0} * library.Scale();
  float length = picture.length * library.Scale();
  if (length == 0) {
    auto bounds = thing.WorldBounds();
    middle = bounds.Centre();
    length = bounds.Size().Length();
  }
  WorldView view;
  float distance = length * kMargin / 2 / std::tan(kFieldOfView / 2 * kDegrees);
  view.camera = Camera::LookingAt(middle, picture.isOnMap ? kMapPitch : kPitch, 0, distance);
  view.camera.screen = Vector2{2, 2} * float(pixels);
  view.light = library.UsualLight();
  if (picture.isOnMap) {
    view.camera.height = length;
  } else {
    view.camera.fieldOfView = kFieldOfView;
    view.light.toSun = Vector3{-.3f, .75f, .8f}.Normalized();  // faces are seen, and lit, from the front
  }
  return Halved(Render({thing}, view, 1));
}

Image ModelPictures::Render(const std::vector<ModelInstance>& things, WorldView view, int samples) {
  if (!device) device = GraphicsDevice::Open({.width = 16, .height = 16, .offscreen = true, .samples = 0});
  if (!device) return {};
  if (!renderer) renderer = std::make_unique<WorldRenderer>();
  RenderTexture target(int(view.camera.screen.x), int(view.camera.screen.y), samples);
  view.target = &target;
  renderer->Begin();
  for (auto& thing : things) renderer->Draw(thing);
  renderer->Render(view);
  Image image = target.ReadPixels();
  Divide(image);
  return image;
}
