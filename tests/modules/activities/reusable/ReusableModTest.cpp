/*
 * Runs one set of tests against two editions of a boss event, one of them across servers. They
 * share a base class and differ in the names, action numbers and request fields they use. The
 * fixture logs in, loads the tables and answers a first visit with a standard state; the tests
 * then send a request and answer it with an offset into the edition's action block. Rules that
 * hold for one edition alone are tested at the end, or branch on isCross.
 */
#include "ClientTest.h"
#include "modules/activities/reusable/CrossReusableMod.h"
#include "modules/activities/reusable/ReusableActivityMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
constexpr const char* bosses = R"([{"ActivityType": 1, "BossId": 1}, {"ActivityType": 1, "BossId": 2},
    {"ActivityType": 1, "BossId": 3}])";
// The item of the other theme, type 2, comes first and costs silver, so code that forgot to filter
// by ActivityType would pick it up. In theme 1, only item 1 costs silver.
constexpr const char* items = R"([{"ActivityType": 2, "ItemId": 5, "SilverCost": 9, "MaxNum": 9},
    {"ActivityType": 1, "ItemId": 1, "SilverCost": 100, "MaxNum": 3}, {"ActivityType": 1, "ItemId": 2, "MaxNum": 9}])";

// The action number differs between the editions; without it one expected text can serve both. The
// request itself is changed, not a copy kept by the caller.
Value fieldsOf(const Value& request) {
    request.remove("ActionId");
    return request;
}

class Editions : public ClientTest {
protected:
    // The edition must be set before logging in, because logIn already asks mod() for the name of
    // its item table.
    void start(bool acrossServers) {
        isCross = acrossServers;
        logIn();
        visit();
    }
    // Kept apart from visit() so that a test can look at the state after a login when the server
    // has not yet sent the event.
    void logIn() {
        login(Value::parse(R"({"CrossReusableActivity": {"ActivityId": 9}, "TbRole": {"TitleList": []},
            "TbResources": {"Golds": 50, "Silvers": 900}})"));
        setTable(mod().names.itemTable, items);
        setTable("TcCrossReusableActivityBoss", bosses);
    }
    // Answers the entering of event 9 and returns what was sent. Boss 2 fell before boss 1 and
    // boss 3 still stands; the first box is claimed. Personal rank 5 lies within the ranges,
    // alliance rank 2 does not.
    Value visit(const char* more = "{}") {
        const Value reply = Value::parse(R"({"Stat": 0, "OpenTime": "2026-05-01 10:00:00",
            "CloseTime": "2026-05-01 22:00:00", "PersonalRank": 5, "AllianceRank": 2,
            "ActivityCfg": {"ActivityId": 9, "ActivityType": 1, "BossId": 3, "KilledBossList": [2, 1],
                "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 20:00:00",
                "AwardEndTime": "2026-05-04 20:00:00", "PersonalRangeList": [[1, 1], [2, 5]],
                "AllianceRangeList": [[1, 1]]},
            "RoleActivityRecord": {"HasBoxAwardList": [1], "HasPersonalAward": 0, "HasAllianceAward": 0}})");
        reply.set("BossCfgList", Value::parse(bosses));
        // Merged last, so a test can replace any of the standard fields.
        reply.merge(Value::parse(more));
        mod().enterReusableActivityOutside({});
        return fieldsOf(answer(mod().names.actionBlock + 1, reply));
    }
    // The two functions return different classes, so one branch is cast to the base to give the
    // conditional a common type.
    ReusableMod& mod() const { return isCross ? crossReusableMod() : static_cast<ReusableMod&>(reusableActivityMod()); }
    Value reply(int action, const char* json = "{}") { return fieldsOf(agree(mod().names.actionBlock + action, json)); }
    void give(int itemId, int count) const {
        itemMod().saveAwardList(Value::list({Value::list({mod().names.itemType, itemId, count})}), 9);
    }

    bool isCross = false;
};
using ReusableEditionsTest = Editions;

// The parameter says whether the edition is the one across servers. The visit in the constructor
// means each test begins inside the event.
class ReusableModTest : public Editions, public testing::WithParamInterface<bool> {
protected:
    ReusableModTest() { start(GetParam()); }
};
// Bool() supplies false and true, so every TEST_P below runs once for each edition.
INSTANTIATE_TEST_SUITE_P(Both, ReusableModTest, testing::Bool());
}

