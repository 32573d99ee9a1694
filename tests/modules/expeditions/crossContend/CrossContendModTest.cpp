/*
 * Plays the contest modules against scripted server replies and reads back what they stored. A
 * test starts with beginStudy or loginWith and moves the clock with setNow. It then either feeds a
 * reply through take, or lets a module send a request and answers it by action number with agree
 * or answer. Results are read through own, fighter, minister and point, or as red dots. The steps
 * of a test share the modules' state, so their order matters: a later reply lands on what the
 * earlier ones left.
 */
#include "ContestFixture.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossContend/ContendBookMod.h"
#include "modules/expeditions/crossContend/ContendMemoMod.h"
#include "modules/expeditions/crossContend/ContendRedMod.h"
#include "modules/expeditions/crossContend/tables.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"
#include "ui/shown.h"

using CrossContendModTest = ContestFixture;

namespace {
// Dots are worked out on demand. Without updateAll the table would still show the state before the
// latest reply or clock change. A dot that has no entry reads as off.
bool isRed(const char* dot) {
    contendRedMod().updateAll();
    return bool(contendRedMod().getCrossContendRedT()[dot]);
}

// A removed point comes back as an empty value, so tests can use the result directly as a
// condition.
Value point(int x, int y) { return contendMapMod().getPoint({x, y}); }
}

// The second reply shows four treatments. A false MasterworkRed is skipped, so the dot stays lit,
// while a zero AcademyBuff is a real value and replaces 2. RoleData is merged, so Patience 50
// survives next to the new Wisdom 5, but AcademySelf is replaced as a whole and keeps nothing but
// AcademyId.
TEST_F(CrossContendModTest, AReplyMergesSomeRecordsReplacesOthersAndSkipsWhatIsFalse) {
    beginStudy();
    take(R"({"MasterworkRed":true,"AcademyBuff":2})");
    take(R"({"MasterworkRed":false,"AcademyBuff":0,"RoleData":{"Wisdom":5},"AcademySelf":{"AcademyId":6}})");
    EXPECT_TRUE(isRed("FamousBook") && crossContendMod().getCrossContendAcademyBuff() == 0);
    EXPECT_TRUE(own()["Wisdom"] == 5 && own()["Patience"] == 50);
    EXPECT_TRUE(same(ownAcademy(), R"({"AcademyId":6})"));
}

TEST_F(CrossContendModTest, TheNextEventAndAnotherPlayerStartEmpty) {
    // Leaves a trace in each store that has to be emptied: role data, a rank dot, a removed map
    // point, the unlock count and a remembered box.
    const auto play = [this] {
        beginStudy();
        take(R"({"RankRed":[true,false]})");
        contendMapMod().removeXYInBackupCoordinate({2, 3});
        contendBookMod().setUnlockTimes(2);
        contendMemoMod().setCrossContendLocalData("guide");
    };
    play();
    // The same ActivityId continues the event and keeps the role data. Id 32 is a new event: it
    // empties the stores, drops PersonRank and puts the removed point (2, 3) back.
    sync({{"ActivityId", 31}, {"PersonRank", 4}});
    EXPECT_TRUE(own()["Wisdom"] && crossContendMod().checkActivityInProgress());
    sync({{"ActivityId", 32}});
    EXPECT_FALSE(own()["Wisdom"] || minister(1) || isRed("RankAward") || contendBookMod().getUnlockTimes());
    EXPECT_TRUE(point(2, 3) && !crossContendMod().getCrossContendActivity()["PersonRank"]);

    play();
    // Logging in again as the same player clears role data and ministers, but the rank dot, the
    // removed point and the remembered box outlast it. They go once the role changes to 8.
    loginWith();
    EXPECT_TRUE(!own()["Wisdom"] && !minister(1) && isRed("RankAward") && !point(2, 3));
    EXPECT_FALSE(contendMemoMod().notHasCrossContendLocalData("guide"));
    role = 8;
    loginWith();
    EXPECT_TRUE(!isRed("RankAward") && point(2, 3) && contendMemoMod().notHasCrossContendLocalData("guide"));
}

