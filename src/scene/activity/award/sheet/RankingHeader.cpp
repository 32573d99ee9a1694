/*
 * Builds the header's parts once and lets the show methods refill, hide or scale them. The banner
 * stands in its own group, and the rest hangs on one line that moves down by the banner's height
 * when there is one. depth follows from that, so what stands below has to be placed after
 * showBanner.
 */
#include "scene/activity/award/sheet/RankingHeader.h"

#include "configs/CfgManager.h"
#include "scene/activity/award/sheet/RangeBlock.h"
#include "scene/activity/award/sheet/art.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/fontUtils.h"

#include <algorithm>

namespace {
constexpr float bannerHeight = 145, lineHeight = 80, middle = 38;
constexpr float timesWidth = 356, daysY = 22, clockY = 54;
// The mark spans 546 to 610, between the rank's right edge at 538 and the buttons' left edge at
// 618; moving one of them needs a look at the others.
constexpr float rankRight = 538, rankWidth = 160, markX = 578, markSide = 64;
constexpr Size buttonSize{172, 52};

Value texts() { return cfgManager().contents("ACTIVITY"); }

void addButton(Group& parent, ButtonLook::Style style, const Value& label, Callback<> released) {
    if (!released) return;
    const ButtonLook look{.normalType = style,
        .label = {.text = label.text(), .size = 20, .width = buttonSize.width, .height = buttonSize.height},
        .onRelease = std::move(released)};
    parent.add<Button>(look)->setXY(RangeBlock::fullWidth - RangeBlock::edge - buttonSize.width / 2, middle);
}

void addPerson(Group& strip, const Banner& banner) {
    constexpr float windowWidth = 264, windowX = 244, nameX = 560;
    auto window = strip.add<Container>(windowWidth, bannerHeight);
    window->setXY(windowX, bannerHeight / 2);
    window->insert(banner.figure);
    const TextStyle style{.size = 28, .colour = Colour::heading, .face = TextStyle::title, .outline = Colour::outline};
    strip.add<Text>(banner.name, style)->setXY(nameX, bannerHeight / 2);
}
}

AwardStatus awardStatusOf(const Value& achieveStatus) {
    const std::int64_t status = achieveStatus.integer();
    // Any other number counts as none.
    return status == 1 ? AwardStatus::claimable : status == 2 ? AwardStatus::claimed : AwardStatus::none;
}

RankingHeader::RankingHeader(Callback<> openLeaderboard, Callback<> claim) {
    picture = add<Group>();
    line = add<Group>();
    days = line->add<Group>();
    days->setXY(RangeBlock::edge, daysY);
    countDown = line->add<RankingClock>(timesWidth);
    countDown->setXY(RangeBlock::edge, clockY);
    ownRank = line->add<Group>();
    ownRank->setXY(rankRight, middle);

    leaderboard = line->add<Group>();
    addButton(*leaderboard, ButtonLook::plain, texts()["LEADERBOARD"], std::move(openLeaderboard));
    claimArea = line->add<Group>();
    claimArea->add<Image>("mark_chest", markSide, markSide)->setXY(markX, middle);
    addButton(*claimArea, ButtonLook::gold, texts()["BTN_LABEL"]["GET_AWARD"], std::move(claim));
    stamp = line->add<Image>("stamp_done", markSide, markSide);
    stamp->setXY(markX, middle);
    // Claim button, chest and stamp stay hidden until a status is shown.
    showStatus(AwardStatus::none);
}

void RankingHeader::showBanner(const Banner& banner) {
    picture->clear();
    const auto art = std::ranges::find_if(banner.choices, hasArt);
    const bool isInstalled = art != banner.choices.end();
    // A figure without an installed picture still gets a banner, on the garden background. With
    // neither, the line goes to the top and the depth is 80 instead of 225.
    line->y = isInstalled || banner.figure ? bannerHeight : 0;
    if (line->y == 0) return;
    picture->add<Image>(isInstalled ? *art : "bg_garden", RangeBlock::fullWidth, bannerHeight)->setAnchor(0, 0);
    if (banner.figure) addPerson(*picture, banner);
    // Comes last, so that the frame lies over picture and figure.
    picture->add<Panel>("frame_picture_paper", RangeBlock::fullWidth, bannerHeight)->setAnchor(0, 0);
}

void RankingHeader::showPeriod(const Period& period) {
    days->clear();
    const Size size = layOut(*days, periodPieces(period), {.style = {.size = 18}, .anchorX = 0});
    // Days 445 wide are scaled to 0.8; shorter ones keep their size, and the 1 also undoes an
    // earlier scaling.
    days->setScale(size.width > timesWidth ? timesWidth / size.width : 1);
}

void RankingHeader::showOwnRank(const Value& rank) {
    // A rank of 0 or less is no place, so words or nothing stand there instead of a number.
    if (rank.integer() <= 0) return showInPlaceOfRank(rank ? texts()["NOT_IN_RANK"].text() : "");
    ownRank->clear();
    const Size size = layOut(
        *ownRank, {{texts()["MY_RANK"].text()}, {rank.text(), Colour::own}}, {.style = {.isBold = true}, .anchorX = 1});
    ownRank->setScale(std::min(1.f, rankWidth / size.width));
}

void RankingHeader::showInPlaceOfRank(const std::string& words) {
    ownRank->clear();
    // showOwnRank may have left the group scaled down for a long rank.
    ownRank->setScale(1);
    if (words.empty()) return;
    auto text =
        ownRank->add<Text>(words, TextStyle{.colour = Colour::quiet, .align = TextStyle::right, .isBold = true});
    text->anchorX = 1;
    fontAdaptation(*text, {rankWidth, 0});
}

void RankingHeader::showStatus(AwardStatus status, bool isDue) {
    leaderboard->isVisible = status != AwardStatus::claimable;
    claimArea->isVisible = isDue && status == AwardStatus::claimable;
    stamp->isVisible = isDue && status == AwardStatus::claimed;
}

float RankingHeader::depth() const { return line->y + lineHeight; }
