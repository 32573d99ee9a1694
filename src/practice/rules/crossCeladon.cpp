// The spins come upon the same finds in turn. What has to be fought for is won by the stronger side, and every other affair
// ends as its fixed reply says.
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/helpCalls.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/lists.h"
#include "value/lists.h"

#include <algorithm>

using namespace practiceDaily;
using namespace CLASS_TASK_TYPE_CFG;
using namespace CROSS_CELADON_ACTIVITY;

namespace {
// Plays the Celadon event: spins bring finds, and those that need a further step wait in the
// player's AffairDict until another rule closes them. Many of these rules go through play, which
// looks the find up, books the fixed reply, asks its caller whether the find stays, and ends in
// scored, where points, level and standings are brought up to date. Allies' camps, enemies and the
// defenders of alliance battles live in records of their own, so their rules take similar steps
// without play. The rest repairs damage and pays for challenges.
const Event celadon{.ownRecord = "CrossCeladonRole",
    .passTable = "TbCrossCeladonActiveCfg",
    .passValue = "Score",
    .achievementTable = "TbCrossCeladonAchievementCfg",
    .ownClass = CROSS_CELADON_PERSONAL_CLASSID,
    .alliedClass = CROSS_CELADON_ALLIES_CLASSID,
    .everyRowUnlock = 18,
    .topCount = 10,
    .teams = {"PvpAtkMinisterList", "PveAtkMinisterList", "PveAssistMinisterList", "DefMinisterList"},
    .activityType = ACTIVITY_TYPE::CROSS_CELADON,
    .talents = {{"PvpAtkMinisterList", "PvpAtk"}, {"DefMinisterList", "Def"}}};
const Rules<celadon> shared({.deploy = 20504,
    .renew = 20534,
    .claimPass = 20550,
    .claimWholePass = 20551,
    .progress = 20552,
    .claimStep = 20553,
    .claimAllSteps = 20564});

// Books the reply's gains, and adds the player's new state to it.
Value scored(const Court& court, const Value& reply) {
    // A Score of 250 gives level 1 + 2 = 3, 899 gives 9, and from 900 on it stays at 10.
    constexpr std::int64_t perLevel = 100, highestLevel = 10;
    const Value own = court.block(celadon.ownRecord), stages = court.tables()["TcCrossCeladonStage"];
    for (const std::string counter : {"Score", "AlliesScore"})
        if (const Value points = reply["Add" + counter])
            reply.set("Add" + counter, practiceStandings::count(court, own, counter, points));
    practiceStandings::tellPlaces(court);
    const std::int64_t level = std::min(highestLevel, 1 + own["Score"].integer() / perLevel);
    own.merge({{"Lv", level}, {"UnlockLv", level}, {"Stage", lastReached(stages, "UnlockLv", level)}});
    reply.merge(
        picked(own, {"Score", "Rank", "AlliesScore", "Lv", "UnlockLv", "Stage", "Vit", "VitUseCount", "AffairDict"}));
    return reply;
}

// The finds that wait, with those that allies have dealt with meanwhile.
Value waitingFinds(const Court& court) {
    // Asking for the finds also changes them, as catchUp enters what allies have done.
    const Value waiting = court.block(celadon.ownRecord).make("AffairDict");
    practiceHelp::catchUp(court, waiting);
    return waiting;
}

Value calledFor(const Court& court, int affairClass) {
    return filter(waitingFinds(court), [affairClass](const Value& affair) {
        return affair["AffairClass"] == affairClass && practiceHelp::isCalledFor(affair);
    });
}

// waitingFinds is called for what it writes into the record, which is then handed out whole.
const PracticeRule tellKiln(20502, [](Court& court, const Value&) -> Value {
    waitingFinds(court);
    noteTalents(court, celadon);
    return {{"CeladonRole", court.block(celadon.ownRecord)}, {"MinisterData", strongest(court, celadon)},
        {"BattleGoingList", court.state("CeladonBattles")}};
});

const PracticeRule build(20505, [](Court& court, const Value& fields) {
    const Value own = court.block(celadon.ownRecord), finds = court.state("CeladonFinds");
    const int spins = fields["Num"].within(1, 10);
    // Read before spend changes the record: the old count picks the finds and makes their ids.
    const std::int64_t before = own["VitUseCount"].integer();
    if (!practiceVitality::spend(own, spins)) return Court::refusal("You don't have enough Stamina.");
    const Value reply = {{"AffairList", Value::table()}};
    for (std::int64_t spin = before; spin < before + spins; spin++) {
        // Goes round the list, whose places start at 1 and which must not be empty. With 12 finds
        // and a count of 11, three spins take places 12, 1 and 2 under the ids find12, find13 and
        // find14. The copy keeps these ids out of the list itself.
        const Value affair = finds[spin % finds.size() + 1].copy();
        affair.set("AffairId", "find" + std::to_string(spin + 1));
        reply["AffairList"].push(affair);
        reply.add("AddScore", affair["AddScore"]);
        reply.set("TotalAwardList", joined({reply["TotalAwardList"], court.give(affair["ItemAwardList"])}));
        // Stamina that is found comes in after the whole set was paid, so it cannot pay for spins
        // of the same request.
        own["Vit"].add("Remaining", affair["AffairContent"]["AddVit"]);
        // Classes up to VIT are done with the spin itself. Higher ones need another request, so
        // they are stored under their id.
        if (affair["AffairClass"].integer() > BUILD_EVENT::VIT) own.make("AffairDict").set(affair["AffairId"], affair);
    }
    return scored(court, reply);
});

// `goesOn` tells whether the affair still waits afterwards.
template <class GoesOn> Value play(Court& court, int action, const Value& fields, GoesOn goesOn) {
    // goesOn is asked only after the fixed reply has succeeded, and may change both the stored
    // content and the reply. A nonzero Stat returns before anything is closed or scored here.
    const Value waiting = waitingFinds(court), affair = waiting[fields["AffairId"]];
    if (!affair) return Court::refusal("This is no longer there.");
    const Value reply = fixedReplies::booked(court, action, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // Done before scored puts AffairDict into the reply, so the client sees the list without the
    // closed find.
    if (!goesOn(affair.make("AffairContent"), reply)) waiting.set(fields["AffairId"], {});
    return scored(court, reply);
}

template <int action> Value end(Court& court, const Value& fields) {
    return play(court, action, fields, [](const Value&, const Value&) { return false; });
}

const PracticeRule chest(20518, end<20518>), gift(20522, end<20522>);

// The rival is chosen first, and fought then.
const PracticeRule chooseRival(20510, [](Court& court, const Value& fields) {
    // The choice is kept in the find itself, where raid reads it. Without such a find only the
    // fixed reply goes out.
    if (const Value affair = waitingFinds(court)[fields["AffairId"]])
        affair.make("AffairContent").set("EnemyIndex", fields["EnemyIndex"]);
    return fixedReplies::booked(court, 20510, fields);
});

// Tells how a fight went, and takes what a defeat costs.
void settle(const Court& court, const Value& battle, const Value& content, const Value& reply) {
    const Value own = court.block(celadon.ownRecord);
    // Paid before Vit and VitUseCount are picked, so the reply tells what is left after the
    // defeat.
    if (battle["FightResult"] == 0) payForDefeat(own, content, battle);
    reply.merge(battle);
    reply.merge(picked(own, {"Vit", "VitUseCount"}));
}

// What is not won goes on waiting.
Value fightFor(Court& court, int action, const Value& fields, const Value& battle) {
    fields.merge(picked(battle, {"FightResult"}));
    // This runs inside play, between the booked reply and scored. A reply with a nonzero Stat
    // therefore never reaches settle, and a defeat then costs nothing. A win, result 1, closes the
    // find.
    return play(court, action, fields, [&](const Value& content, const Value& reply) {
        settle(court, battle, content, reply);
        return battle["FightResult"] != 1;
    });
}

// His power is his full health as well: with a power of 5000 and 3200 damage, the client is told
// MaxHP 5000 and HP 1800. This stands in the battle alone, not in his record.
Value fightPlayer(const Court& court, std::int64_t power) {
    const Value battle = fight(court, celadon, "PvpAtkMinisterList", power);
    battle.set(
        "DefMinisterInfo", Value::list({Value{{"MinisterId", 3}, {"MaxHP", power}, {"HP", power - damageOf(battle)}}}));
    return battle;
}

// The stronger he is, the more it counts.
const PracticeRule raid(20511, [](Court& court, const Value& fields) {
    constexpr int powerForPoint = 70, powerForAlliesPoint = 260;
    const Value content = waitingFinds(court)[fields["AffairId"]]["AffairContent"];
    const std::int64_t power = content["EnemyList"][content["EnemyIndex"].integer(1)]["FightPower"].integer();
    // Fractions are dropped: a power of 5200 gives 5200 / 70 = 74 points and 5200 / 260 = 20 for
    // the alliance. Less than 70 gives none.
    fields.merge({{"Points", power / powerForPoint}, {"AlliesPoints", power / powerForAlliesPoint}});
    return fightFor(court, 20511, fields, fightPlayer(court, power));
});

// An ally's bandits are none of the player's own finds.
const PracticeRule bandits(20507, [](Court& court, const Value& fields) {
    constexpr int helping = 2;
    const auto fightAgainst = [&court](const Value& camp, const char* team) {
        return fight(court, celadon, team, healthOfGuards(camp["AffairContent"]));
    };
    if (fields["FightType"] != helping)
        return fightFor(
            court, 20507, fields, fightAgainst(waitingFinds(court)[fields["AffairId"]], "PveAtkMinisterList"));
    // This camp is not in AffairDict, where play would look, so the steps follow one by one: book,
    // stop on a nonzero Stat, settle, score.
    const Value camp = findRecord(court.block("CrossCeladonCamps"), {{"AffairId", fields["AffairId"]}});
    if (!camp) return Court::refusal("This is no longer there.");
    const Value battle = fightAgainst(camp, "PveAssistMinisterList");
    fields.merge(picked(battle, {"FightResult"}));
    const Value reply = fixedReplies::booked(court, 20507, fields);
    if (reply["Stat"].integer() != 0) return reply;
    settle(court, battle, camp["AffairContent"], reply);
    return scored(court, reply);
});

// Revenge has no find behind it, so play is not used and settle gets an empty content. The enemy's
// recorded FightPower decides the fight.
const PracticeRule takeRevenge(20516, [](Court& court, const Value& fields) {
    const Value enemy = findById(court.block("CrossCeladonEnemies"), "EnemyRid", fields["EnemyRid"]);
    if (!enemy) return Court::refusal("This is no longer there.");
    const Value battle = fightPlayer(court, enemy["FightPower"].integer());
    fields.merge(picked(battle, {"FightResult"}));
    const Value reply = fixedReplies::booked(court, 20516, fields);
    settle(court, battle, {}, reply);
    return scored(court, reply);
});

Value callForHelp(Court& court, const Value& fields) {
    constexpr int helpPush = 20592;
    const Value affair = waitingFinds(court)[fields["AffairId"]];
    if (!affair) return Court::refusal("This is no longer there.");
    if (practiceHelp::isCalledFor(affair)) return Court::refusal("Your alliance has been asked already.");
    // The callback holds its own copy of court, so it can still run after this rule has returned.
    practiceHelp::call(court, affair, [court](const Value& mark) {
        // The find may have been closed meanwhile. It is looked up again, and without it no push
        // is sent.
        if (court.block(celadon.ownRecord)["AffairDict"][mark["AffairId"]])
            court.push(helpPush, {{"AssistAwardRed", true}, {"MarkData", mark}});
    });
    return picked(court.block(celadon.ownRecord), {"AffairDict"});
}

const PracticeRule helpWithBandits(20508, callForHelp), helpWithChest(20519, callForHelp);

template <int action, int affairClass> Value collect(Court& court, const Value& fields) {
    const Value affair = practiceHelp::dealtWith(court, calledFor(court, affairClass), fields["AffairId"]);
    if (!affair) return Court::refusal("Your allies are not done with it yet.");
    // end looks the find up by the id in the request, so that must be the one dealtWith has
    // chosen.
    fields.set("AffairId", affair["AffairId"]);
    return end<action>(court, fields);
}

const PracticeRule banditsBeaten(20509, collect<20509, BUILD_EVENT::PVE>),
    chestOpened(20521, collect<20521, BUILD_EVENT::ASSIST_CHEST>);

const PracticeRule listCalls(20525, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20525, fields);
    reply.merge({{"MyNpcMarkList", calledFor(court, BUILD_EVENT::PVE)},
        {"MyChestMarkList", calledFor(court, BUILD_EVENT::ASSIST_CHEST)}});
    return reply;
});

