/*
 * Keeps two pictures in one place and shows the one that fits `selected`. Taps and callers both go
 * through changeSelect, which swaps the pictures before the listener runs.
 */
#include "ui/widgets/CheckGroup.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "ui/widgets/animations.h"

CheckGroup::CheckGroup(const CheckText& check) : listener(check.listener), selected(check.selectedFlag) {
    constexpr float box = 32, gap = 10;
    off = add<Image>("check_off");
    on = add<Image>("check_on");
    on->isVisible = selected;
    off->isVisible = !selected;
    auto text = add<Text>(check.label, TextStyle{.size = check.size, .colour = check.colorId});
    text->setAnchor(check.boxIsLeft ? 0.f : 1.f, 0.5f);
    // Counted from the middle of the box, 32 / 2 + 10 = 26 to the side where the text stands.
    text->x = (box / 2 + gap) * (check.boxIsLeft ? 1 : -1);
    btnClick(*this, [this] { changeSelect(); });
}

void CheckGroup::changeSelect() {
    selected = !selected;
    on->isVisible = selected;
    off->isVisible = !selected;
    listener(selected);
}
