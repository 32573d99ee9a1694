#include "practice/clock.h"

#include "practice/Court.h"
#include "tools/time.h"

#include <algorithm>
#include <map>

namespace {
constexpr int minute = 60, hour = 3600;

std::multimap<std::int64_t, Value> comingMoments(const Value& event) {
    std::multimap<std::int64_t, Value> coming;
    for (const auto& [name, value] : event.fields())
        if (value.kind() == Value::Kind::text)
            if (const std::int64_t time = dateToSec(value); time > Court::now()) coming.emplace(time, name);
    return coming;
}

// None of the moments comes before the earliest that is given.
void bringNearer(const Value& event, std::int64_t seconds, std::int64_t earliest) {
    for (const auto& [time, name] : comingMoments(event))
        event.set(name, secToDate(std::max(time - seconds, std::min(time, earliest))));
}
}

void practiceClock::moveOn(const Value& event, std::int64_t seconds) {
    const auto coming = comingMoments(event);
    if (coming.size() < 2) return;
    const std::int64_t toTheEnd = std::prev(coming.end(), 2)->first - Court::now();
    bringNearer(event, std::min(seconds, toTheEnd), Court::now());
}

void practiceClock::begin(const Value& event, Key moment) {
    const std::int64_t soon = Court::now() + minute, wait = dateToSec(event[moment]) - soon;
    if (wait > 0) bringNearer(event, wait, soon);
}

void practiceClock::pass(const Value& event, const Value& hoursOrMoment) {
    if (hoursOrMoment.kind() == Value::Kind::text) begin(event, hoursOrMoment.text());
    else moveOn(event, hoursOrMoment.integer() * hour);
}
