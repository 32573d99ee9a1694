// What the two pages of the fishing event are made of.
#pragma once

#include "scene/page/Page.h"

namespace fishingPage {
std::string text(Key key, const Value& values = {});
std::string elementName(const Value& elementId);
std::string whyNotNow();    // empty while the waters are open
bool isRed(const char* key);

page::Tab collectionTab();
page::Tab achievementsTab();
page::Tab passTab();
page::Tab shopTab();
page::Tab rankingTab();

void openFigures();
page::Tab tackleTab();
page::Tab alliesTab(bool isOnTrip);
}
