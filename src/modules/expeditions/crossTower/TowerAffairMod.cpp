/*
 * Sends each move of the player as one numbered action and works the reply into the state of
 * CrossTowerMod. Simple moves go through collect, when the reply brings awards, or step, when it
 * does not; fights and some others have handlers of their own because they also touch marks, items
 * or the map. Awards are saved first, then the new state is taken over, and done comes after both,
 * so a screen that is called back reads the state after the move. Marks are kept by TowerHelpMod,
 * which is told here when one is dealt with.
 */
#include "modules/expeditions/crossTower/TowerAffairMod.h"

#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerHelpMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/shownAwards.h"

using namespace CROSS_TOWER_ACTIVITY;

namespace {
// These are the actions whose handlers below do not call saveAwards, each entered with an empty
// list of award fields. Keep the two in step when a move is added or begins to bring awards.
const AwardFields ofMovesWithoutAwards{{{20810, 20811, 20816, 20817, 20818, 20819, 20821, 20826, 20828}, {}}};

// Both callbacks are captured by value, since the refusal comes long after the calling method has
// returned. They are called without a test, so an empty one has to be harmless: collect and step
// leave refresh empty, and then a refusal with Refresh leads to failed alone.
Reply onFailure(Callback<> failed, Callback<> refresh = {}) {
    return [=](const Value& refusal) {
        if (refusal["Refresh"]) refresh();
        failed();
    };
}

// Writes the score into the award list of the reply itself, so done finds it there among the
// awards. Callers run saveAwards before this, which therefore does not meet the added entry.
void showAlliesScore(const Value& reply, const char* awards, const char* score) {
    reply.set(awards, withGains({{NUM_TYPE_ITEM::ALLIES_SCORE, reply[score]}}, reply[awards]));
}

// Only helping (4) and ownMarked (5) touch the lists; a plain fight (1) leaves them alone. A
// helper's win takes the mark out, and a fight not won puts MarkData in its place. Without
// MarkData the call must be skipped, because replaceMark reads an empty mark as an order to remove
// it. An owner who does not win keeps his mark.
void updateMarks(const Value& affairId, int fightType, const Value& reply) {
    const bool isWon = reply["FightResult"] == 1;
    if (fightType == TowerAffairMod::ownMarked && isWon) towerHelpMod().forgetOwnMark(affairId);
    if (fightType == TowerAffairMod::helping && (isWon || reply["MarkData"]))
        towerHelpMod().replaceMark("AlliesFightMarkList", affairId, isWon ? Value() : reply["MarkData"]);
}
}

TowerAffairMod::TowerAffairMod() : DailySubject(crossTowerMod()) {}

void TowerAffairMod::collect(int action, Value fields, Reply done, Callback<> failed) {
    const auto agreed = [this, done](const Value& reply) {
        saveAwards(reply);
        event.takePartial(reply);
        done(reply);
    };
    play(action, std::move(fields), agreed, onFailure(failed));
}

// Does not save awards, so an action whose reply brings some belongs in collect. The actions sent
// through here all stand in ofMovesWithoutAwards.
void TowerAffairMod::step(int action, const Value& affairId, Reply done, Callback<> failed) {
    const auto agreed = [this, done](const Value& reply) {
        event.takePartial(reply);
        done(reply);
    };
    play(action, {{"AffairId", affairId}}, agreed, onFailure(failed));
}

void TowerAffairMod::attackPveNpc(
    const Value& affairId, int fightType, Reply done, Callback<> failed, Callback<> refresh) {
    const auto fought = [=, this](const Value& reply) {
        saveAwards(reply);
        // Comes before done, so a help screen redrawn from there no longer lists a fight that was
        // won.
        updateMarks(affairId, fightType, reply);
        event.takePartial(reply);
        done(reply);
    };
    play(20808, {{"AffairId", affairId}, {"FightType", fightType}}, fought, onFailure(failed, refresh));
}

