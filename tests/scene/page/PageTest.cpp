/*
 * Exercises the life of a page: how it opens, fetches, takes requests, grows old and closes, and
 * how the way back leads through several pages. Server answers are imitated by storing the Done
 * objects handed out. Calling one is a reply, and letting go of it uncalled is a refusal or a
 * failed load, which is why clearing a vector is a step of its own in many tests. refresh() and
 * passTime() stand for the moments at which a page looks at its data again.
 */
#include "engine/display/Stage.h"
#include "enum/CHAT.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "scene/page/ShownPage.h"
#include "scene/page/fights.h"
#include "scene/page/pageTurner.h"
#include "scene/page/price.h"
#include "tools/time.h"
#include "ui/widgets/StackPopup.h"

using namespace page;

namespace {
using PageTest = ShownPage;

// Each page made here can lead to the next in three ways: as a scene, as an overlay, or opened
// directly above the current page. The name in the params is written out, so a test can tell which
// of these otherwise equal pages is on top.
Page linkedPage(const Value& params) {
    const auto write = [params](Sheet& sheet) {
        sheet.paragraph("Page " + params["Name"].text());
        sheet.button({"Scene", [] { sceneManager().goTo("test.secondPage", {{"Name", "second"}}); }});
        sheet.button({"Overlay", [] { sceneManager().showOverlay("test.overlayPage", {{"Name", "overlay"}}); }});
        sheet.button({"Above", [] { open(linkedPage({{"Name", "above"}})); }});
    };
    return {"Linked", {{.show = write}}};
}
// Nothing reads these constants again. Constructing them makes the names known to sceneManager(),
// which is given only the strings.
const PageName firstPage("test.firstPage", linkedPage), secondPage("test.secondPage", linkedPage),
    overlayPage("test.overlayPage", linkedPage);
}

TEST_F(PageTest, TakesOneRequestAtATimeHoweverItEnds) {
    std::vector<Done> waiting;
    int bought = 0, shown = 0;
    const Handle page = show([&](Sheet& sheet) {
        sheet.status("Bought", amount(bought));
        const auto tell = [&] {
            shown++;
            page::notice({.text = "Thank you"});
        };
        // The stored Done carries tell along, so the notice appears only when the test answers,
        // not when the button is pressed.
        sheet.button({"Buy", [&, tell](const Done& done) { waiting.push_back(done.after(tell)); }});
    });
    press("Buy");
    // The first request is still unanswered, so this press must not reach the callback.
    press("Buy");
    ASSERT_EQ(waiting.size(), 1);
    bought++;
    // A Done can be called with whatever a reply brings, so it fits callbacks of differing
    // signatures.
    waiting[0](Value(), 7, "any arguments");
    EXPECT_TRUE(sees("Thank you"));
    press("OK");
    EXPECT_TRUE(sees("Bought 1"));

    press("Buy");
    waiting.clear();    // refused
    // Letting go of the Done ended the request, so the button takes a press again. Otherwise one
    // refusal would block it for good.
    press("Buy");
    ASSERT_EQ(waiting.size(), 1);
    page.close();
    // The page is closed, yet what was attached with after() still runs and raises shown to 2.
    // Only the notice it asks for is held back.
    waiting[0]();
    EXPECT_EQ(shown, 2) << "a late reply is taken";
    EXPECT_FALSE(sees("Thank you")) << "but opens nothing";
}

TEST_F(PageTest, IsWrittenOnceWhenItOpens) {
    switches().BUILDVER = true;    // else each drawing is checked by a second one
    int written = 0;
    const Handle page = show([&](Sheet&) { written++; });
    passTime(100);
    EXPECT_EQ(written, 1);
}

