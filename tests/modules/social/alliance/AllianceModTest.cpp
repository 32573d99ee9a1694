/*
 * Checks how the player's alliance and member records are replaced, announced and read, and how
 * the alliance hall changes them. Every test starts from the login in the fixture: alliance a1 at
 * level 2, post 3, 100 gold and four of item 20. Some log in again to drop that state. Rights and
 * level limits are not part of the records; they are looked up in configuration tables by the post
 * or level that the records hold. Hall replies carry new totals, which take the place of the old
 * ones.
 */
#include "modules/social/alliance/AllianceMod.h"

#include "ClientTest.h"
#include "classes/mainMap/BuildingTips.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceHallMod.h"
#include "modules/social/hasFields.h"

namespace {
using Names = std::vector<std::string>;

class AllianceModTest : public ClientTest {
protected:
    AllianceModTest() {
        login(Value::parse(R"({"TbAlliance":{"Id":"a1","Lv":2,"Money":50,"Name":"Cranes","FlagId":3},
            "TbAllianceMember":{"AuthLv":3,"TotalDonate":0,"ItemExchangeTime":{"31":2}},
            "TbResources":{"Golds":100},"TbItem":[{"ItemType":3,"ItemId":20,"Count":4}]})"));
    }
};
}

// Lv goes from 2 to 3 and Money from 50 to 60, so these two are announced, Lv first although Money
// is passed first. Name is unchanged and stays silent. FlagId is missing from the new record and
// disappears without an event.
TEST_F(AllianceModTest, ChangesAreAnnouncedInOrderWhileTheOldRecordIsHeld) {
    Heard heard{"alliance_change_Exp", "alliance_change_Lv", "alliance_change_Money", "alliance_change_FlagId",
        "alliance_change_Name"};
    Value told, held;
    // Listeners run before the new record is stored: the event says 3 while getAlliance still says
    // 2. Code that reads the record inside a listener gets the old values.
    const Listener onLevel([&](Value event) { told = event["value"], held = allianceMod().getAlliance()["Lv"]; });
    eventManager().addEventListener("alliance_change_Lv", onLevel);
    allianceMod().setAlliance({{"Id", "a1"}, {"Money", 60}, {"Lv", 3}, {"Name", "Cranes"}});
    EXPECT_EQ(heard.take(), (Names{"alliance_change_Lv", "alliance_change_Money"}));
    EXPECT_EQ(told, 3);
    EXPECT_EQ(held, 2);
    EXPECT_FALSE(allianceMod().getAlliance()["FlagId"]);

    // With a field name, that field alone is taken over, so Lv 9 is ignored and Lv stays 3. The
    // second call names Money but brings none, and changes nothing.
    allianceMod().setAlliance({{"Money", 70}, {"Lv", 9}}, "Money");
    allianceMod().setAlliance({{"Lv", 9}}, "Money");
    EXPECT_EQ(heard.take(), Names{"alliance_change_Money"});
    EXPECT_TRUE(same(allianceMod().getAlliance(), R"({"Id":"a1","Money":70,"Lv":3,"Name":"Cranes"})"));

    // An empty table removes the alliance without announcing any of the lost fields.
    allianceMod().setAlliance(Value::table());
    EXPECT_EQ(heard.take(), Names{});
    EXPECT_FALSE(allianceMod().getAlliance());
}

TEST_F(AllianceModTest, OnlyItsOwnWarIsMarked) {
    // This login brings no alliance, so the first pass below enters a1 from none and the second
    // merely raises its level. Neither may clear the marks.
    login(Value::parse(
        R"({"AllianceBattleOpeningDate":"2026-01-08","AllianceRedDot":true,"AllianceBattleRankRed":true})"));
    const auto marks = [] {
        return std::pair(
            BuildingTips::isOn(BuildingTips::alliance), bool(dataMod().getRoleData("AllianceBattleRankRed")));
    };
    for (const int level : {2, 3}) {
        allianceMod().setAlliance({{"Id", "a1"}, {"Lv", level}});
        EXPECT_EQ(marks(), std::pair(true, true)) << level;
    }
    // A different Id is what counts as another alliance. The level is the same as before, yet both
    // marks go out.
    allianceMod().setAlliance({{"Id", "a2"}, {"Lv", 3}});
    EXPECT_EQ(marks(), std::pair(false, false));
}

TEST_F(AllianceModTest, OnlyAnIdThatSaysSomethingIsAnAlliance) {
    EXPECT_TRUE(allianceMod().checkInAlliance());
    // A value that is no table, such as 7, and a login without the block must both be read as
    // having no alliance.
    for (const char* block : {R"({"TbAlliance":{"Id":""}})", R"({"TbAlliance":7})", "{}"}) {
        login(Value::parse(block));
        EXPECT_FALSE(allianceMod().checkInAlliance()) << block;
    }
}

TEST_F(AllianceModTest, AnAwardOfContributionCountsOnlyForAMember) {
    // An award entry is type, id and count. The count is added to the member's total, here 0 + 30
    // = 30.
    const Value award = Value::list({Value::list({ITEMTYPE::ALLIANCE_CONTRIBUTION, 0, 30})});
    itemMod().saveAwardList(award);
    EXPECT_EQ(allianceMod().getAllianceMember()["TotalDonate"], 30);
    // After this login there is no member record, and neither the award nor setting a single field
    // may create one, or the player would look like a member.
    login();
    itemMod().saveAwardList(award);
    allianceMod().setAllianceMember("AuthLv", 1);
    EXPECT_FALSE(allianceMod().getAllianceMember());
}

