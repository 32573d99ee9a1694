/*
 * Describes the board event's ranking awards as one constant object of callbacks and texts. Asking
 * for the board, showing it and claiming from it each turn the page into a rank kind through
 * kindOf, so the three stay on the same ranking.
 */
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/awards.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "cross_monopoly",
    .askBoard = [](Page page, Reply done) { monopolyRankMod().getRankList(kindOf(page), done); },
    .showBoard = [](Page page, Answer) { crossMonopolyUi().createCrossMonopolyRankListBox(kindOf(page)); },
    .claim = [](Page page, Reply done) { monopolyRankMod().getRankListAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_monopoly_rank_", ".png"),
    .title = titles({{"1", 115}}),
    .extraScore = [](Page) { return crossMonopolyMod().getCrossMonopolyRoleDate()["Score"]; },
    .tipsWord = 5,
    .tabs = {1, 2}});
}
}
