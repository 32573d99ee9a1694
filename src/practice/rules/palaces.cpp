// A palace takes half a minute to build. A second chamber in it costs gold.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "tools/time.h"
#include "value/lists.h"

#include <cmath>

namespace {
constexpr int beingBuilt = 1, finished = 2;

Value palacesOf(const Court& court) { return court.block("TbPalaceBuildings"); }
// Asks for the state along with the id, so a palace that is still being built is not found where a
// finished one is needed, and the other way round.
Value palaceIn(const Court& court, const Value& fields, int state) {
    return findRecord(palacesOf(court), {{"PalaceId", fields["PalaceId"]}, {"PalaceState", state}});
}
Value chambersOf(const Court& court) { return court.state("PalaceChambers"); }
// A ConcubineId of 0 stands for an empty chamber. This list is what decides who lives where, and
// tellWhoLivesWhere carries it over to palaces and consorts.
Value addChamber(const Court& court, const Value& palaceId, int chamberId) {
    const Value chamber{{"PalaceId", palaceId}, {"ChamberId", chamberId}, {"ConcubineId", 0}};
    chambersOf(court).push(chamber);
    return chamber;
}
Value prosper(const Court& court, std::int64_t gain) { return court.block("PalaceRole").add("Prosperity", gain); }

const PracticeRule enter(16150, [](Court& court, const Value& fields) -> Value {
    if (fields["VisitorRid"]) return court.state("VisitedHarem");
    return {{"Palaces", palacesOf(court)}, {"PalaceRole", court.block("PalaceRole")},
        {"PartialPalaces", chambersOf(court)}, {"CostumeProfile", court.tables()["TcPalaceCostume"]}};
});

const PracticeRule build(16151, [](Court& court, const Value& fields) -> Value {
    constexpr int seconds = 30;
    // Searched without a state, so a palace still being built also blocks a second one.
    if (findRecord(palacesOf(court), {{"PalaceId", fields["PalaceId"]}})) return Court::refusal("It stands already.");
    // Starts at level 0 with costume 1 both owned and worn. finish raises the level to 1.
    const Value palace{{"PalaceId", fields["PalaceId"]}, {"PalaceLv", 0}, {"PalaceState", beingBuilt},
        {"ConcubineId", 0}, {"Popularity", 0}, {"BuiltCompleteTime", secToDate(Court::now() + seconds)},
        {"PalaceCostumeList", Value::list({1})}, {"CurrentPalaceCostume", 1}};
    palacesOf(court).push(palace);
    // A copy, so that the reply does not change with the palace kept on the list.
    return palace.copy();
});

const PracticeRule finish(16152, [](Court& court, const Value& fields) -> Value {
    const Value palace = palaceIn(court, fields, beingBuilt);
    const bool isEarly = dateToSec(palace["BuiltCompleteTime"]) > Court::now();
    // A palace that is unknown or finished already is refused here too, so its prosperity and its
    // first chamber come once. Building time can be skipped only if the request agrees to pay.
    if (!palace || (isEarly && fields["UseGold"] != 1)) return Court::refusal("The builders are not ready.");
    // Gold is paid only while the builders are still at work. Afterwards the balance is just read
    // for the reply, even if UseGold was sent.
    const auto gold = isEarly ? court.pay(16152) : court.count(ITEMTYPE::GAME_GOLD, 0);
    if (!gold) return Court::refusal("You don't have enough Gold.");
    palace.merge({{"PalaceLv", 1}, {"PalaceState", finished}});
    return {{"PalaceId", palace["PalaceId"]}, {"PalaceLv", 1}, {"PalaceState", finished}, {"RemainGold", *gold},
        {"Prosperity", prosper(court, 600)}, {"PartialPalace", addChamber(court, palace["PalaceId"], 1)}};
});

const PracticeRule openChamber(16157, [](Court& court, const Value& fields) -> Value {
    const Value palace = palaceIn(court, fields, finished);
    // A finished palace has one chamber from finish. With two there is no room left, so this
    // number also keeps the second from being sold twice.
    if (!palace || filtered(chambersOf(court), {{"PalaceId", palace["PalaceId"]}}).size() != 1)
        return Court::refusal("This palace has no room for it.");
    // Paid after the other tests, so that a refusal costs nothing.
    const auto gold = court.pay(16157);
    if (!gold) return Court::refusal("You don't have enough Gold.");
    return {{"RemainItem", Value::list({Value{{"GameGold", *gold}}})},
        {"PartialPalace", addChamber(court, palace["PalaceId"], 2)}};
});

// Writes the homes from the list of chambers into both palaces and consorts. Run it after any
// change of who lives in a chamber, or the two would contradict the list.
void tellWhoLivesWhere(const Court& court) {
    for (const Value& palace : palacesOf(court).items()) {
        // The palace names the consort of chamber 1. Whoever lives in the second shows only in the
        // list of chambers and in the consort's own PalaceId.
        const Value first = findRecord(chambersOf(court), {{"PalaceId", palace["PalaceId"]}, {"ChamberId", 1}});
        palace.set("ConcubineId", first["ConcubineId"].integer());
    }
    for (const Value& consort : court.block("TbConcubine").items())
        consort.set(
            "PalaceId", findRecord(chambersOf(court), {{"ConcubineId", consort["CfgId"]}})["PalaceId"].integer());
}

const PracticeRule moveIn(16153, [](Court& court, const Value& fields) -> Value {
    const Value newcomer = fields["ConcubineId"], reply = picked(fields, {"PalaceId", "ChamberId", "ConcubineId"});
    const Value chamber =
        findRecord(chambersOf(court), {{"PalaceId", fields["PalaceId"]}, {"ChamberId", fields["ChamberId"]}});
    // Moving to where she lives already is refused, as otherwise the exchange below would be made
    // with herself.
    if (!chamber || isSameId(chamber["ConcubineId"], newcomer))
        return Court::refusal("This consort cannot move there.");
    // An exchange: if 7 leaves palace 1 for the chamber of 12 in palace 2, then 12 gets the
    // chamber in palace 1. If the new chamber was empty, its 0 empties the old one. A newcomer
    // without a chamber just takes the place of whoever was there.
    if (const Value left = findRecord(chambersOf(court), {{"ConcubineId", newcomer}})) {
        left.set("ConcubineId", chamber["ConcubineId"]);
        reply.merge({{"ReplacePalaceId", left["PalaceId"]}, {"ReplaceChamberId", left["ChamberId"]},
            {"ReplaceConcubineId", left["ConcubineId"]}});
    }
    // Must follow the exchange, which still reads the former dweller from this chamber.
    chamber.set("ConcubineId", newcomer);
    tellWhoLivesWhere(court);
    return reply;
});

const PracticeRule assignMaids(16154, [](Court& court, const Value& fields) -> Value {
    constexpr int ofLevel = 100;
    const Value palace = palaceIn(court, fields, finished);
    // The second kind of maid counts double: 4 of kind 1 bring 100, 4 of kind 2 bring 200. The
    // same gain goes to the palace's Popularity and to the Prosperity.
    const int count = fields["UpgradeTime"].within(1, 10), gain = 25 * count * fields["HaremId"].within(1, 2);
    // Maids are taken only if the palace is finished, so a wrong palace costs none and ends in the
    // same refusal.
    const auto left = palace ? court.take(ITEMTYPE::HAREM_ITEM, fields["HaremId"], count) : std::nullopt;
    if (!left) return Court::refusal("You don't have so many maids.");
    // Worked out from the whole Popularity, not added up: 0 to 99 is level 1, as finish sets it,
    // and 250 gives 1 + 2 = 3.
    palace.set("PalaceLv", 1 + palace.add("Popularity", gain).integer() / ofLevel);
    const Value reply = picked(palace, {"PalaceId", "PalaceLv", "Popularity"});
    reply.merge({{"Prosperity", prosper(court, gain)}, {"HaremRemain", *left}});
    return reply;
});

// Counts by the maids' ids. Of each kind, {id, weight}, as many come in the long run as it weighs.
Value draftMaids(const Court& court, int count) {
    const Value maids = court.state("Maids"), drafted = Value::table();
    for (int i = 0; i < count; i++)
        drafted.add(practiceOdds::drawn(maids["Odds"], 2, maids.add("Drafted", 1).integer())[1].text(), 1);
    // Given by kind after the draws, so ten draws of two kinds make two gifts. The keys are text
    // and are turned back into ids.
    for (const auto& [id, number] : drafted.fields())
        court.give(Value::list({Value::list({ITEMTYPE::HAREM_ITEM, id.integer(), number})}));
    return drafted;
}

const PracticeRule draftOne(16102, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16102, fields);
    // A refused draft must not move the running number on or hand out maids.
    if (reply["Stat"].integer() != 0) return reply;
    // With one draw the counts hold a single kind, so the loop runs once and names it.
    for (const auto& [id, number] : draftMaids(court, 1).fields()) reply["HaremRole"].set("ItemId", id.integer());
    return reply;
});

