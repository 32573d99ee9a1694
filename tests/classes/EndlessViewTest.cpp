/*
 * Drags, flings and jumps through lists of rows 100 high in a window 600 high, and checks which
 * rows are in use, where the content rests and when more is asked for. `Rows` works on top of
 * either list class, one growing down and one up, and supplies the rows, their places and the
 * requests. A request only stores its answer, so a test decides when and with what count the list
 * hears back. Slow drags of 3000 ms test the position alone, while quicker ones set off a fling.
 */
#include "ClientTest.h"
#include "classes/EndlessViewUp.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/Finger.h"
#include "ui/widgets/animations.h"

namespace {
constexpr float rowHeight = 100;

struct Row : EndlessRow {
    explicit Row(int item) : title(add<Text>(std::to_string(item))) {
        auto button = add<Rect>(200.f, rowHeight);
        // Counts on the row object, not on the item, so a test has to look at the row that shows
        // the item it tapped.
        btnClick(*button, [this] { presses++; });
    }
    void update(int newIndex) override {
        title->setText(std::to_string(newIndex));
        updates++;
    }
    std::shared_ptr<Text> title;
    int presses = 0, updates = 0;
};

// The base depends on the parameter, so its members need `List::`, and a plain `Row` means the one
// above and not a type of the base.
template <class List> class Rows : public List {
public:
    int asked = 0;
    std::function<void(int)> answer;
    float direction = 1;
    float firstY = rowHeight / 2;

    std::string shown() const {
        std::string items;
        for (const auto& row : List::getContents()) items += static_cast<Row&>(*row).title->text() + " ";
        return items;
    }
    int updates() const {
        int sum = 0;
        // Rows made for their first item count 0, so the sum tells how often rows were filled
        // again.
        for (const auto& row : List::getContents()) sum += static_cast<Row&>(*row).updates;
        return sum;
    }

private:
    EndlessView::Row createContent(int index) override { return std::make_shared<Row>(index); }
    std::optional<Point> calContentPos(int index) const override {
        // Row 3 is at 50 + 100 * 2 = 250 in a list that grows down, and at 550 - 100 * 2 = 350 in
        // one that grows up.
        return Point{300, firstY + direction * rowHeight * float(index - 1)};
    }
    void getMoreContent(std::function<void(typename List::More)> done) override {
        asked++;
        answer = [done](int count) { done({count}); };
    }
};

class EndlessViewTest : public ClientTest {
protected:
    std::shared_ptr<Rows<EndlessView>> list(EndlessList look) {
        look.width = look.height = 600;
        auto made = stage().scenes()->add<Rows<EndlessView>>();
        made->create(look);
        return made;
    }
};
}

TEST_F(EndlessViewTest, RowsThatLeaveAtOneEndComeBackAtTheOther) {
    const auto rows = list({.initContentCount = 30});
    EXPECT_EQ(rows->shown(), "1 2 3 4 5 6 7 8 9 10 ");
    // At x 50 the finger is beside the buttons, at x 300 on them. 140 points keep the rows as they
    // are, and 20 more send row 1 to the end as row 11.
    drag({50, 500}, {50, 360}, 3000);
    EXPECT_EQ(rows->shown(), "1 2 3 4 5 6 7 8 9 10 ");
    drag({50, 500}, {50, 480}, 3000);
    EXPECT_EQ(rows->shown(), "2 3 4 5 6 7 8 9 10 11 ");
    drag({300, 300}, {300, 500}, 3000);
    EXPECT_EQ(rows->shown(), "1 2 3 4 5 6 7 8 9 10 ") << "a drag may begin on a button";
    const auto& first = static_cast<Row&>(*rows->getContents().front());
    tapAt(300, 80);
    EXPECT_EQ(first.presses, 1) << "only a tap presses, not a drag";
}

TEST_F(EndlessViewTest, AFlingSlowsDownAndComesBackFromBeyondTheEnds) {
    const auto rows = list({.initContentCount = 12, .minContentCount = 12});
    drag({300, 500}, {300, 400});
    const float atRelease = rows->contentY();
    passTime(1000);
    EXPECT_LT(rows->contentY(), atRelease - 100);
    const float atRest = rows->contentY();
    passTime(500);
    EXPECT_EQ(rows->contentY(), atRest);
    // Four drags of 450 are more than the content can have moved, so they end beyond the start.
    for (int i = 0; i < 4; i++) drag({300, 100}, {300, 550}, 3000);
    EXPECT_GT(rows->contentY(), 100) << "the content follows the finger beyond its start";
    passTime(700);
    EXPECT_EQ(rows->contentY(), 20);
    EXPECT_EQ(rows->updates(), 0) << "all rows were there from the start";
}

