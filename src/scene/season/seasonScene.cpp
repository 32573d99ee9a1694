/*
 * Builds the season's page, gives it its name and puts its entrance on the map. Opening the page
 * enters the current season, whose main data the tabs then read from the season's modules; each
 * tab may fetch more of its own. Claims go to a module, and their callbacks renew the red marks or
 * fetch again so that rows and dots agree. The banner, the way of entering and the test of red
 * flags are shared with the tabs defined elsewhere.
 */
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/SeasonLotteryMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/SeasonRedPacketMod.h"
#include "modules/activities/season/SeasonTaskMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "scene/activity/season/SeasonContinuousReward.h"
#include "scene/chat/ChatDialog.h"
#include "scene/chat/lines.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/season/seasonTabs.h"
#include "scene/store/buyButton.h"
#include "tools/numbers.h"
#include "value/lists.h"

using namespace page;
using namespace seasonTabs;

// Asks for a season's main data and shows whatever awards its reply lists as not yet received. It
// serves the current season and older ones alike.
void seasonTabs::enter(const Value& seasonId, const Done& done) {
    seasonMod().getSeasonMainData(seasonId,
        done.after([](const Value& reply) { awardBox({.awards = SeasonMod::getSeasonNotReceiveAward(reply)}); }));
}

bool seasonTabs::isRed(const char* flag) { return bool(seasonMod().getSeasonRedData(flag)); }

// Follows the season through its three phases: before StartTime it counts to the opening, then to
// EndTime, and after that to AwardEndTime, while awards can still be taken.
void seasonTabs::showBanner(Sheet& sheet) {
    const Value season = seasonMod().getSeasonActivityData();
    if (!hasPassed(season["StartTime"])) sheet.countdown(common("OPENS_IN"), season["StartTime"]);
    else if (!hasPassed(season["EndTime"])) sheet.countdown(common("ENDS_IN"), season["EndTime"]);
    else sheet.countdown(common("AWARDS_END_IN"), season["AwardEndTime"]);
}

