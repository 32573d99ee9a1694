// What the tabs of the season's page share, and those that stand in files of their own.
#pragma once
#include "modules/activities/season/SeasonRankMod.h"
#include "scene/page/Page.h"

namespace seasonTabs {
inline std::string text(Key key, const Value& values = {}) { return page::words("SEASON_PAGE", key, values); }
void enter(const Value& seasonId, const page::Done& done);    // and shows what that pays; none: the current season
bool isRed(const char* flag);
void showBanner(page::Sheet& sheet);
std::string seasonName(const Value& id);
std::string danName(const Value& danId);
void tellOfDan();    // once of each new season and each rise

page::Tab ranking(SeasonRanking kind);
page::Tab wardrobe();    // only while the player's rank lets him choose clothes
page::Tab celebration();
page::Action fireworksButton();
page::Row broadcastRow();
void showWayToPageants(page::Sheet& sheet);    // the season's icon is lit for them, too
}