// With a countdown of 60 and a refresh at 12:00:00, the map is shut from 11:59:00 up to but not
// including 12:00:00. At 11:58:59 there are 61 seconds left, so the player still gets in.
TEST_F(CrossContendModTest, TheMapIsShutJustBeforeARefreshAndEnteredOnceAtATime) {
    loginWith(R"({"RefreshConfig":{"CrossContendRefreshCountdown":60,"CrossContendAcademyRefreshTime":["12:00:00"]}})");
    const std::pair<const char*, bool> cases[] = {{"2026-05-01 11:58:59", true}, {"2026-05-01 11:59:00", false},
        {"2026-05-01 11:59:30", false}, {"2026-05-01 12:00:00", true}, {"2026-05-01 21:00:00", true}};
    for (const auto& [now, isLetIn] : cases) {
        setNow(now);
        // Entering twice in a row tests the guard: one answer has to leave no request for 18101
        // open, so the second call must not have sent its own.
        contendMapMod().enterMainScene(count);
        contendMapMod().enterMainScene(count);
        // When the map is shut, a toast tells the seconds left. Character 17 of the time is the
        // tens digit of the seconds, so '3' picks the 11:59:30 case and the other shut case
        // expects 60.
        if (isLetIn) answer(18101);
        else EXPECT_TRUE(toasts().back().ends_with(now[17] == '3' ? "in 30 seconds." : "in 60 seconds."));
        EXPECT_FALSE(isAsked(18101)) << now;
    }
    EXPECT_FALSE(calls || contendMapMod().isOnMap());
}

// The reply says AcademyBuff 9, but the alliance's rank 2 matches the RankBuffCfg row whose Rank
// is the text "2", so its Ratio 0.5 wins. MeditationCount 3 also has to reach the season module as
// progress.
TEST_F(CrossContendModTest, TheMainDataOfAParticipantSetsTheBuffOfHisAllianceAndTheDots) {
    const char* mainData = R"({"ActorName":"me","AcademyBuff":9,"RankBuffCfg":[{"Rank":"2","Ratio":0.5}],
        "AllianceRankData":{"AllianceRank":2},"AcademySelf":{"AcademyType":1},"MinisterData":[{"MinisterCfgId":1}],
        "RoleData":{"MeditationCount":3},"FightRoleData":{"MinisterIdList":[1],"Vit":{"Remaining":1}}})";
    // In closed hours the same reply still sets buff, ministers and progress, but the own academy
    // is not kept and the entrance dot stays dark.
    for (const bool isOpen : {true, false}) {
        loginWith();
        if (!isOpen) setNow(closedHours);
        contendMapMod().getCrossContendMainSceneData();
        agree(18101, mainData);
        EXPECT_EQ(bool(ownAcademy()["AcademyType"]), isOpen);
        EXPECT_EQ(bool(contendRedMod().getCrossContendRedT()["Entrance"]), isOpen);
        EXPECT_EQ(crossContendMod().getCrossContendAcademyBuff().number(), 0.5);
        EXPECT_TRUE(minister(1) && same(fighter()["oldMinisterIdList"], "[1]"));
        EXPECT_EQ(seasonMod().getSecondStageStatus(2008, "nowProgressValue"), 3);
    }
    loginWith();
    contendMapMod().getCrossContendMainSceneData();
    // This reply lacks ActorName and the fight data. The role data is taken, yet the minister list
    // is ignored and died is never set.
    agree(18101, R"({"MinisterData":[{"MinisterCfgId":1}],"RoleData":{"Wisdom":1}})");
    EXPECT_TRUE(own()["Wisdom"] && !minister(1) && own()["died"].isNone());
}

