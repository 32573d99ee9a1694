// The tabs of the festival's page, and what they share.
#pragma once
#include "scene/page/tabs.h"
#include "scene/page/vitality.h"

namespace naadamPage {
page::Tab searchTab();
page::Tab helpTab();
page::Tab lotteryTab();
page::Tab mysteryTab();
page::Tab bossTab();

std::string text(Key key, const Value& values = {});
std::string whyShut();      // empty while the festival is being played
Value vitalityCounter();    // with what is full
void showVitality(page::Sheet& sheet);
page::Action spending(page::Action action, int specialItem, int count = 1);    // refused to who lacks the items

// A line for each gain above 0, by the key of its name.
std::string gainsText(const Value& gains);
// The ranking of a reply's block {RankList, Score}, with the player's place in that field.
page::Ranking rankingOf(const Value& block, const char* rankField);
}
