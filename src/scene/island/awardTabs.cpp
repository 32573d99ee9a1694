/*
 * Builds the island's tabs for achievements, the pass and the ranking, along with the boxes
 * reached from them. A tab joins a drawing function with a fetch, where it needs one, and a test
 * for its red dot. Rankings are fetched into the module's activity data first and drawn from
 * there, so a list must not be read before its fetch has ended. Claims go to IslandAwardMod.
 * rankingOf and rankRow give personal and alliance lists the same form.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/island/IslandAwardMod.h"
#include "modules/expeditions/island/IslandRankMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/island/IslandUi.h"
#include "scene/island/islandTabs.h"
#include "scene/page/boxButton.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace page;

namespace islandPage {
namespace {
// Wraps the achievement fetch and both kinds of claim, because each can change what is left to
// collect and the tab's dot reads a stored status.
Done notingReds(const Done& done) { return done.after(IslandAwardMod::setIslandAchievementTaskRed); }

// Both claims carry the class, so the claim-all button of one class leaves the other alone.
void showClass(Sheet& sheet, int taskClass, const char* heading) {
    const auto claim = [taskClass](const Value& row, std::int64_t step, Done done) {
        islandAwardMod().getIsLandAchievementAwardData(taskClass, row["TaskType"], step, notingReds(done));
    };
    const auto claimAll = [=](Done done) { islandAwardMod().getOneKeyAchieveRewared(taskClass, notingReds(done)); };
    showAchievements(sheet, {.achievements = IslandAwardMod::ofClass(taskClass),
                                .classId = taskClass,
                                .claim = claim,
                                .claimAll = claimAll,
                                .heading = text(heading)});
}

void showBothClasses(Sheet& sheet) {
    showClass(sheet, CLASS_TASK_TYPE_CFG::SIGLE_ISLAND_CLASSID, "OWN");
    showClass(sheet, CLASS_TASK_TYPE_CFG::ALLIES_ISLAND_CLASSID, "ALLIED");
}

void showPassCard(Sheet& sheet) {
    // The flag for the track is ignored: one request per stage brings both the special and the
    // free awards, which are joined into a single box.
    const auto claim = [](const Value& row, bool, Done done) {
        islandAwardMod().getIsLandActivityAward(row["StageId"], done.after([](const Value& reply) {
            showAwards(joined({reply["SpecialAwardList"], reply["FreeAwardList"]}));
        }));
    };
    const auto claimAll = [](Done done) {
        // Here the reply is itself the list of awards, so nothing has to be joined.
        islandAwardMod().getIsLandActivityOneKeyAward(done.after([](const Value& awards) { showAwards(awards); }));
    };
    Pass pass{.rows = IslandAwardMod::passRows(),
        .card = IslandAwardMod::getIslandActiveFuncData(),
        .unlocks = IslandAwardMod::locks,
        .claim = claim,
        .claimAll = claimAll};
    // Whoever is not on the roster would pay for a track on which he cannot move.
    const auto isOnRoster = [] { return bool(islandMod().getIslandActivityData()["IsOnRoster"]); };
    // The roster is checked twice: now, to decide whether to add offers at all, and again in
    // isOnOffer, which also asks whether the event still exists. The card and the times are
    // functions for the same reason, as they can change while the tab is open.
    if (isOnRoster())
        pass.offers = passOffers({.unlocks = pass.unlocks,
            .card = [] { return IslandAwardMod::getIslandActiveFuncData(); },
            .rowCount = pass.rows.size(),
            .event = islandMod(),
            .times = [] { return islandMod().playTimes(); },
            .isOnOffer = [=] { return isOnRoster() && islandMod().checkActivityExist(); },
            .soldAs = IslandAwardMod::purchases});
    // The pass is moved away here, so the offers had to take its row count and unlocks before.
    showPass(sheet, std::move(pass));
}

void showRankAwards() {
    using Kind = IslandMod::Ranking;
    const auto pageOf = [](Kind kind) {
        return RankAwardPage{islandMod().getRankAwardData(kind), "island_rank", kind};
    };
    const auto claimFinal = [](Callback<Value> agreed) { islandRankMod().getIslandModFinaltAward(std::move(agreed)); };
    // The personal and alliance awards are two pages of one dialog. The final award stands apart
    // from them and has its own claim request.
    showRankAwardDialog({.activityCfg = {pageOf(Kind::personal), pageOf(Kind::alliance)},
        .finalAwardCfg = championAward(islandMod().getRankAwardData(Kind::final), claimFinal)});
}

void fetchTop(int rankType, const Done& done) {
    constexpr int lastIndex = 99;
    islandRankMod().getIslandMainRankData({{"RankType", rankType}, {"GetNum", lastIndex}, {"Init", true}}, done);
}

void showAlliances(Done done) {
    // The list is read inside the callback, since before the reply it would be the old one.
    fetchTop(IslandRankMod::alliance, done.after([] {
        // createLeaderBoard has no branch for this key, so it falls through to the last one, which
        // draws alliances. A new branch there must keep that so.
        islandUi().createLeaderBoard(
            {{"key", "main_dialog_rank_2"}, {"rankList", islandMod().getIslandActivityData()["CountryRankList"]}});
    }));
}

// Rows come in two shapes, with named fields or as a plain list: {NickName: A, Score: 300} and {A,
// 300} give the same title and note.
Row rankRow(const Value& row) {
    // A player's row may name his alliance too, so the missing NickName is what settles it.
    const bool isAlliance = row["AlliesNo"] && row["CountryId"] && !row["NickName"];
    return {.title = isAlliance ? islandMod().getAlliesName(row)
                                : firstOf({row["NickName"], row[1]}).text(common("NAMELESS")),
        .note = amount(firstOf({row["Score"], row[2]}))};
}

// The alliances that were drawn for the event.
Tab rosterBox() {
    const auto rowOf = [](const Value& alliance) {
        // Only the title of rankRow is used, which leaves out the score.
        return Row{.icon = Icon::picture("glyph_alliance"), .title = rankRow(alliance).title};
    };
    // These rows come from what the tab itself fetched, not from the activity data as in the
    // rankings.
    return {.show = [rowOf](Sheet& sheet) { sheet.rows(sheet.fetched["FightList"], rowOf); },
        .fetch = [](const Done& done) { islandRankMod().getIslandCountryFightList(done); }};
}

void showPlayers(Sheet& sheet) {
    showRanking(sheet, rankingOf(IslandRankMod::personal, islandMod().getIslandActivityData()["PersonRankList"]));
    sheet.button(boxButton(text("ROSTER"), rosterBox()));
    sheet.button({text("ALLIANCES"), showAlliances, Action::plain});
    sheet.button({.label = common("RANK_AWARDS"), .run = showRankAwards, .hasDot = isRed("rank_red")});
    offerSeasonAwards(sheet, islandMod().eventId(), ACTIVITY_TYPE::ISLAND);
}
}

// Any type but personal gets the alliance's rank and score. A caller with another kind of list
// must replace both, as the boss board does.
Ranking rankingOf(int rankType, const Value& rows) {
    const bool isOwn = rankType == IslandRankMod::personal;
    return {.rows = rows,
        .myRank = own()[isOwn ? "Rank" : "CountryRank"],
        .myScore = own()[isOwn ? "Score" : "CountryScore"],
        .rowOf = rankRow};
}

Tab achievementsTab() {
    return {common("ACHIEVEMENTS"), showBothClasses,
        [](Done done) { islandAwardMod().getIsLandAchievementData(notingReds(done)); },
        [] { return isRed("achievement_task_red"); }};
}

Tab passTab() {
    // The empty third entry means no fetch: the pass is drawn from what the module already holds.
    return {common("PASS"), showPassCard, {}, [] { return isRed("pass_card_red"); }};
}

Tab rankingTab() {
    // The dot stands for two things, island rank awards and season awards, and the tab holds a way
    // to each.
    return {common("RANKING"), showPlayers, [](Done done) { fetchTop(IslandRankMod::personal, done); },
        [] { return isRed("rank_red") || hasSeasonAward(ACTIVITY_TYPE::ISLAND); }};
}
}
