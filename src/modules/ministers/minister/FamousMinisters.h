// The events in which famous ministers are recruited.
#pragma once
#include "modules/KeptForRole.h"

class FamousMinisters {
public:
    void setTbFamousMinisterActivity(const Value& list) {
        if (list) activities->list = list;
    }
    Value getFamousMinisterActivityGroupId() const { return ofLogin[2]; }
    Value getFamousMinisterActivityData(Key field, const Value& groupId) const;
    Value famousMinisterNeedConfig(const Value& ministerId, const Value& groupId) const;    // what recruiting him takes
    Value getFamousActivityIdWithMinisterId(const Value& ministerId) const;

protected:
    Value ofLogin;    // later syncs do not change it

private:
    struct Activities {
        Value list;    // {GroupId, ActivityId, ConfigData: {minister id, what he takes} each}
    };
    KeptForRole<Activities> activities;
};