// Occupants 7 and 8 both share the player's alliance 1 but get AllianceStatus 1 and 2. Occupant 9
// is not in OccupantDict and gets 3. The bare 7 at the end of AcademyData is no record and must do
// no harm.
TEST_F(CrossContendModTest, AViewMarksThePointsOfItsAcademies) {
    loginWith();
    const char* held = R"({"RoleData":{"AllianceId":1},"OccupantDict":{"7":{"AllianceId":1},"8":{"AllianceId":1}},
        "AcademyData":[{"AcademyType":1,"AcademyId":5,"OccupantId":7,"Wisdom":40},
        {"AcademyType":1,"AcademyId":6,"OccupantId":8},{"AcademyType":3,"AcademyId":1,"OccupantId":9},7]})";
    Heard heard{"update_cross_contend_building_1_5", "update_cross_contend_map_head_1_5",
        "cross_contend_close_learn_map_hide_time_group_1_5"};
    contendMapMod().getCrossContendMapMoveInfoData({0, 0});
    // The request names the academies within view, grouped by type, so a view at (0, 0) asks for
    // ids 5 and 6 of type 1.
    EXPECT_EQ(agree(18102, held)["AcademyInfo"], R"({"1":[5,6]})");
    EXPECT_TRUE(same(point(2, 3), R"({"X":2,"Y":3,"Type":1,"Id":5,"OccupantId":7,"AllianceStatus":1,"Wisdom":40})"));
    EXPECT_EQ(point(5, 5)["AllianceStatus"], 2);
    EXPECT_EQ(crossContendMod().getCrossContendAcademyData(9)["AllianceStatus"], 3);
    EXPECT_EQ(heard.take(), (Names{"update_cross_contend_building_1_5", "update_cross_contend_map_head_1_5"}));

    // At this hour the same reply leaves the point without occupant or status and with Wisdom 1
    // instead of 40. The event that closes the learn map is now sent too, and the events come in a
    // different order.
    setNow("2026-05-02 06:00:00");
    contendMapMod().getCrossContendMapMoveInfoData({0, 0});
    agree(18102, held);
    EXPECT_TRUE(same(point(2, 3), R"({"X":2,"Y":3,"Type":1,"Id":5,"Wisdom":1})"));
    EXPECT_EQ(heard.take(), (Names{"update_cross_contend_map_head_1_5", "update_cross_contend_building_1_5",
                                "cross_contend_close_learn_map_hide_time_group_1_5"}));
}

// Three views are asked for before one is answered. The newest answer comes first and the older
// two after it. They must neither call back nor overwrite the buff, so there is one call and the
// buff stays 3.
TEST_F(CrossContendModTest, ViewsThatAreOvertakenAreAllDropped) {
    loginWith();
    std::vector<Reply> answers;
    // Holds the replies back instead of answering, so that the test can choose their order.
    sdkManager().distributeToGameServer = [&](int action, Value, Reply reply) {
        if (action == 18102) answers.push_back(reply);
    };
    for (int view = 1; view <= 3; view++) {
        contendMapMod().getCrossContendMapMoveInfoData({0, 0}, count);
        passTime(1000);
    }
    // at throws if a view sent no request, so a suppressed request cannot pass unnoticed.
    for (const int view : {3, 1, 2}) answers.at(view - 1)({{"Stat", 0}, {"AcademyBuff", view}});
    EXPECT_TRUE(calls == 1 && crossContendMod().getCrossContendAcademyBuff() == 3);
    // The handler above refers to the local answers by reference. It has to be replaced before the
    // test returns, or a later request would write into a destroyed vector.
    sdkManager().distributeToGameServer = [](int, Value, Reply) {};
}

// Living ministers come first, then the dead by the time they return. Minister 1 died earliest,
// but his 7 deaths lengthen the wait, so he comes after 2 and 3, who died at 11:59:30 with one
// death each.
TEST_F(CrossContendModTest, TheDeadComeLastInTheOrderOfTheirReturn) {
    loginWith();
    take(R"({"AllMinisterData":[{"MinisterCfgId":1,"State":0,"Deaths":7,"RefreshTime":"2026-05-01 11:55:00"},
        {"MinisterCfgId":2,"State":0,"Deaths":1,"RefreshTime":"2026-05-01 11:59:30"},{"MinisterCfgId":4,"State":1,"MaxHP":1},
        {"MinisterCfgId":3,"State":0,"Deaths":1,"RefreshTime":"2026-05-01 11:59:30"},{"MinisterCfgId":5,"State":1}]})");
    // A later list updates known ministers but adds none: 5 gets its MaxHP, while 6 does not
    // appear in the order.
    take(R"({"AllMinisterData":[{"MinisterCfgId":5,"State":1,"MaxHP":2},{"MinisterCfgId":6,"State":1}]})");
    EXPECT_TRUE(same(contendMinisterMod().getCrossContendAcademyMinisterIdListData(), "[5,4,3,2,1]"));
    EXPECT_EQ(minister(1)["ReliveTime"], dataMod().getNowTime() + 300);
}

