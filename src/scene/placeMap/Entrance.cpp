/*
 * Keeps the sorted list of entrances and decides for each whether it has news and where it leads.
 * Constructing an `EntranceOf` puts its entrance into the list that `allEntrances` hands out. Both
 * `hasNews` and `enter` ask `lock` first, so a locked entrance has no dot and only tells what
 * unlocks it.
 */
#include "scene/placeMap/Entrance.h"

#include "configs/CfgManager.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/SceneManager.h"
#include "scene/page/news.h"
#include "scene/placeMap/EventEntrances.h"

#include <algorithm>

namespace {
// Filled before `main` begins, and not changed any more.
std::vector<Entrance>& knownEntrances() {
    // Made at the first call, so it is there for objects of other files, whatever the order in
    // which they are constructed.
    static std::vector<Entrance> all;
    return all;
}

// The order in which files are linked decides nothing.
auto rankOf(const Entrance& entrance) {
    // Views compare the characters of table and key, which settle the order where `order` is
    // equal.
    return std::tuple(entrance.order, std::string_view(entrance.label.table), std::string_view(entrance.label.key));
}
}

EntranceOf::EntranceOf(Entrance entrance) {
    // The place must be found before the entrance is moved from. Inserting there keeps the list
    // sorted, with equals in the order they came.
    const auto place = std::ranges::upper_bound(knownEntrances(), rankOf(entrance), {}, rankOf);
    knownEntrances().insert(place, std::move(entrance));
}

const std::vector<Entrance>& allEntrances() { return knownEntrances(); }

Value lastTold(const char* event) { return eventEntrances().lastTold(event); }

std::string Entrance::name() const { return cfgManager().contents(label.table)[label.key].text(); }

bool Entrance::hasNews() const {
    if (!lock().empty()) return false;
    // A source that is not set is skipped, and the first with news ends the search.
    return (redDot && redDotMod().getDotFlag(redDot)) || (hasRedDot && hasRedDot()) ||
           (block && eventEntrances().isAnnounced(block)) || (scene && page::hasNewsAt(scene));
}

void Entrance::enter() const {
    // An entrance's own `open` goes before its scene, which is then not entered from here.
    if (const std::string unlocksBy = lock(); !unlocksBy.empty()) Module::toast(unlocksBy);
    else if (open) open();
    else sceneManager().goTo(scene);
}
