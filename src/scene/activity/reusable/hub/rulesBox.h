// Explains the present theme of the boss activity: its times, what can be won, and how likely that is.
#pragma once

struct Edition;

namespace reusable {
void getInfoBox(const Edition& edition);
}
