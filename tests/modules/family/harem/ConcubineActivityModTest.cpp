/*
 * Follows a consort from recruiting through strengthening to the list of activities. Requests go
 * through ConcubineActivityMod, and their replies are written into the roster and levels of
 * HaremMod and the stock of ItemMod, which the expectations read. The shared counter shows how
 * often callbacks ran.
 */
#include "modules/family/harem/ConcubineActivityMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class ConcubineActivityModTest : public ClientTest {
protected:
    ConcubineActivityModTest() {
        setTable(
            "TcConcubineActivity", R"([{"ConcubineId":35,"NeedItem":[3,85,1],"UpgradeItem":[3,90,2],"MaxLv":10}])");
        setTable("TcIntimateUnlockStrengthen", R"([{"ConcubineId":35,"UnlockLv":1,"ConcubineAdd":4}])");
        login();
    }
    ConcubineActivityMod& recruiting = concubineActivityMod();
    int calls = 0;
    const Reply count = [this](const Value&) { ++calls; };
};
}

TEST_F(ConcubineActivityModTest, ARecruitedConsortJoinsTheRosterAndCanBeStrengthened) {
    itemMod().addItemNum(3, 85, 5);
    recruiting.useItemGetConcubine(35, count);
    // ItemCount gives the number left, so 5 becomes 4. This award is a list and the next one an
    // object; both forms must be understood.
    agree(15802, R"({"Award":[400,35,1,{"CfgId":35}],"ItemCount":[3,85,4]})");
    EXPECT_EQ(itemMod().getItemNum(3, 85), 4);
    EXPECT_EQ(haremMod().getConcubineStrengthenLv(35), 0);
    recruiting.getNewConcubine(35, count);
    agree(15803, R"({"Award":{"ItemType":400,"ItemId":35,"Count":1,"Extra":{"CfgId":35}}})");
    EXPECT_TRUE(haremMod().getConcubineInfo(35));

    itemMod().addItemNum(3, 90, 5);
    // Counts just when the callback is also handed the consort's id, which makes this the third
    // call expected below.
    recruiting.strengthenConcubine(35, [this](const Value&, const Value& id) { calls += id == 35; });
    agree(15804, R"({"StrengthenLv":1,"RemainItemList":[{"ItemType":3,"ItemId":90,"Count":3}]})");
    EXPECT_EQ(haremMod().getConcubineStrengthenLv(35), 1);
    EXPECT_EQ(itemMod().getItemNum(3, 90), 3);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(recruiting.geConcubineStrenthenLimit(35), 10);
    // The first step adds ConcubineAdd 4 to MaxLv 10, hence 14.
    haremMod().setIntimateUnlockStrengthen(35, 1);
    EXPECT_EQ(recruiting.geConcubineStrenthenLimit(35), 14);
}

TEST_F(ConcubineActivityModTest, TheTalentShowdownIsAskedFirst) {
    recruiting.strengthenConcubine(35, {}, 3, 91);
    // With code 1 the level in the reply is ignored and no toast appears.
    agree(15804, R"({"ParagonErrorCode":1,"StrengthenLv":9})");
    EXPECT_FALSE(haremMod().getConcubineStrengthenLv(35));
    EXPECT_TRUE(toasts().empty());

    recruiting.strengthenConcubine(35, {}, 3, 91);
    // Code 2 opens a question instead of raising the level. Agreeing sends the request again with
    // ParagonCheck 2 in place of 1, still with the replacement item 91.
    EXPECT_EQ(answer(15804, Value::parse(R"({"Stat":5,"ParagonErrorCode":2})"))["ParagonCheck"], 1);
    passTime(500);
    EXPECT_TRUE(isShown("This consort goes with your talent in the"));
    tapText(cfgManager().contents("CROSS_TALENT_POWER")["GO_ON"].text());
    const Value again = agree(15804, R"({"StrengthenLv":2})");
    EXPECT_EQ(again["ParagonCheck"], 2);
    EXPECT_EQ(again["ReplaceItemId"], 91);
    EXPECT_EQ(haremMod().getConcubineStrengthenLv(35), 2);
}

TEST_F(ConcubineActivityModTest, TheEntranceBringsTheActivities) {
    recruiting.enterStrengthenConcubine(count);
    agree(15801, R"({"Activities":[{"ConfigData":[["a",1]]}]})");
    EXPECT_EQ(haremMod().getConcubineActivityConfigData("a"), 1);
    recruiting.enterStrengthenConcubine(count);
    // A reply without Activities empties the list rather than keeping the old one, and the
    // callback has run once over both entries.
    agree(15801, "{}");
    EXPECT_EQ(haremMod().getTbConcubineActivity().size(), 0);
    EXPECT_EQ(calls, 1);
}
