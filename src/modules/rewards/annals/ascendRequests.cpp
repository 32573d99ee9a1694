/*
 * Talks to the server about an ascension and folds each reply into the activity's record and the
 * player's part in it. A visit starts in `enterAscendScene`, which fetches the scene, counts the
 * visit, takes a push label and, for the saint in the preparation stage, reports the holding
 * before the dialog opens. It ends in `endVisit`, after a leave request or a failed holding. In
 * between, the votes and the repeated heat queries update the same record.
 */
#include "enum/ANNALS_ASCEND_STAGE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/rewards/annals/AnnalsBoxMod.h"
#include "scene/annals/AnnalsUi.h"
#include "value/successors.h"

namespace {
// Collects the fields that change while people vote. `ReignHeat` is brought into the form that the
// record uses, so it must not be merged straight from a reply.
Value heatOf(const Value& reply) {
    const Value heat = picked(reply, {"AscendHeat", "IsSaintInMenu"});
    if (const Value byReign = reply["ReignHeat"]) heat.set("ReignHeat", AnnalsAscendMod::transformReignFormat(byReign));
    return heat;
}

// Shared by the requests that may answer with a changed activity. The record is updated before
// `done`, so the caller already reads the new state.
auto takingActivity(const Value& activityId, Reply done) {
    return [=](const Value& reply) {
        if (const Value activity = reply["ActivityCfg"])
            annalsAscendMod().updateCrossSaintAscendActivity(activity, activityId);
        done(reply);
    };
}
}

std::int64_t AnnalsAscendMod::getAscendLimitLv() {
    constexpr int ascension = 2009;
    return activityMod().getTcActivityLimitCfg(ascension)["RoleLvLimit"].integer();
}

bool AnnalsAscendMod::checkAscendLvLimit() { return roleMod().getRoleInfo("RoleLv").integer() >= getAscendLimitLv(); }

void AnnalsAscendMod::enterAscendScene(const Value& activityId, Callback<> entered) {
    // The level limit does not apply to the saint of this activity. Anyone else below it gets the
    // toast, and `entered` does not run.
    if (!checkAscendSaintRole(activityId) && !checkAscendLvLimit())
        return toast("ANNALS", "ASCEND_LV_LIMIT_PROMPT", {{"#{lv}#", roleMod().getRoleLvName(getAscendLimitLv())}});
    // It takes a reply that it ignores, so that it can also serve as the `done` of
    // `holdingAscend`.
    const auto open = [activityId, entered](const Value&) {
        annalsUi::showAscendDialog(activityId);
        entered();
    };
    getAscendSceneData(activityId, [=, this](const Value&) {
        login.visits++;
        login.pushGroup = pushMod().addPushLabel(activityId);
        // The stage is read only now, after the scene's reply has been stored. If the holding
        // fails, the visit is ended and the dialog does not open.
        const bool isPreparing = getAscendCurStage(activityId) == ANNALS_ASCEND_STAGE::STAGE_PREPARTION;
        if (isPreparing && checkAscendSaintRole(activityId))
            holdingAscend(activityId, open, [this](const Value&) { endVisit(); });
        else open({});
    });
}

void AnnalsAscendMod::leaveAscendScene(const Value& activityId, const Value& activityType, Callback<> left) {
    // The visit's number is fixed when the request is sent. If the player leaves visit 1 and
    // enters again before the answer, `visits` is 2 by then, so the late answer does not tear down
    // the new visit. `left` runs either way.
    leaveAscendSceneData(activityId, activityType, [this, left, visit = login.visits] {
        if (visit == login.visits) endVisit();
        left();
    });
}

void AnnalsAscendMod::endVisit() {
    eventManager().dispatchEvent("annals_ascend_scene_clean");
    login.pushGroup = {};
    login.isEntered = false;
}

void AnnalsAscendMod::getAscendSceneData(const Value& activityId, Reply done, Reply failed) {
    const auto agreed = [=, this](const Value& reply) {
        if (const Value activity = reply["ActivityCfg"]; activity.isTable()) {
            // The id in the reply wins over the one asked for, which is only the fallback.
            const Value id = activity["ActivityId"] ? activity["ActivityId"] : activityId;
            // Heat and the saint's details come beside the activity in the reply. They are merged
            // into it first, so that one update stores them together.
            activity.merge(heatOf(reply));
            activity.merge(picked(
                reply, {"SaintClothId", "ClothesColor", "BadgeDict", "SaintNickName", "BoxList", "ReceiveInfoDict"}));
            updateCrossSaintAscendActivity(activity, id);
        }
        // `std::exchange` stores the new id and hands back the former one. On a change of activity
        // the player's data is dropped, as it belonged to the other one, and this must precede
        // taking the new `RoleRecord`.
        if (isAnother(activityId, std::exchange(login.currentId, activityId))) login.role = Value::table();
        if (const Value role = reply["RoleRecord"]; role.isTable()) {
            // The record replaces the old one whole, so `SelfReceiveList` can only be merged in
            // afterwards.
            login.role = role;
            updateTAscendRoleData(picked(reply, {"SelfReceiveList"}), activityId);
        }
        annalsBoxMod().sortAscendBoxList(activityId);    // by what the player has opened, too
        login.isEntered = true;
        done(reply);
    };
    send(13530, {{"ActivityId", activityId}}, agreed, failed);
}

void AnnalsAscendMod::holdingAscend(const Value& activityId, Reply done, Reply failed) {
    send(13531, {{"ActivityId", activityId}}, takingActivity(activityId, done), failed);
}

void AnnalsAscendMod::selectAscendReign(const Value& activityId, const Value& reignId, Reply done) {
    send(13532, {{"ActivityId", activityId}, {"ReignCfgId", reignId}}, takingActivity(activityId, done));
}

void AnnalsAscendMod::voteAscendReign(const Value& activityId, const Value& reignIds, Reply done) {
    send(13533, {{"ActivityId", activityId}, {"ReignCfgIdList", reignIds}}, [=, this](const Value& reply) {
        // Votes and heat may come separately. Each is stored only if it is there, so a reply with
        // neither leaves the records untouched.
        if (reply["VoteStat"]) updateTAscendRoleData(picked(reply, {"VoteStat"}), activityId);
        if (const Value heat = heatOf(reply); heat.size()) updateCrossSaintAscendActivity(heat, activityId);
        done(reply);
    });
}

void AnnalsAscendMod::getContinuousAscendData(const Value& activityId, Reply done) {
    askQuietly(life, 13536, {{"ActivityId", activityId}, {"notLoading", true}}, [=, this](const Value& reply) {
        if (!reply) return;    // it is asked again shortly
        updateCrossSaintAscendActivity(heatOf(reply), activityId);
        done(reply);
    });
}

void AnnalsAscendMod::leaveAscendSceneData(const Value& activityId, const Value& activityType, Callback<> ended) {
    // The same handler serves success and failure, so a lost request cannot keep the player in the
    // scene.
    const auto end = [ended](const Value&) { ended(); };
    send(13537, {{"ActivityId", activityId}, {"ActivityType", activityType}}, end, end);
}

void AnnalsAscendMod::saintAntiqueCrossPopup(
    const Value& relativeId, const Value& activityType, Reply done, const Value& check) {
    send(13538, {{"RelativeActivityId", relativeId}, {"ActivityType", activityType}, {"IsCheckBuildSaint", check}},
        done);
}
