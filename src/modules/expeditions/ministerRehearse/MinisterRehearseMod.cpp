/*
 * Holds the client's copy of the rehearsal event and answers from it. Data come in by two ways:
 * the event block of the login or a sync goes through takeBlock, and replies to requests go
 * through updateData. What is held is split by lifetime: `login` is rebuilt by each init, while
 * `kept` is emptied by forgetEvent. Red dot, rank pages and records are worked out from both when
 * a screen or the hub asks.
 */
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"

#include "configs/CfgManager.h"
#include "enum/OTHER.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/rankAward.h"
#include "tools/time.h"

#include <algorithm>

namespace {
// Left the name under which the advanced level reports a value, right the one that is read
// afterwards; updateData copies left onto right.
constexpr std::pair<const char*, const char*> advancedTwins[] = {{"AdvancedScore", "CurScore"}, {"AdvancedHp", "CurHp"},
    {"AdvancedStepCount", "CurStepCount"}, {"AdvancedStep", "CurStep"}, {"AdvancedNextStep", "NextStep"},
    {"AdvancedCheatBuff", "CheatBuff"}, {"AdvancedMaxStepCount", "TodayMaxStepCount"},
    {"AdvancedProcessAwardStat", "ProcessAwardStat"}};
}

// `login` is reset before the block is taken, since takeBlock writes the block and its flags into
// it. Of the configuration only the end time is known here; the rest arrives as `ActivityCfg` with
// a reply.
void MinisterRehearseMod::init() {
    login = {};
    const Value block = tableOr(dataMod().getRoleData("CrossRehearseActivity"));    // empty once the event is over
    takeBlock(block);
    login.personRank = block["PersonRank"].integer();
    kept->activity = picked(block, {"EndTime"});
}

// The minister is read out of the role record before that record is cleared. He is still needed
// afterwards: applyQuality raises him for awards marked `LastEvent`.
void MinisterRehearseMod::forgetEvent() {
    login = {.lastMinister = kept->role["MinisterCfgId"]};
    kept.clear();
}

// The id is noted while eventId() still answers with the previous one. Block and flags are stored
// only after that, because forgetEvent replaces the whole of `login`.
void MinisterRehearseMod::takeBlock(const Value& block) {
    noteEvent(block["ActivityId"]);
    kept->activityId = block["ActivityId"];
    login.block = block;
    setMinisterRehearseRed(block);
}

// A block without an id empties the held block and leaves flags, role record and configuration as
// they are. Otherwise the end times are merged, not assigned as in init, so that a configuration
// already received from a reply stays complete.
void MinisterRehearseMod::syncCrossRehearseData(const Value& block) {
    if (!block["ActivityId"]) {
        login.block = Value::table();
        return;
    }
    takeBlock(block);
    eventManager().dispatchEvent("minister_rehearse_update_enter_red_point");
    eventManager().dispatchEvent("update_minister_rehearse_rank_redPoint");
    if (block["PersonRank"]) login.activeRank.set("Rank", block["PersonRank"]);
    kept->activity.merge(picked(block, {"EndTime", "AwardEndTime"}));
}

// Takes whatever parts a reply has; absent ones mostly leave the held state alone. `ExceedHistory`
// is the exception: it is replaced each time, so a record counts for one reply only. The single
// role fields come after `RoleCfg`, which would otherwise overwrite them.
void MinisterRehearseMod::updateData(const Value& reply, Level level) {
    if (reply["ActivityCfg"].isTable()) kept->activity = reply["ActivityCfg"];
    if (const Value role = reply["RoleCfg"]; role.isTable()) {
        kept->role = role;
        if (role["ActiveValue"])
            seasonMod().setSecondStageStatus(activityType, "nowProgressValue", role["ActiveValue"]);
        // With `AdvancedScore` 300 and `CurScore` 120 the advanced level ends up with `CurScore`
        // 300. A twin that is missing leaves the current value.
        if (level == advanced)
            for (const auto& [twin, current] : advancedTwins)
                if (role[twin]) role.set(current, role[twin]);
    }
    if (reply["MinisterCfgId"]) kept->role.set("MinisterCfgId", reply["MinisterCfgId"].integer());
    kept->role.merge(picked(reply, {"ProcessAwardStat"}));
    login.exceedHistory = tableOr(reply["ExceedHistory"]);
    if (reply["ActiveRank"]) login.activeRank = tableOr(reply["ActiveRank"]["RankData"]);
    if (reply["HistoryMaxRank"]) kept->historyRank = reply["HistoryMaxRank"]["RankData"];
    if (const Value claimed = reply["SecondAwardStatus"])
        seasonMod().setSecondStageStatus(activityType, "secondAwardStatus", claimed);
}

