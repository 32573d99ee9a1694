// A trade sea that trades from 1 May at ten to 2 May at ten in the evening, and auctions on 1 May from 11 to 13.
#pragma once
#include "PayTest.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

#include <gmock/gmock.h>

class TradeTest : public PayTest {
protected:
    TradeTest() { begin(); }

    // Ranks from 1 to 50 fall into an award range and 51 does not. The sea starts ten hours before
    // its trading opens, which leaves room for the countdown.
    static Value sea(const char* id = "t1") {
        const Value block = Value::parse(R"({"CrossTradeActivity":{"StartTime":"2026-05-01 00:00:00",
            "TradeOpenTime":["2026-05-01 10:00:00","2026-05-02 22:00:00"],"EndTime":"2026-05-03 22:00:00",
            "AuctionOpenTime":["2026-05-01 11:00:00","2026-05-01 13:00:00"],"RangeList":[[1,3],[4,50]]}})");
        block["CrossTradeActivity"].set("ActivityId", id);
        return block;
    }

    // Logs in anew, so a test can call it again with other ministers. The opening date makes 1 May
    // the server's eighth day.
    void begin(const char* ministers = "[]") {
        login({{"TradeSea", sea()}, {"ServerOpeningDate", "2026-04-24"}, {"TbMinister", Value::parse(ministers)},
            {"TradeCity", {{"TradeOpenTime", "2026-04-01 00:00:00"}, {"TradeCityRed", Value::table()}}},
            {"TbRole", {{"RoleGuid", role}, {"RoleLv", 13}}}, {"TbResources", {{"Golds", 100}, {"Silvers", 100}}}});
    }

    // Merges records into the store by the route function itself, without a request or an answer.
    static void hold(const char* json) { crossSeaTrade::route(Value::parse(json)); }
    // Changes made through the returned Value reach the store.
    static Value own() { return crossSeaTrade::role(); }

    static std::string column(const Value& records, Key field) {
        std::string listed;
        for (const Value& record : records.items()) listed += (listed.empty() ? "" : " ") + record[field].text();
        return listed;
    }
};
