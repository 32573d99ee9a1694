/*
 * Answers the requests that turn items into something else: silver, skill points, effects,
 * equipment or other items. Selling, training and changing peerage items first look up a table row
 * or a minister, then take the items, and give only if the taking succeeded. Composing counts all
 * its ingredients itself before it takes the first. Using an item goes another way: a booked reply
 * settles the request, and an edict's effect is applied only after that reply reports success.
 */
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <utility>

namespace {
Value rowFor(const Court& court, Key table, const Value& fields) {
    return findRecord(court.tables()[table], {{"ItemType", fields["ItemType"]}, {"ItemId", fields["ItemId"]}});
}

int countOf(const Value& fields) { return fields["ItemNum"].within(1, 9999); }

const PracticeRule sell(11103, [](Court& court, const Value& fields) -> Value {
    const Value row = rowFor(court, "TcItemSellCfg", fields);
    // Without a row nothing is taken. Selling the last piece leaves 0, which is still a success,
    // because `left` is tested for presence and not for its value.
    const auto left = row ? court.take(fields["ItemType"], fields["ItemId"], countOf(fields)) : std::nullopt;
    if (!left) return Court::refusal("You cannot sell this.");
    const std::int64_t silver = row["Silvers"].integer() * countOf(fields);
    court.give(Value::list({Value::list({ITEMTYPE::SILVER, 0, silver})}));
    return {{"Silvers", silver}, {"RemainCount", *left}};
});

const PracticeRule strengthenMinister(11014, [](Court& court, const Value& fields) -> Value {
    constexpr int points = 5;
    const Value minister = practiceMinisters::find(court, fields["MinisterId"]);
    // The minister is looked up before the taking, so an unknown MinisterId doesn't cost the
    // player the item.
    const auto left = minister ? court.take(ITEMTYPE::PEOPLE_NUMERIC_ITEM, fields["ItemId"], 1) : std::nullopt;
    if (!left) return practiceMinisters::tooPoor();
    return {{"SkillPoint", minister.add("SkillPoint", points)}, {"LeftNum", *left}};
});

// Edicts without awards of their own act upon what they tell of.
using Effect = void (*)(const Court& court, int count);
void giveStrength(const Court& court, int count) { court.block("Emperor")["Hp"].add("Remaining", count); }

// A seat whose EndTime equals the present moment is already finished, which is why the council
// edict can settle an affair by setting EndTime to now. That edict writes to the seats returned
// here, so they must be the stored ones and not copies.
Value affairsUnderWay(const Court& court) {
    return filter(court.state("GrandCouncil")["GrandCouncilData"],
        [](const Value& seat) { return dateToSec(seat["EndTime"]) > Court::now(); });
}

constexpr int councilEdict = 142;
// Pairs an edict's id with its effect. An id that isn't listed has no effect beyond the booked
// reply, and two ids may share one function, as 143 and 175 do.
constexpr std::pair<int, Effect> effects[] = {
    {141,
        [](const Court& court, int count) {
            // Every levy gets the full count: 3 edicts raise each Remaining by 3, not by a share
            // of 3.
            for (const Value& levy : court.state("Taxation").items()) levy.add("Remaining", count);
        }},
    {councilEdict,
        [](const Court& court, int) {
            for (const Value& seat : affairsUnderWay(court).items()) seat.set("EndTime", secToDate(Court::now()));
        }},
    {143, giveStrength},
    {175, giveStrength},
};

const PracticeRule use(11102, [](Court& court, const Value& asked) {
    // The copy lets ItemNum be changed below without touching the request itself.
    const Value fields = asked.copy();
    if (fields["ItemType"] == ITEMTYPE::SPECIAL_ITEM && fields["ItemId"] == councilEdict) {
        // This has to come before the booking, or the edict would be spent with no affair to
        // settle.
        if (affairsUnderWay(court).size() == 0) return Court::refusal("The council has no affair under way.");
        fields.set("ItemNum", 1);    // a second one would settle nothing
    }
    const Value reply = fixedReplies::booked(court, 11102, fields);
    // Effects wait for a Stat of 0, so a refused use changes neither levies nor strength. They
    // read the adjusted `fields`, and so act with the same count that was booked.
    if (reply["Stat"] == 0 && fields["ItemType"] == ITEMTYPE::SPECIAL_ITEM)
        for (const auto& [edict, act] : effects)
            if (fields["ItemId"] == edict) act(court, countOf(fields));
    return reply;
});

const PracticeRule compose(11104, [](Court& court, const Value& fields) -> Value {
    const Value row = rowFor(court, "TcItemComposeCfg", fields);
    const int times = countOf(fields);
    if (!row) return Court::refusal("This cannot be made.");
    // All ingredients are checked before any is taken; in a single loop, a shortage at the second
    // would come after the first was gone. A need of 3 made 2 times asks for 6.
    for (const Value& need : row["NeedList"].items())
        if (court.count(need[1], need[2]) < need[3].integer() * times) return Court::refusal("Something is missing.");
    for (const Value& need : row["NeedList"].items()) court.take(need[1], need[2], need[3].integer() * times);
    // Equipment is made by makePieces instead of being given as a type, id and amount like other
    // goods.
    if (row["ItemType"] == ITEMTYPE::EQUIP)
        return {{"Award", practiceMinisters::makePieces(court, row["ItemId"], times)}};
    return {{"Award", court.give(Value::list({Value::list({row["ItemType"], row["ItemId"], times})}))[1]}};
});

// Letters and seals of office: a higher one is made of several, or one is resolved into what it is worth.
const PracticeRule changePeerage(11105, [](Court& court, const Value& fields) -> Value {
    constexpr int composing = 1;
    const bool isComposed = fields["DoType"] == composing;
    const Value rows = court.tables()["TcItemPeerage"], id = fields["ItemId"];
    const Value award = findRecord(rows, {{"ItemId", id}})[isComposed ? "ComposeAward" : "DecomposeAward"][1];
    // The number needed to compose stands in the row of the product, not of the item given up,
    // hence the second lookup by award[2]. If that row says 3 and Num is 2, 6 items are taken and
    // the award is doubled. Resolving takes one item each time.
    const std::int64_t taken = isComposed ? findRecord(rows, {{"ItemId", award[2]}})["ComposeNeedNum"].integer(1) : 1;
    const int times = fields["Num"].within(1, 9999);
    // An id without an award for the chosen direction takes nothing and ends in the refusal.
    const auto left = award ? court.take(ITEMTYPE::PEERAGE_ITEM, id, taken * times) : std::nullopt;
    if (!left) return Court::refusal("Something is missing.");
    const Value made = Value::list({award[1], award[2], award[3].integer() * times});
    return {
        {"LeftItem", Value::list({ITEMTYPE::PEERAGE_ITEM, id, *left})}, {"Award", court.give(Value::list({made}))[1]}};
});
}
