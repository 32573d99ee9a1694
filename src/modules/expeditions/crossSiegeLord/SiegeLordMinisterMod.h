// The ministers as the event knows them: their health, their places, and who is free for a team.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"
#include "modules/expeditions/crossSiegeLord/members.h"
#include "modules/timed/StarBonus.h"

class SiegeLordMinisterMod : public siegeLord::Subject {
public:
    using MapPoint = siegeLord::MapPoint;

    // Records {MinisterId, MinisterStatus, HP, MaxHP, RefreshTime, ...}. Every load of the map adds those of the attack
    // team once more; of a minister's records only the last one counts.
    void initCrossSiegeLordMinisterData();
    void updateMinisterData(const Value& reply);    // replaces, but adds none
    Value getSiegeLordMinisters() const;
    Value getCrossSiegeLordMinisterData(const Value& ministerId) const;
    void updateMinisterStatus(const Value& ministerId);           // he has recovered
    void updateSiegeLordMinisterInfo(const Value& ministerId);    // he has recovered, as his teams show him

    // As members of teams
    bool getSiegeLordMinisterIsAtcFlag(const Value& ministerId) const;
    std::pair<Value, Value> getSiegeLordMinisterInfo(const Value& ministerId) const;    // the member, and the team's id
    StarBonus getSiegeLordStarMinisterAddNum(const Value& teamId, const Value& ministerId) const;
    struct Health {
        std::int64_t most, now, fromBuffs;
        bool operator==(const Health&) const = default;
    };
    Health getSiegeLordRealHp(const Value& ministerId) const;    // in the attack team, with talents and buffs

    // Places
    void initSiegeLordMinisterXY();
    void setSiegeLordMinisterXY(const Value& team);
    void sendToBaseCamp(const Value& ministerId);
    MapPoint getSiegeLordMinisterXY(const Value& ministerId) const;

    // Those who are down, by minister id: {slot or position of the record, when he recovers}
    Value downInAttackTeam() const;
    Value downInEvent() const;
    static bool getCrossSiegeLordDefendMinisterDieFlag(const Value& records);    // one of them still has to recover
    // The roster's own records: of those who recover with `RefreshTime`, of the wounded with `perHp`.
    enum class Ailing { wounded, recovering = 3 };
    Value getSpecialMinisterList(Ailing kind) const;

    // For the editor of a team; the records get the `Status` 0 as members, else 1. Members who are down are always listed.
    enum class Offered { idle = 1, members, both };
    Value candidatesFor(Offered offered, const Value& teamId = {}) const;
    // Members first, then the toughest
    Value getSiegeLordSortMinisterList(Offered offered, const Value& teamId = {}) const;
    Value outsideAttackTeam() const;
    Value geSiegeLordSyncMinisterFightChangeFlag() const;    // the ids of those whose power the event has not heard of
};

inline SiegeLordMinisterMod& siegeLordMinisterMod() { return module<SiegeLordMinisterMod>(); }
