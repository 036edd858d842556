#include "packing/synthesis/RecipePlayer.h"

#include <stdexcept>

#include "packing/synthesis/Layers.h"

namespace {

// Already says its file and line.
struct PlacedError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

template <class T>
const T& Find(const std::map<std::string, T>& all, const std::string& name, const char* kind) {
  const auto found = all.find(name);
  if (found == all.end()) throw std::runtime_error(std::string("unknown ") + kind + " " + name);
  return found->second;
}

}  // namespace

void RecipePlayer::Play(const Recipe& recipe, const Placement& at, int depth) {
  if (depth > 5) throw std::runtime_error("pieces nested too deep: " + recipe.name);
  for (const RecipeLine& line : recipe.lines) {
    try {
      PlayLine(line, at, depth);
    } catch (const PlacedError&) {
      throw;
    } catch (const std::exception& error) {
      throw PlacedError(line.place + ": " + error.what());
    }
  }
}

void RecipePlayer::PlayLine(const RecipeLine& line, const Placement& at, int depth) {
  RecipeOptions options(line, canvas.random);
  if (line.command == "tone")
    AddTone(options, at, canvas);
  else if (line.command == "noise")
    AddNoise(options, at, canvas);
  else if (line.command == "bed")
    AddBed(options, at, canvas);
  else if (line.command == "voice")
    AddVoice(options, at, canvas);
  else if (line.command == "arp")
    AddArpeggio(line, options, at);
  else if (line.command == "copy" || line.command == "scatter")
    AddPieces(line, options, at, depth);
  else
    AddNotes(line, options, at);
  options.CheckAllRead();
}

void RecipePlayer::StrikeByHand(const Instrument& instrument, Stroke stroke) {
  if (lateness > 0) {
    stroke.volume *= canvas.random.Between(0.82, 1.08);
    stroke.start += canvas.random.Between(0, lateness);
  }
  ::Play(instrument, stroke, canvas);
}

// INSTRUMENT C5 E5:2 -:1 F3+C4: notes one after another, their lengths in steps of 'step' seconds, else
// beats. strum= spreads a chord, rise= makes each note louder than the last, damp= makes them shorter.
void RecipePlayer::AddNotes(const RecipeLine& line, RecipeOptions& options, const Placement& at) {
  const Instrument& instrument = Find(book.instruments, line.command, "command or instrument");
  const double step = options.Number("step", beat);
  const double volume = options.Number("v", 0.5) * at.gain;
  const double pan = std::clamp(options.Number("pan", 0) + at.pan, -1.0, 1.0);
  const double damp = options.Number("damp", 1), rise = options.Number("rise", 1);
  const double strum = options.Number("strum", 0);
  double t = options.Number("at", 0) * beat + options.Number("t", 0), loudness = 1;
  for (const std::string& word : line.words) {
    const auto parts = Split(word, ':');
    const double length = parts.size() > 1 ? ParseNumber(parts[1]) : 1;
    double start = at.start + t;
    for (const std::string& note : Split(parts[0], '+')) {
      if (note != "-")
        StrikeByHand(instrument,
                     {start, ParseNumber(note) * at.pitch, length * step, volume * loudness, pan, damp});
      start += strum;
    }
    t += length * step;
    loudness *= rise;
  }
}

// arp inst=guitar pattern=1-3-4-3- F Dm: each digit picks one of the chord's notes, each character lasts half
// a beat. Several patterns, with commas between them, take turns.
void RecipePlayer::AddArpeggio(const RecipeLine& line, RecipeOptions& options, const Placement& at) {
  const Instrument& instrument = Find(book.instruments, options.Text("inst", "guitar"), "instrument");
  const auto patterns = Split(options.Text("pattern", "1"), ',');
  const double volume = options.Number("v", 0.4) * at.gain, pan = options.Number("pan", 0);
  const double hold = options.Number("hold", 3), step = options.Number("step", 0.5);
  double t = options.Number("at", 0);
  for (size_t bar = 0; bar < line.words.size(); bar++) {
    const auto& chord = Find(book.chords, line.words[bar], "chord");
    for (char c : patterns[bar % patterns.size()]) {
      if (c != '-')
        StrikeByHand(instrument, {at.start + t * beat, chord.at(size_t(c - '1')), hold * beat, volume, pan});
      t += step;
    }
  }
}

// copy PIECE t= v= pitch= pan=: a piece placed once.
// scatter PIECE PIECE... every=2 v=.1~.3: pieces drawn at random over the whole loop, or over d seconds.
void RecipePlayer::AddPieces(const RecipeLine& line, RecipeOptions& options, const Placement& at, int depth) {
  const bool isScattered = line.command == "scatter";
  const double every = isScattered ? options.Number("every", 1) : 1;
  const double span = isScattered ? options.Number("d", canvas.loopSeconds) : 0;
  const double from = options.Number("t", 0);
  const int count = std::max(1, int(std::lround(span / every)));
  if (line.words.empty()) throw std::runtime_error(line.command + " needs a piece");
  for (int i = 0; i < count; i++) {  // one in each stretch of time: never a heap, never a long hole
    const double t = at.start + from + (i + canvas.random.Unit()) * span / count;
    const std::string& name = line.words[size_t(canvas.random.Unit() * double(line.words.size()))];
    const Placement place{t, at.gain * options.Number("v", 1), at.pan + options.Number("pan", 0),
                          at.pitch * options.Number("pitch", 1)};
    Play(Find(book.pieces, name, "piece"), place, depth + 1);
  }
}
