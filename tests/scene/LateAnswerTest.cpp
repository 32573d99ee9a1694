// The player presses a button and goes back to the palace before the server has answered. Whatever the answer brings is
// taken, but the palace stays as it is.
#include "WalkTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "interceptRequests.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "scene/page/view/TabColumn.h"
#include "scene/placeMap/Entrance.h"
#include "topLayer.h"
#include "ui/ItemUi.h"
#include "ui/widgets/Draggable.h"
#include "ui/widgets/StackPopup.h"

#include <set>

namespace {
constexpr std::size_t shares = 12;
constexpr const char* backKey = "the back key";

using Path = std::vector<std::string>;           // what is pressed on the way, one after another
using Tabs = std::set<std::set<std::string>>;    // of the pages on the way

// What takes a finger at this place; null if only a list would be dragged, or an item told of.
const DisplayObject* takerAt(const DisplayObject& thing) {
    const Point at = thing.contentBounds().middle();
    const DisplayObject* taker = nullptr;
    stage().touch(TouchEvent::began, at.x, at.y);
    for (const DisplayObject* object = &thing; object && !taker; object = object->parent())
        if (stage().hasFocus(*object)) taker = object;
    stage().touch(TouchEvent::cancelled, at.x, at.y);
    const bool isButton = !dynamic_cast<const Draggable*>(taker) && !dynamic_cast<const ItemIconGroup*>(taker);
    return isButton ? taker : nullptr;
}

// Its text, or else its pictures.
std::string nameOf(const DisplayObject& thing) {
    if (const auto* text = dynamic_cast<const Text*>(&thing)) return text->text();
    std::string name;
    if (const auto* image = dynamic_cast<const Image*>(&thing)) name = image->picture().file + " ";
    if (const auto* group = dynamic_cast<const Group*>(&thing))
        for (const DisplayPtr& child : group->children()) name += nameOf(*child);
    return name;
}

// They change, or count things that are alike.
std::string withoutNumbers(std::string text) {
    std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

bool isTab(const DisplayObject& thing) {
    for (const DisplayObject* object = &thing; object; object = object->parent())
        if (dynamic_cast<const page::TabColumn*>(object)) return true;
    return false;
}

bool isHub(const Entrance& entrance) { return entrance.name() == "Cross-Server"; }

// More steps are worth a run after a larger change: LATE_STEPS=4 build/dev/tests --gtest_filter='*LateAnswer*'
std::size_t steps(const Entrance& entrance) {
    if (const char* asked = std::getenv("LATE_STEPS")) return std::size_t(std::atoi(asked));
    return isHub(entrance) ? 3 : 2;    // its events have pages of their own
}

// A share of the entrances and of the hub's events, as all together take minutes.
class LateAnswerTest : public WalkTest, public testing::WithParamInterface<std::size_t> {
protected:
    LateAnswerTest() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            const auto send = [=] { server(action, fields, answer); };
            if (!isSlow) return send();
            held.push_back(send);
            actions += std::to_string(action) + " ";
        });
    }

    // What can be pressed in sight, by name; of several with one name only the first.
    static std::map<std::string, DisplayPtr> buttons() {
        std::map<std::string, DisplayPtr> found;
        std::set<const DisplayObject*> known;
        for (const DisplayPtr& thing : thingsToTap()) {
            const DisplayObject* taker = takerAt(*thing);
            if (!taker || !known.insert(taker).second) continue;
            found.emplace(nameOf(*thing), thing);
        }
        return found;
    }

    // Also further down in lists. The tabs of a page are tried from its first one only.
    static std::set<std::string> namesToPress(Tabs& tabs) {
        std::set<std::string> names, tabsHere, kinds;
        scrollThrough([&] {
            for (const auto& [name, button] : buttons()) {
                if (kinds.insert(withoutNumbers(name)).second) names.insert(name);
                if (isTab(*button)) tabsHere.insert(name);
            }
            return false;
        });
        if (!tabsHere.empty() && !tabs.insert(tabsHere).second)
            for (const std::string& tab : tabsHere) names.erase(tab);
        if (names.empty()) names.insert(backKey);    // rules that greet the player lie over the page
        return names;
    }

    static std::string lookOfTop() {
        std::string look;
        for (const DisplayPtr& thing : thingsToTap())
            if (const auto* text = dynamic_cast<const Text*>(thing.get())) look += text->text() + "\n";
        return withoutNumbers(look);
    }

    bool press(const std::string& name) {
        if (name == backKey) return back(), true;
        DisplayPtr found;
        scrollThrough([&] {
            const auto known = buttons();
            if (const auto one = known.find(name); one != known.end()) found = one->second;
            return bool(found);
        });
        if (!found) return false;
        tap(*found);
        settle();
        return true;
    }

    // Some boxes close only by a button of their own: the client starts anew.
    bool leave() {
        for (int i = 0; i < 10 && !isAtPalace(); i++) stackPopup().closeTopPopup(), settle();
        if (isAtPalace()) return true;
        answerHeld();
        enter();
        settle();
        return false;
    }

    void answerHeld() {
        isSlow = false;
        for (const auto& send : std::exchange(held, {})) send();
        for (int i = 0; i < 3; i++) settle();
    }

    void arrive(const Entrance& entrance, const Path& path) {
        if (!runtime().alreadyLogin) enter();
        leave();
        entrance.enter();
        settle();
        for (const std::string& name : path) press(name);
    }

    void explore(const Entrance& entrance, const Path& path, Tabs tabs = {}) {
        arrive(entrance, path);
        const std::string look = lookOfTop();
        if (isAtPalace() || !explored.insert(look).second) return;
        bool isHere = true;
        std::size_t place = 0;
        for (const std::string& name : namesToPress(tabs)) {
            if (path.empty() && isHub(entrance) && place++ % shares != GetParam()) continue;
            if (!isHere) arrive(entrance, path);
            Path next = path;
            next.push_back(name);
            isHere = pressAndLeave(entrance, next, look);
            if (!isHere && next.size() < steps(entrance)) explore(entrance, next, tabs);
        }
    }

    // Gives whether nothing has happened.
    bool pressAndLeave(const Entrance& entrance, const Path& path, const std::string& look) {
        isSlow = true;
        actions.clear();
        const bool isFound = press(path.back());
        const std::string sent = actions;
        if (sent.empty() || isAtPalace()) {
            answerHeld();
            return !isFound || lookOfTop() == look;
        }
        if (!leave()) return false;
        const std::set<std::string> before = pushMod().joined();
        answerHeld();
        requests++;
        const std::string what = entrance.name() + ", " + path.back() + ", answered late: " + sent;
        EXPECT_TRUE(isAtPalace() || !runtime().alreadyLogin) << what << "opens " << lookOfTop();
        std::vector<std::string> joined;
        std::ranges::set_difference(pushMod().joined(), before, std::back_inserter(joined));
        if (!joined.empty()) {
            EXPECT_TRUE(std::ranges::includes(groupsOfVisit(entrance, path), joined)) << what << joined[0];
        }
        return false;
    }

    // Some belong to the player from then on, such as those of a country that he has joined. The server begins anew, as
    // it may let him do so only once.
    std::set<std::string> groupsOfVisit(const Entrance& entrance, const Path& path) {
        court() = Court();
        enter();
        arrive(entrance, path);
        leave();
        return pushMod().joined();
    }

    bool isSlow = false;
    std::vector<std::function<void()>> held;
    std::string actions;
    std::set<std::string> explored;
    int requests = 0;
};
}

