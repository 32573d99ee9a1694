// The road is a ring, and at each of its places always the same happens.
#include "enum/ITEMTYPE.h"
#include "enum/TRAVEL_EVENT_TYPE.h"
#include "modules/family/travel/TravelMod.h"
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "practice/consorts.h"
#include "practice/scores.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// In seconds: five points of strength come back each half hour.
constexpr int period = 1800;

Value travelOf(const Court& court) { return court.state("Travel"); }

Value strengthOf(const Court& court) {
    const Value strength = court.block("Emperor")["Hp"];
    regenerate(strength, {.full = strength["MaxRounds"].integer(), .period = period, .gain = 5});
    return strength;
}

// All or nothing: with 7 points left, 10 steps are refused and none is spent. Strength is first
// brought up to date, and a charge that already runs is not put off by further spending.
bool spendStrength(const Court& court, int steps) {
    const Value strength = strengthOf(court);
    if (strength["Remaining"].integer() < steps) return false;
    strength.add("Remaining", -steps);
    if (!strength["ChargeAt"]) strength.set("ChargeAt", secToDate(Court::now() + period));
    return true;
}

Value travelWith(const Court& court, const Value& more) {
    // A copy, so that the strength and the events of one reply do not end up in the stored
    // journey.
    const Value reply = travelOf(court).copy();
    reply.set("HPData", strengthOf(court));
    reply.merge(more);
    return reply;
}

// One after another, until all of them are at court.
Value nextBeauty(const Court& court) {
    const Value all = court.state("Beauties");
    for (const Value& beauty : all.items())
        if (!findRecord(court.block("TbConcubine"), {{"CfgId", beauty["CfgId"]}})) return beauty;
    // With all of them at court the first is met again, so a place of this kind still has someone
    // to show.
    return all[1];
}

Value meetBeauty(const Court& court) {
    const Value consort = nextBeauty(court), id = consort["CfgId"], favours = travelOf(court)["BeautyData"];
    const std::int64_t needed = findRecord(court.tables()["TcConcubine"], {{"Id", id}})["FavorabilityMax"].integer();
    const Value details = Value::table();
    // Favour grows by one at each meeting and stops at what is needed. If that is 3, the third
    // meeting admits her; at later ones the first test fails, so she is not admitted twice.
    if (favours[id].integer() < needed && favours.add(id, 1) == needed) {
        practiceConsorts::admit(court, consort);
        const Value award{{"ItemType", ITEMTYPE::CONCUBINE}, {"ItemId", id}, {"Count", 1}, {"Extra", consort}};
        // Only the meeting that admits her carries an award list; the others tell of her favour
        // alone.
        details.set("AwardList", Value::list({award}));
    }
    details.set("BeautyData", {{"CfgId", id}, {"Favorability", favours[id]}});
    return details;
}

// Gives the event of that place.
Value arrive(const Court& court, const Value& place) {
    practiceScores::count(court, practiceScores::journeysMade, 1);
    const Value travel = travelOf(court), awards = travel["HasGetTravelAward"];
    // The count stops at the final award and stays there until claim sets it back to 0.
    const std::int64_t progress = std::min<std::int64_t>(travel["TravelProgress"].integer() + 1, TravelMod::finalAward);
    // nextPlace goes on from this point, so it must be stored before another step is chosen.
    travel.merge({{"CurrentPoint", place["Id"]}, {"TravelProgress", progress}});
    // Each tenth step opens the award of that number. While the count stands at its end, arrivals
    // meet the same number again, and the second test keeps an award already claimed from opening
    // anew.
    if (progress % 10 == 0 && !awards[progress]) awards.set(progress, TravelMod::claimable);
    const Value details = place["EventType"] == TRAVEL_EVENT_TYPE::BEAUTY
                              ? meetBeauty(court)
                              : Value{{"AwardList", court.give(place["AwardList"])}};
    return {{"EventType", place["EventType"]}, {"EventId", 1}, {"Extra", details}};
}

Value nextPlace(const Court& court) {
    const Value places = court.tables()["TcTravelPoint"];
    // The places are numbered from 1. On a ring of 12, place 5 leads to 6 and place 12 back to 1;
    // a journey at 0 begins with 1.
    return places[travelOf(court)["CurrentPoint"].integer() % places.size() + 1];
}

Value stepTo(const Court& court, const Value& place) {
    // In a statement of its own, so that the journey is copied only after the arrival has changed
    // it.
    const Value event = arrive(court, place);
    return travelWith(court, {{"Points", Value::list({place["Id"]})}, {"EventData", event}});
}

