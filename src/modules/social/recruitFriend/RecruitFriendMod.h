// Inviting friends.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class RecruitFriendMod : public Module {
public:
    void updataRecruitFriendActivity(const Value& /*block*/) { unbuilt(); }
};

inline RecruitFriendMod& recruitFriendMod() { return module<RecruitFriendMod>(); }
