/*
 * Answers four requests about the player's items: selling them, spending one on a minister, using
 * them and composing new ones. The cost comes off first, and the gain follows only if that worked.
 * Composing has several costs, so it checks its whole list before it takes anything. Using items
 * goes through the fixed reply, and a small table adds effects for some edicts.
 */
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "tools/time.h"
#include "value/lists.h"

#include <utility>

namespace {
// Both the type and the id must match; the callers take an empty result as a refusal.
Value rowFor(const Court& court, Key table, const Value& fields) {
    return findRecord(court.tables()[table], {{"ItemType", fields["ItemType"]}, {"ItemId", fields["ItemId"]}});
}

// The count stays between 1 and 9999, so it cannot turn a price or a cost negative.
int countOf(const Value& fields) { return fields["ItemNum"].within(1, 9999); }

const PracticeRule sell(11103, [](Court& court, const Value& fields) -> Value {
    const Value row = rowFor(court, "TcItemSellCfg", fields);
    // The row is tested first, so nothing is taken for an item that has no price. One refusal
    // covers both a missing row and missing items.
    const auto left = row ? court.take(fields["ItemType"], fields["ItemId"], countOf(fields)) : std::nullopt;
    if (!left) return Court::refusal("You cannot sell this.");
    // With Silvers at 50 and ItemNum at 3 this is 150.
    const std::int64_t silver = row["Silvers"].integer() * countOf(fields);
    court.give(Value::list({Value::list({ITEMTYPE::SILVER, 0, silver})}));
    return {{"Silvers", silver}, {"RemainCount", *left}};
});

const PracticeRule strengthenMinister(11014, [](Court& court, const Value& fields) -> Value {
    constexpr int points = 5;
    const Value minister = practiceMinisters::find(court, fields["MinisterId"]);
    const auto left = minister ? court.take(ITEMTYPE::PEOPLE_NUMERIC_ITEM, fields["ItemId"], 1) : std::nullopt;
    if (!left) return practiceMinisters::tooPoor();
    return {{"SkillPoint", minister.add("SkillPoint", points)}, {"LeftNum", *left}};
});

// Edicts without awards of their own act upon what they tell of.
using Effect = void (*)(const Court& court, int count);
void giveStrength(const Court& court, int count) { court.block("Emperor")["Hp"].add("Remaining", count); }
// Pairs of ItemId and effect. The effects are plain function pointers, so the lambdas here must
// not capture anything.
constexpr std::pair<int, Effect> effects[] = {
    {141,
        [](const Court& court, int count) {
            for (const Value& levy : court.state("Taxation").items()) levy.add("Remaining", count);
        }},
    {142,
        [](const Court& court, int) {
            for (const Value& seat : court.state("GrandCouncil")["GrandCouncilData"].items())
                seat.set("EndTime", secToDate(Court::now()));
        }},
    {143, giveStrength},
    {175, giveStrength},
};

const PracticeRule use(11102, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 11102, fields);
    // An effect needs an agreed reply, so the booking has to come first.
    if (reply["Stat"] == 0 && fields["ItemType"] == ITEMTYPE::SPECIAL_ITEM)
        for (const auto& [edict, act] : effects)
            if (fields["ItemId"] == edict) act(court, countOf(fields));
    return reply;
});

const PracticeRule compose(11104, [](Court& court, const Value& fields) -> Value {
    const Value row = rowFor(court, "TcItemComposeCfg", fields);
    const int times = countOf(fields);
    if (!row) return Court::refusal("This cannot be made.");
    // This pass only looks: a need of 2 made 3 times asks for 6. The next one takes, and so does
    // not stop halfway for want of a later item.
    for (const Value& need : row["NeedList"].items())
        if (court.count(need[1], need[2]) < need[3].integer() * times) return Court::refusal("Something is missing.");
    for (const Value& need : row["NeedList"].items()) court.take(need[1], need[2], need[3].integer() * times);
    if (row["ItemType"] == ITEMTYPE::EQUIP)
        return {{"Award", practiceMinisters::makePieces(court, row["ItemId"], times)}};
    return {{"Award", court.give(Value::list({Value::list({row["ItemType"], row["ItemId"], times})}))[1]}};
});
}
