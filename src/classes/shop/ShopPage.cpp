/*
 * Lays the goods of a shop out on shelves in a scrolling list and reports the selected row through
 * `onSelected`. The constructor finds the dividers first, because `lineY` counts them and shelves,
 * headers and cells all take their height from it. A tap and a call of `select` both end in
 * `selected`, which moves the highlight and passes the row on. The arrow watches the scroll
 * position and hides near the end.
 */
#include "classes/shop/ShopPage.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/session/music/MusicMod.h"
#include "modules/timed/shopTiers.h"
#include "tools/text.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
constexpr ScrollArea area{
    .left = 24, .top = 80, .width = 700, .height = 540, .bottomPadding = 65, .fade = "fade_lacquer"};
constexpr float firstX = 105, apart = 163, dividerHeight = 44;
// The default `startY` of 800 puts the middle of the first line at 76 inside the list.
constexpr float aboveFirstLine = 724;    // of a style's `startY`, what lies above the list
constexpr int fewestLines = 4;
constexpr float linesInSight = 3.5f;

std::shared_ptr<Text> headerOf(const ShopStyle& style, std::int64_t threshold, std::int64_t score) {
    const Value words = cfgManager().contents("CROSS_MONOPOLY")["SHOP_TXT"];
    // A tier without a threshold gets a fixed text; the others tell the score they need and
    // whether it is reached.
    if (threshold <= 0) return std::make_shared<Text>(words[10].text(), TextStyle{.colour = Colour::ink});
    const bool isReached = threshold <= score;
    const std::string need = extraStringGsub(style.unlockTxt, {{"{num}", threshold}});
    return std::make_shared<Text>(need + "（" + words[isReached ? 3 : 4].text() + "）",
        TextStyle{.colour = isReached ? Colour::ink : Colour::sideTitle});
}
}

// `lines` and `arrowUntil` are worked out from `keeper` and `style`, so those must stay declared
// before them in the class. Short shops still get `fewestLines` shelves, some of them empty. With
// 6 lines and a step of 135, `arrowUntil` is 135 * 2.5 = 337.5.
ShopPage::ShopPage(const ShopKeeper& of, const ShopStyle& look, bool needArrow, Callback<const Value&> chosen)
    : scrollView(add<ScrollView>(area)), keeper(of), style(look), onSelected(std::move(chosen)),
      lines(std::max(fewestLines, keeper.shelfLines())),
      arrowUntil(style.absY * (float(keeper.getShopItemListNum()) - linesInSight)) {
    const Value tiers = keeper.getShopItemList();
    const TierHeaders headers = keeper.getShopItemListSpecialNum();
    findDividers(headers, tiers.size());
    addShelves();
    addHeaders(headers.thresholds);
    int line = 0;
    for (Value tier : tiers.items())
        for (int place = 0; place < tier.size(); place++) {
            const int column = place % goodsInLine;
            if (column == 0) line++;
            addCell(tier[place + 1], {firstX + apart * float(column), lineY(line)});
        }
    addHighlight();
    if (needArrow) addArrow();
}

void ShopPage::findDividers(const TierHeaders& headers, int tiers) {
    if (style.newStyle) dividers.push_back(0);
    for (int line = 1; line < lines && tiers > 1; line++)
        if (std::ranges::count(headers.afterLines, line) > 0) dividers.push_back(line);
}

float ShopPage::lineY(int line) const {
    const auto above = std::ranges::count_if(dividers, [line](int after) { return after < line; });
    return style.startY - aboveFirstLine + style.deltaY * float(line - 1) + dividerHeight * float(above);
}

void ShopPage::addShelves() {
    for (int line = 1; line <= lines; line++) {
        auto shelf = scrollView->content()->add<Panel>("bar_gold", area.width - 24, 8.f);
        shelf->setXY(area.width / 2, lineY(line) + ShopCell::card.height / 2 + 4 + style.boardOffsetY);
    }
}

