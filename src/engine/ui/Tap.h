// For tests and stories that play the game on their own.
#pragma once
#include "engine/ui/Element.h"

// Where the middle of the element is in the window, in pixels.
Vector2 PixelOf(const Element& element);

// A finger taps the element. False: it is hidden, or something else lies over it, and nothing was tapped.
bool Tap(Element& element);

// Taps what stands at that point of the level. False: it is outside of the window, or the interface covers
// it.
bool Tap(Vector3 worldPoint);
