#include "engine/animation/AnimatorPlan.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/content/ContentFile.h"

namespace {

constexpr float kShortest = .001f;  // so that a clip that follows itself ends within a frame

size_t NumberOf(std::vector<std::string>& names, std::string_view name) {
  auto found = std::ranges::find(names, name);
  if (found == names.end()) found = names.insert(found, std::string(name));
  return size_t(found - names.begin());
}

std::optional<float> ReadNumber(std::string_view text) {
  auto number = ParseNumber(text);
  return number ? std::optional(float(*number)) : std::nullopt;
}

// Reads one line's values into a clip and a state. What is wrong is told to the file and left out.
class StateReader {
 public:
  StateReader(AnimatorPlan& plan, LinesFile& file) : plan(plan), file(file) {}

  void ReadValue(const Line::Value& value, AnimatorState& state) {
    auto& [name, text, row] = value;
    if (name == "then") {
      state.then = text;
    } else if (name == "pace") {
      ReadPace(value, state);
    } else if (name == "when") {
      for (auto& condition : Split(text, ',')) ReadCondition(condition, row, state);
    } else {
      ReadClipValue(value, "", state.clip);
    }
  }

  // What the curves need to know.
  void ReadManner(const Line& line, Clip& clip) {
    if (auto* loop = line.Find("loop")) {
      clip.beginsAnywhere = *loop == "anywhere";
      clip.loops = *loop == "yes" || clip.beginsAnywhere;
    }
    auto* at = line.Find("at");
    moments = at ? Split(*at, ',') : std::vector<std::string>();
    easeOfTwoKeys = clip.loops ? Ease::Linear : Ease::OutQuad;
    auto* ease = line.Find("ease");
    if (!ease) return;
    auto read = Curve::Parse(*ease);
    if (!read) return file.Complain("there is no ease '" + *ease + "'", line.row);
    easeOfTwoKeys = *read;
  }

  // `part` stands before the names of properties, as in "head.turnX".
  void ReadClipValue(const Line::Value& value, const std::string& part, Clip& clip) {
    auto& [name, text, row] = value;
    if (name == "loop" || name == "ease" || name == "at") {
      return;  // read before
    } else if (name == "time") {
      auto time = ReadNumber(text);
      if (!time) file.Complain("'" + text + "' is no time in milliseconds", row);
      clip.seconds = std::max(kShortest, time.value_or(0) / 1000);
    } else if (name == "start" || name == "end") {
      clip.AddMoment(name == "end", text);
    } else if (name == "call") {
      for (auto& moment : Split(text, ',')) ReadMoment(moment, row, clip);
    } else {
      ReadTrack(value, part, clip);
    }
  }

 private:
  void ReadTrack(const Line::Value& value, const std::string& part, Clip& clip) {
    auto& [name, text, row] = value;
    auto curve = Curve::Parse(WithMoments(text), easeOfTwoKeys);
    if (!curve) return file.Complain("'" + text + "' is no list of keys", row);
    if (name == "up") {  // in windows, where y grows downwards
      clip.SetTrack(part + "y", curve->Times(-1));
    } else {
      clip.SetTrack(part + name, *curve);
    }
  }

  // "0,1.2,1" at 0,.3,1 becomes "0:0,.3:1.2,1:1".
  std::string WithMoments(const std::string& text) const {
    auto values = Split(text, ',');
    if (values.size() != moments.size() || text.contains(':')) return text;
    std::string timed;
    for (size_t i = 0; i < values.size(); ++i) timed += (i ? "," : "") + moments[i] + ":" + values[i];
    return timed;
  }

  // ".4:Burst"
  void ReadMoment(const std::string& text, int row, Clip& clip) {
    size_t colon = std::min(text.find(':'), text.size());
    auto at = ReadNumber(text.substr(0, colon));
    if (!at || colon == text.size()) return file.Complain("'" + text + "' is no moment, as in .5:Burst", row);
    clip.AddMoment(*at, text.substr(colon + 1));
  }

  // "Speed/4.2"
  void ReadPace(const Line::Value& value, AnimatorState& state) {
    size_t slash = std::min(value.value.find('/'), value.value.size());
    state.pace = int(NumberOf(plan.parameters, value.value.substr(0, slash)));
    if (slash == value.value.size()) return;
    auto usual = ReadNumber(value.value.substr(slash + 1));
    if (!usual || *usual <= 0)
      return file.Complain("'" + value.value + "' is no pace, as in Speed/4", value.row);
    state.usualPace = *usual;
  }

  // "Speed>.1", "Kind=2", "Tray" or "!Tray"
  void ReadCondition(std::string text, int row, AnimatorState& state) {
    char comparison = '>';
    float value = 0;
    if (size_t sign = text.find_first_of("<=>"); sign != text.npos) {
      auto number = ReadNumber(text.substr(sign + 1));
      if (!number) return file.Complain("'" + text + "' is no condition, as in Speed>.1", row);
      comparison = text[sign];
      value = *number;
      text.resize(sign);
    } else if (text.starts_with('!')) {
      comparison = '=';
      text.erase(0, 1);
    }
    state.conditions.push_back({NumberOf(plan.parameters, text), comparison, value});
  }

