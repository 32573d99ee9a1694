// The boxes that show what a gift pack has brought, under the pack's name.
#pragma once
#include "value/value.h"

namespace cashGifyShopDialog {
void getAwardPack(const Value& reply);    // {AwardList}, with `cashName` or `CashGiftActivityRecord`
}

namespace timeLimitCashAwardDialog {
void getAwardPack(const Value& reply);
}

namespace loveUi {
void createFeastGiftSuccessBox(const Value& reply);
}

namespace givingGiftsDialog {
void getAwardPopup(const std::string& name, const Value& awards);
}

namespace welfareDialog {
void buyNewGrowthPlanSuccess(const Value& awards);
}

namespace limitShopDialog {
void showLimitGiftAwardBox(const Value& awards);
}
