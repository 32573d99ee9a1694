// The steps of the emperor's travels. Each reply is completed with what the screens, the tasks and the gift offers read.
#pragma once
#include "engine/display/geometry.h"
#include "modules/Module.h"

#include <optional>

class TravelActionMod : public Module {
public:
    enum Request { takeOffer = 11403 };

    void askTravelData(Reply done, Reply failed = {});    // which gets the reason in place of a toast

    void goTravel(Reply done);
    void checkeSelectEvent(Reply done);                      // answers with the event
    void toPointTravel(const Value& pointId, Reply done);    // for a token
    void onekeyTravel(int steps, Reply done);
    void quickTravel(int steps, const Value& pointId, Reply done);

    // The awards are shown from where the player has tapped, if that is given.
    void getProgressAward(int awardId, Reply done, std::optional<Point> tapped = {});
    void useTravelPowerItem(int count, Reply done);
    void getPlayerGetAwardList(Reply done);
};

inline TravelActionMod& travelActionMod() { return module<TravelActionMod>(); }
