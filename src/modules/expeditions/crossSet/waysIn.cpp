/*
 * Wraps callbacks in a scene change or a tracking event so that such steps can be nested, and
 * compares, looks up and announces the role level an activity asks for.
 */
#include "modules/expeditions/crossSet/waysIn.h"

#include "configs/CfgManager.h"
#include "modules/Module.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "scene/SceneManager.h"

namespace crossSet {
Callback<> toScene(const char* scene, Callback<> entered) {
    // The lambda copies the pointer, not the text, so `scene` must outlive the callback, as a
    // string literal does.
    return [=] {
        sceneManager().goTo(scene);
        entered();
    };
}

void track(const char* step, int value) {
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"][step], Value::list({value}));
}

Callback<> tracked(const char* step, int value, Callback<> entered) {
    return [=] {
        track(step, value);
        entered();
    };
}

bool hasLevel(const Value& level) { return roleMod().getRoleInfo("RoleLv").integer() >= level.integer(); }

Value levelLimit(int activityType) {
    // Without a configured limit, level 15 applies.
    return activityMod().getTcActivityLimitCfg(activityType)["RoleLvLimit"].integer(15);
}

void tellLevel(const char* table, const Value& level) {
    Module::toast(table, "JOIN_TIPS", {{"{roleLv}", roleMod().getRoleLvName(level)}});
}
}
