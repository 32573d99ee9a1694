/*
 * Lays out the final award: the clothes on the left, and the heading, conditions, awards and
 * controls in a column on the right. Only the controls change afterwards; `showStatus` rebuilds
 * them from the shared award. A claim changes that award, whose `onChange` leads through
 * `FinalAwardButton` back to `showStatus`. The clothes are a second step after the award, taken in
 * a dialog of their own.
 */
#include "scene/activity/award/final/FinalAwardDialog.h"

#include "configs/CfgManager.h"
#include "enum/FINAL_AWARD_STATUS.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/award/final/AwardStrip.h"
#include "scene/activity/award/final/ClothesPickDialog.h"
#include "scene/activity/award/final/ClothesShow.h"
#include "scene/activity/award/final/conditions.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

using namespace FINAL_AWARD_STATUS;

namespace {
constexpr Size showSize{300, 470};
constexpr Point showMiddle{174, 289};
constexpr float left = 344, columnWidth = 488, middle = left + columnWidth / 2;
constexpr float headingY = 88, conditionsTop = 128, conditionsHeight = 196, awardsY = 387, controlsY = 486;
// About 441.8 wide: four awards (376) fit whole, while of five the last is cut.
constexpr float stripWidth = 4.7f * AwardStrip::cellSide;    // a cut icon tells that there are more

BoxFrame frameIn(GroupPtr parent) {
    BoxFrame frame = awardBoxFrame(cfgManager().contents("ACTIVITY")["FINAL_AWARD"].text());
    frame.parent = std::move(parent);
    return frame;
}

void addHeading(Group& content, const FinalAward& award) {
    constexpr float margin = 56;    // the close button's knot hangs there
    const TemplateText heading{.strs = finalAwardTexts(award.cfg.data["ActivityType"])[1].text(),
        .replaceTxt = {{"num", {award.condition["ExtraList"]["ClothesHaveDay"], Colour::warning}}},
        .txtColor = Colour::heading,
        .width = columnWidth - margin,
        .look = {.face = TextStyle::title}};
    content.add<FilledText>(heading)->setXY(middle, headingY);
}

// Stacks one row for each condition in a scrolling list, with a check mark and a text coloured by
// whether it is met.
void addConditions(Group& content, const FinalAward& award) {
    constexpr float markX = 30, markSide = 32, textX = 58, lowest = 60, gap = 6, padding = 8;
    const auto list = content.add<ScrollView>(
        ScrollArea{.left = left, .top = conditionsTop, .width = columnWidth, .height = conditionsHeight});
    float top = 0;
    for (const FinalCondition& condition : finalConditions(award.cfg.data, award.condition)) {
        const Colour colour = condition.isMet ? Colour::reached : Colour::caption;
        const auto text = uiCommon().mulColorText2({.strs = condition.text,
            .replaceTxt = {{"num", {condition.num, condition.isMet ? Colour::reached : Colour::lacking}},
                {"range", {condition.range, colour}}},
            .txtColor = colour,
            .txtSize = 18,
            .width = columnWidth - textX - padding,
            .txtAnchorX = 0,
            .look = {.align = TextStyle::left}});
        // The row grows with its wrapped text but is never lower than 60: a text 70 high gives a
        // row of 78, and the next row starts 84 further down.
        const float height = std::max(lowest, text->height() + padding);
        auto row = list->content()->add<Group>();
        row->y = top + height / 2;
        row->add<Panel>("row", columnWidth, height)->anchorX = 0;
        row->add<Image>(condition.isMet ? "check_on" : "check_off", markSide, markSide)->x = markX;
        row->insert(text);
        text->x = textX;
        top += height + gap;
    }
}
}

FinalAwardDialog::FinalAwardDialog(std::shared_ptr<FinalAward> shown, GroupPtr parent)
    : ActivityScreen(frameIn(std::move(parent))), award(std::move(shown)) {
    Group& content = *box().content();
    const Value& data = award->cfg.data;
    content.add<ClothesShow>(showSize, award->clothes(), data["ActivityType"])->setXY(showMiddle.x, showMiddle.y);
    addHeading(content, *award);
    addConditions(content, *award);
    content.add<AwardStrip>(data["FinalAwardList"], stripWidth)->setXY(middle, awardsY);
    controls = content.add<Group>();
    controls->setXY(middle, controlsY);
    showStatus();
    // Sent by `ClothesPickDialog` once a garment is granted. Setting the flag runs `onChange`,
    // which redraws the controls.
    hear("final_reward_status", [this](const Value& flag) { award->setFinalClothHasAward(flag); });
}

// Rebuilds the controls from nothing, so it can be called after any change. It does nothing once
// the dialog is closed, because the button may still hold a pointer to it then.
void FinalAwardDialog::showStatus() {
    constexpr float besideButton = 160;
    if (!isOpen()) return;
    controls->clear();
    const auto addButton = [&](const char* label, Callback<> released) {
        controls->add<Button>(
            ButtonLook{.label = {cfgManager().contents("BUTTON")[label].text()}, .onRelease = std::move(released)});
    };
    const std::int64_t status = award->status();
    // Claiming goes before the visit: a player whose status is already LOOK but who may still take
    // clothes gets the claim button, not the one that leads to the champion.
    if (award->canClaim()) addButton("GET_AWARD", [this] { claim(); });
    else if (status == WORSHIP) addButton("GOTO_WORSHIP", [this] { visitChampion(); });
    else if (status == LOOK) addButton("GOTO_LOOK", [this] { visitChampion(); });
    if (status == YET_GET || status == LOOK) {
        // The stamp takes the middle when it is alone and moves 160 to the right when a button
        // stands there.
        const float x = controls->children().empty() ? 0 : besideButton;
        controls->add<Image>("stamp_done")->x = x;
    }
    if (status == NOT_ONE)
        controls->add<Text>(cfgManager().contents("ACTIVITY")["FINAL_AWARD_NOT_REACHED"].text(),
            TextStyle{.size = 22, .colour = Colour::closed, .width = columnWidth, .isBold = true});
}

// Serves both steps with one button. In the status GET it claims the award; in another status only
// the clothes can be left, so it goes straight to them.
void FinalAwardDialog::claim() {
    constexpr double afterAwards = 1000;
    if (award->status() != GET) return pickClothes();
    award->claim(whileOpen([this] {
        // The claim has already redrawn the controls by now, so the player may press the button
        // again within this second. `pickClothes` allows for that by not opening a second box.
        if (FinalAwardMod::isClothesPickOpen()) group()->performWithDelay(afterAwards, [this] { pickClothes(); });
    }));
}

// Checks again whether anything can be claimed, since the call may come late, and keeps a weak
// pointer to the box to tell whether it is still open.
void FinalAwardDialog::pickClothes() {
    const auto open = picking.lock();
    if (award->canClaim() && !(open && open->isOpen())) picking = openView<ClothesPickDialog>(award);
}

void FinalAwardDialog::visitChampion() {
    // Copies the close function out of the award, so that the step does not depend on this dialog
    // still being there. The popup's close function runs before the two events are sent.
    leaveFor([close = award->cfg.close] {
        close();
        eventManager().dispatchEvent("cross_set_dialog_close");
        eventManager().dispatchEvent("chat_show_hide2", {{"status", true}, {"channelIndex", 1}});
    });
}
