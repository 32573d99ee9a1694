/*
 * Checks the marriage market: the lists of heirs by stage, the paged lists from the server,
 * proposals, and what a marriage or withdrawal changes. Replies are answered by hand in the order
 * of the requests, which lets the tests lose one or let two overlap. An heir appears both in the
 * player's own data and as a row in the loaded market list, and the actions have to keep the two
 * in step. A spouse's attributes go into the player's power, and must do so once.
 */
#include "modules/family/prince/PrinceMarryMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/marry/MarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class PrinceMarryModTest : public ClientTest {
protected:
    PrinceMarryModTest() {
        enter();
        for (int id : {1, 4, 5}) itemMod().updateItemNum(ITEMTYPE::PRINCESEEKMATE, id, 3);
    }
    // Logging in again resets heirs and power for a test that runs several cases. The items are
    // given once, in the constructor.
    void enter() {
        login(Value::parse(R"({"TbIndicators":{"byAllAtt":[0,0,0,0]},"TbRole":{"Rid":7,"ServiceId":77},"TbPrince":[
            {"Id":1,"Stage":4,"Title":1,"IconId":11,"Sexual":1},{"Id":2,"Stage":5,"Attribute":[1,1,1,1]},
            {"Id":3,"Stage":5,"Attribute":[2,1,1,1]},{"Id":4,"Stage":6},{"Id":5,"Stage":6,"MateId":9}]})"));
    }
    // AllCount stays 20 whatever the number of rows, and the ids start at 1 on each page.
    static Value page(const char* name, int rows) {
        const Value list = Value::table();
        for (int id = 1; id <= rows; ++id) list.push({{"Id", id}, {"Stage", 4}});
        return {{"Stat", 0}, {"AllCount", 20}, {name, list}};
    }
    // Loads the rows of heirs 1 and 2, so that later changes to the market list can be seen.
    void showHeirs() {
        market.getNotMarryList({}, PrinceMarryMod::firstPage);
        answer(13702, page("NotMerryPrinceList", 2));
    }
    // The number of waiting proposals comes from the length of the list; what its entries hold
    // does not matter here.
    void proposals(int count) {
        const Value list = Value::table();
        while (list.size() < count) list.push(1);
        market.getRequestMarryList(false, {});
        answer(13707, {{"Stat", 0}, {"AskSeekList", list}});
    }
    static std::string ids(const Value& princes) {
        std::string found;
        for (Value prince : princes.items()) found += prince["Id"].text();
        return found;
    }
    static Value heir() { return princeMod().getPrinceInfo(1); }
    PrinceMarryMod& market = princeMarryMod();
};
}

TEST_F(PrinceMarryModTest, HeirsStandInTheListOfTheirStage) {
    EXPECT_EQ(ids(market.getNeedSeekMateList()), "1");
    // Heir 3 has the higher attribute total, 5 against 4, and stands first.
    EXPECT_EQ(ids(market.getSeekingMateList()), "32");
    // Heir 4 has the same stage but no MateId, so it is not listed as married.
    EXPECT_EQ(ids(market.getMarryList()), "5");
    // The two markets need different items at title 7 alone: 4 for the own one and 5 for the
    // other.
    for (auto [title, own, cross] : {std::tuple(2, 1, 1), {3, 2, 2}, {4, 2, 2}, {6, 3, 3}, {7, 4, 5}}) {
        EXPECT_EQ(market.judgeMarryNeedItemId({{"Title", title}}, false), own);
        EXPECT_EQ(market.judgeMarryNeedItemId({{"Title", title}}, true), cross);
    }
}

