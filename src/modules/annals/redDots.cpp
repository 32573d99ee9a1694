/*
 * Defines the red dot "king_achievement", whose listener asks annalsMod for its status.
 */
#include "modules/redDot/RedDots.h"
#include "modules/annals/AnnalsMod.h"

namespace {
const RedDots dots{{"king_achievement", {.actionListener = [] { return annalsMod().getKingAchievementRedStatus(); }}}};
}
