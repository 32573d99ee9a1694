// The boss activity that returns in six themes.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

// Gathers what the screens of the boss activity share: its records, the player's choices, the red
// dots and the requests. The count, automatic use, status and shown rule are plain members of the
// module, so what one screen sets the next one reads, and it stays until a setter changes it.
// Requests hand their result to `done` instead of returning it.
class ReusableActivityMod : public Module {
public:
    Value getReusableActivity() const { return unbuilt(); }
    Value getRoleReusableActivity() const { return unbuilt(); }
    // Reads the id from the current record at each call, so there is no copy that could fall
    // behind it.
    Value getReusableActivityId() const { return getReusableActivity()["ActivityId"]; }
    Value getReusableActivityBoss(const Value& /*bossId*/ = {}) const { return unbuilt(); }
    Value getChangedReusableActivityBoss(const Value& /*theme*/) const { return unbuilt(); }
    Value getReusableActivityType(const Value& /*theme*/) const { return unbuilt(); }
    // The theme's items, and those the player has
    std::pair<Value, Value> getStoreHouseData(const Value& /*theme*/) const { return unbuilt(); }
    std::pair<Value, Value> getReusableActivityTime() const { return unbuilt(); }    // opening and closing of today
    std::pair<Value, Value> getReusableAwardRange() const { return unbuilt(); }      // personal, alliance
    Value getReusableExchangeCfg() const { return unbuilt(); }
    bool getIfReusableActivityLastDay() const { return unbuilt(); }
    bool ifBossLevelIsMax() const { return unbuilt(); }
    bool christmasTreeShowNotice(const Value& /*theme*/) const { return unbuilt(); }

    // What the screens choose
    Value getChooseItem() const { return unbuilt(); }    // the item that attacks use
    void setChooseItem(const Value& /*itemId*/ = {}) { unbuilt(); }
    int getReusableActivityChooseTimes() const { return times; }
    // Takes the count as it is given, so limits have to be applied by the caller.
    void setReusableActivityChooseTimes(int count) { times = count; }
    bool getReusableActivityAutoUseItem() const { return autoUse; }
    void setReusableActivityAutoUseItem(bool flag) { autoUse = flag; }
    Value getReusableActivityStatus() const { return phase; }
    // Kept as a `Value` and not interpreted here, so its meaning is a matter between the screens
    // that set and read it.
    void setReusableActivityStatus(const Value& status) { phase = status; }
    bool getHasShowRule() const { return ruleShown; }
    // Held in memory alone: a newly created module starts with false again.
    void setHasShowRule(bool flag) { ruleShown = flag; }

    // Red dots
    std::pair<bool, Value> getReusableRankRedPint() const { return unbuilt(); }
    bool reusableActivityShowRedPoint() const { return unbuilt(); }
    bool getReusableActivitySilverPoint() const { return unbuilt(); }
    void setReusableActivitySilverPoint(const Value& /*flag*/) { unbuilt(); }
    void setSilverPoint(const Value& /*flag*/) { unbuilt(); }
    void setReusableRedPoint() { unbuilt(); }

    // Requests
    void enterReusableActivityOutside(Reply done) { done(unbuilt()); }
    void enterReusableActivity(Reply done) { done(unbuilt()); }
    void useReusableActivityItem(const Value& /*itemId*/, Reply done, Callback<> /*failed*/ = {}) { done(unbuilt()); }
    void buyReusableItem(const Value& /*itemId*/, int /*count*/, Reply done) { done(unbuilt()); }
    void itemsExchange(const Value& /*row*/, int /*count*/, int /*index*/, Reply done) { done(unbuilt()); }
    void getBossAwardBox(int /*index*/, Reply done) { done(unbuilt()); }
    void getReusableActivityBossHp(int /*rollType*/, Reply done) { done(unbuilt()); }
    void getReusableRank(const Value& /*activityId*/, Reply done) { done(unbuilt()); }
    // Starts at 1, which makes `alliance` 2; reordering the names would change their numbers.
    enum class Ranking { personal = 1, alliance };
    void getReusableRankData(Ranking /*ranking*/, Reply done) { done(unbuilt()); }
    void getReusableActivityAward(const Value& /*activityId*/, Ranking /*ranking*/, Reply done) { done(unbuilt()); }

private:
    // Starts at 1, so a screen that reads it before a choice was made gets a count of one and not
    // zero.
    int times = 1;
    bool autoUse = false, ruleShown = false;
    // Empty until the first `setReusableActivityStatus`, so readers must be ready for a value
    // without content.
    Value phase;
};

inline ReusableActivityMod& reusableActivityMod() { return module<ReusableActivityMod>(); }
