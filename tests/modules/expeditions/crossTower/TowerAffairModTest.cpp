/*
 * Plays the server for the cross tower modules and checks what they send and keep. A test calls a
 * module method, which leaves a request pending, and then answers its action number with a made-up
 * reply through agree or answer. Both return the fields that had been sent, so a lookup on their
 * result reads the request and not the reply. The checks that follow cover role data, item counts,
 * mark lists, toasts, events and the order of callbacks. Entries of a Value list are counted from
 * 1.
 */
#include "modules/expeditions/crossTower/TowerAffairMod.h"
#include "DailyEventFixture.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerHelpMod.h"
#include "modules/expeditions/crossTower/TowerMapMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
// The two module references are bound before the constructor's body logs in, since members are
// initialised first. The tests go on using them after further logins, so a login has to reset the
// modules' data and not replace the objects.
class TowerAffairModTest : public DailyEventFixture {
protected:
    TowerAffairModTest() { loginTo("CrossTowerActivity"); }

    // The request has to be pending before 20839 can be answered. The reply goes through the
    // module's own handling, so the lists end up as a real reply would leave them.
    void loadMarks(const char* lists) {
        help.getCrossTowerAssistList(0);
        agree(20839, lists);
    }
    // Returned by value, but the copy shares its table with the module: own().merge(...) in the
    // tests below changes the role data itself.
    static Value own() { return crossTowerMod().getCrossTowerRoleData(); }

    TowerAffairMod& affairs = towerAffairMod();
    TowerHelpMod& help = towerHelpMod();
};
}

TEST_F(TowerAffairModTest, EveryRequestNamesItsAffairAndTakesTheNewState) {
    // fields holds what a request sends besides ActivityId and AffairId, which are merged in
    // below. hasAwards tells whether the AwardList of the reply is booked as items.
    struct Case {
        int action;
        std::function<void(Reply)> ask;
        const char* fields;
        bool hasAwards;
    };
    TowerAffairMod& a = affairs;
    const Case cases[] = {{20808, [&](Reply done) { a.attackPveNpc("x", 1, done); }, R"({"FightType":1})", true},
        {20809, [&](Reply done) { a.attackPvpPlayer("x", 2, 1, done); }, R"({"FightType":1,"EnemyIndex":2})", true},
        {20810, [&](Reply done) { a.refreshPvpPlayer("x", 1, done); }, R"({"IsForward":1})", false},
        {20811, [&](Reply done) { a.markCrossTowerData("x", 1, done); }, R"({"AffairClass":1})", false},
        {20812, [&](Reply done) { a.takeTowerFightAwardInHelpBox("x", done); }, "{}", true},
        {20813, [&](Reply done) { a.openCrossTowerChest("x", done); }, "{}", true},
        {20814, [&](Reply done) { a.fingerGuess("x", 0, done); }, R"({"IsForward":0})", true},
        {20815, [&](Reply done) { a.gamblingStone("x", done); }, "{}", true},
        {20816, [&](Reply done) { a.selectCrossTowerBuff("x", done); }, "{}", false},
        {20817, [&](Reply done) { a.exchangeCrossTowerBuff("x", 3, done); }, R"({"ChangeBuffId":3})", false},
        {20818, [&](Reply done) { a.giveUptCrossTowerBuff("x", done); }, "{}", false},
        {20819, [&](Reply done) { a.crossTowerUseVitLeaveTrap("x", done); }, "{}", false},
        {20820, [&](Reply done) { a.helpAlliesLeaveTrap("x", done); }, "{}", true},
        {20821, [&](Reply done) { a.getAlliesHelpToLeaveTrap("x", done); }, "{}", false},
        {20824, [&](Reply done) { a.attackPveBoss("x", 1, done); }, R"({"FightType":1})", true},
        {20825, [&](Reply done) { a.getBossKillAwardPort("x", done); }, "{}", true},
        {20826, [&](Reply done) { a.enterBossSecretPort("x", done); }, "{}", false},
        {20827, [&](Reply done) { a.getBossSecretAwardPort("x", 2, done); }, R"({"Index":2})", true},
        {20828, [&](Reply done) { a.exitBossSecretPort("x", done); }, "{}", false},
        {20829, [&](Reply done) { a.getTreasureAwardPort("x", done); }, "{}", true}};
    Heard heard{"cross_tower_close"};
    for (const auto& [action, ask, fields, hasAwards] : cases) {
        // Taken anew in each round, because the rounds before may have added to the same item.
        const std::int64_t held = itemMod().getItemNum(37, 14, 31);
        Value seen;
        // Reads the role data from inside the callback, which proves that the new GridId is stored
        // before the caller is told.
        const auto look = [&](const Value&) { seen = own()["GridId"]; };
        ask(look);
        // A refusal with Exit set must raise the closing event once and leave the success callback
        // uncalled.
        answer(action, {{"Stat", 4}, {"Exit", 1}, {"GridId", 0}});
        EXPECT_TRUE(!seen && heard.take().size() == 1) << action;
        ask(look);
        const Value expected = Value::parse(fields);
        expected.merge({{"ActivityId", 31}, {"AffairId", "x"}});
        EXPECT_TRUE(same(answer(action, {{"Stat", 0}, {"GridId", action}, {"AwardList", Value::parse("[[37,14,1]]")}}),
            expected.json().c_str()));
        EXPECT_EQ(seen, action);
        EXPECT_EQ(itemMod().getItemNum(37, 14, 31) - held, hasAwards ? 1 : 0) << action;
    }
}

