/*
 * Builds the page of a dice game with a desk to throw at and two lists of achievements, and
 * registers it with its entrance. Fetching the page enters the game and then looks for awards not
 * yet collected. A throw only sends a request; its reply comes back as an event the page hears,
 * and real and trial throws both end in the dice popup. A throw is refused once play is over,
 * while awards wait to be chosen, or when there is nothing to pay with.
 */
#include "enum/ACTIVITY_CLASS.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/games/gambling/GamblingMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/gambling/DiceBowl.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "ui/GameUi.h"

using namespace page;

namespace {
constexpr const char* scene = "scene.gambling.gamblingScene";

GamblingMod& game() { return gamblingMod(); }
std::string text(Key key, const Value& values = {}) { return words("GAMBLING", key, values); }
// Lasts until the awards end, while isPlayOver() also goes by the end of the activity. In between,
// the page stays open for collecting but not for throwing.
bool isRunning() { return isNowBetween(game().getActivityStartTime(), game().getAwardEndTime()); }

std::int64_t deskLevel() { return game().getGamblingData("Lv").integer(1); }
std::string deskName(std::int64_t level) { return text("DESK", {{"{num}", level}}); }

// Shared by real throws and trials. The rule decides both the sound and the name of the result.
void showDice(const Value& thrown, const std::string& about) {
    const Value rule = thrown["RuleId"];
    musicMod().play("dice_result", rule);
    openView<DiceBowl>(DiceBowl::Throw{.faces = thrown["table"],
        .counting = thrown["showNum"].within(0, 6),
        .name = GamblingMod::getMoonRule(rule)["Name"].text(text("RESULT")),
        .text = about,
        .awards = tableOr(thrown["AwardList"])});
}

void showThrow(const Value& reply) {
    game().setAwardHistory(reply["AwardList"]);
    game().haveAwardNotGet();    // the throw counts among the feats
    // Texts count from 1: the second one introduces the score gained, the fourth is for trials.
    std::string about = filled(textsOf("GAMBLING")["AWARD_BOX"][2]) + amount(reply["AddScore"]);
    // The reply only tells that there is a new desk. Its level is read from the module, which must
    // know it by the time the event arrives.
    if (reply["hasNewDesk"]) about += "\n" + text("CONGRATULATIONS", {{"{deskName}", deskName(deskLevel())}});
    showDice(reply, about);
}

// A trial leaves the award history and the achievements alone and tells no score.
void showTrial(const Value& thrown) { showDice(thrown, filled(textsOf("GAMBLING")["AWARD_BOX"][4])); }

Cell awardCell(const Value& entry) {
    return {Icon::item(entry["Item"]), itemName(entry["Item"]),
        entry["PoolClass"] == GamblingMod::rare ? text("RARE") : ""};
}

Action chooseButton() {
    const auto choose = [](const Done& done) {
        // The module names the desk to choose from; it is not taken from deskLevel().
        const Value awards = GamblingMod::getDeskAwardCfg(game().deskToChooseFrom());
        // The player must take exactly this many, and never more than there are: with three to
        // choose and two on offer, both are taken.
        const int count = std::min(game().awardsToChoose(), awards.size());
        const auto claim = [done](const Value& chosen) {
            const Value indexes = Value::table();
            // The server is told the `index` of each chosen award, not the item.
            for (const Value& entry : chosen.items()) indexes.push(entry["index"]);
            game().chooseItem(
                indexes, done.after([](const Value& reply) { game().setAwardHistory(reply["AwardList"]); }));
        };
        pickSeveral({.title = text("CHOOSE"), .among = awards, .least = count, .most = count}, awardCell, claim);
    };
    return {.label = text("CHOOSE"), .run = choose, .hasDot = true};
}

bool hasLimitedCoupon() { return game().getGamblingData("MoonVoucherLimitGoodsNums").integer() > 0; }

// The server tells it to whoever comes, and not to whoever stays.
bool isPlayOver() { return game().dialogType() == GamblingMod::over || hasPassed(game().getActivityEndTime()); }

// An empty answer means that the throw may go ahead. The reasons are tried in order, so an ended
// game is named before a pending choice, and that before a lack of tokens.
std::string whyNotThrow() {
    if (isPlayOver()) return words("DAILY_EVENT", "PLAY_OVER");
    if (game().awardsToChoose() > 0) return filled(textsOf("GAMBLING")["TIPS"][4][1]);
    // One limited coupon or one token is enough, and only one of the two is needed.
    const bool canPay = hasLimitedCoupon() || itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, GamblingMod::tokenId) > 0;
    return canPay ? "" : words("TIPS", "GOODS_LACK");
}

