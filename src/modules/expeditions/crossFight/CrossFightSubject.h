// What the tournament's modules of requests share. Each request names its ids itself: not all carry the same.
#pragma once
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/timed/EventSubject.h"

class CrossFightSubject : public EventSubject<crossFightMod> {
protected:
    enum Ids { none = 0, activityId = 1, fightId = 2, serverId = 4 };
    static Value withIds(int ids, Value fields = {});

    // An agreed reply goes through the router, then to `after`, then to `done`.
    void ask(int action, const Value& fields, Reply done, Reply after = {});

    static Value activity() { return crossFightMod().getActivityData(); }
    static Value role() { return crossFightMod().getRoleData(); }
    static Value fight() { return crossFightMod().getFightData(); }
    static CrossFightMod::Notes& notes() { return crossFightMod().notes(); }
    static void setRed(CrossFightMod::Red id, bool isOn) { crossFightMod().setCrossFightRed(id, isOn); }
    void save(const Value& awards) const;    // without a show
};
