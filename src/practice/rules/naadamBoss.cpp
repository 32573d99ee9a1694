// The bosses of the steppe, and the secret place that opens once the player has killed one. What they pay waits for his
// next visit.
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "practice/PracticeRule.h"
#include "practice/attacks.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "practice/naadam.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
enum Ending { killed = 1, escaped };
// Columns of a row in Alliances, counted from 1. The row that countHolding pushes must keep this
// order.
enum AllianceRow { name = 1, seconds, server, allianceId };

Value boss(const Court& court) { return court.block("NaadamBoss"); }
Value owed(const Court& court) { return court.state("NaadamOwed"); }
// Looked up by the BossId of the present boss, so it changes as soon as summonNext has run.
Value promised(const Court& court) {
    return findRecord(court.tables()["TcCrossNaadamBoss"], {{"BossId", boss(court)["BossId"]}});
}

// What is owed is kept apart from the boss, because summonNext replaces the boss's block. IsAward
// marks that something waits, and payOut clears both.
void owe(const Court& court, const char* list, const Value& award) {
    owed(court).make(list).push(award);
    boss(court).set("IsAward", 1);
}

// The place in the standings picks a range, and the range picks the row of each award list. Range
// 0 earns nothing. The alliance's points are booked at once, while the goods wait for payOut.
void payHunter(const Court& court, Ending ending) {
    const Value awards = promised(court), place = practiceStandings::tell(court, "naadamBoss")["Rank"];
    const int range = practiceStandings::rangeOf(awards["RankList"], place);
    if (range == 0) return;
    const Value points = awards["AllianceScoreList"][range];
    court.block("NaadamRole").add("AllianceScore", points);
    // Damage and place are written into the tally now, since the next boss starts with a fresh
    // block.
    owe(court, "BossAwardList",
        {{"BossEndType", int(ending)}, {"Score", boss(court)["Damage"]}, {"Rank", place}, {"AllianceScore", points},
            {"AwardList", awards["AwardList"][range]}});
}

// Unless it is killed, it leaves with the festival.
void letEscape(const Court& court) {
    const Value end = court.block("CrossNaadamActivity")["EndTime"];
    // A dead boss was paid for by the blow that killed it. HasEscaped keeps the many callers of
    // this from paying for the same escape twice.
    if (boss(court)["BossBlood"].integer() <= 0 || owed(court)["HasEscaped"]) return;
    // Written even while the festival runs, so the boss's end keeps to that of the festival.
    boss(court).set("BossEndTime", end);
    if (dateToSec(end) > Court::now()) return;
    owed(court).set("HasEscaped", true);
    payHunter(court, escaped);
}
const PracticeEnd festivalOver("naadam", letEscape);

Value ownAlliance(const Court& court) { return court.block("TbAlliance")["Id"]; }
Value alliances(const Court& court) { return court.block("NaadamSecret")["Alliances"]; }
// A row is a list, so its column number serves as the name of the field to search by.
Value rowOf(const Court& court, const Value& id) { return findRecord(alliances(court), {{int(allianceId), id}}); }

// The first alliance that holds the place long enough has won it.
void award(const Court& court, const Value& winner) {
    const Value place = court.block("NaadamSecret");
    // Both countHolding and endHolding can name a winner. The first one stays, and its award is
    // owed once.
    if (place["Winner"]) return;
    place.set("Winner", winner);
    if (isSameId(winner, ownAlliance(court)))
        owe(court, "SecretAwardList", {{"AwardList", promised(court)["AllianceList"]}});
}

// What the holder has gathered for his alliance since it was last counted.
void countHolding(const Court& court) {
    const Value holder = court.block("NaadamHolder"), place = court.block("NaadamSecret"), id = holder["AllianceId"];
    // The span runs from the later of the last count and the opening to the earlier of now and the
    // close. Opened at 1000, counted up to 1090 and closing at 1596, a call at 1150 adds 60
    // seconds, and one at 2000 adds what is left up to 1596.
    const std::int64_t from = std::max(place["CountedAt"].integer(), dateToSec(boss(court)["SecretCreateTime"])),
                       until = std::min(Court::now(), dateToSec(boss(court)["SecretEndTime"]));
    if (until <= from || place["Winner"]) return;
    // An alliance gets its row with 0 seconds when it first holds the place, so that the sum below
    // has something to add to.
    if (!rowOf(court, id)) alliances(court).push(Value::list({holder["AllianceName"], 0, court.server()["id"], id}));
    // Moved along with the count, so that a second call in the same second adds nothing.
    place.set("CountedAt", until);
    // Times grows for the present holder alone, AllianceTimes for the alliance across its holders.
    holder.add("Times", until - from);
    holder.set("AllianceTimes", rowOf(court, id).add(seconds, until - from));
    // The negated seconds put the longest time first. Rows change places here, so look them up by
    // id and don't keep their positions.
    sortBy(alliances(court), [](const Value& one) { return -one[seconds].integer(); });
    if (holder["AllianceTimes"].integer() >= promised(court)["SecretOwnerTime"].integer()) award(court, id);
}

