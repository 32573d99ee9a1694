// The practice server's alliance war has four more days to go when the client starts. Then the city's siege begins.
#pragma once
#include "practice/alliance.h"

inline void beginSiege(const Court& court) { practiceAlliance::passDays(court, 4); }