TEST_F(PageTest, WhatADrawingChangesAgainAndAgainIsReported) {
    // Level is 2 after the first drawing and stays so, which is allowed. Progress falls from 30 to
    // 20 in the first drawing and from 20 to 10 in the second, so only that change is reported, as
    // [20,10].
    const Value stove{{"Progress", 30}, {"Level", 1}};
    const Handle page = show([&](Sheet&) {
        stove.set("Level", 2);    // brought up to the moment
        stove.add("Progress", -10);
    });
    page.close();
    ASSERT_EQ(reports.size(), 1);
    EXPECT_TRUE(reports[0].ends_with(R"(has changed {"Progress":[20,10]})")) << reports[0];
    reports.clear();
}

TEST_F(PageTest, ADoubleTapSpendsGoldOnceAlthoughTheAnswerIsQuick) {
    int bought = 0;
    // The answer comes within the call, so waiting for a reply cannot be what stops the second
    // tap.
    const auto buy = [&](const Done& done) {
        bought++;
        done();
    };
    const Handle page = show([&](Sheet& sheet) {
        sheet.row({.title = "Stamina", .actions = {{.label = "Buy", .run = buy, .cost = goldPrice(50)}}});
    });
    // The second tap comes 120 ms after the first and is ignored. The third comes another 600 ms
    // later and counts as a new purchase.
    for (const int wait : {120, 600}) {
        tapText("Buy");
        passTime(wait);
    }
    EXPECT_EQ(bought, 1);
    tapText("Buy");
    EXPECT_EQ(bought, 2);
}

TEST_F(PageTest, AQuestionAboutAPriceIsSilencedForTheDayUntilItCostsMore) {
    int bought = 0;
    std::int64_t gold = 50;
    const char* wanted = "Buy a ticket for {price}? It is number 7.";
    // The price is filled in where {price} stands. The writer reads both wanted and gold anew at
    // each drawing, so the steps below can change them.
    show([&](Sheet& sheet) {
        const auto buy = [&](const Done& done) { bought++, done(); };
        sheet.button(withPrice({.label = "Buy", .run = buy, .question = wanted}, goldPrice(gold)));
    });
    updateTaskMod().pauseTask();    // which would set the clock back
    // The steps build on each other and must keep their order. An empty list of answers means that
    // no question is expected. A tick followed by "Cancel" silences nothing; ticked with "OK" at
    // 50, the question stays away at 40 and for another number in its text, but returns at 60 or
    // for other words. The last step has the ticked question at 50 again, so only the new date can
    // bring it back.
    const struct {
        const char* what;
        std::function<void()> change;
        std::vector<const char*> answers;
    } steps[] = {{"ticked, but refused", [] {}, {"Don't ask again today", "Cancel"}},
        {"ticked", [] {}, {"Don't ask again today", "OK"}}, {"silenced", [] {}, {}},
        {"another number", [&] { wanted = "Buy a ticket for {price}? It is number 18."; }, {}},
        {"cheaper", [&] { gold = 40; }, {}}, {"dearer", [&] { gold = 60; }, {"OK"}},
        {"something else", [&] { wanted = "Buy a horse for {price}?", gold = 50; }, {"OK"}},
        {"another day", [&] { wanted = "Buy a ticket for {price}? It is number 7.", setNow("2026-05-02 08:00:00"); },
            {"OK"}}};
    for (const auto& [what, change, answers] : steps) {
        change();
        refresh();
        const int before = bought;
        press("Buy");
        // empty() adds 1 where the purchase must go through at once, and 0 where it has to wait
        // for an answer.
        EXPECT_EQ(bought, before + answers.empty()) << what;
        for (const char* answer : answers) press(answer);
    }
    // Of the eight steps only the first, which was cancelled, buys nothing.
    EXPECT_EQ(bought, 7);
}

TEST_F(PageTest, TheMarkOfAQuizStandsAtItsQuestionAndNotAtAnAnswer) {
    const auto write = [](Sheet& sheet) {
        sheet.row({.title = "What is the sky like?", .hasDot = true});
        sheet.row({.title = "Yellow", .actions = {{"Choose", [] {}}}});
    };
    const Handle quiz = openBox({.title = "Quiz", .tabs = {{.show = write, .hasDot = [] { return true; }}}});
    // Both the tab and the question ask for a dot, yet the whole box may show only one.
    EXPECT_EQ(shownImages("red_dot", quiz.shown.lock()).size(), 1u);
}

