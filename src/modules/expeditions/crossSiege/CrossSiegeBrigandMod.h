// The brigands' city that comes onto the battle map of the cross siege, and the awards for the server's progress
// against it. It is fought like any other city, through `crossSiegeFightMod`.
#pragma once
#include "modules/expeditions/crossSiege/Subject.h"

class CrossSiegeBrigandMod : public crossSiege::Subject {
public:
    // {BrigandCityInfo, BrigandServerStage, Brigand, LifeHP, CrossSiegeBuyRecords, InMap}
    Value getBrigandDataInfo() const { return stores().brigand; }
    void updateBrigandDataInfo(const Value& key = {}, const Value& value = {}) const;    // no key: all is forgotten
    Value city() const { return stores().brigand["BrigandCityInfo"]; }
    bool checkAoeAtkIsBrigandOrPlayer() const { return city().size() > 0; }    // whether there are brigands
    Value getTcCrossSiegeBrigandCfg(const Value& brigandId = {}) const;
    void getBrigandCityData(Reply done);

    // Their march
    std::optional<std::int64_t> getBrigandCdTime(const Value& createTime = {}) const;    // when it ends
    struct Position {
        double x, y, secondsAhead;
    };
    Position getBrigandCurrentPos(std::int64_t now) const;

    // Stage awards
    Value getBreakBrigandAward(const Value& progress = {}) const;
    Value getBreakBrigandAwardStatus() const { return tableOr(stores().brigand["BrigandStageAwardStatus"]); }
    void checkCurrentBrigandAwardIsCanTaked(const Value& progress) const;    // lights the flag for the stage before
    void getBreakBrigandAwardRequest(const Value& stageId, Reply done);
};

inline CrossSiegeBrigandMod& crossSiegeBrigandMod() { return module<CrossSiegeBrigandMod>(); }