TEST_F(TowerAffairModTest, ARefusalClosesTellsRefreshesAndFails) {
    Names order;
    // Notes the number of toasts along with the name, so "close0" means that the closing event
    // came before any toast.
    const auto noting = [&](const char* what) {
        return [&, what] { order.push_back(what + std::to_string(toasts().size())); };
    };
    const Listener closing([&](Value) { noting("close")(); });
    eventManager().addEventListener("cross_tower_close", closing);
    affairs.attackPveNpc("x", 1, {}, noting("fail"), noting("refresh"));
    // The refusal runs in a fixed order: closing event, toast, refresh, fail. A caller's fail
    // callback can therefore count on the refresh having been called.
    answer(20808, {{"Stat", 2}, {"Info", "Gone"}, {"Exit", 1}, {"Refresh", 1}});
    affairs.attackPveNpc("x", 1, {}, noting("lost"), noting("refresh"));
    // With no reply at all, only the fail callback runs: no toast is added and no refresh is asked
    // for.
    answer(20808);
    // Here fail runs before any toast of its own refusal, as the count is still 1 from the first
    // one.
    help.getCrossTowerSelfMarkRecord(1, {}, noting("early"));
    answer(20838, {{"Stat", 2}, {"Info", "None"}});
    EXPECT_EQ(order, (Names{"close0", "refresh1", "fail1", "lost1", "early1"}));
}

TEST_F(TowerAffairModTest, MarkedFightsKeepTheListsUpToDate) {
    struct Case {
        int fightType;
        const char *reply, *others;
        int ownLeft;
    };
    const char* both = R"([{"AffairId":"x"},{"AffairId":"y"}])";
    // Fight type 4 works on the allies' list and 5 on the player's own. A win drops "x" from that
    // list only, a lost fight of type 4 brings its MarkData into the entry, and one without
    // MarkData changes nothing. Type 1 leaves both lists alone even when won.
    for (const auto& [fightType, reply, others, ownLeft] : {Case{4, R"({"FightResult":1})", R"([{"AffairId":"y"}])", 1},
             Case{4, R"({"FightResult":0,"MarkData":{"AffairId":"x","HP":5}})",
                 R"([{"AffairId":"x","HP":5},{"AffairId":"y"}])", 1},
             Case{4, R"({"FightResult":0})", both, 1}, Case{5, R"({"FightResult":1})", both, 0},
             Case{5, R"({"FightResult":0})", both, 1}, Case{1, R"({"FightResult":1})", both, 1}}) {
        loadMarks(
            R"({"AlliesFightMarkList":[{"AffairId":"x"},{"AffairId":"y"}],"MyFightMarkList":[{"AffairId":"x"}]})");
        affairs.attackPveNpc("x", fightType);
        agree(20808, reply);
        EXPECT_TRUE(same(help.getCrossTowerMarkData()["AlliesFightMarkList"], others)) << fightType << reply;
        EXPECT_EQ(help.getCrossTowerMarkData()["MyFightMarkList"].size(), ownLeft) << fightType << reply;
    }
}

