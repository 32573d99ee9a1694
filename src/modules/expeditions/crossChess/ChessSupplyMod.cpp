/*
 * Handles what a climber gains outside his fights: task awards, the team's donated award, chests
 * and power, as well as the history. Replies are turned into saved awards and role fields first,
 * and then an event and the screen's `done` follow. Power is shown in the award popup as a made-up
 * award entry, since it is not part of the award lists. Chest calls can be held to the activity's
 * open hours by a flag; when that check fails, `done` is not called.
 */
#include "modules/expeditions/crossChess/ChessSupplyMod.h"

#include "modules/expeditions/crossChess/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "ui/GameUi.h"

using namespace crossChess;

namespace {
const AwardFields ofSupplies{{{16561}, {"OfflineAwardList"}}, {{16563}, {"ChestInfo.AwardList"}}};

Value powerGain(const Value& count) { return Value::list({Value{{"AddType", "chess_power"}, {"Count", count}}}); }

// The amount shown comes from the configuration and not from the reply, so the setting has to
// match what the server grants.
void showConfiguredGain(const char* setting) {
    gameUi().showNewGettAwardEffect({.itemList = powerGain(dataMod().getEnvCfg(setting).integer())});
}
}

void ChessSupplyMod::completeChessTask(Reply done) {
    send(16522, {}, [this, done](const Value& reply) {
        // Power is shown beside the awards but not saved with them, and without awards no popup
        // opens, even if the reply has power.
        if (const Value awards = reply["Award"], power = reply["AwardPower"]; awards) {
            save(awards);
            gameUi().showNewGettAwardEffect(
                {.itemList = joined({awards, power.number() > 0 ? powerGain(power) : Value()})});
        }
        updateRole(picked(reply, {"TaskId", "Progress"}));
        // The type of the next task is looked up from its id, because teamKillTarget compares it
        // to decide whether a teammate's kill moves the progress.
        if (const Value task = reply["TaskId"])
            tableOr(role()).set("TaskType", getChessTaskCfgWithTaskId(task)["TaskType"]);
        // Applied last, so where it repeats a field set above, its value stands.
        updateRole(reply["ChessRoleInfo"]);
        telling("cross_chess_complete_task", done)(reply);
    });
}

void ChessSupplyMod::syncTeamDonateAward(Reply done) {
    send(16560, {{"notLoading", true}}, [done](const Value& reply) {
        // Asks without taking anything: `HadOfflineAward` holds the answer until
        // getTeamDonateAward sets it to 0.
        updateRole({{"HadOfflineAward", reply["IsAward"]}, {"IsBattle", reply["IsBattle"]}});
        telling("cross_chess_sync_team_award", done)(reply);
    });
}

void ChessSupplyMod::getTeamDonateAward(Reply done) {
    send(16561, {}, [this, done](const Value& reply) {
        save(reply["OfflineAwardList"]);
        updateRole({{"HadOfflineAward", 0}});
        updateRole(picked(reply["ChessRoleInfo"], {"TotalScore", "TotalManual"}));
        telling("cross_chess_get_team_award", done)(reply);
    });
}

void ChessSupplyMod::getChessAwardBoxData(Reply done, bool onlyInHours) {
    if (onlyInHours && !checkeAskActivityOpenAction()) return;
    send(16562, {}, [done](const Value& reply) {
        tell("cross_chess_update_award_box", reply);
        updateRole(picked(reply["ChestInfo"], {"ShowTips"}));
        done(reply);
    });
}

void ChessSupplyMod::openChessAwardBox(const Value& chestId, const Value& uuid, Reply done, bool onlyInHours) {
    if (onlyInHours && !checkeAskActivityOpenAction()) return;
    send(16563, {{"Uuid", uuid}, {"ChestId", chestId}}, [this, chestId, done](const Value& reply) {
        const Value chest = reply["ChestInfo"], own = reply["ChessRoleInfo"], key = getChestCfgWithId(chestId)["Key"];
        save(chest["AwardList"]);
        // Passes on the number of keys left, not the number spent. A chest without a `Key` in its
        // configuration, or a reply without `ItemLeft`, changes no item.
        if (key && own["ItemLeft"]) takeLeft(Value::list({key[1], key[2], own["ItemLeft"].integer()}));
        updateRole(picked(chest, {"Buff"}));
        updateRole(picked(own, {"Progress", "PassCardNum", "TotalScore"}));
        telling("cross_chess_open_chess_box_award", done)(reply);
    });
}

ChessSupplyMod::BoxCounts ChessSupplyMod::getChessBoxType(const Value& counts) {
    // The keys are the strings "1" and "2". Counts of 3 and 1 give `both`, 3 and 0 `onlyFirst`, 0
    // and 4 `onlySecond`, and 0 and 0 `none`.
    const std::int64_t first = counts["1"].integer(), second = counts["2"].integer();
    if (first > 0) return {second > 0 ? BoxCounts::both : BoxCounts::onlyFirst, first, second};
    return {second > 0 ? BoxCounts::onlySecond : BoxCounts::none, first, second};
}

void ChessSupplyMod::crossChessBuyPower(Reply done) {
    sendAndApply(buyStamina, {}, [done](const Value& reply) {
        takeGold(reply);
        showConfiguredGain("CrossChessPowerTimeBuy");
        telling("cross_chess_add_power", done)(reply);
    });
}

void ChessSupplyMod::crossChessUsePowerPack(Reply done) {
    sendAndApply(16568, {{"ItemNum", 1}}, [done](const Value& reply) {
        const Value pack = getPowerPackageItem();
        // One pack was asked for above, so one is taken from the bag here; the two numbers have to
        // stay equal.
        itemMod().reuduceItemNum(pack["itemType"], pack["itemId"], 1);
        showConfiguredGain("CrossChessPillRefreshPowerNum");
        telling("cross_chess_add_power", done)(reply);
    });
}

void ChessSupplyMod::getHistoryList(Reply done, History whose, const Value& lastId) {
    const Value fields = {{"Limit", 20}};
    fields.set("LastId", lastId);
    // Without a team id the request is for the player's own entries.
    if (whose == ofTeam) fields.set("TeamId", crossChessMod().getTeamInfo()["TeamId"]);
    send(16566, fields, done);
}
