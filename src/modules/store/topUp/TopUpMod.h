// Activities that reward recharging, step by step.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class TopUpMod : public Module {
public:
    // The block "ShowWelfare" of the login and the syncs
    enum WelfareField { tiers = 3, period, takeStates = 6 };
    void noteWelfare(const Value& block);

    void askTopUpList(Reply done);
    Value getTopUpList() const { return kept->activities; }
    void askSingleTopUpData(const Value& activityId, Callback<> done);
    Value getSingleTopUpData(const Value& activityId) const;
    void setSingleTopUpdata(const Value& activityId);    // forgets what was reached and claimed

    // The awards of this kind of activity can be earned several times.
    static constexpr int countedKind = 36;
    void askAwards(const Value& activityId, int index, Callback<bool> done, const Value& kind = {});    // more waits
    static bool canClaim(const Value& activity, int index, const Value& kind);
    static bool canClaimAny(const Value& activity, const Value& kind);
    bool hasAward() const;    // as the list tells, or a block that came after it

    Value getNewSkinList(const Value& itemType) const;    // the ids of those newly on offer

private:
    struct Kept {
        Value activities = Value::table();
        bool isAnnounced = false;    // a block can only tell of an award, never that none is left
    };

    void init() override;

    KeptForRole<Kept> kept;
};

inline TopUpMod& topUpMod() { return module<TopUpMod>(); }
