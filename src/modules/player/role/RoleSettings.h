// The player's choices, and what syncs, pushes and payments tell about the account.
#pragma once
#include "value/value.h"

class RoleSettings {
public:
    // Whether a poster was told in this login to stay closed for today.
    bool getMainPosterCheckFlag() const { return flags.mainPosterCheck; }
    void setMainPosterCheckFlag(bool flag) { flags.mainPosterCheck = flag; }
    bool getExclusivePosterCheckFlag() const { return flags.exclusivePosterCheck; }
    void setExclusivePosterCheckFlag(bool flag) { flags.exclusivePosterCheck = flag; }
    // Without a value it is asked for.
    bool setGetActiveStorageStatus() const { return flags.activeStorage; }
    void setGetActiveStorageStatus(bool value) { flags.activeStorage = value; }

    // Who sees the player in the rankings: a value of 0 shows. Without a choice nothing is true.
    bool getSettingState(Key name, bool inverted = false) const;
    // Choices on this device: those of the player under a name of the screen's own, and one for everybody.
    bool getOneKeyState(Key name) const;
    void saveOneKeyState(Key name, bool value);
    Value getSpineEffectSetting() const;
    void saveSpineEffectSetting(const Value& value);

    // Names. Where they are reviewed, a new one is pending until the answer comes.
    bool getFreeRenameFlag() const { return flags.freeRename; }
    void setFreeRenameFlag(bool flag) { flags.freeRename = flag; }
    bool getIsAudit() const;
    bool getIsAuditing() const;
    void updateReviewRename(const Value& review);
    void updateReviewRenamePush(const Value& status, const Value& name, const Value& isFirst);

    // Posters of live shows: the entries of the last sync, or else of the login
    void setLiveActivity(const Value& entries) { flags.liveActivity = entries; }
    void setLiveActivitiesShowFlag(Key poster, bool isShown) { flags.shownPosters.set(poster, isShown); }
    Value getLiveActivitiesData() const;    // without those already shown, whose names are "PlatFormType_PosterId"

    Value getUnverifyOrderStatus() const;    // a purchase waits for its verification
    void setUnverifyOrderStatus(const Value& status);
    // The account binding to offer now: 1 phone, 2 identity, 3 mail, 4 social account, or false. Once a login.
    Value showGotoBoundBoxFlag();

protected:
    // What begins anew with every login.
    struct Flags {
        bool mainPosterCheck = false, exclusivePosterCheck = false, activeStorage = false, freeRename = false;
        bool wasBindingOffered = false;
        Value liveActivity, shownPosters = Value::table();
    };
    Flags flags;
};
