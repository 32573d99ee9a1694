/*
 * Brings the player into the festival, supplies the other subjects with data and reports the
 * passing of stages. Entering loads the main scene, and takeMainScene hands each block of the
 * reply to the subject that keeps it. Changes pushed while a scene request is under way are made
 * again after its reply, so that older data do not win. updateWholeActivityStage compares the
 * present stages with those last seen and dispatches events for the differences, and
 * getMainRedStatus gathers the subjects' states into one red dot.
 */
#include "modules/expeditions/naadam/NaadamVisitMod.h"

#include "enum/NAADAM_ACTIVITY.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/expeditions/naadam/NaadamAssistMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamLotteryMod.h"
#include "modules/expeditions/naadam/NaadamMysteryMod.h"
#include "modules/expeditions/naadam/NaadamPoolMod.h"
#include "modules/expeditions/naadam/NaadamRankMod.h"
#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "scene/SceneManager.h"

using namespace NAADAM_ACTIVITY;

namespace {
using Stage = NaadamMod::Stage;

void tell(std::initializer_list<const char*> events) {
    for (const char* event : events) eventManager().dispatchEvent(event);
}

// The stage numbers and event names that differ between the two fights, so that watch can serve
// both.
struct Fight {
    int fighting, tally;
    const char *start, *end;
};
constexpr Fight bossFight{NAADAM_BOSS_STAGE::BOSS_FIGHTING, NAADAM_BOSS_STAGE::TB_CLEAR, "naadam_boss_fighting_start",
    "naadam_boss_fighting_end"};
constexpr Fight secretFight{NAADAM_SECRET_STAGE::HOLDER_FIGHTING, NAADAM_SECRET_STAGE::TB_CLEAR,
    "naadam_secret_fighting_start", "naadam_secret_fighting_end"};

// Tells of a change once. From no stage to fighting gives the start event, from fighting to tally
// the end event, and from tally to result nothing, because the end was already told.
void watch(const Fight& fight, Stage before, Stage now) {
    if (now == before) return;
    if (now == fight.fighting) {
        tell({fight.start});
        // getMainRedStatus reads this flag: it lights the dot for a fight that is under way.
        naadamBossMod().setEnterBossScene(true);
    } else if (now == fight.tally || before == fight.fighting) {    // a suspended client may miss the whole tally
        tell({fight.end});
    }
}
}

bool NaadamVisitMod::getMainRedStatus() const {
    NaadamMod& festival = naadamMod();
    const Value drawReds = activity()["DrawRedInfo"];
    // These reds suffice by themselves, before it is checked that the activity exists or that the
    // player is qualified.
    if (activity()["ShowRed"] || drawReds[1] || drawReds[2]) return true;
    if (!festival.checkActivityExist() || !NaadamMod::isQualified()) return false;

    // Playing needs a role record as well as open play. Vitality, assistance and pools count only
    // while playing; an alliance award counts even without a role record.
    const bool isOpen = festival.isInOpenPlay(), isPlaying = isOpen && role();
    const auto [hasPersonAward, hasAllianceAward] = naadamRankMod().getRankRedPoint();
    const bool hasFight = naadamBossMod().getBossCurrentStage() || naadamSecretMod().getSecretCurrentStage();
    return (isPlaying && festival.getVit() >= festival.getRoleFullVit()) || naadamLotteryMod().checkLotteryRedPoint() ||
           naadamMysteryMod().checkTheMysteryRed() || (role() && hasPersonAward) || hasAllianceAward ||
           (isPlaying && (naadamAssistMod().getAssistAwardBtnRed() || naadamAssistMod().getAffairAwardRed())) ||
           (isPlaying && NaadamPoolMod::canUnlock()) || (isOpen && hasFight && naadamBossMod().getEnterBossScene()) ||
           login->secondSeasonRed;
}

void NaadamVisitMod::enterMainScene(Callback<> entered) {
    // A second call during an entry is dropped, and its `entered` does not run.
    if (entering.isOpen()) return;
    // Drops what was left waiting by an earlier entry that did not arrive; otherwise it would pop
    // up now.
    login->atArrival.clear();
    getSceneData(entering.answer([this, entered](const Value&) {
        pushes = pushMod().addPushLabel(eventId());
        if (!sceneManager().find(scene)) sceneManager().goTo(scene);
        entered();
        // The list is taken out before its callbacks run, so one that adds to atArrival cannot
        // disturb this loop.
        for (const Callback<>& show : std::exchange(login->atArrival, {})) show();
    }));
}

void NaadamVisitMod::levelMainScene() {
    endVisit();
    sceneManager().back();
}

void NaadamVisitMod::whenInside(Callback<> show) {
    if (sceneManager().find(scene)) show();
    else if (entering.isOpen()) login->atArrival.push_back(std::move(show));
}

