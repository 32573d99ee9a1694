/*
 * Drives the throne room's requests one by one, feeds each a canned reply and checks what it
 * leaves in resources, taxation counters, training data, items and callbacks. The fixture logs in
 * with 100 silver, grain and soldiers and loads the room's own data, so the expected numbers are
 * those starting values changed by a reply. Amounts in replies are new totals, and the gain told
 * to a callback is the difference from what was held before. Within a test the state carries over
 * from reply to reply, so the order of the steps matters.
 */
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"
#include "ClientTest.h"
#include "agreed.h"
#include "engine/display/Stage.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"

namespace {
class ThroneRoomRequestModTest : public ClientTest {
protected:
    // The room's data has to be asked for before 11201 can be answered. Silver starts with all 5
    // rounds; grain and soldiers start at 3 of 5 and carry a ChargeAt, so tests can see whether a
    // reply keeps or drops it.
    ThroneRoomRequestModTest() {
        login(Value::parse(R"({"TbResources":{"Silvers":100,"Grains":100,"Soldiers":100,"Golds":9},
            "Exchequer":{"Treasury":{"Level":1}}})"));
        requests.setThroneRoomData();
        agree(11201, R"({"DragonThrone":{"Taxation":{
                "Silvers":{"Remaining":5,"MaxRounds":5},
                "Grains":{"Remaining":3,"MaxRounds":5,"ChargeAt":"2026-05-01 12:01:00"},
                "Soldiers":{"Remaining":3,"MaxRounds":5,"ChargeAt":"2026-05-01 12:01:00"}},
            "AllianceTrain":{"LastTrainTime":"2026-04-30 12:00:00","IsSeek":0,"TrainTimes":4},
            "Memorial":{"Remaining":5,"MaxRounds":5,"Cooldown":300}}})");
    }
    // Notes only the rounds and ignores the first argument. It appends rather than assigns, so a
    // callback that ran once too often would show in the text.
    ThroneRoomRequestMod::Levied noteLevy() {
        return [this](const Value&, const Value& rounds) { told += rounds.json(); };
    }
    // Each number is followed by a space, the last one too, hence expectations such as "100 95 110
    // ".
    static std::string resources() {
        std::string all;
        for (const char* name : {"Silvers", "Grains", "Soldiers"}) all += roleMod().getResource()[name].text() + " ";
        return all;
    }
    ThroneRoomRequestMod& requests = throneRoomRequestMod();
    ThroneRoomMod& room = throneRoomMod();
    std::string told;
};
}

// The reply's Amount of 110 against the 100 held makes one round of 10. Grains is the store's new
// total as well, so 95 replaces 100.
TEST_F(ThroneRoomRequestModTest, ARoundOfSoldiersCostsGrain) {
    Heard events{"throneroom_udateRemainings"};
    requests.oneTimesCollect(TaxKind::soldiers, noteLevy());
    const Value levy = agreed(R"({"Amount":110,"Remaining":2,"Grains":95})");
    EXPECT_EQ(answer(11202, levy)["Type"], "Soldiers");
    EXPECT_EQ(told, "[10]");
    EXPECT_EQ(resources(), "100 95 110 ");
    // The reply has no ChargeAt, and the one from the login is dropped from the counter, not kept
    // beside the new Remaining.
    EXPECT_TRUE(same(room.getTaxation()["Soldiers"], R"({"Remaining":2,"MaxRounds":5})"));
    // These two fields were not in the reply as written. They can be read here because the mod
    // adds them to the same value that levy refers to.
    EXPECT_EQ(levy["CollectType"], "Soldiers");
    EXPECT_EQ(levy["TaxationTimes"], 1);
    EXPECT_TRUE(room.getLevyFlag()) << "silver waits";
    EXPECT_EQ(events.take().size(), 1u);

    // A refusal shows its Info as a toast and does not reach the callback, so told still holds
    // only the first round.
    requests.oneTimesCollect(TaxKind::soldiers, noteLevy());
    answer(11202, {{"Stat", 1}, {"Info", "no"}});
    EXPECT_EQ(toasts().back(), "no");
    EXPECT_EQ(told, "[10]");
}

