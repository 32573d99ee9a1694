// A maid raises the attribute that has the number of her state. She can be taught once.
#include "enum/ITEMTYPE.h"
#include "modules/court/vassal/VassalMod.h"
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "tools/random.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// For each single maid.
constexpr int attributeOfMaid = 20, experienceOfMaid = 100;

Value ministryOf(const Court& court) { return court.block("TbMinistryOfForeignAffairs"); }
Value stateOf(const Court& court, const Value& fields) {
    return findRecord(court.block("TbVassalState"), {{"VassalStateId", fields["VassalStateId"]}});
}
// Asks whether the free tribute is due; one paid for with tokens does not need this.
bool isReady(const Value& state) {
    return vassalMod().getVassalCanTributeStatus(state) == VASSAL_TRIBUTE_STATUS::PREPARE;
}

// Expects that no maids wait, because the new list replaces the old one. The teaching starts
// afresh with each group.
void takeTribute(const Court& court, const Value& state, int count) {
    const Value maids = Value::table();
    while (maids.size() < count) maids.push(Value::list({state["VassalStateId"], 1, attributeOfMaid}));
    state.merge({{"TributeStatus", 1}, {"TributeData", maids}, {"TeachTimes", 0}, {"TeachAddValue", 0}});
    // Ten maids from a vassal of level 3 bring 5 * 10 * 3 = 150 gemstones.
    ministryOf(court).add("GemstoneNum", 5 * count * state["VassalStateLevel"].integer());
}

// Only the free tribute is counted and dated. One brought by tokens leaves both fields alone.
void takeFreeTribute(const Court& court, const Value& state) {
    takeTribute(court, state, 1);
    state.add("TributeTimes", 1);
    state.set("TributeDatetime", secToDate(Court::now()));
}

Value tribute(const Court& court, const Value& state, int tokens) {
    constexpr int token = 24;
    // Maids who still wait block any further tribute, free or paid. Zero tokens means the free
    // one, which must also be due.
    if (state["TributeStatus"] != 0 || (tokens == 0 && !isReady(state))) return Court::refusal("No tribute is ready.");
    // For the free tribute this takes none, but still gives the number of tokens left for the
    // reply.
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, token, tokens);
    if (!left) return Court::refusal("You don't have enough for this.");
    if (tokens == 0) takeFreeTribute(court, state);
    else takeTribute(court, state, tokens);
    return {{"GemstoneNum", ministryOf(court)["GemstoneNum"]}, {"LastTributeVassalStateId", state["VassalStateId"]},
        {"VassalStateData", state}, {"TributeToken", *left}};
}

void giveMaids(const Value& state, const Value& consort) {
    const int maids = state["TributeData"].size();
    // The lesson counts once for the whole group: ten maids give 200, or 210 if they were taught.
    consort["Attribute"].add(state["VassalStateId"], maids * attributeOfMaid + state["TeachAddValue"].integer());
    consort.add("TitleExp", maids * experienceOfMaid);
    // Status 0 lets the next tribute come. TeachAddValue keeps its old number until takeTribute
    // clears it.
    state.merge({{"TributeStatus", 0}, {"TributeData", Value::table()}});
}

Value bestow(Court& court, const Value& fields) {
    // Both are looked up by what the request names, and both must be found before anything is
    // given.
    const Value state = stateOf(court, fields),
                consort = findRecord(court.block("TbConcubine"), {{"CfgId", fields["CfgId"]}});
    if (state["TributeStatus"] != 1 || !consort) return Court::refusal("No maid waits.");
    giveMaids(state, consort);
    return {{"Attribute", consort["Attribute"]}, {"TitleExp", consort["TitleExp"]}, {"VassalStateData", state},
        {"SpecialEventStatus", ministryOf(court)["SpecialEventStatus"]}};
}

// Countries that the campaign has reached by now become vassals.
void joinReached(const Court& court) {
    // Can run as often as wanted: a country that is already a vassal is found in the list and left
    // as it is, with its level and tribute.
    const Value states = court.block("TbVassalState"), progress = court.block("TbRoleDungeon")["Progress"];
    for (const Value& country : court.tables()["TcVassalState"].items())
        if (country["Progress"].integer() <= progress.integer() &&
            !findRecord(states, {{"VassalStateId", country["Id"]}}))
            states.push(
                {{"VassalStateId", country["Id"]}, {"VassalStateLevel", 1}, {"TributeStatus", 0}, {"TributeTimes", 0},
                    {"TributeDatetime", "2010-01-01 00:00:00"}, {"TeachTimes", 0}, {"TeachAddValue", 0}});
}
const PracticeHourglass conquests(joinReached);    // so that the login tells of a tribute before the first visit

