/*
 * Draws the board of the merging game and turns taps, swipes and cheats into calls on the
 * Jewellery object. What the player may do follows from the opening hours and from
 * game.play.bar(), which also picks the words under the board and the emphasis of the buttons. The
 * chosen tile is shared by the grid, which sets it, and the cheats, which use it up. Purchases,
 * cheats and a change of consort go through play.whenChecked, so that moves made earlier are
 * settled first. The notices for a reached score and a finished game are made here too and serve
 * both the cheats and the page.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/queenJewelry/Jewellery.h"
#include "modules/player/item/ItemMod.h"
#include "scene/page/PlayGrid.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/vitality.h"
#include "scene/queenJewelry/jewelleryPage.h"
#include "ui/itemMark.h"

using namespace page;
using jewellery::Direction, jewellery::MergeBoard, jewellery::Place;

namespace jewelleryPage {
namespace {
using Bar = JewelleryPlay::Bar;
using Chosen = std::shared_ptr<std::optional<Place>>;    // the tile on which a cheat acts

constexpr int upgradeCheat = 2, pill = 4;

// An empty string means there is nothing to tell. That includes awaitsServer, so swipe still hands
// a move to slide in that state.
std::string wordsFor(Bar bar) {
    switch (bar) {
    case Bar::noBoard: return text("NO_BOARD");
    case Bar::noConsort: return text("NO_CONSORT");
    case Bar::noVitality: return text("NO_VITALITY");
    case Bar::gameOver: return text("NO_MOVE");
    case Bar::awaitsServer:
    case Bar::none: break;
    }
    return "";
}

// Prop 0 is an empty place. The six grounds repeat: prop 6 gets item_frame_6 and prop 7 gets
// item_frame_1 again, so the badge with the number is what tells such tiles apart.
Tile tileOf(const Jewellery& game, int prop, bool isChosen) {
    constexpr int grounds = 6;
    if (prop == 0) return {};
    const std::string name = game.getQueenJewelryPropCfg(prop)["Name"].text(), picture = pictureOfWords(name);
    return {.ground = "item_frame_" + std::to_string((prop - 1) % grounds + 1),
        .picture = picture.empty() ? "glyph_gem" : picture,
        .label = name,
        .badge = std::to_string(prop),
        .isMarked = isChosen};
}

// Only the server knows how much has come back.
bool isVitalityDue(const Jewellery& game) {
    // True only when lack of vitality is what stops play, within opening hours, and the known
    // charge time has passed. Without a charge time there is nothing to wait for.
    const Value next = game.getRoleRecord()["VitData"]["ChargeAt"];
    return refusalOutsideHours(game).empty() && game.play.bar() == Bar::noVitality && next && hasPassed(next);
}

void swipe(Jewellery& game, PlayGrid::Touch touch, const Done& done) {
    using enum Direction;
    std::string refusal = refusalOutsideHours(game);
    // This comes before the refusal, or the player would be told of missing vitality that may have
    // come back. The swipe itself makes no move then; it only asks the server.
    if (isVitalityDue(game)) return game.play.enter(done);
    if (refusal.empty()) refusal = wordsFor(game.play.bar());
    if (!refusal.empty()) return Module::toast(refusal);
    // Sideways movement is looked at first, and down is what remains when the touch goes neither
    // left, right nor up.
    game.play.slide(touch.right < 0 ? left : touch.right > 0 ? right : touch.down < 0 ? up : down);
}

PlayGrid gridOf(Jewellery& game, const Chosen& chosen) {
    const MergeBoard board = game.grid.board();
    PlayGrid grid{MergeBoard::side, {},
        [chosen](PlayGrid::Touch touch, const Done&) {
            // A second tap on the chosen tile clears the choice; a tap elsewhere moves it.
            const Place tapped{touch.column, touch.row};
            *chosen = *chosen == tapped ? std::nullopt : std::optional(tapped);
        },
        [&game, chosen](PlayGrid::Touch touch, const Done& done) {
            // A slide shifts the tiles, so the chosen place could hold a different one afterwards.
            // The choice is dropped before the move, even if the move is then refused.
            chosen->reset();
            swipe(game, touch, done);
        }};
    // Places count from 1 and tiles are added row by row, so the tile at column 1, row 2 follows
    // directly after the whole first row.
    for (int row = 1; row <= grid.side; row++)
        for (int column = 1; column <= grid.side; column++)
            grid.tiles.push_back(tileOf(game, board[{column, row}], *chosen == Place{column, row}));
    return grid;
}

// What was played for one consort earns nothing for the next.
Row consortRow(Jewellery& game) {
    const auto choose = [&game](const Done& done) {
        pickConsort({}, [&game, done](const Value& id) {
            game.play.whenChecked([&game, id, done] { game.requests.getChooseConcubine(id, done); });
        });
    };
    const Value id = game.getConcubineId(), consort = haremMod().getConcubineInfo(id);
    // Without a consort the row carries a button that asks for one; afterwards a tap on the row
    // itself changes the choice.
    if (!consort) return {.title = text("FOR_WHOM"), .actions = {{common("CHOOSE"), choose}}};
    return {.icon = Icon::consort(id),
        .title = consortName(id),
        .detail = text("INTIMACY_LEVEL", {{"{num}", amount(consort["IntimateLv"])}}),
        .tap = choose};
}

void showCheatsOutcome(Jewellery& game, const Value& reply) {
    // A reached score goes first: when both flags are up, only its notice is shown. Both setters
    // run afterwards in either case, so that an outcome is not left standing for the next cheat.
    if (game.requests.getBreakFlag()) createBreakScoreGroup(game, reply["groupData"]);
    else if (game.requests.getOverDataFlag()) noCompose(game);
    game.requests.setBreakFlag();
    game.requests.setOverDataFlag();
}

// A cheat that gives vitality needs no tile.
Cell cheatCell(Jewellery& game, const Chosen& chosen, const Value& id) {
    // The list holds type, id and number held, in this order, so item[3] below is the number held.
    const Value item = Value::list({ITEMTYPE::CHEAT_ITEM, id, itemMod().getItemNum(ITEMTYPE::CHEAT_ITEM, id)});
    const Value usesLeft = game.requests.getCheatItemRemainTimes(id), cells = Value::table();
    const bool needsTile = !JewelleryRequests::getCheatItemUseAwardList(id);
    // Stays 0 both when no tile is chosen and when the chosen place is empty, so the two are
    // refused alike. cells then stays empty as well.
    const int prop = *chosen ? game.grid.board()[**chosen] : 0;
    if (needsTile && prop != 0) cells.push((*chosen)->key());

    const auto use = [&game, chosen, id, cells](const Done& done) {
        // The choice can be cleared before the request goes out because cells took the tile's key
        // when the cell was drawn.
        chosen->reset();
        game.play.whenChecked([&game, id, cells, done] {
            game.requests.getUseCheatData(
                id, {{"Cells", cells}}, done.after([&game](const Value& reply) { showCheatsOutcome(game, reply); }));
        });
    };
    // The tests below replace the words about the hours when one of them applies, and the first
    // that does wins. A cheat without a count of uses left is not held to be used up, and its note
    // stays blank.
    std::string refusal = refusalOutsideHours(game);
    if (item[3] == 0) refusal = common("LACK", {{"{name}", itemName(item)}});
    else if (usesLeft.integer(1) <= 0) refusal = text("USED_UP");
    else if (needsTile && prop == 0) refusal = text("CHOOSE_TILE");
    else if (id == upgradeCheat && !game.requests.cheatUpGridDataflag(prop)) refusal = text("TOO_FINE");
    return {.icon = Icon::item(item),
        .label = itemName(item),
        .note = usesLeft ? common("LEFT", {{"{num}", usesLeft}}) : "",
        .tap = use,
        .refusal = refusal};
}

// Built anew on each call, for the counter on the sheet and again for the button, so price,
// refusal and counter belong to the moment of asking.
Vitality vitalityForMerging(Jewellery& game) {
    const auto buy = [&game](int, std::int64_t, const Done& done) {
        game.play.whenChecked([&game, done] { game.requests.getBugVit(done); });
    };
    return {.counter = game.getRoleRecord()["VitData"],
        .isOfUse = !game.playTimes().areOver(),
        .refusal = refusalOutsideHours(game),
        .price = priceOf(game.edition.action(jewellery::Action::vitality)),
        .buy = buy};
}

void showButtons(Sheet& sheet, Jewellery& game) {
    const Bar bar = game.play.bar();
    // Without a board there is nothing to restart or to buy vitality for, so trying again is the
    // only button.
    if (bar == Bar::noBoard)
        return sheet.button({common("TRY_AGAIN"), [&game](const Done& done) { game.play.enter(done); }});
    // Starting anew gives up the running game, hence the question. When the game is over nothing
    // is lost: the question falls away and the button becomes the main one.
    sheet.button({.label = text("NEW_GAME"),
        .run = [&game](const Done& done) { game.play.startAnew(done); },
        .style = bar == Bar::gameOver ? Action::main : Action::plain,
        .refusal = refusalOutsideHours(game),
        .question = bar == Bar::gameOver ? "" : text("ASK_NEW_GAME")});
    Action more = vitalityButton([&game] { return vitalityForMerging(game); });
    if (bar == Bar::noVitality) more.style = Action::main;
    sheet.button(std::move(more));
}

void showBoard(Sheet& sheet, Jewellery& game, const Chosen& chosen) {
    const std::int64_t score = game.getLocalData()["curScore"].integer();
    showBanner(sheet, game);
    sheet.status(common("SCORE"), amount(score));
    // The running score counts at once: with 500 now and 300 on record, 500 is shown.
    sheet.status(common("BEST_GAME"), amount(std::max(score, game.getRoleRecord()["HistoryMaxScore"].integer())));
    showVitality(sheet, vitalityForMerging(game));
    sheet.grid(gridOf(game, chosen));

    const Value cheats = Value::table();
    // The pill is left out of the cheats offered beside the board.
    for (const Value& row : JewelleryRequests::getCheatItem().items())
        if (row["ItemId"] != pill) cheats.push(row["ItemId"]);
    const std::string bar = wordsFor(game.play.bar());
    Row consort = consortRow(game);
    consort.hasDot = game.isCross && refusalOutsideHours(game).empty() && crossQueenJewelryMod().getVitRed();
    sheet.row(std::move(consort));
    sheet.paragraph(bar.empty() ? text("HOW_TO") : bar);
    sheet.cells(
        cheats, [&game, chosen](const Value& id) { return cheatCell(game, chosen, id); }, 3);
    showButtons(sheet, game);
}
}

Tab boardTab(Jewellery& game) {
    // Made once for the tab, so the choice survives the redraws that show it. A new pointer for
    // each drawing would lose the tap.
    const auto chosen = std::make_shared<std::optional<Place>>();
    return {text("BOARD"), [&game, chosen](Sheet& sheet) { showBoard(sheet, game, chosen); }};
}

Callback<> waitingForVitality(Jewellery& game) {
    // Meant to be called every second, yet it renews once for each charge time. With a charge due
    // at 100, the call at 101 stores 100 and renews, and the one at 102 finds 100 already stored.
    // A later due time starts this over. The exchange must stay behind isVitalityDue: run earlier,
    // it would note the time before it is due and the renewal would not come.
    return [&game, askedAt = std::make_shared<Value>()] {
        const Value due = game.getRoleRecord()["VitData"]["ChargeAt"];
        if (isVitalityDue(game) && std::exchange(*askedAt, due) != due) game.play.renew();
    };
}

std::string intimacyWords(const Jewellery& game, const Value& intimacy) {
    if (!intimacy["AddIntimate"]) return "";
    return text(
        "INTIMACY_WON", {{"{name}", consortName(game.getConcubineId())}, {"{num}", amount(intimacy["AddIntimate"])}});
}

void createBreakScoreGroup(Jewellery& game, const Value& group) {
    // Play stands still while the notice is open and goes on only from its closed callback, so the
    // two belong together.
    game.play.pause();
    notice({.title = text("SCORE_REACHED", {{"{num}", amount(group["curScore"])}}),
        .text = text("AHEAD_OF", {{"{share}", group["rankRange"]}}) + " " + intimacyWords(game, group["tIntimate"]),
        .awards = group["itemAwardList"],
        .closed = [&game] { game.play.resume(); }});
}

void noCompose(const Jewellery& game) {
    // The result is read from the game, not passed in, so the final data must have been stored
    // before this is called.
    const Value result = game.getOverData();
    notice({.title = text("GAME_OVER"),
        .text =
            text("RESULT", {{"{num}", amount(result["CurScore"])}, {"{best}", amount(result["HistoryMaxScore"])}})});
}
}
