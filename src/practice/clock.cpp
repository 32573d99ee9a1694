/*
 * Moves an event on by rewriting the dates in its record that are still ahead, nested tables
 * included; past ones stay. Callers give a span or a moment that shall come soon, and both ways
 * end in the same shift of all coming dates.
 */
#include "practice/clock.h"

#include "practice/Court.h"
#include "tools/time.h"

#include <algorithm>
#include <map>

namespace {
constexpr int hour = 3600;

struct Moment {
    Value table, key;
};

// Also those in lists of the event, such as the hours at which its waters open.
void findComing(const Value& event, std::multimap<std::int64_t, Moment>& coming) {
    for (const auto& [name, value] : event.fields())
        if (value.isTable()) findComing(value, coming);
        else if (value.kind() == Value::Kind::text)
            if (const std::int64_t time = dateToSec(value); time > Court::now())
                coming.emplace(time, Moment{event, name});
}

std::multimap<std::int64_t, Moment> comingMoments(const Value& event) {
    std::multimap<std::int64_t, Moment> coming;
    findComing(event, coming);
    return coming;
}

// None of the moments comes before the earliest that is given.
void bringNearer(const Value& event, std::int64_t seconds, std::int64_t earliest) {
    // A moment already nearer than the earliest allowed keeps its time, so nothing is ever put
    // off.
    for (const auto& [time, moment] : comingMoments(event))
        moment.table.set(moment.key, secToDate(std::max(time - seconds, std::min(time, earliest))));
}
}

void practiceClock::moveOn(const Value& event, std::int64_t seconds) {
    const auto coming = comingMoments(event);
    if (coming.empty()) return;
    // With moments at 10:00, 20:00, 22:00 and 22:30, the last two belong together, and time can
    // pass until 20:00 at most. If all of them lie within the last hour, nothing moves.
    const auto withTheAwards = coming.lower_bound(coming.rbegin()->first - hour);    // all that ends together with them
    if (withTheAwards == coming.begin()) return;
    const std::int64_t toTheEnd = std::prev(withTheAwards)->first - Court::now();
    bringNearer(event, std::min(seconds, toTheEnd), Court::now());
}

void practiceClock::begin(const Value& event, Key moment, std::int64_t seconds) {
    const std::int64_t soon = Court::now() + seconds, wait = dateToSec(event[moment]) - soon;
    if (wait > 0) bringNearer(event, wait, soon);
}

void practiceClock::pass(const Value& event, const Value& hours) { moveOn(event, hours.integer() * hour); }

bool practiceClock::passFor(const Value& event, const Value& end, std::int64_t hours) {
    // Three hours asked for with two left give 7200 - 300 = 6900 seconds.
    const std::int64_t seconds = std::min(hours * hour, dateToSec(end) - Court::now() - lastMinutes);
    if (seconds > 0) moveOn(event, seconds);
    return seconds > 0;
}

void practiceClock::tellAtOnce(const Court& court) { court.state("News").set("HaveTimesChanged", true); }
