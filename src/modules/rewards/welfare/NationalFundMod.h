// Four funds, bought one after another, which pay step by step as the national power rises.
#pragma once
#include "modules/Module.h"

#include <array>

class NationalFundMod : public Module {
public:
    static constexpr int kinds = 4, bought = 2;
    enum Step { ahead, claimable, claimed };
    enum ResetOffer { noOffer, afterSome, afterAll };    // how many funds are finished

    // By kind. The data are {PowerFundCfg: an `Indicator` for each step}, a status {HasPurchase, AchieveStatus: a `Step`
    // each}. The role changes the steps in place.
    Value getNationalFundData() const { return login.data; }
    Value getNationalFundStatus() const { return login.statuses; }
    int getFundOpenNum() const { return kinds; }
    Value getFundOpenStatus(int kind) const { return login.closeStates[kind]; }    // 1: closed

    bool isBought(int kind) const { return login.statuses[kind]["HasPurchase"] == bought; }
    bool getAwardStatus(int kind) const;           // all its steps are claimed
    bool getHasPurchase(int kind) const;           // it is the one to buy now
    bool getAwardStatusUnderLv(int kind) const;    // it is open to the player
    bool isOnSale(int kind) const;                 // both, and the server was asked whether it is closed
    bool setGetNationalFunRed(int kind) const;     // its badge

    // For the delivery of a purchase. A step is set only in a fund that was bought before.
    void setGetNationalFunRed(const Value& kind, int step, const Value& state);
    void setFundBuyStatus(const Value& hasPurchase, const Value& kind);

    void enterNationalFund(int kind, Callback<> done);
    void getAward(int step, int kind, Reply done);    // to show the awards is up to the caller

    // When the server allows it, the funds can be bought again.
    void takeResetRecord(const Value& record);
    ResetOffer getFundDataStatus() const;
    void setFundDateRedState();    // the offer was seen
    void resetFundData(const Value& isReset, Callback<> done);

private:
    struct Login {
        Value data = Value::table(), statuses = Value::table(), closeStates = Value::table();
        Value reset;
        std::array<bool, kinds + 1> wasEntered = {};
    };

    void init() override;
    bool areFinishedBelow(int kind) const;
    void beginAnew(const Value& stepsByKind);

    Login login;
};

inline NationalFundMod& nationalFundMod() { return module<NationalFundMod>(); }
