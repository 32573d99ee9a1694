// A module for one subject of the season. The records are those of `seasonMod`, which all subjects share. Around a change
// of season the player goes from one to the other, and a late answer of the first leaves the second's alone.
#pragma once
#include "modules/timed/EventModule.h"

class SeasonSubject : public EventModule {
public:
    enum AwardStatus { underWay, claimable, claimed };

    Value eventId() const final;    // of the season that was entered
    Value itemsId() const final { return {}; }
    const char* idField() const final { return "SeasonId"; }

protected:
    static Value activity();
    static Value role();

    // With the running season as `SeasonId`, unless the fields name another.
    void send(int action, Value fields, Agreed agreed);
    // The same, but once the entered season is over the player is told so instead.
    void sendUnlessOver(int action, Value fields, Agreed agreed);

    static void track(const char* step);    // one of AD_EXT_BURIED

private:
    void forgetEvent() final {}    // `seasonMod` does
};
