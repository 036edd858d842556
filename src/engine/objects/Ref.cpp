#include "engine/objects/Ref.h"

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

Object::~Object() {
  ++Get().lives[place];
  Get().free.push_back(place);
}

uint32_t Object::LifeIn(uint32_t place) { return Get().lives[place]; }
