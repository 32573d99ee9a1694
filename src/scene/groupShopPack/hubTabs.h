// The tabs that the gift hub's own two events have in it.
#pragma once
#include "scene/page/Page.h"

namespace groupShopDialog {
page::Tab groupPurchaseTab();
page::Tab lotteryTab();
page::Tab luckyShopTab();
}