// Coupons that expire with the game go first.
void throwDice(const Done& done) { game().normalGambling(int(hasLimitedCoupon()), done); }

// The game may have opened since the page was fetched.
void askAndThrow(const Done& done) {
    // Entering again renews the data, so the reasons are judged on the reply and not on what the
    // page knew when it was drawn. On a refusal no throw takes `done` over, so it is called here.
    game().enterGambling([done](const Value&) {
        const std::string refusal = whyNotThrow();
        if (refusal.empty()) return throwDice(done);
        Module::toast(refusal);
        done();
    });
}

Action throwButton() {
    // While the game counts as closed the button carries no refusal, so that it can be pressed and
    // ask again. Otherwise the refusal is settled when the sheet is drawn.
    if (game().dialogType() == GamblingMod::closed) return {text("THROW"), askAndThrow};
    return {.label = text("THROW"), .run = throwDice, .refusal = whyNotThrow()};
}

void showRankAwards(const Done& done) {
    // The id of the ranking is read from the activity data, so that has to be fetched before the
    // detail can be asked for.
    activityMod().askActivityData([done](const Value&) {
        const Value id = activityMod().getRankData(diceRank)["ActivityId"];
        if (!id) return Module::toast(common("NO_RANKING"));
        activityMod().getActivityDetail(id, ACTIVITY_CLASS::RANK, done.after([](const Value& record) {
            // An award may have been taken in the dialog, so the module looks for remaining ones
            // when it closes.
            showRankAwardDialog(
                {.activityCfg = {{record, "rank_activity"}}, .closeListener = [] { game().haveRankAwardNotGet(); }});
        }));
    });
}

bool hasRankAward() { return bool(game().getGamblingData("RankRed")); }

void showDesk(Sheet& sheet) {
    const std::int64_t level = deskLevel();
    // After the last desk the lookup can give this same desk again. The progress then gets a goal
    // of 0 instead of a score to reach.
    const Value next = GamblingMod::getMoonDesk(level + 1);
    // Once play is over, the time left for collecting awards takes the place of the time left to
    // play.
    if (isPlayOver()) sheet.countdown(common("AWARDS_END_IN"), game().getAwardEndTime());
    else sheet.countdown(common("ENDS_IN"), game().getActivityEndTime());
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, GamblingMod::tokenId);
    sheet.status(text("LIMIT_GAMBLING_GOODS_NAME"), amount(game().getGamblingData("MoonVoucherLimitGoodsNums")));
    sheet.row({.icon = Icon::picture("glyph_dice"),
        .title = deskName(level),
        .progress = {game().getGamblingData("Score").integer(), next["Id"] == level ? 0 : next["NeedScore"].integer()},
        .detail = text("TOTAL_GAIN"),
        .awards = game().getGamblingData("AwardHistory")});
    sheet.heading(text("MAIN_GAIN"));
    sheet.cells(GamblingMod::getDeskAwardCfg(level), awardCell);
    sheet.button(
        {.label = common("RANK_AWARDS"), .run = showRankAwards, .style = Action::plain, .hasDot = hasRankAward()});
    // Needs no callback, as the result comes through the "random_gambling" event.
    sheet.button({text("TRY"), [] { GamblingMod::randomGambling(); }, Action::plain});
    // Appears only while awards wait to be chosen, which is also when whyNotThrow() holds back the
    // next throw.
    if (game().awardsToChoose() > 0) sheet.button(chooseButton());
    sheet.button(throwButton());
}