TEST_P(ReusableModTest, ABoxIsNumberedByTheOrderOfTheKillsAndTravelsFromZero) {
    const Value ladder = mod().getChangedReusableActivityBoss(1);
    // Box numbers follow KilledBossList [2, 1]: boss 2 fell first and has box 1, boss 1 has box 2.
    // HasBoxAwardList marks the first box as taken, hence status 2 for boss 2 and status 1, still
    // waiting, for boss 1. The living boss 3 has status 0 and no box.
    EXPECT_TRUE(same(ladder, R"([{"ActivityType": 1, "BossId": 1, "status": 1, "boxIndex": 2},
        {"ActivityType": 1, "BossId": 2, "status": 2, "boxIndex": 1}, {"ActivityType": 1, "BossId": 3, "status": 0}])"));
    EXPECT_TRUE(mod().reusableActivityShowRedPoint());

    mod().getBossAwardBox(2, {});
    const Value sent = reply(4, R"({"AwardList": [[203, 0, 5]], "RoleActivityRecord": {"HasBoxAwardList": [1, 1]}})");
    // Box 2 here is BoxIndex 1 for the server, which counts from zero.
    EXPECT_TRUE(same(sent, R"({"BoxIndex": 1, "ActivityId": 9})"));
    // The award of 5 is added to the 50 Golds from the login.
    EXPECT_EQ(roleMod().getResource("Golds"), 55);
    EXPECT_FALSE(mod().reusableActivityShowRedPoint());
    EXPECT_EQ(mod().getReusableActivityBoss(0)["BossId"], 3);
}

TEST_P(ReusableModTest, AnAttackCostsWhatWasSentAndTellsItsNewsInOrder) {
    give(1, 12);
    const std::string score = mod().eventName("reusable_main_score_updata"),
                      health = mod().eventName("reusable_activity_get_hp"),
                      hit = mod().eventName("reusable_defeat_boss_get_award");
    // The names differ by edition and are held in strings that outlive the listener.
    Heard heard{score.c_str(), health.c_str(), hit.c_str()};
    mod().useReusableActivityItem(1, {});
    // The number is raised while the attack is under way. The request was already sent for one
    // item, so it must still say 1, and the ten apply to the next attack.
    mod().setReusableActivityChooseTimes(10);
    EXPECT_TRUE(
        same(reply(3, R"({"LeftItem": 11, "SelfFlow": {}})"), R"({"ItemId": 1, "ItemCount": 1, "ActivityId": 9})"));
    EXPECT_EQ(mod().getItemNum(1), 11);
    EXPECT_EQ(heard.take(), (std::vector{score, health}));

    mod().useReusableActivityItem(1, {});
    // LeftItem is missing this time. The edition on one server then takes off the ten that were
    // sent, 11 - 10 = 1, while the other keeps 11. The NickName in SelfFlow is what adds the third
    // event, which the empty SelfFlow above did not.
    reply(3, R"({"SelfFlow": {"NickName": "Ann"}})");
    EXPECT_EQ(mod().getItemNum(1), isCross ? 11 : 1) << "across servers only the server counts";
    EXPECT_EQ(heard.take(), (std::vector{score, health, hit}));
}

TEST_P(ReusableModTest, ABossThatFallsIsToldOnceButNotThoseOfAnotherEvent) {
    const Value told = Value::table();
    const Listener listener{[&](const Value& entry) { told.push(picked(entry, {"BossId", "noticeType"})); }};
    eventManager().addEventListener(mod().eventName("reusable_kill_boss"), listener);
    // The first state repeats what the visit brought, the second adds boss 3, the third repeats
    // it, and the last belongs to event 10. Only the second is news; boss 4 must not be reported
    // as a kill of event 9.
    for (const char* state : {R"({"ActivityCfg": {"KilledBossList": [2, 1]}})",
             R"({"ActivityCfg": {"KilledBossList": [2, 1, 3]}})", R"({"ActivityCfg": {"KilledBossList": [2, 1, 3]}})",
             R"({"ActivityCfg": {"ActivityId": 10, "KilledBossList": [1, 2, 3, 4]}})"}) {
        mod().getReusableActivityBossHp(ReusableMod::rollWithState);
        reply(5, state);
    }
    EXPECT_TRUE(same(told, R"([{"BossId": 3, "noticeType": 1}])"));
}

