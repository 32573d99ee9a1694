/*
 * Gives the screens the player's places in the trade sea's rankings and fetches rows and awards
 * from the server. Replies are routed into the trade's stores before the caller's `done` runs, so
 * the getters already give the new state there. Claiming the group award also puts out its red
 * flag and marks the award as taken.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeRankMod.h"

#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/timed/rankAward.h"

using namespace crossSeaTrade;

// The field names are put together from the board: `server` reads `ServerRank`, `ServerScore` and
// `ServerRankList`. Rank and score come from the role store, the rows from the activity store.
Value CrossSeaTradeRankMod::getCrossSeaTradeDealRankData(Board board) const {
    const std::string name = board == Board::server ? "Server" : "All";
    return {{"rank", role()[name + "Rank"]}, {"score", role()[name + "Score"]},
        {"rankList", activity()[name + "RankList"]}};
}

Value CrossSeaTradeRankMod::getRankAwardData(int kind) const {
    const CrossSeaTradeMod& trade = crossSeaTradeMod();
    const Value sea = trade.sea();
    // For the popup the event ends when trading closes, and the awards last until the sea itself
    // ends.
    const Value event{{"ActivityId", trade.itemsId()}, {"StartTime", sea["StartTime"]},
        {"EndTime", sea["TradeOpenTime"][2]}, {"AwardEndTime", sea["EndTime"]}};
    const Value group{{"Range", sea["RangeList"]}, {"AwardList", sea["AwardList"]}, {"Rank", role()["GroupRank"]},
        {"Score", role()["GroupScore"]}};
    return rankAward(event, kind == 1 ? group : Value::table(),
        trade.getCrossTradeDealActivityStage() == CrossSeaTradeMod::Stage::awards,
        role()["CrossTradeRole"]["HasAward"] != 0);
}

void CrossSeaTradeRankMod::setCrossSeaTradeRoleHasAward() const {
    // Without a stored role record nothing is marked, and none is created.
    if (const Value own = role()["CrossTradeRole"]; own.isTable()) own.set("HasAward", 1);
}

void CrossSeaTradeRankMod::getCrossSeaTradeGroupRankList(const Value& start, const Value& end, Reply done) {
    fetchRows(21741, start, end, std::move(done));
}

void CrossSeaTradeRankMod::getCrossSeaTradeRankList(const Value& start, const Value& end, Reply done) {
    fetchRows(21743, start, end, std::move(done));
}

void CrossSeaTradeRankMod::fetchRows(int action, const Value& start, const Value& end, Reply done) {
    // A missing start or end falls back to the range 1 to 100.
    sendWithoutId(action, {{"Start", start.integer(1)}, {"End", end.integer(100)}}, [done](const Value& reply) {
        route(reply);
        done(reply);
    });
}

void CrossSeaTradeRankMod::getCrossSeaTradeGroupRankAward(Reply done) {
    sendWithoutId(21742, {}, [this, done](const Value& reply) {
        route(reply);
        receive(reply["AwardList"]);
        // Flag and mark are changed before the event goes out, so that a listener that reads them
        // sees the award as taken.
        crossSeaTradeMod().setRedPointStvaluesetatus("HaveRankAward", false);
        setCrossSeaTradeRoleHasAward();
        eventManager().dispatchEvent("update_cross_sea_trade_btn_red_point", {{"key", "Rank"}, {"upType", "red"}});
        done(reply);
    });
}

void CrossSeaTradeRankMod::getCrossSeaTradeWorship(Reply done) {
    sendWithoutId(21744, {}, [this, done](const Value& reply) {
        route(reply);
        receive(reply["AwardList"]);
        done(reply);
    });
}
