// The configuration of the fishing event. What a table does not have is none.
#pragma once

#include "value/value.h"

#include <utility>

namespace fishGames {
// A row of the elements, the maps, the special items or the event items by its id; without one the whole table.
Value getFishGamesCfg(std::string_view table, const Value& id = {});
Value getFishGamesTcCrossFishElement(const Value& elementId);
Value getFishGamesTcCrossFishStageTask(const Value& mapId, const Value& stageId);
Value getFishGamesMapStageList(const Value& mapId = {});                         // else of the map in play
std::pair<Value, Value> getFishGamesElementCarryItem(const Value& elementId);    // an element, and items
Value getFishGamesElementId(const Value& elementType);
Value getCrossFishGamesTbData(const char* name);    // none before the event was entered

// Points and stamina stand in award lists under item types of their own.
enum class Special { none, point, vitality };
Special getFishGamesIsSpecial(const Value& itemType);

Value getFishGamesConstantValue(std::string_view key);
std::int64_t getFishGamesVitNeed(const Value& mapType);
int getFishGamesNeedCheatNum();    // how many of an item one use takes on the map in play
Value getFishGamesRecoverVit(const Value& vitId = 1);
Value getFishGamesDeliverBoxCfg(const Value& id);

enum class ItemKind { cheat = 1, help };
Value getFishGamesShowItemList(ItemKind kind);
std::int64_t getFishGamesItemActivityCount(const Value& itemId);
}
