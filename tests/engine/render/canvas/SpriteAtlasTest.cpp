#include <random>

#include <doctest/doctest.h>

#include "TestBackend.h"
#include "engine/render/canvas/SpriteAtlas.h"

static bool Overlap(const AtlasPacker::Spot& a, const AtlasPacker::Spot& b) {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

TEST_CASE("pictures never share room on a page, and room that was freed is used again") {
  AtlasPacker packer(512);
  std::mt19937 random(7);
  std::vector<AtlasPacker::Spot> taken;
  size_t most = 0;
  for (int i = 0; i < 3000; ++i) {
    auto spot = packer.Take(int(8 + random() % 60), int(8 + random() % 60));
    if (!spot || random() % 3 == 0) {
      size_t gone = random() % taken.size();
      packer.Free(taken[gone]);
      taken.erase(taken.begin() + int(gone));
    }
    if (!spot) continue;
    bool isAlone = spot->x + spot->width <= 512 && spot->y + spot->height <= 512;
    for (auto& other : taken) isAlone &= !Overlap(*spot, other);
    REQUIRE(isAlone);
    taken.push_back(*spot);
    most = std::max(most, taken.size());
  }
  CHECK(most > 100);
  for (auto& spot : taken) packer.Free(spot);
  CHECK(packer.Take(512, 512));
}

TEST_CASE("the atlas uses the room of pictures that nobody keeps any more") {
  SpriteAtlas atlas(1);
  Image quarter(900, 900), large(1500, 1500);
  std::vector<std::shared_ptr<AtlasPlace>> places(4);
  for (auto& place : places) CHECK(atlas.Bring(place, quarter));
  std::shared_ptr<AtlasPlace> next;
  SUBCASE("but not in the frame that shows them") {
    places.clear();
    CHECK_FALSE(atlas.Bring(next, large));
    atlas.EndFrame();
    CHECK(atlas.Bring(next, large));
  }
  SUBCASE("then that of pictures which are not in sight; these come back on their next use") {
    atlas.EndFrame();
    CHECK(atlas.Bring(next, large));
    CHECK(places[0]->page == -1);
    atlas.EndFrame();
    atlas.TakeUploads();
    CHECK(atlas.Bring(places[0], quarter));
    CHECK(atlas.TakeUploads().size() == 1);
    CHECK(atlas.Bring(places[0], quarter));
    CHECK(atlas.TakeUploads().empty());
  }
}

TEST_CASE("pictures in sight move together when a large one finds no room between them") {
  SpriteAtlas atlas(1);
  std::vector<std::shared_ptr<AtlasPlace>> places(4);
  for (auto& place : places) CHECK(atlas.Bring(place, Image(900, 900)));
  std::shared_ptr<AtlasPlace> next;
  for (bool fits : {false, true}) {
    atlas.EndFrame();
    for (int i : {0, 3}) CHECK(atlas.Bring(places[size_t(i)], Image(900, 900)));
    CHECK(atlas.Bring(next, Image(1900, 900)) == fits);
  }
}

TEST_CASE("a page that only a window needed goes some time after it, and what stood there moves") {
  SpriteAtlas atlas;
  const ImageSizes landscape = Image(1900, 1900), icon = Image(200, 200);
  std::shared_ptr<AtlasPlace> window, button;
  CHECK(atlas.Bring(window, landscape));
  for (int frame = 0; frame < 1000; ++frame) {
    REQUIRE(atlas.Bring(button, icon));
    if (frame < 500) CHECK(atlas.PageCount() == 2);  // the next window may need it
    atlas.EndFrame();
  }
  CHECK(atlas.PageCount() == 1);
}

TEST_CASE("a picture larger than a page is refused and drives no other out") {
  SpriteAtlas atlas(1);
  std::shared_ptr<AtlasPlace> small, huge;
  CHECK(atlas.Bring(small, Image(50, 50)));
  atlas.EndFrame();
  CHECK_FALSE(atlas.Bring(huge, Image(10, 2100)));
  CHECK(small->page == 0);
}

TEST_CASE("a large picture may come late; it is drawn once it is there") {
  Run run;
  SpriteAtlas atlas;
  atlas.TakeUploads();
  atlas.letsLargeOnesComeLate = true;
  std::shared_ptr<AtlasPlace> small, large;
  const ImageSizes icon = Image(50, 50), landscape = Image(1500, 1500);
  CHECK(atlas.Bring(small, icon));
  CHECK_FALSE(atlas.Bring(large, landscape));
  size_t uploads = atlas.TakeUploads().size();
  auto isThere = [&] {
    atlas.EndFrame();
    bool isDrawn = atlas.Bring(large, landscape);
    uploads += atlas.TakeUploads().size();
    return isDrawn;
  };
  REQUIRE(WaitFor(isThere));
  CHECK(uploads == 2);
}

TEST_CASE("while a larger size is on its way, the smaller one is drawn") {
  Run run;
  SpriteAtlas atlas;
  atlas.letsLargeOnesComeLate = true;
  const ImageSizes picture(ImageSizes::Pack({Image(1500, 1500), Image(50, 50)}));
  const int icon = 1;
  std::shared_ptr<AtlasPlace> place;
  REQUIRE(atlas.Bring(place, picture, icon));
  atlas.TakeUploads();
  for (int i = 0; i < 2; ++i) {
    CHECK(atlas.Bring(place, picture, 0));
    CHECK(place->size == icon);
  }
  auto isLarge = [&] {
    atlas.TakeUploads();
    atlas.EndFrame();
    CHECK(atlas.Bring(place, picture, 0));
    return place->size == 0;
  };
  CHECK(WaitFor(isLarge));
}
