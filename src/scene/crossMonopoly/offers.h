// What the board event sells for money beside its cells: packs of stamina, and the payout of the prize pool.
#pragma once
#include "scene/page/Page.h"

namespace crossMonopoly {
void showOffers(page::Sheet& sheet);
}
