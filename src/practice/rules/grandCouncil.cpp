/*
 * Runs the seats of the council, from the appointment of a minister to the payment of his awards.
 * An appointment writes a seat with a time at which it ends, and both ways to collect ask
 * isFinished before they call vacate. That one pays the points to the minister and takes the seat
 * away, so a seat pays once and is then free for another appointment. Seats and their limit live
 * in the same court state, which the rules read anew through councilOf and seatsOf.
 */
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/ministers.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value councilOf(const Court& court) { return court.state("GrandCouncil"); }
Value seatsOf(const Court& court) { return councilOf(court).make("GrandCouncilData"); }
// A seat that is missing counts as unfinished, so collect refuses an unknown id in the same way as
// one that is still busy.
bool isFinished(const Value& seat) { return seat && dateToSec(seat["EndTime"]) <= Court::now(); }

// Awards of a seat are points for its minister: to grow in an attribute, whose ids begin with 0, or for his skills.
Value vacate(const Court& court, const Value& seat) {
    const Value awards = court.state("GrandCouncilAwards");
    const Value minister = tableOr(practiceMinisters::find(court, seat["MinisterId"]));
    for (const Value& award : awards.items()) {
        // The attribute is kept in 0 to 3 and raised by one, because the places of GrowPoint begin
        // with 1: attribute 2 is counted at place 3.
        if (award[1] == ITEMTYPE::GROWTH) minister.make("GrowPoint").add(award[2].within(0, 3) + 1, award[3]);
        else minister.add("SkillPoint", award[3]);
    }
    seatsOf(court).removeIf([&](const Value& other) { return other == seat; });
    return awards;
}

const PracticeRule tellCouncil(14701, [](Court& court, const Value&) { return councilOf(court); });

const PracticeRule buySeat(14702, [](Court& court, const Value&) -> Value {
    const auto gold = court.pay(14702);
    if (!gold) return Court::refusal("You don't have enough Gold.");
    return {{"GrandCouncilLimit", councilOf(court).add("GrandCouncilLimit", 1)}, {"GameGold", *gold}};
});

const PracticeRule appoint(14703, [](Court& court, const Value& fields) -> Value {
    constexpr int duration = 60;
    if (seatsOf(court).size() >= councilOf(court)["GrandCouncilLimit"].integer())
        return Court::refusal("Every seat is taken.");
    // The request holds a text that parses to a table from seat to minister. The seat id becomes a
    // number before it is stored.
    for (const auto& [seatId, ministerId] : Value::parse(fields["MinisterIdDict"].text()).fields())
        putRecord(seatsOf(court), "SeatId",
            {{"SeatId", seatId.integer()}, {"MinisterId", ministerId},
                {"EndTime", secToDate(Court::now() + duration)}});
    return {{"GrandCouncilData", seatsOf(court)}};
});

const PracticeRule collect(14704, [](Court& court, const Value& fields) -> Value {
    const Value seat = findRecord(seatsOf(court), {{"SeatId", fields["SeatId"]}});
    if (!isFinished(seat)) return Court::refusal("The affair is not settled yet.");
    return {{"AwardList", vacate(court, seat)}, {"GrandCouncilData", seatsOf(court)}};
});

const PracticeRule collectAll(14705, [](Court& court, const Value&) -> Value {
    const Value awards = Value::table();
    // The walk is over a joined list of its own, because vacate removes seats from the council's
    // list meanwhile.
    for (const Value& seat : joined({seatsOf(court)}).items())
        if (isFinished(seat)) awards.push(Value::list({seat["SeatId"], vacate(court, seat)}));
    if (awards.size() == 0) return Court::refusal("No affair is settled yet.");
    return {{"AwardList", awards}};
});
}
