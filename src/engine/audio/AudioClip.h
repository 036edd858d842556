// A sound that can be played, such as an .ogg file. Short ones are decoded when they are loaded; music and
// ambiences stay packed and are decoded while they play.
#pragma once
#include <memory>
#include <string>

#include "engine/audio/Samples.h"
#include "engine/content/ContentFile.h"

class VorbisStream;

class AudioClip {
 public:
  AudioClip(std::string name, Samples samples);
  // Both answer null if the bytes are no .ogg file.
  static std::shared_ptr<const AudioClip> FromVorbis(std::string name, std::string bytes);
  static std::shared_ptr<const AudioClip> Read(const ContentFile& file);

  const std::string& Name() const { return name; }
  int Rate() const { return samples.rate; }
  double Seconds() const { return seconds; }

 private:
  friend class ClipReader;
  std::string name;
  Samples samples;     // empty if it is decoded while it plays
  std::string vorbis;  // else empty
  double seconds;
};

// Plays a clip from its start, once or round and round.
class ClipReader {
 public:
  ClipReader(std::shared_ptr<const AudioClip> clip, bool loops);
  ClipReader(ClipReader&&) noexcept;
  ClipReader& operator=(ClipReader&&) noexcept;
  ~ClipReader();

  // Answers how many samples there were before the end.
  size_t Read(float* left, float* right, size_t count);

 private:
  size_t ReadOn(float* left, float* right, size_t count);
  void Rewind();

  std::shared_ptr<const AudioClip> clip;
  std::unique_ptr<VorbisStream> stream;
  size_t position = 0;
  bool loops;
};
