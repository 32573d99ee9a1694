/*
 * Plays drill requests against scripted replies and checks what they change beyond the callback:
 * ministers, items, resources, badges and the battle record. The fixture logs in and then starts a
 * battle, so a test can fight at once. Replies bring new totals, not gains, and some leave out
 * what the request already said, so the module has to combine them with the state from before the
 * reply. A finished fight also ends the battle record, which means that anything told about it
 * must be taken out first.
 */
#include "modules/court/drill/DrillRequestMod.h"
#include "ClientTest.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/httpEvent/HttpEventMod.h"

namespace {
class DrillRequestModTest : public ClientTest {
protected:
    // The attacker -5 stands for minister 5, whose 900 exploit, 10 skill points and growth of 1
    // each are what the gains are counted from.
    DrillRequestModTest() {
        setTable("TcMinister", R"([{"Id":5,"Name":"Wei"}])");
        login(Value::parse(R"({"TbResources":{"Golds":9},"TbMinister":[
            {"Id":5,"Lv":1,"Exploit":900,"SkillPoint":10,"GrowPoint":[1,1,1,1]},{"Id":6}]})"));
        drillMod().init(Value::parse(R"({"DrillBattleRecord":{"AtkMinister":[-5,60],"DefMinisterCurrentNum":3,
            "AtkSelectBuff":[[0,7],[0,8]],"DefSelectMinisterList":[[11],[12]]}})"));
    }
    // Gives the module's own row, so set() on it changes the stored minister.
    Value fighter() { return ministerMod().getMinisterInfo(5); }
    DrillRequestMod& requests = drillRequestMod();
    const Reply ignore;
};
}

TEST_F(DrillRequestModTest, AFightIsWonMinisterByMinister) {
    // Status 1 is what the end of the battle has to set back to 0.
    fighter().set("Status", 1);
    Value told;
    const Listener onFight([&](const Value& reply) { told = reply; });
    eventManager().addEventListener("drill_fight", onFight);
    requests.drillFight(2);
    const Value sent = agree(11707, R"({"Exploit":1000,"SkillPoint":12,"IsFinish":1,"DrillRank":4,
        "NPCAwardList":[[4,30],[4,50]],"DrawReward":[[3,{"ItemType":3,"ItemId":9,"Count":2}],[1,7]]})");
    EXPECT_TRUE(same(sent, R"({"ActionId":11707,"DefMinisterIndex":2,"TotalDefMinisters":3})"));
    // The new total of 1000 plus the 50 of the second award. The 30 of the first one is not added.
    EXPECT_EQ(fighter()["Exploit"], 1050);
    EXPECT_EQ(fighter()["SkillPoint"], 12);
    EXPECT_EQ(fighter()["Status"], 0);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    EXPECT_EQ(drillMod().getDrillRank(), 4);
    // The second row of the defenders, [12], is taken before IsFinish clears the record.
    EXPECT_EQ(told["SelectEnemy"][1], 12) << "the list was replaced meanwhile";
    EXPECT_FALSE(drillMod().getBattleRecordInfo()) << "the battle is over";
}

TEST_F(DrillRequestModTest, AMinisterInSeclusionStaysThere) {
    // Status 2 is seclusion, which the end of a battle must not undo, unlike the 1 in the test
    // above.
    fighter().set("Status", 2);
    requests.drillFight(1);
    agree(11707, R"({"IsFinish":1})");
    EXPECT_EQ(fighter()["Status"], 2);
}

TEST_F(DrillRequestModTest, AllFightsAtOnceTellTheirGains) {
    Value told;
    requests.onekeyDrillFight(1, [&](const Value& reply) { told = reply; });
    agree(11724, R"({"Exploit":1000,"GrowPoint":[1,4,1,2],"NPCAwardList":[[4,50]],"IsFinish":1})");
    // The total of 1000 and the award of 50, less the 900 from before. Growth is compared place by
    // place: [1,4,1,2] less [1,1,1,1].
    EXPECT_EQ(told["addExploit"], 150);
    EXPECT_EQ(told["addSkill"], 0) << "no new total came";
    EXPECT_TRUE(same(told["addGrowPoint"], "[0,3,0,1]"));
    // Comes from the battle record, which this same reply ends, so it must be read beforehand.
    EXPECT_EQ(told["oldMinisterNum"], 3);
    EXPECT_EQ(told["ministerName"], "Wei");
    EXPECT_EQ(fighter()["SkillPoint"], 10);
}

