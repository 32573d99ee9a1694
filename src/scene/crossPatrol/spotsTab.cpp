/*
 * Builds the tab where players fight over spots, along with its box of fight reports. The line-up
 * module decides what the tab shows: first the choice of a group, then of a fighter from that
 * group, and after that the spots themselves. Each spot's button depends on who holds it, and
 * leads to collecting, occupying or fighting. Replies that bring spoils pass through one helper,
 * which turns them into a box before the page is told, and success is then read from the player's
 * own updated data.
 */
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLineUpMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolSpotMod.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/fights.h"
#include "scene/page/listed.h"
#include "scene/page/pageTurner.h"
#include "scene/page/price.h"
#include "tools/firstOf.h"
#include "tools/time.h"

using namespace page;

namespace patrolPage {
namespace {
using Spots = CrossPatrolSpotMod;

Value fighter() { return crossPatrolMod().getPvpRoleData(); }

// The strength is worked out by the cultivate module from the minister's `PvpPow`; the raw number
// is not shown.
std::string strengthOf(const Value& ministerId) {
    const CrossPatrolCultivateMod& ministers = crossPatrolCultivateMod();
    return amount(
        ministers.getCrossPatrolPvpFightNum(ministers.getCrossPatrolCultivateMinisterData(ministerId)["PvpPow"]));
}

// A group can be chosen only if the line-up module's flag for it is set. Even then `whyNotNow` can
// still give a reason against it. The local `fighter` hides the function of that name, which is
// not needed here.
Row groupRow(int group) {
    const CrossPatrolLineUpMod& lineUp = crossPatrolLineUpMod();
    const auto fighter = [](const Value& entry) {
        return ministerName(entry["ministerId"]) + " " + strengthOf(entry["ministerId"]);
    };
    return {.icon = Icon::picture("glyph_friends"),
        .title = text("GROUP", {{"{num}", group}}),
        .detail = listed(lineUp.getCrossPatrolSortGroupMinister(group), fighter),
        .actions = {{.label = common("CHOOSE"),
            .run = [group](Done done) { crossPatrolLineUpMod().getCrossPatrolPvpSelectGroupData(group, done); },
            .refusal = lineUp.getCrossPatrolGroupChooseFlag(group) ? whyNotNow() : text("NOBODY_FREE")}}};
}

Row fighterRow(const Value& entry) {
    const Value id = entry["ministerId"];
    // Only a minister in the `NORMAL` state can be picked; the others stay listed, with a reason
    // on the button.
    const bool isFree = entry["sortId"] == CROSS_PATROL::PVP_SELECT_FUNC_MINISTER_STATUS::NORMAL;
    return {.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = text("STRENGTH") + " " + strengthOf(id),
        .actions = {{.label = common("CHOOSE"),
            .run = [id](Done done) { crossPatrolLineUpMod().getCrossPatrolPvpSelectMinisterData(id, done); },
            .refusal = isFree ? whyNotNow() : text("NOT_FREE")}}};
}

// The list is made even if the page has gone, since making it credits the coins.
Reply showingSpoils(const Done& done, Callback<Box> show) {
    return [=](const Value& reply) {
        const Box box = boxOf(crossPatrolSpotMod().getCrossPatrolAwardList(reply));
        done.after([=] { show(box); })();
    };
}

void collect(Done done) { crossPatrolSpotMod().getCrossPatrolPvpGetOccupyPointAward(showingSpoils(done, awardBox)); }

Action spotButton(const Value& spotId, const Value& holder) {
    const Spots& spots = crossPatrolSpotMod();
    const Spots::Holder whose = spots.getCrossPatrolOccupyStatus(holder);
    if (whose == Spots::Holder::player) {
        // The same flag enables the button and sets its dot, so the dot cannot show on a button
        // that refuses.
        const bool canCollect = spots.getCrossPatrolHaveGuardAwardFlag() > 0;
        return {.label = text("COLLECT"),
            .run = collect,
            .refusal = canCollect ? "" : common("NOTHING_TO_CLAIM"),
            .hasDot = canCollect};
    }
    const bool isFree = whose == Spots::Holder::nobody;
    // The holder is copied as he was when the row was drawn. His id is sent with the request, or 0
    // if the spot has no `RoleGuid`.
    const auto take = [spotId, isFree, holder, holderId = firstOf({holder["RoleGuid"], 0})](Done done) {
        // The foe's picture is settled before the request, as the data may name another holder
        // once the reply is in.
        const Icon foe = holder["SmallHeadId"] ? Icon::player(holder) : Icon();
        const auto show = [spotId, isFree, foe](const Box& box) {
            // The outcome is not taken from the reply but from the player's own data: he has won
            // if his `OccupySpot` is now this spot. A spot drawn as free that did not become his
            // ends in the fight box as a loss.
            const bool isTaken = isSameId(fighter()["OccupySpot"], spotId);
            if (isFree && isTaken) awardBox(box);    // of the spot that he has left, if he held one
            else fightBox(isTaken, box, {.foe = foe});
        };
        crossPatrolSpotMod().getCrossPatrolPvpOccupyPointData(spotId, holderId, showingSpoils(done, show));
    };
    return {.label = text(isFree ? "OCCUPY" : "FIGHT"),
        .run = take,
        .style = isFree ? Action::main : Action::danger,
        .refusal = Spots::whyNoFight()};
}

// The name text is chosen by the kind of holder and then filled with his nickname. The note about
// protection appears only while the spot has some, with the time that remains.
Row spotRow(const Value& spot) {
    const Spots& spots = crossPatrolSpotMod();
    const Value id = spot["SpotId"], type = Spots::getCrossPatrolSpotCfg(id), holder = spots.getCrossPatrolSpotData(id);
    const Spots::Holder whose = spots.getCrossPatrolOccupyStatus(holder);
    const std::string name = filled(
        textsOf("CROSS_PATROL")["PAGE"]["HOLDER"][whose], {{"{name}", holder["NickName"].text(common("NAMELESS"))}});
    const auto [protection, left] = spots.getCrossPatrolMinisterProtectStatus(id);
    return {.title = text("SPOT", {{"{num}", id}, {"{holder}", name}}),
        .detail =
            text("YIELD", {{"{num}", amount(type["OccupyCoin"])}, {"{time}", timeSpan(type["OccupyTime"].integer())}}),
        .note = protection == Spots::unprotected ? "" : text("PROTECTED", {{"{time}", formatTime(left)}}),
        .awards = type["OccupyAwardList"],
        .actions = {spotButton(id, holder)},
        .isMarked = whose == Spots::Holder::player};
}

// Sent next to the page number when the player's own reports are asked for.
enum History { ownFights = 1 };

// A `FightResult` of 1 means that the attacker took the spot; any other value is told as the
// defender holding it.
Row reportRow(const Value& report) {
    const Value names = {{"{name}", report["AtkNickName"].text(common("NAMELESS"))},
        {"{other}", report["DefNickName"].text(common("NAMELESS"))}, {"{num}", report["SpotId"]}};
    return {.title = text(report["FightResult"] == 1 ? "SPOT_TAKEN" : "SPOT_HELD", names),
        .note = dateToString2(report["FightTime"], DateForm::dateAndTime)};
}

void showReports(Sheet& sheet) { sheet.rows(sheet.fetched["ReportList"], reportRow); }

void openReports() {
    constexpr int pageSize = 10, newest = 49;
    // The number is shared, since it must outlive this function and be the same for the page
    // turner, which gets it when the reports are shown, and for the fetch, which reads it at each
    // request.
    const auto number = std::make_shared<int>(1);
    const auto showOwn = [number](Sheet& sheet) {
        showReports(sheet);
        // With 10 reports the page is full and there may be another; with 9 it is surely the last.
        // A last page of exactly 10 cannot be told from one with more behind it.
        showPageTurner(sheet, number, sheet.fetched["ReportList"].size() >= pageSize);
    };
    const auto fetchOwn = [number](Done done) {
        crossPatrolSpotMod().getCrossPatrolPvpGetReportData(*number, ownFights, done);
    };
    const auto fetchAll = [](Done done) { crossPatrolSpotMod().getCrossPatrolRealTimeSituation(newest, done); };
    open({.title = text("REPORTS"),
        .tabs = {{.label = text("MY_FIGHTS"), .show = showOwn, .fetch = fetchOwn},
            {.label = text("ALL_FIGHTS"), .show = showReports, .fetch = fetchAll}}});
}

// The two buttons are independent: ending the rest needs a resting fighter, while protection needs
// a spot that the player holds, whether he rests or not.
void offerHelp(Sheet& sheet, bool isResting) {
    if (isResting)
        sheet.button({.label = text("END_REST"),
            .run = [](Done done) { crossPatrolSpotMod().getCrossPatrolPvpClearCountDown(done); },
            .style = Action::danger,
            .refusal = Spots::whyClosed(),
            .cost = crossPatrol::getCrossPatrolConstantValue("PVP_REFRESH_COST")[1]});
    if (!crossPatrolSpotMod().getCrossPatrolOccupySpotFlag()) return;
    const Value seconds = crossPatrol::getCrossPatrolConstantValue("ADVANCED_PROTECT_TIMES");
    // When the flag is set, the player gets a different question. It also goes without the
    // `patrolGuard` key, so having silenced the ordinary question does not silence this one.
    const bool isWasted = crossPatrolSpotMod().getCrossPatrolUseGuardItemTipFlag(seconds.integer());
    sheet.button({.label = text("PROTECT"),
        .run = [](Done done) { crossPatrolSpotMod().getCrossPatrolPvpUseGuardItem(1, done); },
        .style = Action::plain,
        .refusal = Spots::whyClosed(),
        .question = text(isWasted ? "PROTECT_PAST_CLOSE" : "USE_GUARD", {{"{time}", formatTime(seconds.integer())}}),
        .silencedAs = isWasted ? "" : "patrolGuard",
        .cost = priceOf(CrossPatrolSpotMod::protectSpot)});
}

// Whether a spot that is taken now would be protected.
void showProtection(Sheet& sheet) {
    const std::int64_t lasts = crossPatrol::getCrossPatrolConstantValue("COMMON_PROTECT_TIME").integer();
    // Nothing is said if the configured time is 0 or less, or while `getCrossPatrolPvpTips` holds.
    if (lasts <= 0 || crossPatrolMod().getCrossPatrolPvpTips()) return;
    const auto [period, left] = crossPatrolSpotMod().getCrossPatrolProtectTimeStatus();
    // Inside the period the text tells how long a protection lasts; outside it, the `left` time
    // that came with the status. The period also picks the sentence, so the two must be read from
    // the same call.
    const std::string time = period == Spots::insideIt ? timeSpan(lasts) : formatTime(left);
    sheet.status(text("TAKEN_NOW"), filled(textsOf("CROSS_PATROL")["PAGE"]["PROTECTION"][period], {{"{time}", time}}));
}

void showSpots(Sheet& sheet) {
    using namespace CROSS_PATROL::PVP_SHOW_INDEX;
    const CrossPatrolLineUpMod& lineUp = crossPatrolLineUpMod();
    showHours(sheet, crossPatrolMod().spotTimes());
    // Both choices return early, so status lines, spots and buttons appear only when neither is
    // pending. The group comes before the fighter, because the list of fighters is read from the
    // chosen group.
    switch (lineUp.getCrossPatrolPvpMainShow()) {
    case SELECT_GROUP_SCENE:
        sheet.heading(text("CHOOSE_GROUP"));
        return sheet.numberedRows(own()["GroupData"].length(), groupRow);
    case SELECT_MINISTER_SCENE:
        sheet.heading(text("CHOOSE_FIGHTER"));
        return sheet.rows(lineUp.getCrossPatrolSortGroupMinister(lineUp.getCrossPatrolChooseGroup()), fighterRow);
    }
    // Read once and used twice: the status line says whether the fighter rests, and `offerHelp`
    // offers to end that rest.
    const Value restsUntil = fighter()["NextFightTime"];
    sheet.status(ministerName(lineUp.getCrossPatrolChooseMinister()),
        hasPassed(restsUntil) ? text("READY") : text("RESTS", {{"{time}", timeLeft(restsUntil)}}));
    sheet.status(text("COINS"), amount(own()["Coin"]));
    showProtection(sheet);
    sheet.rows(crossPatrol::getCrossPatrolCfg("TcCrossPatrolSpot"), spotRow);
    offerHelp(sheet, !hasPassed(restsUntil));
    sheet.button({text("REPORTS"), openReports, Action::plain});
}
}

// The last function uses the same flag as the collect button, so the tab is marked when there is
// something to collect.
Tab spotsTab() {
    return {text("SPOTS"), showSpots, [](Done done) { crossPatrolLineUpMod().getCrossPatrolPvpData(done); },
        [] { return crossPatrolSpotMod().getCrossPatrolHaveGuardAwardFlag() > 0; }};
}
}
