/*
 * Plays through an alliance mystery: entering it, opening a level, sending ministers to attack,
 * and claiming the box. Entering loads the records by level, and the later replies update them;
 * progress, possible fights and the badge are worked out from what is held. A listener in the
 * fixture keeps the last record announced, so a test can tell a stored change from an announced
 * one. Which ministers may still fight is tracked along the way and decides who is offered next.
 */
#include "modules/social/alliance/AllianceMysteryMod.h"

#include "ClientTest.h"
#include "enum/ALLIANCE.h"
#include "modules/ministers/minister/pickerOrder.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/hasFields.h"
#include "ui/Finger.h"
#include "ui/GameUi.h"

namespace {
class AllianceMysteryModTest : public ClientTest {
protected:
    // The full hit points of level 1 come to 2 × 250000 + 500000 = 1000000, which makes the shares
    // in the progress test easy to follow. The ministers' powers fall from 30 to 10 as their ids
    // rise, so the two sort orders pick different ones.
    AllianceMysteryModTest() {
        setTable("TcAllianceMystery",
            R"([{"MysteryLv":1,"MonsterHp":250000,"MonsterNum":2,"BossHp":500000,"PreviewExp":7}])");
        setTable("TcAllianceAuthLv", R"([{"AuthLv":3,"OpenDungeon":1}])");
        login(Value::parse(R"({"TbAlliance":{"Id":"a1","Money":900,"Exp":1,"MysteryRed":0},
            "TbAllianceMember":{"AuthLv":3,"TotalDonate":5,"CanUseDonate":5},"TbItem":[{"ItemType":3,"ItemId":9,"Count":1}],
            "TbMinister":[{"Id":1,"FightPower":30},{"Id":2,"FightPower":20},{"Id":3,"FightPower":10}]})"));
        eventManager().addEventListener("alliance_mystery_status_change", onChange);
    }
    // By default point 1 is already down and points 2 and 3 still stand. Calling this again
    // replaces the record, which several tests use to start afresh.
    void enter(const char* reply = R"({"MysteryDict":{"1":{"MysteryStatus":2,"MonsterHp":{"1":0,"2":5,"3":9}}}})") {
        mystery().intoAllianceMystery({});
        agree(13831, reply);
    }
    static AllianceMysteryMod& mystery() { return allianceMysteryMod(); }

    Value announced;
    // The listener writes through this, so it has to belong to the fixture and not to the
    // constructor's scope.
    Listener onChange{[this](Value event) { announced = event["mysteryData"]; }};
};
}

TEST_F(AllianceMysteryModTest, ProgressIsTheShareOfHpLeft) {
    struct Case {
        int left;
        const char* text;
        double fraction;
    };
    // The share is rounded to five decimals: 123456 of 1000000 gives 0.12346 and the text 12.346%.
    // At zero the text says 0% but the fraction stays at 0.0001. More hit points than the table
    // allows, as with 3000000, are capped at 100%.
    for (const Case& c : {Case{123456, "12.346%", 0.12346}, Case{500000, "50%", 0.5}, Case{50, "0.001%", 0.00001},
             Case{0, "0%", 0.0001}, Case{3000000, "100%", 1}}) {
        enter();
        // The returned record is the one the module holds, so setting a field here changes what
        // the next call computes.
        mystery().getTbAllianceMystery()[1].set("MonsterHp", {{"1", c.left / 2}, {"3", c.left / 2}});
        EXPECT_EQ(mystery().getMysteryProgressPercent(1)->text, c.text);
        EXPECT_DOUBLE_EQ(mystery().getMysteryProgressPercent(1)->fraction, c.fraction);
    }
    // No record was loaded for level 2, so there is no progress to give, not even an empty one.
    EXPECT_FALSE(mystery().getMysteryProgressPercent(2));
}

