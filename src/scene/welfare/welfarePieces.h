// What the pages of the welfare hub have alike.
#pragma once
#include "scene/page/Page.h"
#include "scene/store/buyButton.h"

namespace welfare {
std::string text(Key key, const Value& values = {});

// What a row of TcRecharge sells. The pages follow "recharge_success".
Product productOf(const Value& row, const std::string& name, std::vector<Value> details = {});

void showClaimed(const Value& reply);    // the awards of a claim that has only stored them

// The tabs, and whether something waits on them
page::Tab cardsTab();
page::Tab nationalFundTab();
page::Tab growthPlanTab();
page::Tab vipPackTab();
bool areCardsRed();
bool isNationalFundRed();
bool isGrowthPlanRed();
}
