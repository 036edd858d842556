#include "hud/TextImgPair.h"

COMPONENT(TextImgPair)