TEST_P(LateAnswerTest, LeavesThePalaceAndThePushGroupsAsTheyWere) {
    enter();
    passTime(600);
    for (std::size_t at = 0; at < allEntrances().size(); at++)
        if (const Entrance& one = allEntrances()[at]; one.isThere() && (at % shares == GetParam() || isHub(one)))
            explore(one, {});
    EXPECT_GT(requests, 20);
}

// Suites of their own, which run side by side.
INSTANTIATE_TEST_SUITE_P(First, LateAnswerTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, LateAnswerTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, LateAnswerTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Fourth, LateAnswerTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(Fifth, LateAnswerTest, testing::Values(4));
INSTANTIATE_TEST_SUITE_P(Sixth, LateAnswerTest, testing::Values(5));
INSTANTIATE_TEST_SUITE_P(Seventh, LateAnswerTest, testing::Values(6));
INSTANTIATE_TEST_SUITE_P(Eighth, LateAnswerTest, testing::Values(7));
INSTANTIATE_TEST_SUITE_P(Ninth, LateAnswerTest, testing::Values(8));
INSTANTIATE_TEST_SUITE_P(Tenth, LateAnswerTest, testing::Values(9));
INSTANTIATE_TEST_SUITE_P(Eleventh, LateAnswerTest, testing::Values(10));
INSTANTIATE_TEST_SUITE_P(Twelfth, LateAnswerTest, testing::Values(11));
