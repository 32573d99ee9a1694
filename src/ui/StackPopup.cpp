/*
 * Keeps the open popups in order and decides what the back key does. The stack holds weak
 * pointers, so it keeps no popup alive; entries that have already gone are swept out by push() or
 * skipped when closing.
 */
#include "ui/StackPopup.h"

#include "event/EventManager.h"
#include "log/log.h"

void Popup::finalize() {
    guarded("close", [clean = std::exchange(handleClean, {})] { clean(); });
    Group::finalize();
}

void Popup::closePopup() {
    if (isRemoved()) return;
    // Removal may drop the last owner, and closeListener still has to run after it.
    const DisplayPtr self = shared_from_this();
    removeSelf();
    std::exchange(closeListener, {})();
}

std::shared_ptr<Popup> StackPopup::newPopup() {
    auto made = std::make_shared<Popup>();
    push(made);
    return made;
}

void StackPopup::push(const std::shared_ptr<Popup>& popup) {
    std::erase_if(open, [](const auto& known) { return known.expired() || known.lock()->isRemoved(); });
    open.push_back(popup);
}

void StackPopup::closeTopPopup() {
    if (locked) return;
    // The name is copied, since a listener may remove it from backEvents while the event is under
    // way.
    if (!backEvents.empty()) return eventManager().dispatchEvent(std::string(backEvents.back()));
    while (!open.empty()) {
        const auto top = open.back().lock();
        // Popped before it closes, so a popup opened by its closeListener lands on a stack without
        // it.
        open.pop_back();
        if (top && !top->isRemoved()) return top->closePopup();
    }
}

void StackPopup::addBackEvent(const std::string& event) { backEvents.push_back(event); }

void StackPopup::removeBackEvent(const std::string& event) {
    const auto newest = std::find(backEvents.rbegin(), backEvents.rend(), event);
    // Turns the reverse iterator into a forward one at the same element: of a, b, a the last a
    // goes.
    if (newest != backEvents.rend()) backEvents.erase(std::next(newest).base());
}

void StackPopup::cleanStack() {
    // The list is emptied first, so nothing that a removal sets off can change it during the walk.
    for (const auto& popup : std::exchange(open, {}))
        if (const auto left = popup.lock()) left->removeSelf();
    backEvents.clear();
    locked = false;
}
