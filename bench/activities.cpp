// A player logs in while 40 time-limited activities are coming, running, giving their awards or over: their list is
// read and put in order, and each is asked whether it is open and has something to claim.
#include "engine/files.h"
#include "modules/activities/activity/ActivityMod.h"
#include "tools/time.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {
// With 40 ids, each of the four phases below gets ten activities.
constexpr int activityCount = 40, stepCount = 8;

// The phase follows from id % 4, each activity running two days and giving awards for two more.
// Remainder 0 starts tomorrow, 1 began a day ago and ends tomorrow, 2 ended yesterday and gives
// awards until tomorrow, and 3 gave its last awards yesterday.
std::string listReply(std::int64_t now) {
    const Value activities = Value::table();
    for (int id = 1; id <= activityCount; ++id) {
        const std::int64_t start = now + oneDay - id % 4 * 2 * oneDay;
        // The types come out of order, as 7, 14, 21, 28, 4, and repeat from id 32 on.
        const Value activity{{"ActivityId", "a" + std::to_string(id)}, {"ActivityType", id * 7 % 31}, {"Score", id},
            {"StartTime", secToDate(start)}, {"EndTime", secToDate(start + 2 * oneDay)},
            {"AwardEndTime", secToDate(start + 4 * oneDay)}};
        for (int step = 1; step <= stepCount; ++step) {
            activity.make("ConfigData").push(Value::list({10 * step, step - 1}));
            // A step counts as reached once the score, which equals the id, is ten times its
            // number: id 25 has reached steps 1 and 2, ids below 10 none.
            activity.make("AchieveStatus").push(id >= 10 * step ? 1 : 0);
            activity.make("AwardList").push(Value::list({Value::list({203, 0, step}), Value::list({3, 33, step})}));
        }
        activities.push(activity);
    }
    return Value{{"TbTimeLimitActivity", activities}}.json();
}

void listActivities(benchmark::State& state) {
    files::setRoot(Folder::documents, std::filesystem::temp_directory_path() / "clientBench");
    dataMod().init({{"Rid", 7}, {"SysTime", "2026-05-01 12:00:00"}, {"RoleData", Value::table()}});
    // Built once, outside the timed loop, while parsing it belongs to each round.
    const std::string reply = listReply(dataMod().getNowTime());
    ActivityMod& activities = activityMod();
    for (auto _ : state) {
        activities.takeList(Value::parse(reply));
        for (const Value& activity : activities.getTimeLimitActivityList().items()) {
            benchmark::DoNotOptimize(activities.checkActivityIsOpen(activity));
            benchmark::DoNotOptimize(activities.checkActivityCanGetAward(activity["ActivityId"]));
        }
    }
}
}

BENCHMARK(listActivities)->Unit(benchmark::kMicrosecond);
