// The patrol's quests, ministers, spots, shop and pass, whose replies depend on what the player has done before.
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolFeatureMod.h"
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "practice/records.h"
#include "practice/vitality.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// Places of the fields in a quest list, counted from 1. dispatch builds each quest in this order
// and collect and speedUp read it by these names, so a change of order has to be made in both
// places.
enum QuestPlace { id = 1, type, level, start, end };
constexpr int meritCard = 9002, speedUpCard = 9003;

Value patroller(const Court& court) { return court.block("PatrolRole"); }
// Goes along with the take and give calls of the patrol's rules, so that items are booked under
// this event.
Value patrolId(const Court& court) { return court.block("CrossPatrolActivity")["ActivityId"]; }
Value lacking() { return Court::refusal("You don't have enough for this."); }

// Callers must expect that no row matches: raiseStar takes a missing row to mean that there is no
// higher star.
Value rowOf(const Court& court, const char* table, Key field, const Value& value) {
    return findRecord(court.tables()[table], {{field, value}});
}

// What is left of the item {type, id, count}, as a list for the reply; none if there is not enough.
Value pay(const Court& court, const Value& cost, std::int64_t times = 1) {
    // cost[3] is the count for one purchase. The product is formed as a double before saturated
    // makes it a count again: {type, id, 5} paid 3 times asks for 15.
    const auto left = court.take(cost[1], cost[2], saturated(cost[3].number() * double(times)), patrolId(court));
    // The count inside is what the player still has, not what was taken. A remainder of 0 still
    // comes back inside a list, so callers can tell it from the empty Value that means a refusal.
    return left ? Value::list({Value::list({cost[1], cost[2], *left})}) : Value();
}

// Puts the cards into the {type, id, count} form of a table's cost, so that they go through the
// same payment as everything else.
Value payCards(const Court& court, int card, int count) {
    return pay(court, Value::list({ITEMTYPE::ITEM_ACTIVITY, card, count}));
}

Value giveTimes(const Court& court, const Value& awards, std::int64_t times) {
    // The awards come straight from the config tables. Without the copy, the multiplied counts
    // would stay in the table and grow with each later award.
    const Value all = awards.copy();
    // Place 3 of an award is its count: {type, id, 2} given 3 times becomes {type, id, 6}.
    for (const Value& award : all.items()) award.set(3, award[3].integer() * times);
    return court.give(all, patrolId(court));
}

// Ministers

Value withMinisters(const Court& court, const Value& reply) {
    constexpr double powerBuff = 1;
    // Feats and powers are worked out anew on each call, so a rule that changes a minister has to
    // do so first and call this last. Otherwise its reply shows the old figures.
    const double base = court.state("Patrol")["FeatBase"].number();
    const Value ministers = patroller(court)["CrossPatrolMinisters"];
    // The loop below adds each minister's feat to this total. Without the reset it would grow with
    // every reply.
    patroller(court).set("TotalFeat", 0);
    for (const Value& minister : ministers.items()) {
        minister.set("Feat", CrossPatrolCultivateMod::featOf(minister, base, powerBuff));
        minister.set(
            "PvpPow", roundedUp(CrossPatrolFeatureMod::powerWith(minister["FeatureId"], minister, ministers, base)));
        patroller(court).add("TotalFeat", minister["Feat"]);
        // Sums the rounded powers in the reply itself, so callers hand in a reply that has no
        // CurDamage yet.
        reply.add("CurDamage", minister["PvpPow"]);
    }
    const Value role = court.block("TbRole"), total = patroller(court)["TotalFeat"];
    // The team keeps its own record of the player, which has to follow his name and total. A
    // player who is not in the team list is passed over.
    if (const Value member = findRecord(court.block("PatrolTeam"), {{"RoleGuid", role["RoleGuid"]}}))
        member.merge({{"NickName", role["NickName"]}, {"TeamFeat", total}});
    reply.merge({{"MinisterList", ministers}, {"TotalFeat", total}});
    return reply;
}

// The record comes from the player's own list, and raiseStar, wearFeature and useMeritCards write
// their changes into it before withMinisters reads the list again.
Value ministerOf(const Court& court, const Value& fields) {
    return tableOr(findRecord(patroller(court)["CrossPatrolMinisters"], {{"MinisterId", fields["MinisterId"]}}));
}

