/*
 * Claims the contest's awards and works out which of them are due. A claim sends its request,
 * writes the claim states of the reply into the player's or the fight record, hands the awards on
 * and only then runs `done`, so the caller can redraw from the new state. The static queries ask
 * the server nothing: they combine those records with the activity's data and the loaded rows.
 * Claims for the steps of a day also depend on the map module, which knows from which day the
 * records are.
 */
#include "modules/expeditions/crossContend/ContendAwardMod.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/rankAward.h"
#include "ui/GameUi.h"

#include <map>

namespace {
const AwardFields ofStudyLevels{{{18114}, {"StudyLvAward"}}};
// With `AwardStatus` 0 nothing was paid, so no award is taken from such a reply;
// `receiveStageAward` starts a new day on the same condition.
const AwardFields ofSteps(
    {18153}, [](const Value& reply) { return reply["AwardStatus"] == 0 ? Value() : reply["AwardList"]; });

// The state in `IsGetPersonAward` and `IsGetAllianceAward` once a rank award has been claimed.
constexpr int claimed = 2;
}

void ContendAwardMod::getCrossContendRankList(int ranking, Reply done, int lastPlace) {
    const Value fields = {{"RankType", ranking}, {"Start", 0}, {"End", lastPlace}};
    fields.set("AllianceId", role()["AllianceId"]);
    // Without an actor name the main data was only routed, not taken as the player's own, and the
    // request is marked to say so.
    if (!contendMapMod().getActorName()) fields.set("IsSystem", 1);
    ask(18150, fields, [ranking, done](const Value& reply) {
        if (ranking == CrossContendMod::personal) records().personalRank = tableOr(reply["PersonalRankInfo"]);
        if (ranking == CrossContendMod::alliance) crossContendMod().takeAllianceRank(reply["AllianceRankInfo"]);
        done(reply);
    });
}

// Awards count as due only once the activity is in its award phase; before that the same data
// serves as a preview.
Value ContendAwardMod::getCrossContendRankAwardData(int ranking) {
    const Value event = activity(), own = crossContendMod().getCrossContendRankListRankData(ranking);
    const bool isDue = crossContendMod().checkActivityInAward();
    if (ranking == CrossContendMod::personal)
        return rankAward(event,
            {{"Range", event["PersonalRangeList"]}, {"AwardList", event["PersonalAwardList"]},
                {"ExtraAwardList", event["ExtraAwardList"]}, {"ExtraScoreList", event["ExtraScoreList"]},
                {"Rank", own["PersonalRank"]}, {"Score", own["PersonalScore"]}},
            isDue, role()["IsGetPersonAward"] == claimed);
    // Another ranking has no awards here: it gets an empty table, not due and not claimed.
    if (ranking != CrossContendMod::alliance) return rankAward(event, Value::table(), false, false);
    return rankAward(event,
        {{"Range", event["AllianceRangeList"]}, {"AwardList", event["AllianceLeaderAwardList"]},
            {"AlliancePAwardList", event["AllianceMemberAwardList"]}, {"Rank", own["AllianceRank"]},
            {"Score", own["AllianceScore"]}},
        isDue, role()["IsGetAllianceAward"] == claimed);
}

void ContendAwardMod::getCrossContendRankAward(int ranking, Reply done) {
    // Every ranking but the personal one is booked as the alliance's, for the claim state as well
    // as for the red point.
    ask(18151, {{"RankType", ranking}}, [this, isOwn = ranking == CrossContendMod::personal, done](const Value& reply) {
        role().set(isOwn ? "IsGetPersonAward" : "IsGetAllianceAward", claimed);
        crossContendMod().rankReds().set(isOwn ? CrossContendMod::personal : CrossContendMod::alliance, false);
        tell("update_cross_contend_rank_redPoint");
        receive(reply["AwardList"]);
        done(reply);
    });
}

Value ContendAwardMod::getActiveCfg(const Value& stageId) {
    return stageId ? findRecord(records().passRows, {{"StageId", stageId}}) : records().passRows;
}

Value ContendAwardMod::card() {
    const Value own = picked(role(), {"ActiveFreeAwardStat", "ActiveSpecialAwardStat", "SpecialAwardLock"});
    // Progress on the pass is the player's wisdom, handed over as `ActiveValue`.
    own.set("ActiveValue", role()["Wisdom"]);
    return passCard(getActiveCfg(), own);
}

Value ContendAwardMod::getCrossContendSpecialAwardlist() {
    const Value places = cfgManager()["crossContendEnvset"]["SPECIAL_ACTIVE_AWARD_SORT"];
    const Value awards = inOrderOf(places, specialAwards(getActiveCfg()));
    for (const Value& award : awards.items())
        if (award.isTable()) award.set("sortId", places[award[1].text() + "_" + award[2].text()].integer(100));
    return awards;
}

