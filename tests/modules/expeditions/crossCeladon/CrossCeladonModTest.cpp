/*
 * Checks the Celadon modules by playing the server's part: a test sends a request through a
 * module, answers it by its action number, then looks at the player's record, the waiting pop-ups
 * and the events the views heard. The fixture logs in, and openBuilding takes the player on into
 * the building for the tests that need it. State lives in the shared modules, so a loop over
 * several cases either resets it or builds on what the case before left. agree returns the request
 * it answered, which is how sent parameters are checked.
 */
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "DailyEventFixture.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/alliances.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "ui/GameUi.h"

using namespace CROSS_CELADON_ACTIVITY;
using namespace FORCE_POP_EVENT;
using namespace crossCeladon;

namespace {
class CrossCeladonModTest : public DailyEventFixture {
protected:
    CrossCeladonModTest() { loginTo("CrossCeladonActivity"); }

    // Plays both exchanges of an entry in order: 20501 stores a role at level 2, unlock level 2
    // and stage 1, then 20502 brings the building's data. Each request must be out before it is
    // answered. A second call in the same test lays its reply over what the first one left.
    void openBuilding(const Value& reply = {{"Stat", 0}}) {
        visit.getCeladonMainData();
        agree(20501, R"({"CeladonRole":{"Lv":2,"UnlockLv":2,"Stage":1}})");
        visit.enterCeladonSecondDialog();
        answer(20502, reply);
    }

    // These are bound before the constructor's body logs in, so a login has to keep the same
    // module objects; replacing them would leave both references dangling.
    CrossCeladonMod& celadon = crossCeladonMod();
    CeladonVisitMod& visit = celadonVisitMod();
};
}

TEST_F(CrossCeladonModTest, TheServerSettlesForAMinute) {
    // The minute is half open: midnight counts and 00:01:00 no longer does. Only the first entry
    // spells out std::pair, because the braced ones take their type from it.
    for (const auto& [now, settles] : {std::pair("2026-05-03 23:59:59", false), {"2026-05-04 00:00:00", true},
             {"2026-05-04 00:00:59", true}, {"2026-05-04 00:01:00", false}}) {
        setNow(now);
        EXPECT_EQ(celadon.checkIsSettlementing(), settles) << now;
    }
}

TEST_F(CrossCeladonModTest, ARiseQueuesItsBoxes) {
    struct Case {
        const char *stored, *reply;
        bool levelUp, stageUp;
    };
    const char* second = R"({"Lv":2,"UnlockLv":2,"Stage":1})";
    // From a stored unlock level of 2, reaching 3 queues nothing and reaching 4 queues the level
    // box. Reaching 5 together with stage 2 queues the stage box alone, while stage 2 without a
    // higher unlock level queues neither. An empty record has no old values to rise from, so
    // nothing is queued there either.
    for (const auto& [stored, reply, levelUp, stageUp] : {Case{second, R"({"UnlockLv":3})", false, false},
             Case{second, R"({"UnlockLv":4})", true, false}, Case{second, R"({"UnlockLv":5,"Stage":2})", false, true},
             Case{second, R"({"UnlockLv":2,"Stage":2})", false, false},
             Case{"{}", R"({"UnlockLv":4,"Stage":2})", false, false}}) {
        // The same player runs through every case. Without these two resets a box queued earlier
        // would still be waiting, and the last case, which stores an empty record, could compare
        // with older levels.
        visit.clearForcePopEventList();
        celadon.role().clear();
        celadon.updateCrossCeladonRoleDate(Value::parse(stored));
        celadon.updateCeladonPartialRoleDate(Value::parse(reply));
        EXPECT_EQ(visit.isWaiting(LEVEL_UP), levelUp) << stored << reply;
        EXPECT_EQ(visit.isWaiting(STAGE_UP), stageUp) << stored << reply;
    }
    // Between 3 and 5 nothing is added and one decoration goes, listed under the text key "2".
    const Decorations change = getNewDecorateAddAndDeleteDict(3, 5);
    EXPECT_TRUE(change.added.size() == 0 && change.removed.size() == 1 && change.removed["2"]);
}

