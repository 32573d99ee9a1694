/*
 * Keeps a list of claims on the back key, oldest first; a claim names either a screen held weakly
 * or an event. `add` drops claims that are over and finds the place for a new one, while
 * `closeTopPopup` runs what the last claim asks for. Removed screens are not taken out at once:
 * they stay in the list until the next `add` or `closeTopPopup`, so the queries skip them through
 * `isOver`.
 */
#include "ui/widgets/StackPopup.h"

#include "engine/display/Errand.h"
#include "engine/display/Screens.h"
#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "log/log.h"

namespace {
void closeScreen(const GroupPtr& screen) {
    if (auto* popup = dynamic_cast<Popup*>(screen.get())) popup->closePopup();
    else screen->removeSelf();
}
}

void Popup::finalize() {
    guarded("close", [clean = std::exchange(handleClean, {})] { clean(); });
    Group::finalize();
}

void Popup::closePopup() {
    if (isRemoved()) return;
    // Holds the popup alive past `removeSelf`, as `closeListener` is still read from it
    // afterwards.
    const DisplayPtr self = shared_from_this();
    removeSelf();
    std::exchange(closeListener, {})();
}

std::shared_ptr<Popup> StackPopup::newPopup() {
    auto made = std::make_shared<Popup>();
    push(made);
    return made;
}

// A finger that is still down belongs to what the popup now covers: there its touch ends, and nothing comes of it.
void StackPopup::push(const std::shared_ptr<Popup>& popup) {
    const Point at = stage().lastTouch();
    if (!Errand::isLate()) stage().touch(TouchEvent::cancelled, at.x, at.y);
    // The claim holds its screen weakly, so a shared pointer in its callback would keep the popup
    // alive. The bare one is enough, because `closeTopPopup` locks the screen before it runs the
    // callback.
    takeBackKey(popup, [popup = popup.get()] { popup->closePopup(); });
}

bool StackPopup::isEmpty() const { return std::ranges::all_of(claims, &Claim::isOver); }

bool StackPopup::isOnTop(const Group& screen) const {
    const auto newest = std::ranges::find_if_not(claims.rbegin(), claims.rend(), &Claim::isOver);
    return newest != claims.rend() && newest->screen.lock().get() == &screen;
}

void StackPopup::takeBackKey(const GroupPtr& screen, Callback<> onKey) { add({screen, {}, std::move(onKey)}); }

void StackPopup::addBackEvent(const std::string& event) {
    add({{}, event, [event] { eventManager().dispatchEvent(event); }});
}

void StackPopup::removeBackEvent(const std::string& event) {
    const auto newest = std::ranges::find(claims.rbegin(), claims.rend(), event, &Claim::event);
    // `base()` of a reverse iterator points one element further on, hence the `next`. With events
    // A, B, A only the last A goes.
    if (newest != claims.rend()) claims.erase(std::next(newest).base());
}

void StackPopup::closeTopPopup() {
    std::erase_if(claims, std::mem_fn(&Claim::isOver));
    if (locked || claims.empty()) return;
    const Claim newest = claims.back();    // what it does may change the list
    if (const auto screen = newest.screen.lock()) Errand::begin(*screen, newest.onKey);
    else newest.onKey();
}

void StackPopup::cleanStack() {
    // The list is emptied first, so whatever a removal sets off no longer finds the old claims.
    for (const Claim& claim : std::exchange(claims, {}))
        if (const auto screen = claim.screen.lock()) screen->removeSelf();
    locked = false;
}

void StackPopup::add(Claim claim) {
    std::erase_if(claims, std::mem_fn(&Claim::isOver));
    auto place = claims.end();
    if (const auto screen = claim.screen.lock()) {
        Errand::noteScreen(screen, [screen] { closeScreen(screen); });
        // A screen that already lies under another goes in just before that one's claim, so the
        // upper one keeps the key. If the upper one has no claim, `find` gives the end and the new
        // claim is the newest.
        if (const auto cover = screens().over(*screen))
            place = std::ranges::find(claims, cover, [](const Claim& other) { return other.screen.lock(); });
    }
    claims.insert(place, std::move(claim));
}

// A claim with an event is not over by itself; it stays until `removeBackEvent` or `cleanStack`.
bool StackPopup::Claim::isOver() const { return event.empty() && (screen.expired() || screen.lock()->isRemoved()); }
