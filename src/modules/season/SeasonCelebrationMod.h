// The celebration at the end of a season.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class SeasonCelebrationMod : public Module {
public:
    Value getSeasonCelebrateId() const { return unbuilt(); }
    Value getSeasonCelebrateKingGuid() const { return unbuilt(); }    // who holds it
    void saveSeasonCelebrateChatPushData(const Value& /*message*/) { unbuilt(); }
    void saveSeasonCelebrateHolderChatPushData(const Value& /*message*/) { unbuilt(); }
};

inline SeasonCelebrationMod& seasonCelebrationMod() { return module<SeasonCelebrationMod>(); }
