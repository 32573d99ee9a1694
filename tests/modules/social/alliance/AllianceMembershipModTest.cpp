/*
 * Drives the alliance membership module through requests and scripted server replies, then checks
 * the alliance and member records, the events and the words on screen. A test calls a module
 * method, which sends a numbered request, and then feeds in the reply with agree or answer; both
 * hand back the request, so its fields can be checked too. The records live in allianceMod and
 * outlast a single call, so tests log in again where they need a known start. Pop-ups need time to
 * pass before their text can be read or tapped.
 */
#include "modules/social/alliance/AllianceMembershipMod.h"

#include "ClientTest.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/hasFields.h"
#include "ui/Finger.h"

#include <algorithm>

namespace {
using Names = std::vector<std::string>;

class AllianceMembershipModTest : public ClientTest {
protected:
    AllianceMembershipModTest() {
        // The rows matter beyond the names: HandleJoinApply stands on post 4 alone, so the count
        // of applications depends on the post the player holds.
        setTable(
            "TcAllianceAuthLv", R"([{"AuthLv":1,"Name":"Member"},{"AuthLv":4,"Name":"Leader","HandleJoinApply":1}])");
    }
    void loginAsLeader() {
        login(Value::parse(R"({"TbAlliance":{"Id":"a1","Name":"Cranes"},"TbAllianceMember":{"AuthLv":4},
            "TbResources":{"Golds":100}})"));
    }
    // Request and reply belong together: the call puts request 13822 in flight, and agree then
    // answers it. The empty callback leaves the records as the thing to check.
    void takeInfo(const char* reply) {
        membership().getAllianceInfo({});
        agree(13822, reply);
    }
    static AllianceMembershipMod& membership() { return allianceMembershipMod(); }
    // Searches for a part of a text, so that a case can name one telling word instead of the whole
    // sentence.
    static bool says(const std::string& words) {
        return std::ranges::any_of(
            shownTexts(), [&](const std::string& text) { return text.find(words) != text.npos; });
    }
};
}

TEST_F(AllianceMembershipModTest, NewsOfThePostAreShownByTheirKind) {
    struct Case {
        const char* news;
        int post;
        const char* words;
    };
    // For Type 1 the message comes from comparing OldAuthLv with the post in the same reply: 1 to
    // 4 greets a new Leader, 4 to 4 is an Appointment, 4 to 1 means the post was passed on, and 3
    // to 1 is a demotion. Types 2, 3 and 4 do not need the old post. Type 1 without Params and the
    // unlisted Type 5 must stay silent.
    for (const Case& c : {Case{R"({"Type":1,"Params":{"OldAuthLv":1}})", 4, "Leader"},
             Case{R"({"Type":1,"Params":{"OldAuthLv":4}})", 4, "Appointment"},
             Case{R"({"Type":1,"Params":{"OldAuthLv":4}})", 1, "passed on"},
             Case{R"({"Type":1,"Params":{"OldAuthLv":3}})", 1, "demoted"}, Case{R"({"Type":2})", 1, "no longer"},
             Case{R"({"Type":3})", 1, "disbanded"}, Case{R"({"Type":4})", 1, "Herons"},
             Case{R"({"Type":1})", 4, nullptr}, Case{R"({"Type":5})", 4, nullptr}}) {
        loginAsLeader();
        // Five seconds pass before the snapshot so that texts left by the previous case can go; if
        // they vanished later, the comparison in the silent cases would fail.
        passTime(5000);
        const Names before = shownTexts();
        membership().getAllianceInfo({});
        answer(13822, {{"Stat", 0}, {"Alliance", {{"Id", "a2"}, {"Name", "Herons"}}},
                          {"AllianceMember", {{"AuthLv", c.post}}}, {"TbAllianceTips", Value::parse(c.news)}});
        passTime(400);
        if (c.words) EXPECT_TRUE(says(c.words)) << c.news;
        else EXPECT_EQ(shownTexts(), before) << c.news;
    }
}

TEST_F(AllianceMembershipModTest, InfoWithoutAnAllianceMeansThatThePlayerIsOut) {
    loginAsLeader();
    // This reply has no AllianceMember, and the post from the login must survive it: AuthLv is
    // still 4.
    takeInfo(R"({"Alliance":{"Id":"a1","MysteryBoxRed":1},"AllianceBattleTime":5,"DefenceAllianceLostPeople":true})");
    EXPECT_EQ(allianceMod().getAllianceMember()["AuthLv"], 4);
    EXPECT_TRUE(redDotMod().getDotFlag("alliance_mystery"));
    for (const char* reply : {R"({"Alliance":{}})", "{}"}) {
        // Membership is put back before each reply, so the empty Alliance and the absent one each
        // have to clear both records by themselves.
        takeInfo(R"({"Alliance":{"Id":"a1"},"AllianceMember":{"AuthLv":4}})");
        takeInfo(reply);
        EXPECT_FALSE(allianceMod().getAlliance() || allianceMod().getAllianceMember()) << reply;
    }
    EXPECT_FALSE(redDotMod().getDotFlag("alliance_mystery"));
    // The later replies left out both of these fields, and a field left out keeps its last value.
    // A new login is what resets them.
    EXPECT_EQ(membership().getBattleTime(), 5);
    EXPECT_TRUE(membership().getAllianceDefenceAllianceLostPeople());
    login();
    EXPECT_FALSE(membership().getBattleTime() || membership().getAllianceDefenceAllianceLostPeople());
}