TEST_F(TowerAffairModTest, MarksOutliveOnlyALoginOfTheSamePlayer) {
    EXPECT_FALSE(help.getCrossTowerMarkData(TowerHelpMod::allFights));
    loadMarks(R"({"AlliesFightMarkList":[{"AffairClass":1},{"AffairClass":7},{"AffairClass":7}]})");
    // A reply that names only the trap list must not wipe the fight list loaded just before.
    loadMarks(R"({"AlliesTrapMarkList":[{"AffairId":"x"}]})");
    loginTo("CrossTowerActivity");
    // The views filter by AffairClass: of the classes 1, 7 and 7, view 4 gives all three, view 3
    // the single 1, view 9 both 7s and view 2 none.
    for (const auto& [view, count] : {std::pair(4, 3), {3, 1}, {2, 0}, {9, 2}})
        EXPECT_EQ(help.getCrossTowerMarkData(view)["AlliesFightMarkList"].size(), count) << view;
    affairs.helpAlliesLeaveTrap("x");
    agree(20820);
    EXPECT_EQ(help.getCrossTowerMarkData(TowerHelpMod::traps).size(), 0);
    // Another player on the same client must not see these marks, so a login under a new role
    // drops them.
    role = 8;
    loginTo("CrossTowerActivity");
    EXPECT_FALSE(help.getCrossTowerMarkData());
}

TEST_F(TowerAffairModTest, HelpIsWantedAfterARestAndWhileATrapHolds) {
    const char* helped = R"({"AlliesTrapMarkList":[],"AlliesFightMarkList":[{"AffairStatus":1},
        {"AssistInfo":{"7":{"LastAssistTime":"2026-05-01 12:00:00"}}}]})";
    const char* trapped =
        R"({"AlliesFightMarkList":[],"AlliesTrapMarkList":[{"AffairContent":{"TrapTime":"2026-05-01 12:00:00"}}]})";
    // The rest after helping lasts 120 seconds: 12:01:59 is too early, 12:02:00 is not. A trap
    // calls for help for five minutes from TrapTime, with 12:05:00 already outside. The entry with
    // AffairStatus 1 never calls, or the first case would be red.
    for (const auto& [lists, now, isRed] : {std::tuple(helped, "2026-05-01 12:01:59", false),
             {helped, "2026-05-01 12:02:00", true}, {helped, closedHours, false},
             {trapped, "2026-05-01 12:04:59", true}, {trapped, "2026-05-01 12:05:00", false}}) {
        loadMarks(lists);
        setNow(now);
        help.checkAlliesHelpDataRed();
        EXPECT_EQ(bool(crossTowerMod().getTowerRedDotData()["AssistRed"]), isRed) << now;
    }
}

TEST_F(TowerAffairModTest, TheAllianceScoreIsShownWithTheAwardsAndNotSaved) {
    Value shown;
    affairs.attackPvpPlayer("x", 1, 1, [&](const Value& reply) { shown = reply; });
    // A score of 0 adds no entry, so the empty list stays empty. The 30 is put in front of the
    // awards as an entry of its own with SpecType 1.
    agree(20809, R"({"FightAwardList":[],"AtkAlliesScore":0,"KillAwardList":[[3,1,2]],"KillAlliesScore":30})");
    EXPECT_EQ(shown["FightAwardList"].size(), 0);
    EXPECT_TRUE(same(shown["KillAwardList"], R"([{"SpecType":1,"Count":30},[3,1,2]])"));
    // Listens only from here on, so that events of the fight above are not counted.
    Heard heard{"item_save", "update_boss_and_treasure_group_in_map_event"};
    affairs.takeTowerFightAwardInHelpBox(
        "x", [&](const Value& reply) { shown = reply; }, {}, 7);
    agree(20812, R"({"AwardList":[[3,1,2]],"KillAlliesScore":30})");
    EXPECT_EQ(shown["AwardList"][1]["Count"], 30);
    EXPECT_EQ(heard.take(), (Names{"item_save", "item_save", "update_boss_and_treasure_group_in_map_event"}));
}

TEST_F(TowerAffairModTest, ABossKeepsHisWoundsAndATrapItsMark) {
    // "s" and "t" have the same class, and only "t" has a TrapTime. That is what makes
    // checkCrossTowerIsInTrap pick "t", whose id the mark request then has to carry.
    own().merge(Value::parse(R"({"NextAffairDict":{"b":{"AffairContent":{"HP":9}}},
        "CurAffairDict":{"s":{"AffairClass":4,"AffairContent":{}},"t":{"AffairClass":4,"AffairContent":{"TrapTime":"x"}}}})"));
    affairs.attackPveBoss("b", 1);
    agree(20824, R"({"MarkData":{"AffairId":"b","AffairContent":{"HP":4}}})");
    EXPECT_EQ(own()["NextAffairDict"]["b"]["AffairContent"]["HP"], 4);
    affairs.markCrossTowerData(towerMapMod().checkCrossTowerIsInTrap()["AffairId"], 4);
    EXPECT_EQ(agree(20811, R"({"MarkData":{"AffairStatus":0}})")["AffairId"], "t");
    EXPECT_TRUE(own()["TrapMark"]);
    EXPECT_EQ(toasts().size(), 1u);
}

