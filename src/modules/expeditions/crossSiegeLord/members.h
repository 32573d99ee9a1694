// The ministers of a team, which the server sends as lists, and the sums that are done with their health.
#pragma once
#include "tools/quotient.h"
#include "tools/roundedUp.h"
#include "value/value.h"

namespace siegeLord {
inline constexpr int teamSize = 5, fewestToFight = 3;

// The positions in a member's list.
namespace member {
inline constexpr int id = 1, rank = 2, power = 3, maxHp = 4, hp = 5, item = 6, guard = 7, costume = 8, revival = 9,
                     revivalText = 13;
}

enum MinisterStatus { idle, inTeam, downInTeam, downIdle };

inline bool isDown(const Value& teamMember) { return teamMember[member::hp].number() == 0; }
Value memberOf(const Value& team, const Value& ministerId);

// The server tells some moments twice. The text counts, if there is one.
std::int64_t textOrSeconds(const Value& text, const Value& seconds);
std::int64_t revivalOf(const Value& ministerRecord);

// Of a team's `Ministers`
Value getMinisterListType(const Value& lineUp);    // a list in slot order; each member gets its slot appended
int getHurtMinisterNum(const Value& lineUp);       // those who are down
Value getMinisterItemUse(const Value& lineUp);     // all five slots; a free one is an empty record
Value getReturnItemList(const Value& lineUp);
}
