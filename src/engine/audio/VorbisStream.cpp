#include "engine/audio/VorbisStream.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

VorbisStream::VorbisStream(std::string_view bytes) : bytes(bytes) {
  ov_callbacks callbacks{};
  callbacks.read_func = [](void* target, size_t size, size_t count, void* self) {
    auto& stream = *static_cast<VorbisStream*>(self);
    size_t length = std::min(size * count, stream.bytes.size() - stream.position);
    std::memcpy(target, stream.bytes.data() + stream.position, length);
    stream.position += length;
    return length / size;
  };
  callbacks.seek_func = [](void* self, ogg_int64_t offset, int origin) {
    auto& stream = *static_cast<VorbisStream*>(self);
    size_t from = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? stream.position : stream.bytes.size();
    stream.position = std::min(from + size_t(offset), stream.bytes.size());
    return 0;
  };
  callbacks.tell_func = [](void* self) { return long(static_cast<VorbisStream*>(self)->position); };
  isOpen = ov_open_callbacks(this, &file, nullptr, 0, callbacks) == 0;
}

VorbisStream::~VorbisStream() {
  if (isOpen) ov_clear(&file);
}

size_t VorbisStream::Read(float* left, float* right, size_t count) {
  size_t done = 0;
  while (done < count) {
    float** channels = nullptr;
    int section = 0;
    long length = ov_read_float(&file, &channels, int(count - done), &section);
    if (length == OV_HOLE) continue;  // damaged data is skipped
    if (length <= 0) break;
    std::copy_n(channels[0], length, left + done);
    std::copy_n(channels[Channels() > 1 ? 1 : 0], length, right + done);
    done += size_t(length);
  }
  return done;
}

Samples VorbisStream::ReadAll() {
  Samples samples{std::vector<std::vector<float>>(2), Rate()};
  samples.Resize(size_t(ov_pcm_total(&file, -1)));
  samples.Resize(Read(samples.channels[0].data(), samples.channels[1].data(), samples.Length()));
  if (Channels() == 1) samples.channels.resize(1);
  return samples;
}
