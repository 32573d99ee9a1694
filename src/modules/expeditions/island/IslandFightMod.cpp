/*
 * Sends the player's attacks and turns each reply into the data for the fight dialog. The reply is
 * first stored as the grid module's affair in hand and its awards are added; the dialog's data is
 * then read back from there, so storing has to come before showing. A reply whose status is not 0
 * goes to the status listener and no fight is shown. The damage is told as a row of blows, the
 * guards' first and the player's own last.
 */
#include "modules/expeditions/island/IslandFightMod.h"

#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/buffs.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/names.h"
#include "modules/expeditions/island/tables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/island/IslandUi.h"
#include "tools/firstOf.h"

using namespace island;

namespace {
void goOn(const IslandFightMod::Attack& attack, const Value& reply) {
    if (reply["AffairStatus"] != 0) return attack.statusListener(reply);
    // Holds copies, since `beforeListener` may call it back after the attack's caller has
    // returned. The awards are read from the affair in hand only when the fight is shown.
    const auto show = [defender = attack.defenseRid, ended = attack.endListener, reply] {
        IslandFightMod::showFight(
            defender, reply["Damage"], [ended, reply](const Value& fight) { ended(fight, reply); },
            islandGridMod().getNowUseData()["DealAwardList"]);
    };
    if (attack.beforeListener) attack.beforeListener(show);
    else show();
}

Value looksOfPlayer(const Value& defender) {
    return {{"headId", defender["HeadId"]}, {"smallHeadId", defender["SmallHeadId"]},
        {"clothesColor", defender["ClothesColor"]}, {"nickName", warZoneNickName(defender)}};
}

Value looksOfNpc(const Value& enemyType, const Value& id) {
    // For a `PVP_ROLE` enemy the id names a table row with the picture in it; for other types the
    // id is itself the picture.
    const Value image = enemyType == ISLAND::FIGHT_ENEMY_TYPE::PVP_ROLE
                            ? getTcCrossIslandCfg("TcCrossIslandPvpAffair", id)["ImageId"]
                            : id;
    return {{"headId", image}, {"smallHeadId", image}, {"nickName", getIslandShowName(enemyType, id)}};
}

// Hands the damage to the guards in list order, each up to its `FightPower`, and leaves the rest
// to the player. With guards of 30 and 50, a damage of 100 becomes 30, 50 and 20, while 40 becomes
// 30, 10 and 0.
Value damageSplit(std::int64_t damage, const Value& role) {
    const Value guards = getDestinyPowerSummary(role["DestinyGuardDict"]);
    const Value blows = Value::table(), images = Value::table();
    for (const Value& guard : guards["destinyPowerList"].items()) {
        // A negative power counts as 0, or the guard would add to what is left for the others.
        const std::int64_t dealt = std::min(damage, std::max<std::int64_t>(guard["FightPower"].integer(), 0));
        damage -= dealt;
        blows.push({{"DestinyId", guard["DestinyId"]}, {"FightPower", guard["FightPower"]}, {"HurtNum", dealt}});
        images.push(guard["ImageId"]);
    }
    const std::int64_t ownPower = role["RoleFightPower"].integer() - guards["allPower"].integer();
    blows.push({{"FightPower", std::max<std::int64_t>(ownPower, 0)}, {"HurtNum", damage}});
    return {{"fightList", blows}, {"destinyList", images}};
}
}

void IslandFightMod::takeAttack(const Value& reply) {
    // `setCurrentAffair` replaces the whole record, so awards written before it would be lost.
    islandGridMod().setCurrentAffair(reply);
    islandGridMod().setNowUseData({{"DealAwardList", takeDefeatAward(reply)}});
    tell("update_island_second_red_point", Value::list({3}));
}

void IslandFightMod::selfAtkNpc(const Attack& attack) {
    const auto take = [attack](const Value& reply) {
        takeAttack(reply);
        tell("island_second_update_patch_info");
        goOn(attack, reply);
    };
    sendIslandAction(19308, {{"AffairId", attack.affairId}}, take, attack.failListener);
}

