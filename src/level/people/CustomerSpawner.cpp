#include "level/people/CustomerSpawner.h"

#include <array>

#include "level/people/Customer.h"

COMPONENT(CustomerSpawner)

namespace {

constexpr float kTilesPerSecond = 2.8f;
constexpr int kLooks = 20;

template <class L>
auto& OneOf(const L& list, int number) {
  return list[size_t(number) % std::size(list)];
}

// In shirts that suit the place.
ModelSlots LookOf(int number, const std::vector<std::string>& levelsShirts) {
  static const std::vector<std::string> kShirts{"berry", "mango", "#6fa8dc", "teal", "leaf", "coral", "plum"};
  static constexpr std::array kTrousers{"#56607f", "#7b6a5a", "#4d6f73"};
  static constexpr std::array kHairdos{"hairBun", "hairShort", "hairLong"};
  return {{"skin", "skin" + std::to_string(1 + number % 4)},
          {"hair", "hair" + std::to_string(1 + number % 5)},
          {"shirt", OneOf(levelsShirts.empty() ? kShirts : levelsShirts, number)},
          {"trousers", OneOf(kTrousers, number / 2)},
          {"hairdo", OneOf(kHairdos, number)}};
}

const Spot& AnyOf(const std::vector<Spot>& spots) {
  return spots[size_t(RandomHelper::Next(int(spots.size())))];
}

}  // namespace

void CustomerSpawner::Place(LevelScene& shown, int number) {
  scene = &shown;
  index = number;
  for (int look = 0; look < kLooks; ++look) looks.Add(look);
}

Customer& CustomerSpawner::SpawnCustomer(Manager& manager) {
  auto& guests = scene->Plan().guests;
  return GetNextCustomer(manager, AnyOf(guests.starts), AnyOf(guests.ends));
}

Customer& CustomerSpawner::GetNextCustomer(Manager& manager, const Spot& start, const Spot& end) {
  int look = looks.Next();
  auto& customer = scene->Add<Customer>(scene->Owner().AddChild("guest"));
  customer.look = look;
  customer.Appear(start,
                  ModelLibrary::Get().Make("person.crowd", LookOf(look, scene->Plan().palette.guests)));
  customer.Init(kTilesPerSecond, manager, end, index);
  return customer;
}

void CustomerSpawner::AddChance(const Customer& customer) {
  looks.GiveBack(customer.look, looks.kUsualWeight);
}
