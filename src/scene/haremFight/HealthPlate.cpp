/*
 * Shows portrait, name and remaining health on one panel, and keeps its own count of that health.
 * Each loss is subtracted here and then drawn as number and bar together.
 */
#include "scene/haremFight/HealthPlate.h"

#include "engine/display/Image.h"
#include "scene/page/words.h"
#include "ui/widgets/fontUtils.h"

namespace haremFight {
HealthPlate::HealthPlate(const Face& face, const std::string& name, Health fullHealth) : full(fullHealth), left(full) {
    constexpr float width = 300, height = 76, head = 84, start = -86, room = 210;
    add<Panel>("panel_tip", width, height);
    const GroupPtr picture = portrait(face, head);
    insert(picture);
    picture->x = -width / 2 + 10;
    const auto title = add<Text>(name, TextStyle{.size = 20, .colour = Colour::heading, .isBold = true});
    title->setAnchor(0, 0.5f);
    title->setXY(start, -18);
    fontAdaptation(*title, {room, 0});
    bar = add<ProgressBar>(room, 1);
    bar->setXY(start + room / 2, 14);
    number =
        add<Text>("", TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    number->setXY(bar->x, bar->y);
    // A time of 0 sets the first, full state without a slide; later losses take 300 ms.
    show(0);
}

void HealthPlate::lose(Health harm) {
    constexpr double time = 300;
    left -= harm;
    show(time);
}

void HealthPlate::show(double time) {
    number->setText(page::amount(left));
    // The ratio is taken in floating point: 750 left of 1000 gives 0.75. The full health must not
    // be zero.
    bar->setRatio(double(left) / double(full), time);
}
}
