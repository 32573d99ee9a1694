// The couple's own feast, from the proposal of one partner to the settlement by each, and the feasts of other couples.
#pragma once
#include "enum/loveCfg.h"
#include "modules/Module.h"
#include "modules/NewerChanges.h"
#include "modules/social/love/PageCounter.h"
#include "value/lists.h"

class LoveFeastMod : public Module {
public:
    void askMyFeastInfo(Callback<> done);
    void askHoldFeast(const Value& params, Reply done);    // {FeastCfgId} proposes a level, {FeastId} agrees to one
    void askCancelFeast(const Value& feastId, Reply done);
    void askShareFeast(const Value& channelList, Reply done);
    void askSettlementFeast(const Value& feastId, Reply done);

    Value getFeastRecord() const { return login.feastRecord; }
    Value getMyFeastCreateTime() const { return login.feastRecord["StartTime"]; }
    Value getCurFeastCfgId() const;
    Value getShareDict() const;    // true by the channels to which the player has shared it
    Value getReserveFeastRecord() const { return login.reserved; }    // proposals that wait for the partner
    bool getIsCanHoldFeast() const;
    bool getIsMyFeast() const;    // the couple has a feast to see to, or may still hold one
    static bool awaitsSettlement(const Value& feast);

    // What the player can do about a level, and with which feast.
    struct Offer {
        loveCfg::HOLD_FEAT_STATUS::Type state;
        Value feastId;
    };
    Offer getFeastStatus(const Value& level) const;

    void setFeastRecord(const Value& record) { login.feastRecord = tableOr(record); }
    void forgetFeasts();
    void updateFeastStatus();                       // its time is up
    void updateFeastRecord(const Value& pushed);    // {FeastRecord}
    NewerChanges& changes() { return login.changes; }

    // The feasts that may be entered, by {onlyServiceId, IsAssociated}. Only a first page that was asked for by its
    // number is kept; without a number it is the next page.
    void askFeastList(std::optional<int> page, const Value& filters, Reply done);
    Value getSueFeastListData() const { return login.sueFeastList; }

    static std::string getFeastChatMsg(const Value& extras);    // the herald's line about a feast's heat

private:
    struct Login {
        Value feastRecord = Value::table(), reserved = Value::table(), sueFeastList = Value::table();
        love::PageCounter pages;
        NewerChanges changes;
    };

    void init() override { login = {}; }
    void takeFeast(const Value& feast);
    void takeReserved(const Value& reply) { login.reserved = joined({reply["ReserveFeastRecordList"]}); }

    Login login;
};

inline LoveFeastMod& loveFeastMod() { return module<LoveFeastMod>(); }
