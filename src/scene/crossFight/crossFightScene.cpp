// The tournament's page, and the way to it from the world map.
#include "enum/CHAT.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossFight/CrossFightAchievementMod.h"
#include "modules/expeditions/crossFight/CrossFightEntryMod.h"
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "modules/expeditions/crossFight/CrossFightShopMod.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossFight/CrossFightUi.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/hours.h"
#include "scene/page/listed.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;
using namespace crossFight;

namespace tournament {
namespace {
// Both the achievement list and the claims made from it are given this class, so the two have to
// stay the same.
constexpr int taskClass = CLASS_TASK_TYPE_CFG::CROSS_FIGHT_CLASSID;

Value own() { return crossFightMod().getRoleData(); }
// The closure is asked later, whenever a dot is drawn, and keeps only the pointer. The key must
// therefore outlive it, as a string literal does.
auto redDot(const char* key) {
    return [key] { return crossFightMod().getCrossFightRed(key); };
}

// Called from the reply to openRankAwards. The dialog starts with the group's page, and reputation
// gets a second one only when there is a reason to show it.
void showRankAwards() {
    constexpr int reputationPage = 5, claimable = 1;
    const Value group = crossFightRankMod().getRankAwardData(CrossFightRankMod::ofGroup);
    RankAwards awards{.activityCfg = {{.record = group,
                          .key = "cross_fight_rank",
                          .subKind = own()["MatchType"].integer(1),
                          .pageId = 1}},
        .closeListener = [] { crossFightRankMod().getRankAwardRed(); }};
    const Value reputation = crossFightRankMod().getRankAwardData(CrossFightRankMod::ofReputation);
    // The reputation page joins from the final stage on, or earlier if its award can already be
    // claimed. A player in the second stage with AchieveStatus 1 sees both pages; with another
    // status he sees the group's alone.
    if (getCrossFightScheduleStage().stage >= finalStage || reputation["AchieveStatus"] == claimable)
        awards.activityCfg.push_back({reputation, "cross_fight_rank", reputationPage});
    showRankAwardDialog(awards);
}

// Reputation is rewarded, too, and only its own list tells the player's rank there.
void openRankAwards(const Done& done) {
    // Only the reputation list is asked for here, and the dialog waits for the reply, because
    // showRankAwards itself sends no request for a list.
    crossFightRankMod().getCrossFightRankListData(
        {{"GetNum", longestList}, {"RankType", CrossFightRankMod::reputation}}, done.after(showRankAwards));
}

// Shared by the champions button, the ranking tab and the entrance on the world map, so that the
// three agree on when the temple has something new.
bool hasTempleDot() {
    return crossFightMod().getCrossFightRed("TEMP_RED") || crossFightMod().getCrossFightRed("CLOTHES_RED");
}

void openTemple(Done done) {
    crossFightEntryMod().getCrossFightTempleMainData(done.after([] { crossFightUi().createCrossFightTemple(); }));
}

// The stage, when it is, and who gets into a higher match by it.
std::string aboutStage() {
    const std::int64_t now = getCrossFightScheduleStage().stage;
    // The time after the final has a stage value of its own. It is turned back into the final
    // here, so that the interval and the wording below remain those of the final.
    const int stage = now == afterFinalStage ? finalStage : int(now);
    const auto [first, last] = getMatchStageIntervalTime(stage);
    // Without a start there is no period to print. The empty string makes rankingTab leave out the
    // paragraph.
    if (first.empty()) return {};
    const Value values{{"{num}", stage}, {"{period}", getTimePeriod(first, last)}};
    // The final returns before the promotion is looked up, as its text has no sentence about a
    // higher match.
    if (stage == finalStage) return text("FINAL", values);
    // With 0 or less the sentence is dropped altogether. With 8, the qualifying text is followed
    // by a space and the PROMOTES text with 8 filled in.
    const std::int64_t lastPromoted = CrossFightRankMod::lastPromotedRank();
    const std::string promotion = lastPromoted > 0 ? " " + text("PROMOTES", {{"{num}", lastPromoted}}) : "";
    return text("QUALIFYING", values) + promotion;
}

// The list is requested by fetch, but show reads it from the role data and not from the reply. The
// module has to have stored the list there before the sheet is drawn.
Tab rankingTab() {
    const auto show = [](Sheet& sheet) {
        if (const std::string stage = aboutStage(); !stage.empty()) sheet.paragraph(stage);
        showRanking(sheet, {.rows = own()["GroupRankList"],
                               .myRank = own()["GroupRank"],
                               .myScore = own()["GroupScore"],
                               .rowOf = rankRow});
        // The dots of the two buttons are worked out once, while the sheet is drawn. The tab's own
        // dot below is a function and can be asked again.
        sheet.button({.label = common("RANK_AWARDS"),
            .run = openRankAwards,
            .hasDot = crossFightMod().getCrossFightRed("RANK_AWARD_RED")});
        sheet.button({.label = text("CHAMPIONS"), .run = openTemple, .style = Action::plain, .hasDot = hasTempleDot()});
    };
    // The match is read when the request is made, not when the tab is built, so a player who has
    // moved to another match asks for the right list.
    const auto fetch = [](Done done) {
        crossFightRankMod().getCrossFightRankListData({{"GetNum", longestList}, {"RankType", own()["MatchId"]}}, done);
    };
    // This joins the dots of both buttons on the sheet. A condition added to one of them belongs
    // here too, or the tab would not lead the player to it.
    const auto hasDot = [] { return crossFightMod().getCrossFightRed("RANK_AWARD_RED") || hasTempleDot(); };
    return {.label = common("RANKING"), .show = show, .fetch = fetch, .hasDot = hasDot};
}

// Of the shop, a row is {kind, item}.
std::optional<std::int64_t> leftOf(const Value& row) {
    // The row carries the kind as a plain number, which is turned back into the enum, because the
    // count of purchases is looked up by kind and item together.
    const Value state =
        crossFightShopMod().getCrossFightShopBuyStat(CrossFightShopMod::Kind(row["kind"].integer()), row["item"]);
    // No value means no limit, while 0 means sold out. An item with limitType 0 gives nullopt,
    // whatever its remainNum says.
    return state["limitType"] == 0 ? std::nullopt : std::optional(state["remainNum"].integer());
}

// The empty string means unlocked. A player of match type 1 is refused an item of type 2, while
// one of type 2 or 3 may buy it.
std::string lockOf(const Value& item) {
    return own()["MatchType"].integer() < item["Ext"]["MatchType"].integer() ? text("HIGHER_MATCH") : "";
}

std::string askIfLate(const Value& awards) {
    // The span runs from the start of the first stage to the end of the fourth, so the question is
    // judged by the whole run and not by the current stage.
    const Value run = crossFightMod().getActivityData(),
                stages{{"StartTime", run["FirstStageStartTime"]}, {"EndTime", run["FourStageEndTime"]}};
    // The qualifier is needed: inside this namespace the plain name finds the function being
    // defined, which hides the one in page.
    return page::askIfLate({stages, run["OpenTime"]}, awards);
}

// Goods for money cannot go through the shop's buy request, so they get a row of their own with a
// store button in it.
Row cashRow(const Value& row) {
    const Value item = row["item"];
    // Lists count from 1 here, so this is the first award, and the row is named after it.
    const std::string name = itemName(item["AwardList"][1]);
    // The store button calls this later, so item and name are captured by value and do not depend
    // on the row that was drawn.
    const auto product = [item, name] {
        return Product{"23", item["CostNum"], {crossFightMod().itemsId(), item["ShopId"]}, name};
    };
    // Whether the item is on offer and how many are left are functions that the button can ask
    // again. The question is settled once, when the row is drawn.
    Action buy = store::buyButton({.product = product,
        .isOnOffer = [item] { return !getActivityIsEnd() && lockOf(item).empty(); },
        .left = [row] { return leftOf(row); },
        .question = askIfLate(item["AwardList"])});
    // Set after the button is built, so that the lock's own reason replaces any refusal that the
    // button came with.
    if (const std::string lock = lockOf(item); !lock.empty()) buy.refusal = lock;
    return {.title = name, .detail = store::leftText(leftOf(row)), .awards = item["AwardList"], .actions = {buy}};
}

// Each coin has its own shelf; goods for gold and for money stand with the senior ones.
void showShelf(Sheet& sheet, CrossFightShopMod::BuyType coin) {
    // Goods for coins and gold gather in rows and those for money in forCash, since the two are
    // drawn and bought in different ways.
    const Value shop = crossFightMod().getFightShopCfg(), rows = Value::table(), forCash = Value::table();
    const bool isSenior = coin == CrossFightShopMod::seniorCoins;
    // The kind is stored beside each item because it is known only from the list the item came
    // from, and both leftOf and the purchase need it. On the ordinary shelf, items for gold or
    // money match neither branch and are skipped.
    for (const auto kind : {CrossFightShopMod::common, CrossFightShopMod::senior})
        for (const Value& group : shop[kind == CrossFightShopMod::common ? "ShopList" : "ShopGiftList"].items())
            for (const Value& item : group.items())
                if (item["BuyType"] == coin || (isSenior && item["BuyType"] == CrossFightShopMod::gold))
                    rows.push({{"kind", kind}, {"item", item}});
                else if (isSenior && item["BuyType"] == CrossFightShopMod::cash)
                    forCash.push({{"kind", kind}, {"item", item}});
    // A price in gold is wrapped, so that it is not taken for the shelf's coin. Any other price
    // stays a bare number and counts in the currency given to showShop.
    const auto goodsOf = [](const Value& row) {
        const Value item = row["item"], cost = item["CostNum"];
        return Goods{.awards = item["AwardList"],
            .price = item["BuyType"] == CrossFightShopMod::gold ? goldPrice(cost) : cost,
            .left = leftOf(row),
            .locked = lockOf(item),
            .question = askIfLate(item["AwardList"])};
    };
    // ShopId is sent together with the kind it belongs to, which the request calls ShopType.
    const auto buy = [](const Value& row, std::int64_t count, Done done) {
        crossFightShopMod().crossFightBuyItemShop(
            {{"ShopType", row["kind"]}, {"ShopId", row["item"]["ShopId"]}, {"Count", count}}, done);
    };
    // The name of the coin falls back to the general word for coins, and the amount held is that
    // of the same coin, so both must follow the shelf.
    showShop(sheet, {.rows = rows,
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = CrossFightShopMod::getCoinName()[coin].text(text("COINS")),
                        .held = own()[isSenior ? "SeniorCoin" : "OrdinaryCoin"].integer()});
    sheet.rows(forCash, cashRow);
}

void openShop() {
    open({.title = common("SHOP"),
        .tabs = {{.label = text("COMMON_SHOP"),
                     .show = [](Sheet& sheet) { showShelf(sheet, CrossFightShopMod::ordinaryCoins); }},
            {.label = text("SENIOR_SHOP"),
                .show = [](Sheet& sheet) { showShelf(sheet, CrossFightShopMod::seniorCoins); }}},
        .fetch = [](const Done& done) {
            // The shop's dot is put out only in the reply to the entry, so it stays lit as long as
            // no reply has come.
            crossFightShopMod().enterCrossFightShopScene(
                done.after([] { crossFightMod().setCrossFightRed(CROSS_FIGHT_PVP::RED_POINT::SHOP, false); }));
        }});
}

void showRewards(Sheet& sheet) {
    // Both ways of claiming, one step or all at once, run this after the reply, so that the dot
    // follows what is still left to claim.
    const auto light = [] { crossFightAchievementMod().getAchievementRed(); };
    showAchievements(sheet,
        {crossFightAchievementMod().achievements(), taskClass,
            [=](const Value& row, std::int64_t step, Done done) {
                crossFightAchievementMod().receiveAchieveRewared(taskClass, row["TaskType"], step, done.after(light));
            },
            [=](Done done) { crossFightAchievementMod().getOneKeyAchieveRewared(taskClass, done.after(light)); }});
    // The second pair of brackets asks for the dot at once, because a button takes a value where a
    // tab takes a function.
    sheet.button({.label = common("SHOP"), .run = openShop, .style = Action::plain, .hasDot = redDot("SHOP_RED")()});
}

// All that the server has delivered with the entry, and then who was the best of the hour.
void showNotices(const Value& notices) {
    // The awards of all notices are joined into one list and summed up in a single box, whose
    // title lists the reason for each notice.
    Value awards = Value::table();
    for (const Value& notice : notices.items()) awards = joined({awards, notice["AwardList"]});
    const std::string reasons = listed(
        notices, [](const Value& notice) { return filled(textsOf("CROSS_FIGHT")["NOTICES"][notice["AwardId"]]); });
    // This empties the list that was passed in, so the awards and the reasons must both have been
    // gathered before. It also keeps a second call from showing the same notices again.
    notices.clear();
    // Homage is offered as the box's closing step, so that its box does not cover the awards.
    awardBox({.title = reasons, .awards = summedAwards(awards), .closed = offerHomage});
}

// Each hour has its leader, to whom nobody has paid homage yet, and the awards begin with what can be claimed.
Value phaseOfRun() {
    // Only the leader's id is taken from his record, so a change in his score or name does not
    // count as a new phase.
    const Value run = crossFightMod().getActivityData();
    return {{"Hour", run["HourGroupId"]}, {"Leader", run["LastFirstRankRole"][roleColumn]},
        {"Status", getCrossFightScheduleStage().status}};
}

// The notices are read in the reply, since they come with the entry. Unlike the first opening, a
// renewed entry without notices opens no box, and so offers no homage either.
void enterAnew(const Done& done) {
    crossFightEntryMod().gotoMainScene(done.after([] {
        if (const Value notices = crossFightEntryMod().getMainSceneAwardList(); notices.size() > 0)
            showNotices(notices);
    }));
}

Page tournamentPage() {
    // The shop has no tab of its own and is reached by a button in this one, so its dot has to
    // light this tab as well.
    const Tab rewards{.label = text("REWARDS"),
        .show = showRewards,
        .fetch = [](Done done) { crossFightAchievementMod().requestAchieve(done); },
        .hasDot = [] { return redDot("ACHIEVE_AWARD_RED")() || redDot("SHOP_RED")(); }};
    // The first notices are shown by opened, from what the entry has already delivered. Later ones
    // come through fetch, which enters anew.
    return {.title = text("TITLE"),
        .tabs = {battleTab(), lineUpTab(), rankingTab(), hourTab(), voteTab(), rewards},
        .fetch = fromNextDay(enterAnew),
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .chat = CHAT::LEAGUE,
        .isOver = getActivityIsEnd,
        .dependsOn = phaseOfRun,
        .opened = [] { showNotices(crossFightEntryMod().getMainSceneAwardList()); }};
}

// The result is empty for who may take part, and otherwise names the conditions. isThere relies on
// that emptiness, so no other text may be returned for a qualified player.
std::string lock() {
    const Value limits = CrossFightMod::getCrossFightConstantValue("CrossFightJoinConditions");
    const Value values{{"{need}", limits[1]}, {"{ministers}", limits[2]},
        {"{days}", CrossFightMod::getCrossFightConstantValue("CrossFightServerOpenDay").integer(1)}};
    return getCrossFightJoinQualification() == Qualification::met ? "" : text("LOCKED", values);
}

// Between two runs only the temple is open, and that to those who could fight.
bool isThere() { return checkCrossFightWork() && (crossFightEntryMod().isRunning() || lock().empty()); }

// After a run only the temple is open, and the other dots could not be put out.
bool hasNews() {
    // The call on the left is also a setter. It has to stay first, because && would skip it
    // whenever the right side came first and was false.
    return crossFightMod().setCrossFightSetBtnRed() && (crossFightEntryMod().isRunning() || hasTempleDot());
}

const PageName name("scene.crossFight.crossFightScene", tournamentPage);
// During a run the entrance is shown even to a player who does not qualify, and locked tells him
// why. Between runs isThere hides it from him.
const EntranceOf entrance({.way = Entrance::world,
    .label = {"CROSS_FIGHT", "TITLE"},
    .glyph = "glyph_drum",
    .open = [] { crossFightEntryMod().enterCrossFightScene(); },
    .isShown = isThere,
    .locked = lock,
    .hasRedDot = hasNews,
    .events = {"world_map_set_cross_fight_red_point"}});
}
}
