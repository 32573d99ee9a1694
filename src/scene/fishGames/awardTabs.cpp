/*
 * Fills the event's tabs for collection, achievements, pass, shop and rankings, and opens the
 * leader board box. A tab joins a title, a function that fills a Sheet, a request that fetches its
 * data (the pass has none) and a test for the red dot. The show functions keep no state: they read
 * the event's modules each time and hand the rows callbacks for claiming or buying. Such a
 * callback sends its request through a module and passes on the Done it was given. As callbacks
 * run after the show function has returned, they capture by value.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishAwardMod.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "modules/games/fishGames/FishTaskMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/EventRanks.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/dailyEvent/Look.h"
#include "scene/fishGames/FishGamesUi.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/hours.h"
#include "scene/page/personRankRow.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/buyButton.h"
#include "scene/store/passOffers.h"
#include "tools/lists.h"

using namespace page;
using dailyEvent::shared;

namespace fishingPage {
namespace {
using Awards = FishAwardMod;

// The module picks which step of the task is shown, together with its status. The claim names that
// step by its TaskId, along with the map and the element type.
Row collectionRow(const Value& task) {
    const auto [step, status] = fishTaskMod().getFishGamesMapNowShowTaskCfg(task);
    const auto claim = [task, id = step["TaskId"]](const Done& done) {
        fishTaskMod().getFishGamesMapTaskAward(task["MapId"], id, task["ElementType"], done);
    };
    return taskRow(text("CATCH_SOME", {{"{name}", elementName(task["ElementId"])}}),
        {task["Count"].integer(), step["Count"].integer()}, step["AwardList"], claimState(status), claim);
}

void showCollection(Sheet& sheet) {
    // Used by the claim for a whole map only. It shows the awards under AllMapAward in the reply,
    // and then has the module note the mark for completed maps if that is lit.
    const auto showLast = [](const Value& reply) {
        awardBox({.awards = reply["AllMapAward"]});
        if (isRed("MapTaskCompleteRed")) fishGamesMod().setCrossFishGamesPopupLocalData("mapTaskCompleteRed");
    };
    for (const Value& map : fishTaskMod().getFishGamesMapTaskData().items()) {
        const auto claim = [showLast, id = map["MapId"]](const Done& done) {
            // Leaving the step and the element type empty makes this a claim for the map as a
            // whole, unlike the one in collectionRow().
            fishTaskMod().getFishGamesMapTaskAward(id, {}, {}, done.after(showLast));
        };
        sheet.heading(map["Name"].text(text("UNNAMED_MAP")));
        sheet.rows(map["tasks"], collectionRow);
        // Progress counts finished tasks, not fish: with three of a map's five tasks complete the
        // row stands at 3 of 5. The award comes from the map's own table row.
        sheet.row(taskRow(text("WHOLE_MAP"),
            {FishTaskMod::getFishGameMapTaskSubMapCompleteNum(map["tasks"]), map["tasks"].size()},
            fishGames::getFishGamesCfg("TcCrossFishMapType", map["MapId"])["AwardList"],
            claimState(fishTaskMod().getFishGamesMapTaskSubMapCompleteAwardStatus(map)), claim));
    }
}

// Runs once for the player's own achievements and once for the alliance's. The class id selects
// the rows, while the type goes into the claims, so the two must be chosen together.
void showAchievementsOf(Sheet& sheet, Awards::AchieveType type) {
    const bool isOwn = type == Awards::own;
    const int classId = isOwn ? Awards::ownClass : Awards::alliedClass;
    const auto claim = [type](const Value& row, std::int64_t step, Done done) {
        fishAwardMod().receiveAchieveRewared(type, row["TaskType"], step, done);
    };
    showAchievements(sheet, {.achievements = fishAwardMod().ofClass(classId),
                                .classId = classId,
                                .claim = claim,
                                .claimAll = [type](Done done) { fishAwardMod().getOneKeyAchieveRewared(type, done); },
                                .heading = shared(isOwn ? "OWN" : "ALLIED")});
}

// The rows are drawn from the card as it is now. The offers get functions for card, times and
// availability instead, so that these are looked up when they are needed and not when the sheet
// was filled.
void showPassCard(Sheet& sheet) {
    const Value card = fishAwardMod().getActiveFuncData();
    const auto claim = [](const Value& row, bool, Done done) {
        fishAwardMod().requestActiveAward(row["StageId"], withAwardBox(done));
    };
    showPass(sheet, {.rows = Awards::passRows(),
                        .card = card,
                        .unlocks = Awards::passUnlocks,
                        .claim = claim,
                        .claimAll = [](Done done) { fishAwardMod().onekeyRequestActiveAward(withAwardBox(done)); },
                        .offers = passOffers({.unlocks = Awards::passUnlocks,
                            .card = [] { return fishAwardMod().getActiveFuncData(); },
                            .rowCount = Awards::passRows().size(),
                            .event = fishGamesMod(),
                            .times = [] { return fishGamesMod().playTimes(); },
                            .isOnOffer = [] { return fishGamesMod().checkActivityExist(); }})});
}

// No value means that there is no limit, which is not the same as 0, where the limit is used up. A
// limitType of 0 stands for the first case, whatever remainNum says.
std::optional<std::int64_t> leftOf(FishShopMod::ShopType shop, const Value& row) {
    const Value state = fishShopMod().getFishGamesShopBuyStat(shop, row);
    return state["limitType"] == 0 ? std::nullopt : std::optional(state["remainNum"].integer());
}

// For goods paid with money. The row is named after its first award, and that name goes into the
// product as well.
Row cashRow(FishShopMod::ShopType shop, const Value& row) {
    const auto left = leftOf(shop, row);
    const std::string name = itemName(row["AwardList"][1]);
    const auto product = [row, name] {
        return Product{"28", row["CostNum"], {fishGamesMod().eventId(), row["ShopId"]}, name};
    };
    return {.title = name,
        .detail = store::leftText(left),
        .awards = row["AwardList"],
        .actions = {store::buyButton({.product = product,
            .isOnOffer = [] { return fishGamesMod().checkActivityExist(); },
            .left = [=] { return leftOf(shop, row); },
            .question = askIfLate(fishGamesMod().playTimes(), row["AwardList"])})}};
}

// Rows with a kind of price that is not known here are not offered.
void showShelf(Sheet& sheet, const std::string& heading, FishShopMod::ShopType shop, const Value& rows) {
    // Serves twice: it gives the price of the goods, and as the test in filter() it decides which
    // rows are shown. When coinOf() has no coin for a BuyType, its empty answer is returned as the
    // price.
    const auto priceOf = [](const Value& row) {
        if (row["BuyType"] == FishShopMod::gold) return goldPrice(row["CostNum"]);
        const Value coin = FishShopMod::coinOf(row["BuyType"]);
        return coin ? Value::list({ITEMTYPE::ITEM_ACTIVITY, coin, row["CostNum"]}) : coin;
    };
    const auto goodsOf = [=](const Value& row) {
        return Goods{.awards = row["AwardList"],
            .price = priceOf(row),
            .left = leftOf(shop, row),
            .question = askIfLate(fishGamesMod().playTimes(), row["AwardList"])};
    };
    const auto buy = [shop](const Value& row, std::int64_t count, Done done) {
        // ShopId is sent together with the ShopType, so a shelf has to be shown with the type its
        // rows belong to, or the request would name another shop.
        fishShopMod().fishGamesShopBuyItem({{"ShopType", shop}, {"ShopId", row["ShopId"]}, {"Count", count}}, done);
    };
    // An empty shelf gets no heading.
    if (rows.size() > 0) sheet.heading(heading);
    showShop(sheet, {filter(rows, priceOf), goodsOf, buy, fishGamesMod().itemsId()});
    // Rows for money follow below the others, as they are bought through a button of their own and
    // not through buy.
    sheet.rows(
        filtered(rows, {{"BuyType", FishShopMod::cash}}), [shop](const Value& row) { return cashRow(shop, row); });
}

void showShops(Sheet& sheet) {
    for (const int price : {FishShopMod::ordinaryCoins, FishShopMod::seniorCoins, FishShopMod::superCoins})
        sheet.holding(ITEMTYPE::ITEM_ACTIVITY, FishShopMod::coinOf(price), fishGamesMod().itemsId());
    // The finest goods first, as the shop's mark is for them.
    const Value shelves = FishShopMod::getFishGamesShopCfg(), coins = FishShopMod::getCoinName();
    // Lists count from 1, so three shelves are shown as 3, 2, 1. The same index picks the coin's
    // name, so shelves and names must be in the same order.
    for (int shelf = shelves.length(); shelf > 0; shelf--)
        showShelf(sheet, text("FOR_COINS", {{"{name}", coins[shelf]}}), FishShopMod::normal, shelves[shelf]);
    showShelf(sheet, text("RARE_GOODS"), FishShopMod::senior, fishShopMod().getFishGamesSeniorShopCfg());
}

// The rows come from the caller, but the player's own rank and score come from the module, for the
// same kind. Both have to be up to date for the box to agree with itself.
Ranking rankingOf(Awards::Ranking kind, const Value& rows) {
    const Value own = fishAwardMod().getRankAwardData(kind);
    return {.rows = personRankRows(rows), .myRank = own["Rank"], .myScore = own["Score"], .rowOf = personRankRow};
}

// Both kinds are fetched by the same request. The tab then reads the personal list from the role
// data, while the box for the total takes its list straight from the reply.
void fetchRanking(Awards::Ranking kind, const Done& done) {
    constexpr int lastRow = 99;
    fishAwardMod().requestRankListData({{"RankType", kind}, {"GetNum", lastRow}}, done);
}

void showRankAwards() {
    const auto pageOf = [](Awards::Ranking kind) {
        return RankAwardPage{fishAwardMod().getRankAwardData(kind), "cross_fish_games", kind};
    };
    showRankAwardDialog({.activityCfg = {pageOf(Awards::personal), pageOf(Awards::total)}});
}

// Who takes part for the alliance.
Tab anglersBox() {
    const auto rowOf = [](const Value& player) {
        return Row{.icon = Icon::player(player), .title = player["NickName"].text(common("NAMELESS"))};
    };
    // The rows are read from what the sheet has fetched, so they depend on the request below
    // having been answered.
    return {.show = [rowOf](Sheet& sheet) { sheet.rows(sheet.fetched["JoinList"], rowOf); },
        .fetch = [](const Done& done) { fishAwardMod().requestJoinList(done); }};
}

void showRankings(Sheet& sheet) {
    const auto showTotal = [](const Value& reply) {
        rankingBox(text("TOTAL"), rankingOf(Awards::total, reply["ActiveRankList"]));
    };
    // The personal list is on the sheet itself. The total is fetched only when its button is
    // pressed, and showTotal opens the box once the reply has come.
    showRanking(sheet, rankingOf(Awards::personal, fishGamesMod().getRoleData()["PersonRankList"]));
    sheet.button(boxButton(text("ANGLERS"), anglersBox()));
    sheet.button(
        {text("TOTAL"), [=](Done done) { fetchRanking(Awards::total, done.after(showTotal)); }, Action::plain});
    sheet.button({.label = common("RANK_AWARDS"), .run = showRankAwards, .hasDot = isRed("Rank")});
    offerSeasonAwards(sheet, fishGamesMod().eventId(), ACTIVITY_TYPE::CROSS_FISH_GAME);
}
}

Tab collectionTab() {
    return {text("COLLECTION"), showCollection, [](Done done) { fishTaskMod().getFishGamesMapTask(done); },
        [] { return isRed("MapTask"); }};
}

// One request covers both sections, so the tab is fetched once and then filled twice.
Tab achievementsTab() {
    const auto show = [](Sheet& sheet) {
        showAchievementsOf(sheet, Awards::own);
        showAchievementsOf(sheet, Awards::allied);
    };
    return {common("ACHIEVEMENTS"), show, [](Done done) { fishAwardMod().requestAchieveScene(done); },
        [] { return isRed("Achievement"); }};
}

// No request is given here: the card is read from what the module already holds.
Tab passTab() {
    return {common("PASS"), showPassCard, {}, [] { return isRed("Active"); }};
}

Tab shopTab() {
    return {
        common("SHOP"), showShops, [](Done done) { fishShopMod().entryShopScene(done); }, [] { return isRed("Shop"); }};
}

Tab rankingTab() {
    // The dot has two causes, as the tab leads both to the rank awards and to the season awards
    // offered at its end.
    return {common("RANKING"), showRankings, [](Done done) { fetchRanking(Awards::personal, done); },
        [] { return isRed("Rank") || hasSeasonAward(ACTIVITY_TYPE::CROSS_FISH_GAME); }};
}
}

// Any key other than "main_dialog_rank_1" is taken as the total ranking. The rows come with the
// board, but the player's own rank is still read from the module.
void FishGamesUi::createLeaderBoard(const Value& board) {
    const auto kind = board["key"] == "main_dialog_rank_1" ? FishAwardMod::personal : FishAwardMod::total;
    rankingBox({}, fishingPage::rankingOf(kind, board["rankList"]));
}
