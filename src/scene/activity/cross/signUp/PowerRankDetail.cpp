/*
 * Opens a box with a scrolling table of the signed-up players and a foot with the player's own
 * rank and power. Two flags, fixed while the box is built, choose between three columns and five,
 * the wide form adding portrait and dan. Headings, row distance and cells all depend on isWide and
 * have to change together. Rows aren't drawn up front: each is registered with its range in the
 * list and built by addRow() when the scroll view calls for it.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/activities/crossRank/crossRankTypes.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/activity/cross/signUp/signUpBoxes.h"
#include "scene/season/SeasonUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr float margin = 24, rowWidth = 752, headingY = 62, listTop = 82, listHeight = 392, footY = 504;

// side says which part of the text sits at x: 0 its start, 0.5 its middle, 1 its end. The power
// column thus ends at 734 and grows to the left.
struct Column {
    float x, side, room;
};
constexpr Column placeColumn{44, 0.5f, 80}, headColumn{150, 0.5f, 110}, nameColumn{220, 0, 230},
    danColumn{520, 0.5f, 130}, powerColumn{rowWidth - 18, 1, 150};

void addCell(Group& row, const Column& column, const std::string& text, const TextStyle& style) {
    addLine(row, {column.x, 0}, column.side, column.room, text, style);
}

void addHeadAndDan(Group& row, const Value& player) {
    const GroupPtr head =
        roleUi().roleHead2({.smallHeadId = player[5], .headFrameId = player[6], .headId = player[7], .side = 84});
    row.insert(head);
    head->x = headColumn.x;
    // A dan of 0 means none, so a faint text takes the place of the picture.
    if (player[8].integer() == 0)
        return addCell(row, danColumn, texts()["NONE_TEXT"].text(), {.colour = Colour::faint});
    const GroupPtr dan = seasonUi().createSeasonCommonDanImg({.danInd = player[8], .scaleNum = 1.3f, .danType = true});
    row.insert(dan);
    dan->x = danColumn.x;
}

// Everybody who has signed up.
class PowerRankDetail : public ActivityScreen {
public:
    explicit PowerRankDetail(const Value& standings);

private:
    void addHeadings();
    void addRow(Group& list, int place, const Value& player) const;
    void addFoot(const Value& standings);
    float apart() const { return isWide ? 110 : 40; }    // from one row to the next

    // Declared before isWide because the initialiser of isWide reads it.
    const bool isEquipment = current()["ActivityType"] == crossRankType::equipment;
    const bool isWide = isEquipment || dataMod().getRoleData("SendLastSeasonDan");
};

PowerRankDetail::PowerRankDetail(const Value& standings)
    : ActivityScreen(
          BoxFrame{.title = cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][62].text(), .useStackPopup = true}) {
    addHeadings();
    const auto list = box().content()->add<ScrollView>(
        ScrollArea{.left = margin, .top = listTop, .width = rowWidth, .height = listHeight, .fade = "fade_paper"});
    int place = 0;
    for (const Value& player : standings["RankList"].items()) {
        // top uses the place counted from 0, and the increment then leaves it counted from 1 for
        // the row. In the narrow table the third player gets top 80 and place 3, and addRow()
        // centres the row at 40 * 2.5 = 100, the middle of 80 to 120.
        const float top = apart() * float(place++);
        // place and player are copied, as the callback may run long after the loop. rows is a
        // plain pointer, so the callback doesn't keep the list's content alive.
        list->whenSeen(top, top + apart(), [=, this, rows = list->content().get()] { addRow(*rows, place, player); });
    }
    addFoot(standings);
    leaveOn("cross_siege_period_change");
}

void PowerRankDetail::addHeadings() {
    // The wide table has its own titles, except for equipment, which finds them under its activity
    // type like the narrow tables.
    const Value titles = isWide && !isEquipment ? texts()["POWER_DETAIL_RANK_TITLE_NEW"]
                                                : texts()["POWER_DETAIL_RANK_TITLE"][current()["ActivityType"]];
    const auto columns = isWide ? std::vector{placeColumn, headColumn, nameColumn, danColumn, powerColumn}
                                : std::vector{placeColumn, nameColumn, powerColumn};
    auto row = box().content()->add<Group>();
    row->setXY(margin, headingY);
    // Titles count from 1, hence the increment before the lookup; the columns have to be listed in
    // the order of the titles.
    int number = 0;
    for (const Column& column : columns)
        addCell(*row, column, titles[++number].text(), {.size = 18, .colour = Colour::faint});
}

void PowerRankDetail::addRow(Group& list, int place, const Value& player) const {
    constexpr Colour best[]{Colour::lacking, Colour::warning, Colour::thirdPlum};
    // The gap is taken off the row's height: wide rows are 102 high, enough for the portrait of
    // 84, and narrow ones 38.
    const float gap = isWide ? 8 : 2;
    // The test for the first three places also keeps the index inside the array.
    const Colour colour = place <= 3 ? best[place - 1] : Colour::row;
    const TextStyle style{.size = place <= 3 ? 22.f : 20.f, .colour = colour};
    auto row = list.add<Group>();
    row->y = apart() * (float(place) - 0.5f);
    row->add<Panel>(isOwnName(player[1]) ? "row_own" : "row", rowWidth, apart() - gap)->x = rowWidth / 2;
    addCell(*row, placeColumn, std::to_string(place), {.size = 24, .colour = colour, .isBold = true});
    addCell(*row, nameColumn, player[1].text(), style);
    addCell(*row, powerColumn, uiCommon().numberWithSeparator(player[2]), style);
    if (isWide) addHeadAndDan(*row, player);
}

void PowerRankDetail::addFoot(const Value& standings) {
    constexpr TextStyle style{.colour = Colour::own, .isBold = true};
    // Each text may take up to 358: the left one runs from 42 to 400 and the right one from 758
    // back to 400, so they can meet but not overlap.
    constexpr float inset = 18, room = rowWidth / 2 - inset;
    const std::string power =
        texts()["APPLY_FIGHT_POWER"].text() + ": " + uiCommon().numberWithSeparator(standings["Score"]);
    addLine(*box().content(), {margin + inset, footY}, 0, room, ownRankLine(standings["Rank"]), style);
    addLine(*box().content(), {margin + rowWidth - inset, footY}, 1, room, power, style);
}
}

void showPowerRankDetail(const Value& standings) { openView<PowerRankDetail>(standings); }
