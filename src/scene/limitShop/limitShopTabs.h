// The shop's limited gifts, a tab for each period. Only those that have gifts are shown.
#pragma once
#include "scene/page/Page.h"

namespace limitShopDialog {
std::vector<page::Tab> tabs();
}
