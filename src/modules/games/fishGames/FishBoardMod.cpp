/*
 * Answers questions about the elements of a stage from two sources: the server's records in
 * MapInfo, and the table in which the screen keeps what it has placed. rewriteMapInfo completes
 * the records in place and picks those still lying; sorting, counting and the rules of play build
 * on it. Blasts and the tests for a newcomer need the placed centres too, and pass over what the
 * screen doesn't show. What blasts take gathers in board->blasted until it is settled or
 * forgotten.
 */
#include "modules/games/fishGames/FishBoardMod.h"

#include "configs/CfgManager.h"
#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/tables.h"
#include "value/lists.h"

#include <cmath>
#include <set>

using namespace fishGames;

namespace {
constexpr double rightLimit = 1093, topLimit = 220;    // of the water, in content points

// Width and Length come from the config in its own measure; unit turns them into content points
// around the centre.
Bounds boxOf(const Value& elementId, Element::Target centre) {
    const Value row = getFishGamesTcCrossFishElement(elementId);
    return Thing::around({float(centre.x), float(centre.y)},
        {float(row["Width"].number()) * unit, float(row["Length"].number()) * unit});
}

bool isStory(const Value& row) { return row["StoryId"].integer() != 0; }

Value coinIcon(int coin) { return {{"ItemType", ITEMTYPE::ITEM_ACTIVITY}, {"ItemId", coin}}; }
}

// Writes into the event's own record, so the next rewriteMapInfo already sees the change. A uuid
// without a record is ignored.
void FishBoardMod::mark(const Value& uuid, const char* field, const Value& state) {
    if (const Value element = activity()["MapInfo"][uuid.text()]; element.isTable()) element.set(field, state);
}

// An unknown uuid, or a screen that is gone, gives an Element without target, so callers must test
// target before they use it. The lock keeps the table alive while the element is copied.
Element FishBoardMod::placed(const std::string& uuid) const {
    const auto elements = board->elementTable.lock();
    return elements && elements->contains(uuid) ? elements->at(uuid) : Element();
}

// Changes the records themselves, not copies: taken elements get their weight and uuid as well,
// but only lying ones are returned.
Value FishBoardMod::rewriteMapInfo() const {
    const Value lying = Value::table(), stopped = activity()["CurHookElement"];
    for (const auto& [uuid, element] : activity()["MapInfo"].fields()) {
        if (!element.isTable()) continue;
        element.set("Weight", getFishGamesTcCrossFishElement(element["Id"])["Weight"]);
        element.set("ElementUuid", uuid.text());
        // CurHookElement holds a uuid and then a point, counted from 1. An element stopped at
        // {300, 450} gets x 300 and y 450 in place of its recorded position.
        if (isSameId(uuid, stopped[1])) element.merge({{"x", stopped[2][1]}, {"y", stopped[2][2]}});
        if (isLying(element)) lying.push(element);
    }
    return lying;
}

std::vector<Thing> FishBoardMod::things() const {
    // Called for what it writes into the records; its list isn't needed here.
    rewriteMapInfo();
    std::vector<Thing> lying;
    int number = 0;
    for (const auto& [uuid, element] : activity()["MapInfo"].fields()) {
        // Counts taken elements, too, so that taking one doesn't shift the numbers of those after
        // it.
        number++;
        if (!isLying(element)) continue;
        lying.push_back(Thing::of(uuid.text(), element, getFishGamesTcCrossFishElement(element["Id"]), number));
        lying.back().power = fishHookMod().powerStillOwed(uuid);
    }
    return lying;
}

Value FishBoardMod::getFishGamesSortMapInfo() const {
    const Value lying = rewriteMapInfo();
    // Of equal weight, the higher id comes first: ids 3 and 7 give 7, 3.
    sortBy(lying, [](const Value& element) { return std::pair(element["Weight"].number(), -element["Id"].integer()); });
    return lying;
}

Value FishBoardMod::getFishGamesSortPreviewMapInfo() const {
    const Value kinds = Value::table();
    for (const Value& element : activity()["MapInfo"].items()) {
        // The first record of an id stands for its kind; further ones are skipped, as are records
        // without an id.
        if (!element["Id"] || findRecord(kinds, {{"Id", element["Id"]}})) continue;
        element.set("AddScore", getFishGamesTcCrossFishElement(element["Id"])["AddScore"]);
        kinds.push(element);
    }
    // The score is negated to put the highest first; of equal scores, the lower id leads.
    sortBy(kinds, [](const Value& kind) { return std::pair(-kind["AddScore"].number(), kind["Id"].integer()); });
    return kinds;
}

