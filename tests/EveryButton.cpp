/*
 * Walks depth first through what the entrances open. pressAll() arrives at an entrance, and
 * explore() gathers the names of the buttons there, hands each to tryButton() of the derived suite
 * and calls itself for what has opened. Buttons are known by name and not by pointer, so a path
 * can be pressed again from the palace after the screen has been left. Screens are told apart by
 * their text without digits; `explored` keeps these for all entrances, so that one reached by two
 * ways is explored once.
 */
#include "EveryButton.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "hetuAla.h"
#include "runtime/Runtime.h"
#include "scene/page/view/LineView.h"
#include "scene/page/view/TabColumn.h"
#include "scene/placeMap/Entrance.h"
#include "topLayer.h"
#include "ui/ItemUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/Draggable.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/Toast.h"

#include <climits>
#include <map>

namespace {
// Stands among the names of buttons, and press() answers it with back().
constexpr const char* backKey = "the back key";

// What takes a finger at this place; null if only a list would be dragged, or an item told of.
const DisplayObject* takerAt(const DisplayObject& thing) {
    // Asks the stage itself: a finger is put down on the middle, and whichever object from here
    // upwards has the focus then is the taker. The touch is cancelled, not ended, so that looking
    // does not press.
    const Point at = thing.contentBounds().middle();
    const DisplayObject* taker = nullptr;
    stage().touch(TouchEvent::began, at.x, at.y);
    for (const DisplayObject* object = &thing; object && !taker; object = object->parent())
        if (stage().hasFocus(*object)) taker = object;
    stage().touch(TouchEvent::cancelled, at.x, at.y);
    // Without a taker both casts give null, and null is returned as well.
    const bool isButton = !dynamic_cast<const Draggable*>(taker) && !dynamic_cast<const ItemIconGroup*>(taker);
    return isButton ? taker : nullptr;
}

// Its text, or else its pictures.
std::string labelOf(const DisplayObject& thing) {
    if (const auto* text = dynamic_cast<const Text*>(&thing)) return text->text();
    std::string name;
    if (const auto* image = dynamic_cast<const Image*>(&thing)) name = image->picture().file + " ";
    if (const auto* group = dynamic_cast<const Group*>(&thing))
        for (const DisplayPtr& child : group->children()) name += labelOf(*child);
    return name;
}

bool isGrey(const DisplayObject& thing) {
    const auto* button = dynamic_cast<const Button*>(&thing);
    if (!button) button = around<Button>(thing);
    return button && button->isGray();
}

// The suffix belongs to the name, so a button that has turned grey is no longer found under its
// old one.
std::string nameOf(const DisplayObject& thing) { return labelOf(thing) + (isGrey(thing) ? EveryButton::grey : ""); }

// They change, or count things that are alike.
std::string withoutNumbers(std::string text) {
    // "Claim (3/5)" and "Claim (4/5)" both become "Claim (/)".
    std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

bool isTab(const DisplayObject& thing) {
    for (const DisplayObject* object = &thing; object; object = object->parent())
        if (dynamic_cast<const page::TabColumn*>(object)) return true;
    return false;
}

bool isHub(const Entrance& entrance) { return entrance.name() == "Cross-Server"; }

}

bool EveryButton::isLastStep(const Entrance& entrance, const Path& path) {
    // A path through the hub has the event as its first step, so it gets one more. STEPS replaces
    // both numbers.
    const std::size_t usual = isHub(entrance) ? 3 : 2;    // its events have pages of their own
    const char* asked = std::getenv("STEPS");
    return path.size() >= (asked ? std::size_t(std::atoi(asked)) : usual);
}

// Also further down in lists. Buttons with one label do the same, and of rows or cells of one size some are enough. The tabs
// of a page are tried from its first one only.
std::set<std::string> EveryButton::namesToPress(Tabs& tabs, int mostAlike) {
    std::set<std::string> names, tabsHere;
    std::map<std::string, int> alike;
    scrollThrough([&] {
        // A button's text and picture have the same taker; only the first of them names it.
        std::set<const DisplayObject*> known;
        for (const DisplayPtr& thing : thingsToTap()) {
            const DisplayObject* taker = takerAt(*thing);
            if (!taker || !known.insert(taker).second) continue;
            const std::string name = nameOf(*thing);
            if (isTab(*thing)) tabsHere.insert(name);
            const bool isRow = around<page::LineView>(*thing) && !dynamic_cast<const Button*>(taker);
            if (names.contains(name)) continue;
            // Rows are counted by width, up to `mostAlike`; for others the first of "Level 3" and
            // "Level 7" is enough. Both counts share the map without clashing, as a width has
            // digits and the other key has none.
            if (isRow ? ++alike[std::to_string(taker->width())] <= mostAlike : ++alike[withoutNumbers(name)] == 1)
                names.insert(name);
        }
        return false;
    });
    // When a page on the way had the same set of tabs, they are being tried from there. The
    // insertion is needed also when nothing is erased: it tells the deeper pages.
    if (!tabsHere.empty() && !tabs.insert(tabsHere).second)
        for (const std::string& tab : tabsHere) names.erase(tab);
    if (names.empty()) names.insert(backKey);    // rules that greet the player lie over the page
    return names;
}

std::string EveryButton::lookOfTop() {
    std::string look;
    for (const DisplayPtr& thing : thingsToTap())
        if (const auto* text = dynamic_cast<const Text*>(thing.get()); text && !around<Toast>(*text))
            look += text->text() + "\n";
    // A running countdown must not make another screen of the same one, and neither may a passing
    // toast.
    return withoutNumbers(look);
}

bool EveryButton::press(const std::string& name) {
    if (name == backKey) return back(), true;
    DisplayPtr found;
    scrollThrough([&] {
        const auto things = thingsToTap();
        const auto one = std::ranges::find_if(
            things, [&](const DisplayPtr& thing) { return nameOf(*thing) == name && takerAt(*thing); });
        if (one != things.end()) found = *one;
        // True stops the scrolling where the button is in sight, for the tap below.
        return bool(found);
    });
    if (!found) return false;
    tap(*found);
    settle();
    return true;
}

bool EveryButton::closeAll() {
    // The limit ends this at a box that does not give way to the back key.
    for (int i = 0; i < 10 && !isAtPalace(); i++) back();
    return isAtPalace();
}

bool EveryButton::leave() {
    if (closeAll()) return true;
    beforeNewLogin();
    enter();
    settle();
    return false;
}

void EveryButton::arrive(const Entrance& entrance, const Path& path) {
    if (!runtime().alreadyLogin) enter();
    leave();
    entrance.enter();
    settle();
    for (const std::string& name : path) press(name);
}

// Where the player stood before, mostly behind what he has just opened.
void EveryButton::comeBack(const Entrance& entrance, const Path& path, const std::string& look) {
    // Going back is tried first, as arrive() repeats the whole way from the palace.
    constexpr int mostBoxes = 2;
    for (int boxes = 0; boxes < mostBoxes && lookOfTop() != look && !isAtPalace(); boxes++) back();
    if (lookOfTop() != look) arrive(entrance, path);
}

void EveryButton::explore(const Entrance& entrance, const Path& path, Tabs tabs, std::set<std::string> tried) {
    const std::string look = lookOfTop();
    // Entered before anything is pressed, so a button that leads back to this screen ends here.
    if (isAtPalace() || !explored.insert(look).second) return;
    std::size_t number = 0;
    const bool isListOfEvents = path.empty() && isHub(entrance);
    std::set<std::string> names = namesToPress(tabs, isListOfEvents ? INT_MAX : 4);
    if (isListOfEvents) events = names;
    else if (names == events) return;    // an event may lead back to their list
    // `tried` holds what was pressed earlier on this same page. All names of this round are added
    // before the first press, so the calls below do not press them again.
    std::erase_if(names, [&](const std::string& name) { return tried.contains(name); });
    tried.insert(names.begin(), names.end());
    for (const std::string& name : names) {
        // The names are sorted, so all suites count alike: with 12 shares, suite 3 takes the
        // events 3, 15, 27 and so on.
        if (isListOfEvents && number++ % shares != GetParam()) continue;
        comeBack(entrance, path, look);
        const Place here;
        Path next = path;
        next.push_back(name);
        // The last step is still tried; only what it opens is not explored.
        if (!tryButton(entrance, next, look) || isLastStep(entrance, next)) continue;
        // tryButton() may have ended elsewhere. From the palace the whole way is walked again, and
        // from the unchanged screen the button is pressed once more.
        if (isAtPalace()) arrive(entrance, next);
        else if (lookOfTop() == look) press(name);
        const bool isTab = std::ranges::any_of(tabs, [&](const auto& ofPage) { return ofPage.contains(name); });
        // A tab stays on the page but shows other contents, whose buttons may have the same names,
        // so it begins with nothing tried.
        const bool isSamePage = here.isOnTop() && !isTab;
        explore(entrance, next, tabs, isSamePage ? tried : std::set<std::string>());
    }
}

void EveryButton::pressAll() {
    beginSiege(court());
    enter();
    passTime(600);
    // Each suite enters the hub whatever its share, because explore() divides the events there.
    for (std::size_t at = 0; at < allEntrances().size(); at++)
        if (const Entrance& one = allEntrances()[at];
            one.isThere() && isTried(one) && (at % shares == GetParam() || isHub(one)))
            arrive(one, {}), explore(one, {});
}
