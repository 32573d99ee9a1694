// A sentence that a rule writes down, in the player's language: phrased("You have beaten {name}.", {{"{name}", foe}}).
#pragma once
#include "value/value.h"

std::string phrased(const Value& english, const Value& values = Value::table());
