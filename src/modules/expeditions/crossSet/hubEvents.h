// The questions that the hub asks of every cross-server event, each of which answers under names of its own.
#pragma once
#include "value/value.h"

#include <functional>
#include <span>

namespace crossSet {
struct HubEvent {
    using Question = std::function<Value()>;    // only none and false mean no: 0 is a yes

    int member;    // a CROSS_ACTIVITY_BTN
    std::int64_t activityType;
    const char* scene = nullptr;    // its page; a ranking has none
    Question id;                    // of the event that runs, or ran last
    Question exists;                // the others are asked only of an event that exists
    Question inProgress;
    Question inSignUp = [] { return false; };
    Question inAward;
    Question isRed;      // what the syncs and its module say
    Question ownRank;    // a number or its text; 0 or none for a player without a rank

    bool hasNews() const;    // that, or a tab of its page is marked: no mark inside is without one outside
};

std::span<const HubEvent> hubEvents();               // in the hub's order
HubEvent crossRanking(const Value& activityType);    // without a type: all cross-server rankings as one
Value runningEvent(const Value& activityType);       // its id
}
