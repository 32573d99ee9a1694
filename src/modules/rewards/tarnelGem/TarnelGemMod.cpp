/*
 * Works out which membership gifts can be claimed, and claims them. The platform's user data says
 * whether the player is a member and the role's record what was claimed before; both are turned
 * into statuses that the queries read. These are worked out at init and adjusted after a claim, so
 * a membership or role level that changes in between shows only when tarnelGemAwardStatus runs
 * again.
 */
#include "modules/rewards/tarnelGem/TarnelGemMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value platformUser() { return loginMod().getData("getThirdUserInfo"); }

TarnelGemMod::SingleStatus statusOf(bool isClaimed, bool isOpen) {
    return isClaimed ? TarnelGemMod::claimed : isOpen ? TarnelGemMod::claimable : TarnelGemMod::closed;
}
}

void TarnelGemMod::init() {
    record = tableOr(dataMod().getRoleData("TbRoleTarnelGift"));
    statuses = Value::table();
    tarnelGemAwardStatus(true);
}

void TarnelGemMod::tarnelGemAwardStatus(bool full) {
    const Value user = platformUser();
    const bool isMember = user["yVipLevel"].integer() > 0;
    if (full)
        statuses.merge({{"NewbieStatus", statusOf(record["NewbieStatus"] == claimed, isMember)},
            {"DailyTime", statusOf(isToday(record["DailyTime"]), isMember)},
            {"ExtraDailyTime", statusOf(isToday(record["ExtraDailyTime"]), user["yYearVip"].integer() > 0)}});

    const Value levels = Value::table();
    const std::int64_t roleLevel = dataMod().getRoleData("TbRole")["RoleLv"].integer();
    // A gift's position is also the role level it asks for, and CurLv is the last position
    // claimed. For a member with CurLv 2 and role level 4, five gifts give claimed, claimed,
    // claimable, claimable, ahead.
    for (int position = 1, count = getTarnelGemAwardCfg(levelGift).size(); position <= count; ++position) {
        if (position <= record["CurLv"].integer()) levels.push(levelClaimed);
        else if (!isMember) levels.push(levelClosed);
        else levels.push(position <= roleLevel ? levelClaimable : levelAhead);
    }
    statuses.set("CurLv", levels);
}

bool TarnelGemMod::ifGetAward(int position) const {
    // The first claimable gift is the limit: if that is the third, positions 1 to 3 pass and 4
    // does not. With none claimable, only the first passes.
    for (auto [first, status] : statuses["CurLv"].fields())
        if (status == levelClaimable) return position <= first.integer();
    return position <= 1;
}

bool TarnelGemMod::ifTarnelGemAward() const {
    return eachTarnelGemAwardStatus("NewbieStatus") || eachTarnelGemAwardStatus("daily") ||
           eachTarnelGemAwardStatus("CurLv");
}

bool TarnelGemMod::eachTarnelGemAwardStatus(std::string_view tab) const {
    if (tab == "NewbieStatus") return statuses[tab] == claimable;
    if (tab == "daily") return statuses["DailyTime"] == claimable || statuses["ExtraDailyTime"] == claimable;
    return tab == "CurLv" && containsId(statuses[tab], levelClaimable);
}

Value TarnelGemMod::getTarnelGemAwardCfg(GiftType type) const {
    const Value rows = filtered(dataMod().getTcData("TcTarnelGift"), {{"GiftType", type}});
    return type == daily || type == levelGift ? rows : tableOr(rows[1]);
}

void TarnelGemMod::getTarnelGemAward(GiftType type, Reply done) {
    const Value user = platformUser();
    const Value fields = {{"GiftType", type}, {"ZVUid", user["ID"]}, {"ZVKey", user["Key"]}, {"ZVPid", user["PID"]}};
    send(19902, fields, [=, this](const Value& reply) {
        if (type == levelGift) {
            // CurLv bears on the level gifts alone, so the other statuses are left as they are.
            record.merge(picked(reply, {"CurLv"}));
            tarnelGemAwardStatus(false);
        } else {
            const char* field = type == newbie ? "NewbieStatus" : type == daily ? "DailyTime" : "ExtraDailyTime";
            // The daily gifts keep the date of the claim, which isToday looks at when the statuses
            // are next worked out in full.
            record.set(field, type == newbie ? Value(claimed) : Value(secToDate(dataMod().getNowTime())));
            statuses.set(field, claimed);
        }
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}
