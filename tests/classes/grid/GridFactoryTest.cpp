/*
 * Builds small monopoly boards from tables written in the test and checks what they draw, ask the
 * server and leave behind. The constructor sets up theme 9 with places for two cells, a building 3
 * and the material its stove burns; build then writes the scene table and adds a board to land,
 * with floating as the layer for its bubbles. Later changes reach the board through module data
 * and named events, so a test usually changes the data first and then sends the event. Pictures
 * are found by a part of their file name.
 */
#include "classes/grid/GridFactory.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "modules/expeditions/crossMonopoly/MonopolyFixture.h"
#include "modules/player/item/ItemMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

#include <algorithm>

namespace {
class GridFactoryTest : public MonopolyFixture {
protected:
    GridFactoryTest() {
        // The first cell's decoration stands at an offset of 60 and -20 from it, and the second
        // cell has none.
        cfgManager()["crossMonopolyEnvset"].mergeDeep(Value::parse(R"({
            "GRID_POS_CFG":{"9":[{"sortId":2,"x":300,"y":400},{"sortId":99,"x":600,"y":400}]},
            "DECORATE_POS_CFG":{"9":[{"x":60,"y":-20,"xScale":-1}]},"SECRET_GRID_POS_CFG":{"9":[]}})"));
        setTable("TcCrossMonopolyBuildingCfg",
            R"([{"BuildingId":3,"BuildingLv":1,"MaterialType":4},{"BuildingId":3,"BuildingLv":2,"Show":2}])");
        setTable("TcCrossMonopolyMaterialProductCfg", R"([{"MaterialType":4,"NeedNum":10}])");
    }

    void build(std::initializer_list<std::pair<Value, int>> cells) {
        const Value rows = Value::table();
        // Cells get the numbers 1, 2 and so on in the order given, and the number decides which
        // place of the theme a cell takes.
        for (const auto& [type, kind] : cells)
            rows.push({{"MapId", 1}, {"GridId", rows.size() + 1}, {"AffairClass", type}, {"AffairType", kind}});
        setTable("TcCrossMonopolySceneMap", rows.json().c_str());
        // An earlier board stays in land when this pointer moves on to a new one, so a test can
        // have two standing at once.
        board =
            land->add<grid::GridFactory>(grid::BoardParams{.themeId = 9, .scrollview = *land, .viewGroup = *floating});
    }

    static void produce(const char* entry) {
        crossMonopolyMod().updateCrossMonopolyData({{"MaterialProduct", Value::list({Value::parse(entry)})}});
    }
    static void refresh(int building) {
        eventManager().dispatchEvent("update_material_progress_and_count_in_grid_3", Value::list({building}));
    }

    // The images whose files have this in their names, from the lowest.
    static std::vector<DisplayPtr> images(const std::string& name, const Group& group = *stage().root()) {
        std::vector<DisplayPtr> found;
        for (const DisplayPtr& child : group.children()) {
            // The search goes down into a group before it looks at the next child, so the result
            // keeps the order of drawing.
            if (const auto* inner = dynamic_cast<const Group*>(child.get()))
                std::ranges::copy(images(name, *inner), std::back_inserter(found));
            const auto* image = dynamic_cast<const Image*>(child.get());
            if (image && image->picture().file.find(name) != std::string::npos) found.push_back(child);
        }
        return found;
    }

    const GroupPtr land = stage().root()->add<Group>(), floating = stage().root()->add<Group>();
    std::shared_ptr<grid::GridFactory> board;
};
}

TEST_F(GridFactoryTest, GroundsLieUnderDecorationsAndOnlyPlacedCellsAreDrawn) {
    // There are three cells but places for two, so the third is not drawn. The type may be text or
    // a number.
    build({{"11", 3}, {6, 1}, {2, 1}});
    const auto drawn = images("assets/unpack/cross_monopoly/cross_monopoly_");
    ASSERT_EQ(drawn.size(), 4u) << "two grounds, the building and its stove";
    // The second cell has the sortId 99, yet its ground still lies below the first cell's
    // building.
    EXPECT_EQ(drawn[1], images("grid_trap").at(0));
    // The 360 across is the cell's 300 and the decoration's 60.
    EXPECT_EQ(drawn[2]->localToContent({}), (Point{360, 366}));
    EXPECT_EQ(drawn[3]->localToContent({}), (Point{420, 332}));
}

TEST_F(GridFactoryTest, ABuildingRedrawsItsLevelAndOpensNothingOnceItIsGone) {
    build({{11, 3}});
    crossMonopolyMod().updateCrossMonopolyData(
        Value::parse(R"({"AllianceBuildings":[{"BuildingId":3,"BuildingLv":5}]})"));
    eventManager().dispatchEvent("update_build_grid_decorate_1_3");
    // The table ends at level 2, so level 5 borrows that row's picture while the label tells the
    // true level.
    EXPECT_TRUE(images("build_3_1").empty() && isShown("5"));
    tap(*images("build_3_2").at(0));
    passTime(20);
    // The board goes while its request is still open. The answer must bring the items all the
    // same, but show no text.
    board->removeSelf();
    EXPECT_EQ(agree(20028, R"({"AwardList":[[200,0,5]]})")["BuildingId"], 3);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
    EXPECT_TRUE(shownTexts().empty());
}

