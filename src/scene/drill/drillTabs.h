// The tabs of the drill ground.
#pragma once
#include "scene/page/Page.h"

namespace drill {
inline std::string text(Key key, const Value& values = {}) { return page::words("DRILL", key, values); }

Value fitMinisters();    // the ids of those who can fight here

page::Tab arenaTab();
page::Tab seclusionTab();
enum class Hunt { arrest = 1, revenge };    // `BattleType`
page::Action huntButton(const Value& player, Hunt kind);
void openManhunt();    // it closes when a fight has begun
}
