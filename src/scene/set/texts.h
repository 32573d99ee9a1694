// The texts of the settings.
#pragma once
#include "scene/page/words.h"

namespace settings {
inline std::string text(Key key, const Value& values = {}) { return page::words("SETTINGS", key, values); }
}
