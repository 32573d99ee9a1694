// The pass card of a `DailyEvent`.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/passCard.h"

class EventPass : public DailySubject {
public:
    Value rows() const { return DailyEvent::serverTable(setup.table); }    // of every template
    Value card() const;
    Value specialAwardList() const;    // all that the bought track gives, the most valuable first
    PassUnlocks unlocks() const { return setup.unlocks; }
    void updateRed();    // the flag `ActiveRed`

    // The awards are saved; the screen shows them.
    void claim(const Value& stageId, Reply done = {});
    void claimAll(Reply done = {});

protected:
    struct Setup {
        const char* table;
        const char* value;    // the field of the role record by which the levels are reached
        PassUnlocks unlocks;
        int claimAction, claimAllAction;
    };
    EventPass(DailyEvent& ofEvent, Setup how) : DailySubject(ofEvent), setup(how) {}

    virtual void takeClaims(const Value& reply);    // a track that the reply does not name has nothing claimed

private:
    void sendClaim(int action, Value fields, Reply done);

    const Setup setup;
};
