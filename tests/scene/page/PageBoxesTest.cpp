/*
 * Checks the boxes that pages open: that they go on exactly once however they are closed, release
 * the popup that waits behind them, and go on at once when there is nothing to show. It also
 * covers the two pickers and the waiting mask. The tests record callbacks as words in a string or
 * as counts, so that both a missing and a doubled call show up.
 */
#include "WalkTest.h"
#include "modules/timed/PopupQueue.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "ui/GameUi.h"
#include "ui/HaremUi.h"
#include "ui/Loading.h"

using namespace page;

namespace {
class PageBoxesTest : public WalkTest {
protected:
    PageBoxesTest() { enter(); }
};
}

TEST_F(PageBoxesTest, EachGoesOnOnceAndOnlyThenLetsTheNextPopupCome) {
    const Value awards = Value::parse("[[200, 0, 500], [203, 0, 20]]");
    // Takes the box by value and fills in text and awards, leaving the closed callback and the
    // hold it came with in place.
    const auto with = [](Box box, const std::string& text, const Value& shown = {}) {
        box.text = text;
        box.awards = shown;
        return box;
    };
    const struct {
        const char* name;
        std::function<Handle(Box)> open;
        const char* button;
    } boxes[] = {{"notice", [&](Box box) { return notice(with(box, "The gates are shut.")); }, "OK"},
        {"long", [&](Box box) { return notice(with(box, std::string(900, 'm'), awards)); }, "OK"},
        {"awards", [&](Box box) { return awardBox(with(box, "", awards)); }, "OK"},
        {"fight", [&](Box box) { return fightBox(true, with(box, "", awards)); }, "OK"},
        {"newcomer", [&](Box box) { return newcomerBox(Icon::minister(1), with(box, "Wei")); }, "Tap to go on"},
        {"story", [](Box box) { return storyBox(Value::parse(R"([{"content": "Hail"}])"), box); }, nullptr},
        {"question", [](Box box) { return question({.text = "Go?", .closed = box.closed, .holds = box.holds}); }, "OK"},
        {"choice",
            [](Box box) {
                const Row row{.title = "Go left", .actions = {{"Go", [](const Done& done) { done.thenClose()(); }}}};
                return choiceBox({"A Fork", "Which way?", {row}, box.closed, box.holds});
            },
            "Go"}};
    std::string steps;
    PopupQueue queue;
    queue.openView([&] { steps += "free "; });
    for (const auto& [name, open, button] : boxes)
        for (const bool byKey : {true, false}) {
            steps.clear();
            // The hold from the queue travels with the box. As long as the box keeps it, the queue
            // must not report that it is free.
            const Handle box = open({.closed = [&] { steps += "closed "; }, .holds = queue.show()});
            if (byKey) look(std::string("box_") + name);
            EXPECT_EQ(steps, "") << name;
            if (byKey) back();
            else if (button) press(button);
            // For a box already closed by key or button this is a second closing, and it may add
            // nothing: the steps must still read closed once and then free.
            box.close();
            passTime(20);
            EXPECT_EQ(steps, "closed free ") << name;
        }
    queue.closeView();
    // These are left open on purpose. Logging out takes them away, and their callbacks must not
    // run into a session that has ended.
    for (const auto& box : boxes) box.open({.closed = [&] { ADD_FAILURE() << "after a logout"; }});
    logout();
}

TEST_F(PageBoxesTest, WithNothingToShowNoneOpensAndItGoesOnAtOnce) {
    const Callback<Callback<>> boxes[] = {
        [](const Callback<>& closed) { notice({.title = "Rewards", .closed = closed}); },
        [](const Callback<>& closed) { gameUi().rechargeAwardBox(GameUi::Recharge::plain, {}, closed); },
        [](const Callback<>& closed) { gameUi().getOneKeyGetAchievementAward({}), closed(); },
        [](const Callback<>& closed) { haremUi().showFavroAllResult({}), closed(); }};
    for (const auto& open : boxes) {
        int ended = 0;
        open([&] { ended++; });
        EXPECT_EQ(ended, 1);
        EXPECT_TRUE(isAtPalace());
    }
}