void TowerAffairMod::attackPvpPlayer(
    const Value& affairId, const Value& enemyIndex, int fightType, Reply done, Callback<> failed, Callback<> refresh) {
    const auto fought = [=, this](const Value& reply) {
        saveAwards(reply);
        updateMarks(affairId, fightType, reply);
        event.takePartial(reply);
        // The scores for the attack and for the kill go into separate lists, each beside the
        // awards of its own kind.
        showAlliesScore(reply, "FightAwardList", "AtkAlliesScore");
        showAlliesScore(reply, "KillAwardList", "KillAlliesScore");
        done(reply);
    };
    play(20809, {{"AffairId", affairId}, {"FightType", fightType}, {"EnemyIndex", enemyIndex}}, fought,
        onFailure(failed, refresh));
}

void TowerAffairMod::refreshPvpPlayer(const Value& affairId, const Value& isForward, Reply done) {
    play(20810, {{"AffairId", affairId}, {"IsForward", isForward}}, [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        event.takePartial(reply);
        done(reply);
    });
}

// Only a mark on a BUFF affair, which is a trap, is stored at once, as TrapMark of the role. A
// marked fight does not enter the lists of TowerHelpMod here; they get it when
// getCrossTowerAssistList loads them.
void TowerAffairMod::markCrossTowerData(
    const Value& affairId, const Value& affairClass, Reply done, Callback<> failed) {
    const auto marked = [this, affairClass, done](const Value& reply) {
        if (affairClass == AFFAIR::BUFF && reply["MarkData"]) role().set("TrapMark", reply["MarkData"]);
        event.takePartial(reply);
        toast("CROSS_TOWER", "SUCESS_TIPS_TXT");
        done(reply);
    };
    play(20811, {{"AffairId", affairId}, {"AffairClass", affairClass}}, marked, onFailure(failed));
}

// The class is not sent to the server. It only decides whether the map is told to redraw its boss
// and treasure group, so a caller that leaves it out gets no such event. The event follows
// takePartial, so its listeners read the new state.
void TowerAffairMod::takeTowerFightAwardInHelpBox(
    const Value& affairId, Reply done, Callback<> failed, const Value& affairClass) {
    const auto taken = [=, this](const Value& reply) {
        saveAwards(reply);
        towerHelpMod().forgetOwnMark(affairId);
        showAlliesScore(reply, "AwardList", "KillAlliesScore");
        event.takePartial(reply);
        if (affairClass == AFFAIR::BOSS) eventManager().dispatchEvent("update_boss_and_treasure_group_in_map_event");
        done(reply);
    };
    play(20812, {{"AffairId", affairId}}, taken, onFailure(failed));
}

void TowerAffairMod::openCrossTowerChest(const Value& affairId, Reply done) {
    collect(20813, {{"AffairId", affairId}}, std::move(done));
}

void TowerAffairMod::getTreasureAwardPort(const Value& affairId, Reply done) {
    collect(20829, {{"AffairId", affairId}}, std::move(done));
}

void TowerAffairMod::fingerGuess(const Value& affairId, const Value& isForward, Reply done) {
    collect(20814, {{"AffairId", affairId}, {"IsForward", isForward}}, std::move(done));
}

void TowerAffairMod::gamblingStone(const Value& affairId, Reply done, Callback<> failed) {
    collect(20815, {{"AffairId", affairId}}, std::move(done), std::move(failed));
}

void TowerAffairMod::selectCrossTowerBuff(const Value& affairId, Reply done) { step(20816, affairId, std::move(done)); }

// Needs no takePartial of its own, as unityHandleSelectBuffData does that.
void TowerAffairMod::exchangeCrossTowerBuff(const Value& affairId, const Value& buffId, Reply done) {
    play(20817, {{"AffairId", affairId}, {"ChangeBuffId", buffId}}, [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        unityHandleSelectBuffData(reply);
        done(reply);
    });
}

void TowerAffairMod::giveUptCrossTowerBuff(const Value& affairId, Reply done) {
    play(20818, {{"AffairId", affairId}}, [this, done](const Value& reply) {
        unityHandleSelectBuffData(reply);
        eventManager().dispatchEvent("move_head_and_affair_pos");
        done(reply);
    });
}