const PracticeRule enter(11401, [](Court& court, const Value&) { return travelWith(court, {}); });

const PracticeRule step(11402, [](Court& court, const Value&) {
    return spendStrength(court, 1) ? stepTo(court, nextPlace(court)) : Court::refusal("You don't have enough Stamina.");
});

const PracticeRule goStraight(11405, [](Court& court, const Value& fields) {
    constexpr int token = 15;
    const Value place = findRecord(court.tables()["TcTravelPoint"], {{"Id", fields["ToPoint"]}});
    // The token is taken only if the place exists; both failures end in the same refusal. This way
    // costs no strength.
    const auto left = place ? court.take(ITEMTYPE::SPECIAL_ITEM, token, 1) : std::nullopt;
    if (!left) return Court::refusal("You cannot go there.");
    const Value reply = stepTo(court, place);
    reply.set("TravelToken", *left);
    return reply;
});

const PracticeRule oftenToOnePlace(11409, [](Court& court, const Value& fields) {
    constexpr int token = 15;
    const int times = fields["Numbers"].within(1, 9999);
    const Value place = findRecord(court.tables()["TcTravelPoint"], {{"Id", fields["ToPoint"]}});
    // The order matters: strength is spent by the last test, so an unknown place or too few tokens
    // cost nothing. Each visit needs one token and one point of strength.
    const bool canGo = place && court.count(ITEMTYPE::SPECIAL_ITEM, token) >= times && spendStrength(court, times);
    if (!canGo) return Court::refusal("You cannot go there.");
    Value awards = Value::table();
    for (int taken = 0; taken < times; ++taken) awards = joined({awards, arrive(court, place)["Extra"]["AwardList"]});
    // The count above has shown that there are enough tokens.
    const std::int64_t left = court.take(ITEMTYPE::SPECIAL_ITEM, token, times).value_or(0);
    return travelWith(court, {{"AwardList", awards}, {"TravelToken", left}});
});

const PracticeRule manySteps(11408, [](Court& court, const Value& fields) {
    const int steps = fields["Times"].within(1, 9999);
    // The strength for all the steps is paid at once, before the first.
    if (!spendStrength(court, steps)) return Court::refusal("You don't have enough Stamina.");
    Value awards = Value::table();
    // The next place is looked up anew in each turn, since the arrival before has moved the
    // journey on.
    for (int taken = 0; taken < steps; ++taken)
        awards = joined({awards, arrive(court, nextPlace(court))["Extra"]["AwardList"]});
    return travelWith(court, {{"AwardList", awards}});
});

// With the last one the way begins anew, so it brings whatever still waits.
const PracticeRule claim(11404, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["ProgressId"], states = travelOf(court)["HasGetTravelAward"], awards = Value::table();
    // Since the final award starts the journey again, an earlier award left unclaimed would be
    // lost with the old states.
    const bool isLast = id == TravelMod::finalAward;
    if (states[id] != TravelMod::claimable) return Court::refusal("There is nothing to claim.");
    for (const Value& stage : court.tables()["TcTravelProgressAward"].items()) {
        const Value number = stage["Id"];
        // The final claim gathers each stage still claimable, any other only its own; stages
        // already claimed are passed over in both cases.
        if (states[number] != TravelMod::claimable || (!isLast && !isSameId(number, id))) continue;
        states.set(number, TravelMod::claimed);
        // Each stage adds a list of its own, and the reply flattens them into one.
        awards.push(court.give(stage["AwardList"]));
    }
    // With empty states and a count of 0, arrive can open the same numbers again.
    if (isLast) travelOf(court).merge({{"HasGetTravelAward", Value::table()}, {"TravelProgress", 0}});
    return {{"HasGetTravelAward", states}, {"AwardList", flattened(awards)}};
});

const PracticeRule rest(11406, [](Court& court, const Value&) -> Value {
    constexpr int tea = 12;
    const Value strength = strengthOf(court);
    // A charge runs only while strength is missing, so without one the tea would be wasted and is
    // not taken.
    if (!strength["ChargeAt"]) return Court::refusal("Your Majesty is well rested.");
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, tea, 1);
    if (!left) return Court::refusal("You don't have enough for this.");
    // The reply reads the strength through strengthOf, which hands the full counter to regenerate
    // once more before it is sent.
    strength.set("Remaining", strength["MaxRounds"]);
    return {{"PhysicalData", strengthOf(court)}, {"Count", *left}};
});
}
