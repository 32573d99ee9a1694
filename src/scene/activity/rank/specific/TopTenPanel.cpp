/*
 * Shows a ranking's leading players on a lacquer board at the left, with the player's own rank and
 * score beneath. The constructor builds the fixed parts: the board with its headings, an empty
 * group for the rows, and the handles. Rows arrive with each "update_rank_list_data" event, which
 * clears and refills just that group. The board slides out to the left as a whole, while the side
 * tab that brings it back hangs on the outer group and so stays in place.
 */
#include "scene/activity/rank/specific/TopTenPanel.h"

#include "engine/display/Image.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/rank/rankSubject.h"
#include "tools/numbers.h"
#include "ui/widgets/animations.h"

using namespace activityLook;

namespace {
constexpr float boardWidth = 300, boardHeight = 592, top = 24, edge = 22, inner = boardWidth - 2 * edge;
constexpr float firstRowY = 136, rowsApart = 37;
constexpr int mostRows = 10;

// The rest of the row is for the score.
void addRow(Group& parent, float y, float nameRoom, const std::array<std::string, 3>& cells, const TextStyle& style) {
    // Place is centred, name starts at 74 and score ends at 278. With a name room of 138 the score
    // gets 278 - 74 - 138 - 4 = 62; the headings give the name 100, which leaves 100 for the
    // score's heading.
    constexpr float nameX = 74, end = boardWidth - edge, apart = 4;
    const Spot spots[] = {{38, y, 0.5f, 48}, {nameX, y, 0, nameRoom}, {end, y, 1, end - nameX - nameRoom - apart}};
    for (std::size_t at = 0; at < cells.size(); ++at) addPieces(parent, spots[at], {{cells[at], style.colour}}, style);
}

// Expects places from 1 on, as 0 would read before the array. Places 1 to 3 take their colour from
// it, later ones share the row colour.
Colour colourOfPlace(int place) {
    constexpr Colour best[]{Colour::firstGold, Colour::warning, Colour::value};
    return place <= 3 ? best[place - 1] : Colour::row;
}
}

TopTenPanel::TopTenPanel(GroupPtr place, const Value& ranking)
    : View(std::move(place)), scoreIndent(metric("SCORETXT_X", isAboutMinister(ranking) ? 1 : 2)) {
    group()->y = top;
    board = group()->add<Group>();
    board->add<Panel>("box_lacquer", boardWidth, boardHeight)->setAnchor(0, 0);
    addHeadings(ranking);
    // A group apart from the headings, so that show() can clear the rows without rebuilding the
    // rest. It must exist before the listener below is set.
    rows = board->add<Group>();
    addHandles();
    hear("update_rank_list_data", [this](const Value& standings) { show(standings); });
}

void TopTenPanel::addHeadings(const Value& ranking) {
    constexpr float nameY = 38, measureY = 66, headingsY = 100, lowerRuleY = 502;
    // Narrower than the board's inner width, so that a long name ends about where the round handle
    // begins.
    addLine(*board, {boardWidth / 2, nameY, 0.5f, inner - 64}, subjectName(ranking),
        {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    addPieces(*board, {boardWidth / 2, measureY, 0.5f, inner},
        {{specificText(isAboutMinister(ranking) ? 3 : 28), Colour::quiet}}, {.size = 18});
    addRow(*board, headingsY, 100, {specificText(1), specificText(2), texts()["INCRESE_TXT"].text()},
        {.size = 16, .colour = Colour::faint});
    // The tenth row lies at 136 + 9 * 37 = 469, so this rule parts the full list from the player's
    // own lines at 526 and 556.
    board->add<Panel>("divider", inner, 9.f)->setXY(boardWidth / 2, lowerRuleY);
}

void TopTenPanel::addHandles() {
    constexpr float handleSide = 48, handleY = 42, tabHeight = 180, pointsLeft = 180;
    auto handle = board->add<Group>();
    handle->setXY(boardWidth - handleSide / 2 - 8, handleY);
    handle->add<Image>("btn_round_default", handleSide, handleSide);
    handle->add<Image>("arrow")->rotation = pointsLeft;
    btnClick(*handle, [this] { slide(true); });

    // Added to the outer group and not to the board, or it would slide away along with it.
    sideTab = group()->add<Group>();
    sideTab->setXY(handleSide / 2, handleY);
    // The shift of (180 - 48) / 2 = 66 puts the panel's top edge at -24, so that the arrow at 0
    // sits in the middle of the uppermost 48.
    sideTab->add<Panel>("panel_tip", handleSide, tabHeight)->y = (tabHeight - handleSide) / 2;
    sideTab->add<Image>("arrow");
    // Turned by a quarter, the text's width runs downwards: 120 of room about y = 84 reaches from
    // 24, just below the arrow, to 144, which leaves 12 at the foot.
    addLine(*sideTab, {0, (tabHeight - 12) / 2, 0.5f, tabHeight - 60}, specificText(5),
        {.colour = Colour::sideTitle, .isBold = true})
        ->rotation = 90;
    sideTab->isVisible = false;
    btnClick(*sideTab, [this] { slide(false); });
}

void TopTenPanel::show(const Value& standings) {
    constexpr float ownRankY = 526, ownScoreY = 556;
    rows->clear();
    const Value list = standings["RankList"];
    // Lists count from 1 here, so the index is also the place. Fewer than ten entries just give
    // fewer rows; place 4 lands at 136 + 3 * 37 = 247.
    for (int place = 1; place <= std::min(mostRows, list.size()); ++place) {
        const Value entry = list[place];
        const float y = firstRowY + float(place - 1) * rowsApart;
        const bool isOwn = entry["NickName"] == roleMod().getNickName();
        // Goes in before the row's texts, so that they are drawn over it.
        if (isOwn) rows->add<Panel>("row_own", inner + 16, rowsApart - 2)->setXY(boardWidth / 2, y);
        addRow(*rows, y, 138,
            {std::to_string(place), entry["NickName"].text(), numericConversion(entry["Score"].integer())},
            {.size = 18, .colour = colourOfPlace(place), .isBold = isOwn});
    }
    // Taken from the standings themselves and not from the list, so a player far below the tenth
    // place still sees a rank and score.
    addPieces(*rows, {edge, ownRankY, 0, inner},
        {{specificText(12), Colour::quiet}, {standings["Rank"].text(), Colour::own}});
    // The indent also comes off the room, which keeps the right-hand limit where it is without an
    // indent.
    addPieces(*rows, {edge + scoreIndent, ownScoreY, 0, inner - scoreIndent},
        {{texts()["INCRESE_TXT"].text() + ": ", Colour::quiet},
            {numericConversion(standings["Score"].integer()), Colour::own}});
}

// The tab is hidden at once in both directions and returns when the board has gone, so board and
// tab don't overlap on the way. Cancelling first keeps a second tap in mid-slide from setting two
// motions on the same x; the new one starts from wherever the board is.
void TopTenPanel::slide(bool isAway) {
    sideTab->isVisible = false;
    transition().cancel(*board);
    transition().to(board, {.x = isAway ? -boardWidth : 0, .time = 200, .tag = "left_bg_move", .onComplete = [=, this] {
                                sideTab->isVisible = isAway;
                            }});
}
