// The player's teams of five: one that attacks, and any number that garrison what was taken.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"
#include "modules/expeditions/crossSiegeLord/members.h"

class SiegeLordTeamMod : public siegeLord::Subject {
public:
    using MapPoint = siegeLord::MapPoint;
    static constexpr int attacking = 1, defending = 2;    // team types

    // Teams {TeamId, X, Y, Ministers}
    Value getSiegeLordAtkTeamsData() const { return role()["AtkTeams"][1]; }
    Value getSiegeLordAtkTeamsTeamId() const { return getSiegeLordAtkTeamsData()["TeamId"]; }
    MapPoint getSieLordAtkTeamsPosData() const { return MapPoint::of(getSiegeLordAtkTeamsData()); }
    Value getSiegeLordAtkingAtk() const;
    Value getSiegeLordDefTeamsData() const;    // none if there is none
    Value allTeams() const;                    // the attack team first
    Value getSiegeLordTeamInfo(const Value& teamId) const;
    bool isAttackTeam(const Value& teamId) const;
    void updateSiegeLordTeamInfo(const Value& teamId, const Value& team);
    void updateSiegeLordDefTeamsData(const Value& teamId, MapPoint to);
    // Copies of those that could garrison a tile, with their `curPointFlag`, the highest first.
    enum Whereabouts { onTile = 1, elsewhere, atBaseCamp };
    Value getDealSiegeLordDefTeamsData(MapPoint at) const;

    // How many of the attack team still stand: always, if it has lost some, and if too few are left to fight.
    int getSiegeLordAtkTeamsHaveHpNum() const;
    std::optional<int> getSiegeLordShowAtkLessPopupFlag() const { return standingBelow(siegeLord::teamSize); }
    std::optional<int> getSiegeLordShowAtkEditFlag() const { return standingBelow(siegeLord::fewestToFight); }
    // True once fewer stand than a fight takes.
    bool showSiegeLordAtkTeamsIsDie() const { return getSiegeLordShowAtkEditFlag().has_value(); }

    // Forming and changing. A line-up is a list of members.
    static bool getSiegeLordMinisterCanBuildTeamFlag();
    bool getSiegeLordBuildAtkTeamFlag() const;    // the player should be asked to form the attack team
    bool getSiegeLordTeamChangeFlag(const Value& teamId, const Value& lineUp) const;
    void updateCrossSiegeLordReplaceMinister(const Value& teamId, const Value& lineUp, const Value& selection) const;

    void updateSiegeLordPreHeadPos(siegeLord::Head drawnAt) {
        role().merge({{"HeadX", drawnAt.x}, {"HeadY", drawnAt.y}});
    }
    void updateCrossSiegeLordAtkHead() const;    // tells the map to move the marker of the attack team

    void getSiegeLordAllTeamData(Reply done = {});
    // With a point the team is formed inside the royal city.
    void getSiegeLordBuildTeamData(int teamType, const Value& teamData, MapPoint at = {}, Reply done = {});
    void getSiegeLordUpdateTeamData(const Value& teamId, const Value& lineUp, const Value& updateType,
        const Value& selection = {}, Reply done = {});
    void getSiegeLordBreakTeamData(const Value& teamId, Reply done = {});    // it stays listed until all are fetched
    void getSiegeLordRefreshTeamData(Reply done = {});
    void getSiegeLordDispatchGarrison(const Value& teamId, MapPoint at, Reply done = {});

    // The teams on a terrain, page by page, into the event's `AtkTeamsInfo` or `DefendTeamsInfo`. No page: the next.
    void getSiegeLordEnemyList(MapPoint at, std::optional<int> page, int teamType, Callback<> done = {});
    void cleanSiegeLordList();

private:
    std::optional<int> standingBelow(int count) const;
    static bool refusesCity();
    static void tellCityIsLost(const Value& reply);
    void takeGarrisonAwards(const Value& reply) const;

    std::shared_ptr<std::pair<MapPoint, int>> listed;    // terrain and team type; pages asked under another are late
};

inline SiegeLordTeamMod& siegeLordTeamMod() { return module<SiegeLordTeamMod>(); }