TEST_F(AllianceMysteryModTest, ASummaryIsCompletedOnceAndTellsNoProgressUntilThen) {
    Value given;
    mystery().getMysteryData(1, [](Value) { ADD_FAILURE() << "nothing is known yet"; });
    // This record has a status but no hit points. Until they are known, no progress can be told
    // and no point can be fought.
    enter(R"({"MysteryDict":{"1":{"MysteryStatus":2}}})");
    EXPECT_FALSE(mystery().getMysteryProgressPercent(1));
    EXPECT_FALSE(mystery().canFightBoss(1, 3));
    mystery().getMysteryData(1, [&](Value record) { given = record; });
    // Asking for the data fetches the missing hit points. Point 2 comes back with -4 and counts as
    // down just as 0 would, while point 3 with 9 can be fought.
    agree(13832, R"({"Mystery":{"MysteryStatus":2,"MonsterHp":{"1":0,"2":-4,"3":9}}})");
    EXPECT_EQ(given["MonsterHp"][3], 9);
    EXPECT_TRUE(mystery().canFightBoss(1, 3));
    EXPECT_FALSE(mystery().canFightBoss(1, 2));
    // The record is complete now, so it is served from memory and no second request goes out.
    mystery().getMysteryData(1, {});
    EXPECT_FALSE(isAsked(13832));
}

TEST_F(AllianceMysteryModTest, AnOpeningAnnouncesLaterWhatIsHeldByThen) {
    enter(R"({"MysteryDict":{}})");
    mystery().openAllianceMystery(1, 2, [] { EXPECT_EQ(allianceMod().getMysteryRed(), 0); });
    EXPECT_TRUE(hasFields(agree(13833, R"({"AllianceMoney":400,"Mystery":{"MysteryStatus":2,"MonsterHp":{"1":9}}})"),
        R"({"MysteryLv":1,"WayType":2})"));
    EXPECT_EQ(allianceMod().getAlliance()["Money"], 400);
    EXPECT_FALSE(redDotMod().getDotFlag("alliance_mystery"));
    // Entering again while the announcement is still pending replaces the record: point 1 had 9
    // hit points in the opening's reply and has 0 now.
    enter();
    // The announcement falls between 2600 and 2700 milliseconds after the opening. It carries the
    // record held at that moment, hence 0 and not 9.
    passTime(2600);
    EXPECT_FALSE(announced);
    passTime(100);
    EXPECT_EQ(announced["MonsterHp"][1], 0);
}

TEST_F(AllianceMysteryModTest, AMinisterAttacksTwiceWithOneItemBetween) {
    enter();
    Value result;
    mystery().attackAllianceMystery(1, 2, 3, [&](Value reply) { result = reply; });
    // The reply brings new totals: Exp goes from 1 to 8 and CanUseDonate from 5 to 6, while
    // TotalDonate, which is not in it, stays at 5. The module puts addExp on the result itself
    // before it calls back.
    EXPECT_TRUE(hasFields(agree(13834, R"({"AllianceExp":8,"CanUseDonate":6,"Mystery":{"MysteryStatus":2}})"),
        R"({"MysteryLv":1,"PointId":2,"MinisterId":3})"));
    EXPECT_EQ(result["addExp"], 7);
    EXPECT_EQ(allianceMod().getAlliance()["Exp"], 8);
    EXPECT_TRUE(same(allianceMod().getAllianceMember(), R"({"AuthLv":3,"TotalDonate":5,"CanUseDonate":6})"));
    EXPECT_TRUE(!mystery().canDispatch(3) && mystery().canRecover(3));

    // Recovery spends an item, so it asks first; no request is sent until OK is tapped.
    mystery().recoverMinister(3, {});
    EXPECT_FALSE(isAsked(13835));
    passTime(400);
    tapText("OK");
    agree(13835, R"({"LeftItem":0})");
    EXPECT_TRUE(mystery().canDispatch(3));
    EXPECT_EQ(itemMod().getItemNum(3, 9), 0);

    // This is the second attack after a recovery. The minister can now neither be sent nor be
    // recovered again.
    mystery().attackAllianceMystery(1, 2, 3, {});
    agree(13834);
    EXPECT_FALSE(mystery().canDispatch(3) || mystery().canRecover(3));
    mystery().recoverMinister(3, {});
    passTime(400);
    tapText("OK");
    EXPECT_FALSE(isAsked(13835)) << "the item is lacking";
}

