/*
 * Builds small trees under the stage's root and checks how they place, hit, remove and animate
 * their members. Touches are sent straight to the stage, while timers and transitions are advanced
 * by hand, so the tests need no real time. Listeners and callbacks append letters to one string,
 * and its final content proves both who was told and in which order.
 */
#include "engine/display/DisplayObject.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"

namespace {
class DisplayObjectTest : public ClientTest {
protected:
    const GroupPtr root = stage().root();

    std::string names;    // of what was told, in order
    // The listener copies its letter and its answer, so it may outlive this call, but it writes
    // into the fixture's string. Answering true takes the touch and keeps it from whoever would
    // come next.
    TouchListener note(char name, bool isTaken) {
        return [=, this](const TouchEvent&) {
            names += name;
            return isTaken;
        };
    }
    void tapAt(float x, float y) {
        stage().touch(TouchEvent::began, x, y);
        stage().touch(TouchEvent::ended, x, y);
    }
};
}

TEST_F(DisplayObjectTest, PointsFollowEveryGroupAbove) {
    auto outer = root->add<Group>(), inner = outer->add<Group>();
    auto box = inner->add<Rect>(40.f, 20.f);
    outer->setXY(100, 50);
    outer->setScale(2);
    inner->rotation = 90;
    box->setXY(10, 0);
    // From the inside out: (20, 10) plus the box's place is (30, 10), a quarter turn makes it
    // (-10, 30), doubling (-20, 60), and the outer place gives (80, 110).
    const Point corner = box->localToContent({20, 10});
    EXPECT_NEAR(corner.x, 80, 1e-3);
    EXPECT_NEAR(corner.y, 110, 1e-3);
    EXPECT_NEAR(box->contentToLocal(corner).x, 20, 1e-3);
    EXPECT_NEAR(outer->contentBounds().height(), 80, 1e-3);
    inner->anchorChildren = true;
    inner->setAnchor(0, 0);
    // Anchored at its corner, the box spans 0 to 20 downwards in the inner group; turned, that is
    // -20 to 0 across, doubled -40 to 0, so it ends at 100.
    EXPECT_NEAR(box->contentBounds().xMax, 100, 1e-3) << "its box hangs from its corner, turned";
    outer->setScale(0);
    EXPECT_EQ(box->contentToLocal({5, 5}).x, 0) << "nothing can be turned back";
}

TEST_F(DisplayObjectTest, RemovingEndsAllThatBelongsToIt) {
    auto box = root->add<Group>();
    auto inside = box->add<Rect>(10.f, 10.f);
    auto owned = std::make_shared<int>(1);
    std::weak_ptr<int> isOwned = owned;
    inside->keep(std::move(owned));
    inside->onFinalize([&] { names += 'f'; });
    inside->onTap([inside](const TapEvent&) { return true; });    // holds itself until it goes
    inside->performWithDelay(
        5, [&] { names += 't'; }, 0);
    transition().to(inside, {.x = 9, .time = 5, .onComplete = [&] { names += 'm'; }});
    std::weak_ptr<Rect> seen = inside;
    // From here on the tree and the tap listener hold the rectangle, and the listener is a cycle
    // that removal has to break.
    inside.reset();
    box->removeSelf();
    // A second removal must do nothing: the finalizer's letter is expected once.
    box->removeSelf();
    EXPECT_FALSE(isOwned.expired()) << "what is closing itself may still run";
    // Both clocks go well past the 5 ms of the delay and the transition, so either would add its
    // letter if it had survived. What was kept is let go by then, too.
    timer().advance(20);
    transition().advance(20);
    EXPECT_EQ(names, "f");
    EXPECT_TRUE(seen.expired());
    EXPECT_TRUE(isOwned.expired());
    EXPECT_EQ(root->children().size(), 0u);
}

