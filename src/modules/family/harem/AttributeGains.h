// Gifts and maids raise the attributes and the title experience of a consort.
#pragma once
#include "value/value.h"

enum class ShownGains { first, all };

// Takes the new totals of a reply, which gets `AddExp`, and shows which attributes rose.
void takeAttributeGains(const Value& concubine, const Value& reply, ShownGains shown = ShownGains::first);
