/*
 * Keeps the boss of the campaign and what ministers have done against him. He is loaded once and
 * reused for the day, and replies to attacks and recoveries are merged into that record. His fall
 * empties it, so the next request asks the server again. The questions about who may attack or
 * recover read the same record, so it has to be loaded before them.
 */
#include "modules/court/dungeon/DungeonBossMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/LevelGainsMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/pickerOrder.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/role/RoleMod.h"
#include "tools/time.h"
#include "ui/GameUi.h"

namespace {
constexpr int fightToken = 9;
}

void DungeonBossMod::requestBossData(Callback<> done) {
    // With a boss loaded today the callback runs at once. After his fall, or on another day, the
    // server is asked.
    if (boss && isToday(askedAt)) return done();
    send(11303, {}, [=, this](const Value& reply) {
        askedAt = dataMod().getNowTime();
        // A table of its own, so that the fields added later, such as the chosen minister, do not
        // end up in the reply.
        boss = Value::table();
        boss.merge(reply);
        boss.set("cfg", dungeonMod().getBossCfg(reply["BossId"]));
        done();
    });
}

void DungeonBossMod::chooseAttackMinister(const Value& request) {
    if (boss) boss.set("curMinister", ministerMod().getMinisterInfo(request["ministerId"]));
}

Value DungeonBossMod::getCurFightMinister() const {
    if (!boss) return {};
    if (const Value chosen = boss["curMinister"]) return chosen;
    // An order of 1 walks the list from its front, any other from its back: of five ministers, the
    // first one tried is then number 5 + 1 - 1 = 5.
    const bool fromStrongest = pickerOrder().integer() == 1;
    const Value ministers = ministerMod().getMinisterList();
    for (int at = 1; at <= ministers.size(); ++at) {
        const Value minister = ministers[fromStrongest ? at : ministers.size() + 1 - at];
        if (canDispatch(minister["Id"])) return minister;
    }
    return {};
}

bool DungeonBossMod::canDispatch(const Value& ministerId) const {
    // Whoever is in this list has attacked. A recovery brings a new list, by which he may go
    // again.
    return !containsId(boss["AttackedMinister"], ministerId);
}

bool DungeonBossMod::canRecover(const Value& ministerId) const {
    // The attacks are counted under the id as text. With a limit of 3, a minister with 2 attacks
    // can still be recovered, one with 3 cannot.
    return boss["MinisterAttackTimes"][ministerId.text()].integer() <
           dataMod().getEnvCfg("MinisterAttackDungeonBossTimesLimit").integer();
}

void DungeonBossMod::attackBoss(const Value& ministerId, Reply done) {
    send(11304, {{"MinisterId", ministerId}}, [=, this](const Value& reply, const Value& sent) {
        takeAttack(reply, sent["MinisterId"]);
        levelGainsMod().takeProgress(reply);
        // Newcomers among the awards are held back, and the reply carries them so that the screen
        // can let them in after its show.
        if (const auto held = newcomerQueue().saveAfterShow(reply["NextLevelData"]["Awards"]))
            reply.set("newcomers", Value::handle(held));
        done(reply);
        reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));
    });
}

void DungeonBossMod::takeAttack(const Value& reply, const Value& ministerId) {
    // Only an `HP` that is told and is not above 0 means his fall; a reply without it leaves him
    // standing. Nothing more is counted for a fallen boss.
    if (const Value left = reply["HP"]; left && left.number() <= 0) boss = {};
    if (!boss) return;
    boss.merge(picked(reply, {"HP", "AttackedMinister"}));
    // The choice is dropped, so that getCurFightMinister looks for the next one who may attack.
    boss.set("curMinister", {});
    // Counted here, since the merge above does not take the number of attacks from the reply.
    boss.make("MinisterAttackTimes").add(ministerId.text(), 1);
}

void DungeonBossMod::recoverMinister(const Value& request, Callback<> done) {
    const std::int64_t held = itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, fightToken);
    const Value token = {{"ItemType", ITEMTYPE::SPECIAL_ITEM}, {"ItemId", fightToken}, {"Count", held}};
    if (held < 1) {
        gameUi().createItemsLackWindow(token);
        return;
    }
    // The id is taken out now, because the player may confirm much later and the request could
    // have changed by then.
    const auto recover = [=, this, ministerId = request["ministerId"]] {
        send(11306, {{"MinisterId", ministerId}}, [=, this](const Value& reply) {
            toast("TIPS", "RETURN_SUCCESS");
            // The boss may be gone by the time the answer comes; the tokens are still brought up
            // to date.
            if (boss) boss.merge(picked(reply, {"AttackedMinister"}));
            if (const Value left = reply["FightToken"])
                itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, fightToken, left);
            done();
        });
    };
    gameUi().createPopupSelectionBox({.title = cfgManager().contents("DRILL")["GO_TO_ENEMY"].text(),
        .item = token,
        .body = cfgManager().contents("KINGHOUSE")["RETRUEN_FIGHT"].text(),
        .confirm = life.whileAlive(recover)});
}
