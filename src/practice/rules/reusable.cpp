// The boss activity in both editions. The theme follows the day unless the state names a `Theme`, and the first boss
// has already fallen to the other players. An hour passes with each item that is used.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/alliance.h"
#include "practice/clock.h"
#include "practice/day.h"
#include "practice/standings.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int treeTheme = 6;    // is played on after its last boss

// An event is built for a single request. What must last is written into `progress`, which each
// edition has for itself, while `setup` with its rivals, drops and themes serves both. The
// constructor starts the event over when its id has changed, then one rule runs, and markEntrance
// follows.
class BossEvent {
public:
    BossEvent(Court& ofCourt, bool acrossServers);

    Value outside(const Value&);
    Value state(const Value& = {});
    Value news(const Value&);
    Value use(const Value& fields);
    Value box(const Value& fields);
    Value buy(const Value& fields);
    Value exchange(const Value& fields);
    Value rankAward(const Value& fields);

    void markEntrance() const;    // for the next login and sync

private:
    void begin();
    Value bosses() const;
    Value items() const;
    Value itemRow(const Value& itemId) const { return findRecord(items(), {{"ItemId", itemId}}); }
    std::int64_t addItems(const Value& itemId, std::int64_t count) const;    // gives the new count
    void damage(std::int64_t points) const;
    Value membership() const { return practiceAlliance::membership(court, activity["EndTime"]); }
    Value ranking() const;
    std::string closing() const;
    int rangeOwed(bool isPersonal) const;    // of the ranking's awards, the one that waits; 0 if none does
    Value tickerEntry(const Value& nickName, const Value& award, const Value& itemId) const;
    Value nickName() const { return court.block("TbRole")["NickName"]; }
    bool isOver() const { return Court::now() >= dateToSec(activity["EndTime"]); }

    // The order of these members matters, as they are initialised in the order of their
    // declaration: itemType and progress need isCross, setup needs court, and activity and role
    // need progress.
    Court& court;
    const bool isCross;
    const int itemType = isCross ? ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM : ITEMTYPE::REUSABLE_ACTIVITY_ITEM;
    const Value setup = court.state("Reusable"), progress = setup.make(isCross ? "Cross" : "Normal");
    const Value activity = progress.make("Activity"), role = progress.make("Role");
};

BossEvent::BossEvent(Court& ofCourt, bool acrossServers) : court(ofCourt), isCross(acrossServers) {
    constexpr std::int64_t firstId = 5000;
    const Value themes = setup["Themes"];
    // Themes take turns by the number of the day and count from 1. With 8 themes, day 20005 leaves
    // a remainder of 5 and so gets theme 6.
    if (!setup["Theme"]) setup.set("Theme", Court::now() / oneDay % themes.size() + 1);
    const Value theme = setup["Theme"];
    const Value edition = isCross ? picked(court.block("CrossReusableActivity"), {"ActivityId", "ActivityType"})
                                  : Value{{"ActivityId", firstId + theme.integer()}, {"ActivityType", theme},
                                        {"DescStr", themes[theme]["DescStr"]}};
    // Theme 3 has the id 5003, so another theme means another id and a fresh start. The id and
    // type are merged after the general setup so that they prevail, and before begin(), whose
    // bosses() reads the type.
    if (activity["ActivityId"] != edition["ActivityId"]) {
        activity.merge(setup["Activity"].copy());    // its times come nearer with each use
        activity.merge(edition);
        begin();
    }
    // The block's times replace those kept here on each request. markEntrance writes them back
    // after the rule, or the hours passed by use() would be lost.
    if (isCross)
        activity.merge(picked(court.block("CrossReusableActivity"), {"EndTime", "AwardEndTime"}));    // as told
}

