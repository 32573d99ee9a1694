/*
 * Ties two red dots to the role's IsBattle and ShowTips; both stay off outside the climb.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"

namespace {
const RedDots dots{
    {"cross_chess_team_mark_atk", {.listener = [] { return crossChessMod().checkCanHelpTeam(); }}},
    {"cross_chess_get_award_tip", {.listener = [] { return crossChessMod().checkCanGetAward(); }}},
};
}
