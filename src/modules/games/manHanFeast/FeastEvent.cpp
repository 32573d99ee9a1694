/*
 * Keeps the feast's records up to date from server replies and derives its calendar and red flags
 * from them. Replies pass through updateData, which replaces whole config tables but merges the
 * activity and role records. The stage, the opening hours and the flags are then worked out from
 * what is stored. The flags build on one another: ActiveRed, LotteryRed and VitRed feed
 * SecondMenuRed, which feeds the red point of the main map, so they must be set in that order.
 */
#include "modules/games/manHanFeast/FeastEvent.h"

#include "modules/player/role/RoleMod.h"
#include "modules/timed/tableRows.h"
#include "tools/time.h"

Value FeastEvent::getActiveCfg(const Value& stageId) const {
    return stageId ? findRecord(login.passRows, {{"StageId", stageId}}) : login.passRows;
}

void FeastEvent::updateManHanFeastActivity(const Value& changes) {
    // Must come before the merge: afterwards eventId() would already give the new id, and a change
    // of event could not be told from it.
    noteEvent(changes["ActivityId"]);
    login.activity.merge(changes);
}

void FeastEvent::updateData(const Value& reply) {
    updateManHanFeastActivity(reply["ActivityCfg"]);
    for (auto [name, store] : {std::pair("ActiveCfg", &login.passRows), {"LotteryCfg", &login.lottery},
             {"ComboCfg", &login.combos}, {"PondCfg", &login.ponds}})
        if (reply[name].isTable()) *store = reply[name];

    login.role.merge(reply["RoleCfg"]);
    takePresent(login.pass, reply["RoleCfg"], {"ActiveValue"});
    takeOvertaking(reply["ExceedHistory"]);
    // Comes after the ActiveValue of RoleCfg, so a value at the top of the reply wins.
    takePresent(
        login.pass, reply, {"ActiveValue", "SpecialAwardLock", "ActiveFreeAwardStat", "ActiveSpecialAwardStat"});

    takePresent(login.reds, reply, {"LotteryRed", "UpgradeRed", "ResetRed", "ActiveRed", "VitRed"});
    if (const Value flag = reply["ActiveRankRed"]) login.reds.set("AllRed", flag);
    if (const Value flag = reply["HistoryRankRed"]) login.reds.set("OneRed", flag);
    if (reply["IsGetHistoryHighestAward"])
        takePresent(login.role, reply, {"IsGetHistoryHighestAward", "IsGetTotalAward"});
}

void FeastEvent::takeVitality(const Value& reply) const {
    if (const Value vitality = reply["VitData"]) login.role.set("Vit", vitality);
    takePresent(login.role, reply, {"BuyVitTimes"});
}

// Whom the player has overtaken is shown only until the next reply.
void FeastEvent::takeOvertaking(const Value& history) const {
    // Set even without a history, which clears both scores. With a history, a missing
    // PreviousScore becomes 0 rather than empty, so the overtaking still counts.
    login.role.set("PreviousScore", history ? Value(history["PreviousScore"].integer()) : Value());
    login.role.set("LatterScore", history["LatterScore"]);
    takePresent(login.role, history, {"CurScore"});
    if (const Value rank = history["RoleRank"]) login.role.set("OneRank", rank);
}

void FeastEvent::getMainSceneData(Reply done) {
    request(edition.action(feast::Action::mainScene), {}, [this, done](const Value& reply) {
        updateData(reply);
        // Runs after updateData so that these ranks and scores win over those merged from RoleCfg.
        takeStandings(reply);
        login.blessRed = reply["InteractionRedDot"];
        if (const Value type = reply["ActivityType"]) login.activityType = type;
        done(reply);
    });
}

void FeastEvent::takeStandings(const Value& reply) const {
    if (const Value best = reply["HistoryMaxScore"]) {
        // Written along with the score, so an old rank is never kept beside a new best.
        login.role.set("OneRank", reply["HistoryMaxScoreRank"]);
        login.role.set("OneScore", best);
    }
    if (const Value total = reply["ActiveValue"]) {
        login.role.set("AllRank", reply["ActiveRank"]);
        login.role.set("AllScore", total);
    }
    if (const Value rows = reply["HistoryMaxScoreRankList"]) login.activity.set("OneRankList", rows);
    if (const Value rows = reply["ActiveRankList"]) login.activity.set("AllRankList", rows);
}

// Calendar

std::optional<int> FeastEvent::getActivityStage() const {
    const Value times = login.activity;
    // Each phase lasts until the next begins. The added second keeps AwardEndTime itself within
    // the award stage: an end at 23:59:59 makes the event over at midnight.
    const auto phase = currentPhase(
        {{running, times["StartTime"]}, {awardStage, times["EndTime"]}, {over, dateToSec(times["AwardEndTime"]) + 1}});
    return phase ? std::optional(phase->stage) : std::nullopt;
}

std::optional<DailyPhase> FeastEvent::getDailyActivityStage() const {
    const Value hours = login.activity["OpenTime"];
    return hours ? std::optional(dailyPhase(hours)) : std::nullopt;
}

bool FeastEvent::isOpenNow() const {
    const auto today = getDailyActivityStage();
    // Both calendars must agree; an event without daily hours is never open here.
    return getActivityStage() == running && today && today->part == Daily::open;
}

bool FeastEvent::getManHanFirstDay() const { return isToday(login.activity["StartTime"]); }

std::int64_t FeastEvent::levelLimit() const {
    constexpr std::int64_t usual = 15;
    // Two lookups: the edition's activity id gives the type, and the type gives the limit, or 15
    // if no row sets one.
    const Value type = configRow("TcActivityType", {{"Id", edition.activityTypeId}})["Type"];
    return configRow("TcActivityLimitCfg", {{"ActivityType", type}})["RoleLvLimit"].integer(usual);
}

bool FeastEvent::reachesLevelLimit() const { return roleMod().getRoleInfo("RoleLv").integer() >= levelLimit(); }

// Red flags

void FeastEvent::setManhanActiveRed() {
    // passCard gets a copy, so nothing it may write reaches the stored pass.
    const Value card = passCard(login.passRows, login.pass.copy());
    setManhanRedT("ActiveRed", hasPassAward(card, login.passRows.size(), singleUnlock));
}

void FeastEvent::setManhanVitRed() {
    const Value vitality = login.role["Vit"];
    // Red while vitality is full, as 5 of 5. An unknown Remaining counts as -1, so missing
    // vitality is not taken for full.
    setManhanRedT("VitRed", isOpenNow() && vitality["MaxRounds"].integer() <= vitality["Remaining"].integer(-1));
}

void FeastEvent::setManhanSecondMenuRed() {
    setManhanRedT("SecondMenuRed", login.reds["ActiveRed"] || login.reds["LotteryRed"] || login.reds["VitRed"]);
}

bool FeastEvent::getManhanMainSceneRed() const {
    return login.reds["AllRed"] || login.reds["OneRed"] || login.reds["SecondMenuRed"];
}

void FeastEvent::setManhanMainSceneRed() {
    eventManager().dispatchEvent(
        "ui_update_man_han_red_point_visible", {{"BanquetActivity", {{"ShowRed", getManhanMainSceneRed()}}}});
}

void FeastEvent::setLocalCfgPopupsData(bool isHidden, Key box) const {
    // An empty mark undoes an earlier one, and the box shows again today.
    if (isHidden) marks("ManHanFeast").setToday(box);
    else marks("ManHanFeast").set(box, {});
}

void FeastEvent::tell(const char* event, const Value& payload) const {
    eventManager().dispatchEvent(edition.eventPrefix + std::string(event), payload);
}
