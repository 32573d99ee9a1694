/*
 * Closes an activity screen in six ways and compares the order in which it ticks, cleans up and
 * hands over. A small screen writes one letter for each of these into a string owned by the test,
 * so a missing, doubled or misplaced step shows in the text.
 */
#include "scene/activity/ActivityScreen.h"

#include "ClientTest.h"
#include "ui/Finger.h"

namespace {
using ActivityScreenTest = ClientTest;

// Tells what happens to it: t for a tick, c for its clean-up, h for the hand-over.
class Poster : public ActivityScreen {
public:
    explicit Poster(std::string& log) : ActivityScreen(Backdrop{}), told(log) {
        group()
            ->add<Button>(ButtonLook{.label = {.text = "Back"}, .onRelease = [this] { leaveSoon(); }})
            ->setXY(99, 99);
        // Captures the log alone and not the screen, so the hand-over needs no member of it when
        // it runs after the clean-up.
        handOver([&log] { log += 'h'; });
        leaveOn("close_poster");
        everySecond(*group(), [this] { told += 't'; });
    }
    void answerBackKey() {
        onBackEvent("leave_poster", [this] { leave(); });
    }

private:
    void closed() override { told += 'c'; }

    // Refers to the test's string, which is declared before the poster and so outlives it.
    std::string& told;
};

void pressBack() { stackPopup().closeTopPopup(); }
}

TEST_F(ActivityScreenTest, EveryRoadClosesItOnceAndOnlyALogoutHandsNothingOver) {
    const struct {
        const char* road;
        std::function<void(Poster&)> take;
        const char* told;
    } cases[] = {
        {"its control", [](Poster&) { tapAt(99, 99), tapAt(99, 99); }, "tch"},
        {"its event", [](Poster&) { eventManager().dispatchEvent("close_poster"); }, "tch"},
        {"the key, twice", [](Poster&) { pressBack(), pressBack(); }, "tch"},
        {"the key, answered", [](Poster& it) { it.answerBackKey(), pressBack(); }, "tch"},
        {"the key, not answered", [](Poster&) { pressBack(); }, "tch"},
        {"a logout", [this](Poster&) { logout(); }, "tc"},
    };
    login();
    for (const auto& [road, take, expected] : cases) {
        std::string told;
        const auto poster = openView<Poster>(told);
        take(*poster);
        // 2500 ms have room for further ticks, so the single t also proves that the ticking ends
        // with the screen.
        passTime(2500);
        EXPECT_EQ(told, expected) << road;
        poster->close();
    }
}
