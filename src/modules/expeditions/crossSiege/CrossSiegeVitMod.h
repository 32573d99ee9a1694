// The vitality that ministers spend on attacks in the cross siege. It comes back with time, and can be bought.
#pragma once
#include "modules/expeditions/crossSiege/Subject.h"

class CrossSiegeVitMod : public crossSiege::Subject {
public:
    std::int64_t getMinisterPowerNumLimit() const;
    std::int64_t getMinisterRemainCD() const;    // seconds for one point
    Value getCrossSiegeMinisterVitCfgList() const;
    Value getMinisterVitCfgWithIndex(const Value& id) const;

    // Of a siege entry, or of the one with this minister id. `VitBaseTime` is when he had none.
    std::int64_t getSiegeMinisterPowerNum(const Value& entryOrId) const;
    std::int64_t getSiegeMinisterNextVitSec(const Value& entryOrId) const;
    Value takeVitality(const Value& attacker) const;    // a reply's `AtkMinister`; gives his entry

    // Those who fight today, as the sync tells of them; the red dot goes by these.
    Value getTodayVitList() const { return stores().today->vitality; }
    bool canAnyoneFight() const;
    void updateTodayVitList(const Value& list) const;
    void updateTodayVitInfoWithMinisterId(const Value& ministerId, const Value& entry) const;

    void addMinisterBuyVitRecord(const Value& record) const;
    std::int64_t getCrossSiegeMinisterVitBuyNum(const Value& ministerId, const Value& itemId) const;
    void buyMinisterVit(const Value& ministerId, const Value& itemId, const Value& costItem, Reply done);

private:
    std::int64_t fullAt(const Value& entry) const;
};

inline CrossSiegeVitMod& crossSiegeVitMod() { return module<CrossSiegeVitMod>(); }
