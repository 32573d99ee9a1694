// The talents of ministers in a group, which their strengthen level unlocks.
#pragma once
#include "modules/Module.h"

class MinisterTalentMod : public Module {
public:
    // {TalentType, UnlockLv}, the lowest level first. Types of 0 and below stand for the group itself.
    Value getMinisterTalentList(const Value& ministerId) const;
    bool checkMinisterTalentAlreadyActivated(const Value& ministerId, const Value& talentType) const;
};

inline MinisterTalentMod& ministerTalentMod() { return module<MinisterTalentMod>(); }
