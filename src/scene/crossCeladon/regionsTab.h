#pragma once
#include "scene/page/Page.h"

namespace crossCeladon {
page::Tab regionsTab();    // the map of the nine regions
}
