/*
 * Sends the requests of a tournament match and works the replies into the shared role, activity
 * and fight data. An encounter goes from the search through an optional change or choice of enemy
 * to the attack, whose reply pays the awards, clears the choice and puts out the fight marks. A
 * counter-attack starts from a report instead: an item is used, and the report's target becomes
 * the enemy. Vitality is refilled by requests of their own, which take the remaining item count
 * from the reply.
 */
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/vitality.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_FIGHT_PVP::RED_POINT;

namespace {
constexpr int scoreNotice = 7;

void takeTalents(const Value& reply) {
    for (const char* name : {"SelfTalentBuff", "TeamTalentBuff"}) crossFightMod().getRoleData().set(name, reply[name]);
}

// A reply without TeamData leaves the attackers as they were.
void takeAttackers(const Value& reply) {
    if (const Value teams = reply["TeamData"])
        crossFightMod().setFightData({{"AtkMinisters", CrossFightMod::getMinisterData(teams)}});
}

// The grade is added to a copy, so the map that the enemy came from stays unchanged. It is stored
// as a number, so that grade 10 sorts after grade 2.
Value graded(const Value& enemy, const Value& grade) {
    const Value record = tableOr(enemy.copy());
    record.set("EnemyGradeId", grade.integer());
    return record;
}
}

void CrossFightBattleMod::gotoSecondScene(Reply done) {
    ask(20602, withIds(activityId), done, [](const Value& reply) {
        takeAttackers(reply);
        takeTalents(reply);
    });
}

void CrossFightBattleMod::gotoTeamBattleScene(Reply done) { ask(20607, withIds(activityId), done, takeTalents); }

void CrossFightBattleMod::editTeamBattle(const Value& lineUp, Reply done) {
    ask(20608, withIds(activityId, {{"TeamDataList", lineUp.json()}}), done, takeAttackers);
}

void CrossFightBattleMod::getSearchEnemyData(Reply done) {
    ask(20603, withIds(activityId), done, [](const Value& reply) {
        // A missing Vit counts as 1, so the mark goes out only when the server says that nothing
        // is left.
        if (reply["Vit"].integer(1) <= 0) setRed(VIT, false);
        setRed(FIGHT_TO_DO, true);
    });
}

void CrossFightBattleMod::changeAttackEnemy(const Value& choice, Reply done) {
    const Value fields =
        withIds(fightId | activityId, {{"AffairId", firstOf({activity()["AffairId"], choice["AffairId"]})}});
    ask(changeEnemy, fields, done, [this](const Value& reply) { takeLeft(reply["RemainItemList"]); });
}

void CrossFightBattleMod::selectActtackEnemy(const Value& choice, Reply done) {
    const Value fields{
        {"AffairId", firstOf({activity()["AffairId"], choice["AffairId"]})}, {"EnemyGradeId", choice["EnemyGradeId"]}};
    ask(20613, withIds(activityId, fields), done, [](const Value&) {
        // Here the vitality is read from the role data and not from the reply, again with 1 if it
        // is missing.
        if (role()["Vit"].integer(1) <= 0) setRed(VIT, false);
    });
}

void CrossFightBattleMod::getAttackEnemyData(const Value& attack, Reply done) {
    // The caller's affair comes first here and the activity's is the fallback. When changing or
    // choosing an enemy it is the other way round.
    const Value fields{{"AffairId", firstOf({attack["AffairId"], activity()["AffairId"]})},
        {"EnemyGradeId", attack["EnemyGradeId"]}, {"AtkTeamDataList", tableOr(attack["AtkTeamDataList"]).json()},
        {"IsSave", attack["IsSave"].integer()}};
    ask(20605, withIds(fightId | activityId, fields), done, [this](const Value& reply) { takeAttack(reply); });
}

