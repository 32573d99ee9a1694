/*
 * Builds the patrol's rewards tab: the hours, two groups of achievements, and buttons that open
 * the pass and the players' ranking, from which the rank awards are reached. Claims go to the
 * achievement and award modules, and the callbacks handed along are wrapped so that dots are
 * refreshed or an award box follows. The row layout of the ranking also serves the leader board
 * that is opened from outside the page.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAchieveMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossPatrol/CrossPatrolActivityUi.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/firstOf.h"

using namespace page;

namespace patrolPage {
namespace {
using Awards = CrossPatrolAwardMod;

// Wraps a callback so that the reply also brings the achievement dots up to date. Both ways of
// claiming and the tab's own fetch go through it, so none of them leaves an old dot behind.
Done notingAchievementReds(const Done& done) {
    return done.after([] { crossPatrolAchieveMod().setOneKeyAchievementTaskRed(); });
}

// The two numbers must belong together: taskClass picks the achievements that are listed, while
// achieveType tells the requests which group to claim from. A mismatched pair would show one group
// and claim from the other.
void showAchievementsOf(Sheet& sheet, int achieveType, int taskClass, const char* heading) {
    const auto claim = [achieveType](const Value& row, std::int64_t step, Done done) {
        crossPatrolAchieveMod().requestPatolAchieveRewared(
            achieveType, row["TaskType"], step, notingAchievementReds(done));
    };
    const auto claimAll = [achieveType](Done done) {
        crossPatrolAchieveMod().getOneKeyPatolAchieveRewared(achieveType, notingAchievementReds(done));
    };
    showAchievements(sheet, {.achievements = crossPatrolAchieveMod().ofClass(taskClass),
                                .classId = taskClass,
                                .claim = claim,
                                .claimAll = claimAll,
                                .heading = text(heading)});
}

void showPassCard(Sheet& sheet) {
    const Value card = crossPatrolAwardMod().getActiveFuncData();
    const auto claim = [](const Value& row, bool, Done done) {
        crossPatrolAwardMod().requestActiveAward(row["StageId"], withAwardBox(done));
    };
    Pass pass{.rows = Awards::getPassCardAward(),
        .card = card,
        .unlocks = Awards::passUnlocks(),
        .claim = claim,
        .claimAll = [](Done done) { crossPatrolAwardMod().onekeyRequestActiveAward(withAwardBox(done)); }};
    // Whoever is not on the roster would pay for a track that stays locked.
    const auto isOnRoster = [] { return bool(crossPatrolAwardMod().getCrossPatrolIsOnRoster()); };
    // The roster is checked here to leave the offers out altogether, and again in isOnOffer, which
    // also asks whether the event still exists, so that an offer already on display follows a
    // later change.
    if (isOnRoster())
        pass.offers = passOffers({.unlocks = pass.unlocks,
            .card = [] { return crossPatrolAwardMod().getActiveFuncData(); },
            .rowCount = pass.rows.size(),
            .event = crossPatrolMod(),
            .times = [] { return crossPatrolMod().questTimes(); },
            .isOnOffer = [=] { return isOnRoster() && crossPatrolMod().checkActivityExist(); }});
    showPass(sheet, std::move(pass));
}

// A player's score is a floor of the tower.
Ranking rankingOf(bool isOfPlayers, const Value& rows) {
    // A row may have named fields or be a plain list with the name at 1 and the score at 2. A row
    // with no name at all is titled as nameless.
    const auto rowOf = [isOfPlayers](const Value& row) {
        const Value score = firstOf({row["Score"], row[2]});
        return Row{.title = firstOf({row["NickName"], row["CountryName"], row[1]}).text(common("NAMELESS")),
            .note = isOfPlayers ? text("ON_FLOOR", {{"{floor}", crossPatrolTowerMod().getFloorTitleInfo(score)}})
                                : amount(score)};
    };
    // The flag also chooses the viewer's own place, Rank among players or AlliesRank among
    // alliances, so it has to match the rows that are passed.
    return {.rows = rows,
        .myRank = own()[isOfPlayers ? "Rank" : "AlliesRank"],
        .rowOf = rowOf,
        .faceColumn = isOfPlayers ? 3 : 0};
}

// The personal and alliance awards become pages of the dialog. The final award is passed
// separately, with a claim of its own.
void showRankAwards() {
    const auto pageOf = [](Awards::Ranking kind) {
        return RankAwardPage{crossPatrolAwardMod().getRankAwardData(kind), "cross_patrol", kind};
    };
    const auto claimFinal = [](Callback<Value> agreed) {
        crossPatrolAwardMod().getCrossPatrolFinalAward(std::move(agreed));
    };
    showRankAwardDialog({.activityCfg = {pageOf(Awards::personal), pageOf(Awards::alliance)},
        .finalAwardCfg = championAward(crossPatrolAwardMod().getRankAwardData(Awards::final), claimFinal)});
}

void showPlayers(Sheet& sheet) {
    showRanking(sheet, rankingOf(true, crossPatrolMod().getActivityData()["PersonRankList"]));
    sheet.button({.label = common("RANK_AWARDS"), .run = showRankAwards, .hasDot = isRed("RankRed")});
}

// Asks for the personal ranking alone, since that is the only list showPlayers reads.
void fetchPlayers(Done done) { crossPatrolAwardMod().getCrossPatrolGetRankList({}, Awards::personal, done); }

void showAwards(Sheet& sheet) {
    showHours(sheet, crossPatrolMod().questTimes());
    showAchievementsOf(sheet, 1, CLASS_TASK_TYPE_CFG::CROSS_PATROL_PERSONAL_CLASSID, "OWN");
    showAchievementsOf(sheet, 2, CLASS_TASK_TYPE_CFG::CROSS_PATROL_ALLIANCE_CLASSID, "ALLIED");
    sheet.button(boxButton(common("PASS"), {.show = showPassCard, .hasDot = [] { return isRed("ActiveRed"); }}));
    sheet.button(boxButton(
        common("RANKING"), {.show = showPlayers, .fetch = fetchPlayers, .hasDot = [] { return isRed("RankRed"); }}));
    offerSeasonAwards(sheet, crossPatrolMod().eventId(), ACTIVITY_TYPE::CROSS_PATROL);
}
}

// The last function gathers the dots of what lies below the tab, among them ActiveRed for the pass
// and RankRed for the ranking, so a reward behind a button already shows on the tab.
Tab awardsTab() {
    return {words("UI_BOXES", "REWARDS"), showAwards,
        [](Done done) { crossPatrolAchieveMod().requestPatolAchieve(notingAchievementReds(done)); },
        [] { return isRed("Achievement") || isRed("ActiveRed") || isRed("RankRed") || isRed("SecondSecondRed"); }};
}
}

// Only this one key means players, whose scores are told as floors. With another key the rows are
// laid out as alliances with plain amounts.
void CrossPatrolActivityUi::createLeaderBoard(const Value& board) {
    rankingBox({}, patrolPage::rankingOf(board["key"] == "main_dialog_rank_1", board["rankList"]));
}
