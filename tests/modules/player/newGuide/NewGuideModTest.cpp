/*
 * Checks that the guide keeps one text per label, whether it is set here or submitted to the
 * server, and that a login replaces them all.
 */
#include "modules/player/newGuide/NewGuideMod.h"
#include "ClientTest.h"

namespace {
using NewGuideModTest = ClientTest;
}

TEST_F(NewGuideModTest, EachLabelHasOneText) {
    login(Value::parse(R"({"TbNewbieGuideRole":[{"Label":"palace","NewbieGuide":"1","RoleGuid":7}]})"));
    NewGuideMod& texts = newGuideMod();
    // Values are stored as text: a number as its digits, a list as JSON. A boolean is neither and
    // becomes the default label.
    texts.updateGuideData("palace", 2);
    texts.updateGuideData("seen", Value::list({3, 4}));
    texts.updateGuideData("odd", true);
    EXPECT_EQ(texts.getNewbieGuide("palace"), "2");
    EXPECT_TRUE(same(texts.getGuideData("seen"), R"({"Label":"seen","NewbieGuide":"[3,4]","RoleGuid":7})"));
    EXPECT_EQ(texts.getNewbieGuide("odd"), "default_new_guide_label");
    EXPECT_FALSE(texts.getNewbieGuide({}));

    int done = 0;
    // The refusal, stat 4, comes first and must leave the old "2" and the callback untouched.
    for (int stat : {4, 0}) {
        texts.submitGuideData("palace", "both", [&] { ++done; });
        EXPECT_TRUE(same(answer(10123, {{"Stat", stat}, {"Info", "later"}}),
            R"({"ActionId":10123,"Label":"palace","NewbieGuide":"both"})"));
        EXPECT_EQ(texts.getNewbieGuide("palace"), stat ? "2" : "both");
        EXPECT_EQ(done, stat ? 0 : 1);
    }
    EXPECT_EQ(toasts().size(), 0u) << "the player has asked for nothing";
    login();
    EXPECT_EQ(texts.getGuideData().size(), 0);
}
