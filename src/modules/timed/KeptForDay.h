// What the server counts anew each day: `KeptForDay<Goals> today;`. It is empty on another day, even if nobody has told
// that. Deeds and the rewards claimed for them belong into one, else yesterday's deeds could be claimed for again.
// A state that also holds what lasts has a `beginDay()`, which forgets the rest.
#pragma once
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

#include <functional>

template <class State> class KeptForDay {
public:
    using TimeOfDay = std::function<Value()>;
    KeptForDay() = default;
    explicit KeptForDay(TimeOfDay beginsAt) : beginning(std::move(beginsAt)) {}    // else at midnight

    State* operator->() { return &own(); }
    const State* operator->() const { return &own(); }
    State& operator*() { return own(); }
    const State& operator*() const { return own(); }

private:
    std::int64_t today() const {
        const std::int64_t now = dataMod().getNowTime(), sinceMidnight = now % oneDay;
        const Value begins = beginning ? beginning() : Value();
        return (now - sinceMidnight + (begins ? calDataSomeTime(begins) : sinceMidnight)) / oneDay;
    }

    State& own() const {
        if (const std::int64_t now = today(); now != std::exchange(day, now)) {
            if constexpr (requires { state.beginDay(); }) state.beginDay();
            else state = {};
        }
        return state;
    }

    TimeOfDay beginning;
    mutable std::int64_t day = 0;
    mutable State state{};
};
