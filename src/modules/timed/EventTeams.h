// The teams with which the player fights in a `DailyEvent`. A team holds places in the order of power, not ids; the
// server fills them from its own record of the strongest ministers, which the player has renewed when they change.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/StarBonus.h"
#include "modules/timed/topMinisters.h"

// The other side of a battle.
struct EnemyTeam {
    Value ids = Value::table(), infoById = Value::table();

    void add(const Value& id, const Value& info);
    void addDefender(const Value& defender, const Value& damage);    // {MinisterId, MaxHP, HP, SnapshotData}
    void addMadeUp(const Value& ministerId, const Value& defender, const Value& damage);    // of a player who is none
};

class EventTeams : public DailySubject {
public:
    static constexpr int teamSize = 5;
    int topCount() const { return setup.topCount; }

    static Value roster();                            // a new list, the strongest first
    static Value ministerIdsOf(const Value& team);    // none where a place lies beyond the roster
    Value teams() const;                              // a copy of all, in the order in which `deploy` takes them
    bool differsFrom(const Value& proposal) const;    // as far as the proposed teams go

    TopChange compareWithRecord() const;
    // Whether the player has seen the box about the record in this event, and whether it should be shown now.
    bool wasChecked() const { return bool(marks(setup.marks).get(setup.checkedMark)); }
    void noteChecked() const { marks(setup.marks).set(setup.checkedMark); }
    bool isWorthATip() const;

    void deploy(const Value& proposal, Reply done = {});
    // `done` runs while the old record still stands. Once the play is over nothing is sent, and it runs at once.
    void renewRecord(Reply done = {});
    void getJoinBattleMemberList(Reply done) { send(setup.membersAction, {}, std::move(done)); }

    virtual StarBonus starBonusIn(int team, const Value& ministerId) const = 0;    // the teams count from 1

protected:
    struct Setup {
        std::vector<const char*> teams;    // fields of the role record
        int topCount;
        const char *marks, *checkedMark;
        int membersAction, deployAction, renewAction;
    };
    EventTeams(DailyEvent& ofEvent, Setup how) : DailySubject(ofEvent), setup(std::move(how)) {}

    virtual Value recordKeeper() const = 0;    // the store that holds `MinisterData`

    static Value describeFighter(const Value& ministerId, const Value& minister);    // as a battle shows him
    static Value fighterIn(const Value& fight, const Value& ministerId);             // of its `AtkMinisterInfo`
    static Value battleRecord(const Value& fight, const Value& ids, const Value& infoById, const EnemyTeam& enemies);

private:
    const Setup setup;
};
