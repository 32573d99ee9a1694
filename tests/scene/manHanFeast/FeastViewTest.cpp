/*
 * Tests the game's screen with answers written by hand, so that they can be late, refused, lost or
 * unlike what the client foretold. The fixture logs in with two cleavers and an open feast; open()
 * loads a line and builds the view on it. serveAt() taps a place in the line, and shownLine()
 * reads the dishes back from the display, so the tests compare what the player sees and not what
 * the module holds.
 */
#include "scene/manHanFeast/FeastView.h"

#include "ClientTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/manHanFeast/DishRow.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
constexpr const char* refused = R"({"Stat": 1, "Info": "No."})";

// The queue is written from the far end to the hatch, so [3, 2, 2, 1] is seen as 1223. StartIndex
// counts from 0: a line of 4 has 3.
Value game(const char* queue, int length, int vitality) {
    const Value role = {{"BallQuery", Value::parse(queue)}, {"StartIndex", length - 1},
        {"FireList", Value::list({2, 1})}, {"Vit", {{"Remaining", vitality}, {"MaxRounds", 9}}}};
    return {{"Stat", 0}, {"RoleCfg", role}};
}

// The test speaks for the server. Its line is 1 2 2 3, from the hatch on, and the player holds a 2.
class FeastViewTest : public ClientTest {
protected:
    FeastViewTest() {
        login({{"TbItem", Value::parse(R"([{"ItemType": 4, "ItemId": 1, "Count": 2}])")},
            {"TbResources", {{"Silvers", 0}}}});
        setTable("TcItemType", R"([{"ItemType": 4, "CfgTable": "TcItemMaterial", "KeyName": "ItemId"}])");
        setTable("TcItemMaterial", R"([{"ItemId": 1, "Name": "Cleaver"}])");
        setTable("TcItemBanquetCheat", R"([{"ItemId": 1, "Kind": 1, "UseLimit": 3}])");
        manHanFeastMod().updateManHanFeastActivity(
            Value::parse(R"({"ActivityId": "f1", "StartTime": "2026-05-01 00:00:00",
            "EndTime": "2026-05-03 00:00:00", "AwardEndTime": "2026-05-04 00:00:00", "OpenTime": ["00:00:00", "23:59:59"]})"));
    }
    // The module must have the line before the view is built from it.
    void open(const Value& begun = game("[3, 2, 2, 1]", 4, 5)) {
        manHanFeastMod().updateData(begun);
        view = openView<FeastView>(manHanFeastMod(), Value());
    }
    static void serveAt(int place) {
        const Point at = brook::pointAt(brook::wayOf(place));
        tapAt(at.x, at.y);
    }

    // The dishes as they can be seen, from the hatch on.
    static std::string shownLine() {
        // Looks at each place for a dish within 3 units of it and notes the last character of its
        // picture's file name, which is the dish's digit. An empty place adds nothing, while a
        // dish left lying on another adds a second digit, so leftovers show up in the result.
        std::string found;
        for (int place = 0; place < feast::DishLine::most; place++)
            for (const DisplayPtr& dish : shown<DishRow>().front()->children()) {
                const Point at = brook::pointAt(brook::wayOf(place));
                const auto* picture = dynamic_cast<const Group*>(dish.get());
                if (!picture || std::hypot(dish->x - at.x, dish->y - at.y) > 3) continue;
                found += dynamic_cast<const Image&>(*picture->children().front()).picture().file.back();
            }
        return found;
    }

    std::shared_ptr<FeastView> view;
};
}

// A 2 served at place 1 of 1223 joins the two others and all three go. That leaves 13, and the new
// 4 at the hatch makes it 413. When the shot is refused or its answer lost, the view asks for the
// game with 17502 and shows what it is told, whether the shot counted or not.
TEST_F(FeastViewTest, WhateverBecomesOfAShotTheScreenEndsWithTheServersLineAndOneShotSpent) {
    const struct {
        const char* what;
        Value answer, loaded;    // to the shot, and to the question for the game after it
        const char* line;
    } cases[] = {
        {"settled", game("[3, 1, 4]", 3, 4), {}, "413"},
        {"refused", Value::parse(refused), game("[3, 2, 2, 1]", 4, 5), "1223"},
        {"lost before it came", {}, game("[3, 2, 2, 1]", 4, 5), "1223"},
        {"lost after it was settled", {}, game("[3, 1, 4]", 3, 4), "413"},
        {"settled twice", game("[3, 4, 4]", 3, 3), {}, "443"},
        {"settled otherwise", game("[3, 2, 2, 2, 1]", 5, 4), {}, "12223"},
    };
    for (const auto& [what, reply, loaded, line] : cases) {
        SCOPED_TRACE(what);
        // With 0 the answer is there before the dish lands and must wait for it; with 900 the dish
        // has landed and waits for the answer.
        for (const int answersAfter : {0, 900}) {    // ms: during the flight, and after it
            open();
            serveAt(1);
            serveAt(1);    // one at a time
            passTime(answersAfter);
            // The shot is still unanswered, so this tap must be ignored as well.
            serveAt(2);
            Value told = reply.copy();
            // Only a shot that was settled brings new dishes.
            if (reply["Stat"] == 0) told.set("NewBallList", Value::list({4}));
            answer(17504, told);
            passTime(50);
            if (loaded) answer(17502, loaded);
            passTime(2500);
            EXPECT_EQ(shownLine(), line);
            // Had one of the extra taps been kept for later, its question would be open now.
            EXPECT_FALSE(isAsked(17504) || isAsked(17502));
            view->close();
        }
    }
}

TEST_F(FeastViewTest, ATapOnThePlatesServesNothing) {
    // Twenty dishes reach behind the plates, so a tap that went through them would find a target.
    open(game("[1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2]", 20, 5));    // there are dishes behind it
    tapAt(964, 40);
    passTime(1500);
    EXPECT_FALSE(isAsked(17504));
}

TEST_F(FeastViewTest, AnAnswerThatComesAfterThePlayerLeftIsThereWhenHeReturns) {
    open();
    serveAt(1);
    view->close();
    // The view is gone, so the module alone has to take in the award and the new line.
    agree(17504,
        R"({"ScoreUpgrade": {"AwardList": [[200, 0, 3]]}, "RoleCfg": {"BallQuery": [3, 1, 4], "StartIndex": 2}})");
    EXPECT_EQ(itemMod().getItemNum(200, 0), 3);
    view = openView<FeastView>(manHanFeastMod(), Value());
    EXPECT_EQ(shownLine(), "413");
}

TEST_F(FeastViewTest, ARefusedOrLostCleaverLeavesTheDishInHandAndTheItemInTheBag) {
    // An empty Value stands for an answer that was lost.
    for (const Value& reply : {Value::parse(refused), Value()}) {
        open();
        tapText("Cleaver");
        passTime(100);
        serveAt(1);
        EXPECT_TRUE(same(answer(17505, reply), R"({"ActionId": 17505, "ItemId": 1, "BallIndex": 2})"));
        passTime(50);
        // After either failure the client asks for the game anew; this answer gives it the
        // unchanged line.
        answer(17502, game("[3, 2, 2, 1]", 4, 5));
        passTime(1000);
        EXPECT_EQ(itemMod().getItemNum(4, 1), 2);
        // The cleaver is no longer in hand: the same tap now asks for a shot, 17504, and not for
        // 17505.
        serveAt(1);
        EXPECT_TRUE(isAsked(17504));
        answer(17504);
        view->close();
    }
}