TEST_F(EndlessViewTest, APullBeyondTheEndAsksForMoreOnce) {
    const auto rows = list({.initContentCount = 10});
    // The last row ends 50 points above the lower edge: 600 - 50 - 1000 = -450.
    const float end = 600 - 50 - 10 * rowHeight;
    const auto pull = [&] {
        rows->contentMove(end);
        drag({50, 300}, {50, 200}, 3000);
        passTime(10);
    };
    pull();
    EXPECT_EQ(rows->asked, 1);
    // The first request has no answer yet, so this pull must not send another.
    pull();
    EXPECT_EQ(rows->asked, 1);
    // The same count as before means that nothing was added. The message waits until the list is
    // back at its end.
    rows->answer(10);
    passTime(500);
    EXPECT_TRUE(toasts().empty()) << "the list still comes back";
    passTime(200);
    EXPECT_EQ(toasts(), std::vector<std::string>{"There is nothing more."});
    EXPECT_EQ(rows->contentY(), end);
    pull();
    EXPECT_EQ(rows->asked, 2);
    passTime(700);
    rows->answer(13);
    passTime(220);
    // Three rows came, but the list moves on by the height of one.
    EXPECT_EQ(rows->contentY(), end - 100) << "the new rows show";
    EXPECT_EQ(rows->getContents().back()->index, 13);
    pull();
    rows->removeSelf();
    rows->answer(20);
    passTime(100);
}

TEST_F(EndlessViewTest, AStiffListStopsAtItsEnds) {
    const auto rows = list({.initContentCount = 30, .bounce = false});
    drag({300, 100}, {300, 400}, 3000);
    EXPECT_EQ(rows->contentY(), 20);
    rows->scrollViewToIndex(30);
    EXPECT_EQ(rows->contentY(), 600 - 50 - 30 * rowHeight);
    // Without a bounce nothing can be pulled beyond the end, so reaching it is enough to ask.
    EXPECT_EQ(rows->asked, 1);
}

TEST_F(EndlessViewTest, AJumpFillsEachRowOnce) {
    const auto rows = list({.initContentCount = 100000});
    for (const auto& [index, first] : {std::pair{90000, 89999}, {90000, 89999}, {500, 499}, {1, 1}}) {
        const int before = rows->updates();
        rows->scrollViewToIndex(index);
        // The middle of the row comes to the upper edge: row 500 is at 50 + 49900 = 49950. Row 506
        // is then 600 further down, at the lower edge, hence the 6 below.
        EXPECT_EQ(rows->contentY(), -rowHeight * (float(index) - 0.5f));
        EXPECT_LE(rows->getContents().front()->index, index);
        EXPECT_GE(rows->getContents().back()->index, index + 6);
        EXPECT_LE(rows->updates() - before, 10);
    }
}

TEST_F(EndlessViewTest, AJumpEndsTheBounce) {
    const auto rows = list({.initContentCount = 100});
    drag({300, 100}, {300, 500}, 100);
    passTime(100);
    // The list is still on its way back from the drag, and that movement must not pull it away
    // from row 50.
    rows->scrollViewToIndex(50);
    const float there = rows->contentY();
    passTime(1000);
    EXPECT_NEAR(rows->contentY(), there, 1);
}

TEST_F(EndlessViewTest, AListThatGrowsUpwardsAsksAtItsTop) {
    auto rows = stage().scenes()->add<Rows<EndlessViewUp>>();
    // Both are set before `create`, which needs the places of the rows.
    rows->direction = -1;
    rows->firstY = 550;
    rows->create({.initContentCount = 10, .width = 600, .height = 600});
    for (int i = 0; i < 2; i++) drag({50, 50}, {50, 590}, 3000);
    passTime(10);
    EXPECT_EQ(rows->asked, 1);
    passTime(700);
    const float top = rows->contentY();
    rows->answer(30);
    passTime(220);
    // New rows come in above, so the content moves down to show one.
    EXPECT_EQ(rows->contentY(), top + 100);
    for (int i = 0; i < 2; i++) drag({300, 50}, {300, 590}, 3000);
    EXPECT_GT(rows->getContents().front()->index, 5);
    for (int i = 0; i < 5; i++) drag({300, 590}, {300, 50}, 3000);
    passTime(700);
    EXPECT_EQ(rows->contentY(), 0);
    EXPECT_EQ(rows->shown(), "1 2 3 4 5 6 7 8 9 10 ");
}