TEST_F(PageTest, TheChatOfThosePlayingIsOpenToItsMembersAndShowsWhatIsUnread) {
    const auto openWith = [](const char* channel) {
        return open({.title = "Test", .tabs = {{.show = [](Sheet&) {}}}, .rules = [] {}, .chat = channel}).shown.lock();
    };
    // The message is pushed as from the server and needs a moment to arrive before the dot can be
    // looked for.
    const auto write = [](int id) {
        court().push(301, {{"Id", id}, {"Channel", CHAT::ALLIANCE}, {"RoleGuid", "55"}, {"Name", "Stranger"},
                              {"Text", "To arms!"}, {"Time", secToDate(Court::now())}});
        passTime(1000);
    };
    EXPECT_TRUE(shownImages("glyph_chat", openWith(CHAT::TEAM)).empty()) << "without a team";
    back();
    const auto page = openWith(CHAT::ALLIANCE);
    write(9001);
    look("page_chat");
    EXPECT_TRUE(seesDot());
    // Opening the chat is what marks the message as read. The page below learns of it when it is
    // refreshed.
    tap(*shownImages("glyph_chat", page).at(0));
    EXPECT_TRUE(sees("To arms!"));
    back();
    refresh();
    EXPECT_FALSE(seesDot());
}

TEST_F(PageTest, ATabWaitsForItsOwnReplyAndCanBeTriedAgain) {
    std::vector<Done> waiting;
    // Each fetch only stores its Done, so the test decides in which order the tabs are answered,
    // and whether at all.
    const auto tab = [&](const char* label) {
        return page::Tab{.label = label,
            .show = [](Sheet& sheet) { sheet.paragraph(sheet.fetched["Text"].text()); },
            .fetch = [&](const Done& done) { waiting.push_back(done); }};
    };
    page::Tab locked = tab("Three");
    locked.locked = [] { return "Unlocks at level 9."; };
    open({.title = "Test", .tabs = {locked, tab("One"), tab("Two")}, .fetchOn = {"changed"}});
    press("Three");
    EXPECT_EQ(lastToast(), "Unlocks at level 9.");
    press("Two");
    // One request came from opening the page and one from tapping "Two"; tapping the locked tab
    // asked for nothing.
    ASSERT_EQ(waiting.size(), 2);
    // This answers the tab that was left. Its text must not appear under "Two", and it must not
    // count as a failure of "Two" either.
    waiting[0](Value{{"Text", "of the first"}});
    EXPECT_FALSE(sees("of the first"));
    EXPECT_FALSE(sees("Try Again"));
    waiting.clear();
    EXPECT_TRUE(sees("could not be loaded"));
    look("page_not_loaded");
    press("Try Again");
    waiting.back()(Value{{"Text", "of the second"}});
    EXPECT_TRUE(sees("of the second"));

    eventManager().dispatchEvent("changed");
    // "Try Again" left one Done in the vector and the event adds the second, so the event caused
    // exactly one fetch.
    EXPECT_EQ(waiting.size(), 2);
    waiting.clear();
    EXPECT_TRUE(sees("of the second")) << "it stays until something newer has come";
}

TEST_F(PageTest, WhatIsChosenForAFetchHoldsOnlyIfTheServerAgrees) {
    std::vector<Done> waiting;
    // The number is shared with the page turner, which moves it before the answer is known, so
    // that a fetch could already read the new page.
    const auto number = std::make_shared<int>(1);
    const auto write = [number](Sheet& sheet) {
        sheet.paragraph(sheet.fetched["Text"].text());
        showPageTurner(sheet, number, true);
    };
    open({"Test", {{.show = write, .fetch = [&](const Done& done) { waiting.push_back(done); }}}});
    waiting.back()(Value{{"Text", "first rows"}});
    press("Next");
    EXPECT_EQ(*number, 2);
    // The refusal has to take the number back to 1, or the old rows would stand under "Page 2".
    waiting.clear();
    EXPECT_TRUE(sees("first rows Page 1"));
    press("Next");
    waiting.back()(Value{{"Text", "second rows"}});
    EXPECT_TRUE(sees("second rows Page 2"));
}