TEST_F(AllianceModTest, ThePostDecidesWhatThePlayerMay) {
    setTable(
        "TcAllianceAuthLv", R"([{"AuthLv":1,"Name":"Member","Dismiss":0},{"AuthLv":3,"OpenDungeon":1,"ModifyMsg":1},
        {"AuthLv":4,"OpenDungeon":1,"OpenDungeonByMoney":1,"Dismiss":1}])");
    struct Case {
        int post;
        Value opens;
        bool dismisses, writes;
    };
    // The right to open has three values: false without OpenDungeon, 1 with it, and 2 when
    // OpenDungeonByMoney is set too. Post 9 has no row in the table and so gets no rights at all.
    for (const Case& c : {Case{1, false, false, false}, Case{3, 1, false, true}, Case{4, 2, true, false},
             Case{9, false, false, false}}) {
        allianceMod().setAllianceMember("AuthLv", c.post);
        EXPECT_EQ(allianceMod().getAllianceMysteryAuthLv(), c.opens) << c.post;
        EXPECT_EQ(allianceMod().getAllianceDismissAuthlv(), c.dismisses) << c.post;
        EXPECT_EQ(allianceMod().getAllianceModifyMsgAuthlv(), c.writes) << c.post;
    }
    // The post may also be given as a string.
    EXPECT_EQ(allianceMod().getAllianceAuthLv("1")["Name"], "Member");
}

TEST_F(AllianceModTest, TheLevelsEndAtTenWhileTheGateIsShut) {
    const Value levels = Value::table();
    // Each level offers item 500 and one item of its own, 100 plus the level. An item's unlock
    // level is the lowest that offers it: 1 for item 500, 11 for item 111.
    for (int level = 1; level <= 11; level++)
        levels.push({{"Lv", level}, {"ItemExchangeTime", {{"500", 1}, {std::to_string(100 + level), 1}}}});
    setTable("TcAllianceLv", levels.json().c_str());
    EXPECT_EQ(allianceMod().getAllianceLvCfg()["Lv"], 2);
    EXPECT_EQ(allianceMod().getAllianceLvCfg(11)["Lv"], 11);
    EXPECT_EQ(allianceHallMod().getItemUnlockLv(111), 11);
    EXPECT_EQ(allianceHallMod().getItemUnlockLv(500), 1);

    // With the gate shut, level 11 is treated as absent, so item 111 has no unlock level, while
    // item 110 keeps level 10.
    cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::ALLIES::ALLIES_LEVEL_UP, false);
    EXPECT_FALSE(allianceMod().getAllianceLvCfg(11));
    EXPECT_FALSE(allianceHallMod().getItemUnlockLv(111));
    EXPECT_EQ(allianceHallMod().getItemUnlockLv(110), 10);
}

TEST_F(AllianceModTest, ABuildTakesWhatTheReplyBringsAndKeepsTheRest) {
    Heard heard{"alliance_builded", "alliance_hall_opt", "update_alliance_tip_status"};
    // The callback runs before any of the three events is sent, so nothing has been heard inside
    // it.
    allianceHallMod().buildForAlliance(4, 20, [&](Value) { EXPECT_EQ(heard.take(), Names{}); });
    // LeftItem is the number that remains, so the stock of 4 becomes 3. Gold and the alliance are
    // not in this reply and keep their values.
    EXPECT_TRUE(hasFields(agree(13817, R"({"AllianceMember":{"BuildType":4},"LeftItem":3})"), R"({"BuildType":4})"));
    EXPECT_EQ(heard.take(), (Names{"alliance_builded", "alliance_hall_opt", "update_alliance_tip_status"}));
    EXPECT_EQ(allianceHallMod().getBuildType(), 4);
    EXPECT_EQ(itemMod().getItemNum(3, 20), 3);
    EXPECT_EQ(roleMod().getResource("Golds"), 100);
    EXPECT_EQ(allianceMod().getAlliance()["Name"], "Cranes");

    allianceHallMod().buildForAlliance(1, {}, {});
    agree(13817, R"({"Alliance":{"Id":"a1","Exp":9},"GameGold":90})");
    EXPECT_EQ(roleMod().getResource("Golds"), 90);
    EXPECT_EQ(allianceMod().getAlliance()["Exp"], 9);
}

TEST_F(AllianceModTest, APurchaseIsSavedAndCounted) {
    Heard heard{"alliance_buyItem"};
    EXPECT_EQ(allianceHallMod().getBuyNum(31), 2);
    allianceHallMod().allianceBuyItem(8, 2, 3, 31, {});
    // ItemExchangeTime holds the new total: the count goes from 2 to 4 because the reply says 4,
    // not by adding Count. The goods arrive separately through Award.
    EXPECT_TRUE(hasFields(agree(13819, R"({"Award":[[3,31,2]],"AllianceMember":{"ItemExchangeTime":{"31":4}}})"),
        R"({"ShopId":8,"Count":2,"ItemType":3,"ItemId":31})"));
    EXPECT_EQ(itemMod().getItemNum(3, 31), 2);
    EXPECT_EQ(allianceHallMod().getBuyNum(31), 4);
    EXPECT_EQ(heard.take().size(), 1u);
}
