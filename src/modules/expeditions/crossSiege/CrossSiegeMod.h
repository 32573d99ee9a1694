// The cross siege, in which the cities of several servers besiege each other for three days. This class has the stores,
// the period and what hub and chat ask; entry, ranks, deployment, building, brigands, vitality and fights are subjects
// beside it.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/expeditions/crossSiege/Stores.h"
#include "modules/timed/EventModule.h"

#include <optional>

namespace crossSiege {
class Subject;
inline constexpr int activityType = 2001;
}

class CrossSiegeMod : public EventModule {
public:
    Value eventId() const override { return getActivityId(); }

    void syncCrossSiegeData(const Value& block);
    void updateData(const Value& reply = {});    // takes whatever a reply has, then tells the screens
    void updateSceneData(Key key, const Value& value);
    void updateCrossSiegeActivity(const Value& fields);
    Value getCrossSiegeActivityData() const { return login.block; }
    void setSeasonSecondRedStatus(const Value& isRed) { login.block.set("SeasonSecondRed", isRed); }

    Value getActivityId() const { return login.activity["ActivityId"]; }
    Value getCrossSiegeActorNum() const { return login.activity["ActorNum"]; }
    Value getActivityStartTime() const { return login.activity["StartTime"]; }
    Value getActivityEndTime() const { return login.activity["AwardEndTime"]; }
    Value getApplyEndTime() const { return login.activity["ApplyEndTime"]; }
    Value getThirdBattleEndTime() const { return login.activity["ThirdBattleEndTime"]; }

    Value getCrossSiegeStatus() const { return login.period; }    // a CROSS_SIEGE_STATUS, or none
    Value getCurStatusEndTime() const;
    int getFightDayRound() const;             // whose squad fights, or fought last
    int getCurrentCrossSiegeStage() const;    // a review counts with the next day; 0 outside the three

    // What the hub asks
    bool checkActivityOpen() const;
    bool checkActivityInProgress() const;
    bool checkActivityInApply() const;
    bool checkActivityInAward() const;
    bool checkShowActivityRedDot() const;
    Value getSelfDamageRank() const { return login.scene["DamageRank"].integer(); }

    Value getChatTimeData() const;    // {ActivityId, StartTime, AwardEndTime, ServerIdList}

private:
    friend class crossSiege::Subject;

    void init() override { initLogin(); }
    void logout() override { visit.reset(); }
    void forgetEvent() override;
    void initLogin();
    void changePeriod(const Value& period);
    void takeSceneData(const Value& scene);
    void takeMinisters(const Value& ministers);
    void takeCities(const Value& cities);

    crossSiege::Stores login;
    KeptForRole<crossSiege::Kept> kept;
    std::optional<crossSiege::Visit> visit;
};

inline CrossSiegeMod& crossSiegeMod() { return module<CrossSiegeMod>(); }