TEST_F(PageTest, IsFetchedAnewOnceWheneverItsDataHaveGrownOld) {
    // One fetch is due for opening, one for the new phase and one for the new day. The doubled
    // refreshes show that none of these reasons is used twice.
    int phase = 1, fetched = 0;
    const auto fetch = [&](const Done& done) {
        fetched++;
        done();
    };
    open({.tabs = {{.show = [](Sheet&) {}}}, .fetch = fetch, .dependsOn = [&] { return phase; }});
    refresh();
    EXPECT_EQ(fetched, 1);
    phase = 2;
    refresh();
    refresh();
    EXPECT_EQ(fetched, 2);
    updateTaskMod().pauseTask();    // which would set the clock back
    setNow("2026-05-02 00:00:00");
    refresh();
    refresh();
    EXPECT_EQ(fetched, 3) << "another day has begun";
    back();
    // Without dependsOn nothing but the date can make the data old: opening makes the fourth
    // fetch, the next midnight the fifth.
    open({.tabs = {{.show = [](Sheet&) {}}}, .fetch = fetch});
    refresh();
    EXPECT_EQ(fetched, 4);
    setNow("2026-05-03 00:00:00");
    refresh();
    EXPECT_EQ(fetched, 5) << "without a phase it follows the days, too";
}

TEST_F(PageTest, NoTabHidesThatThePagesDataHaveGrownOld) {
    std::vector<Done> ofPage, ofTab;
    int phase = 0, asked = 0;
    const auto fetchPage = [&](const Done& done) {
        asked++;
        ofPage.push_back(done);
    };
    const auto answerAll = [&] {
        while (ofPage.size() + ofTab.size() > 0) {
            // An answer can lead to new requests that are added to the same vector. Taking its
            // content out first keeps the loop from running over a vector that is growing, and the
            // outer loop then handles what was added. The phase is read at the time of answering,
            // as a server would.
            for (const Done& done : std::exchange(ofPage, {})) done(Value{{"Phase", phase}});
            for (const Done& done : std::exchange(ofTab, {})) done();
        }
    };
    const auto write = [](Sheet& sheet) { sheet.status("Phase", amount(sheet.fetched["Phase"])); };
    const auto fetchTab = [&](const Done& done) { ofTab.push_back(done); };
    const auto begin = [&] { phase = 2; };
    const struct {
        const char* what;
        std::function<void()> meanwhile;
        // Opening the page accounts for one fetch and the new phase for another. In the last case
        // the second fetch fails, so "Try Again" makes a third.
        int asked;
    } cases[] = {{"a tab is tapped in that second", [&] { begin(), tapText("Two"); }, 2},
        {"the answer to a tab is under way", [&] { tapText("Two"), begin(); }, 2},
        {"a tab is tapped while the page is fetched anew", [&] { begin(), refresh(), tapText("Two"); }, 2},
        {"the page cannot be fetched",
            [&] {
                begin(), refresh(), tapText("Two");
                ofPage.clear();
                refresh();
                tapText("Try Again");
            },
            3}};
    for (const auto& [what, meanwhile, expected] : cases) {
        SCOPED_TRACE(what);
        phase = 1, asked = 0;
        const Handle page =
            open({.tabs = {{"One", write}, {"Two", write, fetchTab}}, .fetch = fetchPage, .dependsOn = [&] {
                      return phase;
                  }});
        answerAll();
        meanwhile();
        // Further rounds give the page time to notice old data, and would also show up a page that
        // keeps on asking.
        for (int second = 0; second < 3; second++) {
            answerAll();
            refresh();
        }
        EXPECT_EQ(asked, expected);
        press("One");
        // The count alone is not enough: the last fetch must also be the one whose data are shown.
        EXPECT_TRUE(sees("Phase 2"));
        page.close();
    }
}

