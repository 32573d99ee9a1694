/*
 * Keeps the entrances of the main scene on their buttons, and the buttons in their places. A
 * record for each entrance holds its last answers, whether it is there and whether it has news;
 * ask() renews them, and arrange() builds the layout from them. The entrances' own events, the
 * replies and the clock drive the asking. Whoever finds no place goes behind a gate. The records
 * are filled once, in the constructor, since plain pointers to them are kept.
 */
#include "scene/placeMap/EntranceButtons.h"

#include "modules/player/guide/GuideMod.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "scene/page/words.h"
#include "scene/placeMap/PalaceTheme.h"
#include "scene/placeMap/entranceLists.h"
#include "ui/widgets/Button.h"

#include <map>

namespace {
constexpr float fromEdge = 60, apart = 112;
// The gates are counted in: the last of the 12 event places belongs to the button for further
// events, and two of the 11 at the bottom to the world and to "More". That leaves 11 events and 9
// others.
constexpr std::size_t eventPlaces = 12, bottomPlaces = 11, cornerPlaces = 2;

// Below the buttons at the lower edge there is room for one line.
ButtonLook::Label labelOf(const std::string& text, Entrance::Way way) {
    constexpr float ofEvent = 108, ofOther = 98, oneLine = 36;
    if (way == Entrance::event) return {.text = text, .width = ofEvent};
    return {.text = text, .width = ofOther, .height = oneLine};
}

// In columns at both sides, from the edges inwards.
Point eventPlace(std::size_t number) {
    // Number 0 stands at the right, and 3 begins the first column on the left. Number 7 is in
    // column 2, so 60 + 112 = 172 from the right edge, at 140 + 108 = 248.
    constexpr std::size_t inColumn = 3;
    constexpr float firstY = 140, lineHeight = 108;
    const std::size_t column = number / inColumn;
    const float inwards = fromEdge + apart * float(column / 2);
    return {column % 2 == 0 ? SCREEN_W - inwards : inwards, firstY + lineHeight * float(number % inColumn)};
}

// From the right.
Point bottomPlace(std::size_t number, std::size_t count) {
    const float step = std::min(apart, (SCREEN_W - 2 * fromEdge) / std::max(1.f, float(count) - 1));
    return {SCREEN_W - fromEdge - step * float(number), 572};
}

Point cornerPlace(std::size_t number) { return {SCREEN_W - fromEdge - 76 * float(number), 44}; }

template <class List> void moveRest(List& from, std::size_t kept, List& to) {
    if (from.size() <= kept) return;
    to.insert(to.end(), from.begin() + std::ptrdiff_t(kept), from.end());
    from.resize(kept);
}
}

EntranceButtons::EntranceButtons(Group& scene, std::span<const Entrance> entrances) : View(scene.add<Group>()) {
    for (const Entrance& entrance : entrances) all.push_back({&entrance});
    moreEvents.button = addGate("MORE_EVENTS", Entrance::event, "glyph_more_events",
        [this] { showEntranceList("MORE_EVENTS", moreEvents.behind); });
    more.button = addGate("MORE", Entrance::bottom, "glyph_more", [this] { showEntranceList("MORE", more.behind); });
    world.button = addGate("WORLD", Entrance::bottom, "glyph_world", [] { sceneManager().goTo(worldMapScene); });
    for (Shown& shown : all) shown.isThere = shown.entrance->isThere();
    arrange();
    leftToAsk = all.size();    // a player who comes from the login waits for this scene, and not for its red dots
    listen();
}

std::shared_ptr<Button> EntranceButtons::addGate(
    const char* label, Entrance::Way way, const char* glyph, Callback<> open) {
    return group()->add<Button>(
        ButtonLook{.label = labelOf(page::words("ENTRANCES", label), way), .glyph = glyph, .onRelease = open});
}

void EntranceButtons::listen() {
    // Grouped by event, so that one which several entrances name leads to a single arrange(). Each
    // listener copies its pointers, as this map is gone when listen() returns.
    std::map<std::string, Several> concerned;
    for (Shown& shown : all)
        for (const char* event : shown.entrance->events) concerned[event].push_back(&shown);
    for (const auto& [event, those] : concerned)
        hear(event, [this, those = those](const Value&) {
            for (Shown* shown : those) ask(*shown);
            arrange();
        });
    // The red dots follow a reply only after this has heard of it.
    hear("http", [this](const Value&) { leftToAsk = all.size(); });
    group()->performWithDelay(
        1000, [this] { passSecond(); }, 0);
    group()->onFrame([this](double) { askSome(); });
}

bool EntranceButtons::ask(Shown& shown) {
    const bool wasThere = shown.isThere, hadNews = shown.hasNews;
    shown.isThere = shown.entrance->isThere();
    shown.hasNews = shown.isThere && shown.entrance->hasNews();
    return shown.isThere != wasThere || shown.hasNews != hadNews;
}

