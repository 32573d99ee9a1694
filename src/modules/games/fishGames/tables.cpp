/*
 * Looks up the tables and settings of the fishing event for its other modules. Map and element ids
 * are turned into numbers before a search, as they may arrive as texts. Settings are found by key,
 * most of them with a built-in value for when the environment gives none. Some lookups depend on
 * the map in play or the event's item id and so change with the activity.
 */
#include "modules/games/fishGames/tables.h"

#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/fishGames/Pull.h"
#include "modules/games/fishGames/Thing.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/timed/tableRows.h"
#include "modules/timed/vitality.h"
#include "tools/firstOf.h"

using namespace FISH_GAMES;

namespace fishGames {
namespace {
Value mapInPlay() { return fishGamesMod().getActivityData()["MapId"]; }

// The id of a map is a text where it was the key of a record.
Value asNumber(const Value& id) { return id ? Value(id.integer()) : id; }
}

// Each table has its own id column, with ItemId for those not named here, so a new table with
// another column needs a case. Without an id the whole table comes back.
Value getFishGamesCfg(std::string_view table, const Value& id) {
    const Value rows = dataMod().getTcData(table);
    const char* key = table == "TcCrossFishElement" ? "ElementId" : table == "TcCrossFishMapType" ? "MapId" : "ItemId";
    return id ? findRecord(rows, {{key, asNumber(id)}}) : rows;
}

Value getFishGamesTcCrossFishElement(const Value& elementId) {
    return configRow("TcCrossFishElement", {{"ElementId", asNumber(elementId)}});
}

// Only the map id is converted; the stage id is compared as it is given.
Value getFishGamesTcCrossFishStageTask(const Value& mapId, const Value& stageId) {
    return configRow("TcCrossFishStageTask", {{"MapId", asNumber(mapId)}, {"StageId", stageId}});
}

// Without a map id this lists the stages of the map in play.
Value getFishGamesMapStageList(const Value& mapId) {
    return filtered(configTable("TcCrossFishStageTask"), {{"MapId", asNumber(firstOf({mapId, mapInPlay()}))}});
}

std::pair<Value, Value> getFishGamesElementCarryItem(const Value& elementId) {
    const Value row = getFishGamesTcCrossFishElement(elementId);
    return {row["CarryElementId"], row["CarryItemList"]};
}

Value getFishGamesElementId(const Value& elementType) {
    return configRow("TcCrossFishElement", {{"ElementType", elementType}})["ElementId"];
}

Value getCrossFishGamesTbData(const char* name) { return serverTbDataMod().getServerTbDataWithTbName(name); }

// Any item type other than points and stamina is plain.
Special getFishGamesIsSpecial(const Value& itemType) {
    return itemType == TYPE_ITEM::POINT ? Special::point
           : itemType == TYPE_ITEM::VIT ? Special::vitality
                                        : Special::none;
}

Value getFishGamesConstantValue(std::string_view key) {
    // The value from the environment wins, and the second argument stands in when there is none.
    const auto setting = [](const char* name, const Value& otherwise) {
        return firstOf({dataMod().getEnvCfg(name), otherwise});
    };
    // These are the sizes isInBlast reckons with, so what is shown and what is hit stay the same.
    if (key == "EXPLOSIVE_CFG") return Value::list({blastReach.width, blastReach.height, unit});
    if (key == "MAP_SCORE_LIMIT") return setting("CrossFishQuickMapActiveScoreLimit", 1000);
    if (key == "QUICK_COST_VIT") return setting("CrossFishQuickCostVit", 5);
    if (key == "DEFAULT_COST_VIT") return setting("CrossFishDefaultCostVit", 1);
    // Shared with Pull, where the pull ends at this length.
    if (key == "MIN_ROPE_LENGTH") return Pull::shortestRope;
    if (key == "FIXED_POWER") return setting("CrossFishHookDefaultCostPower", 1);
    if (key == "DELIVER_BOX_CFG")
        return setting("CrossFishDeliverBoxCfg", Value::parse(R"({"144":[[1,20],[2,30]],"143":[[1,20],[2,30]]})"));
    if (key == "VIT_CFG_TYPE") return 18;
    if (key == "MAX_RECEIVE_ASSIST_TIMES") return setting("CrossFishMaxReceiveAssistTimes", 10);
    if (key == "ACTIVEFUNC_CARD_TYPE")
        return Value::list({FishAwardMod::passUnlocks.upToLevel, FishAwardMod::passUnlocks.everyRow});
    // Keys that are not listed give an empty value.
    return {};
}

// Unless the environment says otherwise, a quick map costs 5 and any other map 1.
std::int64_t getFishGamesVitNeed(const Value& mapType) {
    return getFishGamesConstantValue(mapType == MAP_TYPE::QUICK_MAP ? "QUICK_COST_VIT" : "DEFAULT_COST_VIT").integer();
}

// Unlike the stamina cost, this depends on the map in play and not on an argument, and its 5 and 1
// cannot be set from outside.
int getFishGamesNeedCheatNum() {
    return configRow("TcCrossFishMapType", {{"MapId", asNumber(mapInPlay())}})["MapType"] == MAP_TYPE::QUICK_MAP ? 5
                                                                                                                 : 1;
}

Value getFishGamesRecoverVit(const Value& vitId) {
    return getCommonVit(getFishGamesConstantValue("VIT_CFG_TYPE"), vitId);
}

Value getFishGamesDeliverBoxCfg(const Value& id) { return getFishGamesConstantValue("DELIVER_BOX_CFG")[id.integer()]; }

// Every kind except cheat gets the help items.
Value getFishGamesShowItemList(ItemKind kind) {
    using namespace FISH_CHEAT_ITEM;
    using namespace FISH_HELP_ITEM;
    return kind == ItemKind::cheat ? Value::list({CHEAT_1, CHEAT_2, CHEAT_4, CHEAT_5, CHEAT_6})
                                   : Value::list({HELP_ITEM_1, HELP_ITEM_2, HELP_ITEM_3});
}

// Counted under the event's own item id, the one Subject::save stores awards under; with another
// id the coins just won would not be found.
std::int64_t getFishGamesItemActivityCount(const Value& itemId) {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, itemId, fishGamesMod().itemsId());
}
}
