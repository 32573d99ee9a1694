#include "scene/activity/reusable/Counter.h"

#include "scene/activity/reusable/inside/looks.h"

namespace reusable {
Counter::Counter(const PictureName& picture, const std::string& shown) {
    constexpr float plateWidth = 176, plateHeight = 38, pictureSide = 40, edge = 18;
    add<Panel>("panel_tip", plateWidth, plateHeight);
    add<Image>(picture, pictureSide, pictureSide)->x = (pictureSide - plateWidth) / 2 + 4;
    number = add<Text>(shown, TextStyle{.colour = 1, .isBold = true, .outline = 20});
    number->anchorX = 1;
    number->x = plateWidth / 2 - edge;
}

PictureName scorePicture() { return artOr({"reusactivity", "small_drill_fight_point"}, "mark_token"); }
}
