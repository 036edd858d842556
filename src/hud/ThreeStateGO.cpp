#include "hud/ThreeStateGO.h"

COMPONENT(ThreeStateGO)
