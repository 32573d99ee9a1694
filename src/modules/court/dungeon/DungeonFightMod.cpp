/*
 * Fights the campaign's battles singly, in one go or in an automatic cycle. The reply to a single
 * fight changes progress, armies and awards at once, while its closing events and any newcomers
 * wait for the end of the show. The cycle runs from scheduleArea through fightNext to `fight`,
 * whose callback schedules the next area. `fighting` tells whether an answer is still awaited, and
 * renewing `autoCycle` cuts off the callbacks of the cycle before.
 */
#include "modules/court/dungeon/DungeonFightMod.h"

#include "modules/Module.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/LevelGainsMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "scene/SceneManager.h"
#include "ui/ItemUi.h"

namespace {
constexpr int byCampaign = 5;        // a condition of the time-limited cash gifts
constexpr int soldierItems = 202;    // as a type
constexpr double betweenFights = 500;

void tellLevelComplete() { Module::toast("DUNGEON", "LEVEL_COMPLETE"); }

void takeArmies(const Value& reply) {
    campaignRecord().set("EnemyArmyNum", reply["EnemyArmyNum"].integer());    // 0: a new army
    if (const Value left = reply["SelfArmyNum"]) roleMod().updateResource("Soldiers", left);
}

void save(const Value& awards) {
    if (awards) itemMod().saveAwardList(awards);
}

// At the reply, not after the show: a total that another reply brings meanwhile has these awards already.
// Only who joins the player waits for its end.
std::shared_ptr<HeldBack> saveGains(const Value& reply) {
    // The awards of the level, the fight and the unlocked buffs are saved as one list. The result
    // is empty if nobody has to wait.
    Value awards = joined({reply["NextLevelData"]["Awards"], reply["Awards"]});
    for (const Value& buff : reply["UnlockBuffData"].items()) awards = joined({awards, buff["Data"]});
    return newcomerQueue().saveAfterShow(awards);
}
}

// `done(true)` means that no fight was sent and a cycle should stop, `done(false)` that the reply
// has been taken. If the area is still resting, neither callback is called, which is why fightNext
// checks the rest itself beforehand.
void DungeonFightMod::fight(const Value& level, int area, Callback<bool> done, Callback<> failed) {
    if (!dungeonMod().judgeSoliders()) {
        done(true);
        return itemUi().showGetMoreBox(soldierItems);
    }
    // With a callback, the caller hears of it and decides what follows; only without one does the
    // player get the toast.
    if (!dungeonMod().judgeLevelComplete(level)) return done ? done(true) : tellLevelComplete();
    if (dungeonMod().getFightRest(area) > 0) return;

    const double shown = double(dungeonMod().getFightCd()) * 1000;
    const auto fought = [=, this](const Value& reply, const Value& sent) {
        const bool isWon = bool(reply["IsWin"]);
        if (isWon) {
            timeLimitCashAwardMod().tellIfCanUnlock(byCampaign, reply["Progress"]);
            levelGainsMod().addWin(area);
        }
        dungeonMod().noteFight(area, isWon);
        eventManager().dispatchEvent(
            "dungeon_fight", {{"phase", "began"}, {"areaIndex", area}, {"isWin", isWon}, {"fightCd", shown}});
        campaignRecord().merge(picked(reply, {"Progress"}));
        takeArmies(reply);
        if (reply["NextLevelData"]) levelGainsMod().levelWon();
        const auto newcomers = saveGains(reply);
        // Called before the show is over, so a cycle already plans its next area while this one is
        // still being shown.
        done(false);
        // The point that was fought, as it was sent. The record has moved on to the reply's
        // progress by now.
        const Value pointId = sent["PointId"];
        // A cooldown of 3 gives a show of 3000 and an end at 3100, just after it. A fight counts
        // as automatic if it was given a callback. Newcomers are let in after the closing events.
        performWithDelay(shown + 100, [=, this, isAuto = bool(done)] {
            endFight(area, reply, pointId, isAuto);
            if (newcomers) newcomers->apply();
        });
    };
    send(11302, {{"PosId", area}, {"PointId", dungeonMod().getDungeonProgress()}}, fighting.answer(fought),
        [=](Value) { failed(); });
}

void DungeonFightMod::endFight(int area, const Value& reply, const Value& pointId, bool isAuto) {
    const Value nextLevel = reply["NextLevelData"], buffs = reply["UnlockBuffData"];
    // If the level was won, its buffs are noted as the last ones; otherwise each is noted with the
    // point that brought it.
    for (const Value& buff : buffs.items()) {
        if (nextLevel) levelGainsMod().addLastBuff(buff["BuffId"]);
        else levelGainsMod().addBuff(buff["BuffId"], pointId);
    }
    eventManager().dispatchEvent("dungeon_fight",
        {{"phase", "ended"}, {"areaIndex", area}, {"awards", reply["Awards"]}, {"isWin", bool(reply["IsWin"])},
            {"nextLevelData", nextLevel}, {"unlockBuffData", buffs}, {"isAuto", isAuto}});
    if (!nextLevel) return;
    eventManager().dispatchEvent("dungeon_level_complete");
    // Comes after both events, so that their listeners can still read the gains of the level that
    // was won.
    levelGainsMod().forgetFinished();
}

