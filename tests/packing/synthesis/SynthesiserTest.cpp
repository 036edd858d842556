#include <doctest/doctest.h>

#include "engine/audio/Hearing.h"
#include "packing/synthesis/Mastering.h"
#include "packing/synthesis/RecipeBook.h"
#include "packing/synthesis/Synthesiser.h"

static Samples Render(const std::string& text) {
  RecipeBook book;
  book.Read("test.txt", text);
  return Synthesise(book, book.sounds.at(0)).samples;
}

TEST_CASE("notes sound at their pitch and the sound at the loudness it asks for") {
  const Samples sound = Render(
      "instrument bell attack=0.002 1:1:3.4 2.76:0.3:7\n"
      "instrument string pluck=0.3 sustain=0.9975\n"
      "sound two loud=-24\n"
      "  bell step=0.5 v=0.5 A4\n"
      "  string t=0.5 step=0.5 v=0.5 E5\n");
  const std::span<const float> all(sound.channels[0]);
  const auto first = all.subspan(0, kSampleRate / 2), second = all.subspan(kSampleRate / 2, kSampleRate / 2);
  CHECK(LevelAt(first, 440) > LevelAt(first, 466) + 30);
  CHECK(LevelAt(first, 440) > LevelAt(first, 659.3) + 30);
  CHECK(LevelAt(second, 659.3) > LevelAt(second, 698.5) + 30);
  CHECK(Loudness(sound, false) == doctest::Approx(-24).epsilon(0.001));
}

TEST_CASE("a loop has its length to the sample and no audible seam") {
  const Samples sound = Render(
      "sound air loop=3 stereo=1 reverb=0.3\n"
      "  bed v=0.1 lp=700 hp=120\n"
      "  scatter drop every=0.5 v=0.5~1 pan=-0.8~0.8\n"
      "piece drop\n"
      "  tone f=900>1500 d=0.4 k=6\n");
  CHECK(sound.channels.size() == 2);
  CHECK(sound.Length() == 3 * kSampleRate);
  CHECK(SeamJump(sound) < 1);
}

TEST_CASE("the same recipes give the same files") {
  const std::vector<RecipeFile> recipes{{"a.txt", "piece rustle\n  noise d=0.1~0.2 rough=90"},
                                        {"b.txt", "sound one\n  copy rustle\nsound two\n  copy rustle"}};
  const auto first = MakeSoundFiles(recipes), again = MakeSoundFiles(recipes);
  REQUIRE(first.has_value());
  REQUIRE(again.has_value());
  REQUIRE(first->size() == 2);
  CHECK(first->at(0).name == "one");
  CHECK(first->at(0).vorbis.starts_with("OggS"));
  CHECK(first->at(0).vorbis == again->at(0).vorbis);
  CHECK(first->at(0).vorbis != first->at(1).vorbis);  // each sound draws its own random numbers
}

TEST_CASE("a mistake in a recipe is reported with its file and line") {
  struct Row {
    const char *text, *complaint;
  };
  for (const auto& [text, complaint] : {
           Row{"tone f=440", "r.txt:1: 'tone' before any sound"},
           Row{"instrument bell 1:1", "r.txt:1: a partial is ratio:gain:decay, not 1:1"},
           Row{"sound a\n  tone f=H4", "a: r.txt:2: not a number or note: H4"},
           Row{"sound a\n  tone pitch=440", "a: r.txt:2: unknown option pitch"},
           Row{"sound a\n  flute C4", "a: r.txt:2: unknown command or instrument flute"},
           Row{"sound a\n  copy b\npiece b\n  copy c", "a: r.txt:4: unknown piece c"},
           Row{"sound a\n  copy b\npiece b\n  copy b", "a: r.txt:4: pieces nested too deep: b"},
           Row{"sound a\n  bed lp=300", "a: r.txt:2: a bed needs a sound with loop="},
       }) {
    CAPTURE(text);
    const auto made = MakeSoundFiles({{"r.txt", text}});
    REQUIRE(!made.has_value());
    CHECK(made.error() == complaint);
  }
}
