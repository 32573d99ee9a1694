// What the tabs of the match-three page share.
#pragma once
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "scene/page/Page.h"

namespace matchThreePage {
std::string text(Key key, const Value& values = {});
inline Value own() { return crossMatchThreeMod().getRoleData(); }
void showCountdown(page::Sheet& sheet);

page::Tab playTab();    // the two levels, or the board of the game that is open
void settleOpenGames(const Callback<Value>& settled);
void showForcedSettlement(const Value& reply);
}
