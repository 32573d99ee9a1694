/*
 * Assembles the visual pieces of a season: its number on a plate, the countdown of a stage, the
 * group of leading figures, an award block for a range of ranks, and the leaderboard. The first
 * four are built afresh at each call and returned as groups for the caller to place, whereas the
 * leaderboard fills a box of its own and returns nothing. Numbered wordings go through one helper,
 * which puts the number where the season's text has {num}.
 */
#include "modules/activities/season/seasonTables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/award/sheet/RangeBlock.h"
#include "scene/leaderBoard/RankListBox.h"
#include "scene/season/SeasonUi.h"
#include "tools/displayNames.h"
#include "tools/text.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
constexpr float columnWidth = 224;

std::string numbered(const char* name, const Value& number) {
    return extraStringGsub(seasonText(name), {{"{num}", number.text()}});
}
}

GroupPtr SeasonUi::createSeasonNumImg(const Value& seasonId) {
    constexpr float padding = 48, height = 40;
    auto badge = std::make_shared<Group>();
    auto words = badge->add<Text>(numbered("SEASON_NUMBER", seasonId), TextStyle{.face = TextStyle::title});
    // The words come first because the plate takes its width from them. It is then sent to the
    // back, or it would cover them.
    badge->add<Panel>("plate", words->width() + padding, height)->toBack();
    return badge;
}

GroupPtr SeasonUi::showSeasonStageCountdown(const Value& stageId, const Value& end) {
    constexpr float halfApart = 13, edge = 12;
    auto clock = std::make_shared<Group>();
    auto label = clock->add<Text>(numbered("STAGE_ENDS", stageId), TextStyle{.colour = Colour::body});
    // The label may take 200 of the column's 224, which leaves 12 free at either side. No limit is
    // meant for the height, hence the 0.
    fontAdaptation(*label, {columnWidth - 2 * edge, 0});
    label->y = -halfApart;
    clock->add<CountDownText>(CountDown{.endTime = end})->y = halfApart;
    return clock;
}

GroupPtr SeasonUi::createSeasonStageAnimation(const Value& figures) {
    // The first stands in front, and one behind each of his shoulders.
    struct Stand {
        Point place;
        float scale, alpha;
    };
    constexpr Stand stands[] = {{{0, 30}, 0.62f, 1}, {{-52, -46}, 0.36f, 0.5f}, {{52, -46}, 0.36f, 0.5f}};
    constexpr float moonY = -50;
    auto strip = std::make_shared<Group>();
    // Without figures there is no moon either, and the caller gets an empty group.
    if (figures.size() > 0) strip->add<Image>("moon", columnWidth, columnWidth)->y = moonY;
    // Runs from the last figure to the first, so that the first is inserted last and stands in
    // front. Figures count from 1 but stands from 0, hence at - 1. Five figures start the loop at
    // 3 and the rest are ignored; two start it at 2 and leave the right shoulder empty.
    for (int at = std::min<int>(figures.size(), std::size(stands)); at >= 1; at--) {
        auto figure = ministerUi().createMinisterImg(figures[at][2], {}, figures[at][3]);
        figure->setXY(stands[at - 1].place.x, stands[at - 1].place.y);
        figure->setScale(stands[at - 1].scale);
        figure->alpha = stands[at - 1].alpha;
        figure->showSpine();
        strip->insert(figure);
    }
    return strip;
}

GroupPtr SeasonUi::createSingleAwardGroup(const Value& rankRange, const Value& awardList, const Value& upgradeNum) {
    auto block = std::make_shared<RangeBlock>(RankRange{.bounds = rankRange}, AwardGrid::Rows::even);
    // A range that brings no rise gets no line in its head.
    if (upgradeNum.integer() > 0) {
        auto rise = std::make_shared<Text>(
            numbered("DAN_RISE", upgradeNum), TextStyle{.colour = Colour::reached, .isBold = true});
        rise->anchorX = 0;
        block->addToHead(rise);
    }
    block->addAwards(awardList);
    return block;
}

void SeasonUi::createSeasonLeaderBoard(const Value& data, const std::string& titleText) {
    const Value words = seasonText("LEADERBOARD");
    RankListBox box(titleText, {.place = words["PLACE"].text(),
                                   .name = words["NAME"].text(),
                                   .score = words["SCORE"].text(),
                                   .middle = words["DAN"].text()});
    const auto isOwn = [](const Value& row) { return isSameId(row["Rid"], roleMod().getRid()); };
    const auto score = [](const Value& row) { return uiCommon().numberWithSeparator(row["Score"]); };
    box.addRows(data["RankList"], [=, this](int place, const Value& row) -> RankListBox::Row {
        return {{.place = place,
                    .name = row["NickName"].text(),
                    .secondLine = getServerName(row["ServerId"]),
                    .score = score(row),
                    .isOwn = isOwn(row)},
            row["Dan"] ? createSeasonCommonDanImg({.danInd = row["Dan"], .danType = true}) : nullptr};
    });
    // The place is the row's position in the list, counted from 1, so the list must arrive in
    // ranked order. A player who isn't in it gets no line of his own.
    int place = 0;
    for (const Value& row : data["RankList"].items())
        if (++place; isOwn(row))
            box.showOwn({words["OWN_PLACE"].text(), std::to_string(place)}, {words["OWN_SCORE"].text(), score(row)});
}
