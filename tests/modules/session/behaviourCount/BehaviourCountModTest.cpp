/*
 * Hands replies to the behaviour counter and compares the counts it leaves in the role data. Each
 * case logs in anew with an empty table, so no count of an earlier action is carried over. The
 * counter picks its rule by ActionId, and listeners hear one event for a reply that counted.
 */
#include "modules/session/behaviourCount/BehaviourCountMod.h"
#include "ClientTest.h"
#include "modules/session/data/DataMod.h"

namespace {
using BehaviourCountModTest = ClientTest;
}

TEST_F(BehaviourCountModTest, RepliesCountByTheirOwnRules) {
    struct Case {
        int action;
        const char *reply, *counts;
    };
    // Some rules depend on the content: 11003 counts LevelUpNum just when Exp is 0, and 11302
    // takes an empty NextLevelData for a level but not false. 11006 writes a count of 0, which is
    // still an entry and is announced; 10051 and the unknown 99999 write none.
    for (auto [action, reply, counts] : {Case{11202, R"({"CollectType":"Grains","TaxationTimes":3})", R"({"102":3})"},
             Case{11204, R"({"silvers":{"TaxationTimes":2},"soldiers":{"TaxationTimes":1}})", R"({"101":2,"103":1})"},
             Case{13706, "{}", R"({"119":1})"}, Case{13701, R"({"NewMarryNum":4})", R"({"119":4})"},
             Case{11003, R"({"Exp":0,"LevelUpNum":2})", R"({"108":2})"},
             Case{11003, R"({"Exp":5,"LevelUpNum":2})", "{}"}, Case{11302, R"({"NextLevelData":false})", "{}"},
             Case{11302, R"({"NextLevelData":{}})", R"({"116":1})"}, Case{11006, "{}", R"({"109":0})"},
             Case{10051, "{}", "{}"}, Case{99999, "{}", "{}"}}) {
        login({{"TbRoleBehaviourStat", Value::table()}});
        const Value fields = Value::parse(reply);
        fields.merge({{"ActionId", action}, {"Stat", 0}});
        Heard heard{"behaviour_count_update"};
        behaviourCountMod().updateCountNum(fields);
        const Value seen = Value::table();
        // The rows become one table from type to count, so their order does not matter.
        for (Value count : dataMod().getRoleData("TbRoleBehaviourStat").items())
            seen.set(count["BehaviourType"].text(), count["Count"]);
        EXPECT_TRUE(same(seen, counts)) << action;
        EXPECT_EQ(heard.take().size(), seen.size() ? 1u : 0u) << action;
    }
}

// The count of 7 from the login goes up by one for the reply with Stat 0. The refused one, Stat 1,
// is not counted, so 8 is expected and not 9.
TEST_F(BehaviourCountModTest, CountsGoOnFromThoseOfTheLogin) {
    login({{"TbRoleBehaviourStat", Value::parse(R"([{"BehaviourType":105,"Count":7}])")}});
    behaviourCountMod().updateCountNum({{"ActionId", 11712}, {"Stat", 0}});
    behaviourCountMod().updateCountNum({{"ActionId", 11712}, {"Stat", 1}});
    EXPECT_EQ(behaviourCountMod().getBehaviourInfoWithBehaviourType(105)["Count"], 8);
}
