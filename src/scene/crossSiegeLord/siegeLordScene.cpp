/*
 * Builds the whole page of the siege, along with the helpers that its tabs share: texts, place
 * names, sums of gains, and the locks that tell why something is refused. A lock returns an empty
 * string when nothing stands in the way, and tabs and buttons pass that string on as their own
 * reason. wholePage joins the tabs, the pushes and a tick for each second. The tick compares the
 * present state with the one last seen, so a change of hours or prestige takes effect without
 * waiting for a push.
 */
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAchieveMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordGiftMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/vitality.h"
#include "runtime/Runtime.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/vitality.h"
#include "scene/season/seasonAwards.h"
#include "tools/lists.h"

using namespace page;
using siegeLord::MapPoint;

namespace conquestPage {
std::string text(Key key, const Value& values) { return filled(textsOf("CROSS_SIEGE_LORD")["PAGE"][key], values); }

// Three sources are tried in turn: the name in the terrain's row, the text for its id, and last
// the general word for land.
std::string terrainName(const Value& terrainId) {
    const Value ofKind = textsOf("CROSS_SIEGE_LORD")["TERRAIN"][terrainId];
    return siegeLord::terrainRow(terrainId)["Name"].text(ofKind.text(text("LAND")));
}

std::string placeName(MapPoint at) {
    const Value tile = siegeLordMapMod().getCrossSiegeLordAraMapCfg(at);
    return text("PLACE", {{"{name}", terrainName(tile["TerrainId"])}, {"{x}", at.x}, {"{y}", at.y}});
}

std::string gainsText(const Value& gains) {
    std::map<int, double> byCurrency;
    // The amount stands under Count or else at index 2. Gains of 30 and 20 in one currency end as
    // a single "+50"; gains without a currency are left to itemsAmong.
    for (const Value& gain : gains.items())
        if (const auto currency = siegeLord::getIsSpecial(ItemMod::getItemInfoDict(gain)["ItemType"]))
            byCurrency[*currency] += gain["Count"].number(gain[2].number());
    std::string line;
    // A sum of zero or less is not told, so the result can be empty and callers have to expect
    // that.
    for (const auto& [currency, sum] : byCurrency)
        if (sum > 0)
            line += (line.empty() ? "" : ", ") + siegeLord::text("CURRENCY", currency).text() + " +" + amount(sum);
    return line;
}

Value itemsAmong(const Value& gains) {
    return filter(
        gains, [](const Value& gain) { return !siegeLord::getIsSpecial(ItemMod::getItemInfoDict(gain)["ItemType"]); });
}

void showVitality(Sheet& sheet) {
    if (const Value counter = own()["VitData"])
        page::showVitality(sheet, {.counter = counter, .isOfUse = !crossSiegeLordMod().playTimes().areOver()});
}

bool isOnRoster() {
    return crossSiegeLordMod().getActivityData()["IsOnRoster"] == 1 || own()["HasRoleRoster"].integer() != 0;
}

std::string battleLock() {
    // The award phase is asked about first, so that it keeps its own text even when the check for
    // progress fails as well.
    if (crossSiegeLordMod().checkActivityInAward()) return text("BATTLE_OVER");
    if (!crossSiegeLordMod().checkActivityInProgress()) return text("NOT_BEGUN");
    return isOnRoster() ? "" : text("OFF_ROSTER");
}

// The reasons of battleLock outrank the truce: a player off the roster reads that first. Only an
// empty result lets an order through.
std::string actionLock() {
    const std::string lock = battleLock();
    return lock.empty() ? crossSiegeLordMod().truceReason() : lock;
}

// hasMap is set by the reply and not by the request, so next runs only once the map is there.
// Later calls with the same stay skip the request.
void withMap(const std::shared_ptr<Stay>& stay, Callback<> next) {
    if (stay->hasMap) return next();
    siegeLordEntryMod().getCrossSiegeLordMapTbData([stay, next] {
        stay->hasMap = true;
        next();
    });
}

namespace {
// The status of the royal city follows its hours, and whether the field has prestige enough. In between it is left
// alone, as it may have heard of an owner.
Callback<> watchingCity() {
    const auto grounds = [] {
        const Value needed = siegeLord::getSiegeLordConstantValue("CROSS_SIEGE_OPEN_CITY_TOTAL_PRESTIGE");
        return std::pair(crossSiegeLordMod().getCrossSiegeLordRoyalTime().part,
            crossSiegeLordMod().getActivityData()["TotalPrestige"].number() >= needed.number());
    };
    // The first state is taken when the watcher is made, so the first tick does nothing unless
    // something changed since. The lambda must be mutable to keep the state between ticks.
    return [grounds, last = grounds()]() mutable {
        if (std::exchange(last, grounds()) != grounds()) siegeLordCityMod().initSiegeLordCityOpenStatus();
    };
}

const char* const giftPush = "push20271";
const char* const battleBegins = "cross_siege_lord_battle_begins";

// Whoever waits for the hours of battle gets to see what they bring.
Callback<> watchingHours() {
    // Only the step from some reason to none sends the event. One reason replaced by another stays
    // silent, and so does a lock that was already open at the start.
    return [lock = actionLock()]() mutable {
        const std::string last = std::exchange(lock, actionLock());
        if (lock.empty() && !last.empty()) eventManager().dispatchEvent(battleBegins);
    };
}

// Whoever was down stands again at his time, without a word from the server.
void recoverMinisters() {
    // The time of recovery stands at index 2 of an entry. Zero means that none is set and is
    // passed over; a time equal to now already counts.
    SiegeLordMinisterMod& ministers = siegeLordMinisterMod();
    for (const Value& down : {ministers.downInAttackTeam(), ministers.downInEvent()})
        for (const auto& [id, entry] : down.fields())
            if (const std::int64_t time = entry[2].integer(); 0 < time && time <= dataMod().getNowTime())
                ministers.updateMinisterStatus(id);
}

void updateHubDot() {
    crossSiegeLordMod().setSeasonSecondRedStatus(hasSeasonAward(SIEGE_LORD::ACTIVITY_TYPE));
    crossSiegeLordMod().setCrossSiegeSetBtnRed();
}

Page wholePage() {
    const auto stay = std::make_shared<Stay>();
    // The label exists only once the page has opened, but the page must hold it from the start. So
    // both share this pointer, and opened fills it in.
    const auto giftGroup = std::make_shared<PushLabel>();
    auto pushes = newsPushes();
    pushes.emplace_back(giftPush, hearOfGift);
    const auto opened = [giftGroup] {
        *giftGroup = pushMod().addPushLabel(siegeLordGiftMod().getCrossSiegeLordLimitCashPushTag());
        if (isOnRoster()) siegeLordAchieveMod().requestAchieve();
    };
    const auto eachSecond = [watchCity = watchingCity(), watchHours = watchingHours()] {
        watchCity();
        watchHours();
        refillVitality(own()["VitData"], siegeLord::vitalityType);
        recoverMinisters();
    };
    const auto cleanUp = [] {
        // After a logout the module is left alone.
        if (runtime().alreadyLogin) siegeLordEntryMod().stopMusic();
    };
    const auto closed = [] {
        updateHubDot();
        crossSetMod().returnToHub();
    };
    return {.title = text("TITLE"),
        .tabs = {campTab(stay), mapTab(stay), teamsTab(), warehouseTab(), shopTab(), awardsTab()},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .fetchOn = {battleBegins},
        .hears = std::move(pushes),
        .isOver = [] { return !crossSiegeLordMod().checkActivityExist(); },
        .opened = opened,
        .eachSecond = eachSecond,
        .cleanUp = cleanUp,
        .closed = closed,
        .holds = giftGroup};
}

// Constructing this object at program start ties the scene's name to wholePage, which nothing else
// here calls.
const PageName name(SiegeLordEntryMod::scene, wholePage);
}
}
