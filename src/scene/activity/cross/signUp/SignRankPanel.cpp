/*
 * Shows the first ten of the sign-up ranking and a line on the player's own standing. The
 * constructor draws what stays the same: frame, headings, link and notice. The rows and the own
 * line live in a group of their own, which update() empties and fills from what the module holds
 * at that moment, so the owner calls it again after new data has come in. The link sends a request
 * of its own and passes the answer to the detail box.
 */
#include "scene/activity/cross/signUp/SignRankPanel.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/activity/cross/signUp/signUpBoxes.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr float panelWidth = 420, panelHeight = 484, panelMiddle = panelWidth / 2, left = 24, right = panelWidth - left;
constexpr float placeX = 52, nameX = 98, titleY = 32, columnsY = 64, firstRowY = 92, rowsApart = 28;
constexpr float linkY = 372, ownY = 414, noticeY = 452;
constexpr int shownRows = 10;

Value siegeTexts() { return cfgManager().contents("CROSS_SIEGE"); }

// Headings and rows both go through here, which keeps their columns aligned.
void addColumns(Group& parent, float y, const std::array<std::string, 3>& cells, const TextStyle& style) {
    addLine(parent, {placeX, y}, 0.5f, 60, cells[0], style);
    addLine(parent, {nameX, y}, 0, 184, cells[1], style);
    addLine(parent, {right, y}, 1, 110, cells[2], style);
}
}

SignRankPanel::SignRankPanel() {
    add<Panel>("box_lacquer", panelWidth, panelHeight)->setXY(panelMiddle, panelHeight / 2);
    addLine(*this, {panelMiddle, titleY}, 0.5f, right - left,
        cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][70].text(),
        {.size = 22, .colour = Colour::heading, .face = TextStyle::title});
    const Value headings = siegeTexts()["DISPATCH_RANK_TITLE"];
    addColumns(*this, columnsY, {headings[1].text(), headings[2].text(), texts()["POWER"].text()},
        {.size = 18, .colour = Colour::faint});
    addLink(*this, {right, linkY}, siegeTexts()["SHOW_RANK_DETAIL"].text(), [this] { showDetail(); });
    add<Panel>("row_lacquer", right - left + 8, 40.f)->setXY(panelMiddle, ownY);

    // ActorNum is put in for "rank" and stands out in the heading colour. The notice is built
    // once, and update() leaves it alone.
    const auto notice = uiCommon().mulColorText2({.strs = "* " + texts()["RANK_TIPS"][current()["ActivityType"]].text(),
        .replaceTxt = {{"rank", {current()["ActorNum"], Colour::heading}}},
        .txtColor = Colour::faint,
        .txtSize = 18,
        .width = right - left,
        .height = 30});
    insert(notice);
    notice->setXY(panelMiddle, noticeY);
    // Added after the row panel at ownY so that the own line lies on top of it, and before
    // update(), which needs the group.
    standings = add<Group>();
    update();
}

void SignRankPanel::update() {
    standings->clear();
    const Value rows = crossRankMod().getRankList();
    // Stops at the end of a shorter list, and an empty one gives no rows. The tenth row lies at 92
    // + 28 * 9 = 344, just above the link at 372.
    for (int place = 1; place <= std::min(shownRows, rows.size()); place++) {
        const Value name = rows[place][1];
        addColumns(*standings, firstRowY + rowsApart * float(place - 1),
            {std::to_string(place), name.text(), uiCommon().numberWithSeparator(rows[place][2])},
            {.colour = colourOfPlace(place, isOwnName(name)), .isBold = isOwnName(name)});
    }
    addOwnLine();
}

void SignRankPanel::addOwnLine() {
    constexpr TextStyle style{.size = 18, .colour = Colour::own};
    constexpr float room = right - left - 16;
    const Value own = crossRankMod().getActivityPrepareInfo();
    // secondsUntil() gives no value once the moment has passed, which here means that the sign-up
    // is over.
    const bool isOver = !secondsUntil(shownField("PrepareEndTime"));
    if (isOver || own["PersonalRank"].integer() == 0) {
        // The end of the sign-up goes first: from then on the waiting text appears for everybody,
        // signed up or not. Before it, a rank of 0 means not registered.
        const Value text = texts()[isOver ? "WAITING_FOR_LIST" : "RANK_NOT_REGISTERED"];
        addLine(*standings, {panelMiddle, ownY}, 0.5f, room, text.text(), {.size = 18, .colour = Colour::body});
        return;
    }
    // Rank and power share a room of 356, split 40 to 60, so the two texts can't run into each
    // other.
    addLine(*standings, {left + 8, ownY}, 0, room * 0.4f, ownRankLine(own["PersonalRank"]), style);
    addLine(*standings, {right - 8, ownY}, 1, room * 0.6f,
        texts()["MY_POWER"].text() + ": " + uiCommon().numberWithSeparator(own["PersonalScore"]), style);
}

void SignRankPanel::showDetail() {
    if (!listing.isOpen()) crossRankMod().getRnak(listing.answer(&showPowerRankDetail));
}
