/*
 * Passes drawing, touches, measuring and removal on to its children. `inside` owns them, while a
 * child's `group` is a bare pointer back, so whatever changes one must change the other. Drawing
 * goes from the first child to the last and touches from the last to the first, so that what is
 * seen on top is asked first. Container limits both to a box of fixed size.
 */
#include "engine/display/Group.h"

#include "engine/display/Painter.h"

#include <algorithm>

Group::~Group() {
    // A child that others still hold outlives the group and must not point back to it.
    for (const DisplayPtr& child : inside) child->group = nullptr;
}

void Group::insert(DisplayPtr child, int position) {
    // Removal is final: a removed child is not taken in, nor does a removed group take any.
    if (isRemoved() || child->removed) return;
    if (child->group) child->group->take(*child);
    child->group = this;
    // Counted only after the child has left its old group, which may be this one. With 3 inside,
    // position 1 gives index 0, while 0 and 9 both give 3, the top.
    const auto count = std::ssize(inside);
    const auto before = position < 1 ? count : std::min<std::ptrdiff_t>(position - 1, count);
    inside.insert(inside.begin() + before, std::move(child));
}

DisplayPtr Group::take(const DisplayObject& child) {
    auto found = std::ranges::find(inside, &child, &DisplayPtr::get);
    if (found == inside.end()) return {};
    // Moved out before the erasing, so that the child lives on in the caller's hands.
    DisplayPtr taken = std::move(*found);
    inside.erase(found);
    taken->group = nullptr;
    return taken;
}

void Group::clear() {
    // The list is emptied first, so that a finalizer may change the group without disturbing this
    // walk.
    for (const DisplayPtr& child : std::exchange(inside, {})) child->finalize();
}

void Group::finalize() {
    clear();
    DisplayObject::finalize();
}

int Group::indexOf(const DisplayObject& child) const {
    auto found = std::ranges::find(inside, &child, &DisplayPtr::get);
    return found == inside.end() ? 0 : int(found - inside.begin()) + 1;
}

Bounds Group::boxOfChildren() const {
    Bounds box;
    for (const DisplayPtr& child : inside) {
        const Bounds one = boundsThrough(child->transform(), child->localBounds());
        // An empty child would otherwise stretch the box to the place where it stands.
        if (one.isEmpty()) continue;
        box.add({one.xMin, one.yMin});
        box.add({one.xMax, one.yMax});
    }
    return box;
}

Transform Group::inner() const {
    if (!anchorChildren) return {};
    const Bounds box = boxOfChildren();
    if (box.isEmpty()) return {};
    // Brings the anchor of the children's box to the origin: from 20 to 120 with anchorX 0.5, x
    // moves by -20 - 50 = -70, and the box runs from -50 to 50.
    return {1, 0, 0, 1, -box.xMin - anchorX * box.width(), -box.yMin - anchorY * box.height()};
}

Bounds Group::localBounds() const { return boundsThrough(inner(), boxOfChildren()); }

Size Group::size() const {
    const Bounds box = boxOfChildren();
    return {box.width(), box.height()};
}

void Group::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    const Transform inwards = anchorChildren ? toContent * inner() : toContent;
    // Alpha multiplies on the way down: a child at 0.5 in a group shown at 0.5 is drawn at 0.25.
    for (const DisplayPtr& child : inside)
        if (child->isVisible && child->alpha > 0)
            child->draw(painter, inwards * child->transform(), shownAlpha * child->alpha);
}

bool Group::touchAt(Point content, const Offer& offer, bool& isHit) {
    if (!isVisible || alpha <= 0 || isRemoved()) return false;
    const std::vector<DisplayPtr> before = inside;    // a listener may change it
    bool isHere = false;
    for (auto child = before.rbegin(); child != before.rend(); ++child)
        if ((*child)->touchAt(content, offer, isHere)) return true;
    isHit = isHit || isHere;
    // The group is offered the touch only where a child was hit and none took it, so the gaps
    // between children let it through. A listener may have removed the group by now.
    return isHere && !isRemoved() && offer(*this);
}

Bounds Container::localBounds() const { return {-box.width / 2, -box.height / 2, box.width / 2, box.height / 2}; }

void Container::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    // Named so that it lives until the children are drawn.
    const Painter::Clip clip(painter, toContent, localBounds());
    Group::draw(painter, toContent, shownAlpha);
}

bool Container::touchAt(Point content, const Offer& offer, bool& isHit) {
    return localBounds().contains(contentToLocal(content)) && Group::touchAt(content, offer, isHit);
}
