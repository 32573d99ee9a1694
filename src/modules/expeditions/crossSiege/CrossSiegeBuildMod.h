// Building up the own server's city between the battles of the cross siege, and the chests of each battle day.
#pragma once
#include "modules/expeditions/crossSiege/Subject.h"
#include "modules/timed/KeptForEvent.h"

class CrossSiegeBuildMod : public crossSiege::Subject {
public:
    Value getCrossSiegeBuild() const;    // rows {Id, CostItem, DailyLimit}
    Value getCrossSiegeCityBuildData() const { return stores().today->buildCounts; }    // today's, by `Id`
    void updateLimitNum(const Value& id) const;    // only after a reply without `BuildData`, or it counts twice
    std::int64_t buildsLeft(const Value& row) const;
    bool ifCanSilverBuild() const;
    bool judgeIfBuildRoseUp() const;    // the badge

    struct BuildPhase {
        std::string end, key;    // both empty once building is over for good
        int colour = 0;
        bool isClosed = true;
    };
    std::optional<BuildPhase> getBuildCityStatusEndTime(const Value& period) const;    // none before the deployment

    Value getCrossSiegeCityInfo() const { return kept().ownCity; }    // {Exp, CityLv, GuardNum}
    Value getCrossSiegeHpRatioCfg(const Value& cityLv = {}) const;    // without a level all rows, ascending
    Value getBuildCheckStatus(const Value& value = {});               // with a value it stores that

    void buildCrossSiegeCity(const Value& buildType, Reply done);
    void getCrossSiegeCityDateInfo(Reply done);

    // Chests
    Value getBreakChestData(bool wantBreakChest) const;
    void updateBreakChestData(const Value& key = {}, const Value& value = {}) const;    // no key: all is forgotten
    Value getCurrentDayChestStatus() const;
    Value getBreakChestCfg(const Value& chestId = {}) const;
    std::int64_t getCrossSiegeGuardHP() const { return stores().chests["LifeHP"].integer(1'000'000); }
    void getBreakChestAward(const Value& chestId, Reply done);

    Value getChestRed() const { return stores().reds["ChestRed"]; }
    Value getStageAwardRed() const { return stores().reds["StageAwardRed"]; }
    void updateRedDotData(Key key, const Value& value) const { stores().reds.set(key, value); }

private:
    void pay(const Value& cost) const;
    static void takeOwnCity(const Value& reply);

    KeptForEvent<Value> buildCheck{*this};
};

inline CrossSiegeBuildMod& crossSiegeBuildMod() { return module<CrossSiegeBuildMod>(); }
