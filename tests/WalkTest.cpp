/*
 * Finds things by the text they show and taps them, so a test needs no knowledge of pages. Looking
 * goes through `find` or `search`, which may scroll the lists, so a look can move what is on
 * screen. Each request is noted in `requests` before the server gets it, and `sent` and
 * `timesSent` read from there. `TearDown` compares the client's stock with the court.
 */
#include "WalkTest.h"
#include "interceptRequests.h"

#include "configs/CfgManager.h"
#include "engine/Keyboard.h"
#include "engine/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "scene/page/view/LineView.h"
#include "scene/page/view/TypingLine.h"
#include "scene/placeMap/Entrance.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/StackPopup.h"

namespace {
// Gives null if no list shows the label. With a `rowText` the label must stand in a row whose
// texts contain it. Of matches at heights 300, 120 and 200 in one list, the one at 120 wins; a
// match outside that list does not replace it.
std::shared_ptr<Text> find(const std::string& label, const std::string& rowText = {}) {
    std::shared_ptr<Text> found;
    search([&] {
        for (const auto& text : onTop<Text>()) {
            if (text->text() != label) continue;
            const auto* row = around<page::LineView>(*text);
            if (!rowText.empty() && (!row || reading(textsIn(*row)).find(rowText) == std::string::npos)) continue;
            // Of the rows of a list the upper one, else what lies on top; but a tab before the title of its banner.
            const auto* list = found ? around<ScrollView>(*found) : nullptr;
            if (!list ||
                (around<ScrollView>(*text) == list && text->contentBounds().yMin < found->contentBounds().yMin))
                found = text;
        }
        // True ends the scrolling, so the list stays where the text was found.
        return bool(found);
    });
    return found;
}

// The blank in front lets a rank at the start of the row be found as " 3 ", which does not match
// inside 13. Empty means that no row has the player's name.
std::string ownRow() {
    const std::string name = roleMod().getNickName().text();
    std::string row;
    search([&] {
        for (const auto& text : onTop<Text>())
            if (const auto* line = around<page::LineView>(*text); line && text->text() == name)
                row = " " + reading(textsIn(*line));
        return !row.empty();
    });
    return row;
}

// On a page with a ranking of players: the row of this one has the rank and the score that stand above the list.
void expectOneRank() {
    const Value words = cfgManager().contents("PAGE");
    std::vector<std::string> all;
    // Read before `ownRow`, which may scroll the page.
    for (const auto& text : onTop<Text>()) all.push_back(text->text());
    const auto own = std::ranges::find(all, words["MY_RANK"].text());
    // From the label on, the texts are the label, the rank, the word for score and the score. A
    // page without the label gives 0 here and is passed over as well.
    if (all.end() - own < 4) return;
    const std::string row = ownRow();
    if (own[1] == words["UNRANKED"].text()) {
        EXPECT_EQ(row, "") << "an unranked player stands in the ranking";
        return;
    }
    if (row.empty()) return;    // the ranking is one of alliances
    EXPECT_NE(row.find(" " + own[1] + " "), std::string::npos) << "rank " << own[1] << " above the row" << row;
    if (own[2] == words["SCORE"].text())
        EXPECT_NE(row.find(" " + own[3] + " "), std::string::npos) << "score " << own[3] << " above the row" << row;
}
}

WalkTest::WalkTest() {
    // The fields are copied, so later changes to them do not reach the record.
    const auto note =
        life.whileAlive([this](int action, const Value& fields) { requests.emplace_back(action, fields.copy()); });
    interceptRequests([note](const auto& server, int action, const Value& fields, const Reply& answer) {
        note(action, fields);
        server(action, fields, answer);
    });
}

void WalkTest::visit(const std::string& entrance) {
    if (!runtime().alreadyLogin) {
        enter();
        passTime(600);    // the first sync, and the signs of the buildings
    }
    backToPalace();
    // The entrance is first sought on the main screen, then in the list of this key. In a list, a
    // row with its own Enter button goes before a bare label. If the list lacks it, the way leads
    // back before the next key is tried.
    for (const char* key : {"MORE_EVENTS", "MORE", "WORLD"}) {
        const std::string list = cfgManager().contents("ENTRANCES")[key].text();
        if (find(entrance)) return press(entrance);
        if (!find(list)) continue;
        press(list);
        if (find("Enter", entrance)) return press(entrance, "Enter");
        if (find(entrance)) return press(entrance);
        backToPalace();
    }
    // These entrances are recognised by the file of their picture.
    for (const Entrance& known : allEntrances())    // these have no label to be seen
        if (known.way == Entrance::corner && known.name() == entrance)
            for (const auto& image : onTop<Image>())
                if (image->picture().file == known.glyph) return tap(*image), settle();
    ADD_FAILURE() << "no entrance says " << entrance;
}

void WalkTest::press(const std::string& text) { press({}, text); }

void WalkTest::press(const std::string& rowText, const std::string& button) {
    // Lets a frame pass, so that what was just changed is laid out before the search.
    loop().advance(1);
    if (const auto found = find(button, rowText)) tapInSight(*found);
    else ADD_FAILURE() << "nothing says " << button << " " << rowText << " in: " << reading(onTop<Text>());
}

