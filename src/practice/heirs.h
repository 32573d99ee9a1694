// The heirs of the practice account.
#pragma once
#include "practice/Court.h"

namespace practiceHeirs {
Value bearHeir(const Court& court, const Value& consort);    // the newborn; none while the school is full

inline Value heirsOf(const Court& court) { return court.block("TbPrince"); }
Value heirOf(const Court& court, const Value& fields);    // whom the request names
Value heirsAt(const Court& court, int stage);
bool isFree(const Value& heir);    // to be promised, married or crowned
Value freeHeirs(const Court& court);
void addPower(const Court& court, const Value& gains);    // to the national power
}
