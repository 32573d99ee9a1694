// Goes through all entrances, tabs and boxes in the languages with the longest words and the highest letters, where
// everybody has a long name and the ruler has reigned for years, and reads what stands there. Each fault is told with the
// way to it and has its picture.
#include "ui/legibility.h"
#include "WalkTest.h"
#include "engine/Loop.h"
#include "hetuAla.h"
#include "interceptRequests.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/LineView.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"

#include <set>

namespace {
// Any language can be read by hand, and then what opens from a box, too:
//     LEGIBILITY_IN=pt-pt build/dev/tests --gtest_filter='Russian*LegibilityTest*'
const char* const asked = std::getenv("LEGIBILITY_IN");

// Fills names up to 16 bytes: Ping becomes "Ping McMoomoomoo". Empty names stay empty and longer
// ones are not cut. Since a name to be filled is shorter than 16, the cut falls into the added
// ASCII letters and never splits a character of the name itself.
void lengthenNames(const Value& record) {
    constexpr std::size_t longest = 16;
    for (const auto& [key, value] : record.fields()) {
        if (value.isTable()) lengthenNames(value);
        const std::string field = key.text(), name = value.text();
        const bool isOfPlayers = field.ends_with("NickName") || field == "AllianceName" || field == "CountryName" ||
                                 field == "TeamName" || field == "LeaderName";
        if (isOfPlayers && !name.empty() && name.size() < longest)
            record.set(key, (name + " McMoomoomoomoomoo").substr(0, longest));
    }
}

// As after years of play.
void enrich(const Court& court) {
    constexpr std::int64_t resource = 987'654'321'012'345, attribute = 98'765'432'101;
    for (const char* name : {"Silvers", "Grains", "Soldiers", "Golds"}) court.block("TbResources").set(name, resource);
    court.block("TbIndicators").set("Comprehensive", resource);
    for (const Value& consort : court.block("TbConcubine").items())
        consort.set("Attribute", Value::list({attribute, attribute, attribute, attribute}));
    for (const Value& minister : court.block("TbMinister").items()) minister.set("FightPower", attribute);
}

// Makes texts alike that differ in their numbers, as "Level 7" and "Level 12". The letter is taken
// as unsigned because isdigit is not defined for negative values, which the bytes of Russian or
// Thai text may be.
std::string withoutDigits(std::string text) {
    std::erase_if(text, [](unsigned char letter) { return std::isdigit(letter); });
    return text;
}

// visitAll opens an entrance and explore presses what it finds there, reading after each change.
// What was pressed or told is remembered for the whole test, so a page that closed midway can be
// opened again and goes on where it stopped.
class LegibilityTest : public WalkTest, public testing::WithParamInterface<const char*> {
protected:
    LegibilityTest() {
        enrich(court());
        beginSiege(court());
        // Names are lengthened in each reply on its way to the page, so those that the server
        // makes up later are covered as well.
        interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
            server(action, fields, [answer](const Value& reply) {
                lengthenNames(reply);
                answer(reply);
            });
        });
    }

    bool isNewFault(const Illegible& one) const { return !told.contains(withoutDigits(one.text + one.fault)); }

    // What flies by may lie over a text for a moment.
    void read() {
        search([this] {
            // The wait below is spent only where a fault not yet told is in sight. Returning false
            // lets the search go on to the rest of the page.
            if (std::ranges::none_of(illegibleTexts(), [this](const auto& one) { return isNewFault(one); }))
                return false;
            passTime(3000);
            for (const Illegible& one : illegibleTexts())
                if (isNewFault(one)) tell(one);
            return false;
        });
    }

    void tell(const Illegible& one) {
        // Goes in before the picture is named, so the pictures count from 1 and none takes the
        // name of another.
        told.insert(withoutDigits(one.text + one.fault));
        const std::string name = "illegible_" + std::string(GetParam()) + "_" + std::to_string(told.size());
        ADD_FAILURE() << way << ": \"" << one.text << "\" " << one.fault << ", see build/pictures/" << name << ".png";
        picture(name);
    }

    // Of what is alike on a list, only the first is pressed.
    bool isNew(const std::string& label) { return pressed.insert(withoutDigits(way + " / " + label)).second; }

    struct Thing {
        DisplayPtr object;
        std::string label;
        bool isTab = false;
    };

    // Gives what can be pressed a label, or nothing for a text that belongs to no tab, button or
    // row. Tabs are looked for first, so a tab with a button around its text still counts as a
    // tab.
    static std::optional<Thing> asThing(const DisplayPtr& object) {
        const auto* text = dynamic_cast<const Text*>(object.get());
        if (around<ActivityTab>(*object)) return Thing{object, text->text(), true};
        if (!text) {
            // A button without text goes by the file of its last picture, so two with the same
            // picture under one way count as one.
            std::vector<std::shared_ptr<Image>> images;
            collect(object, images);
            return Thing{object, images.empty() ? "a button" : images.back()->picture().file};
        }
        if (around<Button>(*object)) return Thing{object, text->text()};
        const auto* line = around<page::LineView>(*object);
        // All rows share one label, so under one way the first row is pressed and the others are
        // not.
        if (line && textsIn(*line).front() == object) return Thing{object, "a row"};    // or the first of its cells
        return {};
    }

    // Whatever stands on a tab comes before the next tab.
    Thing nextThing() {
        Thing found, tab;
        search([&] {
            for (const DisplayPtr& object : thingsToTap()) {
                const auto thing = asThing(object);
                if (!thing) continue;
                if (thing->isTab) {
                    // Tabs are not asked through isNew, which would record them as pressed when
                    // they were merely seen. The first open one is kept, and explore records it
                    // when it is really pressed.
                    if (!tab.object && !pressed.contains(wayTo(*thing))) tab = *thing;
                } else if (isNew(thing->label)) return found = *thing, true;
            }
            return false;
        });
        return found.object ? found : tab;
    }

    // Built on the way to the page and not on the present way, which contains the tab chosen last.
    // Otherwise the same tab would have a new name after each change of tabs and be pressed
    // without end.
    std::string wayTo(const Thing& tab) const { return withoutDigits(places.back().way + " / tab " + tab.label); }

    void press(const Thing& thing) {
        bringIntoSight(*thing.object);
        tap(*thing.object);
        settle();
        // Some things log the player out or change the language. After a new login the page is
        // gone, and explore ends through its check of the place.
        if (!runtime().alreadyLogin || switches().LANGUAGE != GetParam()) enter(GetParam());
    }

    // The last place is the page being explored, so it is left out: what counts is the palace or a
    // page further back. There must be at least one place, which explore sees to.
    bool hasComeBack() const {
        return isAtPalace() ||
               std::any_of(places.begin(), places.end() - 1, [](const Opened& one) { return one.place.isOnTop(); });
    }

    // Gives whether all was seen: some things lead away for good.
    bool explore() {
        // With 1, what opens from the first page is read but nothing in it is pressed. With 4,
        // explore calls itself until four places are open.
        const std::size_t deepest = asked ? 4 : 1;
        places.push_back({Place(), way});
        // A copy, since places may move its elements when a deeper call adds to them.
        const Place here = places.back().place;
        read();
        while (here.isOnTop()) {
            const Thing thing = nextThing();
            if (!thing.object) break;
            if (thing.isTab) {
                pressed.insert(wayTo(thing));
                way = places.back().way + " / " + thing.label;
                press(thing);
                read();
                continue;
            }
            // If the page stays on top, it is read again only when its texts have changed, as
            // after a button that just gives a toast they have not.
            const std::string before = reading(onTop<Text>()), wayHere = way;
            way += " / " + thing.label;
            press(thing);
            if (here.isOnTop()) {
                if (reading(onTop<Text>()) != before) read();
            } else if (!hasComeBack()) {
                if (places.size() < deepest) explore();
                else read();
                // Goes back at most four steps, and no further once an earlier page or the palace
                // is reached.
                for (int steps = 0; steps < 4 && !here.isOnTop() && !hasComeBack(); steps++) back();
            }
            way = wayHere;
        }
        // The page is still on top when the loop ran out of things to press, and gone when one of
        // them led away. In the latter case visitAll comes again.
        const bool isAllSeen = here.isOnTop();
        way = places.back().way;
        places.pop_back();
        return isAllSeen;
    }

    void visitAll(const std::string& name, const std::function<void()>& open) {
        // Bounds the visits, in case something leads away each time. An entrance that leaves the
        // player at the palace counts as seen.
        constexpr int mostVisits = 20;
        bool isAllSeen = false;
        for (int visits = 0; visits < mostVisits && !isAllSeen; visits++) {
            way = name;
            open();
            passTime(600);
            isAllSeen = isAtPalace() || explore();
            for (int steps = 0; steps < 6 && !isAtPalace(); steps++) back();
            if (!isAtPalace()) enter(GetParam());    // a game asks first whether to leave it
        }
    }

    struct Opened {
        Place place;
        std::string way;
    };
    // The labels pressed so far, joined by slashes. It names the place in each report and is part
    // of what isNew remembers.
    std::string way;
    std::vector<Opened> places;
    std::set<std::string> pressed, told;
};
}

