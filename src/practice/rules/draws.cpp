// The festivals' draws bring all that their pools show, as often as the odds promise.
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "tools/lists.h"
#include "value/lists.h"

namespace {
// What the last of so many draws have brought. A pool's rows are {type, id, count, weight}, unless it is told where they
// have their weight.
Value prizesOf(const Value& pool, std::int64_t drawn, const Value& count, int weight = 4) {
    const Value prizes = Value::table();
    for (std::int64_t draw = drawn - count.integer() + 1; draw <= drawn; draw++)
        prizes.push(practiceOdds::drawn(pool, weight, draw));
    return prizes;
}

const PracticeRule useBeads(16202, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16202, fields), id = fields["ItemId"], tables = court.tables();
    if (reply["Stat"].integer() != 0) return reply;
    const Value output = findRecord(tables["TcItemTwistedEgg"], {{"ItemId", id}})["OutPutId"],
                pool = findRecord(tables["TcItemOutPutCfg"], {{"OutPutId", output}})["RandomAwardList"];
    const Value prizes = prizesOf(pool, reply["StatData"][id].integer(), fields["Count"]);
    reply.set("AwardList", court.give(summedAwards(prizes)));
    return reply;
});

// The first of a pool's awards are its core.
const PracticeRule drawLots(18803, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 18803, fields), pool = court.block("LotteryPlay")["Pool"];
    if (reply["Stat"].integer() != 0) return reply;
    const Value core = Value::table(), common = Value::table();
    for (const Value& prize :
        prizesOf(pool["AwardList"], reply["RoleData"]["LotteryTimes"].integer(), fields["LotteryCount"]).items())
        (positionOf(pool["AwardList"], {{1, prize[1]}, {2, prize[2]}}) <= pool["CoreAwardCount"].integer() ? core
                                                                                                           : common)
            .push(prize);
    reply.merge(
        {{"CoreAwardList", court.give(summedAwards(core))}, {"CommonAwardList", court.give(summedAwards(common))}});
    return reply;
});

// The season's pool has three ranks, and the reply tells the prizes of each by itself.
const PracticeRule drawSeason(19711, [](Court& court, const Value& fields) {
    constexpr int weight = 5;
    const Value reply = fixedReplies::booked(court, 19711, fields), ranks = court.written(19710);
    if (reply["Stat"].integer() != 0) return reply;
    const Value pool = joined({ranks["RareAward"], ranks["CritAward"], ranks["CommonAward"]});
    const std::int64_t drawn = court.state("Season").add("TicketsDrawn", fields["Count"]).integer();
    const Value prizes = prizesOf(pool, drawn, fields["Count"], weight);
    for (const char* rank : {"RareAward", "CritAward", "CommonAward"}) {
        const auto isOfRank = [rows = ranks[rank]](const Value& prize) {
            return positionOf(rows, {{1, prize[1]}, {2, prize[2]}}) > 0;
        };
        const Value won = filter(prizes, isOfRank);
        if (won.size() > 0) reply.set(std::string(rank) + "List", court.give(summedAwards(won)));
    }
    return reply;
});

// A pool without odds: each tenth draw brings the prize that the player has chosen, and the others come in turn.
const PracticeRule drawDragon(20303, [](Court& court, const Value& fields) {
    constexpr int promised = 10;
    const Value reply = fixedReplies::booked(court, 20303, fields), record = reply["RoleRecord"],
                prizes = Value::table();
    if (reply["Stat"].integer() != 0) return reply;
    const Value others = court.block("DragonBoatLotteryActivity")["NormalAwardList"],
                chosen =
                    findRecord(court.block("DragonBoatLotteryData")["RareAwardList"], {{1, record["ChooseRareAward"]}});
    const std::int64_t drawn = record["LotteryCount"].integer();
    for (std::int64_t draw = drawn - fields["LotteryCount"].integer() + 1; draw <= drawn; draw++) {
        const Value prize = draw % promised == 0 && chosen ? chosen : others[draw % others.size() + 1];
        prizes.push(Value::list({prize[2], prize[3], prize[4]}));
    }
    reply.set("AwardList", court.give(summedAwards(prizes), fields["ActivityId"]));
    return reply;
});
}
