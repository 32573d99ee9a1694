// What can be said of a cast by somebody who has not seen it, as a server: whether it can have gone as it is told.
#pragma once
#include "modules/games/fishGames/Thing.h"

#include <vector>

namespace fishGames {
// Whether this bomb, and those that it sets off, can take all of that with them.
bool couldBurst(const std::vector<Thing>& lying, const std::string& bombUuid, const std::vector<std::string>& taken);

// Whether so much of the power for its way up can have brought it to this place.
bool couldHangAt(Point place, const Thing& thing, std::int64_t paid);
}
