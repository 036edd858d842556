#pragma once
#include "engine/ui/Element.h"

// On the canvas, where things fly from and to.
inline Vector2 CentreOf(const Element& element) { return element.ToCanvas(element.Size() * .5f); }
