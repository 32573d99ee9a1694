// The patrol's tower. It has no top: above the floors of its table those of the last stage repeat, each round as one
// more stage.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/KeptForEvent.h"

class CrossPatrolTowerMod : public crossPatrol::Subject {
public:
    // Floors. One that has no row is an empty record.
    void saveSurpassCrossPatrolTowerData();    // notes which floors repeat
    Value getSurpassCrossPatrolTowerData() const { return repeated->floors; }
    Value getSurpassIndexData(std::int64_t floor) const;    // the row that a floor above the table repeats
    Value getChangeFloorData(
        const Value& floor = {}) const;                 // with its own number and stage; by default the player's
    enum class Title { numbers = 1, withStageName };    // "4-1"
    std::string getFloorTitleInfo(const Value& floor, Title form = Title::numbers) const;
    // {floorData, award, strGain, strTitleName, strFlagName}
    Value getPatrolTowerFloorCfgData(std::int64_t floor) const;
    void setPatrolTowerNpcCfgData();
    Value getPatrolTowerNpcCfgData() const { return login->stages; }    // their awards, by `StageId`

    // The player in the tower
    Value getTowerMyInfo() const;    // {FloorInfo, NpcName}
    std::int64_t getLookMaxFloor() const;
    std::int64_t getAutoTowerNum() const;
    std::pair<std::int64_t, std::int64_t> getCurrentTowerScope() const;    // the heights between which the view lies
    static Value getTowerDisposeAward(const Value& awardLists);            // as one list
    bool wasEntered() const { return login->wasEntered; }
    void setTowerEntranceRedStatus(bool entered) { login->wasEntered = entered; }

    // Records
    Value getFirstRankListData() const { return login->leader; }    // whose `Score` is a floor
    void setFirstRankListData(const Value& changes, bool reset = false);
    std::int64_t getRankData() const { return login->rank; }
    void setRankData(std::int64_t rank) { login->rank = rank; }
    Value getPatrolTowerCfgData() const { return login->settings; }
    void setPatrolTowerCfgData(const Value& changes, bool reset = false);

    // A fight's awards and gifts are stored with the reply. `afterShow` offers the gifts, once.
    using Fought = Callback<Value /*reply*/, Callback<> /*afterShow*/>;
    void getCrossPatrolEnterIntoTower(Reply done);
    void getCrossPatrolLookNpcTower(const Value& floors, Reply done);
    void getCrossPatrolAttackNpcTower(Fought done) { fight(22721, done); }
    void getCrossPatrolAutoTower(Fought done) { fight(22723, done); }    // several floors

private:
    struct Login {
        Value stages = Value::table(), leader = Value::table(), settings = Value::table();
        std::int64_t rank = 0;
        bool wasEntered = false;
    };
    struct Repeated {
        Value floors = Value::table();
    };

    void init() override { login.clear(); }
    void takeRanks(const Value& reply);
    void fight(int action, Fought done);

    KeptForEvent<Login> login{*this};
    KeptForRole<Repeated> repeated;
};

inline CrossPatrolTowerMod& crossPatrolTowerMod() { return module<CrossPatrolTowerMod>(); }