TEST_F(AllianceMembershipModTest, TheCallerWaitsOnlyForSoldiersThatCameBack) {
    loginAsLeader();
    int done = 0;
    membership().getAllianceInfo([&](Value) { done++; });
    // Without SoldierNum in the reply nothing has to be confirmed, so the callback runs at once.
    agree(13822);
    EXPECT_EQ(done, 1);
    membership().getAllianceInfo([&](Value) { done++; });
    // With 500 soldiers back, a notice comes first and the callback is held until its OK is
    // tapped; done stays 1 even after the notice has had time to open.
    agree(13822, R"({"SoldierNum":500})");
    passTime(400);
    EXPECT_EQ(done, 1);
    tapText("OK");
    passTime(400);
    EXPECT_EQ(done, 2);
}

TEST_F(AllianceMembershipModTest, AFoundingEndsInOneOfThreeWays) {
    struct Case {
        const char *reply, *toast;
    };
    // Stat alone does not decide the outcome. The second case has Stat 0 but brings no Alliance
    // and an earlier LastCreateTime, so it is refused as too early. In the third, the same time
    // takes precedence over the server's Info. Without a time, as in the fourth, Info itself is
    // shown.
    for (const Case& c :
        {Case{R"({"Stat":0,"LastCreateTime":"2026-05-01 12:00:00","Alliance":{"Id":"a1"},"GameGold":5})", nullptr},
            Case{R"({"Stat":0,"LastCreateTime":"2026-04-30 12:00:00"})", "too early"},
            Case{R"({"Stat":1,"Info":"No.","LastCreateTime":"2026-04-30 12:00:00"})", "too early"},
            Case{R"({"Stat":1,"Info":"The name is taken."})", "is taken"}}) {
        login({{"TbResources", {{"Golds", 100}}}});
        takeInfo(R"({"DefenceAllianceLostPeople":true})");
        Heard heard{"alliance_create", "cross_naadam_update_btn_data2", "alliance_show_item"};
        bool isFounded = false;
        membership().createAlliance({{"AllianceName", "Cranes"}}, [&](Value) { isFounded = true; });
        // The caller gave just the name; the module fills in the other fields of the request.
        EXPECT_TRUE(hasFields(answer(13803, Value::parse(c.reply)),
            R"({"AllianceName":"Cranes","RandomApply":1,"InnerMsg":"","OuterMsg":""})"));
        EXPECT_EQ(isFounded, !c.toast) << c.reply;
        EXPECT_EQ(allianceMod().checkInAlliance(), isFounded);
        // GameGold is the new balance and not the price: 100 becomes 5. The refusals carry no
        // GameGold and leave 100.
        EXPECT_EQ(roleMod().getResource("Golds"), isFounded ? 5 : 100);
        EXPECT_EQ(heard.take(),
            (isFounded ? Names{"alliance_create", "cross_naadam_update_btn_data2"} : Names{"alliance_show_item"}));
        if (c.toast) { EXPECT_NE(toasts().back().find(c.toast), std::string::npos) << toasts().back(); }
    }
}

TEST_F(AllianceMembershipModTest, AnApplicationJoinsOnlyWhenTheAllianceComesWithIt) {
    login();
    Value told;
    const Listener onInfo([&](Value event) { told = event["data"]; });
    eventManager().addEventListener("update_alliance_info", onInfo);
    membership().applyForAlliance("a1", {});
    EXPECT_TRUE(hasFields(agree(13810), R"({"AllianceId":"a1"})"));
    // A successful reply without an Alliance means that the player is still waiting, so no record
    // is made and no event is sent.
    EXPECT_FALSE(allianceMod().checkInAlliance() || told);

    membership().applyForAlliance("a1", {});
    agree(13810, R"({"IsOwner":1,"AllianceMember":{"AuthLv":4},
        "Alliance":{"Id":"a1","Name":"Cranes","LeaderName":"Wu","FightPower":900,"MemberNum":3}})");
    passTime(400);
    EXPECT_TRUE(allianceMod().checkInAlliance());
    // The event carries a list, so the order counts: leader's name, fight power, number of
    // members.
    EXPECT_TRUE(same(told, R"(["Wu",900,3])"));
    EXPECT_TRUE(says("Leader") && says("Cranes"));
}