// Serves exchanging and giving up a buff. NewBuffId 2 raises updateGoldenEffect and 3 raises
// updateNewBuff, both before the new state is taken, while any other id raises neither. The icons
// are asked for only when the reply has next affairs but no Column.
void TowerAffairMod::unityHandleSelectBuffData(const Value& reply) {
    constexpr int goldenBuff = 2, attackBuff = 3;
    if (reply["NewBuffId"] == goldenBuff) event.local().set("updateGoldenEffect", true);
    if (reply["NewBuffId"] == attackBuff) event.local().set("updateNewBuff", true);
    event.takePartial(reply);
    if (reply["NextAffairDict"].size() > 0 && !reply["Column"])
        eventManager().dispatchEvent("create_tower_affair_icon");
}

void TowerAffairMod::crossTowerUseVitLeaveTrap(const Value& affairId, Reply done) { leaveTrap(20819, affairId, done); }
void TowerAffairMod::getAlliesHelpToLeaveTrap(const Value& affairId, Reply done) { leaveTrap(20821, affairId, done); }

// Runs through step, so the role data is already up to date when the visit is told of the release,
// and done comes last.
void TowerAffairMod::leaveTrap(int action, const Value& affairId, const Reply& done) {
    const auto freed = [done](const Value& reply) {
        towerVisitMod().noteFreed();
        done(reply);
    };
    step(action, affairId, freed);
}

// There is no failed callback to pass on, so the caller hears of a refusal only when it carries
// Refresh. The empty mark given to replaceMark removes the ally's trap from the list.
void TowerAffairMod::helpAlliesLeaveTrap(const Value& affairId, Reply done, Callback<> refresh) {
    const auto freed = [this, affairId, done](const Value& reply) {
        saveAwards(reply);
        event.takePartial(reply);
        towerHelpMod().replaceMark("AlliesTrapMarkList", affairId, {});
        done(reply);
    };
    play(20820, {{"AffairId", affairId}}, freed, onFailure({}, refresh));
}

void TowerAffairMod::attackPveBoss(
    const Value& affairId, int fightType, Reply done, Callback<> failed, Callback<> refresh) {
    const auto fought = [this, done](const Value& reply) {
        saveAwards(reply);
        // The boss may stand among the next affairs of the role under the mark's AffairId. Its
        // stored entry is then updated in place with the content from the mark; if it is not
        // there, the table test skips the step.
        const Value mark = reply["MarkData"], boss = role()["NextAffairDict"][mark["AffairId"]];
        if (boss.isTable() && mark["AffairContent"]) boss.set("AffairContent", mark["AffairContent"]);
        event.takePartial(reply);
        done(reply);
    };
    play(20824, {{"AffairId", affairId}, {"FightType", fightType}}, fought, onFailure(failed, refresh));
}

void TowerAffairMod::getBossKillAwardPort(const Value& affairId, Reply done, Callback<> failed) {
    // By now collect has saved the awards and taken the state, so the mark is dropped only once
    // the claim has succeeded.
    const auto taken = [affairId, done](const Value& reply) {
        towerHelpMod().forgetOwnMark(affairId);
        done(reply);
    };
    collect(20825, {{"AffairId", affairId}}, taken, std::move(failed));
}

void TowerAffairMod::enterBossSecretPort(const Value& affairId, Reply done, Callback<> failed) {
    const auto entered = [this, done](const Value& reply) {
        // The flag is added on this side and must be set before takePartial, which carries it into
        // the role data with the rest of the reply.
        reply.set("EnterSecret", true);
        event.takePartial(reply);
        towerVisitMod().startForcePopEvent();
        done(reply);
    };
    play(20826, {{"AffairId", affairId}}, entered, onFailure(failed));
}

void TowerAffairMod::getBossSecretAwardPort(
    const Value& affairId, const Value& boxIndex, Reply done, Callback<> failed) {
    collect(20827, {{"AffairId", affairId}, {"Index", boxIndex}}, std::move(done), std::move(failed));
}

void TowerAffairMod::exitBossSecretPort(const Value& affairId, Reply done, Callback<> failed) {
    // Here done goes before the event, unlike in the other moves that dispatch one, so the text of
    // the boxes is updated after the caller has finished its own work.
    const auto left = [done](const Value& reply) {
        done(reply);
        eventManager().dispatchEvent("cross_tower_update_secret_box_txt");
    };
    step(20828, affairId, left, std::move(failed));
}
