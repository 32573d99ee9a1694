// The emperor road: awards that the progress of the campaign opens. The lists have the numbers of their rows.
#pragma once
#include "modules/Module.h"

class EmperorRoadMod : public Module {
public:
    Value getEmperorRoadCanGetAwardList() const;
    Value getEmperorRoadGetAwardList() const;
    int canGetEmperorRoadAwardsNum();    // notes what the progress has opened since the last call

    void getEmperorRoadAwards(const Value& awardId, Reply done = {});
    void getEmperorRoadAllAwards(Reply done = {});

private:
    void claim(int action, const Value& fields, const Reply& done);
};

inline EmperorRoadMod& emperorRoadMod() { return module<EmperorRoadMod>(); }
