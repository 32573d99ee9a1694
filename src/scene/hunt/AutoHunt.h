// Sends one minister after the other, one a second, for as long as the server agrees and one is ready. It never spends
// what a recovery costs.
#pragma once
#include "net/OneRequest.h"

class AutoHunt {
public:
    bool isOn() const { return wanted; }
    void setOn(bool on) {
        wanted = on;
        isUnanswered = false;
    }
    void pass();    // each second

    static bool canAttack();    // there is a beast to strike, and a minister for it

private:
    OneRequest attacking;
    bool wanted = false, isUnanswered = false;
};
