/*
 * Puts together the page of the merging game, once for the player's own server and once across
 * servers. pageOf builds what both share from a Jewellery reference, which its closures keep, so
 * the game object must outlive the page; ownPage and crossPage then add their own parts. Claims
 * and exchanges first pass through play.whenChecked and then show what was won. While a page is
 * open it also supplies the boxes for results that arrive with the batches of moves. The constants
 * in between register page names, the entrance and the invitation in the hub.
 */
#include "scene/queenJewelry/jewelleryPage.h"

#include "enum/CROSS_ACTIVITY_BTN.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/timed/tableRows.h"
#include "scene/crossQueenJewelry/CrossQueenJewelryUi.h"
#include "scene/games/gameTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/hours.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/season/seasonAwards.h"

using namespace page;

namespace jewelleryPage {
namespace {
// syncEvent serves twice: ownBlock reads the last block told under it, and the entrance listens to
// it.
constexpr const char *ownScene = "scene.queenJewelry.queenJewelryUi",
                     *syncEvent = "ui_update_queen_jewelry_btn_visible";

Phase phaseOf(const Jewellery& game) { return buttonPhase(game.getActivityCfg(), game.hours()); }

// Shows the gifts of a reply together with the intimacy won; without any intimacy the text is
// empty and only the awards appear. Merge awards and pill exchange share it.
Done showingGifts(Jewellery& game, const Done& done) {
    return done.after([&game](const Value& reply) {
        notice({.text = intimacyWords(game, reply["tIntimate"]), .awards = reply["ItemAwardList"]});
    });
}

// A claim brings the server's merge records, so it waits for the moves that the server has yet to see.
void showMergeAwards(Sheet& sheet, Jewellery& game, const Value& rows) {
    showBanner(sheet, game);
    // Rows are known by their number, and propOf turns that number into the prop whose name and
    // merge count are shown.
    sheet.numberedRows(rows.length(), [&game, rows](int id) {
        const int prop = JewelleryAwards::propOf(id);
        const Value award = game.awards.getMergeRecordAwardStaus(id)["award"];
        const auto claim = [&game, id](const Done& done) {
            game.play.whenChecked(
                [&game, id, done] { game.awards.getQueenJewelryUnlockData(id, showingGifts(game, done)); });
        };
        // The progress comes from the local record, which may be ahead of the server.
        return taskRow(text("MAKE", {{"{name}", game.getQueenJewelryPropCfg(prop)["Name"].text("…")}}),
            {game.getLocalData()["mergeRecord"][prop][1].integer(), rows[id]["Num"].integer()}, rows[id]["AwardList"],
            claimState(award == 1, award == 0), claim);
    });
}

void showPass(Sheet& sheet, Jewellery& game) {
    // Claims on the pass wait for the unsent moves too, just as the merge awards do.
    const auto claim = [&game](const Value& stageId, const Done& done) {
        game.play.whenChecked([&game, stageId, done] { game.awards.getQueenActiveAwardStatus(stageId, done); });
    };
    gameTabs::showPass(sheet, {.rows = game.getQueenJewelryActiveCfg(),
                                  .card = [&game] { return game.awards.card(); },
                                  .unlockId = game.edition.unlockId,
                                  .claim = claim,
                                  .event = game,
                                  .times = [&game] { return game.playTimes(); }});
    // Season awards exist for the game across servers only; hasPassDot draws the same line, so the
    // dot has its cause on this tab.
    if (game.isCross) offerSeasonAwards(sheet, game.eventId(), CrossQueenJewelryMod::activityType);
}

bool hasPassDot(const Jewellery& game) {
    return game.awards.getActiveRed() || (game.isCross && hasSeasonAward(CrossQueenJewelryMod::activityType));
}

// Serves both ranking tabs, which differ only in the kind they pass. Across servers the sub-kinds
// are the numbers 1 and 2, on the own server they are names, so the two sets cannot be swapped.
gameTabs::Rankings rankingsOf(Jewellery& game) {
    constexpr int lastRow = 99;
    // An award in the ranks is marked only in the awards stage; before that the standing can still
    // change.
    const auto hasDot = [&game](
                            int kind) { return phaseOf(game).stage == buttonStage::awards && game.ranks.hasDot(kind); };
    return {.awardKey = game.isCross ? "cross_queen_jewelry" : "queen_jewelry",
        .fetch = [&game](int kind, Done done) { game.ranks.getQueenJewelryActivityRank(kind, done, 0, lastRow); },
        .awardOf = [&game](int kind) { return game.ranks.queenJewelryRankActivityDate(kind); },
        .hasDot = hasDot,
        .subKinds = game.isCross ? std::array<Value, 2>{1, 2} : std::array<Value, 2>{"oneScore", "allScore"}};
}

// mergeAwards is a plain function pointer, so a lambda passed for it may not capture anything. It
// is called on each drawing, not while the page is built.
Page pageOf(Jewellery& game, Value (*mergeAwards)()) {
    // Connects the batches of moves to the notices of the board tab when the page opens. cleanUp
    // empties the boxes again, so a reply that comes after the page is gone opens no notice.
    const auto takeBoxes = [&game] {
        game.batches.boxes = {
            [&game](const Value& group) { createBreakScoreGroup(game, group); }, [&game] { noCompose(game); }};
    };
    return {.title = text(game.isCross ? "TITLE" : "ENTRANCE"),
        .tabs = {boardTab(game),
            {text("JEWELS"), [&game, mergeAwards](Sheet& sheet) { showMergeAwards(sheet, game, mergeAwards()); }, {},
                [&game] { return game.awards.getMegerAwardRed(); }},
            {common("PASS"), [&game](Sheet& sheet) { showPass(sheet, game); }, {},
                [&game] { return hasPassDot(game); }},
            gameTabs::rankingTab(rankingsOf(game), jewellery::bestScore),
            gameTabs::rankingTab(rankingsOf(game), jewellery::totalScore)},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .refreshOn = {game.edition.eventPrefix + std::string("All_View")},
        .isOver = [&game] { return gameTabs::isOver(phaseOf(game)); },
        .opened = takeBoxes,
        .eachSecond = waitingForVitality(game),
        .cleanUp = game.whileLoaded([&game] { game.batches.boxes = {}; })};
}

// The player's own server

Value ownBlock() {
    // The last synced block goes before the role data, which serves only until a sync has been
    // told. The entrance shows while the block has any content.
    const Value sync = lastTold(syncEvent);
    return sync ? sync["QueenJewelryActivity"] : dataMod().getRoleData("QueenJewelryActivity");
}

Page ownPage() {
    Page page = pageOf(queenJewelryMod(), [] { return queenJewelryMod().getQueenJewelryMergeAwardCfg(); });
    // Entering the game is the fetch of this page.
    page.fetch = [](const Done& done) { queenJewelryMod().play.enter(done); };
    return page;
}

// The name gets the function and not a finished page, so no page has to be built while the
// constants are set up.
const PageName ownName(ownScene, ownPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"QUEENJEWLRY", "ENTRANCE"},
    .glyph = "glyph_necklace",
    .scene = ownScene,
    .isShown = [] { return ownBlock().size() > 0; },
    .hasRedDot = [] { return queenJewelryMod().ranks.getEntranceRedStatus(); },
    .block = "QueenJewelryActivity",
    .events = {syncEvent, "update_queen_jewelry_rank_redPoint"}});

