// Who belongs where on the island, and what its places, players and enemies are called.
#pragma once
#include "value/value.h"

namespace island {
struct Allegiance {
    Value alliesId, countryId;
};
Allegiance getRoleAlliesIdAndCountryId();
// The `CountryType` of the player's country, or one of these two.
inline constexpr int withoutCountry = 3, inTemporaryGroup = 4;
Value getRoleAlliesStatus();

std::string getServerNickName(const Value& serverId, const Value& nickName);
std::string warZoneNickName(const Value& player);    // {AlliesNo, NickName}

std::string getIslandName(const Value& sceneId);
Value getAffairTypeFightEnum(const Value& affairType);    // a FIGHT_ENEMY_TYPE; none where nobody is fought
std::string getIslandShowName(const Value& enemyType, const Value& id);    // empty for a player

std::string getBloodPercentTxt(const Value& hp, const Value& maxHp, int digits = 4);    // 0 % only for the dead
std::string getIslandGenerationTime();    // from the drawing of the roster to the opening: "09:00-10:00"
}
