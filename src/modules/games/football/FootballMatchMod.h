// Today's football matches, the players on the pitch, and the team that the player supports.
#pragma once

#include "modules/games/football/Subject.h"
#include "modules/timed/KeptForEvent.h"

class FootballMatchMod : public football::Subject {
public:
    // Each has its `MatchIndex`, `OnlyMatch`, and the sides `Red` and `Blue`: {TeamId, TeamName, TeamScore,
    // TeamSlogan, FirstInfo, TeamTotalAttr, TeamSupport}.
    Value getTodayMatchList() const { return today->matches; }
    Value getCurrentMatchInfo() const;
    void setMatchDataFormat(const Value& reply);
    static int getMatchTeamLiveStage(const Value& /*team*/) { return 4; }
    bool checkMatchResult() const;              // whether the server has decided every match
    Value getContributionsRidColors() const;    // in which the chat shows the teams' best supporters, by role id

    void setMemberInfo(const Value& bonuses);
    // The places of a set-up, each with its player: {teamId, concubineId, position, power, accurancy, moveSpeed}.
    enum SetUp { bothTeams = 1, training, trial };
    Value setAndGetPlayerCfg(const Value& match, SetUp kind) const;

    void checkTeamSupport(Callback<> then);    // the player is asked to choose a team first, if he has none
    bool checkTeamCanChoose(const Value& teamId) const { return containsId(role()["TeamIdList"], teamId); }
    void selectTeam(const Value& teamId, Reply done = {});

private:
    struct Today {
        Value matches = Value::table(), supportTeamId;
        Value members = Value::table();    // their strengths as fractions, by play id
    };

    void setPreLiveMatchList();

    KeptForEvent<Today> today{*this};
};

inline FootballMatchMod& footballMatchMod() { return module<FootballMatchMod>(); }
