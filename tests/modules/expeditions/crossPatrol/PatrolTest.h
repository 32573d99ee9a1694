// A player in a patrol that runs from 1 May to noon of 4 May. It is 2 May, in the hour of the spots.
#pragma once
#include "PayTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

// Gives patrol tests a player who is logged in before their own constructor runs, and helpers that
// feed in replies and read back the result.
class PatrolTest : public PayTest {
protected:
    using Texts = std::vector<std::string>;
    static constexpr int eventItem = ITEMTYPE::ITEM_ACTIVITY, feature = ITEMTYPE::CROSS_PATROL_FEATURE;

    PatrolTest() { loginToEvent(); }

    // Other blocks join the login, but Golds and CrossPatrolActivity are set over them. Calling
    // this again logs in afresh, for data that has to come with the login.
    void loginToEvent(const char* otherBlocks = "{}") {
        const Value blocks = Value::parse(otherBlocks);
        blocks.make("TbResources").set("Golds", 100);
        blocks.set("CrossPatrolActivity", Value::parse(R"({"ActivityId":31,"StartTime":"2026-05-01 00:00:00",
            "EndTime":"2026-05-04 12:00:00","AwardEndTime":"2026-05-06 00:00:00","OpenTime":["10:00:00","22:00:00"],
            "PvpOpenTime":["20:00:00","21:00:00"],"InvitedNum":2,"PersonRangeList":[[1,100]],
            "PersonRankList":[["Ann",500]]})"));
        login(blocks, "2026-05-02 20:30:00");
    }

    void fetchTable(const char* name, const char* rows) {
        serverTbDataMod().updateServerTbData(22700);
        // The reply answers the table request made just above, so the two must stay in this order.
        answer(22700, {{"Stat", 0}, {"CfgInfo", {{name, {{"Ver", "1"}, {"CfgData", Value::parse(rows)}}}}}});
    }

    // Returns the request that was refused, so a test can check its fields.
    Value refuse(int action) { return answer(action, {{"Stat", 1}, {"Info", "No"}}); }

    static testing::AssertionResult asks(const Value& sent, const char* fields) {
        // Clears ActionId in the request itself, leaving the fields particular to the call.
        sent.set("ActionId", {});
        return same(sent, fields);
    }

    static Value own() { return crossPatrolMod().getRoleData(); }
    static void setOwn(const char* fields) { crossPatrolMod().setRoleData(Value::parse(fields)); }
    static void setEvent(const char* fields) { crossPatrolMod().setActivityData(Value::parse(fields)); }
    static void setPvp(const char* fields) { crossPatrolMod().setPvpRoleData(Value::parse(fields)); }

    // 31 is the ActivityId of the login, and held() must ask with the same one.
    static void give(int type, int id, int count) { itemMod().takeLeft(Value::list({type, id, count}), 31); }
    static std::int64_t held(int type, int id) { return itemMod().getItemNum(type, id, 31); }
    static std::int64_t gold() { return roleMod().getResource("Golds"); }

    // One field of each entry: "3 1 2".
    static std::string column(const Value& entries, Key field) {
        std::string line;
        // An absent field leaves a dash, so positions still match the entries.
        for (const Value& entry : entries.items()) line += (line.empty() ? "" : " ") + entry[field].text("-");
        return line;
    }
};
