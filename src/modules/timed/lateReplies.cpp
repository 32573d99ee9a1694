/*
 * Wraps the callbacks of requests so that a reply is judged, when it arrives, against the event
 * that ran when it was asked for. ofSameEvent takes resources from the reply first; then a late
 * one goes to takeLate and fails for the caller, while a timely one is passed on, watched by an
 * AwardCheck in development builds. Where an action has its awards is read from tables that the
 * constructors of AwardFields, AwardsWithoutItem and ResourcesLeft fill, so these objects must
 * exist before the replies they describe arrive.
 */
#include "modules/timed/lateReplies.h"

#include "log/log.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lastEvent.h"
#include "runtime/Switches.h"
#include "value/lists.h"

#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <string_view>

namespace {
using Lists = std::vector<Value>;
using Find = std::function<Lists(const Value& reply)>;

// A static inside a function is built at its first use, so global AwardFields can register from
// other source files whatever the order of their initialisation.
std::map<std::int64_t, Find>& namedFields() {
    static std::map<std::int64_t, Find> byAction;    // an empty function: the reply gives nothing
    return byAction;
}

// Follows a dotted path and gathers the tables at its end; a step that leads to no table gives
// nothing. "BossAwardList.*.AwardList" takes the field, goes through its entries and takes
// AwardList from each.
void collect(const Value& record, std::string_view path, Lists& found) {
    if (!record.isTable()) return;
    if (path.empty()) return found.push_back(record);
    const std::size_t dot = path.find('.');
    const std::string_view step = path.substr(0, dot), rest = dot == path.npos ? "" : path.substr(dot + 1);
    if (step != "*") return collect(record[step], rest, found);
    for (const Value& entry : record.items()) collect(entry, rest, found);
}

// Some replies have a single award where others have a list of them.
Value listOf(const Value& awards) {
    // With the path "" this record can be the whole reply, so just the fields of an award are
    // picked from it.
    if (awards["ItemType"])
        return Value::list({picked(awards, {"ItemType", "ItemId", "Count", "ExpireTime", "IsTimeLimit", "Extra"})});
    // {3, 12, 5} has a plain value first and also a third one, so it is one award; {{3, 12, 5}}
    // begins with a table and is a list already.
    const bool isSingle = awards[3] && !awards[1].isTable();
    return isSingle ? Value::list({awards}) : awards;
}

Find finderOf(const std::vector<const char*>& paths) {
    if (paths.empty()) return {};
    return [paths](const Value& reply) {
        Lists found;
        for (const char* path : paths) collect(reply, path, found);
        for (Value& awards : found) awards = listOf(awards);
        return found;
    };
}

// For an action named without paths this is an empty function, which has to be tested before it is
// called.
const Find& findAwards(const Value& action) {
    static const Find usual = finderOf(
        {"Award", "AwardList", "AwardsList", "FreeAwardList", "SpecialAwardList", "ItemAwardList", "TotalAwardList"});
    const auto named = namedFields().find(action.integer());
    return named == namedFields().end() ? usual : named->second;
}

std::vector<AwardsWithoutItem>& kindsWithoutItem() {
    static std::vector<AwardsWithoutItem> kinds;
    return kinds;
}

// The first kind that fits wins. The pointer leads into the vector, so it holds only until another
// kind is registered.
const AwardsWithoutItem* kindWithoutItem(const Value& award) {
    const auto kind = std::ranges::find_if(kindsWithoutItem(), [&](const auto& known) { return known.isOne(award); });
    return kind == kindsWithoutItem().end() ? nullptr : &*kind;
}

void takeLateAwards(const Value& awards, const Value& itemsId) {
    const Value items = Value::table();
    for (const Value& award : awardsOfLastEvent(awards, itemsId).items())
        if (const AwardsWithoutItem* kind = kindWithoutItem(award)) kind->apply(award);
        else items.push(award);
    itemMod().receive(items, itemsId);
}

void takeLate(const Value& reply, const Value& itemsId) {
    for (const Value& left : {reply["RemainItemList"], reply["RemainItem"], reply["RemainingItem"],
             reply["LeftItemList"], picked(reply, {"GameGold"})})
        itemMod().takeLeft(left, itemsId);
    if (const Find& find = findAwards(reply["ActionId"]))
        for (const Value& awards : find(reply)) takeLateAwards(awards, itemsId);
}

std::map<std::int64_t, AwardFields::Pick>& namedResources() {
    static std::map<std::int64_t, AwardFields::Pick> byAction;
    return byAction;
}

void takeResources(const Value& reply) {
    const auto named = namedResources().find(reply["ActionId"].integer());
    if (named == namedResources().end()) return;
    const Value left = named->second(reply);
    for (const char* resource : {"Golds", "Silvers", "Soldiers"}) roleMod().updateResource(resource, left[resource]);
}

// Also an old request may have been answered when the server had gone on to the next event. Then the reply names that.
bool speaksOf(const Value& event, const char* idField, const Value& reply) {
    // The id may stand at the top of the reply or in a block directly below it; deeper levels are
    // not searched.
    if (isSameId(reply[idField], event)) return true;
    for (const Value& block : reply.items())
        if (isSameId(block[idField], event)) return true;
    return false;
}

// Both ids must be known and differ: asked in event 7 and answered in event 8 is late, unless the
// reply itself names 8. If either id is empty, the reply counts as timely.
bool isLate(const EventModule& module, const Value& askedIn, const Value& reply) {
    const Value now = module.eventId();
    return askedIn && now && !isSameId(askedIn, now) && !speaksOf(now, module.idField(), reply);
}

// Compares what is saved while it lives with what a late reply would give.
class AwardCheck {
public:
    // The late awards are noted before the reply is handled, since handling may change it. From
    // then on every "item_save" is noted until this object ends.
    AwardCheck(const Value& reply, const Find& find) : action(reply["ActionId"]) {
        for (const Value& awards : find(reply))
            for (const Value& award : awards.items()) note(late, ItemMod::getItemInfoDict(award));
        eventManager().addEventListener("item_save", onSave);
    }
    ~AwardCheck() {
        for (const std::string& award : saved)
            if (!late.contains(award)) report("A late reply to " + action.text() + " would lose its award " + award);
        // Awards that were found but not saved are reported only if nothing at all was saved and
        // nobody has named the action's fields.
        if (saved.empty() && !late.empty() && !namedFields().contains(action.integer()))
            report("A late reply to " + action.text() + " would give " + *late.begin() + ", which is no award");
    }
    // `onSave` holds `this`, so a copy would go on noting into the original.
    AwardCheck(const AwardCheck&) = delete;
    AwardCheck& operator=(const AwardCheck&) = delete;

private:
    using Awards = std::set<std::string>;

