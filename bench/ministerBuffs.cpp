// A reply brings a new buff: the attributes of all ministers are worked out again, and the national power with them.
#include "engine/files.h"
#include "event/EventManager.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/session/data/DataMod.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {
constexpr int ministerCount = 200, buffCount = 300, powerClasses = 40, mansions = 50;

Value four(int first) { return Value::list({first, first + 1, first + 2, first + 3}); }

Value attributes(int base) {
    Value list = Value::table();
    for (int type = 1; type <= 4; ++type)
        list.push({{"Base", base}, {"Rank", 100}, {"Grade", 30}, {"Buff", 0}, {"Treasure", 50}, {"Destiny", 5},
            {"DestinyWake", 3}, {"Equipment", 70}});
    return list;
}

void setTables() {
    Value ministers = Value::table(), powers = Value::table(), titles = Value::table(), houses = Value::table();
    // Class and buff types follow from the id: minister 1 has class 1 and types 1004 to 1007,
    // minister 40 has class 0 and types 1160 to 1163. No two ministers share a type in this list.
    for (int id = 1; id <= ministerCount; ++id)
        ministers.push({{"Id", id}, {"PowerClass", id % powerClasses}, {"HouseBuffTypeList", four(1000 + 4 * id)}});
    // Class 0 has types 100 to 103, class 39 has 256 to 259.
    for (int i = 0; i < powerClasses; ++i) powers.push({{"PowerClass", i}, {"SkillBuffList", four(100 + 4 * i)}});
    for (int i = 1; i <= 10; ++i) titles.push({{"MinisterFullBuff", Value::list({i})}});
    for (int level = 1; level <= 20; ++level)
        houses.push({{"HouseId", 1}, {"Lv", level}, {"BuffList", Value::list({four(1), four(2), four(3), four(4)})}});
    const Value tables = dataMod().getTcData();
    tables.merge({{"TcMinister", ministers}, {"TcPower", powers}, {"TcConcubineTitle", titles},
        {"TcMinisterHouseLv", houses},
        {"TcMinisterHouseRank", Value::list({{{"HouseRank", 1}, {"Ratio", 1}}, {{"HouseRank", 2}, {"Ratio", 1.5}}})}});
}

void login() {
    files::setRoot(Folder::documents, std::filesystem::temp_directory_path() / "clientBench");
    Value ministers = Value::table(), buffs = Value::table(), consorts = Value::table(), houses = Value::table(),
          buildings = Value::table();
    for (int id = 1; id <= ministerCount; ++id)
        ministers.push({{"Id", id}, {"FightPower", 7 * id % 100}, {"Attribute", attributes(1000 + id)}});
    // The first 160 are types 100 to 259, four for each of the 40 power classes; the rest run from
    // 1004 to 1143, the last type of minister 35.
    for (int i = 0; i < buffCount; ++i)    // those of all consorts, and of 35 ministers
        buffs.push({{"BuffType", i < 160 ? 100 + i : 1004 + i - 160}, {"AddValue", 3}, {"AddPercent", 7}});
    for (int id = 1; id <= 60; ++id) consorts.push({{"CfgId", id}, {"Title", id % 10 + 1}});
    for (int id = 1; id <= mansions; ++id) {
        buildings.push({{"BuildingId", id}, {"MinisterCfgId", id}});
        // Levels 5, 10, 15 and 20: each has its row in TcMinisterHouseLv, which setTables() fills
        // up to 20.
        for (int house = 1; house <= 4; ++house)
            houses.push(
                {{"BuildingId", id}, {"HouseId", 1}, {"Lv", 5 * house}, {"HouseRank", 2}, {"MinisterCfgId", 9}});
    }
    dataMod().init({{"Rid", 7}, {"SysTime", "2026-05-01 12:00:00"},
        {"RoleData", {{"TbMinister", ministers}, {"TbRoleBuff", buffs}, {"TbConcubine", consorts},
                         {"TbMinisterHouse", houses}, {"TbMinisterBuilding", buildings}}}});
    // Comes after init(), so that listeners find the new data.
    eventManager().dispatchEvent("__login_reset");
}

void newBuff(benchmark::State& state) {
    login();
    setTables();
    // Called ahead of the loop, so that whatever its first use costs is not timed.
    buffMod();
    int value = 0;
    for (auto _ : state) {
        // The value goes from 1 to 8, then to 0, so each reply differs from the one before. Type
        // 100 belongs to power class 0, which ministers 40, 80, 120, 160 and 200 have.
        const Value buff = {{"100", Value::list({++value % 9, 7})}};
        eventManager().dispatchEvent("http", {{"ActionId", 12000}, {"RoleBuff", buff}});
    }
}
}

BENCHMARK(newBuff)->Unit(benchmark::kMicrosecond);
