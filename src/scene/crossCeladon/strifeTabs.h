#pragma once
#include "scene/page/Page.h"

namespace crossCeladon {
page::Tab reportsTab();    // of raids on the player
page::Tab battlesTab();    // between alliances
}
