/*
 * Builds the page of the jadefish festival, with tabs for casting nets, daily quests,
 * achievements, the shop and gifts, and registers its entrance. The state is kept in three modules
 * for the festival, its quests and its shop; the functions here read it at each drawing and pass
 * the buttons' Done on to them. Opening fetches the main scene and then the daily quests, and each
 * tab but the first has a fetch of its own. Whether casting is still going on decides the
 * countdown, the buttons, the dots and the warning on leaving.
 */
#include "enum/ITEMTYPE.h"
#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/festivals/jadeFish/JadeFishTaskMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/numbers.h"
#include "ui/GameUi.h"

using namespace page;

namespace {
constexpr const char* jadeFishScene = "scene.jadeFish.jadeFishScene";
constexpr int dailyQuests = 1, achievementQuests = 2;    // `TaskClass`

std::string text(Key key, const Value& values = {}) { return words("JADE_FISH", key, values); }
bool isCasting() { return jadeFishMod().getActivityTimeStatue() == JADE_FISH::ONGOING; }

// Creels that are left when casting is over can't be used, so they announce nothing.
bool isAnythingWaiting() {
    // While casting lasts, the module's own flag counts. Afterwards only quests and gifts can
    // light the entrance.
    if (isCasting()) return jadeFishMod().getShowRed();
    return jadeFishMod().getRedDictByKey("TaskRed") || jadeFishMod().getRedDictByKey("GiftRed");
}

void showBanner(Sheet& sheet) {
    // Text and end time are switched by the same test: first the end of casting, then the end of
    // the awards.
    sheet.countdown(common(isCasting() ? "ENDS_IN" : "AWARDS_END_IN"),
        jadeFishMod().getActivityDataByKey(isCasting() ? "EndTime" : "AwardEndTime"));
    for (const int item : {JadeFishMod::creel, JadeFishMod::jadefish})
        sheet.holding(ITEMTYPE::ITEM_ACTIVITY, item, jadeFishMod().itemsId());
}

// Each time so many nets were cast, something precious is sure to be in the last one.
void showPromise(Sheet& sheet) {
    const std::int64_t promised = jadeFishMod().getGuaranteeInfo()["Times"].integer();
    // Also keeps zero out of the division below, as long as the guarantee has not been fetched.
    if (promised <= 0 || !isCasting()) return;
    // With a promise of 50 and 120 casts made, 120 % 50 is 20 and 30 are left. At 149 casts 1 is
    // left, which has a text of its own; at 150 the count starts again at 50.
    const std::int64_t left = promised - jadeFishMod().getRoleDataByKey("LotteryTimes").integer() % promised;
    const Value texts = textsOf("JADE_FISH")["MAIN_SCENE"];
    sheet.paragraph(left == 1 ? filled(texts[12]) : filled(texts[5], {{"{num}", left}}));
}

Action castButton(int casts) {
    // The number must be set first, since usePropsToRaffle is not told how many nets to cast.
    const auto cast = [casts](Done done) {
        jadeFishMod().setChooseTimes(casts);
        jadeFishMod().usePropsToRaffle(done);
    };
    const bool canPay = jadeFishMod().getRaffleCount() >= casts;
    // The end of casting is named before a lack of creels, because getting more would not help
    // then.
    return {.label = text(casts == 1 ? "CAST" : "CAST_TEN"),
        .run = cast,
        .refusal = !isCasting() ? text("CASTING_OVER")
                   : canPay     ? ""
                                : filled(textsOf("JADE_FISH")["MAIN_SCENE"][10]),
        .cost = Value::list({ITEMTYPE::ITEM_ACTIVITY, JadeFishMod::creel, casts})};
}

void showPool(Sheet& sheet) {
    const JadeFishMod::Pool pool = jadeFishMod().getAwardData();
    const auto cellOf = [all = pool.weight](const Value& row) {
        // Each weight is turned into its share of the whole pool: 5 out of 2000 gives 0.25. An
        // empty pool has no weight, and the test avoids dividing by zero.
        const double odds = all > 0 ? getNumFormPrecision(100 * row["Weight"].number() / all, 2) : 0;
        return Cell{Icon::item(row["Award"]), itemName(row["Award"]), percentConversion(odds)};
    };
    showBanner(sheet);
    showPromise(sheet);
    // The rare prizes come first, and their odds are taken from the same total as the others.
    sheet.cells(joined({pool.rare, pool.others}), cellOf);
    for (const int casts : {1, 10}) sheet.button(castButton(casts));
}

void showCatch(const Value& show) {
    // The pointer is null if the event carries no listener of this type, and the box then closes
    // with an empty callback.
    const Callback<>* listener = show["listener"].as<Callback<>>();
    awardBox({.awards = show["AwardList"], .closed = listener ? *listener : Callback<>()});
}

void showDailyQuests(Sheet& sheet) {
    // showAchievements wants the status by quest type, while the server sends a list of quests;
    // the loop turns one into the other.
    const Value quests = jadeFishMod().getJadeFishLoginData()["DailyTaskList"], claimed = Value::table();
    for (const Value& quest : quests.items()) claimed.set(quest["TaskType"].text(), quest["TaskStatus"]);
    // The step of the quest that is claimed is sent as "TaskId", beside its type.
    const auto claim = [](const Value& row, std::int64_t step, Done done) {
        jadeFishTaskMod().getTaskAwards(
            {{"TaskClass", dailyQuests}, {"TaskType", row["TaskType"]}, {"TaskId", step}}, done);
    };
    const auto nameOf = [](const Value& row, std::int64_t goal) {
        return taskName(jadeFishTaskMod().getJadeFishTaskTypeCfg(row["TaskType"], row["ClassId"]), goal);
    };
    showBanner(sheet);
    showAchievements(sheet,
        {.achievements = {jadeFishTaskMod().getDailyTaskCfg(), quests, claimed}, .claim = claim, .nameOf = nameOf});
}

Row achievementRow(const Value& row) {
    const Progress casts{jadeFishTaskMod().getAchieveLotteryTimes(), row["ProgressValue"].integer()};
    const bool isClaimed = containsId(jadeFishTaskMod().getAchieveAwardStateList(), row["AchieveId"]);
    // A claimed achievement is told by its id, whatever the count of casts; the others depend on
    // having reached their goal.
    const StepState state = claimState(isClaimed, casts.reached >= casts.goal);
    return taskRow(text("CAST_NETS"), casts, row["AwardList"], state, [id = row["AchieveId"]](Done done) {
        jadeFishTaskMod().getTaskAwards({{"TaskClass", achievementQuests}, {"TaskId", id}}, done);
    });
}

// Until the page has fetched its tables, a phase seems to have nothing left to do.
bool hasPhaseAward() {
    // The tables must hold rows for the current phase before the check of the module is worth
    // asking.
    JadeFishTaskMod& tasks = jadeFishTaskMod();
    return tasks.getAchieveCfgByStage(tasks.getAchieveStage()).size() > 0 && tasks.checkAchievementRed();
}

void showPhase(Sheet& sheet) {
    const std::int64_t phase = jadeFishTaskMod().getAchieveStage();
    const Value rows = jadeFishTaskMod().getAchieveCfgByStage(phase);
    // The phase counts achievements that were claimed, not those that were merely reached. With 3
    // of 4 claimed, its award stays shut even if the goal of the fourth is met.
    const Progress claimed{jadeFishTaskMod().getAchieveNumByStage(phase), rows.size()};
    const StepState state =
        claimState(jadeFishMod().getRoleDataByKey("IsGetStageAward") != 0, claimed.reached >= claimed.goal);
    showBanner(sheet);
    sheet.rows(rows, achievementRow);
    // If the tables have no record for this phase, the achievements stand without the row for its
    // award.
    if (const Value stage = findRecord(jadeFishTaskMod().getAchieveStageCfg(), {{"StageId", phase}}))
        sheet.row(taskRow(text("PHASE", {{"{num}", phase}}), claimed, stage["AwardList"], state,
            [](Done done) { jadeFishTaskMod().jadeFishStageReward(done); }));
}

Goods goodsOf(const Value& row) {
    // Goods open by floor: with floor 2 unlocked, those of floors 1 and 2 can be bought, and those
    // of floor 3 name the floor they wait for.
    const bool isReached = row["Floor"].integer() <= jadeFishShopMod().getUnlockShopFloor();
    return {.awards = row["AwardList"],
        .price = Value::list({ITEMTYPE::ITEM_ACTIVITY, JadeFishMod::jadefish, row["Cost"]}),
        .left = row["LimitTimes"].integer() - jadeFishShopMod().getRoleSubItemBuyNum(row["ProductId"]),
        .locked = isReached ? "" : text("FLOOR_LOCKED", {{"{num}", row["Floor"]}})};
}

void showGoods(Sheet& sheet) {
    // The count chosen in the shop goes into one request, so several of a kind are bought
    // together.
    const auto buy = [](const Value& row, std::int64_t count, Done done) {
        jadeFishShopMod().jadeFishShopBuyItem({{"ProductId", row["ProductId"]}, {"Count", count}}, done);
    };
    showBanner(sheet);
    showShop(sheet, {jadeFishShopMod().getShopCfg(), goodsOf, buy, jadeFishMod().itemsId()});
}

Row giftRow(const Value& gift) {
    const Value id = gift["GiftId"];
    // With a limit of 1, a gift that was taken once leaves 0 and is shown as done.
    const std::int64_t left =
        gift["LimitTimes"].integer() - jadeFishShopMod().getGiftDataByKey(id)["BuyCount"].integer();
    const auto take = [id](Done done) {
        // The flag is worked out anew only after the reply, and before the awards are shown.
        jadeFishShopMod().jadeFishBuyGiftpack(id, done.after([](const Value& reply) {
            jadeFishShopMod().updateGiftRed();
            awardBox({.awards = reply["AwardList"]});
        }));
    };
    return taskRow(text("FREE_GIFT"), {}, gift["AwardList"], left > 0 ? StepState::claimable : StepState::done, take);
}

void showGifts(Sheet& sheet) {
    constexpr int free = 1;
    showBanner(sheet);
    // Only gifts of type 1 are listed, since giftRow has no price to show.
    sheet.rows(filtered(jadeFishShopMod().getPromotionGiftCfg(), {{"GiftType", free}}), giftRow);
}

void showRules() {
    const Value texts = textsOf("JADE_FISH")["INTRODUCTION_LIST"];
    // Until the guarantee has been fetched, the rules show an ellipsis in place of its number.
    gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", texts[4]}, {"RULE_INTRODUCE", texts[9]}},
        {{"num1", {jadeFishMod().getGuaranteeInfo()["Times"].text("…")}},
            {"num2", {jadeFishShopMod().getShopfloor()}}});
}

