#include <doctest/doctest.h>

#include "engine/container/Container.h"

namespace {

struct ISpeaker {
  virtual ~ISpeaker() = default;
  virtual std::string Say() = 0;
};
struct Clock {
  int now = 7;
};
struct Cat : ISpeaker {
  std::string Say() override { return "meow"; }
};
struct Parrot : ISpeaker {
  explicit Parrot(Clock& clock) : clock(clock) {}
  std::string Say() override { return "it is " + std::to_string(clock.now); }
  Clock& clock;
};
struct Zoo {
  Zoo(All<ISpeaker> speakers, Lazy<Zoo> self) : speakers(speakers), self(self) {}
  All<ISpeaker> speakers;
  Lazy<Zoo> self;
};
struct Visitor {
  void Construct(Zoo& zoo, All<ISpeaker> speakers) { seen = zoo.speakers.size() + speakers.size(); }
  size_t seen = 0;
};

}  // namespace

TEST_CASE("the container gives constructors what they name") {
  Container container;
  container.Bind<Zoo>();
  container.BindOnlyInterfaces<Parrot, ISpeaker>();
  container.Bind<Cat, ISpeaker>();
  container.Bind<Clock>();

  auto& zoo = container.Get<Zoo>();
  REQUIRE(zoo.speakers.size() == 2);
  CHECK(zoo.speakers[0]->Say() == "it is 7");
  CHECK(zoo.speakers[1] == &container.Get<Cat>());
  CHECK(&*zoo.self == &zoo);
  CHECK_THROWS(container.Get<Parrot>());

  Visitor visitor;
  container.Inject(visitor);
  CHECK(visitor.seen == 4);

  container.Rebind<ISpeaker, Cat>();
  CHECK(container.Get<ISpeaker>().Say() == "meow");
}

namespace {
struct Hen;
struct Chick {
  explicit Chick(Hen&) {}
};
struct Hen {
  explicit Hen(Chick&) {}
};
}  // namespace

TEST_CASE("eager services, services for each consumer, and circles") {
  Container container;
  static int made;
  made = 0;
  struct Counter {
    Counter() { ++made; }
  };
  struct Shared {
    Shared() { ++made; }
  };
  container.Bind<Shared>(Creation::Eager);
  container.Bind<Counter>(Creation::ForEachConsumer);
  container.CreateEager();
  CHECK(made == 1);
  CHECK(&container.Get<Counter>() != &container.Get<Counter>());

  container.Bind<Hen>();
  container.Bind<Chick>();
  CHECK_THROWS_WITH(container.Get<Hen>(), "services need each other in a circle: Hen");

  container.Bind<Parrot>();
  for (int i = 0; i < 2; ++i) CHECK_THROWS_WITH(container.Get<Parrot>(), "0 bindings for Clock");
}
