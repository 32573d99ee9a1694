// The cross-server naadam festival: the player's record there, its phases and vitality. What the player does in it is
// told by the subjects beside this file.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

class NaadamMod : public EventModule {
public:
    static constexpr int activityType = 2007, vitalityItem = 75, vitalityType = 1;
    Value eventId() const override { return login.activity["ActivityId"]; }

    using Stage = std::optional<int>;

    // The player's records. An update merges field by field.
    Value getCrossNaadamActivity() const { return login.activity; }
    PlayTimes playTimes() const { return {login.activity, login.activity["OpenTime"]}; }
    Value getRoleRecord() const { return login.roleRecord; }
    Value getMainRankAward() const { return kept->mainRankAward; }
    Value getPersonRankData() const { return kept->personRankData; }
    Value getAllianceRankData() const { return kept->allianceRankData; }
    Value getStatusRecord() const { return login.status; }
    void updateCrossNaadamActivity(const Value& changes);
    void syncCrossNaadamData(const Value& record);
    void updateRoleRecord(const Value& changes);
    void updateActivityCfg(const Value& cfg);
    void updateMainRankAward(const Value& changes);
    void updatePersonRankData(const Value& changes);
    void updateAllianceRankData(const Value& changes);
    void savetStatusRecord(const Value& status) { login.status = status; }

    // Hands every block of a reply to the record it belongs to.
    void updateNaadamData(const Value& reply);
    // Single values of a reply, which change nothing if it lacks them.
    void takeRoleField(Key name, const Value& value);
    void takePersonRank(const Value& reply);
    void addToRoleField(Key name, const Value& gain);

    // Phases. The festival as a whole is played, then awarded; while it is played, it opens and closes daily.
    Stage getActivityCurrentStage() const;
    Stage getDailyCurrentStage() const;
    Stage getMainEntranceCurrentStage() const;
    StageWindow getActivityPlayPeriod() const;
    StageWindow getActivityAwardPeriod() const;
    StageWindow getDailyPlayPeriod() const;
    std::string getMainEntranceCurrentRemain() const;
    bool checkSpecialEarlyTime() const;
    bool checkSpecialCalTime() const;
    bool checkActivityOrDailyEndStage() const;
    Stage checkActivityExist() const { return getActivityCurrentStage(); }
    std::optional<bool> checkActivityInProgress() const;
    std::optional<bool> checkActivityInAward() const;
    bool isInOpenPlay() const;    // being played, and within the day's hours
    static bool isQualified();

    // Vitality
    enum VitRow { regeneration = 1, forGold, forItem };
    std::int64_t getVit();
    std::string getVitRecoverRemainTime() const;
    Value getVitCfg(int index) const;
    std::int64_t getRoleFullVit() const;
    void crossNaadamBuyPower(int vitId, Reply done);    // `forGold` or `forItem`

    // Configuration rows
    enum class NpcKind { warrior = 1, welfare, boss };
    Value getNpcCfg(int id, NpcKind kind = NpcKind::warrior, bool allWarriors = false) const;
    Value getWarriorNpcCfg(int npcId) const;
    Value getWelfareNpcCfg(int welfareId) const;
    Value getNaadamNpcCfg(int id) const;
    Value getSearchPool(Value position = {}) const;
    Value getSearchPoolInfo(int poolId) const;

private:
    // What begins anew with every login.
    struct Login {
        Value activity = Value::table(), roleRecord, status;
    };
    // What stays until a reply replaces it.
    struct Kept {
        Value mainRankAward, personRankData, allianceRankData;
    };

    void init() override;
    void forgetEvent() override;
    std::vector<StageWindow> activityWindows() const;
    std::vector<StageWindow> dailyWindows() const;
    std::vector<StageWindow> entranceWindows() const;

    Login login;
    KeptForRole<Kept> kept;
};

// The countdown to its end; empty without one.
std::string remainOf(const std::optional<StageWindow>& window);
// One list of all the awards of several lists.
Value formatAwardList(const Value& lists);
// The first list and those of the second whose item type and id are not in it yet.
Value mergeTwoList(const Value& first, const Value& second);

inline NaadamMod& naadamMod() { return module<NaadamMod>(); }
