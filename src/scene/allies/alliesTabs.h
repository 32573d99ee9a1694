// The tabs of the page of the allied countries.
#pragma once
#include "scene/page/Page.h"

namespace alliesTabs {
// A minister of the player was let into a team, or removed from one.
inline constexpr const char *seatedPush = "push1801", *unseatedPush = "push1802";

// For citizens
page::Tab building();
page::Tab court();
page::Tab teams();
page::Tab shop();

inline constexpr int mostTeamNameLetters = 16;
void openTeam(const Value& level, const Value& teamId, const std::string& password = {});
// The player chooses a minister for a seat of the chosen level. `chosen` also gets what he would score there.
void pickForSeat(int seat, Callback<Value, std::int64_t> chosen);
Value applicationAt(const Value& level);    // the player's, as long as nobody has decided about it
std::string tasksOfSeat(int seat);
void introduceScores();    // of the chosen level, in a box

inline std::string text(Key key, const Value& values = {}) { return page::words("ALLIES", key, values); }
}
