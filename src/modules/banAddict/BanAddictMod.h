// The play-time rules that some publishers set for young players.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class BanAddictMod : public Module {
public:
    // 1 adult, 0 and -1 minors, -2 unknown; false: nobody can tell now, and nothing that needs to know may go on.
    void getIsAdult(Callback<Value> answer, bool /*isBackground*/ = false) { answer(unbuilt()); }
    void banAddictLimitNotify(bool /*isForced*/ = false) { unbuilt(); }    // shows the publisher's notice, if it is new

    void setTotalPlayTime(const Value& /*seconds*/) { unbuilt(); }    // as the server's answers tell it
    void setLeftPlayTime(const Value& /*seconds*/) { unbuilt(); }
};

inline BanAddictMod& banAddictMod() { return module<BanAddictMod>(); }
