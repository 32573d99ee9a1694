// The main scene's entrances to events, which come and go: as the last sync told, or the screen that shows the events.
#pragma once
#include "modules/Module.h"

class EventEntrances : public Module {
public:
    struct Entrance {
        bool isShown = false, hasNews = false;
    };
    const Entrance& activities() const { return login.activities; }
    const Entrance& rankings() const { return login.rankings; }
    Value lastTold(const char* event) const;
    bool isAnnounced(const std::string& block) const { return login.announced.contains(block); }

private:
    void init() override;

    struct Login {
        // Only the first sync tells whether there are any. Until then they hold their places, as others would take them.
        Entrance activities{.isShown = true}, rankings{.isShown = true};
        std::map<std::string, Value> told;
        std::vector<Listener> listeners;
        std::set<std::string> announced;    // the blocks of what waits, unless its page has shown that nothing does
    };
    Login login;
    Listener onActivities{[this](const Value& told) { login.activities.isShown = flagOf(told, 1); }};
    Listener onActivityNews{[this](const Value& told) { login.activities.hasNews = flagOf(told, 2); }};
    Listener onRankings{[this](const Value& told) {
        const std::int64_t state = told[1].integer();    // 2: something waits there
        login.rankings = {state > 0, state == 2};
    }};

    // Every reply: the syncs have the blocks under the same names as the login.
    Listener onReply{[this](const Value& reply) { readBlocks(reply); }};
    Listener onNothingMarked{[this](const Value& page) { putOut(page["scene"].text()); }};

    void readBlocks(const Value& blocks);
    void putOut(const std::string& scene);
    static bool flagOf(const Value& told, int place);
};

inline EventEntrances& eventEntrances() { return module<EventEntrances>(); }
