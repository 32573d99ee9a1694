#pragma once
// The ministers that events award.
#include "value/value.h"

namespace emperorMinisterUi {
// Who he is, and how gifted. The steps that strengthen him are unbuilt().
void createIntensificationBox(const Value& ministerId);
}
