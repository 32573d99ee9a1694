/*
 * Builds the boxes that show what was won, and the effect of awards flying by. The methods that
 * take awards go through awardsBox, which has createAwardGroup lay out the icons; the others bring
 * their own group. Every box comes out of boxOf, which fits a scrolling window to the group and
 * adds one button. A Shown carries title, caption and close listener, so a caller sets only what
 * differs from the usual.
 */
#include "configs/CfgManager.h"
#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "modules/player/item/ItemMod.h"
#include "tools/text.h"
#include "ui/AwardShow.h"
#include "ui/GameUi.h"
#include "ui/ItemUi.h"
#include "ui/MinisterUi.h"
#include "ui/boxTexts.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

namespace {
using BoxPtr = std::shared_ptr<PopupBox>;

constexpr int inRow = 6;
constexpr float apart = 94;

struct Shown {
    std::string title = boxTexts()["REWARDS"].text(), caption = {};
    Callback<> closed = {};
};

// With nothing to show there is no box, and what follows it runs at once.
BoxPtr boxOf(const GroupPtr& content, const Shown& shown) {
    // A caption alone is enough for a box. Without one, an empty group makes the comma run the
    // listener first and then yield null, so callers have to expect null.
    if (content->children().empty() && shown.caption.empty()) return shown.closed(), nullptr;
    constexpr float boxWidth = 640, top = 54, captionGap = 16, buttonRow = 112, mostRows = 3;
    const auto caption = uiCommon().mulColorText2(
        {.strs = shown.caption, .txtColor = Colour::caption, .width = boxWidth - 88, .txtAnchorY = 0});
    const float captionHeight = shown.caption.empty() ? 0 : caption->height() + captionGap;
    // Up to three rows are seen at once and the rest scrolls: content 400 high gets a window of 3
    // * 94 = 282, and without a caption a box of 54 + 282 + 112 = 448.
    const float height = content->height(), window = std::min(height, mostRows * apart);
    auto box = gameUi().createPopupBoxBg({.title = shown.title,
        .width = boxWidth,
        .height = top + captionHeight + window + buttonRow,
        .closeListener = shown.closed,
        .useStackPopup = true});
    box->content()->insert(caption);
    caption->setXY(boxWidth / 2, top);
    auto list = box->content()->add<ScrollView>(ScrollArea{
        .left = 24, .top = top + captionHeight, .width = boxWidth - 48, .height = window, .fade = "fade_paper"});
    list->content()->insert(content);
    const Bounds bounds = content->localBounds();
    // The group's origin need not be its corner, so its real bounds are centred. Bounds from -40
    // to 510 have their middle at 235, the list at 296, so x becomes 61. Subtracting yMin brings
    // the upper edge to 0.
    if (!bounds.isEmpty()) content->setXY((boxWidth - 48) / 2 - (bounds.xMin + bounds.xMax) / 2, -bounds.yMin);
    const std::string confirm = cfgManager().contents("BUTTON")["CONFIRM"].text();
    // The raw pointer is on purpose: a shared one, held by a button inside the box, would keep the
    // box alive through itself.
    box->addButtons({{.label = {.text = confirm}, .onRelease = [box = box.get()] { box->closePopup(); }}});
    return box;
}

// Whoever has left meanwhile sees them fly by in place of the box.
BoxPtr awardsBox(const Value& awards, const Shown& shown) {
    if (Errand::isLate()) gameUi().showNewGettAwardEffect({.itemList = awards});
    return boxOf(gameUi().createAwardGroup(awards), shown);
}
}

void GameUi::showNewGettAwardEffect(const AwardEffect& effect) {
    constexpr std::size_t remembered = 100;
    awardEffects.push_back(effect);
    // Only the remembered copy loses its listener, so the list does not hold on to what the
    // callback captured. The show below plays the effect as it was passed, listener included.
    awardEffects.back().listFinish = {};
    if (awardEffects.size() > remembered) awardEffects.erase(awardEffects.begin());
    stage().root()->add<AwardShow>(effect)->play();
}

// Fills rows of six from the left: the eighth award has count 7 and sits at (94, 94). No awards
// give a group without children, which boxOf takes as nothing to show.
GroupPtr GameUi::createAwardGroup(const Value& awards) {
    auto group = std::make_shared<Group>();
    int count = 0;
    for (const Value& entry : awards.items()) {
        const Value item = ItemMod::getItemInfoDict(entry);
        auto icon = group->add<ItemIconGroup>(
            ItemIcon{.itemType = item["ItemType"], .itemId = item["ItemId"], .count = item["Count"]});
        icon->setXY(float(count % inRow) * apart, float(count / inRow) * apart);
        count++;
    }
    return group;
}

BoxPtr GameUi::getAwardBox(const Value& awards) { return awardsBox(awards, {}); }

BoxPtr GameUi::awardPopupBox2(const Value& awards, const std::string& showStr) {
    return awardsBox(awards, {.caption = showStr});
}

BoxPtr GameUi::createRedPopups(const AwardPopup& popup) {
    // boxOf reads the children at once, so missing content becomes an empty group; the header then
    // decides whether there is a box.
    auto content = popup.content ? popup.content : std::make_shared<Group>();
    return boxOf(content, {.caption = popup.header, .closed = popup.closeListener});
}

BoxPtr GameUi::getAwardPack(const Value& awards, const std::string& packName) {
    return awardsBox(awards, {.title = packName});
}

BoxPtr GameUi::rechargeAwardBox(Recharge kind, const Value& awards, Callback<> closed) {
    const char* title = kind == Recharge::monthCard  ? "MONTH_CARD"
                        : kind == Recharge::yearCard ? "YEAR_CARD"
                                                     : "REWARDS";
    return awardsBox(awards, {.title = boxTexts()[title].text(), .closed = std::move(closed)});
}

// Four cards to a row, so the sixth, with count 5, sits at (132, 190). The number below a card is
// SkillPoint plus all entries of Growth: 5 with 1, 2 and 3 shows +11.
BoxPtr GameUi::ministerAwardPopup(const Value& gains, std::int64_t useNum) {
    constexpr float column = 132;
    auto list = std::make_shared<Group>();
    int count = 0;
    for (const Value& entry : gains.items()) {
        auto one = list->add<Group>();
        one->setXY(float(count % 4) * column, float(count / 4) * 190);
        one->insert(ministerUi().createMinisterCard(entry["CfgId"]));
        double gain = entry["SkillPoint"].number();
        for (const Value& growth : entry["Growth"].items()) gain += growth.number();
        const std::string points = "+" + uiCommon().numberWithSeparator(gain);
        one->add<Text>(points, TextStyle{.size = 18, .colour = Colour::reached, .isBold = true})->y = 92;
        count++;
    }
    return boxOf(list, {.caption = extraStringGsub(boxTexts()["USED"], {{"{num}", useNum}})});
}
