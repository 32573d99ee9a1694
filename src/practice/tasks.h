// What the player does counts for the tasks that he has.
#pragma once
#include "practice/Court.h"

namespace practiceTasks {
void count(const Court& court, const Value& reply);    // with its `ActionId`
}
