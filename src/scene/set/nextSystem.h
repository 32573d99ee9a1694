// What opens next for the ruler.
#pragma once
#include "scene/page/Sheet.h"

namespace settings {
void showNextSystem(page::Sheet& sheet);    // and how; nothing once all is open
}
