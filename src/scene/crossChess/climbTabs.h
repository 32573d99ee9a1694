// The tabs of the two pages of the climb by teams, and what they have in common.
#pragma once
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "scene/page/Page.h"

namespace climbPage {
page::Tab teamTab();
page::Tab passTab();
page::Tab rankingTab();

page::Tab floorTab();
page::Tab marksTab();
page::Tab chestsTab();
page::Action tenSearchButton();
page::Action recordsButton();

std::string text(Key key, const Value& values = {});
inline Value own() { return crossChessMod().getChessRoleInfoData(); }
std::string whyNotNow();    // empty while the floors are open
std::string whyOver();      // empty until the climb has ended
bool canHelpTeam();         // a mark of the team's can be attacked now
void showCountdown(page::Sheet& sheet);
void showStanding(page::Sheet& sheet);    // floor and power
void keepUp();                            // with the clock and the records
}
