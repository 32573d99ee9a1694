/*
 * Shows the `king_achievement` dot while the player's `MonarchShowRed` is set.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/rewards/annals/AnnalsMod.h"

namespace {
const RedDots dots{{"king_achievement", {.actionListener = [] { return annalsMod().getKingAchievementRedStatus(); }}}};
}
