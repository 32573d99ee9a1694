#include "modules/session/alarm/AlarmMod.h"

#include "modules/session/data/DataMod.h"

#include <algorithm>

void AlarmMod::add(const Value& id, std::int64_t time, std::function<void()> run) {
    remove(id);
    alarms.insert({time, {id, std::move(run), turn}});
}

void AlarmMod::remove(const Value& id) {
    std::erase_if(alarms, [&](const auto& alarm) { return alarm.second.id == id; });
}

void AlarmMod::trigger() {
    const std::int64_t now = dataMod().getNowTime();
    ++turn;
    // An alarm may add and remove others. What it adds waits for the next turn, or it could ring without end.
    auto isDue = [&](const auto& alarm) { return alarm.first <= now && alarm.second.addedIn != turn; };
    while (true) {
        const auto due = std::ranges::find_if(alarms, isDue);
        if (due == alarms.end()) return;
        alarms.extract(due).mapped().run();
    }
}
