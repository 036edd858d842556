#include "engine/render/ModelBuilder.h"

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/render/ModelJson.h"
#include "engine/render/ShapeBuilder.h"

using nlohmann::json;

namespace {

constexpr const char* kKeys[] = {"box",    "ball",   "capsule", "cyl",    "lathe", "model", "parts", "name",
                                 "at",     "turn",   "stretch", "round",  "steps", "sides", "arc",   "curve",
                                 "smooth", "colour", "glow",    "shadow", "slots", "tint"};

// The slots that are known inside a model that is used as a part of another.
struct Scope {
  const Scope* outer;
  const ModelSlots* given;  // in the outer scope's words
  const ModelSlots* declared;
};

struct Filling {
  std::string text;    // what was found last, or the innermost default
  const Scope* scope;  // in whose words; null: nothing is given, the slot stays open
};

struct Paint {
  int slot = 0;  // as in MeshVertex
  Vector3 colour;
  float glow = 0;
  bool castsShadow = true;
};

struct PartDraft : MeshDraft {
  std::vector<uint8_t> usedSlots;  // of the model
};

class Builder {
 public:
  Builder(const ModelSources& sources, std::string_view name, const ModelSlots& fillings)
      : sources(sources), fillings(fillings), variant(name.substr(std::min(name.find('.'), name.size()))) {
    model->name = name;
    model->scale = sources.scale;
    model->slots.push_back({"tint", Colour{}});
    AddJoint("", -1, {}, {});
  }

  std::shared_ptr<const Model> Build() {
    std::string name = model->name.substr(0, model->name.size() - variant.size());
    AddModel(name, fillings, nullptr, 0, {});
    if (const ModelData* data = FindData(name)) AddPoses(data->poses);
    for (size_t i = 0; i < meshes.size(); ++i) {
      ModelPart& part = model->parts[i];
      std::copy(meshes[i].usedSlots.begin(), meshes[i].usedSlots.end(), part.slots.begin());
      if (meshes[i].vertices.empty()) continue;
      part.mesh = meshes[i].Finish();
    }
    ModelInstance resting(model);
    for (size_t i = 0; i < meshes.size(); ++i) {
      Transform place = resting.PlaceOf(int(i));
      for (auto& vertex : meshes[i].vertices) model->bounds.Add(place * vertex.position);
    }
    return model;
  }

 private:
  template <class... A>
  void Complain(fmt::format_string<A...> form, A&&... values) const {
    Log::Error("model {}: {}", model->name, fmt::format(form, std::forward<A>(values)...));
  }

  size_t AddJoint(const std::string& name, int parent, const Transform& frame, const PartPlace& place) {
    model->parts.push_back({name, parent, frame, nullptr, {}});
    model->rest.push_back(place);
    meshes.emplace_back();
    return meshes.size() - 1;
  }

  void AddModel(const std::string& name, const ModelSlots& given, const Scope* outer, size_t joint,
                const Transform& place) {
    const ModelData* data = FindData(name);
    if (!data) return Complain("there is no model \"{}\"", name);
    if (depth > 20) return Complain("\"{}\" contains itself", name);
    ++depth;
    AddParts(data->parts, {outer, &given, &data->slots}, joint, place);
    --depth;
  }

  const ModelData* FindData(const std::string& name) const {
    auto found = sources.models.find(name + variant);
    if (found == sources.models.end()) found = sources.models.find(name);
    return found == sources.models.end() ? nullptr : &found->second;
  }

  void AddParts(const json& parts, const Scope& scope, size_t joint, const Transform& place) {
    for (auto& part : parts) {
      try {
        AddPart(part, scope, joint, place);
      } catch (const json::exception& mistake) {
        Complain("{} in {}", mistake.what(), part.dump());
      }
    }
  }

  PartPlace ReadPlace(const json& data, PartPlace place = {}) const {
    if (data.contains("at")) place.at = ReadVector(data["at"]) * sources.scale;
    if (data.contains("turn")) place.turn = Quaternion::Euler(ReadVector(data["turn"]));
    if (data.contains("stretch")) place.scale = ReadVector(data["stretch"]);
    return place;
  }

