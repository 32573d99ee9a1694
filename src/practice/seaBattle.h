// Who meets whom in a battle of the alliance war, and how it ends.
#pragma once
#include "practice/Court.h"

namespace practiceSea {
inline constexpr int waters = 3;
enum Side { own = 1, foes };    // also in which order a battle names them

// Battle by battle it is the next of the alliances that can man all waters. The first of them holds the city, too.
Value foeOf(const Court& court, std::int64_t battle);
// {AllianceNameList, AllianceDataList, EnemyDataList}: one of the foes waits in each of the waters. An alliance of
// one has none.
Value lineUpOf(const Court& court, const Value& fleet, std::int64_t battle);
// The same line-up with its end: `WinnerList` has the side that has won each of the waters, and each row tells how many
// soldiers are left (`LeftNum`) and how many they have beaten (`KillNum`).
Value foughtOut(const Value& lineUp);
int countWon(const Value& battle, Side side);
}
