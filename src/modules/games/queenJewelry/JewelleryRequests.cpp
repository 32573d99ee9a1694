/*
 * Sends the player's requests about the jewellery board and spreads the replies over the event,
 * the grid and the items. The edition of the event supplies the action names, so the same code
 * serves the own server and play across servers, with `event.isCross` deciding where the two
 * differ. A cheat also leaves flags in `lastCheat`, which stay set until the screen clears them or
 * `reset` runs.
 */
#include "modules/games/queenJewelry/JewelleryRequests.h"

#include "modules/games/queenJewelry/intimacy.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"

using namespace jewellery;

namespace {
const AwardFields ofCheats{{{16606, 19106}, {"ScoreUpgrade.AwardList"}}};

constexpr const char* cheatTable = "TcItemQueenJewelryCheat";

Value cheatRow(const Value& itemId) { return configRow(cheatTable, {{"ItemId", itemId}}); }
}

void JewelleryRequests::getQueenJewelrySceneData(Reply done, Callback<> failed) {
    const auto agreed = [this, done](const Value& reply) {
        event.updateData(reply);
        event.onSceneData(reply);
        done(reply);
    };
    // Across servers `failed` runs before the error toast, on the own server after it.
    WhenFailed otherwise;
    (event.isCross ? otherwise.beforeToast : otherwise.afterToast) = [failed](const Value&) { failed(); };
    event.request(event.edition.action(Action::scene), {}, agreed, otherwise);
}

void JewelleryRequests::getChooseConcubine(const Value& consortId, Reply done) {
    event.request(
        event.edition.action(Action::consort), {{"ConcubineCfgId", consortId}}, [this, done](const Value& reply) {
            event.setConcubineId(reply["ConcubineCfgId"]);
            done(reply);
        });
}

// `done` gets no reply, and runs only after the new game's data is taken over and the listeners
// are told.
void JewelleryRequests::getQueenJewelryReplayData(Callback<> done, Callback<> failed) {
    const auto agreed = [this, done](const Value& reply) {
        event.updateData(reply);
        event.setExceedHistory(Value::table());
        event.onTopPropCount(event.getLocalData()["localLeagueNum"]);
        event.tell("All_View");
        for (const int itemId : {1, 2, 3, 4}) event.tell("cheat_data", itemId);
        done();
    };
    event.request(
        event.edition.action(Action::newGame), {}, agreed, {.afterToast = [failed](const Value&) { failed(); }});
}

void JewelleryRequests::getBugVit(Reply done) {
    event.request(event.edition.action(Action::vitality), {}, [this, done](const Value& reply) {
        takePresent(event.changeRoleRecord(), reply, {"VitData", "VitBuyCount"});
        // On the own server `done` runs before the gold is updated, across servers after it, so a
        // caller that reads the gold in `done` must not count on the new amount in the first case.
        if (!event.isCross) done(reply);
        if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
        if (event.isCross) done(reply);
    });
}

void JewelleryRequests::setVit() {
    const Value vitality = event.changeRoleRecord().make("VitData");
    // There is no floor here: 1 left becomes 0, and 0 would become -1, so the caller checks
    // beforehand.
    vitality.set("Remaining", vitality["Remaining"].integer() - 1);
}

void JewelleryRequests::getUseCheatData(const Value& itemId, const Value& coordinates, Reply done) {
    const auto agreed = [this, itemId, done](const Value& reply) {
        takeCheatedBoard(reply, itemId);
        takeCheatsOutcome(reply);
        done(reply);
        event.tell("cheat_data", itemId);
    };
    event.request(event.edition.action(Action::cheat), {{"ItemId", itemId}, {"CoordInfo", coordinates.json()}}, agreed,
        {.beforeToast = [this](const Value&) { event.tell("cheat_clean"); }});
}

void JewelleryRequests::takeCheatedBoard(const Value& reply, const Value& itemId) {
    event.updateData(reply);
    const Value local = event.getLocalData(), role = event.changeRoleRecord();
    if (const Value map = reply["GridData"]) grid.updateLocalGridData(map);
    if (const Value score = reply["CurScore"]) local.set("curScore", score);
    if (const Value activeValue = reply["ActiveValue"]) local.set("activeValue", activeValue);

    // Uses are noted on the own server only, where `getCheatItemRemainTimes` subtracts them from
    // the limit.
    if (const Value uses = reply["CheatStat"][itemId.text()]; uses && !event.isCross)
        role.make("CheatStat").set(itemId.text(), uses);
    takePresent(role, reply, {"VitData"});
    itemMod().takeLeft(reply["RemainItem"]);

    const Value records = reply[event.edition.mergeRecords];
    if (!records.isTable()) return;
    // Compares with the old record, so it must run before `mergeRecord` is replaced below;
    // afterwards no count would differ. A prop that had 4 and now has 5 is updated in the grid,
    // one with equal counts is passed over.
    for (const auto& [prop, counts] : records.fields())
        if (local["mergeRecord"][prop][1] != counts[1]) grid.updateMergeRecord(prop);
    local.set("mergeRecord", records);
}

// A score upgrade takes precedence: `OverData` is looked at only if the reply holds no
// `ScoreUpgrade`.
void JewelleryRequests::takeCheatsOutcome(const Value& reply) {
    if (const Value upgrade = reply["ScoreUpgrade"]) {
        lastCheat.hasUpgraded = true;
        const SplitAwards awards = splitAwards(upgrade["AwardList"], reply);
        reply.set("groupData", breakScoreGroup(upgrade, awards));
        itemMod().saveAwardList(awards.items);
        event.takeIntimacy(awards.intimacy);
    } else if (const Value result = reply["OverData"]) {
        lastCheat.hasEndedGame = true;
        event.setOverData(result);
    }
}

Value JewelleryRequests::getCheatItem() {
    const Value byId = Value::table();
    for (const Value& row : configTable(cheatTable).items())
        if (const Value id = row["ItemId"]) byId.set(id, row);
    return byId;
}

Value JewelleryRequests::getCheatItemRemainTimes(const Value& itemId) const {
    const Value row = cheatRow(itemId);
    if (!row || event.isCross) return {};
    // With a limit of 5 and 2 uses noted, 3 remain.
    return row["UseLimit"].integer() - event.getRoleRecord()["CheatStat"][itemId.text()].integer();
}

Value JewelleryRequests::getCheatItemUseAwardList(const Value& itemId) {
    constexpr int vitality = 320;
    const Value gains = filtered(cheatRow(itemId)["UseAwardList"], {{1, vitality}});
    // Rows count from 1, so this is the last match: of {320, 0, 5} and {320, 0, 10} it gives 10.
    return gains[gains.size()][3];
}

bool JewelleryRequests::cheatUpGridDataflag(const Value& propId) const {
    const Value props = event.props();
    // The last prop of the list is ruled out, as it has nothing to become. For others the
    // permission stands in the row of the result: for prop 3 it is read from prop 4.
    return !isSameId(props[props.length()]["PropId"], propId) &&
           event.getQueenJewelryPropCfg(propId.integer() + 1)["IsCanCheatUpgrade"] == 1;
}
