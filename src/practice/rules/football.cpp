// The football event but for its matches. The training game is judged by its own rules.
#include "modules/games/football/FootballTrainMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Handles training runs, cheering, the shop and red packets of the football event. A run lives in
// the training record, where TrainNode is the node being played and 0 means that there is none.
// kickOff takes the payment and sets the record, play judges each report with a run rebuilt from
// it, and endOfRun pays and resets it, whether the run is over or stopped. Scores and points are
// kept in the role record that own returns, and the replies carry copies of it.
Value own(const Court& court) { return court.block("CrossSoccerRole"); }

Value training(const Court& court) { return court.block("CrossSoccerTraining"); }

bool spendPower(const Court& court) {
    // Nothing is changed when there is no power left, so a caller can refuse on false without
    // undoing anything.
    if (own(court)["TrainNum"].integer() < 1) return false;
    own(court).add("TrainNum", -1);
    practiceVitality::update(court);    // before the record is copied
    return true;
}

// The player's record in the reply to what he paid for.
Value withOwn(const Court& court, const Value& reply) {
    // A refusal is passed on as it came, without the record.
    if (reply["Stat"].integer() == 0) reply.make("SoccerRoleInfo").merge(own(court).copy());
    return reply;
}

// A match is cheered on many times, none of which brings the event's end nearer.
const PracticeRule cheer(16833, [](Court& court, const Value& fields) {
    const Value standing = court.state("Standings")["football"], hours = standing["Hours"];
    // Whatever the booking or the update does to Hours while it is out is undone when the old
    // value is put back. No return may come in between, or it would be lost.
    standing.remove("Hours");
    const Value reply = fixedReplies::booked(court, 16833, fields);
    practiceStandings::update(court);
    standing.set("Hours", hours);
    return reply;
});

using Train = FootballTrainMod;

bool isSpecialRun(const Court& court) { return training(court)["TrainType"] == Train::trainTypeOf(Train::withItem); }

// Seven passed nodes bring 28 points in a normal run and 70 in one with the item.
std::int64_t scoreOfRun(const Court& court, std::int64_t passed) { return (isSpecialRun(court) ? 10 : 4) * passed; }

// A run that is under way at the end of the event counts as far as it has come, though it is paid later.
const PracticeEnd lastRun("football", [](const Court& court) {
    const std::int64_t node = training(court)["TrainNode"].integer();
    // The current node isn't passed yet, so a run at node 4 counts 3. Awards and SoccerPoint wait
    // for endOfRun, which is why TrainNode is left standing.
    if (node > 1) own(court).add("SoccerScore", scoreOfRun(court, node - 1));
});

// The awards of the nodes that were passed.
Value endOfRun(Court& court, int passed) {
    const bool isSpecial = isSpecialRun(court);
    const Value awards = Value::table();
    // Each award is multiplied by the nodes passed; if there were none the list stays empty and
    // the run still ends properly.
    for (const Value& each : Train::getAwardOfNode(isSpecial ? Train::withItem : Train::normal).items())
        if (passed > 0)
            awards.push({{"ItemType", each[1]}, {"ItemId", each[2]}, {"Count", each[3].integer() * passed}});
    const std::int64_t score = scoreOfRun(court, passed);
    practiceStandings::count(court, own(court), "SoccerScore", score);
    // The score serves the ranking and the points are spent in the shop, so both are raised, each
    // in its own way.
    own(court).add("SoccerPoint", score);
    // Node 0 lets kickOff start another run. The type and the trainee stay in the record, and the
    // reply below still reads the latter.
    training(court).merge({{"TrainNode", 0}, {"TrainHpNum", 0}});
    return {{"AwardList", court.give(awards)}, {"NpcId", training(court)["TrainNpcId"]}};
}

// Call it last: the copies hold the records as they are at this moment.
Value withRecords(const Court& court, const Value& reply) {
    reply.set("TrainInfo", training(court).copy());
    reply.make("SoccerRoleInfo").merge(own(court).copy());
    return reply;
}

Value kickOff(Court& court, const Value& fields) {
    const Value cost = FootballTrainMod::getItemTrainNeedItemInfo(), reply = Value::table();
    if (dateToSec(court.block("CrossSoccerActivity")["EndTime"]) <= Court::now())
        return Court::refusal("This event has ended.");
    // These refusals come before any payment, because a run that can't start must not cost
    // anything.
    if (training(court)["TrainNode"].integer() != 0) return Court::refusal("A run is under way already.");
    if (training(court)["TrainNpcId"].integer() == 0) return Court::refusal("Nobody is in training.");
    // Type 1 is paid for with training power, any other with the item.
    if (fields["TrainType"] == 1) {
        if (!spendPower(court)) return Court::refusal("You don't have enough for this.");
    } else {
        const auto left = court.take(cost[1], cost[2], cost[3].integer(), fields["ActivityId"]);
        if (!left) return Court::refusal("You don't have enough for this.");
        const Value item{{"ItemType", cost[1]}, {"ItemId", cost[2]}, {"Count", *left}};
        // What is left of the item goes in before withRecords, which merges the player's record
        // into the same table instead of replacing it.
        reply.make("SoccerRoleInfo").set("ItemLeft", Value::list({item}));
    }
    // The type is stored because isSpecialRun reads it for the awards at the end. The seed is kept
    // so that each later request rebuilds the same course: a time of 1700012345 gives 12345000,
    // and the largest, 99999000, fits into 32 bits.
    training(court).merge({{"TrainNode", 1}, {"TrainHpNum", FootballTrainMod::getTrainGameMaxHp(1)},
        {"TrainType", fields["TrainType"]}, {"TrainSeed", Court::now() % 100000 * 1000}});
    return withRecords(court, reply);
}

