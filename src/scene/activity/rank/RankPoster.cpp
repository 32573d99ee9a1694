/*
 * Builds the poster of one ranking: a picture with podium and times on top, the first prize at the
 * lower left, and title, standing, action button and rules at the lower right. The constructor
 * reads rank, score and status once from the record, so a later change to them needs a new poster.
 * What the two buttons do is up to the callbacks the caller passes in.
 */
#include "scene/activity/rank/RankPoster.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/rank/podium.h"
#include "scene/activity/rank/rankSubject.h"
#include "tools/time.h"
#include "ui/ItemUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

using namespace activityLook;

namespace {
constexpr Bounds pictureBox{22, 22, 830, 292};
constexpr float edge = 24, prizeX = 40, standingX = 410, standingWidth = 402, headingY = 320;
constexpr float actionY = 384, actionWidth = 176;

void addTimes(Group& picture, const Value& ranking) {
    constexpr float lineY = 26, gap = 6;
    const float right = pictureBox.width() - edge;
    addLine(picture, {edge, lineY}, getTimePeriod(ranking["StartTime"], ranking["EndTime"]),
        {.size = 18, .colour = Colour::onPicture, .outline = Colour::outline});
    auto label = addLine(picture, {right, lineY, 1}, texts()["COUNT_DOWN"].text(),
        {.colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    // Serves both the countdown's end and a ranking that is already over. The label moves to the
    // right edge, into the place the digits leave.
    const auto showEnd = [label = label.get(), right](Text& digits) {
        digits.isVisible = false;
        label->setText(texts()["ACTIVITY_END"].text());
        label->x = right;
    };
    auto digits = picture.add<CountDownText>(
        CountDown{ranking["EndTime"], showEnd, {.isBold = true, .outline = Colour::outline}});
    // The digits are measured and then placed so that they end at `right`, with the label in front
    // of them. If they are 90 wide, they begin at 784 - 90 = 694 and the label ends at 688.
    digits->anchorX = 0;
    digits->setXY(right - digits->width(), lineY);
    label->x = digits->x - gap;
    // Has to come last, since the label's position set above would otherwise undo the one for the
    // end.
    if (dataMod().getNowTime() >= dateToSec(ranking["EndTime"])) showEnd(*digits);
}
}

std::string shortRank(const Value& rank) {
    constexpr std::int64_t lastTold = 999;
    // Zero and below mean unranked; 999 is still written out, and from 1000 on it reads 999+.
    if (rank.integer() <= 0) return texts()["NOT_IN_RANK"].text();
    return rank.integer() > lastTold ? "999+" : std::to_string(rank.integer());
}

RankPoster::RankPoster(const Value& ranking, Callback<> enter, Callback<> showPrizes) {
    add<Panel>("box_paper", box.width, box.height)->setAnchor(0, 0);
    const GroupPtr picture = addPicture(*this, ranking["ActivityType"], pictureBox);
    addPodium(*picture, {pictureBox.width() / 2, pictureBox.height()}, ranking);
    addTimes(*picture, ranking);
    addFirstPrize(ranking["AwardList"][1], std::move(showPrizes));
    addTitle(ranking["ActivityType"]);
    addStanding(ranking);
    addAction(ranking["AchieveStatus"] == achieveStatus::claimable, std::move(enter));
    addRules();
}

void RankPoster::addFirstPrize(const Value& awards, Callback<> showPrizes) {
    constexpr int most = 10, inLine = 5;
    constexpr float side = 64, apart = 70, top = 344;
    addLine(*this, {prizeX, headingY}, texts()["FIRST_PRIZE"].text(), {.colour = Colour::heading, .isBold = true});
    // The button's right edge is flush with the last icon's: 40 + 4 * 70 + 64 = 384, which puts
    // its middle at 319.
    constexpr float buttonWidth = 130;
    add<Button>(ButtonLook{.normalType = ButtonLook::plain,
                    .label = {.text = texts()["ALL_PRIZES"].text(), .size = 18, .width = buttonWidth, .height = 40},
                    .onRelease = std::move(showPrizes)})
        ->setXY(prizeX + (inLine - 1) * apart + side - buttonWidth / 2, headingY - 2);
    for (int at = 0; at < std::min(most, awards.size()); ++at) {
        const Value award = awards[at + 1];
        const auto icon = itemUi().createIcon(
            {.itemType = award[1], .itemId = award[2], .count = award[3], .width = side, .height = side});
        // An award without an icon leaves its place empty, as places follow from `at`.
        if (!icon) continue;
        const int column = at % inLine, line = at / inLine;
        icon->setXY(prizeX + side / 2 + float(column) * apart, top + side / 2 + float(line) * apart);
        insert(icon);
    }
}

void RankPoster::addTitle(const Value& activityType) {
    constexpr float gap = 8;
    const Value row = roleMod().getTitleCfgWithActivityInfo(ACTIVITY_CLASS::RANK, activityType);
    // Not every type has a title to win; without one the heading is left out as well.
    if (!row) return;
    const auto label =
        addLine(*this, {standingX, headingY}, texts()["GET_TITLE"].text(), {.colour = Colour::heading, .isBold = true});
    const GroupPtr plate = roleUi().createTitleImg(row["TitleId"]);
    // The plate is placed by its middle, hence half its own width on top of label and gap.
    plate->setXY(standingX + label->width() + gap + plate->width() / 2, headingY);
    insert(plate);
}

void RankPoster::addStanding(const Value& ranking) {
    // 402 - 176 - 12 = 214, so the text ends at 624, 12 before the action button begins at 636.
    constexpr float room = standingWidth - actionWidth - 12, apart = 30;
    // A text from lackOfSubject() stands in place of both rank and score, and is fitted to the
    // height of their two lines.
    if (const std::string lack = lackOfSubject(ranking); !lack.empty()) {
        const auto notice = addLine(*this, {standingX, actionY}, lack,
            {.colour = Colour::closed, .width = room, .align = TextStyle::left, .isBold = true});
        return fontAdaptation(*notice, {0, 2 * apart});
    }
    // The two lines stand at 369 and 399, 15 above and below the middle of the button beside them.
    addPieces(*this, {standingX, actionY - apart / 2, 0, room},
        {{texts()["MY_RANK"].text(), Colour::body}, {shortRank(ranking["Rank"]), Colour::own}}, {.isBold = true});
    addPieces(*this, {standingX, actionY + apart / 2, 0, room},
        {{texts()["INTEGRAL_GAINS"].text(), Colour::body},
            {uiCommon().numberWithSeparator(ranking["Score"].integer()), Colour::own}},
        {.isBold = true});
}

void RankPoster::addAction(bool isClaimable, Callback<> enter) {
    // Label and badge depend on isClaimable, but the callback does not: `enter` runs in both
    // cases.
    const std::string label = texts()["BTN_LABEL"][isClaimable ? "GET_AWARD" : "GO"].text();
    auto action =
        add<Button>(ButtonLook{.label = {.text = label, .width = actionWidth}, .onRelease = std::move(enter)});
    action->setXY(standingX + standingWidth - actionWidth / 2, actionY);
    action->setBadge(isClaimable ? -1 : 0);
}

void RankPoster::addRules() {
    constexpr float middle = 460;
    const Value rules = cfgManager().contents("RULE");
    // Both rules form one text, so a first rule that wraps pushes the second down instead of
    // running into it.
    addLine(*this, {standingX, middle + metric("RULE_Y")},
        rules["RANK_POSTER_RULE"].text() + "\n" + rules["RANK_POSTER_RULE2"].text(),
        {.size = 16, .colour = Colour::faint, .width = standingWidth, .align = TextStyle::left});
}
