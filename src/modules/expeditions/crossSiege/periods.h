// What each period of the cross siege means. The server names the period; the client's clock has no say.
#pragma once
#include "value/value.h"

namespace crossSiege {
struct Period {
    enum Kind { outside, signUp, deployment, waiting, battle, review, awards } kind = outside;
    const char* end = "AwardEndTime";    // the activity's field
    int stage = 0;                       // the battle day that is fought, or prepared for
    int chestDay = 0;
    const char *buildEnd = "", *buildKey = "";    // until when the city may, or may not, be built up
};

const Period& periodOf(const Value& number);
}
