#include "packing/synthesis/Synthesiser.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <stdexcept>
#include <thread>

#include <fmt/core.h>

#include "packing/synthesis/Mastering.h"
#include "packing/synthesis/RecipePlayer.h"
#include "packing/synthesis/VorbisEncoder.h"

// In dB: leaves room for the peaks that playback adds between samples.
static constexpr double kPeakLimit = -2;

SynthesisedSound Synthesise(const RecipeBook& book, const Recipe& recipe) {
  SoundCanvas canvas{RecipeRandom(recipe.name)};
  RecipeOptions header(recipe.header, canvas.random);
  const double beat = 60 / header.Number("bpm", 60), bars = header.Number("bars", 0);
  canvas.loopSeconds = bars > 0 ? bars * 4 * beat : header.Number("loop", 0);
  const bool isLoop = canvas.loopSeconds > 0, isStereo = header.Number("stereo", 0) > 0;
  const double reverb = header.Number("reverb", 0), room = header.Number("room", 0.4);
  const double wantedLoudness = header.Number("loud", -20), rumble = header.Number("rumble", 60);
  RecipePlayer player(book, beat, header.Number("human", 0), canvas);
  header.CheckAllRead();
  player.Play(recipe);

  Samples& sound = canvas.sound;
  if (reverb > 0) AddReverb(sound, reverb * 0.2, room);
  if (isLoop) FoldTail(sound, size_t(canvas.loopSeconds * kSampleRate));
  RemoveRumble(sound, rumble, isLoop);
  if (!isStereo) MixToOneChannel(sound);
  if (!isLoop) TrimSilence(sound);
  const double wanted = wantedLoudness - Loudness(sound, isLoop), allowed = kPeakLimit - PeakDecibels(sound);
  Amplify(sound, std::min(wanted, allowed));

  std::string report = fmt::format("{:<28} {:6.2f} s {:7.1f} LUFS {:6.1f} dB peak", recipe.name,
                                   sound.Seconds(), Loudness(sound, isLoop), PeakDecibels(sound));
  if (isLoop) report += fmt::format("  seam {:.2f}", SeamJump(sound));
  if (wanted > allowed + 0.05) report += "  quieter than asked: too peaky";
  return {recipe.name, std::move(sound), std::move(report)};
}

std::expected<std::vector<SoundFile>, std::string> MakeSoundFiles(const std::vector<RecipeFile>& recipes) {
  RecipeBook book;
  try {
    for (const RecipeFile& file : recipes) book.Read(file.name, file.text);
  } catch (const std::exception& error) {
    return std::unexpected(error.what());
  }

  std::vector<SoundFile> files(book.sounds.size());
  std::atomic<size_t> next = 0;
  std::mutex complaintsLock;
  std::string complaints;
  const auto work = [&] {
    for (size_t i; (i = next++) < files.size();) {
      try {
        SynthesisedSound sound = Synthesise(book, book.sounds[i]);
        files[i] = {sound.name, EncodeVorbis(sound.samples), sound.report};
      } catch (const std::exception& error) {
        std::lock_guard lock(complaintsLock);
        complaints +=
            fmt::format("{}{}: {}", complaints.empty() ? "" : "\n", book.sounds[i].name, error.what());
      }
    }
  };
  {
    std::vector<std::jthread> workers;
    for (unsigned n = 0; n < std::max(1u, std::thread::hardware_concurrency()); n++)
      workers.emplace_back(work);
  }
  if (!complaints.empty()) return std::unexpected(complaints);
  return files;
}
