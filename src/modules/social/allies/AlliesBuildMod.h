// Building for the country, which gives it experience and the member contribution, and the country's levels.
#pragma once
#include "modules/social/allies/AlliesRequests.h"

#include <optional>

class AlliesBuildMod : public AlliesRequests {
public:
    enum BuildType { soldiers = 1, grains, silver, item };    // what pays for it

    // The row of a level, or the last. Without a level it is that of the player's country.
    Value getAuthCfg(const Value& level = {}) const;
    std::int64_t getAuthUpLevelExp(const Value& level = {}) const;

    void askAlliesBuildSceneData(Reply done);
    // Only with the item can several be made at once. When it would yield little, the player is asked first.
    void askAlliesBuild(int type, bool allowLowYield, std::int64_t times, Reply done, bool isLowYieldConfirmed = false);

    Value getBuildTypeDate(
        int type = 0) const;               // {item type, resource name}; of any other than these types all three
    Value getBuildCost(int type) const;    // of the next build: {item type, item id, count}
    struct Today {
        std::optional<int> type;
        std::int64_t count = 0;
    };
    Today getRoleBuildData() const;
    bool getRoleTodayBuildLimit() const;    // the player has built as often as a day allows

    // Without a type these take today's.
    struct Gain {
        Value experience, donation;
    };
    Gain getRoleBuildGetInfo(std::optional<int> type = {}, std::int64_t times = 1) const;
    struct Means {
        bool isEnough, isHeavy;    // heavy: it takes three tenths of the resource or more
    };
    Means checkBuildItemEnough(std::optional<int> type = {}, std::optional<std::int64_t> cost = {}) const;

private:
    void announceGain(int type, std::int64_t times, bool isLowYield) const;
    void takeBuild(int type, const Value& reply);
};

inline AlliesBuildMod& alliesBuildMod() { return module<AlliesBuildMod>(); }
