/*
 * Builds the awards tab and the boxes it opens. fetchAwards loads the achievements and, outside a
 * lock, the milestones; showAwards then draws the score, two achievement lists, the milestones and
 * the buttons to the pass, the player ranking and the royal awards. The drawing functions read the
 * role and activity data that the modules hold, and a claim hands its Done to the module's
 * request. rankingOf also serves createLeaderBoard, so the ranking box and the boards of the rank
 * awards dialog build their rows alike.
 */
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAchieveMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/timed/rankAward.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossSiegeLord/SiegeLordUi.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;
using namespace CLASS_TASK_TYPE_CFG;
using Awards = SiegeLordAwardMod;

namespace conquestPage {
namespace {
// A single claim names the class, the row's TaskType and the step, while claiming all needs the
// class alone. The class is captured by value because both callbacks run long after this call has
// returned.
void showAchievementsOf(Sheet& sheet, int taskClass, const char* heading) {
    const auto claim = [taskClass](const Value& row, std::int64_t step, Done done) {
        siegeLordAchieveMod().requestReceiveAchieveRewared(taskClass, row["TaskType"], step, done);
    };
    const auto claimAll = [taskClass](Done done) { siegeLordAchieveMod().getOneKeyAchieveRewared(taskClass, done); };
    showAchievements(sheet, {.achievements = siegeLordAchieveMod().ofClass(taskClass),
                                .classId = taskClass,
                                .claim = claim,
                                .claimAll = claimAll,
                                .heading = text(heading)});
}

// The step's index picks the goal from CountData and the prize from AwardList, and goes back in
// the claim, so the two lists must stay parallel. Progress is one figure for the whole task: with
// goals of 10 and 20 and a progress of 12, the rows show 12 of 10 and 12 of 20.
Row milestoneRow(const Value& step) {
    const Value row = SiegeLordAchieveMod::specialRow(), type = row["TaskType"];
    const std::int64_t index = step["index"].integer(), goal = row["CountData"][index].integer();
    Row shown = taskRow(
        taskName(SiegeLordAchieveMod::getSiegeLordAchievementTaskTypeCfg(type, SPECIAL_SIEGE_LORD), goal),
        {siegeLordAchieveMod().specialProgress(), goal}, row["AwardList"][index], StepState(step["status"].integer()),
        [type, index](Done done) { siegeLordAchieveMod().requestSpecialAchieveRewared(type, index, done); });
    // The row keeps its claim button in a truce, but each action then carries the lock's text as
    // its refusal.
    if (const std::string truce = actionLock(); !truce.empty())
        for (Action& claim : shown.actions) claim.refusal = truce;
    return shown;
}

// They can be neither fetched nor claimed in a truce, so what was not fetched before one is not known.
void showMilestones(Sheet& sheet) {
    // Here battleLock is tested and not actionLock: a mere truce leaves the section visible with
    // its reason written under the heading, while a player with no part in the battle sees nothing
    // of it.
    if (!SiegeLordAchieveMod::specialRow() || !battleLock().empty()) return;
    sheet.heading(text("SPECIAL"));
    if (const std::string truce = actionLock(); !truce.empty()) sheet.paragraph(truce);
    if (isToday(event()["EndTime"])) sheet.paragraph(text("LAST_MILESTONES"));
    // hasSpecial arrives from fetchAwards only after the milestone request has called back. In a
    // truce that flag is absent, so rows appear only if the role data already holds a list from
    // before.
    if (sheet.fetched["hasSpecial"] || own()["PersonSpecialAchieveList"])
        sheet.rows(siegeLordAchieveMod().sortSiegeLordSpecialAchievementTask2().first, milestoneRow);
}

void showPassCard(Sheet& sheet) {
    const Value card = siegeLordAwardMod().getActiveFuncData();
    // Both claims wrap their Done in withAwardBox. One takes a single stage by its StageId, the
    // other asks for whatever can be claimed at once.
    Pass pass{.rows = Awards::passRows(),
        .card = card,
        .unlocks = Awards::passUnlocks(),
        .claim = [](const Value& row, bool,
                     Done done) { siegeLordAwardMod().requestActiveAward(row["StageId"], withAwardBox(done)); },
        .claimAll = [](Done done) { siegeLordAwardMod().onekeyRequestActiveAward(withAwardBox(done)); }};
    // Anybody else would pay for a track that stays locked.
    const auto isOnRoster = [] { return crossSiegeLordMod().getActivityData()["IsOnRoster"] == 1; };
    // The roster is checked twice: here, to decide whether offers are attached at all, and again
    // in isOnOffer, which can also turn false later if the activity ends. The card is passed as a
    // function so that it is read anew, not frozen at the time of drawing.
    if (isOnRoster())
        pass.offers = passOffers({.unlocks = pass.unlocks,
            .card = [] { return siegeLordAwardMod().getActiveFuncData(); },
            .rowCount = pass.rows.size(),
            .event = crossSiegeLordMod(),
            .times = [] { return crossSiegeLordMod().playTimes(); },
            .isOnOffer = [=] { return isOnRoster() && crossSiegeLordMod().checkActivityExist(); }});
    // pass is moved away here, so the offers above had to take their unlocks and row count first.
    showPass(sheet, std::move(pass));
}

// A stage needs two things: today's royal score must reach its Time, and the personal score must
// reach the Score its table row asks for. With a Time of 30 and a Score of 500, a player at 30 and
// 499 has not earned it. The progress shows the first condition only, which is why the second is
// spelled out as the detail when it is above zero.
Row royalStageRow(const Value& stage) {
    const Value time = stage["Time"], reached = own()["TodayRoyalScore"];
    const std::int64_t score = siegeLord::getCrossTcSiegeLordCfg("TcCrossSiegelordRoyalAward", time)["Score"].integer();
    const bool isEarned = reached.integer() >= time.integer() && own()["PersonScore"].integer() >= score;
    Row row = taskRow(text("HOLD_CITY"), {reached.integer(), time.integer()}, stage["AwardList"],
        claimState(containsId(own()["RoyalStageAwardList"], time), isEarned),
        [time](Done done) { siegeLordAwardMod().getLordStageAward(time, done); });
    if (score > 0) row.detail = common("NEEDS_SCORE", {{"{num}", amount(score)}});
    return row;
}

void showRoyalRanking(Sheet& sheet) {
    showRanking(
        sheet, {.rows = own()["RoyalRankList"], .myRank = own()["RoyalRank"], .myScore = own()["TodayRoyalScore"]});
}

void showRoyalAwards(Sheet& sheet) {
    const Value rank = own()["RoyalRank"];
    // A rank of zero or less counts as unranked.
    sheet.status(common("MY_RANK"), rank.integer() > 0 ? amount(rank) : common("UNRANKED"));
    sheet.rows(crossSiegeLordMod().getCfgData()["TbCrossSiegelordRoyalAward"], royalStageRow);
    sheet.button(boxButton(common("RANKING"), {.show = showRoyalRanking}));
    // The button needs the award stage, no royal award taken yet and a rank inside RoyalRangeList;
    // if one of these fails, it is left out and not merely refused.
    if (crossSiegeLordMod().checkActivityInAward() && own()["HasRoyalAward"].integer() == 0 &&
        isRanked(rank, crossSiegeLordMod().getActivityData()["RoyalRangeList"]))
        sheet.button(
            {common("RANK_AWARDS"), [](Done done) { siegeLordAwardMod().getRankListAward(Awards::royal, done); }});
}

// updateRoyalAward is hung on the reply through done.after, not called at once, so that it works
// on the list just received.
void fetchRoyalAwards(const Done& done) {
    siegeLordAwardMod().getSiegeLordRankStageListData(done.after([] { siegeLordAwardMod().updateRoyalAward(); }));
}

// A row is a record, or a list with the name second, the score fourth and the face fifth.
Ranking rankingOf(bool isOfPlayers, const Value& rows) {
    // Indices count from one, so row[2] is the second entry. Alliance rows with a CountryId get
    // their name from the module; player rows, and alliance rows without that id, use NickName or
    // the second entry.
    const auto rowOf = [isOfPlayers](const Value& row) {
        const Value name = !isOfPlayers && row["CountryId"] ? Value(CrossSiegeLordMod::getAlliesName(row))
                                                            : firstOf({row["NickName"], row[2]});
        return Row{.title = name.text(common("NAMELESS")), .note = amount(firstOf({row["Score"], row[4]}))};
    };
    // The player's own rank and score come from the role data and not from the rows, so they are
    // there even when he is not in the list.
    return {.rows = rows,
        .myRank = own()[isOfPlayers ? "PersonRank" : "AlliesRank"],
        .myScore = own()[isOfPlayers ? "PersonScore" : "AlliesScore"],
        .rowOf = rowOf,
        .faceColumn = isOfPlayers ? 5 : 0};
}

void showRankAwards() {
    // The key is the name under which rankAwards.cpp registers its board and claim functions; the
    // two strings must stay equal. The kind tells the personal page from the alliance's.
    const auto pageOf = [](Awards::Page kind) {
        return RankAwardPage{siegeLordAwardMod().getRankAwardData(kind), "siege_lord_rank", kind};
    };
    const auto claimFinal = [](Callback<Value> agreed) {
        siegeLordAwardMod().getCrossSiegeLordFinaltAward(std::move(agreed));
    };
    showRankAwardDialog({.activityCfg = {pageOf(Awards::Page::personal), pageOf(Awards::Page::alliance)},
        .finalAwardCfg = championAward(siegeLordAwardMod().getRankAwardData(Awards::Page::final), claimFinal)});
}

// Shared by the ranking button and the tab's own dot, so that a season award waiting inside the
// box can be noticed from outside.
bool hasRankingDot() { return isRed("Rank") || hasSeasonAward(SIEGE_LORD::ACTIVITY_TYPE); }

void showPlayers(Sheet& sheet) {
    showRanking(sheet, rankingOf(true, own()["PersonRankList"]));
    sheet.button({.label = common("RANK_AWARDS"), .run = showRankAwards, .hasDot = isRed("Rank")});
    offerSeasonAwards(sheet, crossSiegeLordMod().eventId(), SIEGE_LORD::ACTIVITY_TYPE);
}

// The final award is judged by these rows.
void fetchPlayers(Done done) { siegeLordAwardMod().getSiegeLordRankListData({{"GetNum", 99}}, done); }

void showAwards(Sheet& sheet) {
    sheet.status(common("SCORE"), amount(own()["PersonScore"]));
    showAchievementsOf(sheet, SIGLE_SIEGE_LORD, "OWN");
    showAchievementsOf(sheet, ALLIES_SIEGE_LORD, "ALLIED");
    showMilestones(sheet);
    // The pass box has no fetch of its own and draws from what the module already holds, unlike
    // the two boxes after it.
    sheet.button(boxButton(common("PASS"), {.show = showPassCard, .hasDot = [] { return isRed("Active"); }}));
    sheet.button(boxButton(common("RANKING"), {.show = showPlayers, .fetch = fetchPlayers, .hasDot = hasRankingDot}));
    sheet.button(boxButton(text("TO_CITY"),
        {.show = showRoyalAwards, .fetch = fetchRoyalAwards, .hasDot = [] { return isRed("LordRank"); }}));
    sheet.button(exchangeButton());
}

void fetchAwards(const Done& done) {
    // The lock is tested after the first reply has come. When locked, done gets no value, so
    // showMilestones finds no hasSpecial; otherwise the second request ends the fetch. Each path
    // must call done, or the fetch would not finish.
    siegeLordAchieveMod().requestAchieve([done] {
        if (!actionLock().empty()) return done();
        siegeLordAchieveMod().requestSpecialAchieve([done] { done(Value{{"hasSpecial", true}}); });
    });
}
}

Tab awardsTab() {
    return {words("UI_BOXES", "REWARDS"), showAwards, fetchAwards, [] {
                // The milestone dot counts only without a lock, since the claim would be refused
                // and the dot could not be cleared. The other dots are not tied to the lock.
                return isRed("Achievement") || isRed("Active") || hasRankingDot() || isRed("LordRank") ||
                       (actionLock().empty() && isRed("SpecialAchievement"));
            }};
}
}

// Exactly one key stands for the player board; any other key is drawn as an alliance board, with
// the alliance's rank and score.
void SiegeLordUi::createLeaderBoard(const Value& board) {
    rankingBox({}, conquestPage::rankingOf(board["key"] == "main_dialog_rank_1", board["rankList"]));
}
