#include "engine/objects/Ref.h"

#include <stdexcept>
#include <string>
#include <vector>

namespace {

// Every object takes a place; the place's number changes with each end of a life.
struct Places {
  std::vector<uint32_t> lives{0};
  std::vector<uint32_t> free;
};

Places& Get() {
  static Places& places = *new Places;  // outlives every object, static ones too
  return places;
}

}  // namespace

Object::Object() {
  auto& places = Get();
  if (places.free.empty()) {
    place = uint32_t(places.lives.size());
    places.lives.push_back(1);
  } else {
    place = places.free.back();
    places.free.pop_back();
  }
}

Object::~Object() { EndLife(); }

void Object::EndLife() {
  if (!place) return;
  ++Get().lives[place];
  Get().free.push_back(place);
  place = 0;
}

uint32_t Object::LifeIn(uint32_t place) { return Get().lives[place]; }

void ThrowIsGone(std::string_view type) {
  throw std::logic_error("this " + std::string(type) + " is gone, or was never set");
}
