/*
 * Makes the common pieces of the interface. Some methods only build a group and leave its placing
 * to the caller; popup boxes go straight to their parent. The blessing and the change of power are
 * put on the stage, run by transitions and remove themselves. The request for a review chains a
 * dialog, the platform's review and a reward.
 */
#include "ui/GameUi.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "sdkManager/SdkManager.h"
#include "ui/boxTexts.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace {
const char* panelOf(int style) {
    switch (style) {
    case GameUi::fullScreen: return "frame_screen";
    case GameUi::lacquer: return "box_lacquer";
    case GameUi::tips: return "panel_tip";
    case GameUi::highlight: return "frame_highlight";
    default: return "box_paper";
    }
}
}

// The box is made known to stackPopup() either way: pushed on the stack, or only to receive the
// back key. Without a parent it goes to the root of the stage.
GameUi::BoxPtr GameUi::createPopupBoxBg(const BoxFrame& frame) {
    auto box = std::make_shared<PopupBox>(frame);
    if (frame.useStackPopup) stackPopup().push(box);
    else stackPopup().takeBackKey(box);
    (frame.parent ? frame.parent : stage().root())->insert(box);
    return box;
}

DisplayPtr GameUi::createNinePatchImgWithType(int style, float width, float height) {
    return std::make_shared<Panel>(panelOf(style), width, height);
}

// Lays the buttons out from left to right, each as wide as its text and 48 more. The group's
// origin is the middle of the first button, not of the row.
GroupPtr GameUi::createButtonBox2(const std::vector<TextButton>& buttons) {
    constexpr float edge = 48, lowest = 52, apart = 12;
    auto group = std::make_shared<Group>();
    float x = 0;    // the first one's middle
    for (const auto& [label, released] : buttons) {
        auto button = group->add<Group>();
        auto text = std::make_shared<Text>(label.text, TextStyle{.size = label.size, .colour = label.defaultColor});
        const float width = text->width() + edge;
        button->add<Panel>("panel_tip", width, lowest);
        button->insert(text);
        text->y = label.y;
        // x stands at the right edge of the button before. With widths 100 and 60 the second
        // middle is 50 + 12 + 30 = 92. The new button is already among the children, so the first
        // one counts as 1 and stays at 0.
        if (group->children().size() > 1) x += apart + width / 2;
        button->x = x;
        x += width / 2;
        // Runs long after this loop, so it has a copy of the label; the text belongs to the button
        // and is only pointed to.
        const auto show = [text = text.get(), label = label](bool isDown) {
            uiCommon().setNewFontColorId(*text, isDown ? label.overColor : label.defaultColor);
        };
        onPress(*button, show, released);
    }
    return group;
}

// The origin is the tip of the tail, for placing at a speaker; the bubble stands above it, from 36
// to the left. A text of 100 by 20 gets a panel of 148 by 56 with its middle at (38, -46).
GroupPtr GameUi::createDialog(const std::string& text) {
    constexpr float widest = 180, edgeX = 24, edgeY = 18, tail = 18, tailX = 36;
    auto group = std::make_shared<Group>();
    TextStyle style{.size = 18, .colour = Colour::body};
    auto line = std::make_shared<Text>(text, style);
    // Measured on one line first, so that short texts keep a narrow bubble and only long ones
    // wrap.
    if (line->width() > widest) {
        style.width = widest;
        line->setStyle(style);
    }
    const float width = std::max(line->width() + 2 * edgeX, 2 * tailX), height = line->height() + 2 * edgeY;
    const Point middle{width / 2 - tailX, -tail - height / 2};
    group->add<Panel>("panel_speech", width, height)->setXY(middle.x, middle.y);
    group->add<Image>("speech_tail")->setXY(0, -tail / 2 - 1);
    group->insert(line);
    line->setXY(middle.x, middle.y);
    return group;
}