// Each round takes the gain divided by the rounds and rounded up, until nothing is left: 10 over 3
// gives 4, 4 and the remaining 2, while 5 over 4 gives 2, 2, 1 and 0. No rounds at all must give
// an empty list even when there is a gain.
TEST_F(ThroneRoomRequestModTest, TheRoundsOfALevyAddUpToIt) {
    struct Case {
        int gain, rounds;
        const char* each;
    };
    for (const auto& [gain, rounds, each] :
        {Case{10, 3, "[4,4,2]"}, Case{5, 4, "[2,2,1,0]"}, Case{0, 2, "[0,0]"}, Case{7, 0, "[]"}}) {
        told.clear();
        requests.allTimesCollect(TaxKind::silvers, noteLevy());
        // Silver grows from case to case, so the new total is built from what is held now; a fixed
        // Amount would give the wrong gain after the first case.
        answer(11203, {{"Stat", 0}, {"Amount", roleMod().getResource("Silvers") + gain}, {"TaxationTimes", rounds}});
        // Either spelling of an empty value is accepted for the case without rounds.
        EXPECT_EQ(told == "{}" ? "[]" : told, each);
    }
    EXPECT_EQ(room.getTaxation()["Silvers"]["Remaining"], 5) << "the replies did not tell";
}

// Sends two combined levies in a row; the second starts from the 110, 110 and 150 that the first
// leaves. Listening for the soldiers' event as well proves that it stays silent when the reply has
// no soldiers block.
TEST_F(ThroneRoomRequestModTest, OneLevyTakesEverythingAndTrains) {
    Heard events{"collect_event_for_type_Silvers", "collect_event_for_type_Grains", "collect_event_for_type_Soldiers",
        "throneroom_udateRemainings"};
    const auto levy = [this](const char* fields) {
        told.clear();
        // The first callback gets the rounds of each kind levied. The second runs for the first
        // reply, which has a LastTrainTime, and finds alreadyCollect set; the second reply has no
        // such time and leaves it silent.
        requests.newAllTimesCollect([this](const Value& rounds) { told += rounds.json(); },
            [this](const Value& reply) { told += reply["alreadyCollect"] ? " already" : " trained"; });
        agree(11204, fields);
    };
    // The outer Grains of 7 leaves no trace in the resources, as the grain total comes from the
    // grains block. SoldierNum is a total too and takes the soldiers from 100 to 150.
    levy(R"({"silvers":{"Amount":110,"TaxationTimes":3,"Remaining":0,"ChargeAt":"2026-05-01 12:05:00"},
        "grains":{"Amount":110,"TaxationTimes":3,"Remaining":0},"Grains":7,
        "LastTrainTime":"2026-05-01 12:00:00","SoldierNum":150})");
    EXPECT_EQ(told, "[4,4,2][4,4,4] already");
    EXPECT_EQ(resources(), "110 110 150 ");
    // The training that comes with a levy counts as one more, 4 to 5, and leaves IsSeek at 1,
    // unlike trainSoldiers, which sets it to 0.
    EXPECT_TRUE(same(room.getAllianceTrain(), R"({"LastTrainTime":"2026-05-01 12:00:00","IsSeek":1,"TrainTimes":5})"));
    // Soldiers still have 3 rounds here, so the flag goes out once silver and grain are used up.
    EXPECT_FALSE(room.getLevyFlag());
    EXPECT_EQ(events.take(), (std::vector<std::string>{"collect_event_for_type_Silvers",
                                 "collect_event_for_type_Grains", "throneroom_udateRemainings"}));
    // The soldiers' round is 160 less the 150 held, so 10, but SoldierNum has the last word and
    // leaves 170. With a soldiers block present the outer Grains does count, and 90 replaces 110.
    levy(R"({"soldiers":{"Amount":160,"TaxationTimes":1,"GodShowTimes":1},"SoldierNum":170,"Grains":90})");
    EXPECT_TRUE(stage().root()->children().empty()) << "only silver is blessed";
    EXPECT_EQ(told, "[10]");
    EXPECT_EQ(resources(), "110 90 170 ");
}

// Three blessings from one levy start one after another and overlap: the first shows at once, the
// second has joined after 350 and the third after 800 in all. Every one must have removed itself
// from the root by the end.
TEST_F(ThroneRoomRequestModTest, BlessingsOfALevyFollowEachOther) {
    requests.allTimesCollect(TaxKind::silvers);
    agree(11203, R"({"Amount":110,"TaxationTimes":5,"GodShowTimes":3})");
    const GroupPtr root = stage().root();
    EXPECT_EQ(root->children().size(), 1u);
    passTime(350);
    EXPECT_EQ(root->children().size(), 2u);
    passTime(450);
    EXPECT_EQ(root->children().size(), 3u);
    passTime(2000);
    EXPECT_TRUE(root->children().empty());
}

