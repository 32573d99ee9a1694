/*
 * Picks the story that is due for a guide scene, plays it as a tutorial and records it as seen.
 * Progress is one JSON text, read on each call; its flags decide the plot, and the tutorial's save
 * step sends the text back with that plot's flag set.
 */
#include "scene/activity/reusable/inside/storyGuide.h"

#include "classes/guide/Guide.h"
#include "classes/guide/scriptTexts.h"
#include "configs/CfgManager.h"
#include "enum/REUSABLE_ACTIVITY_GUIDE_SCENE.h"
#include "modules/activities/reusable/ReusableActivityMod.h"
#include "modules/player/guide/GuideMod.h"

namespace {
constexpr const char* progressName = "reusableActivityGuide";

Value plots() { return cfgManager()["reusableActivityGuidePolts"]; }

// By activity and guide scene, a flag for each plot: 1 once it was seen. Only the first activity ever gets an entry.
Value progressFor(const std::string& activityId) {
    const Value stored = guideMod().getSceneGuideId(progressName);
    // A stored 1 is taken to mean that there is no progress yet, so zeros are built: a scene with
    // two plots gets [0, 0] under the activity id.
    if (stored != 1) return Value::parse(stored.text());
    const Value progress = Value::table();
    for (const auto& [scene, ofScene] : plots().fields())
        for (int plot = 1; plot <= ofScene.size(); plot++) progress.make(activityId).make(scene).push(0);
    return progress;
}

// 0: none
int duePlot(const Value& guideScene, const Value& seen) {
    // On the last day plot 1 still comes first if unseen; plot 2 then waits for a later call.
    if (guideScene != REUSABLE_ACTIVITY_GUIDE_SCENE::GUIDE_SECOND_SCENE) return 0;
    if (seen[1].integer() == 0) return 1;
    return seen[2].integer() == 0 && reusableActivityMod().getIfReusableActivityLastDay() ? 2 : 0;
}
}

void createMainGuidePolt(const Value& guideScene, Callback<> onDone) {
    if (reusableActivityMod().getReusableActivityStatus() != ReusablePhase::open) return;
    const std::string activityId = reusableActivityMod().getReusableActivityId().text();
    const Value progress = progressFor(activityId), ofActivity = progress[activityId];
    // Saved progress without an entry for this activity gives plot 0, so `onDone` runs and no
    // story is told.
    const int plot = ofActivity.isTable() ? duePlot(guideScene, ofActivity[guideScene]) : 0;
    if (plot == 0) return onDone();
    const auto save = [=](const Value&, const Callback<>& saved, const Callback<>& refused) {
        ofActivity.make(guideScene).set(plot, 1);
        guideMod().updateSceneGuide(progress.json(), progressName, saved, refused);
    };
    Guide::start({.guideCfgs = withTexts(plots()[guideScene][plot]),
                     .getCurGuideId = [] { return 1; },
                     .updateNewbieGuide = save},
        std::move(onDone));
}
