/*
 * Builds the emblems of the season's dans and some other pieces of its interface. The emblems
 * share emblemOf, which makes a star from two frames and a mark; its callers add a grade or set it
 * on a card frame. Popups and the award button are handed on to gameUi and SeasonAwardButton.
 */
#include "scene/season/SeasonUi.h"

#include "engine/display/Image.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/seasonTables.h"
#include "scene/season/SeasonAwardButton.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <numbers>

namespace {
// An eight-pointed star in the colour of the big dan, as items have that of their rarity.
GroupPtr emblemOf(const Value& dan, float width) {
    constexpr std::int64_t colours = 6;
    constexpr float smallestFrame = 80, markShare = 0.8f;    // a smaller frame would be all corners
    // Keeps the colour within the six frames: a VastDan of 0 gives 1, and 8 gives 6.
    const std::int64_t colour = std::clamp<std::int64_t>(dan["VastDan"].integer(), 1, colours);
    // A square turned by 45 degrees is as wide as its diagonal, so dividing by the root of 2 makes
    // the star exactly width wide. A width of 60 gives a side of about 42.4, drawn at 80 and
    // scaled by 0.53; at 220 the side is about 155.6 and the scale 1.
    const float side = width / std::numbers::sqrt2_v<float>, drawn = std::max(side, smallestFrame);
    auto emblem = std::make_shared<Group>();
    for (const float rotation : {45.f, 0.f}) {
        auto frame = emblem->add<Panel>("item_frame_" + std::to_string(colour), drawn, drawn);
        frame->rotation = rotation;
        frame->setScale(side / drawn);
    }
    emblem->add<Image>("mark_seal", side * markShare, side * markShare);
    return emblem;
}

// The grade is the place among the dans of the same VastDan, so it depends on their order in the
// table.
int gradeOf(const Value& dan) {
    const Value grades = filtered(getCrossTcSeasonCfg("TcCrossSeasonDan"), {{"VastDan", dan["VastDan"]}});
    return positionOf(grades, {{"DanId", dan["DanId"]}});
}
}

GroupPtr SeasonUi::createSeasonCommonDanImg(const DanImage& image) {
    constexpr float usualWidth = 60;
    const float width = usualWidth * image.scaleNum;
    const Value dan = seasonDanMod().getTcCrossSeasonDanCfg(image.danInd);
    auto emblem = emblemOf(dan, width);
    // Without a row for the dan there is no grade to work out, so the emblem stays without a
    // number.
    if (image.danType && dan) {
        const TextStyle style{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline};
        emblem->add<Text>(std::to_string(gradeOf(dan)), style)->setXY(width / 4, width / 4);
    }
    return emblem;
}

GroupPtr SeasonUi::createSeasonCommonBigDanImg(const Value& danId, float scale) {
    constexpr float width = 220;
    return emblemOf(seasonDanMod().getTcCrossSeasonDanCfg(danId), width * scale);
}

GroupPtr SeasonUi::createSeasonConstantFrameImg(const Value& danId, Size card) {
    auto frame = std::make_shared<Group>();
    frame->add<Panel>("frame_highlight", card.width, card.height);
    // With a danId of 0 the card gets its frame but no emblem.
    if (danId.integer() == 0) return frame;
    auto emblem = createSeasonCommonDanImg({.danInd = danId});
    emblem->y = -card.height / 2;
    frame->insert(emblem);
    return frame;
}

void SeasonUi::createSeasonRedPopups(const SeasonRedPopup& popup) {
    gameUi().createRedPopups({.header = popup.extra["strs"].text(seasonText("CROSS_ACTIVITY_AWARD")[4].text()),
        .content = gameUi().createAwardGroup(popup.extra["awardList"]),
        .tag = popup.key,
        .closeListener = popup.closeListener});
}

GroupPtr SeasonUi::createSeasonActivityAwardBtn(const Value& activityId, const Value& activityType) {
    return std::make_shared<SeasonAwardButton>(activityId, activityType);
}