void NaadamVisitMod::getSceneData(Reply done, bool skipsEndingAward) {
    // `redo` is made before the request leaves, so it covers the pushes that come between sending
    // and reply.
    send(17301, {}, [done, skipsEndingAward, redo = pushed.fromNow()](const Value& reply) {
        takeMainScene(reply, skipsEndingAward);
        // Must follow takeMainScene: the reply may be older than those pushes and would otherwise
        // overwrite them.
        redo();
        if (done) naadamLotteryMod().getLotteryAwardCfg([done, reply](const Value&) { done(reply); });
    });
}

void NaadamVisitMod::takeMainScene(const Value& reply, bool skipsEndingAward) {
    NaadamMod& festival = naadamMod();
    if (const Value claimed = reply["SecondAwardStatus"])
        seasonMod().setSecondStageStatus(NaadamMod::activityType, "secondAwardStatus", claimed);
    // Goes first because later steps read the stored data: setRankAwardData takes the activity's
    // times from naadamMod().
    festival.updateNaadamData(picked(reply, {"RoleRecord", "ActivityCfg"}));
    naadamSecretMod().takeAllianceId(reply["RoleRecord"]["AllianceId"]);
    if (const Value cfg = reply["ActivityCfg"]) naadamRankMod().setRankAwardData(cfg, reply);
    // The boss is kept in two places, in its own subject and in the activity record, and both must
    // change together. A reply without a boss leaves both alone.
    if (const Value boss = reply["BossInfo"]) {
        naadamBossMod().replaceBoss(boss);
        festival.updateCrossNaadamActivity({{"BossInfo", boss}});
    }
    festival.updateNaadamData(picked(reply, {"BossCleanTime"}));
    naadamRankMod().takeStandings(reply);
    raise("cross_naadam_update_tb_data");
    naadamBossMod().clearBossAwardStatus();
    // `skipsEndingAward` lets a caller refresh the data without receiving the award.
    if (reply["IsAward"] == 1 && !skipsEndingAward) naadamBossMod().receiveEndingAward();
    naadamAssistMod().setAffairAwardRed(bool(reply["AffairAwardRed"]));
}

void NaadamVisitMod::getSecondSceneData(Reply done) {
    send(17302, {}, [done, redo = pushed.fromNow()](const Value& reply) {
        naadamAssistMod().takePlayArea(reply);
        // Unlike the main scene's boss, the affair, prestige and boss are replaced here without a
        // test, so a block that the reply lacks is passed on as empty.
        naadamAffairMod().replaceAffair(reply["CurAffairData"]);
        naadamBossMod().replacePrestige(reply["PrestigeInfo"]);
        naadamBossMod().replaceBoss(reply["BossInfo"]);
        if (reply["KillNickName"]) naadamBossMod().updateBigBossInfo(picked(reply, {"KillNickName"}));
        naadamMod().updateNaadamData(picked(reply, {"BossCleanTime"}));
        redo();
        done(reply);
    });
}

void NaadamVisitMod::takePush(const Value& blocks) {
    // The change is made through `pushed` rather than directly, so that a scene reply still on its
    // way can be followed by it again.
    pushed.make([blocks] { naadamMod().updateNaadamData(blocks); });
}

void NaadamVisitMod::updateWholeActivityStage() {
    const Stages now{naadamMod().getActivityCurrentStage(), naadamMod().getDailyCurrentStage(),
        naadamBossMod().getBossCurrentStage(), naadamSecretMod().getSecretCurrentStage()};
    // Without an activity stage there is nothing to compare: these events go out at each such
    // call, and the stages last seen stay as they are.
    if (!now.activity)
        return tell({"naadam_activity_end", "close_minister_naadam_select_class", "cheatGuideClean",
            "cross_naadam_update_tb_data"});
    // On the first run nothing was seen before, so the present stages stand for the former ones
    // and no change is told. A player who logs in during a fight therefore gets no start event
    // from here.
    const Stages before = std::exchange(login->watched, now).value_or(now);
    if (now.daily != before.daily) tell({"naadam_daily_stage_change"});
    // Both conditions ask for a change into the stage, so the end is told on reaching the award
    // stage or the daily close, and not again each second while it lasts.
    if ((now.activity != before.activity && now.activity == NAADAM_ACTIVITY_STAGE::ACTIVITY_AWARD) ||
        (now.daily != before.daily && now.daily == NAADAM_DAILY_STAGE::ACTIVITY_CLOSE))
        tell({"naadam_activity_daily_end", "close_minister_naadam_select_class", "cheatGuideClean"});
    watch(bossFight, before.boss, now.boss);
    watch(secretFight, before.secret, now.secret);
}
