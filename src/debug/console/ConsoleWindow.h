// The developers' console, and its tabs.
#pragma once
#include "engine/Callback.h"
#include "ui/widgets/NewTabPanel.h"
#include "value/value.h"

namespace console {
GroupPtr mainUi();    // opens it

// Asks the server for a gift. `answered` runs after the reply, whatever it says.
void grant(const Value& itemType, const Value& itemId, std::int64_t count, Callback<> answered = {});

std::shared_ptr<TabPage> createResourceTab(Callback<> closeConsole);
std::shared_ptr<TabPage> createItemTab();
std::shared_ptr<TabPage> createSystemOrder();
}
