// Ministers and consorts who were won together come one after another: each is stored, which begins the arrival, when
// nobody else is arriving. A logout forgets those who wait; the next login brings them.
#pragma once
#include "engine/HeldBack.h"
#include "modules/Module.h"

#include <deque>

class NewcomerQueue : public Module {
public:
    // Stores the other awards at once, and the newcomers in turn, ministers first. `arrived` runs when the last arrival
    // has ended, or at once if the list has no newcomer.
    void saveAwardList(const Value& awards, Callback<> arrived = {});
    // The newcomers come only when this is applied, as a fight has been shown; null if there are none.
    std::shared_ptr<HeldBack> saveAfterShow(const Value& awards);
    void add(const Value& award);    // behind those who wait
    void flush();                    // stores all who wait, as the screen that they belong to closes

    void noteArrival() { ++login.arriving; }    // it ends with "npc_animation_end"

private:
    struct Login {
        std::deque<Value> waiting;
        std::vector<Callback<>> afterwards;
        int arriving = 0;
    };

    void init() override;
    void logout() override { session.renew(); }    // the next login brings who is held back
    void endArrival();
    void advance();
    void storeNext();

    Login login;
    Life session;
    Listener onArrived{[this](Value) { endArrival(); }};
};

inline NewcomerQueue& newcomerQueue() { return module<NewcomerQueue>(); }