namespace {
constexpr const char* seasonScene = "scene.season.seasonScene";
// The same class must be used to fetch, list and claim a task, so the two are named here once.
constexpr int ofSeason = CLASS_TASK_TYPE_CFG::DAN_SEASON_CLASSID,
              ofEvents = CLASS_TASK_TYPE_CFG::ACTIVITY_SEASON_CLASSID;
constexpr int ticket = 1;

// The mark is kept for each season under its own id, so an older season can show a dot while the
// current one has none.
bool hasIconMark(const Value& id) { return bool(seasonMod().getSeasonLocalData("season_icon_red_" + id.text())); }

// Dans

Row danRow(const Value& row) {
    const Value dan = row["DanId"];
    // The award's state comes from the dan module and not from the row, and after a claim the
    // module's red mark is worked out again.
    return taskRow(text("REACH_DAN", {{"{name}", danName(dan)}}), {}, row["AwardList"],
        seasonDanMod().getSeasonDanAwardStatus(dan), [dan](const Done& done) {
            seasonDanMod().getSeasonDanUpgradeAward(dan, done.after([] { seasonDanMod().setSeasonDanUpgradeRed(); }));
        });
}

// Only the main data tell that it was taken.
void claimSettlement(const Done& done) {
    // The season last asked for is entered again, not the current one, as the player may be
    // looking at an older one. The entry happens in the callback, so the main data already reflect
    // the claim.
    seasonDanMod().getSeasonDanAccountAward([done](const Value&) { enter(seasonMod().getRequestedSeasonId(), done); });
}

// What was last said in the season's chat.
void showBubble(Sheet& sheet) {
    const Value message = seasonMod().getSeasonLocalData("SeasonBubbleMsg");
    if (!message) return;
    sheet.row({.icon = Icon::player(message),
        .title = chatDialog::senderName(message),
        .detail = chatDialog::wordsOf(message),
        .actions = {{.label = words("ENTRANCES", "CHAT"),
            .run = [channel = message["Channel"]] { chatDialog::showChat(channel); },
            .style = Action::plain,
            .hasDot = seasonMod().getSeasonMiniChatRed()}}});
}

void showDans(Sheet& sheet) {
    const Value role = seasonMod().getSeasonRoleData(), entered = seasonMod().getNowSeasonGoingId();
    // A player without a dan yet counts as dan 1.
    const std::int64_t dan = role["Dan"].integer(1);
    showBanner(sheet);
    sheet.status(seasonName(entered), danName(dan));
    // At the highest dan the lookup for the next one gives no greater DanId, and the line about
    // the next dan is left out.
    if (seasonDanMod().getTcCrossSeasonDanCfg(dan + 1)["DanId"].integer() > dan)
        sheet.status(text("TO_NEXT_DAN"), amount(seasonDanMod().getSeasonNextDanScore()));
    if (seasonDanMod().getDanUpgradeSettleTime())
        sheet.status(text("SETTLED_IN"), timeLeft(seasonMod().getSeasonActivityData()["DanUpgradeSettleTime"]));
    // The settlement row exists only while it can be claimed, so its state is fixed and needs no
    // lookup.
    if (seasonDanMod().getSeasonDanSettleAccountFlag())
        sheet.row(
            taskRow(text("SETTLEMENT", {{"{name}", danName(dan)}}), {}, {}, StepState::claimable, claimSettlement));
    showBubble(sheet);
    sheet.row(broadcastRow());
    sheet.rows(seasonDanMod().getSortSeasonDanAwardTaskList(), danRow);

    // Around a change of season the rewards of the old one can still be fetched.
    for (const Value& season : seasonMod().getLoginData()["SeasonDataList"].items())
        if (const Value id = season["SeasonId"]; !isSameId(id, entered) && !seasonMod().checkSeasonStageIsEnd(season))
            sheet.button({.label = seasonName(id),
                .run = [id](const Done& done) { enter(id, done.thenFetch()); },
                .style = Action::plain,
                .hasDot = hasIconMark(id)});
    sheet.button({.label = words("SEASON", "SAESON_CONSTANT_TOP"),
        .run = [] { enterSeasonRewards(); },
        .hasDot = seasonConstantMod().getConstantAwardStat()});
    showWayToPageants(sheet);
}

// Challenges

void fetchChallenges(const Done& done) {
    // Runs after both classes of tasks have arrived. Each kind is worked out before the common
    // mark is set, and only then does the page go on.
    const auto renewRed = [done](const Value&) {
        for (const int kind : {1, 2}) seasonTaskMod().getSeasonChallengeActivityRed(kind);
        seasonTaskMod().setSeasonChallengeActivityRed();
        done();
    };
    // The second request waits for the reply to the first. Sent side by side, the red mark could
    // be set from one class alone.
    seasonTaskMod().getSeasonTaskData(
        ofSeason, [renewRed](const Value&) { seasonTaskMod().getSeasonTaskData(ofEvents, renewRed); });
}

// A task without AchieveData shows no progress, rather than one of 0 towards the goal. The class
// is captured because the claim needs it besides the ChallengeId.
Row challengeRow(int taskClass, const Value& task) {
    const std::int64_t goal = task["ProgressValue"].integer();
    const Progress progress = task["AchieveData"] ? Progress{task["AchieveData"].integer(), goal} : Progress();
    return taskRow(taskName(seasonTaskMod().getSeasonChallengeTaskTypeCfg(taskClass, task["TaskType"]), goal), progress,
        task["AwardList"], claimState(task["AwardStatus"]), [taskClass, id = task["ChallengeId"]](const Done& done) {
            seasonTaskMod().getSeasonTaskAward(id, taskClass, done.thenFetch());
        });
}

void showChallenges(Sheet& sheet) {
    showBanner(sheet);
    // A class without tasks gets no heading.
    for (const int taskClass : {ofSeason, ofEvents}) {
        const Value tasks = seasonTaskMod().getSortSeasonChallengeTaskList(taskClass);
        if (tasks.size() > 0) sheet.heading(text(taskClass == ofSeason ? "SEASON_TASKS" : "EVENT_TASKS"));
        sheet.rows(tasks, [taskClass](const Value& task) { return challengeRow(taskClass, task); });
    }
}

// Lottery

Action drawButton(int draws) {
    // The number of draws is not among the arguments of lottery, so it has to be set beforehand.
    // The reply sorts what was won into three lists, which are joined for one box.
    const auto draw = [draws](const Done& done) {
        seasonLotteryMod().setLotteryChooseTimes(draws);
        seasonLotteryMod().lottery(1, done.after([](const Value& reply) {
            awardBox({.awards = joined({reply["RareAwardList"], reply["CritAwardList"], reply["CommonAwardList"]})});
        }));
    };
    // An item is written as type, id and amount, so the cost of ten draws is ten tickets. With 7
    // tickets a single draw is allowed and the ten are refused.
    const Value cost = Value::list({ITEMTYPE::SEASON_LOTTERY, ticket, draws});
    const bool canPay = itemMod().getItemNum(ITEMTYPE::SEASON_LOTTERY, ticket) >= draws;
    return {.label = text(draws == 1 ? "DRAW" : "DRAW_TEN"),
        .run = draw,
        .refusal = canPay ? "" : common("LACK", {{"{name}", itemName(cost)}}),
        .cost = cost};
}

void showLottery(Sheet& sheet) {
    const Value lottery = seasonLotteryMod().getLotteryData();
    // The cells and calAwardWeight use the same joined list, so a position means the same award in
    // both.
    const Value pool = joined({lottery["RareAward"], lottery["CritAward"], lottery["CommonAward"]});
    showBanner(sheet);
    sheet.holding(ITEMTYPE::SEASON_LOTTERY, ticket);
    sheet.numberedCells(pool.size(), [pool](int position) {
        const Value row = pool[position], award = Value::list({row[1], row[2], row[3]});
        // The weight is a share of the whole and is made a percentage here: 0.025 becomes 2.5.
        const double odds = getNumFormPrecision(100 * SeasonLotteryMod::calAwardWeight(pool, position), 3);
        return Cell{Icon::item(award), itemName(award), percentConversion(odds)};
    });
    for (const int draws : {1, 10}) sheet.button(drawButton(draws));
}

// Once a day, until it is claimed.
void offerDanReward() {
    // The day's mark is set only when there is a settlement to offer, so an entry without one does
    // not use up the day. Once it is set, later entries that day open nothing.
    const LocalMarks marks("season");
    if (!seasonConstantMod().getConstantSettlement() || marks.getToday("danReward")) return;
    marks.setToday("danReward");
    enterSeasonRewards();
}

// It is asked for by its id: the award of a season that has just ended is offered only to whoever enters the new one.
void enterCurrent(const Done& done) {
    // Whatever is to be told or offered hangs on the reply, since the dan and the settlement are
    // read from data that entering brings.
    enter(seasonMod().getLoginData()["CurSeason"], done.after(tellOfDan).after(offerDanReward));
}

// Gathers the things that wait on the first tab: risen dans, the herald, pageants, the settlement
// and the season rewards. A new row there that can wait for the player needs its test here as
// well.
bool hasDanNews() {
    return isRed("DanUpgradeRed") || isRed("seasonBroadcast") || isRed("PageantRed") ||
           seasonDanMod().getSeasonDanSettleAccountFlag() || seasonConstantMod().getConstantAwardStat();
}

// The pushes are handed to the red packet module, while the events under refreshOn have the page
// drawn again. The page ends when the season may no longer be entered, and on closing the state of
// the icon is refreshed, which the entrance shows.
Page seasonPage() {
    return {.title = words("ENTRANCES", "SEASON"),
        .tabs = {{text("DANS"), showDans, [](const Done& done) { seasonDanMod().getSeasonDanAwardCfg(done); },
                     hasDanNews},
            {text("CHALLENGES"), showChallenges, fetchChallenges, [] { return isRed("ChallengeRed"); }},
            ranking(SeasonRanking::season), ranking(SeasonRanking::group),
            {text("LOTTERY"), showLottery, [](const Done& done) { seasonLotteryMod().enterLottery(done); },
                [] { return itemMod().getItemNum(ITEMTYPE::SEASON_LOTTERY, ticket) > 0; }},
            celebration(), wardrobe()},
        .fetch = enterCurrent,
        .rules = [] { notice({.title = words("ENTRANCES", "SEASON"), .text = text("RULES")}); },
        .refreshOn = {"update_season_constant_red", "common_fireWorksGroup_red_insert",
            "cross_season_main_dialog_show_bubble", "cross_season_main_dialog_mini_chat_red"},
        .hears = {{"push301", [](const Value& push) { seasonRedPacketMod().handleSeasonRedPushData(push); }},
            {"push2801", [](const Value& push) { seasonRedPacketMod().handleSeasonRedPush2801Data(push); }}},
        .isOver = [] { return !seasonMod().mayEnter(); },
        .closed = [] { seasonMod().refreshSeasonIconRedStatus(); }};
}

// The entrance can be drawn before the season was entered, so this goes by the login data and the
// marks on the device instead of the flags behind isRed.
bool hasNews() {
    for (const Value& season : seasonMod().getLoginData()["SeasonDataList"].items())
        if (hasIconMark(season["SeasonId"])) return true;
    return seasonConstantMod().getConstantAwardStat();
}

// Both objects do their work when they are constructed at the start of the program. The entrance
// finds the page by its scene name, so the two must use the same constant.
const PageName name(seasonScene, seasonPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ENTRANCES", "SEASON"},
    .glyph = "glyph_medal",
    .order = 7,
    .scene = seasonScene,
    .isShown = [] { return seasonMod().mayEnter(); },
    .hasRedDot = hasNews,
    .events = {"ui_update_season_btn", "update_season_constant_red"}});
}
