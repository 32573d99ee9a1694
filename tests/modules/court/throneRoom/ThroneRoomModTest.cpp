/*
 * Covers the stores and the levies of the throne room: how much a store holds, whether a levy is
 * possible, and how spent rounds come back over time. A levy weighs the remaining rounds, the
 * resource against the capacity of its store and, for soldiers, the grain. The counters belong to
 * a player and survive a new login of the same one.
 */
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "ClientTest.h"
#include "modules/player/role/RoleMod.h"

namespace {
using Levy = ThroneRoomMod::Levy;

class ThroneRoomModTest : public ClientTest {
protected:
    // Levels match the table rows from 1. Barrack level 3 has no row, which gives the tests a
    // store of unknown size.
    ThroneRoomModTest() {
        setTable("TcExchequer", R"([{"TreasuryCapacity":100,"GranaryCapacity":100,"BarrackCapacity":100},
            {"TreasuryCapacity":200,"GranaryCapacity":200,"BarrackCapacity":200}])");
        login(Value::parse(R"({"Exchequer":{"Treasury":{"Level":2},"Granary":{"Level":1},"Barrack":{"Level":3}},
            "TbResources":{"Silvers":150,"Grains":0,"Soldiers":50}})"));
    }
    void loginAs(int newRole) {
        role = newRole;
        login();
    }
    ThroneRoomMod& room = throneRoomMod();
};
}

TEST_F(ThroneRoomModTest, AStoreHoldsWhatItsLevelAllows) {
    EXPECT_EQ(room.getCapacity("TreasuryCapacity"), 200);
    EXPECT_EQ(room.getCapacity("TreasuryCapacity", 1), 100);
    // For the store's own level a missing row counts as capacity 0, but a level passed in by the
    // caller gives no value at all.
    EXPECT_EQ(room.getCapacity("BarrackCapacity"), 0) << "the table does not know its level";
    EXPECT_EQ(room.getCapacity("BarrackCapacity", 3), std::nullopt);
    room.updateExchequer("Barrack", "Level", 1);
    EXPECT_EQ(room.getCapacity("BarrackCapacity"), 100);
}

TEST_F(ThroneRoomModTest, ALevyNeedsRoundsRoomAndForSoldiersGrain) {
    room.updateExchequer("Barrack", "Level", 1);
    room.setTaxation(
        Value::parse(R"({"Silvers":{"Remaining":1},"Grains":{"Remaining":0},"Soldiers":{"Remaining":1}})"));
    EXPECT_EQ(room.canCollect(TaxKind::silvers), Levy::canCollect);
    EXPECT_EQ(room.canCollect(TaxKind::grains), Levy::noTimes);
    // Grain is at 0. A third argument replaces the stored amount, and true as the second skips the
    // grain check, though not the check of the rounds.
    EXPECT_EQ(room.canCollect(TaxKind::soldiers), Levy::noGrains);
    EXPECT_EQ(room.canCollect(TaxKind::soldiers, false, 5), Levy::canCollect) << "the screen still shows grain";
    EXPECT_EQ(room.canCollect(TaxKind::soldiers, true), Levy::canCollect);
    room.setCollectData(Value::parse(R"({"Soldiers":{"TaxationTimes":0}})"));
    EXPECT_EQ(room.canCollect(TaxKind::soldiers, true), Levy::noTimes);
    EXPECT_TRUE(room.canCollectOnce());
    roleMod().updateResource("Silvers", 200);
    roleMod().updateResource("Grains", 100);
    EXPECT_EQ(room.canCollect(TaxKind::silvers), Levy::full);
    // A full store is reported before missing rounds, so the order of the checks decides which
    // reason the player sees.
    EXPECT_EQ(room.canCollect(TaxKind::grains), Levy::full) << "though no round is left either";
}

TEST_F(ThroneRoomModTest, RoundsComeOneByOneUntilTheCounterIsFull) {
    Heard told{"throneroom_reset_collect"};
    room.setTaxation(Value::parse(
        R"({"Silvers":{"Remaining":1,"MaxRounds":3,"ChargeAt":"2026-05-01 11:50:00"},"Grains":{"Remaining":1,"MaxRounds":3}})"));
    const char* const steps[] = {R"({"Remaining":2,"MaxRounds":3,"ChargeAt":"2026-05-01 11:55:00"})",
        R"({"Remaining":3,"MaxRounds":3})", R"({"Remaining":3,"MaxRounds":3})"};
    // One call adds at most one round and moves ChargeAt on by five minutes, although two are due
    // at 12:00. The round that fills the counter removes ChargeAt, and further calls change
    // nothing.
    for (const char* step : steps) {
        room.changeTaxation(TaxKind::silvers);
        EXPECT_TRUE(same(room.getTaxation()["Silvers"], step));
    }
    EXPECT_FALSE(room.getLevyFlag()) << "the server tells, or a levy";
    room.updateLevyFlagWithData();
    EXPECT_TRUE(room.getLevyFlag());

    room.setComment(Value::parse(R"({"Remaining":1,"MaxRounds":3,"ChargeAt":"2026-05-01 12:00:00"})"));
    room.changeTaxation(TaxKind::memorial);
    EXPECT_TRUE(same(room.getComment(), R"({"Remaining":2,"MaxRounds":3,"ChargeAt":"2026-05-01 12:05:00"})"))
        << "due this very second";
    room.changeTaxation(TaxKind::memorial);
    EXPECT_EQ(room.getComment()["Remaining"], 2) << "not yet due";
    room.changeTaxation(TaxKind::grains);
    EXPECT_EQ(room.getTaxation()["Grains"]["Remaining"], 1) << "nothing tells when";
    // All six calls of changeTaxation() announce themselves, including those that added no round.
    EXPECT_EQ(told.take().size(), 6u);
}

TEST_F(ThroneRoomModTest, CountersOutliveALoginOnlyOfTheSamePlayer) {
    room.setTaxation(Value::parse(R"({"Silvers":{"Remaining":1}})"));
    room.setGetFirstImperial(true);
    loginAs(role);
    EXPECT_EQ(room.getTaxation()["Silvers"]["Remaining"], 1);
    // The counters stay after the same player logs in again, but this mark is reset by any login.
    EXPECT_FALSE(room.setGetFirstImperial());
    loginAs(role + 1);
    EXPECT_EQ(room.getTaxation().size(), 0);
}
