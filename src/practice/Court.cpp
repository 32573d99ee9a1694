/*
 * Keeps the state of a practice server as one tree of records, `known`, and changes it as the
 * rules ask. The constructor merges the files of the practice folder in the order of their names,
 * turns relative times into dates and then lets prices and people work on the result. `give`,
 * `take` and `pay` end in `add`, which chooses by item type where an amount is kept. Methods are
 * const and yet change the records, because a `Value` refers to its table; `rehearsal` therefore
 * has to copy whatever may change.
 */
#include "practice/Court.h"
#include "practice/people.h"

#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "engine/jsonFile.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/resources.h"
#include "practice/consorts.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "practice/prices.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <cstdlib>

namespace {
constexpr const char* never = "2010-01-10 09:00:00";    // when what is owned for good expires

// An empty table is no list by this test, so `addTo` asks for the size as well.
bool isList(const Value& value) { return value[1] && value[value.size()]; }

// Lays a later file over what is known: plain values replace, records merge key by key, lists
// grow. A known list [1] with [2] added becomes [1, 2], while a table replaces a plain value.
void addTo(const Value& known, const Value& more) {
    for (auto [key, value] : more.fields())
        if (!value.isTable() || !known[key].isTable()) known.set(key, value);
        else if (isList(value) && (known[key].size() == 0 || isList(known[key])))
            known.set(key, joined({known[key], value}));
        else addTo(known[key], value);
}

void fixTimes(const Value& table) {
    for (auto [key, value] : table.fields())
        if (value.isTable()) fixTimes(value);
        else if (const Value time = Court::timeOf(value.text())) table.set(key, time);
}

bool isOfEvent(const Value& itemType, const Value& activityId) {
    constexpr int types[] = {ITEMTYPE::ITEM_ACTIVITY, ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM, ITEMTYPE::SIEGE_LORD_ITEM,
        ITEMTYPE::SAKURA_GARDEN_ITEM, ITEMTYPE::CROSS_PATROL_FEATURE};
    // Without an activity's id even these types are kept in `TbItem`, like ordinary items.
    return activityId && std::ranges::count(types, itemType.integer()) > 0;
}
}

Court::Court() {
    auto entries = files::list(Folder::practice);
    std::ranges::sort(entries, {}, &files::Entry::name);
    for (const files::Entry& file : entries) addTo(known, readJson(Folder::practice, file.name));
    // Comes after all files are merged and before anything copies from the records, so that no
    // copy keeps a relative time as text.
    fixTimes(known);
    practicePrices::tell(known);
    practicePeople::introduce(*this, known);    // rules copy from the records
}

Court Court::rehearsal() const {
    Court other = *this;
    other.pushListener = {};
    other.known = Value::table();
    // The copied court still refers to the same table, so it gets a new top level before the
    // changing blocks are replaced; otherwise the replacements would land in this court too. The
    // other blocks stay shared.
    other.known.merge(known);    // only these two ever change
    for (const Value& changing : {Value("State"), Value(login)}) other.known.set(changing, known[changing].copy());
    return other;
}

std::int64_t Court::now() { return deviceSeconds(); }

Value Court::timeOf(const std::string& text) {
    const std::string from = text.substr(0, text.find_first_of("+- "));
    // "now+60" gives an offset of 60 seconds, "today+1 09:00:00" one of 1 day. The test for a
    // space is needed for "today 09:00:00": `atoll` skips the space and would read 9, nine days
    // ahead.
    const std::int64_t offset = text[from.size()] == ' ' ? 0 : std::atoll(text.c_str() + from.size());
    if (from == "now") return secToDate(now() + offset);
    if (from == "clock") return split(secToDate(now() + offset), " ").back();
    if (from == "today") return secToDate(now() + offset * oneDay, text.substr(text.find(' ') + 1));
    return {};
}

Value Court::fixedReply(int action) const { return fixedReplies::unbooked(*this, action); }

Value Court::recordOf(const Value& itemType, const Value& itemId, const Value& activityId) const {
    if (!isOfEvent(itemType, activityId))
        return findRecord(block("TbItem"), {{"ItemType", itemType}, {"ItemId", itemId}});
    return findRecord(
        block("CrossActivityItem"), {{"ActivityId", activityId}, {"ItemType", itemType}, {"ItemId", itemId}});
}

std::int64_t Court::count(const Value& itemType, const Value& itemId, const Value& activityId) const {
    if (const char* resource = resourceOf(itemType)) return block("TbResources")[resource].integer();
    return recordOf(itemType, itemId, activityId)["Count"].integer();
}