Row achievementRow(const Value& entry) {
    const Value ofClass = entry["AchievementClass"], row = game().getAchievementCfg(ofClass, entry["Type"]);
    // A `next` of 0 means that no step is left. The row then shows the last step, marked as
    // claimed: with five steps, step 5.
    const int next = GamblingMod::getStarLv(entry["AchieveStatus"]), step = next > 0 ? next : entry["Config"].length();
    const Progress progress{entry["ReachCount"].integer(), entry["Config"][step].integer()};
    // Steps count from 1 here but from 0 in the request, so step 3 is sent as index 2.
    const Value request = {{"AchievementClass", ofClass}, {"AchievementType", entry["Type"]}, {"Index", step - 1}};
    return taskRow(taskName(row, progress.goal), progress, row["AwardList"][step],
        claimState(next == 0, progress.reached >= progress.goal), [=](const Done& done) {
            // After a claim the red dot of this class is worked out anew, as it is after each
            // fetch of the tab.
            game().getAchievementAward(request, done.after([=] { game().getRedPointStatus(ofClass); }), {});
        });
}

// One tab for either class of achievements. Its dot asks for the status with the flag set, while
// fetching and claiming leave the flag out.
Tab achievementTab(int ofClass, const char* label) {
    const auto fetch = [ofClass](const Done& done) {
        game().getMoonAchievement(
            {{"AchievementClass", ofClass}}, done.after([=] { game().getRedPointStatus(ofClass); }), true);
    };
    return {text(label), [=](Sheet& sheet) { sheet.rows(game().getAchievementData(ofClass).first, achievementRow); },
        fetch, [=] { return game().getRedPointStatus(ofClass, true); }};
}

// The results that win something, from the lowest, with the dice that make them.
Value figures() {
    constexpr int lowest = 2, highest = 7;
    const Value lines = Value::table();
    // The texts start at 1 for rule 2 and end at 6 for rule 7. A rule without a name is left out,
    // and the others keep their own text.
    for (int rule = lowest; rule <= highest; rule++)
        if (const std::string name = GamblingMod::getMoonRule(rule)["Name"].text(); !name.empty())
            lines.push(name + ": " + filled(textsOf("GAMBLING")["FIGURES"][rule - lowest + 1]));
    return lines;
}

// The game's story, its figures, its odds, and how to come by coupons.
void showRules() {
    constexpr int firstPrize = 2, lastPrize = 7;
    const Value texts = textsOf("GAMBLING"), story = texts["EULE_TXT"][1], coupons = texts["GET_CARD_BOX"];
    std::string about = story[1].text();
    // Story texts 1 to 7 run together into one paragraph, while 8 and 9 stay paragraphs of their
    // own.
    for (int prize = firstPrize; prize <= lastPrize; prize++) about += " " + story[prize].text();
    const Value paragraphs = Value::list({about, story[8], story[9]});
    gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", texts["EULE_TXT"][2]},
        {"RULE_INTRODUCE", Value::list({{{"TITLE", text("TITLE")}, {"RULES", paragraphs}},
                               {{"TITLE", text("WHAT_WINS")}, {"RULES", figures()}},
                               {{"TITLE", texts["PROTITLE"]}, {"RULES", texts["PROBABILITY"]}},
                               {{"TITLE", coupons["TITLE"]}, {"RULES", coupons["TXT"]}}})}});
}

// Looks only at the two achievement classes. An award from the ranking puts its dot on the dice
// tab and the ranking button instead.
bool hasAnyAward() {
    return game().getRedPointStatus(GamblingMod::personal, true) ||
           game().getRedPointStatus(GamblingMod::serverWide, true);
}

Page gamblingPage() {
    // Uncollected awards are looked for after the reply, so that the answer rests on fresh data.
    const auto fetch = [](Done done) { game().enterGambling(done.after([] { game().haveAwardNotGet(); })); };
    return {.title = text("TITLE"),
        .tabs = {{text("DICE"), showDesk, {}, hasRankAward}, achievementTab(GamblingMod::personal, "MINE"),
            achievementTab(GamblingMod::serverWide, "OF_ALL")},
        .fetch = fetch,
        .rules = showRules,
        .hears = {{"normal_gambling", showThrow}, {"random_gambling", showTrial}},
        .isOver = [] { return !isRunning(); }};
}

// Nothing refers to this object or the next: building them when the program starts is what
// registers the page and its entrance.
const PageName name(scene, gamblingPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"GAMBLING", "TITLE"},
    .glyph = "glyph_dice",
    .order = 300,
    .scene = scene,
    .isShown = isRunning,
    .hasRedDot = hasAnyAward,
    .events = {"ui_update_gambling_btn_visible", "ui_update_gambling_btn_point"}});
}
