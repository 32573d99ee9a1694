/*
 * Shows a list of awards as a sideways strip whose cells are made on request. The strip passes its
 * whole list to a cell, which looks up the entry at its own index and draws the icon.
 */
#include "scene/activity/award/final/AwardStrip.h"

#include "engine/display/shapes.h"
#include "modules/player/item/ItemMod.h"
#include "ui/ItemUi.h"

namespace {
class AwardCell : public EndlessCell {
public:
    explicit AwardCell(Value list) : awards(std::move(list)) {}

    // Empties the cell first, so that filling it again leaves no icon of the former index behind.
    void updateContent(int index) override {
        clear();
        add<TouchArea>(AwardStrip::cellSide, AwardStrip::cellSide);
        const Value award = ItemMod::getItemInfoDict(awards[index]);
        const auto icon =
            itemUi().createIcon({.itemType = award["ItemType"], .itemId = award["ItemId"], .count = award["Count"]});
        if (icon) insert(icon);
    }

private:
    const Value awards;
};
}

AwardStrip::AwardStrip(Value list, float room) : awards(std::move(list)) {
    // Three awards make a strip 282 wide; where `room` is less, the strip is only as wide as the
    // room.
    create({.contentWidth = std::min(room, float(awards.size()) * cellSide),
        .contentHeight = cellSide,
        .maxContentNum = awards.size()});
}

AwardStrip::Cell AwardStrip::createContent(int index) {
    const auto cell = std::make_shared<AwardCell>(awards);
    cell->updateContent(index);
    return cell;
}
