// Whoever joins the consorts. An Empress is surrounded by men.
#pragma once
#include "practice/Court.h"

namespace practiceConsorts {
void takeForm(const Court& court, const Value& consort);
void admit(const Court& court, const Value& consort);         // in the form for this ruler, which the record then has
Value growFonder(const Value& consort, std::int64_t gain);    // what a reply tells of it: the level rises with each 100
}
