// On each of the grounds the same affairs come round and round, and every blow lands with all of the minister's power. The
// boss is in naadamBoss.cpp.
#include "practice/naadam.h"

#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/helpCalls.h"
#include "practice/ministers.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/lists.h"
#include "tools/random.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value own(const Court& court) { return court.block("NaadamRole"); }
Value tired() { return Court::refusal("You don't have enough Stamina."); }

// The finds are taken in turn by one count that goes on across all grounds: with 3 finds, searches
// 3, 4 and 5 bring the third, the first and the second. A ground without finds is refused before
// Stamina is spent.
const PracticeRule search(17306, [](Court& court, const Value&) {
    const Value finds = court.state("NaadamFinds")[own(court)["SearchPoolId"]];
    if (finds.size() == 0) return Court::refusal("This is no longer there.");
    if (!practiceVitality::spend(own(court))) return tired();
    const Value reply = picked(own(court), {"VitData", "VitUseCount"});
    const std::int64_t number = court.state("NaadamSearches").add("Count", 1).integer();
    // A copy, because the new id, the damage and the award mark are written into the affair and
    // must not reach the find, which comes round again.
    const Value affair = finds[(number - 1) % finds.size() + 1].copy();
    affair.set("AffairId", "affair" + std::to_string(number));
    court.account().set("NaadamAffair", affair);
    reply.set("AffairData", affair);
    return reply;
});

bool isBeaten(const Value& affair) { return affair["AffairContent"]["NpcHp"].integer() <= 0; }
}

Value practiceNaadam::markedAffairs(const Court& court) {
    const Value marks = court.block("NaadamMarks");
    marks.removeIf([](const Value& affair) { return affair["HasAward"] == 1; });
    for (const Value& affair : marks.items()) {
        // An opponent who is beaten already is passed over, or the next call would write a damage
        // of 0 over what the ally really did.
        if (isBeaten(affair) || !practiceHelp::haveCome(affair["MarkTime"])) continue;
        const Value foe = affair["AffairContent"], ally = {{"NickName", "King Arran"}, {"Damage", foe["NpcHp"]}};
        foe.merge({{"NpcHp", 0}, {"AssistInfo", Value::list({ally})}});
    }
    return marks;
}

// The minister's whole power, but no more than the opponent has left: 900 against 400 does 400. So
// health ends at exactly 0, for which `fight` tests.
std::int64_t practiceNaadam::harmOfBlow(const Court& court, std::int64_t health) {
    return std::min(practiceMinisters::find(court, own(court)["MinisterCfgId"])["FightPower"].integer(), health);
}

using practiceNaadam::markedAffairs;

namespace {
// Looking through the marks first also lets in the allies who have come. If no mark has the id,
// this is the affair at hand whatever its own id, so `fight` compares the two itself.
Value affairOf(const Court& court, const Value& id) {
    const Value marked = findById(markedAffairs(court), "AffairId", id);
    return marked ? marked : court.block("NaadamAffair");
}

bool isGift(const Value& affair) { return affair["AffairType"] == NaadamAffairMod::welfare; }

// Serves the claim and the winning blow alike, and books 17308 for both. For a gift, `NpcId` holds
// the id of the welfare record. `HasAward` prevents a second payment: `markedAffairs` drops the
// affair and `collect` refuses it.
Value payFor(const Court& court, const Value& affair, const Value& fields) {
    const Value id = affair["AffairContent"]["NpcId"], tables = court.tables();
    const Value prize = isGift(affair)
                            ? findRecord(tables["TcCrossNaadamWelfare"], {{"WelfareId", id}})["AwardList"]
                            : findRecord(tables["TcCrossNaadamWarriorNpc"], {{"NpcId", id}})["DefeatAwardList"][1];
    const Value reply = fixedReplies::booked(court, 17308, fields);
    affair.set("HasAward", 1);
    court.give(prize);
    reply.merge({{"ShowFlopAwardList", prize}, {"ActualFlopAwardList", prize}});
    return reply;
}

// Stamina is spent after the other checks, so a blow at somebody gone or beaten, or without a
// minister, costs nothing. Points are whole twentieths of the harm: 450 gives 22, and less than 20
// gives none.
Value fight(Court& court, const Value& fields) {
    constexpr int harmForPoint = 20, gone = 1, beatenByAllies = 2;
    const Value affair = affairOf(court, fields["AffairId"]), foe = affair["AffairContent"];
    if (!isSameId(fields["AffairId"], affair["AffairId"])) return {{"AffairStatus", gone}};
    if (isBeaten(affair)) return {{"AffairStatus", foe["AssistInfo"] ? beatenByAllies : gone}, {"AffairData", affair}};
    const std::int64_t harm = practiceNaadam::harmOfBlow(court, foe["NpcHp"].integer());
    if (harm == 0) return practiceNaadam::sentNobody();
    if (!practiceVitality::spend(own(court))) return tired();
    const std::int64_t score = practiceStandings::count(court, own(court), "Score", harm / harmForPoint);
    const Value reply = {
        {"AffairData", affair}, {"RoleRecord", own(court)}, {"CurDamage", harm}, {"AddScoreValue", score}};
    if (foe.add("NpcHp", -harm) == 0) reply.set("DefeatNpcAward", payFor(court, affair, fields));
    return reply;
}

const PracticeRule fightNpc(17307, fight), fightMinister(17323, fight);

// Without an id it is about any that allies have beaten, by which the marks find the claim.
const PracticeRule collect(17308, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["AffairId"], affair = id ? affairOf(court, id) : filter(markedAffairs(court), isBeaten)[1];
    // Opponents whom the player beats himself are paid for in `fight`, so this leaves gifts and
    // the victories of allies. If no marked affair is beaten, the empty result fails here too.
    const bool isEarned = isGift(affair) || affair["AffairContent"]["AssistInfo"];
    if (!isEarned || affair["HasAward"] == 1) return Court::refusal("There is nothing to claim.");
    const Value reply = payFor(court, affair, fields);
    reply.set("AffairData", affair);
    return reply;
});

