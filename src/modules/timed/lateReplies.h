// Guards the records of an event against replies that were asked for in the one before. Of a reply that comes after the
// next one has begun, only the awards and what is left after a cost are taken; for the caller it has failed.
#pragma once
#include "modules/timed/EventModule.h"

#include <vector>

// As `agreed`, while the event of the request still runs.
Agreed ofSameEvent(const EventModule& module, Agreed agreed, Reply failed);

// The same for a function that gets every reply, whatever its `Stat`.
Reply answersOfSameEvent(const EventModule& module, Reply answered, Callback<> lost);

// For what outlasts the event, such as a player's cities: a late reply is taken like any other, once `withhold` has removed
// from it what belongs to the last event.
Agreed outlastingEvent(const EventModule& module, Agreed agreed, Reply withhold);

// Says where replies have their awards, unless they stand at the top under a usual name:
//
//     const AwardFields ofBosses{{{19326}, {"AwardInfo.KillAwardList"}}, {{19327}, {"BossAwardList.*.AwardList"}}};
//
// A star is for all entries of a list, "" for a reply that is an award itself; without paths a late reply gives nothing.
// No author has to remember this: with every reply that is not late, a development build compares the awards that were
// saved with those that a late one would give, and reports what would be lost.
class AwardFields {
public:
    struct Replies {
        std::vector<int> actions;
        std::vector<const char*> paths;
    };
    AwardFields(std::initializer_list<Replies> named);

    // For awards that have to be worked out; `pick` gives a list of them.
    using Pick = std::function<Value(const Value& reply)>;
    AwardFields(const std::vector<int>& actions, const Pick& pick);
};

// For awards that are no items, but change something else of the player's. Their feature applies those of its event by
// itself; `apply` gets each one of a late reply, with `LastEvent` as the id of the event that gave it.
struct AwardsWithoutItem {
    bool (*isOne)(const Value& award);
    void (*apply)(const Value& award);
    AwardsWithoutItem(bool (*isOne)(const Value& award), void (*apply)(const Value& award));
};

// Gives what is left of {Golds, Silvers, Soldiers} after a cost, where a reply doesn't tell it as `GameGold`. They are the player's
// and not the event's, so this is taken from timely and late replies alike.
struct ResourcesLeft {
    ResourcesLeft(int action, const AwardFields::Pick& pick);
};
