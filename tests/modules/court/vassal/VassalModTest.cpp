/*
 * Checks how vassal states move through their tribute statuses and how replies about tribute,
 * maids, teaching and purchases are turned into gains. The login holds states 2 and 1, one consort
 * and 20 gemstones, and these are the base from which the gains are reckoned. Replies mostly carry
 * new totals; the mod works out the difference, writes it into the reply and hands that to the
 * callback. Several tests send a second request that builds on the values stored by the first.
 */
#include "modules/court/vassal/VassalMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/httpEvent/HttpEventMod.h"
#include "ui/GameUi.h"

namespace {
class VassalModTest : public ClientTest {
protected:
    // State 3 is left out on purpose, so that one state is not yet owned. The gemstones are set
    // after the login and give 20 as the base for every AddGemstoneNum below.
    VassalModTest() {
        login(Value::parse(R"({"TbMinistryOfForeignAffairs":{"ForeignPoint":5},
            "TbConcubine":[{"CfgId":4,"Attribute":[1,2,3,4],"TitleExp":10}],
            "TbVassalState":[{"VassalStateId":2,"TributeTimes":1,"TributeDatetime":"2026-05-01 10:00:00"},
                {"VassalStateId":1,"TributeTimes":3,"TeachAddValue":6}]})"));
        vassal.updateVassalData({{"GemstoneNum", 20}});
    }
    // Keeps the whole reply, so the fields that the mod adds to it can be read along with those
    // that were sent.
    Reply note() {
        return [this](const Value& reply) { told = reply; };
    }
    VassalMod& vassal = vassalMod();
    Value told;
};
}

// State 1 is done with its three tributes, state 2 sent one at 10:00:00 and is still waiting, and
// state 3 is not in the login. While none is ready there is no recent state to name.
TEST_F(VassalModTest, AStateSendsTributeAgainAfterAWhile) {
    using namespace VASSAL_TRIBUTE_STATUS;
    EXPECT_EQ(vassal.getVassalCanTributeStatus(1), FINISH);
    EXPECT_EQ(vassal.getVassalCanTributeStatus(2), WAITING);
    EXPECT_EQ(vassal.getVassalCanTributeStatus(3), UNLOCK);
    EXPECT_FALSE(vassal.getRecentTributeVassalId());
    // One second more than two hours after the last tribute, state 2 is ready again.
    setNow("2026-05-01 12:00:01");
    EXPECT_EQ(vassal.getVassalCanTributeStatus(2), PREPARE);
    EXPECT_EQ(vassal.getRecentTributeVassalId(), 2);
    vassal.updateVassalStateDataWithId(2, {{"TributeStatus", 1}});
    EXPECT_EQ(vassal.getVassalCanTributeStatus(2), IN_TRIBUTE);
    EXPECT_EQ(vassal.getTeachVassalInfo()["VassalStateId"], 2);
    setNow("2026-05-02 00:00:00");
    EXPECT_EQ(vassal.getRecentTributeVassalId(), 1) << "a new day";
}

// State 2 is ready at this hour, so any successful reply passed to the red dots can light the
// vassal dot. Accepting the tribute puts the state in tribute and the dot goes out.
TEST_F(VassalModTest, TributeBringsGemstonesAndTakesTokens) {
    httpEventMod();
    setNow("2026-05-01 12:00:01");
    redDotMod().updateRedDotWithActionId({{"ActionId", 14504}, {"Stat", 0}});
    EXPECT_TRUE(redDotMod().getDotFlag("vassal"));
    vassal.acceptVassalTribute(2, note());
    agree(14502, R"({"GemstoneNum":27,"VassalStateData":{"TributeStatus":1}})");
    EXPECT_FALSE(redDotMod().getDotFlag("vassal"));
    // The reply names the total: 27 less the 20 held makes 7.
    EXPECT_EQ(told["AddGemstoneNum"], 7);
    EXPECT_EQ(told["FreeTribute"], 1);

    // The last argument makes this a forced tribute, so ForceTribute is told in place of
    // FreeTribute. TributeToken is the number of tokens left and is stored as it is.
    vassal.acceptVassalTribute(2, note(), 1);
    agree(14502, R"({"TributeToken":8})");
    EXPECT_EQ(told["AddGemstoneNum"], 0) << "the total did not come";
    EXPECT_EQ(told["ForceTribute"], 1);
    EXPECT_FALSE(told["FreeTribute"]);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 24), 8);
    EXPECT_EQ(vassal.getGemstoneNum(), 27);
}

// Two states each move one tribute on, which is told as 2, and 50 gemstones less the 20 held make
// 30.
TEST_F(VassalModTest, AllStatesSendTributeAtOnce) {
    vassal.onekeyVassalTribute(note());
    agree(14508, R"({"GemstoneNum":50,"VassalStateDataList":[{"VassalStateId":1,"TributeTimes":4},
        {"VassalStateId":2,"TributeTimes":2}],
        "AwardConcubine":[{"CfgId":4,"GirlType":3,"AddValue":5,"TitleExpAdd":2},{"CfgId":9,"GirlType":1}]})");
    EXPECT_EQ(told["FreeTribute"], 2);
    EXPECT_EQ(told["AddGemstoneNum"], 30);
    EXPECT_EQ(vassal.getVassalStateInfo(1)["TributeTimes"], 4);
    // GirlType 3 picks the third attribute, so AddValue 5 turns 3 into 8, and the title gains 2.
    // Consort 9 was never in the login, and her entry must do no harm to the one who was.
    EXPECT_TRUE(same(haremMod().getConcubineInfo(4), R"({"CfgId":4,"Attribute":[1,2,8,4],"TitleExp":12})"));
}

