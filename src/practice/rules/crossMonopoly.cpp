// The dice fall in a fixed order that comes upon every kind of cell in the first lap. Each cell gives what its kind's
// affair says, and ends as its fixed reply says.
#include "practice/rules/monopoly.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "enum/ITEMTYPE.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace practiceDaily;
using namespace practiceMonopoly;
using namespace CLASS_TASK_TYPE_CFG;
using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;

namespace {
// Hands this event to the shared code for daily events: claimPass, claimSteps and tellProgress
// take from it the record, the tables and the classes to work with. The pass is measured by Score.
const Event board{.ownRecord = "CrossMonopolyRole",
    .passTable = "TbCrossMonopolyActiveCfg",
    .passValue = "Score",
    .achievementTable = "TbCrossMonopolyAchievementCfg",
    .ownClass = CROSS_MONOPOLY_PERSONAL_CLASSID,
    .alliedClass = CROSS_MONOPOLY_ALLIANCE_CLASSID,
    .everyRowUnlock = 14,
    .topCount = 0,
    .teams = {}};
}

Value practiceMonopoly::ownOf(const Court& court) { return court.block(board.ownRecord); }

// Books the points and coins of gains, then puts the player's present state into the reply. finish
// passes the same value as both, because the booked reply names its own gains; rules without gains
// pass an empty one to have just the state told.
Value practiceMonopoly::scored(const Court& court, const Value& gains, const Value& reply) {
    const Value own = ownOf(court);
    if (const Value points = gains["AddScore"]) {
        practiceStandings::count(court, own, "AlliesScore", points);
        gains.set("AddScore", practiceStandings::count(court, own, "Score", points));
    }
    own.add("Coin", gains["AddCoin"].integer());
    reply.merge(picked(own, {"Score", "Coin", "GridId", "Laps", "Vit", "VitUseCount", "AffairId", "AffairClass",
                                "AffairType", "AffairContent", "PoolAwardList", "BuffStat"}));
    reply.set("Rank", practiceStandings::tell(court, "fortuneBoard")["Rank"]);
    return reply;
}

namespace {
// An AffairStatus of 0 is an open stop and 1 an ended one. The kind has to match as well, so a
// rule for a gift can't end a trap.
bool isUnfinished(const Court& court, const Value& cellType) {
    return ownOf(court)["AffairClass"] == cellType && ownOf(court)["AffairContent"]["AffairStatus"] == 0;
}
}

// Ends an open stop of the given kind. If the booking fails, the stop stays open and can be tried
// again; once it is ended, a second request is refused at the first line.
Value practiceMonopoly::finish(const Court& court, int action, const Value& cellType, const Value& fields) {
    if (!isUnfinished(court, cellType)) return Court::refusal("This is no longer there.");
    const Value reply = fixedReplies::booked(court, action, fields);
    if (reply["Stat"].integer() != 0) return reply;
    ownOf(court)["AffairContent"].merge({{"AffairStatus", 1}, {"HP", 0}});
    return scored(court, reply, reply);
}

