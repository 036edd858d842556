// Finds texts that run out of their place or are too small to be read, for designers and for tests.
#pragma once
#include <string>
#include <vector>

#include "main/WindowSamples.h"

// A line for each fault, in all languages that the game offers and on all shapes of screens. What lies over
// something in English, too, is meant to.
std::vector<std::string> FindMisplacedTexts(const WindowSample& sample);