// Grows for 300 ms, stays for `showTime` and fades for 500. With a showTime of 1000 `finished` is
// called after 1800 ms.
void GameUi::createGodShowUI(const Value& /*buffType*/, double showTime, Callback<> finished) {
    constexpr double rising = 300, fading = 500;
    auto show = stage().root()->add<Group>();
    show->setXY(screenMiddle.x, screenMiddle.y);
    show->add<Image>("moon");
    show->add<Image>("star_on")->setScale(2);
    const TextStyle style{.size = 24, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline};
    show->add<Text>(boxTexts()["BLESSING"].text(), style)->y = 80;
    show->setScale(0.3f);
    transition().to(show, {.xScale = 1, .yScale = 1, .time = rising, .easing = Easing::outBack});
    Motion away{.alpha = 0, .time = fading, .delay = rising + showTime};
    away.onComplete = [show = show.get(), finished = std::move(finished)] {
        // Keeps the group alive until `finished` has returned, though it has left its parent by
        // then.
        const auto self = show->shared_from_this();
        show->removeSelf();
        finished();
    };
    transition().to(show, std::move(away));
}

// Shows the name at the left, the total counting up, and the gain at the right edge. Only the two
// totals are used. It begins to fade after 1500 ms and is gone after 1750.
void GameUi::showPowerChange(std::int64_t oldTotal, std::int64_t newTotal, const Value& /*gains*/,
    const Value& /*show*/, const Value& /*reason*/, const Value& /*rise*/) {
    constexpr double counting = 600, resting = 900, fading = 250;
    constexpr float place = 190, shortest = 460, height = 56, blank = 20, gainRoom = 110;
    auto show = stage().root()->add<Group>();
    show->setXY(screenMiddle.x, place);
    const auto text = [&](const std::string& shown, Colour colour, float anchorX) {
        auto made = show->add<Text>(shown, TextStyle{.size = 22, .colour = colour, .isBold = true});
        made->setAnchor(anchorX, 0.5f);
        return made;
    };
    const auto label = text(boxTexts()["POWER"].text(), Colour::heading, 0);
    const auto total = text(uiCommon().numberWithSeparator(newTotal), Colour::power, 1);
    const auto gain = text("+" + uiCommon().numberWithSeparator(newTotal - oldTotal), Colour::reached, 1);
    // The gain has at least 110 to itself, so the total usually stands at the same place. With
    // widths of 60, 90 and 70 the content needs 60 + 20 + 90 + 110 = 280, and the shortest width,
    // 460, applies.
    const float right = std::max(gainRoom, gain->width() + blank);
    const float width = std::max(shortest, label->width() + blank + total->width() + right);
    label->x = -width / 2;
    total->x = width / 2 - right;
    gain->x = width / 2;
    // The panel can come only now, when the width is known, and so has to be moved behind the
    // texts.
    show->add<Panel>("panel_toast", width + 120, height)->toBack();
    // The total was made with its final number to measure the room; from here it starts again at
    // the old one.
    transitionNumEffect(total, oldTotal, newTotal, counting);
    removeAfter(show, {.alpha = 0, .time = fading, .delay = counting + resting});
}

bool GameUi::createCommentCondition() const { return bool(sdkManager().appReview); }

// Ask createCommentCondition() first, since confirming calls appReview without another check. A
// delay of 0 or less asks at once.
void GameUi::createCommentBox(double delay) {
    const auto review = [] {
        sdkManager().appReview();
        // The reward is requested only while the award's state is 0, but the review itself opens
        // each time. A reply without awards shows nothing.
        if (accountAwardMod().getEvaluationAward() != 0) return;
        accountAwardMod().getCommentAward([](const Value& reply) {
            const Value awards = reply["AwardList"];
            if (awards.size() > 0) gameUi().showNewGettAwardEffect({.itemList = awards});
        });
    };
    const auto ask = [review] {
        gameUi().showConfirmDialog({.title = boxTexts()["REVIEW"].text(),
            .body = boxTexts()["REVIEW_ASK"].text(),
            .confirm = review,
            .cancelText = boxTexts()["LATER"].text()});
    };
    if (delay > 0) timer().performWithDelay(delay, ask);
    else ask();
}
