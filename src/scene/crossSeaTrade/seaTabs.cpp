// The harbour, from which the player sails or goes to the auction house, and the sea's rankings.
#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeRankMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/page/tabs.h"

using namespace page;
using namespace crossSeaTrade;
using namespace SEA_TRADE::CROSS_SEA_TRADE_DEAL_STATUS;

namespace tradePage {
namespace {
using Board = CrossSeaTradeRankMod::Board;

// Wraps the page's done: the voyage page opens once the request before it has finished, and
// closing that page fetches the harbour again, since free voyages and the state of the hand may
// have changed meanwhile.
Done boarding(const Done& done) {
    return done.after([done] { openVoyage([done] { done.thenFetch()(); }); });
}

void sail(const Done& done) { crossSeaTradeVoyageMod().enterSecondView(boarding(done)); }

// Spends the permit first. If the reply already carries a hand, the voyage opens at once; if not,
// sail() asks for the second view, which ends in the same boarding step.
void sailAgain(const Done& done) {
    crossSeaTradeVoyageMod().getCrossSeaTradeUseItem([done](const Value& reply) {
        if (reply["CrossTradeSeaRoleHand"]) boarding(done)();
        else sail(done);
    });
}

// The cases narrow down by status: a hand under way is resumed, a free one starts without a
// question, and whatever is neither of these nor NOT_FREE_OPEN is refused. What follows the third
// check can therefore count on a voyage that costs a permit.
Action sailButton() {
    const Type status = crossSeaTradeMod().getCrossSeaTradeDealEntranceStatus().status;
    if (status == OPENING) return {text("GO_ON"), sail};
    if (status == FREE_OPEN) return {.label = text("SAIL"), .run = sail, .hasDot = true};
    if (status != NOT_FREE_OPEN) return {.label = text("SAIL"), .refusal = text("SEA_CLOSED")};
    // A price of one piece, written as {type, id, count}. The same item gives its name to the
    // question and to the refusal shown when none is held.
    const Value permit = Value::list({tradeItemType, tradeItemId, 1}), name{{"{name}", itemName(permit)}};
    return {.label = text("SAIL"),
        .run = sailAgain,
        .refusal = itemMod().getItemNum(tradeItemType, tradeItemId) > 0 ? "" : common("LACK", name),
        .question = text("SAIL_FOR", name),
        .silencedAs = "furtherVoyage",
        .cost = permit,
        .hasDot = isRed("Have_Trade_Sea_Hand")};
}

Row auctionRow() {
    const auto [from, to] = crossSeaAuctionMod().checkMainAuctionStatus().timeRange;
    const auto enter = [](Done done) { crossSeaAuctionMod().enterAuctionMainDialog(done); };
    return {.icon = Icon::picture("mark_gong"),
        .title = text("AUCTION_HOUSE"),
        .detail = from.empty() ? "" : text("AUCTION_HOURS", {{"{from}", from}, {"{to}", to}}),
        .actions = {{.label = common("ENTER"), .run = enter, .hasDot = crossSeaAuctionMod().getEnterRedStatus()}}};
}

void showHarbour(Sheet& sheet) {
    const Value own = role()["CrossTradeRole"];
    showCountdown(sheet);
    sheet.status(text("MONEY"), amount(crossSeaAuctionMod().getTradeMoneyByAuctionType()));
    // Free voyages left are the total less those made: 3 and 1 show 2. The floor of 0 keeps 3 and
    // 5 from showing -2.
    sheet.row({.icon = Icon::picture("glyph_ship"),
        .title = text("VOYAGE"),
        .detail = withAmount(
            "FREE_VOYAGES", std::max<std::int64_t>(own["TotalHand"].integer() - own["CurrentHand"].integer(), 0)),
        .actions = {sailButton()}});
    sheet.row(auctionRow());
}

// Tells why the sea is closed to the player. Access values other than these two give an empty
// string, which leaves the tab open.
std::string seaLock() {
    switch (crossSeaTradeMod().getCrossSeaTradeDealAndAuctionStatus()) {
    case CrossSeaTradeMod::Access::lacksCity: return text("CONQUER_FIRST", {{"{name}", getCityName()}});
    case CrossSeaTradeMod::Access::noSea: return text("SEA_CLOSED");
    default: return "";
    }
}

// The rows come from the caller, but the player's own rank and score come from the role's record,
// so that record has to be fetched before this is called.
Ranking groupRanking(const Value& rows) { return {rows, role()["GroupRank"], role()["GroupScore"].integer()}; }

Action boardButton(const char* label, Board board) {
    // Runs after the list has arrived, so the data must be read inside it and not when the button
    // is drawn. Title and board are captured by value because the drawing function has returned by
    // then.
    const auto show = [title = text(label), board] {
        const Value data = crossSeaTradeRankMod().getCrossSeaTradeDealRankData(board);
        rankingBox(title, {data["rankList"], data["rank"], data["score"].integer()});
    };
    return {text(label),
        [show](const Done& done) { crossSeaTradeRankMod().getCrossSeaTradeRankList({}, {}, done.after(show)); },
        Action::plain};
}

void worship(const Done& done) {
    // The flag is lowered only on the reply, and before done(), so that whatever done() redraws
    // already finds it lowered.
    crossSeaTradeRankMod().getCrossSeaTradeWorship([done](const Value&) {
        crossSeaTradeMod().setRedPointStvaluesetatus("WorshipRed", false);
        done();
    });
}

void showRanks(Sheet& sheet) {
    // The name in this single entry is the one under which rankAwards.cpp registers its board,
    // claim and banner; the two must stay equal.
    const auto showAwards = [] {
        showRankAwardDialog({.activityCfg = {{crossSeaTradeRankMod().getRankAwardData(), "cross_sea_trade_deal", 1}}});
    };
    showRanking(sheet, groupRanking(activity()["GroupRankList"]));
    sheet.button(boardButton("OF_SERVER", Board::server));
    sheet.button(boardButton("OF_ALL", Board::overall));
    if (const Value may = role()["Worshipable"]; may.integer() != 0)
        sheet.button({.label = text("WORSHIP"), .run = worship, .hasDot = isRed("Rank")});
    sheet.button({.label = common("RANK_AWARDS"), .run = showAwards, .hasDot = isRed("Have_Rank_Award")});
}

void fetchSea(Done done) { crossSeaTradeVoyageMod().enterCrossSeaTradeMainDialog(done); }
}

void showCountdown(Sheet& sheet) {
    // `left` is a span, so the current time is added to get the moment to count to: 1000 and 60
    // give 1060. With no time left, only WEEK_CLOSE shows a countdown, and the sea's EndTime is
    // used there as it is, being a moment already. In the remaining cases nothing is drawn.
    const auto [status, left] = crossSeaTradeMod().getCrossSeaTradeDealEntranceStatus();
    if (left > 0)
        sheet.countdown(common(status == OPEN_TIME_COUNT_DOWN ? "OPENS_IN" : "ENDS_IN"), dataMod().getNowTime() + left);
    else if (status == WEEK_CLOSE) sheet.countdown(common("AWARDS_END_IN"), crossSeaTradeMod().sea()["EndTime"]);
}

Tab seaTab() {
    // The harbour holds both the voyage and the auction house, so a dot on either has to show on
    // the tab.
    const auto hasDot = [] {
        return crossSeaTradeMod().getCrossSeaTradeDealMainRedFlag() || crossSeaAuctionMod().getEnterRedStatus();
    };
    return {.label = text("SEA"), .show = showHarbour, .fetch = fetchSea, .hasDot = hasDot, .locked = seaLock};
}

Tab rankingTab() {
    // Whether the award was claimed is told only with the sea's own record.
    const auto fetch = [](const Done& done) {
        // The requests run one after the other, and done goes to the second, so the tab is drawn
        // when both the role's record and the list are there.
        crossSeaTradeVoyageMod().enterCrossSeaTradeMainDialog(
            [done](const Value&) { crossSeaTradeRankMod().getCrossSeaTradeGroupRankList({}, {}, done); });
    };
    return {.label = common("RANKING"),
        .show = showRanks,
        .fetch = fetch,
        .hasDot = [] { return isRed("Rank") || isRed("Have_Rank_Award"); },
        .locked = [] { return crossSeaTradeMod().getCrossSeaTradeRankBtnShowFlag() ? "" : text("SEA_CLOSED"); }};
}
}

void CrossSeaTradeUi::createLeaderBoard(const Value& board) {
    rankingBox({}, tradePage::groupRanking(board["rankList"]));
}