TEST_F(AllianceMembershipModTest, OnlyTheFirstPageOfApplicationsIsHeld) {
    struct Case {
        Value page;
        const char* reply;
        int held;
    };
    loginAsLeader();
    const char *two = R"({"AllianceApply":[{"Id":1},{"Id":2}]})", *one = R"({"AllianceApply":[{"Id":3}]})";
    // The cases build on each other and must keep this order. Page 1 stores two entries, page 2
    // leaves them alone, and page 1 without a list keeps them as well. A request without a page
    // replaces what is held: first by one entry, then, when the reply has no list, by nothing.
    for (const Case& c : {Case{1, two, 2}, Case{2, one, 2}, Case{1, "{}", 2}, Case{{}, one, 1}, Case{{}, "{}", 0}}) {
        membership().getApplyList({}, c.page);
        EXPECT_EQ(agree(13811, c.reply)["AllianceId"], "a1");
        EXPECT_EQ(membership().getNewAppyNum(), c.held) << c.page.text() << c.reply;
    }
}

TEST_F(AllianceMembershipModTest, AnsweredApplicationsLeaveTheList) {
    loginAsLeader();
    membership().getApplyList({});
    agree(13811, R"({"AllianceApply":[{"Id":1},{"Id":2},{"Id":3}]})");
    membership().acceptJoin(2, {});
    // A refused request must not touch the list, so application 2 is still there to be accepted
    // again.
    answer(13812, {{"Stat", 1}, {"Info", "The alliance is full."}});
    EXPECT_EQ(membership().getNewAppyNum(), 3);
    membership().acceptJoin(2, {});
    EXPECT_TRUE(hasFields(agree(13812), R"({"ApplyId":2})"));
    EXPECT_TRUE(same(membership().getAllianceApply(), R"([{"Id":1},{"Id":3}])"));
    EXPECT_TRUE(allianceMod().checkInAlliance());

    // Handing over the leadership lowers the player's own post without any data in the reply. Post
    // 1 has no HandleJoinApply, hence the count of 0.
    membership().leaderTransfer(9, {});
    agree(13823);
    EXPECT_EQ(membership().getNewAppyNum(), 0) << "an ordinary member answers none";
    // No id is given here, and afterwards the whole list is empty rather than one entry shorter.
    membership().refuseJoin({}, {});
    EXPECT_TRUE(hasFields(agree(13820), "{}"));
    EXPECT_EQ(membership().getAllianceApply().size(), 0);
}

TEST_F(AllianceMembershipModTest, ListsOutliveOnlyALoginOfTheSamePlayer) {
    loginAsLeader();
    int pages = 0;
    for (const char* reply : {R"({"AllianceList":[{"Id":"a"},{"Id":"b"}]})", R"({"AllianceList":[]})", "{}"}) {
        membership().getAllianceList([&](Value, Value) { pages++; }, 1);
        EXPECT_TRUE(hasFields(agree(13801, reply), R"({"Page":1,"PageSize":10})"));
    }
    // Two of the three replies reach the callback, so a successful answer alone does not guarantee
    // a call.
    EXPECT_EQ(pages, 2);
    // The value comes first and the alliance id second. Marking 7 must not wipe the mark on 2.
    membership().setAllianceListData(1, 2);
    membership().setAllianceListData(1, 7);
    takeInfo(R"({"LastCreateTime":"2026-04-01 00:00:00"})");
    login();
    EXPECT_EQ(membership().getAllianceIsAppliedData(2), 1);
    EXPECT_TRUE(membership().getAllianceLastCreateTime());
    // The next login belongs to another player, who must not inherit the marks or the founding
    // time.
    role = 8;
    login();
    EXPECT_FALSE(membership().getAllianceIsAppliedData(2) || membership().getAllianceLastCreateTime());
}

TEST_F(AllianceMembershipModTest, ANewNoticeCostsNoGoldAndNoRecord) {
    loginAsLeader();
    // The reply is empty, so neither the gold nor the alliance's name may change.
    membership().setAllianceInfo(AllianceMembershipMod::Info::msg, {{"InnerMsg", "Hello"}}, {});
    EXPECT_TRUE(hasFields(agree(13805), R"({"InnerMsg":"Hello"})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 100);
    EXPECT_EQ(allianceMod().getAlliance()["Name"], "Cranes");
}

TEST_F(AllianceMembershipModTest, QuittingAndDismissingEmptyTheRecords) {
    loginAsLeader();
    membership().quitAuth({});
    // The member block in the reply replaces the old record instead of merging into it: AuthLv 4
    // is gone and CanUseDonate is all that remains.
    agree(13814, R"({"AllianceMember":{"CanUseDonate":40}})");
    EXPECT_FALSE(allianceMod().getAlliance());
    EXPECT_TRUE(same(allianceMod().getAllianceMember(), R"({"CanUseDonate":40})"));

    loginAsLeader();
    Heard heard{"alliance_dismiss"};
    membership().newLeaderChangeCode("123456", {});
    // The two requests spell their key differently, PassWord here and Password for the dismissal.
    // Making them alike would change what is sent.
    EXPECT_TRUE(hasFields(agree(13821), R"({"PassWord":"123456"})"));
    membership().dismissAlliance("123456", {});
    EXPECT_TRUE(hasFields(agree(13816), R"({"Password":"123456"})"));
    EXPECT_FALSE(allianceMod().getAlliance() || allianceMod().getAllianceMember());
    EXPECT_EQ(heard.take().size(), 1u);
}
