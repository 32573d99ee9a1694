// The duels of the academy contest.
#include "practice/rules/contest.h"

#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "value/lists.h"

#include <algorithm>

using namespace practiceContest;
using practiceAttack::Strengths;

namespace {
// Duels are fought between the player's block, which holds his line-up, his present foe and his
// score, and foes who wait in a queue in the court's state. Showing or deploying the line-up goes
// through readyDuelist, which brings the strengths up to date first. A fight compares strengths
// place by place, books the outcome and moves on to the next foe; ten duels are that same fight in
// a loop.
Value duelist(const Court& court) { return court.block("CrossContendFighter"); }
}

// A tie goes to the player. The majority is counted against all foes, so a place he leaves empty
// counts as lost: two wins against three foes give 4 > 3 and the battle, two against four give 4 >
// 4 and a defeat.
practiceContest::Bouts practiceContest::fightBouts(const Strengths& own, const Strengths& foes) {
    const Value results = Value::table();
    std::size_t won = 0;
    for (std::size_t at = 0; at < std::min(own.size(), foes.size()); at++) {
        const bool isStronger = own[at] >= foes[at];
        results.push(int(isStronger));
        won += isStronger;
    }
    return {results, 2 * won > foes.size()};
}

Value practiceContest::readyDuelist(const Court& court) {
    const Value own = duelist(court), strengths = Value::record({});
    for (const Value& minister : court.block("TbMinister").items())
        if (minister["Rank"].integer() >= leastRank)
            strengths.set(minister["Id"].text(), picked(minister, {"FightPower"}));
    own.set("MinisterInfoList", strengths);
    // The talents depend on the line-up, so a new MinisterIdList has to be in the block before
    // this runs, as in deploy.
    own.merge(practiceMinisters::starTalents(own["MinisterIdList"], CrossContendMod::activityType));
    return own;
}

namespace {
const PracticeRule tellDuelist(18130, [](Court& court, const Value&) -> Value {
    return {{"ContendFightRole", readyDuelist(court).copy()}};
});

const PracticeRule deploy(18131, [](Court& court, const Value& fields) -> Value {
    duelist(court).set("MinisterIdList", Value::parse(fields["MinisterIdList"].text()));
    return {{"ContendFightRole", readyDuelist(court).copy()}};
});

// The present foe joins the end of the queue before the first is taken out: with A present and B,
// C waiting, B comes next and C, A wait. If nobody waits, A simply returns.
void seekAnother(const Court& court) {
    const Value others = court.state("ContendOpponents");
    others.push(duelist(court)["AffairData"]);
    duelist(court).set("AffairData", others.remove(1));
}

const PracticeRule refuseOpponent(18132, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18132, fields);
    if (reply["Stat"].integer() != 0) return reply;
    seekAnother(court);
    reply.set("ContendFightRole", duelist(court).copy());
    return reply;
});

Value fightOpponent(const Court& court) {
    using namespace practiceAttack;
    const Value own = readyDuelist(court), ids = own["MinisterIdList"], opponent = own["AffairData"];
    Strengths foes;
    for (const Value& foe : opponent["EnemyMinisterIdList"].items())
        foes.push_back(opponent["EnemyMinisterInfo"][foe.text()]["FightPower"].integer());
    const Bouts bouts = fightBouts(strengthened(powersOf(court, ids), ids, CrossContendMod::activityType), foes);
    const Value reply = fixedReplies::booked(court, 18137, {{"FightResult", int(bouts.isWon)}});
    reply.merge({{"FightResultList", bouts.results}, {"FightResult", int(bouts.isWon)}});
    // The next foe is sought whether the battle was won or lost.
    seekAnother(court);
    return reply;
}

bool isTooTired(const Court& court, int battles) { return duelist(court)["Vit"]["Remaining"].integer() < battles; }
Value tired() { return Court::refusal("You don't have enough Stamina."); }

const PracticeRule duelOnce(
    18137, [](Court& court, const Value&) { return isTooTired(court, 1) ? tired() : fightOpponent(court); });

const PracticeRule duelTenTimes(18138, [](Court& court, const Value&) -> Value {
    constexpr int battles = 10;
    // Stamina for all ten is asked at the start: with 9 left, not even one duel is fought.
    if (isTooTired(court, battles)) return tired();
    const Value results = Value::table(), before = duelist(court)["CurScore"];
    Value awards, standing;
    for (int battle = 1; battle <= battles; battle++) {
        const Value reply = fightOpponent(court);
        results.push(reply["FightResult"]);
        awards = joined({awards, reply["AwardList"]});
        // Standings replace one another, so the reply tells the one after the tenth duel, while
        // the awards pile up and are summed at the end.
        standing = reply["AllianceRankData"];
    }
    return {{"ContendFightRole", duelist(court).copy()}, {"FightResultList", results},
        {"AwardScore", duelist(court)["CurScore"].integer() - before.integer()}, {"AwardList", summedAwards(awards)},
        {"AllianceRankData", standing}};
});
}
