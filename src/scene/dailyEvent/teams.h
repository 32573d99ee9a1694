// The tab on which the player orders his teams in a daily event.
#pragma once
#include "scene/dailyEvent/Look.h"
#include "scene/page/Page.h"

class EventTeams;

namespace dailyEvent {
page::Tab teamsTab(const Look& look, EventTeams& teams);

Value strongest(const EventTeams& teams);    // the ids of those who may fight
bool isOutdated(const EventTeams& teams);    // the server's record of them
}
