/*
 * Takes the player into the siege's main scene, on to the battle map and out again, and supplies
 * the rules and times shown to him. Entering and leaving the battle map both load the scene data
 * through `getCrossSiegeSceneData`. The first successful entry creates the visit, which remembers
 * the scene to return to and holds the push label of the battle map. The battle map can only be
 * entered during a visit, and leaving the siege ends in the remembered scene.
 */
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"

#include "configs/CfgManager.h"
#include "engine/display/Colour.h"
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/timed/joinLimit.h"
#include "scene/SceneManager.h"
#include "tools/time.h"

using namespace CROSS_SIEGE_STATUS;

namespace {
constexpr const char* rulesSeen = "tCrossSiegeRoleShowRule";
}

void CrossSiegeEntryMod::getCrossSiegeSceneData(Reply done, Callback<> failed) {
    // Without an event nothing is sent, and neither `done` nor `failed` runs.
    if (!eventId()) return;
    const auto loaded = [done](const Value& reply) {
        route(reply);
        if (reply["IsNewCrossSiege"]) stores().hasNewRules = true;
        done(reply);    // the first one begins the visit
        // With brigands on the map in the second or third battle, the fight data is fetched as
        // well, without waiting for the player to open the battle map. It has to follow `route`,
        // so that the check sees the period and store after this reply.
        if (stores().brigand["InMap"] && (periodNumber() == SECOND_BATTLE || periodNumber() == THIRD_BATTLE))
            crossSiegeFightMod().getCrossSiegeFightData({}, {.notLoading = true});
        // Has to come after `done`: on a first entry the visit does not exist before that, and the
        // count would be lost.
        if (visit()) visit()->record.merge(picked(reply, {"ElephantCount"}));
    };
    send(15701, {}, loaded, [failed](const Value&) { failed(); });
}

void CrossSiegeEntryMod::enterCrossSiegeScene(bool dropPushLabel, Callback<> failed, Callback<> entered) {
    const std::int64_t level = joinLimit(crossSiege::activityType, {.level = 15, .ministers = 0}).level;
    // Below the level only the message appears; neither `entered` nor `failed` runs.
    if (roleMod().getRoleInfo("RoleLv").integer() < level)
        return toast("CROSS_SIEGE", "CROSS_SIEGE_LIMIT", {{"{num}", level}});
    const auto arrive = [dropPushLabel, entered](const Value&) {
        // Created only once and before the scene changes, so a repeated entry does not overwrite
        // the scene to return to.
        if (!visit()) visit() = crossSiege::Visit{sceneManager().current()};
        if (dropPushLabel) visit()->battleGroup = {};
        stores().block.set("RedDot", false);
        entered();
        // Skips the change if the main scene is already showing.
        if (sceneManager().current() != mainScene) sceneManager().goTo(mainScene);
    };
    getCrossSiegeSceneData(arrive, failed);
}

void CrossSiegeEntryMod::enterCrossSiegeFightScene(Callback<> entered) {
    if (!visit()) return;
    crossSiegeFightMod().getCrossSiegeFightData([this, entered](const Value&) {
        if (!visit()) return;    // the player has left meanwhile
        // The label is held by the visit, so that `leaveBattleMap` or an entry with
        // `dropPushLabel` can let go of it.
        visit()->battleGroup = pushMod().addPushLabel(eventId());
        sceneManager().goTo(fightScene);
        entered();
    });
}

void CrossSiegeEntryMod::leaveBattleMap() {
    if (visit()) visit()->battleGroup = {};
    getCrossSiegeSceneData({});
}

void CrossSiegeEntryMod::exitCrossSiegeScene() {
    // Read before `clean`, as the visit may be gone afterwards. Without a visit the previous scene
    // is the target.
    const std::string target = visit() ? visit()->preScene : sceneManager().previous();
    clean();
    sceneManager().goTo(target);
}

bool CrossSiegeEntryMod::getShowRuleFlag() const {
    // Seen events are listed by role id, so each role on this device is shown the rules of an
    // event for itself, and only during the sign-up.
    return eventId() && periodNumber() == APPLY &&
           !containsId(archiveMod().getLocalData()[rulesSeen][roleMod().getRid().text()], eventId());
}

void CrossSiegeEntryMod::saveShowRuleFlag() const {
    if (!eventId()) return;
    const Value seen = archiveMod().getLocalData().make(rulesSeen).make(roleMod().getRid().text());
    // An event already listed is not added twice. The push changes the local data itself, which
    // `save` then writes.
    if (!containsId(seen, eventId())) seen.push(eventId());
    archiveMod().save();
}

Value CrossSiegeEntryMod::getNewOrOldRulerForCrossSiege() const {
    constexpr int onBrigands = 6;
    // The sections are copied because the steps below change them, which would otherwise alter the
    // loaded texts for good.
    const Value texts = cfgManager().contents("CROSS_SIEGE"), sections = tableOr(texts["RULE_INTRODUCE"].copy());
    if (!checkMainKeyIsExit()) {
        // The old rules are laid over the current ones: entries with the same key are replaced,
        // the others stay. Old sections without a current counterpart are passed over, and the
        // section on the brigands is taken out.
        for (const auto& [number, old] : texts["RULE_INTRODUCE_OLD"].fields())
            if (const Value section = sections[number]) section.make("RULES").merge(old);
        sections.remove(onBrigands);
    }
    return {{"RULE_INTRODUCE_TITLE", texts["RULE_INTRODUCE_TITLE"]}, {"RULE_INTRODUCE", sections}};
}

Value CrossSiegeEntryMod::getCrossSiegeActivityTimeData() const {
    // Each pair is the placeholder and the activity's field. The placeholders differ in the case
    // of their first letter, so they must be kept exactly as the texts spell them.
    constexpr std::pair<const char*, const char*> times[] = {{"startTime", "StartTime"},
        {"applyEndTime", "ApplyEndTime"}, {"deployEndTime", "DeployEndTime"},
        {"firstBattleStartTime", "FirstBattleStartTime"}, {"firstBattleEndTime", "FirstBattleEndTime"},
        {"secondBattlePrepareStartTime", "SecondBattlePrepareStartTime"},
        {"SecondBattleStartTime", "SecondBattleStartTime"}, {"SecondBattleEndTime", "SecondBattleEndTime"},
        {"thirdBattlePrepareStartTime", "ThirdBattlePrepareStartTime"},
        {"thirdBattleStartTime", "ThirdBattleStartTime"}, {"thirdBattleEndTime", "ThirdBattleEndTime"},
        {"awardEndTime", "AwardEndTime"}};
    const Value activity = stores().activity;
    // Each value is a pair of text and colour, the number of participants as well as the times.
    const Value values{{"actorNum", Value::list({activity["ActorNum"].integer(), Colour::value})}};
    for (const auto& [placeholder, field] : times)
        values.set(placeholder, Value::list({dateToString2(activity[field], DateForm::dateAndTime), Colour::value}));
    return {{"replaceTxt", values}};
}
