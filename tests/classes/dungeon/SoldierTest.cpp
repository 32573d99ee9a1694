/*
 * Plays soldiers from a real pool against each other and checks when their weapons take effect.
 * The listener writes down the phase of each dungeon_fight_role event and adds "by hand" when the
 * attacker is a soldier, which tells a spear's hit from an arrow's. Tests enlist a soldier, let
 * oppose give him a single enemy, and then move time on with passTime. Since heard empties the
 * record, each check sees just what came after the one before.
 */
#include "ClientTest.h"
#include "classes/dungeon/SoldierPool.h"
#include "engine/display/Transition.h"
#include "enum/DUNGEON.h"
#include "ui/Finger.h"

namespace {
using namespace DUNGEON::ROLETYPE;

class SoldierTest : public ClientTest {
protected:
    SoldierTest() { eventManager().addEventListener("dungeon_fight_role", listener); }

    static SoldierKind kindOf(int roleType, int campId = 1) {
        return {roleType, roleType, "dungeon_own_archer", campId};
    }
    SoldierPtr enlist(int roleType, float x, int campId = 1) {
        const SoldierPtr soldier = pool.getRole(kindOf(roleType, campId));
        // Without this the pool would go on offering the same soldier, since getRole does not take
        // him out.
        pool.setUse(soldier);
        soldier->setXY(x, 400);
        return soldier;
    }
    // An enemy within his range, whom he has chosen.
    SoldierPtr oppose(const SoldierPtr& soldier, float x) {
        const SoldierPtr enemy = enlist(INFANTRY, x, -1);
        soldier->setTargetArmys(std::make_shared<Fighter::Army>(Fighter::Army{enemy}));
        // This first action makes him choose his target; the strike itself needs a later one.
        soldier->action(0, 1);
        return enemy;
    }
    std::vector<std::string> heard() { return std::exchange(events, {}); }

    SoldierPool pool;
    std::vector<std::string> events;
    Listener listener{[this](const Value& event) {
        events.push_back(event["phase"].text() + (Soldier::of(event["attacker"]) ? " by hand" : ""));
    }};
};
using Events = std::vector<std::string>;
}

TEST_F(SoldierTest, AStrikeLandsWhenItsAnimationEnds) {
    // A doubled multiplier halves the 400 ms of the animation, and the hit must fall within its
    // last 10 ms.
    for (const auto& [multiplier, time] : {std::pair{1.f, 400}, {2.f, 200}}) {
        const SoldierPtr spearman = enlist(INFANTRY, 300), enemy = oppose(spearman, 340);
        spearman->action(10, multiplier);
        passTime(time - 10);
        EXPECT_EQ(heard(), Events{});
        passTime(10);
        EXPECT_EQ(heard(), Events{"injured by hand"});
    }
}

TEST_F(SoldierTest, OnlyALongShotFliesInAnArc) {
    // At 200 the arrow flies straight at half the enemy's height, and at 201 it has risen to 200
    // after 100 ms.
    for (const auto& [distance, isArc] : {std::pair{200.f, false}, {201.f, true}}) {
        const SoldierPtr archer = enlist(ARCHER, 300), enemy = oppose(archer, 300 + distance);
        const Equipment& arrow = *archer->equipment;
        archer->equipment->attack();
        EXPECT_EQ(arrow.xScale, -1);
        passTime(100);
        EXPECT_NEAR(arrow.y, isArc ? 200 : 400 - enemy->contentHeight() / 2, 2);
        EXPECT_EQ(heard(), Events{});
        passTime(110);
        EXPECT_EQ(heard(), Events{"injured"});
        EXPECT_EQ(arrow.alpha, 0);
    }
}

TEST_F(SoldierTest, AHorseShovesThoseNearItAfterEachRunUp) {
    const SoldierPtr rider = enlist(CAVALRY, 150), enemy = oppose(rider, 900);
    // A shove needs a run of more than 200 and a gap under 50. The first run behaves as if counted
    // from 0, and 201 to 401 is just too short. At 402 the run is long enough but the gap of 50
    // spares the enemy, and the count still starts anew there: 202 is 200 away and does nothing,
    // 201 is far enough.
    const struct {
        float x, gap, pushed;
    } gallop[]{{200, 49, 0}, {201, 49, 10}, {401, 49, 0}, {402, 50, 0}, {202, 49, 0}, {201, 49, 10}};
    for (const auto& [x, gap, pushed] : gallop) {
        rider->setXY(x, 400);
        enemy->x = x + gap;
        rider->equipment->action();
        passTime(100);
        EXPECT_EQ(enemy->x, x + gap + pushed) << x;
    }
}

TEST_F(SoldierTest, HeFallsOnceAndNeitherGlidesNorStandsUpAfterwards) {
    const SoldierPtr soldier = enlist(INFANTRY, 300);
    soldier->moveTo(1000, Point{800, 400});
    soldier->dead();
    soldier->dead();
    soldier->injured();
    // Neither this glide nor the one to 800 may move the dead man; the fall alone takes him 5
    // back.
    soldier->moveTo(100);
    passTime(1000);
    EXPECT_EQ(heard(), Events{"dead"});
    EXPECT_EQ(soldier->place(), (Point{295, 400}));
    EXPECT_EQ(soldier->alpha, 0.01f);
}

TEST_F(SoldierTest, AReusedSoldierBringsNothingFromHisLastLife) {
    const SoldierPtr archer = enlist(ARCHER, 300), enemy = oppose(archer, 550);
    const auto arrow = archer->equipment;
    arrow->attack();
    enemy->dead();
    for (const SoldierPtr& soldier : {archer, enemy}) pool.setNoUse(soldier);
    // The arrow was still in flight and the enemy still falling, so giving both back must stop
    // their transitions too.
    EXPECT_EQ(transition().count(), 0u);
    EXPECT_EQ(pool.getRole(kindOf(ARCHER)), archer) << "idle until he is put to use";
    EXPECT_EQ(enlist(ARCHER, 300), archer);
    // The enemy served in camp -1 and returns here for camp 1, so an idle soldier may change
    // sides.
    EXPECT_EQ(enlist(INFANTRY, 300), enemy);
    EXPECT_NE(enlist(ARCHER, 300), archer);
    EXPECT_EQ(archer->equipment, arrow);
    EXPECT_FALSE(enemy->isDead());
    arrow->attack();
    EXPECT_EQ(arrow->alpha, 0) << "without a target";
}
