// Every island has the same affairs in the same cells, and allies answer a call for help at once.
#include "enum/ISLAND.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/timed/Achievements.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/fixedReply.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace ISLAND::AFFAIR_TYPE;

namespace {
constexpr int cellCount = 30, unfinished = 1, finished = 2;

Value own(const Court& court) { return court.block("IslandRole"); }
Value cells(const Court& court) { return own(court).make("SceneAffairDict"); }
Value eventTable(const Court& court, const char* name) { return court.block("IslandTables")[name]; }
Value tired() { return Court::refusal("You don't have enough Vitality."); }
Value gone() { return Court::refusal("This is no longer there."); }

// Nothing changes on a refusal. What is spent is also summed in VitUseCount, from which progress
// tells the player's own achievement.
bool spendVitality(const Court& court, int amount) {
    if (own(court)["VitData"]["Remaining"].integer() < amount) return false;
    own(court)["VitData"].add("Remaining", -amount);
    own(court).add("VitUseCount", amount);
    return true;
}

// An affair has the number of its cell for an id.
Value openAffair(const Court& court, const Value& id) {
    // An affair lives in two places: its status in SceneAffairDict, its content in IslandMet. Once
    // the cell is finished the result is empty, which callers answer with gone.
    return cells(court)[id.text()]["Status"] == unfinished ? court.state("IslandMet")[id.text()] : Value();
}

Value told(const Court& court, const Value& affair) {
    return {{"AffairRecord", affair}, {"AffairStatus", 0}, {"IslandRoleRecord", own(court)}};
}

Value reveal(const Court& court, int cell) {
    // The kinds repeat over the cells: with 7 of them, cell 10 gets number (10 - 1) % 7 + 1 = 3.
    // It is copied, because fights and calls change the affair later.
    const Value kinds = court.state("IslandAffairs"), affair = kinds[(cell - 1) % kinds.size() + 1].copy();
    // Taken out of the affair while they are given, so that the stored one no longer carries
    // awards that are already paid.
    const Value awards = court.give(affair.remove("ItemAwardList")), type = affair["AffairType"];
    affair.set("AffairId", cell);
    court.state("IslandMet").set(cell, affair);
    // A free box or a boss is finished as soon as it is found, so openAffair does not return it.
    cells(court).set(std::to_string(cell), {{"AffairType", type}, {"AffairId", cell},
                                               {"Status", type == FREE_BOX || type == BOSS ? finished : unfinished}});
    own(court).set("GridNum", cell);
    own(court).add("Score", 10);
    const Value reply = told(court, affair);
    reply.set("ItemAwardList", awards);
    return reply;
}

const PracticeRule search(19306, [](Court& court, const Value& fields) {
    const int cell = fields["GridNum"].within(1, cellCount);
    if (cells(court)[cell]) return Court::refusal("You have searched here already.");
    return spendVitality(court, 1) ? reveal(court, cell) : tired();
});

const PracticeRule searchTen(19307, [](Court& court, const Value& fields) {
    constexpr int ten = 10;
    // Asked before the booking, so that nothing is booked for a player who could not pay for ten
    // cells.
    if (own(court)["VitData"]["Remaining"].integer() < ten) return tired();
    const Value reply = fixedReplies::booked(court, 19307, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // The first ten cells not searched yet are opened: if 1 to 3 are done, these are 4 to 13. If
    // fewer are left, only those are opened, and only those cost vitality.
    for (int cell = 1, left = ten; cell <= cellCount && left > 0; cell++) {
        if (cells(court)[cell]) continue;
        spendVitality(court, 1);
        reply.set("AddItemList", joined({reply["AddItemList"], reveal(court, cell)["ItemAwardList"]}));
        left--;
    }
    // Set last, since each revealed cell changes the score, the vitality and the place.
    reply.set("IslandRoleRecord", own(court));
    return reply;
});

const PracticeRule enter(19305, [](Court& court, const Value& fields) {
    const Value affair = openAffair(court, fields["GridNum"]);
    if (!affair) return gone();
    own(court).set("GridNum", fields["GridNum"]);
    return told(court, affair);
});

// A rival is found by the id in the request; without a match it is the guard, who is the content
// of the affair itself.
Value enemyIn(const Value& affair, const Value& fields) {
    return firstOf({affair["SelectPvpDict"][fields["DefenseRid"].text()], affair["AffairContent"]});
}

Value defeat(const Court& court, const Value& affair) {
    const Value award = court.state("IslandDefeatAward").copy();
    cells(court)[affair["AffairId"]].set("Status", finished);
    // The award is a copy of the pattern, and its list is replaced by what give returns, so the
    // reply tells what was booked.
    award.set("ItemAwardList", court.give(award["ItemAwardList"]));
    own(court).add("Gem", award["AddGem"]);
    own(court).add("Score", award["AddScore"]);
    // The debris is kept apart by the island on which it was found; sailOn looks here for what the
    // next one asks.
    own(court).make("DebrisData").add(own(court)["SceneId"].text(), award["AddDebrisCount"]);
    return award;
}

Value attack(Court& court, const Value& fields) {
    const Value affair = openAffair(court, fields["AffairId"]), enemy = enemyIn(affair, fields);
    // Looked at before vitality is spent, so an attack on nobody costs nothing.
    if (!enemy["Hp"]) return gone();
    if (!spendVitality(court, 1)) return tired();
    // Never more than the enemy has left, so Hp ends at exactly 0 and the test below finds the
    // defeat. With 300 left and a fight power of 500 the damage is 300.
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
    // Each change has its own row: the first is paid by row 1, the third by row 3. When the rows
    // run out there is no price, and the request is refused.
    const Value changes = court.tables()["TcCrossIslandPvpChange"],
                price = changes[affair["PvpChangeCount"].integer() + 1]["ItemList"][1];
    if (!rivals || !price) return gone();
    const auto gold = court.take(price[1], price[2], price[3].integer());
    if (!gold) return Court::refusal("You don't have enough for this.");
    // The waiting team is copied before its place is cleared for the present one. So the next
    // change brings these rivals back with the Hp they have now.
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
    // An earlier call for an affair of this type that has been marked but not yet won.
    const auto stillStands = [&](const Value& older) {
        return older["IsMark"] == 1 && older["IsKill"] != 1 && older["AffairType"] == affair["AffairType"];
    };
    // With IsCoverage the new call replaces the older ones; without it one that still stands is
    // enough for a refusal.
    if (fields["IsCoverage"]) court.state("IslandMet").removeIf(stillStands);
    else if (filter(court.state("IslandMet"), stillStands).size() > 0)
        return Court::refusal("Your allies have not answered your last call yet.");
    // The ally deals just what the enemy has left, so this must be read before Hp becomes 0 below.
    affair.make("AffairContent")
        .set("AssistInfo", Value::list({Value{{"NickName", "Regent Mio"}, {"Damage", enemy["Hp"]}}}));
    enemy.set("Hp", 0);
    // HasAward 0 means that the award still waits. The cell stays unfinished until then, so that
    // claimHelp can find the affair by openAffair.
    affair.merge({{"DefenseRoleGuid", fields["DefenseRid"]}, {"IsMark", 1}, {"IsKill", 1}, {"HasAward", 0}});
    own(court).make("RedDict").set("FightAwardRed", true);
    return told(court, affair);
});

const PracticeRule listCalls(19312, [](Court& court, const Value& fields) -> Value {
    return {
        {"SelfAssistList", filtered(court.state("IslandMet"), {{"IsMark", 1}, {"AffairType", fields["AffairType"]}})},
        {"OtherAssistList", filtered(court.block("IslandCalls"), {{"AffairType", fields["AffairType"]}})},
        {"IsFinish", true}};
});

const PracticeRule claimHelp(19314, [](Court& court, const Value& fields) {
    const Value affair = openAffair(court, fields["AffairId"]);
    // Only an affair won by a call has HasAward at 0. defeat then closes the cell, so a second
    // claim no longer finds it.
    if (affair["HasAward"] != 0) return gone();
    affair.set("HasAward", 1);
    own(court).make("RedDict").set("FightAwardRed", false);
    const Value reply = told(court, affair);
    reply.set("DefeatAward", defeat(court, affair));
    return reply;
});

// What ends the affair of a cell, as its fixed reply says.
template <int action> Value settle(Court& court, const Value& fields) {
    // BuyType 2 is bought away from the map: no open affair is asked for, and no cell is closed.
    const bool isOnGrid = fields["BuyType"] != 2;
    if (isOnGrid && !openAffair(court, fields["AffairId"])) return gone();
    const Value reply = fixedReplies::booked(court, action, fields);
    // A refusal leaves the cell open, so the player may try again.
    if (reply["Stat"].integer() != 0) return reply;
    if (isOnGrid) cells(court)[fields["AffairId"].text()].set("Status", finished);
    reply.set("IslandRoleRecord", own(court));
    return reply;
}
const PracticeRule buyBuff(19320, settle<19320>), hireGuard(19321, settle<19321>), buyTreasure(19330, settle<19330>),
    shelveTreasure(19331, [](Court&court, const Value&fields) {
        // The affair must be fetched before settle, which closes the cell; afterwards openAffair
        // would return nothing, and the find could not be noted.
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
    if (place == 0) return gone();
    const Value find = finds[place], row = findRecord(court.tables()["TcCrossIslandTreasureAffair"],
                                         {{"TreasureId", find["TreasureCfgId"]}});
    // Taken off the list before the gems and the score are booked, so a find pays once. It was
    // read above, because its place is gone after this.
    finds.remove(place);
    own(court).add("Gem", row["FindGem"]);
    own(court).add("Score", row["FindScore"]);
    return {{"AffairRecord", find}, {"IslandRoleRecord", own(court)}, {"AddGem", row["FindGem"]},
        {"AddScore", row["FindScore"]}, {"ItemAwardList", Value::table()}};
});

const PracticeSale sellGift("12", [](Court& court, const std::vector<Value>&, const Value&) {
    // A sale names no affair, so the cell on which the player stands is meant. It is closed only
    // if a gift lies there.
    if (const Value cell = cells(court)[own(court)["GridNum"].text()]; cell["AffairType"] == GIFT)
        cell.set("Status", finished);
});

const PracticeRule attackBoss(19326, [](Court& court, const Value& fields) {
    if (own(court)["VitData"]["Remaining"].integer() < 1) return tired();
    const Value reply = fixedReplies::booked(court, 19326, fields);
    // Vitality is checked before the booking but spent after it, so a refused attack costs none.
    if (reply["Stat"].integer() == 0) spendVitality(court, 1);
    reply.set("IslandRoleRecord", own(court));
    return reply;
});

// Cells and affairs belong together and are cleared together; then each cell can be searched
// again. Score, gems and debris stay.
Value newMap(Court& court, const Value&) {
    cells(court).clear();
    court.state("IslandMet").clear();
    return {{"IslandRoleRecord", own(court)}};
}
const PracticeRule refresh(19304, newMap);

const PracticeRule sailOn(19303, [](Court& court, const Value& fields) {
    const Value next =
        findRecord(court.tables()["TcCrossIslandScene"], {{"SceneId", own(court)["SceneId"].integer() + 1}});
    // Beyond the last island there is no row, and that is refused like a lack of debris.
    if (!next || own(court)["DebrisData"][next["NeedDebrisId"].text()].integer() < next["NeedDebrisCount"].integer())
        return Court::refusal("You have not found enough of the chart.");
    // Set before newMap, whose reply tells the whole record and must name the new island.
    own(court).set("SceneId", next["SceneId"]);
    return newMap(court, fields);
});

Value progress(const Court& court, bool isOwn) {
    return Value::list({Value{{"TaskType", 1}, {"AchieveData", own(court)[isOwn ? "VitUseCount" : "AlliesScore"]}}});
}

const PracticeRule tellProgress(19346, [](Court& court, const Value&) -> Value {
    return {{"AchieveRole", own(court)["AchieveRole"]}, {"PersonalAchieveList", progress(court, true)},
        {"AlliesAchieveList", progress(court, false)}};
});

Value claimSteps(Court& court, const Value& fields) {
    const bool isOwn = fields["AchieveType"] == CLASS_TASK_TYPE_CFG::SIGLE_ISLAND_CLASSID;
    const Value claimed = own(court).make("AchieveRole").make(isOwn ? "PersonalAchieveStatus" : "AlliesAchieveStatus");
    const Value row = findRecord(eventTable(court, "AchieveCfg"), {{"AchieveType", fields["AchieveType"]}});
    // It works on the stored counter itself, so each step claimed in the loop below moves it on to
    // the next one.
    const Achievements achievements{{}, progress(court, isOwn), claimed};
    Value awards;
    // The raised counter is also the place of the award: after two claimed steps it becomes 3, and
    // the third award is joined. With Index in the request the loop ends after one step, otherwise
    // at the first that is not yet reached.
    while (achievements.stateOf(row) == StepState::claimable && !(fields["Index"] && awards))
        awards = joined({awards, row["AwardList"][claimed.add(row["TaskType"].text(), 1)]});
    if (!awards) return Court::refusal("There is nothing to claim.");
    return {{"AwardList", court.give(awards)}, {isOwn ? "PersonAchieveStatus" : "AlliesAchieveStatus", claimed}};
}
const PracticeRule claimStep(19347, claimSteps), claimAllSteps(19357, claimSteps);

Value claimPass(Court& court, const Value& fields) {
    // With this SpecialType each stage counts as reached, whatever the score.
    constexpr int everyRow = 8;
    const Value role = own(court), reply = Value::table();
    const auto claim = [&](const Value& row, const char* claimed, const char* track) {
        // A stage already on the list of its track is passed over, so it is not paid twice.
        if (containsId(role[claimed], row["StageId"])) return;
        role.make(claimed).push(row["StageId"]);
        reply.set(track, joined({reply[track], court.give(row[track])}));
    };
    for (const Value& row : eventTable(court, "ScoreStageCfg").items()) {
        const bool isReached =
            role["SpecialType"] == everyRow || role["Score"].integer() >= row["UnlockScore"].integer();
        // Without StageId the request means each stage that is reached.
        if (!isReached || (fields["StageId"] && fields["StageId"] != row["StageId"])) continue;
        claim(row, "ScoreFreeStageStat", "FreeAwardList");
        // The two tracks keep lists of their own. So whoever gets a SpecialType later can still
        // claim the special awards of stages whose free ones are long taken.
        if (role["SpecialType"] != 0) claim(row, "ScoreSpecialStageStat", "SpecialAwardList");
    }
    // Only claim has written to the reply so far, so an empty one means that no award was due.
    if (reply.size() == 0) return Court::refusal("There is nothing to claim.");
    reply.merge(
        {{"ScoreFreeAwardStat", role["ScoreFreeStageStat"]}, {"ScoreSpecialAwardStat", role["ScoreSpecialStageStat"]}});
    return reply;
}
const PracticeRule claimStage(19350, claimPass), claimAllStages(19356, claimPass);

const PracticeRule buy(19349, [](Court& court, const Value& fields) -> Value {
    const Value role = own(court), row = findRecord(eventTable(court, "ShopCfg"), {{"ShopId", fields["ShopId"]}});
    // ItemList is a text that holds a list, and its third entry is the count. For 3 pieces at a
    // CostNum of 40 the price is 120 gems.
    const std::int64_t count = Value::parse(fields["ItemList"].text())[3].within(1, 9999),
                       price = count * row["CostNum"].integer();
    const Value bought = role.make("ShopBuyStat");
    // The limit holds over all purchases together: with 4 bought and a limit of 5, two more are
    // refused and nothing is paid.
    if (bought[row["ShopId"].text()].integer() + count > row["BuyLimit"].integer())
        return Court::refusal("The limit is reached.");
    // The score is only a threshold and is not spent; the gems are.
    if (role["Score"].integer() < row["Score"].integer() || role["Gem"].integer() < price)
        return Court::refusal("You don't have enough for this.");
    role.add("Gem", -price);
    bought.add(row["ShopId"].text(), count);
    // The row holds the award for one piece, so its count is multiplied: 500 becomes 1500 for 3
    // pieces.
    const Value goods = Value::list({row["Award"][1], row["Award"][2], row["Award"][3].integer() * count});
    return {{"AwardList", court.give(Value::list({goods}))}, {"IslandRoleInfo", picked(role, {"Gem", "ShopBuyStat"})}};
});
}