TEST_P(ReusableModTest, AnAttackThatIsRefusedOrLostEndsAndCostsNothing) {
    give(1, 2);
    std::vector<std::size_t> toastsAtTheEnd;
    // The first end is a refusal with a reason, the second an empty answer, as when the reply is
    // lost. Both must run the closing callback and neither the one for success.
    for (const Value& end : {Value{{"Stat", 1}, {"Info", "Closed"}}, Value()}) {
        mod().useReusableActivityItem(
            1, [](Value) { ADD_FAILURE(); }, [&] { toastsAtTheEnd.push_back(toasts().size()); });
        answer(mod().names.actionBlock + 3, end);
    }
    ASSERT_EQ(toastsAtTheEnd.size(), 2u);
    // The closing callback runs before the refusal is shown, so it still counts no toasts.
    EXPECT_EQ(toastsAtTheEnd[0], 0u);
    EXPECT_EQ(toasts().front(), "Closed");
    EXPECT_EQ(mod().getItemNum(1), 2);
}

TEST_P(ReusableModTest, TheChosenItemGivesWayToTheFirstOwnedOneOfTheTheme) {
    give(5, 1);
    mod().setChooseItem(2);
    // The chosen item 2 is not owned, and owned item 5 is of another theme, so nothing can be
    // used.
    EXPECT_EQ(mod().getChooseItem(), 0);
    give(1, 1);
    EXPECT_EQ(mod().getChooseItem(), 1);
    give(2, 1);
    EXPECT_EQ(mod().getChooseItem(), 2);
}

TEST_P(ReusableModTest, APurchaseSetsOneTotal) {
    mod().buyReusableItem(2, 3, {});
    // The reply names both currencies, but GameGold takes precedence and SilverCost is ignored, so
    // silver stays at 900. The numbers are new balances, not amounts to subtract.
    EXPECT_EQ(reply(6, R"({"GameGold": 20, "SilverCost": 1})")["ItemType"], mod().names.itemType);
    EXPECT_EQ(roleMod().getResource("Golds"), 20);
    EXPECT_EQ(roleMod().getResource("Silvers"), 900);
    mod().buyReusableItem(1, 1, {});
    reply(6, R"({"SilverCost": 800})");
    EXPECT_EQ(roleMod().getResource("Silvers"), 800);
}

TEST_P(ReusableModTest, TheSilverDotBurnsStrictlyWithinTheHoursWhileSomethingIsLeft) {
    // Within the opening hours the dot still needs its flag, which is set next.
    EXPECT_FALSE(mod().getReusableActivitySilverPoint());
    mod().setSilverPoint(true);
    for (const auto& [now, isLit] :
        {std::pair{"2026-05-01 10:00:00", false}, {"2026-05-01 22:00:00", false}, {"2026-05-01 10:00:01", true}}) {
        setNow(now);
        EXPECT_EQ(mod().getReusableActivitySilverPoint(), isLit) << now;
    }
    // Item 1 is the one item of the theme sold for silver and its MaxNum is 3. With three bought
    // there is nothing left to point at, although the clock is still inside the hours.
    mod().setRoleReusableActivity(Value::parse(R"({"BuyNumList": {"1": 3}})"));
    EXPECT_FALSE(mod().getReusableActivitySilverPoint());
}

TEST_P(ReusableModTest, ARankAwardWaitsFromTheEndUntilItIsClaimed) {
    setNow("2026-05-03 19:59:59");
    EXPECT_FALSE(mod().getReusableRankRedPint().first);
    setNow("2026-05-03 20:00:00");
    // At EndTime itself the awards open. Rank 5 falls into [2, 5] and waits; alliance rank 2 is
    // outside [1, 1] and does not.
    EXPECT_TRUE(same(mod().getReusableRankRedPint().second, "[true, false]"));

    // Alliance rank 1 now falls into its range, so the false at the end can come from the claim
    // alone.
    visit(R"({"AllianceRank": 1})");
    mod().getReusableActivityAward(9, ReusableMod::Ranking::alliance, {});
    EXPECT_EQ(
        reply(10, R"({"NewTitleId": 4, "RankAllianceMemberRecord": {"HasAward": 1}})")["RankType"], "AllianceRank");
    EXPECT_TRUE(roleMod().checkTitle(4));
    mod().getReusableActivityBossHp(ReusableMod::rollWithState);
    reply(5);    // without ranks: they stay
    EXPECT_TRUE(same(mod().getReusableRankRedPint().second, "[true, false]"));
}