// Changes nothing that the player owns; it only has the figures worked out again and sent.
const PracticeRule cultivation(22760, [](Court& court, const Value&) { return withMinisters(court, Value::table()); });

const PracticeRule rankFeats(22773, [](Court& court, const Value& fields) {
    // The reply is dropped. The call is there to bring the minister's Feat up to date before it is
    // copied into the ranking below.
    withMinisters(court, Value::table());
    const Value reply = court.fixedReply(22773), rows = reply["MinisterRankInfo"];
    // The player's row already stands in the fixed reply, and only its feat is replaced. It has to
    // happen before the sorting, or he would keep his old place.
    findRecord(rows, {{"RoleGuid", court.block("TbRole")["RoleGuid"]}}).set("Feat", ministerOf(court, fields)["Feat"]);
    // sortBy puts the smallest key first, so the negated feat brings the highest to the top: 500
    // and 300 sort as -500 and -300.
    sortBy(rows, [](const Value& row) { return -row["Feat"].integer(); });
    return reply;
});

const PracticeRule raiseStar(22769, [](Court& court, const Value& fields) {
    const Value minister = ministerOf(court, fields);
    // The price stands in the row of the star to be reached, not in that of the present one: a
    // minister with 3 stars pays what row 4 asks. At the highest star there is no such row.
    const Value star = rowOf(court, "TcCrossPatrolStarLvUpgrade", "StarLv", minister["StarLv"].integer() + 1);
    if (!star) return Court::refusal("There is no higher star here.");
    // ItemCost is a list of costs, and its first entry has the {type, id, count} form that pay
    // expects.
    const Value left = pay(court, star["ItemCost"][1]);
    if (!left) return lacking();
    // Only after the payment has gone through, and before withMinisters, so that the reply already
    // counts the new star.
    minister.add("StarLv", 1);
    return withMinisters(court, {{"RemainItemList", left}});
});

const PracticeRule drawFeatures(22714, [](Court& court, const Value& fields) {
    // The place of the weight within an entry of Features, counted from 1.
    constexpr int weight = 4;
    const Value reply = fixedReplies::booked(court, 22714, fields), patrol = court.state("Patrol"),
                drawn = Value::table();
    // A Stat other than 0 goes back to the player as it is, before anything is drawn or the Draws
    // counter moves.
    if (reply["Stat"].integer() != 0) return reply;
    // Draws is kept in the patrol's state and goes up by one per draw, so the numbering carries on
    // from one request to the next: after 7 draws, a LotteryCount of 2 makes draws 8 and 9.
    for (std::int64_t left = fields["LotteryCount"].integer(); left > 0; left--)
        drawn.push(practiceOdds::drawn(patrol["Features"], weight, patrol.add("Draws", 1).integer()));
    reply.set("AwardList", court.give(summedAwards(drawn), patrolId(court)));
    return reply;
});

const PracticeRule wearFeature(22770, [](Court& court, const Value& fields) {
    constexpr int feature = ITEMTYPE::CROSS_PATROL_FEATURE;
    const Value minister = ministerOf(court, fields), worn = minister["FeatureId"], returned = Value::table();
    // The new feature is taken first. If the player does not have it, the minister keeps what he
    // wears and nothing is returned.
    const auto left = court.take(feature, fields["ItemId"], 1, patrolId(court));
    if (!left) return lacking();
    // A FeatureId of 0 means that the minister wore nothing. Otherwise the old feature goes back
    // to the player, so a change costs him only the new one.
    if (worn.integer() != 0) returned.push(Value::list({feature, worn, 1}));
    minister.set("FeatureId", fields["ItemId"]);
    return withMinisters(court, {{"RemainItemList", *left}, {"AwardList", court.give(returned, patrolId(court))}});
});

