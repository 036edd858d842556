#include "packing/synthesis/Layers.h"

#include <array>
#include <stdexcept>

namespace {

struct Layer {
  double start, pan, seconds, attack, decay, release;
  SoundCurve volume;

  // Options are read in a fixed order: each "a~b" among them takes the next random number.
  Layer(RecipeOptions& options, const Placement& at) {
    seconds = options.Number("d", 0.2);
    start = at.start + options.Number("t", 0);
    pan = std::clamp(at.pan + options.Number("pan", 0), -1.0, 1.0);
    attack = options.Number("a", 0.002);
    decay = options.Number("k", 0);
    release = options.Number("r", std::min(0.02, seconds / 3));
    volume = options.Values("v", 0.5).Scaled(at.gain);
  }

  size_t Length() const { return size_t(seconds * kSampleRate); }

  double Gain(double t) const {
    const double rise = attack > 0 ? std::min(1.0, t / attack) : 1;
    const double fall = release > 0 ? std::clamp((seconds - t) / release, 0.0, 1.0) : 1;
    return rise * fall * std::exp(-decay * t) * volume.Linear(t / seconds);
  }

  void Draw(SoundCanvas& canvas, size_t i, double value) const {
    canvas.Add(size_t(start * kSampleRate) + i, value * Gain(double(i) / kSampleRate), pan);
  }
};

// A phase from 0 to 1 that follows a pitch curve with vibrato.
struct Oscillator {
  SoundCurve pitch;
  double vibrato, vibratoHertz;
  double phase = 0, step = 0;

  void Advance(double t, double progress) {
    const double hertz = pitch.Glide(progress) * (1 + vibrato * std::sin(kTurn * vibratoHertz * t));
    step = hertz / kSampleRate;
    phase = std::fmod(phase + step, 1.0);
  }

  double Sine() const { return std::sin(kTurn * phase); }

  // Rounded at the jump: a plain saw has harsh mirror tones.
  double Saw() const {
    const double value = 2 * phase - 1;
    if (phase < step) return value - (2 * (phase / step) - (phase / step) * (phase / step) - 1);
    if (phase <= 1 - step) return value;
    const double before = (phase - 1) / step;
    return value - (before * before + 2 * before + 1);
  }
};

// Single crackles in place of a steady hiss.
struct Grains {
  double perSecond, decay;
  double loudness = 0;

  double Next(RecipeRandom& random) {
    if (perSecond <= 0) return 1;
    if (random.Unit() < perSecond / kSampleRate) loudness = 0.1 + std::pow(random.Unit(), 3.0);
    const double now = loudness;
    loudness *= 1 - decay / kSampleRate;
    return now;
  }
};

// Paper and cloth: the loudness wanders from one random value to the next.
struct Flutter {
  double perSecond;
  double loudness = 0.5, goal = 0.5;

  double Next(RecipeRandom& random) {
    if (perSecond <= 0) return 1;
    if (random.Unit() < perSecond / kSampleRate) goal = 0.2 + 1.5 * std::pow(random.Unit(), 2.0);
    return loudness += (goal - loudness) * 0.01;
  }
};

// Uneven, like wind and waves, yet the same at both ends of a loop.
struct Swell {
  double depth, cycles, phase;

