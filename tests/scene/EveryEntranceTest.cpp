// On the practice server every feature is running.
#include "MarkWalk.h"
#include "engine/display/Stage.h"
#include "hetuAla.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "practice/Till.h"
#include "scene/SceneManager.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "ui/Finger.h"
#include "value/TableWatch.h"
#include "value/lists.h"

#include <regex>

namespace {
// visitAll hands each entrance to a visitor as two functions, one that enters it and checks the
// page, one that asks for its red dot. The first two tests share that walk and differ in what was
// bought before it.
class EveryEntranceTest : public MarkWalk {
protected:
    EveryEntranceTest() {
        followsMarks = true;
        beginSiege(court());
    }

    // Compares the texts shown before and after, so a page that changed nothing but pictures would
    // count as not opened. A new toast within the 600 milliseconds fails it too, even if something
    // has opened.
    void expectToArrive(const std::function<void()>& go) {
        const auto before = shownTexts();
        const std::size_t toastsBefore = toasts().size();
        go();
        passTime(600);
        EXPECT_NE(shownTexts(), before) << "nothing has opened";
        EXPECT_EQ(toasts().size(), toastsBefore) << lastToast();
        EXPECT_FALSE(sees(page::common("NOT_LOADED")));
    }

    // The names of its tile and of its page are one.
    static void expectTitled(const std::string& name) {
        constexpr std::array untitled{"Throne Hall", "Inner Palace", "Campaign", "Couplets"};
        constexpr std::array titledByWhatIsRunning{"Rankings", "Festival"};
        if (std::ranges::count(untitled, name) + std::ranges::count(titledByWhatIsRunning, name) > 0) return;
        // The tile Ministers leads to a page that is titled Academy, so that name is looked for
        // instead.
        const std::string title = name == "Ministers" ? "Academy" : name;
        // The face is compared along with the words, so the same name on a button or a tab in
        // another face does not pass for the title.
        EXPECT_TRUE(std::ranges::any_of(textsIn(*stage().whole()), [&](const std::shared_ptr<Text>& text) {
            return text->style().face == TextStyle::title && text->text() == title;
        })) << "the page has another name";
    }

    static bool showsTimeLeft() {
        // It is searched for within a text, so words around 05:12:09 do no harm, while 05:12 alone
        // does not match.
        static const std::regex clock(R"(\d\d:\d\d:\d\d)");
        return std::ranges::any_of(textsIn(*stage().whole()),
            [](const std::shared_ptr<Text>& text) { return std::regex_search(text->text(), clock); });
    }

    // What comes and goes says how long it stays, unless that depends on the player, or on each thing there.
    static void expectToTellItsEnd(const Entrance& entrance) {
        constexpr std::array endless{
            "Cross-Server", "Gazette", "Greetings", "Pageants", "Recharge", "Seven Days", "Welfare"};
        if (entrance.way != Entrance::event || std::ranges::count(endless, entrance.name()) > 0) return;
        EXPECT_TRUE(showsTimeLeft()) << "nothing says when it ends";
    }

    void visitAll(const std::function<void(const Entrance& entrance, const Way& open, const Ask& isLit)>& visit) {
        for (const Entrance& entrance : allEntrances()) {
            SCOPED_TRACE(entrance.name());
            if (entrance.name() == "Downloads") continue;    // it is there while something can be fetched
            // Holds the entrance by reference, which is enough because the visitor runs before the
            // loop moves on.
            const auto open = [&] {
                expectToArrive([&] { entrance.enter(); });
                expectTitled(entrance.name());
                expectToTellItsEnd(entrance);
            };
            entrance.hasNews();    // may bring records up to the moment
            {
                // The watch lives in a block of its own, so it sees the second asking and nothing
                // of what the visit changes later.
                const TableWatch watch;
                entrance.hasNews();
                EXPECT_TRUE(same(watch.changes(), "[]")) << "whoever asks for its red dot changes something each time";
            }
            visit(entrance, open, [&] { return entrance.hasNews(); });
            // A visitor may leave a page open, but the next entrance is entered from the palace.
            if (!isAtPalace()) backToPalace();
        }
    }

