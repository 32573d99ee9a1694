/*
 * Ties the trade's page of five tabs and its button on the world map to one scene name, through
 * constants built at start-up. The button asks for its visibility, lock and red dot through
 * callbacks, so each answer reflects the state when it is asked for.
 */
#include "enum/CHAT.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;

namespace tradePage {
namespace {
constexpr const char* scene = "scene.crossSeaTrade.crossSeaTradeScene";

Page wholePage() {
    return {.title = text("TITLE"),
        .tabs = {citiesTab(), teamsTab(), seaTab(), shopTab(), rankingTab()},
        .fetch = [](Done done) { crossSeaTradeCityMod().enterTradeCityMainDialog(done); },
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .chat = CHAT::MATCH,
        .refreshOn = {"update_cross_trade_cash_gift_Limit"},
        .eachSecond = [] { crossSeaTradeMod().setCrossSeaTradeHaveTradeSeaHandRed(); }};
}

// An empty string means open. Otherwise needs() supplies the three figures of the message,
// unpacked by position as level, ministers and days.
std::string lock() {
    if (crossSeaTradeMod().getCrossSeaTradeLockStatus()) return "";
    const auto [level, ministers, days] = CrossSeaTradeMod::needs();
    return text("LOCKED", {{"{level}", level}, {"{ministers}", ministers}, {"{days}", days}});
}

const PageName name(scene, wholePage);
const EntranceOf entrance({.way = Entrance::world,
    .label = {"CROSS_SEA_TRADE", "ENTRANCE"},
    .glyph = "glyph_anchor",
    .scene = scene,
    .isShown = [] { return crossSeaTradeMod().getCrossSeaTradeVisible(); },
    .locked = lock,
    .hasRedDot = [] { return crossSeaTradeMod().getWorldMapSeaTradeRed(); }});
}
}