Value Court::give(const Value& awards, const Value& activityId) const {
    const Value given = Value::table();
    for (const Value& row : awards.items()) {
        // A row is either a record with names or a short list: [3, 7, 5] means type 3, id 7, count
        // 5. The copy keeps the caller's awards apart from those returned.
        const Value award =
            row["ItemType"] ? row.copy() : Value{{"ItemType", row[1]}, {"ItemId", row[2]}, {"Count", row[3]}};
        if (award["ItemType"] == ITEMTYPE::MINISTER) practiceMinisters::admit(*this, award["Extra"]);
        else if (award["ItemType"] == ITEMTYPE::CONCUBINE) practiceConsorts::admit(*this, award["Extra"]);
        else add(award["ItemType"], award["ItemId"], award["Count"].integer(), activityId);
        // Looked up only after the award has been booked, since `add` may just have made the
        // record. The award's own time limit then replaces the defaults set there.
        if (const Value item = recordOf(award["ItemType"], award["ItemId"], activityId))
            item.merge(picked(award, {"IsTimeLimit", "ExpireTime"}));
        given.push(award);
    }
    return given;
}

std::optional<std::int64_t> Court::take(
    const Value& itemType, const Value& itemId, std::int64_t amount, const Value& activityId) const {
    // A negative amount would add instead of take. With 5 in stock, 5 can be taken and 6 cannot; a
    // refusal changes nothing.
    if (amount < 0 || count(itemType, itemId, activityId) < amount) return std::nullopt;
    return add(itemType, itemId, -amount, activityId);
}

std::optional<std::int64_t> Court::pay(int request) const {
    const Value price = priceOf(request);
    return take(price[1], price[2], price[3].integer());
}

std::int64_t Court::add(
    const Value& itemType, const Value& itemId, std::int64_t amount, const Value& activityId) const {
    if (const char* resource = resourceOf(itemType)) return block("TbResources").add(resource, amount).integer();
    if (itemType == ITEMTYPE::MONOPOLY_VIT)    // goes straight to whom it strengthens
        return block("CrossMonopolyRole").make("Vit").add("Remaining", amount).integer();
    // Item 1 is the ordinary coin; any other id counts as the senior one.
    if (itemType == ITEMTYPE::CROSS_FIGHT_COIN_TYTE)
        return block("FightRole").add(itemId == 1 ? "OrdinaryCoin" : "SeniorCoin", amount).integer();
    if (itemType == ITEMTYPE::FOREIGN_POINT)
        return block("TbMinistryOfForeignAffairs").add("ForeignPoint", amount).integer();
    if (itemType == ITEMTYPE::EXP) return block("TbRole").add("RoleExp", amount).integer();
    if (itemType == ITEMTYPE::DAN_EXP) return block("SeasonRole").add("DanExp", amount).integer();
    if (itemType == ITEMTYPE::SEASON_SCORE) {
        // The same amount goes to the group and to the player, but the result speaks of the
        // player's score only.
        block("SeasonRole").add("GroupScore", amount);
        return block("SeasonRole").add("SeasonScore", amount).integer();
    }
    if (itemType == ITEMTYPE::TITLE) {
        // A title is owned or not, so the amount plays no part, and a second gift adds nothing.
        if (!containsId(block("TitleList"), itemId)) block("TitleList").push(itemId);
        return 1;
    }
    // Whatever no branch above has claimed is counted in an item record. A missing one is made
    // without a `Count` and put into its block before the amount is added, so `item` must refer to
    // the stored record.
    Value item = recordOf(itemType, itemId, activityId);
    if (!item) {
        const bool isEvents = isOfEvent(itemType, activityId);
        item = {{"ItemType", itemType}, {"ItemId", itemId}, {"IsTimeLimit", 0}, {"ExpireTime", never}};
        if (isEvents) item.set("ActivityId", activityId);
        block(isEvents ? "CrossActivityItem" : "TbItem").push(item);
    }
    return item.add("Count", amount).integer();
}

void Court::push(const Value& id, const Value& data, double delay) const {
    // The listener runs later, so it gets a copy that changes made to `data` in the meantime
    // cannot reach.
    const Value told = data.copy();
    practicePeople::introduce(*this, told);
    // The added millisecond keeps the delay above zero when none is asked for. Listener, id and
    // data are captured by value, so the callback does not need this court to exist any more.
    timer().performWithDelay(1 + delay, [listener = pushListener, id, told] { listener(id, told); });
}
