/*
 * Makes a button that opens a list of costumes with the leader of each, and from there the ranking
 * of a single costume. One request fetches the leaders of all costumes for leaderRow;
 * openRankingOf sends another for the costume that was picked.
 */
#include "modules/family/lingSmokePavilion/CostumeRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/lingSmokePavilion/pavilion.h"
#include "scene/page/boxButton.h"
#include "scene/page/tabs.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr int mostShown = 50;

// The older pavilion ranks who has a costume, the newer one who has raised it highest.
void openRankingOf(const Value& costume, const Done& done) {
    const Value id = costume["CostumeId"], ids = Value::list({id});
    const bool isNewer = costumeListMod().getNewSceneVersionUnlockState();
    const auto show = done.after([=](const Value& reply) {
        // The table's name must match the request sent below. Both follow the one isNewer, read
        // before sending, so a change of version in between cannot mix them up. Inside, the
        // ranking is found by costume id.
        const Value players = reply[isNewer ? "CostumeLvRank" : "CostumeRank"][id]["RankList"];
        // The own rank is looked up among the players fetched, so someone below place 50 is not
        // found.
        rankingBox(
            costume["Name"].text(), {.rows = players, .myRank = positionOf(players, {{"Rid", roleMod().getRid()}})});
    });
    if (isNewer) costumeRankMod().getCostumeRankListData(ids, 1, mostShown, show);
    else costumeRankMod().getCostumeRankData(ids, 1, mostShown, show);
}

Row leaderRow(const Value& costume, const Value& ranks) {
    // Lists count from 1, so this is the leader. Without one the row shows a garment and
    // NO_RANKING, and has no button.
    const Value first = ranks[costume["CostumeId"]]["RankList"][1];
    Row row{.icon = first ? Icon::player(first) : Icon::picture("mark_garment"),
        .title = costume["Name"].text(),
        .detail = first ? first["NickName"].text(common("NAMELESS")) : common("NO_RANKING"),
        .note = first ? amount(first["Score"]) : ""};
    if (first) row.actions = {{common("VIEW"), [costume](const Done& done) { openRankingOf(costume, done); }}};
    return row;
}
}

Action pavilion::ranking(CostumeListMod::Kind kind) {
    const Tab leaders{.show =
                          [kind](Sheet& sheet) {
                              sheet.rows(costumesOf(kind),
                                  [ranks = sheet.fetched](const Value& costume) { return leaderRow(costume, ranks); });
                          },
        .fetch = [](const Done& done) { costumeRankMod().getOneCostumeRankData(CostumeRankMod::all, done); }};
    return boxButton(common("RANKING"), leaders);
}
