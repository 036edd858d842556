#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <filesystem>

#include "engine/audio/VorbisStream.h"

static constexpr double kLong = 8;  // seconds; half a minute of music would take 10 MB

AudioClip::AudioClip(std::string name, Samples given)
    : name(std::move(name)), samples(std::move(given)), seconds(samples.Seconds()) {}

std::shared_ptr<const AudioClip> AudioClip::FromVorbis(std::string name, std::string bytes) {
  VorbisStream stream(bytes);
  if (!stream.IsOpen()) return nullptr;
  if (stream.Seconds() < kLong) return std::make_shared<AudioClip>(std::move(name), stream.ReadAll());
  auto clip = std::make_shared<AudioClip>(std::move(name), Samples{{}, stream.Rate()});
  clip->seconds = stream.Seconds();
  clip->vorbis = std::move(bytes);
  return clip;
}

std::shared_ptr<const AudioClip> AudioClip::Read(const ContentFile& file) {
  return FromVorbis(std::filesystem::path(file.name).stem(), std::string(file.bytes));
}

ClipReader::ClipReader(std::shared_ptr<const AudioClip> given, bool loops)
    : clip(std::move(given)), loops(loops) {
  if (!clip->vorbis.empty()) stream = std::make_unique<VorbisStream>(clip->vorbis);
}

ClipReader::ClipReader(ClipReader&&) noexcept = default;
ClipReader& ClipReader::operator=(ClipReader&&) noexcept = default;
ClipReader::~ClipReader() = default;

size_t ClipReader::Read(float* left, float* right, size_t count) {
  size_t done = ReadOn(left, right, count);
  while (loops && done < count) {
    Rewind();
    size_t more = ReadOn(left + done, right + done, count - done);
    if (more == 0) break;  // an empty clip
    done += more;
  }
  return done;
}

size_t ClipReader::ReadOn(float* left, float* right, size_t count) {
  if (stream) return stream->Read(left, right, count);
  auto& channels = clip->samples.channels;
  count = std::min(count, clip->samples.Length() - position);
  std::copy_n(channels.front().data() + position, count, left);
  std::copy_n(channels.back().data() + position, count, right);
  position += count;
  return count;
}

void ClipReader::Rewind() {
  position = 0;
  if (stream) stream->Rewind();
}