void DungeonFightMod::fight2(Reply done, Callback<> onStat2) {
    const auto answered = [=](const Value& reply) {
        // A `Stat` of 2 is left to the caller, and any other than 0 is shown as a toast. In both
        // cases nothing of the reply is stored.
        if (reply["Stat"] == 2) return onStat2();
        if (reply["Stat"] != 0) return toast(reply["Info"].text());
        levelGainsMod().takeProgress(reply);
        timeLimitCashAwardMod().tellIfCanUnlock(byCampaign, reply["Progress"]);
        takeArmies(reply);
        // Level and experience are noted before the awards are saved, since these may raise them.
        // `RoleLv` is read afterwards, so the caller can show the step from old to new.
        reply.set("OldLvExpInfo", {{"Exp", roleMod().getRoleInfo("RoleExp")}, {"Lv", roleMod().getRoleInfo("RoleLv")}});
        save(reply["Awards"]);
        reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));
        done(reply);
    };
    netProtocol().action(
        11302, {{"PosId", 1}, {"PointId", dungeonMod().getDungeonProgress()}}, life.whileAlive(answered));
}

void DungeonFightMod::oneKeyPassDungeonScene(const Value& attackStatus, Reply done) {
    const Value fields = {{"Rid", roleMod().getRoleInfo("RoleGuid")}, {"AttackStatus", attackStatus}};
    send(11307, fields, [=](const Value& reply) {
        // A reply that names a cost in armies is not a result yet: the overlay gets the cost and
        // the caller's callback, and neither progress nor awards are touched.
        if (const Value cost = reply["AttackLostArmyNum"])
            return sceneManager().showOverlay(
                "dungeon.fightTipBox", {{"AttackLostArmyNum", cost}, {"listener", Value::handle(done)}});
        levelGainsMod().takeProgress(reply);
        // Merely a mark that the level was won, without the awards that a single fight's reply has
        // under this name.
        if (reply["is_win"] == 1) reply.set("NextLevelData", true);
        takeArmies(reply);
        if (const auto held = newcomerQueue().saveAfterShow(reply["Awards"]))
            reply.set("newcomers", Value::handle(held));
        reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));
        done(reply);
    });
}

bool DungeonFightMod::autoOpenStatus() const {
    // Scene 5 still needs a VIP level of at least 1; from scene 6 on everyone has it.
    constexpr int lastSceneWithout = 5;
    return dungeonMod().getCurDungeonSceneId() > lastSceneWithout || roleMod().getVipLv() >= 1;
}

bool DungeonFightMod::autoFight(const Value& levelRow) {
    if (!dungeonMod().judgeLevelComplete(levelRow["LevelId"])) {
        tellLevelComplete();
        return false;
    }
    if (!dungeonMod().judgeSoliders()) {
        itemUi().showGetMoreBox(soldierItems);
        return false;
    }
    // Ends an earlier cycle first, so that its waiting step cannot go on beside the new one.
    autoCycle.renew();
    eventManager().dispatchEvent("dungeon_auto_fight", {{"phase", "began"}});
    scheduleArea(levelRow, 1, 0);
    return true;
}

// Drops the step that is waiting, but not a fight already sent: its reply is still taken, and only
// its call back into the cycle is cut off.
void DungeonFightMod::stopAutoFight() {
    autoCycle.renew();
    eventManager().dispatchEvent("dungeon_auto_fight", {{"phase", "ended"}});
}

void DungeonFightMod::scheduleArea(const Value& levelRow, int area, double leastWait) {
    // After the last area the cycle begins again: with three areas, 4 becomes 1.
    if (area > levelRow["AreaNum"].integer()) area = 1;
    const auto areas = dungeonMod().getAreaCds();
    // Areas count from 1 and the list from 0. An area that is not in the list has no rest.
    const double rest = area <= std::ssize(areas) ? double(areas[area - 1].rest) : 0;
    // The longer wait counts: a rest of 2000 outweighs the least wait of 500, while a rest of 0
    // still gives 500.
    performWithDelay(std::max(rest, leastWait), autoCycle.whileAlive([=, this] { fightNext(levelRow, area); }));
}

void DungeonFightMod::fightNext(const Value& levelRow, int area) {
    // The fight of a cycle that was stopped may still be on its way, and the server's clock may have been set back.
    if (fighting.isOpen() || dungeonMod().getFightRest(area) > 0) return scheduleArea(levelRow, area, betweenFights);
    // A fight that was taken leads to the next area, and one that could not be sent ends the
    // cycle. Both callbacks are bound to `autoCycle`, so a late answer cannot revive a cycle that
    // was stopped.
    const auto done = [=, this](bool isStopped) {
        if (isStopped) stopAutoFight();
        else scheduleArea(levelRow, area + 1, betweenFights);
    };
    fight(levelRow["LevelId"], area, autoCycle.whileAlive(done), autoCycle.whileAlive([this] { stopAutoFight(); }));
}