TEST_F(CrossCeladonModTest, TheViewsHearOfChangesWhenNothingElseIsToBeShown) {
    // The guide is marked as seen first, because a guide still waiting would itself be something
    // to show and would hold the views' events back.
    visit.noteGuideSeen();
    openBuilding();
    Heard heard{"update_celadon_info", "update_celadon_lv_info", "update_celadon_score_info",
        "update_wufu_unlock_progress", "update_celadon_alliesScore_info", "update_celadon_decorate"};
    // As long as this handle is kept, the queue counts as showing a box, so the events raised
    // below are stored instead of sent.
    PopupQueue::Shown box = visit.holdPopups();
    celadon.updateCeladonPartialRoleDate(Value::parse(
        R"({"Lv":1,"Rank":4,"AddScore":5,"AddAlliesScore":0,"JoinStatus":1,"TotalAwardList":[[37,2,3]],"FightAwardList":[[37,2,3]]})"));
    visit.initForcePopEventList(UNLOCK_BUILD, {{"OldUnlockLv", 1}, {"UnlockLv", 2}});
    EXPECT_EQ(heard.take(), Names{});
    // Letting go of the box releases the stored events, each of them once. The allies score event
    // is missing because AddAlliesScore was 0, and the decoration event comes from the
    // UNLOCK_BUILD entry.
    box = {};
    EXPECT_EQ(heard.take(), (Names{"update_celadon_decorate", "update_celadon_info", "update_celadon_lv_info",
                                "update_celadon_score_info", "update_wufu_unlock_progress"}));
    // Another refresh stays silent, which shows that sent events are dropped from the store.
    visit.refreshForcePopEvent();
    EXPECT_EQ(heard.take(), Names{});
    EXPECT_FALSE(celadon.role()["JoinStatus"]);
    // Both award lists name the same three pieces, yet the bag holds 3 and not 6, so just one of
    // the lists may be added to it.
    EXPECT_EQ(itemMod().getItemNum(37, 2, 31), 3);
}

TEST_F(CrossCeladonModTest, TheBuildingsDataQueueWhatThePlayerMustSee) {
    // The first visit falls into the closed hours, when none of the pop-ups may be queued,
    // although the reply carries a higher unlock level and a running battle.
    setNow(closedHours);
    openBuilding(Value::parse(R"({"Stat":0,"UnlockLv":6,"VitReceive":[],"BattleGoingList":[5],"BattleCount":2})"));
    // The loop walks the enumerators as consecutive numbers, so a kind placed outside GUIDE to
    // UNLOCK_BUILD would not be checked.
    for (int kind = GUIDE; kind <= UNLOCK_BUILD; kind++) EXPECT_FALSE(visit.isWaiting(kind)) << kind;
    setNow("2026-05-02 12:00:00");
    openBuilding({{"Stat", 0}, {"MinisterData", recordOf(10)}, {"VitReceive", Value::list({1})},
        {"BattleGoingList", Value::table()}});
    EXPECT_TRUE(visit.isWaiting(GUIDE) && visit.isWaiting(FIGHT_CHANGE_TIPS) && visit.isWaiting(VIT_IS_GIVEN));
    // The empty battle list of the second reply does not replace the 5 from the first, and
    // BattleCount survives because the second reply does not mention it.
    EXPECT_TRUE(same(visit.getBattleGoingState(), R"({"data":{"BattleGoingList":[5]}})"));
    EXPECT_EQ(celadon.getCrossCeladonData()["BattleCount"], 2);
}