// Jadefish can still be spent while the rewards are given.
void warnOfCreels(const Callback<>& leave) {
    // The question comes only when all three hold: casting goes on, it is the last day and creels
    // are left. In each other case leave is called at once; with the question, it is called only
    // on confirming.
    if (!isCasting() || !jadeFishMod().getJadeFishLastDay() || jadeFishMod().getRaffleCount() <= 0) return leave();
    const std::string name = itemName(Value::list({ITEMTYPE::ITEM_ACTIVITY, JadeFishMod::creel}));
    question({.text = filled(textsOf("JADE_FISH")["MAIN_SCENE"][11], {{"{propName}", name}}),
        .confirm = leave,
        .silencedAs = "jadeFishLastDay"});
}

Page jadeFishPage() {
    // Makes the fetch for a tab from its quest class, so that both quest tabs share one request.
    const auto quests = [](int taskClass) {
        return [taskClass](Done done) { jadeFishTaskMod().enterJadeFishTask(taskClass, done); };
    };
    const auto fetch = [](Done done) {
        // The daily quests are asked for after the scene has answered, and done is handed to that
        // second request, so the page counts as fetched only with both.
        jadeFishMod().enterjadeFishScene([done] { jadeFishTaskMod().enterJadeFishTask(dailyQuests, done); });
    };
    const auto closed = [] {
        // Without the quests, what the server said holds.
        if (jadeFishMod().getJadeFishLoginData()["DailyTaskList"].size() > 0) jadeFishTaskMod().updateTaskRed();
        // Comes after the quest flag, so that the main scene's flag is worked out from its newest
        // state.
        jadeFishMod().updateMianSceneRed();
    };
    return {.title = filled(textsOf("JADE_FISH")["POSTER_TIP"][1]),
        .tabs = {{text("NETS"), showPool, {}, [] { return isCasting() && jadeFishMod().getRaffleCount() > 0; }},
            {text("DAILY"), showDailyQuests, quests(dailyQuests), [] { return jadeFishTaskMod().checkDailyRed(); }},
            {common("ACHIEVEMENTS"), showPhase, quests(achievementQuests), hasPhaseAward},
            {common("SHOP"), showGoods, [](Done done) { jadeFishShopMod().enterShopScene(done); },
                [] { return jadeFishShopMod().updateShopRed(); }},
            {text("GIFTS"), showGifts, [](Done done) { jadeFishShopMod().enterGiftShop(done); },
                [] { return bool(jadeFishMod().getRedDictByKey("GiftRed")); }}},
        .fetch = fetch,
        .rules = showRules,
        .hears = {{"jade_fish_play_tag", showCatch}},
        .isOver = [] { return jadeFishMod().judgeInActivity(); },
        .beforeLeaving = warnOfCreels,
        .closed = closed};
}

// The page is registered under the same name that the entrance opens; the two must stay equal.
const PageName name(jadeFishScene, jadeFishPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"JADE_FISH", "ENTRANCE"},
    .glyph = "glyph_fish",
    .scene = jadeFishScene,
    .isShown = [] { return jadeFishMod().getActivityIsOpen(); },
    .hasRedDot = isAnythingWaiting,
    .events = {"ui_update_jade_fish_btn_visible", "ui_update_jade_fish_btn_point"}});
}