TEST_F(CrossContendModTest, AQuickRevivalCostsWhatIsLeftOfTheFiveStrongest) {
    loginWith();
    const Value fallen = Value::table();
    // The size is read before each push, so ids run from 1 to 7 and MaxHP from 0 to 6. The five
    // strongest are therefore ids 3 to 7, and the two who fell last are left out.
    for (const char* death : {"11:59:59", "11:59:59", "11:59:30", "11:59:10", "11:00:00", "11:00:00", "11:00:00"})
        fallen.push({{"MinisterCfgId", fallen.size() + 1}, {"State", 0}, {"MaxHP", fallen.size()}, {"Deaths", 1},
            {"RefreshTime", std::string("2026-05-01 ") + death}});
    contendMinisterMod().updateCrossContendMinisterDate(fallen);
    EXPECT_EQ(contendMinisterMod().calQuickRecoverConsume().count, 5);
    EXPECT_EQ(contendMinisterMod().calQuickRecoverConsume().gold, 50 + 17);

    contendMinisterMod().quickGetCrossContendReviveMinisterInfoData(count);
    // A revived minister gets full health, which is 2 for id 3, and leaves the table of those
    // waiting for their return.
    agree(18116, R"({"MinisterList":[{"MinisterCfgId":3}]})");
    EXPECT_TRUE(minister(3)["State"] == 1 && minister(3)["HP"] == 2 && gold() == 100);
    EXPECT_FALSE(contendMinisterMod().getCrossContendDieneedReFreshT()["3"]);
}

// Minister 1 differs in power (45 against 50) and 2 in his guard, while 4 is equal on both sides.
// Of the ministers not yet held, 3 is new, but 5 and 100 are not offered.
TEST_F(CrossContendModTest, ChangedMinistersAreSentUntilTheServerHasThem) {
    loginWith("{}", R"([{"Id":1,"Rank":3,"FightPower":50},{"Id":2,"Rank":3,"FightPower":40,"AdornGuardId":4},
        {"Id":3,"Rank":4,"FightPower":30},{"Id":4,"Rank":3,"FightPower":20},{"Id":5,"Rank":2},{"Id":100,"Rank":9}])");
    take(R"({"RoleData":{"MinisterList":[1]},"AllMinisterData":[{"MinisterCfgId":1,"MinisterCombat":45,"HP":7},
        {"MinisterCfgId":2,"FightPower":40},{"MinisterCfgId":4,"MinisterCombat":20},{"MinisterCfgId":9}]})");
    const auto changes = contendMinisterMod().getCrossContendSyncMinisterChangeList();
    EXPECT_TRUE(same(changes.added, "[3]"));
    // The same changes are sent twice before an answer arrives, so both requests carry ids 1, 2
    // and 3. Applying the answer a second time must change nothing.
    for (int twice = 0; twice < 2; twice++) contendMinisterMod().getCrossContendUpdateMinisterData(changes, {});
    // In closed hours nothing counts as changed, although the differences are still there.
    setNow(closedHours);
    EXPECT_EQ(contendMinisterMod().getCrossContendSyncMinisterChangeList().changed.size(), 0);
    setNow("2026-05-01 12:00:00");
    // Ids come as text or number and have to meet the same record. Otherwise "1" would add a
    // second minister 1 and the total would exceed 5.
    const char* updates = R"({"UpdateMinisterList":[{"MinisterCfgId":"1","MinisterCombat":50,"HP":50,"MaxHP":50},
        {"MinisterCfgId":2,"MinisterCombat":40,"HP":40,"SnapshotData":{"AdornGuard":{"4":{}}}},
        {"MinisterCfgId":"3","MinisterCombat":30,"State":1}]})";
    for (int twice = 0; twice < 2; twice++) EXPECT_EQ(agree(18160, updates)["MinisterIdList"], "[1,2,3]");
    EXPECT_EQ(contendMinisterMod().getCrossContendSyncMinisterChangeList().changed.size(), 0);
    EXPECT_EQ(contendMinisterMod().getCrossContendMinisterDate().size(), 5);
    // The update raises MaxHP to 50 but keeps the health 7 that minister 1 already had. Minister 2
    // had none and takes the 40.
    EXPECT_TRUE(minister(1)["HP"] == 7 && minister(1)["MaxHP"] == 50 && minister(2)["HP"] == 40);
}

