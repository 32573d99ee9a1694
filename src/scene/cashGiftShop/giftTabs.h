// The tabs of the ordinary cash gifts, one for each bookmark.
#pragma once
#include "scene/page/Page.h"

namespace cashGifyShopDialog {
page::Tab tabOf(std::int64_t bookmarkId);
}
