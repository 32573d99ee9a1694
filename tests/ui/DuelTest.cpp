/*
 * Plays a fatal duel by moving the transitions on by hand, and checks that the loser has fallen
 * before the callback comes.
 */
#include "ui/Duel.h"

#include "ClientTest.h"
#include "engine/display/Transition.h"
#include "ui/Face.h"
#include "ui/Figure.h"

namespace {
using DuelTest = ClientTest;

TEST_F(DuelTest, WhoeverIsStruckDownLiesBeforeAnythingFollows) {
    const GroupPtr own = portrait(faceOfMinister(3)), foe = portrait(faceOfSoldier(4));
    bool isOver = false;
    showDuel({.own = own, .foe = foe, .harm = "1,240", .isFatal = true}, [&] { isOver = true; });
    // Looks at 400, 900 and 1400 ms: the foe still stands, then lies while the callback is
    // outstanding, then all is over.
    transition().advance(400);
    picture("duel_blow");
    EXPECT_EQ(foe->rotation, 0) << "the blow has just landed";
    transition().advance(500);
    picture("duel_fallen");
    EXPECT_GT(foe->rotation, 45);
    EXPECT_EQ(own->rotation, 0);
    EXPECT_FALSE(isOver);
    transition().advance(500);
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(own->parent()) << "nothing of it stays";
}
}
