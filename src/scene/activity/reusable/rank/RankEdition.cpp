/*
 * One template fills the functions of RankEdition from either module, so the rank screens need not
 * know which one they talk to. The functions look the module up when called, and so give its
 * present records.
 */
#include "scene/activity/reusable/rank/RankEdition.h"

#include "modules/reusable/ReusableActivityMod.h"
#include "modules/reusable/CrossReusableMod.h"

namespace {
template <class Mod> RankEdition editionOf(bool isCross) {
    using Tab = RankEdition::Tab;
    using Ranking = typename Mod::Ranking;
    // The module returns both spans as a pair, personal first.
    const auto claimSpan = [](Tab tab) {
        const auto [personal, alliance] = module<Mod>().getReusableAwardRange();
        return tab == Tab::personal ? personal : alliance;
    };
    // The tab is cast by value, so Tab and the module's Ranking must number the two rankings
    // alike.
    const auto claim = [](Tab tab, Reply done) {
        module<Mod>().getReusableActivityAward(module<Mod>().getReusableActivity()["ActivityId"], Ranking(tab), done);
    };
    return {.isCross = isCross,
        .activity = [] { return module<Mod>().getReusableActivity(); },
        .role = [] { return module<Mod>().getRoleReusableActivity(); },
        .claimSpan = claimSpan,
        .hasRedDot = [](Tab tab) { return bool(module<Mod>().getReusableRankRedPint().second[tab]); },
        .askList = [](Tab tab, Reply done) { module<Mod>().getReusableRankData(Ranking(tab), done); },
        .claim = claim};
}
}

RankEdition normalRankEdition() { return editionOf<ReusableActivityMod>(false); }

RankEdition crossRankEdition() { return editionOf<CrossReusableMod>(true); }
