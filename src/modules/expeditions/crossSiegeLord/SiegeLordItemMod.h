// The warehouse: the event's items, and what they do for ministers, teams and vitality.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

class SiegeLordItemMod : public siegeLord::Subject {
public:
    std::int64_t countOf(const Value& itemId) const;
    std::int64_t getCrossSiegeLordVitItemNum(const Value& addType = {}) const;    // without a kind, of vitality
    Value getCrossSiegeLordLimitItem() const;                                     // all that the player has, by id
    bool getCrossSiegeLordLeftLimitTimeItemFlag() const { return getCrossSiegeLordLimitItem().size() > 0; }
    bool getCrossSiegeLordShowLimitTimeItemFlag() const;    // the last day is on, and something would be lost

    // Tabs. The first also lists what the player lacks. A dot changes only when it is set, and not on an empty tab.
    static constexpr int tabCount = 3;
    static Value getItemTypeList(int tab, const char* field = nullptr);    // the rows, or one field of each
    Value getItemTypeTbList(int tab) const;
    bool setWareHouseTabRed(int tab, std::optional<bool> status = {});    // works it out, unless it is given
    bool getWareHouseTabRed(int tab) const { return bool(role()["wareRed"][tab]); }
    bool getWareHouseRed() const;

    // On a minister
    std::int64_t getMinisterUseMax(const Value& ministerId, const Value& itemType, const Value& itemId) const;
    // The percent of his health that so many restore, or the seconds that he would still have to wait.
    std::optional<double> getRecoverMinisterHp(const Value& ministerId, const Value& item, std::int64_t count) const;
    bool getSpecialItemAttckMinister(const Value& ministerId, const Value& item) const;    // it may be used on him

    struct Use {
        Value itemType, itemId, itemNum, teamId = {}, ministerId = {}, defRid = {};
    };
    void useWarehouseItem(const Use& use, Reply done = {});
    void useSpecialItemAward(const Value& items, Reply done = {});
    void getUseItemRecoverVit(std::int64_t count = 1, Reply done = {});
    void getSiegeLordVit(const Value& hopeVit, const Value& affairId, Reply done = {});    // of what allies share

    // Reviving several at once. The first hands on the items that it would take.
    static constexpr int ofAttackTeam = 1;
    void getCrossSiegeLordRecoverItem(int checkType, Reply done);
    void getCrossSiegeLordRecoverMinisters(int checkType, Reply done = {});
    void updateCrossSiegeLordUpdateTeamMinisterCd(const Value& records) const;    // tells who of them stands again

private:
    Value held() const;
    void takeUse(const Use& use, const Value& reply);
};

inline SiegeLordItemMod& siegeLordItemMod() { return module<SiegeLordItemMod>(); }
