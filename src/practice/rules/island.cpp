// Every island has the same affairs in the same cells, and allies answer a call for help at once.
#include "enum/ISLAND.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "practice/others.h"
#include "practice/records.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace ISLAND::AFFAIR_TYPE;

namespace {
// The two states of a cell. Only a cell that is unfinished can be entered or fought in, as
// openAffair asks for it.
constexpr int cellCount = 30, unfinished = 1, finished = 2;

Value own(const Court& court) { return court.block("IslandRole"); }
Value cells(const Court& court) { return own(court).make("SceneAffairDict"); }
Value tired() { return Court::refusal("You don't have enough Stamina."); }
Value gone() { return Court::refusal("This is no longer there."); }

// What the player earns counts for his alliance, too. Gives what has counted.
std::int64_t score(const Court& court, const Value& points) {
    practiceStandings::count(court, own(court), "AlliesScore", points);
    return practiceStandings::count(court, own(court), "Score", points);
}

// An affair has the number of its cell for an id.
Value openAffair(const Court& court, const Value& id) {
    // Both the cell and the stored affair are needed. An affair that has outlived its map has no
    // cell, so it cannot be opened here, and claimHelp reads it from the state directly.
    return cells(court)[id.text()]["Status"] == unfinished ? court.state("IslandMet")[id.text()] : Value();
}

Value told(const Court& court, const Value& affair) {
    return {{"AffairRecord", affair}, {"AffairStatus", 0}, {"IslandRoleRecord", own(court)}};
}

// Another one comes as soon as the last has paid.
void rouseBoss(const Court& court) {
    const Value boss = court.block("IslandBosses")[1], role = own(court);
    // A boss that still has health stays, and so does a fallen one as long as IsBossAward is set.
    if (boss["BossHp"].integer() > 0 || role["IsBossAward"]) return;
    // A copy is merged, so that blows against this boss do not wear down the one kept for the next
    // time.
    boss.merge(court.state("IslandNextBoss").copy());
    boss.set("KillTime", {});
    // The damage belongs to one boss. Without the reset payForBoss would see a debt from the boss
    // before.
    role.merge({{"BossDamage", 0}, {"IsBossPaid", false}});
}

Value reveal(const Court& court, int cell) {
    // The kinds repeat over the cells: with 8 kinds, cell 8 gets the last and cell 9 the first
    // again. A copy is taken because fights change the affair.
    const Value kinds = court.state("IslandAffairs"), affair = kinds[(cell - 1) % kinds.size() + 1].copy();
    // The find is given at once and taken out of the affair, so the stored affair does not carry
    // it any longer.
    const Value awards = court.give(affair.remove("ItemAwardList")), type = affair["AffairType"];
    if (type == BOSS) rouseBoss(court);
    affair.set("AffairId", cell);
    court.state("IslandMet").set(cell, affair);
    // A free box or a boss leaves nothing to settle in the cell, so it is finished from the start
    // and openAffair will not give it.
    cells(court).set(std::to_string(cell), {{"AffairType", type}, {"AffairId", cell},
                                               {"Status", type == FREE_BOX || type == BOSS ? finished : unfinished}});
    own(court).set("GridNum", cell);
    score(court, 10);
    const Value reply = told(court, affair);
    reply.set("ItemAwardList", awards);
    return reply;
}

const PracticeRule search(19306, [](Court& court, const Value& fields) {
    const int cell = fields["GridNum"].within(1, cellCount);
    // A cell exists from the moment it is revealed, whatever its status. This is asked before
    // stamina is spent.
    if (cells(court)[cell]) return Court::refusal("You have searched here already.");
    return practiceVitality::spend(own(court)) ? reveal(court, cell) : tired();
});

const PracticeRule searchTen(19307, [](Court& court, const Value& fields) {
    constexpr int ten = 10;
    // All ten must be there beforehand, because the loop spends for each cell without asking
    // again.
    if (own(court)["VitData"]["Remaining"].integer() < ten) return tired();
    const Value reply = fixedReplies::booked(court, 19307, fields);
    // An answer that reports a failure goes back as it is, before a cell is opened or stamina
    // spent.
    if (reply["Stat"].integer() != 0) return reply;
    // The first ten cells not yet searched are taken in order: with 1 to 3 known, these are 4 to
    // 13. If only five are left, only those five are revealed and paid for.
    for (int cell = 1, left = ten; cell <= cellCount && left > 0; cell++) {
        if (cells(court)[cell]) continue;
        practiceVitality::spend(own(court));
        reply.set("AddItemList", joined({reply["AddItemList"], reveal(court, cell)["ItemAwardList"]}));
        left--;
    }
    reply.set("IslandRoleRecord", own(court));
    return reply;
});

const PracticeRule enter(19305, [](Court& court, const Value& fields) {
    const Value affair = openAffair(court, fields["GridNum"]);
    if (!affair) return gone();
    // The player moves only if the affair is still open. The place matters later, since sellGift
    // finishes the cell he stands in.
    own(court).set("GridNum", fields["GridNum"]);
    return told(court, affair);
});

Value enemyIn(const Value& affair, const Value& fields) {
    // A rival is named by DefenseRid among those to choose from. Otherwise the enemy is the
    // content of the affair itself, so one function serves guards and rivals.
    return firstOf({affair["SelectPvpDict"][fields["DefenseRid"].text()], affair["AffairContent"]});
}

Value defeat(const Court& court, const Value& affair) {
    // The award is copied because its items and its score are replaced below by what was really
    // given and counted.
    const Value award = court.state("IslandDefeatAward").copy();
    // Help may be claimed for an affair from an earlier map, which has no cell any more.
    if (const Value cell = cells(court)[affair["AffairId"].text()]) cell.set("Status", finished);
    award.set("ItemAwardList", court.give(award["ItemAwardList"]));
    own(court).add("Gem", award["AddGem"]);
    award.set("AddScore", score(court, award["AddScore"]));
    // The pieces count for the island where the player is now, and sailOn asks for them by id.
    own(court).make("DebrisData").add(own(court)["SceneId"].text(), award["AddDebrisCount"]);
    return award;
}

Value attack(Court& court, const Value& fields) {
    const Value affair = openAffair(court, fields["AffairId"]), enemy = enemyIn(affair, fields);
    if (!enemy["Hp"]) return gone();
    if (!practiceVitality::spend(own(court))) return tired();
    // The damage is never more than the health left, so a beaten enemy ends at exactly 0, which
    // the check below relies on: 300 health against a power of 500 gives 300.
    const std::int64_t damage = std::min(enemy["Hp"].integer(), own(court)["RoleFightPower"].integer());
    const Value reply = told(court, affair);
    reply.set("Damage", damage);
    if (enemy.add("Hp", -damage) == 0) reply.set("DefeatAward", defeat(court, affair));
    return reply;
}
const PracticeRule attackGuard(19308, attack), attackRival(19309, attack);

// Two teams of rivals take turns.
const PracticeRule findOtherRivals(19315, [](Court& court, const Value& fields) -> Value {
    const Value affair = openAffair(court, fields["AffairId"]), rivals = affair["SelectPvpDict"];
    // Each change has its own price: the first uses row 1, the second row 2. After the last row
    // there is no price, and no further change.
    const Value changes = court.tables()["TcCrossIslandPvpChange"],
                price = changes[affair["PvpChangeCount"].integer() + 1]["ItemList"][1];
    if (!rivals || !price) return gone();
    const auto gold = court.take(price[1], price[2], price[3].integer());
    if (!gold) return Court::refusal("You don't have enough for this.");
    // The waiting team must be copied before the list is cleared. The team that leaves takes its
    // place there, so the next change brings it back with the health it had.
    const Value next = court.state("IslandOtherRivals"), others = next.copy();
    next.clear();
    next.merge(rivals);
    affair.set("SelectPvpDict", others);
    affair.add("PvpChangeCount", 1);
    const Value reply = told(court, affair);
    reply.set("RemainItemList", Value::list({Value{{"GameGold", *gold}}}));
    return reply;
});

const PracticeRule callForHelp(19311, [](Court& court, const Value& fields) {
    const Value affair = openAffair(court, fields["AffairId"]), enemy = enemyIn(affair, fields);
    if (enemy["Hp"].integer() == 0) return gone();
    const auto stillStands = [&](const Value& older) {
        // An open call is one that was marked and not answered with a kill. Calls about another
        // type of affair do not count.
        return older["IsMark"] == 1 && older["IsKill"] != 1 && older["AffairType"] == affair["AffairType"];
    };
    // With IsCoverage older open calls are dropped, otherwise one of them is enough to refuse.
    // Either way this is settled before the enemy is touched.
    if (fields["IsCoverage"]) court.state("IslandMet").removeIf(stillStands);
    else if (filter(court.state("IslandMet"), stillStands).size() > 0)
        return Court::refusal("Your allies have not answered your last call yet.");
    // The ally's damage is the whole health left, so it has to be noted before the health is set
    // to 0 below.
    affair.make("AffairContent")
        .set("AssistInfo", Value::list({Value{{"NickName", "Regent Mio"}, {"Damage", enemy["Hp"]}}}));
    enemy.set("Hp", 0);
    if (const Value rivals = affair["SelectPvpDict"])    // who is told to be beaten is the first of them
        rivals.removeIf([&](const Value& rival) { return rival != enemy; });
    // These marks together make isWon true, so the award can be claimed once through claimHelp.
    affair.merge({{"DefenseRoleGuid", fields["DefenseRid"]}, {"IsMark", 1}, {"IsKill", 1}, {"HasAward", 0}});
    // The cell is closed while the affair stays in the state: it cannot be attacked again, but its
    // award still waits there.
    cells(court)[affair["AffairId"].text()].set("Status", finished);
    own(court).make("RedDict").set("FightAwardRed", true);
    return told(court, affair);
});

const PracticeRule listCalls(19312, [](Court& court, const Value& fields) -> Value {
    own(court).make("RedDict").set("MarkRed", false);    // he sees the new ones now
    return {
        {"SelfAssistList", filtered(court.state("IslandMet"), {{"IsMark", 1}, {"AffairType", fields["AffairType"]}})},
        {"OtherAssistList", filtered(court.block("IslandCalls"), {{"AffairType", fields["AffairType"]}})},
        {"IsFinish", true}};
});

bool isWon(const Value& affair) { return affair["IsKill"] == 1 && affair["HasAward"] == 0; }

// A rival whom allies have beaten leaves a minister behind, each of them once.
Value capture(const Court& court, const Value& affair) {
    const std::string rival = affair["DefenseRoleGuid"].text();
    // Removing the entry is what makes it happen once: a second win over the same rival finds no
    // minister and gives an empty answer.
    const Value minister = court.state("IslandMinisters").remove(rival);
    if (!minister) return {};
    court.block("IslandPrisoners")
        .push({{"MinisterId", minister["MinisterId"]}, {"FightPower", minister["FightPower"]},
            {"NickName", affair["SelectPvpDict"][rival]["NickName"]}});
    return picked(minister, {"MinisterId"});
}

const PracticeRule claimHelp(19314, [](Court& court, const Value& fields) {
    const Value affair = court.state("IslandMet")[fields["AffairId"].text()];
    if (!isWon(affair)) return gone();
    // The affair is marked as paid before the red mark is worked out. In the other order it would
    // count itself as waiting, and the mark would never go out.
    affair.set("HasAward", 1);
    own(court).make("RedDict").set("FightAwardRed", filter(court.state("IslandMet"), isWon).size() > 0);
    const Value reply = told(court, affair);
    reply.merge({{"DefeatAward", defeat(court, affair)}, {"CaptureData", capture(court, affair)}});
    return reply;
});

// While none of the player's ministers is held, a rival takes the next one.
const PracticeDeed raid("islandRaid", 40, [](const Court& court) {
    constexpr int lost = 19309, byPlayer = 1, logged = 20;
    const Value event = court.account()["CrossIslandActivity"], captives = court.account()["IslandCaptives"];
    // Nobody is taken after the event has ended or while a minister is still held, and such a call
    // does not raise the number of raids.
    if (dateToSec(event["EndTime"]) <= Court::now() || captives.size() > 0) return;
    const std::int64_t number = court.state("IslandRaids").add("Count", 1).integer();
    // The raid number goes round the ministers: with 5 of them, raid 1 takes the second, raid 4
    // the fifth and raid 5 the first. Raiders take turns in the same way.
    const Value ministers = court.block("TbMinister"), minister = ministers[number % ministers.size() + 1],
                raiders = court.state("IslandRaiders"), guid = "raid" + std::to_string(number),
                log = court.block("IslandDefences");
    captives.push({{"MinisterId", minister["Id"]}, {"CaptureGuid", guid}, {"CaptureStatus", 0},
        {"FightPower", minister["FightPower"]}, {"CaptureTime", secToDate(Court::now())}});
    // The new id is one above that of the first entry in the log. Ids must keep rising, because
    // tellDefences uses them to find what is older.
    practiceRecords::note(log,
        {{"LogId", log[1]["LogId"].integer() + 1}, {"NickName", raiders[number % raiders.size() + 1]},
            {"AtkType", byPlayer}, {"IsKill", 1}, {"MinisterId", minister["Id"]}},
        logged);
    own(court).set("HasRedReport", 1);
    // The message names the same CaptureGuid as the stored captive, so the client can match the
    // two.
    court.push(lost, {{"MinisterId", minister["Id"]}, {"CaptureGuid", guid}});
});

// It goes on behind the line that is named.
const PracticeRule tellDefences(19341, [](Court& court, const Value& fields) -> Value {
    constexpr int atOnce = 2;    // so that a short log has several parts, too
    // A LogId of 7 leaves the entries below 7, of which the first two are sent. The client goes on
    // with the id of the last one it got.
    const Value last = fields["LogId"], older = filter(court.block("IslandDefences"), [&](const Value&line) {
        return last == "" || line["LogId"].integer() < last.integer();
    });
    return {{"DefendList", practiceRecords::part(older, 1, atOnce)}};
});

// What ends the affair of a cell, as its fixed reply says.
template <int action> Value settle(Court& court, const Value& fields) {
    // BuyType 2 is a purchase away from the map: it needs no open affair and finishes no cell.
    const bool isOnGrid = fields["BuyType"] != 2;
    if (isOnGrid && !openAffair(court, fields["AffairId"])) return gone();
    const Value reply = fixedReplies::booked(court, action, fields);
    // A failed purchase returns here, before the cell is finished, so the affair stays open for
    // another try.
    if (reply["Stat"].integer() != 0) return reply;
    if (isOnGrid) cells(court)[fields["AffairId"].text()].set("Status", finished);
    reply.set("IslandRoleRecord", own(court));
    return reply;
}
const PracticeRule buyBuff(19320, settle<19320>), hireGuard(19321, settle<19321>);

const PracticeRule buyTreasure(19330, [](Court& court, const Value& fields) -> Value {
    constexpr int weight = 4;
    // The limit is checked before settle, so a refusal neither books a reply nor closes the cell.
    if (court.block("IslandLeft")["Treasures"].integer() <= 0)
        return {{"Stat", 1}, {"Info", "You have bought all treasures of today."}, {"BuyLimit", 1}};
    const Value reply = settle<19330>(court, fields), pool = court.written(19301)["ActivityCfg"]["BuyTreasureAward"];
    if (reply["Stat"].integer() != 0) return reply;
    // Only a purchase that went through is counted, and its number decides what is drawn from the
    // pool. The weight stands fourth in each entry of the pool.
    const std::int64_t number = court.state("IslandTreasures").add("Bought", 1).integer();
    reply.set("ItemAwardList", court.give(Value::list({practiceOdds::drawn(pool, weight, number)})));
    return reply;
});

const PracticeRule shelveTreasure(19331, [](Court& court, const Value& fields) {
    // The affair must be read first, as settle finishes the cell and openAffair would give nothing
    // afterwards.
    const Value affair = openAffair(court, fields["AffairId"]), reply = settle<19331>(court, fields);
    if (affair)    // an ally buys it at once
        court.block("IslandOwnFinds")
            .push({{"AffairId", affair["AffairId"]}, {"TreasureCfgId", affair["AffairContent"]["TreasureId"]},
                {"IsBuy", 1}, {"BuyRoleGuid", 2003}});
    return reply;
});

const PracticeRule claimFind(19332, [](Court& court, const Value& fields) -> Value {
    const Value finds = court.block("IslandOwnFinds");
    const int place = positionOf(finds, {{"AffairId", fields["AffairId"]}});
    // Places begin with 1, so 0 means that there is no such find, or that it was claimed before.
    if (place == 0) return gone();
    // The find is read before it is removed, since the reply and the award still need it. Once
    // removed, it cannot be claimed again.
    const Value find = finds[place], row = findRecord(court.tables()["TcCrossIslandTreasureAffair"],
                                         {{"TreasureId", find["TreasureCfgId"]}});
    finds.remove(place);
    own(court).add("Gem", row["FindGem"]);
    const std::int64_t counted = practiceStandings::count(court, own(court), "Score", row["FindScore"]);
    return {{"AffairRecord", find}, {"IslandRoleRecord", own(court)}, {"AddGem", row["FindGem"]}, {"AddScore", counted},
        {"ItemAwardList", Value::table()}};
});

const PracticeSale sellGift("12", [](Court& court, const std::vector<Value>&, const Value&) {
    // The sale names no cell, so the one where the player stands is taken. If it holds something
    // other than a gift, nothing changes.
    if (const Value cell = cells(court)[own(court)["GridNum"].text()]; cell["AffairType"] == GIFT)
        cell.set("Status", finished);
});

const PracticeRule attackBoss(19326, [](Court& court, const Value& fields) -> Value {
    // In this rule the name is a status for the client and hides the function gone.
    constexpr int gone = 4;
    const Value role = own(court), boss = findRecord(court.block("IslandBosses"), {{"BossId", fields["BossId"]}});
    const std::int64_t health = boss["BossHp"].integer(), damage = std::min(health, role["RoleFightPower"].integer());
    // A boss that has fallen already costs no stamina.
    if (health <= 0) return {{"BossStatus", gone}};
    if (!practiceVitality::spend(role)) return tired();
    boss.set("BossHp", health - damage);
    // The damage adds up over all attacks on this boss, and payForBoss owes an award only if it is
    // above 0.
    role.add("BossDamage", damage);
    const Value reply = fixedReplies::booked(court, 19326, fields);
    reply.set("BattleInfo", {{"OldBossHp", health}, {"BossHp", health - damage}, {"Damage", damage}});
    // Only the blow that takes the last health goes on from here. It sets IsBossAward, which keeps
    // rouseBoss from bringing the next boss too early.
    if (health > damage) return reply;
    boss.set("KillTime", secToDate(Court::now()));
    role.set("IsBossAward", true);
    reply["AwardInfo"].set("KillAwardList", court.give(court.state("IslandBossSpoils").copy()));
    return reply;
});

// Once the boss has fallen, or at the end of the day, when it leaves.
const PracticeRule payForBoss(19327, [](Court& court, const Value& fields) -> Value {
    // The debt is worked out before the fixed reply is booked. The boss loses its health in any
    // case, even if nothing is owed.
    const bool isOwed = own(court)["BossDamage"].integer() > 0 && !own(court)["IsBossPaid"];
    court.block("IslandBosses")[1].set("BossHp", 0);
    return isOwed ? fixedReplies::booked(court, 19327, fields) : Value{{"BossAwardList", Value::table()}};
});

// What allies have won for the player waits for him on any shore, under a name that is none of its cells.
Value newMap(Court& court, const Value&) {
    // The affairs that still wait are picked out before the map is cleared, or their awards would
    // be lost with it.
    const Value met = court.state("IslandMet"), won = filter(met, isWon);
    cells(court).clear();
    met.clear();
    for (const Value& affair : won.items()) {
        // The count is kept across maps, so the ids won1, won2 and so on never meet twice. An
        // affair that is carried over again gets a new one.
        affair.set("AffairId", "won" + court.state("IslandWon").add("Count", 1).text());
        met.set(affair["AffairId"], affair);
    }
    return {{"IslandRoleRecord", own(court)}};
}
const PracticeRule refresh(19304, newMap);

const PracticeRule sailOn(19303, [](Court& court, const Value& fields) {
    const Value next =
        findRecord(court.tables()["TcCrossIslandScene"], {{"SceneId", own(court)["SceneId"].integer() + 1}});
    // There is no next island after the last. The pieces are only compared with the need and not
    // taken away.
    if (!next || own(court)["DebrisData"][next["NeedDebrisId"].text()].integer() < next["NeedDebrisCount"].integer())
        return Court::refusal("You have not found enough of the chart.");
    own(court).set("SceneId", next["SceneId"]);
    // The new scene is set before the map is cleared, so the record in the answer already shows
    // it.
    return newMap(court, fields);
});
}
