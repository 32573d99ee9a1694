// The daily copy, in which players of a country seat their ministers in teams: its levels, and the player's day in it.
// The teams themselves are with `alliesTeamMod`.
#pragma once
#include "modules/NewerChanges.h"
#include "modules/social/allies/AlliesRequests.h"

#include <optional>

class AlliesCopyMod : public AlliesRequests {
public:
    void askAlliesTaskSceneData(Reply done);    // begins the day anew
    Value getAlliesDailyData() const { return day.record; }
    void updateAlliesDailyData(const Value& changes);
    void cleanAlliesDailyCopyData();    // with the teams and what was worked out of the tasks

    // Levels. Where none is given, the chosen one is meant.
    bool checkEnterDailyCopyStatus() const;    // it is open today
    Value getChooseCopyLevel() const { return day.chooseCopyLv; }
    void setChooseCopyLevel(const Value& level = {}) { day.chooseCopyLv = level; }
    Value getCopyCfgWithLv(const Value& level) const;    // its rows, or those of the first level
    Value getChooseTaskData() const;
    Value getChosenAffair() const { return getChooseTaskData()[1]["AffairId"]; }
    struct Unlock {
        std::int64_t countryLevel;
        bool isReached;
    };
    Unlock getCopyUnlockList(const Value& level) const;
    std::string getDailyCopyName(const Value& level = {}) const;
    std::string getDailyCopyPlot(const Value& level = {}, std::optional<int> weekday = {}) const;

    // The player's team at each level {CopyDailyTeamId, CopyLv}, and its award
    Value getCopyLvTeamInfo(const Value& level) const;    // empty without one
    void updateTeamOpenList(const Value& team);
    void deleteTeamOpenList(const Value& teamId);
    enum AwardStatus { unfinished, claimable, claimed };
    void initAwardStatus(const Value& teams);
    Value getAwardStatus(const Value& level) const { return day.record["GetAwardStatus"][level]; }
    void setAwardStatus(const Value& level, AwardStatus status);
    enum class LevelStatus { closedToday, open, awardWaits, awardClaimed };
    LevelStatus getCopyFinishStatus(const Value& level) const;

    // Applications {TeamName, CopyDailyTeamId, MinisterId, CopyLv}: one for a level at most, and one for a minister
    void updateMinisterApplying(const Value& application);
    void deleteMinisterApplyData(const Value& ministerId);
    Value getMinisterApplying(const Value& ministerId) const;
    Value getAlliesDeployMinisterStatus(const Value& ministerId) const { return getMinisterApplying(ministerId); }

    // Ministers sit in one team a day.
    enum UseStatus { idle = 1, sent = 3 };
    Value getAlliesDeployMinisterInfo() const;    // the roster itself, marked with `useStatus`, the idle ones first
    Value getLocalMinisterInfo(const Value& ministerId) const;    // what tasks ask of a minister
    void addSendMinister(const Value& ministerId);
    void deleteSendMinister(const Value& ministerId);

    // A minister of the player was let into a team, or is out of it: {CopyDailyTeamId, CopyLv, MinisterId}
    void updataJoinTeamDataByPush(const Value& data);
    void updataQuitTeamDataByPush(const Value& data);

    // What the player has entered for a team to be founded
    Value getCreateTeamData() const { return day.teamData; }
    void saveCreateTeamData(const Value& record) { day.teamData = record; }
    void addCreateTeamData(const Value& fields);

private:
    struct Day {
        Value record, chooseCopyLv, teamData;
    };

    void init() override { day = {}; }
    Value writable();
    Value ownTeams() { return writable().make("CopeDailyDict").make("TeamInfoDict").make("TeamOpenList"); }
    Value applications() { return writable().make("CopeDailyDict").make("ApplyInfoList"); }

    Day day;
    NewerChanges pushed;
};

inline AlliesCopyMod& alliesCopyMod() { return module<AlliesCopyMod>(); }
