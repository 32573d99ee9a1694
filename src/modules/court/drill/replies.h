// What several replies of the drill ground bring.
#pragma once
#include "value/value.h"

namespace drill {
enum SpecialItem { drillToken = 3, challengeBook = 4, warrant = 5, trialEdict = 58 };

void takeGold(const Value& reply);
void takeItem(SpecialItem item, const Value& reply);
void takeBattle(const Value& reply);
void beginFight();    // the attacker is held until it is over
}