TEST_F(PageBoxesTest, AQuestionIsAnsweredOneWayAndShowsMarksAsText) {
    for (const auto& [button, expected] : {std::pair{"OK", "yes closed"}, {"Cancel", "no closed"}}) {
        std::string steps;
        // The marks and braces look like formatting and placeholders, but text given to a question
        // has to appear as it was written.
        question({.text = "Dismiss #1 {name}#?",
            .confirm = [&] { steps += "yes "; },
            .cancel = [&] { steps += "no "; },
            .closed = [&] { steps += "closed"; }});
        EXPECT_TRUE(sees("Dismiss #1 {name}#?"));
        press(button);
        EXPECT_EQ(steps, expected);
    }
}

TEST_F(PageBoxesTest, NothingToShowGoesOnAtOnce) {
    int closed = 0;
    EXPECT_FALSE(awardBox({.closed = [&] { closed++; }}).isOpen());
    EXPECT_FALSE(storyBox({}, {.closed = [&] { closed++; }}).isOpen());
    EXPECT_EQ(closed, 2);
}

TEST_F(PageBoxesTest, TheAwardsOfAHundredLettersTellEachThingOnce) {
    const Value awards = Value::table();
    // An award comes either as a list or as an object. Sums over both kinds must come out as 100 x
    // 500 = 50,000 and 100 x 20 = 2,000, with one entry for each thing.
    for (int letter = 0; letter < 100; letter++)
        for (const char* enclosed : {"[200, 0, 500]", R"({"ItemType": 203, "ItemId": 0, "Count": 20})"})
            awards.push(Value::parse(enclosed));
    awardBox({.awards = awards});
    EXPECT_TRUE(sees("50,000 2,000 OK"));
}

TEST_F(PageBoxesTest, TheMaskGoesWithItsLastHolderOrTheSession) {
    auto mask = waitingMask();
    EXPECT_TRUE(loading().isShown());
    mask.reset();
    EXPECT_FALSE(loading().isShown());
    mask = waitingMask();
    // The handle is still held here, so the logout itself has to take the mask away.
    logout();
    EXPECT_FALSE(loading().isShown());
}

TEST_F(PageBoxesTest, SeveralArePickedWithinTheirLimitsAndNoneByBackingOut) {
    Value chosen;
    const auto pick = [&] {
        const auto cellOf = [](const Value& id) { return Cell{Icon::consort(id), consortName(id)}; };
        // The mark is the text "1" while the ids offered are numbers, and the two must still
        // match.
        pickSeveral({.among = Value::list({1, 3, 7}), .least = 2, .most = 2, .marked = Value::list({"1"})}, cellOf,
            [&](const Value& ids) { chosen = ids; });
    };
    pick();
    press("Lady Qiao");
    back();
    EXPECT_FALSE(chosen);
    pick();
    // Only the marked one counts here. Had Lady Qiao been kept from the picker that was backed out
    // of, there would be two and OK would succeed.
    press("OK");
    EXPECT_EQ(lastToast(), "Choose at least 2.");
    for (const char* name : {"Lady Hua", "Lady Qiao"}) press(name);
    EXPECT_EQ(lastToast(), "Choose no more than 2.");
    look("box_consorts");
    // Lady Suyin is taken out to make room for Lady Qiao. The ids come back in the order of
    // choosing, 7 before 3, not in the order offered.
    for (const char* tapped : {"Lady Suyin", "Lady Qiao", "OK"}) press(tapped);
    EXPECT_TRUE(same(chosen, "[7, 3]"));
}

TEST_F(PageBoxesTest, ATextIsTakenOnlyIfItSaysSomething) {
    std::string chosen;
    pickText(
        {"Found an Alliance", "What shall it be called?", "Its name"}, [&](const std::string& text) { chosen = text; });
    look("box_text");
    // Blanks alone don't count as a name, so OK leaves the box open for another try; the blank
    // after the second text is cut off.
    type("  ");
    press("OK");
    type("Jade Terrace ");
    press("OK");
    EXPECT_EQ(chosen, "Jade Terrace");
}