TEST_F(GridFactoryTest, TheStoveTakesOneNeedOffWithEachOfItsOwnRefreshes) {
    produce(R"({"MaterialType":4,"Progress":22})");
    build({{11, 3}});
    const DisplayPtr bar = images("build_progress_fill").at(0);
    // Drawing already takes one need of 10 off the 22. The bar is full at 74, since 12 of 10 is
    // more than it can show.
    EXPECT_TRUE(isShown("12/10"));
    EXPECT_FLOAT_EQ(bar->width(), 74);
    // Building 8 is not this stove's, so its refresh must not take off a need.
    refresh(8);
    refresh(3);
    // The refresh leaves 2 of 10, a fifth of 74. The bar shows it at once, while the number
    // follows within 300 ms.
    EXPECT_FLOAT_EQ(bar->width(), 14.8f);
    EXPECT_TRUE(isShown("12/10"));
    passTime(300);
    EXPECT_TRUE(isShown("2/10"));

    setTable("TcCrossMonopolyMaterialProductCfg", R"([{"MaterialType":4,"NeedNum":0}])");
    refresh(3);
    // A need of zero must not be divided by; the bar shrinks to a sliver instead.
    EXPECT_FLOAT_EQ(bar->width(), 0.01f);
}

TEST_F(GridFactoryTest, TheBubbleStaysOnTheScreenAndIsClaimedOnce) {
    produce(R"({"MaterialType":4,"FinishTimes":3})");
    ownAlso(R"({"MaterialProductAwardStat":{"3":1}})");
    build({{11, 3}});
    // The cell is now far above the screen, but its bubble stops at 30.
    land->y = -1000;
    passTime(50);
    const DisplayPtr bubble = floating->children().at(0);
    // Three were finished and one was claimed before, which leaves two.
    EXPECT_TRUE(isShown("2"));
    EXPECT_EQ(bubble->y, 30);
    // Both taps come before the answer, and one request must be all they cause.
    for (int taps = 0; taps < 2; taps++) tap(*bubble), passTime(20);
    // The request names the building's 3 and not the material's 4, and the claimed counts are kept
    // under the same 3.
    EXPECT_EQ(agree(20029, R"({"MaterialProductAwardStat":{"3":3}})")["MaterialType"], 3);
    EXPECT_FALSE(isAsked(20029));
    passTime(50);
    EXPECT_FALSE(bubble->isVisible);
}

TEST_F(GridFactoryTest, LanternsRiseOneASecondAndLeaveOverTheirEdge) {
    build({{5, 1}});
    eventManager().dispatchEvent("get_vit_play_effect_with_push_3104_2", 5);
    eventManager().dispatchEvent("get_vit_play_effect_with_push_3104_1", 2);
    passTime(500);
    ASSERT_EQ(images("board_lantern").size(), 1u);
    // The picture sits in a group of its own and the group does the moving, so the place is read
    // from the parent.
    EXPECT_EQ(images("board_lantern")[0]->parent()->x, 350);
    passTime(750);
    // Two events were sent, but one lantern was up after 500 ms and the second has joined it by
    // 1250.
    EXPECT_EQ(images("board_lantern").size(), 2u);
    EXPECT_EQ(images("board_burst").size(), 9u);
    passTime(5000);
    EXPECT_TRUE(images("board_burst").empty());
    EXPECT_LT(images("board_lantern")[0]->parent()->x, 200);
    passTime(50000);
    EXPECT_TRUE(images("board_lantern").empty());
}

TEST_F(GridFactoryTest, ABoardTakesAwayAllItMadeAndStopsNoOther) {
    build({{12, 1}});
    // This first board must outlive the second and keep its glow moving.
    const auto standing = board;
    const DisplayPtr glow = images("secret2_glow").at(0);
    expectNothingLeft(
        [&] {
            build({{5, 1}, {9, 2}});
            eventManager().dispatchEvent("get_vit_play_effect_with_push_3104_1", 3);
            // The 1 comes twice and must not add a second entrance, so four events make three
            // pictures.
            for (const int number : {1, 1, 2, 3}) eventManager().dispatchEvent("add_secret_entrance_build", number);
            EXPECT_EQ(images("grid_secret_decorate").size(), 3u);
            // By now lanterns are under way, so the board is removed in the middle of its
            // animations.
            passTime(1400);
            board->removeSelf();
            passTime(100);
            EXPECT_EQ(land->children().size(), 1u);
        },
        4);
    float least = 1, most = 0;
    for (int step = 0; step < 60; step++) {
        passTime(50);
        least = std::min(least, glow->alpha), most = std::max(most, glow->alpha);
    }
    // The glow is sampled every 50 ms and may miss its exact ends, hence the tolerance. Had the
    // other board's removal stopped it, both values would be the same.
    EXPECT_NEAR(least, 0.33, 0.02);
    EXPECT_NEAR(most, 0.61, 0.02);
}
