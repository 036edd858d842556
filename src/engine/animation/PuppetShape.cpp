#include "engine/animation/PuppetShape.h"

#include "engine/content/ContentFile.h"

namespace {

class ShapeReader {
 public:
  ShapeReader(PuppetShape& shape, LinesFile& file) : shape(shape), file(file) {}

  // "part head cat-head at=0,-230 joint=140,200", with the parts that hang on it below.
  void AddPart(const Line& line, int parent) {
    if (line.kind != "part" || line.words.size() != 2) {
      return file.Complain("a part has a name and a picture, as in part head cat-head", line.row);
    }
    PuppetShape::Part part{
        .name = line.words[0], .sprite = line.words[1], .parent = parent, .at = {}, .joint = {}};
    for (auto& value : line.values) {
      if (value.name == "at") {
        part.at = ReadPoint(value.value, value.row);
      } else if (value.name == "joint") {
        part.joint = ReadPoint(value.value, value.row);
      } else if (value.name == "alpha") {
        part.alpha = ReadNumbers(value.value).value_or(std::vector{1.f})[0];
      } else if (value.name == "behind") {
        part.isBehind = value.value == "yes";
      } else {
        file.Complain(
            "no attribute '" + value.name + "'" + DidYouMean(value.name, {"at", "joint", "alpha", "behind"}),
            value.row);
      }
    }
    int index = int(shape.parts.size());
    shape.parts.push_back(std::move(part));
    for (auto& child : line.children) AddPart(child, index);
  }

  Vector2 ReadPoint(const std::string& text, int row) {
    auto numbers = ReadNumbers(text);
    if (numbers && numbers->size() == 2) return {(*numbers)[0], (*numbers)[1]};
    file.Complain("'" + text + "' is no point, as in 30,40", row);
    return {};
  }

 private:
  PuppetShape& shape;
  LinesFile& file;
};

}  // namespace

std::shared_ptr<const PuppetShape> PuppetShape::Parse(const std::string& fileName, std::string_view text) {
  auto shape = std::make_shared<PuppetShape>();
  auto file = LinesFile::Parse(fileName, text);
  ShapeReader reader(*shape, file);
  std::vector<Line> others;
  for (auto& line : file.lines) {
    if (line.kind == "part") {
      reader.AddPart(line, -1);
    } else if (line.kind == "size") {
      shape->size = reader.ReadPoint(line.words.empty() ? "" : line.words[0], line.row);
    } else {
      others.push_back(line);
    }
  }
  file.lines = std::move(others);
  shape->plan = AnimatorPlan::Make(std::move(file));
  return shape;
}

std::shared_ptr<const PuppetShape> PuppetShape::Read(const ContentFile& file) {
  return Parse(std::string(file.name), file.bytes);
}
