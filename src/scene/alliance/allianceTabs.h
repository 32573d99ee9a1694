// The tabs of the alliance's page.
#pragma once
#include "scene/page/Page.h"

namespace allianceTabs {
page::Tab finding();    // for a player without an alliance; all others are for members
page::Tab hall();
page::Tab members();
page::Tab applications();
page::Tab building();
page::Tab shop();
page::Tab boss();

inline std::string text(Key key, const Value& values = {}) { return page::words("ALLIANCE", key, values); }
}
