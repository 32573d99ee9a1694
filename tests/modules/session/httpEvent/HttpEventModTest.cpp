/*
 * Replies to network actions must reach the red dots and the behaviour counts exactly once in each
 * session.
 */
#include "modules/session/httpEvent/HttpEventMod.h"
#include "ClientTest.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/behaviourCount/BehaviourCountMod.h"

namespace {
using HttpEventModTest = ClientTest;
}

TEST_F(HttpEventModTest, EveryReplyOfASessionIsToldOnce) {
    httpEventMod();
    // If a login added a second listener, the second round would count 2 instead of 1.
    for (int logins = 0; logins < 2; logins++) {
        login();
        netProtocol().action(16401, Value::table(), [](Value reply) { reply.set("CateRole", {{"AchieveStatus", 1}}); });
        answer(16401, {{"Stat", 0}});
        EXPECT_TRUE(redDotMod().getDotFlag("cate_activity")) << "what the caller wrote into the reply is heard, too";
        netProtocol().action(11712, Value::table(), {});
        answer(11712, {{"Stat", 0}});
        EXPECT_EQ(behaviourCountMod().getBehaviourInfoWithBehaviourType(105)["Count"], 1);
        // The dot is put out, so that the second round has to light it again.
        redDotMod().setDotFlag("cate_activity", false);
    }
}