const PracticeRule takeSharedTreasure(20532, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20532, fields);
    return reply["Stat"].integer() == 0 ? scored(court, reply) : reply;
});

// The third id is that of the find. With another number of ids no find is closed, but the reply is
// still scored. scored changes the reply in place, so its result can be dropped.
const PracticeSale giftForMoney("22", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    if (ids.size() == 3) court.block(celadon.ownRecord).make("AffairDict").set(ids[2], {});
    scored(court, reply);
});

// Battles between alliances. The others stand until they are beaten; a siege meets all of them, a skirmish only the first.
// Of several battles the player enters the latest that goes on.

Value defenders(const Court& court) { return court.block("CrossCeladonDefenders"); }

const PracticeRule listAlliances(20526, [](Court& court, const Value&) {
    const Value ranking = practiceStandings::tell(court, "kilnAlliances")["RankList"];
    return Value{{"AlliesList", filter(ranking, [](const Value& alliance) { return bool(alliance["AlliesId"]); })}};
});

const PracticeRule declareWar(20527, [](Court& court, const Value& fields) {
    constexpr int skirmish = 1;
    const Value reply = fixedReplies::booked(court, 20527, fields), foe = fields["DefAlliesId"];
    if (reply["Stat"].integer() != 0) return reply;
    // The foe's id is also the battle's id, so a new declaration replaces what stood of the same
    // battle and leaves other battles alone.
    defenders(court).removeIf([&](const Value& one) { return isSameId(one["BattleId"], foe); });
    for (const Value& player : court.state("CeladonPlayers")[foe].items()) {
        const Value defender = player.copy();
        defender.set("BattleId", foe);
        defenders(court).push(defender);
        // Tested after the push: of three players a siege lines up all three, a skirmish just the
        // first.
        if (fields["BattleType"] == skirmish) break;
    }
    return reply;
});