  void AddPart(const json& data, const Scope& scope, size_t joint, Transform frame) {
    for (auto& [key, value] : data.items())
      if (!Contains(kKeys, key)) Complain("unknown \"{}\"", key);
    PartPlace place = ReadPlace(data);
    if (data.contains("name")) {
      joint = AddJoint(data["name"], int(joint), frame, place);
      frame = {};
    } else {
      frame = frame * Transform::Of(place.at, place.turn, place.scale);
    }
    if (data.contains("parts")) AddParts(data["parts"], scope, joint, frame);
    if (data.contains("model")) {
      ModelSlots given;
      if (data.contains("slots")) given = data["slots"].get<ModelSlots>();
      if (data.contains("tint")) given["tint"] = data["tint"];
      std::string name = FindModel(data["model"], scope);
      if (name != "none") AddModel(name, given, &scope, joint, frame);
    }
    Shape shape = ReadShape(data);
    if (!shape.indices.empty()) AddShape(shape, FindPaint(data, scope, joint), joint, frame);
  }

  Shape ReadShape(const json& data) const {
    float k = sources.scale;
    auto number = [&](const char* key, size_t i) { return data[key].at(i).get<float>() * k; };
    auto turning = [&](float radius) {
      Turning turning{radius < .05f * k ? 6 : radius < .12f * k ? 8 : 14};
      turning.sides = data.value("sides", turning.sides);
      if (data.contains("arc")) turning.from = data["arc"].at(0), turning.to = data["arc"].at(1);
      return turning;
    };
    if (data.contains("box")) {
      float round = data.value("round", .05f);
      return BuildBox(ReadVector(data["box"]) * k, round * k, data.value("steps", round >= .1f ? 2 : 1));
    }
    if (data.contains("ball")) {
      float radius = data["ball"].get<float>() * k;
      return BuildBall(radius, turning(radius));
    }
    if (data.contains("capsule")) {
      float radius = number("capsule", 0);
      return BuildCapsule(radius, number("capsule", 1), turning(radius));
    }
    if (data.contains("cyl")) {
      float radius = number("cyl", 0);
      return BuildCylinder(radius, number("cyl", 1), data.value("round", .02f) * k, turning(radius));
    }
    if (!data.contains("lathe")) return {};
    std::vector<Vector2> outline;
    float widest = 0;
    for (auto& point : data["lathe"]) {
      outline.push_back(Vector2{point.at(0).get<float>(), point.at(1).get<float>()} * k);
      widest = std::max(widest, outline.back().x);
    }
    if (data.contains("curve")) outline = CurveThrough(outline, std::max(1, data["curve"].get<int>()));
    return BuildLathe(outline, data.value("smooth", false), turning(widest));
  }

  Filling FindFilling(const std::string& slot, const Scope* scope) const {
    Filling filling{"", nullptr};
    for (; scope; scope = scope->outer) {
      if (auto given = scope->given->find(slot); given != scope->given->end())
        return {given->second, scope->outer};
      auto usual = scope->declared->find(slot);
      if (usual != scope->declared->end()) filling.text = usual->second;
    }
    return filling;
  }

  std::string FindModel(const std::string& text, const Scope& scope) const {
    if (!text.starts_with('@')) return text;
    Filling filling = FindFilling(text.substr(1), &scope);
    if (filling.scope) return FindModel(filling.text, *filling.scope);
    if (filling.text.empty()) Complain("nothing fills {}", text);
    return filling.text.empty() ? "none" : filling.text;
  }

