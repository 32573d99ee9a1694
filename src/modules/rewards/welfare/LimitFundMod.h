// Two funds that are sold for a time, one with a minister as its prize and one with a consort.
#pragma once
#include "modules/Module.h"

class LimitFundMod : public Module {
public:
    enum Kind { consortFund = 400, emperorFund = 401 };
    static constexpr int strengthening = 3;    // a type of award

    // Merges records by kind. A sync may leave out a fund that runs; the hub's entry names all that do.
    enum class Missing { stays, isOver };
    void updateNewLimitFundData(const Value& funds, Missing missing = Missing::stays);
    void updateLimitFundData(Key field, const Value& value, Kind kind) { getLimitFundData(kind).set(field, value); }

    Value getLimitFundData(Kind kind) const { return records.make(kind); }    // empty while it is not offered
    Value getAllLimitFundData();                                              // {LimitFundData}, with `IconRed` anew
    Value getLimitFundStatus(Kind kind) const { return records[kind]["FundStatus"]; }
    std::int64_t getFundStatus(Kind kind) const { return getLimitFundStatus(kind).integer(); }
    Value getFundEndTime(Kind kind) const { return records[kind]["InvalidTime"]; }
    bool getLimitFundAwardStatus(Kind kind) const;    // it has nothing more for the player

    Value getLimitFundCfg(Kind kind) const;    // without a match all rows
    int getChooseListTabIndex(Kind kind, const Value& prizeId) const;

    // Badges. A fund that is seen before it was bought has one until it is entered.
    bool getEmperorFundRed() { return isRed(emperorFund); }
    bool getConcubineFundRed() { return isRed(consortFund); }
    bool isRed(Kind kind);
    bool getServerFundRed(Kind kind) const { return bool(records[kind]["LimitFundRedData"]["IconRed"]); }
    void getServerFundRed(Kind kind, bool flag);    // sets it
    bool unlockFundRed(Kind kind);
    bool firstUnlockRed(Kind kind) { return isOffered(kind) && unlockFundRed(kind); }

    void enterLimitFund(Kind kind, const Value& fundId, Reply done);
    void chooseBossId(Kind kind, const Value& fundId, const Value& prizeId, Reply done);
    void getLoginActiveAward(Kind kind, const Value& fundId, Reply done);
    void getActiveTaskAward(Kind kind, const Value& fundId, const Value& awardId, Reply done);
    // `done` also runs for a refusal with `Stat` 100.
    void getActiveBossAward(Kind kind, const Value& fundId, int awardType, const Value& prizeId, Reply done);

private:
    void init() override;
    bool isOffered(Kind kind) const { return records[kind].size() > 0; }
    Value redsOf(Kind kind) const;
    void takeStrengthening(Kind kind, const Value& prizeId, const Value& reply);

    Value records;    // by kind
};

inline LimitFundMod& limitFundMod() { return module<LimitFundMod>(); }