TEST_F(PrinceMarryModTest, UnmarriedHeirsComeInPages) {
    Value list;
    const Reply take = [&](const Value& pages) { list = pages; };
    market.setSortMarrySettings(3, 1);
    market.getNotMarryList(take, PrinceMarryMod::firstPage, false, true);
    EXPECT_TRUE(same(answer(13702, page("NotMerryPrinceList", 11)),
        R"({"Page":1,"Limit":11,"NeedClassify":1,"Title":3,"Sex":1,"ActionId":13702})"));
    market.getNotMarryList(take);
    // A lost reply must not move the page on, so the next call asks for page 2 again.
    answer(13702);    // lost
    market.getNotMarryList(take);
    EXPECT_EQ(answer(13702, page("NotMerryPrinceList", 10))["Page"], 2) << "the lost page again";
    EXPECT_EQ(list["list"].size(), 21);
    list = {};
    market.getNotMarryList(take);
    // 11 and 10 rows make 21, which reaches the AllCount of 20, so no further page is asked for.
    EXPECT_EQ(list["page"], "noMore") << "without a request";

    market.getNotMarryList(take, PrinceMarryMod::cached, true);
    // The cached list is given at once, before any answer. Two requests are then open: the first
    // reply, with 5 rows, leaves this list alone, and the second replaces the 21 rows with 1.
    EXPECT_EQ(list["list"].size(), 21);
    market.getNotMarryList(take, PrinceMarryMod::firstPage, false, true);
    EXPECT_EQ(answer(13702, page("NotMerryPrinceList", 5))["Title"], 7) << "the other market's, which is not shown now";
    EXPECT_EQ(list["list"].size(), 21);
    EXPECT_EQ(answer(13702, page("NotMerryPrinceList", 1))["Title"], 7) << "the order is kept";
    EXPECT_EQ(list["list"].size(), 1);
}

TEST_F(PrinceMarryModTest, PagesAskedForInHasteAreNeitherSkippedNorListedTwice) {
    struct Case {
        bool firstComes, secondComes;
        int rows, nextPage;
    };
    // Both calls are made before a reply, so both ask for page 1. One arriving reply is enough for
    // 30 rows and page 2 next; when both arrive, the second must not make 60 rows or skip to page
    // 3. If both are lost, page 1 is asked for again.
    for (const auto& [firstComes, secondComes, rows, nextPage] :
        {Case{false, false, 0, 1}, Case{false, true, 30, 2}, Case{true, false, 30, 2}, Case{true, true, 30, 2}}) {
        SCOPED_TRACE(testing::Message() << firstComes << secondComes);
        market.getMarriedList({}, true);
        market.getMarriedList({});
        for (bool comes : {firstComes, secondComes}) answer(13708, comes ? page("MarriedList", 30) : Value());
        Value list;
        market.getMarriedList([&](const Value& pages) { list = pages["list"]; });
        EXPECT_EQ(answer(13708, page("MarriedList", 0))["Page"], nextPage);
        EXPECT_EQ(list.size(), rows);
    }
}

TEST_F(PrinceMarryModTest, MarriedHeirsStayForTheSamePlayer) {
    int size = 0;
    const Reply take = [&](const Value& pages) { size = pages["list"].size(); };
    market.getMarriedList(take);
    answer(13708, page("MarriedList", 30));
    market.getMarriedList(take);
    EXPECT_EQ(answer(13708, page("MarriedList", 1))["Page"], 2);
    enter();
    market.getMarriedList(take);
    // The second page brought a single row, and the list is now given without a request, even
    // after a new login of the same player. Another player starts from page 1.
    EXPECT_EQ(size, 31);
    role = 8;
    enter();
    market.getMarriedList(take);
    EXPECT_EQ(answer(13708, page("MarriedList", 2))["Page"], 1);
    EXPECT_EQ(size, 2);
}

