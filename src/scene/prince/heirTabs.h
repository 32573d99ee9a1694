// The tabs of the heirs' page.
#pragma once
#include "scene/page/Page.h"

#include <memory>

namespace heirTabs {
// Whether mates are looked for on all servers, which only heirs of high title can do, or on the player's own.
using Market = std::shared_ptr<bool>;

page::Tab school();
page::Tab unmarried(const Market& isCross);
page::Tab proposals(const Market& isCross);
page::Tab married();
page::Tab crownPrince();
void showCrownRules();

std::string text(const char* key, const Value& values = {});
std::string nameOf(const Value& heir);
std::string strengthOf(const Value& heir);    // the sum of the attributes, in words

// Of the tabs about marriage
constexpr int toAll = 1, toOnePlayer = 2;    // how an heir is offered: a `MarryType` and a `CancelType`
page::Row marriageRow(const Value& heir);
page::Action withGift(const page::Action& action, const Value& heir, bool isCross);        // which the marriage takes
page::Deed marrying(const Value& heir, const Value& mate, int marryType, bool isCross);    // then its box closes
void openMarriageHouse(const Value& heir, bool isCross);    // the heirs whom other players have announced
}