  AnimatorPlan& plan;
  LinesFile& file;
  Curve easeOfTwoKeys;
  std::vector<std::string> moments;  // of keys that don't have their own
};

}  // namespace

void AnimatorPlan::Add(const Line& line, const Clips& clips, LinesFile& file) {
  AnimatorState state;
  state.isAutomatic = line.kind == "play";
  size_t nameOfClip = state.isAutomatic ? 0 : 1;
  if (line.words.empty()) return file.Complain(line.kind + " needs a name", line.row);
  state.name = state.clip.name = line.words[0];
  if (state.name.starts_with('+') || state.name.starts_with('!')) NumberOf(parameters, state.name.substr(1));
  if (line.words.size() > nameOfClip) {
    auto& wanted = line.words[nameOfClip];
    auto clip = clips.find(wanted);
    if (clip == clips.end()) {
      std::vector<std::string> names;
      for (auto& [name, known] : clips) names.push_back(name);
      return file.Complain("nothing moves like '" + wanted + "'" + DidYouMean(wanted, names), line.row);
    }
    state.clip = clip->second;
  }
  StateReader reader(*this, file);
  reader.ReadManner(line, state.clip);
  for (auto& value : line.values) reader.ReadValue(value, state);
  AddState(std::move(state));
}

void AnimatorPlan::AddClip(const Line& line, Clips& clips, LinesFile& file) {
  if (line.words.size() != 1) return file.Complain("a clip has one name", line.row);
  StateReader reader(*this, file);
  Clip clip;
  clip.name = line.words[0];
  reader.ReadManner(line, clip);
  for (auto& value : line.values) reader.ReadClipValue(value, "", clip);
  for (auto& part : line.children) {
    for (auto& value : part.values) reader.ReadClipValue(value, part.kind + ".", clip);
  }
  clips[clip.name] = std::move(clip);
}

// "look head up=28 side=35"
void AnimatorPlan::AddLook(const Line& line, LinesFile& file) {
  auto* up = line.Find("up");
  auto* side = line.Find("side");
  auto mostUp = ReadNumber(up ? *up : ""), mostAside = ReadNumber(side ? *side : "");
  if (line.words.size() != 1 || !mostUp || !mostAside) {
    return file.Complain("look needs a part and degrees, as in look head up=28 side=35", line.row);
  }
  looks.push_back({line.words[0], *mostUp, *mostAside});
}

std::shared_ptr<const AnimatorPlan> AnimatorPlan::Read(const ContentFile& file) {
  return Parse(std::string(file.name), file.bytes);
}

std::shared_ptr<const AnimatorPlan> AnimatorPlan::Parse(const std::string& fileName, std::string_view text) {
  return Make(LinesFile::Parse(fileName, text));
}

std::shared_ptr<const AnimatorPlan> AnimatorPlan::Make(LinesFile file) {
  auto plan = std::make_shared<AnimatorPlan>();
  Clips clips;
  plan->layers.clear();
  for (auto& line : file.lines) {
    if (line.kind == "clip") {
      plan->AddClip(line, clips, file);
    } else if (line.kind == "blend" && line.words.size() == 1) {
      plan->blendSeconds = ReadNumber(line.words[0]).value_or(0) / 1000;
    } else if (line.kind == "look") {
      plan->AddLook(line, file);
    } else if (line.kind == "hide") {
      plan->hidden = line.words;
    } else if (line.kind == "layer" && plan->layers.size() < kMostLayers) {
      plan->layers.emplace_back();
      for (auto& state : line.children) plan->Add(state, clips, file);
    } else {
      file.Complain("'" + line.kind + "' is out of place here", line.row);
    }
  }
  if (plan->layers.empty()) {
    plan->layers.emplace_back();
    for (auto& [name, clip] : clips) plan->AddState({.name = name, .clip = clip});
  }
  for (auto& problem : file.problems) Log::Error("{}", problem);
  return plan;
}

const AnimatorState* AnimatorPlan::FindState(std::string_view name) const {
  for (auto& layer : layers) {
    for (auto& state : layer) {
      if (state.name == name) return &state;
    }
  }
  return nullptr;
}

void AnimatorPlan::AddState(AnimatorState state) {
  for (auto& track : state.clip.tracks) NumberOf(properties, track.property);
  layers.back().push_back(std::move(state));
  for (auto& layer : layers) {
    for (auto& known : layer) {
      known.tracks.assign(properties.size(), -1);
      auto& tracks = known.clip.tracks;
      for (size_t i = 0; i < tracks.size(); ++i)
        known.tracks[NumberOf(properties, tracks[i].property)] = int(i);
    }
  }
}
