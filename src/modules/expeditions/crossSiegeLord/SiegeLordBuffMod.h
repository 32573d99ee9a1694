// The buffs of the player and of the country, each {buff id, end, count}. One that has ended still counts in every
// total, until the server takes it away.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

class SiegeLordBuffMod : public siegeLord::Subject {
public:
    void getSiegeLordBuff(Reply done = {});    // fetches them
    void getSiegeLordSelectBuff(const Value& buffId, Reply done = {});

    // Shares: 0.1 for 10 %
    Value getSiegeLordPersonalBuffNum() const;    // of the buff types 1 to 3
    double healthBonus() const;

    // {buff type, buff id} of those of the country that still run; {buff type, buff id, count} of those for the next fight
    enum class Listed { timed = 1, nextFight };
    Value getSiegeLordLimitAllianceBuff(Listed which) const;
    // In percent: {addNum, areaLimitBuff, areaBuffNum, roleBuff}, and `areaSortLimitBuffT`, the first to end in front
    Value getSiegeLordSomeBuff(Key detail) const;

private:
    static Value own() { return role()["SiegelordRoleBuff"]; }
    static Value ofCountry() { return role()["SiegelordCountryBuff"]; }
};

inline SiegeLordBuffMod& siegeLordBuffMod() { return module<SiegeLordBuffMod>(); }
