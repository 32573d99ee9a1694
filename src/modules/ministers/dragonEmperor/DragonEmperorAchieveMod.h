// The achievements of the dragon-emperor line: the player's own, those of each dragon emperor, and those of all.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class DragonEmperorAchieveMod : public Module {
public:
    // The player's own, with the progress of now. Some types only the server counts: they may be absent.
    Value getDragonEmperorPersonAchieveData() const;
    Value getDragonEmperorPersonAchieveData(const Value& taskType) const;
    void updateDragonEmperorPersonAchieveData(const Value& record);

    void specialTaskAwardTaskForMinisterId(const Value& ministerId, const Value& taskId);    // its award is taken

    // Requests. A refusal is a toast, after which nobody is called back.
    void enterDragonEmperorTaskDialog(const Value& ministerId, const Value& taskClass, Reply done = {});
    struct Claim {
        Value ministerId, taskClass, taskType, taskId;
        Value badgeExp = {};    // what the award adds to the badges
    };
    // The reply's `AwardList` ends with the badge experience, to be shown.
    void getDragonEmperorTaskAward(const Claim& claim, Reply done = {});

private:
    void takePersonal(const Claim& claim, const Value& reply);
};

inline DragonEmperorAchieveMod& dragonEmperorAchieveMod() { return module<DragonEmperorAchieveMod>(); }
