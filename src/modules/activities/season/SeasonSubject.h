// A module for one subject of the season. The records are those of `seasonMod`, which all subjects share.
#pragma once
#include "modules/Module.h"

class SeasonSubject : public Module {
public:
    enum AwardStatus { underWay, claimable, claimed };

protected:
    static Value activity();
    static Value role();

    // With the running season as `SeasonId`, unless the fields name another.
    void send(int action, Value fields, Agreed agreed);
    // The same, but once the entered season is over the player is told so instead.
    void sendUnlessOver(int action, Value fields, Agreed agreed);

    static void track(const char* step);    // one of AD_EXT_BURIED
};
