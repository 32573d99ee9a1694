/*
 * Builds a popup box with one long scrolling page: rules, awards per question, awards per rank,
 * and the ranking. The sections share the running height y, and whatever a section draws starts
 * there and moves it down, so the order of the calls in answerList is the order on the page. The
 * data comes from coupletMod and the configuration at the moment of building. askForAnswerList
 * therefore requests the ranking first and builds the box from the answer's callback.
 */
#include "scene/activity/couplet/answerList.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "enum/ITEMTYPE.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/couplet/coupletPieces.h"
#include "scene/page/words.h"
#include "tools/clockTime.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "ui/RankRow.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

using namespace couplet;

namespace {
constexpr float width = 752, edge = 20, iconSide = 64, iconsApart = 74;

Value description(int number) { return texts()["COUPLET_ACTIVITY_DESC"][number]; }

// Its sections are written one below the other.
class Page {
public:
    // Page keeps references to the list and its content and owns neither. It lives just as long as
    // answerList runs, so callbacks that run later must not use it.
    explicit Page(ScrollView& scroll) : list(scroll), page(*scroll.content()) {}

    void addRules();
    void addQuestionAwards();
    void addRankAwards();
    void addRanking();

private:
    void addParagraph(const std::string& text, const ReplaceTxt& values = {});
    void addHeading(const std::string& title);
    void addRankColumn(const Value& row, float middle);

