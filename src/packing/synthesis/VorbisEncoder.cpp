#include "packing/synthesis/VorbisEncoder.h"

#include <algorithm>

#include <vorbis/vorbisenc.h>

namespace {

constexpr float kQuality = 0.4f;  // of 1: about 50 kbit/s for a channel

class Encoder {
 public:
  explicit Encoder(const Samples& samples) : channels(int(samples.channels.size())) {
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, channels, samples.rate, kQuality);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);
    WriteHeaders();
  }
  Encoder(const Encoder&) = delete;
  ~Encoder() {
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
  }

  void Write(const Samples& samples, size_t from, size_t count) {
    float** buffer = vorbis_analysis_buffer(&state, int(count));
    for (int c = 0; c < channels; c++)
      std::copy_n(samples.channels[size_t(c)].data() + from, count, buffer[c]);
    Encode(int(count));
  }

  std::string Finish() {
    Encode(0);
    return std::move(bytes);
  }

 private:
  void WriteHeaders() {
    ogg_packet first, comments, codebooks;
    vorbis_analysis_headerout(&state, &comment, &first, &comments, &codebooks);
    for (ogg_packet* packet : {&first, &comments, &codebooks}) ogg_stream_packetin(&stream, packet);
    ogg_page page;  // sound begins on a page of its own
    while (ogg_stream_flush(&stream, &page)) Append(page);
  }

  // No samples end the stream.
  void Encode(int count) {
    vorbis_analysis_wrote(&state, count);
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      ogg_packet packet;
      while (vorbis_bitrate_flushpacket(&state, &packet)) ogg_stream_packetin(&stream, &packet);
      ogg_page page;
      while (ogg_stream_pageout(&stream, &page)) Append(page);
    }
  }

  void Append(const ogg_page& page) {
    bytes.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
    bytes.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
  }

  int channels;
  vorbis_info info;
  vorbis_comment comment;
  vorbis_dsp_state state;
  vorbis_block block;
  ogg_stream_state stream;
  std::string bytes;
};

}  // namespace

std::string EncodeVorbis(const Samples& samples) {
  constexpr size_t kPortion = 4096;
  Encoder encoder(samples);
  for (size_t from = 0; from < samples.Length(); from += kPortion)
    encoder.Write(samples, from, std::min(kPortion, samples.Length() - from));
  return encoder.Finish();
}
