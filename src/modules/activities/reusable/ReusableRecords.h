// What the client knows of one edition of the boss activity, and what its screens have chosen.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/activities/reusable/ReusableSchedule.h"
#include "modules/timed/EventModule.h"

#include <utility>

class ReusableRecords : public EventModule {
public:
    struct Names {
        int actionBlock, itemType;
        const char *eventPrefix, *syncBlock, *itemTable, *themeTable;
    };
    const Names names;
    std::string eventName(const std::string& name) const { return names.eventPrefix + name; }

    Value getReusableActivity() const { return kept->activity; }
    Value getRoleReusableActivity() const { return kept->role; }
    void setReusableActivity(const Value& changes);    // tells the tickers if a boss has fallen meanwhile
    void setRoleReusableActivity(const Value& changes) { kept->role.merge(changes); }
    Value getReusableActivityId() const { return kept->activity["ActivityId"]; }
    Value eventId() const override { return getReusableActivityId(); }
    int theme() const { return int(kept->activity["ActivityType"].integer(1)); }
    Value getReusableActivityType(const Value& theme) const;
    std::pair<Value, Value> getReusableAwardRange() const;    // personal, alliance: each {from, to}

    // Today's opening and closing, as date-time texts
    std::pair<Value, Value> getReusableActivityTime() const { return kept->hours; }
    ReusableSchedule schedule() const;

    Value getReusableActivityBoss() const { return kept->bosses; }
    Value getReusableActivityBoss(const Value& bossId) const;    // the last one for an unknown id
    bool ifBossLevelIsMax() const;
    Value lastKill() const;    // as an entry of the tickers; none before the first
    enum BoxStatus { locked, claimable, claimed };
    Value getChangedReusableActivityBoss(const Value& theme) const;    // copies with `status` and `boxIndex`

    std::pair<Value, Value> getStoreHouseData(const Value& theme) const;    // its items, and those the player has
    std::int64_t getItemNum(const Value& itemId) const;
    std::int64_t purchasesLeft(const Value& itemRow) const;
    Value getReusableActivityUseItem() const;    // the first item that the player has, or 0

    // What the screens choose
    Value getChooseItem() const;    // the item that attacks use, or 0
    void setChooseItem(const Value& itemId = {}) { chosen = itemId; }
    int getReusableActivityChooseTimes() const { return times; }
    void setReusableActivityChooseTimes(int count) { times = count; }
    bool getReusableActivityAutoUseItem() const { return autoUse; }
    void setReusableActivityAutoUseItem(bool flag) { autoUse = flag; }
    ReusablePhase getReusableActivityStatus() const { return phase; }
    void setReusableActivityStatus(ReusablePhase status) { phase = status; }
    bool getHasShowRule() const { return ruleShown; }
    void setHasShowRule() { ruleShown = true; }

protected:
    explicit ReusableRecords(Names ofEdition) : names(ofEdition) {}
    void forgetEvent() override;
    void tell(const char* event, Value payload = {}) const;    // under the edition's name for it
    Value itemsOf(const Value& theme) const;
    bool isBoxClaimed(int boxIndex) const { return kept->role["HasBoxAwardList"][boxIndex] == 1; }

    struct Kept {
        Value activity = Value::table(), role = Value::table(), bosses = Value::table();
        std::pair<Value, Value> hours;
    };
    KeptForRole<Kept> kept;

private:
    Value chosen;
    int times = 1;
    bool autoUse = false, ruleShown = false;
    ReusablePhase phase = ReusablePhase::unknown;
};
