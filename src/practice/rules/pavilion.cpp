// Costumes are bought, unlocked, raised and worn.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/consorts.h"
#include "practice/ministers.h"
#include "tools/time.h"
#include "value/lists.h"

using practiceMinisters::pay;
using practiceMinisters::tooPoor;

namespace {
// Every third day its goods are there anew.
Value shopOf(const Court& court, const Value& fields) {
    // Goods are lists of type, id, limit and number bought, counted from 1.
    constexpr int bought = 4;
    const Value shop = court.state("CostumeShops")[fields["CostumeType"]];
    if (!shop || dateToSec(shop["RefreshTime"]) > Court::now()) return shop;
    // The next time is counted from today and not from the old one, so a shop left alone for weeks
    // is refilled once and then rests until the third midnight.
    shop.set("RefreshTime", Court::timeOf("today+3 00:00:00"));
    for (const Value& goods : shop["CostumeList"].items()) goods.set(bought, 0);
    return shop;
}

Value ownedOf(const Court& court, const Value& fields) {
    return findRecord(court.block("TbRoleCostume"), {{"CostumeId", fields["CostumeId"]}});
}

const PracticeRule enter(17201, [](Court& court, const Value& fields) -> Value {
    // This comes first, as it may move the RefreshTime that the reply tells.
    const Value shop = shopOf(court, fields);
    return {{"CostumeShop", shop}, {"CommonEndTime", shop["RefreshTime"]}};
});

const PracticeRule buy(17202, [](Court& court, const Value& fields) -> Value {
    // Looked up by way of shopOf, so that goods due for renewal are back at 0 before the limit is
    // checked.
    const Value goods = findRecord(shopOf(court, fields)["CostumeList"], {{2, fields["ItemId"]}});
    if (goods[4].integer() >= goods[3].integer()) return Court::refusal("This is sold out.");
    const Value price = findRecord(court.tables()["TcItemUnlockCostume"], {{"ItemId", goods[2]}})["Price"];
    // Payment comes before the count, so a refusal leaves the goods as they were.
    const Value left = pay(court, Value::list({price}));
    if (!left) return tooPoor();
    goods.add(4, 1);
    return {{"RemainItem", left[1]}, {"AwardList", court.give(Value::list({Value::list({goods[1], goods[2], 1})}))[1]}};
});

// Type 1 is worn by a minister, any other by a consort. wear passes the player's fields and raise
// a row of TcCostume, so both must hold CostumeType and CfgId.
Value wearerOf(const Court& court, const Value& fields) {
    const Value id = fields["CfgId"];
    return tableOr(fields["CostumeType"] == 1 ? practiceMinisters::find(court, id)
                                              : findRecord(court.block("TbConcubine"), {{"CfgId", id}}));
}

const PracticeRule wear(17203, [](Court& court, const Value& fields) -> Value {
    // For a costume that is not owned this stays empty, and setting it takes off what was worn.
    const Value owned = ownedOf(court, fields), worn = Value::table();
    if (owned) worn.set(owned["CostumeId"].text(), owned["CostumeLv"]);
    wearerOf(court, fields).set("CurrentCostume", worn);
    return {{"IsSuccess", 1}};
});

// Each costume's best players by its level, the player among them. `Start` and `End` count from 1; 0 is the first alone.
template <bool isByLevel> Value rank(Court& court, const Value& fields) {
    const Value ranks = Value::table();
    for (const Value& id : Value::parse(fields["CostumeIdList"].text()).items()) {
        // Each costume starts from a copy, or the player's entry and the sorting would carry over
        // to the next costume and to the state.
        const Value players = court.state("CostumeRanking").copy();
        if (const Value owned = findRecord(court.block("TbRoleCostume"), {{"CostumeId", id}})) {
            const Value own = picked(court.block("TbRole"), {"NickName", "SmallHeadId"});
            own.merge({{"Rid", court.block("TbRole")["RoleGuid"]}, {"Score", owned["CostumeLv"]}});
            players.push(own);
        }
        // The negative score puts the highest first, so the loop below can cut from the end: of 12
        // players an `End` of 10 leaves the best 10.
        sortBy(players, [](const Value& player) { return -player["Score"].integer(); });
        while (players.size() > fields["End"].within(1, players.size())) players.remove(players.size());
        ranks.make(id.text()).set("RankList", players);
    }
    return isByLevel ? Value{{"CostumeLvRank", ranks}} : Value{{"CostumeRank", ranks}};
}
const PracticeRule rankByHolders(17205, rank<false>), rankByLevel(17206, rank<true>);

// A consort grows fonder by what the level of her costume brings.
Value growFonder(const Value& consort, const Value& awards) {
    // An award is a list of type, id and amount; other types than INTIMATE add nothing.
    std::int64_t gain = 0;
    for (const Value& award : awards.items())
        if (award[1] == ITEMTYPE::INTIMATE) gain += award[3].integer();
    return practiceConsorts::growFonder(consort, gain);
}

const PracticeRule raise(17204, [](Court& court, const Value& fields) -> Value {
    const Value costume = picked(fields, {"CostumeType", "CostumeId"});
    // A costume not yet owned comes to level 1, so unlocking and raising are one and the same
    // step.
    costume.set("CostumeLv", ownedOf(court, fields)["CostumeLv"].integer() + 1);
    const Value next = findRecord(
        court.tables()["TcCostumeLv"], {{"CostumeId", costume["CostumeId"]}, {"CostumeLv", costume["CostumeLv"]}});
    // Beyond the last level there is no row. Nothing is paid then, and the refusal below answers
    // that case too.
    const Value left = next ? pay(court, Value::list({next["Consume"]})) : Value();
    if (!left) return tooPoor();
    putRecord(court.block("TbRoleCostume"), "CostumeId", costume);
    const Value made = findRecord(court.tables()["TcCostume"], {{"CostumeId", costume["CostumeId"]}});
    // Who wears a costume keeps its level beside the id, so that copy has to rise as well, but
    // only if this is the costume worn.
    if (const Value worn = wearerOf(court, made)["CurrentCostume"]; worn[costume["CostumeId"]])
        worn.set(costume["CostumeId"], costume["CostumeLv"]);
    const Value reply{{"Costume", costume}, {"RemainItem", left[1]}}, wearer = wearerOf(court, made);
    // IntimateLv tells a consort from a minister, who gets no such award.
    if (wearer["IntimateLv"])
        reply.set("AwardList", Value::list({{{"Extra", growFonder(wearer, next["AwardsList"])}}}));
    return reply;
});
}
