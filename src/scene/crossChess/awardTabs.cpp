/*
 * Supplies the pass and ranking tabs of the climb by teams, and the ranking box that other screens
 * open. The pass is drawn from the config table and the award module's data; the rankings come
 * from the server and go through rankingOf, which tab and box share. The rank awards need two
 * replies in turn before their dialog can open.
 */
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/expeditions/crossChess/ChessEntryMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossChess/CrossChessUi.h"
#include "scene/crossChess/climbTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "scene/store/passOffers.h"

using namespace page;

namespace climbPage {
namespace {
using Awards = ChessAwardMod;

void showPassCard(Sheet& sheet) {
    const auto claim = [](const Value& row, bool, Done done) {
        chessAwardMod().getCrossChessActiveAward(row["StageId"], withAwardBox(done));
    };
    // A single claim and the claim of all both end in the award box. The card is read now for
    // drawing, while the offers get functions, so that card, times and availability can be read
    // again when they are needed.
    showPass(
        sheet, {.rows = crossChess::getTbCrossChessActiveCfg(),
                   .card = Awards::getCrossChessActiveFuncData(),
                   .unlocks = Awards::passUnlocks,
                   .claim = claim,
                   .claimAll = [](Done done) { chessAwardMod().getCrossChessActiveOneKeyAward(withAwardBox(done)); },
                   .offers = passOffers({.unlocks = Awards::passUnlocks,
                       .card = [] { return Awards::getCrossChessActiveFuncData(); },
                       .rowCount = crossChess::getTbCrossChessActiveCfg().size(),
                       .event = crossChessMod(),
                       .times = [] { return crossChessMod().playTimes(); },
                       .isOnOffer = [] { return crossChessMod().checkChessActivityExist(); }})});
}

Ranking rankingOf(const Value& standing) {
    // Entries are read by position: [1] is the name and [2] the score. An entry with 1500 in [2]
    // shows what getConversionNum makes of 1500, and one without a name is shown as nameless.
    const auto rowOf = [](const Value& row) {
        return Row{.title = row[1].text(common("NAMELESS")), .note = Awards::getConversionNum(row[2].integer())};
    };
    return {.rows = standing["RankList"], .myRank = standing["Rank"], .myScore = standing["Score"], .rowOf = rowOf};
}

void openRankAwards() {
    const auto pageOf = [](Awards::Ranking kind) {
        // Either table may still be missing, and tableOr stands in for it, so that both pages can
        // be built.
        return RankAwardPage{tableOr(chessAwardMod().getRankAwardData(kind)), "cross_chess", kind};
    };
    const auto claimFinal = [](Callback<Value> agreed) {
        chessAwardMod().getCrossChessModFinaltAward(std::move(agreed));
    };
    showRankAwardDialog({.activityCfg = {pageOf(Awards::personal), pageOf(Awards::team)},
        .finalAwardCfg = championAward(chessAwardMod().getRankAwardDataDetails(Awards::personal), claimFinal)});
}

// Only the scene's data tell what can be claimed, and only the ranking what the champion has reached.
void showRankAwards(const Done& done) {
    // The calls run one after the other, because openRankAwards reads what they leave in the award
    // module. done goes to the second call only, so the button isn't finished while the first is
    // still under way.
    chessEntryMod().getCrossChessSceneData(
        [done](const Value&) { chessAwardMod().getLeaderboardData(Awards::personal, done.after(openRankAwards)); });
}

void showTeams(const Done& done) {
    // The standing goes from the reply straight into the box, whose kind must match the ranking
    // asked for, as it decides the title.
    chessAwardMod().getLeaderboardData(Awards::team, done.after([](const Value& reply) {
        crossChessUi().createCrossChessLeaderboard(Awards::team, reply["TeamRank"]);
    }));
}

bool hasRankAward() { return chessAwardMod().hasRankAward(); }

void showPlayers(Sheet& sheet) {
    showRanking(sheet, rankingOf(sheet.fetched["PersonalRank"]));
    sheet.button({text("TEAMS"), showTeams, Action::plain});
    sheet.button({.label = common("RANK_AWARDS"), .run = showRankAwards, .hasDot = hasRankAward()});
}
}

Tab passTab() {
    // The empty third field means that the tab has no fetch; it draws from what is already loaded.
    return {common("PASS"), showPassCard, {}, [] { return bool(crossChessMod().getChessRedDotData("ActiveRed")); }};
}

Tab rankingTab() {
    return {common("RANKING"), showPlayers,
        [](Done done) { chessAwardMod().getLeaderboardData(Awards::personal, done); }, hasRankAward};
}
}

void CrossChessUi::createCrossChessLeaderboard(int ranking, const Value& standing) {
    // Only the team ranking gets a title of its own; every other kind passes an empty one.
    rankingBox(ranking == ChessAwardMod::team ? climbPage::text("TEAMS") : "", climbPage::rankingOf(standing));
}
