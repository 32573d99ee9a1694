// What the screens that the daily events share need to know of one of them.
#pragma once
#include "modules/timed/EventVisit.h"
#include "scene/page/words.h"

class EventAchievements;
class EventPass;
class EventRanks;

namespace dailyEvent {
struct Look {
    EventVisit& visit;
    EventAchievements& achievements;
    EventPass& pass;
    EventRanks& ranks;
    const char* texts;         // its table: TITLE, ABOUT, ENTER, GUIDE, TEAMS, and GAINS by their `SpecType`
    const char* rankKey;       // of the rank-award popup
    const char* closeEvent;    // with which the server sends the player out of the view in which he plays
    int vitType;
    void (*buyVitality)(const Value& vitId, std::int64_t gain, Reply done);
    std::string (*scoreText)(const Value& score);    // of a player in the ranking
    void (*updateReds)();                            // those that go by the records alone

    DailyEvent& event() const { return visit.event; }
    std::string text(Key key, const Value& values = {}) const { return page::words(texts, key, values); }
};

inline std::string shared(Key key, const Value& values = {}) { return page::words("DAILY_EVENT", key, values); }
}
