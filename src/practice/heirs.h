// The heirs of the practice account.
#pragma once
#include "practice/Court.h"

namespace practice {
Value bearHeir(const Court& court);    // the newborn; none while the school is full
}