TEST_F(DrillRequestModTest, PointsAgainstPlayersAreAVictory) {
    Heard heard{"drill_onekey_win_fight", "drill_defeate_fight"};
    struct Case {
        int head;
        const char* reply;
        bool isWon;
    };
    // A gain of 5 points wins against head -7 but not against -3, where AtkWin beside an award
    // list decides. A gain of 0 is a defeat.
    for (const auto& [head, fields, isWon] :
        {Case{-7, R"({"DrllPointIncrease":5})", true}, Case{-3, R"({"DrllPointIncrease":5})", false},
            Case{2, R"({"DrllPointIncrease":0})", false}, Case{-3, R"({"NPCAwardList":[],"AtkWin":1})", true},
            Case{-3, R"({"NPCAwardList":[],"AtkWin":0})", false}}) {
        drillMod().updateEnemyInfo({{"DefHeadId", head}});
        requests.onekeyDrillFight(0, ignore);
        agree(11724, fields);
        // Exactly one of the two events may come for a reply; take() empties the list for the next
        // round.
        EXPECT_EQ(heard.take(), std::vector<std::string>{isWon ? "drill_onekey_win_fight" : "drill_defeate_fight"})
            << head << fields;
    }
}

TEST_F(DrillRequestModTest, AFightHoldsItsMinister) {
    const char* battle = R"({"DrillBattleRecord":{"AtkMinister":[6]},"RemainCount":4})";
    // Minister 0 means that nobody is sent. The battle in the reply names 6, who must stay free
    // all the same.
    requests.arrestPlayer(0, 77, ignore, 1);
    EXPECT_EQ(agree(11713, battle)["DefRid"], 77);
    EXPECT_FALSE(ministerMod().checkMinisterInFight(6)) << "none was sent";
    // RemainCount is the new number of an item: of item 4 here, and of item 58 after
    // drillConfirmFight().
    EXPECT_EQ(itemMod().getItemNum(3, 4), 4);
    requests.arrestNpc(6, 2, ignore);
    agree(11715, battle);
    EXPECT_TRUE(ministerMod().checkMinisterInFight(6));
    EXPECT_EQ(drillMod().getDrillFightStat(), 1);

    // Freed first, so that the check below shows that the next request holds him by itself.
    ministerMod().releaseMinisterDrillStatus(6);
    // Nothing in this call names minister 6; he is found in the battle that the reply brings.
    requests.drillConfirmFight(ignore, 1);
    agree(11702, battle);
    EXPECT_TRUE(ministerMod().checkMinisterInFight(6));
    EXPECT_EQ(itemMod().getItemNum(3, 58), 4);
}

TEST_F(DrillRequestModTest, ABuffIsBoughtOnce) {
    Value told;
    requests.buyFightBuff(2, [&](const Value& reply) { told = reply; });
    agree(11706, R"({"AtkHP":70,"GameGold":3})");
    // The place counts from 1, so 2 picks the row [0,8] and its type 8.
    EXPECT_EQ(told["BuffType"], 8);
    EXPECT_EQ(drillMod().checkBuyFightBuff(), 2);
    EXPECT_EQ(drillMod().getBattleRecordInfo("AtkHP"), 70);
    EXPECT_EQ(roleMod().getResource("Golds"), 3);
}

