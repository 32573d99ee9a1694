/*
 * Checks that two new consorts are presented one after the other, each with a story first, and
 * that closing popups from the top leads through them without touching the page below.
 */
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "modules/player/item/NewcomerQueue.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
using NewcomersTest = ClientTest;
}

TEST_F(NewcomersTest, TheBackKeyLeadsFromAStoryToItsConsortAndOnToTheNextOne) {
    login();
    const auto page = stackPopup().newPopup();
    stage().root()->insert(page);
    bool isOver = false;
    // The end may be reported only after the second consort is closed.
    newcomerQueue().saveAwardList(Value::parse("[[400, 2, 1], [400, 3, 1]]"), [&] { isOver = true; });
    for (int consort = 0; consort < 2; consort++) {
        EXPECT_FALSE(isShown("A New Consort"));
        stackPopup().closeTopPopup();
        EXPECT_TRUE(isShown("A New Consort"));
        EXPECT_FALSE(isOver);
        stackPopup().closeTopPopup();
    }
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(page->isRemoved()) << "it lay beneath";
}
