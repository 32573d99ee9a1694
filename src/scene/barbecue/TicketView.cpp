/*
 * Shows one order at a time on a peg. show() writes a new sheet when the order's id changes, lets
 * mark() redo the badge of the cook and the stamp when those change, and then moves the patience
 * bar. clear() sends the sheet away and resets what was shown, which frees the peg for the next
 * order. The glow and the touch area belong to the peg, so they outlast the sheets.
 */
#include "scene/barbecue/TicketView.h"

#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "scene/barbecue/FoodPicture.h"
#include "scene/barbecue/words.h"
#include "ui/widgets/captions.h"

#include <cmath>

namespace barbecue {
namespace {
constexpr float patienceWidth = 118, patienceHeight = 10, barY = 40;
constexpr float away = -190;    // above the screen
}

TicketView::TicketView()
    : glow(add<Panel>("frame_highlight", paper.width + 6, paper.height + 2)),
      area(add<TouchArea>(paper.width, paper.height)) {
    glow->isVisible = false;
}

void TicketView::setReady(bool isReady) { glow->isVisible = isReady; }

void TicketView::show(const Order& order, Ms now, const std::string& self) {
    // An id of 0 stands for a free peg, so an order needs another one to be written.
    if (order.id != shown) write(order);
    mark(order, self);
    // The share of the waiting time that is left: from 1000 to 41000, at 31000, it is 10000 /
    // 40000 = 0.25. The lower bound of 1 prevents a division by 0.
    const float left = std::clamp(float(order.end - now) / float(std::max<Ms>(1, order.end - order.start)), 0.f, 1.f);
    // Once served, the bar stops where it was.
    if (order.points > 0) return;
    constexpr float soon = 0.25f, half = 0.5f;
    bar->setSize({std::max(patienceHeight, patienceWidth * left), patienceHeight});
    bar->tint = left > half ? Colour{120, 215, 150} : left > soon ? Colour{255, 205, 90} : Colour{255, 95, 70};
    sheet->rotation = left < soon ? 2.5f * std::sin(float(now) / 60) : 0;
}

void TicketView::write(const Order& order) {
    // Has to come before shown is set, as it resets it; it also resets the cook and points that
    // mark() compares with.
    clear();
    shown = order.id;
    sheet = add<Group>();
    sheet->add<Image>("barbecue_ticket");
    const auto food = sheet->add<FoodPicture>(order.food, goldenFrom);
    food->y = -28;
    food->setScale(0.92f);
    const auto count = float(order.spices.size());
    for (float place = 0; const int spice : order.spices) {
        constexpr float apart = 42;
        const auto picture = sheet->add<Image>("barbecue_spice_" + std::to_string(spice), 34.f, 34.f);
        // Centred whatever the number: two spices lie at -21 and 21, three at -42, 0 and 42.
        picture->setXY((place++ - (count - 1) / 2) * apart, 14);
    }
    const auto track = sheet->add<Panel>("bar_track", patienceWidth + 6, patienceHeight + 6);
    track->y = barY;
    bar = sheet->add<Panel>("bar_jade", patienceWidth, patienceHeight);
    bar->setAnchor(0, 0.5f);
    bar->setXY(-patienceWidth / 2, barY);
    marks = sheet->add<Group>();
    sheet->y = away;
    transition().to(sheet, {.y = 0, .time = 350, .easing = Easing::outBack});
}

void TicketView::mark(const Order& order, const std::string& self) {
    if (order.cook == shownCook && order.points == shownPoints) return;
    shownCook = order.cook;
    shownPoints = order.points;
    marks->clear();
    const bool isOwn = order.cook == self, isBarred = !order.cook.empty() && !isOwn && order.points == 0;
    // The marks keep their full strength, so the cook's head stands out on a faded sheet.
    for (const DisplayPtr& part : sheet->children())
        if (part != marks) part->alpha = isBarred ? 0.45f : 1;    // somebody else cooks for it
    if (order.cook.empty()) return;
    // The label is for an order still in work; when served, an own order shows the player's head
    // like anyone's.
    if (isOwn && order.points == 0) {
        const auto plate = marks->add<Panel>("plate", 86.f, 30.f);
        plate->setXY(0, -62);
        addText(*marks, {0, -62}, text("MINE"), {.size = 16, .isBold = true});
    } else {
        const GroupPtr head = portraitOf(order.cook, 46);
        head->setXY(56, -54);
        marks->insert(head);
    }
    if (order.points == 0) return;
    const auto stamp = marks->add<Image>("stamp_done");
    // Starts large and shrinks to 1, as if pressed on.
    stamp->setScale(1.6f);
    transition().to(stamp, {.xScale = 1, .yScale = 1, .time = 180, .easing = Easing::outBack});
}

void TicketView::clear() {
    if (!sheet) return;
    setReady(false);
    // Taken out of the member first, so a new sheet can be written while the old one is still on
    // its way. The callback holds a bare pointer and doesn't keep the sheet alive.
    const GroupPtr gone = std::exchange(sheet, nullptr);
    const auto vanish = gone->whileAlive([gone = gone.get()] { gone->removeSelf(); });
    // Reads the points of the old order, so the reset has to stay below.
    if (shownPoints > 0)
        transition().to(gone, {.y = away, .time = 260, .easing = Easing::inQuad, .onComplete = vanish});
    else
        transition().to(
            gone, {.y = 120, .rotation = 25, .alpha = 0, .time = 420, .easing = Easing::inQuad, .onComplete = vanish});
    shown = shownPoints = 0;
    shownCook.clear();
}
}