void BossEvent::begin() {
    constexpr int firstScore = 120;
    activity.merge({{"BossId", 2}, {"KilledBossList", Value::list({1})}});
    // HasBoxAwardList runs parallel to KilledBossList: 0 is a box that waits, 1 one that was
    // claimed. The first boss has fallen, so one box waits from the start.
    role.merge({{"ActivityScore", firstScore}, {"HasBoxAwardList", Value::list({0})}, {"BuyNumList", Value::table()},
        {"ExchangeNumList", Value::record({})}, {"HasPersonalAward", 0}, {"HasAllianceAward", 0},
        {"AllianceId", court.block("TbAlliance")["Id"]}});
    // ActivityScore can be spent, while Earned only grows and decides the ranks. Both start with
    // the same points.
    progress.merge({{"BossHp", bosses()[2]["BossMaxHp"]}, {"Earned", firstScore}});
}

Value BossEvent::bosses() const {
    if (isCross) return court.tables()["TcCrossReusableActivityBoss"];
    // The ladder is copied because the names of the theme are written into its rows.
    const Value ladder = setup["Ladder"].copy(), theme = activity["ActivityType"];
    for (const Value& boss : ladder.items())
        boss.merge({{"ActivityType", theme}, {"BossName", setup["Themes"][theme]["BossNames"][boss["BossId"]]}});
    return ladder;
}

Value BossEvent::items() const {
    const Value rows = court.tables()[isCross ? "TcItemCrossReusableActivity" : "TcItemReusableActivity"];
    return filtered(rows, {{"ActivityType", activity["ActivityType"]}});
}

// A negative count takes items away, and 0 changes nothing and just tells how many there are. The
// cross-server items are counted in a block of their own, the others in the player's bag.
std::int64_t BossEvent::addItems(const Value& itemId, std::int64_t count) const {
    if (isCross) {
        const Value held = findRecord(court.block("CrossActivityItem"), {{"ItemType", itemType}, {"ItemId", itemId}});
        return held.add("Count", count).integer();
    }
    court.give(Value::list({Value::list({itemType, itemId, count})}));
    return court.count(itemType, itemId);
}

void BossEvent::damage(std::int64_t points) const {
    const std::int64_t boss = activity["BossId"].integer();
    // BossId 0 means that all have fallen, and then BossHp isn't touched any more.
    if (boss == 0 || progress.add("BossHp", -points).integer() > 0) return;
    // A boss's id is also its row. One use fells one boss at most, and the surplus is lost: 250
    // points against 100 leave the next boss with its full BossMaxHp. After the last there is no
    // row, and both values become 0.
    const Value next = bosses()[boss + 1];
    // Both lists must grow together, as box() finds the boss and its box by the same place.
    activity["KilledBossList"].push(boss);
    role["HasBoxAwardList"].push(0);
    activity.set("BossId", next["BossId"].integer());
    progress.set("BossHp", next["BossMaxHp"].integer());
}

// The player's alliance has as much as its members earned before him, and what he adds.
Value BossEvent::ranking() const {
    constexpr int ofOtherMembers = 360;
    const Value alliance = membership(), server = court.server()["id"];
    const Value own{{"Rid", court.block("TbRole")["RoleGuid"]}, {"ServerId", server}, {"NickName", nickName()},
        {"AllianceName", alliance["Name"]}, {"Score", progress["Earned"]}};
    const Value players = joined({setup["Rivals"], Value::list({own})}), alliances = joined({setup["Alliances"]});
    // Without an alliance the player's points appear in the personal ranking alone.
    if (alliance["Id"])
        alliances.push({{"AllianceId", alliance["Id"]}, {"ServerId", server}, {"AllianceName", alliance["Name"]},
            {"Score", ofOtherMembers + progress["Earned"].integer()}});
    // Sorted before the places are looked up, since a rank is the position in the sorted list.
    for (const Value& rows : {players, alliances})
        sortBy(rows, [](const Value& row) { return -row["Score"].integer(); });
    const int alliancePlace = positionOf(alliances, {{"AllianceId", alliance["Id"]}});
    return {{"PersonalRankList", players}, {"PersonalRank", positionOf(players, {{"Rid", own["Rid"]}})},
        {"PersonalScore", own["Score"]}, {"AllianceRankList", alliances}, {"AllianceRank", alliancePlace},
        {"AllianceScore", alliances[alliancePlace]["Score"].integer()}};
}