namespace {
// A copy, because the caller changes it: the cell's type, the level of a house or doubled goods
// must not stay in the state. A kind without an affair gives an empty table.
Value affairOfKind(const Court& court, const Value& cellType) {
    return tableOr(court.state("MonopolyAffairs")[cellType].copy());
}

Value nextOnSecretPath(const Court& court) {
    const Value own = ownOf(court);
    // A missing StageId counts as 0, so the path begins with stage 1; after the last stage no row
    // is found, and the player returns to the loop.
    const Value stage = findRecord(court.serverTables()["TbCrossMonopolySecretAwardCfg"],
        {{"SecretId", own["AffairType"]}, {"StageId", own["AffairContent"]["StageId"].integer() + 1}});
    // The row may match by chance on another kind of cell, whose AffairType has its own meaning,
    // so the last stop must have been on the path or at its entrance.
    if (!stage || (own["AffairClass"] != SECRET_ENTRANCE && own["AffairClass"] != SECRET)) return {};
    return {{"AffairClass", SECRET}, {"AffairType", stage["SecretId"]}, {"ItemAwardList", stage["AwardList"]},
        {"AffairContent", picked(stage, {"SecretId", "StageId"})}};
}

// What the alliance makes in this house, of which its type of material bears the number.
Value productOf(const Court& court, const Value& buildingId) {
    return findRecord(court.block("CrossMonopolyAlliance")["Products"], {{"MaterialType", buildingId.integer(1)}});
}

// Whoever comes by builds the alliance's house one level higher, and brings material for what is made there.
std::int64_t build(const Court& court, const Value& buildingId) {
    constexpr int highest = 2, load = 3;
    const Value product = productOf(court, buildingId), type = product["MaterialType"];
    const std::int64_t needed =
        findRecord(court.tables()["TcCrossMonopolyMaterialProductCfg"], {{"MaterialType", type}})["NeedNum"].integer();
    // What is over stays for the next product: at a NeedNum of 10, the fourth visit makes 12,
    // which leaves 2 and one more in FinishTimes. The test of product comes first because without
    // one needed is 0.
    if (product && product.add("Progress", load).integer() >= needed) {
        product.add("Progress", -needed);
        product.add("FinishTimes", 1);
    }
    const Value house =
        findRecord(court.block("CrossMonopolyAlliance")["Buildings"], {{"BuildingId", buildingId.integer(1)}});
    // A missing house reads as the highest level here, so nothing is added to it, and as level 1
    // in the return below.
    if (house["BuildingLv"].integer(highest) < highest) house.add("BuildingLv", 1);
    return house["BuildingLv"].integer(1);
}

// The token stops at the gate, however many pips are left.
Value nextOnLoop(const Court& court, std::int64_t pips) {
    const Value own = ownOf(court), cells = court.tables()["TcCrossMonopolySceneMap"];
    // On 40 cells, 5 pips from cell 38 reach 43, so the token is put on cell 1 and a lap is added.
    // Cell 40 itself is still part of the old lap.
    if (own.add("GridId", pips).integer() > cells.size())
        own.merge({{"GridId", 1}, {"Laps", own["Laps"].integer() + 1}});
    const Value cell = cells[own["GridId"]], affair = affairOfKind(court, cell["AffairClass"]);
    affair.merge(picked(cell, {"AffairClass", "AffairType"}));
    if (cell["AffairClass"] == BULID) affair.make("AffairContent").set("BuildingLv", build(court, cell["AffairType"]));
    if (cell["AffairClass"] == TRAP) affair["AffairContent"].set("TrapTime", Court::timeOf("now+0"));
    return affair;
}

// The player's charm doubles the goods or the score of the next cell that it is for; what the alliance has worked for
// doubles the score always.
void applyBuffs(const Court& court, const Value& affair, const Value& reply) {
    // Has to run before the goods are given and the points counted. Charm and alliance buff work
    // one after the other, so 10 points can become 20 and then 40.
    const Value own = ownOf(court), charm = own["BuffStat"]["1"]["BuffId"];
    const auto rowFor = [&](const char* table, const Value& buffId) {
        const Value row = findById(court.tables()[table], "BuffId", buffId);
        return containsId(row["AffairClass"], affair["AffairClass"]) ? row : Value();
    };
    const auto doubleScore = [&] { affair.set("AddScore", 2 * affair["AddScore"].integer()); };
    const auto doubleGoods = [&] {
        // On the secret path the list is the one from the server's table, so the doubling is done
        // on a copy; the third value of an award is its amount.
        const Value goods = affair["ItemAwardList"].copy();
        for (const Value& award : goods.items()) award.set(3, 2 * award[3].integer());
        affair.set("ItemAwardList", goods);
    };
    if (rowFor("TcCrossMonopolyPersonalBuff", charm)) {
        if (charm == CROSS_MONOPOLY_ACTIVITY::BUFF_TYPE::ITEM) doubleGoods();
        else doubleScore();
        own.set("BuffStat", Value::table());
        reply.set("UseBuffDict", {{"1", charm}});
    }
    for (const Value& buff : own["AllianceBuff"].items()) {
        const Value row = rowFor("TcCrossMonopolyAllianceBuff", buff["BuffId"]);
        if (!row) continue;
        // Work comes before gain: with a NeedNum of 5 and a Progress of 0, the first five matching
        // stops just add to Progress, and the sixth is the first to be doubled.
        if (buff["Progress"].integer() >= row["NeedNum"].integer()) doubleScore();
        else buff.add("Progress", 1);
        reply.make("AllianceBuffProgress").set(buff["BuffId"].text(), buff["Progress"]);
    }
}

// Who has the pool choose by itself is offered nothing.
void chooseByItself(const Value& own, const Value& content) {
    if (own["IsAutoChoosePool"] != 1) return;
    // Removing the offer from the content leaves the client nothing to choose from; the first
    // prize goes straight to the player's pool.
    if (const Value offered = content.remove("PoolAwardList")) own.make("PoolAwardList").push(offered[1]);
}

const PracticeRule throwDice(20006, [](Court& court, const Value& fields) {
    constexpr int byChoice = 2, loadedDie = 6;
    const Value own = ownOf(court), throws = court.state("MonopolyThrows"), reply = Value::table();
    // A stop whose content has no AffairStatus holds nobody up; those on the secret path are of
    // that kind.
    if (own["AffairContent"]["AffairStatus"] == 0) return Court::refusal("Finish this stop first.");
    // The place in the fixed order comes from VitUseCount: with 20 throws, count 0 takes the
    // first, 19 the last and 20 the first again. It is read before the Stamina is spent.
    std::int64_t pips = throws[own["VitUseCount"].integer() % throws.size() + 1].integer();
    // A loaded die takes the place of the Stamina, so just one of the two is paid. Either payment
    // comes before the token moves, and a refusal leaves the board as it was.
    if (fields["RollType"] == byChoice) {
        const auto left = court.take(ITEMTYPE::ITEM_ACTIVITY, loadedDie, 1, fields["ActivityId"]);
        if (!left) return Court::refusal("You have no loaded die.");
        reply.set("RemainItem", Value::list({ITEMTYPE::ITEM_ACTIVITY, loadedDie, *left}));
        pips = fields["DiceNum"].within(1, 6);
    } else if (!practiceVitality::spend(own)) {
        return Court::refusal("You don't have enough Stamina.");
    }
    Value affair = nextOnSecretPath(court);
    if (!affair) affair = nextOnLoop(court, pips);
    // Done before the content is stored below, so that a prize chosen this way can't be chosen
    // again.
    chooseByItself(own, affair.make("AffairContent"));
    applyBuffs(court, affair, reply);
    affair.set("ItemAwardList", court.give(affair["ItemAwardList"], fields["ActivityId"]));
    affair.set("AffairId", "stop" + std::to_string(court.state("MonopolyStops").add("Count", 1).integer()));
    own.merge(picked(affair, {"AffairId", "AffairClass", "AffairType", "AffairContent"}));
    reply.set("AffairInfo", affair);
    return scored(court, affair, reply);
});

template <int action, int cellType> Value end(Court& court, const Value& fields) {
    return finish(court, action, cellType, fields);
}

// gift and noGift end the same kind of stop, as do invite and goAlone: whichever comes first
// closes it, and the other is refused. What they bring differs by the booked reply of their
// action.
const PracticeRule charm(20009, end<20009, BUFF>), gift(20010, end<20010, GIFT>), noGift(20011, end<20011, GIFT>),
    climbOut(20015, end<20015, TRAP>), invite(20018, end<20018, SECRET_ENTRANCE>),
    goAlone(20019, end<20019, SECRET_ENTRANCE>), walkOn(20022, end<20022, BATTLE>);

// What the lap brings, or what gold that is put into it does.
const PracticeRule lap(20008, [](Court& court, const Value& fields) {
    constexpr int forGold = 1;
    const bool invests = fields["InvestType"] == forGold;
    const Value own = ownOf(court), number = own["Laps"], tables = court.serverTables();
    const Value brings =
        invests
            ? findRecord(tables["TbCrossMonopolyInvestCfg"], {{"InvestType", forGold}, {"LapId", number}})
            : findRecord(tables["TbCrossMonopolyLapAwardCfg"], {{"AwardType", own["LapAwardType"]}, {"LapId", number}});
    // Asked before the stop is ended, since the take below is used without a test and the stop
    // can't be reopened.
    if (invests && court.count(ITEMTYPE::GAME_GOLD, 0) < brings["Amount"].integer())
        return Court::refusal("You don't have enough Gold.");
    const Value reply = end<20008, STARTING>(court, fields);
    if (reply["Stat"].integer() != 0) return reply;
    if (invests) reply.set("GameGold", *court.take(ITEMTYPE::GAME_GOLD, 0, brings["Amount"].integer()));
    reply.set("AwardList", court.give(brings["AwardList"].copy()));
    return reply;
});

const PracticeRule collectProducts(20029, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["MaterialType"], collected = ownOf(court).make("MaterialProductAwardStat"),
                made = productOf(court, id)["FinishTimes"], awards = Value::table();
    const Value award = findRecord(
        court.serverTables()["TbCrossMonopolyMaterialProductAwardCfg"], {{"MaterialType", id}})["AwardList"][1];
    // FinishTimes is the alliance's count, MaterialProductAwardStat what this player has had of
    // it. With 5 made and 2 collected, 3 wait, and an award of 10 becomes 30; the whole difference
    // is paid at once.
    const std::int64_t waiting = made.integer() - collected[id.text()].integer();
    if (waiting <= 0) return Court::refusal("There is nothing to claim.");
    collected.set(id.text(), made);
    awards.push(Value::list({award[1], award[2], award[3].integer() * waiting}));
    return {{"AwardList", court.give(awards)}, {"MaterialProductAwardStat", collected}};
});