const PracticeRule enter(14501, [](Court& court, const Value&) {
    // A copy, so that the list of vassals is not stored a second time within the ministry.
    const Value reply = ministryOf(court).copy();
    reply.set("VassalStateData", court.block("TbVassalState"));
    return reply;
});

const PracticeRule accept(14502, [](Court& court, const Value& fields) {
    // The choice serves as the number of tokens: 0 is the free tribute, 1 a paid one.
    return tribute(court, stateOf(court, fields), fields["UseItem"].within(0, 1));
});
const PracticeRule demandTen(
    14509, [](Court& court, const Value& fields) { return tribute(court, stateOf(court, fields), 10); });
// One handler serves both, because giveMaids counts the maids who wait, be it one or ten.
const PracticeRule bestowOne(14504, bestow), bestowTen(14510, bestow);

const PracticeRule acceptAll(14508, [](Court& court, const Value&) -> Value {
    const Value states = Value::table(), awards = Value::table(), consorts = court.block("TbConcubine");
    for (const Value& state : court.block("TbVassalState").items()) {
        // Without a consort nobody could receive the maid, so the tribute is left for later rather
        // than taken.
        if (!isReady(state) || consorts.size() == 0) continue;
        // The list counts from 1, so both ends of the range are valid places in it.
        const Value consort = consorts[randomNumber(1, consorts.size())];
        takeFreeTribute(court, state);
        // Given away at once, so the vassal does not end up with a maid waiting. takeFreeTribute
        // has just cleared the teaching, which is why the plain value of one maid is right in the
        // award below.
        giveMaids(state, consort);
        states.push(state);
        awards.push({{"CfgId", consort["CfgId"]}, {"GirlType", state["VassalStateId"]}, {"AddValue", attributeOfMaid},
            {"TitleExpAdd", experienceOfMaid}});
    }
    // Also reached when there is no consort at all.
    if (states.size() == 0) return Court::refusal("No tribute is ready.");
    return {
        {"GemstoneNum", ministryOf(court)["GemstoneNum"]}, {"VassalStateDataList", states}, {"AwardConcubine", awards}};
});

const PracticeRule teach(14503, [](Court& court, const Value& fields) {
    const Value state = stateOf(court, fields);
    // Only a group that waits can be taught, and only once; the next tribute sets TeachTimes back
    // to 0.
    if (state["TributeStatus"] != 1 || state["TeachTimes"] != 0) return Court::refusal("She has learned all she can.");
    // giveMaids adds these 10 points on top of what the maids bring.
    state.merge({{"TeachTimes", 1}, {"TeachAddValue", 10}});
    return picked(state, {"VassalStateId", "TeachTimes", "TeachAddValue"});
});

const PracticeRule receiveEnvoys(14507, [](Court& court, const Value&) {
    ministryOf(court).set("SpecialEventStatus", 0);
    return picked(ministryOf(court), {"SpecialEventStatus"});
});

const PracticeRule upgrade(14505, [](Court& court, const Value& fields) -> Value {
    const std::int64_t price = court.priceOf(14505)[3].integer();
    const Value state = stateOf(court, fields);
    // Tested before either value changes, so a refusal costs nothing. A higher level pays off in
    // takeTribute, where it multiplies the gemstones.
    if (!state || ministryOf(court)["ForeignPoint"].integer() < price)
        return Court::refusal("You don't have enough foreign points.");
    return {{"VassalStateId", state["VassalStateId"]}, {"VassalStateLevel", state.add("VassalStateLevel", 1)},
        {"ForeignPoint", ministryOf(court).add("ForeignPoint", -price)}};
});

const PracticeRule exchange(14506, [](Court& court, const Value& fields) -> Value {
    const Value row = findRecord(court.tables()["TcStoneShop"], {{"ShopId", fields["ShopId"]}}),
                ministry = ministryOf(court);
    const std::int64_t price = vassalMod().getItemNeedGem(row);
    if (!row || ministry["GemstoneNum"].integer() < price) return Court::refusal("Not enough gemstones.");
    // Counts the exchanges of each offer, one for each request whatever the amount of goods.
    ministry["GemstoneExchangeData"].add(row["ShopId"], 1);
    // A row without a count stands for a single piece.
    const Value goods = Value::list({row["ItemType"], row["ItemId"], row["Count"].integer(1)});
    // Only one kind of goods is given, so the first entry is the whole award.
    return {{"Award", court.give(Value::list({goods}))[1]}, {"GemstoneNum", ministry.add("GemstoneNum", -price)}};
});
}
