// The four rankings of the cross siege, and the awards of three of them.
#pragma once
#include "modules/expeditions/crossSiege/Subject.h"
#include "modules/timed/KeptForEvent.h"

class CrossSiegeRankMod : public crossSiege::Subject {
public:
    enum class Ranking { server = 1, role, power, donate };    // as the requests name them

    std::int64_t getPlayerApplyRank() const { return sceneNumber("PowerRank"); }
    std::int64_t getPlayerPowerScore() const { return sceneNumber("PowerScore"); }
    std::int64_t getSelfServerRank() const { return sceneNumber("ServerRank"); }
    std::int64_t getSelfServerScore() const { return sceneNumber("ServerScore"); }
    std::int64_t getSelfDamageScore() const { return sceneNumber("DamageScore"); }
    std::int64_t getPlayerDonateRank() const { return sceneNumber("DonateRank"); }
    std::int64_t getPlayerDonateScore() const { return sceneNumber("DonateScore"); }
    Value getSelfElephantCount() const { return ofVisit("ElephantCount").integer(); }

    Value getPowerRankList() const { return sceneList("PowerRankList"); }
    Value getDeployRankList() const { return sceneList("DeployRankList"); }
    Value getServerScoreRankList() const { return sceneList("ServerScoreRankList"); }
    Value getDamageRankList() const { return sceneList("DamageRankList"); }
    Value getDonateRankList() const { return sceneList("DonateRankList"); }
    Value getServerRankWithServerId(const Value& serverId) const;    // none if it is not listed
    Value getTopPlayerInfo() const { return ofVisit("TopRoleRank")[1]; }
    Value getCrossSiegeRankInfo() const { return *donations; }    // the last reply to `getCrossSiegeList`

    Value getServerAwardList() const { return awardTable("ServerAwardList"); }
    Value getNotJoinServerAwardList() const { return awardTable("NotJoinServerAwardList"); }
    Value getServerRangeList() const { return awardTable("ServerRangeList"); }
    Value getRoleAwardList() const { return awardTable("AwardList"); }
    Value getRoleRangeList() const { return awardTable("RangeList"); }
    Value getCrossSiegeAwardStatus() const { return sceneList("AwardStatus"); }
    bool checkGetActivityAward() const;    // nothing is left to claim, donations apart

    // For the rank-award popup
    Value crossSiegeServiceRoleAwardInfo(int kind) const;    // 1 the players, else the servers
    Value crossSiegeRankActivityDate() const;                // the donations

    void getCrossSiegeRank(Ranking ranking, Reply done);
    void getCrossSiegeList(Ranking ranking, Reply done);    // its reply always counts as that of the donations
    void getCrossSiegeListAward(Ranking ranking, Reply done);

private:
    static Value ofVisit(Key name) { return visit() ? visit()->record[name] : Value(); }
    static Value awardTable(Key name) { return tableOr(stores().activity[name]); }
    Value awardRecord(Ranking ranking, Value record) const;

    KeptForEvent<Value> donations{*this};
};

inline CrossSiegeRankMod& crossSiegeRankMod() { return module<CrossSiegeRankMod>(); }
