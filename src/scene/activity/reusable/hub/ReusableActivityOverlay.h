// The first screen of the boss activity, from which all its others open.
#pragma once

struct Edition;

// Shows what the outside fetch has brought.
void showReusableHub(const Edition& edition);
