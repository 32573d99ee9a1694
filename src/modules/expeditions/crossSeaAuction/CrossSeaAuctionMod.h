// The auction house of the trade sea, in which its trade money is spent. This class has the purse, the auction day, the
// way in and the records; the three kinds of auction and the boxes of their results are subjects beside it.
#pragma once
#include "modules/timed/KeptForEvent.h"

class CrossSeaAuctionMod : public EventModule {
public:
    Value eventId() const override;
    Value getAuctionActivityId() const { return eventId(); }
    Value getConstantValue(std::string_view name) const;

    // Each store is none until it is first filled.
    Value getAuctionLocalData() const { return stores->local; }
    void setAuctionLocalData(const Value& fields, bool reset = false) { fill(stores->local, fields, reset); }
    // {TradeMoney, PrivilegeExp, AuctionIncreaseDict, AuctionSealDict, AuctionReduceDict, UnlockRidList}
    Value getAuctionRoleData() const { return stores->role; }
    void setAuctionRoleData(const Value& fields, bool reset = false);
    void setAuctionData(const Value& fields, bool reset = false) { fill(stores->day, fields, reset); }
    static void fill(Value& store, const Value& fields, bool reset = false);
    Value lotsOf(const Value& orderId) const;
    Value getNormalAuctionLastAuctionEndDate(const Value& orderId);    // none while no item of the order is known

    enum class MAIN_AUCTION_STAGE { NOT_ACTIVITY, WORK_DAY, WAIT_OPEN, IS_HOLD, IS_CLOSE };
    struct Day {
        MAIN_AUCTION_STAGE status;
        std::int64_t useSec;    // to the next change
        std::pair<std::string, std::string> timeRange;
    };
    Day checkMainAuctionStatus() const;
    bool checkAuctionOpenStatus(bool tellsWhyNot = false) const;

    std::int64_t getTradeMoneyByAuctionType() const;    // what is not bound by sealed bids
    bool isHasVipPrivilege(const Value& experience, bool useOwn = false) const;
    bool checkIsUnlockFundDetails(const Value& orderId, const Value& roleGuid) const;

    // Red flags, and what the player has tapped on this device
    bool getEnterRedStatus() const;
    void setEnterRedStatus(bool hasEntered) { setAuctionLocalData({{"_EnterRedStatus", hasEntered}}); }
    Value getAuctionNativeData(Key key) const;
    void setAuctionNativeData(Key key, const Value& value) const;
    bool getAuctionBuildingRedStatus(const Value& type, const Value& orderId) const;
    void setAuctionBuildingClickStatus(const Value& type, const Value& orderId, const Value& value) const;
    Value getAuctionItemIconClickStatus(
        const Value& type, const Value& orderId, Key key, const Value& activityId = {}) const;
    void setAuctionItemIconClickStatus(
        const Value& type, const Value& orderId, Key key, const Value& value, const Value& activityId = {}) const;

    void enterAuctionMainDialog(Callback<> opened = {});
    void requestAuctionMainViewData(Reply done);
    void requestSingeAuctionAward(const Value& orderId, const Value& lotId, Reply done);
    void requestMoneyListData(Reply done);
    void requestUnlockMoneyListDetails(const Value& orderId, const Value& roleGuid, Reply done);
    struct RecordPage {
        Value orderId, logType;
        int page = 1, pageSize = 100;
    };
    void requestAuctionRecordData(const RecordPage& asked, Reply done, Reply failed = {});
    void requestSingeAuctionRecordDetails(const Value& orderId, const Value& lotId, Reply done);

private:
    struct Stores {
        Value local, role, day;
        Value lastEnds = Value::table();    // by order
    };
    void init() override { stores.clear(); }
    void forgetEvent() override {}
    LocalMarks iconMarks(const Value& type, const Value& orderId, const Value& activityId) const;

    KeptForEvent<Stores> stores{*this};
};

inline CrossSeaAuctionMod& crossSeaAuctionMod() { return module<CrossSeaAuctionMod>(); }