const PracticeRule recycle(22716, [](Court& court, const Value& fields) -> Value {
    const Value left = Value::table(), tickets = Value::table();
    // The keys of the dictionary are the features' ids and the values are how many of each to
    // recycle.
    for (const auto& [id, count] : fields["ItemIdDict"].fields()) {
        const Value given = rowOf(court, "TcItemCrossPatrolFeature", "ItemId", id.integer())["RecycleItem"];
        const auto rest = court.take(ITEMTYPE::CROSS_PATROL_FEATURE, id.integer(), count.integer(), patrolId(court));
        if (!rest || !given) return lacking();
        left.push({{"ItemId", id.integer()}, {"Count", *rest}});
        // RecycleItem is what one feature brings, so it is multiplied by the count: 3 tickets each
        // for 4 features make 12. Each feature adds rows of its own, so the same ticket can stand
        // in AwardList more than once.
        for (const Value& won : giveTimes(court, given, count.integer()).items())
            tickets.push(picked(won, {"ItemId", "Count"}));
    }
    return {{"RemainItemList", left}, {"AwardList", tickets}};
});

const PracticeRule useMeritCards(22771, [](Court& court, const Value& fields) {
    // The number comes from the client. Holding it between 1 and 999 keeps a zero or negative
    // count from turning the payment round.
    const int count = fields["Num"].within(1, 999);
    const Value left = payCards(court, meritCard, count);
    if (!left) return lacking();
    const Value ratio = rowOf(court, "ConfigEnvSet", "EnvKey", "CrossPatrolFeatCardAddRatio")["EnvValue"];
    // CardFeat is a running sum over all cards used on this minister: with a ratio of 50, 3 cards
    // add 150 to what is there. It is added before withMinisters works out the feats.
    ministerOf(court, fields).add("CardFeat", ratio.number() * count);
    return withMinisters(court, {{"RemainItemList", left}});
});

// Quests, which run one after another

const PracticeRule dispatch(22761, [](Court& court, const Value& fields) -> Value {
    // In seconds, as it is added to times in seconds below.
    constexpr int duration = 20;
    const Value own = patroller(court), quests = own["Quests"], added = Value::table();
    // The quest level is not stored with the player but looked up from his QuestExp: lastReached
    // finds the last row whose threshold he has met, and that row names the level.
    const Value levels = court.tables()["TcCrossPatrolQuestLv"],
                reached = levels[lastReached(levels, "QuestExp", own["QuestExp"].integer())]["QuestLv"];
    const int count = fields["Num"].within(1, 999);
    // The stamina for the whole batch is spent before the first quest is added, so a refusal
    // leaves the queue and the quest number as they were.
    if (!practiceVitality::spend(own, count)) return Court::refusal("You don't have enough Stamina.");
    for (int i = 0; i < count; i++) {
        // The number runs on over all requests and is not reused when quests are collected, so it
        // can serve as the quest's id.
        const std::int64_t number = own.add("CurrentQuestId", 1).integer();
        // A quest starts when the last in the queue ends, or now if that is already past. As each
        // one is pushed before the next is made, they form a chain: at 1000, with the last ending
        // at 1015, two new ones run from 1015 to 1035 and from 1035 to 1055.
        const std::int64_t from = std::max(Court::now(), dateToSec(quests[quests.size()][end]));
        // The type alternates between 1 and 2 with the number: quest 5 gets 4 % 2 + 1 = 1, quest 6
        // gets 2. The level is fixed here, so experience gained later does not change what this
        // quest pays.
        const Value quest =
            Value::list({number, (number - 1) % 2 + 1, reached, secToDate(from), secToDate(from + duration)});
        quests.push(quest);
        added.push(quest);
    }
    // This goal counts quests when they are sent out; the one in PatrolTasks counts them when they
    // are collected. claimGoal reads this list.
    own["PersonalAchieveList"][1].add("AchieveData", count);
    return {{"AddQuests", added}, {"CurrentQuestId", own["CurrentQuestId"]}, {"Vit", own["Vit"]},
        {"VitUseCount", own["VitUseCount"]}, {"PersonalAchieveList", own["PersonalAchieveList"]}};
});

