// Who fights for the spots: the player chooses one of the event's groups of ministers, and then a minister of it.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class CrossPatrolLineUpMod : public crossPatrol::Subject {
public:
    // The choices, none before they are made
    Value getCrossPatrolChooseGroup() const { return chosen("GroupId"); }
    Value getCrossPatrolChooseMinister() const { return chosen("MinisterId"); }
    int getCrossPatrolPvpMainShow() const;    // the step that comes next, a PVP_SHOW_INDEX

    // Ministers
    bool getCrossPatrolHaveMinisterFlag(const Value& ministerId) const;
    Value getCrossPatrolInSysTemMinisterData(const Value& ministerId) const;    // as the event took him
    bool getCrossPatrolDispatchedMinisterFlag(const Value& ministerId) const;
    int getCrossPatrolGetMinisterStatus(const Value& ministerId) const;    // a PVP_SELECT_FUNC_MINISTER_STATUS

    // Groups
    Value getCrossPatrolSubGroupData(const Value& groupId = {}) const;    // minister ids; by default of the chosen one
    bool getCrossPatrolGroupChooseFlag(const Value& groupId) const;       // somebody in it can fight
    Value getCrossPatrolSortGroupMinister(const Value& groupId) const;    // {ministerId, sortId}, the free ones first

    // Copies with `Rarity` and `TotalStar`, the rarest first: the rows of all ministers, and the records of the event
    Value getSortMinisterList() const;
    Value getMyMinisterList() const;

    void getCrossPatrolPvpData(Reply done);
    void getCrossPatrolPvpSelectGroupData(const Value& groupId, Reply done);
    void getCrossPatrolPvpSelectMinisterData(const Value& ministerId, Reply done);

private:
    static Value chosen(Key choice) { return pvp()[choice].integer() != 0 ? pvp()[choice] : Value(); }
};

inline CrossPatrolLineUpMod& crossPatrolLineUpMod() { return module<CrossPatrolLineUpMod>(); }
