/*
 * Connects the shared rank award dialog to the cross siege's three awarded rankings: the `subKind`
 * of a page selects the ranking, and the callbacks fetch its board, show it or claim its award.
 */
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossSiege/CrossSiegeDeploymentDialog.h"
#include "scene/crossSiege/CrossSiegeUi.h"

namespace rankAwardRows {
namespace {
CrossSiegeRankMod::Ranking siegeRanking(Page page) {
    using Ranking = CrossSiegeRankMod::Ranking;
    // Whatever is neither `role` nor `server` counts as `donate`, without an error for an unknown
    // kind.
    return page.subKind == "role" ? Ranking::role : page.subKind == "server" ? Ranking::server : Ranking::donate;
}

void askSiegeBoard(Page page, Reply done) {
    // The donation board fetches its own list once it opens, so an empty reply is enough to move
    // the dialog on to showSiegeBoard.
    if (page.subKind == "donate") done({});
    else crossSiegeRankMod().getCrossSiegeRank(siegeRanking(page), done);
}

void showSiegeBoard(Page page, Answer reply) {
    if (page.subKind == "donate") crossSiegeDeploymentDialog().createCrossSiegeContent();
    else crossSiegeUi().createCrossSiegeFightRank(int(siegeRanking(page)), reply);
}

void claimSiegeAward(Page page, Reply done) { crossSiegeRankMod().getCrossSiegeListAward(siegeRanking(page), done); }

const RankAwardKeyOf rankingAwards({.name = "cross_siege",
    .askBoard = askSiegeBoard,
    .showBoard = showSiegeBoard,
    .claim = claimSiegeAward,
    .banner = bySubKind("top_bg_cross_siege_"),
    .title = titles({{"role", 11}, {"server", 10}}),
    .extraScore = [](Page) { return crossSiegeRankMod().getSelfElephantCount(); },
    .tipRows = {8, 8},
    .tipsWord = 2});
}
}
