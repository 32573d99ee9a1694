// What stands on the feast's page beside its game, its draw and its pass.
#pragma once
#include "modules/games/manHanFeast/Feast.h"
#include "scene/page/Page.h"

namespace feastScreens {
page::Tab blessingsTab(Feast& game);
page::Tab receivedBlessingsBox(Feast& game);
page::Tab drawRecordsBox(Feast& game);
}
