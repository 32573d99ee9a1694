#include "modules/store/recharge/delivery/rows.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"
#include "value/successors.h"

#include <cassert>

namespace delivery {
namespace {
template <class Order, class Row> void enter(std::map<Order, Row>& rows, Order order, Row row) {
    [[maybe_unused]] const bool isNew = rows.emplace(order, std::move(row)).second;
    assert(isNew && "two features claim one row of the delivery");
}

std::map<std::int64_t, Unlock::Run>& unlocks() {
    static std::map<std::int64_t, Unlock::Run> byId;
    return byId;
}

const Update paidUnlock(140, ofKind(5, "RechargeUnlock"), [](const Value& reply) {
    const std::int64_t id = reply["RechargeUnlock"]["UnlockId"].integer();
    if (const auto found = unlocks().find(id); found != unlocks().end()) found->second(id, reply);
});
}

Test has(const char* field) {
    return [=](const Value& reply) { return bool(reply[field]); };
}

Test hasEntries(const char* field) {
    return [=](const Value& reply) { return reply[field].size() > 0; };
}

Test isOne(const char* field) {
    return [=](const Value& reply) { return reply[field] == 1; };
}

Test ofKind(int stat, const char* withField) {
    return [=](const Value& reply) { return reply["Stat"].integer() == stat && (!withField || reply[withField]); };
}

Display::Display(int order, Row row) { enter(all(), order, std::move(row)); }

std::map<int, Display::Row>& Display::all() {
    static std::map<int, Row> rows;
    return rows;
}

Update::Update(int order, Test applies, Effect run) { enter(all(), order, {std::move(applies), std::move(run)}); }

std::map<int, Update::Row>& Update::all() {
    static std::map<int, Row> rows;
    return rows;
}

Unlock::Unlock(std::initializer_list<int> unlockIds, Run run) {
    for (std::int64_t id : unlockIds) enter(unlocks(), id, run);
}

Unlock::Unlock(std::initializer_list<int> unlockIds, std::function<const EventModule&()> event, const Run& run)
    : Unlock(unlockIds, [event, run](const Value& unlockId, const Value& reply) {
          const Value known = event().eventId();    // none until the event was told
          if (!known || !isAnother(reply["RechargeUnlock"]["ActivityId"], known)) run(unlockId, reply);
      }) {}

Value sellerOf(const Value& reply, const Value& usual) {
    const std::string id = reply["ProductId"].text();
    const std::size_t first = id.find('_'), last = id.rfind('_');
    if (first >= last) return usual;
    const Value named = id.substr(first + 1, last - first - 1), number = named.integer();
    if (isSameId(named, usual)) return usual;
    return isSameId(named, number) ? number : named;    // items are counted under ids as the server sends them
}

void saveEventItems(const Value& reply, const Value& activityId) {
    const auto namesNoEvent = [](const Value& award) {
        const Value type = ItemMod::getItemInfoDict(award)["ItemType"];
        return (type == ITEMTYPE::ITEM_ACTIVITY || type == ITEMTYPE::CROSS_PATROL_FEATURE) && !award["ActivityId"];
    };
    itemMod().saveAwardList(filter(reply["AwardList"], namesNoEvent), activityId);
}

Value withoutEmpty(const Value& awards) {
    return filter(awards, [](const Value& award) { return ItemMod::getItemInfoDict(award)["Count"] != 0; });
}
}
