/*
 * Checks that two taps at the same instant spend only once. Each entry of the table names a page,
 * the presses that lead to a button and the request it sends; the one test goes there, taps twice
 * and counts the requests.
 */
#include "WalkTest.h"
#include "engine/display/Stage.h"

namespace {
struct Spending {
    const char *name, *entrance;
    std::vector<std::pair<const char*, const char*>> way;    // a text of the row, if it takes one, and what is pressed
    const char* button;
    int action, requests = 1;
};
// GoogleTest finds this through the parameter's type, and PrintToStringParamName makes test names
// of what it writes, so the names must differ and hold only letters, digits or underscores.
void PrintTo(const Spending& spending, std::ostream* out) { *out << spending.name; }

const Spending spendings[] = {
    {"LotteryDraw", "Grand Lottery", {{"", "Prize Pools"}, {"Gold", "Choose"}}, "Draw Ten", 18803},
    {"LotteryTicket", "Grand Lottery", {{"", "Buy Ticket"}}, "OK", 18812},
    {"LotteryGoods", "Grand Lottery",
        {{"", "Prize Pools"}, {"Gold", "Choose"}, {"", "Draw Ten"}, {"", "OK"}, {"", "Shop"}, {"", "Buy"}}, "OK",
        18808},
    {"DiceThrow", "Dice Game", {}, "Throw", 12203},
    {"ScrollCell", "Secret Scrolls", {{"", "Gold"}}, "Cell 2", 21203},
    {"ScrollForGold", "Secret Scrolls", {{"", "Get Scrolls"}}, "Buy", 21207},
    // A miss and the catch
    {"FishingCast", "Cross-Server", {{"", "Fishing"}, {"Lotus Pond", "Set Out"}, {"", "List"}}, "Carp", 21304, 2},
    {"FishingStamina", "Cross-Server", {{"", "Fishing"}, {"", "Buy Stamina"}}, "Buy", 21309},
    {"FishingGoods", "Cross-Server", {{"", "Fishing"}, {"", "Shop"}, {"2 left", "Buy"}}, "OK", 21329},
};

class TwoTapsTest : public WalkTest, public testing::WithParamInterface<Spending> {};
INSTANTIATE_TEST_SUITE_P(, TwoTapsTest, testing::ValuesIn(spendings), testing::PrintToStringParamName());
}

// No time passes between the taps: no reply, no new box and no redrawn page can be what stops the second.
TEST_P(TwoTapsTest, SpendOnce) {
    const Spending& spending = GetParam();
    visit(spending.entrance);
    for (const auto& [row, button] : spending.way) press(row, button);
    passTime(500);

    std::optional<Point> place;
    // If the text is drawn more than once, the last match wins. The place is worked out beforehand
    // and the touches go straight to the stage, so that no helper can let time pass between them.
    for (const auto& text : textsIn(*stage().whole()))
        if (text->text() == spending.button) place = text->contentBounds().middle();
    ASSERT_TRUE(place);
    for (const auto phase : {TouchEvent::began, TouchEvent::ended, TouchEvent::began, TouchEvent::ended})
        stage().touch(phase, place->x, place->y);
    passTime(1000);
    EXPECT_EQ(timesSent(spending.action), spending.requests);
    expectOwnsWhatTheServerSays();
}
