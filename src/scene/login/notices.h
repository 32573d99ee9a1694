// What the operator tells the players.
#pragma once
#include "value/value.h"

void showNotices(const Value& notices);    // one {title, content} or several
void askForNotices();                      // of the selected server; they greet the player at the palace