const PracticeRule story(20016, [](Court& court, const Value& fields) {
    const Value reply = end<20016, PLOT>(court, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value own = ownOf(court), chapters = court.serverTables()["TbCrossMonopolyStoryAwardCfg"],
                progress = own.make("StoryProgress"), story = own["AffairContent"]["StoryId"];
    // The next chapter, but no further than the last: with 8 chapters, a player at 7 and one at 8
    // both get chapter 8.
    const std::int64_t chapter = std::min<std::int64_t>(progress[story].integer() + 1, chapters.size());
    progress.set(story.text(), chapter);
    reply.set("AffairContent", {{"StoryId", story}, {"NewStoryStage", chapter}, {"AffairStatus", 1}});
    reply.set("AwardList", court.give(chapters[chapter]["AwardList"][1].copy()));
    return reply;
});

// What is bought for money ends the stop, too.
void endStop(Court& court, const std::vector<Value>&, const Value& reply) {
    ownOf(court).make("AffairContent").set("AffairStatus", 1);
    scored(court, reply, reply);
}

const PracticeSale investment("17", endStop), paidGift("18", endStop);

const PracticeSale pack("13", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    if (ids[0] != court.block("CrossMonopoly")["ActivityData"]["ActivityId"]) return;    // another event's figure
    const Value records = ownOf(court).make("ActivityCashGiftRecords"),
                known = findRecord(records, {{"CashGiftId", ids[1]}});
    const Value record{{"CashGiftId", ids[1]}, {"DailyPurchaseTimes", known["DailyPurchaseTimes"].integer() + 1}};
    putRecord(records, "CashGiftId", record);
    reply.set("ActivityCashGiftRoleRecord", record.copy());
});