TEST_F(TowerAffairModTest, WhatIsLeftAfterARefreshGoesByItsType) {
    affairs.refreshPvpPlayer("x", 0);
    // The first number of an entry decides where the amount goes: 203 ends up in the role's Golds,
    // 37 among the items of activity 31.
    agree(20810, R"({"RemainItemList":[[37,9,4],[203,0,60]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 60);
    EXPECT_EQ(itemMod().getItemNum(37, 9, 31), 4);
}

TEST_F(TowerAffairModTest, ABattleShowsBothSides) {
    TowerTeamMod& teams = towerTeamMod();
    own().merge(Value::parse(R"({"AtkMinisterList":[2,1,3,4,5],"AssistMinisterList":[5,4,3,2,99],
        "PvpAtkSelfTalentBuff":{"7":1.5},"PvpAtkTeamTalentBuff":{"3":1.25}})"));
    setTable("TcCrossTowerNpc", R"([{"NpcId":41,"NpcInfo":{"Image":2}}])");
    // Monsters are read from affairContent and a rival from AffairContent, two different keys in
    // one reply. NpcRankList [2,1] puts the second monster first, so row 1 shows NPC 41 with 50 of
    // 80 HP and the first TotalDamage, 30.
    const Value fight = Value::parse(R"({"TotalDamage":[30,20],"FightResultList":[1,0],
        "AtkMinisterInfo":[{"MinisterId":"102","FightPower":500}],
        "affairContent":{"NpcRankList":[2,1],"NpcIdList":[40,41],"NpcInfo":[{"MaxHP":1,"HP":1},{"MaxHP":80,"HP":50}]},
        "AffairContent":{"EnemyInfo":{"DefMinisterList":[61],"DefMinisterInfo":[{"MinisterId":9,"MaxHP":7,"HP":2,"SnapshotData":1}]}}})");
    const Value battle = teams.getCrossTowerFightData(fight, TowerTeamMod::npcs);
    EXPECT_TRUE(
        same(battle["EnemyData"]["EnemyMinisterInfo"][1], R"({"MaxHP":80,"HP":50,"Damage":30,"NpcId":41,"Image":2,
        "Name":"Bronze Guardian","DestinyWakeLv":0,"AdornGuard":[],"Costume":[]})"));
    const Value fighters = teams.dealWithFightData(battle["MinisterIdList"], battle["MinisterInfoList"], fight);
    // Fighter 1 is minister 102, who won: 500 power less 30 damage leaves 470. Fighter 2 lost and
    // is left with 0, whatever his power. The third has no result in the lists but still gets a
    // value.
    for (const auto& [at, left] : {std::pair(1, 470), {2, 0}, {3, 970}}) EXPECT_EQ(fighters[at]["getHP"], left) << at;

    EXPECT_TRUE(
        same(teams.getCrossTowerFightData(fight, TowerTeamMod::player)["EnemyData"], R"({"EnemyMinisterIdList":[9],
        "EnemyMinisterInfo":{"9":{"MinisterId":9,"MaxHP":7,"HP":2,"Damage":30,"SnapshotData":1}}})"));
    // With both flags set, the rival's ministers are keyed by DefMinisterList (61) and no longer
    // by their MinisterId (9). The player's side comes from AssistMinisterList, where 5 becomes
    // 105 and 99, which matches no minister, is dropped: five entries, four infos.
    const Value asHelp = teams.getCrossTowerFightData(fight, TowerTeamMod::player, true, true);
    EXPECT_EQ(asHelp["EnemyData"]["EnemyMinisterInfo"][61]["HP"], 2);
    EXPECT_TRUE(asHelp["MinisterIdList"][1] == 105 && asHelp["MinisterInfoList"].size() == 4);

    // Buffs are stored as factors and returned as the part above 1: 1.5 gives 0.5 and 1.25 gives
    // 0.25. sharedBy is the key under which the team buff is stored.
    const auto bonus = teams.getCrossTowerMinisterAddNum(TowerTeamMod::attack, 7);
    EXPECT_TRUE(bonus.own == 0.5 && bonus.shared == 0.25 && bonus.sharedBy == 3);
    EXPECT_EQ(teams.getCrossTowerMinisterAddNum(TowerTeamMod::assist, 7).own, 0);
}
