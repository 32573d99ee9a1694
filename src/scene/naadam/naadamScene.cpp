/*
 * Assembles the festival's page from its tabs and registers it under its scene name, together with
 * an invitation. A full fetch asks for the main data first and for the data of play after it, and
 * an upkeep step runs at opening and each second from then on. The helpers outside the unnamed
 * namespace serve the other tabs too: wording, the reason play is shut, vitality, and costs with
 * their refusals. The ranking tab changes with the stage, counting down to the end of the festival
 * and then to the end of the awards.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/naadam/NaadamRankMod.h"
#include "modules/expeditions/naadam/NaadamTipMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/naadam/naadamTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/fromNextDay.h"
#include "scene/season/seasonAwards.h"

using namespace page;

namespace naadamPage {
std::string text(Key key, const Value& values) { return filled(textsOf("NAADAM")["PAGE"][key], values); }

std::string whyShut() {
    if (naadamMod().isInOpenPlay()) return "";
    // The festival can be in progress and yet not open to play, so the two cases are worded
    // differently.
    return text(naadamMod().checkActivityInProgress() == true ? "SHUT" : "OVER");
}

// What is left and the time of recharge come from the role's record, the full amount from the
// module.
Value vitalityCounter() {
    const Value counter = naadamMod().getRoleRecord()["VitData"];
    return {{"Remaining", counter["Remaining"]}, {"MaxRounds", naadamMod().getRoleFullVit()},
        {"ChargeAt", counter["ChargeAt"]}};
}

void showVitality(Sheet& sheet) {
    // Once the times of play are over, vitality is marked as of no use.
    page::showVitality(sheet, {.counter = vitalityCounter(), .isOfUse = !naadamMod().playTimes().areOver()});
}

Action spending(Action action, int specialItem, int count) {
    // Set even if the action is refused, and before the check below, which takes the item's name
    // from it.
    action.cost = Value::list({ITEMTYPE::SPECIAL_ITEM, specialItem, count});
    // An earlier refusal is kept. With 3 items a count of 10 is refused for lack of them, while a
    // count of 3 passes.
    if (action.refusal.empty() && itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, specialItem) < count)
        action.refusal = common("LACK", {{"{name}", itemName(action.cost)}});
    return action;
}

std::string gainsText(const Value& gains) {
    std::string line;
    // The comma goes before each gain but the first one shown: gains of 5, 0 and 3 give two
    // entries with one comma. If none is above 0, the line stays empty.
    for (const auto& [name, gain] : gains.fields())
        if (gain.integer() > 0) line += (line.empty() ? "" : ", ") + text(name) + " +" + amount(gain);
    return line;
}

Ranking rankingOf(const Value& block, const char* rankField) {
    return {block["RankList"], block[rankField], block["Score"]};
}

namespace {
bool hasRankAward() { return naadamRankMod().getRankRedPoint().person || naadamRankMod().getRankRedPoint().alliance; }

// The scores are counted first.
bool areAwardsOpen() { return naadamMod().checkActivityInAward() == true && !naadamMod().checkSpecialCalTime(); }

void showRankAwards() {
    RankAwards awards;
    // The name "cross_naadam" is the one under which rankAwards.cpp registers its handlers.
    for (const int ranking : {NaadamRankMod::personal, NaadamRankMod::alliance})
        awards.activityCfg.push_back({tableOr(naadamRankMod().getRankAwardData(ranking)), "cross_naadam", ranking});
    showRankAwardDialog(std::move(awards));
}

void showStanding(Sheet& sheet) {
    // The claims open only with the first main data after the end.
    const auto openAwards = [](const Done& done) { naadamVisitMod().getSceneData(done.after(showRankAwards)); };
    const bool isOver = naadamMod().checkActivityInAward() == true;
    Ranking ranking = rankingOf(naadamMod().getPersonRankData(), "PersonalRank");
    // Replaces the score that `rankingOf` took from the ranking's block with the one in the role's
    // record.
    ranking.myScore = naadamMod().getRoleRecord()["Score"];
    showRanking(sheet, ranking);
    sheet.countdown(common(isOver ? "AWARDS_END_IN" : "ENDS_IN"),
        naadamMod().getCrossNaadamActivity()[isOver ? "AwardEndTime" : "EndTime"]);
    // While the scores are being counted the button stays in sight, but a tap is answered with the
    // reason.
    sheet.button({.label = common("RANK_AWARDS"),
        .run = openAwards,
        .refusal = naadamMod().checkSpecialCalTime() ? text("COUNTING") : "",
        .hasDot = hasRankAward()});
    offerSeasonAwards(sheet, naadamMod().eventId(), NaadamMod::activityType);
}

// Runs at opening as well as each second, so that the page doesn't begin with a second of old
// figures. Whatever is added here must bear being repeated.
void keepTime() {
    naadamMod().getVit();
    naadamVisitMod().updateWholeActivityStage();
    naadamVisitMod().setSeasonSecondRedStatus(hasSeasonAward(NaadamMod::activityType));
    // Sent again each second for as long as the count lasts, so listeners must cope with repeats.
    if (naadamMod().checkSpecialCalTime()) eventManager().dispatchEvent("naadam_main_special_cal_time");
}

Page festivalPage() {
    static constexpr int boardLength = 99;
    const auto fetchRanking = [](Done done) {
        naadamRankMod().getNaadamLeaderboardData(NaadamRankMod::personal, boardLength, done);
    };
    const auto fetchPlay = [](const Done& done) { naadamVisitMod().getSecondSceneData(done); };
    // `done` is handed to the second request only, so the page goes on waiting until the data of
    // play has come too.
    const auto fetchAll = [=](const Done& done) {
        naadamVisitMod().getSceneData([=](const Value&) { fetchPlay(done); });
    };
    return {.title = text("TITLE"),
        .tabs = {searchTab(), helpTab(), lotteryTab(), mysteryTab(), bossTab(),
            {common("RANKING"), showStanding, fetchRanking,
                [] { return hasRankAward() || hasSeasonAward(NaadamMod::activityType); }}},
        .fetch = fromNextDay(fetchAll, fetchPlay),
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .closeOn = {"naadam_activity_end"},
        .hears = {{"push17302", [](const Value& push) { naadamVisitMod().takePush(push["data"]); }}},
        .dependsOn = areAwardsOpen,
        .opened = keepTime,
        .eachSecond = keepTime,
        .cleanUp = [] { naadamVisitMod().endVisit(); },
        .closed = [] { crossSetMod().returnToHub(); }};
}

// Nothing uses this variable by name: its constructor registers the page before `main` begins.
const PageName name(NaadamVisitMod::scene, festivalPage);
// The module is reached through functions, so it is asked when the answer is needed and not during
// static initialization.
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_NAADAM, [] { return naadamTipMod().checkShowNaadamJoinBox(); },
    [](bool wasShown) { naadamTipMod().setNaadamTipsBoxFlag(wasShown); },
    [] { return naadamMod().getCrossNaadamActivity()["EndTime"]; }));
}
}