bool FishBoardMod::getFishGamesCanUseFlagCheat6() const {
    return !getFishGamesCanHookElement() && !fishMapMod().getFishGamesMapLastStage();
}

Value FishBoardMod::getFishGamesGetLostList(const Value& elementId, std::int64_t extraPower) {
    using namespace FISH_GAMES;
    const Value points{{"ItemType", "point"}}, power{{"ItemType", "vit_icon"}};
    // For these elements the real gains and costs stay hidden behind question marks, and the
    // number 1 is only a filler.
    if (containsId(cfgManager()["enum"]["FISH_GAMES"]["MYSTERIOUS_ELEMENT_LIST"], elementId))
        return Value::list({Value::list({points, "+???", 1}), Value::list({coinIcon(ORDINARY_COIN), "+???", 1}),
            Value::list({power, "-???", 1})});

    const Value element = getFishGamesTcCrossFishElement(elementId), counts = Value::table(), rows = Value::table();
    const auto add = [&](const Value& icon, const char* sign, std::int64_t number) {
        rows.push(Value::list({icon, sign + std::to_string(number), number}));
    };
    // An entry {type, 5, 20} sets counts[5] to 20. If a coin is listed twice, the later entry
    // replaces the earlier.
    for (const Value& award : element["CoinAwardList"].items()) counts.set(award[2].integer(), award[3]);
    add(points, "+", element["AddScore"].integer());
    // The coins follow this fixed order, whatever the order in the config, and each gets a row
    // even if the element gives none.
    for (const int coin : {ORDINARY_COIN, SENIOR_COIN, SUPER_COIN}) add(coinIcon(coin), "+", counts[coin].integer());
    // The fixed power is always part of the cost: 10 fixed and 3 extra would show as -13.
    add(power, "-", getFishGamesConstantValue("FIXED_POWER").integer() + extraPower);
    return rows;
}

Value FishBoardMod::getFishGamesShowContent(const Value& elementId, const Value& carried) {
    enum ShowType { plain = 1, bomb = 3, carrier, story };
    // The order of the tests decides when several apply: a story element that is also a bomb
    // counts as story, and a bomb that carries something as bomb. The number also picks the text
    // from HOOK_POPUP, so the values must match its keys.
    const ShowType type = isStory(getFishGamesTcCrossFishElement(elementId)) ? story
                          : getFishGamesBoomElementFlag(elementId)           ? bomb
                          : carried.size() > 0                               ? carrier
                                                                             : plain;
    return {{"showType", type}, {"str", cfgManager().contents("FISH_GAMES")["HOOK_POPUP"][type]},
        {"needShowT", type == story ? Value() : getFishGamesGetLostList(elementId)}};
}

// An ordinary element costs the first number of its configured range. A story element's cost
// stands in its record on the board, so without such a record the result is empty.
Value FishBoardMod::getFishGamesCostPower(const Value& elementId) const {
    const Value row = getFishGamesTcCrossFishElement(elementId);
    if (!isStory(row)) return row["CostPowerRange"][1];
    for (const Value& element : activity()["MapInfo"].items())
        if (isSameId(element["Id"], elementId)) return element["CostPower"];
    return {};
}

Value FishBoardMod::getFishGamesNowHoodElementId() const { return placed(role()["nowHookId"].text()).id; }

Value FishBoardMod::getFishGamesNowHoodIsBomb(const Value& elementId) const {
    return getFishGamesTcCrossFishElement(elementId ? elementId : getFishGamesNowHoodElementId())["IsBomb"];
}

bool FishBoardMod::getFishGamesBoomElementFlag(const Value& elementId) {
    return getFishGamesTcCrossFishElement(elementId)["IsBomb"] == 1;
}

