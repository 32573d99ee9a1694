/*
 * Works out which cross-server events are running, which of them the chat follows, and which
 * others share its servers. runningEntries() brings blocks of different shapes into one form, and
 * updateCrossActivityData() picks the current event from them and keeps the rest by type and by
 * id. getCrossActivityTbData() does this on demand when nothing is held yet. The chess event is
 * followed apart, since its end also clears the team.
 */
#include "modules/social/chat/ChatCrossMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int fullSync = 10053;    // the hub's own sync leaves some events out
constexpr int cateFood = 2003, rehearsal = 2006;

bool runs(const Value& entry) {
    const std::int64_t now = dataMod().getNowTime();
    // The start belongs to the span and the end does not. An entry without a start never runs.
    return entry["StartTime"] && dateToSec(entry["StartTime"]) <= now && now < dateToSec(entry["AwardEndTime"]);
}

Value serversOf(const Value& block) { return {{"ServerIdList", block["ServerList"]}}; }

Value byActivityTime(const Value& block) {
    // The times are a list counted from 1: the start first, then the end of the awards.
    const Value times = block["ActivityTime"];
    return {{"ServerIdList", block["ServerList"]}, {"StartTime", times[1]}, {"AwardEndTime", times[2]}};
}

Value byActivityData(const Value& block) {
    // Here the times, the id and the servers lie one level deeper, within ActivityData.
    const Value data = block["ActivityData"], fields = picked(data, {"StartTime", "AwardEndTime", "ActivityId"});
    fields.merge(serversOf(data));
    return fields;
}

Value byRuinsId(const Value& block) {
    return {{"ServerIdList", block["ServerList"]}, {"ActivityId", block["RuinsId"]}};
}

// For blocks that carry their fields under the common names already: there is nothing to add.
Value asItIs(const Value&) { return Value::table(); }

// Each event tells its id, times and servers in a way of its own. The entries share nothing with the blocks.
Value runningEntries(const Value& blocks, const Value& kept) {
    const Value entries = Value::table();
    const auto add = [&](const Value& block, const Value& type, const Value& family,
                         Value (*read)(const Value&) = serversOf) {
        // An event that is absent gives no table and is passed over, so the calls below need no
        // checks of their own.
        if (!block.isTable()) return;
        const Value entry = Value::table();
        entry.merge(block);
        // `read` adds the common names to the block's own fields, and runs() relies on them, so it
        // can be asked only after this.
        entry.merge(read(block));
        entry.merge({{"ActivityType", type}, {"crossType", family}});
        if (runs(entry)) entries.push(entry.copy());
    };
    const auto ifItHas = [](const Value& block, const char* id) { return block[id] ? block : Value(); };

    add(blocks["CrossTowerActivity"], ACTIVITY_TYPE::CROSS_TOWER, "crossTower");
    add(blocks["CrossClearanceActivity"], ACTIVITY_TYPE::CROSS_MATCH_THREE, "crossMatchThree");
    add(blocks["CrossIslandActivity"], ACTIVITY_TYPE::ISLAND, "crossIsland");
    add(crossSiegeMod().getChatTimeData(), 2001, "siege", asItIs);
    add(blocks["CrossContendActivity"], 2008, "crossContend");
    add(blocks["CrossNaadamActivity"], 2007, "crossNaadam");
    // If the update lacks this event, the entry kept from an earlier one stands in, and it drops
    // out by its times once it is over. The rehearsal below does the same.
    add(ifItHas(firstOf({blocks["CrossCateActivity"], kept[cateFood]}), "ActivityId"), cateFood, "cateFood",
        byActivityTime);
    add(ifItHas(crossAncientSealMod().getRuinsActivityData(), "RuinsId"), 2002, {}, byRuinsId);
    add(blocks["CrossChessActivity"], ACTIVITY_TYPE::CROSS_CHESS, "crossChess");
    add(blocks["CrossCeladonActivity"], ACTIVITY_TYPE::CROSS_CELADON, "crossCeladon");
    // These bring their own type, and there may be several of them.
    for (const Value& ranking : blocks["ShowCrossActivity"].items())
        add(ranking, ranking["ActivityType"], "starcraft", asItIs);
    add(blocks["CrossFishActivity"], ACTIVITY_TYPE::CROSS_FISH_GAME, "fishGames");
    add(blocks["CrossSoccerActivity"], 2005, "crossSoccer");
    add(blocks["CrossQueenActivity"], 2012, "crossQueen", byActivityTime);
    add(firstOf({blocks["CrossRehearseActivity"], kept[rehearsal]}), rehearsal, "crossRehearse");
    add(blocks["CrossBanquetActivity"], 2014, "crossBanquet", byActivityData);
    add(blocks["CrossMonopoly"], 2018, "crossMonopoly", byActivityData);
    return entries;
}

