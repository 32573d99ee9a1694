/*
 * Checks a widget that counts down the last ten minutes of a game's day or of its event and ends
 * the game when the event is over. A small view holds the widget and counts how often it is told
 * to end.
 */
#include "scene/page/LastMinutes.h"

#include "ClientTest.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/View.h"

namespace {
struct Game : View {
    Game() : View(stackPopup().newPopup()) {
        const Value event = {{"StartTime", "2026-05-01 00:00:00"}, {"EndTime", "2026-05-03 12:00:00"},
            {"AwardEndTime", "2026-05-04 12:00:00"}};
        const PlayTimes times{event, Value::list({"10:00:00", "22:00:00"})};
        // The times are captured by value because they are local to this constructor, while the
        // widget asks for them later.
        group()->add<page::LastMinutes>([times] { return times; }, [this] { timesOver++; });
    }

    int timesOver = 0;
};

using LastMinutesTest = ClientTest;
}

TEST_F(LastMinutesTest, TheTimeShowsOnceLittleOfItIsLeft) {
    const struct {
        const char* now;
        std::vector<std::string> told;
    } cases[] = {{"2026-05-01 21:49:59", {}}, {"2026-05-01 21:50:00", {"Closes in 00:10:00"}},
        {"2026-05-01 22:00:00", {}}, {"2026-05-03 11:49:59", {}}, {"2026-05-03 11:55:00", {"Ends in 00:05:00"}},
        {"2026-05-03 12:00:00", {}}, {"2026-05-04 11:55:00", {}}};
    for (const auto& [now, told] : cases) {
        login({}, now);
        const auto game = openView<Game>();
        EXPECT_EQ(shownTexts(), told) << now;
        game->close();
    }
}

TEST_F(LastMinutesTest, OnlyTheEndOfTheEventEndsTheGameAndNoBoxIsCutOff) {
    login({}, "2026-05-01 21:59:59");
    const auto game = openView<Game>();
    passTime(2000);
    EXPECT_EQ(game->timesOver, 0) << "the day has closed";

    const auto box = stackPopup().newPopup();
    stage().root()->insert(box);
    setNow("2026-05-03 12:00:00");
    passTime(2000);
    // The event is over, but a box lies open above the game, so the end has to wait until it
    // closes.
    EXPECT_EQ(game->timesOver, 0);
    box->closePopup();
    passTime(3000);
    EXPECT_EQ(game->timesOver, 1);
    EXPECT_EQ(toasts(), std::vector<std::string>{"Event Over"});
}
