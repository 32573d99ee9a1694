// A player of level 20 in season 3, which runs from 20 April to 10 May and pays out until 12 May.
#pragma once
#include "ClientTest.h"
#include "modules/activities/season/SeasonMod.h"

class SeasonTest : public ClientTest {
protected:
    static constexpr const char* running = R"({"CurSeason":3,"CurStage":2,"SeasonDataList":[{"SeasonId":3,"StageId":2,
        "GroupId":5,"StartTime":"2026-04-20 00:00:00","EndTime":"2026-05-10 00:00:00",
        "AwardEndTime":"2026-05-12 00:00:00","SeasonSchedule":[1,2],"ActivityTypeList":[2013,2005]}]})";

    void join(const char* block = running, int level = 20) {
        login({{"CrossSeasonActivity", Value::parse(block)}, {"TbRole", {{"RoleLv", level}, {"RoleGuid", role}}}});
        setTable("TcActivityLimitCfg", R"([{"ActivityType":2025,"RoleLvLimit":10}])");
    }

    // One field of every row, written in a line.
    static std::string column(const Value& rows, Key name) {
        std::string all;
        for (const Value& row : rows.items()) all += row[name].text();
        return all;
    }

    void enterSeason(const char* mainData = "{}", const Value& seasonId = {}) {
        seasonMod().getSeasonMainData(seasonId);
        agree(19701, mainData);
    }
};
