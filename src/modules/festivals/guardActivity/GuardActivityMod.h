// The twisted-egg draw: dragon beads of two kinds are spent on awards, and the uses of each kind climb a ladder.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class GuardActivityMod : public Module {
public:
    Value getTwistedEggActivity() const { return login.block; }
    Value getRoleRecord() const { return kept->role; }    // {StatData, AwardStatus}
    void setRoleRecord(const Value& record) { kept->role = tableOr(record); }
    Value getActivityCfg() const { return kept->activity; }    // {ConfigData: the stages {kind, uses}, AwardList}
    void setActivityCfg(const Value& record) { kept->activity = tableOr(record); }
    Value setOrGetOpenTime(const Value& time = {}) { return time ? kept->openTime = time : kept->openTime; }
    Value setOrGetCloseTime(const Value& time = {}) { return time ? kept->closeTime = time : kept->closeTime; }

    // Poster and popup come once a login.
    bool showAdvertiseBox() const;
    void setAdvertiseFlag(bool isShown) { login.isPosterShown = isShown; }
    bool getIsTwistedPopup() const { return login.isPopupShown; }
    void setIsTwistedPopup() { login.isPopupShown = true; }

    // The ladder of a kind of beads, 1 or 2
    std::int64_t getuseTime(int kind) const { return kept->role["StatData"][kind].integer(); }
    int getAwardIndex(int kind) const;      // the first unclaimed stage, else the highest; 0 if there is none
    std::int64_t getMax(int kind) const;    // the uses which that stage needs
    bool showRed() const;

    Value getTcItemTwistedEgg(const Value& itemId) const;
    Value getReusableActivityUseItem() const;    // the first bead that the player has, or 0
    Value getChooseItem() const;
    void setChooseItem(const Value& itemId) { kept->chosen = itemId; }

    Value getTcItemTwistedOutPutCfg(const Value& outputId, bool elseSecond = false) const;    // else the first row
    Value getTcItemTwistedOutPutMain(const Value& posterId, const Value& outputId) const;    // what the poster features
    Value getTwistePosterCfg(const Value& posterId) const;

    void enterActivity(Callback<> done);
    void twistedEgg(const Value& itemId, int count, Reply done);
    void getAward(int kind, Callback<> done);

private:
    void init() override;
    bool isClaimed(int stage) const;

    struct Login {
        Value block;
        bool isPosterShown = false, isPopupShown = false;
    };
    struct Kept {
        Value activityTime, role = Value::table(), activity = Value::table(), openTime, closeTime, chosen;
    };
    Login login;
    KeptForRole<Kept> kept;
};

inline GuardActivityMod& guardActivityMod() { return module<GuardActivityMod>(); }
