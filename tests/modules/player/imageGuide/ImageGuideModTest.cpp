/*
 * Checks which figures count as unlocked, which image stands for a figure in the codex and when a
 * new figure is introduced. Images are items of TcItemCharacter, and several may share a FigureId.
 * The tests fill that table, hand out images through the item module and then ask the guide module
 * or count what is shown on the stage.
 */
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

using ImageGuideModTest = ClientTest;

TEST_F(ImageGuideModTest, AFigureIsUnlockedByAnyOfItsImages) {
    login();
    setTable("TcItemCharacter", R"([
        {"ItemId":1,"FigureId":10,"IsFree":1}, {"ItemId":2,"FigureId":20,"IsFree":1,"IsShow":0},
        {"ItemId":3,"FigureId":30,"CharacterType":2}, {"ItemId":4,"FigureId":30},
        {"ItemId":5,"FigureId":50,"CharacterType":1}])");
    const Value award = {{"ItemType", ITEMTYPE::MONOPOLY_IMAGE_ITEM}, {"ItemId", 3}, {"Count", 1}};
    itemMod().saveAwardList(Value::list({award}));
    itemMod().addCrossItemActivity(
        {{"ActivityId", 31}, {"ItemType", ITEMTYPE::MONOPOLY_IMAGE_ITEM}, {"ItemId", 5}, {"Count", 1}});
    // Figure 10 is free, and 30 is owned through item 3 alone, though item 4 shows it too. Figure
    // 20 is free but has IsShow 0, so it is left out.
    EXPECT_TRUE(same(imageGuideMod().getImageGuideUnlockList({}), R"({"10":true,"30":true})"));
    // Image 5 is held under activity 31, so figure 50 joins the list for that activity alone.
    EXPECT_TRUE(same(imageGuideMod().getImageGuideUnlockList(31), R"({"10":true,"30":true,"50":true})"));
    EXPECT_TRUE(same(imageGuideMod().getImageGuideByItemId(9), "{}"));
}

TEST_F(ImageGuideModTest, TheCodexShowsTheLastImageOfEachFigure) {
    setTable("TcItemCharacter", R"([
        {"ItemId":1,"FigureId":10,"CharacterLv":2,"ActivityTypeList":[7,8]},
        {"ItemId":2,"FigureId":10,"CharacterLv":2,"ActivityTypeList":[8]},
        {"ItemId":3,"FigureId":20,"CharacterLv":2,"ActivityTypeList":[7]},
        {"ItemId":4,"FigureId":30,"CharacterLv":3,"ActivityTypeList":[8]}])");
    // Images 1 and 2 both fit level 2 and activity 8, and the later row replaces the earlier under
    // figure 10. Image 3 lacks activity 8 and image 4 has level 3.
    EXPECT_TRUE(same(imageGuideMod().getImageGuideByCharacterLv(2, 8), R"({"10":{"itemId":2,"figureId":10}})"));
    EXPECT_EQ(imageGuideMod().getImageGuideByFigureId(10).size(), 2);
}

TEST_F(ImageGuideModTest, AFigureIsIntroducedWithItsFirstImage) {
    login();
    setTable("TcItemCharacter", R"([
        {"ItemId":1,"FigureId":10,"CharacterType":2,"CharacterName":"Fox"},
        {"ItemId":2,"FigureId":10,"CharacterType":2,"CharacterName":"Fox"}])");
    for (int item : {1, 2}) {
        itemMod().saveAwardList(
            Value::list({{{"ItemType", ITEMTYPE::MONOPOLY_IMAGE_ITEM}, {"ItemId", item}, {"Count", 1}}}));
        passTime(200);
        EXPECT_EQ(timesShown("Fox"), item == 1 ? 1 : 0);
        // Empties the stage so that the second round counts new texts alone. Image 2 belongs to
        // figure 10, which is already known, and must add none.
        stage().root()->clear();
    }
}