TEST_F(CrossCeladonModTest, ASpinShowsItsEffectUnlessThePlayerHasLeft) {
    openBuilding();
    Heard heard{
        "update_celadon_map_view", "update_celadon_build_effect", "update_celadon_pending_event", "update_celadon_vit"};
    // Sends one request for the given number of spins, answers it and returns the events heard
    // since the last call, so the expectations below also fix their order.
    const auto spin = [&](int spins, const char* reply) {
        celadonBuildMod().buildCeladon(spins);
        EXPECT_EQ(agree(20505, reply)["Num"], spins);
        return heard.take();
    };
    const char* found = R"({"AffairList":[{"AffairId":"a","AffairClass":9}],"AffairDict":{"a":{}},"Score":30})";
    // A single spin shows its effect before the pending event, ten spins the other way round. An
    // empty AffairList drops both, while the map and the vitality are still refreshed.
    EXPECT_EQ(spin(1, found), (Names{"update_celadon_map_view", "update_celadon_build_effect",
                                  "update_celadon_pending_event", "update_celadon_vit"}));
    EXPECT_EQ(spin(10, found), (Names{"update_celadon_map_view", "update_celadon_pending_event",
                                   "update_celadon_build_effect", "update_celadon_vit"}));
    EXPECT_EQ(spin(1, R"({"AffairList":[]})"), (Names{"update_celadon_map_view", "update_celadon_vit"}));
    // Once the visit has ended, the map, effect and pending events stay away, but the reply still
    // counts: the vitality event is sent and the score becomes 40.
    visit.end();
    EXPECT_EQ(spin(1, R"({"AffairList":[{"AffairClass":1}],"Score":40})"), Names{"update_celadon_vit"});
    EXPECT_EQ(celadon.role()["Score"], 40);
}

TEST_F(CrossCeladonModTest, ARepairShowsItsScoreAtOnce) {
    openBuilding();
    Heard heard{"update_celadon_score_info", "update_celadon_fix"};
    // A repair that adds no score is silent, one that adds 8 raises the score event, and a refusal
    // with Stat 5 raises the fix event instead.
    for (const auto& [reply, events] : {std::pair(R"({"Stat":0,"DestroyLv":1,"AddScore":0})", Names{}),
             {R"({"Stat":0,"DestroyLv":0,"AddScore":8})", {"update_celadon_score_info"}},
             {R"({"Stat":5,"DestroyLv":3})", {"update_celadon_fix"}}}) {
        celadonBuildMod().fixDamagedCeladon(1);
        answer(20533, Value::parse(reply));
        EXPECT_EQ(heard.take(), events) << reply;
    }
    // Three answers leave a single award effect, the one for the 8 points, which stand second in
    // its item list.
    ASSERT_EQ(gameUi().shownAwardEffects().size(), 1u);
    EXPECT_EQ(gameUi().shownAwardEffects()[0].itemList[1]["Count"], 8);
    // The level is still the 0 of the last accepted repair; the 3 in the refused reply must not be
    // stored.
    EXPECT_EQ(celadon.role()["DestroyLv"], 0);
}

TEST_F(CrossCeladonModTest, TheMainButtonIsRedOnlyWhileSomethingCanBeDone) {
    celadon.updateCrossCeladonRoleDate(Value::parse(R"({"AffairDict":{"a":{}}})"));
    struct Case {
        const char* now;
        Value assist;
        bool isRed;
    };
    // The affair stored above stays in place for all four rows: it makes the button red at noon,
    // but not in the closed hours or the award stage. In the award stage AssistRed decides, and
    // there the number 0 counts as set while false does not.
    for (const auto& [now, assist, isRed] : {Case{"2026-05-01 12:00:00", false, true}, Case{closedHours, 0, false},
             Case{awardStage, false, false}, Case{awardStage, 0, true}}) {
        setNow(now);
        celadon.updateCeladonRedDotData({{"AssistRed", assist}});
        celadon.initPartialRed({});
        celadon.setCrossCeladonMainBtnRed();
        EXPECT_EQ(celadon.getCeladonRedDotData()["MainBtn"], Value(isRed)) << now;
    }
}

TEST_F(CrossCeladonModTest, TablesAreReadForTheEventsTemplate) {
    // The event uses template 2, so chest 4, which has a row under template 1 alone, counts as
    // unknown.
    setServerTable("TbCrossCeladonAssistChestCfg", R"([{"TemplateId":1,"ChestId":4},{"TemplateId":2,"ChestId":5}])");
    setServerTable("TbCrossCeladonTreasureCfg", R"([{"TemplateId":2,"TreasureType":1,"AwardList":[]},
        {"TemplateId":2,"TreasureType":1,"AwardList":[[[3,1,1]],[[3,1,1],[3,1,2]]]}])");
    EXPECT_EQ(getCrossCeladonAssistChestCfg(5)["ChestId"], 5);
    EXPECT_EQ(getCrossCeladonAssistChestCfg(4).length(), 2) << "an unknown chest gives the whole table";
    EXPECT_FALSE(getTbCrossCeladonLockedChestCfg(4));
    // The row without awards adds nothing, and [3,1,1], which stands in both groups of the other
    // row, appears once in the result.
    EXPECT_TRUE(same(getTbCrossCeladonTreasureCfg(1), "[[3,1,1],[3,1,2]]"));
    EXPECT_EQ(getUnlockWufuNum(5000), 2);
}