TEST_P(LegibilityTest, WhatStandsOnTheMainScreenAndBehindItsEntrancesCanBeRead) {
    enter(GetParam());
    passTime(600);
    way = "the main screen";
    read();
    for (const Entrance& entrance : allEntrances()) {
        // When a language is read by hand, the hub is left to HubLegibilityTest, which visits each
        // of its events by itself.
        const bool isReadBelow = asked && entrance.label.key == std::string_view("CROSS_SET");
        if (entrance.isThere() && !isReadBelow) visitAll(entrance.name(), [&] { entrance.enter(); });
    }
}

using HubLegibilityTest = LegibilityTest;

TEST_P(HubLegibilityTest, WhatTheEventsBetweenServersSayCanBeRead) {
    enter(GetParam());
    for (const Value& name : page::textsOf("CROSS_SET")["NAME"].items())
        visitAll(name.text(), [&] {
            crossSetMod().openCrossSetDialog();
            settle();
            // Named in full because the press for a Thing in LegibilityTest hides the one that
            // takes a text.
            WalkTest::press(page::filled(name));
        });
}

// A language asked for replaces both, so the Russian and the Thai suites would then read the same;
// the filter picks one.
INSTANTIATE_TEST_SUITE_P(Russian, LegibilityTest, testing::Values(asked ? asked : "ru-ru"));
INSTANTIATE_TEST_SUITE_P(Thai, LegibilityTest, testing::Values(asked ? asked : "th-la"));
INSTANTIATE_TEST_SUITE_P(Russian, HubLegibilityTest, testing::Values(asked ? asked : "ru-ru"));
INSTANTIATE_TEST_SUITE_P(Thai, HubLegibilityTest, testing::Values(asked ? asked : "th-la"));