// Across servers

Row exchangeRow(const Value& row) {
    CrossQueenJewelryMod& game = crossQueenJewelryMod();
    const Value id = row["Id"], pills = row["UseItemList"];
    const PillExchange::Terms terms = PillExchange::getPillExchangeNum(id);
    // Moves are settled before the trade, and the reply's gifts are shown as for a merge award.
    const auto exchange = [&game, id](const Done& done) {
        game.play.whenChecked([&game, id, done] { game.pills.getPillExchangeAward(id, showingGifts(game, done)); });
    };
    // The first reason that applies is shown: no consort to receive the intimacy, then too few
    // pills, then the hours.
    return {.icon = Icon::named(PillExchange::getPillExchangeCfg(id)["ItemName"].text()),
        .title = PillExchange::getPillExchangeCfg(id)["ItemName"].text(text("EXCHANGE")),
        .detail = text("EXCHANGE_GIVES", {{"{intimacy}", amount(terms.intimacy)}, {"{score}", amount(terms.score)}}),
        .actions = {{.label = text("TRADE"),
            .run = exchange,
            .refusal = game.getConcubineId().integer() == 0 ? text("NO_CONSORT")
                       : !PillExchange::canPay(id)          ? common("LACK", {{"{name}", itemName(pills)}})
                                                            : refusalOutsideHours(game),
            .cost = pills}}};
}

