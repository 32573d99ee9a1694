// Signing up for the cross siege, and the squads in which the siege's copies of the player's ministers stand.
#pragma once
#include "enum/CROSS_SIEGE_MAIN_SCENE_STATUS.h"
#include "modules/expeditions/crossSiege/Subject.h"
#include "modules/timed/KeptForEvent.h"

class CrossSiegeDeployMod : public crossSiege::Subject {
public:
    enum FightType { attacking = 1, defending };

    // Entries {MinisterId, FightPower, MaxHP, IsDefaultDeploy, RoundId, FightType, FightSeat, Vit, VitBaseTime}
    Value getSiegeMinisterList() const { return stores().ministers; }
    Value getSiegeMinisterInfo(const Value& ministerId) const;
    Value getSiegeMinisterArrangeList() const;     // the list itself, the strongest first
    Value getSiegeNoDeployMinisterInfo() const;    // those whom the server has placed
    Value getRoundMinisterDeployInfo() const;      // by squad; during the deployment only those the player has placed
    bool getRoundDeployInfo() const;               // he has placed any
    Value getNeedUpdateMinisterIdList(const Value& rounds, bool asRecords = false, const Value& list = {}) const;
    struct Squads {
        Value states, rounds;
    };
    Squads getDeployWarSquadStatus() const;
    std::int64_t getPlayerDeployPower() const { return sceneNumber("DeployPower"); }
    std::int64_t getCrossSiegeDeployNum() const { return sceneNumber("DeployNum"); }
    std::int64_t getCrossSiegeDeployTotalNum() const { return sceneNumber("TotalNum"); }
    std::int64_t getCrossSiegeMinisterLimitNum() const;

    // Where the player stands
    bool checkPlayerApply() const { return stores().ministers.size() > 0; }
    bool checkPlayerInFinalist() const;
    bool checkPlayerQualifiedToJoinFight() const;
    bool checkPlayerDeployed() const;        // by himself: a line-up of the server does not count
    bool getMainSceneSiegeStatus() const;    // he has missed the sign-up
    bool checkInReviewTime() const { return false; }
    std::optional<CROSS_SIEGE_MAIN_SCENE_STATUS::Type> getMainSceneStatus() const;
    bool checkShowCrossSiegeJoinBox() const;
    void setJointTipsBoxFlag(bool wasShown) { login->showedJoinBox = wasShown; }

    // Ministers who have grown stronger than their copies
    bool checkCanSyncMinister() const;
    Value roundsToSync() const;
    struct Changes {
        Value list;    // {changeType, changePower, changeHp, ministerInfo}
        int added = 0;
    };
    static Changes getSyncMinisterChangeList(const Value& oldList, const Value& newList);

    // The replies of the first two get `ChangeMinisterList` and `ReplaceNum`.
    void applyCrossSiegeFormat(Reply done);
    void updateDeployMinisterData(const Value& ministerIds, Reply done);
    void deployCrossSiegeSquad(int roundId, const Value& attackIds, const Value& defendIds, Reply done);
    bool getIfCall() const { return *hasDeployed; }
    void setIfCall() { *hasDeployed = false; }

    // How others have deployed
    void getCrossSiegeServiceDeployData(int showNum, int roundId, Reply done);
    Value getTotalData() const { return *lastView; }
    Value getTotalDataTable(int roundId) const { return tableOr(login->views[roundId]); }
    void setDeployServerRoundDataTable() { login->views = Value::table(); }
    void getCrossSiegeOtherKingDeployInfo(
        const Value& viewName, const Value& viewServerId, const Value& viewRid, Reply done);

private:
    struct Login {
        Value views = Value::table();    // by round
        bool showedJoinBox = false;
    };
    void init() override { login.clear(); }
    bool hasStrongerTeam() const;
    bool hasGrownSinceRound(int first) const;

    KeptForEvent<Login> login{*this};
    KeptForEvent<Value> lastView{*this};
    KeptForEvent<bool> hasDeployed{*this};
};

inline CrossSiegeDeployMod& crossSiegeDeployMod() { return module<CrossSiegeDeployMod>(); }
