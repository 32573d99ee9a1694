// What helps the player on the board: the charm that he has drawn, and what his alliance has learned.
#pragma once

namespace crossMonopoly {
bool hasCharms();
void openCharms();
}
