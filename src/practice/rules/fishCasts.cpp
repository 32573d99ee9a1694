// A cast is told once it is over: what it caught and what that cost. What cannot have been so is refused.
#include "enum/FISH_GAMES.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/judging.h"
#include "modules/games/fishGames/tables.h"
#include "practice/PracticeRule.h"
#include "practice/rules/fishTrip.h"
#include "practice/standings.h"
#include "value/lists.h"

#include <algorithm>

using namespace practiceFishing;
using namespace fishGames;

// Checks a cast that the client reports against the board and then books it. castHook reads the
// report into a Cast, and canBe compares it with what whatLies finds in the trip record. An
// accepted cast is paid for with the hook's power, and then either hangs its element at a new
// place or lands it with whatever it blasted. Landing counts points at once and clears the element
// as the stopped one, while coins and carried items gather in the Catch until given pays them out.
void Catch::land(const Court& court, const std::string& uuid) {
    const Value element = trip(court)["MapInfo"][uuid], row = elementRow(court, element["Id"]);
    element.set("IsHook", 1);
    if (isSameId(trip(court)["CurHookElement"][1], uuid)) trip(court).set("CurHookElement", Value::table());
    if (row["StoryId"].integer() != 0) trip(court).set("StoryId", row["StoryId"]);
    trip(court).add("CurScore", row["AddScore"]);
    // The two scores below follow the amount that count returns, whereas the trip's own CurScore
    // has taken the full AddScore.
    const std::int64_t counted = practiceStandings::count(court, own(court), "ActiveScore", row["AddScore"]);
    for (const char* score : {"ActivePersonScore", "AlliesScore"}) own(court).add(score, counted);
    const std::int64_t best = own(court)["PersonScore"].integer();    // of a single trip
    own(court).set("PersonScore", std::max(best, trip(court)["CurScore"].integer()));
    court.state("FishBasket").add(element["Id"].text(), 1);
    court.block("CrossFishCaught").add(row["ElementType"].text(), 1);
    coins = joined({coins, row["CoinAwardList"]});
    carried = joined({carried, row["CarryItemList"]});
}

// Const covers the lists alone: each call pays them into the account again, so call it once for a
// Catch, after the last landing.
Value Catch::given(const Court& court, const Value& activityId) const {
    return {{"CoinAwardList", court.give(coins, activityId)}, {"CarryAwardList", court.give(carried)}};
}

namespace {
std::int64_t fixedPower() { return getFishGamesConstantValue("FIXED_POWER").integer(); }

// This is a copy of the state before the cast. The power in it is what is still needed, not the
// full cost.
std::vector<Thing> whatLies(const Court& court) {
    std::vector<Thing> lying;
    const Value stopped = trip(court)["CurHookElement"];
    for (const auto& [uuid, element] : trip(court)["MapInfo"].fields()) {
        if (!FishBoardMod::isLying(element)) continue;
        Thing thing = Thing::of(uuid.text(), element, elementRow(court, element["Id"]));
        thing.power = fixedPower() + element["CostPower"].integer();
        // Power spent earlier on a stopped element counts. With a fixed power of 10, a cost of 30
        // and 15 already spent, 25 will land it.
        if (isSameId(stopped[1], uuid)) thing.power -= stopped[3].integer();
        lying.push_back(thing);
    }
    return lying;
}

struct Cast {
    std::string uuid;    // empty: it has missed
    std::int64_t cost;
    std::vector<std::string> blasted;
    Value stopped;    // {uuid, {x, y}, all that was spent on it}

    // The stopped element and the blasted ones arrive as text inside the request and have to be
    // parsed first.
    explicit Cast(const Value& fields)
        : uuid(fields["ElementUuid"].text()), cost(fields["CostPower"].integer()),
          stopped(Value::parse(fields["CurHookElement"].text())) {
        for (const Value& taken : Value::parse(fields["BombElementList"].text()).items())
            blasted.push_back(taken.text());
    }
};

bool canBe(const Cast& cast, const std::vector<Thing>& lying) {
    // A miss still costs the fixed power, no more and no less, and can't have blasted anything.
    if (cast.uuid.empty()) return cast.cost == fixedPower() && cast.blasted.empty();
    const auto found = std::ranges::find(lying, cast.uuid, &Thing::uuid);
    if (found == lying.end()) return false;
    // A bomb is set off for the fixed power, whatever its own cost, and the list of what it
    // blasted must fit the board.
    if (found->isBomb) return cast.cost == fixedPower() && couldBurst(lying, cast.uuid, cast.blasted);
    if (!cast.blasted.empty()) return false;
    // A landed element must have cost exactly what was still needed.
    if (!cast.stopped) return cast.cost == found->power;
    const Value place = cast.stopped[2];
    // If the hook let go on the way, the place reached has to agree with the power spent on this
    // cast.
    return isSameId(cast.stopped[1], cast.uuid) &&
           couldHangAt({float(place[1].number()), float(place[2].number())}, *found, cast.cost);
}

// It stays where it was let go of.
void hang(const Court& court, const Cast& cast) {
    const Value place = cast.stopped[2];
    // IsHook 3 sets it apart from a landed one, which has 1. Its new place becomes the one on the
    // board, and without a SwimRange it stays there.
    trip(court)["MapInfo"][cast.uuid].merge({{"IsHook", 3}, {"x", place[1]}, {"y", place[2]}, {"SwimRange", 0}});
    // This replaces the element stopped before, so what was spent on that one no longer counts
    // towards it.
    trip(court).set("CurHookElement", cast.stopped);
}

// The fish stay calm for so many casts; a reply that does not tell of it ends it.
void passCalm(const Court& court, const Value& reply) {
    using namespace FISH_GAMES;
    const Value buffs = own(court).make("FishRoleBuff"), calm = buffs.make(STATIC_CHEAT_TYPE);
    // Misses count as well. With no calm running this falls to -1 and the buff is cleared again.
    // Starting from 3, the replies tell of 2 and 1, and the third cast ends it without a word.
    calm.add(STATIC_CHEAT_ID, -1);
    if (calm[STATIC_CHEAT_ID].integer() > 0) reply.set("FishRoleBuff", buffs);
    else own(court).set("FishRoleBuff", {});
}

const PracticeRule castHook(21304, [](Court& court, const Value& fields) {
    const Cast cast(fields);
    // It must be taken before anything changes. The loop below goes through this list, so an
    // element that is both the target and among the blasted lands once.
    const std::vector<Thing> lying = whatLies(court);
    // The checks come before the power is charged, so a refused cast leaves the trip untouched.
    if (!trip(court)["MapId"] || !canBe(cast, lying)) return Court::refusal("The water is not as you saw it.");
    if (trip(court)["Power"].integer() < cast.cost) return Court::refusal("Your hook is too weak.");
    trip(court).add("Power", -cast.cost);

    Catch all;
    if (cast.stopped) hang(court, cast);
    else
        for (const Thing& thing : lying)
            if (thing.uuid == cast.uuid || std::ranges::count(cast.blasted, thing.uuid) > 0)
                all.land(court, thing.uuid);

    const Value reply = Value::table();
    // The calm is counted down before standing puts the player's record into the reply.
    passCalm(court, reply);
    reply.merge(standing(court));
    reply.merge(all.given(court, fields["ActivityId"]));
    return reply;
});
}
