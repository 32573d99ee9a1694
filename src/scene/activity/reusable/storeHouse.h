// Where the items of the boss activity are bought, and the one to attack with is chosen.
#pragma once
#include "engine/Callback.h"

struct Edition;

enum class StoreTab { shop = 1, bag };

// `onChange` follows every purchase and every choice.
void storeHouse(const Edition& edition, StoreTab tab = StoreTab::shop, Callback<> onChange = {});
