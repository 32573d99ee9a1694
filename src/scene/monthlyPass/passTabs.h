// The tabs that the two monthly passes have alike.
#pragma once
#include "modules/store/monthlyPass/WeeklyTaskPass.h"
#include "scene/page/Page.h"

namespace monthlyPass {
inline std::string text(Key key, const Value& values = {}) { return page::words("MONTHLY_PASS", key, values); }

// The pass is a module, and so outlives its page.
page::Tab levelTab(WeeklyTaskPass& pass, const std::function<page::Action(int buyLv)>& offerOf,
    const std::string& highestAlsoBrings = {});
page::Tab taskTab(WeeklyTaskPass& pass, const char* badge);

std::string trackName(const WeeklyTaskPass& pass, int buyLv);
}
