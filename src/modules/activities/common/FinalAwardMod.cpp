/*
 * Joins an activity's configured final award with the scores of its ranking to tell what the
 * player can do with it. getFinalAwardConditionCfg takes the row, has secondReach compare the
 * first with the ranks below, requires the row's ReachScore as well, and lets statusOf turn the
 * outcome into a status. canClaim reads that status and the clothes flag, so it must be given a
 * finished condition row.
 */
#include "modules/activities/common/FinalAwardMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/FINAL_AWARD_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/timed/rankAward.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int lastRank = 10000;

// What the first of the ranking must have reached, and whether it has.
struct Reach {
    Value needScore;
    bool isMet;
};

Reach secondReach(const Value& row, const ScoreOfRank& score) {
    const Value range = row["ReachRange"];
    const double top = score(1);
    // The first must beat the score at the rank that ends the range, or at rank 2 without one; a
    // tie isn't enough.
    if (row["ActivityType"] == ACTIVITY_TYPE::CROSS_TOWER) {
        const double need = score(range[2] ? range[2].within(0, lastRank) : 2);
        return {need, top > need};
    }
    // Here the needed value is a lead over the second, not a score: with floor_num 5, 20 against
    // 15 fails and 21 passes.
    if (row["ActivityType"] == ACTIVITY_TYPE::CROSS_PATROL) {
        const double lead = row["ExtraCondition"]["floor_num"].number();
        return {lead, top - score(2) > lead};
    }
    // The first must match the summed scores of a range of ranks: for ranks 2 to 4 with 40, 30 and
    // 20 he needs 90, and exactly 90 is enough.
    double sum = 0;
    for (int rank = range[1].within(1, lastRank); rank <= range[2].within(0, lastRank); rank++) sum += score(rank);
    return {sum, top >= sum};
}

int statusOf(const Value& award, bool isReached) {
    using namespace FINAL_AWARD_STATUS;
    if (dataMod().getNowTime() < dateToSec(award["EndTime"])) return CANT_GET;
    if (!isReached) return NOT_ONE;
    const bool isWorshipped = bool(activityStageMod().judgeWorship(award));
    if (award["Rank"].integer() != 1) return isWorshipped ? WORSHIP : CANT_GET;
    // An award not yet taken stays at GET even after the worship is over.
    if (award["HasGetFinalAward"].integer() == 0) return GET;
    return isWorshipped ? LOOK : YET_GET;
}
}

bool FinalAwardMod::checkShowFinalAward(const Value& activityType) const {
    return activityType != ACTIVITY_TYPE::ISLAND ||
           versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::OTHER::ISLAND_FINAL_AWARD);
}

Value FinalAwardMod::getFinalAwardCfgWithActivityType(const Value& activityType) const {
    if (!checkShowFinalAward(activityType)) return {};
    // A copy, since fields are set on it here and in getFinalAwardConditionCfg; on a shared row
    // the division by 100 would pile up with each call.
    const Value row = findRecord(dataMod().getTcData("TcFinalCondition"), {{"ActivityType", activityType}}).copy();
    if (!row) return {};
    const Value clothes = Value::table();
    for (Value award : row["DisplayAward"].items())
        if (award[1] == ITEMTYPE::CLOTHES)
            if (Value shown = findRecord(dataMod().getTcData("TcItemClothes"), {{"ItemId", award[2]}}))
                clothes.push(shown);
    row.set("MyShowDisplayCfg", clothes);
    return row;
}

Value FinalAwardMod::getFinalAwardConditionCfg(const Value& award) const {
    const Value row = getFinalAwardCfgWithActivityType(award["ActivityType"]), clothes = row["MyShowDisplayCfg"];
    if (clothes.size() == 0) return {};
    if (row["ActivityType"] == ACTIVITY_TYPE::CROSS_TOWER) row.set("ReachScore", row["ReachScore"].number() / 100);

    const auto* known = award["GetRankIndexScore"].as<ScoreOfRank>();
    // Without a score function every rank counts as 0, so a positive ReachScore is not reached.
    const ScoreOfRank score = known ? *known : [](int) { return 0.0; };
    const Reach second = secondReach(row, score);
    const bool isReached = score(1) >= row["ReachScore"].number() && second.isMet;
    row.set("ExtraList",
        {{"ClothesHaveDay", clothes[1]["FinalExpireTime"].integer(oneDay) / oneDay}, {"NeedScore1", row["ReachScore"]},
            {"NeedScore2", second.needScore}, {"Status", statusOf(award, isReached)}});
    row.set("FinalClothHasAward", award["HasGetFinalClothAward"].integer());
    return row;
}

bool FinalAwardMod::canClaim(const Value& condition, const Value& hasClothes) {
    using namespace FINAL_AWARD_STATUS;
    const Value status = condition["ExtraList"]["Status"];
    if (status == GET) return true;
    // The clothes can still be chosen after the award is taken; while the worship lasts this also
    // needs the unlocked feature.
    return hasClothes == 0 && (status == YET_GET || (status == LOOK && isClothesPickOpen()));
}

bool FinalAwardMod::isClothesPickOpen() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ANNALS::MATCH_THREE_CLOTHES);
}