TEST_F(AllianceMysteryModTest, ATargetThatIsDownAlreadyCostsNoAttack) {
    enter();
    int gone = 0;
    // Both replies refuse with Stat 100, and the Mystery block tells them apart. With it, the new
    // record is announced and the second callback runs; without it, Info is shown and nothing else
    // happens. Neither may use up the minister's attack.
    for (const char* reply : {R"({"Stat":100,"Mystery":{"MysteryStatus":3}})", R"({"Stat":100,"Info":"Later."})"}) {
        mystery().attackAllianceMystery(
            1, 2, 3, [](Value) { ADD_FAILURE(); }, [&] { gone++; });
        answer(13834, Value::parse(reply));
    }
    EXPECT_EQ(gone, 1);
    EXPECT_EQ(announced["MysteryStatus"], 3);
    EXPECT_TRUE(mystery().canDispatch(3));
    EXPECT_EQ(toasts(), (std::vector<std::string>{"The enemy has already been defeated.", "Later."}));
}

TEST_F(AllianceMysteryModTest, TheNextMinisterIsTheChosenOneOrFollowsThePickersOrder) {
    enter(R"({"NoChanceMinister":[3]})");
    // Minister 3 would come first as the weakest but has no chance left, so 2 follows. With the
    // order saved as 1 the strongest leads, which is minister 1.
    EXPECT_EQ(mystery().getCurMysteryFightMinister()["Id"], 2);
    savePickerOrder(1);
    EXPECT_EQ(mystery().getCurMysteryFightMinister()["Id"], 1);
    // An explicit choice goes before the sort order, which would still give minister 1.
    mystery().setMysteryFightMinister(2);
    EXPECT_EQ(mystery().getCurMysteryFightMinister()["Id"], 2);
    // Once both have fought, nobody is left. The answer is then false rather than an empty record,
    // even though minister 2 was the chosen one.
    for (const int minister : {2, 1}) {
        mystery().attackAllianceMystery(1, 1, minister, {});
        agree(13834);
    }
    EXPECT_EQ(mystery().getCurMysteryFightMinister(), Value(false));
}

TEST_F(AllianceMysteryModTest, TheBadgeShowsTheBoxUntilItIsClaimed) {
    allianceMod().setMysteryRed(1);
    enter();
    mystery().attackAllianceMystery(1, 3, 1, {});
    agree(13834, R"({"Mystery":{"MysteryStatus":3}})");
    EXPECT_TRUE(redDotMod().getDotFlag("alliance_mystery"));
    // The position says where the award effect starts; it appears 20 to the right of it, at 120.
    // The claim also moves the record to OVER, and that puts the badge out.
    mystery().getMysteryAward(1, {100, 200}, {});
    agree(13836, R"({"AwardBox":[[3,40,2]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 40), 2);
    EXPECT_EQ(gameUi().shownAwardEffects().back().setX, 120);
    EXPECT_EQ(announced["MysteryStatus"], ALLIANCE::MYSTERY::OVER);
    EXPECT_FALSE(redDotMod().getDotFlag("alliance_mystery"));
}

TEST_F(AllianceMysteryModTest, ThePeriodIsKnownFromTheEntryUntilAnotherPlayerLogsIn) {
    // There are three answers: unknown before an entry, open, and closed. Callers have to tell
    // unknown from closed.
    EXPECT_EQ(mystery().mysteryOpen(), std::nullopt);
    enter(R"({"EndTime":"2026-05-01 12:00:01"})");
    login();
    EXPECT_EQ(mystery().mysteryOpen(), true);
    // The end itself no longer belongs to the period: at exactly EndTime it is closed.
    setNow("2026-05-01 12:00:01");
    EXPECT_EQ(mystery().mysteryOpen(), false);
    // The login above belonged to the same player and kept the period; another player starts
    // without one.
    role = 8;
    login();
    EXPECT_EQ(mystery().mysteryOpen(), std::nullopt);
}