TEST_F(DrillRequestModTest, AnotherOpponentComesWithTheReplyOrIsKnown) {
    drillMod().updateEnemyInfo({{"DefRoleName", "Ann"}});
    struct Case {
        Value known;
        const char *reply, *name;
    };
    // The name in the reply goes before the one in drillData, and that goes before the opponent
    // already stored.
    for (const auto& [known, fields, name] : {Case{{}, "{}", "Ann"}, Case{{{"DefRoleName", "Bo"}}, "{}", "Bo"},
             Case{{{"DefRoleName", "Bo"}}, R"({"DefRoleName":"Cy"})", "Cy"}}) {
        requests.drillData = known;
        requests.updateFightMinister();
        agree(11703, fields);
        EXPECT_EQ(drillMod().getEnemyName(), name);
    }
}

TEST_F(DrillRequestModTest, TheNewestNoticeIsKept) {
    Value board;
    const Listener onBoard([&](const Value& event) { board = event; });
    eventManager().addEventListener("arrest_board_update", onBoard);
    // The first round asks without a start and gets the newest notice. The second asks from 3 and
    // gets an older page, which must not displace it.
    for (const Value& since : {Value(), Value(3)}) {
        requests.getDrillNotice({}, since, ignore);
        agree(11711, since ? R"({"AnnouncementList":["old"]})" : R"({"AnnouncementList":["new","old"]})");
        EXPECT_EQ(drillMod().getRecentNotice(), "new");
    }
    requests.orderArrestPlayer(77, ignore);
    agree(11714, R"({"ArrestList":[{"DrillRank":0},{"DrillRank":4},{"DrillRank":2}]})");
    // Rank 0 is dropped and the rest rises. The player's id comes from the request, as the reply
    // has none.
    EXPECT_TRUE(same(board["arrestList"], R"([{"DrillRank":2},{"DrillRank":4}])"));
    EXPECT_EQ(board["arrestingPlayerId"], 77);
}

TEST_F(DrillRequestModTest, MinistersGoToSafetyAndComeBack) {
    // The purchase creates record 1. The next reply carries no SeclusionId, so its fields are
    // added to the record that the request named.
    requests.buyDrillSeclusion(1, ignore);
    agree(11721, R"({"SeclusionRecord":{"SeclusionId":1}})");
    requests.setMinisterInSeclusion(1, 6, ignore);
    agree(11722, R"({"SeclusionRecord":{"MinisterId":6,"CreatedAt":"now"},"MinisterStatus":2})");
    EXPECT_EQ(ministerMod().getMinisterInfo(6)["Status"], 2);
    EXPECT_EQ(drillMod().getDrillSeclusionInfo(1)["MinisterId"], 6);
    EXPECT_TRUE(drillMod().getBattleRecordInfo()) << "the reply brought no battle";
    // Neither the call nor the reply names the minister, so record 1 must give 6 before it is
    // emptied.
    requests.callSafeMinisterBack(1, ignore);
    agree(11723, R"({"MinisterStatus":0})");
    EXPECT_EQ(ministerMod().getMinisterInfo(6)["Status"], 0);
    EXPECT_FALSE(drillMod().getDrillSeclusionInfo(1)["MinisterId"]);
}

TEST_F(DrillRequestModTest, RefusalsReachWhoAsked) {
    std::string reason;
    // A handler for refusals takes the reason, and no toast appears. Without one the reason is
    // shown, except for the push notice, which fails silently.
    requests.askDrillData(ignore, [&](const Value& info) { reason = info.text(); });
    answer(11701, {{"Stat", 1}, {"Info", "closed"}});
    requests.getDrillPushNotice(ignore);
    answer(11717, {{"Stat", 1}, {"Info", "none"}});
    EXPECT_EQ(reason, "closed");
    EXPECT_TRUE(toasts().empty());
    requests.askDrillData(ignore);
    answer(11701, {{"Stat", 1}, {"Info", "closed"}});
    EXPECT_EQ(toasts(), std::vector<std::string>{"closed"});
}

TEST_F(DrillRequestModTest, ABadgeTellsThatAFightIsPossible) {
    httpEventMod();
    EXPECT_FALSE(redDotMod().getDotFlag("drill_can_atk"));
    requests.askDrillData(ignore);
    agree(11701, R"({"DrillStat":2})");
    EXPECT_TRUE(redDotMod().getDotFlag("drill_can_atk"));
}
