// Other players look the same wherever they appear.
#pragma once
#include "practice/Court.h"

void showFaces(const Court& court, const Value& reply);    // writes the portrait of each player whom it names