TEST_P(ReusableModTest, AnotherEventOrPlayerInheritsNoClaims) {
    // Event 10 arrives without claims or kills, and those of event 9 must not shine through.
    visit(R"({"ActivityCfg": {"ActivityId": 10}, "RoleActivityRecord": {}})");
    EXPECT_FALSE(mod().getRoleReusableActivity()["HasBoxAwardList"]);
    EXPECT_FALSE(mod().getReusableActivity()["KilledBossList"]);

    visit();
    logout();
    role++;
    // No visit follows, so anything found below would be left from the previous player.
    logIn();
    EXPECT_FALSE(mod().getRoleReusableActivity()["HasBoxAwardList"]);
    EXPECT_FALSE(mod().getReusableActivityBoss(1));
    EXPECT_FALSE(mod().getReusableRankRedPint().first || mod().reusableActivityShowRedPoint() || mod().showsNotices());
}

TEST_P(ReusableModTest, EachEditionNamesProductsAndRankListsInItsOwnWay) {
    // The answer carries the goods in both forms, as ShopCfgList and as parallel lists, so each
    // edition finds its own. One then orders by ProductId, the other by item type, id and index.
    const Value sent = visit(R"({"ShopCfgList": [{"ProductId": 70, "AwardList": [[3, 8, 1]], "CostNum": 30}],
        "ActivityCfg": {"ExchangeItemList": [[3, 8]], "MaxNumList": [2], "PriceList": [30]}})");
    EXPECT_TRUE(same(sent, isCross ? R"({"ActivityId": 9})" : "{}"));
    mod().itemsExchange(mod().getReusableExchangeCfg()[1], 2, {});
    EXPECT_TRUE(same(
        reply(7), isCross ? R"({"ActivityId": 9, "ProductId": 70, "ExchangeCount": 2})"
                          : R"({"ActivityId": 9, "ItemType": 3, "ItemId": 8, "ItemIndex": 1, "ExchangeCount": 2})"));
    mod().getReusableRankData(ReusableMod::Ranking::personal, {});
    // Across servers the rank list is asked for as a range, from 1 to 100; the other edition names
    // just the ranking.
    EXPECT_TRUE(same(reply(9), isCross ? R"({"ActivityId": 9, "RankType": "PersonalRank", "Start": 1, "End": 100})"
                                       : R"({"ActivityId": 9, "RankType": "PersonalRank"})"));
}

TEST_F(ReusableEditionsTest, OnlyTheTreeHasNewsAfterItsLastBoss) {
    start(false);
    EXPECT_FALSE(mod().ifBossLevelIsMax());
    // All three bosses of theme 1 have fallen and no current boss is left, which makes the level
    // the highest. Notices appear only after the type becomes 6.
    mod().setReusableActivity(Value::parse(R"({"BossId": 0, "KilledBossList": [1, 2, 3]})"));
    EXPECT_TRUE(mod().ifBossLevelIsMax());
    EXPECT_FALSE(mod().showsNotices());
    mod().setReusableActivity({{"ActivityType", 6}});
    EXPECT_TRUE(mod().showsNotices());
}

TEST_F(ReusableEditionsTest, TheAwardPeriodAcrossServersLeavesOutItsEdges) {
    using enum CrossReusableMod::AwardPeriod;
    start(true);
    // The last day starts at midnight before EndTime and includes that second. It stops short of
    // 20:00:00, and claiming begins one second after it and is over at AwardEndTime itself.
    for (const auto& [now, period] : {std::pair{"2026-05-02 23:59:59", none}, {"2026-05-03 00:00:00", lastDay},
             {"2026-05-03 20:00:00", none}, {"2026-05-03 20:00:01", claiming}, {"2026-05-04 20:00:00", none}}) {
        setNow(now);
        EXPECT_EQ(crossReusableMod().duringawardPeriod(), period) << now;
    }
}

TEST_F(ReusableEditionsTest, ALoginAcrossServersResetsTheTimesAndWarningsButNotTheOtherChoices) {
    start(true);
    mod().setReusableActivityChooseTimes(10);
    mod().setReusableActivityAutoUseItem(true);
    mod().setHasShowRule();
    crossReusableMod().setShowPopupFlag("warning", true);
    logout();
    logIn();
    EXPECT_EQ(mod().getReusableActivityChooseTimes(), 1);
    EXPECT_FALSE(crossReusableMod().getShowPopupFlag("warning"));
    // The details from the visit are dropped too: what remains is exactly what the login
    // delivered.
    EXPECT_TRUE(same(mod().getReusableActivity(), R"({"ActivityId": 9})"));
    EXPECT_TRUE(mod().getReusableActivityAutoUseItem() && mod().getHasShowRule());
}
