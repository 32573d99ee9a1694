/*
 * Builds the leaderboard screen of the current ranking: the leading player's figure and card on
 * the left, and a board with a servers' and a players' tab on the right. The rows, own lines and
 * card are drawn from the brief leaderboard, which is read once in the constructor. The link on
 * each page asks crossRankMod for the full list through one shared request, so only one list is
 * awaited at a time. Labels and buttons follow the type of current().
 */
#include "scene/activity/cross/board/CrossActivityMainDialog.h"

#include "engine/display/Image.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/cross/CrossActivityAwardsDialog.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/chat/ChatDialog.h"
#include "scene/dragonEmperor/DragonEmperorUi.h"
#include "scene/season/SeasonUi.h"
#include "tools/displayNames.h"
#include "tools/numbers.h"
#include "ui/CrossActivityUi.h"
#include "ui/RankRow.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;
using Ranking = CrossRankMod::Ranking;

namespace {
constexpr Point boardAt{468, 92};
constexpr float boardWidth = 560, boardHeight = 532, margin = 24, rowWidth = boardWidth - 2 * margin;
// The rows start at y 46 and the sixth at 46 + 5 * 68 = 386, which leaves room above the foot at
// 486. Raising shownRows needs this sum checked again.
constexpr float headingY = 30, firstRowY = 46, rowsApart = 68, footY = 486;
constexpr int shownRows = 6;

Value type() { return current()["ActivityType"]; }
std::string scoreLabel() { return texts()["POWER_UP"][type()].text(); }
// Cuts the label at its first colon to make a column heading, so "Score: " becomes "Score".
// Without a colon, find gives npos and the whole label stays.
std::string scoreWord() { return scoreLabel().substr(0, scoreLabel().find(':')); }

// Decides whether the players' page shows an own rank or a notice instead. With a NeedPreheat
// other than 0 or 2, only a nonzero ActorRank counts. Otherwise a type without sign-up takes
// everyone, even at ActorRank 0, while one with sign-up asks for both a nonzero ActorRank and the
// level.
bool takesPart() {
    const Value preheat = current()["NeedPreheat"];
    const bool isListed = current()["ActorRank"] != 0;
    if (preheat != 0 && preheat != 2) return isListed;
    return !hasSignUp(type()) || (isListed && hasSignUpLevel(type()));
}

RankEntry serverEntry(const Value& row) {
    // The place stays empty here because a row does not carry it; addRows fills it in from the
    // position.
    return {.place = {},
        .name = serverName(row[1]),
        .score = uiCommon().numberWithSeparator(row[2]),
        .isOwn = isOwnServer(row[1])};
}

RankEntry playerEntry(const Value& row) {
    return {.place = {},
        .name = row[1].text(),
        .secondLine = getZoneLabel(row[3]),
        .score = uiCommon().numberWithSeparator(row[4]),
        .isOwn = isOwnName(row[1])};
}

// Draws the first rows of a list, counting from 1 as these values do. The caller's entryOf knows
// the columns; place, colour and width are set here because they depend on the position or the
// board. An empty list draws nothing.
void addRows(Group& page, const Value& rows, RankEntry (*entryOf)(const Value& row)) {
    for (int place = 1; place <= std::min(shownRows, rows.size()); place++) {
        RankEntry entry = entryOf(rows[place]);
        entry.place = place;
        entry.colour = colourOfPlace(place, entry.isOwn);
        entry.width = rowWidth;
        page.add<RankRow>(entry)->setXY(margin, firstRowY + rowsApart * float(place - 1));
    }
}

// Puts two lines around the foot, at y 473 and 499, and limits both to 340 so that they keep clear
// of the link at the right end.
void addOwnLine(Group& page, const std::string& label, const Value& rank, const Value& score) {
    constexpr float room = 340;
    addLine(page, {margin + 8, footY - 13}, 0, room, label + rank.text(), {.colour = Colour::own, .isBold = true});
    addLine(page, {margin + 8, footY + 13}, 0, room, scoreLabel() + uiCommon().numberWithSeparator(score),
        {.size = 18, .colour = Colour::quiet});
}
}

CrossActivityMainDialog::CrossActivityMainDialog()
    : CrossRankScreen("cross_court_bg_" + type().text()), brief(current()["BriefLeaderboardData"]) {
    // Without a leader the figure and card are left out, and the board is drawn all the same.
    if (const Value first = brief["Top"][1]) addFirstPlace(first);
    addBoard();
    addButtons();
    chatDialog::createCrossServerChat(*group(), boardAt.x - margin);
    leaveOn("close_chat_view");
}

void CrossActivityMainDialog::addBoard() {
    auto board = group()->add<Group>();
    board->setXY(boardAt.x, boardAt.y);
    // Panels are placed by their middle, while the board's other parts count from its upper left
    // corner; hence the half sizes.
    board->add<Panel>("box_paper", boardWidth, boardHeight)->setXY(boardWidth / 2, boardHeight / 2);
    const auto tabs = board->add<TabPanel>(sideTabs({text("SERVERS"), text("PLAYERS")}));
    const GroupPtr servers = addPage(*board, Ranking::server), players = addPage(*board, Ranking::personal);

    addRows(*servers, brief["TopServer"], serverEntry);
    addOwnLine(*servers, txt(8), brief["ServerRank"], brief["ServerScore"]);
    addRows(*players, brief["Top"], playerEntry);
    if (takesPart()) addOwnLine(*players, txt(10), brief["Rank"], brief["Score"]);
    else addLine(*players, {margin + 8, footY}, 0, 340, txt(11), {.size = 18, .colour = Colour::faint});

    // The numbers follow the order of the tabs above, servers first. The award popups count the
    // other way round, with 1 for the players.
    tabs->addPage(1, servers);
    tabs->addPage(2, players);
    tabs->showTabContent(1);
}