const PracticeRule enterBattle(20528, [](Court& court, const Value& fields) {
    // declareWar pushes at the end, so the last entry belongs to the latest battle with anyone
    // left. In an empty list the index is 0, where no entry stands, and the fixed reply keeps its
    // BattleId.
    const Value reply = fixedReplies::booked(court, 20528, fields), latest = defenders(court)[defenders(court).size()];
    if (fields["IsEnemy"] != 1 && latest) reply.set("BattleId", latest["BattleId"]);
    return reply;
});

const PracticeRule listDefenders(20529, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20529, fields),
                own = filtered(defenders(court), {{"BattleId", fields["BattleId"]}});
    if (own.size() > 0) reply.set("PlayerList", own);
    return reply;
});

// Those of a battle are told by its id. Raids have none.
const PracticeRule tellReports(20513, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20513, fields), battle = fields["BattleId"];
    if (battle) reply.set("ReportList", filtered(reply["ReportList"], {{"BattleId", battle}}));
    return reply;
});

const PracticeRule attackDefender(20530, [](Court& court, const Value& fields) -> Value {
    constexpr int powerForPoint = 130;
    const Value player = findById(defenders(court), "Rid", fields["DefRid"]);
    if (!player) return Court::refusal("This is no longer there.");
    const std::int64_t power = player["FightPower"].integer();
    const Value battle = fightPlayer(court, power);
    fields.merge({{"DefNickName", player["NickName"]}, {"Points", power / powerForPoint},
        {"FightResult", battle["FightResult"]}});
    // A win takes him out. After a lost fight he meets the next attack with his full FightPower,
    // since no damage is written to his entry.
    if (battle["FightResult"] == 1) defenders(court).removeIf([&](const Value& one) { return one == player; });
    const Value reply = fixedReplies::booked(court, 20530, fields);
    settle(court, battle, {}, reply);
    return scored(court, reply);
});