TEST_F(DisplayObjectTest, TouchesGoFromTheFrontUntilOneTakesThem) {
    struct Case {
        bool frontTakes, frontIsVisible;
        float x;
        const char* heard;
    };
    // The back covers 0 to 100 and the front, added later and so above it, 40 to 60. At 50 an
    // untaken touch goes front, back, group; at 90 it misses the front, and at 200 it hits nobody,
    // so the group stays silent as well.
    for (const auto& [takes, visible, x, heard] : {Case{false, true, 50, "fbg"}, Case{true, true, 50, "f"},
             Case{true, false, 50, "bg"}, Case{true, true, 90, "bg"}, Case{true, true, 200, ""}}) {
        names.clear();
        auto group = root->add<Group>();
        group->onTouch(note('g', false));
        auto back = group->add<Rect>(100.f, 100.f), front = group->add<Rect>(20.f, 20.f);
        back->onTouch(note('b', false));
        front->onTouch(note('f', takes));
        front->isVisible = visible;
        back->setXY(50, 50);
        front->setXY(50, 50);
        stage().touch(TouchEvent::began, x, 50);
        // Ends the touch outside both rectangles, so that the next round starts afresh without
        // adding letters.
        stage().touch(TouchEvent::cancelled, -1, -1);
        EXPECT_EQ(names, heard);
        group->removeSelf();
    }
}

TEST_F(DisplayObjectTest, AGroupHearsOnlyTouchesOfWhatIsInIt) {
    auto beside = root->add<Group>();
    beside->add<Rect>(20.f, 20.f)->setXY(300, 300);
    beside->onTouch(note('g', true));
    // Rectangles sit around their position, so this one reaches from -50 to 50 and is hit at (10,
    // 10).
    root->add<Rect>(100.f, 100.f)->onTouch(note('f', false));    // lets it through
    stage().touch(TouchEvent::began, 10, 10);
    EXPECT_EQ(names, "f");
}

TEST_F(DisplayObjectTest, TheFocusedObjectGetsAllTouchesUntilItGoes) {
    auto below = root->add<Rect>(100.f, 100.f), focused = root->add<Rect>(10.f, 10.f);
    below->onTouch(note('b', true));
    focused->onTouch(note('f', true));
    // (40, 40) lies outside the small rectangle, which ends at 5. It hears the next touch through
    // the focus alone, and once it is removed the one below hears again.
    stage().touch(TouchEvent::began, 40, 40);
    stage().setFocus(focused.get());
    stage().touch(TouchEvent::moved, 41, 40);
    focused->removeSelf();
    stage().touch(TouchEvent::ended, 40, 40);
    EXPECT_EQ(names, "bfb");
}

TEST_F(DisplayObjectTest, OnlyAFingerThatStaysIsATap) {
    auto button = root->add<Rect>(100.f, 100.f);
    int taps = 0;
    button->onTap([&](const TapEvent&) { return ++taps > 0; });
    tapAt(20, 20);
    stage().touch(TouchEvent::began, 0, 0);
    // The finger comes back to where it began, so it is the way between that spoils the tap, not
    // the distance at the end.
    stage().touch(TouchEvent::moved, 30, 0);
    stage().touch(TouchEvent::ended, 0, 0);
    EXPECT_EQ(taps, 1);
}

TEST_F(DisplayObjectTest, AContainerHidesWhatIsOutsideFromTouches) {
    auto window = root->add<Container>(40.f, 40.f);
    window->setXY(100, 100);
    auto row = window->add<Rect>(200.f, 10.f);
    row->onTouch(note('r', true));
    // The window reaches from 80 to 120, so 130 is outside although the row goes on to 200. The
    // long row does not widen the window either.
    for (float x : {100.f, 119.f, 130.f}) stage().touch(TouchEvent::began, x, 100);
    EXPECT_EQ(names, "rr");
    EXPECT_EQ(window->width(), 40);
}

TEST_F(DisplayObjectTest, TransitionsMoveWaitAndCanBeCancelled) {
    auto box = root->add<Rect>(10.f, 10.f), other = root->add<Rect>(10.f, 10.f);
    transition().to(
        box, {.x = 100, .width = 30, .time = 100, .delay = 50, .tag = "a", .onComplete = [&] { names += 'x'; }});
    transition().to(other, {.x = 100, .tag = "b", .onComplete = [&] { names += 'o'; }});
    // The wait ends at 60, while the transition tagged "b" is still running, so its letter never
    // comes.
    transition().wait({.time = 60, .onComplete = [&] {
                           names += 'w';
                           transition().cancel("b");
                       }});
    transition().advance(50);
    EXPECT_EQ(box->x, 0);
    // At 100 in all, the 50 of delay are over and half of the 100 of movement is done: x is 50 of
    // 100, and the width is halfway from 10 to 30.
    transition().advance(50);
    EXPECT_EQ(box->x, 50);
    EXPECT_EQ(box->width(), 20);
    transition().advance(1000);
    EXPECT_EQ(names, "wx");
    EXPECT_EQ(box->x, 100);
    EXPECT_EQ(transition().count(), 0u);
}
