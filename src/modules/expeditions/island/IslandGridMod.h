// The cells of the island on which the player stands, and the affair that he has in hand.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandGridMod : public island::Subject {
public:
    // The cells that were searched, by their numbers: {AffairType, AffairId, Status}
    enum CellStatus { open = 1, finished };
    static Value getIslandGridData() { return role()["SceneAffairDict"]; }
    static void setIslandGridData(const Value& cells, CellStatus status);    // none: the one on which he stands
    static void setGridStatusByAffair(const Value& affairId, CellStatus status);
    static Value getFreeGiftPosGrid();    // the number of any one of them

    static bool checkIslandFlashStatus();    // enough were searched to ask for new ones
    // The open fights: {PvENum, PvPNum, AllNum, EventIdList: their cells, NowAffairId if there is only one}
    static Value checkFightEventStatus();
    enum class FirstToDo { search = 1, finish, nothing };
    static FirstToDo checkSceneEventStatus();

    // {DefaultData: the reply, AffairType, AffairId, AffairCfgId, AffairRecord, AffairStatus, ShowBeforeList,
    // DealAwardList}
    Value getNowUseData() const { return affair->record; }
    void setNowUseData(const Value& changes) { affair->record.merge(changes); }
    void setCurrentAffair(const Value& reply);

    void refreshIslandData(Reply done);
    void searchIslandGird(int cell, Reply done, Reply failed = {});
    void searchTenTimeIslandGird(Reply done, Reply failed = {});
    void enterIslandGird(int cell, Reply done, Reply failed = {});    // one that was searched before

    void buyGoldBuff(const Value& affairId, const Value& buffId, Reply done, Reply failed = {});
    void buyDestinyBuff(const Value& affairId, const Value& destinyId, Reply done, Reply failed = {});

private:
    struct Affair {
        Value record = Value::table();
    };
    void init() override { affair.clear(); }
    void takeCell(const Value& reply);

    KeptForEvent<Affair> affair{*this};
};

inline IslandGridMod& islandGridMod() { return module<IslandGridMod>(); }