const PracticeRule draftTen(16103, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16103, fields);
    if (reply["Stat"].integer() == 0) reply["HaremRole"].set("CatchHaremDict", draftMaids(court, 10));
    return reply;
});

// A boost raises what ministers and heirs bring by so many percent.
Value raisePower(const Court& court, const Value& gains) {
    constexpr const char* names[] = {"Business", "Agricultural", "Political", "Military"};
    const Value power = court.block("TbIndicators"), boosts = court.block("TbRoleBuff"), changed = Value::table();
    for (const Value& gain : gains.items()) {
        const Value type = gain[1], known = findRecord(boosts, {{"BuffType", type}});
        const double percent = known["AddPercent"].number() + gain[3].number();
        putRecord(boosts, "BuffType", {{"BuffType", type}, {"AddValue", 0}, {"AddPercent", percent}});
        changed.set(type.text(), Value::list({0, percent}));
        // The boost applies to what ministers and heirs bring, not to the boosted figure. From 10
        // to 15 percent, a base of 1000 goes from 1100 to 1150, not to 1265.
        const double base = power["ByMinister"][type].number() + power["ByPrince"][type].number();
        // Types count from 1 and the array from 0. The limits keep the index inside the four
        // names.
        const char* name = names[type.within(1, 4) - 1];
        const double before = power[name].number(), after = std::ceil(base * (1 + percent / 100));
        power.set(name, after);
        // The total takes just the difference, 50 in a step from 1100 to 1150, so the other parts
        // of it are left alone.
        power.add("Comprehensive", after - before);
    }
    return changed;
}

