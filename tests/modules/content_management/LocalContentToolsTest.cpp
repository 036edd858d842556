#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelView.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "modules/content_management/LocalContentTools.h"

namespace {

struct Gallery {
  Run run;
  LocalContentTools& tools = LocalContentTools::Get();
  ContentConsumer window, other;

  template <class T>
  T Await(const Task<T>& task) {
    while (!task.IsOver()) Loop::Frame(0.01);
    return task.Result();
  }
};

}  // namespace

TEST_CASE("content stays until its owner frees it or is gone") {
  Gallery gallery;
  auto& tools = gallery.tools;
  std::weak_ptr<const Sprite> gem = tools.GetSpriteSync(&gallery.window, "Icons/gem-stone.png");
  std::weak_ptr<const Sprite> anchor = tools.GetSpriteSync(&gallery.window, "Icons/anchor.png");
  tools.GetSpriteSync(&gallery.other, "Icons/gem-stone.png");
  tools.FreeContents(nullptr);
  CHECK_FALSE(anchor.expired());
  tools.FreeContents(&gallery.window);
  CHECK(anchor.expired());
  CHECK_FALSE(gem.expired());
  tools.FreeContents(&gallery.other);
  CHECK(gem.expired());

  {
    ContentConsumer bubble;
    gem = gallery.Await(gallery.tools.GetContent<Sprite>(&bubble, "Icons/gem-stone.png"));
    CHECK_FALSE(gem.expired());
  }
  CHECK(gem.expired());
  CHECK_FALSE(gallery.tools.GetSpriteSync(nullptr, "Icons/gem-stone.png").use_count() > 1);
}

TEST_CASE("what can't be loaded is null and logged") {
  Gallery gallery;
  std::string log;
  Log::Listen([&](const LogEntry& entry) { log += entry.text + "\n"; });
  int calls = 0;
  auto* object = gallery.Await(gallery.tools.InstantiatePrefab<ModelView>(
      &gallery.window, "Dishes/nothing.prefab", nullptr, [&](ModelView* view) { calls += !view; }));
  CHECK_FALSE(object);
  CHECK(calls == 1);
  CHECK(log.find("Content not loaded: Dishes/nothing.prefab | type: ModelReference") != std::string::npos);
}

TEST_CASE("objects are made from models and from templates") {
  Gallery gallery;
  auto& tools = gallery.tools;
  ModelLibrary::Get().LoadAll(Content::Get());
  auto& table = Scene::Get().Root().AddChild("table");
  auto* ramen = tools.InstantiatePrefabSync<ModelView>(&gallery.window, "Dishes/ramen.prefab", &table);
  REQUIRE(ramen);
  CHECK(ramen->Owner().Parent() == &table);

  auto* loader =
      gallery.Await(tools.InstantiatePrefab<Element>(&gallery.window, "LoaderWindow", &ScreenRoot::Get()));
  REQUIRE(loader);
  CHECK(loader->Parent() == &ScreenRoot::Get());
}

TEST_CASE("an image that goes before its picture comes hears nothing") {
  Gallery gallery;
  auto& frame = ScreenRoot::Get().AddChild<Element>("frame");
  auto& image = frame.Add<Picture>();
  int calls = 0;
  auto count = [&](const SpriteRef&) { ++calls; };
  gallery.Await(gallery.tools.SetSprite(&gallery.window, "Icons/gem-stone.png", image, count));
  CHECK(image.GetSprite()->name == "gem-stone");
  CHECK(calls == 1);

  auto late = gallery.tools.SetSprite(&gallery.window, "Icons/hammer-and-wrench.png", image, count);
  frame.Destroy();
  gallery.Await(late);
  CHECK(calls == 1);
}