// A row gives a reply, a dot, whether it lights, and whether the entrance lights with it. A
// claimed free award turns ActiveRed off, but a SpecialAwardLock of 4 or 5 lights it again. Among
// these rows it is StageAward that reaches the entrance.
TEST_F(CrossContendModTest, EachDotHasItsRuleAndOnlySomeLightTheEntrance) {
    const std::tuple<const char*, const char*, bool, bool> cases[] = {
        {R"({"RoleData":{"Wisdom":100}})", "ActiveRed", true, false},
        {R"({"RoleData":{"Wisdom":100,"ActiveFreeAwardStat":[1]}})", "ActiveRed", false, false},
        {R"({"RoleData":{"Wisdom":100,"ActiveFreeAwardStat":[1],"SpecialAwardLock":4}})", "ActiveRed", true, false},
        {R"({"RoleData":{"SpecialAwardLock":5}})", "ActiveRed", true, false},
        {R"({"RoleData":{"StudyTime":10}})", "StageAward", true, true},
        {R"({"RoleData":{"StudyTime":10,"StudyProcessAwardStat":[1]}})", "StageAward", false, false},
        {R"({"ContendFightRole":{"FightTimes":3}})", "StageAward", true, true},
        {R"({"RankRed":[false,true]})", "RankAward", true, false}};
    for (const auto& [reply, dot, isOn, lightsEntrance] : cases) {
        loginWith();
        // The limits are met exactly by the rows (100, 10 and 3), which shows that reaching a
        // limit is enough.
        take(R"({"ActiveCfg":[{"StageId":1,"ActivityScore":100}],"StudyProcessCfg":[{"ProcessValue":10}],
            "FightProcessCfg":[{"ProcessValue":3}]})");
        take(reply);
        EXPECT_EQ(isRed(dot), isOn) << reply;
        EXPECT_EQ(isRed("Entrance"), lightsEntrance) << reply;
    }
    EXPECT_FALSE(contendRedMod().getSetDialogRedStatus());
    loginWith(R"({"ShowRed":true})");
    EXPECT_TRUE(contendRedMod().getSetDialogRedStatus());
}

// Both ends of a range count, so personal rank 10 is inside [1,10], while alliance rank 4 is
// outside [1,3]. Status 0 means not due, 1 due and 2 claimed.
TEST_F(CrossContendModTest, ARankAwardIsDueInTheAwardStageWithinItsRanges) {
    loginWith(R"({"PersonalRangeList":[[1,10]],"AllianceRangeList":[[1,3]]})");
    take(R"({"RankBuffCfg":[{"Rank":4,"Ratio":2}],"RankRed":[true,true]})");
    contendAwardMod().getCrossContendRankList(1, {});
    EXPECT_TRUE(same(agree(18150, R"({"PersonalRankInfo":{"PersonalRank":10}})"),
        R"({"ActivityId":31,"RankType":1,"Start":0,"End":99,"IsSystem":1})"));
    contendAwardMod().getCrossContendRankList(2, {});
    agree(18150, R"({"AllianceRankInfo":{"AllianceRank":4},"AcademyBuff":9})");
    // Rank 4 has its own row with Ratio 2, which beats the AcademyBuff 9 of the reply.
    EXPECT_EQ(crossContendMod().getCrossContendAcademyBuff(), 2);
    const auto status = [](int ranking) {
        return ContendAwardMod::getCrossContendRankAwardData(ranking)["AchieveStatus"];
    };
    EXPECT_EQ(status(1), 0);
    setNow(awardStage);
    // Ranking 2 stays at 0 in the award stage although RankRed is set for it: the rank decides,
    // not the dot.
    EXPECT_TRUE(status(1) == 1 && status(2) == 0);
    contendAwardMod().getCrossContendRankAward(1, {});
    agree(18151, R"({"AwardList":[[200,0,5]]})");
    // The claim clears the first of the two rank dots and leaves the other lit.
    EXPECT_TRUE(status(1) == 2 && silver() == 5 && same(crossContendMod().rankReds(), "[false,true]"));
}

