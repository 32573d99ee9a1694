// The tabs of the hall that stand in files of their own.
#pragma once
#include "scene/page/Page.h"
#include "scene/page/boxes.h"

namespace annalsUi {
inline std::string word(const char* key, const Value& values = {}) { return page::words("ANNALS", key, values); }
inline page::Done showingAwards(const page::Done& done, const char* field = "AwardList") {
    return done.after([field](const Value& reply) { page::awardBox({.awards = reply[field]}); });
}

page::Tab honoursTab();
page::Tab antiquesTab();
page::Tab ascensionsTab();
}