void MinisterRehearseMod::getMinisterRehearseSceneData(Callback<> done) {
    send(17001, {}, [this, done](const Value& reply) {
        updateData(reply);
        done();
    });
}

// Without a previous score nothing was beaten. With one, rank 1 gives `ofAll` and rank 3, for
// example, `personal`.
MinisterRehearseMod::Record MinisterRehearseMod::getMinisterHistoryRank() const {
    if (!login.exceedHistory["PreviousScore"]) return Record::none;
    return login.exceedHistory["RoleHistoryRank"] == 1 ? Record::ofAll : Record::personal;
}

bool MinisterRehearseMod::checkMinisterRehearseActivityOpen() const {
    return isNowBetween(kept->activity["StartTime"], kept->activity["AwardEndTime"]);
}

bool MinisterRehearseMod::getMinisterRehearseQualifications() {
    const Value condition = cfgManager()["envset"]["OTHER_UNLOCK_CONDITION"][OTHER::MINISTER_REHEARSE];
    return roleMod().getRoleInfo("RoleLv").integer() >= condition[2].integer();
}

// The flag is kept twice, as the block is handed out on its own. An empty block stands for no
// event and must stay empty, so it gets no flag.
void MinisterRehearseMod::setSeasonSecondRedStatus(bool isRed) {
    if (login.block.size() > 0) login.block.set("SeasonSecondRed", isRed);
    login.reds.set("SeasonSecondRed", isRed);
}

// Below the required level there is no dot at all. `VitRed` counts only while the player can play,
// that is within the daily hours and before the end; the other five count at any time.
bool MinisterRehearseMod::updateMinisterRehearseRedStatus() const {
    if (!getMinisterRehearseQualifications()) return false;
    const auto isRed = [this](const char* flag) { return bool(login.reds[flag]); };
    const bool canPlay = dailyPhase(login.block["OpenTime"], Edges::both).part == Daily::open &&
                         dataMod().getNowTime() < dateToSec(login.block["EndTime"]);
    const auto atAnyTime = {"HistoryRankRed", "ActiveRankRed", "ProcessRed", "ActiveRed", "SeasonSecondRed"};
    return (canPlay && isRed("VitRed")) || std::ranges::any_of(atAnyTime, isRed);
}

// The rank found is remembered as the fallback for the next call, so it outlasts an `activeRank`
// that comes without a rank.
Value MinisterRehearseMod::getAllRank() {
    login.personRank = login.activeRank["Rank"].integer(login.personRank);
    return login.personRank;
}

// Both rankings share one page layout, so the history or active lists are put under the common
// names `AwardList` and `Range`. Awards can be claimed between the end of the event and the end of
// the award time.
Value MinisterRehearseMod::ministerRehearseRankActivityDate(Ranking ranking) const {
    const bool isHighest = ranking == highestScore;
    const Value activity = kept->activity,
                page = picked(isHighest ? kept->historyRank : login.activeRank, {"Rank", "Score"});
    page.merge({{"AwardList", activity[isHighest ? "HistoryAwardList" : "ActiveAwardList"]},
        {"Range", activity[isHighest ? "HistoryRangeList" : "ActiveRangeList"]}});
    if (!isHighest) page.merge(picked(activity, {"ExtraAwardList", "ExtraScoreList"}));
    return rankAward(activity, page, isNowBetween(activity["EndTime"], activity["AwardEndTime"]),
        kept->role[isHighest ? "IsGetHistoryHighestAward" : "IsGetTotalAward"] == 1);
}

// The rows go to the ranking that was asked for, which is why `ranking` is captured. A reply
// without a table of rows keeps the old ones.
void MinisterRehearseMod::getMinisterRehearseRank(int ranking, int endIndex, Reply done) {
    send(17010, {{"RankType", ranking}, {"End", endIndex}, {"Start", 0}}, [this, ranking, done](const Value& reply) {
        updateData(reply);
        if (reply["RankData"].isTable())
            (ranking == highestScore ? kept->historyRank : login.activeRank) = reply["RankData"];
        done(reply);
    });
}

// Flag and claim mark are set here, without waiting for another reply, and before the event goes
// out, so that its listeners find the new state.
void MinisterRehearseMod::getMinisterRehearseRankAward(int ranking, Reply done) {
    send(17011, {{"RankType", ranking}}, [this, isHighest = ranking == highestScore, done](const Value& reply) {
        updateData(reply);
        receive(reply["Award"]);
        login.reds.set(isHighest ? "HistoryRankRed" : "ActiveRankRed", false);
        kept->role.set(isHighest ? "IsGetHistoryHighestAward" : "IsGetTotalAward", 1);
        eventManager().dispatchEvent("update_minister_rehearse_rank_redPoint");
        done(reply);
    });
}
