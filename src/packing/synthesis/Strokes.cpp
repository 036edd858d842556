#include "packing/synthesis/Strokes.h"

static void AddPartial(const Instrument::Partial& partial, double attack, const Stroke& stroke,
                       SoundCanvas& canvas) {
  const double hertz = stroke.hertz * partial.ratio;
  if (hertz > 16000) return;
  const double highNotesDieSooner = std::pow(stroke.hertz / 440, 0.6);
  const double decay = partial.decay * (stroke.damp * highNotesDieSooner);
  const size_t first = size_t(stroke.start * kSampleRate);
  const size_t length = size_t(std::min(6.0, 7.5 / decay) * kSampleRate);
  for (size_t i = 0; i < length; i++) {
    const double t = double(i) / kSampleRate;
    const double ends = std::min({1.0, t / attack, double(length - i) / 400});
    const double value = std::sin(kTurn * hertz * t) * std::exp(-decay * t) * ends;
    canvas.Add(first + i, value * partial.gain * stroke.volume, stroke.pan);
  }
}

// The noise of the mallet or finger.
static void AddTick(double loudness, const Stroke& stroke, SoundCanvas& canvas) {
  const size_t first = size_t(stroke.start * kSampleRate);
  StateFilter filter;
  for (size_t i = 0; i < kSampleRate / 40; i++) {
    filter.Run(canvas.random.Noise(), std::min(7000.0, stroke.hertz * 4));
    const double fall = std::exp(-260.0 * double(i) / kSampleRate), rise = std::min(1.0, double(i) / 30);
    canvas.Add(first + i, filter.low * loudness * stroke.volume * fall * rise, stroke.pan);
  }
}

// The shape of a string of that many samples at the moment it is let go.
static std::vector<double> PluckedString(size_t length, double brightness, RecipeRandom& random) {
  std::vector<double> burst(length), string(length);
  double soft = 0, mean = 0;
  for (double& value : burst) {
    value = soft += (random.Noise() - soft) * brightness;
    mean += value / double(length);
  }
  double power = 1e-9;
  for (size_t i = 0; i < length; i++) {  // picked at a fifth of the string
    string[i] = (burst[i] - mean) - 0.9 * (burst[(i + length - length / 5) % length] - mean);
    power += string[i] * string[i] / double(length);
  }
  for (double& value : string) value *= 0.3 / std::sqrt(power);
  return string;
}

// A burst of noise goes round a delay of one period and gets a little duller each time.
static void Pluck(const Instrument& instrument, const Stroke& stroke, SoundCanvas& canvas) {
  const double period = kSampleRate / stroke.hertz - 0.5;
  const size_t length = size_t(period);
  const double fraction = period - double(length), allPass = (1 - fraction) / (1 + fraction);
  std::vector<double> string = PluckedString(length, instrument.pluck, canvas.random);
  const double loss = std::pow(instrument.sustain, 220 / stroke.hertz);
  const size_t first = size_t(stroke.start * kSampleRate);
  const size_t held = size_t(stroke.seconds * kSampleRate), total = held + kSampleRate / 5;
  double previous = 0, before = 0, after = 0;
  for (size_t i = 0, p = 0; i < total; i++, p = (p + 1) % length) {
    const double value = string[p], duller = loss * 0.5 * (value + previous);
    previous = value;
    after = allPass * duller + before - allPass * after;  // a delay by the period's fraction of a sample
    before = duller;
    string[p] = after;
    const double damping = i < held ? 1 : std::exp(-double(i - held) / (kSampleRate * 0.035));
    const double rise = std::min(1.0, double(i) / 60), fall = std::min(1.0, double(total - i) / 400);
    canvas.Add(first + i, value * stroke.volume * damping * rise * fall, stroke.pan);
  }
}

void Play(const Instrument& instrument, const Stroke& stroke, SoundCanvas& canvas) {
  if (instrument.pluck > 0) return Pluck(instrument, stroke, canvas);
  for (const auto& partial : instrument.partials) AddPartial(partial, instrument.attack, stroke, canvas);
  if (instrument.tick > 0) AddTick(instrument.tick, stroke, canvas);
}
