/*
 * Builds the climbing tab of a level: the hours, the vitality, the chosen minister, the next step
 * or a replay, and the awards for steps. Fetching the tab first marks its level as the one entered
 * last, and the award states are then read for that level. Actions go to the climb module, and
 * their replies are followed by a toast, a new red flag or another fetch. What forbids an action
 * is passed along as a text, where an empty one means that it is allowed.
 */
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"
#include "scene/ministerRehearse/rehearsalTabs.h"
#include "scene/page/claimState.h"
#include "scene/page/hours.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/page/vitality.h"
#include "tools/time.h"

using namespace page;

namespace rehearsalPage {
namespace {
using Level = Rehearsal::Level;

// An id of 0 stands for no minister chosen yet.
bool hasMinister() { return own()["MinisterCfgId"].integer() != 0; }

void setProcessRed(bool isWaiting) { ministerRehearseMod().setMinisterRehearseRed({{"ProcessRed", isWaiting}}); }

// On the level that was entered last.
bool hasProcessAward() {
    // Award rows count from 1, so the size is also the last index: three rows are looked at as 3,
    // 2, 1. The first one that is unlocked and not yet claimed settles it.
    for (int index = rehearseClimbMod().getRehearseProcessAward().size(); index > 0; index--)
        if (const auto [isUnlocked, isClaimed] = rehearseClimbMod().geRehearseAwardStaus(index);
            isUnlocked && !isClaimed)
            return true;
    return false;
}

// The flag does not tell on which level an award waits: if not on this one, then on the other.
bool hasLevelDot(Level level) {
    // Say the normal level was entered last and `ProcessRed` is set. If an award waits there, the
    // normal tab has the dot and the advanced one has none. If none waits there, the flag must
    // mean the advanced level, and its tab gets the dot.
    const bool isHere = hasProcessAward();
    return rehearseClimbMod().getLevelTypeFlag() == level ? isHere : isRed("ProcessRed") && !isHere;
}

// The step count is captured when the callback is made, before the request goes out, so that the
// reply can be compared with it. Whether an award was unlocked has to be read before
// `tellStepAward`, which sets that id anew. The player sees one toast: the award if there is one,
// otherwise the crossing if the count has grown.
Done tellingProgress(const Done& done) {
    return done.after([stepsBefore = own()["CurStepCount"].integer()] {
        const bool hasAward = rehearseClimbMod().getMinisterRehearseBreakProssceId() != 0;
        tellStepAward();
        if (!hasAward && own()["CurStepCount"].integer() > stepsBefore) Module::toast(text("CROSSED"));
    });
}

// Replies that name no level bring the state of the normal one: the tab is fetched again after them.
Row ministerRow() {
    const auto choose = [](Done done) {
        pickMinister({}, [done](const Value& id) {
            rehearseClimbMod().getMinisterRehearseChangeMinisterData(id, done.thenFetch());
        });
    };
    // Choosing is refused by the playing times alone. `whyNotNow` would not do here: it answers
    // "choose first" while there is no minister, and so would block the very choice it asks for.
    const std::string tooLate = whyTooLate(ministerRehearseMod().playTimes());
    if (!hasMinister())
        return {.icon = Icon::picture("glyph_minister"),
            .title = text("CHOOSE_FIRST"),
            .actions = {{.label = common("CHOOSE"), .run = choose, .refusal = tooLate}}};
    return {.icon = Icon::minister(own()["MinisterCfgId"]),
        .title = ministerName(own()["MinisterCfgId"]),
        .detail = text("RUN", {{"{steps}", amount(own()["CurStepCount"])}, {"{score}", amount(own()["CurScore"])},
                                  {"{hp}", amount(own()["CurHp"])}}),
        .actions = {{.label = text("CHANGE"), .run = choose, .style = Action::plain, .refusal = tooLate}}};
}

// Without health left the row offers a replay of this level instead of the next ladder. Both are
// refused for the same reasons, those of `whyNotNow`.
Row stepRow(Level level) {
    Row row{.icon = Icon::picture("glyph_steps")};
    if (hasFallen()) {
        row.title = text("RUN_OVER");
        row.actions = {{.label = text("REPLAY"),
            .run = [level](Done done) { rehearseClimbMod().getMinisterRehearseReplay(level, done); },
            .refusal = whyNotNow()}};
        return row;
    }
    row.title = text("NEXT_PLATFORM");
    row.detail = text("HOLD");
    row.actions = {{.label = text("SET_LADDER"), .run = [level] { playLadders(level); }, .refusal = whyNotNow()}};
    return row;
}

// A trick has two limits, the uses that remain and the number held. Used-up tricks are reported
// first: with 0 uses and 3 held the text is `USED_UP`, with 2 uses and 0 held it is `LACK`, and
// with both above 0 the general reasons decide.
Row trickRow(Level level, int number) {
    const Value type = configRow("TcItemType", {{"CfgTable", "TcItemCrossRehearseCheat"}})["ItemType"];
    const Value trick = RehearseClimbMod::getRehearseCheatItem()[number];
    const std::int64_t held = itemMod().getItemNum(type, number, ministerRehearseMod().itemsId());
    const std::int64_t uses = RehearseClimbMod::getRehearseCheatItemRemainTimes(number);
    // `tellingProgress` is called within the action, so the steps it remembers are those at the
    // moment of use and not those at the moment the box was drawn.
    const auto use = [level, number](Done done) {
        rehearseClimbMod().getMinisterRehearseUseCheat(level, number, tellingProgress(done.thenClose()));
    };
    // A remainder below zero is shown as 0.
    return {.icon = Icon::item(Value::list({type, number, held})),
        .title = trick["Name"].text(),
        .detail = trick["EffectDesc"].text(),
        .note = common("LEFT", {{"{num}", amount(std::max<std::int64_t>(uses, 0))}}),
        .actions = {{.label = text("USE"),
            .run = use,
            .refusal = uses <= 0   ? text("USED_UP")
                       : held <= 0 ? common("LACK", {{"{name}", trick["Name"]}})
                                   : whyNotNow()}}};
}

// The index counts from 1 and names the same row in the award table, in the states and in the
// claim.
Row processRow(Level level, int index) {
    const Value row = rehearseClimbMod().getRehearseProcessAward()[index];
    const auto [isUnlocked, isClaimed] = rehearseClimbMod().geRehearseAwardStaus(index);
    // The flag is worked out anew after the claim, since other rows may still wait. With rows 1
    // and 2 unlocked, claiming 1 leaves it set and claiming 2 then clears it.
    const auto claim = [level, index](Done done) {
        rehearseClimbMod().getMinisterRehearseProcessWard(level, index, done.after([](const Value& reply) {
            showAwards(reply);
            setProcessRed(hasProcessAward());
        }));
    };
    return taskRow(text("STEPS_TODAY"), {own()["TodayMaxStepCount"].integer(), row["ProcessValue"].integer()},
        row["AwardList"], claimState(isClaimed, isUnlocked), claim);
}

// The next charge is due one period after the last recovery. The price is that of the next
// purchase, and the last price holds for all later ones: with three prices, a player who has
// bought none pays the first, and one who has bought five pays min(6, 3), the third.
Vitality vitalityForClimb() {
    const Value prices = dataMod().getEnvCfg("CrossRehearseBuyVitCost");
    return {.counter = {{"Remaining", own()["VitData"]["Remaining"]},
                {"MaxRounds", RehearseClimbMod::getMinisterRehearsePowerMax()},
                {"ChargeAt", momentOf(own()["LastRecoverVitTime"]) + RehearseClimbMod::vitalityPeriod()}},
        .isOfUse = !ministerRehearseMod().playTimes().areOver(),
        .refusal = whyNotNow(),
        .price = goldPrice(prices[std::min<std::int64_t>(own()["BuyVitTimes"].integer() + 1, prices.length())]),
        .buy = [](int, std::int64_t, const Done& done) { rehearseClimbMod().getMinisterRehearseBuyVitData(done); }};
}

// The vitality row gets a value made now, while the button gets the function itself and can ask
// for the price and the refusal again.
void showClimb(Sheet& sheet, Level level) {
    showHours(sheet, ministerRehearseMod().playTimes());
    showVitality(sheet, vitalityForClimb());
    sheet.row(ministerRow());
    sheet.row(stepRow(level));
    sheet.numberedRows(
        rehearseClimbMod().getRehearseProcessAward().size(), [level](int index) { return processRow(level, index); });
    sheet.button({text("TRICKS"), [level] { offerTricks(level); }, Action::plain});
    sheet.button(vitalityButton(vitalityForClimb));
}
}

// The order decides which reason is given. During open hours a missing minister is the one
// obstacle; outside them the text tells the award days, when play is over, from other closed
// times, whether or not a minister is chosen.
std::string whyNotNow() {
    if (ministerRehearseMod().checkMinisterRehearseInDailyOpen()) return hasMinister() ? "" : text("CHOOSE_FIRST");
    return text(ministerRehearseMod().checkMinisterRehearseInAward() ? "PLAY_OVER" : "CLOSED");
}

void offerTricks(Level level) {
    const auto show = [level](Sheet& sheet) {
        sheet.numberedRows(
            RehearseClimbMod::getRehearseCheatItem().size(), [level](int number) { return trickRow(level, number); });
    };
    openBox({.title = text("TRICKS"), .tabs = {{.show = show}}});
}

// The id is read for the toast before it is set anew, so that the same unlocking is not told
// twice. The flag is raised here but not lowered; that is left to the claim in `processRow`.
void tellStepAward() {
    if (rehearseClimbMod().getMinisterRehearseBreakProssceId() != 0) Module::toast(text("AWARD_UNLOCKED"));
    rehearseClimbMod().setMinisterRehearseBreakProssceId();
    if (hasProcessAward()) setProcessRed(true);
}

// Both texts get the score of the current run and the one it has beaten. Without a record the
// result is empty, which callers can take as nothing to tell.
std::string recordText() {
    const auto broken = ministerRehearseMod().getMinisterHistoryRank();
    if (broken == Rehearsal::Record::none) return "";
    return text(broken == Rehearsal::Record::ofAll ? "BEST_OF_ALL" : "OWN_BEST",
        {{"{num}", amount(own()["CurScore"])},
            {"{before}", amount(ministerRehearseMod().getMinisterRehearseExceedHistory()["PreviousScore"])}});
}

// The level flag is set before the request goes out, because `hasLevelDot` uses it to know which
// level the award states belong to.
Tab climbTab(Level level) {
    const bool isNormal = level == Rehearsal::normal;
    const auto fetch = [level](Done done) {
        rehearseClimbMod().setLevelTypeFlag(level);
        rehearseClimbMod().getMinisterRehearseMapSceneData(level, done);
    };
    return {text(isNormal ? "NORMAL" : "ADVANCED"), [level](Sheet& sheet) { showClimb(sheet, level); }, fetch,
        [level] { return hasLevelDot(level); }};
}
}
