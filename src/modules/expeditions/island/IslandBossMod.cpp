/*
 * Keeps the state of the island's bosses and pays out what they leave behind. The full list comes
 * with `getBossDialogData`; after that the player's own blows and pushed news change the held
 * entries in place. Awards are booked as soon as they arrive and then queue in `unshown`, from
 * which one box at a time is opened. Boss ids count from 1 and serve directly as positions in the
 * held list.
 */
#include "modules/expeditions/island/IslandBossMod.h"

#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/tables.h"
#include "modules/timed/lateReplies.h"
#include "scene/island/IslandUi.h"
#include "tools/firstOf.h"
#include "tools/time.h"

using namespace island;

namespace {
// For each request number, the paths of the award lists that the handlers below save. The `*`
// stands for each entry of `BossAwardList`. A change to what those handlers save has to be matched
// here.
const AwardFields ofIslandBosses{{{19326}, {"AwardInfo.KillAwardList"}}, {{19327}, {"BossAwardList.*.AwardList"}}};
}

void IslandBossMod::setIslandBossData(const Value& changes, const Value& bossId) {
    // Merging keeps the fields that `changes` does not name. An id without an entry is ignored.
    if (const Value boss = state->bosses[bossId.integer()]) boss.merge(changes);
}

void IslandBossMod::pushUpdateBossData(const Value& update, Callback<> taken) {
    const Value held = state->bosses[update["BossId"].integer()]["BossHp"];
    // With 500 held, news of 480 is taken, and a late 490 is then dropped, as is a second 480.
    // Without a known health on both sides there is nothing to compare, so the news is dropped
    // too.
    if (!held || !update["BossHp"] || held.number() <= update["BossHp"].number()) return;
    setIslandBossData(update, update["BossId"]);
    taken();
}

std::int64_t IslandBossMod::getBossCleanTime(const Value& killTime) {
    if (!killTime) return -1;
    // Killed at 1000 with a delay of 600, a boss has 300 seconds left at 1300. At 1700 the
    // difference is -100, which is raised to -1.
    const std::int64_t gone = momentOf(killTime) + getIslandConstant("boss_clean_cd").integer();
    return std::max<std::int64_t>(gone - dataMod().getNowTime(), -1);
}

// Living bosses leave some minutes before the day's closing.
bool IslandBossMod::isForceClosed() {
    // The second entry of `OpenTime` is the closing. The sign is turned so that time still to come
    // is positive: with a limit of 300, 200 seconds before closing counts as closed and 400 does
    // not. Once the closing has passed this is false again.
    const std::int64_t untilClosing = -calDataSomeTime(activity()["OpenTime"][2]);
    return untilClosing > 0 && untilClosing <= getIslandConstant("boss_force_close").integer();
}

bool IslandBossMod::checkBossDataList(const Value& boss) {
    if (boss.size() == 0) return false;
    // A living boss stays until the forced closing, a dead one until his clean time has run out. A
    // dead boss without a `KillTime` is not listed.
    return boss["BossHp"].number() > 0 ? !isForceClosed() : getBossCleanTime(boss["KillTime"]) > 0;
}

Value IslandBossMod::getBossFightCostVit(const Value& bossId) {
    // The last row sets the limit, so the rows must be in order of `AtkNum`. If it is 5 and 2
    // attacks are made, 3 remain and the row for the third gives the cost. After 5 there is no
    // next row: 0 remain, the last cost is shown and `MaxAtkFlag` is set.
    const Value rows = getTcCrossIslandCfg("TcCrossIslandBossCost"), last = rows[rows.length()];
    const std::int64_t made = role()["BossAttackCount"][bossId.text()].integer();
    const Value next = findRecord(rows, {{"AtkNum", made + 1}});
    return {{"RemainTime", std::max<std::int64_t>(last["AtkNum"].integer() - made, 0)},
        {"CostCfg", firstOf({next, last})}, {"MaxAtkFlag", !next}};
}

