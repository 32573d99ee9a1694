// The red marks of the academy: costumes that can be upgraded, and new backgrounds. Which backgrounds the player has
// seen the server keeps.
#pragma once
#include "modules/Module.h"

#include <map>

class MinisterMarksMod : public Module {
public:
    bool getAcademyBuildRedStatus() const;

    bool getRedStatus(const Value& ministerId) const;    // of his costumes
    void setRedStatus(const Value& ministerId, bool flag);
    void updateRedStatus(const Value& ministerId);    // a costume has changed

    bool getBackgroundRedStatusByBgId(const Value& backgroundId) const;            // whether it was seen
    void setBackgroundRedStatusByBgId(const Value& backgroundId);                  // now it is
    bool getBackgroundRedStatusById(const Value& backgroundId) const;              // bought, and not seen yet
    bool getBackgroundRedStatusByIdList(const Value& backgroundIds = {}) const;    // any; without a list, of the common

private:
    void init() override { ofCostumes.clear(); }

    mutable std::map<std::int64_t, bool> ofCostumes;    // what the pavilion answered
};

inline MinisterMarksMod& ministerMarksMod() { return module<MinisterMarksMod>(); }
