// What a page does when the server refuses something that it asked for, or never answers.
#include "Holdings.h"
#include "WalkTest.h"
#include "interceptRequests.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "practice/paths.h"

namespace {
// Sets the answers of chosen actions in place of the server's. The map is looked up at each
// request, so a test can change it between two presses and let the first request through but not
// the next.
class RefusalTest : public WalkTest {
protected:
    RefusalTest() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            const auto own = answers.find(action);
            if (own == answers.end()) return server(action, fields, answer);
            // An empty value swallows the request. Otherwise a copy is handed out, so what a page
            // does to its reply does not reach the stored one.
            if (own->second) answer(own->second.copy());
        });
    }

    void refuseAll() {
        // Refuses 10005 up to 24999. What comes up to 10004 still reaches the practice server, so
        // a login after this succeeds.
        constexpr int lastOfLogin = 10004, last = 25000;
        for (int action = lastOfLogin + 1; action < last; action++)
            answers[action] = Court::refusal("Refused " + std::to_string(action));
    }

    std::map<int, Value> answers;    // in place of the practice server's; none: it never comes
};
}

TEST_F(RefusalTest, HeirsAreShownWithoutTheMatchmaker) {
    answers[13701] = Court::refusal("The matchmaker is away.");
    visit("Heirs");
    EXPECT_TRUE(sees("Ping"));
}

TEST_F(RefusalTest, ARoomThatWouldStayEmptyIsNotEntered) {
    // The two actions are refused at once, and each room must show the reason of its own.
    answers = {{14101, Court::refusal("No shop")}, {11201, Court::refusal("No hall")}};
    for (const auto& [entrance, refusal] : {std::pair{"Hunt Shop", "No shop"}, {"Throne Hall", "No hall"}}) {
        visit(entrance);
        EXPECT_EQ(lastToast(), refusal);
        EXPECT_TRUE(isAtPalace()) << entrance;
    }
}

TEST_F(RefusalTest, WhatIsRefusedWithoutAReasonIsToldInCommonWords) {
    // Has a Stat but no Info, so the page has no words of the server to show.
    answers[18701] = {{"Stat", 1}};
    visit("Allied Countries");
    EXPECT_EQ(lastToast(), "That is not possible now. Please try again later.");
}

TEST_F(RefusalTest, AGreyButtonSaysWhy) {
    const struct {
        const char *entrance, *tab, *button, *told;
    } cases[] = {{"Events", "Drill Fights", "Claim", "There is nothing to claim."},
        {"Dragons", "Achievements", "Claim", "There is nothing to claim."},
        {"Friends", "Friends", "Give", "Buy a gift in the Gift Shop first."}};
    for (const auto& [entrance, tab, button, told] : cases) {
        visit(entrance);
        press(tab);
        press(button);
        EXPECT_EQ(lastToast(), told) << entrance;
    }
}

TEST_F(RefusalTest, WhatOnlyServesAnEventsPlayIsRefusedOnceThatIsOverThoughNotAtNight) {
    const struct {
        const char *event, *block, *tab, *button;
    } cases[] = {{"Naadam", "CrossNaadamActivity", "Steppe", "Buy Stamina"},
        {"Academy Contest", "CrossContendActivity", "Ministers", "Recall"},
        {"Academy Contest", "CrossContendActivity", "Ministers", "Quick Recall"},
        {"Island", "CrossIslandActivity", "Captives", "Ask for Help"},
        {"Island", "CrossIslandActivity", "Captives", "Plead"}};
    // Each button is pressed twice, in a running event and in one that ended a minute ago. The
    // comparison fails both when the message is missing after the end and when it comes too early.
    for (const auto& [event, block, tab, button] : cases)
        for (const bool isOver : {false, true}) {
            // A new court each time, so the end set for one round does not reach the next.
            court() = Court();
            court().block("NaadamRole").set("MinisterCfgId", 5);
            court().block(block).set("OpenTime", Value::list({"13:00:00", "20:00:00"}));
            if (isOver) court().block(block).set("EndTime", Court::timeOf("now-60"));
            enter();
            visit("Cross-Server");
            for (const char* text : {event, tab, button}) press(text);
            EXPECT_EQ(lastToast() == "The event has ended. Only its rewards remain.", isOver)
                << event << ", " << button;
        }
}

