// The log of what the server answers.
#pragma once
#include "value/value.h"

namespace console {
bool getPrintDataFormat();    // true: as one line of JSON; false: indented
void flipPrintDataFormat();
void logReply(const Value& reply);
}
