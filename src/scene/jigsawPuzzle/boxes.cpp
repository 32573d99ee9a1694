/*
 * Builds the three boxes beside the jigsaw board (ways to get pieces, pieces given and asked for,
 * the exchange shop) and the box for asking others for a piece. A box is a Tab whose fetch sends a
 * request and whose show draws rows from what the puzzle, task, gift and shop modules then hold.
 * The follow-up steps chained to the requests, such as judgeTasks and listSparePieces, bring that
 * module state up to date for the rows and dots. The piece to ask for is not passed between
 * functions: it is chosen beforehand in the puzzle module.
 */
#include "enum/ITEMTYPE.h"
#include "modules/games/jigsawPuzzle/JigsawGiftMod.h"
#include "modules/games/jigsawPuzzle/JigsawShopMod.h"
#include "modules/games/jigsawPuzzle/JigsawTaskMod.h"
#include "scene/jigsawPuzzle/jigsawTab.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"

using namespace page;
using jigsawPuzzle::pieceName;
using jigsawPuzzle::text;

namespace {
Icon piece() { return Icon::picture("glyph_puzzle"); }

// AddFragment is a list of objects that map a puzzle id to a fragment id, hence the two loops.
// Fragment ids count from 0, so id 4 of the picture with letter A is named with A5; several pieces
// are joined with commas into one toast.
void tellPieces(const Value& reply) {
    std::string names;
    for (const Value& pieces : reply["AddFragment"].items())
        for (const auto& [puzzleId, fragmentId] : pieces.fields())
            names += (names.empty() ? "" : ", ") + pieceName(puzzleId, fragmentId);
    Module::toast(names);
}

// The dot on piecesBox reads only this stored flag, so it has to be worked out again after the
// tasks are fetched and after each claim.
void judgeTasks() { jigsawPuzzleMod().reds().task = jigsawTaskMod().getTaskIsNoAward(); }

// The first step only tells the task type. Progress, state and the TaskId to claim come from the
// view the task module gives for that type, so one row stands for the whole series of steps.
Row pieceTaskRow(const Value& steps) {
    const Value type = steps[1]["TaskType"], view = jigsawTaskMod().getViewNeedTaskData(type);
    const Progress progress{view["NowProcess"].integer(), view["TotalProcess"].integer()};
    const auto claim = [=](const Done& done) {
        jigsawTaskMod().reqPuzzleStageAward(type, view["TaskData"]["TaskId"], done.after(tellPieces).after(judgeTasks));
    };
    // StatusId is cast straight to StepState, so the module's numbers and the enumerators have to
    // keep matching.
    Row row = taskRow(taskName(JigsawTaskMod::getTaskTypeCfg(type), progress.goal), progress, {},
        StepState(view["StatusId"].integer()), claim);
    row.icon = piece();
    return row;
}

void showWaysToPieces(Sheet& sheet) {
    const auto buy = [](const Done& done) { jigsawPuzzleMod().reqBuyRandomFragment(1, done.after(tellPieces)); };
    // Wraps a destination as a button action that closes the box before going there. It takes a
    // plain function pointer, so a lambda given to it must capture nothing.
    const auto leaveFor = [](void (*place)()) {
        return [place](const Done& done) { done.thenClose().after(place)(); };
    };
    sheet.rows(jigsawTaskMod().getActiveTaskCfg(), pieceTaskRow);
    sheet.row({.icon = piece(),
        .title = text("JPU_TXT_RANDOM_FRAGMENT_TITLE"),
        .detail = text("JPU_TXT_RANDOM_FRAGMENT_CONTENT"),
        .actions = {withPrice({.label = common("BUY"), .run = buy, .question = text("PIECE_FOR_GOLD")},
            priceOf(JigsawPuzzleMod::buyPiece))}});
    sheet.row({.icon = Icon::item(ITEMTYPE::SPECIAL_ITEM, JigsawPuzzleMod::universalId),
        .title = text("JPU_TXT_OMNIPOTENT_FRAGMENT_TITLE"),
        .detail = text("JPU_TXT_OMNIPOTENT_FRAGMENT_INTRODUCE"),
        .actions = {{common("SHOP"), leaveFor([] { JigsawPuzzleMod::gotoGiftBoxView(); })},
            {text("RECHARGE"), leaveFor(JigsawPuzzleMod::gotoTimeLimitAcitvity)}}});
}

// One of roleId and allianceId is left empty by each caller, depending on seekType. The values are
// captured by copy because the action runs long after this function has returned.
Row helperRow(const std::string& name, int seekType, const Value& roleId, const Value& allianceId) {
    const auto ask = [=](const Done& done) {
        jigsawGiftMod().reqSeekHelp(
            seekType, roleId, allianceId, done.thenClose().after([] { Module::toast(text("ASKED")); }));
    };
    return {.title = name, .actions = {{text("JPU_BTN_ASKFOR"), ask}}};
}

void showHelpers(Sheet& sheet) {
    const auto [allianceName, allianceId] = jigsawGiftMod().getSeekHelpAllianceInfo();
    // A nameless row is built just to borrow its action, so a typed number goes through the same
    // request as a listed friend. The ask action must therefore stay the first one in helperRow.
    const auto askPlayer = [](const std::string& number, const Done& done) {
        helperRow({}, JigsawGiftMod::ofPlayer, number, {}).actions[0].run(done);
    };
    sheet.status(text("JPU_TXT_SURPLUS_ASK_FOR_NUM"), amount(JigsawGiftMod::getSurplusTotalAskedCount()));
    if (allianceId != "") sheet.row(helperRow(allianceName, JigsawGiftMod::ofAlliance, {}, allianceId));
    for (const auto& [roleId, known] : jigsawGiftMod().getSeekHelpFriendlyNationData().fields())
        sheet.row(helperRow(known["NickName"].text(), JigsawGiftMod::ofFriend, roleId, {}));
    sheet.whenEmpty(text("JPU_TXT_NO_FRIENDLY_NATION"));
    sheet.input({text("JPU_TXT_IMPORT_PLAYER_NUMBER"), text("JPU_BTN_ASKFOR"), askPlayer, 20});
}

void judgePieces() { jigsawPuzzleMod().setPuzzleRedState(); }

Row giftRow(const Value& gift) {
    const Value id = gift["ChangeId"];
    // Just the ChangeId is captured, since that is all the request needs. A collected piece may be
    // one that can be laid, so the puzzle dots are judged again afterwards.
    const auto collect = [id](const Done& done) { jigsawGiftMod().reqHelpGetFragment(id, done.after(judgePieces)); };
    return {.icon = piece(),
        .title = pieceName(gift["PuzzleId"], gift["FragmentId"]),
        .detail = text("GIVEN_BY", {{"{name}", gift["NickName"]}}),
        .actions = {claimButton(collect)}};
}

// The button has no refusal only in the state mayGive. Otherwise the text tells a player who holds
// none of the piece apart from one who may not give it for another reason.
Row askRow(const Value& ask) {
    const auto state = JigsawGiftMod::getGiveBackState(ask["PuzzleId"], ask["FragmentId"]);
    const auto give = [id = ask["ChangeId"]](const Done& done) { jigsawGiftMod().reqGive(id, done.thenFetch()); };
    return {.icon = piece(),
        .title = pieceName(ask["PuzzleId"], ask["FragmentId"]),
        .detail = text("ASKED_BY", {{"{name}", ask["NickName"]}}),
        .actions = {{.label = common("SEND"),
            .run = give,
            .refusal = state == JigsawGiftMod::mayGive
                           ? ""
                           : text(state == JigsawGiftMod::holdsNone ? "JPU_UNOWN_TIPS" : "JPU_NOGIVE_NUMBER_TIPS")}},
        .isDone = ask["IsSend"].integer() != 0};
}

// Both the rows on show and the marking as seen use this list, so the two cover the same asks.
// Rows follow the order of the types: 1, 2, 3.
Value allAsks() {
    const JigsawGiftMod& gifts = jigsawGiftMod();
    return joined(
        {gifts.getGiveEntranceTypeData(1), gifts.getGiveEntranceTypeData(2), gifts.getGiveEntranceTypeData(3)});
}

// Runs only after the fetch of giftsBox. The jigsaw tab sends the same request without this step,
// so asks that arrive there are not yet marked as seen.
void noteAsksAsSeen() {
    for (const Value& ask : allAsks().items()) jigsawGiftMod().saveVisitChangeId(ask["SeekType"], ask["ChangeId"]);
    for (const int type : {JigsawGiftMod::ofAlliance, JigsawGiftMod::ofFriend, JigsawGiftMod::ofPlayer})
        jigsawGiftMod().cutGiveLabel(type);
}

void showGifts(Sheet& sheet) {
    sheet.rows(jigsawPuzzleMod().getEntranceDate("FragmentSendRecord"), giftRow);
    sheet.rows(allAsks(), askRow);
    sheet.whenEmpty(text("JPU_TXT_NO_GIVE_DATA"));
}

// The return value is dropped on purpose: the call is made for its effect on the shop module, and
// showPavilion reads getRecycleData() instead.
void listSparePieces() { jigsawShopMod().getShopRecycleData(); }

// A spare piece is a list read by position: 1 is the puzzle id, 2 the fragment id, 4 the count and
// 5 the score. With 3 at position 4 the note reads "×3", and the same 3 goes to the count picker.
Row spareRow(const Value& spare) {
    const auto recycle = [spare](const Done& done) {
        // The request is sent from the picker's callback, so nothing is recycled before a count is
        // chosen. Afterwards the spare list is built again, or the rows would keep the old counts.
        pickCount({pieceName(spare[1], spare[2]), piece(), spare[4].integer(), text("JPU_TXT_RECYCLE_FRAGMENT")},
            [=](std::int64_t count) {
                jigsawShopMod().reqRecycleFragment(spare[1], spare[2], count, done.after(listSparePieces));
            });
    };
    return {.icon = piece(),
        .title = pieceName(spare[1], spare[2]),
        .detail = text("JPU_TXT_RECYCLE_FRAGMENT_VALUE", {{"{score}", spare[5]}}),
        .note = "×" + amount(spare[4]),
        .actions = {{text("JPU_TXT_RECYCLE"), recycle}}};
}

void showPavilion(Sheet& sheet) {
    const auto [titles, others] = JigsawShopMod::getChangeConfig();
    const auto goodsOf = [](const Value& row) {
        return Goods{.awards = row["AwardList"],
            .price = row["Price"],
            .left = jigsawShopMod().getProductLimitTimes(row["ProductId"])};
    };
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        jigsawShopMod().reqBuyShopMerchandise(row["ProductId"], count, done);
    };
    sheet.rows(jigsawShopMod().getRecycleData(), spareRow);
    // Titles are joined in front of the other goods and so are listed first. The score passed as
    // held is the one the jigsaw page shows as points.
    showShop(sheet, {.rows = joined({titles, others}),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = text("POINTS"),
                        .held = jigsawPuzzleMod().getPuzzleActivityScore()});
}
}

