// The two pages of a daily event: its scene, and above that the view in which it is played.
#pragma once
#include "scene/dailyEvent/Look.h"
#include "scene/page/vitality.h"

namespace dailyEvent {
// The first tab of the scene, with the way into the view. `showStanding` tells how far the player has come.
page::Tab gateTab(const Look& look, void (*showStanding)(page::Sheet&), page::Deed enter, bool (*hasDot)());
void showOwnRank(page::Sheet& sheet, const Look& look);
page::Page scenePage(const Look& look, std::vector<page::Tab> ownTabs);    // achievements, pass and ranking follow them

page::Page viewPage(const Look& look, std::vector<page::Tab> tabs);
page::Vitality staminaOf(const Look& look);
// In the banner how long the player can go on and with how much stamina, and the button that gives more.
void showPlay(page::Sheet& sheet, const Look& look);
std::string whyNotNow(const Look& look);    // empty while it can be played
}
