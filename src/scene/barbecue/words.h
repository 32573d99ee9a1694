// The texts of the barbecue, and how its people look.
#pragma once
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LoveBarbecueMod.h"
#include "scene/page/words.h"
#include "ui/Figure.h"

namespace barbecue {
inline std::string text(Key key, const Value& values = {}) { return page::words("BARBECUE", key, values); }

inline Value personOf(const Value& roleId) { return loveBarbecueMod().getGameTbShowRoleDict()[roleId]; }

// Those who cook together can be told apart.
inline GroupPtr portraitOf(const Value& roleId, float side) {
    constexpr int lady = 2;
    if (roleMod().judgeIsSelf(roleId)) return portrait(Person::emperor, side);
    if (personOf(roleId)["SmallHeadId"] == lady) return portrait(Person::consort, side);
    return portrait(roleId.integer() % 2 == 0 ? Person::minister : Person::soldier, side);
}
}
