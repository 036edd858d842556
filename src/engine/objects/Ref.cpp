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

constinit const uint32_t nobody = 0;  // has lived before the first object

}  // namespace

constinit const uint32_t* Object::lives = &nobody;

Object::Object() {
  auto& places = Get();
  if (places.free.empty()) {
    place = uint32_t(places.lives.size());
    places.lives.push_back(1);
    lives = places.lives.data();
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

void ThrowIsGone(std::string_view type) {
  throw std::logic_error("this " + std::string(type) + " is gone, or was never set");
}
