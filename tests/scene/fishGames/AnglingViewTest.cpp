/*
 * Plays fishing trips in the view where a tap casts a swinging hook, and holds the screen against
 * what the server has recorded. A test sets out, taps once at (568, 300), which casts nothing yet,
 * and then aims with castAt(), which needs an open pond. Requests pass through faultOf, so a test
 * can have them refused, lost or delayed and then compare both sides with
 * expectWhatTheServerSays(). Waits are in milliseconds and have to cover the way of the hook as
 * well as the answer.
 */
#include "Fault.h"
#include "WalkTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "scene/fishGames/Pond.h"
#include "tools/time.h"
#include "ui/shown.h"

#include <cmath>
#include <numbers>
#include <random>

namespace {
using enum Fault;

class AnglingViewTest : public WalkTest {
protected:
    void setOut(const char* button = "Set Out") {
        visit("Cross-Server");
        press("Fishing");
        press("Lotus Pond", button);
    }

    // In the water, not on the card that tells of it.
    static std::vector<std::shared_ptr<Image>> pictures(const std::string& name) {
        // Without an open pond the result is empty, so a caller that takes front() must know that
        // one is shown.
        const auto ponds = shown<fishingPage::Pond>();
        return ponds.empty() ? std::vector<std::shared_ptr<Image>>() : shownImages(name, ponds.front());
    }

    // Waits until the hook points there, and taps.
    static void castAt(double x, double y) {
        // The hook hangs from (568, 120), points straight down at 0 degrees and turns to positive
        // angles on the left. For (300, 290) this is -atan2(-268, 170), about 57.6 degrees.
        const double angle = -std::atan2(x - 568, y - 120) * 180 / std::numbers::pi;
        // At most 1000 steps of 8 ms: a hook that does not get there ends in a tap anyway, not in
        // an endless loop. Longer steps could let it swing past the narrow range between two
        // looks.
        for (int frame = 0; frame < 1000 && std::abs(pictures("fish_hook").front()->rotation - angle) > 0.6; frame++)
            passTime(8);
        tapAt(568, 400);
    }

    // Of each kind as many as the server has in the water, and its power and score.
    void expectWhatTheServerSays() {
        const Value trip = court().block("CrossFishTrip");
        std::map<std::string, int> lying;
        // A thing that no longer lies there adds 0 but still makes the entry, so a kind that is
        // all caught is expected with no picture. Kinds that share a picture are summed.
        for (const Value& element : trip["MapInfo"].items())
            lying[fishingPage::pictureOf(element["Id"])] += FishBoardMod::isLying(element);
        for (const auto& [name, count] : lying) EXPECT_EQ(pictures(name).size(), std::size_t(count)) << name;
        const std::vector<std::string> texts = shownTexts();
        EXPECT_EQ(std::ranges::count(texts, "Power " + trip["Power"].text()), 1) << trip["Power"].json();
        EXPECT_TRUE(std::ranges::any_of(
            texts, [&](const std::string& text) { return text.starts_with(trip["CurScore"].text() + " / "); }));
    }

    std::function<Fault(int action)> faultOf = [](int) { return none; };

private:
    void SetUp() override {
        // Reads faultOf anew at each request, so a test can replace it midway.
        disturbRequests([this](int action, const Value&) { return faultOf(action); }, 900);
    }
};
}

TEST_F(AnglingViewTest, ATapOnThePlatesCastsNothing) {
    setOut();
    tapAt(568, 300);
    for (const float x : {190.f, 764.f}) tapAt(x, 48);
    passTime(4000);
    EXPECT_EQ(timesSent(21304), 0);
}

TEST_F(AnglingViewTest, ATapThatComesTooLateToLetGoCastsNothing) {
    setOut();
    tapAt(568, 300);
    castAt(300, 290);    // a carp
    // Waits up to 5 s for the catch to be sent. The tap 50 ms later must not lead to a second
    // 21304.
    for (int waited = 0; waited < 500 && timesSent(21304) == 0; waited++) passTime(10);
    passTime(50);
    tapAt(568, 400);
    passTime(4000);
    EXPECT_EQ(timesSent(21304), 1);
}

TEST_F(AnglingViewTest, AStageIsWonWithTheHook) {
    setOut();
    look("fishing_stage");
    tapAt(568, 300);
    castAt(730, 450);    // the keg
    passTime(700);
    picture("fishing_blast");
    passTime(1500);
    // The keg costs 1 of the 16 Power that a trip starts with.
    EXPECT_TRUE(sees("40 / 70"));
    EXPECT_TRUE(sees("Power 15"));

    press("Tackle");
    press("Temple Bell", "Use");
    back();
    const auto sturgeon = pictures("fish_sturgeon").front();
    const float x = sturgeon->x;
    passTime(1000);
    EXPECT_EQ(sturgeon->x, x) << "nothing swims";
    castAt(x, sturgeon->y);
    passTime(1100);
    picture("fishing_pull");
    tapAt(568, 300);    // lets it go
    passTime(1500);
    // The record is JSON inside a string. Its [2][1] and [2][2] say where the sturgeon was let go,
    // and the next cast has to aim there.
    const Value stopped = Value::parse(sent(21304)["CurHookElement"].text());
    EXPECT_LT(stopped[2][2].integer(), 500) << "it hangs higher than before";
    castAt(stopped[2][1].number(), stopped[2][2].number());
    passTime(3500);
    // Field 3 of the record and the Power of the second cast make 5 together, the price of a whole
    // sturgeon, so letting go does not change what it costs.
    EXPECT_EQ(sent(21304)["CostPower"].integer() + stopped[3].integer(), 5);
    EXPECT_TRUE(sees("80 / 70"));
    expectWhatTheServerSays();
    picture("fishing_won");

    press("List");
    EXPECT_TRUE(sees("Score 80/70"));
    press("Use the Hook");
    tapAt(568, 300);
    press("Next Stage");
    press("OK");
    EXPECT_TRUE(sees("Reach 200 points with 18 Power"));
    expectWhatTheServerSays();
    back();
    expectOwnsWhatTheServerSays();
    // Each round leaves the pond in the middle of a cast, and the 3 s after it give the cast time
    // to come to its end without a pond.
    expectNothingLeft(
        [&] {
            press("Lotus Pond", "Continue");
            tapAt(568, 300);
            castAt(20, 240);
            back();    // while the hook is out
            passTime(3000);
            forgetRequests();
        },
        3);
}

