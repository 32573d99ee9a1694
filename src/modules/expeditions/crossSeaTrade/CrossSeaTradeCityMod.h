// The trade cities. They are unlocked in turn and conquered stronghold by stronghold; then they yield trade coin, the
// more the higher they are built and the better their ministers are.
#pragma once
#include "modules/expeditions/crossSeaTrade/TradeCitySubject.h"

class CrossSeaTradeCityMod : public TradeCitySubject {
public:
    // Records {CityId, Lv, AllStar, CityStatus, StarTaskStatus, StrongholdStar, MinisterIdList}
    Value getCityDeatilInfo(const Value& cityId) const;                 // none for a city that is not held
    Value getCityRateInfo(const Value& cityId) const;                   // {CityId, CitySpeedSum}
    enum CityStatus { contested = 1, conquered, perfected, locked };    // one that may be unlocked is `contested`
    CityStatus getCityStatus(const Value& cityId) const;
    bool judgeCityCanLock(const Value& cityId) const;    // whether it may be unlocked
    struct NextCity {
        bool canUnlock;
        std::int64_t id;
    };
    NextCity judgeCurCityCanLock() const;
    bool judgeCityOccupied(const Value& cityId) const;
    bool judgeCityOrStrongHoldExist(const Value& cityId, const Value& strongholdId = {}) const;
    Value getStrongHoldInfo(const Value& cityId, const Value& strongholdId = {}) const;    // one row, or the city's
    Value judgeMinisterAppoint(const Value& ministerId) const;    // the id of his city, or none
    bool judgeHangUpStatus() const;                               // some city yields
    void checkUnlockCityGivingGift() const;

    using Pair = std::pair<std::int64_t, std::int64_t>;
    Pair getCityStarInfo(const Value& cityId) const;    // stars won, and to be won
    Pair getCityProcess() const;                        // the last city held, and its furthest stronghold won
    Pair getMaxCiytLv() const;                          // the highest level, and its experience
    enum class Total { stars = 1, levels };
    std::int64_t getAllStarAndLv(Total kind) const;
    bool isStarStepClaimed(const Value& cityId, int index) const;    // steps count from 0
    bool hasStarReward(const Value& cityId) const;

    // What replies bring. `SpeedSum` follows the changed rates, but not that of a new city.
    void addNewCityInfo(const Value& reply) const;
    void setSingleCityDetailInfo(const Value& city, const Value& rate = {}) const;
    // Gives what the rates have changed: {Type, ThisCityData, ChangeCityList, OldTotalTate, NewTotalTate}.
    Value setCityDetailInfo(const Value& cities, const Value& rates, const Value& appointedCityId) const;
    // The item store passes these awards by. If the reply tells the new total, that stands.
    static void addTradeCoins(const Value& awards, const Value& reply);
    static void tellMap(const Value& cityId, const char* what);

    void enterTradeCityMainDialog(Reply done);
    void unlockTradeCity(const Value& cityId, Reply done, Callback<> failed = {});
    void appointMinister(const Value& dispatch, const Value& cityId, Reply done);
    void getHangUpReward(Reply done);
    void tradeCityBuild(const Value& cityId, int buildType, std::int64_t times, Reply done);
    void getTradeCityStarReward(const Value& cityId, int index, Reply done);

private:
    void takeBuiltRate(const Value& cityId, const Value& reply) const;
};

inline CrossSeaTradeCityMod& crossSeaTradeCityMod() { return module<CrossSeaTradeCityMod>(); }
