#include "engine/objects/ObjectActivator.h"

COMPONENT(ObjectActivator)