bool jigsawPuzzle::isRunning() { return jigsawPuzzleMod().getIsJPuActivityTime(); }

// The piece must already be set with setFragmentID(), as offerWaysToPiece does, because no piece
// is passed to the requests here. If isCanAskFor() says no, this returns without a message of its
// own; the second check tells the player why.
void jigsawPuzzle::askForChosenPiece() {
    if (!JigsawGiftMod::isCanAskFor()) return;
    if (const auto state = JigsawGiftMod::getIsAskForFragment(); state != JigsawGiftMod::mayAsk)
        return Module::toast(
            text(state == JigsawGiftMod::hasAsked ? "JPU_ASK_FOR_PASS_TIPS" : "JPU_ASK_FOR_TODAY_NUM_TIPS"));
    const auto fetch = [](Done done) { jigsawGiftMod().reqEntranceSeekHelp(done); };
    openBox({.title = text("JPU_TXT_ASK_FOR_FRAGMENT"), .tabs = {{.show = showHelpers}}, .fetch = fetch});
}

Tab jigsawPuzzle::piecesBox() {
    return {.show = showWaysToPieces,
        .fetch = [](const Done& done) { jigsawTaskMod().reqEnterActiveTask(done.after(judgeTasks)); },
        .hasDot = [] { return jigsawPuzzleMod().reds().task; },
        .isShown = isRunning};
}

// The dot has two independent sources, the stored give flag and hasGifts(), so clearing one does
// not put it out while the other holds.
Tab jigsawPuzzle::giftsBox() {
    return {.show = showGifts,
        .fetch = [](const Done& done) { jigsawGiftMod().reqEntranceGive(done.after(noteAsksAsSeen)); },
        .hasDot = [] { return jigsawPuzzleMod().reds().give || jigsawPuzzleMod().hasGifts(); },
        .isShown = isRunning};
}

Tab jigsawPuzzle::pavilionBox() {
    return {.show = showPavilion,
        .fetch = [](const Done& done) { jigsawShopMod().reqEntranceShopping(done.after(listSparePieces)); },
        .isShown = isRunning};
}
