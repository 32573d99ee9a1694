// The part that each selling feature has in a delivery. Its rows register themselves, in the file delivery.cpp beside its
// module:
//     const Update teaGift(1010, ofKind(41), [](const Value& reply) { teaMod().countGift(reply["GiftId"]); });
// Those with a lower order come first. It counts in tens, so that others fit between them, and no two rows have the same;
// where nobody has to come first or last, a new one takes a number above 1000.
#pragma once
#include "modules/timed/EventModule.h"
#include "net/Server.h"

#include <initializer_list>
#include <map>

namespace delivery {
using Test = std::function<bool(const Value& reply)>;
using Effect = Callback<const Value&>;    // of the reply

Test has(const char* field);
Test hasEntries(const char* field);
Test isOne(const char* field);
Test ofKind(int stat, const char* withField = nullptr);

// The buyer's own listeners. A box that takes `success` away runs it when it closes; else it follows the records.
struct Listeners {
    Reply success;
    Callback<> awardClose;
};

// How the awards are shown: of the rows that apply, only the first. Without any they fly by in the plain box.
struct Display {
    struct Row {
        Test applies;
        Effect before = {};    // changes of records and their events, also where there are no awards to show
        std::function<void(const Value& reply, Listeners&)> show;
        Effect after = {};    // the same, behind the box
    };
    Display(int order, Row row);
    static std::map<int, Row>& all();
};

// The records of the features: every row that applies.
struct Update {
    struct Row {
        Test applies;
        Effect run;
    };
    Update(int order, Test applies, Effect run);
    static std::map<int, Row>& all();
};

// The paid tracks of passes, by the `UnlockId` of the reply's `RechargeUnlock`.
struct Unlock {
    using Run = std::function<void(const Value& unlockId, const Value& reply)>;
    Unlock(std::initializer_list<int> unlockIds, Run run);
    // Of an event: what was paid for in its last edition opens nothing in the next.
    Unlock(std::initializer_list<int> unlockIds, std::function<const EventModule&()> event, const Run& run);
};

// The event that has sold it: several sell the same kind of product, and the next edition may have begun meanwhile. The
// product's id names it, as in "13_31_3"; one that names none is `usual`.
Value sellerOf(const Value& reply, const Value& usual);

Value withoutEmpty(const Value& awards);    // those whose `Count` is not 0
// The delivery saves all awards but those items of an event that name none. This saves them for the selling event.
void saveEventItems(const Value& reply, const Value& activityId);
}