TEST_F(PageTest, ATabWhoseAnswerMakesThePageOldIsNotFetchedForEver) {
    // Each answer to the tab raises the phase and so makes the page look old again. If that led to
    // a new fetch of page and tab each time, the two would keep each other going; five refreshes
    // may cost two page fetches at most.
    int phase = 1, fetched = 0;
    const auto change = [&](const Done& done) {
        phase++;
        done();
    };
    const auto fetch = [&](const Done& done) {
        fetched++;
        done();
    };
    open({.tabs = {{.show = [](Sheet&) {}, .fetch = change}}, .fetch = fetch, .dependsOn = [&] { return phase; }});
    for (int second = 0; second < 5; second++) refresh();
    EXPECT_LE(fetched, 2);
}

TEST_F(PageTest, ATabWhoseAnswerChangesWhatItsPageDependsOnIsAskedForOnce) {
    // The page has no fetch of its own. The tab's answer moves the phase from 1 to 2, which must
    // count as known once the answer is in. A later change from outside, to 3, still makes the tab
    // ask again.
    int phase = 1, asked = 0;
    const auto answer = [&](const Done& done) {
        asked++;
        phase = 2;
        done();
    };
    open({.tabs = {{.show = [](Sheet&) {}, .fetch = answer}}, .dependsOn = [&] { return phase; }});
    refresh();
    refresh();
    EXPECT_EQ(asked, 1);
    phase = 3;
    refresh();
    EXPECT_EQ(asked, 2) << "it still notices that its data have grown old";
}

TEST_F(PageTest, OneThatWouldOpenAfterThePlayerHasLeftOnlyCleansUp) {
    std::vector<Done> waiting;
    std::string steps;
    // This runs only after the player has gone back. The page is then not opened, so "opened" is
    // missing, but its cleanUp and closed still run for callers that rely on them. The scene and
    // the overlay asked for afterwards are not shown either.
    const auto openNext = [&] {
        open({.opened = [&] { steps += "opened "; },
            .cleanUp = [&] { steps += "clean "; },
            .closed = [&] { steps += "closed "; }});
        sceneManager().goTo("test.firstPage");
        sceneManager().showOverlay("test.overlayPage");
    };
    show([&](Sheet& sheet) {
        sheet.button({"Go on", [&](const Done& done) { waiting.push_back(done.after(openNext)); }});
    });
    press("Go on");
    back();
    waiting[0]();
    EXPECT_EQ(steps, "clean closed ");
    EXPECT_TRUE(isAtPalace());
}

TEST_F(PageTest, TheChosenOfManyTabsIsWhollyInSight) {
    std::vector<page::Tab> tabs;
    for (int number = 1; number <= 12; number++)
        tabs.push_back({.label = "Tab " + std::to_string(number), .show = [](Sheet&) {}});
    // Tabs are counted from 1 here: 9 means "Tab 9", which lies too far down to be seen without
    // scrolling.
    open({.title = "Test", .tabs = tabs, .firstTab = 9});
    const auto isWhole = [](const std::string& label) {
        // The tab is taken to reach 39 to either side of its label, so the middle of the label has
        // to lie between 119 and 577.
        constexpr float halfTab = 39;
        return std::ranges::any_of(textsIn(*stage().root()), [&](const auto& text) {
            const float y = text->contentBounds().middle().y;
            return text->text() == label && y - halfTab >= 80 && y + halfTab <= 616;
        });
    };
    EXPECT_TRUE(isWhole("Tab 9"));
    press("Tab 3");
    EXPECT_TRUE(isWhole("Tab 3"));
}

TEST_F(PageTest, TheBackKeyLeadsTheWayThatWasCome) {
    sceneManager().goTo("test.firstPage", {{"Name", "first"}});
    // Going to the second scene drops the page that lay above the first. That is why "Page above"
    // comes only once on the way back, between the overlay and the second page.
    for (const char* way : {"Above", "Scene", "Above", "Overlay"}) press(way);
    for (const char* shown : {"Page overlay", "Page above", "Page second", "Page first"}) {
        EXPECT_TRUE(sees(shown));
        back();
    }
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
}