// Sorted so that two entries with the same servers compare equal in whatever order they list them:
// {2, 1} and {1, 2} both give {1, 2}.
std::vector<double> sortedServers(const Value& entry) {
    const Value servers = tableOr(entry["ServerIdList"]);
    sortBy(servers, [](const Value& server) { return server.number(); });
    std::vector<double> numbers;
    for (const Value& server : servers.items()) numbers.push_back(server.number());
    return numbers;
}

// The times are compared as text, which follows the calendar only while their format puts the
// larger units first at a fixed width.
bool startsLater(const Value& a, const Value& b) { return a["StartTime"].text() > b["StartTime"].text(); }
}

void ChatCrossMod::init() {
    login = {.chess = picked(tableOr(dataMod().getRoleData("CrossChessActivity")), {"ActivityId"})};
}

void ChatCrossMod::updateCrossActivityData(const Value& blocks, const Value& action) {
    // A full update starts afresh. The clearing must come before runningEntries(), which would
    // otherwise fall back on kept entries; other actions leave them for it.
    if (!action || action == fullSync) login.byType = Value::table();
    const Value entries = runningEntries(blocks, login.byType);
    for (const Value& entry : entries.items())
        if (!runs(login.current) || startsLater(entry, login.current)) login.current = entry;
    // Only events on exactly the servers of the current one are kept. With {1, 2} current, {2, 1}
    // stays and {1, 3} goes. A single entry is not compared.
    if (entries.size() > 1) {
        const std::vector<double> servers = sortedServers(login.current);
        entries.removeIf([&](const Value& entry) { return sortedServers(entry) != servers; });
    }
    for (const auto& [position, entry] : entries.fields()) {
        // The position is written down before the sort below changes it. Of several entries of one
        // type the last is kept in `byType`.
        entry.set("crossActivityTemporarySortIndex", position);
        login.byType.set(entry["ActivityType"].text(), entry);
    }
    // The newest come first, and the ids gathered next follow that order. Entries without an id
    // are left out of them.
    entries.sort(startsLater);
    login.ids = Value::table();
    for (const Value& entry : entries.items())
        if (entry["ActivityId"]) login.ids.push(entry["ActivityId"]);
}

Value ChatCrossMod::getCrossActivityTbData() {
    // Only a missing event is looked up. One that is over is still returned, so whether it runs
    // has to be asked separately.
    if (!login.current) updateCrossActivityData(dataMod().getTbData()["RoleData"]);
    return login.current;
}

bool ChatCrossMod::judgeHaveCrossActivity(const Value& entry) {
    const Value event = entry ? entry : getCrossActivityTbData();
    const std::int64_t now = dataMod().getNowTime();
    // The end counts as part of the span here, unlike in runs(), and an id is required as well.
    return event["ActivityId"] && dateToSec(event["StartTime"]) <= now && now <= dateToSec(event["AwardEndTime"]);
}

void ChatCrossMod::setCrossChessData(const Value& block) {
    // The old id has to be compared before it is overwritten. Only the step from having an event
    // to having none clears the team; a change from one id to another does not.
    if (getCrossChessActivityId() && !block["ActivityId"]) {
        crossChessMod().cleanTeamInfo();
        eventManager().dispatchEvent("chat_team_show_hide_tip");
    }
    login.chess = picked(block, {"ActivityId"});
}

bool ChatCrossMod::haveJoinTeam() const { return bool(crossChessMod().getTeamInfo()["TeamId"]); }
