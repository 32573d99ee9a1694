// The part that each selling feature has in a delivery. Its rows register themselves, in the file delivery.cpp beside its
// module:
//     const Update teaGift(1010, ofKind(41), teaMod, [](const Value& reply) { teaMod().countGift(reply["GiftId"]); });
// Those with a lower order come first. It counts in tens, so that others fit between them, and no two rows have the same;
// where nobody has to come first or last, a new one takes a number above 1000.
//
// A row that changes an event's records names it, as `teaMod` above. It applies only to what this very event has sold: the
// next edition may have begun since the payment, and several events sell the same kind of product. Awards that are an
// event's items and name none are counted for the seller.
#pragma once
#include "modules/timed/EventModule.h"
#include "net/Server.h"

#include <initializer_list>
#include <map>

namespace delivery {
using Test = std::function<bool(const Value& reply)>;
using Effect = Callback<const Value&>;    // of the reply
using EventOf = std::function<const EventModule&()>;

Test has(const char* field);
Test hasEntries(const char* field);
Test isOne(const char* field);
Test ofKind(int stat, const char* withField = nullptr);

// The buyer's own listeners. A box that takes `success` away runs it when it closes; else it follows the records.
struct Listeners {
    Reply success;
    Callback<> awardClose;
};

void showPlainAwards(const Value& reply, Listeners& listeners);

// How the awards are shown: of the rows that apply, only the first. Without any they stand in the plain box.
struct Display {
    struct Row {
        Test applies;
        EventOf event = {};
        bool savesAwards = false;    // in `before`
        Effect before = {};          // changes of records and their events, also where there are no awards to show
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
        EventOf event;
        Effect run;
    };
    Update(int order, Test applies, Effect run) : Update(order, std::move(applies), {}, std::move(run)) {}
    Update(int order, Test applies, EventOf event, Effect run);
    static std::map<std::pair<int, int>, Row>& all();    // the paid tracks of passes by their numbers, too
};

// The paid tracks of passes, by the `UnlockId` of the reply's `RechargeUnlock`.
struct Unlock {
    using Run = std::function<void(const Value& unlockId, const Value& reply)>;
    Unlock(std::initializer_list<int> unlockIds, const Run& run) : Unlock(unlockIds, {}, run) {}
    Unlock(std::initializer_list<int> unlockIds, const EventOf& event, const Run& run);
};
// Where an event sells two, the one with the higher number opens more. The other's order may arrive behind it.
Value betterUnlock(const Value& paid, const Value& held);

Value withoutEmpty(const Value& awards);    // those whose `Count` is not 0
}
