// Mansions are built, and their houses get guests, levels and ranks.
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/ministerMansion/MansionCultureMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "practice/PracticeRule.h"
#include "practice/ministers.h"
#include "value/lists.h"

#include <cmath>

using practiceMinisters::tooPoor;

namespace {
// Both are keys in the account. The first counts the culture points that takeBack pays out, the
// second holds the time when a guest last replaced another.
constexpr const char *waiting = "MansionItemsWaiting", *lastChange = "LastGuestChange";
constexpr int letter = 1;    // each worth one culture point

Value mansions(const Court& court) { return court.state("Mansions"); }

// The house is the one in its mansion's HouseList, which the rules below change in place.
Value houseOf(const Court& court, const Value& fields) {
    const Value mansion = findRecord(mansions(court), {{"BuildingId", fields["BuildingId"]}});
    return tableOr(findRecord(mansion["HouseList"], {{"HouseId", fields["HouseId"]}}));
}

// The level's buff times the ratio of the rank: a buff of 5 at a ratio of 1.2 gives 6 percent. An
// empty house gives 0, whatever its level.
double percentOf(const Court& court, const Value& house, int attributeType) {
    if (!MinisterMansionMod::isOccupied(house)) return 0;
    const Value level =
        findRecord(court.tables()["TcMinisterHouseLv"], {{"HouseId", house["HouseId"]}, {"Lv", house["Lv"]}});
    const Value rank = findRecord(court.tables()["TcMinisterHouseRank"], {{"HouseRank", house["HouseRank"]}});
    return level["BuffList"][attributeType][2].number() * rank["Ratio"].number();
}

// The guests raise the attributes of the mansion's owner. Each of these has a buff of its own.
Value withGains(const Court& court, const Value& fields, const Value& reply) {
    // Works out the gains of the whole mansion afresh, so callers must have changed the house
    // before they call this. Without an owner the reply goes out unchanged.
    const Value mansion = findRecord(mansions(court), {{"BuildingId", fields["BuildingId"]}});
    const Value owner = practiceMinisters::find(court, mansion["MinisterCfgId"]), buffs = Value::table();
    if (!owner) return reply;
    const Value types = ministerCfgMod().getTcMinister(owner["Id"])["HouseBuffTypeList"];
    // Not by `develop`: its formulas are the client's, which hears of this guest only by the reply.
    practiceMinisters::addToPower(court, owner["Attribute"], -1);
    for (int type = 1; type <= 4; ++type) {
        double percent = 0;
        for (const Value& house : mansion["HouseList"].items()) percent += percentOf(court, house, type);
        const Value attribute = owner["Attribute"][type];
        // Set rather than added, so that repeated calls do not pile up. It is rounded up: 6
        // percent of a base of 210 is 12.6 and becomes 13.
        attribute.set("Buff", std::ceil(percent / 100 * attribute["Base"].number()));
        buffs.set(types[type].text(), Value::list({0, percent}));
        putRecord(court.block("TbRoleBuff"), "BuffType",
            {{"BuffType", types[type]}, {"AddValue", 0}, {"AddPercent", percent}});
    }
    // The owner's share was taken out of the power before the buffs changed and goes back in with
    // the new ones. Changing the buffs outside this pair would leave the old share in the total.
    practiceMinisters::addToPower(court, owner["Attribute"]);
    reply.merge({{"RoleBuff", buffs}, {"FightPower", owner["FightPower"]}});
    return reply;
}

const PracticeRule enter(16701, [](Court& court, const Value&) -> Value {
    return {{"BuildingList", mansions(court)}, {"ItemReturnNum", court.account()[waiting]},
        {"LastChangeTime", court.account()[lastChange]}};
});

const PracticeRule build(16702, [](Court& court, const Value& fields) -> Value {
    const Value mansion = picked(fields, {"MinisterCfgId", "OrderId"});
    // Ids count from 1 and follow the size of the list, which works as long as mansions are only
    // appended.
    mansion.set("BuildingId", mansions(court).size() + 1);
    // Copied before the houses are added, so this row has no HouseList; the houses get rows of
    // their own in TbMinisterHouse.
    court.block("TbMinisterBuilding").push(mansion.copy());
    for (const Value& row : court.tables()["TcMinisterHouse"].items()) {
        const Value house = {{"BuildingId", mansion["BuildingId"]}, {"HouseId", row["HouseId"]}, {"Lv", 1},
            {"MinisterCfgId", 0}, {"IsNpc", 0}, {"HouseRank", 0}, {"HouseRankExp", 0}};
        mansion.make("HouseList").push(house);
        court.block("TbMinisterHouse").push(house);
    }
    mansions(court).push(mansion);
    return {{"Building", mansion}};
});

const PracticeRule expand(16703, [](Court& court, const Value& fields) -> Value {
    const Value house = houseOf(court, fields);
    // The price stands in the row of the level to be reached: a house at level 3 pays the
    // NeedTokenNum of level 4.
    const Value next = findRecord(
        court.tables()["TcMinisterHouseLv"], {{"HouseId", house["HouseId"]}, {"Lv", house["Lv"].integer() + 1}});
    if (!next) return Court::refusal("There is no higher level.");
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken, next["NeedTokenNum"].integer());
    // The level is raised while the arguments are built, so withGains already counts the new one.
    // If the tokens do not suffice, nothing changes.
    return left ? withGains(court, fields, {{"HouseLv", house.add("Lv", 1)}, {"LeftItem", *left}}) : tooPoor();
});