// Whoever has searched on meanwhile finds the affair among his calls.
void tellOfVictory(const Court& court, const Value& affair) {
    constexpr int blocksPush = 17302;
    const Value id = affair["AffairId"];
    // This must come before `isBeaten` is asked, for `markedAffairs` is what takes the opponent's
    // health. An affair claimed meanwhile is no longer marked, and nothing is pushed.
    const bool isMarked = bool(findById(markedAffairs(court), "AffairId", id)),
               isHere = isSameId(court.block("NaadamAffair")["AffairId"], id);
    if (isMarked && isHere && isBeaten(affair)) court.push(blocksPush, {{"AffairData", affair}});
}

// A later call takes the place of one whose opponent still stands.
const PracticeRule askForHelp(17312, [](Court& court, const Value& fields) {
    const Value affair = court.block("NaadamAffair"), marks = markedAffairs(court);
    if (isBeaten(affair)) return Court::refusal("This opponent is beaten.");
    // Beaten ones stay until they are claimed. Removing comes before the push, so asking twice for
    // one affair leaves it in the list once, with a new `MarkTime`.
    marks.removeIf([](const Value& earlier) { return !isBeaten(earlier); });
    affair.merge({{"IsMark", 1}, {"MarkTime", secToDate(Court::now())}});
    marks.push(affair);    // it stays marked when the player searches on
    practiceHelp::whenTheyCome([court, affair] { tellOfVictory(court, affair); });
    return fixedReplies::booked(court, 17312, fields);
});

const PracticeRule tellMarks(17310, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(17310), marks = markedAffairs(court);
    if (marks.size() > 0) reply.set("SelfAssistList", marks);
    return reply;
});

const PracticeRule helpAlly(17311, [](Court& court, const Value& fields) {
    const Value calls = court.block("NaadamCalls"),
                foe = findById(calls, "AffairId", fields["AffairId"])["AffairContent"];
    if (!foe) return Court::refusal("This opponent is beaten.");
    const Value reply = fixedReplies::booked(court, 17311, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // The blow is not capped here: 500 against 300 leaves -200, which `isBeaten` accepts. The call
    // then leaves the list, so further help for it is refused.
    foe.add("NpcHp", -practiceMinisters::find(court, fields["MinisterCfgId"])["FightPower"].integer());
    calls.removeIf(isBeaten);
    return reply;
});

const PracticeRule lottery(17318, [](Court& court, const Value& fields) -> Value {
    constexpr int price = 10;
    const int count = fields["LotteryCount"].within(1, 10);
    const Value role = own(court), grids = court.written(17317)["DrawMenuCfg"];
    // The price of all draws must be there at the start: 10 draws need 100, and with 99 none is
    // made.
    if (role["HadaValue"].integer() < count * price) return Court::refusal("You don't have enough Hada.");
    const Value steps = Value::table(), awards = Value::table();
    for (int draw = 0; draw < count; draw++) {
        role.set("GridNum", randomNumber(1, grids.size()));
        // The draw's number, its grid, 1 and the Hada left: three draws from 35 leave 25, 15 and
        // 5.
        steps.push(Value::list({role.add("DrawNum", 1), role["GridNum"], 1, role.add("HadaValue", -price)}));
        awards.push(grids[role["GridNum"]]["AwardList"][1]);
    }
    return {{"LotteryResultList", steps}, {"TotalAwardItemList", court.give(awards)}};
});

// From the last slot of the chosen jackpot to the first, which is the most precious.
const PracticeRule mysteryDraw(17321, [](Court& court, const Value& fields) {
    const Value slots = findRecord(court.written(17320)["TurnList"], {{"Id", own(court)["TurnCfgId"]}})["AwardList"];
    if (!slots) return Court::refusal("Choose a jackpot first.");
    const std::int64_t before = own(court)["TurnNum"].integer();
    const Value reply = fixedReplies::booked(court, 17321, fields), awards = Value::table();
    // The booking moves `TurnNum` on, so `before` is read ahead of it, and each number passed pays
    // one slot. With 8 slots, draw 0 takes slot 8, draw 7 slot 1 and draw 8 slot 8 again.
    for (std::int64_t draw = before; draw < own(court)["TurnNum"].integer(); draw++)
        awards.push(slots[slots.size() - draw % slots.size()][1]);
    reply.set("DrawAwardList", court.give(awards));
    return reply;
});
}