TEST_F(PrinceMarryModTest, SeekingAMateTakesAnItem) {
    showHeirs();
    EXPECT_TRUE(market.recruitMarry(heir()));
    answer(13703, {{"Stat", 0}, {"Stage", 5}, {"SeekTime", 8}, {"LeftItemCount", 2}});
    EXPECT_EQ(heir()["Stage"], 5);
    // The new fields are merged into the row that was loaded, which keeps its other values. The
    // heir's title is 1, so item 1 pays.
    EXPECT_TRUE(same(market.getTbNotMarryPrinceData()["list"][1], R"({"Id":1,"Stage":5,"SeekTime":8})"));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::PRINCESEEKMATE, 1), 2);

    EXPECT_TRUE(market.requestMarry({{"ServiceId", 5}, {"NickName", "Ann"}}, heir()));
    EXPECT_EQ(answer(13712, {{"Stat", 0}, {"AskSeekTime", 9}, {"LeftItemCount", 0}})["ServiceId"], 5);
    EXPECT_TRUE(same(market.getTbNotMarryPrinceData()["list"][1],
        R"({"Id":1,"Stage":5,"SeekTime":8,"AskSeekTime":9,"MateNickName":"Ann"})"));

    int asked = 0;
    const auto noItem = [&](const std::string&) { ++asked; };
    // LeftItemCount 0 has used up item 1. Items 4 and 5 are still held but do not serve this heir,
    // so the three actions stop before a request and call the listener.
    EXPECT_FALSE(market.recruitMarry(heir(), {}, noItem));
    EXPECT_FALSE(market.requestMarry({}, heir(), {}, noItem, true));
    EXPECT_FALSE(market.marriage({.princeData = heir(), .noItemListener = noItem}));
    EXPECT_EQ(asked, 3);
    // 77 is the player's own ServiceId from the login.
    market.searchPlayer("77", false);
    EXPECT_EQ(toasts().back(), "You cannot propose to yourself.");
}

TEST_F(PrinceMarryModTest, AMarriageAddsTheSpousesAttributes) {
    showHeirs();
    proposals(2);
    Value couple;
    Listener wedding{[&](const Value& event) { couple = event["coupleData"]; }};
    eventManager().addEventListener("marryRoom_marriage", wedding);
    const Value mate{{"Id", 21}, {"PrinceId", 22}, {"IconId", 12}, {"Sexual", 0}};
    market.marriage({.princeData = heir(), .mateData = mate, .marryType = 1});
    // Here the mate is named by its Id, 21; in the other market, at the end of this test, by its
    // PrinceId, 22.
    EXPECT_EQ(answer(13706, Value::parse(R"({"Stat":0,"MateAttr":[1,2,3,4],"LeftItemCount":2})"))["MateId"], 21);
    EXPECT_TRUE(same(roleMod().getIndicators()["byAllAtt"], "[1,2,3,4]"));
    EXPECT_TRUE(same(couple, R"({"PrinceIcon":11,"PrinceSexual":1,"MatePrinceIcon":12,"MatePrinceSexual":0})"));
    EXPECT_EQ(ids(market.getMarryList()), "15");
    // The marriage takes the heir off the market, so AllCount falls from 20 to 19, and one of the
    // two proposals is used up.
    EXPECT_EQ(market.getTbNotMarryPrinceData()["allCount"], 19);
    EXPECT_TRUE(market.getAskSeekStatus(false)) << "one proposal is left";

    bool isRefreshed = false;
    market.marriage({.princeData = heir(), .mateData = mate, .refreshListener = [&](Value) { isRefreshed = true; }});
    // Status 100 also uses up a proposal and asks the caller to refresh, so none is left
    // afterwards.
    answer(13706, {{"Stat", 100}, {"Info", "gone"}});
    EXPECT_TRUE(isRefreshed);
    EXPECT_EQ(toasts().back(), "gone");
    EXPECT_FALSE(market.getAskSeekStatus(false));
    market.marriage({.princeData = heir(), .mateData = mate, .crossMarry = true});
    EXPECT_EQ(answer(13723, {{"Stat", 1}, {"Info", "no"}})["MateId"], 22);
}