    // Comes to each of them twice, and claims all that there is.
    void expectTrueMarksEverywhere() {
        court().block("TbRoleDungeon").set("Progress", 40101);    // travels begin in the fourth chapter
        enter();
        LocalMarks("season").setToday("danReward");    // else it is offered over the season, till its button is pressed
        waitForSyncs();
        visitAll([this](const Entrance& entrance, const Way& open, const Ask& isLit) {
            EXPECT_TRUE(entrance.isThere());
            EXPECT_EQ(entrance.lock(), "");
            // Couplets is opened without a check of its marks, and a new login stands in for the
            // way back.
            if (entrance.name() != "Couplets") return expectTrueMarks(open, isLit);
            open();
            enter();    // only its button closes it
            waitForSyncs();
        });
        waitForSyncs();
        // An entrance may have gone since the first walk, so isThere is a condition here and no
        // longer an expectation.
        visitAll([this](const Entrance& entrance, const Way& open, const Ask& isLit) {
            const bool hasGrown = entrance.name() == "Sakura";    // what was planted pays once it is in bloom
            if (entrance.isThere() && entrance.name() != "Couplets" && !hasGrown) expectAllClaimed(open, isLit);
        });
    }

    void buyEverything() {
        constexpr const char* ofAffair = "21";
        const Till till(court());
        const Value role = court().block("TbRole")["RoleGuid"];
        for (const Value& product : court().state("Products").items()) {
            // The kind is what stands before the first underscore, or the whole id if there is
            // none. So 23_2062_3 has kind 23 and is bought, a bare 23 equals its kind and is
            // passed over, as is 21_5, while kind 0 is bought in either form.
            const Value id = product["ProductId"], kind = id.text().substr(0, id.text().find('_'));
            const bool isWhole = kind == "0" || (id != kind && kind != ofAffair);
            if (!isWhole) continue;    // the rest of the id comes with what the player does
            const Value row = findRecord(court().tables()["TcRecharge"], {{"ProductId", kind}});
            // A product's own amount goes before that of its kind in TcRecharge.
            const Value amount = product["Amount"] ? product["Amount"] : row["Amount"];
            till.verify(till.place({{"productId", id}, {"roleId", role}}, amount), role);
        }
    }
};
}

TEST_F(EveryEntranceTest, EachOfTheMainScreenOpensAndIsLitForWhatWaitsThere) { expectTrueMarksEverywhere(); }

TEST_F(EveryEntranceTest, WhatWasBoughtCallsToo) {
    // Comes before the walk, which logs in itself, so the purchases are on record from the login
    // on.
    buyEverything();
    expectTrueMarksEverywhere();
}

TEST_F(EveryEntranceTest, EachEventOfTheHubOpensAndTheBackKeyLeadsOut) {
    for (const auto& [type, name] : page::textsOf("CROSS_SET")["NAME"].fields()) {
        SCOPED_TRACE(name.text());
        visit("Cross-Server");
        // Asked while the hub is open and before the event is pressed, so that it tells what the
        // player saw outside.
        const bool isLit =
            std::ranges::any_of(CrossSetMod::getCrossEntries(), [activityType = type.integer()](const HubEntry& entry) {
                return entry.activityType == activityType && entry.isRed;
            });
        expectToArrive([this, event = name.text()] {
            press(event);
            // Without this step the checks below would meet the box and not the page of the event.
            if (event == "City Siege") back();    // a box lies above the page
        });
        EXPECT_TRUE(showsTimeLeft()) << "nothing says when it ends";
        if (isLit) EXPECT_TRUE(seesDot()) << "the red dot outside has no cause here";
        // The hub's own title must be gone, or the event has not taken its place.
        EXPECT_FALSE(sees(page::words("CROSS_SET", "TITLE")));
    }
    const auto entries = CrossSetMod::getCrossEntries();
    // The stage alone is compared, so entries of the same stage may stand in any order.
    EXPECT_TRUE(std::ranges::is_sorted(entries, {}, &HubEntry::stage));
    for (const HubEntry& entry : entries) {
        if (!page::textsOf("CROSS_SET")["NAME"][entry.activityType]) continue;    // a ranking
        EXPECT_NE(entry.stage, HubEntry::Stage::absent) << entry.activityType;
    }
}
