#include "practice/day.h"

#include "practice/Court.h"
#include "tools/text.h"
#include "tools/time.h"

namespace {
using Steps = std::vector<std::string>;

void renew(const Value& table, const Steps& path, const Value& daily) {
    const std::string& step = path.front();
    const Steps rest(path.begin() + 1, path.end());
    if (step == "*") {
        for (const auto& [key, entry] : table.fields()) {
            Steps one{key.text()};
            one.insert(one.end(), rest.begin(), rest.end());
            renew(table, one, daily);
        }
    } else if (table[step].isNone()) return;
    else if (!rest.empty()) renew(table[step], rest, daily);
    else if (daily["Adds"]) table.add(step, daily["Adds"]);
    else table.set(step, daily.copy());
}

void renew(const Court& court, const Steps& path, const Value& daily) {
    if (path.front() == "State") renew(court.state(path[1]), Steps(path.begin() + 2, path.end()), daily);
    else renew(court.account(), path, daily);
}
}

void practiceDay::beginIfDue(const Court& court) {
    const Value day = court.state("Day"), today = secToDate(Court::now(), "00:00:00"), before = day["Begun"];
    if (before == today) return;
    day.set("Begun", today);
    if (!before) return;
    const std::int64_t days = (dateToSec(today) - dateToSec(before)) / 86400;
    court.state("AgreedToday").clear();
    for (const auto& [path, daily] : court.state("Daily").fields()) {
        const Value perDay = daily["PerDay"];
        renew(court, split(path.text(), "."), perDay ? Value{{"Adds", perDay.integer() * days}} : daily);
    }
}
