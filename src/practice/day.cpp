/*
 * Renews values in the account and in the kept state when an hour, day or week begins.
 * practiceDay::beginIfDue works out the start of each period and compares it with the one noted
 * before; if they differ, the paths listed for that period get their fresh values. The registered
 * looks run last, so they find the new day already begun.
 */
#include "practice/day.h"

#include "practice/Court.h"
#include "tools/text.h"
#include "tools/time.h"

#include <vector>

namespace {
// Local to the function, so that it exists when a static PracticeHourglass of another file
// registers itself before main.
std::vector<PracticeHourglass::Look>& hourglasses() {
    static std::vector<PracticeHourglass::Look> all;
    return all;
}

using Steps = std::vector<std::string>;

void renew(const Value& table, const Steps& path, const Value& fresh) {
    const std::string& step = path.front();
    const Steps rest(path.begin() + 1, path.end());
    if (step == "*") {
        for (const auto& [key, entry] : table.fields()) {
            Steps one{key.text()};
            one.insert(one.end(), rest.begin(), rest.end());
            renew(table, one, fresh);
        }
    } else if (table[step].isNone()) return;
    else if (!rest.empty()) renew(table[step], rest, fresh);
    else if (fresh["Adds"]) table.add(step, fresh["Adds"]);
    else table.set(step, fresh.copy());
}

void renew(const Court& court, const Steps& path, const Value& fresh) {
    // Such a path needs at least three steps, as the other renew takes the first of what remains.
    if (path.front() == "State") renew(court.state(path[1]), Steps(path.begin() + 2, path.end()), fresh);
    else renew(court.account(), path, fresh);
}

constexpr std::int64_t hour = 3600;

struct Period {
    const char *name, *list;
    std::int64_t length;
};

// False as long as the period lasts that ran at the last request. The first request only finds whose turn it is.
bool beginIfDue(const Court& court, const Period& period, std::int64_t start) {
    const Value running = court.state(period.name), begin = secToDate(start), before = running["Begun"];
    if (before == begin) return false;
    running.set("Begun", begin);
    // From the 1st to the 4th of a month makes 3 days, so a "PerDay" of 1 adds 3 where an "Adds"
    // of 1 adds 1.
    const std::int64_t days = before ? (start - dateToSec(before)) / oneDay : 0;
    for (const auto& [path, fresh] : court.state(period.list).fields()) {
        const Value perDay = fresh["PerDay"], turns = fresh["Turns"];
        // If start / length is 10, three turns give 10 % 3 + 1 = 2, the second one.
        const Value value = turns    ? turns[start / period.length % turns.size() + 1]
                            : perDay ? Value{{"Adds", perDay.integer() * days}}
                                     : fresh;
        if (before || turns) renew(court, split(path.text(), "."), value);
    }
    return bool(before);
}
}

PracticeHourglass::PracticeHourglass(Look look) { hourglasses().push_back(look); }

void practiceDay::beginIfDue(const Court& court) {
    const std::int64_t now = Court::now(), midnight = dateToSec(secToDate(now, "00:00:00"));
    constexpr std::int64_t firstMonday = 4 * oneDay;    // of 1970
    ::beginIfDue(court, {"Hour", "Hourly", hour}, now - (now - midnight) % hour);
    if (::beginIfDue(court, {"Day", "Daily", oneDay}, midnight)) court.state("AgreedToday").clear();
    ::beginIfDue(court, {"Week", "Weekly", 7 * oneDay}, midnight - (midnight - firstMonday) % (7 * oneDay));
    for (const PracticeHourglass::Look look : hourglasses()) look(court);
}