// The main data is fetched first because a claim is compared with the day it was fetched on.
TEST_F(CrossContendModTest, AStepIsClaimedOnlyOnTheDayOfTheMainData) {
    loginWith();
    contendMapMod().getCrossContendMainSceneData();
    agree(18101, R"({"ActorName":"me"})");
    const auto claim = [] { contendAwardMod().receiveStageAward(ContendAwardMod::battles, 1, {}); };
    claim();
    // Without an AwardList the claim counts as failed, and even the Vit and SpeedTimes that come
    // with it are ignored.
    agree(18153, R"({"ProcessAwardStat":[1],"Vit":3,"SpeedTimes":2})");
    EXPECT_FALSE(fighter()["Vit"] || own()["Acceleration"]);
    claim();
    agree(18153, R"({"AwardList":[[200,0,5]],"Vit":3,"SpeedTimes":2})");
    EXPECT_TRUE(fighter()["Vit"]["Remaining"] == 3 && own()["Acceleration"] == 2 && silver() == 5);
    EXPECT_TRUE(same(fighter()["FightProcessAwardStat"], "[1]"));

    claim();
    // AwardStatus 0 refuses the award even though one is listed, so the silver stays at 5. The
    // main data is then asked for again.
    agree(18153, R"({"AwardStatus":0,"AwardList":[[200,0,5]]})");
    answer(18101);
    EXPECT_EQ(silver(), 5);
    // On a new day or in the award stage the claim is not sent. The player is told why and the
    // main data is fetched instead.
    for (const auto& [now, told] :
        {std::pair("2026-05-02 00:00:00", "A new day"), std::pair(awardStage, "The contest")}) {
        setNow(now);
        claim();
        answer(18101);
        EXPECT_TRUE(!isAsked(18153) && toasts().back().starts_with(told)) << now;
    }
    // By this date neither request goes out, and a notice appears once some time has passed.
    setNow("2026-05-06 00:00:00");
    claim();
    EXPECT_FALSE(isAsked(18101) || isAsked(18153));
    passTime(500);
    EXPECT_EQ(timesShown("Notice"), 1);
}

// A level waiting to be claimed (state 1) comes first, then the next level to reach (state 0), and
// at the top the highest one claimed (state 2).
TEST_F(CrossContendModTest, TheStudyLevelOnShowIsTheFirstToClaimOrTheNextToReach) {
    loginWith();
    setTable("TcCrossContendStudyLv",
        R"([{"StudyLv":1,"DeferMinLv":0},{"StudyLv":2,"DeferMinLv":3},{"StudyLv":10,"DeferMinLv":6}])");
    const std::tuple<const char*, int, int> cases[] = {{"{}", 2, 0},
        {R"({"StudyLvAwardStat":{"10":1,"3":2,"9":1}})", 9, 1},
        {R"({"StudyLvAwardStat":{"3":2,"2":2},"StudyLv":5})", 6, 0}, {R"({"StudyLv":10})", 3, 2}};
    // The changes pile up on the same role, and a new StudyLvAwardStat replaces the old one. In
    // the second row 9 is chosen before 10, so the keys are compared as numbers and not as text.
    for (const auto& [changes, level, state] : cases) {
        own().merge(Value::parse(changes));
        EXPECT_EQ(ContendAwardMod::getStudyAwardStatus().level, level) << changes;
        EXPECT_EQ(ContendAwardMod::getStudyAwardStatus().state, state) << changes;
    }
    // Level 5 passes the DeferMinLv 3 of row 2 but not the 6 of row 10, hence 2.
    EXPECT_EQ(crossContend::getCanAttackCrossContendStudyLv(5), 2);
}

// The repair reply spells its fields differently from the opening reply. Both have to end up under
// the same keys, or the book would hold two levels side by side.
TEST_F(CrossContendModTest, TheBookKeepsOneSpellingWhateverTheReply) {
    loginWith();
    contendBookMod().enterFamousBookDialog({});
    agree(18140,
        R"({"MasterWorkLv":4,"UnlockTimes":2,"MasterworkRed":true,"Rank":1,"FragmentExp":8,"AwardStatusList":[1]})");
    // The count read back is one more than the 2 in the reply.
    EXPECT_EQ(contendBookMod().getUnlockTimes(), 3);
    contendBookMod().repairedFamousBook({});
    agree(18141, R"({"MasterworkLv":1,"Score":5,"MasterworkUnlockTimes":3,"FragmentExp":8})");
    contendBookMod().receiveFamousBookAward(1, {});
    agree(18144, R"({"AwardList":[[200,0,5]]})");
    // FragmentExp is 0 although both replies said 8, and the Rank of the first reply is gone.
    EXPECT_TRUE(same(picked(contendBookMod().getFamousBookData(),
                         {"MasterWorkLv", "MasterworkScore", "UnlockTimes", "FragmentExp", "Rank", "AwardStatusList"}),
        R"({"MasterWorkLv":1,"MasterworkScore":5,"UnlockTimes":3,"FragmentExp":0,"AwardStatusList":[1]})"));
    EXPECT_TRUE(isRed("FamousBook") && silver() == 5);
    contendBookMod().repairedFamousBook({});
    // A false here does turn the dot off, unlike the false passed to take in the first test.
    agree(18141, R"({"MasterworkRed":false})");
    EXPECT_FALSE(isRed("FamousBook"));
}
