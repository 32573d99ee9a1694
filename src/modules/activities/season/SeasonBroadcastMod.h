// What the season announces: its bulletin with an award for reading it, the schedule of its events, and each new ring.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

class SeasonBroadcastMod : public SeasonSubject {
public:
    void getSeasonBroadcastData(Reply done) { send(19720, {}, std::move(done)); }
    void getSeasonBroadcastAward(Reply done = {});
    void getActivitySchedulingData(Reply done);    // {SeasonActivityReport}; the server is asked once a login

    // The herald's words in the chat for {SeasonId, TotalRings, CurRing}. Without that record they are of the ring that
    // begins today, and empty on other days.
    std::string getSeasonSystemStageMsg(const Value& ring = {}) const;
};

inline SeasonBroadcastMod& seasonBroadcastMod() { return module<SeasonBroadcastMod>(); }