  // A name, "#rrggbb", "tint" or "@slot", each perhaps with a factor: "@hair*0.9".
  void FindColour(const std::string& text, const Scope* scope, size_t joint, Paint& paint) {
    size_t star = std::min(text.find('*'), text.size());
    float factor = star < text.size() ? std::stof(text.substr(star + 1)) : 1;
    std::string name = text.substr(0, star);
    if (name != "tint" && !name.starts_with('@')) {
      Colour colour = sources.FindColour(name, model->name);
      paint.colour = Vector3{colour.r, colour.g, colour.b} * factor;
      return;
    }
    if (name[0] == '@') name.erase(0, 1);
    Filling filling = FindFilling(name, scope);
    if (filling.scope) {
      FindColour(filling.text, filling.scope, joint, paint);
    } else {
      paint.slot = MeshSlot(joint, name, filling.text);
      paint.colour = {1, 1, 1};
    }
    paint.colour = paint.colour * factor;
  }

  int MeshSlot(size_t joint, const std::string& name, const std::string& usual) {
    auto& known = model->slots;
    auto slot = std::find_if(known.begin(), known.end(), [&](auto& one) { return one.name == name; });
    if (slot == known.end()) {
      Colour colour = usual.empty() ? Colour{} : sources.FindColour(usual, model->name);
      slot = known.insert(known.end(), {name, colour});
    }
    auto& used = meshes[joint].usedSlots;
    auto number = uint8_t(slot - known.begin());
    auto found = std::find(used.begin(), used.end(), number);
    if (found == used.end() && used.size() == Mesh::kSlots) {
      Complain("more than {} coloured slots in one moving part", Mesh::kSlots);
      return 1;
    }
    if (found == used.end()) found = used.insert(used.end(), number);
    return int(found - used.begin()) + 1;
  }

  Paint FindPaint(const json& data, const Scope& scope, size_t joint) {
    Paint paint;
    FindColour(data.value("colour", "tint"), &scope, joint, paint);
    paint.glow = data.value("glow", 0.f);
    paint.castsShadow = data.value("shadow", true);
    return paint;
  }

  void AddShape(const Shape& shape, const Paint& paint, size_t joint, const Transform& place) {
    PartDraft& mesh = meshes[joint];
    MeshVertex vertex{};
    float unit = paint.slot ? 128 : 255;
    auto byte = [](float value) { return uint8_t(std::lround(std::clamp(value, 0.f, 255.f))); };
    vertex.slot = int16_t(paint.slot);
    vertex.colour = {byte(paint.colour.x * unit), byte(paint.colour.y * unit), byte(paint.colour.z * unit)};
    vertex.glow = byte(paint.glow * 255);
    auto first = uint32_t(mesh.vertices.size());
    for (auto& [position, normal] : shape.vertices) {
      vertex.position = place * position;
      vertex.normal = PackNormal(place.Normal(normal));
      mesh.vertices.push_back(vertex);
    }
    for (int index : shape.indices)
      (paint.castsShadow ? mesh.casting : mesh.others).push_back(first + uint32_t(index));
  }

  void AddPoses(const std::string& setName) {
    if (setName.empty()) return;
    auto set = sources.poseSets.find(setName);
    if (set == sources.poseSets.end()) return Complain("there are no poses \"{}\"", setName);
    for (auto& [poseName, parts] : set->second.items()) {
      Pose& pose = model->poses.emplace_back(Pose{poseName, {}});
      for (auto& [partName, data] : parts.items()) {
        int part = model->FindPart(partName);
        if (part < 0) {
          Complain("pose {} moves an unknown part \"{}\"", poseName, partName);
        } else {
          pose.parts.emplace_back(part, ReadPlace(data, model->rest[size_t(part)]));
        }
      }
    }
  }

  const ModelSources& sources;
  const ModelSlots& fillings;
  std::string variant;  // ".crowd" or nothing
  std::shared_ptr<Model> model = std::make_shared<Model>();
  std::vector<PartDraft> meshes;  // one for each part of the model
  int depth = 0;
};

}  // namespace

std::shared_ptr<const Model> BuildModel(const ModelSources& sources, std::string_view name,
                                        const ModelSlots& fillings) {
  return Builder(sources, name, fillings).Build();
}
