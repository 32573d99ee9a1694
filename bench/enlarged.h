// The practice account after years of play.
#pragma once
#include "practice/Court.h"

// Items, ministers, consorts and mails by the hundred, and a thousand rows in every ranking.
void enlarge(const Court& court);