TEST_F(CrossCeladonModTest, AlliancesAreNamedByZoneAndCountry) {
    // GetType picks the form: 1 puts the country behind the bracket, 2 inside it, and 0 leaves it
    // out.
    for (const auto& [type, name] : {std::pair(1, "[Zone 3]Chu"), {2, "[Zone 3 Chu]"}, {0, "[Zone 3]"}})
        EXPECT_EQ(getAlliesName({{"CountryId", 2}, {"AlliesNo", 3}, {"GetType", type}}), name);
    // Without a CountryId in the login data the country is 0, but the alliance number is still
    // given.
    login({{"CrossAlliesData", {{"AlliesId", 8}}}});
    EXPECT_TRUE(getAlliesCountryIdAndAlliesId().countryId == 0 && getAlliesCountryIdAndAlliesId().alliesId == 8);
    login({{"CrossAlliesData", {{"AlliesId", 8}, {"CountryId", 2}}}});
    EXPECT_EQ(getAlliesCountryIdAndAlliesId().countryId, 2);
    alliesMod().setCountry({});
    EXPECT_EQ(getAlliesCountryIdAndAlliesId().countryId, 0) << "the player has left it since";
}

TEST_F(CrossCeladonModTest, ABattleShowsBothSides) {
    CeladonTeamMod& teams = celadonTeamMod();
    celadon.updateCrossCeladonRoleDate(Value::parse(R"({"PvpAtkMinisterList":[3],"PveAssistMinisterList":[10,2]})"));
    setTable("TcCrossCeladonFakePlayer", R"([{"PlayerId":4,"MinisterList":[61]}])");
    const Value fight = Value::parse(R"({"AtkMinisterInfo":[{"MinisterId":"102","FightPower":500}],
        "MarkData":{"AffairContent":{"NpcId":3,"NpcList":[6,7],"NpcInfo":{"1":{"MaxHP":80,"HP":50},"7":{"MaxHP":9,"HP":4}}}},
        "DefMinisterInfo":[{"MinisterId":9,"MaxHP":7,"HP":2}]})");
    // The assist list's 10 and 2 are found here as 110 and 102. The fight sends power for 102
    // alone, with its id as text; the 900 of 110 has to come from the player's own minister
    // record.
    const Value help = teams.getCrossCeladonFightData(fight, TEAM_ENUM::ASSIST, Value::list({11}));
    EXPECT_TRUE(
        help["MinisterInfoList"][110]["FightPower"] == 900 && help["MinisterInfoList"][102]["FightPower"] == 500);
    // The damage list comes first: entry 1 takes the 11 passed in, not the 80 - 50 = 30 that its
    // health would give. Its ShowId 6 is the first number in NpcList.
    EXPECT_TRUE(same(help["EnemyData"]["EnemyMinisterInfo"][1], R"({"MaxHP":80,"HP":50,"Damage":11,"NpcId":3,"ShowId":6,
        "Name":"Bandit Scout","DestinyWakeLv":0,"AdornGuard":[],"Costume":[]})"));
    // NpcInfo may be keyed by position or by NPC number. The second enemy is found under "7", and
    // as the damage list has no second entry, its damage is 9 - 4 = 5.
    EXPECT_EQ(help["EnemyData"]["EnemyMinisterInfo"][2]["Damage"], 5) << "it is listed under its own number";
    // Against a player the enemies come from DefMinisterInfo under their minister id, with 7 - 2 =
    // 5 damage. A fourth argument of 4 takes the line-up from the fake player's row instead.
    EXPECT_EQ(teams.getCrossCeladonFightData(fight, TEAM_ENUM::PVP)["EnemyData"]["EnemyMinisterInfo"][9]["Damage"], 5);
    EXPECT_TRUE(
        same(teams.getCrossCeladonFightData(fight, TEAM_ENUM::PVP, {}, 4)["EnemyData"]["EnemyMinisterIdList"], "[61]"));
}
