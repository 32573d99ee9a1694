/*
 * Builds the main page of the fishing event, with the waters as its first tab beside those made
 * elsewhere. Each map becomes a row whose refusal is worked out from the map's status, the stage
 * of the event and the stamina left. Setting out chooses the map, enters the second scene and then
 * opens the trip. While the page is open, stamina is refilled each second, and closing it updates
 * the red marks before returning to the hub.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/FishTaskMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/vitality.h"
#include "scene/dailyEvent/Look.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/fishGames/trip.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/vitality.h"
#include "scene/season/seasonAwards.h"
#include "tools/clockTime.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace page;
using namespace fishGames;
using namespace FISH_GAMES::ACTIVITY_STAGE;
using dailyEvent::shared;

namespace fishingPage {
std::string text(Key key, const Value& values) { return filled(textsOf("FISH_GAMES")["PAGE"][key], values); }

std::string elementName(const Value& elementId) {
    return getFishGamesTcCrossFishElement(elementId)["Name"].text(text("UNNAMED_CATCH"));
}

// An empty string means that play is allowed, so callers use the result directly as a refusal.
// DAILY_CLOSE gives the closed text, and whatever other stage is not DAILY_OPEN counts as over.
std::string whyNotNow() {
    const int stage = fishGamesMod().getCrossFishGamesStage().stage;
    return stage == DAILY_OPEN ? "" : shared(stage == DAILY_CLOSE ? "CLOSED" : "PLAY_OVER");
}

bool isRed(const char* key) { return fishGamesMod().getFishRedPointStatus(key); }

namespace {
Value vitality() { return fishGamesMod().getRoleData()["VitData"]; }

// When these waters open later today; none if they don't.
Value opensToday(const Value& map) {
    // A period holds its start at 1 and its end at 2. The first one that starts today and has not
    // yet started wins, in the order of the table.
    for (const Value& period : map["OpenDay"].items())
        if (isToday(period[1]) && !hasPassed(period[1])) return period[1];
    return {};
}

// How many are still to open.
int laterToday() {
    // A map counts until its last opening of today has passed. The page names this number in
    // dependsOn.
    return filter(fishMapMod().getFishGamesOpenMapDict(), [](const Value& map) {
        return bool(opensToday(map));
    }).size();
}

std::string whyNotThere(const Value& map) {
    const Value status = map["mapStatus"];
    // A trip under way needs neither score nor stamina again, so only the stage of the event can
    // hold it up.
    if (status == FishMapMod::played) return whyNotNow();
    if (status == FishMapMod::scoreShort)
        return text("NEEDS_SCORE", {{"{num}", amount(getFishGamesConstantValue("MAP_SCORE_LIMIT"))}});
    if (status != FishMapMod::open) {
        const Value opening = opensToday(map);
        return opening ? text("OPENS_AT", {{"{time}", clockTime(opening)}}) : text("NOT_OPEN");
    }
    // Lack of stamina is named only while the event is open. With 3 left and 5 needed, an open
    // event gives the lack, but a closed one gives the reason why it is closed.
    if (vitality()["Remaining"].integer() >= getFishGamesVitNeed(map["MapType"]) || !whyNotNow().empty())
        return whyNotNow();
    return common("LACK", {{"{name}", shared("STAMINA")}});
}

// With day and month in the player's order.
std::string openDays(const Value& periods) {
    const auto day = [](const Value& moment) { return dateToString2(moment, DateForm::dayAndMonth); };
    // With two periods only their first days are shown, as "3, 10". A single period from 3 to 5
    // becomes "3-5", one within a day becomes "3", and no period gives an empty text.
    const Value first = periods[1], next = periods[2];
    if (!first) return "";
    if (next) return day(first[1]) + ", " + day(next[1]);
    return isTheSameDay(first[1], first[2]) ? day(first[1]) : day(first[1]) + "-" + day(first[2]);
}

// Its catch and its stages are lost as soon as the player sets out elsewhere.
std::string runningTrip() {
    const Value running = fishGamesMod().getActivityData()["RoleMapIdList"][1];
    return running ? getFishGamesCfg("TcCrossFishMapType", running)["Name"].text(text("UNNAMED_MAP")) : "";
}

Row mapRow(const Value& map) {
    const bool isRunning = map["mapStatus"] == FishMapMod::played;
    // Stays empty for the row of the running trip itself, so that going on with it never asks
    // whether to give it up.
    const std::string other = isRunning ? "" : runningTrip();
    // The map is chosen before the second scene is entered, and the trip opens only after that
    // request. The id is copied because the deed runs long after the row was built.
    const auto setOut = [mapId = map["MapId"].integer()](const Done& done) {
        fishMapMod().chooseMap(mapId);
        fishMapMod().enterSecondScene(done.after(openTrip));
    };
    return {.icon = Icon::picture("glyph_hook"),
        .title = map["Name"].text(text("UNNAMED_MAP")),
        .detail = text("TRIP", {{"{num}", getFishGamesVitNeed(map["MapType"])}, {"{days}", openDays(map["OpenDay"])}}),
        .actions = {{.label = text(isRunning ? "CONTINUE" : "START"),
            .run = setOut,
            .refusal = whyNotThere(map),
            .question = other.empty() ? "" : text("GIVE_UP_TRIP", {{"{name}", other}})}}};
}

// Passed as a function to the stamina button, and called directly for the display, so both read
// the counter from the same place. Buying ignores the number and price it is given, as the request
// takes neither.
Vitality staminaForFishing() {
    return {.counter = vitality(),
        .isOfUse = !fishGamesMod().playTimes().areOver(),
        .type = getFishGamesConstantValue("VIT_CFG_TYPE"),
        .bought = fishGamesMod().getRoleData()["VitBuyTimes"],
        .refusal = whyNotNow(),
        .buy = [](int, std::int64_t, const Done& done) { fishItemMod().getFishGamesUseGoldRecoverVit(done); }};
}

void offerStamina(Sheet& sheet) {
    // The button appears only while at least one such item is held, and its cost is one piece.
    if (getFishGamesItemActivityCount(FISH_GAMES::LIMIT_VIT_ITEM) > 0)
        sheet.button({.label = text("USE_VIT_ITEM"),
            .run = [](Done done) { fishItemMod().getFishGamesUseLimitItemRecoverVit(done); },
            .style = Action::plain,
            .refusal = whyNotNow(),
            .cost = Value::list({ITEMTYPE::ITEM_ACTIVITY, FISH_GAMES::LIMIT_VIT_ITEM, 1})});
    sheet.button(vitalityButton(staminaForFishing));
}

void showWaters(Sheet& sheet) {
    showHours(sheet, fishGamesMod().playTimes());
    showVitality(sheet, staminaForFishing());
    sheet.whenEmpty(text("NO_MAPS"));
    sheet.rows(fishMapMod().getFishGamesOpenMapDict(), mapRow);
    offerStamina(sheet);
    Action allies = boxButton(text("ALLIES"), alliesTab(false));
    allies.refusal = whyNotNow();
    sheet.button(std::move(allies));
    sheet.button({text("FIGURES"), openFigures, Action::plain});
}

// Runs each second, also when role data has no stamina table, in which case there is nothing to
// count up.
void refill() {
    if (!vitality().isTable()) return;
    refillVitality(vitality(), getFishGamesConstantValue("VIT_CFG_TYPE"));
    fishGamesMod().setVitValue(vitality());
}

// The list is emptied once the box has it, or the same awards would show again at the next
// opening.
void showLastTrip() {
    awardBox({.title = text("CLEARED"), .awards = fishGamesMod().getClearMapAwardList()});
    fishGamesMod().clearClearMapAwardList();
}

void leave() {
    fishGamesMod().setSeasonSecondRedStatus(hasSeasonAward(ACTIVITY_TYPE::CROSS_FISH_GAME));
    fishGamesMod().setCrossFishSetBtnRed();
    crossSetMod().returnToHub();
}

// The trip page dispatches fish_games_trip_left as it closes, and fetchOn listens for that name.
// If one is renamed without the other, the waters keep the state from before the trip.
Page wholePage() {
    // What the last trip has brought is marked on other tabs, too.
    const auto fetchWaters = [](const Done& done) {
        // Only the map request carries done, so the tab does not wait for the tasks and
        // achievements asked for first.
        fishTaskMod().getFishGamesMapTask();
        fishAwardMod().requestAchieveScene();
        fishMapMod().getChooseMapData(done);
    };
    const Tab waters{text("WATERS"), showWaters, fetchWaters,
        [] { return whyNotNow().empty() && fishGamesMod().getCrossFishMainRed(); }};
    return {.title = text("TITLE"),
        .tabs = {waters, collectionTab(), achievementsTab(), passTab(), shopTab(), rankingTab()},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .fetchOn = {"fish_games_trip_left"},
        .isOver = [] { return !fishGamesMod().checkActivityExist(); },
        .dependsOn = laterToday,
        .opened = showLastTrip,
        .eachSecond = refill,
        .closed = leave};
}

// The function is handed over, not a page. This object is built during static initialisation, and
// a page made here would read texts and game data at that point.
const PageName name(FishGamesMod::scene, wholePage);
}
}
