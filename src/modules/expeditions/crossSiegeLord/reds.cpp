/*
 * Decides which of the event's buttons show a red dot. getSiegeRedPointStatus turns a key into its
 * check, which either reads a flag of the synced data or asks the award, achievement or item
 * module. setCrossSiegeSetBtnRed combines several of these keys and stores the outcome as ShowRed,
 * which the key Cross_set only reads back, so that dot is as fresh as the last call.
 */
#include "enum/SIEGE_LORD.h"
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAchieveMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"

#include <algorithm>

using namespace SIEGE_LORD::SIEGE_LORD_STATUS;

bool CrossSiegeLordMod::canClaimRank(const char* rank, const char* ranges, const char* claimed) const {
    return activityStageMod().checkRankRedStatus(
        getCrossSiegeLordStage().stage, login.role[rank], login.activity[ranges], login.role[claimed], AWARD);
}

bool CrossSiegeLordMod::isRoyalRed() const {
    const Stage now = getCrossSiegeLordStage();
    // Once the event is over nothing shows here, even if an award is still open; getLordRankRed
    // makes no such check.
    if (now.stage == AFTER_END) return false;
    return canClaimRank("RoyalRank", "RoyalRangeList", "HasRoyalAward") ||
           (login.role["HasRoyalAchieveAward"] && !now.isBeforeHours) ||
           (login.activity["LordRank1"] && now.stage != DAILY_CLOSE);
}

bool CrossSiegeLordMod::getSiegeRedPointStatus(std::string_view key) const {
    if (key == "Cross_set") return bool(login.activity["ShowRed"]);
    if (key == "Final_Award") return siegeLordAwardMod().isFinalAwardRed();
    if (key == "Rank")
        return canClaimRank("PersonRank", "PersonRangeList", "HasPersonAward") ||
               canClaimRank("AlliesRank", "AlliesRangeList", "HasAlliesAward") || siegeLordAwardMod().isFinalAwardRed();
    if (key == "Active") return siegeLordAwardMod().isPassRed();
    if (key == "Achievement") return siegeLordAchieveMod().canClaim();
    if (key == "LordRank") return isRoyalRed();
    if (key == "WareHouse") return siegeLordItemMod().getWareHouseRed();
    if (key == "ReportInfo") return bool(login.activity["ReportStatus"]);
    if (key == "BaseCamp") return bool(login.activity["AlliesCoinStatus"]);
    if (key == "SpecialAchievement") return siegeLordAchieveMod().canClaimSpecial();
    // An unknown key ends here too and gives false.
    return key == "SecondSecondRed" && login.flags["_secondSeasonRed"];
}

bool CrossSiegeLordMod::setCrossSiegeSetBtnRed() {
    // Cross_set must stay out of this list: it reads the value stored below, so once red it would
    // keep itself red.
    static constexpr const char* keys[] = {
        "Rank", "Active", "Achievement", "LordRank", "ReportInfo", "SecondSecondRed"};
    const bool isRed = std::ranges::any_of(keys, [this](const char* key) { return getSiegeRedPointStatus(key); });
    login.activity.set("ShowRed", isRed);
    return isRed;
}

bool CrossSiegeLordMod::getCrossSiegeLordMainRed() const {
    return login.role["HasRoleRoster"] &&
           (getSiegeRedPointStatus("Achievement") || getSiegeRedPointStatus("ReportInfo"));
}

bool CrossSiegeLordMod::getLordRankRed() const {
    return canClaimRank("RoyalRank", "RoyalRangeList", "HasRoyalAward") || login.role["HasRoyalAchieveAward"];
}
