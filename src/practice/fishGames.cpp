// Every stage of every map has the same board, and the player is on one trip at a time.
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
const practiceDaily::Event fishing{"CrossFishRole", "TbCrossFishActiveCfg", "ActiveScore", "", 0, 0, 26, 0, {}};

Value own(const Court& court) { return court.block(fishing.ownRecord); }
Value trip(const Court& court) { return court.block("CrossFishTrip"); }

// Tells none if the map has no such stage, by which setOut and nextStage know that they cannot go
// on.
Value stageRow(const Court& court, const Value& mapId, const Value& stageId) {
    return findRecord(court.tables()["TcCrossFishStageTask"], {{"MapId", mapId}, {"StageId", stageId}});
}

Value standing(const Court& court) { return {{"FishRole", own(court)}, {"FishMapRole", trip(court)}}; }

Value beginStage(const Court& court, const Value& stage) {
    // The board is copied because cast marks its elements as hooked, and the next stage needs it
    // unmarked. CurScore is left alone, so the score runs on from stage to stage until setOut puts
    // it back to 0.
    trip(court).merge({{"MapId", stage["MapId"]}, {"StageId", stage["StageId"]}, {"Power", stage["StartPower"]},
        {"MapInfo", court.state("FishBoard").copy()}});
    return standing(court);
}

// Of the stage in play, if its target is met.
Value stageAwards(const Court& court, const Value& fields) {
    const Value mapId = trip(court)["MapId"], stageId = trip(court)["StageId"];
    // Nothing is given below the target. Above it, each call gives the awards again, so a caller
    // must move the trip on or end it afterwards.
    if (trip(court)["CurScore"].integer() < stageRow(court, mapId, stageId)["TargetScore"].integer()) return {};
    const Value row =
        findRecord(court.serverTables()["TbCrossFishStageAwardCfg"], {{"MapId", mapId}, {"StageId", stageId}});
    return court.give(row["AwardList"], fields["ActivityId"]);
}

const PracticeRule tellMaps(21302, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(21302), mapId = trip(court)["MapId"];
    reply.set("RoleMapIdList", mapId ? Value::list({mapId}) : Value::table());
    return reply;
});

const PracticeRule setOut(21303, [](Court& court, const Value& fields) {
    // Asking for the map he is already on resumes the trip, without another point of vitality and
    // without a reset.
    if (trip(court)["MapId"] == fields["MapId"]) return standing(court);
    const Value first = stageRow(court, fields["MapId"], 1), vitality = own(court)["VitData"];
    if (!first || vitality["Remaining"].integer() < 1) return Court::refusal("You cannot set out now.");
    vitality.add("Remaining", -1);
    trip(court).set("CurScore", 0);
    // The basket belongs to one trip. It is emptied here and not in endTrip, which still has to
    // tell it.
    court.state("FishBasket").clear();
    return beginStage(court, first);
});

const PracticeRule cast(21304, [](Court& court, const Value& fields) {
    // The hooked element and those hit by its bomb are handled alike, but the power is paid once
    // for all of them.
    const Value uuids = joined({Value::list({fields["ElementUuid"]}), Value::parse(fields["BombElementList"].text())});
    if (trip(court)["Power"].integer() < fields["CostPower"].integer()) return Court::refusal("Your hook is too weak.");
    trip(court).add("Power", -fields["CostPower"].integer());
    Value coins = Value::table(), carried = Value::table();
    for (const Value& uuid : uuids.items()) {
        const Value element = trip(court)["MapInfo"][uuid];
        // What was hooked before counts no more. If the hook takes A and the bomb list is [A, B],
        // A scores once.
        if (element["IsHook"] != 0) continue;
        element.set("IsHook", 1);
        const Value row = findRecord(court.tables()["TcCrossFishElement"], {{"ElementId", element["Id"]}});
        trip(court).add("CurScore", row["AddScore"]);
        // ActiveScore is also the value by which claimPass finds the rows of the pass that are
        // reached.
        for (const char* score : {"ActiveScore", "ActivePersonScore", "PersonScore"})
            own(court).add(score, row["AddScore"]);
        court.state("FishBasket").add(element["Id"].text(), 1);
        court.block("CrossFishCaught").add(row["ElementType"].text(), 1);
        // Awards are only gathered in the loop and given together below, the coins with the
        // activity's Id and the carried items without it.
        coins = joined({coins, row["CoinAwardList"]});
        carried = joined({carried, row["CarryItemList"]});
    }
    const Value reply = standing(court);
    reply.merge({{"CoinAwardList", court.give(coins, fields["ActivityId"])}, {"CarryAwardList", court.give(carried)}});
    return reply;
});

const PracticeRule nextStage(21307, [](Court& court, const Value& fields) {
    const Value next = stageRow(court, trip(court)["MapId"], trip(court)["StageId"].integer() + 1);
    // The next stage is looked up first, since stageAwards gives at once: after the last stage the
    // request is refused with nothing given, and endTrip pays for that stage.
    const Value awards = next ? stageAwards(court, fields) : Value();
    if (!awards) return Court::refusal("This stage is not won yet.");
    const Value reply = beginStage(court, next);
    reply.set("StageAwardList", awards);
    return reply;
});

const PracticeRule endTrip(21317, [](Court& court, const Value& fields) -> Value {
    // The awards come before `clear`, as stageAwards reads the map, stage and score from the trip.
    // Without a MapId, the same map can then be set out for anew.
    const Value awards = stageAwards(court, fields);
    trip(court).clear();
    return {{"StageAwardList", awards}, {"OwnHookDict", court.state("FishBasket")}};
});

const PracticeRule restock(21313, [](Court& court, const Value& fields) {
    constexpr int freshShoal = 9015;
    const Value reply = fixedReplies::booked(court, 21313, fields);
    // A refusal is told as it is, and the board stays as it was.
    if (reply["Stat"].integer() != 0) return reply;
    if (fields["ItemId"] == freshShoal) trip(court).set("MapInfo", court.state("FishBoard").copy());
    reply.merge(standing(court));
    return reply;
});

// Serves both requests, as the StageId among the fields decides between one row and all that are
// reached.
Value claimPass(Court& court, const Value& fields) { return practiceDaily::claimPass(court, fishing, fields); }
const PracticeRule claimLevel(21325, claimPass), claimAllLevels(21326, claimPass);

const PracticeSale sale("28", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    const Value bought = court.block("CrossFishBought");
    // Only the last of the ids is counted, and the reply gets a copy of the counts.
    bought.make("2").add(ids.empty() ? "" : ids.back().text(), 1);
    reply.set("ShopBuyStat", bought.copy());
});
}