// All of them at once would be felt.
void EntranceButtons::askSome() {
    constexpr std::size_t frames = 4;
    bool hasChanged = false;
    // With 30 entrances 30 / 4 + 1 = 8 are asked in a frame, and the round is over in four: 8, 8,
    // 8 and 6. With no entrance at all nothing is left to ask, so the remainder by zero is not
    // reached.
    for (std::size_t some = std::min(leftToAsk, all.size() / frames + 1); some > 0; some--, leftToAsk--)
        hasChanged |= ask(all[nextAsked++ % all.size()]);
    if (hasChanged) arrange();
}

// Time alone brings little news: each second a few are asked in turn, and whoever comes or goes.
void EntranceButtons::passSecond() {
    constexpr std::size_t askedInTurn = 8;
    for (Shown& shown : all)
        if (shown.isThere != shown.entrance->isThere()) ask(shown);
    // The red dots take turns: with 40 entrances each is looked at again after about five seconds.
    // The bound keeps a list shorter than 8 from going round twice.
    for (std::size_t i = 0; i < std::min(askedInTurn, all.size()); i++) ask(all[nextAsked++ % all.size()]);
    arrange();
}

EntranceButtons::Several EntranceButtons::thereOf(Entrance::Way way) {
    Several there;
    for (Shown& shown : all)
        if (shown.entrance->way == way && (shown.isThere || way == Entrance::building)) there.push_back(&shown);
    return there;
}

// Nobody moves under the player's finger: each stays where it stands, and who comes later takes the next free place.
void EntranceButtons::seat(Several& there, std::size_t places, Several& rest) {
    // First the seats held are marked, then newcomers fill the gaps: if 0 and 2 are held, the next
    // gets 1. A seat held must lie below places, so their number may not shrink between calls.
    std::vector<bool> isTaken(places);
    for (const Shown* shown : there)
        if (shown->seat) isTaken[*shown->seat] = true;
    std::erase_if(there, [&](Shown* shown) {
        if (shown->seat) return false;
        const auto free = std::ranges::find(isTaken, false);
        if (free == isTaken.end()) {
            rest.push_back(shown);
            return true;
        }
        shown->seat = std::size_t(free - isTaken.begin());
        *free = true;
        return false;
    });
}

void EntranceButtons::arrange() {
    for (const DisplayPtr& button : group()->children()) button->isVisible = false;

    // Seats of those gone are freed before any is given, so that a newcomer can have one in the
    // same round.
    for (Shown& shown : all)
        if (!shown.isThere) shown.seat.reset();

    Several events = thereOf(Entrance::event), furtherEvents;
    seat(events, eventPlaces - 1, furtherEvents);
    for (Shown* shown : events) place(*shown, eventPlace(*shown->seat));
    place(moreEvents, furtherEvents, eventPlace(eventPlaces - 1));

    constexpr std::size_t gates = 2;
    Several listed, buildings = thereOf(Entrance::building), corner = thereOf(Entrance::corner);
    Several bottom = thereOf(Entrance::bottom), inWorld = thereOf(Entrance::world), ofList = thereOf(Entrance::list);
    // The first eight have their signs on the map, so they get no button here.
    moveRest(buildings, PalaceTheme::siteCount, listed);
    moveRest(corner, cornerPlaces, listed);
    // Fixed by the first layout that has an entrance here, so the row keeps its spacing. With five
    // then, count is 7: seats 0 to 4, the world at 5, "More" at 6. A sixth that comes later waits
    // in the list until a seat is free.
    if (!bottomSeats) bottomSeats = std::min(bottom.size(), bottomPlaces - gates);
    seat(bottom, bottomSeats, listed);
    moveRest(ofList, 0, listed);
    for (std::size_t i = 0; i < corner.size(); i++) place(*corner[i], cornerPlace(i));
    const std::size_t count = bottomSeats + gates;
    for (Shown* shown : bottom) place(*shown, bottomPlace(*shown->seat, count));
    place(world, inWorld, bottomPlace(bottomSeats, count));
    place(more, listed, bottomPlace(count - 1, count));
}

void EntranceButtons::place(Shown& shown, Point at) {
    constexpr float inCorner = 0.78f;
    const Entrance& entrance = *shown.entrance;
    // Made when first needed and only hidden later, so the guide is given it once.
    if (!shown.button) {
        const bool isSmall = entrance.way == Entrance::corner;
        shown.button = group()->add<Button>(ButtonLook{.label = labelOf(isSmall ? "" : entrance.name(), entrance.way),
            .glyph = entrance.glyph,
            .onRelease = [&entrance] { entrance.enter(); }});
        if (isSmall) shown.button->setScale(inCorner);
        // A tutorial begins only once this scene stands.
        if (entrance.way != Entrance::event) guideMod().addGuideObj(shown.button, {.isAlways = true});
    }
    shown.button->isVisible = true;
    shown.button->setXY(at.x, at.y);
    shown.button->setBadge(shown.hasNews ? -1 : 0);
}

void EntranceButtons::place(Gate& gate, const Several& behind, Point at) {
    // Renewed even when nothing is behind, or an emptied gate would still hold the old ones.
    gate.behind.clear();
    for (const Shown* shown : behind) gate.behind.push_back(shown->entrance);
    if (behind.empty()) return;
    gate.button->isVisible = true;
    gate.button->setXY(at.x, at.y);
    gate.button->setBadge(std::ranges::any_of(behind, &Shown::hasNews) ? -1 : 0);
}