Value BossEvent::tickerEntry(const Value& nickName, const Value& award, const Value& itemId) const {
    const Value won{{"ItemType", award[1]}, {"ItemId", award[2]}};
    return {{"NickName", nickName}, {"Awards", Value::list({won})}, {"BossId", activity["BossId"]},
        {"UseItem", {{"ItemType", itemType}, {"ItemId", itemId}}}};
}

// The fields aren't needed, but each rule must have the same signature to fit InBothEditions.
Value BossEvent::state(const Value&) {
    const Value reply = ranking();
    reply.merge({{"ActivityCfg", activity}, {"RoleActivityRecord", role}, {"BossHp", progress["BossHp"]}});
    return reply;
}

// Hours without a night between them go on until the event ends: the screens keep those with which they were opened.
std::string BossEvent::closing() const {
    // The second hour is the closing one. An hour such as 22:00:00 is taken for today, but
    // 23:59:59 for the day on which the event ends.
    const Value hour = setup["Hours"][2];
    return secToDate(hour == "23:59:59" ? dateToSec(activity["EndTime"]) : Court::now(), hour);
}

Value BossEvent::outside(const Value&) {
    const Value reply = state(), products = Value::table();
    for (const Value& item : activity["ExchangeItemList"].items()) {
        // The place joins three parallel lists: the item, its limit and its price. It is also the
        // ProductId that comes back to exchange() in the cross-server edition.
        const int place = products.size() + 1;
        products.push({{"ProductId", place}, {"AwardList", Value::list({Value::list({item[1], item[2], 1})})},
            {"LimitTimes", activity["MaxNumList"][place]}, {"CostNum", activity["PriceList"][place]}});
    }
    reply.merge({{"RankAllianceMemberRecord", {{"HasAward", role["HasAllianceAward"]}}},
        {"OpenTime", secToDate(Court::now(), setup["Hours"][1])}, {"CloseTime", closing()}, {"BossCfgList", bosses()}});
    if (isCross) reply.set("ShopCfgList", products);
    return reply;
}

// Each time another rival has won something.
Value BossEvent::news(const Value&) {
    constexpr int itemsPerTheme = 4;
    // The turn goes on from call to call and starts again at the end of each list. With 5 rivals,
    // turn 4 names the fifth and turn 5 the first.
    const std::int64_t turn = progress.add("News", 1).integer();
    const Value reply = state(), rival = setup["Rivals"][turn % setup["Rivals"].size() + 1];
    const Value award = setup["Drops"][turn % setup["Drops"].size() + 1];
    // Theme 3 gives item 12.
    const std::int64_t itemId = activity["ActivityType"].integer() * itemsPerTheme;
    reply.set("MarqueeFlowList", Value::list({tickerEntry(rival["NickName"], award, itemId)}));
    return reply;
}

Value BossEvent::use(const Value& fields) {
    const Value itemId = fields["ItemId"], row = itemRow(itemId), drops = Value::table();
    const std::int64_t count = fields["ItemCount"].integer(), points = row["AddScore"].integer() * count;
    if (isOver()) return Court::refusal("The event is over.");
    // The tree goes on after its last boss: points and drops still come, and damage() does
    // nothing.
    if (activity["BossId"] == 0 && activity["ActivityType"] != treeTheme) return Court::refusal("No enemy is left.");
    // The row is checked first, so an unknown item is refused before its count is asked for. Up to
    // here nothing has been changed.
    if (!row || count < 1 || addItems(itemId, 0) < count) return Court::refusal("Insufficient items");
    // Each item used gives one drop, and `Uses` goes on across requests. With 10 drops and 9 uses
    // so far, two items give the tenth drop and then the first.
    while (drops.size() < count)
        drops.push(setup["Drops"][(progress.add("Uses", 1).integer() - 1) % setup["Drops"].size() + 1]);
    role.add("ActivityScore", points);
    progress.add("Earned", points);
    damage(points);
    const Value left = addItems(itemId, -count);
    if (practiceClock::passFor(activity, activity["EndTime"], count)) practiceClock::tellAtOnce(court);
    // Read only now, so that the reply has the scores, the boss and the times as they are after
    // the use.
    const Value reply = state();
    reply.merge({{"AwardList", court.give(drops)}, {"AddScore", points}, {"LeftItem", left},
        {"SelfFlow", tickerEntry(nickName(), drops[1], itemId)}});
    return reply;
}