// The house has at least the rank that its guest's own allows. What was spent on that before comes back.
std::int64_t settle(const Court& court, const Value& house, const Value& newcomer) {
    const Value row = findRecord(court.tables()["TcMinisterHouseRank"], {{"Rank", newcomer["Rank"]}});
    const std::int64_t own = row["HouseRank"].integer(), before = house["HouseRank"].integer();
    // Asked before the rank and its points change below, since they are part of the house that is
    // passed in.
    const std::int64_t points = mansionCultureMod().pointsComingBack(house, newcomer);
    const bool staysAbove = house["IsNpc"] == 1 && before > own;
    // Say the house has rank 5 and the newcomer's own allows 3. If points come back, the house
    // falls to 3 and starts from 0, unless a stranger lived there, in which case it stays at 5. A
    // newcomer who allows more than the present rank raises it in any case.
    if (own > before || (points > 0 && !staysAbove)) house.set("HouseRank", own);
    if (points > 0 && !staysAbove) house.set("HouseRankExp", 0);
    return points;
}

Value moveIn(Court& court, const Value& fields) {
    const Value house = houseOf(court, fields), minister = practiceMinisters::find(court, fields["MinisterCfgId"]);
    const bool isStranger = fields["IsNpc"] == 1;
    if (!isStranger && !minister) return Court::refusal("You have no such minister.");
    // Read before the merge below, after which the house has its new guest.
    const bool isChange = MinisterMansionMod::isOccupied(house);
    // Settled while the house still shows its former guest, because settle looks at the old IsNpc.
    // Strangers bring no rank of their own and skip this.
    if (!isStranger) court.account().add(waiting, settle(court, house, minister));
    house.merge({{"MinisterCfgId", isStranger ? 0 : fields["MinisterCfgId"]}, {"IsNpc", isStranger ? 1 : 0}});
    // Moving into an empty house leaves the time as it was.
    if (isChange) court.account().set(lastChange, Court::timeOf("now+0"));
    return withGains(court, fields,
        {{"HouseRank", house["HouseRank"]}, {"HouseRankExp", house["HouseRankExp"]}, {"IsNpc", house["IsNpc"]},
            {"ItemReturnNum", court.account()[waiting]}, {"LastChangeTime", court.account()[lastChange]}});
}
// One function serves both, as it finds out by itself whether the house was occupied.
const PracticeRule send(16704, moveIn), change(16705, moveIn);

const PracticeRule cultivate(16706, [](Court& court, const Value& fields) -> Value {
    const Value house = houseOf(court, fields), ranks = court.tables()["TcMinisterHouseRank"], costs = Value::table();
    const int group = fields["ItemGroupId"].within(1, 8);
    const std::int64_t count = fields["GroupNum"].within(1, 9999);
    // Each item of the group is paid `count` times, and the points below are the group's value
    // times the same count.
    for (const Value& item : mansionCultureMod().itemsOf(group).items())
        costs.push(Value::list({ITEMTYPE::PEERAGE_ITEM, item["ItemId"], count}));
    const Value left = practiceMinisters::pay(court, costs);
    if (!left) return tooPoor();
    house.add("HouseRankExp", mansionCultureMod().unitValue(group) * count);
    // Looked up anew on each call, because the rank rises within the loop.
    const auto next = [&] { return findRecord(ranks, {{"HouseRank", house["HouseRank"].integer() + 1}}); };
    while (next() && house["HouseRankExp"].integer() >= next()["NeedItemNum"].integer()) {
        // Must come before the rank rises, or next() would give the price of the rank after. With
        // 250 points, and prices of 100 and 120 for the next two ranks, the house rises twice and
        // keeps 30.
        house.add("HouseRankExp", -next()["NeedItemNum"].integer());
        house.add("HouseRank", 1);
    }
    // At the highest rank there is nothing left to save for, so the rest is dropped.
    if (!next()) house.set("HouseRankExp", 0);
    return withGains(court, fields,
        {{"HouseRank", house["HouseRank"]}, {"HouseRankExp", house["HouseRankExp"]}, {"LeftItemList", left}});
});

const PracticeRule takeBack(16709, [](Court& court, const Value&) -> Value {
    const Value points = court.account()[waiting];
    // Emptied before the award is given, so that the same points are not paid twice. As a letter
    // is worth one point, 40 points come back as 40 letters.
    court.account().set(waiting, 0);
    if (points.integer() <= 0) return Court::refusal("Nothing waits for you.");
    return {{"AwardList", court.give(Value::list({Value::list({ITEMTYPE::PEERAGE_ITEM, letter, points})}))}};
});

const PracticeRule bestow(16707, [](Court& court, const Value& fields) {
    tableOr(findRecord(mansions(court), {{"BuildingId", fields["BuildingId"]}}))
        .set("BestowingWordId", fields["WordId"]);
    return Value::table();
});

const PracticeRule promote(16708, [](Court& court, const Value& fields) {
    const Value guest = practiceMinisters::find(court, fields["MinisterCfgId"]);
    return guest ? practiceMinisters::promote(court, guest) : Court::refusal("You have no such minister.");
});
}
