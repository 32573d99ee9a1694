#pragma once
#include "scene/page/Page.h"

namespace crossCeladon {
page::Tab challengesTab();    // shown while there are any
}
