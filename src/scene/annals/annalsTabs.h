// The tabs of the hall that stand in files of their own.
#pragma once
#include "scene/page/Page.h"

namespace annalsUi {
inline std::string text(const char* key, const Value& values = {}) { return page::words("ANNALS", key, values); }
page::Tab honoursTab();
page::Tab antiquesTab();
page::Tab ascensionsTab();
}