void ShopPage::addHeaders(const std::vector<std::int64_t>& thresholds) {
    for (std::size_t i = 0; i < dividers.size(); i++) {
        auto divider = scrollView->content()->add<Group>();
        // Halfway between the line before the divider and the one after it, which are `deltaY` +
        // `dividerHeight` apart.
        divider->setXY(area.width / 2, lineY(dividers[i]) + (style.deltaY + dividerHeight) / 2);
        divider->add<Panel>("row_lacquer", area.width - 24, dividerHeight - 8);
        // A divider without a threshold stays as a bare bar.
        if (i >= thresholds.size()) continue;
        const auto header = headerOf(style, thresholds[i], keeper.curScoreNum());
        fontAdaptation(*header, {area.width - 64, 0});
        divider->insert(header);
    }
}

void ShopPage::addCell(const Value& row, Point at) {
    // Written before the cell is made, since the cell reads it to tell whether the goods are
    // locked; the panel later reads it from the same row. None means locked, 0 no limit.
    row.set("canBuyNum", keeper.getShopItemLimitNum(row["ShopId"]));
    auto cell = scrollView->content()->add<ShopCell>(keeper, style, row);
    cell->setXY(at.x, at.y);
    // Captures a plain pointer: a handler kept by the cell and owning that cell would hold it
    // alive forever.
    const auto tapped = [this, cell = cell.get()] {
        musicMod().play("button", 1);
        selected(*cell);
    };
    btnClick(*cell, tapped);
    cells.push_back(std::move(cell));
}

void ShopPage::addHighlight() {
    constexpr Size card = ShopCell::card;
    selectGroup = scrollView->content()->add<Group>();
    selectGroup->isVisible = false;
    selectGroup->add<Panel>("frame_highlight", card.width, card.height);
    for (const auto& [name, side] : {std::pair{"buttterfly1", 1.f}, {"buttterfly2", -1.f}}) {
        const SpritePtr butterfly = sprite().create({.sprName = name, .autoRemove = false});
        butterfly->setScale(0.8f);
        // The sign mirrors the pair across the card: one at (76, -32), the other at (-76, 32).
        butterfly->setXY(side * card.width / 2, -side * card.height / 4);
        butterfly->play();
        selectGroup->insert(butterfly);
    }
}

void ShopPage::select(const Value& shopId, bool scrollThere) {
    constexpr float belowTop = 150;
    if (cells.empty()) return;
    const auto found =
        std::ranges::find_if(cells, [&](const auto& cell) { return isSameId(cell->exItemCfg["ShopId"], shopId); });
    ShopCell& cell = found == cells.end() ? *cells.front() : **found;
    selected(cell);
    // Brings the middle of the cell to 150 below the top of the view: for a cell at 450 the
    // content goes to -300.
    if (scrollThere) scrollView->scrollTo(belowTop - cell.y, 500);
}

void ShopPage::selected(ShopCell& cell) {
    for (const auto& other : cells) other->setSelected(other.get() == &cell);
    selectGroup->isVisible = true;
    selectGroup->setXY(cell.x, cell.y);
    onSelected(cell.exItemCfg);
}

void ShopPage::refresh() {
    for (const auto& cell : cells) cell->refresh();
}

void ShopPage::addArrow() {
    constexpr double stepTime = 300;
    auto arrow = add<Group>();
    arrow->add<Image>("btn_round_default", 48.f, 48.f);
    arrow->add<Image>("arrow")->rotation = 90;
    arrow->setXY(area.left + area.width / 2, area.top + area.height - 16);
    btnClick(*arrow, [=, this] {
        // A tap during a step is ignored, because `contentY` is then somewhere between two stops
        // and the next target would be off. The timer does nothing itself; its handle expires when
        // the step is over.
        if (!stepping.expired()) return;
        stepping = performWithDelay(stepTime, [] {});
        scrollView->scrollTo(scrollView->contentY() - style.absY, stepTime);
    });
    // Set before `showArrow` runs, which uses it. The direct call after that settles the first
    // state, as nothing has moved yet.
    btn = arrow;
    scrollView->onMoved = [this] { showArrow(); };
    showArrow();
}

// `contentY` falls below zero as the list scrolls down. With a limit of 337.5 the arrow still
// shows at -270 and is gone at -405; a list short enough to give a negative limit hides it from
// the start.
void ShopPage::showArrow() { btn->isVisible = -scrollView->contentY() < arrowUntil; }