    ScrollView& list;
    Group& page;
    // The top of the free space. A section that draws without moving it on would be covered by the
    // next one.
    float y = 0;
};

void Page::addParagraph(const std::string& text, const ReplaceTxt& values) {
    const auto paragraph = uiCommon().mulColorText2({.strs = text,
        .replaceTxt = values,
        .txtColor = Colour::body,
        .width = width - 2 * edge,
        .txtAnchorX = 0,
        .txtAnchorY = 0,
        .look = {.align = TextStyle::left}});
    page.insert(paragraph);
    paragraph->setXY(edge, y);
    // The height is known once the text has been wrapped to the page's width, so y can move on
    // only after the paragraph is made. Its anchor is the top left corner, which makes y its upper
    // edge.
    y += paragraph->height() + 6;
}

void Page::addHeading(const std::string& title) {
    const GroupPtr heading = uiCommon().createLineTitle(title);
    page.insert(heading);
    // The heading is placed by its middle, 26 below the top of the 50 it takes up.
    heading->setXY(width / 2, y + 26);
    y += 50;
}

void Page::addRules() {
    const Value activity = coupletMod().getActivityCfg(), rounds = dataMod().getEnvCfg("CoupletOpenTime");
    addHeading(texts()["NAME"].text());
    addParagraph(cfgManager().contents("ACTIVITY")["ACTIVITY_TIME"].text() +
                 getTimePeriod(activity["StartTime"], activity["EndTime"]));
    ReplaceTxt windows;
    // Fills the places time1 to time4 in the text, so the configuration has to hold four rounds,
    // each with its start at 1 and its end at 2.
    for (int round = 1; round <= 4; round++) {
        const std::string hours = clockTimes(rounds[round][1], rounds[round][2]);
        windows.insert({"time" + std::to_string(round), {hours, Colour::lacking}});
    }
    addParagraph(description(2).text(), windows);
    addParagraph(description(1).text());
    addParagraph(description(3).text());
}

void Page::addQuestionAwards() {
    constexpr float height = 120, last = width - 130;
    const Value rows = coupletMod().getCoupletAward().first;
    const int questions = coupletMod().getCoupletQuestionList().size();
    addHeading(cfgManager().contents("ACHIEVE")["AWARD"].text());
    page.add<Panel>("row", width, height)->setXY(width / 2, y + height / 2);
    addText(page, {edge, y + 23}, texts()["PER_QUESTION"].text(), {.size = 18, .colour = Colour::heading})
        ->setAnchor(0, 0.5f);
    // Runs backwards from the question before the last: with ten questions the icons show rows 9,
    // 8, 7, 6 and 5, from left to right at 52, 126 and so on. With three questions there are two,
    // rows 2 and 1. The last question has no icon, but a caption at the right, because its award
    // depends on the rank.
    for (int place = 1; place <= std::min(questions - 1, 5); place++)
        for (const Value& award : rows[questions - place]["AwardList"].items())
            addAward(page, {edge + iconSide / 2 + iconsApart * float(place - 1), y + 76}, award, iconSide);
    addText(
        page, {last, y + 44}, numbered(texts()["TOP_TITLE"], questions), {.colour = Colour::heading, .isBold = true});
    addText(page, {last, y + 76}, description(5).text(), {.colour = Colour::body});
    y += height;
}

void Page::addRankColumn(const Value& row, float middle) {
    // Values count from 1 here, so the range's first place is at 1 and its last at 2. Equal ends
    // are written as one number, such as "1", and others as a span, such as "2-5".
    const Value from = row["Range"][1], to = row["Range"][2], items = joined({row["AwardList"]});
    const std::string places = from == to ? from.text() : from.text() + "-" + to.text();
    addText(page, {middle, y + 23}, numbered(description(8), places), {.colour = Colour::heading, .isBold = true});
    // positionOf gives 0 when there is no title, which skips the block. A title is taken out of
    // the list and drawn as a picture below, so it must go before the icons are counted and
    // centred.
    if (const int place = positionOf(items, {{1, ITEMTYPE::TITLE}})) {
        const GroupPtr title = roleUi().createTitleImg(items.remove(place)[2]);
        page.insert(title);
        title->setXY(middle, y + 140);
    }
    // Centres the icons that are left: three begin at middle - 74, and a single one stands on the
    // middle.
    float x = middle - iconsApart * float(items.size() - 1) / 2;
    for (const Value& award : items.items())
        addAward(page, {std::exchange(x, x + iconsApart), y + 76}, award, iconSide);
}

void Page::addRankAwards() {
    constexpr int columns = 3;
    constexpr float height = 174, gap = 8, columnWidth = (width - (columns - 1) * gap) / columns;
    const Value rows = coupletMod().getCoupletAward().second;
    // The key is false for a row with a single place and true for a span, which keeps the two
    // kinds apart in the columns.
    sortBy(rows, [](const Value& row) { return row["Range"][1] != row["Range"][2]; });
    addHeading(description(5).text());
    for (int column = 0; column < std::min(rows.size(), columns); column++) {
        // Three columns of (752 - 16) / 3, about 245, have their middles near 123, 376 and 629.
        // Fewer rows leave the right side empty, and rows after the third are not shown.
        const float middle = columnWidth / 2 + float(column) * (columnWidth + gap);
        page.add<Panel>("row", columnWidth, height)->setXY(middle, y + height / 2);
        addRankColumn(rows[column + 1], middle);
    }
    y += height;
}

void Page::addRanking() {
    constexpr Colour colours[]{Colour::lacking, Colour::warning, Colour::thirdPlum, Colour::row};
    constexpr float allianceX = 470;
    constexpr TextStyle head{.size = 16, .colour = Colour::faint};
    addHeading(description(6).text());
    const Value ranked = coupletMod().getRoleRank()["RankList"];
    // Stops before the column heads, so an empty ranking shows one sentence and no table.
    if (ranked.size() == 0) return addParagraph(page::common("NO_RANKING"));
    const Value heads = cfgManager().contents("DRILL")["T_RANK_LIST_TITLE"];
    for (const auto& [number, x] : {std::pair{1, 30.f}, {2, 95.f}, {3, 168.f}, {4, allianceX}})
        addText(page, {x, y + 8}, heads[number].text(), head);
    addText(page, {width - 56, y + 8}, description(7).text(), head);
    y += 26;
    int place = 0;
    for (const Value& entry : ranked.items()) {
        // place is raised after it has chosen the colour, so the callback below gets it counted
        // from 1. The first three entries have colours of their own, and from the fourth on the
        // index stays at 3.
        const Colour colour = colours[std::min(place++, 3)];
        const float top = std::exchange(y, y + RankRow::apart);
        // The row is made in a callback that may run after this Page is gone. It therefore copies
        // its values and takes the content group by pointer; using page or y inside would reach
        // into the dead Page.
        list.whenSeen(top, y, [=, rows = &page] {
            auto row = rows->add<RankRow>(RankEntry{.place = place,
                .name = entry["NickName"].text(),
                .score = formatTime(entry["UseTime"].integer()),
                .head = Portrait{.smallHeadId = entry["SmallHeadId"], .lv = entry["RoleLv"]},
                .isOwn = entry["NickName"] == roleMod().getNickName(),
                .colour = colour});
            addText(
                *row, {allianceX, RankRow::height / 2}, entry["AllianceName"].text(), {.size = 18, .colour = colour});
            row->y = top;
        });
    }
}
}

void answerList() {
    coupletMod().setFlag();
    const auto box = gameUi().createPopupBoxBg(
        {.title = cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][33].text(), .ropeType = 2});
    auto list = box->content()->add<ScrollView>(
        ScrollArea{.left = 24, .top = 44, .width = width, .height = 480, .fade = "fade_paper"});
    Page page(*list);
    page.addRules();
    page.addQuestionAwards();
    page.addRankAwards();
    page.addRanking();
}

void askForAnswerList(OneRequest& control) {
    // While the request is open, further calls do nothing, so repeated taps do not stack several
    // boxes.
    if (!control.isOpen()) coupletMod().getCoupletRank(control.answer(&answerList));
}
