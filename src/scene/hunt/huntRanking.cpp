/*
 * Builds the button that opens a box with two rankings, one by score and one of those who slew a
 * beast. Each tab asks the server for its own list and then draws it from what the sheet has
 * fetched.
 */
#include "modules/court/hunt/HuntRequestMod.h"
#include "scene/boss/attackers.h"
#include "scene/hunt/hunting.h"
#include "scene/page/createTime.h"
#include "scene/page/tabs.h"

using namespace page;
using hunting::text;

namespace {
void showScores(Sheet& sheet) {
    const Value ranking = sheet.fetched;
    showRanking(sheet, {ranking["RankList"], ranking["Rank"], ranking["Score"], pointsWord()});
}

// A record without a `BossName` is told as the slaying of the night beast, one without a
// `NickName` as that of a nameless player.
Row slayerRow(const Value& slayer) {
    return {.icon = Icon::player(slayer),
        .title = slayer["NickName"].text(common("NAMELESS")),
        .detail = text("HAS_SLAIN", {{"{name}", slayer["BossName"].text(text("NIGHT_BEAST"))}}),
        .note = createTimeOf(slayer)};
}

void showSlayers(Sheet& sheet) {
    sheet.whenEmpty(text("NO_SLAYERS"));
    sheet.rows(sheet.fetched["RankList"], slayerRow);
}
}

Action hunting::rankingButton() {
    constexpr int byScore = 1;    // `RankType`
    const auto open = [] {
        openBox({.title = common("RANKING"),
            .tabs = {{text("SCORES"), showScores,
                         [](const Done& done) { huntRequestMod().getLeaderboardData(int(byScore), done); }},
                {text("SLAYERS"), showSlayers,
                    [](const Done& done) { huntRequestMod().getLeaderboardBossKillData(done); }}}});
    };
    return {common("RANKING"), open, Action::plain};
}
