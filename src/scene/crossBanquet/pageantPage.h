// One pageant: its seats, its stages and whom to invite.
#pragma once
#include "scene/page/Page.h"

namespace pageantPage {
inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_BANQUET", key, values); }
std::string nameOf(const Value& type);

// Opens it above the list that `done` belongs to, once the server lets the player in.
void enter(const Value& activityId, const page::Done& done);
}