Value holdingTimes(const Court& court) {
    return {{"Times", rowOf(court, ownAlliance(court))[seconds].integer()}, {"RankList", alliances(court)}};
}

// The blocks that belong to a single boss. tellFestival keeps a copy of each, and summonNext puts
// these back for the next boss.
constexpr const char* ofEachBoss[] = {"NaadamBoss", "NaadamHolder", "NaadamSecret"};

// Like the first one, and called by another name.
void summonNext(const Court& court, std::int64_t number) {
    constexpr int kinds = 3;
    // Read before the loop replaces the block, and put back after it. Without that, the mark for
    // awards not yet fetched would be lost with the old boss.
    const Value isOwed = boss(court)["IsAward"];
    for (const char* block : ofEachBoss) court.account().set(block, court.state("NaadamFirstBoss")[block].copy());
    // The kinds take turns: numbers 1, 2 and 3 give BossId 1, 2 and 3, and number 4 gives 1 again.
    boss(court).merge(
        {{"BossGuid", number}, {"BossId", (number - 1) % kinds + 1}, {"BossCreateTime", secToDate(Court::now())},
            {"BossEndTime", court.block("CrossNaadamActivity")["EndTime"]}, {"IsAward", isOwed}});
    court.block("NaadamSecret")["Chest"].merge({{"RedGuid", number}, {"CreateTime", secToDate(Court::now())}});
}

// While the player is busy, so are all servers. Their next boss waits until the place of the last is empty, and what they
// gather meanwhile summons no more than this one.
void gatherPrestige(const Court& court) {
    constexpr int gain = 700;
    const Value prestige = court.block("NaadamPrestige"), spent = court.block("NaadamRole")["VitUseCount"];
    // Worked out anew from the stamina spent rather than added up, so repeated visits don't count
    // it twice. With 10 spent, 7000 is added to AtFirst.
    const std::int64_t gathered = prestige["AtFirst"].integer() + gain * spent.integer();
    // Called once before the summons and once after, when BossNum may have grown. With a
    // BasePrestige of 1000 and a BossNum of 2 it gives 3000, and 4000 once the next boss is there.
    const auto neededForNext = [prestige] {
        return (prestige["BossNum"].integer() + 1) * prestige["BasePrestige"].integer();
    };
    const Value last = boss(court), festival = court.block("CrossNaadamActivity");
    // The place is empty when the boss is dead and its secret place has closed. A boss that
    // escaped still has blood, so none follows it.
    const bool isGone = last["BossBlood"].integer() <= 0 && dateToSec(last["SecretEndTime"]) <= Court::now(),
               isOver = dateToSec(festival["EndTime"]) <= Court::now();
    if (isGone && !isOver && gathered >= neededForNext()) summonNext(court, prestige.add("BossNum", 1).integer());
    // What is told stops at the next mark: 3500 gathered shows as 3000 while 3000 is needed and
    // the last boss's place is still open.
    prestige.set("CrossPrestige", std::min(gathered, neededForNext()));
}

const PracticeRule tellFestival(17301, [](Court& court, const Value& fields) {
    // Copied before anything below changes the blocks, and only where no copy exists yet. A later
    // copy would hand the next boss the wounds and the holding times of this one.
    const Value first = court.state("NaadamFirstBoss");
    for (const char* block : ofEachBoss)
        if (!first[block]) first.set(block, court.block(block).copy());
    letEscape(court);
    countHolding(court);
    return fixedReplies::booked(court, 17301, fields);
});

const PracticeRule tellSteppe(17302, [](Court& court, const Value& fields) {
    letEscape(court);
    // Must come before gatherPrestige, which may replace the holder and the place. Seconds not
    // counted by then would be lost.
    countHolding(court);
    gatherPrestige(court);
    practiceNaadam::markedAffairs(court);
    const Value helper = court.block("NaadamMinister");
    helper.set("MinisterCombat", practiceMinisters::find(court, helper["MinisterCfgId"])["FightPower"]);
    return fixedReplies::booked(court, 17302, fields);
});

const PracticeRule tellBoss(17330, [](Court& court, const Value& fields) {
    letEscape(court);
    return fixedReplies::booked(court, 17330, fields);
});

