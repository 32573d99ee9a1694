// What the hunt's page and its automatic fight ask and do alike.
#pragma once
#include "net/Server.h"
#include "scene/page/Page.h"

namespace hunting {
inline std::string text(Key key, const Value& values = {}) { return page::words("HUNT", key, values); }
bool isNight();
bool isRunning();
void attack(const Value& ministerId, const Reply& done);    // the beast of the noon or of the night
void showAwards(const Value& reply);

page::Action rankingButton();
}
