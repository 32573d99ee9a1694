// The page of the alliance war, with the siege that ends it.
#pragma once
#include "scene/page/Done.h"

void openAllianceWar(const page::Done& done);    // above the alliance's page
void showAllianceWarBoard(const Value& list);    // the ranking "integral", "kill" or "hetuala" as it was last fetched