const PracticeRule attackBoss(17331, [](Court& court, const Value& fields) {
    constexpr int untilSecret = 4, secretLasts = 600, attackCost = 1;    // the last is a `ConsumeType`
    letEscape(court);
    const Value target = boss(court), role = court.block("NaadamRole");
    if (target["BossBlood"].integer() <= 0) return Court::refusal("The boss has fallen.");
    if (owed(court)["HasEscaped"]) return Court::refusal("The boss has escaped.");
    // The number includes this attack, since the stamina it costs depends on it. It is stored only
    // after the stamina has been paid.
    const std::int64_t attacks = target["BossBattleNum"].integer() + 1,
                       harm = practiceNaadam::harmOfBlow(court, target["BossBlood"].integer());
    // Tested before the stamina is spent, so an attack without anyone sent costs nothing.
    if (harm == 0) return practiceNaadam::sentNobody();
    if (!practiceVitality::spend(role, NaadamBossMod::getNeedVitOnAttackBoss(attacks, attackCost).within(1, 99)))
        return Court::refusal("You don't have enough Stamina.");
    target.set("BossBattleNum", attacks);
    target.add("Damage", harm);
    const Value reply = fixedReplies::booked(court, 17331, fields);
    // The kill is recognised by a blood of exactly 0, so the harm must not exceed what is left.
    // That is why harmOfBlow is given the blood.
    if (target.add("BossBlood", -harm) == 0) {
        // The secret place opens 4 seconds after the kill and closes 600 after it, which leaves
        // 596 seconds to hold it. countHolding and gatherPrestige go by these two times.
        target.merge({{"KillNickName", court.block("TbRole")["NickName"]}, {"BossEndTime", secToDate(Court::now())},
            {"SecretCreateTime", secToDate(Court::now() + untilSecret)},
            {"SecretEndTime", secToDate(Court::now() + secretLasts)}});
        // Comes after Damage has grown, so that the last blow counts in the tally.
        payHunter(court, killed);
    }
    reply.merge({{"BattleInfo", target}, {"AwardInfo", {{"Damage", harm}}}, {"RoleRecord", role}});
    return reply;
});

const PracticeRule payOut(17335, [](Court& court, const Value&) {
    // The tallies are taken into the reply before the lists are replaced by nothing. Goods are
    // given per tally, so several bosses may be paid in one visit.
    const Value reply = picked(owed(court), {"BossAwardList", "SecretAwardList"});
    for (const Value& tallies : reply.items())
        for (const Value& tally : tallies.items()) court.give(tally["AwardList"]);
    for (const char* list : {"BossAwardList", "SecretAwardList"}) owed(court).set(list, {});
    boss(court).set("IsAward", 0);
    reply.set("RoleRecord", court.block("NaadamRole"));
    return reply;
});

const PracticeRule tellSecret(17332, [](Court& court, const Value& fields) {
    countHolding(court);
    const Value reply = fixedReplies::booked(court, 17332, fields);
    reply.merge({{"RankInfo", holdingTimes(court)}, {"KillRankList", practiceStandings::tell(court, "naadamWins")}});
    return reply;
});

// Only a stronger minister takes the place. Whoever wins goes on with what he has left.
const PracticeRule attackHolder(17333, [](Court& court, const Value& fields) {
    // The seconds up to now belong to the holder who is there before the fight, so they are
    // counted before he can be replaced.
    countHolding(court);
    const Value place = court.block("NaadamSecret"), minister = fields["MinisterId"];
    if (containsId(place["Fought"], minister)) return practiceAttack::tired();
    // The attacker's strength is set against what the holder has left. With 5000 against 3200 the
    // attacker holds the place with 1800. With 3000 against 3200 the holder stays with 200. A tie
    // gives 0 and counts as lost.
    const std::int64_t lead = practiceMinisters::find(court, minister)["FightPower"].integer() -
                              court.block("NaadamHolder")["MinisterBlood"].integer();
    // Put among the fields before booking, so that the outcome is there when the reply is booked.
    fields.set("IsWon", int(lead > 0));
    // The holder is read after the booking and the times after the count, so both show how things
    // stand once the fight is over.
    const Value reply = fixedReplies::booked(court, 17333, fields), holder = court.block("NaadamHolder"),
                times = holdingTimes(court);
    // A new holder goes on from what his alliance has gathered already, not from zero.
    if (lead > 0) holder.set("AllianceTimes", times["Times"]);
    holder.merge(
        {{"MinisterBlood", std::abs(lead)}, {"KillNum", place.make("Wins").add(holder["RoleGuid"].text(), 1)}});
    reply.merge(
        {{"KillInfo", holder}, {"RankInfo", times}, {"KillRankList", practiceStandings::tell(court, "naadamWins")}});
    return reply;
});

// The client counts the seconds, and tells which alliance has enough.
const PracticeRule endHolding(17340, [](Court& court, const Value& fields) {
    if (dateToSec(boss(court)["SecretEndTime"]) <= Court::now()) return Court::refusal("The fight is over.");
    // The count may itself find that an alliance has enough. Then the winner is set, and the award
    // below changes nothing.
    countHolding(court);
    award(court, fields["AllianceId"]);
    return fixedReplies::booked(court, 17340, fields);
});
}