    // The count is left out: item 12 of type 3 is "3_12" whether 1 or 50 of it are given.
    static void note(Awards& kinds, const Value& award) {
        if (award["ItemType"] && !kindWithoutItem(award))
            kinds.insert(award["ItemType"].text() + "_" + award["ItemId"].text());
    }

    Value action;
    Awards late, saved;
    Listener onSave{[this](const Value& award) { note(saved, award); }};
};
}

AwardFields::AwardFields(std::initializer_list<Replies> named) {
    // An action that is named again keeps what was registered last.
    for (const Replies& replies : named)
        for (const int action : replies.actions) namedFields()[action] = finderOf(replies.paths);
}

AwardFields::AwardFields(const std::vector<int>& actions, const Pick& pick) {
    for (const int action : actions) namedFields()[action] = [pick](const Value& reply) { return Lists{pick(reply)}; };
}

AwardsWithoutItem::AwardsWithoutItem(bool (*isOne)(const Value& award), void (*apply)(const Value& award))
    : isOne(isOne), apply(apply) {
    // A copy is kept, so the registering object need not live on.
    kindsWithoutItem().push_back(*this);
}

ResourcesLeft::ResourcesLeft(int action, const AwardFields::Pick& pick) { namedResources()[action] = pick; }

// The ids are copied at the request, because the module may have moved on by the time of the
// reply. The module itself is held by reference and must outlive the request.
Agreed ofSameEvent(const EventModule& module, Agreed agreed, Reply failed) {
    return [=, &module, event = module.eventId(), items = module.itemsId()](const Value& reply, const Value& sent) {
        takeResources(reply);
        if (isLate(module, event, reply)) {
            takeLate(reply, items);
            return failed({});
        }
        // Declared before the call, the check ends after `agreed` has returned and then compares.
        // Awards saved later than that are not seen.
        std::optional<AwardCheck> check;
        if (const Find& find = findAwards(reply["ActionId"]); find && !switches().BUILDVER) check.emplace(reply, find);
        agreed(reply, sent);
    };
}

Reply answersOfSameEvent(const EventModule& module, Reply answered, Callback<> lost) {
    const auto agreed = [answered](const Value& reply) { answered(reply); };
    const auto late = [lost](const Value&) { lost(); };
    return [=, &module, event = module.eventId(), take = ofSameEvent(module, agreed, late)](const Value& reply) {
        // Only a reply with `Stat` 0 has its resources and late awards taken; any other is just
        // sorted into lost or answered.
        if (reply["Stat"] == 0) return take(reply, {});
        isLate(module, event, reply) ? lost() : answered(reply);
    };
}

Agreed outlastingEvent(const EventModule& module, Agreed agreed, Reply withhold) {
    return [=, &module, event = module.eventId()](const Value& reply, const Value& sent) {
        if (isLate(module, event, reply)) withhold(reply);
        agreed(reply, sent);
    };
}