TEST_F(RefusalTest, AnOfferThatIsStillOpenAfterTheEndOfAnEventSellsNothing) {
    const struct {
        const char *entrance, *end;
        std::vector<const char*> way;
        const char* deal;
    } cases[] = {
        {"Cross-Server", "CrossIslandActivity.EndTime", {"Island", "Enter", "More Stamina"}, "Buy"},
        {"Cross-Server", "CrossRehearseActivity.EndTime", {"Rehearsal", "Tricks"}, "Use"},
        {"Cross-Server", "CrossRehearseActivity.EndTime", {"Rehearsal"}, "Change"},
        {"Cross-Server", "CrossContendActivity.EndTime", {"Academy Contest", "Ministers", "Quick Recall"}, "OK"},
        {"Dumplings", "Dumplings.Activity.EndTime", {"Pot", "Buy Stamina"}, "Buy"},
    };
    // The event ends 30 seconds after the court is set up. The way to the offer is walked before
    // that, then 40 seconds pass with the offer open, and only then is the deal pressed.
    for (const auto& [entrance, end, way, deal] : cases) {
        court() = Court();
        court().block("RehearseRole").set("MinisterCfgId", 12);
        court().give(Value::parse("[[9105, 1, 1]]"), "rehearsal1");
        // Finds the table that holds the last name of the dotted path, so that this one field can
        // be set.
        const auto [event, key] = practicePaths::placeIn(court().account(), end);
        event.set(key, Court::timeOf("now+30"));
        enter();
        visit(entrance);
        for (const char* text : way) press(text);
        // Taken once the offer is open, so what the way there gave or cost does not count.
        const Holdings before = Holdings::of(court());
        passTime(40'000);
        press(deal);
        EXPECT_TRUE(lastToast().ends_with("has ended. Only its rewards remain.")) << end << ": " << lastToast();
        EXPECT_EQ(Holdings::of(court()), before) << end;
    }
}

TEST_F(RefusalTest, AProposalThatIsGoneLeavesTheList) {
    visit("Heirs");
    press("Proposals");
    // Set after the list has been shown. Accepting is refused, and the list asked for anew comes
    // back empty, so the page must drop Aiko by itself.
    answers[13713] = {{"Stat", 100}, {"Info", "She is married."}};
    answers[13707] = {{"Stat", 0}, {"AskSeekList", Value::table()}};
    press("Aiko", "Accept");
    EXPECT_TRUE(sees("Nobody has proposed."));
}

TEST_F(RefusalTest, AWrongPasswordOfATeamCanBeCorrected) {
    court().state("AlliesTeams")["t1"].set("PassWord", "reed");
    visit("Allied Countries");
    press("Missions");
    press("Village", "Find Team");
    // Meant for the first password alone: the map is cleared at the end of each round, so the
    // second one, reed, reaches the practice server, which knows it from the team.
    answers[18764] = Court::refusal("Wrong password.");
    for (const char* password : {"read", "reed"}) {
        press("Well Diggers", "View");
        type(password);
        press("OK");
        answers.clear();
    }
    // Looks at what was sent, so a box that kept the first password would be found out.
    EXPECT_EQ(sent(18764)["PassWord"], "reed");
    EXPECT_TRUE(sees("Lady Suyin"));
}

TEST_F(RefusalTest, TheDragonsDotStaysUntilTheServerHasToldWhatIsNew) {
    // Once the server refuses, once it never answers. The answer is set after the login and before
    // the visit, and the dot must outlast both.
    for (const Value& answer : {Court::refusal("Busy"), Value()}) {
        enter();
        answers[21401] = answer;
        visit("Dragons");
        backToPalace();
        EXPECT_TRUE(dragonEmperorMod().getDragonEmperorRedPoint()) << answer.json();
    }
}

TEST_F(RefusalTest, WhoAsksForNothingIsToldOfNoRefusal) {
    refuseAll();
    // Runs the login with and without the invitations and then waits two minutes, so that what the
    // palace asks for at intervals is refused as well.
    for (const bool isGreeted : {false, true}) {
        hasSeenInvitations = !isGreeted;
        enter();
        passTime(120000);
        EXPECT_EQ(toasts(), std::vector<std::string>());
    }
}

TEST_F(RefusalTest, WhatAScreenAsksForByItselfIsRefusedWithoutAWord) {
    for (const char* entrance : {"Beast Raid", "Festival", "Naval Battle"}) {
        // The round before has left nearly everything refused, and the page must first open with
        // real answers.
        answers.clear();
        visit(entrance);
        passTime(1000);
        // Toasts from the opening are not counted, just those from the 40 seconds of refusals in
        // which nothing is pressed.
        const std::size_t before = toasts().size();
        refuseAll();
        passTime(40000);
        EXPECT_EQ(toasts().size(), before) << entrance << ": " << lastToast();
    }
}
