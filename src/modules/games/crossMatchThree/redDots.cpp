/*
 * Answers by name whether a red dot of the event is lit, and works out the one on the hub button.
 * That one is stored in `ShowRed`: setCrossSetBtnRed computes it from the others, and asking for
 * "Cross_set" merely reads what was stored last.
 */
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/games/crossMatchThree/MatchThreeAchieveMod.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossMatchThree/MatchThreeShopMod.h"
#include "modules/games/crossMatchThree/grades.h"

#include <algorithm>
#include <array>

bool CrossMatchThreeMod::getRedPointStatus(std::string_view name) const {
    if (name == "Cross_set") return bool(login.activity["ShowRed"]);
    if (name == "Final_Award") return matchThreeAwardMod().hasFinalAwardRed();
    if (name == "Rank") return matchThreeAwardMod().hasRankRed();
    if (name == "Active") return matchThreeAwardMod().hasPassRed();
    if (name == "Achievement") return matchThreeAchieveMod().canClaim();
    if (name == "Head_shop") return matchThreeShopMod().hasRed();
    // A name not listed here gives false.
    return name == "Second_Season_Red" && login.flags["_secondSeasonRed"];
}

bool CrossMatchThreeMod::setCrossSetBtnRed() {
    const Value vitality = login.role["VitData"];
    // Without vitality data there is no dot; the check keeps missing counts from comparing as
    // full.
    const bool isFull = vitality && vitality["Remaining"].integer() >= vitality["MaxRounds"].integer();
    const bool hasOpenGame = isGameOpen(matchThree::normalLevel) || isGameOpen(matchThree::highLevel);
    // "Cross_set" must stay out of this list: it reads the stored result, so once lit the dot
    // would keep itself lit.
    const bool isRed =
        (hasOpenGame && (getActivityStatus("Apply") || getActivityStatus("Award"))) ||
        (isFull && judgeActState().stage == COMMON_ACTIVITY_STAGE::DAILY_OPEN) ||
        std::ranges::any_of(std::array{"Rank", "Active", "Achievement", "Head_shop", "Second_Season_Red"},
            [this](const char* name) { return getRedPointStatus(name); });
    login.activity.set("ShowRed", isRed);
    return isRed;
}
