/*
 * Shows the player's place in the four cross siege rankings, opens their boards and leads to their
 * awards. The tab fetches the scene data and draws one row per ranking, while a board loads its
 * list when opened, unless the caller already has the reply. Two dialog methods at the end let the
 * award dialog open the same boards. The ranking kind is passed through all of this and selects
 * names, records and closing rules.
 */
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossSiege/CrossSiegeDeploymentDialog.h"
#include "scene/crossSiege/CrossSiegeUi.h"
#include "scene/crossSiege/siegeTabs.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "tools/firstOf.h"

using namespace page;

namespace siegePage {
namespace {
using Kind = CrossSiegeRankMod::Ranking;

std::string nameOf(Kind kind) { return textsOf("CROSS_SIEGE")["PAGE"]["RANKINGS"][kind].text(); }

// A row is {name or server, score}, or a record.
Ranking rankingOf(Kind kind, const Value& reply) {
    const auto rowOf = [kind](const Value& row) {
        // Named fields are tried first, then the places of a plain row: {12, 300} under the server
        // ranking gives the city of server 12 with a score of 300.
        return Row{.icon = kind == Kind::server ? Icon::picture("glyph_wall") : Icon(),
            .title = kind == Kind::server ? cityName(firstOf({row["ServerId"], row[1]}))
                                          : firstOf({row["NickName"], row[1]}).text(common("NAMELESS")),
            .note = amount(firstOf({row["Score"], row[2]}))};
    };
    return {.rows = reply["RankList"], .myRank = reply["Rank"], .myScore = reply["Score"].integer(), .rowOf = rowOf};
}

// A list closes with its period, unless the next one is that in which its ranking is decided.
std::function<bool()> isOutdated(Kind kind) {
    // The status at opening is remembered and compared later. A server list goes out of date at
    // the first change; a power list stays through a change to APPLY and a donation list through
    // one to DEPLOY, then each closes at the next status.
    return [kind, shown = crossSiegeMod().getCrossSiegeStatus()] {
        const Value now = crossSiegeMod().getCrossSiegeStatus();
        return now != shown && !(kind == Kind::power && now == CROSS_SIEGE_STATUS::APPLY) &&
               !(kind == Kind::donate && now == CROSS_SIEGE_STATUS::DEPLOY);
    };
}

void showBoard(Kind kind, const Value& reply = {}) {
    const auto fetch = [kind, reply](Done done) {
        // A reply given by the caller is handed back on every fetch, so a refresh redraws such a
        // board with the same data instead of asking again.
        if (reply) done(reply);
        else crossSiegeRankMod().getCrossSiegeRank(kind, done);
    };
    openBox({.title = nameOf(kind),
        .tabs = {{.show = [kind](Sheet& sheet) { showRanking(sheet, rankingOf(kind, sheet.fetched)); }}},
        .fetch = fetch,
        .refreshOn = {"cross_siege_period_change"},
        .isOver = isOutdated(kind)});
}

// Must not be called for the power ranking: it has no award record and would fall through to the
// server's. boardRow and the tab's dot keep to the other three kinds.
RankAwardPage awardsOf(Kind kind) {
    const CrossSiegeRankMod& ranks = crossSiegeRankMod();
    if (kind == Kind::donate) return {ranks.crossSiegeRankActivityDate(), "cross_siege", "donate"};
    if (kind == Kind::role) return {ranks.crossSiegeServiceRoleAwardInfo(1), "cross_siege", "role"};
    return {ranks.crossSiegeServiceRoleAwardInfo(2), "cross_siege", "server"};
}

bool canClaim(Kind kind) { return awardsOf(kind).record["AchieveStatus"] == 1; }

Row boardRow(Kind kind) {
    // The power rank comes from the sign-up data, the others from their award records. A rank of 0
    // is shown as unranked.
    const std::int64_t rank =
        kind == Kind::power ? crossSiegeRankMod().getPlayerApplyRank() : awardsOf(kind).record["Rank"].integer();
    Row row{.icon = Icon::named(nameOf(kind)),
        .title = nameOf(kind),
        .detail = rank > 0 ? common("MY_RANK") + " " + amount(rank) : common("UNRANKED"),
        .actions = {{common("VIEW"), [kind] { showBoard(kind); }, Action::plain}}};
    if (kind != Kind::power)
        row.actions.push_back({.label = words("UI_BOXES", "REWARDS"),
            .run = [kind] { showRankAwardDialog({.activityCfg = {awardsOf(kind)}}); },
            .hasDot = canClaim(kind)});
    return row;
}

void showBoards(Sheet& sheet) {
    showPeriod(sheet);
    for (const Kind kind : {Kind::server, Kind::role, Kind::donate, Kind::power}) sheet.row(boardRow(kind));
    offerSeasonAwards(sheet, crossSiegeMod().eventId(), crossSiege::activityType);
}
}

Tab rankingTab() {
    return {common("RANKING"), showBoards, [](Done done) { crossSiegeEntryMod().getCrossSiegeSceneData(done); },
        [] {
            return canClaim(Kind::server) || canClaim(Kind::role) || canClaim(Kind::donate) ||
                   hasSeasonAward(crossSiege::activityType);
        }};
}
}

void CrossSiegeUi::createCrossSiegeFightRank(int ranking, const Value& reply) {
    // The number must come from the same enum, as rankAwards.cpp ensures by casting its Ranking to
    // int.
    siegePage::showBoard(siegePage::Kind(ranking), reply);
}

void CrossSiegeDeploymentDialog::createCrossSiegeContent() { siegePage::showBoard(siegePage::Kind::donate); }
