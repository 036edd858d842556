// Decodes an .ogg file bit by bit.
#pragma once
#include <string_view>

#include <vorbis/vorbisfile.h>

#include "engine/audio/Samples.h"

class VorbisStream {
 public:
  explicit VorbisStream(std::string_view bytes);  // they must outlive it
  VorbisStream(const VorbisStream&) = delete;
  ~VorbisStream();

  bool IsOpen() const { return isOpen; }  // false: the bytes are no such file
  int Channels() { return ov_info(&file, -1)->channels; }
  int Rate() { return int(ov_info(&file, -1)->rate); }
  double Seconds() { return ov_time_total(&file, -1); }

  // One channel is given to both sides. Answers how many samples there were, at the end none.
  size_t Read(float* left, float* right, size_t count);
  void Rewind() { ov_pcm_seek(&file, 0); }
  Samples ReadAll();

 private:
  std::string_view bytes;
  size_t position = 0;
  OggVorbis_File file{};
  bool isOpen;
};