TEST_F(PageTest, CleansUpOnEveryRoadAndGoesOnUnlessThePlayerLogsOut) {
    bool isOver = false;
    // Closing normally runs cleanUp and then closed, in this order. Logging out runs cleanUp
    // alone, so whatever a caller would go on to in closed does not happen.
    const struct {
        std::function<void()> close;
        const char* steps;
    } roads[] = {{[&] { back(); }, "clean closed "}, {[] { tapAt(1092, 32); }, "clean closed "},
        {[&] { press("Leave"); }, "clean closed "}, {[] { eventManager().dispatchEvent("leave"); }, "clean closed "},
        {[&] { isOver = true; }, "clean closed "}, {[&] { logout(); }, "clean "}};
    for (const auto& [close, expected] : roads) {
        std::string steps;
        isOver = false;
        const auto write = [](Sheet& sheet) { sheet.button({"Leave", [](const Done& done) { done.thenClose()(); }}); };
        const Handle page = open({.tabs = {{.show = write}},
            .closeOn = {"leave"},
            .isOver = [&] { return isOver; },
            .cleanUp = [&] { steps += "clean "; },
            .closed = [&] { steps += "closed "; }});
        close();
        // isOver is a question and not an event, so time has to pass before the page notices that
        // its answer has changed.
        passTime(1100);
        EXPECT_FALSE(page.isOpen());
        EXPECT_EQ(steps, expected);
    }
}

TEST_F(PageTest, TextsOfAnyLengthKeepToTheirRoom) {
    // Repeated 20000 times, the 15 characters make a text of 300,000, with signs in it that are
    // not plain letters.
    std::string endless;
    for (int i = 0; i < 20000; i++) endless += "Imperial #{x}# ";
    const auto write = [&](Sheet& sheet) {
        sheet.countdown(endless, "2026-05-03 12:00:00");
        for (int i = 0; i < 9; i++) sheet.status(i ? "Label" : endless, i ? "12,345" : endless);
        // The largest integers test the formatting of progress and price, the 500 line breaks the
        // height, and the awards include entries that are no award at all.
        sheet.row({.icon = Icon::player({}),
            .title = endless,
            .progress = {largestInteger, largestInteger},
            .detail = std::string(500, '\n'),
            .note = endless,
            .awards = Value::parse(R"([[200, 0, 123456789], "no award", [77777, 1], {}])"),
            .actions = {{endless}, {.label = "Buy", .cost = Value::list({203, 0, largestInteger})}},
            .place = 123456});
        sheet.button({endless});
    };
    open({endless, {{endless, write}, {"Two"}}});
    look("page_long_texts");
    for (const auto& text : textsIn(*stage().root())) {
        // No text may leave the page at its sides, and none may be 240 high or more, however long
        // its source is.
        const Bounds box = text->contentBounds();
        EXPECT_TRUE(box.xMin >= 24 && box.xMax <= 1112 && box.height() < 240) << text->text().substr(0, 40);
    }
}

TEST_F(PageTest, WhoeverWasBeatenFallsBeforeItsPageCloses) {
    bool isBeaten = false;
    const auto strike = [&](const Done& done) {
        // isOver is true from here on, before the fight is shown and before done() is called. The
        // page must nevertheless stay while the fight plays: it is still open after half a second,
        // and closed three seconds later.
        isBeaten = true;
        showFight({.harm = "900"});
        done();
    };
    const Handle page = open({.title = "Test",
        .tabs = {{.show =
                      [&](Sheet& sheet) {
                          sheet.button({"Strike", strike});
                      }}},
        .isOver = [&] { return isBeaten; }});
    tapText("Strike");
    passTime(500);
    EXPECT_TRUE(page.isOpen());
    passTime(3000);
    EXPECT_FALSE(page.isOpen());
}
