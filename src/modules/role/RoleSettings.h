// The player's choices, and what syncs, pushes and payments tell about the account.
#pragma once
#include "modules/unbuilt.h"
#include "value/value.h"

class RoleSettings {
public:
    // Whether a poster was told in this login to stay closed for today.
    bool getMainPosterCheckFlag() const { return flags.mainPosterCheck; }
    void setMainPosterCheckFlag(bool flag) { flags.mainPosterCheck = flag; }

    void updateReviewRename(const Value& /*review*/) { unbuilt(); }
    void updateReviewRenamePush(const Value& /*status*/, const Value& /*name*/, const Value& /*isFirst*/) { unbuilt(); }
    void setLiveActivity(const Value& /*entries*/) { unbuilt(); }
    Value getUnverifyOrderStatus() const { return unbuilt(); }
    void setUnverifyOrderStatus(const Value& /*status*/) { unbuilt(); }
    Value showGotoBoundBoxFlag() { return unbuilt(); }    // the account binding to offer now, or false

protected:
    // What begins anew with every login.
    struct Flags {
        bool mainPosterCheck = false;
    };
    Flags flags;
};