FishBoardMod::Blast FishBoardMod::getFishGamesExplosiveFruit(const std::string& bombUuid, Elements caught) {
    Blast blast{std::move(caught)};
    const Element bomb = placed(bombUuid);
    // A bomb that isn't shown has no centre to measure from, so what was caught before is returned
    // unchanged.
    if (!bomb.target) return blast;
    const auto take = [&blast](const std::string& uuid, const Element& element) {
        blast.caught[uuid] = element;
        blast.positions.set(uuid, Value::list({element.target->x, element.target->y}));
    };
    take(bombUuid, bomb);

    const Point middle{float(bomb.target->x), float(bomb.target->y)};
    // Tests each lying element's box, not just its centre, against the middle of the bomb.
    for (const Value& record : getFishGamesSortMapInfo().items()) {
        const std::string uuid = record["ElementUuid"].text();
        const Element element = placed(uuid);
        if (!element.target || !isInBlast(boxOf(record["Id"], *element.target), middle)) continue;
        take(uuid, element);
        // The blasts of a chain may reach the same element; it must stand in the list only once.
        if (!containsId(board->blasted, uuid)) board->blasted.push(uuid);
    }
    return blast;
}

// Sets off one bomb a round and then looks for a caught one that hasn't gone off. If a takes bomb
// b and fish c, b is next; b may take a again, but a is in gone and the chain ends. As every round
// adds a bomb to gone, it can't run in circles.
Elements FishBoardMod::explode(const std::string& bombUuid) {
    std::set<std::string> gone;
    Elements caught;
    for (std::string next = bombUuid; !next.empty();) {
        gone.insert(next);
        caught = getFishGamesExplosiveFruit(next, std::move(caught)).caught;
        const auto another = std::ranges::find_if(caught, [&](const auto& taken) {
            return getFishGamesBoomElementFlag(taken.second.id) && !gone.contains(taken.first);
        });
        // The uuid is copied, as the next round moves the map that the iterator points into.
        next = another == caught.end() ? "" : another->first;
    }
    return caught;
}

// Removes only the uuids handed in, so anything else that blasts have taken stays pending.
void FishBoardMod::settleBlast(const Value& uuids) {
    board->blasted.removeIf([&](const Value& uuid) { return containsId(uuids, uuid); });
}

bool FishBoardMod::getFishGamesOverlap(const std::string& uuid, const Value& elementId) const {
    const Element old = placed(uuid);
    if (!old.target) return false;
    // The newcomer keeps the bottom left corner.
    const Bounds before = boxOf(old.id, *old.target), size = boxOf(elementId, {});
    // An old box from x 100 to 200 and y 300 to 400, replaced by one 150 wide and 80 high, becomes
    // x 100 to 250 and y 320 to 400.
    const Bounds after{before.xMin, before.yMax - size.height(), before.xMin + size.width(), before.yMax};
    for (const Value& record : getFishGamesSortMapInfo().items()) {
        const Element other = placed(record["ElementUuid"].text());
        // Skips the element to be replaced, those not shown, and those that move sideways, which
        // hold no fixed place.
        if (record["ElementUuid"] == uuid || !other.target || other.xRange != 0) continue;
        const Bounds box = boxOf(record["Id"], *other.target);
        // Which edges are compared depends on the side: a neighbour to the left is tested by its
        // right edge, any other by its left.
        const bool meetsAcross = other.target->x < old.target->x ? after.xMin < box.xMax : box.xMin < after.xMax;
        // y grows downwards, so only neighbours centred at the same height or higher can be in the
        // way. The newcomer keeps its bottom edge and a taller one grows upwards.
        if (meetsAcross && other.target->y <= old.target->y && after.yMin < box.yMax) return true;
    }
    return false;
}

bool FishBoardMod::getFishGamesBeyondTheBorder(const std::string& uuid, const Value& elementId) const {
    const Element old = placed(uuid);
    if (!old.target) return false;
    // The box is laid around the old centre, and only the right and top edges are tested. A right
    // edge at exactly 1093 still fits.
    const Bounds box = boxOf(elementId, *old.target);
    return box.xMax > rightLimit || box.yMin < topLimit;
}

// Empty if the screen is gone, as then no positions are known.
Value FishBoardMod::snapshot() const {
    const auto elements = board->elementTable.lock();
    return elements ? initSnapData(*elements) : Value();
}

Value FishBoardMod::initSnapData(const Elements& elements) {
    // No elements at all give an empty Value, whereas elements of which none qualifies give an
    // empty record.
    if (elements.empty()) return {};
    const Value snapshot = Value::record({});
    for (const auto& [uuid, element] : elements)
        if (!element.isClean && element.isMove && element.target && element.dirInView)
            snapshot.set(uuid, Value::list({saturated(std::floor(element.target->x)),
                                   saturated(std::floor(element.target->y)), element.dirInView}));
    return snapshot;
}
