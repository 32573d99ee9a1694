/*
 * Keeps the state behind the entrance to the pageants and works out their red dots. Synced values
 * go through follow, which stores and announces them; the dots combine the list of attended
 * pageants with the fuller data of the current one. getbanquetCount also refreshes its stored
 * count, so the checks built on it can change state.
 */
#include "modules/activities/crossBanquet/CrossBanquetMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/crossBanquet/pageantRules.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/joinLimit.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

namespace {
Value follow(Value& stored, const Value& told, const char* event) {
    // Only none means reading, so false is stored too. The event fires even when the value is
    // unchanged, so a listener must read without an argument or it would set itself off again.
    if (!told.isNone()) {
        stored = told;
        eventManager().dispatchEvent(event);
    }
    return stored;
}
}

Value CrossBanquetMod::getBanquetInviteCount(const Value& count) {
    // A count that tests false becomes none and leaves the stored one as it was.
    return follow(login.inviteCount, count ? count : Value(), "update_crosss_banquet_invite_btn");
}

Value CrossBanquetMod::getIsBanquetEnter(const Value& flag) {
    return follow(login.isGoing, flag, "ui_update_cross_banquet_btn_visible");
}

Value CrossBanquetMod::getRedStatus(const Value& flag) {
    return follow(login.hasStageAward, flag, "ui_update_cross_banquet_btn_point");
}

bool CrossBanquetMod::getBanquetCondition() const {
    return login.isGoing && !seasonMod().checkSeasonStageIsEnd() &&
           roleMod().getRoleInfo("RoleLv").integer() >= joinLimit(ACTIVITY_TYPE::SEASON_ACTIVITY, {15, 0}).level;
}

std::int64_t CrossBanquetMod::getbanquetCount(const Value& constantRole) {
    // Without a field to read, the count from the last call stays.
    if (const char* left = getBanquetTypeAndStatus(constantRole).left()) login.hostable = constantRole[left].integer();
    return login.hostable;
}

bool CrossBanquetMod::isHost() const { return isSameId(login.host, roleMod().getRoleInfo("RoleGuid")); }

bool CrossBanquetMod::getJoinListRedStatus(const Value& attended) {
    const bool isOwn = isSameId(attended["HoldRoleGuid"], roleMod().getRoleInfo("RoleGuid"));
    // For his own pageant the claims as host come first, with StageAwardStat as the fallback.
    const Value asHost = isOwn ? attended["HoldStageAwardStat"] : Value();
    return hasUnclaimedStage(attended, firstOf({asHost, attended["StageAwardStat"]}));
}

bool CrossBanquetMod::getJoinBanquetRedStatus() const { return filter(login.joined, getJoinListRedStatus).size() > 0; }

bool CrossBanquetMod::getBanquetRedStatus() const {
    // Of the current one more is known than the list says.
    for (const Value& attended : login.joined.items())
        if (!isSameId(attended["HoldRoleGuid"], login.host) && getJoinListRedStatus(attended)) return true;
    // When he hosts the current pageant it is left out here, as it was in the loop.
    return !isHost() && getBtnRedPointStatus();
}

bool CrossBanquetMod::getBtnRedPointStatus() const {
    return (login.attendee.size() > 0 || isHost()) && hasUnclaimedStage(login.pageant, login.claims);
}

bool CrossBanquetMod::getCreateBtnRedPointStatus(const Value& constantRole) {
    return getbanquetCount(constantRole ? constantRole : seasonMod().getSeasonActivityData()["ConstantRole"]) > 0;
}

bool CrossBanquetMod::allRedStatus(const Value& constantRole) {
    // The stored count of pageants left to hold isn't refreshed when the first test already holds.
    return getBtnRedPointStatus() || getCreateBtnRedPointStatus(constantRole);
}
