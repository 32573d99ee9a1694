/*
 * Builds the play tab of the match-three page: the board while matchThreeGameMod holds a game,
 * otherwise the levels with vitality, minister and grades. Every showing reads the modules afresh
 * and turns their state into rows, cells and buttons, whose closures send the requests and pass
 * the given Done on. The piece tapped last is the one state the tab keeps itself, shared by
 * pointer between the grid and the tools. Refusals are strings, and an empty one means that the
 * action is allowed.
 */
#include "enum/COMMON_ACTIVITY_STAGE.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossMatchThree/MatchThreePlayMod.h"
#include "modules/games/crossMatchThree/grades.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"
#include "scene/crossMatchThree/matchThreeTabs.h"
#include "scene/page/PlayGrid.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/vitality.h"

using namespace page;
using namespace matchThree;

namespace matchThreePage {
namespace {
using Chosen = std::shared_ptr<std::optional<Coord>>;    // the piece that was tapped last
using Tool = MatchThreePlayMod::Tool;

// Refuses in the award stage alone. Outside the daily hours it stays empty, so the minister can be
// chosen at times when no game can be started.
std::string whyOver() {
    return crossMatchThreeMod().getActivityStatus("Award") ? words("DAILY_EVENT", "PLAY_OVER") : "";
}

// The end of the event is asked first, so that its message wins over the plain CLOSED.
std::string refusalOutsideHours() {
    if (const std::string over = whyOver(); !over.empty()) return over;
    return crossMatchThreeMod().judgeActState().stage == COMMON_ACTIVITY_STAGE::DAILY_OPEN ? "" : text("CLOSED");
}

std::string gradeName(const Value& score) { return getGradeLvCfgByScore(score).reached["Name"].text("–"); }

// Before a game

bool isRested() {
    // Full vitality, which decides some of the dots. With a MaxRounds of 0 the comparison would be
    // 0 >= 0 and count as full, hence the separate test.
    const Value vitality = own()["VitData"];
    return refusalOutsideHours().empty() && vitality["MaxRounds"] &&
           vitality["Remaining"].integer() >= vitality["MaxRounds"].integer();
}

Row ministerRow() {
    const auto refusalOf = [](const Value& id) {
        return ministerMod().checkMinisterInFight(id) ? text("IS_AWAY") : "";
    };
    const auto send = [refusalOf](const Done& done) {
        pickMinister(
            {.refusalOf = refusalOf}, [done](const Value& id) { crossMatchThreeMod().requestSendMinister(id, done); });
    };
    const Value id = own()["MinisterId"];
    // An id of 0 means that no minister has been sent yet. The dot for full vitality then sits
    // here and not on a level, because levelRow gives it only once there is a minister.
    if (id.integer() == 0)
        return {.title = text("NO_MINISTER"),
            .actions = {{.label = common("CHOOSE"), .run = send, .refusal = whyOver()}},
            .hasDot = isRested()};
    return {.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = text("MINISTER_SENT"),
        .actions = {{.label = text("CHANGE"), .run = send, .style = Action::plain, .refusal = whyOver()}}};
}

// The first obstacle found is the one told: the minister, then the hours, then vitality.
std::string whyNotPlay(std::int64_t cost) {
    if (own()["MinisterId"].integer() == 0) return text("NO_MINISTER");
    const std::string closed = refusalOutsideHours();
    return closed.empty() ? whyTired(own()["VitData"], cost) : closed;
}

Row levelRow(int level) {
    const bool isOpen = crossMatchThreeMod().isGameOpen(level);
    const std::int64_t cost = getNeedCostInGame(level == highLevel);
    // Continuing an open game is checked against a cost of 0, though the detail line names the
    // level's price either way. The dot marks an open game at both levels, but full vitality at
    // the normal level only.
    return {.icon = Icon::picture(level == highLevel ? "glyph_crown" : "glyph_tiles"),
        .title = text(level == highLevel ? "HIGH_GAME" : "NORMAL_GAME"),
        .detail = text("TERMS", {{"{cost}", amount(cost)}, {"{times}", getThisTimeMultiple(level, {}, {}).factor}}),
        .actions = {{.label = text(isOpen ? "CONTINUE" : "START"),
            .run = [level](const Done& done) { matchThreePlayMod().open(level, done); },
            .refusal = whyNotPlay(isOpen ? 0 : cost)}},
        .hasDot = isOpen || (isRested() && level == normalLevel && own()["MinisterId"].integer() != 0)};
}

Row gradeRow(const Value& grade) {
    return {.title = text("GRADE_FROM", {{"{name}", grade["Name"].text()}, {"{num}", amount(grade["NeedScore"])}}),
        .awards = matchThreeAwardMod().getGradeReachAwardByLv(grade)};
}

// The button under the levels gets this function itself and not its result, so it can ask for
// current numbers. The second argument of buy is dropped, as the request needs just the id.
Vitality vitalityForMatches() {
    return {.counter = own()["VitData"],
        .isOfUse = !crossMatchThreeMod().playTimes().areOver(),
        .type = CrossMatchThreeMod::vitType,
        .bought = own()["VitBuyCountStat"],
        .activityId = crossMatchThreeMod().itemsId(),
        .refusal = refusalOutsideHours(),
        .buy = [](int vitId, std::int64_t, const Done& done) { crossMatchThreeMod().requestBuyVit(vitId, done); }};
}

void showLevels(Sheet& sheet) {
    showVitality(sheet, vitalityForMatches());
    sheet.status(common("TOTAL_SCORE"), amount(own()["TotalScore"]));
    sheet.row(ministerRow());
    for (const int level : {normalLevel, highLevel}) sheet.row(levelRow(level));
    sheet.heading(text("GRADES"));
    sheet.rows(configTable("TcCrossClearanceLv"), gradeRow);

    // During the daily hours an open game is continued and settled from its board. Outside them
    // the level rows refuse, so one button settles whatever is open at both levels.
    const bool hasOpenGame = crossMatchThreeMod().isGameOpen(normalLevel) || crossMatchThreeMod().isGameOpen(highLevel);
    if (hasOpenGame && !refusalOutsideHours().empty())    // also one that the end of the event has cut short
        sheet.button({text("SETTLE"), [](const Done& done) { settleOpenGames(done.after(showForcedSettlement)); }});
    sheet.button(vitalityButton(vitalityForMatches));
}

// The board

Tile tileOf(int type, bool isChosen) {
    constexpr const char* pictures[] = {
        "mark_silver", "mark_potion", "mark_book", "mark_grain", "mark_seal", "mark_gold"};
    if (type == empty) return {};
    // Special pieces must be sorted out before the pictures are indexed: type - 1 fits the table
    // for types 1 to 6 only, so type 1 takes mark_silver and type 6 mark_gold.
    if (!judgeIsNormalChess(type))
        return {.ground = "btn_round_default",
            .picture = type == bomb ? "glyph_flame" : "glyph_star",
            .isMarked = isChosen};
    return {.ground = "item_frame_" + std::to_string(type), .picture = pictures[type - 1], .isMarked = isChosen};
}

// The tip is looked up after the move is done, so it goes by the score with that move counted.
Done tellingOfMove(const Done& done) {
    return done.after([] {
        if (const Value tip = matchThreeGameMod().checkShowTip())
            Module::toast(text("NEAR_TOP", {{"{num}", tip[1]}, {"{name}", tip[2]}}));
    });
}

void trySwap(Coord from, Coord to, const Done& done) {
    const auto game = matchThreeGameMod().game();
    // These cases are dropped without a word, such as a swipe from an edge piece off the board.
    // The ones below are the player's to know about and get a toast.
    if (!game || !to.isInside() || !matchThreePlayMod().takesMoves()) return;
    if (!refusalOutsideHours().empty()) Module::toast(refusalOutsideHours());
    else if (game->leftStep <= 0) Module::toast(text("NO_MOVES"));
    else if (!matchThreePlayMod().swap(from, to, tellingOfMove(done))) Module::toast(text("NO_MATCH"));
}

PlayGrid gridOf(const Board& board, const Chosen& chosen) {
    // The choice is taken out before anything else, so a swap uses it up even when it is refused.
    // After a tap on (2,3), a tap on (2,4) tries the swap, one on (2,3) again just unmarks it, and
    // one on (5,5) moves the mark there.
    const auto tap = [chosen](PlayGrid::Touch touch, const Done& done) {
        const Coord at{touch.row, touch.column};
        const auto first = std::exchange(*chosen, std::nullopt);
        if (first && areNeighbours(*first, at)) trySwap(*first, at, done);
        else if (first != at) *chosen = at;
    };
    // A swipe names both pieces itself, so an earlier tapped piece is forgotten. From (3,3) with
    // down 0 and right 1 the target is (3,4).
    const auto swipe = [chosen](PlayGrid::Touch touch, const Done& done) {
        chosen->reset();
        trySwap({touch.row, touch.column}, {touch.row + touch.down, touch.column + touch.right}, done);
    };
    PlayGrid grid{side, {}, tap, swipe};
    // The tiles carry no coordinates, so the order of allCoords alone decides where each one
    // lands.
    for (const Coord at : allCoords()) grid.tiles.push_back(tileOf(board.typeAt(at), *chosen == at));
    return grid;
}

Cell toolCell(Tool tool, const Chosen& chosen, int chosenType) {
    const Value id = MatchThreeGameMod::cheatItems()[tool]["item"];
    // The tool's item with the number held as its third entry, which the refusal below tests.
    const Value item = Value::list({id[1], id[2], itemMod().getItemNum(id[1], id[2])});
    const auto use = [tool, chosen](const Done& done) {
        // Using a tool clears the mark. Shuffle may come without a piece and then passes (1,1) as
        // a filler; the other tools are refused below until a normal piece is chosen.
        matchThreePlayMod().use(tool, std::exchange(*chosen, std::nullopt).value_or(Coord{1, 1}), done);
    };
    const bool lacksPiece = tool != Tool::shuffle && !judgeIsNormalChess(chosenType);
    return {.icon = Icon::item(item),
        .label = itemName(item),
        .tap = use,
        .refusal = item[3] == 0 ? common("LACK", {{"{name}", itemName(item)}})
                   : lacksPiece ? text("CHOOSE_PIECE")
                                : refusalOutsideHours()};
}

Value awardsOf(const Value& settlement) { return joined({settlement["AwardList"], settlement["ReachAwardList"]}); }

// The score is read from the module's game data and not from the reply, so those data must still
// be there when this runs.
void showSettlement(const Value& reply) {
    const Value score = matchThreeGameMod().getGameData()["Score"];
    notice({.title = text("SETTLED"),
        .text = text("RESULT", {{"{num}", amount(score)}, {"{name}", gradeName(score)}}),
        .awards = awardsOf(reply)});
}

// Having no moves left outranks the result of the last move, and a last score of 0 brings the
// instructions back.
std::string guidance(const Game& game) {
    const Outcome last = matchThreePlayMod().lastOutcome();
    if (game.leftStep <= 0) return text("NO_MOVES");
    if (last.score == 0) return text("HOW_TO");
    return text(last.combo > 1 ? "SCORED_COMBO" : "SCORED", {{"{num}", amount(last.score)}, {"{combo}", last.combo}});
}

void showGame(Sheet& sheet, const Game& game, const Chosen& chosen) {
    sheet.status(common("SCORE"), amount(game.score));
    sheet.status(text("MOVES"), amount(game.leftStep));
    sheet.status(text("GRADE"), gradeName(game.score));
    sheet.grid(gridOf(game.board, chosen));

    // The type is fixed at this showing, while `chosen` stays live, so a new choice needs a new
    // showing before the tools' refusals follow it.
    const int chosenType = *chosen ? game.board.typeAt(**chosen) : empty;
    // The number of sweep serves as the count of cells, so a tool numbered after it would get
    // none.
    sheet.numberedCells(
        int(Tool::sweep), [chosen, chosenType](int tool) { return toolCell(Tool(tool), chosen, chosenType); }, 3);
    sheet.paragraph(guidance(game));
    if (const Value next = getGradeLvCfgByScore(game.score).next)
        sheet.paragraph(text("GRADE_FROM", {{"{name}", next["Name"].text()}, {"{num}", amount(next["NeedScore"])}}));

    sheet.button({text("LATER"), [] { matchThreePlayMod().leave(); }, Action::plain});
    // Settling gives up the moves that are left, so it asks first. With none left, or once the
    // event is over, the question is empty.
    sheet.button({.label = text("SETTLE"),
        .run = [](const Done& done) { matchThreePlayMod().settle(done.after(showSettlement)); },
        .question = game.leftStep > 0 && whyOver().empty() ? text("ASK_SETTLE") : ""});
}
}

Tab playTab() {
    // The pointer is made once with the tab, not at each showing, so the mark outlives the redraw
    // that a tap brings.
    const auto show = [chosen = std::make_shared<std::optional<Coord>>()](Sheet& sheet) {
        showCountdown(sheet);
        if (const auto game = matchThreeGameMod().game()) showGame(sheet, *game, chosen);
        else showLevels(sheet);
    };
    return {text("PLAY"), show};
}

void settleOpenGames(const Callback<Value>& settled) {
    matchThreeGameMod().requestSettleGameForce([settled](const Value& reply) {
        // The board is left before the callback runs, so the awards do not appear over a game that
        // has been settled.
        matchThreePlayMod().leave();
        settled(reply);
    });
}

// The reply holds one settlement for each level, under Normal and Advance, and their awards are
// shown as one list.
void showForcedSettlement(const Value& reply) {
    notice({.title = text("SETTLED"),
        .text = text("SETTLED_AT_CLOSING"),
        .awards = joined({awardsOf(reply["Normal"]), awardsOf(reply["Advance"])})});
}
}
