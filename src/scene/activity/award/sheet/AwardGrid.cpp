/*
 * Turns a list of awards into icons and stands them in centred rows. The constructor first builds
 * an icon for each award it can show, with a frame or, where the star art is installed, with a
 * glitter on top. It then asks rowLengths how many icons each row gets and walks the children in
 * order to place them. The depth that adds up on the way tells the owner where the next thing may
 * stand.
 */
#include "scene/activity/award/sheet/AwardGrid.h"

#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/crossFight/CrossFightUi.h"
#include "tools/random.h"
#include "ui/ItemUi.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr int mostInRow = 8;
constexpr float cellWidth = 100, cellHeight = 90, iconSide = 78;

int dividedUp(int count, int parts) { return (count + parts - 1) / parts; }

GroupPtr promotionCoin(const Value& award) {
    constexpr int firstCoinKind = 2;
    constexpr Size plate{64, 28};
    auto icon = std::make_shared<Group>();
    icon->add<Panel>("frame_highlight", iconSide, iconSide);
    if (const GroupPtr coin = crossFightUi().createCoinItem(award[2].integer() + firstCoinKind)) icon->insert(coin);
    auto count = icon->add<Group>();
    count->y = (iconSide - plate.height) / 2;
    count->add<Panel>("badge", plate.width, plate.height);
    count->add<Text>(
        uiCommon().numberWithSeparator(award[3]), TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true});
    return icon;
}

// Null for an item that this client does not know.
GroupPtr iconOf(const Value& award, bool isFramed) {
    if (award[1] == CrossFightRankMod::ticket) return promotionCoin(award);
    return itemUi().createIcon({.itemType = award[1],
        .itemId = award[2],
        .count = award[3],
        .width = iconSide,
        .height = iconSide,
        .notBg = !isFramed});
}

void addGlitter(Group& icon, const PictureName& star) {
    constexpr int scatter = 5;
    const SpritePtr light = sprite().create({.sprName = "button_background_light", .autoRemove = false});
    icon.insert(light);
    light->play();
    addArt(icon, star, {float(randomNumber(-scatter, scatter)), float(randomNumber(-scatter, scatter))});
}
}

std::vector<int> rowLengths(int count, AwardGrid::Rows rows) {
    std::vector<int> lengths;
    // Fixed before the loop, because count shrinks in it: 17 in full rows would otherwise turn
    // even after the first 8. Up to 16 are even in both modes, so 9 stand as 5 and 4.
    const bool isEven = rows == AwardGrid::Rows::even || count <= 2 * mostInRow;
    for (int rowsLeft = dividedUp(count, mostInRow); rowsLeft > 0; rowsLeft--) {
        lengths.push_back(isEven ? dividedUp(count, rowsLeft) : std::min(count, mostInRow));
        count -= lengths.back();
    }
    return lengths;
}

AwardGrid::AwardGrid(const Value& awards, Rows rows) {
    // The glitter takes the place of the icons' frames.
    const PictureName star("rank_award", "activity_item_star");
    const bool glitters = hasArt(star);
    for (const Value& award : awards.items()) {
        const GroupPtr icon = iconOf(award, !glitters);
        if (!icon) continue;
        if (glitters) addGlitter(*icon, star);
        insert(icon);
    }
    // Rows are counted from the children, not from the awards, so a skipped award leaves no gap.
    // That needs a grid that holds nothing but its icons. Three in a row stand at -100, 0 and 100.
    auto icon = children().begin();
    for (const int length : rowLengths(int(children().size()), rows)) {
        for (int column = 0; column < length; column++)
            (*icon++)->setXY((float(column) - float(length - 1) / 2) * cellWidth, rowsDepth + cellHeight / 2);
        rowsDepth += cellHeight;
    }
}
