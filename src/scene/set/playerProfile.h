// What anybody may know of another player. A gift can be sent to him from here.
#pragma once
#include "value/value.h"

void showPlayerProfile(const Value& player);    // {Rid, Uid, ServerId}; the last two may be absent
