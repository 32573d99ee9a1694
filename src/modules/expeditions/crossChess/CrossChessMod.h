// The climb by teams: its records, the stage of the day, the player's power and whether he has a team. Its requests
// are those of the Chess...Mod classes beside it.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

#include <optional>

class CrossChessMod : public EventModule {
public:
    using Stage = buttonStage::Type;
    using enum buttonStage::Type;
    // What exists only from the scene's data until the player leaves the climb.
    struct Visit {
        Value role, affair, ranks, reds;
        std::optional<std::string> preScene;    // set once he is in
    };

    Value eventId() const override { return login.sync["ActivityId"]; }
    Value getTbCrossChessActivity() const { return tableOr(login.sync); }
    void syncCrossChessData(const Value& block);
    Value getActivityInfo() const { return kept->activityInfo; }    // times, ranges and awards
    Value getChessRoleInfoData() const { return login.visit.role; }
    Value getRoleScore() const { return login.visit.role["TotalScore"]; }
    void updateChessRoleInfo(const Value& changes);    // nothing outside the climb
    void updateLastQuitTime(const Value& time) { updateChessRoleInfo({{"LastQuitTime", time}}); }
    Visit& visit() { return login.visit; }
    void clean() { login.visit = {}; }

    // The blocks that any reply may bring. A ten search also brings the rank, its kills and what items are left.
    void applyChessReply(const Value& reply, bool isTenSearch = false);
    void noteRoleRank(const Value& rank);

    // The team
    Value getTeamInfo() const { return login.team; }
    void updateTeamInfo(const Value& team);      // none: the player has left it
    void resetTeam(const Value& record = {});    // by its `TeamId`, else by that of the last sync
    void cleanTeamInfo();                        // with its chat
    Value getMemberList(const Value& seat = {}) const;
    int getMemberNum() const { return kept->memberCount.value_or(kept->members.size()); }
    void setMemberNum(int count) { kept->memberCount = count; }

    // What the hub asks
    bool checkChessActivityExist() const { return getActivityStage() != over; }
    bool checkActivityInProgress() const { return getActivityStage() < awards; }
    bool checkActivityInAward() const { return getActivityStage() == awards; }
    bool getCrossChessLimit() const;    // whether the player may take part
    Stage getActivityStage() const;
    PlayTimes playTimes() const;

    // Red dots
    bool getEntranceRedStatus() const;
    bool checkCanHelpTeam() const { return login.visit.role["IsBattle"] == 1; }
    bool checkCanGetAward() const { return login.visit.role["ShowTips"] == 1; }
    void setSeasonSecondRedStatus(const Value& isRed) { getTbCrossChessActivity().set("SeasonSecondRed", isRed); }
    void updateChessRedDotData(const Value& flags) { tableOr(login.visit.reds).merge(flags); }
    Value getChessRedDotData(Key flag) const { return login.visit.reds[flag]; }

    std::int64_t getChessSearchPower();    // after it has taken what time has given back
    bool getIsShowTenEven() const { return kept->offersTenSearch; }
    void setIsShowTenEven(bool isOffered) { kept->offersTenSearch = isOffered; }

    // The kills that open the next floor: {killNum, needNum}, none on the top floor. The one that completes them sets
    // the reply's `UpstairFlag`.
    Value getUpstairFloorData() const;
    void addKillNpcData(const Value& npcType, const Value& reply = {});

    // "[S12]Li", or with the zone between the two texts of `wrap`.
    static std::string getStrPlayerName(const Value& name, const Value& serverId, const Value& wrap = {});
    static std::string getStrSeverName(const Value& serverId) { return getStrPlayerName({}, serverId); }

private:
    struct Login {
        Value sync, team;
        Visit visit;
    };
    struct Kept {
        Value activityInfo, members;
        std::optional<int> memberCount;
        std::string teamOfMembers;
        bool offersTenSearch = false;
    };

    void init() override;
    void forgetEvent() override;
    void forgetMembersUnlessOf(const Value& team);
    Value nextFloor() const;

    Login login;
    KeptForRole<Kept> kept;
};

inline CrossChessMod& crossChessMod() { return module<CrossChessMod>(); }