// The damage stands in the player's record and in the first report. Both must change together, or
// they would disagree.
void setDamage(const Court& court, std::int64_t level) {
    court.block(celadon.ownRecord).set("DestroyLv", level);
    court.block("CrossCeladonReports")[1].set("DestroyLv", level);
}

// A level for each point of Stamina, where the reports take silver for all of them.
const PracticeRule repair(20533, [](Court& court, const Value& fields) {
    constexpr int scoreEach = 2;
    const Value own = court.block(celadon.ownRecord);
    // No more than is damaged or asked for: with DestroyLv 5 and FixTimes 8, five levels cost 5
    // Stamina and bring 5 * 2 = 10 points.
    const std::int64_t levels = std::min(own["DestroyLv"].integer(), fields["FixTimes"].integer());
    // This also stops a FixTimes of zero or less, so spend is not called with a count below 1.
    if (levels < 1) return Court::refusal("Nothing is damaged.");
    if (!practiceVitality::spend(own, levels)) return Court::refusal("You don't have enough Stamina.");
    setDamage(court, own["DestroyLv"].integer() - levels);
    const Value reply = {{"DestroyLv", own["DestroyLv"]}, {"AddScore", levels * scoreEach}};
    return scored(court, reply);
});

const PracticeRule repairAll(20514, [](Court& court, const Value&) -> Value {
    // The price is the first item in the row for the present damage. A level without a price
    // counts as undamaged.
    const Value damage = court.block(celadon.ownRecord)["DestroyLv"],
                price =
                    findRecord(court.tables()["TcCrossCeladonDestroy"], {{"DestroyLv", damage}})["ConsumeItemList"][1];
    if (!price) return Court::refusal("Nothing is damaged.");
    // The third entry is the amount. The damage is lifted only after the payment has gone through,
    // and what is left then takes the amount's place in the reply.
    const auto left = court.take(price[1], price[2], price[3].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    setDamage(court, 0);
    return {{"DestroyLv", 0}, {"RemainItemList", Value::list({Value::list({price[1], price[2], *left})})}};
});

// Every raid that is won counts for the challenges, and so does revenge.

constexpr int claimable = 1, claimed = 2;    // `AwardStatus`

// Brings the stored statuses up to date with the one count of Raids that all challenges share.
// With 7 raids, a goal of 5 shows progress 5 and is claimable, while a goal of 10 shows 7 and
// status 0.
Value tellChallenges(Court& court, const Value&) {
    const Value own = court.block("CrossCeladonChallenges"), states = own.make("AwardStatus"), tasks = Value::table();
    for (const Value& row : court.tables()["TcCrossCeladonChallenge"].items()) {
        const Value id = row["ChallengeId"];
        const std::int64_t goal = row["Count"].integer(), reached = std::min(own["Raids"].integer(), goal);
        tasks.push({{"ChallengeId", id}, {"Progress", reached}});
        // A claimed award is left alone. Its goal is still reached, so it would become claimable
        // again.
        if (states[id] != claimed) states.set(id.text(), reached == goal ? claimable : 0);
    }
    return {{"AwardStatus", states}, {"ChallengeTaskList", tasks}};
}

const PracticeRule challenges(20558, tellChallenges);

const PracticeRule challengeAward(20559, [](Court& court, const Value& fields) -> Value {
    // The statuses are worked out anew first, so a goal reached since the last look can be claimed
    // at once.
    const Value states = tellChallenges(court, {})["AwardStatus"], id = fields["ChallengeId"];
    if (states[id] != claimable) return Court::refusal("There is nothing to claim.");
    // Set before the claimable ones are counted, or this award itself would count as one more
    // left.
    states.set(id.text(), claimed);
    const Value row = findRecord(court.tables()["TcCrossCeladonChallenge"], {{"ChallengeId", id}});
    const bool isMoreLeft = filter(states, [](const Value& state) { return state == claimable; }).size() > 0;
    return {{"AwardList", court.give(row["AwardList"])}, {"AwardStatus", states}, {"ChallengeAwardRed", isMoreLeft}};
});

const PracticeRule otherRivals(20512, [](Court& court, const Value& fields) {
    return play(court, 20512, fields, [](const Value& content, const Value& reply) {
        content.set("EnemyList", reply["EnemyList"]);
        return true;
    });
});

const PracticeRule dig(20517, [](Court& court, const Value& fields) {
    return play(court, 20517, fields, [&](const Value& content, const Value&) {
        constexpr int digs = 2;
        content.make("DigList").push(fields["Index"]);
        // Counted after the push: the first dig leaves one entry and the find waits, the second
        // makes two and closes it.
        return content["DigList"].size() < digs;
    });
});
}
