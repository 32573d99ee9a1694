// The page of the alliance war, with the siege that ends it.
#pragma once
#include "value/value.h"

void openAllianceWar();                          // above the alliance's page
void showAllianceWarBoard(const Value& list);    // the ranking "integral", "kill" or "hetuala" as it was last fetched
