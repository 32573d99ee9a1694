// What the player does with items: uses, sells, composes and gives them away. The server decides; what its reply brings
// is stored and shown, then the caller gets the reply. A refusal is a toast, after which nobody is called back.
#pragma once
#include "modules/Module.h"

class ItemUseMod : public Module {
public:
    // {ItemType, ItemId, ItemNum}. A package to choose from has its ChooseList, and with `notDelete` the record stays
    // when the last one is used.
    void useItem(const Value& item, Reply used = {});
    void sellItem(const Value& item, Reply sold = {});
    void useChooseGrowAndSkillPoint(const Value& itemId, const Value& ministerId, Callback<> done = {});

    // Rows of TcItemComposeCfg. Who can pay is asked before.
    void composeItem(const Value& row, Reply composed = {}, int times = 1);

    // {ItemId, DoType, Num}. What the monthly pass composes is stored by the caller.
    void composeOrResolvePeerage(const Value& peerage, Reply done = {}, int monthlyPrivilege = 0);
    void monthlyPassComposePeerage(const Value& peerage, Reply done = {});

    // Blessings for other players: to whom, {ItemId, ActivityType, ActivityId, ListType}, and a blessing itself,
    // {ReceiveRid, ItemId, ActivityType, ActivityId, ChooseId, UseType}. One that changed the player's head can be undone.
    void interactionItemTargetList(const Value& asked, Reply done = {});
    void getBlessBtnRed(const Value& asked, Callback<bool> answer);    // somebody can be blessed
    void useinteractionItem(const Value& blessing, Reply done = {});
    void reductionItem(const Value& headId, Reply done = {});

    // Gifts between players. `failed` runs after the toast.
    struct Gift {
        Value itemType, itemId;
        int count = 1;
        Value serverId, rid;    // who gets it
    };
    void sendGiftToRole(const Gift& gift, Callback<> sent = {}, Reply failed = {});
    void getGiftFromRole(const Value& giftId, Reply received = {}, Reply failed = {});

    void setNewestSendItemData(const Value& message) { newestSendItem = message; }
    Value getNewestSendItemData() const { return newestSendItem; }

private:
    void init() override { newestSendItem = {}; }

    Value newestSendItem;
};

inline ItemUseMod& itemUseMod() { return module<ItemUseMod>(); }
