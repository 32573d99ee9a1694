// What the records of costumes mean, and who wears them.
#pragma once
#include "value/value.h"

enum CostumeType { ofMinister = 1, ofWoman = 2, ofMan = 3 };    // the last two are consorts'

constexpr int ofDragonEmperor = 2;    // UnlockType

// The record of the minister or consort. What is written for one whom the player does not have goes nowhere.
Value wearerOf(int costumeType, const Value& characterId);

// Whether a privilege of the shop can be bought now.
bool isOnSale(const Value& offer);