void IslandFightMod::selfAtkPvp(const Attack& attack) {
    const auto take = [attack](const Value& reply) {
        takeAttack(reply);
        // Lists count from 1: statuses 1 to 4 give the tips 21, 13, 20 and 14, and status 0, with
        // which the fight goes on, finds none.
        if (const Value tip = Value::list({21, 13, 20, 14})[reply["AffairStatus"].integer()])
            toastTip(int(tip.integer()));
        goOn(attack, reply);
    };
    sendIslandAction(
        19309, {{"AffairId", attack.affairId}, {"DefenseRid", attack.defenseRid}}, take, attack.failListener);
}

void IslandFightMod::showFight(const Value& defenseRid, const Value& damage, Reply ended, const Value& won) {
    const Value affair = islandGridMod().getNowUseData(), record = affair["AffairRecord"];
    // A `defenseRid` found in `SelectPvpDict` makes that player the enemy, otherwise it is the
    // `AffairContent`. The `Hp` of this record is taken as what the enemy has left after the
    // fight.
    const Value defender = record["SelectPvpDict"][defenseRid.text()],
                enemy = firstOf({defender, record["AffairContent"]});
    const Value fight =
        getFightData({{"enemyMaxHp", enemy["MaxHp"].integer(1)}, {"enemyAfterHp", enemy["Hp"].integer()},
            {"hurtNum", damage.integer()}, {"enemyType", getAffairTypeFightEnum(affair["AffairType"])},
            {"enemyId", affair["AffairCfgId"]}, {"enemyShow", defender ? looksOfPlayer(defender) : Value()}});
    fight.set("won", won);
    islandUi().showIslandFightDialog(fight, [ended, fight] { ended(fight); });
}

Value IslandFightMod::getFightData(const Value& told) {
    const Value fight = picked(told, {"enemyMaxHp", "enemyAfterHp", "enemyType", "enemyId", "enemyShow"});
    const std::int64_t after = told["enemyAfterHp"].integer();
    // Health before or damage may be missing, as one follows from the other: 70 left and 30 dealt
    // give 100 before; 100 before and 70 left give 30 dealt.
    const std::int64_t before = told["enemyBeforeHp"].integer(after + told["hurtNum"].integer());
    const std::int64_t damage = told["hurtNum"].integer(before - after);
    fight.merge({{"enemyBeforeHp", before}, {"hurtNum", damage}, {"myShowId", roleMod().getHeadId()},
        {"myHeadId", roleMod().getSmallHeadId()}});
    // `showFight` sends no looks for an enemy who is not in `SelectPvpDict`; they are found by
    // type and id here.
    if (fight["enemyShow"].size() == 0) fight.set("enemyShow", looksOfNpc(told["enemyType"], told["enemyId"]));
    fight.merge(damageSplit(damage, role()));
    return fight;
}

Value IslandFightMod::getIslandPvpChange() {
    const Value rows = getTcCrossIslandCfg("TcCrossIslandPvpChange"), last = rows[rows.length()];
    const std::int64_t made = islandGridMod().getNowUseData()["AffairRecord"]["PvpChangeCount"].integer();
    // The price is that of the next change. With a last `ChangeNum` of 5 and 2 changes made, row 3
    // gives the price and 3 remain; after the fifth there is no row 6, so the last price stands
    // beside a `RemainTime` of 0.
    const Value next = firstOf({findRecord(rows, {{"ChangeNum", made + 1}}), last});
    return {{"RemainTime", last["ChangeNum"].integer() - made}, {"CostNum", next["ItemList"][1][3]},
        {"Cost", next["ItemList"][1]}};
}

void IslandFightMod::changePvpRole(const Value& affairId, Reply done) {
    ask(19315, {{"AffairId", affairId}}, [done](const Value& reply) {
        // Stored first, so that `done` already finds the new record in hand.
        islandGridMod().setCurrentAffair(reply);
        done(reply);
    });
}

Value IslandFightMod::takeFirst(std::deque<Value>& queue) {
    if (queue.empty()) return {};
    const Value first = queue.front();
    queue.pop_front();
    return first;
}
