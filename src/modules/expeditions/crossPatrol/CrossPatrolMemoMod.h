// What the patrol's screens remember: for a login, for the player, and on this device for the event.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/KeptForEvent.h"

#include <deque>

class CrossPatrolMemoMod : public crossPatrol::Subject {
public:
    Value getCfgData() const { return login->settings; }
    void setCfgData(const Value& changes, bool reset = false) { crossPatrol::store(login->settings, changes, reset); }
    Value getCrossPatrolLordFlag(Key name) const { return login->lordFlags[name]; }
    void setCrossPatrolLordFlag(Key name, const Value& value) { login->lordFlags.set(name, value); }

    // Lines that wait for the marquee. Getting takes the oldest away.
    void setCrossPatrolMarqueeInfo(const Value& entry) { login->marquee.push_back(entry); }
    Value getCrossPatrolMarqueeInfo();    // takes the oldest
    void cleanCrossPatrolMarqueeInfo() { login->marquee.clear(); }

    // Positions in lists: the first as long as none is set.
    using Position = std::optional<int>;
    int getChooseIndex() const { return positions->index.value_or(1); }
    int getChooseMinisterListIndex() const { return positions->ministerList.value_or(1); }
    int getChooseMinisterIndex() const { return positions->minister.value_or(1); }
    int getChooseMinisterIdIndex() const { return positions->ministerId.value_or(1); }
    void setChooseIndex(Position position) { positions->index = position; }
    void setChooseMinisterListIndex(Position position) { positions->ministerList = position; }
    void setChooseMinisterIndex(Position position) { positions->minister = position; }
    void setChooseMinisterIdIndex(Position position) { positions->ministerId = position; }

    // Marks that last for the event. One that was never set is false, and one set without a value true.
    Value getCrossPatrolLocalData(Key mark = "quickChallenges") const;
    void setCrossPatrolLocalData(Key mark = "quickChallenges", const Value& value = {});

    // Marks that are true unless they were set today. With `ever` the answer is whether it was never set at all.
    Value getCrossPatrolLLocalSaveData(Key mark, bool ever = false) const;
    void setCrossPatrolLocalSaveData(Key mark, const Value& value);

private:
    struct Login {
        Value settings = Value::table(), lordFlags = Value::table();
        std::deque<Value> marquee;
    };
    struct Positions {
        Position index, ministerList, minister, ministerId;
    };

    void init() override { login.clear(); }

    KeptForEvent<Login> login{*this};
    KeptForRole<Positions> positions;
};

inline CrossPatrolMemoMod& crossPatrolMemoMod() { return module<CrossPatrolMemoMod>(); }
