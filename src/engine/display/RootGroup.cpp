/*
 * Adds children to the root and then lifts the front groups above them again.
 */
#include "engine/display/RootGroup.h"

#include <algorithm>

void RootGroup::insert(DisplayPtr child, int position, Bars bars) {
    // Asked before the insertion, which changes the parent.
    const bool isNew = child->parent() != this;
    Group::insert(child, position);
    if (isNew && inserted) inserted(child, bars);
    // After this every entry can be locked, which the loop relies on. It runs from oldest to
    // newest, so the newest ends topmost.
    std::erase_if(frontList, [](const auto& known) { return known.expired() || known.lock()->isRemoved(); });
    for (auto known = frontList.rbegin(); known != frontList.rend(); ++known)
        if (const GroupPtr again = known->lock(); again->parent() == this) Group::insert(again);
}

void RootGroup::addFrontGroup(const GroupPtr& added) {
    if (added) frontList.insert(frontList.begin(), added);
}

void RootGroup::removeFrontGroup(const GroupPtr& added) {
    const auto oldest =
        std::find_if(frontList.rbegin(), frontList.rend(), [&](const auto& known) { return known.lock() == added; });
    // The base of the next reverse iterator is the element itself.
    if (oldest != frontList.rend()) frontList.erase(std::next(oldest).base());
}
