// Paid gifts that the player's progress unlocks, each on sale for a while from then on.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class TimeLimitCashAwardMod : public Module {
public:
    static constexpr const char* productKind = "7";

    void askForData(Callback<> done = {});    // asks the server once in a login
    void enterMainView(Reply done);
    void clean();

    void setCashTimeLimitCfgList(const Value& list) { kept->rows = list; }
    Value getCashTimeLimitCfgList(const Value& giftId) const;
    static Value getCashTimeLimitGiftCondition(const Value& conditionId);
    static Value getCashTimeLimitRechargeInfo(const Value& amount);

    // Progress makes a gift pending; its screen unlocks it.
    void tellIfCanUnlock(int condition, const Value& progress);
    Value getUnlockCashTimeLimitId() const { return kept->pendingId; }
    void setUnlockCashTimeLimitId(const Value& giftId = {}) { kept->pendingId = giftId; }
    void unlockAward(const Value& giftId, Reply done, Reply failed = {});

    // The records of the unlocked gifts: all of them, that of one gift, or one field of it
    void setRoleRecordList(const Value& records);
    void setRoleRecordList(const Value& record, const Value& giftId);
    void setRoleRecordList(const Value& value, const Value& giftId, Key field);
    Value getRoleRecordByCashTimeLimitId(const Value& giftId) const;
    bool tellIfHasUnlock(const Value& giftId) const { return bool(getRoleRecordByCashTimeLimitId(giftId)); }

    // Those on sale, each with its row as `cashTimeLimitCfgList`; none without records. The others are dropped. They are
    // sorted once, so that no gift moves while the player looks, until `resetHasSort`.
    Value getRoleRecordList();
    void resetHasSort() { kept->isSorted = false; }
    Value getActivityOrder(const Value& giftId);    // its position among them
    Value getEndTime() const;                       // the next one

private:
    struct Kept {
        Value rows, records = Value::table(), canUnlock = Value::table(), pendingId;
        Value endedIds = Value::table();    // of dropped records: what they sold is not unlocked a second time
        bool isSorted = false;
    };
    struct Login {
        bool hasAsked = false;
    };

    void init() override { login = {}; }
    void takeLists(const Value& from);

    KeptForRole<Kept> kept;
    Login login;
};

inline TimeLimitCashAwardMod& timeLimitCashAwardMod() { return module<TimeLimitCashAwardMod>(); }
