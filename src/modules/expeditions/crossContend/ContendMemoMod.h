// What the screens of the contest remember between them, and on this device.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/phases.h"

// Keeps small flags and values that screens set and read back, grouped by how long they last. The
// poster flag lies in the shared records, the login values and the popup flag in members kept for
// the event, and the device's marks go through LocalMarks without touching a member. Most
// accessors are plain reads and writes; the poster check also weighs the activity's times.
class ContendMemoMod : public crossContend::Subject {
public:
    Value getCrossContendPosterFlag() const { return records().posterFlag; }
    void setCrossContendPosterFlag(const Value& flag) { records().posterFlag = flag; }
    // Three things must hold together: a poster flag, a moment within the activity's run, and the
    // open part of its day.
    bool checkShowCrossContendPoster() const {
        return getCrossContendPosterFlag() && isNowBetween(activity()["StartTime"], activity()["EndTime"]) &&
               dailyPhase(activity()["OpenTime"], Edges::both).part == Daily::open;
    }

    // Until the next login
    Value getCrossContendLoginNotTip(Key tip) const { return login->silencedTips[tip]; }
    void updateCrossContendLoginNotTip(Key tip, const Value& value) { login->silencedTips.set(tip, value); }
    Value getCrossContendCacheData(Key name) const { return login->cache[name]; }
    void updateCrossContendCacheData(Key name, const Value& value) { login->cache.set(name, value); }
    bool getCanShowTipsStatus() const { return login->canShowTips; }
    void setCanShowTipsStuatus(bool can) { login->canShowTips = can; }
    bool getCrossContendSpecialFuncFlag() const { return login->specialFunction; }
    void setCrossContendSpecialFuncFlag() { login->specialFunction = true; }
    int getCrossContendFightIndex() const { return login->fightIndex; }
    void updateCrossContendFightIndex(int index) { login->fightIndex = index; }

    bool getUiPopupFlag() const { return *popupFlag; }
    void setUiPopupFlag(bool flag) { *popupFlag = flag; }

    // For the player, whatever the event
    static bool notHasCrossContendLocalData(Key mark) { return !LocalMarks("crossContendMain").get(mark); }
    // Static, and not part of Login, so init() leaves these marks standing.
    static void setCrossContendLocalData(Key mark) { LocalMarks("crossContendMain").set(mark); }

private:
    struct Login {
        // Tables from the start, because the setters write into them directly.
        Value silencedTips = Value::table(), cache = Value::table();
        bool canShowTips = false, specialFunction = false;
        int fightIndex = 1;
    };

    // Drops the Login values alone; popupFlag is not reset here.
    void init() override { login.clear(); }

    KeptForEvent<Login> login{*this};
    KeptForEvent<bool> popupFlag{*this};
};

inline ContendMemoMod& contendMemoMod() { return module<ContendMemoMod>(); }
