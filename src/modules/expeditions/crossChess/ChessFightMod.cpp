/*
 * Runs attacks on NPCs and players and the marking of targets, and carries the outcome over to the
 * visit's affair and the role. Both kinds of attack go through one path that differs in the
 * request, the refusal number and the blood field. A fight that took place is applied before
 * `done` runs, so the caller gets a reply already enriched for display. A refusal does not reach
 * `done`; it ends in a message and, for a target already dead, in events.
 */
#include "modules/expeditions/crossChess/ChessFightMod.h"

#include "enum/CROSS_CHESS_BUFF.h"
#include "modules/expeditions/crossChess/ChessAffairMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/timed/lateReplies.h"
#include "tools/quotient.h"

namespace {
const AwardFields ofChessFights{{{16556, 16559}, {"BattleInfo.AwardList"}}};

Value ownTarget() { return crossChessMod().visit().affair["AffairContent"]; }

// Of the two pairs, the one with blood on both sides is used. Both values are divided by the
// maximum after the fight, so they share one scale: 600 falling to 450 of 1000 gives 600/1000 and
// 450/1000.
void noteBlood(const Value& reply, const Value& before, const Value& after) {
    for (const auto& [blood, most] : {std::pair("NpcBlood", "NpcMaxBlood"), std::pair("EnemyBlood", "EnemyMaxBlood")}) {
        if (!before[blood] || !after[blood]) continue;
        const double whole = after[most].number();
        reply.set("OldHpPercent", quotient(before[blood].number(), whole));
        reply.set("NewHpPercent", quotient(after[blood].number(), whole));
    }
}
}

void ChessFightMod::crossChessMarkTarget(
    const Value& affairId, const Value& markedRid, const Value& isNpc, Reply done) {
    // Refusal numbers belong to their request: the same 30 means a dead target in chessAtkPlayer.
    constexpr int cannotBeMarked = 30;
    if (!checkeAskActivityOpenAction()) return;
    const auto marked = [affairId, done](const Value& reply) {
        updateRole({{"MarkAffairId", affairId}});
        telling("cross_chess_mark_target", done)(reply);
    };
    const auto refused = [](const Value& refusal) {
        refusal["Stat"] == cannotBeMarked ? toast("CROSS_CHESS", "CAN_NOT_TARGET") : showReason(refusal);
    };
    sendHeeding(16553, {{"AffairId", affairId}, {"MarkRid", markedRid}, {"IsNpc", isNpc}}, marked, refused);
}

void ChessFightMod::getMyMarkTargetInfo(Reply whenMarked, Callback<> whenNot) {
    if (!checkeAskActivityOpenAction()) return;
    // One of the two callbacks runs once the reply is in; if the check above fails, neither does.
    send(16554, {}, [=](const Value& reply) { reply["OldMarkInfo"].size() > 0 ? whenMarked(reply) : whenNot(); });
}

void ChessFightMod::getTeamMarkList(Reply done, const Value& activityId) {
    send(16555, {{"ActivityId", activityId}}, [done](const Value& reply) {
        if (reply["TeamMarkList"].size() == 0) updateRole({{"IsBattle", 0}});
        done(reply);
    });
}

void ChessFightMod::chessAtkNpc(const Value& affairId, BattleType type, Reply done, const Value& shown) {
    attack({16556, 29, "NpcBlood"}, affairId, type, done, shown);
}

void ChessFightMod::chessAtkPlayer(const Value& affairId, BattleType type, Reply done, const Value& shown) {
    attack({16559, 30, "EnemyBlood"}, affairId, type, done, shown);
}

void ChessFightMod::attack(Attack kind, const Value& affairId, BattleType type, Reply done, const Value& shown) {
    if (!checkeAskActivityOpenAction()) return;
    const auto fought = [this, shown, done](const Value& reply) {
        applyChessBattleResult(reply, shown);
        telling("cross_chess_atk", done)(reply);
    };
    const auto refused = [kind, affairId, type](const Value& refusal) {
        if (refusal["Stat"] != kind.alreadyDead) return showReason(refusal);
        // The affair may have changed while the request was under way, so the ids are compared
        // before its blood is set to 0. Otherwise a new target would be shown as dead.
        if (type == ownAffair && isSameId(affairId, ownTarget()["AffairId"])) {
            ownTarget().set(kind.blood, 0);
            tell("cross_chess_target_died");
        }
        if (type == teamMark) tell("cross_chess_mark_died");
        toast("CROSS_CHESS", "OTHER_KILL_TIPS");
    };
    sendHeeding(kind.action, onFloor({{"BattleType", type}, {"AffairId", affairId}}), fought, refused);
}

void ChessFightMod::applyChessBattleResult(const Value& reply, const Value& shown) const {
    const Value target = reply["AffairContent"], battle = tableOr(reply["BattleInfo"]);
    // Taken before the new content replaces the old one, as noteBlood needs the blood from before
    // the fight.
    const Value before = shown ? shown : ownTarget();
    const bool isOwn = isSameId(target["AffairId"], ownTarget()["AffairId"]);
    const bool isMarked = isSameId(target["AffairId"], role()["MarkAffairId"]);
    if (isOwn) {
        crossChessMod().visit().affair.set("AffairContent", target);
        if (battle["BattleScore"].number() > 0 || battle["KillScore"].number() > 0) battle.set("ScoreFlag", true);
    } else {
        // Has to happen before `changes` is picked, or a fight against a target outside the
        // player's own affair would bring its time into the role.
        battle.set("LastBattleTime", {});
    }
    // A kill is counted for the player's own or marked target, by the `NpcType` that the
    // configuration gives for it.
    if ((isOwn || isMarked) && target["NpcId"] && target["NpcBlood"] == 0)
        crossChessMod().addKillNpcData(crossChess::getCrossChessNpcCfg(target["NpcId"])["NpcType"], reply);
    noteBlood(reply, before, target);
    if (battle["IsBuff"] == 1) ChessAffairMod::useCrossChessBuff(CROSS_CHESS_BUFF::SCORE);
    save(battle["AwardList"]);
    crossChessMod().noteRoleRank(battle["Rank"]);

    const Value changes =
        picked(battle, {"LastBattleTime", "TotalManual", "TotalScore", "Progress", "PlayNum", "IsBattle"});
    if (isMarked && target["Blood"] == 0) changes.set("MarkAffairId", "");
    // The reply holds the new total, so the difference must be taken before updateRole overwrites
    // the old one: from 12 to 9 gives -3.
    if (changes["TotalManual"] && role())
        battle.set("AddManual", changes["TotalManual"].integer() - role()["TotalManual"].integer());
    updateRole(changes);
    // A chest id of 0 stands for no chest and is emptied, so that readers of the reply need not
    // know that number.
    if (reply["ChestId"] == 0) reply.set("ChestId", {});
}

void ChessFightMod::teamKillTarget(const Value& record) {
    updateRole(picked(record, {"KillNpcData"}));
    // Progress counts towards one type of task, so a teammate's kill moves it just when his task
    // type equals the player's.
    if (record["TaskType"] == role()["TaskType"]) updateRole(picked(record, {"Progress"}));
}
