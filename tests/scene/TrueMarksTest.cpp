/*
 * Walks through the entrances of the main screen twice and compares the mark on each with what
 * lies behind it. The first round expects lit marks to lead to a cause, the second that all is
 * claimed.
 */
#include "MarkWalk.h"
#include "engine/Loop.h"
#include "scene/placeMap/Entrance.h"

namespace {
class TrueMarksTest : public MarkWalk {
protected:
    void waitForSyncs() {
        for (int second = 0; second < 90; second++) loop().advance(1000);
    }
};
}

TEST_F(TrueMarksTest, WhatIsLitOnTheMainScreenLeadsToItsCauseAndGoesOutWithIt) {
    court().block("TbRoleDungeon").set("Progress", 40101);    // travels begin in the fourth chapter
    enter();
    waitForSyncs();
    for (const bool isFirstVisit : {true, false}) {
        for (const Entrance& entrance : allEntrances()) {
            if (entrance.name() == "Downloads" || entrance.name() == "Couplets" || !entrance.isThere()) continue;
            SCOPED_TRACE(entrance.name() + (isFirstVisit ? "" : ", for the second time"));
            const auto open = [&] { entrance.enter(); };
            const auto isLit = [&] { return entrance.hasNews(); };
            if (isFirstVisit) expectTrueMarks(open, isLit);
            else expectAllClaimed(open, isLit);
            backToPalace();
        }
        // The second round must begin after the syncs, so that the marks show the state the first
        // round left behind.
        waitForSyncs();
    }
}
