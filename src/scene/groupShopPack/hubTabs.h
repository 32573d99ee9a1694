// The tabs that the gift hub's own two events have in it.
#pragma once
#include "scene/page/Page.h"

namespace groupShopDialog {
inline std::string text(Key key, const Value& values = {}) { return page::words("GROUP_PURCHASE", key, values); }

page::Tab groupPurchaseTab();
page::Tab lotteryTab();
page::Tab luckyShopTab();
void warnOfLastDay(const Callback<>& leave);    // of what the lottery or the jigsaw takes with it today
}
