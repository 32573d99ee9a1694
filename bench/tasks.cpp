// Every reply is offered to the lists of tasks. One that no task watches costs the same however many tasks there are.
#include "engine/files.h"
#include "enum/ACTION_TASK_TYPE.h"
#include "enum/TASK_TYPE.h"
#include "enum/VALUE_TASK_TYPE.h"
#include "modules/rewards/achieve/AchieveMod.h"
#include "modules/session/data/DataMod.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {
// Half of the tasks count levels of ministers, the others read the campaign.
void loginWithTasks(std::int64_t count) {
    files::setRoot(Folder::documents, std::filesystem::temp_directory_path() / "clientBench");
    constexpr int counted = ACTION_TASK_TYPE::MINISTER_LV_UP;
    const Value rows = Value::table(), records = Value::table();
    for (int id = 1; id <= count; id += 2) {
        rows.push({{"Id", id}, {"TaskType", TASK_TYPE::ACTION},
            {"Condition", {{"ST", counted}, {"ActCount", largestInteger}}}});
        records.push({{"TaskId", id}, {"TaskType", TASK_TYPE::ACTION}, {"Status", 0},
            {"Progress", {{counted, {{"ActCount", 0}}}}}});
        rows.push({{"Id", id + 1}, {"TaskType", TASK_TYPE::VALUE},
            {"Condition", {{"ST", VALUE_TASK_TYPE::TABLE_KEY_VALUE}, {"TbName", "TbRoleDungeon"}, {"CdtK", "Progress"},
                              {"CdtV", id}}}});
        records.push({{"TaskId", id + 1}, {"TaskType", TASK_TYPE::VALUE}, {"Status", 0},
            {"Progress", {{"TbName", "TbRoleDungeon"}}}});
    }
    dataMod().getTcData().set("TcAchievement", rows);
    dataMod().init({{"Rid", 7}, {"SysTime", "2026-05-01 12:00:00"}, {"RoleData", {{"TbAchievement", records}}}});
    eventManager().dispatchEvent("__login_reset");
}

void offerReply(benchmark::State& state, int action) {
    loginWithTasks(state.range());
    const Value reply = {{"ActionId", action}, {"Stat", 0}, {"Exp", 0}, {"LevelUpNum", 1}};
    AchieveMod& tasks = achieveMod();
    for (auto _ : state) tasks.updateTaskWithActionId(action, reply);
}

void unwatchedReply(benchmark::State& state) { offerReply(state, 13817); }    // counted, but by none of these tasks
void watchedReply(benchmark::State& state) { offerReply(state, 11003); }
}

BENCHMARK(unwatchedReply)->Arg(50)->Arg(1000);
BENCHMARK(watchedReply)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);
