// Calls for help within the alliance: marked fights and traps, the player's own and those of the others.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"

class TowerHelpMod : public DailySubject {
public:
    TowerHelpMod();

    // {MyFightMarkList, MyTrapMarkList, AlliesFightMarkList, AlliesTrapMarkList}; none before they were loaded.
    Value getCrossTowerMarkData() const { return kept->marks; }
    // The others' traps are the stored list itself; the fights are new lists {AlliesFightMarkList, MyFightMarkList}.
    enum View { traps, bossFights, playerFights, npcFights, allFights };
    Value getCrossTowerMarkData(int view) const;
    void cleanCrossTowerMarkData() { kept->marks = Value::table(); }

    // Puts a mark's new state in its place in one of the lists; with none it is taken out.
    void replaceMark(const char* list, const Value& affairId, const Value& mark);

    // The player has dealt with it, or has claimed what his allies have won there.
    void forgetOwnMark(const Value& affairId);

    static bool isOver(const Value& fight) { return fight["AffairStatus"] == 1; }
    static bool canHelpInFight(const Value& mark);
    static bool canHelpInTrap(const Value& mark);
    void checkAlliesHelpDataRed();    // works the dots out anew

    void getCrossTowerAssistList(const Value& markType, Reply done = {});
    void getCrossTowerSelfMarkRecord(const Value& affairClass, Reply done, Callback<> failed = {});

private:
    struct Marks {
        Value marks;
    };
    KeptForEvent<Marks> kept{*this};    // they outlive a login
};

inline TowerHelpMod& towerHelpMod() { return module<TowerHelpMod>(); }
