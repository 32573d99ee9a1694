/*
 * Turns the gazette's events into two flags and registers an entrance that reads them.
 */
#include "scene/gameNews/GazetteSign.h"

#include "modules/player/gameNews/GameNewsMod.h"
#include "scene/placeMap/Entrance.h"

void GazetteSign::init() {
    // Both flags start as false, so the entrance stays hidden until an event shows it.
    login = {};
    hear("game_news_entrance_show", onShow);
    hear("game_news_entrance_hide", onHide);
    // Closing all the news hides the entrance as well, until another event shows it again.
    hear("game_news_all_close", onHide);
    hear("game_news_entrance_red_show", onNews);
    hear("game_news_entrance_red_false", onNoNews);
}

void GazetteSign::ask() { gameNewsMod().checkGameNewsEntrance(); }

namespace {
const EntranceOf entrance({.way = Entrance::event,
    .label = {"GAME_NEWS", "TITLE"},
    .glyph = "glyph_news",
    .order = 150,
    .open = [] { gameNewsMod().openNewsDialog(); },
    .isShown = [] { return gazetteSign().isShown(); },
    .hasRedDot = [] { return gazetteSign().hasNews(); }});
}
