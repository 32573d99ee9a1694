// Where the items of the sakura garden come from: its daily tasks and its shop.
#pragma once
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/EventSubject.h"

// Has no state of its own: tasks and purchases are read from and written to
// sakuraGardenMod().supply().
class SakuraGardenSupplyMod : public EventSubject<sakuraGardenMod> {
public:
    std::int64_t getSubAchievementStatus(const Value& taskType) const;    // the steps claimed
    std::int64_t getSubAchievementAchieveNum(const Value& taskType, const Value& dayId) const;
    // The row must be one of the given day, since only that day's tasks are looked at.
    StepState getSakuraGardenBtnStatus(const Value& row, const Value& dayId) const;
    static Value sortSakuraGardenTask(const Value& entries) { return sortAchievements(entries); }
    // Does not run by itself after a reply; call it once the tasks or claimed steps have changed.
    void setAchievementTaskRed(const Value& dayId);

    Value getShopRoleRecord(const Value& productId) const;
    void setShopRoleRecord(const Value& purchase);

    void enterDailyTask(Reply done);
    void getDailyTaskAward(const Value& taskType, int step, Reply done);
    void enterSakuraGardenShop(Reply done);
    void buyShopItem(const Value& productId, std::int64_t count, Reply done);

private:
    Achievements tasksOf(const Value& dayId) const;
    // Takes the award list as the server sent it and leaves it unchanged.
    void stock(const Value& awards);
};

inline SakuraGardenSupplyMod& sakuraGardenSupplyMod() { return module<SakuraGardenSupplyMod>(); }
