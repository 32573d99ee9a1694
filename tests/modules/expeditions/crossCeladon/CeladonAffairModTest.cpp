/*
 * Checks the requests of the celadon event across its affair, battle, build, help and region mods,
 * and how their replies reach the shared role data, the items and the open views. One large table
 * covers what most requests have in common: the fields sent, who is called back, and whether a
 * reply closes, merges or pays. The smaller tests after it take the cases with rules of their own,
 * such as award lists, refusals by hour, the order of marks and the challenge ids. All replies are
 * answered by hand, so a request must be pending before its answer is given.
 */
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"
#include "DailyEventFixture.h"
#include "modules/expeditions/crossCeladon/CeladonBattleMod.h"
#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"
#include "modules/expeditions/crossCeladon/CeladonHelpMod.h"
#include "modules/expeditions/crossCeladon/CeladonRegionMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class CeladonAffairModTest : public DailyEventFixture {
protected:
    CeladonAffairModTest() { loginTo("CrossCeladonActivity"); }

    CeladonAffairMod& affairs = celadonAffairMod();
    CeladonBattleMod& battles = celadonBattleMod();
    CeladonRegionMod& regions = celadonRegionMod();
};

// Each effect has its own bit, so a case can add up those it expects and one number tells which of
// them happened.
enum Effect { closes = 1, merges = 2, pays = 4 };
}

// Every request is sent twice, first to be refused with an Exit and then to be accepted. The
// refusal shows whether the view closes; the success shows whether the score is merged and the
// remaining items are taken over.
TEST_F(CeladonAffairModTest, EveryRequestSendsItsFieldsAndTakesWhatIsItsOwn) {
    struct Case {
        int action;
        std::function<void(Reply)> ask;
        const char* fields;
        int effects;
    };
    CeladonAffairMod& a = affairs;
    CeladonBattleMod& b = battles;
    const char* affair = R"({"AffairId":"x"})";
    // Report 20513 appears twice because its fields depend on the battle: without one it sends a
    // page size of 10, with one the BattleId instead.
    const Case cases[] = {{20506, [](Reply done) { celadonBuildMod().celadonBuyVit(2, 20, 3, done); },
                              R"({"VitId":2,"Count":3})", merges | pays},
        {20507, [&](Reply done) { a.attackPveNpc("x", 2, done); }, R"({"AffairId":"x","FightType":2})",
            closes | merges},
        {20508, [&](Reply done) { a.markPveNpc("x", done); }, affair, closes | merges},
        {20509, [&](Reply done) { a.getPveAward("x", done); }, affair, closes | merges},
        {20510, [&](Reply done) { a.selectPvpPlayer("x", 2, done); }, R"({"AffairId":"x","EnemyIndex":2})", closes},
        {20511, [&](Reply done) { a.attackPvpPlayer("x", done); }, affair, closes | merges},
        {20512, [&](Reply done) { a.refreshPvpPlayer("x", done); }, affair, closes | merges | pays},
        {20513, [&](Reply done) { b.getCrossCeladonReportRecord(2, {}, 1, done); },
            R"({"ReportType":1,"Page":2,"PageSize":10})", 0},
        {20513, [&](Reply done) { b.getCrossCeladonReportRecord(2, 6, 1, done); },
            R"({"ReportType":1,"Page":2,"BattleId":6})", 0},
        {20514, [&](Reply done) { b.fixCrossCeladonReport(5, done); }, R"({"RecordId":5})", merges | pays},
        {20516, [&](Reply done) { b.revengeCrossCeladonEnemy(9, done); }, R"({"EnemyRid":9})", closes | merges | pays},
        {20517, [&](Reply done) { a.miningTreasureMap("x", 3, done); }, R"({"AffairId":"x","Index":3})",
            closes | merges},
        {20518, [&](Reply done) { a.openCeladonUnlockChest("x", done); }, affair, closes | merges | pays},
        {20519, [&](Reply done) { a.markCrossCeladonAssistChest("x", done); }, affair, closes | merges},
        {20520, [&](Reply done) { a.assistCrossCeladonAssistChest("x", done); }, affair, closes | merges},
        {20521, [&](Reply done) { a.openCrossCeladonAssistChest("x", 1, done); }, R"({"AffairId":"x","AwardType":1})",
            closes | merges},
        {20522, [&](Reply done) { a.buyCrossCeladonAlliesGiftForGold("x", 4, done); }, R"({"AffairId":"x","GiftId":4})",
            closes | merges},
        {20523, [](Reply done) { celadonBuildMod().getAlliesGiftAwardVitPort(5, done); }, R"({"RecordId":5})",
            closes | merges},
        {20524, [](Reply done) { celadonHelpMod().getCrossCeladonSelfMarkData(7, done); }, R"({"AffairClass":7})", 0},
        {20527, [&](Reply done) { b.useBattleAlliesToBalltePort(8, 3, 1, done); },
            R"({"DefAlliesId":8,"DefCountryId":3,"BattleType":1})", closes | pays},
        {20528, [&](Reply done) { b.enterCrossCeladonAlliesBattlePort(done); }, R"({"IsEnemy":0})", closes},
        {20529, [&](Reply done) { b.getCrossCeladonBattleAlliesPlayerListPort(6, done, 1, 20); },
            R"({"BattleId":6,"Page":1,"PageSize":20})", closes},
        {20530, [&](Reply done) { b.attackBattleAiilesPlayerPort(6, 9, done); }, R"({"BattleId":6,"DefRid":9})",
            closes | merges},
        {20531, [&](Reply done) { b.getCrossCeladonAlliesProfit(done); }, "{}", merges},
        {20532, [&](Reply done) { a.getTreasureGiftReceiveAward("x", done); }, affair, closes | merges},
        {20562, [&](Reply done) { b.getPlayersGardenData(9, done); }, R"({"OneRoleGuid":9})", 0}};
    Heard heard{"cross_celadon_close"};
    for (const auto& [action, ask, fields, effects] : cases) {
        int answers = 0;
        // The callback of the refused request counts too, so the total of 1 below proves that only
        // success is told.
        ask([&](const Value&) { answers++; });
        answer(action, {{"Stat", 4}, {"Exit", 1}});
        ask([&](const Value&) { answers++; });
        // The action number serves as the amount of both items and of the score. A value left
        // behind by an earlier request of another kind therefore cannot pass for this one.
        const Value left = Value::list({Value::list({37, 2, action}), Value::list({203, 0, action})}),
                    expected = Value::parse(fields);
        // The event's id is part of every request in the table, so it is added here and not
        // repeated in each case.
        expected.set("ActivityId", 31);
        EXPECT_TRUE(
            same(answer(action, {{"Stat", 0}, {"Score", action}, {"RemainItemList", left}}), expected.json().c_str()));
        EXPECT_EQ(answers, 1) << action;
        // The first item is counted under event 31, the second arrives as gold; both must have
        // come for the reply to count as paid.
        const bool hasPaid = itemMod().getItemNum(37, 2, 31) == action && roleMod().getResource("Golds") == action;
        // A single close event gives 1, a merged score 2 and a payment 4. A request that closes
        // and merges must come to 3, and an effect it should not have changes the sum as much as a
        // missing one.
        EXPECT_EQ(
            int(heard.take().size()) * closes + (crossCeladonMod().role()["Score"] == action) * merges + hasPaid * pays,
            effects)
            << action;
    }
    EXPECT_EQ(crossCeladonMod().getCrossCeladonData()["BattleCount"], 1);
}

