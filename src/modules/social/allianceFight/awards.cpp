/*
 * Fetches and claims the awards of the war and keeps their red dots in step. A claim marks the
 * matching record, puts out its flag and hands the goods to the item module. Rankings go through
 * two steps: `initRankAwardCfg` fetches a record and stores it with its period, then
 * `getRankAwardCfg` judges from the present time and the rank whether its award can be had.
 * Without the first step the second has nothing to return.
 */
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/social/allianceFight/AllianceSiegeMod.h"
#include "modules/timed/rankAward.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
enum AchieveStatus { outOfReach, claimable, claimed };

struct Ranking {
    int type, action;
    const char* flag;
};

// Every name but the first two ends up at the siege's ranking, so callers that may get other names
// must check them beforehand, as `getAwardRedDict` does.
Ranking rankingOf(const Value& list) {
    if (list == "integral") return {1, 14621, "ScoreRankRed"};
    if (list == "kill") return {2, 14622, "KillNumRankRed"};
    return {3, 14625, "SiegeRankRed"};
}

Value rankAwardOf(const Value& reply) {
    const Value record = picked(reply, {"Rank", "Score", "RankList", "status"});
    // Only an explicit 0 makes the award claimable; any other value, or none, counts as claimed.
    record.set("AchieveStatus", reply["IsAward"] == 0 ? claimable : claimed);
    // Both lists get one element per row, so an award is found at the position of its range.
    const Value ranges = record.make("Range"), awards = record.make("AwardList");
    for (const Value& row : reply["RankCfgList"].items()) {
        ranges.push(Value::list({row["RankMin"].integer(), row["RankMax"].integer()}));
        awards.push(tableOr(row["Award"]));
        // The list of members' awards comes into being only when a row has one.
        if (const Value ofMembers = row["LeaguerAward"]) record.make("AlliancePAwardList").push(ofMembers);
    }
    return record;
}
}

// Without a kind it asks for any award. The flags of the battle's awards are the kind with "Red"
// added, so `FightAward` is looked up as `FightAwardRed`; an unknown kind gives false.
bool AllianceFightMod::getAwardRedDict(const Value& kind) const {
    if (!kind) return getboxAwardStatus();
    if (kind == "integral" || kind == "kill" || kind == "hetuala") return bool(getRedDict()[rankingOf(kind).flag]);
    const bool isOfBattle = kind == "AllianceAward" || kind == "FightAward" || kind == "KillHeadAward";
    return isOfBattle && getRedDict()[kind.text() + "Red"];
}

bool AllianceFightMod::getboxAwardStatus() const {
    for (const Value& flag : getRedDict().items())
        if (flag) return true;
    return false;
}

// The summary in the role data, which the alliance's red dots read, is worked out after the flag
// is cleared. It stays lit while another award waits.
void AllianceFightMod::putOut(const char* flag) {
    setAwardRedDict(flag, false);
    dataMod().getTbData()["RoleData"].set("AllianceBattleRankRed", getboxAwardStatus());
}

void AllianceFightMod::getAllianceBattleAwards(AwardType type, Reply done) {
    sendWithoutId(14620, {{"ActivityId", getActivityId()}, {"AwardType", type}}, [=, this](const Value& reply) {
        if (type == AwardType::alliance) {
            // The alliance's award is marked in the match data along with who fetched it; a
            // personal one is marked in the player's own dispatch, if there is one.
            getAllianceBattle().make("AllianceMatchData").merge({{"IsAward", 1}, {"Getter", roleMod().getNickName()}});
            putOut("AllianceAwardRed");
        } else {
            if (const Value own = getOwnDispatch()) own.set("IsAward", 1);
            putOut("FightAwardRed");
        }
        itemMod().receive(reply["Award"]);    // first: the totals have its contribution in them
        allianceMod().setAlliance(reply, "Exp");
        allianceMod().takeContribution(reply);
        done(reply);
    });
}

void AllianceFightMod::getAllianceBattleKillAwards(Reply done) {
    sendWithoutId(14624, {}, [=, this](const Value& reply) {
        if (const Value own = getOwnDispatch()) own.set("IsKillHeadAward", 1);
        putOut("KillHeadAwardRed");
        itemMod().receive(reply["Award"]);
        done(reply);
    });
}

void AllianceFightMod::initRankAwardCfg(const Value& list, Reply done) {
    const Ranking ranking = rankingOf(list);
    sendWithoutId(ranking.action, {{"RankType", ranking.type}}, [=, this](const Value& reply) {
        const Value record = rankAwardOf(reply);
        // The period is fixed at this moment, from the siege record or the calendar, so the entry
        // must have brought their data before.
        record.merge(periodOf(list));
        login.rankAwards.set(list.text(), record);
        done(record);
    });
}

// For the siege the names shift: `FightEndTime` closes the ranking, and `EndTime` ends the time
// for fetching awards. The other rankings take both moments from the calendar.
Value AllianceFightMod::periodOf(const Value& list) const {
    if (list == "hetuala") {
        const Value siege = allianceSiegeMod().getAllianceSiege();
        return {
            {"StartTime", siege["StartTime"]}, {"EndTime", siege["FightEndTime"]}, {"AwardEndTime", siege["EndTime"]}};
    }
    const Cycle cycle = getActivityTime();
    return {{"StartTime", secToDate(cycle.start)}, {"EndTime", secToDate(cycle.rankingClose)},
        {"AwardEndTime", secToDate(cycle.end)}};
}

Value AllianceFightMod::getRankAwardCfg(const Value& list) const {
    const Value record = login.rankAwards[list];
    if (!record) return {};
    record.set("ActivityId", list);
    // The stored record itself is changed. With ranges 1 to 3 and 4 to 10, rank 5 is out of reach
    // until the end time; from then on the range no longer stands in the way. `IsAward` is not
    // copied when the record is fetched, so unless `setRankAwardCfg` adds it, the status already
    // stored remains at that point.
    const bool isClosed = dataMod().getNowTime() >= dateToSec(record["EndTime"]);
    if (record["IsAward"] == 1) record.set("AchieveStatus", claimed);
    else if (!isClosed || !isRanked(record["Rank"], record["Range"])) record.set("AchieveStatus", outOfReach);
    else if (record["IsAward"] == 0) record.set("AchieveStatus", claimable);
    return record;
}

void AllianceFightMod::setRankAwardCfg(const Value& list, Key field, const Value& value) {
    if (const Value record = login.rankAwards[list]) record.set(field, value);
}

void AllianceFightMod::getRankAward(const Value& list, Reply done) {
    const Ranking ranking = rankingOf(list);
    sendWithoutId(14623, {{"RankType", ranking.type}}, [=, this](const Value& reply) {
        itemMod().receive(reply["Award"]);
        // The flag and the status are changed before the event, so listeners that read them see
        // the award as fetched.
        putOut(ranking.flag);
        setRankAwardCfg(list, "AchieveStatus", claimed);
        eventManager().dispatchEvent("ui_update_hetuala_btn_red_point");
        done(reply);
    });
}
