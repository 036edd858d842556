#include "engine/ui/Effect.h"

COMPONENT(Effect)