// The scores become entries of their own, 20 as type 2 and 5 as type 3, in front of the awards.
// For a fight with an assist list only the role's score and that list are shown. An AwardList that
// is already there is left as it is, without the scores.
TEST_F(CeladonAffairModTest, AFightShowsOneListWithTheScoreInFront) {
    struct Case {
        int action;
        const char *lists, *shown;
    };
    for (const auto& [action, lists, shown] :
        {Case{20507, R"({"FightAwardList":[1],"AssistAwardList":[2]})", R"([{"SpecType":2,"Count":20},2])"},
            Case{20507, "{}", R"([{"SpecType":2,"Count":20},{"SpecType":3,"Count":5}])"},
            Case{20511, R"({"FightAwardList":[1]})", R"([{"SpecType":2,"Count":20},{"SpecType":3,"Count":5},1])"},
            Case{20511, R"({"AwardList":[3]})", "[3]"}}) {
        Value awards;
        const auto look = [&](const Value& reply) { awards = reply["AwardList"]; };
        if (action == 20507) affairs.attackPveNpc("x", 1, look);
        else affairs.attackPvpPlayer("x", look);
        // Every case gets the same two scores, so the lists alone decide what is shown.
        const Value reply = Value::parse(lists);
        reply.merge({{"Stat", 0}, {"AddScore", 20}, {"AddAlliesScore", 5}});
        answer(action, reply);
        EXPECT_TRUE(same(awards, shown)) << action << lists;
    }
}

