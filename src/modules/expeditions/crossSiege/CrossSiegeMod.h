// The sieges of server cities.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossSiegeMod : public Module {
public:
    Value getCrossSiegeStatus() const { return 0; }    // unbuilt(): a CROSS_SIEGE_STATUS
    void enterCrossSiegeScene(bool /*dropPushLabel*/, Callback<> /*failed*/, Callback<> /*entered*/) { unbuilt(); }
    bool checkShowActivityRedDot() const { return unbuilt(); }
    Value getSelfElephantCount() const { return 0; }    // unbuilt()
    void syncCrossSiegeData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkActivityOpen() const { return unbuilt(); }
    bool checkActivityInProgress() const { return unbuilt(); }
    bool checkActivityInApply() const { return unbuilt(); }
    bool checkActivityInAward() const { return unbuilt(); }
    Value getSelfDamageRank() const { return unbuilt(); }

    // Rankings and their awards
    enum class Ranking { server = 1, role = 2, donate = 4 };                          // as the requests name them
    Value crossSiegeServiceRoleAwardInfo(int /*kind*/) const { return unbuilt(); }    // 1 role, 2 server
    Value crossSiegeRankActivityDate() const { return unbuilt(); }                    // of the donations
    void getCrossSiegeRank(Ranking /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossSiegeList(Ranking /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossSiegeListAward(Ranking /*ranking*/, Reply done) { done(unbuilt()); }
    Value getChatTimeData() const { return unbuilt(); }    // {ActivityId, StartTime, AwardEndTime, ServerIdList}
};

inline CrossSiegeMod& crossSiegeMod() { return module<CrossSiegeMod>(); }