  double At(double round) const {
    if (depth <= 0) return 1;
    const double wave = cycles * round - phase + 0.2 * std::sin(kTurn * round);
    return std::pow(1 - depth * (0.5 + 0.5 * std::cos(kTurn * wave)), 2.0) *
           (1 - 0.3 * depth * std::sin(2 * kTurn * round));
  }
};

constexpr double kBedOverlap = 2;  // seconds

// Equal power where a bed's end is folded onto its start.
double BedFade(double t, double loopSeconds) {
  if (t < kBedOverlap) return std::sin(kTurn / 4 * t / kBedOverlap);
  if (t > loopSeconds) return std::cos(kTurn / 4 * (t - loopSeconds) / kBedOverlap);
  return 1;
}

void DrawNoise(RecipeOptions& options, const Placement& at, SoundCanvas& canvas, const Layer& layer,
               bool isBed) {
  const SoundCurve lowPass = options.Values("lp", 20000).Scaled(at.pitch);
  const SoundCurve highPass = options.Values("hp", 20).Scaled(at.pitch);
  const double resonance = options.Number("q", 0.75);
  Grains grains{options.Number("grains", 0), options.Number("graink", 300)};
  Flutter flutter{options.Number("rough", 0)};
  const double tremolo = options.Number("trem", 0);
  const Swell swell{options.Number("swell", 0), options.Number("cycles", 1), options.Number("phase", 0)};
  const double round = isBed ? canvas.loopSeconds : layer.seconds;
  StateFilter low, high;
  for (size_t i = 0; i < layer.Length(); i++) {
    const double t = double(i) / kSampleRate, progress = t / layer.seconds;
    double value = canvas.random.Noise();
    value *= grains.Next(canvas.random);
    low.Run(value, lowPass.Glide(progress), resonance);
    high.Run(low.low, highPass.Glide(progress));
    value = high.high * flutter.Next(canvas.random);
    if (tremolo > 0) value *= std::pow(0.5 + 0.5 * std::sin(kTurn * tremolo * t), 2.0);
    value *= swell.At(t / round);
    if (isBed) value *= BedFade(t, canvas.loopSeconds);
    layer.Draw(canvas, i, value);
  }
}

// The three strongest resonances of a mouth, in Hz.
std::array<double, 3> Formants(char vowel) {
  switch (vowel) {
    case 'm':
      return {250, 1000, 2200};
    case 'i':
      return {320, 2250, 3000};
    case 'e':
      return {500, 1800, 2600};
    case 'a':
      return {780, 1250, 2500};
    case 'o':
      return {480, 880, 2400};
    case 'u':
      return {320, 750, 2300};
    default:
      throw std::runtime_error(std::string("unknown vowel ") + vowel);
  }
}

}  // namespace

void AddTone(RecipeOptions& options, const Placement& at, SoundCanvas& canvas) {
  const Layer layer(options, at);
  const SoundCurve pitch = options.Values("f", 440).Scaled(at.pitch);
  const SoundCurve lowPass = options.Values("lp", 0);
  const bool isSaw = options.Text("w", "sine") == "saw";
  Oscillator oscillator{pitch, options.Number("vib", 0), options.Number("vibhz", 6)};
  StateFilter filter;
  for (size_t i = 0; i < layer.Length(); i++) {
    const double t = double(i) / kSampleRate, progress = t / layer.seconds;
    oscillator.Advance(t, progress);
    double value = isSaw ? oscillator.Saw() : oscillator.Sine();
    if (lowPass.points[0] > 0) {
      filter.Run(value, lowPass.Glide(progress) * at.pitch);
      value = filter.low;
    }
    layer.Draw(canvas, i, value);
  }
}

void AddNoise(RecipeOptions& options, const Placement& at, SoundCanvas& canvas) {
  const Layer layer(options, at);
  DrawNoise(options, at, canvas, layer, false);
}

void AddBed(RecipeOptions& options, const Placement& at, SoundCanvas& canvas) {
  if (canvas.loopSeconds <= 0) throw std::runtime_error("a bed needs a sound with loop=");
  Layer layer(options, at);
  layer.seconds = canvas.loopSeconds + kBedOverlap;
  layer.attack = layer.release = 0;
  DrawNoise(options, at, canvas, layer, true);
}

void AddVoice(RecipeOptions& options, const Placement& at, SoundCanvas& canvas) {
  const Layer layer(options, at);
  const SoundCurve pitch = options.Values("f", 200).Scaled(at.pitch);
  const double size = options.Number("size", 1), breath = options.Number("breath", 0.05);
  Oscillator throat{pitch, options.Number("vib", 0.01), options.Number("vibhz", 6)};
  std::array<SoundCurve, 3> formants;
  for (const std::string& vowel : Split(options.Text("vowel", "a"), '>'))
    for (size_t n = 0; n < 3; n++)
      formants[n].points.push_back(Formants(vowel.empty() ? ' ' : vowel[0])[n] * size);

  static constexpr double kGains[] = {1, 0.55, 0.22};
  std::array<StateFilter, 3> mouth;
  StateFilter soften;
  for (size_t i = 0; i < layer.Length(); i++) {
    const double t = double(i) / kSampleRate, progress = t / layer.seconds;
    throat.Advance(t, progress);
    soften.Run(throat.Saw() + breath * canvas.random.Noise() * 3, 2800 * size);
    double value = 0.08 * soften.low;
    for (size_t n = 0; n < 3; n++) {
      mouth[n].Run(soften.low, formants[n].Glide(progress), 5);
      value += kGains[n] * mouth[n].band * 0.3;
    }
    layer.Draw(canvas, i, value);
  }
}
