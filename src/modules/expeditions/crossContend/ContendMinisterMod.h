// The player's ministers as the contest knows them. Those who come back from a study are dead for a while.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"

class ContendMinisterMod : public crossContend::Subject {
public:
    enum State { dead, alive };

    // The living first, the strongest in front; then the dead, in the order in which they return.
    Value getCrossContendMinisterDate() const { return roster->ministers; }
    void updateCrossContendMinisterDate(const Value& ministers);    // adds nobody, unless nobody is known yet
    void updataCrossContendLearnMinisterStatus(const Value& id, State state, const Value& deathTime = {});
    Value getCrossContendSortMinisterList();
    Value getCrossContendAcademyMinisterIdListData() const;
    static Value getCrossContendRefactMinisterData(const Value& ministers);    // by their ids

    // The dead by their ids: {position in the list, when he returns, how long he is away}
    Value getCrossContendDieMinisterList();    // worked out anew
    Value getCrossContendDieneedReFreshT() const { return roster->deaths; }
    void updataCrossContendDieMinisterList(const Value& id) { roster->deaths.set(id.text(), {}); }

    // Reviving for gold
    struct Revival {
        int count;
        std::int64_t gold;
    };
    std::int64_t revivalPrice(const Value& minister) const;
    Revival calQuickRecoverConsume() const;    // of the five strongest
    void getCrossContendReviveMinisterInfoData(const Value& id, Callback<> done);
    void quickGetCrossContendReviveMinisterInfoData(Callback<> done);

    // Keeping up with the court
    struct Changes {
        Value changed = Value::table(), added = Value::table();    // ids; the added are among the changed
    };
    static Value getCrossContendRankMeetMinisterList();    // those of a rank that may take part
    Changes getCrossContendSyncMinisterChangeList() const;
    void getCrossContendUpdateMinisterData(const Changes& changes, Reply done);

private:
    struct Roster {
        Value ministers = Value::table(), deaths = Value::table();
    };

    void init() override { roster.clear(); }
    void revive(const Value& id);
    void renew(const Value& update, bool isAdded);

    KeptForEvent<Roster> roster{*this};
};

inline ContendMinisterMod& contendMinisterMod() { return module<ContendMinisterMod>(); }
