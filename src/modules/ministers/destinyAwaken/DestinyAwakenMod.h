// Destiny levels and awakening of ministers: what they cost and add, and the requests that raise them.
#pragma once
#include "modules/Module.h"
#include "modules/ministers/destinyAwaken/DestinyGains.h"

#include <optional>

class DestinyAwakenMod : public Module, public DestinyGains {
public:
    // Destiny. Experience is counted within a level.
    struct NextLevel {
        std::int64_t needExp;    // still missing
        Value row;
    };
    std::optional<NextLevel> getNextDestinyLvNeedExp(std::int64_t level, std::int64_t exp) const;
    struct Preview {
        std::int64_t addLv = 0, endLv, endExp;
        std::optional<NextLevel> next = {};
        bool maxFlag = false;    // has risen to the highest level
    };
    Preview addDestinyExpResult(std::int64_t level, std::int64_t exp, std::int64_t added) const;
    Value destinyTenUpgrade(const Value& ministerId) const;    // the price of ten levels, none if it cannot be paid
    enum Of { thisLevel = 1, nextLevel };
    Buff destinyLvAddValue(const Value& ministerId, Of level) const;    // what it adds to the first attribute

    // Awakening
    std::pair<bool, std::int64_t> needDestinyUpgradeNum(const Value& ministerId) const;    // or the levels missing
    bool getMinisterCanWake(const Value& ministerId) const;
    bool getDestinyBoardRed() const;

    // What both add to an attribute, its own parts of them included, and these parts alone
    struct Share {
        Value ministerId, curAttribute;
        int attributeType = 1;
        double extraAddNum = 0;    // what others add to the base
    };
    std::pair<double, double> ministerDestinyWakeAdd(const Share& share) const;

    // A refusal is a toast. The reply goes on marked, as its attributes have its buffs already.
    void ministerDestinyUpgrade(int count, const Value& ministerId, Reply done = {});
    void ministerDestinyWakeUpgrade(const Value& ministerId, Reply done = {});
    void updateMinisterDestiny(const Value& ministerId, const Value& changes);
    void updateMinisterDestinyLv(const Value& ministerId, const Value& level) { set(ministerId, "DestinyLv", level); }
    void updateMinisterDestinyExp(const Value& ministerId, const Value& exp) { set(ministerId, "DestinyExp", exp); }
    void updateMinisterDestinyAwakenLv(const Value& ministerId, const Value& level) {
        set(ministerId, "DestinyWakeLv", level);
    }

    // The order of the screen's list, which stays on the device
    Value getMinisterListSortType() const;
    void saveMinsiterListSortType(const Value& type);

private:
    void init() override { unlockTables(); }
    static void set(const Value& ministerId, Key field, const Value& value);
};

inline DestinyAwakenMod& destinyAwakenMod() { return module<DestinyAwakenMod>(); }
