// The trade: a chain of cities that each player conquers for himself, and the trade sea, a cross-server event of
// voyages. This class has the stores, the sea's phases and the red flags; cities, teams, voyages, ranks and the shop
// are classes beside it.
//
// There are three purses: `TradeGold`, which the cities yield; the `TradeMoney` of a hand; and that of
// `CrossTradeRole`, which is spent in the auction house.
#pragma once
#include "enum/SEA_TRADE.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/KeptForDay.h"

#include <deque>

class CrossSeaTradeMod : public EventModule {
public:
    Value eventId() const override { return sea()["ActivityId"]; }
    Value itemsId() const override;
    Value lastEventId() const { return login.lastSea; }    // it stays when the sea has gone

    // Each field of `fields` replaces the stored one whole.
    Value getActivityData() const { return login.activity; }
    void setActivityData(const Value& fields, bool reset = false);
    Value getRoleData() const { return login.role->record; }
    void setRoleData(const Value& fields, bool reset = false);
    Value getCfgData() const { return login.configuration; }
    void setCfgData(const Value& fields, bool reset = false);
    void updateCrossTradeRole(Key record, const Value& fields);    // into one record of the role store
    void updateSpecValueTo(const Value& reply);                    // each field that it knows to its store
    static void removeSea(const Value& record);                    // what ends with a sea
    void syncSeaTradeData(const Value& block);
    std::int64_t getTradeCoinCount() const { return login.role->record["TradeGold"].integer(); }

    // What the screens note until the next login, or for today on this device
    Value getLocalData() const { return login.local; }
    void setLocalData(Key key, const Value& value) { login.local.set(key, value); }
    Value getAutoPopupBoxFlag(Key key) const { return login.local["_AutoPopupFlagList"][key]; }
    void setAutoPopupBoxFlag(Key key, const Value& value) { login.local.make("_AutoPopupFlagList").set(key, value); }
    Value getCrossSeaTradeLocalSaveData(Key key) const;    // true unless it was set today
    void setCrossSeaTradeLocalSaveData(Key key, const Value& value) const;
    void setCrossSeaTradeMarqueeInfo(const Value& entry) { login.marquee.push_back(entry); }
    Value getCrossSeaTradeMarqueeInfo();    // takes the oldest

    // Whether the cities are offered
    bool getCrossSeaTradeVisible() const;
    struct Needs {
        std::int64_t level, ministers, serverDays;
    };
    static Needs needs();
    bool getCrossSeaTradeLockStatus() const;    // true: unlocked

    // The sea
    Value sea() const { return login.activity["CrossTradeActivity"]; }
    bool getCrossSeaTradeDealLockFlag() const { return sea().size() > 0; }    // true: there is one
    bool getCrossSeaTradeUnLockCityFlag() const;                              // the city that opens it is conquered
    enum class Access { lacksCity = 1, noSea, atSea };
    Access getCrossSeaTradeDealAndAuctionStatus() const;
    struct EntranceStatus {
        SEA_TRADE::CROSS_SEA_TRADE_DEAL_STATUS::Type status;
        std::int64_t left = 0;    // until trading opens or closes
    };
    EntranceStatus getCrossSeaTradeDealEntranceStatus() const;
    bool getCrossSeaTradeActivityAndEnjoy() const;    // trading is open
    enum class Stage { none, trading, awards, over };
    Stage getCrossTradeDealActivityStage() const;
    bool getCrossSeaTradeRankBtnShowFlag() const;
    bool getCrossSeaTradeShowDealPosterPopupFlag() const;
    void setCrossSeaTradeTradeSeaHanding(const Value& flag) { login.role->record.set("TradeSeaHanding", flag); }

    // Red flags. A record sets each of its flags; a name only changes a flag that is lit.
    void setRedPointStvaluesetatus(const Value& flagsOrName, const Value& value = {});
    bool getRedPointStatus(std::string_view kind, const Value& goodsId = {}) const;
    void setCrossSeaTradeHaveTradeSeaHandRed();
    bool getCrossSeaTradeDealMainRedFlag() const;
    bool getWorldMapSeaTradeRed() const;

private:
    struct Role {
        Value record = Value::table();
        std::string begun;    // the day on which it was last looked at

        void beginDay();    // what was bought counts for a day, a week or a month
    };
    struct Login {
        Value activity = Value::table(), configuration = Value::table(), local = Value::table();
        KeptForDay<Role> role;
        std::deque<Value> marquee;
        Value lastSea;
    };
    void init() override;
    void forgetEvent() override;

    Login login;
};

inline CrossSeaTradeMod& crossSeaTradeMod() { return module<CrossSeaTradeMod>(); }
