/*
 * Fetches the pages of two battle histories and puts a single past battle on show. Both histories
 * go through turn(), which is told the list and the action to use. The two reviews ask for a
 * battle by its HistoryId, bring both line-ups into the same shape and hand them to replay(),
 * which shows the attacker as the opponent and the defender in the player's place.
 */
#include "modules/expeditions/crossContend/ContendRecordMod.h"

#include "modules/expeditions/crossContend/ContendFightMod.h"
#include "tools/lists.h"

namespace {
// The ids keep the order of the line-up; the infos are looked up by the id as text.
struct Side {
    Value ids, infos;
};

Side sideOf(const Value& ministers) {
    const Side side{Value::table(), Value::table()};
    for (const Value& minister : ministers.items()) {
        const Value id = minister["MinisterCfgId"], info = picked(minister, {"MinisterCfgId", "HP", "SnapshotData"});
        // Both tables go by the id, so an entry without one is left out of each.
        if (!id) continue;
        // Power and full health are both filled from MinisterCombat, and the rank is lifted out of
        // the snapshot.
        info.merge({{"FightPower", minister["MinisterCombat"]}, {"MaxHP", minister["MinisterCombat"]},
            {"Rank", minister["SnapshotData"]["Rank"]}});
        side.ids.push(id);
        side.infos.set(id.text(), info);
    }
    return side;
}

void replay(const Value& entry, const Value& content, const Side& attacker, const Side& defender, const Value& result) {
    const Value opponent = {{"EnemyMinisterIdList", attacker.ids}, {"EnemyMinisterInfo", attacker.infos},
        {"EnemySrvId", entry["AtkSrvId"]}, {"NickName", entry["AtkNickName"]}, {"AtkStudyLv", content["AtkStudyLv"]}};
    ContendFightMod::putOnShow({.opponent = opponent,
        .ministerIds = defender.ids,
        .ministers = defender.infos,
        .bouts = content["FightResultList"],
        .result = result,
        .isDefended = true});
}
}

void ContendRecordMod::turn(PagedList Lists::*list, int action, int page, Agreed done) {
    const auto taken = [this, list, done](const Value& reply, const Value& sent) {
        (*lists.*list).take(reply["FightHistory"]);
        done(reply, sent);
    };
    // turnTo() has already moved the list when the request goes out, so a refusal must move it
    // back.
    const auto stepBack = [this, list](const Value&) { (*lists.*list).stepBack(); };
    ask(action, {{"PageSize", pageSize}, {"Page", (*lists.*list).turnTo(page)}}, taken, stepBack);
}

void ContendRecordMod::enterStudyRecord(int page, Reply done) {
    turn(&Lists::studies, 18110, page, [this, done](const Value& reply, const Value& sent) {
        // Goes by the page really sent, since the caller may have passed nextPage instead of a
        // number.
        if (sent["Page"] == 1) *firstStudyPage = reply["FightHistory"];
        done(reply);
    });
}

void ContendRecordMod::reviewStudyRecord(const Value& entry, Callback<> done) {
    constexpr int boutsToWin = 3;
    ask(18111, picked(entry, {"HistoryId"}), [entry, done](const Value& reply) {
        const Value content = reply["FightContent"];
        // The result is worked out from the bouts marked 1: 1, 0, 1, 1, 0 makes three and gives 1,
        // while two such bouts give 0.
        const int won = filter(content["FightResultList"], [](const Value& bout) { return bout == 1; }).size();
        replay(
            entry, content, sideOf(content["MinisterAtk"]), sideOf(content["MinisterDef"]), won >= boutsToWin ? 1 : 0);
        done();
    });
}

// Here the answer brings both sides and the result ready-made, so nothing is counted.
void ContendRecordMod::getCrossContendTopRankReviewBattleData(const Value& entry, Reply done) {
    ask(18136, picked(entry, {"HistoryId"}), [entry, done](const Value& reply) {
        const Value content = reply["FightContent"];
        replay(entry, content, {content["AtkMinisterIdList"], content["AtkMinisterInfo"]},
            {content["DefMinisterIdList"], content["DefMinisterInfo"]}, content["FightResult"]);
        done(reply);
    });
}
