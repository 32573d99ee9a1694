// The tabs of the cross siege's pages, and what they share.
#pragma once
#include "scene/page/boxes.h"

namespace siegePage {
page::Tab squadsTab();
page::Tab cityTab();
page::Tab rankingTab();
void openFight(const Value& serverId, Callback<> closed);    // against a city, or the brigands

bool canFight();    // a battle is on, and one of today's ministers has the vitality
std::string text(Key key, const Value& values = {});
std::string cityName(const Value& serverId);
void showPeriod(page::Sheet& sheet);
Callback<> followPeriods();    // for each second of a page that shows it
}
