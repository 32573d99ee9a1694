// The player's own fights against the island's guards and against other players, and how a fight is told.
#pragma once
#include "modules/expeditions/island/Subject.h"

#include <deque>

class IslandFightMod : public island::Subject {
public:
    struct Attack {
        Value affairId, defenseRid = {};             // a defender only where there are several players
        Reply statusListener = {};                   // the enemy cannot be fought any more
        Callback<Callback<>> beforeListener = {};    // the fight is shown once it calls back
        Callback<Value, Value> endListener = {};     // with the fight and the reply, when it has been shown
        Reply failListener = {};
    };
    void selfAtkNpc(const Attack& attack);
    void selfAtkPvp(const Attack& attack);

    // That of the affair in hand. `ended` gets its record.
    static void showFight(const Value& defenseRid, const Value& damage, Reply ended, const Value& won = {});
    // Of {enemyMaxHp, enemyAfterHp, enemyBeforeHp or hurtNum, enemyType, enemyId, enemyShow}: the same complete, with
    // the player's looks and with who dealt the damage, `fightList`: his destiny guards in turn, then he himself.
    static Value getFightData(const Value& told);

    // {RemainTime: how often other defenders can still be asked for, Cost, CostNum}
    static Value getIslandPvpChange();
    void changePvpRole(const Value& affairId, Reply done);

    // Notices that wait for a screen. The marquee gives its newest first, the flashes their oldest.
    void setMarqueeInfo(const Value& entry) { notices->marquee.push_front(entry); }
    void setBloodFlashInfo(const Value& entry) { notices->blood.push_back(entry); }
    void setFightFlashInfo(const Value& entry) { notices->fights.push_back(entry); }
    Value getMarqueeInfo() { return takeFirst(notices->marquee); }
    Value getBloodFlashInfo() { return takeFirst(notices->blood); }
    Value getFightFlashInfo() { return takeFirst(notices->fights); }

private:
    struct Notices {
        std::deque<Value> marquee, blood, fights;
    };
    void init() override { notices.clear(); }
    static Value takeFirst(std::deque<Value>& queue);
    static void takeAttack(const Value& reply);

    KeptForEvent<Notices> notices{*this};
};

inline IslandFightMod& islandFightMod() { return module<IslandFightMod>(); }
