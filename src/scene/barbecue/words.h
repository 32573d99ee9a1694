// The texts of the barbecue, and how its people look.
#pragma once
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LoveBarbecueMod.h"
#include "scene/page/words.h"
#include "ui/Figure.h"

namespace barbecue {
// Short cuts for the barbecue's scenes: its texts, a cook's record by role id, and the portrait
// drawn from it, where the player's own face comes from faceOfRuler() instead.
inline std::string text(Key key, const Value& values = {}) { return page::words("BARBECUE", key, values); }

inline Value personOf(const Value& roleId) { return loveBarbecueMod().getGameTbShowRoleDict()[roleId]; }

inline GroupPtr portraitOf(const Value& roleId, float side) {
    return portrait(
        roleMod().judgeIsSelf(roleId) ? faceOfRuler() : faceOfPlayer(personOf(roleId)["SmallHeadId"]), side);
}
}