// Makes the headings and the link of one page and returns it without rows. The caller adds those
// and hands the page to the tabs, which is what lets them switch it.
GroupPtr CrossActivityMainDialog::addPage(Group& board, Ranking ranking) {
    constexpr TextStyle heading{.size = 18, .colour = Colour::faint};
    constexpr float end = boardWidth - margin - 18;
    auto page = board.add<Group>();
    addLine(*page, {margin + 32, headingY}, 0.5f, 64, text("RANK"), heading);
    addLine(*page, {margin + 72, headingY}, 0, 220, text(ranking == Ranking::server ? "SERVER" : "NAME_AND_SERVER"),
        heading);
    addLine(*page, {end, headingY}, 1, 190, scoreWord(), heading);
    addLink(*page, {end, footY}, txt(7), [this, ranking] { showFullList(ranking); });
    return page;
}

// Draws the figure and card from the first row of "Top", the same kind of row that playerEntry
// reads, but with further columns: 2 for the image, 5 for the player's id, 7 for the frame and 8
// for the badges.
void CrossActivityMainDialog::addFirstPlace(const Value& first) {
    constexpr Point figureAt{172, 270}, cardAt{172, 526};
    constexpr Size size{280, 176};
    constexpr float room = size.width - 40, scale = 0.8f;
    const auto moon = group()->add<Image>("moon");
    moon->setXY(figureAt.x, figureAt.y - 30);
    moon->setScale(scale);
    const Value colours = ClothesMod::getClothColorByRid(brief["ClothesColor"], first[5]);
    // The player's own figure is made with the head that roleMod reports now, and another player's
    // with the one in the row.
    const auto figure = roleUi().createRoleImg(
        first[2], colours, roleMod().judgeIsSelf(first[5]) ? roleMod().getSmallHeadId() : first[2]);
    group()->insert(figure);
    figure->setXY(figureAt.x, figureAt.y);
    figure->setScale(scale);
    figure->showSpine();

    auto card = group()->add<Group>();
    card->setXY(cardAt.x, cardAt.y);
    // The panel stays at the card's origin, so the lines below are offsets from its middle: -42,
    // -10, 22 and 54, each 32 apart.
    card->add<Panel>("panel_tip", size.width, size.height);
    card->insert(seasonUi().createSeasonConstantFrameImg(first[7], size));
    addLine(*card, {0, -42}, 0.5f, room, text("LEADING_PLAYER"), {.size = 18, .colour = Colour::body});
    addLine(*card, {0, -10}, 0.5f, room, first[1].text(),
        {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    addLine(*card, {0, 22}, 0.5f, room, serverName(first[3]), {.size = 18, .colour = Colour::quiet});
    addLine(*card, {0, 54}, 0.5f, room, scoreLabel() + numericConversion(first[4].integer()),
        {.colour = Colour::own, .isBold = true});
    const GroupPtr badges = dragonEmperorUi::createRoleBadgeGroupFunc(first[8], dragonEmperorUi::downwards);
    card->insert(badges);
    // Half the width is 140, so the badges hang at x -156, which is 16 beyond the card's left
    // edge.
    badges->setXY(-size.width / 2 - 16, -42);
}

void CrossActivityMainDialog::addButtons() {
    // Page 2 holds the servers' awards, matching the tab on which the board opens.
    const auto dot = addSideButton(0, "glyph_gift", "AWARDS", [] { showRankAwards(2); })->add<RedDot>();
    dot->setXY(26, -26);
    dot->show(-1);
    redDotMod().insertRedDotGroup("cross_activity_achievement", dot);

    const GroupPtr seasonAward = seasonUi().createSeasonActivityAwardBtn(current()["ActivityId"], type());
    group()->insert(seasonAward);
    // This button comes ready-made from seasonUi, so it is put into slot 1 by hand; the chest
    // below must keep to slot 2.
    seasonAward->setXY(sidePlace(1).x, sidePlace(1).y);
    addSideButton(2, "glyph_chest", "ALL_PRIZES", [] { openView<CrossActivityAwardsDialog>(1); });
    addRulesButton([] { showRules(type() == crossRankType::equipment ? RuleDates::asSent : RuleDates::localized); });
    addReturnButton([this] { leave(); });
}

// Fetches the full list and opens it when the answer comes. Presses on either page's link are
// dropped while a request is open. The tracking step is sent only for the players' list of an
// equipment ranking, and only once the rows have arrived.
void CrossActivityMainDialog::showFullList(Ranking ranking) {
    if (listing.isOpen()) return;
    const bool ofPlayers = ranking == Ranking::personal;
    crossRankMod().getCrossActivityPopupData(ranking, {}, listing.answer([ofPlayers](const Value& rows) {
        if (ofPlayers && type() == crossRankType::equipment) track("CROSS_EQUIPMENT_DETAIL_RANK");
        crossActivityUi().contestantInArea(
            {.rankData = rows, .popupType = ofPlayers ? Contestants::players : Contestants::servers});
    }));
}

void CrossActivityMainDialog::closed() {
    eventManager().dispatchEvent("__main_dialog_show_effect");
    // An open poster hears this and starts its figures again.
    eventManager().dispatchEvent(playFigures, true);
    eventManager().dispatchEvent("update_cross_activity_red");
}
