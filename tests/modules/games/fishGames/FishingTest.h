// A fishing event from 1 to 5 May, open from ten to ten, in which the player is on the first stage of map 1.
#pragma once

#include "PayTest.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

// Base of the fishing tests. It logs the player in with a running event and gives short access to
// the activity and role records, which the tests read and change directly.
class FishingTest : public PayTest {
protected:
    FishingTest() {
        // The four elements differ so that tests can pick a case: an ordinary one with a cost
        // range and a repeated coin, a larger one, a bomb, and one with a story.
        setTable("TcCrossFishElement", R"([
            {"ElementId":1,"ElementType":11,"StoryId":0,"AddScore":10,"Weight":2,"Width":2,"Length":2,"CostPowerRange":[2,4],
                "CoinAwardList":[[37,9331,1],[37,9333,4],[37,9331,3]]},
            {"ElementId":2,"ElementType":12,"StoryId":0,"AddScore":10,"Weight":2,"Width":4,"Length":4},
            {"ElementId":3,"ElementType":13,"StoryId":0,"AddScore":1,"Weight":1,"Width":2,"Length":2,"IsBomb":1},
            {"ElementId":4,"ElementType":14,"StoryId":8,"AddScore":50,"Weight":9}])");
        setTable(
            "TcCrossFishStageTask", R"([{"MapId":1,"StageId":1,"TargetScore":50,"StartPower":20,"AddElementList":[3]},
            {"MapId":1,"StageId":2,"TargetScore":90,"StartPower":20}])");
        // Comes after the tables, so that they are in place when the event data arrive.
        login({{"CrossFishActivity", block()}});
    }

    // Builds a new value at each call, so a test that changes one event does not touch another.
    static Value block(int id = 31) {
        const Value event = Value::parse(R"({"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-05 22:00:00",
            "AwardEndTime":"2026-05-06 22:00:00","OpenTime":["10:00:00","22:00:00"],"MapId":1,"StageId":1})");
        event.set("ActivityId", id);
        return event;
    }

    static Value activity() { return fishGamesMod().getActivityData(); }
    static Value own() { return fishGamesMod().getRoleData(); }
    // Merges: fields that are not named keep their values.
    static void setActivity(const char* json) { fishGamesMod().setActivityData(Value::parse(json)); }
    static void setOwn(const char* json) { fishGamesMod().setRoleData(Value::parse(json)); }
    static bool isRed(const char* key) { return fishGamesMod().getFishRedPointStatus(key); }

    void serve(const char* name, const char* rows) {
        // The table has to be asked for first, as answer() replies to that request.
        serverTbDataMod().updateServerTbData(21318);
        answer(21318, {{"Stat", 0}, {"CfgInfo", {{name, {{"Ver", "1"}, {"CfgData", Value::parse(rows)}}}}}});
    }

    // That field of each record, as JSON.
    static std::string column(const Value& records, const char* field) {
        const Value values = Value::table();
        // A missing field shows as "-". A 0 counts as present and is printed.
        for (const Value& record : records.items()) values.push(record[field] ? record[field] : "-");
        return values.json();
    }
};