// The seals build on each other, so the order of the cases is part of the expectation. Type 2 adds
// its 30 to the grain, and type 8 takes 150 from 100 silver and leaves -50, with no stop at zero.
// The remaining types leave the three resources alone, one of them even without a Value.
TEST_F(ThroneRoomRequestModTest, ASealBringsOrTakesAndTheNextMemorialComes) {
    struct Case {
        const char *seal, *resources;
    };
    for (const auto& [seal, after] :
        {Case{R"({"Type":2,"Value":30})", "100 130 100 "}, Case{R"({"Type":8,"Value":150})", "-50 130 100 "},
            Case{R"({"Type":10})", "-50 130 100 "}, Case{R"({"Type":11,"Value":5})", "-50 130 100 "},
            Case{R"({"Type":5,"Value":{"ItemType":3,"ItemId":9,"Count":2}})", "-50 130 100 "}}) {
        requests.commentSeal();
        answer(11207, {{"Stat", 0}, {"Memorial", Value::parse(seal)}});
        EXPECT_EQ(resources(), after) << seal;
    }
    // The Value of the last seal was an item, not a number, and its Count of 2 went to the item
    // store.
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    requests.commentSeal();
    agree(11207, R"({"Memorial":{"MinisterId":8},"Charging":{"Remaining":4,"ChargeAt":"2026-05-01 12:05:00"}})");
    // Charging is laid over the memorial counter: Remaining and ChargeAt are replaced, while
    // MaxRounds and Cooldown stay from the first load. Nothing of the earlier seals, such as Type
    // or Value, may be left.
    EXPECT_TRUE(same(room.getComment(),
        R"({"Remaining":4,"MaxRounds":5,"Cooldown":300,"MinisterId":8,"ChargeAt":"2026-05-01 12:05:00"})"));
}

// Each reply names what is left after paying, and these counts are stored as they come:
// ItemLeftCount 3 for the item, Golds 8 and BuildToken 4. A counter raised to its maximum also
// loses its ChargeAt.
TEST_F(ThroneRoomRequestModTest, CountersAndStoresAreRaisedForAPrice) {
    requests.speedUp(TaxKind::grains, 2);
    EXPECT_EQ(agree(11205, R"({"Remaining":5,"ItemLeftCount":3})")["ItemNum"], 2);
    EXPECT_TRUE(same(room.getTaxation()["Grains"], R"({"Remaining":5,"MaxRounds":5})"));
    EXPECT_EQ(itemMod().getItemNum(3, 6), 3);
    requests.allSpeedUp();
    agree(11206, R"({"Soldiers":{"Remaining":6,"MaxRounds":6},"Golds":8})");
    EXPECT_EQ(room.getTaxation()["Soldiers"]["Remaining"], 6);
    EXPECT_EQ(roleMod().getResource("Golds"), 8);
    requests.storeLevelUp("Treasury", 1);
    agree(11208, R"({"Level":2,"BuildToken":4})");
    EXPECT_EQ(room.getExchequer()["Treasury"]["Level"], 2);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
}

// Asking the alliance sets IsSeek to 1. Training clears it, takes over the time and counts
// TrainTimes up by itself, as the reply carries no count.
TEST_F(ThroneRoomRequestModTest, TrainedSoldiersJoinTheArmy) {
    requests.getAllianceHelp();
    agree(14902, "{}");
    EXPECT_EQ(room.getAllianceTrain()["IsSeek"], 1);
    requests.trainSoldiers();
    agree(14901, R"({"LastTrainTime":"2026-05-01 12:00:00","SoldierNum":120,"Award":[[3,9,2]]})");
    EXPECT_TRUE(same(room.getAllianceTrain(), R"({"LastTrainTime":"2026-05-01 12:00:00","IsSeek":0,"TrainTimes":5})"));
    EXPECT_EQ(resources(), "100 100 120 ");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);

    room.replaceAllianceTrain(Value::table());    // as of who has never trained
    requests.getAllianceHelp();
    agree(14902, "{}");
    EXPECT_TRUE(same(room.getAllianceTrain(), R"({"IsSeek":1})"));
    requests.trainSoldiers();
    agree(14901, R"({"LastTrainTime":"2026-05-02 12:00:00"})");
    // Without an earlier count the first training is number 1.
    EXPECT_TRUE(same(room.getAllianceTrain(), R"({"LastTrainTime":"2026-05-02 12:00:00","IsSeek":0,"TrainTimes":1})"));
}
