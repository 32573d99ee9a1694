// What fishing earns over the whole event: achievements, the pass and the two rankings.
#pragma once

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/games/fishGames/Subject.h"
#include "modules/timed/AchievementReds.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/passCard.h"

class FishAwardMod : public AchievementReds<fishGames::Subject> {
public:
    // Achievements, by their class. Requests name the two by `AchieveType`.
    static constexpr int ownClass = CLASS_TASK_TYPE_CFG::CRSSS_FISH_GAGES_CLASSID,
                         alliedClass = CLASS_TASK_TYPE_CFG::CRSSS_FISH_GAGES_ALLIES_CLASSID;
    enum AchieveType { own = 1, allied };
    static Value getAchievementTaskCfg(int classId);
    static Value getAchievementTaskTypeCfg(const Value& taskType, int classId);
    Achievements ofClass(int classId) const;
    StepState getAchievementBtnStatus(const Value& row) const;

    void setOneKeyAchievementTaskRed();

    void requestAchieveScene(Reply done = {});
    void receiveAchieveRewared(AchieveType type, const Value& taskType, const Value& step, Reply done = {});
    void getOneKeyAchieveRewared(AchieveType type, Reply done = {});

    // The pass. Its awards are saved, and left to the screen to show.
    static constexpr PassUnlocks passUnlocks{25, 26};
    static Value passRows();
    Value getActiveFuncData(const Value& rows = {}) const;
    static Value getPassCardAward();         // all that the special track gives
    bool getFishGamesSpecialType() const;    // whether that was bought
    void requestActiveAward(const Value& stageId, Reply done = {});
    void onekeyRequestActiveAward(Reply done = {});

    // Rankings
    enum Ranking { personal = 1, total };
    static const char* claimFlagOf(Ranking kind) { return kind == personal ? "IsGetPersonAward" : "IsGetTotalAward"; }
    Value getRankAwardData(Ranking kind) const;
    void requestJoinList(Reply done = {}) { sendAndApply(21319, {}, std::move(done)); }
    void requestRankListData(const Value& options, Reply done = {});    // {RankType, StartIndex, GetNum}
    void getRankListAward(int kind, Reply done = {});

private:
    void init() override { reds.clear(); }
    void claimPass(int action, Value fields, Reply done);
};

inline FishAwardMod& fishAwardMod() { return module<FishAwardMod>(); }
