/*
 * Keeps, for each packet or box, the list of those who opened it, and tells listeners about the
 * lists on request. Query results arrive through take() and set(), single receipts through add(),
 * which ignores a guid until open() or set() has given it a list.
 */
#include "modules/social/chat/ReceiptLists.h"

#include "event/EventManager.h"
#include "tools/lists.h"
#include "value/lists.h"

#include <algorithm>

namespace chat {
namespace {
// The naadam's receipts call it `Name`.
void addNickName(const Value& receipt) {
    if (receipt["Name"] && !receipt["NickName"]) receipt.set("NickName", receipt["Name"]);
}
}

Value ReceiptLists::missing(const Value& guids) const {
    return filter(guids, [this](const Value& guid) { return !of(guid); });
}

void ReceiptLists::open(const Value& guid) {
    if (guid) lists.make(guid.text());
}

void ReceiptLists::set(const Value& guid, const Value& receipts) {
    if (!guid || !receipts.isTable()) return;
    const Value own = joined({receipts.copy()});
    // A list of equal length replaces the held one: with three held, three new ones are taken and
    // two are ignored.
    if (own.size() < of(guid).size()) return;
    for (const Value& receipt : own.items()) addNickName(receipt);
    lists.set(guid.text(), own);
}

bool ReceiptLists::add(const Value& guid, const Value& receipt, std::initializer_list<const char*> identity) {
    const Value list = of(guid);
    if (!list) return false;
    // Comes before the comparison, which goes by `NickName` unless told otherwise.
    addNickName(receipt);
    for (const Value& known : list.items())
        if (std::ranges::all_of(identity, [&](const char* name) { return isSameId(known[name], receipt[name]); }))
            return false;
    list.push(receipt);
    return true;
}

Value ReceiptLists::take(const Value& guids, const Value& answered) {
    const Value taken = Value::table();
    for (const Value& guid : guids.items()) {
        // A guid that the answer leaves out gets an empty list, so missing() will not name it
        // again.
        open(guid);
        set(guid, answered[guid.text()]);
        taken.set(guid.text(), of(guid));
    }
    return taken;
}

void ReceiptLists::announce(const char* event, const Value& guid) const {
    eventManager().dispatchEvent(event, {{"boxData", lists}, {"chestUuid", guid}});
}
}
