/*
 * Fills the shop, days and ranking tabs of the football page from footballShopMod and
 * footballRankMod. Each tab joins a function that fills the sheet with a request that fetches its
 * data and a test for the red dot. The fill functions read what the modules hold, so the request
 * has to be answered before they show anything new. The days tab also lists the results, held back
 * until they may be known. FootballUi opens the same rankings in a box of their own.
 */
#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballRankMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/bracket.h"
#include "modules/games/football/stages.h"
#include "modules/timed/EventRanks.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/football/FootballUi.h"
#include "scene/football/footballTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/personRankRow.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"

#include <cmath>

using namespace page;

namespace footballPage {
namespace {
// Days count from 1, and the last one has the final as its single match.
constexpr int eventDays = 3;

// Turns a row of the shop table into goods. The score only unlocks an item; what is paid is
// ConsumePoint, from the points.
Goods goodsOf(const Value& row) {
    Goods goods{.awards = row["AwardList"],
        .price = row["ConsumePoint"].integer(),
        .question = askIfLate({footballMod().getCrossSoccerActivity()}, row["AwardList"])};
    // A limit of 0 or less leaves goods.left unset. Otherwise what getItemBuyLimit gives is taken
    // off: a limit of 5 and a 2 leave 3, and the result does not go below 0.
    if (const std::int64_t limit = row["LimitTimes"].integer(); limit > 0)
        goods.left = std::max<std::int64_t>(limit - footballShopMod().getItemBuyLimit(row["Id"]).integer(), 0);
    if (row["UnlockScore"].integer() > footballShopMod().getMyScore())
        goods.locked = text("NEEDS_SCORE", {{"{num}", amount(row["UnlockScore"])}});
    return goods;
}

void showGoods(Sheet& sheet) {
    // The number wanted is ignored, which fits sellsSeveral being false below.
    const auto buy = [](const Value& row, std::int64_t, Done done) {
        footballShopMod().shopExchangeItem(
            {row["Id"], row["UnlockScore"], row["ConsumePoint"], row["AwardList"].json()},
            done.after([](const Value& reply) { awardBox({.awards = reply["SoccerRoleInfo"]["AwardList"]}); }));
    };
    showShop(sheet, {.rows = FootballShopMod::shopRows(),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = text("POINTS"),
                        .held = footballShopMod().getMyPoint(),
                        .sellsSeveral = false});
    sheet.status(common("SCORE"), amount(footballShopMod().getMyScore()));
    if (const Value level = footballShopMod().getmyCoachLv()) sheet.status(text("COACH"), amount(level));
}

Row dayRow(int day, bool isClaimed) {
    // Lists count from 1, so this is the first entry of the day; it supplies both the team and the
    // rank that decides the bonus.
    const Value entry = footballRankMod().entriesOfDay(day)[1];
    // Holds nothing if the rank earns no bonus, and the row then says DAY_UNRANKED instead of a
    // percentage.
    const auto bonus = FootballRankMod::getSoccerDailyAwardPercent(day, entry["Rank"].integer());
    return {.icon = Icon::picture("glyph_shield"),
        .title = text("DAY", {{"{num}", day}, {"{team}", teamName(entry["TeamId"])}}),
        .detail =
            bonus ? text("DAY_RANK", {{"{rank}", amount(entry["Rank"])}, {"{bonus}", saturated(std::round(*bonus))}})
                  : text("DAY_UNRANKED"),
        .actions = {claimButton([day](Done done) { footballRankMod().getFootBallDailyRankAward(day, done); },
            footballRankMod().isDailyAwardDue(day))},
        .isDone = isClaimed};
}

// The server knows the results before they are played.
bool isDecided(int day, int match, int ofDay) {
    // A match counts as played if its day is over, if the awards stage has come, or if it is one
    // of today's whose result may be shown. On day 2 the matches of day 1 pass, those of day 2
    // wait for checkShowMatchResult, and day 3 is held back.
    const std::int64_t today = football::getDayOfActivity();
    const bool isPlayed = day < today || football::getEntranceStage() == football::EntranceStage::awards ||
                          (day == today && footballLiveMod().checkShowMatchResult(ofDay));
    // A played match without a winner's id is left out as well, since resultRow names the winner.
    return isPlayed && football::winnerOf(match).integer() != 0;
}

Row resultRow(int match) {
    const Value result = football::resultOf(match), winner = result["WinTeamId"], loser = football::loserOf(match);
    // The higher score goes first whichever side was red, because the title names the winner
    // first. Red 1 and blue 3 give "3 : 1".
    const auto [fewer, more] = std::minmax({result["RedTeamScore"].integer(), result["BlueTeamScore"].integer()});
    return {.icon = Icon::picture("glyph_ball"),
        .title = loser ? text("BEAT", {{"{team}", teamName(winner)}, {"{other}", teamName(loser)}})
                       : text("WON_BY", {{"{team}", teamName(winner)}}),
        .note = amount(more) + " : " + amount(fewer)};
}

// The latest first. There are two matches a day, and the final on the last.
void showResults(Sheet& sheet) {
    for (int day = eventDays; day >= 1; day--) {
        const bool isFinal = day == eventDays;
        bool hasHeading = false;
        for (const int ofDay : {1, 2}) {
            // Numbers the matches through the event: 1 and 2 on day 1, 3 and 4 on day 2, and 5 for
            // the final.
            const int match = 2 * day - 2 + ofDay;
            if ((isFinal && ofDay == 2) || !isDecided(day, match, ofDay)) continue;
            // The heading is written just before the first result of the day, so a day with
            // nothing decided gets none.
            if (!std::exchange(hasHeading, true))
                sheet.heading(isFinal ? text("FINAL") : text("RESULTS", {{"{num}", day}}));
            sheet.row(resultRow(match));
        }
    }
}

// getDailyWardStatus tells three cases apart: no value means the day gets no row, false gives a
// row still to be claimed, and true one that is done.
void showDays(Sheet& sheet) {
    sheet.status(text("POINTS"), amount(footballShopMod().getMyPoint()));
    sheet.whenEmpty(text("NO_DAYS"));
    for (int day = 1; day <= eventDays; day++)
        if (const auto isClaimed = footballRankMod().getDailyWardStatus(day)) sheet.row(dayRow(day, *isClaimed));
    showResults(sheet);
}

// Works for any record with RankList, Rank and Score, so the devotion, champion and all-teams
// rankings share it.
Ranking rankingOf(const Value& record) {
    return {.rows = personRankRows(record["RankList"]),
        .myRank = record["Rank"],
        .myScore = record["Score"],
        .rowOf = personRankRow};
}

void showRankings(Sheet& sheet) {
    // Reads the activity date from the module when it runs, not when the sheet is built. That is
    // why it is passed to done.after below and opens once the champion ranking has been fetched.
    const auto showChampionAwards = [] {
        showRankAwardDialog(
            {.activityCfg = {{footballRankMod().footBallChampRankActivityDate(), "foot_ball_champ", 1}}});
    };
    // Needs no request of its own, as it uses the same activity date as the ranking shown at the
    // top of this tab.
    const auto showAwards = [] {
        showRankAwardDialog({.activityCfg = {{footballRankMod().footBallRankActivityDate(), "foot_ball_devote", 1}}});
    };
    // Like the champion awards, it waits for its own request, since this tab's fetch asks for the
    // devotion ranking alone.
    const auto showAllTeams = [] {
        rankingBox(text("ALL_TEAMS"), rankingOf(footballRankMod().getTotalTeamRoleRank()["RoleRankData"]));
    };
    showRanking(sheet, rankingOf(footballRankMod().footBallRankActivityDate()));
    sheet.button({.label = text("ALL_TEAMS"),
        .run = [=](Done done) { footballRankMod().getTotalTeamRoleRankData(done.after(showAllTeams)); },
        .style = Action::plain});
    sheet.button({.label = text("CHAMPION_RANKING"),
        .run = [=](Done done) { footballRankMod().getFootBallChampRankData(done.after(showChampionAwards)); },
        .style = Action::plain,
        .hasDot = footballMod().getFootBallChampTeamRed()});
    sheet.button({.label = common("RANK_AWARDS"), .run = showAwards, .hasDot = footballMod().getFootBallAllTeamRed()});
    offerSeasonAwards(sheet, footballMod().eventId(), FootballMod::activityType);
}
}

Tab shopTab() {
    return {common("SHOP"), showGoods, [](Done done) { footballShopMod().getShopSceneData(done); },
        [] { return footballShopMod().hasShopRed(); }};
}

Tab daysTab() {
    return {text("DAYS"), showDays, [](Done done) { footballRankMod().getFootBallDailyRankData(done); },
        [] { return footballMod().getFootBallDailyRed(); }};
}

Tab rankingTab() {
    return {common("RANKING"), showRankings, [](Done done) { footballRankMod().getFootBallDevoteRankData(done); },
        [] {
            // Gathers the dots of what lies inside the tab: the two award buttons and the season
            // awards. A new dot in showRankings has to be added here too, or the tab will not
            // point to it.
            return footballMod().getFootBallAllTeamRed() || footballMod().getFootBallChampTeamRed() ||
                   hasSeasonAward(FootballMod::activityType);
        }};
}
}

// A ranking of 1 is the champion ranking; any other number gives the devotion ranking, without a
// title. Nothing is fetched here, so the box shows what footballRankMod holds at that moment.
void FootballUi::createFootBallTotalActivityContent(int ranking) {
    const bool isOfChampion = ranking == 1;
    rankingBox(isOfChampion ? footballPage::text("CHAMPION_RANKING") : "",
        footballPage::rankingOf(isOfChampion ? footballRankMod().footBallChampRankActivityDate()
                                             : footballRankMod().footBallRankActivityDate()));
}