Value BossEvent::box(const Value& fields) {
    // BoxIndex counts from 0 and the lists from 1: box 0 is place 1, which leads through
    // KilledBossList to boss 1 and its BoxAward.
    const std::int64_t place = fields["BoxIndex"].integer() + 1;
    if (role["HasBoxAwardList"][place] != 0) return Court::refusal("There is no box to claim.");
    role["HasBoxAwardList"].set(place, 1);
    const Value boss = bosses()[activity["KilledBossList"][place]];
    return {{"AwardList", court.give(boss["BoxAward"])}, {"RoleActivityRecord", role}};
}

Value BossEvent::buy(const Value& fields) {
    const Value itemId = fields["ItemId"], row = itemRow(itemId), bought = role["BuyNumList"];
    const std::int64_t count = fields["BuyCount"].integer();
    // The limit holds for all purchases together: with a MaxNum of 10 and 8 bought, 3 more are
    // refused and 2 are not.
    if (count < 1 || bought[itemId].integer() + count > row["MaxNum"].integer()) return Court::refusal("Sold out");
    // A row with a price in Gold is sold for Gold, any other for Silver. The reply names what is
    // left by the same choice.
    const bool isGold = row["GoldCost"].integer() > 0;
    const std::int64_t price = row[isGold ? "GoldCost" : "SilverCost"].integer() * count;
    const auto left = court.take(isGold ? ITEMTYPE::GAME_GOLD : ITEMTYPE::SILVER, 0, price);
    if (!left) return Court::refusal(isGold ? "You don't have enough Gold." : "Insufficient Silver");
    // Noted after the payment, so a refusal doesn't use up the limit. markEntrance reads these
    // numbers too.
    bought.add(itemId.text(), count);
    addItems(itemId, count);
    const Value award{{"ItemType", itemType}, {"ItemId", itemId}, {"Count", count}};
    return {{"Award", Value::list({award})}, {isGold ? "GameGold" : "SilverCost", *left}, {"RoleActivityRecord", role}};
}

Value BossEvent::exchange(const Value& fields) {
    // The editions name the field differently, but both mean the place in ExchangeItemList.
    const Value place = fields[isCross ? "ProductId" : "ItemIndex"], item = activity["ExchangeItemList"][place];
    const std::int64_t count = fields["ExchangeCount"].integer();
    const std::int64_t price = activity["PriceList"][place].integer() * count;
    const std::int64_t left = activity["MaxNumList"][place].integer() - role["ExchangeNumList"][place].integer();
    if (count < 1 || count > left) return Court::refusal("The limit is reached.");
    if (price > role["ActivityScore"].integer()) return Court::refusal("Insufficient points");
    role["ExchangeNumList"].add(place, count);
    // Only the points to spend go down. Earned stays, so an exchange costs no rank.
    role.add("ActivityScore", -price);
    return {{"Award", court.give(Value::list({Value::list({item[1], item[2], count})}))}, {"RoleActivityRecord", role}};
}

int BossEvent::rangeOwed(bool isPersonal) const {
    // While the event runs nothing is owed, as the places can still change. A claimed award is 0
    // from then on as well, which is how rankAward refuses a second claim.
    if (!isOver() || role[isPersonal ? "HasPersonalAward" : "HasAllianceAward"] != 0) return 0;
    return practiceStandings::rangeOf(activity[isPersonal ? "PersonalRangeList" : "AllianceRangeList"],
        ranking()[isPersonal ? "PersonalRank" : "AllianceRank"]);
}

Value BossEvent::rankAward(const Value& fields) {
    const bool isPersonal = fields["RankType"] == "PersonalRank",
               leads = membership()["AuthLv"] == practiceAlliance::leader;
    const int range = rangeOwed(isPersonal);
    if (range == 0) return Court::refusal("There is no reward to claim.");
    role.set(isPersonal ? "HasPersonalAward" : "HasAllianceAward", 1);
    // The personal award is the same for all. In the alliance the leader has a list of his own,
    // and the range picks the entry in either.
    const Value awards = activity[isPersonal ? "PersonalAwardList"
                                  : leads    ? "AllianceLeaderAwardList"
                                             : "AllianceMemberAwardList"];
    return {{"Award", court.give(awards[range])}, {"RoleActivityRecord", role},
        {"RankAllianceMemberRecord", {{"HasAward", role["HasAllianceAward"]}}}};
}