void CrossFightBattleMod::takeAttack(const Value& reply) {
    const Value awards = reply["AwardList"], gain = reply["AddScore"];
    crossFightMod().updateCrossFightCoin(awards);
    save(awards);
    setRed(FIGHT_DOING, false);
    setRed(FIGHT_TO_DO, false);
    // The encounter is over, so the choice must not carry over into the next one. If this reply is
    // lost, gotoMainScene clears it instead.
    activity().set("SelectEnemyDict", {});
    eventManager().dispatchEvent("btn_tap_red_event1", false);
    // The server sends the gain and not the new total: a score of 120 and a gain of 15 make 135.
    if (gain) crossFightMod().setRoleData({{"GroupScore", role()["GroupScore"].integer() + gain.integer()}});
    const Value notice{{"ItemType", "cross_fight_score"}, {"ItemId", scoreNotice}, {"Count", gain}};
    // The score entry is put in front of the list only after the awards have been saved, because
    // it is a notice to show and not an item for the bag.
    reply.set("AwardList", joined({Value::list({notice}), awards}));
    crossFightMod().setRoleData({{"GroupRank", reply["Rank"]}});
}

// Without a map this returns the list kept by the last call that had one, or an empty table if
// there is none.
Value CrossFightBattleMod::getHandleEnemyData(const Value& byGrade) {
    if (!byGrade) return tableOr(notes().enemies);
    // The local list and the kept one are the same table, so filling and sorting it below also
    // changes what later calls return.
    const Value list = notes().enemies = Value::table();
    for (const auto& [grade, enemy] : byGrade.fields()) list.push(graded(enemy, grade));
    sortBy(list, [](const Value& enemy) { return enemy["EnemyGradeId"].integer(); });
    return list;
}

void CrossFightBattleMod::getReportSceneData(const Value& page, Reply done) {
    const Value fields{
        {"ReportType", page["reportType"]}, {"LimitNum", page["limitNum"].integer(10)}, {"LastId", page["lastId"]}};
    ask(20606, withIds(fightId | activityId, fields), done, [](const Value& reply) {
        // LastTs holds no time here: it is "end" after an empty page, which means that there are
        // no more reports, and 1 after any other.
        role().set("LastTs", reply["FightBattleHistory"].size() == 0 ? Value("end") : Value(1));
        setRed(REPORT, false);
    });
}

void CrossFightBattleMod::useActtackItem(const Value& reportId, Reply done) {
    ask(20610, withIds(activityId, {{"ReportId", reportId}}), done, [](const Value& reply) {
        if (const Value left = reply["RemainItemNum"])
            itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, counterAttackItem, left);
        // The counter-attack counts as a fight in progress, and both signals stay on until
        // takeAttack turns them off.
        setRed(FIGHT_DOING, true);
        eventManager().dispatchEvent("btn_tap_red_event1", true);
        eventManager().dispatchEvent("update_cross_fight_acttack_item_num");
    });
}

Value CrossFightBattleMod::getActtackData(const Value& revolt) {
    Value target;
    // Each enemy replaces the one before, so the last of the map is both returned and kept. An
    // empty map gives an empty result and leaves the current enemy in place.
    for (const auto& [grade, enemy] : revolt["SelectEnemyDict"].fields()) {
        target = graded(enemy, grade);
        target.merge({{"IsNpc", 0}, {"AffairId", revolt["RevoltAffairId"]}});
        // Info gets a copy, because putting the record into itself would make a table that
        // contains itself.
        target.set("Info", target.copy());
        fight().set("EnemyRoleData", target);
    }
    return target;
}

void CrossFightBattleMod::crossFightGoldBuyVit(Reply done) {
    ask(20609, withIds(activityId), done, [this](const Value& reply) { takeLeft(reply["RemainItemList"]); });
}

void CrossFightBattleMod::recover(int action, const Value& use, const Value& ofEvent, Reply done) {
    ask(action, withIds(fightId, {{"Num", use["num"]}}), done,
        [=, type = use["itemType"], id = use["itemId"]](const Value& reply) {
            if (const Value left = reply["RemainItemNum"]) itemMod().takeLeft(Value::list({type, id, left}), ofEvent);
        });
}

Value CrossFightBattleMod::getCrossFightRecoverVit(int vitId) {
    return getCommonVit(CrossFightMod::getCrossFightConstantValue("VIT_CFG_TYPE"), vitId);
}
