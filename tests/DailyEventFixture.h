// A login at noon of 1 May to an event that runs from 1 to 3 May, daily from ten to ten, and gives its awards on the 4th.
#pragma once
#include "ClientTest.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

class DailyEventFixture : public ClientTest {
protected:
    using Names = std::vector<std::string>;
    static constexpr const char *closedHours = "2026-05-01 23:00:00", *awardStage = "2026-05-04 12:00:00";

    static Value block(int activityId = 31) {
        const Value made = Value::parse(R"({"TemplateId":2,"StartTime":"2026-05-01 00:00:00",
            "EndTime":"2026-05-04 00:00:00","AwardEndTime":"2026-05-05 00:00:00","OpenTime":["10:00:00","22:00:00"]})");
        made.set("ActivityId", activityId);
        return made;
    }

    // The ministers have the ids 101, 102, ... and the powers 990, 980, ...
    void loginTo(const char* blockName, int level = 15, int ministers = 11) {
        const Value roster = Value::table();
        for (int place = 1; place <= ministers; place++)
            roster.push({{"Id", 100 + place}, {"FightPower", 1000 - 10 * place}});
        login({{blockName, block()}, {"TbRole", {{"RoleLv", level}}}, {"TbMinister", roster}});
    }

    // The server's record of the strongest of them, as they are.
    static Value recordOf(int count) {
        const Value record = Value::table();
        for (int place = 1; place <= count; place++)
            record.push({{"MinisterId", std::to_string(100 + place)}, {"FightPower", 1000 - 10 * place}});
        return record;
    }

    // As those of `ClientTest`, but what they give is without the action's own number.
    Value answer(int action, Value reply = {}) { return withoutAction(ClientTest::answer(action, reply)); }
    Value agree(int action, const char* json = "{}") { return withoutAction(ClientTest::agree(action, json)); }
    static Value withoutAction(const Value& sent) {
        if (sent) sent.set("ActionId", {});
        return sent;
    }

    void setServerTable(const char* name, const char* rows) {
        constexpr int anyBundle = 20800;
        serverTbDataMod().updateServerTbData(anyBundle);
        answer(anyBundle, {{"Stat", 0}, {"CfgInfo", {{name, {{"Ver", "1"}, {"CfgData", Value::parse(rows)}}}}}});
    }
};