const PracticeRule unlockHall(16155, [](Court& court, const Value& fields) -> Value {
    const Value look = findRecord(court.tables()["TcDinnerDress"], {{"DressId", fields["DressId"]}}),
                price = look["ItemRequirement"], owned = court.block("PalaceRole")["DinnerDressList"];
    // An unknown dress has no price and is refused along with one that is owned already.
    if (!price || containsId(owned, look["DressId"])) return Court::refusal("It is not on offer.");
    // The price is a list of type, id and count. The dress is added only once this has been taken,
    // so failing here changes nothing.
    const auto left = court.take(price[1], price[2], price[3].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    owned.push(look["DressId"]);
    return {{"ItemCount", Value::list({price[1], price[2], *left})}, {"DressList", owned},
        {"Prosperity", prosper(court, 500)}, {"RoleBuff", raisePower(court, look["AddComprehensive"])}};
});

const PracticeRule unlockCostume(16158, [](Court& court, const Value& fields) -> Value {
    const Value palace = palaceIn(court, fields, finished), id = fields["CostumeId"];
    const Value price = findRecord(court.tables()["TcPalaceCostume"], {{"CostumeId", id}})["ItemRequirement"];
    // Costumes belong to a single palace, so the same one may be bought again for another. Costume
    // 1 comes with the building and counts as owned.
    if (!palace || !price || containsId(palace["PalaceCostumeList"], id)) return Court::refusal("It is not on offer.");
    const auto left = court.take(price[1], price[2], price[3].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    palace["PalaceCostumeList"].push(id);
    return {{"Item", Value::list({price[1], price[2], *left})}, {"PalaceCostumeList", palace["PalaceCostumeList"]}};
});

const PracticeRule wearCostume(16159, [](Court& court, const Value& fields) -> Value {
    const Value palace = palaceIn(court, fields, finished);
    // The choice is checked against this palace's own list, not against what other palaces have.
    if (!containsId(palace["PalaceCostumeList"], fields["CostumeId"])) return Court::refusal("Unlock it first.");
    palace.set("CurrentPalaceCostume", fields["CostumeId"]);
    return picked(palace, {"CurrentPalaceCostume"});
});
}