const PracticeRule play(16803, [](Court& court, const Value& fields) {
    if (fields["IsStart"] == 1) return kickOff(court, fields);
    const Value record = training(court);
    // No run object is kept between requests. Node, hit points and seed from the record are enough
    // to go on from where the last report ended.
    football::TrainingRun run(FootballTrainMod::getCourse(), int(record["TrainNode"].integer()),
        int(record["TrainHpNum"].integer()), std::uint32_t(record["TrainSeed"].integer()));
    const bool isTaken = run.take(
        int(fields["TrainNode"].integer()), int(fields["TrainStatus"].integer()), int(fields["TimeLeft"].integer()));
    // The record hasn't been written yet, so an impossible report leaves the run where it was.
    if (!isTaken) return Court::refusal("That cannot be.");
    const Value reply = Value::table();
    // The end resets the record itself, so the run's node and hit points are written back only
    // while it goes on.
    if (run.isOver()) reply.set("SoccerTrainAward", endOfRun(court, run.passed()));
    else record.merge({{"TrainNode", run.node()}, {"TrainHpNum", run.hitPoints()}});
    return withRecords(court, reply);
});

const PracticeRule stop(16811, [](Court& court, const Value&) {
    const std::int64_t node = training(court)["TrainNode"].integer();
    if (node == 0) return Court::refusal("No run is under way.");
    // The node that was broken off doesn't count: stopping at node 5 pays for 4.
    return withRecords(court, {{"SoccerTrainAward", endOfRun(court, int(node) - 1)}});
});

const PracticeRule sweep(16804, [](Court& court, const Value& fields) {
    const bool isPaidWithPower = fields["SweepStatus"] == 1;
    // The power is checked before the booking but spent after it has succeeded, so a refused sweep
    // costs none.
    if (isPaidWithPower && own(court)["TrainNum"].integer() < 1)
        return Court::refusal("You don't have enough for this.");
    const Value reply = fixedReplies::booked(court, 16804, fields);
    if (isPaidWithPower && reply["Stat"].integer() == 0) spendPower(court);
    return withOwn(court, reply);
});

const PracticeRule buyPower(16810,
    [](Court& court, const Value& fields) { return withOwn(court, fixedReplies::booked(court, 16810, fields)); });

const PracticeRule exchange(16807, [](Court& court, const Value& fields) {
    const Value goods = findRecord(court.serverTables()["TbCrossSoccerShopCfg"], {{"Id", fields["Index"]}});
    if (!goods) return Court::refusal("This is not on sale.");
    const std::int64_t price = goods["ConsumePoint"].integer();
    if (own(court)["SoccerPoint"].integer() < price) return Court::refusal("You don't have enough for this.");
    const Value bought = own(court).make("SoccerBuyDict"), id = goods["Id"].text();
    // Purchases are counted by the id of the goods, so the limit holds over separate exchanges and
    // not just for one request.
    if (bought[id].integer() >= goods["LimitTimes"].integer()) return Court::refusal("The limit is reached.");
    const Value reply = fixedReplies::booked(court, 16807, fields);
    // The price goes off before withOwn copies the record, so the reply shows the points that
    // remain.
    own(court).add("SoccerPoint", -price);
    withOwn(court, reply);
    bought.add(id, 1);
    // The awards belong inside SoccerRoleInfo, so this has to follow withOwn, which makes that
    // table.
    reply["SoccerRoleInfo"].set(
        "AwardList", court.give(goods["AwardList"], court.block("CrossSoccerActivity")["ActivityId"]));
    reply.set("SoccerBuyDict", bought);
    return reply;
});

const PracticeRule openPacket(16831, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16831, fields), player = court.block("TbRole");
    // Receivers are kept by packet, in a list made at its first opening. An opening that was
    // refused leaves no name there.
    if (reply["Stat"].integer() == 0)
        court.block("CrossSoccerReceivers")
            .make(fields["RedBoxGuid"].text())
            .push({{"RoleGuid", player["RoleGuid"]}, {"NickName", player["NickName"]}});
    return reply;
});
}
