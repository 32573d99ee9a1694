/*
 * Tracks which rows of TcDungeonAward can be claimed and which are done with, in two lists of the
 * campaign record. canGetEmperorRoadAwardsNum adds the rows that the progress has reached, and a
 * claim takes over the lists that the server sends back.
 */
#include "modules/court/dungeon/EmperorRoadMod.h"

#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/LevelGainsMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
constexpr int neverClaimed = 4;    // a type of rows that only mark the way
}

Value EmperorRoadMod::getEmperorRoadCanGetAwardList() const {
    return tableOr(dungeonMod().getTbRoleDungeon()["CanGetAwardList"]);
}

Value EmperorRoadMod::getEmperorRoadGetAwardList() const {
    return tableOr(dungeonMod().getTbRoleDungeon()["GetAwardList"]);
}

int EmperorRoadMod::canGetEmperorRoadAwardsNum() {
    const Value campaign = dungeonMod().getTbRoleDungeon();
    if (!campaign.isTable()) return 0;
    const Value open = campaign.make("CanGetAwardList"), claimed = campaign.make("GetAwardList");
    const Value rows = dataMod().getTcData("TcDungeonAward");
    const std::int64_t progress = dungeonMod().getCurDungeonProgress().integer();
    // Each row handled so far stands in one of the two lists, so their sizes tell where to go on:
    // 2 open and 5 claimed start at row 8.
    for (int row = open.size() + claimed.size() + 1; row <= rows.size(); ++row) {
        // Stopping here relies on rows sorted by rising Progress.
        if (rows[row]["Progress"].integer() > progress) break;
        open.push(row);
    }
    // Rows that only mark the way go to the claimed list, which keeps the count above right. Going
    // backwards keeps removals from shifting entries not yet visited.
    for (int at = open.size(); at > 0; --at)
        if (rows[open[at]]["Type"] == neverClaimed) claimed.push(open.remove(at));
    return open.size();
}

void EmperorRoadMod::getEmperorRoadAwards(const Value& awardId, Reply done) {
    claim(11311, {{"AwardCfgId", awardId}}, done);
}

void EmperorRoadMod::getEmperorRoadAllAwards(Reply done) { claim(11312, {}, done); }

void EmperorRoadMod::claim(int action, const Value& fields, const Reply& done) {
    send(action, fields, [=](const Value& reply) {
        campaignRecord().merge(picked(reply, {"GetAwardList", "CanGetAwardList"}));
        if (const Value awards = reply["Awards"]) itemMod().receive(awards);
        done(reply);
    });
}
