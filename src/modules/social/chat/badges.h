// The small chat buttons of other screens light up when their channels have something new.
#pragma once
#include "value/value.h"

namespace chat {
void raiseUnreadBadges(const Value& channel, bool isOwn);    // for a message since the channel was last opened
void raiseLiveBadges(const Value& channel);                  // for what another player has just written
bool isInMonopolyAlliance();                                 // the player's alliance is the one he plays there for
}
