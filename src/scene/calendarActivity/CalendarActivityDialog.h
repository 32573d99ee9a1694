// The screen of the festival calendar.
#pragma once
#include "value/value.h"

namespace calendarActivityDialog {
// Shows what a sign-in or the unlocking of the advanced track has paid:
// {type, GeneralAwardList, AdvancedAwardList, lockList, index, other}
void createReissueAwardDialog(const Value& paid);
}