// Serves both the request for one quest and the one for all. Which of them it is shows only in
// whether fields has a QuestId.
Value collect(Court& court, const Value& fields) {
    constexpr int coins = 10;
    constexpr double featRatio = 0.125;
    // A quest has to have ended in either case. Without a QuestId each ended quest matches; with
    // one, only that quest does, and it is refused while it still runs.
    const auto isDue = [wanted = fields["QuestId"]](const Value& quest) {
        return dateToSec(quest[end]) <= Court::now() && (!wanted || isSameId(quest[id], wanted));
    };
    // The ended quests are gathered before they leave the list, because the counters, the awards
    // and the reply below still need them.
    const Value own = patroller(court), due = filter(own["Quests"], isDue);
    if (due.size() == 0) return Court::refusal("No quest has ended.");
    own["Quests"].removeIf(isDue);
    own["PatrolTasks"][1].add("AchieveData", due.size());
    Value awards = Value::table();
    for (const Value& quest : due.items()) {
        // Both type and level choose the row. They are the ones noted in the quest when it was
        // sent out.
        const Value row =
            findRecord(court.tables()["TcCrossPatrolQuest"], {{"QuestType", quest[type]}, {"QuestLv", quest[level]}});
        awards = joined({awards, row["AwardList"]});
    }
    // Each minister gets the full amount, it is not shared among them: 8 quests add 0.125 * 8 = 1
    // to every one.
    for (const Value& minister : own["CrossPatrolMinisters"].items()) minister.add("QuestFeat", featRatio * due.size());
    // Each quest pays 10 coins, so 3 quests add 30, and the reply names the new balance rather
    // than the gain.
    const Value reply = {
        {"AwardList", court.give(awards, patrolId(court))}, {"Coin", own.add("Coin", coins * due.size())}};
    // The two requests want different shapes: the quest itself when one was asked for, a list of
    // quests otherwise.
    if (fields["QuestId"]) reply.set("RemoveQuest", due[1]);
    else reply.set("RemoveQuests", due);
    return withMinisters(court, reply);
}

// Both requests share one handler, which tells them apart by QuestId.
const PracticeRule collectOne(22762, collect), collectAll(22763, collect);

const PracticeRule speedUp(22765, [](Court& court, const Value& fields) -> Value {
    const int count = fields["Num"].within(1, 999);
    const Value left = payCards(court, speedUpCard, count), quests = patroller(court)["Quests"];
    if (!left) return lacking();
    // Each card moves a quest 60 seconds earlier, so 2 cards move it by 120. Start and end shift
    // together and for all quests alike, which keeps their lengths and leaves neither gaps nor
    // overlaps in the chain that dispatch has built.
    for (const Value& quest : quests.items())
        for (const QuestPlace time : {start, end}) quest.set(time, secToDate(dateToSec(quest[time]) - 60 * count));
    return {{"Quests", quests}, {"ChangeQuests", quests}, {"RemainItemList", left}};
});

// Spots. Every attack on the one who holds the spot wins.

const PracticeRule mountain(22705, [](Court& court, const Value&) -> Value {
    // joined makes a new list here, so that the player's own spot can be added for the reply
    // without entering the stored Spots.
    const Value own = court.block("PatrolPvp"), spots = joined({court.state("Patrol")["Spots"]});
    // An OccupySpot of 0 means that the player holds no spot.
    if (own["OccupySpot"] != 0) spots.push(own);
    return {{"PvpRole", own}, {"SpotDataList", spots}};
});

// What the spot has brought in full periods since it was paid last, until the end of the event.
Value payGuard(const Court& court) {
    // Pays and moves the clock in one go, so it must run while OccupySpot still names the spot
    // that earned the awards. Both guardAward and occupy use it.
    const Value own = court.block("PatrolPvp"), spot = rowOf(court, "TcCrossPatrolSpot", "SpotId", own["OccupySpot"]);
    const Value kind = rowOf(court, "TcCrossPatrolSpotType", "SpotType", spot["SpotType"]);
    const std::int64_t since = dateToSec(own["AwardStartTime"]), period = kind["OccupyTime"].integer();
    // Whoever collects after the end of the event is paid up to the end only.
    const std::int64_t until = std::min(Court::now(), dateToSec(court.block("CrossPatrolActivity")["EndTime"]));
    // Whole periods only: with a period of 600, since at 1000 and until at 2500, 1500 / 600 gives
    // 2. The test for a positive period prevents a division by zero.
    const std::int64_t periods = period > 0 ? (until - since) / period : 0;
    // Nothing has been changed up to here, so the time that has run so far still counts at the
    // next call.
    if (periods < 1) return Value::table();
    // Moves on by the paid periods, not to the present. In the example the start becomes 2200, and
    // the 300 seconds left over count towards the next period.
    own.set("AwardStartTime", secToDate(since + periods * period));
    // The same amount goes to two counters: PvpCoin in the spot record, and Coin, the balance that
    // the shop takes its price from.
    own.add("PvpCoin", periods * kind["OccupyCoin"].integer());
    patroller(court).add("Coin", periods * kind["OccupyCoin"].integer());
    return giveTimes(court, kind["OccupyAwardList"], periods);
}

