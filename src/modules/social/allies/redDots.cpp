/*
 * Gives three red dots their tests: "allies" runs AlliesMod's own check, while the other two each
 * read one stored flag as a bool.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/social/allies/AlliesMod.h"

namespace {
const RedDots dots{
    {"allies", {.listener = [] { return alliesMod().checkAlliesRedPointStatus(); }}},
    {"allies_copy", {.actionListener = [] { return bool(alliesMod().getAlliesRedPointStatus("CopyTeamRed")); }}},
    {"allies_campaign",
        {.actionListener = [] { return bool(alliesMod().getAlliesRedPointStatus("CampaignFreeRed")); }}},
};
}
