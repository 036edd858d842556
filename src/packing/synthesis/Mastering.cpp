#include "packing/synthesis/Mastering.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "packing/synthesis/SoundCanvas.h"

namespace {

// Eight echoes that feed back into themselves, then four that scatter them in time.
std::vector<float> Echoes(const std::vector<float>& dry, double seconds, int spread) {
  std::vector<float> wet(dry.size());
  for (int delay : {1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617}) {
    std::vector<float> ring(size_t(delay + spread));
    const float feedback = float(std::pow(0.001, double(ring.size()) / (seconds * kSampleRate)));
    float dull = 0;
    for (size_t i = 0, p = 0; i < dry.size(); i++, p = (p + 1) % ring.size()) {
      wet[i] += ring[p];
      dull += (ring[p] - dull) * 0.55f;  // high tones die first, as in a furnished room
      ring[p] = dry[i] + feedback * dull;
    }
  }
  for (int delay : {556, 441, 341, 225}) {
    std::vector<float> ring(size_t(delay + spread));
    for (size_t i = 0, p = 0; i < dry.size(); i++, p = (p + 1) % ring.size()) {
      const float stored = ring[p];
      ring[p] = wet[i] + 0.5f * stored;
      wet[i] = stored - wet[i];
    }
  }
  return wet;
}

struct TwoPoleFilter {
  double in0, in1, in2, out1, out2;
  double first = 0, second = 0;

  double Run(double value) {
    const double result = in0 * value + first;
    first = in1 * value - out1 * result + second;
    second = in2 * value - out2 * result;
    return result;
  }
};

// A head reflects treble: the standard's first filter.
TwoPoleFilter HeadFilter() {
  const double k = std::tan(std::numbers::pi * 1681.974450955533 / kSampleRate), q = 0.7071752369554196;
  const double top = std::pow(10, 3.999843853973347 / 20), middle = std::pow(top, 0.4996667741545416);
  const double n = 1 + k / q + k * k;
  return {(top + middle * k / q + k * k) / n, 2 * (k * k - top) / n, (top - middle * k / q + k * k) / n,
          2 * (k * k - 1) / n, (1 - k / q + k * k) / n};
}

// Deep bass counts little: the standard's second filter.
TwoPoleFilter BassFilter() {
  const double k = std::tan(std::numbers::pi * 38.13547087602444 / kSampleRate), q = 0.5003270373238773;
  const double n = 1 + k / q + k * k;
  return {1, -2, 1, 2 * (k * k - 1) / n, (1 - k / q + k * k) / n};
}

// The power of every 400 ms, at steps of 100 ms.
std::vector<double> PowerOfBlocks(const Samples& sound) {
  const size_t hop = kSampleRate / 10;
  std::vector<double> tenths(sound.Length() / hop + 8);
  for (const auto& channel : sound.channels) {
    TwoPoleFilter head = HeadFilter(), bass = BassFilter();
    for (size_t i = 0; i < channel.size(); i++) {
      const double value = bass.Run(head.Run(channel[i]));
      tenths[i / hop + 3] += value * value / double(hop);
    }
  }
  std::vector<double> blocks;
  for (size_t i = 0; i + 4 <= tenths.size(); i++)
    blocks.push_back((tenths[i] + tenths[i + 1] + tenths[i + 2] + tenths[i + 3]) / 4 + 1e-12);
  return blocks;
}

double ToLufs(double power) { return -0.691 + 10 * std::log10(power); }

double MeanAbove(const std::vector<double>& blocks, double gate) {
  double sum = 0, count = 1e-9;
  for (double block : blocks) {
    if (ToLufs(block) <= gate) continue;
    sum += block;
    count++;
  }
  return ToLufs(sum / count + 1e-12);
}

}  // namespace

void AddReverb(Samples& sound, double mix, double seconds) {
  sound.Resize(sound.Length() + size_t(seconds * 1.3 * kSampleRate));
  int spread = 0;  // the sides differ a little, which makes the room wide
  for (auto& channel : sound.channels) {
    const std::vector<float> wet = Echoes(channel, seconds, spread);
    for (size_t i = 0; i < channel.size(); i++) channel[i] += float(mix) * wet[i];
    spread = 23;
  }
}

void FoldTail(Samples& sound, size_t length) {
  if (sound.Length() < length) sound.Resize(length);
  for (auto& channel : sound.channels)
    for (size_t i = length; i < channel.size(); i++) channel[i % length] += channel[i];
  sound.Resize(length);
}

void RemoveRumble(Samples& sound, double hertz, bool isLoop) {
  for (auto& channel : sound.channels) {
    StateFilter filter;
    const size_t settling = isLoop ? std::min<size_t>(channel.size(), kSampleRate) : 0;
    for (size_t i = channel.size() - settling; i < channel.size(); i++)  // so that the start fits the end
      filter.Run(channel[i], hertz);
    for (float& value : channel) {
      filter.Run(value, hertz);
      value = float(filter.high);
    }
  }
}

void MixToOneChannel(Samples& sound) {
  auto& left = sound.channels[0];
  for (size_t i = 0; i < left.size(); i++) left[i] = (left[i] + sound.channels[1][i]) / 2;
  sound.channels.resize(1);
}

void TrimSilence(Samples& sound) {
  const float silent = float(std::pow(10, (PeakDecibels(sound) - 62) / 20));
  const auto isSilent = [&](size_t i) {
    return std::ranges::all_of(sound.channels, [&](auto& channel) { return std::fabs(channel[i]) < silent; });
  };
  size_t end = sound.Length();
  while (end > 1 && isSilent(end - 1)) end--;
  sound.Resize(end);
  const size_t fade = std::min<size_t>(end, 600);
  for (auto& channel : sound.channels)
    for (size_t i = 0; i < fade; i++) channel[end - 1 - i] *= float(i) / float(fade);
}

void Amplify(Samples& sound, double decibels) {
  const float gain = float(std::pow(10, decibels / 20));
  for (auto& channel : sound.channels)
    for (float& value : channel) value *= gain;
}

double Loudness(const Samples& sound, bool isLoop) {
  std::vector<double> blocks = PowerOfBlocks(sound);
  if (sound.channels.size() == 1)  // one channel is heard from both sides
    for (double& block : blocks) block *= 2;
  if (!isLoop) return ToLufs(std::ranges::max(blocks));
  return MeanAbove(blocks, MeanAbove(blocks, -70) - 10);
}

double PeakDecibels(const Samples& sound) {
  float peak = 1e-6f;
  for (const auto& channel : sound.channels)
    for (float value : channel) peak = std::max(peak, std::fabs(value));
  return 20 * std::log10(peak);
}

double SeamJump(const Samples& sound) {
  double worst = 0;
  for (const auto& channel : sound.channels) {
    float step = 1e-6f;
    for (size_t i = channel.size() - kSampleRate / 20; i < channel.size(); i++)
      step = std::max(step, std::fabs(channel[i] - channel[i - 1]));
    worst = std::max(worst, double(std::fabs(channel.front() - channel.back()) / step));
  }
  return worst;
}
