// The dumpling banquet pays what its rules promise, as often as they say.
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "practice/standings.h"
#include "value/lists.h"

namespace {
Value banquet(const Court& court) { return court.block("Dumplings"); }

// One of the items {type, id, count, weight}. Each pool is drawn from in an order of its own.
Value drawn(const Court& court, const std::string& pool, const Value& items) {
    constexpr int weight = 4;
    // The pool's counter goes up with each draw, and its new value picks the item. The weight,
    // item[4], is left out of the award.
    const Value draw = court.state("DumplingDraws").add(pool, 1),
                item = practiceOdds::drawn(items, weight, draw.integer());
    return Value::list({item[1], item[2], item[3]});
}

// For cooking or picking up this dish.
Value paidFor(const Court& court, const std::string& deed, const Value& dish) {
    const Value reward = court.state("DumplingRewards")[deed][dish], awards = Value::table();
    // Deed, dish and place name the pool, so place 2 of dish 3 counts its draws under "Cook 3 2",
    // apart from place 1.
    for (const auto& [place, items] : reward["Items"].fields())
        awards.push(drawn(court, deed + " " + dish.text() + " " + place.text(), items));
    banquet(court)["Ranks"].add("Score", reward["Score"]);
    return court.give(awards);
}

// No sync tells of them.
Value withTimes(const Court& court, const Value& reply) {
    // The standings are brought up to date here, so the score from `paidFor` has to be added
    // before.
    practiceStandings::update(court);
    reply.set("Activity", picked(banquet(court)["Activity"], {"EndTime", "AwardEndTime"}));
    return reply;
}

const PracticeRule cook(16403, [](Court& court, const Value& fields) {
    constexpr int secondsToCook = 300;
    const Value reply = fixedReplies::booked(court, 16403, fields);
    if (reply["Stat"].integer() != 0) return reply;
    reply.set("Award", paidFor(court, "Cook", fields["FoodCfgId"]));
    // By the prefix "own" `lookIntoPot` knows the player's dishes, and the counter keeps their ids
    // apart: own1, own2.
    const std::string id = "own" + banquet(court).add("Cooked", 1).text();
    court.state("DumplingsCooking")
        .push({{"ReadyAt", Court::now() + secondsToCook},
            {"Food", {{"FoodId", id}, {"FoodCfgId", fields["FoodCfgId"]},
                         {"NickName", court.block("TbRole")["NickName"]}}}});
    return withTimes(court, reply);
});

// What the player has cooked takes the place of what he has picked up of it.
template <int action> Value lookIntoPot(Court& court, const Value& fields) {
    const Value pot = banquet(court)["Role"]["FoodList"], cooking = court.state("DumplingsCooking");
    const auto isReady = [](const Value& dish) { return dish["ReadyAt"].integer() <= Court::now(); };
    // Own dishes that were picked up go first, then the finished ones come in. One that was put on
    // at second 1000 is ready from 1300 on. The same test then takes the finished ones off the
    // cooking list, or the next look would put them into the pot again.
    pot.removeIf([](const Value& food) { return food["IsPillaged"] == 1 && food["FoodId"].text().starts_with("own"); });
    for (const Value& dish : cooking.items())
        if (isReady(dish)) pot.push(dish["Food"]);
    cooking.removeIf(isReady);
    return fixedReplies::booked(court, action, fields);
}
const PracticeRule enter(16401, lookIntoPot<16401>), stir(16407, lookIntoPot<16407>);

const PracticeRule buyStuffings(16404, [](Court& court, const Value& fields) {
    constexpr int atOnce = 3;
    const Value reply = fixedReplies::booked(court, 16404, fields), stuffings = Value::table();
    // A reply with another Stat returns before the draws, so the pool's counter stays where it
    // was.
    if (reply["Stat"].integer() != 0) return reply;
    for (int i = 0; i < atOnce; i++) stuffings.push(drawn(court, "Stuffing", court.state("DumplingStuffings")));
    reply.set("Award", court.give(summedAwards(stuffings)));
    return reply;
});

const PracticeRule pickUp(16405, [](Court& court, const Value& fields) -> Value {
    const Value role = banquet(court)["Role"], food = findRecord(role["FoodList"], {{"FoodId", fields["FoodId"]}});
    if (!food || food["IsPillaged"] == 1) return Court::refusal("Somebody has picked it up.");
    if (role["Vit"].integer() < 1) return Court::refusal("You don't have enough Stamina.");
    // Both checks come before the first change, so a refusal costs no stamina and leaves the dish
    // there. `role` holds the food list too, so the reply shows the mark as well as the lower Vit.
    role.add("Vit", -1);
    food.set("IsPillaged", 1);
    return withTimes(court, {{"Award", paidFor(court, "PickUp", food["FoodCfgId"])}, {"CateRole", role}});
});
}
