/*
 * Keeps the item button in step with the item the player has chosen. `chosen` remembers what is
 * drawn, and update rebuilds the button only when the mod names another item, while the count is
 * drawn anew each time. A tap opens the store, whose callback leads back to update. disappear and
 * appear work on the picture that showItemButton made and do nothing while there is none.
 */
#include "scene/activity/reusable/inside/ItemPanel.h"

#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "event/EventManager.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/storeHouse.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/animations.h"

namespace reusable {
namespace {
constexpr float buttonSide = 84, corner = 32;
}

ItemPanel::ItemPanel(const Edition& ofEdition, int ofTheme) : edition(ofEdition), theme(ofTheme) {
    addTip();
    button = add<Group>();
    button->setXY(itemPlace.x, itemPlace.y);
    btnClick(*button,
        [this] { storeHouse(edition, chosen > 0 ? StoreTab::bag : StoreTab::shop, whileAlive([this] { update(); })); });
    badge = add<Group>();
    badge->setXY(itemPlace.x + corner, itemPlace.y + corner);
    // The badge is a sibling of the button and would not grow with it, so it waits until the
    // button has popped in.
    badge->isVisible = false;
    update();
    popIn(button, [this] { badge->isVisible = true; });
}

void ItemPanel::addTip() {
    constexpr float widest = 400, padding = 16, gap = 16;
    const Value tips = texts()[edition.isCross ? "CROSS_TIPS" : "TIPS"];
    auto text = std::make_shared<Text>(tips[theme].text(tips[1].text()), TextStyle{.size = 18});
    // Measured unwrapped first, so that a short tip keeps a narrow panel and only one wider than
    // 400 is wrapped.
    if (text->width() > widest) text->setStyle({.size = 18, .width = widest});
    const float width = text->width() + 2 * padding;
    tip = add<Group>();
    tip->add<Panel>(artOr({"reusactivity", "tips_bg"}, "panel_tip"), width, text->height() + padding);
    tip->insert(text);
    // A panel 232 wide is centred at 568 - 42 - 16 - 116 = 394 and ends at 510, which leaves the
    // gap of 16 to the button's edge at 526.
    tip->setXY(itemPlace.x - buttonSide / 2 - gap - width / 2, itemPlace.y);
}

void ItemPanel::update(bool hidesTip) {
    const std::int64_t now = edition.mod().getChooseItem().integer();
    // Before the first update `chosen` is empty and so differs from every number, 0 included: the
    // constructor's call always builds a button.
    if (std::exchange(chosen, now) != now) {
        button->clear();
        // The picture went with the cleared button, and disappear and appear go by this pointer.
        icon = nullptr;
        tip->isVisible = now > 0;
        if (now > 0) showItemButton();
        else showBuyButton();
    }
    showCount();
    // Comes last because a change of item has just switched the tip on.
    if (hidesTip) tip->isVisible = false;
}

void ItemPanel::showBuyButton() {
    button->add<Image>(PictureName("reusactivity", "btn_reusable_activity_buy"), buttonSide, buttonSide);
    auto dot = button->add<RedDot>();
    dot->setXY(corner, -corner);
    const auto showDot = [this, &dot = *dot](const Value& isLeft) {
        dot.show(isLeft || edition.mod().getReusableActivitySilverPoint() ? -1 : 0);
    };
    showDot({});
    auto listener = std::make_shared<Listener>(showDot);
    eventManager().addEventListener(edition.event("reusable_activity_sliver_left"), *listener);
    // The listener's function refers to this dot, so the dot holds it and neither is left without
    // the other when the button is cleared.
    dot->keep(listener);
}

void ItemPanel::showItemButton() {
    button->add<Panel>("frame_highlight", buttonSide, buttonSide);
    button->add<Image>(
        artOr({"reusactivity", "btn_reusable_activity_change_item"}, "item_frame_5"), buttonSide, buttonSide);
    icon = button->add<Container>(buttonSide, buttonSide)->add<Image>(itemPicture(edition, *chosen));
    icon->setScale(iconScale());
}

void ItemPanel::showCount() {
    constexpr std::int64_t longFrom = 100, highest = 999;
    badge->clear();
    if (chosen == 0) return;
    const std::int64_t count = edition.mod().getItemNum(*chosen);
    // 99 gets the narrow ground and 100 the wide one, which also has to hold "999+" from 1000 on.
    const std::string ground = count < longFrom ? "count_bg.png" : "count_bg_long.png";
    badge->add<Panel>(artOr("assets/unpack/icon/count_bg/" + ground, "badge"), count < longFrom ? 34.f : 54.f, 28.f);
    badge->add<Text>(count > highest ? "999+" : std::to_string(count),
        TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true});
}

float ItemPanel::iconScale() const { return edition.isCross ? 0.7f : 0.9f; }

void ItemPanel::disappear() {
    if (icon) icon->alpha = 0.01f;
}

void ItemPanel::appear() {
    if (!icon) return;
    icon->alpha = 0.01f;
    icon->setScale(0.1f);
    transition().to(icon, {.xScale = iconScale(), .yScale = iconScale(), .alpha = 1, .time = 100});
}
}