TEST_F(AnglingViewTest, TheEndOfTheEventWaitsForTheAnswerToACatchAndLeavesWhatStillHangsOnTheHook) {
    faultOf = [](int action) { return action == 21304 ? late : none; };
    // In the first round the catch is sent and its answer is late, in the second the event ends
    // with the hook still on its way. So 21304 goes out once, then not at all, which is what the
    // comparison with isUp says.
    for (const bool isUp : {true, false}) {
        enter();
        forgetRequests();
        setOut(isUp ? "Set Out" : "Continue");
        tapAt(568, 300);
        castAt(300, 290);    // a carp
        for (int waited = 0; isUp && waited < 500 && timesSent(21304) == 0; waited++) passTime(10);
        // Ends the event for the client alone. The court keeps its date, so enter() opens the
        // event again for the second round.
        fishGamesMod().setActivityData({{"EndTime", secToDate(Court::now())}});
        passTime(1050);
        EXPECT_EQ(toasts(), std::vector<std::string>{"Event Over"});
        passTime(1000);
        EXPECT_TRUE(shown<fishingPage::Pond>().empty());
        EXPECT_EQ(timesSent(21304), isUp);
    }
}

TEST_F(AnglingViewTest, TackleWorksOnThingsWhereTheySwim) {
    setOut();
    tapAt(568, 300);
    passTime(1000);
    press("Tackle");
    press("Casting Net", "Use");
    press("Sturgeon");
    press("OK");
    press("Dragon Gate Charm", "Use");
    press("Carp");
    back();
    passTime(500);
    picture("fishing_turned");
    expectWhatTheServerSays();
    const Value turned = court().block("CrossFishTrip")["MapInfo"][sent(21313)["ElementUuid"]];
    // expectWhatTheServerSays() counts the pictures but does not look at their places.
    EXPECT_EQ(pictures("fish_golden_carp").front()->x, turned["x"].number());
}

TEST_F(AnglingViewTest, WhateverBecomesOfACastTheScreenShowsWhatTheServerHas) {
    setOut();
    tapAt(568, 300);
    std::int64_t power = 16;
    for (const Fault fault : {refused, lost, answerLost, late}) {
        // The lambda keeps isFirst between calls, so just the first cast meets the fault. Other
        // actions do not use it up, because && stops before the exchange.
        faultOf = [fault, isFirst = true](int action) mutable {
            const bool isHit = action == 21304 && std::exchange(isFirst, false);
            return isHit ? fault : none;
        };
        castAt(20, 240);    // at nothing
        for (int tap = 0; tap < 20; tap++) tapAt(568, 400), passTime(20);
        passTime(3000);
        // Only a cast that reached the server costs Power: 16 stays through refused and lost, then
        // falls to 15 and 14.
        power -= fault == answerLost || fault == late;
        EXPECT_EQ(court().block("CrossFishTrip")["Power"], power) << int(fault);
        expectWhatTheServerSays();
    }

    castAt(300, 290);    // a carp, and the waters close before it is up
    fishGamesMod().setActivityData(Value::parse(R"({"OpenTime": ["00:00:00", "00:00:01"]})"));
    passTime(4000);
    tapAt(568, 400);    // asks the server
    passTime(100);
    expectWhatTheServerSays();
}

TEST_F(AnglingViewTest, ABadLineNeverPartsTheScreenFromTheServer) {
    setOut();
    const Value dates = court().block("CrossFishActivity").copy();    // which come nearer with each trip
    // The fixed seed makes a failure repeatable. Faults and waits draw from the same generator, so
    // one request more or less changes all that follows.
    std::mt19937 chance(21);
    const std::vector<const char*> answers{"Choose", "OK", "Next Stage", "End Trip"};
    int trips = 1;
    for (int tap = 0; tap < 1500; tap++) {
        faultOf = [&](int) { return chance() % 6 == 0 ? Fault(chance() % 5) : none; };
        const auto answer = std::ranges::find_if(answers, [&](const char* text) { return bool(sees(text)); });
        if (answer != answers.end()) press(*answer);
        else tapAt(568, 300);
        passTime(double(chance() % 600));
        // After every 50th tap the faults stop and both sides get 10 s to agree. Tap 1499 is one
        // of these, so the login after the loop meets no faults either.
        if (tap % 50 != 49) continue;
        faultOf = [](int) { return none; };
        passTime(5000);
        tapAt(568, 300);    // it may have to ask the server first
        passTime(5000);
        if (sees("Trip Over")) press("OK");
        for (const char* way : {"Continue", "Set Out"})
            if (sees(way)) press("Lotus Pond", way), trips++;
        // Stamina and dates are put back, or they could run out before the last tap.
        court().block("CrossFishRole")["VitData"].set("Remaining", 10);
        court().block("CrossFishActivity").merge(dates.copy());
        expectWhatTheServerSays();
    }
    EXPECT_GT(trips, 3);
    enter();    // what was won with an answer that got lost comes with the next login
    expectOwnsWhatTheServerSays();
}
