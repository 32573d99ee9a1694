// The page of the alliance war, with the siege that ends it.
#pragma once
#include "scene/page/Done.h"

void openAllianceWar(const page::Done& done);    // above the alliance's page
void introduceAllianceWar();                     // its rules, in a box
void showAllianceWarBoard(const Value& list);    // the ranking "integral", "kill" or "hetuala" as it was last fetched
