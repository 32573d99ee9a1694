/*
 * Lays out a picture at the left end of a plate and a number at the right, which show() can
 * rewrite in place.
 */
#include "scene/activity/reusable/Counter.h"

#include "scene/activity/reusable/inside/looks.h"
#include "ui/widgets/fontUtils.h"

namespace reusable {
namespace {
constexpr float plateWidth = 176, plateHeight = 38, pictureSide = 40, besideNumber = 18;
}

// A full number gets 176 - 40 - 18 - 8 = 110. A short one is given a room of 1, too little for any
// digits, so that writeNumber() has to abbreviate.
Counter::Counter(const PictureName& picture, std::int64_t count, bool isShort)
    : room(isShort ? 1 : plateWidth - pictureSide - besideNumber - 8) {
    add<Panel>("panel_tip", plateWidth, plateHeight);
    add<Image>(picture, pictureSide, pictureSide)->x = (pictureSide - plateWidth) / 2 + 4;
    number = add<Text>("");
    number->anchorX = 1;
    number->x = plateWidth / 2 - besideNumber;
    show(count);
}

void Counter::show(std::int64_t count) {
    writeNumber(*number, count, {.colour = Colour::onPicture, .isBold = true, .outline = Colour::outline}, room);
}

PictureName scorePicture() { return artOr({"reusactivity", "small_drill_fight_point"}, "mark_token"); }
}
