// What the player owns apart from the resources. The lists are those of the login data record, changed in place.
#pragma once
#include "modules/Module.h"
#include "modules/player/item/ItemCatalogue.h"

#include <utility>

class ItemMod : public Module, public ItemCatalogue {
public:
    // Looking up
    Value getTbItemData() const { return items; }    // whose records may be changed, but not the list
    Value getItemInfo(const Value& itemType, const Value& itemId) const;
    std::int64_t getItemNum(const Value& itemType, const Value& itemId, const Value& activityId = {}) const;
    bool holds(const Value& cost, const Value& activityId = {}) const;    // as many as {type, id, count} asks for
    Value getItemListWithItemType(const Value& itemType) const;

    // Changing. An item whose count falls to 0 goes, unless it is kept.
    void addItemNum(const Value& itemType, const Value& itemId, const Value& count, const Value& expireTime = {},
        const Value& isTimeLimit = {});
    void reuduceItemNum(const Value& itemType, const Value& itemId, std::int64_t count, bool keep = false);
    void updateItemNum(
        const Value& itemType, const Value& itemId, const Value& count, bool keep = false, Value record = {});
    void deleteNullItem(const Value& itemType = {}, const Value& itemId = {});
    void addItemInfo(const Value& headFrame);

    // What replies bring: awards are gains, what is left after a cost are totals, gold and silver among them. An entry
    // is keyed {ItemType, ItemId, Count} or a list of these three. Items of an event are counted under the entry's own
    // `ActivityId`, or else under the given one.
    void saveAwardList(const Value& awards, const Value& activityId = {});
    void saveAward(const Value& award, bool silent = false);            // in its keyed form
    void receive(const Value& awards, const Value& activityId = {});    // saves them and shows the award effect
    void takeLeft(const Value& left, const Value& activityId = {});     // one entry or a list of them
    void updateGoldAndItem(const Value& left, const Value& activityId = {});
    static Value getItemInfoDict(const Value& entry);      // in its keyed form
    static Value getItemInfoList(const Value& entry);      // as a list of the three
    static Value changeItemNumToDic(const Value& left);    // one entry or a list of them, in the keyed form

    // Items of cross-server activities: records {ActivityId, ItemType, ItemId, Count}
    Value getCrossItemActivity(const Value& key) const;
    std::int64_t getCrossItemActivityNum(const Value& key) const;
    Value getCrossItemActivityWithType(const Value& activityId, const Value& itemType) const;
    void updateCossItemActivity(const Value& record);
    void addCrossItemActivity(const Value& record);

    // Gifts of other players
    enum GiftUse { list = 1, markReceived, add };
    Value useGiftItemData(GiftUse use = list, const Value& argument = {});
    std::pair<Value, int> getGiftItemData();         // the first gift that waits, and how many do
    void setGiftItemData() { useGiftItemData(); }    // these two only read the list
    void addGiftItemData() { useGiftItemData(); }

    // Treasures
    Value getTreasureInfo(const Value& itemId) const;
    Value getTreasureAllInfo() const { return login.treasures; }
    Value getAllTreasureAtt() const;
    void updateTreasureUseNum(const Value& itemId, const Value& useCount);
    void addTreasureNum(const Value& itemId, std::int64_t count);

    // How often an item was unlocked
    std::int64_t getItemUnlockTime(const Value& itemType, const Value& itemId) const;
    void updateItemUnlockTime(const Value& record);

    // The bag's lists
    Value getSortTbItem(int tabId);
    Value getSortedProps() const;
    Value getItemGearExchange(const Value& itemType, const Value& itemId, const Value& count) const;
    Value getAllGearExchangeList() const;
    Value getCollectionBoxItemSort(const Value& itemType, const Value& itemId) const;

    void setComposeSelectFlag(bool flag) { login.composeSelect = flag; }
    bool getComposeSelectFlag() const { return login.composeSelect; }

private:
    // What begins anew with every login.
    struct Login {
        Value gifts, treasures = Value::table();
        bool composeSelect = true;
    };

    void init() override;
    Value find(const Value& itemType, const Value& itemId) const;
    void append(const Value& item);
    void drop(const Value& item);
    void applyAward(const Value& award);
    Value bagRow(const Value& item);
    bool isInBag(const Value& item) const;

    Login login;
    Value items, crossItems;
    mutable Value found;                    // the items by type and id, none after some have gone
    Value unlistedRows = Value::table();    // made up for items that TcItem does not know
};

inline ItemMod& itemMod() { return module<ItemMod>(); }