void report(const Court& court, const Value& beaten) {
    // New reports go in at place 1, so the list runs from newest to oldest, and ownFights pages
    // through it in that order.
    court.block("PatrolReports")
        .insert(1, {{"AtkNickName", court.block("TbRole")["NickName"]}, {"DefNickName", beaten["NickName"]},
                       {"SpotId", beaten["OccupySpot"]}, {"FightResult", 1}, {"FightTime", secToDate(Court::now())}});
}

const PracticeRule ownFights(22712, [](Court& court, const Value& fields) -> Value {
    // Keeps the reports in which the player was the attacker, found by his nickname, which report
    // writes as it is at the time of the fight.
    const Value fights = filtered(court.block("PatrolReports"), {{"AtkNickName", court.block("TbRole")["NickName"]}});
    return {{"ReportList", practiceRecords::page(fights, fields["Page"], fields["PageSize"])}};
});

const PracticeRule occupy(22708, [](Court& court, const Value& fields) -> Value {
    constexpr int rest = 10;
    const Value own = court.block("PatrolPvp"), spotId = fields["SpotId"], now = secToDate(Court::now());
    const Value spots = court.state("Patrol")["Spots"], holder = findRecord(spots, {{"OccupySpot", spotId}});
    // OccupyRid is the holder that the client believes in. If someone else holds the spot by now,
    // the attack is turned down and Refresh goes along with the refusal.
    if (holder["RoleGuid"].integer() != fields["OccupyRid"].integer()) {
        const Value refusal = Court::refusal("This spot has changed hands.");
        refusal.set("Refresh", true);
        return refusal;
    }
    // Has to come before the merge below, which overwrites the OccupySpot and AwardStartTime that
    // payGuard reckons with.
    const Value earned = payGuard(court);    // on the spot that he leaves
    if (holder) report(court, holder);
    // The former holder leaves the stored list, and the player is not put in his place: his spot
    // is kept in PatrolPvp, and mountain adds it when it lists the spots.
    spots.removeIf([&](const Value& spot) { return spot["OccupySpot"] == spotId; });
    // The award clock starts afresh for the new spot, and the next fight is allowed 10 seconds
    // from now.
    own.merge({{"OccupySpot", spotId}, {"OccupyTime", now}, {"AwardStartTime", now},
        {"NextFightTime", secToDate(Court::now() + rest)}});
    return {{"PvpRole", own}, {"AwardList", earned}};
});

// Another banner adds to the protection that is left.
const PracticeRule protect(22711, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22711, fields), own = court.block("PatrolPvp");
    if (reply["Stat"].integer() != 0) return reply;
    const Value lasts = rowOf(court, "ConfigEnvSet", "EnvKey", "CrossPatrolAdvancedProtectTimes")["EnvValue"];
    // The longer of now and the present end is extended. With 600 seconds per banner at 1000, a
    // protection until 1300 becomes 1900, while one that ran out at 700 becomes 1600 instead of
    // 1300.
    own.set("ProtectTime", secToDate(std::max(Court::now(), dateToSec(own["ProtectTime"])) + lasts.integer()));
    reply.set("PvpRole", own);
    return reply;
});

const PracticeRule guardAward(22709, [](Court& court, const Value&) -> Value {
    // This pays at once and is no mere question. With less than one full period it comes back
    // empty without having moved the award clock.
    const Value awards = payGuard(court);
    if (awards.size() == 0) return Court::refusal("There is nothing to collect yet.");
    return {{"PvpRole", court.block("PatrolPvp")}, {"AwardList", awards}};
});

// Shop and pass

