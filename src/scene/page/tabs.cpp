/*
 * Fills sheets with the usual tabs: achievements, a pass, a shop and a ranking. Each `show...`
 * function writes the status lines and common buttons, then gives the sheet a function that makes
 * a row from a record or a number. Achievements and passes meet in `taskRow`, which ties progress,
 * awards and claim button to one `StepState`. Shop rows go through `Payment`, which treats items
 * and other currencies alike. The row functions carry their own copy of what they need, as they
 * may run after the `show...` function has returned.
 */
#include "scene/page/tabs.h"

#include "enum/ITEMTYPE.h"
#include "modules/activities/common/PassCardMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/headUnlocks.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "value/lists.h"

namespace page {
namespace {
std::string nameOf(const AchievementList& list, const Value& row, std::int64_t goal) {
    // The list's own naming goes first; otherwise the task type is looked up by class and type.
    if (list.nameOf) return list.nameOf(row, goal);
    const Value types = dataMod().getTcData("TcTaskType");
    return taskName(findRecord(types, {{"ClassId", list.classId}, {"TaskType", row["TaskType"]}}), goal);
}

// Claims this step alone, or all at once where that is all that can be done.
template <class Claim, class Step> Deed claimOf(const Claim& claim, const Value& row, Step step, const Deed& claimAll) {
    // The deed copies row and step, so it claims the step shown when the row was made.
    if (!claim) return claimAll;
    return [=](const Done& done) { claim(row, step, done); };
}

Row achievementRow(const AchievementList& list, const Value& row) {
    const Value type = row["TaskType"], goals = row["CountData"];
    // The step after the last claimed one, counted from 1. With three goals, one claimed gives
    // step 2; all three claimed stay at step 3, so the finished row still shows its last goal and
    // awards.
    const std::int64_t step = std::min<std::int64_t>(list.achievements.claimedOf(type) + 1, goals.size());
    const std::int64_t goal = goals[step].integer();
    return taskRow(nameOf(list, row, goal), {list.achievements.reachedOf(type), goal}, row["AwardList"][step],
        list.achievements.stateOf(row), claimOf(list.claim, row, step, list.claimAll));
}

Value thresholdOf(const Value& row) {
    // Rows name their threshold differently; the first of these fields that is set counts.
    for (const char* name : {"ActivityScore", "UnlockScore", "ConsumeVit"})
        if (row[name]) return row[name];
    return {};
}

Row passRow(const Pass& pass, const Value& row, bool isSpecial) {
    const Value card = pass.card, level = row["StageId"], lock = card["SpecialAwardLock"];
    // Two states of the lock count as bought: `everyRow` also opens rows beyond the reached level,
    // `upToLevel` leaves them to be reached.
    const bool isAllOpen = lock == pass.unlocks.everyRow, isBought = isAllOpen || lock == pass.unlocks.upToLevel;
    // Free and special awards are claimed separately, each with its own list of levels.
    const bool isClaimed = containsId(card[isSpecial ? "ActiveSpecialAwardStat" : "ActiveFreeAwardStat"], level);
    // The level decides whether a row is reached, while the progress below compares points with
    // the threshold.
    const bool isReached = isAllOpen || level.integer() <= card["ActiveLevel"].integer();
    const StepState state = claimState(isClaimed, isReached);
    Row shown = taskRow(common(isSpecial ? "PASS_SPECIAL" : "PASS_FREE", {{"{num}", level}}),
        {card["ActiveValue"].integer(), thresholdOf(row).integer()},
        row[isSpecial ? "SpecialAwardList" : "FreeAwardList"], state,
        claimOf(pass.claim, row, isSpecial, pass.claimAll));
    // An unbought special row keeps its progress and awards, but its claim button is replaced by
    // one that gives the reason. Free rows skip this whatever the lock.
    if (isSpecial && !isBought) {
        shown.note = common("PASS_NOT_BOUGHT");
        shown.actions = {{.label = common("CLAIM"), .refusal = common("PASS_LOCKED")}};
    }
    return shown;
}

// What one of the goods costs, and how much of that currency the player has.
struct Payment {
    std::int64_t price = 0, held = 0;
    std::string currency;
    Value item = {};    // none if the currency is no item, or nothing is to be paid

    // A cost is either an item table, whose holdings are looked up, or a plain number in the
    // shop's own currency. `item` stays none for a price of 0, so no item cost is attached to
    // something free.
    Payment(const Shop& shop, const Value& cost) {
        const bool isItem = cost.isTable();
        const Value coin = ItemMod::getItemInfoDict(cost);
        price = (isItem ? coin["Count"] : cost).integer();
        held = isItem ? itemMod().getItemNum(coin["ItemType"], coin["ItemId"], shop.activityId) : shop.held;
        currency = isItem ? itemName(coin) : shop.currency;
        if (isItem && price > 0) item = cost;
    }

