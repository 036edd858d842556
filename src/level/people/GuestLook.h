// How guests and passers-by look: everybody is a number, and always looks the same.
#pragma once
#include <string>
#include <vector>

#include "engine/render/Model.h"

constexpr int kGuestLooks = 20;

ModelInstance GuestLook(int number, const std::vector<std::string>& levelsShirts);
