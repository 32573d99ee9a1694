/*
 * Builds the block of one range of ranks from top to bottom. The constructor lays the ground and
 * the head with its label, and marks the range that holds the player's rank. Rows, headings and
 * grids are then added below in the order of the calls, each at the current bottom, which grow
 * moves on together with the ground.
 */
#include "scene/activity/award/sheet/RangeBlock.h"

#include "configs/CfgManager.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float headHeight = 50, headMiddle = 28, headGap = 16, footHeight = 8;
constexpr int medals = 3;

GroupPtr plateWith(const std::string& words) {
    constexpr float padding = 36, narrowest = 56, height = 36;
    auto plate = std::make_shared<Group>();
    auto text = plate->add<Text>(words, TextStyle{.face = TextStyle::title});
    // The text comes first because its width sets the plate's, then the plate goes behind it. A
    // text 10 wide gets 56, one 60 wide gets 96.
    plate->add<Panel>("plate", std::max(narrowest, text->width() + padding), height)->toBack();
    return plate;
}

GroupPtr medal(const Value& place) {
    constexpr float side = 46;
    auto star = std::make_shared<Group>();
    star->add<Image>("star_on", side, side);
    star->add<Text>(place.text(), TextStyle{.size = 18, .colour = Colour::outline, .isBold = true})->y = 2;
    return star;
}

GroupPtr rangeLabel(const RankRange& range) {
    const Value from = range.bounds[1], to = range.bounds[2];
    const bool isSingle = from.integer() == to.integer();
    // Places 1 to 3 on their own get a medal; 4 to 4 becomes a plate with 4, and 1 to 3 a plate
    // with 1-3.
    if (to.integer() <= medals && isSingle) return medal(from);
    return plateWith(isSingle ? from.text() : from.text() + "-" + to.text());
}
}

GroupPtr labelled(const std::string& label, const DisplayPtr& shown) {
    constexpr float gap = 6;
    auto line = std::make_shared<Group>();
    auto text = line->add<Text>(label, TextStyle{.colour = Colour::heading, .face = TextStyle::title});
    text->anchorX = 0;
    line->insert(shown);
    shown->x = text->width() + gap + shown->width() / 2;
    return line;
}

RangeBlock::RangeBlock(const RankRange& range, AwardGrid::Rows rows) : gridRows(rows), headEnd(edge) {
    const Value texts = cfgManager().contents("ACTIVITY");
    const std::int64_t rank = range.ownRank.integer(), from = range.bounds[1].integer();
    // A rank of 0 or less lies in no range.
    const bool isOwn = rank > 0 && rank >= from && rank <= range.bounds[2].integer();
    ground = add<Panel>(isOwn ? "row_own" : "row", fullWidth, headHeight);
    ground->setAnchor(0, 0);
    grow(headHeight);
    addToHead(labelled(texts["RANGE_LABEL"].text(), rangeLabel(range)));
    if (range.title && from == 1)
        addToHead(labelled(texts["GET_TITLE"].text(), roleUi().createTitleImg(range.title["TitleId"])));
    if (!isOwn) return;
    auto mark = add<Text>(texts["OWN_RANGE"].text(), TextStyle{.size = 18, .colour = Colour::own, .isBold = true});
    mark->anchorX = 1;
    mark->setXY(fullWidth - edge, headMiddle);
}

void RangeBlock::addToHead(const DisplayPtr& piece) {
    insert(piece);
    piece->setXY(headEnd, headMiddle);
    // A first piece 100 wide stands at 18 and moves the next one to 134.
    headEnd += piece->width() + headGap;
}

void RangeBlock::addHeading(int titleText) {
    constexpr float height = 34;
    addRow(uiCommon().createLineTitle(cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][titleText].text()), height);
}

void RangeBlock::addAwards(const Value& awards) {
    auto grid = add<AwardGrid>(awards, gridRows);
    grid->setXY(fullWidth / 2, bottom);
    grow(grid->depth());
}

void RangeBlock::addLists(const Value& first, const Value& second, std::optional<Headings> headings) {
    if (headings) addHeading(headings->first);
    addAwards(first);
    // An empty second list gets no heading, and its grid adds no depth.
    if (headings && second.size() > 0) addHeading(headings->second);
    addAwards(second);
}

void RangeBlock::addRow(const DisplayPtr& row, float height) {
    insert(row);
    row->setXY(fullWidth / 2, bottom + height / 2);
    grow(height);
}

float RangeBlock::depth() const { return bottom + footHeight; }

void RangeBlock::grow(float height) {
    bottom += height;
    // The ground follows each growth and includes the foot: after the head alone it is 58 high.
    ground->setSize({fullWidth, depth()});
}
