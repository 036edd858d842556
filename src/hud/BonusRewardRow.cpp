#include "hud/BonusRewardRow.h"

COMPONENT(BonusRewardRow)