// The same refusal closes the view and the second dialog in the closed hours, but neither in the
// award stage.
TEST_F(CeladonAffairModTest, ARefusalClosesTheViewAsTheHourAsks) {
    Heard heard{"cross_celadon_close", "close_celadon_second_dialog"};
    for (const auto& [now, events] :
        {std::pair(closedHours, Names{"cross_celadon_close", "close_celadon_second_dialog"}), {awardStage, {}}}) {
        setNow(now);
        affairs.openCrossCeladonAssistChest("x", 1);
        answer(20521, {{"Stat", 1}, {"Exit", 1}});
        EXPECT_EQ(heard.take(), events) << now;
    }
    Names refreshed;
    // The second callback runs only if the refusal asks for a refresh. AffairInfo repeats the
    // flag, so the one noted value shows which reply came through.
    for (const int refresh : {0, 1}) {
        affairs.assistCrossCeladonAssistChest("x", {}, [&](const Value& chest) { refreshed.push_back(chest.text()); });
        answer(20520, {{"Stat", 1}, {"Refresh", refresh}, {"AffairInfo", refresh}});
    }
    EXPECT_EQ(refreshed, Names{"1"});
    EXPECT_EQ(heard.take(), Names{});
}

// The reply does not say which affair it belongs to. The new map is filed under the id that was
// sent, x.
TEST_F(CeladonAffairModTest, ADigRenewsItsMap) {
    affairs.miningTreasureMap("x", 3);
    agree(20517, R"({"AffairInfo":{"Dug":[3]}})");
    EXPECT_TRUE(same(crossCeladonMod().role()["AffairDict"], R"({"x":{"Dug":[3]}})"));
}

// The assist entry under 7 decides in both orders, and d with its AffairStatus is always first.
// Asked for by class 7, those with such an entry follow, the earlier time first, and b comes last.
// Asked for by 0, b without one goes before c and a.
TEST_F(CeladonAffairModTest, MarksAreSortedByHowTheyWereAskedFor) {
    CeladonHelpMod& help = celadonHelpMod();
    const auto orderAfter = [&](int affairClass, const char* reply) {
        help.getCrossCeladonAssistList(affairClass);
        agree(20525, reply);
        std::string order;
        for (const Value& mark : help.getCrossCeladonMarkData()["7"]["AlliesMarkList"].items())
            order += mark["Id"].text();
        return order;
    };
    const char* marks = R"({"AlliesNpcMarkList":[{"Id":"a","AssistInfo":{"7":{"LastAssistTime":"2026-05-01 11:00:00"}}},
        {"Id":"b","AssistInfo":{"8":{}}},{"Id":"c","AssistInfo":{"7":{"LastAssistTime":"2026-05-01 10:00:00"}}},{"Id":"d","AffairStatus":1}]})";
    EXPECT_EQ(orderAfter(7, marks), "dcab");
    EXPECT_EQ(orderAfter(0, marks), "dbca");
    // An empty list in answer to 0 and a reply for class 8 both leave the stored marks as they
    // were. Only a reply for class 7 itself without a list clears them.
    EXPECT_EQ(orderAfter(0, R"({"AlliesNpcMarkList":[]})"), "dbca");
    EXPECT_EQ(orderAfter(8, "{}"), "dbca");
    EXPECT_EQ(orderAfter(7, "{}"), "");
}

// The history is asked for by region and the challenge by task type, both without the event's id.
// Only the award request needs an id, and it is the joined 31_1 and not the plain 31.
TEST_F(CeladonAffairModTest, RegionsAndChallengesGoByAnIdOfTheirOwn) {
    regions.getHistoryJiuZhouTuZhiPort(2, {});
    EXPECT_TRUE(same(agree(20561), R"({"RegionId":2})"));
    // Must be set before the award is claimed, as the request reads it from here.
    crossCeladonMod().updateCrossCeladonData({{"ActivityIdRegionId", "31_1"}});
    regions.enterChanllengeDialogPort(4);
    EXPECT_TRUE(same(agree(20558, R"({"ChallengeTaskList":[9],"OpenTimes":2})"), R"({"TaskType":4})"));
    regions.getChanllengeAwardPort(4, 9);
    EXPECT_TRUE(same(agree(20559, R"({"AwardStatus":[9],"ChallengeAwardRed":true,"AwardList":[[3,1,2]]})"),
        R"({"ActivityId":"31_1","TaskType":4,"ChallengeId":9})"));
    // What belongs to a task is kept under its type, so AwardStatus joins the list fetched before
    // it. OpenTimes applies to all tasks and stays outside, while the red dot and the award go to
    // other stores.
    EXPECT_TRUE(
        same(regions.getChanllengeData(), R"({"4":{"ChallengeTaskList":[9],"AwardStatus":[9]},"OpenTimes":2})"));
    EXPECT_TRUE(crossCeladonMod().getCeladonRedDotData()["ChallengeAwardRed"]);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
}
