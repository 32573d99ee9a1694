// Who holds the tiles in view, the terrain that the player has opened, and the events by which a map draws them.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

#include <vector>

class SiegeLordTileMod : public siegeLord::Subject {
public:
    using MapPoint = siegeLord::MapPoint;
    using Head = siegeLord::Head;

    // States {X, Y, Owner, LastOccupyTime, Me, Alliance, Enemy}. That of a terrain stands at its anchor.
    void getMoveSiegeLordAreData(MapPoint centre, Reply done = {});    // fetches those around a tile
    void setPointData(const Value& states);
    Value getCrossSiegeLordPointData(MapPoint at) const { return view->byPlace[at.key()][1]; }
    void updateCrossSiegeLordPointData(const Value& info);                     // only the fields that a state has
    std::optional<std::int64_t> getCrossSiegeLordFreeTime(Head head) const;    // until when it is protected, if it is
    Value getCrossSiegeLordCountryTerrainNum(const Value& terrainId) const;    // how many the player's country holds
    bool getSiegeLordPrestigeFlag(const Value& terrainId) const;               // the player has enough for it

    // The terrain that was last opened or fought on: the event's `PointData`
    void getSiegeLordAreData(MapPoint at, Reply done = {});
    void takePointInfo(const Value& info);                              // if there is one
    bool showCrossSiegeLordDropFlag() const;                            // the tile is somebody else's
    bool showCrossSiegeLordDefendFlag(const Value& terrainId) const;    // it is the player's own, and gives a buff
    Value getCrossSiegeLordNpcTeamId(const Value& terrainId) const;     // 0: players defend it
    Value showCrossSiegeFirstAward() const;    // {awards, {PERSON_SCORE, score}}; none once it was taken
    std::string getTerrainOwnerInfo() const;
    void updateSiegeLordOldClickPoint(const Value& tile) { role().set("oldSelectT", tile); }

    // What can be done on a tile on which so many enemies stand. A terrain without its marker takes no garrison.
    enum class Order { garrison = 1, attack, attackPlayers, enterCity, resumeAttack };
    std::vector<Order> getSiegeLordAreInfo(
        const Value& marker, const Value& terrainId, std::int64_t enemies, const Value& owner, MapPoint at) const;

    // Events, each named after the head of its terrain
    void initBuildingPointsCityTag() const;
    void updateSiegeLordPlotUi(MapPoint at, const Value& owner, std::optional<Head> head = {});
    void updateCrossSiegeTagPlotUi(MapPoint at, bool hidesArrow = false) const;
    void triggerCrossSiegeLordPointData(const Value& payload) const;    // lights up the team and the own tiles
    void noteGroundOfTeam();                                            // after a fight

private:
    struct View {
        Value states, byPlace;
    };

    void init() override { view.clear(); }
    void refreshPlots();
    static void noteOwned(MapPoint at) { cfg().make("myOwnerT").set(at.key(), at.pair()); }
    static void tellOfOwner(Head head, bool isOwn);
    static void tellOfCounts(Head head, const Value& state);

    KeptForEvent<View> view{*this};
};

inline SiegeLordTileMod& siegeLordTileMod() { return module<SiegeLordTileMod>(); }
