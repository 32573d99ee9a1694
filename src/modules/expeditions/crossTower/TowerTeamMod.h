// The tower's two teams, one that attacks and one that helps the alliance, and what a battle shows of both sides.
#pragma once
#include "modules/timed/EventTeams.h"

class TowerTeamMod : public EventTeams {
public:
    TowerTeamMod();

    enum Team { attack = 1, assist };
    Value getCrossTowerMinisterList(int team) const;    // a copy of its places
    StarBonus getCrossTowerMinisterAddNum(int team, const Value& ministerId) const;
    StarBonus starBonusIn(int team, const Value& ministerId) const override {
        return getCrossTowerMinisterAddNum(team, ministerId);
    }
    bool getCrossTowerStarMinisterLocalData(const Value& mark) const;
    void setCrossTowerStarMinisterLocalData(const Value& mark) const;

    // `fight` is the reply together with the content of the affair: as `affairContent` for NPCs, as `AffairContent` for a
    // player. Players that the server made up have no snapshots of their ministers.
    enum Enemy { npcs = 1, player };
    Value getCrossTowerFightData(const Value& fight, int enemy, bool hasNoSnapshots = false, bool isHelp = false) const;
    // The five of a side as {MinisterId, MaxHP, Costume, DestinyWakeLv, getHP: what the fight has left them}
    static Value dealWithFightData(const Value& ministerIds, const Value& infoById, const Value& fight);

private:
    Value recordKeeper() const override { return role(); }
};

inline TowerTeamMod& towerTeamMod() { return module<TowerTeamMod>(); }
