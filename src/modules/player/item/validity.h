// How long items with a time limit last.
#pragma once
#include "value/value.h"

bool isForGood(const Value& item);
bool isAhead(const Value& expireTime);
bool hasExpired(const Value& item);    // it stays among the items until the next login
