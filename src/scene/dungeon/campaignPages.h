// What opens above the battlefield of the campaign.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

namespace dungeon {
void openWarlord(Callback<> closed);    // who holds the current level; it closes when he is beaten
void openEmperorRoad(Callback<> closed);
void openMedals();
void openCheckpoints();    // the side roads
bool hasNewsOfCheckpoints();
void tellNews();                               // of medals and of the story, one after the other
Callback<> newcomersOf(const Value& reply);    // brings who has joined the player, for when the outcome has been read

// The `AttackStatus` of a pass through a whole scene. The first may be answered with the soldiers that it would cost.
enum Sweep { askCost = 0, confirmed = 1 };
}