const PracticeSale pool("14", [](Court& court, const std::vector<Value>&, const Value& reply) {
    ownOf(court).set("IsUnlockAwardPool", 1);
    reply.set("AwardList", ownOf(court)["PoolAwardList"].copy());
});

// Whoever has been pulled out already keeps his Stamina.
const PracticeRule jumpOut(20012, [](Court& court, const Value& fields) {
    if (isUnfinished(court, TRAP) && !practiceVitality::spend(ownOf(court)))
        return Court::refusal("You don't have enough Stamina.");
    return end<20012, TRAP>(court, fields);
});

const PracticeRule choosePrize(20026, [](Court& court, const Value& fields) {
    // AwardIndex counts from 0 and lists from 1, hence the added 1. The whole offer leaves the
    // content with the first choice, so a stop yields no second prize.
    const Value own = ownOf(court),
                prize = own["AffairContent"].remove("PoolAwardList")[fields["AwardIndex"].integer() + 1];
    if (!prize) return Court::refusal("This is no longer there.");
    own.make("PoolAwardList").push(prize);
    return scored(court, {}, Value::table());
});

const PracticeRule discardPrize(20027, [](Court& court, const Value& fields) -> Value {
    const Value own = ownOf(court);
    own.make("PoolAwardList").remove(Value::parse(fields["DiscardIndexList"].text())[1].integer() + 1);
    return scored(court, {}, {{"DiscardTimes", own.add("DiscardTimes", 1)}});
});