Value buyGift(const Court& court, const Value& giftId) {
    const Value shop = court.block("PatrolShop"),
                gift = findRecord(court.serverTables()["TbCrossPatrolShopCfg"], {{"GiftId", giftId}});
    // A gift can be bought once: any count above 0 in AdvancedBuyStat closes it.
    if (shop["AdvancedBuyStat"][giftId].integer() > 0) return Court::refusal("The limit is reached.");
    // The missing cost is tested first, so a gift that is not in the table is refused before pay
    // is asked to take anything.
    if (!gift["Cost"] || !pay(court, gift["Cost"][1])) return lacking();
    // The purchase is noted only after it is paid. make is used because the player may not have
    // this table before his first gift.
    shop.make("AdvancedBuyStat").add(giftId, 1);
    return {{"GameGold", court.count(ITEMTYPE::GAME_GOLD, 0)}, {"RoleShopRecord", shop},
        {"AwardList", giveTimes(court, gift["AwardList"], 1)}};
}

// The client keeps what it is told in place of what it knew.
const PracticeSale paidGift("38", [](Court& court, const std::vector<Value>&, const Value& reply) {
    reply.merge(picked(court.block("PatrolShop"), {"AdvancedBuyStat"}));
});

const PracticeRule buy(22726, [](Court& court, const Value& fields) -> Value {
    constexpr int gifts = 2;
    // Shop type 2 sells gifts, which have a config table and counters of their own; there the
    // ProductId is a GiftId.
    if (fields["ShopType"] == gifts) return buyGift(court, fields["ProductId"]);
    const Value own = patroller(court), shop = court.block("PatrolShop"), productId = fields["ProductId"];
    // The cost is either a plain number of coins or a table of item costs, and the check before
    // the sale treats the two differently.
    const Value row = rowOf(court, "TcCrossPatrolShop", "ProductId", productId), cost = row["Cost"];
    const int count = fields["Nums"].within(1, 999);
    // The limit covers earlier purchases and this one together: with 3 bought and a limit of 5,
    // another 3 would make 6 and are refused as a whole.
    if (shop["BuyStat"][productId].integer() + count > row["BuyLimit"].integer())
        return Court::refusal("The limit is reached.");
    const std::int64_t coins = cost.integer() * count;
    // The coins are compared first because pay takes the items at once. It runs last, when nothing
    // else can refuse the purchase any more.
    if (own["Coin"].integer() < coins || (cost.isTable() && !pay(court, cost[1], count))) return lacking();
    // Counts pieces, not purchases, to match the comparison with BuyLimit.
    shop["BuyStat"].add(productId, count);
    return {{"Coin", own.add("Coin", -coins)}, {"GameGold", court.count(ITEMTYPE::GAME_GOLD, 0)},
        {"RoleShopRecord", shop}, {"AwardList", giveTimes(court, row["AwardList"], count)}};
});

Value claimPass(Court& court, const Value& fields) {
    const Value own = patroller(court);
    // Progress on this pass is the stamina used, VitUseCount, held against the ConsumeVit of each
    // row.
    const practiceDaily::Pass pass{.rows = court.serverTables()["TbCrossPatrolActiveCfg"],
        .value = own["VitUseCount"].integer(),
        .unlock = own["RechargeUnlockType"],
        .everyRowUnlock = 30,
        .threshold = "ConsumeVit"};
    // The statuses for the reply are picked after this call, so that they show the rows just
    // claimed.
    const Value awards = practiceDaily::claimRows(own, pass, fields["StageId"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    const Value reply = picked(own, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"});
    reply.set("AwardList", court.give(awards, patrolId(court)));
    return reply;
}

// One stage or all of them: both requests pass on whatever StageId they carry, and claimRows works
// from that.
const PracticeRule claimLevel(22729, claimPass), claimAllLevels(22730, claimPass);

// Only the player has goals of his own, not his alliance.
Value claimGoal(Court& court, const Value& fields) {
    constexpr int ofPlayer = 1;
    const Value own = patroller(court), goal = court.serverTables()["TbCrossPatrolAchievementCfg"][1];
    if (fields["AchieveType"] != ofPlayer) return Court::refusal("There is nothing to claim.");
    // Takes its progress from PersonalAchieveList, which dispatch advances, and the steps from the
    // first row of the goals table.
    const Value awards =
        practiceDaily::reachedSteps(goal, own["PersonalAchieveList"], own["PersonalAchieveStatus"], fields["Index"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    return {{"AwardList", court.give(awards, patrolId(court))}, {"PatrolRole", own}};
}

// The two requests differ only in the Index that they send.
const PracticeRule claimStep(22732, claimGoal), claimAllSteps(22733, claimGoal);
}