void showExchange(Sheet& sheet) {
    showBanner(sheet, crossQueenJewelryMod());
    sheet.holding(ITEMTYPE::CHEAT_ITEM, PillExchange::pillId);
    sheet.rows(PillExchange::rows(), exchangeRow);
}

// Stands in the tab's place for a fetch but asks the server for nothing: it notes that the tab was
// seen. It must still call done, as a fetch does, for the tab to go on.
void noteExchangeSeen(const Done& done) {
    crossQueenJewelryMod().setLocalChooseFlag("show_exchange_item_flag", true);
    done();
}

// No sync tells whether an award waits: it shows in the player's ranks. They are asked for once in a visit, which may
// have begun before the awards did.
Callback<> fetchingRanksForAwards() {
    return [hasAsked = std::make_shared<bool>()] {
        const CrossQueenJewelryMod& game = crossQueenJewelryMod();
        // The stage is tested first, so hasAsked stays false until the awards begin. A page opened
        // during play passes here every second without effect, asks for both kinds in the first
        // second of the awards stage, and returns early from then on.
        if (phaseOf(game).stage != buttonStage::awards || std::exchange(*hasAsked, true)) return;
        for (const int kind : {jewellery::bestScore, jewellery::totalScore})
            crossQueenJewelryMod().ranks.getQueenJewelryActivityRank(kind);
    };
}

Page crossPage() {
    Page page = pageOf(crossQueenJewelryMod(), [] { return configTable(jewellery::acrossServers.tables.mergeAwards); });
    page.tabs.push_back({text("EXCHANGE"), showExchange, noteExchangeSeen,
        [] { return crossQueenJewelryMod().getCrossQueenRedStatus("gem"); }});
    // One callback for both moments, as its copies share hasAsked. Two separate ones would each
    // ask for the ranks.
    const Callback<> fetchRanks = fetchingRanksForAwards();
    // Each moment keeps what pageOf put there and runs it first; replacing it would lose the boxes
    // of the batches and the wait for vitality.
    for (Callback<>* moment : {&page.opened, &page.eachSecond})
        *moment = [before = *moment, fetchRanks] {
            before();
            fetchRanks();
        };
    // The red marks are brought up to date before the player is back in the hub.
    page.closed = [] {
        crossQueenJewelryMod().setSeasonSecondRedStatus(hasSeasonAward(CrossQueenJewelryMod::activityType));
        crossQueenJewelryMod().localUpdateCrossSetRed();
        crossSetMod().returnToHub();
    };
    return page;
}

const PageName crossName("scene.queenJewelry.crossQueenJewelryMap", crossPage);
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_QUEENJEWELRY, [] { return crossQueenJewelryMod().getShowMainScenePopups(); },
    [](bool wasShown) { crossQueenJewelryMod().setLocalChooseFlag("cross_queen_enter_popups", wasShown); },
    [] { return crossQueenJewelryMod().getActivityCfg()["EndTime"]; }));
}

std::string text(Key key, const Value& values) { return words("QUEENJEWLRY", key, values); }

void showBanner(Sheet& sheet, const Jewellery& game) { showHours(sheet, game.playTimes()); }

std::string refusalOutsideHours(const Jewellery& game) {
    // An empty string means that play is allowed. The first test relies on the order of the
    // stages: awards and whatever follows count as ended. Before that, the game is closed only if
    // its hours are known and it is not open; with unknown hours nothing is refused.
    const int stage = phaseOf(game).stage;
    if (stage >= buttonStage::awards) return text("ENDED");
    return stage == buttonStage::open || !game.hours() ? "" : text("CLOSED");
}

// Opens the ranking of the own server's game, whichever page is in use.
void showLeaderBoard(int kind) { gameTabs::openRanking(rankingsOf(queenJewelryMod()), kind); }
}

void CrossQueenJewelryUi::createOneScorePopups(int ranking, const Value& reply) {
    gameTabs::openRanking(ranking, reply);
}