void WalkTest::type(const std::string& text) {
    const auto lines = onTop<page::TypingLine>();
    ASSERT_FALSE(lines.empty()) << "there is no line to type in";
    tap(*lines.back());
    keyboard().type(text);
}

// A few screens leave the back key alone: those have a button to close them.
void WalkTest::back() {
    // The texts tell whether the back key did anything: if they are the same and this is not the
    // palace, the close button is tapped instead.
    const std::string before = reading(onTop<Text>());
    stackPopup().closeTopPopup();
    settle();
    if (isAtPalace() || reading(onTop<Text>()) != before) return;
    for (const auto& image : onTop<Image>())
        if (image->picture().file == "btn_close_default") return tap(*image), settle();
}

bool WalkTest::isAtPalace() { return ::isAtPalace(); }

std::vector<DisplayPtr> WalkTest::thingsToTap() {
    std::vector<DisplayPtr> things;
    for (const auto& text : onTop<Text>()) things.push_back(text);
    // A button with a text is already there through that text, and would otherwise count twice.
    for (const auto& button : onTop<Button>())
        if (textsIn(*button).empty()) things.push_back(button);
    return things;
}

bool WalkTest::scrollThrough(const std::function<bool()>& isFound) { return search(isFound); }

void WalkTest::backToPalace() {
    // Ten steps at most, so a page that cannot be left fails the test instead of hanging it.
    for (int i = 0; i < 10 && !isAtPalace(); i++) back();
    EXPECT_TRUE(isAtPalace()) << "the back key does not lead out of: " << reading(onTop<Text>());
    for (int frame = 0; frame < 3; frame++) loop().advance(250);    // the signs come one by one
}

testing::AssertionResult WalkTest::sees(const std::string& text) {
    loop().advance(1);
    if (search([&] { return reading(onTop<Text>()).find(text) != std::string::npos; }))
        return testing::AssertionSuccess() << text << " is shown";
    return testing::AssertionFailure() << "nothing says " << text << " in: " << reading(onTop<Text>());
}

bool WalkTest::seesDot() const {
    return search([] {
        // A `RedDot` without children is not lit. Some marks are plain images, so those are looked
        // for as well.
        return std::ranges::any_of(onTop<RedDot>(), [](const auto& dot) {
            return !dot->children().empty();
        }) || std::ranges::any_of(onTop<Image>(), [](const auto& image) { return image->picture().file == "red_dot"; });
    });
}

std::string WalkTest::lastToast() const { return toasts().empty() ? "" : toasts().back(); }

Value WalkTest::sent(int action) const {
    // Searches from the end, so the latest request of this action counts.
    const auto last = std::ranges::find(requests.rbegin(), requests.rend(), action, &std::pair<int, Value>::first);
    if (last == requests.rend()) return {};
    const Value fields = last->second.copy();
    // Takes out the fields that go with requests in general, so a test can compare just those of
    // its action. This works on a copy and leaves the record whole.
    for (const char* everywhere : {"actionid", "ActionId", "Ver", "ver", "HotVer", "Rid", "ServerId", "AppId",
             "LogicalRegionId", "Lang", "CheckValue", "CheckFlag"})
        fields.set(everywhere, {});
    return fields;
}

int WalkTest::timesSent(int action) const {
    return int(std::ranges::count(requests, action, &std::pair<int, Value>::first));
}

void WalkTest::look(const std::string& name) {
    // Twelve frames of 250 ms are three seconds.
    for (int frame = 0; frame < 12; frame++) loop().advance(250);
    picture(name);
}

void WalkTest::TearDown() {
    // After a failure the stock may differ for that very reason, and more complaints would hide
    // the first one.
    if (runtime().alreadyLogin && !HasFailure()) expectOwnsWhatTheServerSays();
}

void WalkTest::expectOwnsWhatTheServerSays() {
    for (const auto& [name, total] : court().block("TbResources").fields())
        EXPECT_EQ(roleMod().getResource(name), total.integer()) << name.text();
    for (const Value& item : court().block("TbItem").items())
        EXPECT_EQ(itemMod().getItemNum(item["ItemType"], item["ItemId"]), item["Count"].integer()) << item.json();
    for (const Value& item : court().block("CrossActivityItem").items())
        EXPECT_EQ(itemMod().getCrossItemActivityNum(item), item["Count"].integer()) << item.json();
    // Looks just at the page that is open when the test ends.
    expectOneRank();
}

void WalkTest::expectCleanVisits(const std::string& entrance, const std::vector<std::string>& presses) {
    expectNothingLeft(
        [&] {
            visit(entrance);
            for (const std::string& text : presses) press(text);
            backToPalace();
            for (int frame = 0; frame < 12; frame++) loop().advance(250);
            sceneManager().goTo("scene.placeMap.placeMapScene");    // whose tips come and go
            // The notes grow with each round and would themselves count as left behind.
            requests.clear();
        },
        4);
}