void IslandBossMod::getBossDialogData(Reply done) {
    ask(19325, {}, [this, done](const Value& reply) {
        role().merge(picked(reply, {"IsBossAward"}));
        // Starts from empty entries. Otherwise the merge below would leave old values on a boss
        // that the new list lacks or describes in fewer fields.
        state->bosses = State().bosses;
        for (const Value& boss : reply["BossList"].items()) setIslandBossData(boss, boss["BossId"]);
        // Waiting awards are fetched by a second request, for whose reply `done` does not wait.
        if (reply["IsBossAward"]) getBossAtkAward();
        done(reply);
    });
}

void IslandBossMod::takeBlow(const Value& bossId, const Value& reply) {
    constexpr int alive = 0, killed = 2, gone = 4;
    const Value status = reply["BossStatus"], boss = state->bosses[bossId.integer()];
    if (!boss) return;
    if (status == alive || status == killed) boss.merge(reply["BattleInfo"]);
    // This has to follow the merge of `BattleInfo`, so that its values win. Health 0 of 1 gives an
    // empty bar with a maximum that is not zero.
    if (status == killed)
        boss.merge({{"BossStatus", killed}, {"BossHp", 0}, {"BossMaxHp", 1}, {"Damage", 0}, {"OldBossHp", 1}});
    // The emptied entry fails the size test in `checkBossDataList`, which takes the boss off the
    // list.
    if (status == gone) boss.clear();
}

void IslandBossMod::atkIslandBoss(const Value& bossId, Reply done, Reply failed) {
    const auto take = [this, bossId, done](const Value& reply) {
        const Value attacks = role().make("BossAttackCount");
        // Fills in the first attack only if no count is there; an existing one is not raised here.
        // `getBossFightCostVit` reads this count.
        if (!attacks[bossId.text()]) attacks.set(bossId.text(), 1);
        takeBlow(bossId, reply);
        addGainsToRole(reply["AwardInfo"], reply);
        save(reply["AwardInfo"]["KillAwardList"]);
        tell("update_island_second_red_point", Value::list({3}));
        done(reply);
    };
    send(19326, {{"BossId", bossId}}, asMove(take, "BossRank"), std::move(failed));
}

void IslandBossMod::getBossRankList(const Value& bossId, Reply done) {
    send(19328, {{"BossId", bossId}}, [bossId, done](const Value& reply) {
        // A rank or score missing from the reply leaves the earlier one standing.
        if (reply["Rank"]) role().set("BossRank", reply["Rank"]);
        if (reply["Score"]) role().set("BossScore", reply["Score"]);
        role().set("CheckBossId", bossId);
        local().set("BossRankList", reply["RankList"]);
        done(reply);
    });
}

void IslandBossMod::getBossAtkAward(Reply done, Reply failed) {
    const auto take = [this, done](const Value& reply) {
        for (const Value& award : reply["BossAwardList"].items()) {
            // Being kept by boss id, a newer award for the same boss replaces one not yet shown.
            // `awarded` stays set after the box has closed, as `getMyGetBossAward` asks for it.
            state->unshown.set(award["BossId"].integer(), award);
            addGainsToRole(award, reply);
            state->awarded.set(award["BossId"].integer(), true);
            save(award["AwardList"]);
        }
        showBossAwardPopups();
        done(reply);
    };
    sendIslandAction(19327, {}, take, std::move(failed));
}

void IslandBossMod::showBossAwardPopups() {
    if (local()["WaitShowAward"] || state->isBoxOpen) return;
    // Opens the box for the lowest waiting id and returns; closing it calls this method again.
    // With awards for 1 and 3, box 1 opens, and its closing opens box 3. The next call finds
    // nothing and the chain ends.
    for (int bossId = 1; bossId <= bossCount; bossId++) {
        const Value award = state->unshown[bossId];
        if (!award) continue;
        // Taken out before the box opens, or the call on closing would find the same award again.
        state->unshown.set(bossId, {});
        state->isBoxOpen = true;
        const auto showNext = [this] {
            state->isBoxOpen = false;
            showBossAwardPopups();
        };
        return islandUi().createRedPopups("kill_boss_rank_award",
            {{"BossId", bossId}, {"Rank", award["Rank"]}, {"awardList", dealWithAwardData(award, award["AwardList"])}},
            life.whileAlive(showNext));
    }
}

void IslandBossMod::forceShowAwardPopups() {
    local().set("WaitShowAward", false);
    // If a box is still open, this returns at once, and the rest follow when that one is closed.
    showBossAwardPopups();
}
