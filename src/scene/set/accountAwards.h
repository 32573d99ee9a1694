// What a player gets once for binding the account, and for advice to those who make the game.
#pragma once
#include "scene/page/Sheet.h"

void showAccountAwards(page::Sheet& sheet);
bool isAccountAwardWaiting();
