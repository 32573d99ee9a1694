// The tabs of the heirs' page.
#pragma once
#include "scene/page/Page.h"

namespace heirTabs {
page::Tab school();
page::Tab unmarried();
page::Tab proposals();
page::Tab married();
page::Tab crownPrince();

std::string word(const char* key, const Value& values = {});
std::string nameOf(const Value& heir);
std::string strengthOf(const Value& heir);    // the sum of the attributes, in words
}
