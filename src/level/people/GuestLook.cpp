#include "level/people/GuestLook.h"

#include <array>

#include "engine/render/ModelLibrary.h"

template <class L>
static auto& OneOf(const L& list, int number) {
  return list[size_t(number) % std::size(list)];
}

// In shirts that suit the place.
ModelInstance GuestLook(int number, const std::vector<std::string>& levelsShirts) {
  static const std::vector<std::string> kShirts{"berry", "mango", "#6fa8dc", "teal", "leaf", "coral", "plum"};
  static constexpr std::array kTrousers{"#56607f", "#7b6a5a", "#4d6f73"};
  static constexpr std::array kHairdos{"hairBun", "hairShort", "hairLong"};
  return ModelLibrary::Get().Make("person.crowd",
                                  {{"skin", "skin" + std::to_string(1 + number % 4)},
                                   {"hair", "hair" + std::to_string(1 + number % 5)},
                                   {"shirt", OneOf(levelsShirts.empty() ? kShirts : levelsShirts, number)},
                                   {"trousers", OneOf(kTrousers, number / 2)},
                                   {"hairdo", OneOf(kHairdos, number)}});
}
