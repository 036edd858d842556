// What the player has bought may arrive out of his sight. As soon as he has nothing else to do, the camera
// leads him from one thing to the next, waits until its crate is open, and comes back in the end. Whoever
// scrolls or goes to a bench meanwhile finds the others himself.
#pragma once
#include "engine/base/Geometry.h"

class SceneObject;

void ShowPurchase(SceneObject& thing, Vector3 place);
