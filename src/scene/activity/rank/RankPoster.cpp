#include "scene/activity/rank/RankPoster.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_CLASS.h"
#include "modules/activity/ActivityMod.h"
#include "modules/role/RoleMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/activity/rank/rankSubject.h"
#include "tools/myWidget.h"
#include "tools/time.h"
#include "ui/ItemUi.h"
#include "ui/RoleUi.h"
#include "ui/UiCommon.h"

using namespace activityLook;

namespace {
constexpr Bounds pictureBox{22, 22, 830, 292};
constexpr float edge = 24, prizeX = 40, standingX = 410, standingWidth = 402, headingY = 318;

void addTimes(Group& picture, const Value& ranking) {
    constexpr float lineY = 26, digitsWidth = 100, gap = 6;
    const float right = pictureBox.width() - edge;
    addLine(picture, {edge, lineY}, getTimePeriod(ranking["StartTime"], ranking["EndTime"]),
        {.size = 18, .colour = 1, .outline = 20});
    auto label = addLine(picture, {right - digitsWidth - gap, lineY, 1}, texts()["COUNT_DOWN"].text(),
        {.colour = 1, .isBold = true, .outline = 20});
    const auto showEnd = [label = label.get(), right](Text& digits) {
        digits.isVisible = false;
        label->setText(texts()["ACTIVITY_END"].text());
        label->x = right;
    };
    auto digits = picture.add<CountDownText>(CountDown{ranking["EndTime"], showEnd, {.isBold = true, .outline = 20}});
    digits->anchorX = 0;
    digits->setXY(right - digitsWidth, lineY);
    if (dataMod().getNowTime() >= dateToSec(ranking["EndTime"])) showEnd(*digits);
}

// Of an alliance its leader stands there.
void addWinner(Group& pedestal, const Value& entry, bool isAlliance, float width) {
    constexpr float headY = -48, nameY = 38, scoreY = 63, headSide = 84;
    const Value smallHeadId = entry[isAlliance ? "LeaderSmallHeadId" : "SmallHeadId"];
    if (!isAlliance || smallHeadId != 0) {
        const GroupPtr head = roleUi().roleHead(
            {.smallHeadId = smallHeadId, .headId = entry[isAlliance ? "LeaderHeadId" : "HeadId"], .side = headSide});
        head->y = headY;
        pedestal.insert(head);
    }
    const float room = width - edge;
    addPieces(pedestal, {0, nameY, 0.5f, room}, {{entry[isAlliance ? "LeaderName" : "NickName"].text(), 3}},
        {.isBold = true});
    addPieces(pedestal, {0, scoreY, 0.5f, room},
        {{texts()["INTEGRAL"].text(), 7}, {uiCommon().numberWithSeparator(entry["Score"]), 17}}, {.size = 18});
}

void addPodium(Group& picture, const Value& ranking) {
    struct Pedestal {
        float offset, height;
    };
    constexpr Pedestal pedestals[] = {{0, 124}, {-228, 100}, {228, 88}};
    constexpr float width = 220, starSide = 44, floor = 6;
    const Value type = ranking["ActivityType"];
    for (int place = 1; const auto& [offset, height] : pedestals) {
        auto pedestal = picture.add<Group>();
        pedestal->setXY(pictureBox.width() / 2 + offset, pictureBox.height() - floor - height);
        pedestal->add<Panel>("panel_tip", width, height)->anchorY = 0;
        if (const Value entry = ranking["TheFirst"][place])
            addWinner(*pedestal, entry, type == alliancePowerRank || type == allianceExperienceRank, width);
        pedestal->add<Image>("star_on", starSide, starSide);
        addLine(
            *pedestal, {0, 2, 0.5f}, std::to_string(place++), {.size = 18, .colour = 1, .isBold = true, .outline = 20});
    }
}
}

std::string shortRank(const Value& rank) {
    constexpr std::int64_t lastTold = 999;
    return rank.integer() > lastTold ? "999+" : std::to_string(rank.integer());
}

RankPoster::RankPoster(const Value& ranking, Callback<> enter, Callback<> showAwards) {
    constexpr float rulesY = 466, rulesApart = 23;
    add<Panel>("box_paper", box.width, box.height)->setAnchor(0, 0);
    const GroupPtr picture = addPicture(*this, ranking["ActivityType"], pictureBox);
    addTimes(*picture, ranking);
    addPodium(*picture, ranking);
    addFirstPrize(ranking["AwardList"][1]);
    addStanding(ranking);
    addButtons(ranking["AchieveStatus"] == achieveStatus::claimable, std::move(enter), std::move(showAwards));
    for (float lineY = rulesY; const char* rule : {"RANK_POSTER_RULE", "RANK_POSTER_RULE2"}) {
        addPieces(*this, {.x = standingX, .y = lineY, .room = standingWidth},
            {{cfgManager().contents("RULE")[rule].text(), 8}}, {.size = 16});
        lineY += rulesApart;
    }
}

void RankPoster::addFirstPrize(const Value& awards) {
    constexpr int most = 10, inLine = 5;
    constexpr float side = 64, apart = 70, top = 340;
    addLine(*this, {prizeX, headingY}, texts()["FIRST_PRIZE"].text(), {.colour = 3, .isBold = true});
    for (int at = 0; at < std::min(most, awards.size()); ++at) {
        const Value award = awards[at + 1];
        const auto icon = itemUi().createIcon(
            {.itemType = award[1], .itemId = award[2], .count = award[3], .width = side, .height = side});
        if (!icon) continue;
        const int column = at % inLine, line = at / inLine;
        icon->setXY(prizeX + side / 2 + float(column) * apart, top + side / 2 + float(line) * apart);
        insert(icon);
    }
}

void RankPoster::addStanding(const Value& ranking) {
    constexpr Spot title{standingX, headingY, 0, standingWidth}, standing{standingX, 358, 0, standingWidth};
    if (const Value row = roleMod().getTitleCfgWithActivityInfo(ACTIVITY_CLASS::RANK, ranking["ActivityType"])) {
        const auto label = addLine(*this, title, texts()["GET_TITLE"].text(), {.colour = 3, .isBold = true});
        const GroupPtr plate = roleUi().createTitleImg(row["TitleId"]);
        plate->setXY(title.x + label->width() + plate->width() / 2 + 8, title.y);
        insert(plate);
    }
    if (const std::string lack = lackOfSubject(ranking); !lack.empty()) {
        addPieces(*this, standing, {{lack, 9}}, {.isBold = true});
        return;
    }
    addPieces(*this, standing,
        {{texts()["MY_RANK"].text(), 7}, {shortRank(ranking["Rank"]), 17}, {"     "},
            {texts()["INTEGRAL_GAINS"].text(), 7}, {uiCommon().numberWithSeparator(ranking["Score"].integer()), 17}},
        {.isBold = true});
}

void RankPoster::addButtons(bool isClaimable, Callback<> enter, Callback<> showAwards) {
    constexpr float buttonY = 414, width = 192;
    const Value labels = texts()["BTN_LABEL"];
    add<Button>(ButtonLook{.normalType = ButtonLook::plain,
                    .label = {.text = labels["AWARDS"].text(), .width = width},
                    .onRelease = std::move(showAwards)})
        ->setXY(standingX + width / 2, buttonY);
    auto action =
        add<Button>(ButtonLook{.label = {.text = labels[isClaimable ? "GET_AWARD" : "GO"].text(), .width = width},
            .onRelease = std::move(enter)});
    action->setXY(standingX + standingWidth - width / 2, buttonY);
    action->setBadge(isClaimable ? -1 : 0);
}
