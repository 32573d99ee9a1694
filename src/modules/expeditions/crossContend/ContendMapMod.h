// The map of the academies: the way onto it, its points, and who holds them.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"
#include "net/OneRequest.h"

#include <map>
#include <optional>

class ContendMapMod : public crossContend::Subject {
public:
    static constexpr const char* scene = "scene.crossContend.crossContendScene";
    static constexpr int reach = 5;    // a view has the points up to this far from its middle
    enum Relation { player = 1, ally, stranger };
    struct Place {
        std::int64_t x = 0, y = 0;
        auto operator<=>(const Place&) const = default;
    };

    void enterMainScene(Callback<> entered = {});
    void leaveMainScene(Callback<> left = {});
    Callback<> leaving();    // for the scene, which may also go by another road
    bool isOnMap() const { return visit->isOnMap; }

    void getCrossContendMainSceneData(Callback<> done = {});
    Value getActorName() const { return visit->actorName; }    // none: the player does not take part
    Value getAllianceName() const { return visit->allianceName; }
    bool isFromAnotherDay() const;    // the main data

    void getCrossContendMapMoveInfoData(Place middle, Callback<> done = {});
    static Relation crossContendJudgeRelation(const Value& academy);    // of its occupant
    // Outside the day's hours an academy is shown free, and before them as not yet drawn empty.
    static void showByHours(const Value& academy);

    // The points {X, Y, Type, Id} by keys like "x12y30"
    Value getCrossContendMap();
    Value getPoint(Place place) { return getCrossContendMap()[keyOf(place)]; }
    void updateCrossContendMap(Place place, Key field, const Value& value) {
        tableOr(getPoint(place)).set(field, value);
    }
    void removeXYInBackupCoordinate(Place place) { getCrossContendMap().set(keyOf(place), {}); }
    void markPoint(Place place, const Value& occupantId, const Value& relation);
    static bool isAcademy(const Value& point);
    std::optional<Place> placeOf(const Value& academy);
    std::optional<Place> getPosId() { return placeOf(records().ownAcademy); }

private:
    using Places = std::map<std::pair<std::int64_t, std::int64_t>, Place>;    // by type and id
    struct Visit {
        bool isOnMap = false;
        Value actorName, allianceName, day;
        std::int64_t lastViewAsked = 0;    // in seconds of uptime, of the last one that was taken
    };

    void init() override { visit.clear(); }
    static std::string keyOf(Place place) { return "x" + std::to_string(place.x) + "y" + std::to_string(place.y); }
    void takeOwnMainData(const Value& reply);
    void takeAcademy(const Value& academy, const Places& places);

    KeptForEvent<Visit> visit{*this};
    KeptForEvent<Value> points{*this};
    OneRequest entry;
};

inline ContendMapMod& contendMapMod() { return module<ContendMapMod>(); }
