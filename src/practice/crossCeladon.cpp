// The spins come upon the same finds in turn, and every affair ends as its fixed reply says.
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

#include <algorithm>

using namespace practiceDaily;
using namespace CLASS_TASK_TYPE_CFG;

namespace {
const Event celadon{"CrossCeladonRole", "TbCrossCeladonActiveCfg", "Score", "TbCrossCeladonAchievementCfg",
    CROSS_CELADON_PERSONAL_CLASSID, CROSS_CELADON_ALLIES_CLASSID, 18, 10,
    {"PvpAtkMinisterList", "PveAtkMinisterList", "PveAssistMinisterList", "DefMinisterList"}};
const Rules<celadon> shared({20504, 20534, 20550, 20551, 20552, 20553, 20564});

// Books the reply's gains, and adds the player's new state to it.
Value scored(const Court& court, const Value& reply) {
    // A level takes 100 points and levels begin at 1, so a score of 250 gives 1 + 2 = 3, while 900
    // or more stays at 10.
    constexpr std::int64_t perLevel = 100, highestLevel = 10;
    const Value own = court.block(celadon.ownRecord), stages = court.tables()["TcCrossCeladonStage"];
    // The gain is added first, since the level must come from the new total. `own` is a handle to
    // the player's block, so these changes need no writing back.
    const std::int64_t level = std::min(highestLevel, 1 + own.add("Score", reply["AddScore"]).integer() / perLevel);
    own.add("AlliesScore", reply["AddAlliesScore"]);
    own.merge({{"Lv", level}, {"UnlockLv", level}, {"Stage", lastReached(stages, "UnlockLv", level)}});
    // Picked last, so that the client gets the totals, level and stage as they stand after this
    // reply's gains.
    reply.merge(picked(own, {"Score", "AlliesScore", "Lv", "UnlockLv", "Stage", "Vit", "VitUseCount", "AffairDict"}));
    return reply;
}

const PracticeRule tellKiln(20502, [](Court& court, const Value&) -> Value {
    return {{"CeladonRole", court.block(celadon.ownRecord)}, {"MinisterData", strongest(court, celadon)},
        {"BattleGoingList", court.state("CeladonBattles")}};
});

// Each spin takes the next find, counted on from all the stamina used so far. With 3 used, 4 finds
// and 2 spins, it yields the finds 4 and 1 under the ids "find4" and "find5".
const PracticeRule build(20505, [](Court& court, const Value& fields) {
    const Value own = court.block(celadon.ownRecord), finds = court.state("CeladonFinds");
    const int spins = fields["Num"].within(1, 10);
    // Read before the stamina is spent, because the spins are numbered on from the old count.
    const std::int64_t before = own["VitUseCount"].integer();
    if (!spendVitality(own, spins)) return Court::refusal("You don't have enough Stamina.");
    const Value reply = {{"AffairList", Value::table()}};
    for (std::int64_t spin = before; spin < before + spins; spin++) {
        // A copy, as it gets an id of its own and may change while it waits, whereas the list of
        // finds is used again.
        const Value affair = finds[spin % finds.size() + 1].copy();
        affair.set("AffairId", "find" + std::to_string(spin + 1));
        reply["AffairList"].push(affair);
        reply.add("AddScore", affair["AddScore"]);
        reply.set("TotalAwardList", joined({reply["TotalAwardList"], court.give(affair["ItemAwardList"])}));
        own["Vit"].add("Remaining", affair["AffairContent"]["AddVit"]);
        // Only the classes above VIT wait in AffairDict for a later request. The others are over
        // once their gains are booked.
        if (affair["AffairClass"].integer() > CROSS_CELADON_ACTIVITY::BUILD_EVENT::VIT)
            own.make("AffairDict").set(affair["AffairId"], affair);
    }
    return scored(court, reply);
});

// `goesOn` tells whether the affair still waits afterwards.
template <class GoesOn> Value play(Court& court, int action, const Value& fields, GoesOn goesOn) {
    const Value waiting = court.block(celadon.ownRecord).make("AffairDict"), affair = waiting[fields["AffairId"]];
    if (!affair) return Court::refusal("This is no longer there.");
    const Value reply = fixedReplies::booked(court, action, fields);
    // A reply with another Stat than 0 leaves the affair waiting and scores nothing.
    if (reply["Stat"].integer() != 0) return reply;
    if (!goesOn(affair.make("AffairContent"), reply)) waiting.set(fields["AffairId"], {});
    return scored(court, reply);
}

// The action is a template parameter, so that each request number gets a plain function of its
// own. The affair ends whatever the reply holds.
template <int action> Value end(Court& court, const Value& fields) {
    return play(court, action, fields, [](const Value&, const Value&) { return false; });
}

const PracticeRule bandits(20507, end<20507>), raid(20511, end<20511>), chest(20518, end<20518>),
    gift(20522, end<20522>);

// With three ids the last one names the affair, which ends with the sale. `scored` changes the
// reply in place, so its result isn't needed.
const PracticeSale giftForMoney("22", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    if (ids.size() == 3) court.block(celadon.ownRecord).make("AffairDict").set(ids[2], {});
    scored(court, reply);
});

// The affair stays with its new enemies, so that it can still be fought afterwards.
const PracticeRule otherRivals(20512, [](Court& court, const Value& fields) {
    return play(court, 20512, fields, [](const Value& content, const Value& reply) {
        content.set("EnemyList", reply["EnemyList"]);
        return true;
    });
});

const PracticeRule dig(20517, [](Court& court, const Value& fields) {
    return play(court, 20517, fields, [&](const Value& content, const Value&) {
        constexpr int digs = 2;
        // The list is kept in the waiting affair, so it lasts between requests. After the first
        // dig its size is 1 and the affair stays; the second makes it 2 and ends it.
        content.make("DigList").push(fields["Index"]);
        return content["DigList"].size() < digs;
    });
});
}