TEST_F(PrinceMarryModTest, AnHeirCanBeWithdrawnUnlessAlreadyMarried) {
    struct Case {
        const char* reply;
        int left, stage;
    };
    // Stage 4 takes the heir back and keeps the row. Stage 10 removes the row but leaves the heir
    // at 5. A spouse in the reply decides over PrinceStage and even over status 100: the heir is
    // married and the power grows by 1. Status 1 changes nothing.
    for (const auto& [reply, left, stage] :
        {Case{R"({"Stat":0,"PrinceStage":4})", 2, 4}, Case{R"({"Stat":0,"PrinceStage":10})", 1, 5},
            Case{R"({"Stat":100,"SpouseInfo":{"Id":8,"MateAttr":[1,0,0,0]}})", 1, 6},
            Case{R"({"Stat":0,"PrinceStage":4,"SpouseInfo":{"Id":8,"MateAttr":[1,0,0,0]}})", 2, 6},
            Case{R"({"Stat":1})", 2, 5}}) {
        enter();
        heir().set("Stage", 5);
        showHeirs();
        market.cancelMarray({.princeData = heir(), .cancelType = 1});
        answer(13709, Value::parse(reply));
        EXPECT_EQ(market.getTbNotMarryPrinceData()["list"].size(), left) << reply;
        EXPECT_EQ(heir()["Stage"], stage) << reply;
        EXPECT_EQ(roleMod().getIndicators()["byAllAtt"][1], stage == 6 ? 1 : 0) << reply;
    }
}

TEST_F(PrinceMarryModTest, AnHeirWhoHasFoundAMateRaisesThePowerOnce) {
    enter();
    heir().set("Stage", 5);
    // The same marriage is reported on both visits. The second finds the heir married already, so
    // the power stays at 3 and does not become 6.
    for (int visit = 1; visit <= 2; visit++) {
        market.getNpcInfo();
        answer(13701, Value::parse(R"({"Stat":0,"FinishMarryList":[{"PrinceId":1,"MateId":8,"MateAttr":[3,0,0,0]}]})"));
        EXPECT_TRUE(heir()["Stage"] == PrinceMod::married && heir()["MateId"] == 8);
        EXPECT_EQ(roleMod().getIndicators()["byAllAtt"][1], 3);
    }
}

TEST_F(PrinceMarryModTest, TheMatchmakerTellsOfProposals) {
    const Value reply =
        Value::parse(R"({"Stat":0,"AskSeekNpcShow":1,"CrossAskSeekNpcShow":0,"FinishMarryList":[1,2]})");
    market.getNpcInfo([](const Value& given) { EXPECT_FALSE(given["MarryNum"]); });
    answer(13701, reply);
    // The count of finished marriages is written into the reply itself, which this handle still
    // shares.
    EXPECT_EQ(reply["NewMarryNum"], 2);
    EXPECT_TRUE(market.getAskSeekStatus(false));
    EXPECT_FALSE(market.getAskSeekStatus(true));
    proposals(2);
    // Two proposals were loaded, and each refusal takes one away: one is left after the first,
    // none after the second.
    for (bool isLeft : {true, false}) {
        market.refusedMarray(3, false);
        answer(13710, {{"Stat", 0}});
        EXPECT_EQ(market.getAskSeekStatus(false), isLeft);
    }
    bool isTold = false;
    market.getFitPrinceList({.mateId = 3, .errorListener = [&] { isTold = true; }, .marryType = 1});
    EXPECT_EQ(answer(13728, {{"Stat", 100}, {"Info", "gone"}})["PrinceId"], 3);
    EXPECT_TRUE(isTold);
    market.getPrinceMarryList([](Value) { ADD_FAILURE(); });
    // An empty list succeeds but must not reach the callback.
    answer(13714, {{"Stat", 0}, {"MarryFlowList", Value::table()}});

    int opened = 0;
    marryMod().getGroomData([&] { ++opened; });
    answer(13701, {{"Stat", 0}});
    marryMod().getSeekList([&] { ++opened; });
    answer(13702, {{"Stat", 1}, {"Info", "closed"}});
    // Just the first call opens its page; the failed 13702 does not.
    EXPECT_EQ(opened, 1);
}
