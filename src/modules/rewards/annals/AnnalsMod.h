// The hall of saints and kings.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class AnnalsMod : public Module {
public:
    bool getKingAchievementRedStatus() const { return unbuilt(); }
    Value getSaintClothStage() const { return unbuilt(); }
    Value getSaintClothType() const { return unbuilt(); }
    Value getCrossSaintBtnStatus() const { return unbuilt(); }
    void setCrossSaintBtnStatus(const Value& /*flag*/) { unbuilt(); }
    void updateCrossSaintAscendActivity(const Value& /*block*/, const Value& /*activityId*/ = {}) { unbuilt(); }
    void saintAntiqueCrossPopup(const Value& /*activityId*/, const Value& /*activityType*/, Reply done) {
        done(unbuilt());
    }
    void triggerAnnalsGuide() { unbuilt(); }
};

inline AnnalsMod& annalsMod() { return module<AnnalsMod>(); }
