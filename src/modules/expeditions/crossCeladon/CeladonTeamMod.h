// The four teams of the celadon event, and what a battle shows of both sides. A team is named by its `TEAM_ENUM`; any
// other number is the defence.
#pragma once
#include "modules/timed/EventTeams.h"

class CeladonTeamMod : public EventTeams {
public:
    CeladonTeamMod();

    static constexpr int defence = 4;
    Value getCrossCeladonMinisterList(int team) const;    // a copy of its places
    StarBonus getCrossCeladonMinisterAddNum(int team, const Value& ministerId) const;
    StarBonus starBonusIn(int team, const Value& ministerId) const override {
        return getCrossCeladonMinisterAddNum(team, ministerId);
    }

    // `fight` is a reply or an affair. NPCs have lost what `damages` says, or else all that they lack.
    Value getCrossCeladonFightData(
        const Value& fight, int team, const Value& damages = {}, const Value& fakePlayerId = {}) const;

private:
    Value recordKeeper() const override { return event.activity(); }
};

inline CeladonTeamMod& celadonTeamMod() { return module<CeladonTeamMod>(); }