const PracticeRule forgoPrize(20042, [](Court& court, const Value&) {
    ownOf(court).make("AffairContent").set("PoolAwardList", {});
    return scored(court, {}, Value::table());
});

const PracticeRule buy(20031, [](Court& court, const Value& fields) -> Value {
    const Value own = ownOf(court), id = picked(fields, {"ActivityId", "ProductId"});
    const Value goods = findRecord(court.serverTables()["TbCrossMonopolyShopCfg"], {{"ProductId", id["ProductId"]}});
    // At least 1, so that goods that aren't in the table are refused: their limit reads as 0.
    const int count = fields["Count"].within(1, 1000);
    const std::int64_t cost = goods["CostNum"].integer() * count;
    // The limit is for all purchases together: with LimitTimes 5 and 3 bought, 2 more are allowed
    // and 3 are refused.
    const std::int64_t bought =
        findRecord(own["ShopRoleRecordList"], {{"ProductId", id["ProductId"]}})["BuyNum"].integer() + count;
    if (bought > goods["LimitTimes"].integer() || cost > own["Coin"].integer())
        return Court::refusal("You cannot buy so many.");
    id.merge({{"RoleGuid", own["RoleGuid"]}, {"BuyNum", bought}});
    putRecord(own.make("ShopRoleRecordList"), "ProductId", id);
    const Value award = goods["AwardList"][1];
    return {{"Coin", own.add("Coin", -cost)}, {"RoleShopRecord", id},
        {"AwardList", court.give(Value::list({Value::list({award[1], award[2], award[3].integer() * count})}),
                          fields["ActivityId"])}};
});

// The pass and the achievements are those of the other daily events, under this one's names.
Value passAwards(Court& court, const Value& fields) { return claimPass(court, board, fields); }

// Translates between this event's names and the shared ones: the TaskClass becomes AchieveType 1
// or 2, set on a copy to leave the request alone, and AlliesAchieveStatus is kept a second time as
// AllianceAchieveStatus.
Value stepAwards(Court& court, const Value& fields) {
    const Value asked = fields.copy();
    asked.set("AchieveType", fields["TaskClass"] == board.ownClass ? 1 : 2);
    const Value reply = claimSteps(court, board, asked);
    ownOf(court).set("AllianceAchieveStatus", ownOf(court)["AlliesAchieveStatus"]);
    reply.merge(picked(ownOf(court), {"PersonAchieveStatus", "AllianceAchieveStatus"}));
    return reply;
}

const PracticeRule passLevel(20032, passAwards), wholePass(20033, passAwards), oneStep(20035, stepAwards),
    allSteps(20045, stepAwards);

const PracticeRule progress(20034, [](Court& court, const Value&) -> Value {
    const Value lists = tellProgress(court, board);
    return {{"PersonAchieveList", lists["PersonalAchieveList"]}, {"AllianceAchieveList", lists["AlliesAchieveList"]}};
});
}
