#pragma once
// The ministers that events award.
#include "value/value.h"

namespace emperorMinisterUi {
// Who he is, and how gifted. If he is at court, a button leads to where he is strengthened.
void createIntensificationBox(const Value& ministerId);
}
