// The tabs of the tournament's page.
#pragma once
#include "scene/page/tabs.h"

namespace tournament {
inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_FIGHT", key, values); }

page::Row rankRow(const Value& row);
page::Tab battleTab();
page::Tab lineUpTab();
page::Tab hourTab();
page::Tab voteTab();
}
