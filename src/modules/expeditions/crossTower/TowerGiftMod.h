// Gifts that an affair of the tower puts on offer for some minutes: {GiftId, AffairId, CreateTime, BuyCount}.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"

class TowerGiftMod : public DailySubject {
public:
    TowerGiftMod();

    static constexpr int productKind = 25;    // of those that are sold for money

    // The first gift that has either id; with neither, all of them.
    Value getCrossTowerLimitGift(const Value& giftId = {}, const Value& affairId = {}) const;
    static std::int64_t secondsLeft(const Value& gift);
    static bool isOnOffer(const Value& gift) { return secondsLeft(gift) > 0 && gift["BuyCount"].integer() < 1; }
    // Of the running gift that ends first, bought or not. With none running, of the first in the list.
    std::int64_t getCrossTowerLimitGiftRemainTime() const;

    void replaceGifts(const Value& gifts);
    void addNewCrossTowerLimitGiftData(const Value& gift) { kept->gifts.push(gift); }
    void removeCrossTowerLimitGift(const Value& affairId, const Value& buyCount);    // it stays, as one that was bought
    bool checkCrossTowerLimitGiftData();    // whether any is on offer; if not, all are forgotten
    void autoCleanCrossTowerLimitGiftData();

    void goldToBuyLimitGiftPort(const Value& affairId, const Value& giftId, Reply done = {});

private:
    struct Offers {
        Value gifts = Value::table();
    };
    void init() override { kept.clear(); }

    KeptForEvent<Offers> kept{*this};
};

inline TowerGiftMod& towerGiftMod() { return module<TowerGiftMod>(); }
