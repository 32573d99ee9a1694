// The hub's page: the cross-server events that there are, and the way into each.
#pragma once
#include "scene/placeMap/Invitation.h"

void showCrossSetDialog(const Value& xPos);    // the number of the event that is to be in sight; none: the first
std::string crossEventName(const Value& activityType);

// To an event of the hub, a CROSS_ACTIVITY_BTN, which has its name, what there is to do, and the way in.
Invitation hubInvitation(int event, bool (*isDue)(), void (*setShown)(bool), Value (*until)());
