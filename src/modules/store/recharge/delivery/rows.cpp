/*
 * Holds the registries through which features take part in a delivery, and the tests and helpers
 * their rows are made of. Constructing a `Display`, `Update` or `Unlock` only enters a row in a
 * shared map; the objects keep nothing themselves. The delivery later walks these maps in
 * ascending order, so a row's number decides its turn. Rows are entered and not removed here.
 */
#include "modules/store/recharge/delivery/rows.h"

#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

#include <cassert>

namespace delivery {
namespace {
// `emplace` keeps the row that came first. The assertion reports a clash in debug builds; where
// assertions are off, the second row is left out without a word.
template <class Order, class Row> void enter(std::map<Order, Row>& rows, Order order, Row row) {
    [[maybe_unused]] const bool isNew = rows.emplace(order, std::move(row)).second;
    assert(isNew && "two features claim one row of the delivery");
}
}

// The test keeps the pointer and not a copy of the name, so pass a literal or something else that
// lives as long as the program. The same holds for the tests below.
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

// The map is a local static, so it is made on first use. Rows register from static objects in
// several files, whose order of construction is not fixed, and a global map might not exist yet.
std::map<int, Display::Row>& Display::all() {
    static std::map<int, Row> rows;
    return rows;
}

Update::Update(int order, Test applies, EventOf event, Effect run) {
    enter(all(), {order, 0}, Row{std::move(applies), std::move(event), std::move(run)});
}

std::map<std::pair<int, int>, Update::Row>& Update::all() {
    static std::map<std::pair<int, int>, Row> rows;
    return rows;
}

// All passes share order 140 and are told apart by the id: 11 and 12 become the keys {140, 11} and
// {140, 12}. An id may therefore belong to one feature only. A row applies to replies of kind 5
// with exactly its id.
Unlock::Unlock(std::initializer_list<int> unlockIds, const EventOf& event, const Run& run) {
    constexpr int order = 140, pass = 5;
    for (const int id : unlockIds) {
        const auto isPaid = [=](const Value& reply) {
            return ofKind(pass)(reply) && reply["RechargeUnlock"]["UnlockId"].integer() == id;
        };
        enter(Update::all(), {order, id}, Update::Row{isPaid, event, [=](const Value& reply) { run(id, reply); }});
    }
}

// With 12 held and 11 arriving late, 12 stays. If nothing is held, the paid one is taken.
Value betterUnlock(const Value& paid, const Value& held) { return held.integer() > paid.integer() ? held : paid; }

// A reply may get here with only late awards or buffs; it then opens no box, and `awardClose` is
// not handed on.
void showPlainAwards(const Value& reply, Listeners& listeners) {
    if (reply["AwardList"].size() == 0) return;
    gameUi().rechargeAwardBox(GameUi::Recharge::plain, reply["AwardList"], listeners.awardClose);
}

Value withoutEmpty(const Value& awards) {
    return filter(awards, [](const Value& award) { return ItemMod::getItemInfoDict(award)["Count"] != 0; });
}
}
