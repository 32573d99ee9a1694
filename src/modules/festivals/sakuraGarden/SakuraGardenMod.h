// The sakura garden: a seed is planted, grows through its stages and is gained. This module holds the event's state and
// tends the land; its tables, and its tasks and shop, have modules of their own.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/KeptForDay.h"

class SakuraGardenMod : public EventModule {
public:
    Value eventId() const override { return getActivityData()["ActivityId"]; }

    void setGardenLoginData(const Value& block);    // of the login or a sync, with its red flags
    Value getGardenLoginData() const { return login.block; }
    Value getActivityData() const { return login.block["ActivityData"]; }
    void setSakuraGardenData(const Value& changes) { login.garden.merge(changes); }
    Value getSakuraGardenData() const { return login.garden; }
    struct Tasks {
        Value list, claimedSteps;
    };
    struct Supply {
        Value purchases = Value::table();
        KeptForDay<Tasks> tasks;
    };
    Supply& supply() { return login.supply; }

    bool isStartActivity() const;
    bool isEndActivity() const;
    bool showIconStatus() const { return isStartActivity() && !isEndActivity(); }
    bool getRoleLvFlag() const;             // the player is high enough
    bool checkShowSakoraBoxFlag() const;    // the invitation, once a login
    void setShowSakoraBoxFlag(bool isShown) { login.isBoxShown = isShown; }

    void setRedData(const Value& flags) { login.reds.merge(flags); }
    Value getRedData() const { return login.reds; }
    bool getItemRed();
    bool getIconRedStatus();

    std::int64_t countOf(const Value& itemId) const;    // of a garden item
    int getSakuraGardenUseItem() const;                 // the table position of the first that the player has, or 0
    Value getChooseItem() const;                        // an item id
    void setChooseItem(const Value& itemId) { chosen = itemId; }

    // What the screens note until the next login
    void setUpgradeLandFlag(bool flag) { login.upgradeLandFlag = flag; }
    bool getUpgradeLandFlag() const { return login.upgradeLandFlag; }
    void setLackGoldFlag(bool flag) { login.lackGoldFlag = flag; }
    bool getLackGoldFlag() const { return login.lackGoldFlag; }
    void setRipeningFlag(bool flag) { login.ripeningFlag = flag; }
    bool getRipeningFlag() const { return login.ripeningFlag; }

    // What the device keeps for the player
    Value getSaveUseItem() const;    // {itemType, itemId}
    void setSaveUseItem(const Value& itemType, const Value& itemId);
    Value getRealGrowNeedTime() const;    // of the last planting
    void setRealGrowNeedTime(const Value& time);
    void setActivitySakuraLocalData(Key name = "Default") { marks("SakuraGarden").set(name); }
    bool checkActivitySakuraLocalData(Key name = "Default") const { return bool(marks("SakuraGarden").get(name)); }

    void enterSakuraGardenScene(Callback<> done);    // its tables first
    void enterSakuraGarden(Reply done);
    void getGardenRole(Reply done);
    void plantSakuraGarden(const Value& seedId, Reply done);
    void useCheatItem(const Value& itemId, std::int64_t count, Reply done, Callback<> failed = {});    // ripens it
    void getSakuraGardenAward(Reply done);                                                             // of a stage
    void gainSakuraGarden(Reply done, Callback<> failed = {});
    void upgradeSakuraLand(const Value& landId, Reply done);
    void getTargetAwardList(Reply done);

private:
    void init() override;
    void forgetEvent() override { login = {}; }
    void setAsSent(const Value& reply, std::initializer_list<const char*> names);

    struct Login {
        Value block = Value::table(), garden = Value::table(), reds = Value::table();
        Supply supply;
        bool isBoxShown = false, upgradeLandFlag = false, lackGoldFlag = false, ripeningFlag = false;
    };
    Login login;
    Value chosen;
};

inline SakuraGardenMod& sakuraGardenMod() { return module<SakuraGardenMod>(); }
