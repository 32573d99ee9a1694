// The tabs of the conquest's page, and what they share.
#pragma once
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/MapPoint.h"
#include "scene/page/Page.h"
#include "scene/page/boxButton.h"

namespace conquestPage {
// Of one stay on the page.
struct Stay {
    bool hasMap = false;
    siegeLord::MapPoint centre;
};

page::Tab campTab(const std::shared_ptr<Stay>& stay);
page::Tab mapTab(const std::shared_ptr<Stay>& stay);
page::Tab teamsTab();
page::Tab warehouseTab();
page::Tab shopTab();
page::Tab awardsTab();
page::Action exchangeButton();

// For money, on the shop's tab
void showPacks(page::Sheet& sheet);
bool hasNewGift();                     // one that the player has not looked at
void hearOfGift(const Value& push);    // offers it at once

void showNews(page::Sheet& sheet);
std::vector<std::pair<std::string, Callback<Value>>> newsPushes();
std::string buffText(const Value& buffId);

void openTerrain(siegeLord::MapPoint at, Callback<> closed);

void withMap(const std::shared_ptr<Stay>& stay, Callback<> next);    // it is loaded once in a stay
bool isOnRoster();
std::string battleLock();    // why the player has no part in the battle now; else ""
std::string actionLock();    // the same, or the truce

inline Value event() { return crossSiegeLordMod().getActivityData(); }
inline Value own() { return crossSiegeLordMod().getRoleData(); }
inline bool isRed(const char* key) { return crossSiegeLordMod().getSiegeRedPointStatus(key); }
std::string text(Key key, const Value& values = {});
std::string placeName(siegeLord::MapPoint at);    // "Granary (12, 34)"
std::string terrainName(const Value& terrainId);
std::string gainsText(const Value& gains);    // of those among them that are the event's currencies
Value itemsAmong(const Value& gains);
void showCountdown(page::Sheet& sheet);
void showVitality(page::Sheet& sheet);
void useVitalityItems(const page::Done& done);
}
