// The player's two rankings of a season, and their awards.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

#include <optional>

enum class SeasonRanking { season = 1, group = 2 };    // all players; his group in the stage

class SeasonRankMod : public SeasonSubject {
public:
    struct Request {
        SeasonRanking rankType = SeasonRanking::season;
        int start = 0, end = 99;
        bool evenIfOver = false;
    };
    // Answers with the ranking as it is kept under "SeasonRank" or "SeasonGroupRank": {RankList, Rank, Score, ...}.
    void getSeasonRankList(const Request& request, Reply done = {});
    void getSecondStageRankList(const Value& seasonId, const Value& stageId, int end, Reply done);    // {RankList}
    void getSeasonRankAward(const Value& seasonId, const Value& stageId, SeasonRanking rankType, Reply done = {});

    std::optional<bool> canClaimAward(SeasonRanking ranking) const;      // none until the ranking was fetched
    bool checkSeasonRankListIsDone(const Value& season = {}) const;      // the places are final
    std::optional<std::int64_t> getPartitionListBuildingFlag() const;    // seconds until the groups are formed
    Value getCrossSeasonGroupSettlementLimit() const;

    void setSeasonRankAwardRed() const;
    bool getSeasonRankBtnRed() const;

    // The title that all places of {from, to} or {place} earn, or none.
    Value getSeasonTitleCfgWithActivityInfo(
        const Value& activityClass, const Value& activityType, const Value& range) const;
};

inline SeasonRankMod& seasonRankMod() { return module<SeasonRankMod>(); }
