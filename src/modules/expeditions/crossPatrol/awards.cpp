/*
 * Prepares the patrol's pass and its three rankings for the shared award code. The pass is built
 * from the role record after the special track was locked for players who did not join, and the
 * same data decides its red point. For a ranking, the matching fields of the event and the role
 * are gathered under common names and handed on with whether the event is in its award phase.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/timed/passCard.h"
#include "modules/timed/rankAward.h"

namespace {
// The same two ids unlock the pass when a purchase is delivered, so both places must agree.
constexpr PassUnlocks purchases{.upToLevel = 29, .everyRow = 30};
}

// Whoever does not take part has no special track, whatever was bought.
void CrossPatrolMod::lockPassOffRoster() {
    // Overwrites the stored value instead of hiding it, so whoever reads the role record
    // afterwards sees the lock too.
    if (!login.role["JoinStatus"]) login.role.set("RechargeUnlockType", 0);
}

Value CrossPatrolMod::getActiveFuncData() {
    // Must come before the card is built, which copies the unlock type into it.
    lockPassOffRoster();
    const Value& role = login.role;
    return passCard(getPassCardAward(),
        {{"ActiveValue", role["VitUseCount"]}, {"ActiveFreeAwardStat", role["ActiveFreeAwardStatus"]},
            {"ActiveSpecialAwardStat", role["ActiveSpecialAwardStatus"]},
            {"SpecialAwardLock", role["RechargeUnlockType"]}});
}

void CrossPatrolMod::setCrossPatrolActiveRed() {
    // Without a `RedDict` there is nothing to mark. `JoinStatus` is tested first, so a player who
    // did not join gets no red point from the free awards either.
    if (Value reds = login.role["RedDict"])
        reds.set("ActiveRed",
            login.role["JoinStatus"] && hasPassAward(getActiveFuncData(), getPassCardAward().size(), purchases));
}

bool CrossPatrolMod::getCrossPatrolRechargeUnlockType() {
    lockPassOffRoster();
    return login.role["RechargeUnlockType"] != 0;
}

Value CrossPatrolMod::getRankAwardData(Ranking kind) {
    const Value &activity = login.activity, &role = login.role;
    const bool inAward = checkActivityInAward();
    Value ranking = {{"ActivityType", ACTIVITY_TYPE::CROSS_PATROL}};
    switch (kind) {
    case Ranking::personal:
        ranking.merge({{"Range", activity["PersonRangeList"]}, {"AwardList", activity["PersonAwardList"]},
            {"Rank", role["Rank"]}, {"Score", role["Score"]}});
        return rankAward(activity, ranking, inAward, role["IsGetPersonAward"].integer() > 0);
    case Ranking::alliance:
        // An alliance has two award lists, the leader's under the common name and the members'
        // beside it.
        ranking.merge({{"Range", activity["AlliesRangeList"]}, {"AwardList", activity["AlliesLeaderAwardList"]},
            {"AlliancePAwardList", activity["AlliesMemberAwardList"]}, {"Rank", role["AlliesRank"]},
            {"Score", role["AlliesScore"]}});
        return rankAward(activity, ranking, inAward, role["IsGetAlliesAward"].integer() > 0);
    case Ranking::final:
        // The score here is `RankScore`, which a tower fight sets to the floor reached, and not
        // the `Score` of the personal ranking.
        ranking.merge({{"Rank", role["Rank"]}, {"Score", role["RankScore"]},
            {"FinalAwardList", activity["FinalAwardList"]}, {"HasGetFinalAward", role["IsGetFinalAward"]},
            {"HasGetFinalClothAward", role["IsGetFinalClothAward"]}});
        // The status can arrive later, so it is written back only while this module is alive.
        return finalAward(
            activity, ranking, scoresIn(activity["PersonRankList"], 2), life.whileAlive([this](Value status) {
                setRoleData({{"IsGetFinalClothAward", status}});
            }));
    }
    return {};
}