// Gains are found by comparing the reply with the stored consort: the second attribute goes from 2
// to 4 and is shown as 2, and the title from 10 to 15 is told as 5.
TEST_F(VassalModTest, MaidsRaiseTheAttributesOfAConsort) {
    vassal.largessVassalMaid(2, 4, note());
    agree(14504, R"({"Attribute":[1,4,6,4],"TitleExp":15,"MainNum":{"2":1}})");
    EXPECT_TRUE(same(gameUi().shownAwardEffects().back().itemList, R"([{"ItemType":307,"ItemId":1,"Count":2}])"));
    EXPECT_EQ(told["AddExp"], 5);
    EXPECT_FALSE(vassal.checkFirstTeach());
    // This is measured against the first reply, not the login: 4 to 5 is 1 for the second
    // attribute and 4 to 9 is 5 for the fourth. Attributes that did not change are not listed.
    vassal.tenVassalTributeAward(2, 4, note());
    agree(14510, R"({"Attribute":[1,5,6,9]})");
    EXPECT_TRUE(same(gameUi().shownAwardEffects().back().itemList,
        R"([{"ItemType":307,"ItemId":1,"Count":1},{"ItemType":309,"ItemId":1,"Count":5}])"));
    // The second reply had no TitleExp, so the 15 from the first one stays.
    EXPECT_EQ(haremMod().getConcubineInfo(4)["TitleExp"], 15);
}

// An empty second argument is sent as IsWin 0 and reaches the listeners as false. The gain is 10
// less the 6 from the login.
TEST_F(VassalModTest, TeachingTellsTheGain) {
    Value won;
    const Listener onTaught([&](const Value& flag) { won = flag; });
    eventManager().addEventListener("vassal_teach_maid", onTaught);
    vassal.teachVassalMaid(1, {}, note());
    EXPECT_EQ(agree(14503, R"({"VassalStateId":1,"TeachAddValue":10,"TeachTimes":2})")["IsWin"], 0);
    EXPECT_EQ(told["AddNum"], 4);
    EXPECT_TRUE(won == false);
    EXPECT_EQ(vassal.getVassalStateInfo(1)["TeachTimes"], 2);
}

// The price is CostStone times Ratio for each earlier purchase: 10, then 15, then 22.5, which
// becomes 23. The count goes up with each successful exchange.
TEST_F(VassalModTest, EachPurchaseIsDearer) {
    const Value row = Value::parse(R"({"ShopId":3,"ItemType":3,"ItemId":9,"CostStone":10,"Ratio":1.5})");
    for (int price : {10, 15, 23}) {
        EXPECT_EQ(vassal.getItemNeedGem(row), price);
        vassal.gemExchange(row, note());
        EXPECT_EQ(agree(14506, R"({"Award":{"ItemType":3,"ItemId":9,"Count":1}})")["ShopId"], 3);
    }
    EXPECT_EQ(itemMod().getItemNum(3, 9), 3);
    // The counts in a full reply replace those kept locally: one purchase instead of three brings
    // the price back to 15.
    vassal.askVassalData({});
    agree(14501, R"({"GemstoneExchangeData":{"3":1},"ForeignPoint":9})");
    EXPECT_EQ(vassal.getItemNeedGem(row), 15);
    EXPECT_TRUE(vassal.getVassalStateInfo(1)) << "the reply had no states";
    // Awards of this type do not go to the items but to the vassals' points, 9 and 2 making 11.
    itemMod().saveAward({{"ItemType", ITEMTYPE::FOREIGN_POINT}, {"Count", 2}});
    EXPECT_EQ(vassal.getForeignPoint(), 11);
}

// Open states come first, and each group is in order of Id although the table lists 3, 2, 1. A
// progress equal to the one required is enough: 20101 opens state 1.
TEST_F(VassalModTest, StatesOpenWithTheCampaign) {
    setTable("TcVassalState", R"([{"Id":3,"Progress":30101},{"Id":2,"Progress":0},{"Id":1,"Progress":20101}])");
    for (const auto& [progress, expected] : {std::pair{0, "2+1-3-"}, {20101, "1+2+3-"}}) {
        login({{"TbRoleDungeon", {{"Progress", progress}}}});
        std::string order;
        for (Value row : vassal.getSortVassal().items()) order += row["Id"].text() + (row["unlock"] == 1 ? "+" : "-");
        EXPECT_EQ(order, expected);
    }
    // The chapter is taken from the required progress, 30101 giving 3.
    EXPECT_EQ(vassal.getVassalStateCfg(3)["unlockCondition"], "Clear chapter 3 of the campaign");
}

// The leading 7 is not a list and is passed over. The best maid is the one with the highest second
// entry; two have 9, and the earlier wins. Lists count from 1, so best[3] is her third entry.
TEST_F(VassalModTest, TenTributesShowTheBestMaid) {
    const auto [maids, best] =
        vassal.getTenTimeServeList(Value::parse(R"({"TributeData":[7,[1,5,30],[2,9,10],[1,9,20]]})"));
    EXPECT_EQ(maids.size(), 3);
    EXPECT_EQ(best[3], 10) << "the first of equals";
    // Third entries are summed under the attribute named by the first: 30 and 20 make 50 for
    // attribute 1, and 10 goes to attribute 2.
    EXPECT_TRUE(same(VassalMod::getAllAddValue(maids), "[50,10,0,0]"));
}