// Must run after the rule, as claims and purchases change what is left to point to.
void BossEvent::markEntrance() const {
    bool hasNews = containsId(role["HasBoxAwardList"], 0) || rangeOwed(true) > 0 || rangeOwed(false) > 0;
    for (const Value& item : items().items()) {
        // While the event runs, an item for Silver that isn't sold out is enough for the mark;
        // items for Gold alone are not.
        const bool isLeft = role["BuyNumList"][item["ItemId"]].integer() < item["MaxNum"].integer();
        hasNews = hasNews || (!isOver() && isLeft && item["SilverCost"].integer() > 0);
    }
    const Value entrance = court.block(isCross ? "CrossReusableActivity" : "ReusableActivity");
    entrance.set("ShowRed", hasNews);
    if (isCross) entrance.merge(picked(activity, {"EndTime", "AwardEndTime"}));
}

// Once its awards are over, an edition leaves the main screen.
bool hasLeft(const Court& court, bool isCross) {
    // Read without make(), so asking doesn't create an edition's progress. One that has not begun
    // has no time of its own, and the setup's counts instead.
    const Value setup = court.state("Reusable"), activity = setup[isCross ? "Cross" : "Normal"]["Activity"];
    return dateToSec(firstOf({activity["AwardEndTime"], setup["Activity"]["AwardEndTime"]})) <= Court::now();
}
const PracticeHourglass leave([](const Court& court) {
    if (hasLeft(court, false)) court.account().remove("ReusableActivity");
    if (hasLeft(court, true)) court.block("CrossReusableActivity").clear();
});

// One line below thus makes two rules: number 5 answers 14305 for the normal edition and 21605 for
// the cross-server one.
template <int number, Value (BossEvent::*rule)(const Value&)> struct InBothEditions {
    template <bool isCross> static Value answer(Court& court, const Value& fields) {
        // Checked before the event is built, since the constructor could start an ended edition
        // over.
        if (hasLeft(court, isCross)) return Court::refusal("This event has ended.");
        BossEvent event(court, isCross);
        const Value reply = (event.*rule)(fields);
        event.markEntrance();
        return reply;
    }
    const PracticeRule normal{14300 + number, answer<false>}, cross{21600 + number, answer<true>};
};

const InBothEditions<1, &BossEvent::outside> outside;
const InBothEditions<2, &BossEvent::state> enter;
const InBothEditions<3, &BossEvent::use> use;
const InBothEditions<4, &BossEvent::box> box;
const InBothEditions<5, &BossEvent::news> news;
const InBothEditions<6, &BossEvent::buy> buy;
const InBothEditions<7, &BossEvent::exchange> exchange;
// Enter and both ranking requests share one answer, as state() already holds the personal and the
// alliance ranking.
const InBothEditions<8, &BossEvent::state> ownRanks;
const InBothEditions<9, &BossEvent::state> rankList;
const InBothEditions<10, &BossEvent::rankAward> rankAward;

// A tap on a row of a cross-server ranking: of this event, or of the season.
const PracticeRule rival(15305, [](Court& court, const Value& fields) -> Value {
    // Rivals of this event are looked up first, then players of the season, and last the player
    // himself. The first two lists name the id differently, Rid and RoleGuid.
    const Value found = findRecord(court.state("Reusable")["Rivals"], {{"Rid", fields["OtherRid"]}});
    if (found) return {{"ReturnData", found}};
    const Value ofSeason = court.fixedReply(19702)["SeasonGroupRank"]["GroupRankList"];
    if (const Value player = findRecord(ofSeason, {{"RoleGuid", fields["OtherRid"]}})) return {{"ReturnData", player}};
    const Value own = court.block("TbRole");
    return fields["OtherRid"] == own["RoleGuid"] ? Value{{"ReturnData", own}} : Court::refusal("Nobody of this name.");
});
}