void ContendAwardMod::takePassClaims(const Value& reply) {
    // Both tracks are overwritten, whichever was claimed, so the reply has to bring the states of
    // both.
    for (const char* track : {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"}) role().set(track, reply[track]);
}

void ContendAwardMod::getCrossContendActiveAward(const Value& stageId, Reply done) {
    ask(18152, {{"StageId", stageId}}, [this, done](const Value& reply) {
        takePassClaims(reply);
        save(joined({reply["SpecialAwardList"], reply["FreeAwardList"]}));
        done(reply);
    });
}

void ContendAwardMod::getOneKeyActiveAward(Reply done) {
    send(18154, {}, [this, done](const Value& reply) {
        takePassClaims(reply);
        save(reply["AwardsList"]);
        done(reply);
    });
}

// Here `claimed` is the list of positions in `Steps`, not the constant above. A step at 30 can't
// be claimed with 25 reached, but can with 30, unless its position is in the list. A position
// without a row gives false.
bool ContendAwardMod::Steps::canClaim(int position) const {
    return rows[position] && rows[position]["ProcessValue"].number() <= reached.number() &&
           !containsId(claimed, position);
}

ContendAwardMod::Steps ContendAwardMod::stepsOf(StepType type) {
    if (type == studyTime) return {getStudyProcessCfg(), role()["StudyTime"], role()["StudyProcessAwardStat"]};
    return {getFightProcessCfg(), fightRole()["FightTimes"], fightRole()["FightProcessAwardStat"]};
}

// `done` runs only after an accepted claim. When the day has changed, before the request or by the
// server's word, the main data is loaded again instead, since positions refer to the steps of one
// day.
void ContendAwardMod::receiveStageAward(StepType type, const Value& processId, Reply done) {
    if (!goesOn()) return;
    if (contendMapMod().isFromAnotherDay()) return beginNewDay();
    send(18153, {{"AwardType", type}, {"ProcessId", processId}}, [this, type, done](const Value& reply) {
        if (reply["AwardStatus"] == 0) return beginNewDay();
        if (const Value claims = reply["ProcessAwardStat"]) {
            if (type == studyTime) role().set("StudyProcessAwardStat", claims);
            else fightRole().set("FightProcessAwardStat", claims);
        }
        if (reply["AwardList"]) takeStepAwards(reply);
        tell("update_cross_contend_stage_award_redPoint");
        tell("update_cross_contend_top_rank_redPoint");
        done(reply);
    });
}

// Vitality and speed-ups aren't in `AwardList`: they go to the contest's own counters and are
// appended only to the list on show, after `save` has had the items.
void ContendAwardMod::takeStepAwards(const Value& reply) const {
    save(reply["AwardList"]);
    const Value shown = joined({reply["AwardList"]});
    if (const std::int64_t vitality = reply["Vit"].integer(); vitality > 0) {
        // This takes the new total, not the gain: 20 remaining and 10 awarded give 30.
        crossContendMod().setCrossContendLastRecoverVitTime(fightRole()["Vit"]["Remaining"].integer() + vitality, {});
        shown.push({{"AddType", "cross_contend_vit"}, {"Count", vitality}});
    }
    if (const Value speedUps = reply["SpeedTimes"]) {
        role().set("Acceleration", role()["Acceleration"].integer() + speedUps.integer());
        tell("update_cross_contend_think_num", role()["Acceleration"]);
        shown.push({{"AddType", "cross_contend_speedtimes"}, {"Count", speedUps}});
    }
    gameUi().showNewGettAwardEffect({.itemList = shown});
}

void ContendAwardMod::beginNewDay() {
    constexpr int playIsOver = 4, dayIsNew = 5;
    // The red point is told from the callback, when the new day's records are in. Hiding the
    // windows and the toast don't wait for that.
    contendMapMod().getCrossContendMainSceneData([] { tell("update_cross_contend_stage_award_redPoint"); });
    tell("cross_contend_hide_ui");
    toastText("STAGE_AWARD", crossContendMod().checkActivityInAward() ? playIsOver : dayIsNew);
}

ContendAwardMod::LevelAward ContendAwardMod::getStudyAwardStatus() {
    // Keyed by number, so that levels are walked in ascending order and 10 comes after 9.
    std::map<std::int64_t, std::int64_t> states;
    for (const auto& [level, state] : role()["StudyLvAwardStat"].fields()) states[level.integer()] = state.integer();
    if (states.empty()) return {2, 0};
    // The lowest claimable level goes first: with states 2, 1, 1 for levels 2, 3 and 4 the answer
    // is level 3. With none claimable it is the level after the reached one, or at the highest
    // study level the last one with a state.
    for (const auto& [level, state] : states)
        if (state == 1) return {level, state};
    const std::int64_t reached = role()["StudyLv"].integer();
    if (reached < crossContend::getCrossContendStudyMaxLv()["StudyLv"].integer()) return {reached + 1, 0};
    return {states.rbegin()->first, states.rbegin()->second};
}

void ContendAwardMod::takeStudyAward(const Value& level, Reply done) {
    send(18114, {{"StudyLv", level}}, [this, done](const Value& reply) {
        role().merge(picked(reply, {"StudyLvAwardStat"}));
        receive(reply["StudyLvAward"]);
        done(reply);
    });
}
