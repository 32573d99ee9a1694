// The dans that a player climbs in a season, and what each pays. Several dans make a big one, their `VastDan`.
#pragma once
#include "modules/activities/season/SeasonSubject.h"
#include "modules/timed/Achievements.h"

#include <optional>

class SeasonDanMod : public SeasonSubject {
public:
    // The ladder
    Value getTcCrossSeasonDanCfg(const Value& dan = {}) const;    // without one: the first
    std::int64_t getTcCrossSeasonDanExpCfg(int dan) const;        // all the experience that it takes
    std::int64_t getSeasonNextDanScore() const;                   // what the player lacks for the next
    Value getSeasonNeedShowAccountDanCfg() const;                 // the first row of each big dan

    // Earlier seasons
    Value getOtherDanList(const Value& records) const;    // {SeasonId, Dan}: the latest first
    Value getLastSeasonHistory() const;
    std::int64_t getLastSeasonDan() const { return getLastSeasonHistory()["Dan"].integer(); }    // 0: none
    Value getSeasonFrameSwitch() const;    // whether the nameplate shows it

    // An award for each dan that is reached
    void getSeasonDanAwardCfg(Reply done = {});
    void getSeasonDanUpgradeAward(const Value& dan, Reply done = {});
    StepState getSeasonDanAwardStatus(const Value& dan) const;
    Value getSortSeasonDanAwardTaskList() const;    // with `AwardStatus`, and as `Index` the server's order
    Value getSeasonNextDanAwardCfg(const Value& dan) const;
    void setSeasonDanUpgradeRed() const;

    // What the player is shown on entering
    bool getSeasonRankPromotionPopupsFlag() const;
    Value getSeasonRankResetPopupsFlag() const;

    // The award for the dan that is held at the end
    bool getSeasonDanSettleAccountFlag() const;
    std::optional<std::int64_t> getDanUpgradeSettleTime() const;    // seconds until then
    void getSeasonDanAccountAward(Reply done = {});

private:
    static std::int64_t ownDan() { return role()["Dan"].integer(1); }
};

inline SeasonDanMod& seasonDanMod() { return module<SeasonDanMod>(); }
