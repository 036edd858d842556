// Sound in memory.
#pragma once
#include <cstddef>
#include <vector>

inline constexpr int kSampleRate = 44100;

struct Samples {
  std::vector<std::vector<float>> channels;  // one, or left and right, of one length
  int rate = kSampleRate;

  size_t Length() const { return channels.empty() ? 0 : channels[0].size(); }
  double Seconds() const { return double(Length()) / rate; }
  void Resize(size_t length) {
    for (auto& channel : channels) channel.resize(length);
  }
};
