// A cross siege from 1 to 6 May, in which the player of server 1 is a finalist.
#pragma once
#include "ClientTest.h"
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"
#include "sdkManager/SdkManager.h"

#include <gmock/gmock.h>

class SiegeTest : public ClientTest {
protected:
    // Each call parses a new table, so changing one block leaves the others alone. Ministers 1 and
    // 2 belong to round 1, minister 3 to round 2.
    static Value block(const Value& period, const char* id = "s1") {
        const Value made = Value::parse(R"({"CrossSiegeActivity":{"ActorNum":10,"ServerList":[1,2],
            "StartTime":"2026-05-01 00:00:00","ApplyEndTime":"2026-05-01 06:00:00","DeployEndTime":"2026-05-01 08:00:00",
            "FirstBattleEndTime":"2026-05-02 22:00:00","ThirdBattleEndTime":"2026-05-05 22:00:00",
            "AwardEndTime":"2026-05-06 22:00:00","RangeList":[[1,5]],"AwardList":[[[203,0,9]]]},"RankList":[4,2,6],
            "SiegeCacheData":{"PowerRank":10,"MinisterDataListCache":[
                {"MinisterId":1,"FightPower":100,"IsDefaultDeploy":0,"RoundId":1,"FightType":1,"FightSeat":2,"Vit":3},
                {"MinisterId":2,"FightPower":200,"IsDefaultDeploy":0,"RoundId":1,"FightType":1,"FightSeat":1,"Vit":3},
                {"MinisterId":3,"FightPower":300,"IsDefaultDeploy":0,"RoundId":2,"FightType":2,"Vit":3}]}})");
        // set works on a const Value, and indexing reaches the nested table itself, so the id ends
        // up in the returned block.
        made.set("ActivityPeriod", period);
        made["CrossSiegeActivity"].set("ActivityId", id);
        return made;
    }

    // The level of 15 and the 100 gold and silver are the base of the sums that tests expect.
    void begin(const Value& period, const char* ministers = "[]") {
        login({{"CrossSiegeActivityData", block(period)}, {"TbMinister", Value::parse(ministers)},
            {"TbRole", {{"RoleGuid", role}, {"RoleLv", 15}}}, {"TbResources", {{"Golds", 100}, {"Silvers", 100}}}});
        // The id is text here, while ServerList holds numbers.
        sdkManager().getServerId = [] { return Value("1"); };
    }

    // Hands data to the module without any request.
    static void tell(const char* json) { crossSiegeMod().updateData(Value::parse(json)); }
    static void turnTo(int period) { crossSiegeMod().updateData({{"ActivityPeriod", period}}); }
    // Passes the reply on as written, so the caller names Stat itself and can even send null.
    void refuse(int action, const char* json) { answer(action, Value::parse(json)); }
};
