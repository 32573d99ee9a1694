// What the player asks of the server for equipment. The ministers' attributes follow with each reply.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class EquipRequestMod : public Module {
public:
    // The pieces of the store keep their wearers until `updateRoleEquipmentList` moves them.
    struct Replacement {
        Value askParams;
        Reply listener = {}, failListener = {};
    };
    void requestReplaceEquip(const Replacement& asked);

    // The failure callbacks of these three get nothing.
    void requestImproveEquipLv(const Value& uid, Reply done = {}, Callback<> failed = {}, std::int64_t levels = 1);
    struct Sacrifice {
        Value uids = Value::table();
        int filterType = 0;    // of the step's `EquipCost`
    };
    struct Improvement {
        Value equipmentUid;
        Sacrifice equipCostCfg = {};
        Reply listener = {};
        Callback<> failListener = {};
    };
    void requestImproveEquipStage(const Improvement& asked);
    void requestImproveEquipQuality(const Improvement& asked);

    void requestExchangeEquipAttributes(const Value& exchanges, Reply done = {});
    void shareEquip(const Value& uid, Callback<> done = {});
};

inline EquipRequestMod& equipRequestMod() { return module<EquipRequestMod>(); }
