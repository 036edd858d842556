#include "equipment/relics/CollectionsWindow.h"

COMPONENT(CollectionsWindow)
COMPONENT(CollectionsButton)
