// What a daily event gives for progress, on the tabs of its scene.
#pragma once
#include "scene/dailyEvent/Look.h"
#include "scene/page/Page.h"

namespace dailyEvent {
page::Tab achievementsTab(const Look& look);
page::Tab passTab(const Look& look);
page::Tab rankingTab(const Look& look);

std::vector<page::Action> passOffers(const Look& look);    // those that the player can still buy
void showRankList(const Look& look, int rankType);         // the one that came last, in a box
}
