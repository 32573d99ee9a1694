/*
 * Ties the celadon event's rankings to the shared rank award dialog under the name
 * "cross_celadon", the same string that look() gives as its rankKey. Fetching, showing and
 * claiming each turn the dialog's page into a kind of ranking with kindOf.
 */
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/awards.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/crossCeladon/CrossCeladonUi.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "cross_celadon",
    .askBoard = [](Page page, Reply done) { celadonRankMod().getRankList(kindOf(page), done); },
    .showBoard = [](Page page, Answer) { crossCeladonUi().createCrossCeladonRankListBox(kindOf(page)); },
    .claim = [](Page page, Reply done) { celadonRankMod().getRankListAward(kindOf(page), done); },
    .banner = bySubKind("top_bg_cross_celadon_rank_"),
    .title = titles({{"1", 132}, {"2", 133}}),
    .extraScore = [](Page) { return crossCeladonMod().getCrossCeladonRoleDate()["Score"]; },
    .tipsWord = 4,
    .tabs = {8, 7},
    .rewardsAlliance = true});
}
}