    // With 100 held and a price of 30, three can be paid for. Something free counts as one, which
    // also avoids a division by zero.
    std::int64_t most() const { return price > 0 ? held / price : 1; }
    std::string of(std::int64_t count) const {
        // Multiplied as doubles, since the product of two large 64-bit integers could overflow.
        const Value coin = ItemMod::getItemInfoDict(item), sum = double(price) * double(count);
        const std::string told =
            item ? priceText(Value::list({coin["ItemType"], coin["ItemId"], sum})) : amountOf(currency, sum);
        return common("COSTS", {{"{count}", count}, {"{price}", told}});
    }
};

Row goodsRow(const Shop& shop, const Value& record) {
    Goods goods = shop.goodsOf(record);
    // `awards` may be one item or a list of items; a table in its first place marks the list. A
    // list of one is shown like a single item, with its icon and name instead of a row of awards.
    const bool isList = goods.awards[1].isTable(), isSingle = !isList || goods.awards.size() == 1;
    const Value first = isList ? goods.awards[1] : goods.awards, item = ItemMod::getItemInfoDict(first);
    if (isSingle && item["ItemType"] == ITEMTYPE::HEAD_ITEM && isHeadOwnedForGood(item["ItemId"]))
        goods.locked = common("HEAD_OWNED");
    const Payment payment(shop, goods.price);
    const bool isFree = payment.price <= 0;
    // The lower of what can be paid and what is left: three affordable but two left gives 2.
    // Without a limit, the largest integer leaves the choice to the payment.
    const std::int64_t most = std::min(payment.most(), goods.left.value_or(largestInteger));

    Row row{.icon = isSingle ? Icon::item(first) : Icon(),
        .title = goods.name.empty() ? itemName(first) : goods.name,
        .detail = !goods.locked.empty() ? goods.locked
                  : goods.left          ? common("LEFT", {{"{num}", amount(*goods.left)}})
                                        : "",
        .note = isFree || payment.item ? "" : amountOf(payment.currency, payment.price),
        .awards = isSingle ? Value() : goods.awards};
    // `payment` is copied, as the count box asks for its line after this function has returned.
    const auto costOf = [payment](std::int64_t count) { return payment.of(count); };
    // Where the shop doesn't sell several, the box still opens for a paid purchase, with 1 as the
    // limit, and tells the price.
    const Counting counting{costOf, Icon::item(first), shop.sellsSeveral ? most : 1, row.title};
    const auto buy = [=, buy = shop.buy](const Done& done) {
        // Something free skips the count box and is taken once per tap.
        if (isFree) buy(record, 1, done);
        else pickCount(counting, [=](std::int64_t count) { buy(record, count, done); });
    };
    // No limit is read as one left, so such goods don't sell out.
    const bool isSoldOut = goods.left.value_or(1) <= 0;
    row.actions = {{.label = common(isSoldOut ? "SOLD_OUT"
                                    : isFree  ? "FREE"
                                              : "BUY"),
        .run = buy,
        .refusal = isSoldOut               ? common("IS_SOLD_OUT")
                   : !goods.locked.empty() ? goods.locked
                   : most < 1              ? common("LACK", {{"{name}", payment.currency}})
                                           : "",
        .question = goods.question,
        .cost = payment.item}};
    return row;
}

// Whoever is ranked without a face is an alliance.
Icon rankedIcon(const Value& record, int faceColumn) {
    // The named field goes before the column that the ranking points to.
    const Value face = firstOf({record["SmallHeadId"], record[faceColumn]});
    if (!face) return Icon::picture("glyph_alliance");
    return Icon::player({{"SmallHeadId", face}, {"HeadFrameId", record["HeadFrameId"]}});
}

Row rankRow(const Value& record) {
    // A nickname goes before an alliance's name, and that before a plain name.
    return {.title = record["NickName"].text(record["AllianceName"].text(record["Name"].text(common("NAMELESS")))),
        .detail = record["ServerId"] ? getServerName(record["ServerId"]) : "",
        .note = amount(record["Score"])};
}
}

Row taskRow(const std::string& title, Progress progress, const Value& awards, StepState state, Deed claim) {
    const bool canClaim = state == StepState::claimable;
    return {.title = title,
        .progress = progress,
        .awards = awards,
        .actions = {claimButton(std::move(claim), canClaim)},
        .isDone = state == StepState::done};
}

std::string taskName(const Value& typeRow, std::int64_t goal) {
    // The first field that is set gives the text, and the goal fills its "{num}".
    for (const char* field : {"Desc", "TaskDesc", "Name", "TaskName"})
        if (typeRow[field]) return filled(typeRow[field], {{"{num}", amount(goal)}});
    return common("GOAL");
}

void showAchievements(Sheet& sheet, AchievementList list) {
    const Value rows = joined({list.achievements.rows});
    // Sorted by state in the order of `StepState`, then by task type, so that rows of equal state
    // keep a fixed order.
    sortBy(
        rows, [&](const Value& row) { return std::pair(list.achievements.stateOf(row), row["TaskType"].integer()); });
    const bool canClaim = list.achievements.canClaim();
    // Under a heading, an empty list shows nothing at all, and the button for all stands beside
    // the heading while something can be claimed. Without a heading the button is shown either
    // way.
    if (!list.heading.empty()) {
        if (rows.size() == 0) return;
        if (canClaim && list.claimAll)
            sheet.row({.title = list.heading, .actions = {claimAllButton(list.claimAll, canClaim)}});
        else sheet.heading(list.heading);
    } else if (list.claimAll) sheet.button(claimAllButton(list.claimAll, canClaim));
    // `list` is moved away here, so everything above has to read it first.
    sheet.rows(rows, [list = std::move(list)](const Value& row) { return achievementRow(list, row); });
}

void showPass(Sheet& sheet, Pass pass) {
    const Value rows = joined({pass.rows});
    sheet.status(common("PASS_LEVEL"), amount(pass.card["ActiveLevel"]));
    sheet.status(common("PASS_POINTS"), amount(pass.card["ActiveValue"]));
    // A pass bought up to the level still shows its offers, as more can be unlocked; once every
    // row is open they go.
    if (!pass.offers.empty() && pass.card["SpecialAwardLock"] != pass.unlocks.everyRow)
        sheet.row({.title = common("PASS_BRINGS"),
            .awards = passCardMod().getSpecialAwardList(rows, {}),
            .actions = pass.offers});
    if (pass.claimAll) sheet.button(claimAllButton(pass.claimAll, hasPassAward(pass.card, rows.size(), pass.unlocks)));
    // Each level has two rows, free before special: numbers 1 and 2 give level row 1, numbers 3
    // and 4 give row 2. Even numbers are the special ones.
    sheet.numberedRows(2 * rows.size(),
        [rows, pass = std::move(pass)](int number) { return passRow(pass, rows[(number + 1) / 2], number % 2 == 0); });
}

Goods goodsForScore(const Value& row, std::int64_t left, const Value& ownScore) {
    Goods goods{.awards = row["AwardList"], .price = row["CostNum"]};
    // Without a positive `BuyLimit`, `left` stays unset and means no limit. A negative rest
    // becomes 0, which reads as sold out.
    if (row["BuyLimit"].integer() > 0) goods.left = std::max<std::int64_t>(0, left);
    if (row["Score"].number() > ownScore.number())
        goods.locked = common("NEEDS_SCORE", {{"{num}", amount(row["Score"])}});
    return goods;
}

void showShop(Sheet& sheet, Shop shop) {
    if (!shop.currency.empty()) sheet.status(shop.currency, amount(shop.held));
    sheet.whenEmpty(common("NO_GOODS"));
    // Taken out beforehand, as the order in which arguments are evaluated is open and `shop` is
    // moved in one of them.
    const Value rows = shop.rows;
    sheet.rows(rows, [shop = std::move(shop)](const Value& record) { return goodsRow(shop, record); });
}

void showRanking(Sheet& sheet, Ranking ranking) {
    // A rank of 0 or less is told as unranked, and it fits no row, as places count from 1.
    const std::int64_t own = ranking.myRank.integer();
    sheet.status(common("MY_RANK"), own > 0 ? amount(own) : common("UNRANKED"));
    if (ranking.myScore)
        sheet.status(ranking.scoreLabel.empty() ? common("SCORE") : ranking.scoreLabel, amount(ranking.myScore));
    sheet.whenEmpty(common("NO_RANKING"));
    if (ranking.showAwards) sheet.button({common("RANK_AWARDS"), ranking.showAwards});
    const auto rankedRow = [own, rows = ranking.rows, rowOf = ranking.rowOf, face = ranking.faceColumn](int place) {
        Row row = rowOf ? rowOf(rows[place]) : rankRow(rows[place]);
        if (row.icon.kind == Icon::Kind::none) row.icon = rankedIcon(rows[place], face);
        // A place that `rowOf` has set is kept, and the player's own row is found by it rather
        // than by the position in the list.
        if (row.place == 0) row.place = place;
        row.isMarked = row.isMarked || row.place == own;
        return row;
    };
    sheet.numberedRows(ranking.rows.length(), rankedRow);
}

Handle rankingBox(const std::string& title, Ranking ranking) {
    // The tab keeps the ranking and passes a copy at each showing, so it can be shown again.
    return openBox({.title = title.empty() ? common("RANKING") : title,
        .tabs = {{.show = [ranking = std::move(ranking)](Sheet& sheet) { showRanking(sheet, ranking); }}}});
}
}
