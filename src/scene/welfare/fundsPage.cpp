// The funds that are sold for a time, each with a minister or a consort as its prize: a tab for each.
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/rewards/welfare/GeneralFundMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/SceneManager.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/welfare/welfarePieces.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

#include <algorithm>

using namespace page;
using namespace welfare;

namespace {
// The page, its entrance and the poster find each other by this name.
constexpr const char* fundsScene = "scene.welfare.fundsScene";
constexpr int inPerson = 1, itemsInstead = 2;    // how the prize is taken
using Kind = LimitFundMod::Kind;

// What showHead needs of a fund, whichever module it comes from: showLimitFund and showGeneralFund
// each fill one, so both sorts look alike.
struct Fund {
    std::string name;
    Value end;
    bool isBought;
    Action buy;
    Progress points;
    bool canCollect;
    Deed collect;
};

// The last award of a fund, which the player picks himself. `offered` holds ids, and `chosen` is
// one of them, or reads as 0 while nothing is picked. `choose` sends the pick and `claim` asks for
// the prize.
struct Prize {
    bool isConsort = false;
    Value offered, chosen;
    bool isClaimed;
    std::function<void(const Value& id, Done)> choose;
    Deed claim;
};

Row prizeRow(const Fund& fund, const Prize& prize) {
    // Copies the flag alone, so the picker can use this after the `prize` reference has gone.
    const auto cellOf = [isConsort = prize.isConsort](const Value& id) {
        return isConsort ? Cell{Icon::consort(id), consortName(id)} : Cell{Icon::minister(id), ministerName(id)};
    };
    // The deed runs long after this function has returned; [=] copies the Prize behind the
    // reference, not the reference.
    const auto choose = [=](Done done) {
        pickOne({.title = text("CHOOSE_PRIZE"), .among = prize.offered}, cellOf,
            [choose = prize.choose, done](const Value& id) { choose(id, done); });
    };
    const bool isChosen = prize.chosen.integer() != 0;
    // Points alone are not enough: with 1000 of 1000 points the prize is still ahead if the fund
    // isn't bought or no prize is picked.
    const bool isReached = fund.isBought && isChosen && fund.points.reached >= fund.points.goal;
    Row row = taskRow(text("PRIZE"), fund.points, {}, claimState(prize.isClaimed, isReached), prize.claim);
    row.icon = isChosen ? cellOf(prize.chosen).icon : Icon::picture("mark_unknown");
    row.detail = isChosen ? cellOf(prize.chosen).label : text("NOT_CHOSEN");
    // Put in at the front, so it stands before any button taskRow has made, and works as well when
    // there is none.
    row.actions.insert(row.actions.begin(), {common("CHOOSE"), choose, Action::plain});
    return row;
}

// The row for today's points and the offer take each other's place, depending on the purchase. The
// prize row is there in both cases, so the prizes can be seen before paying.
void showHead(Sheet& sheet, const Fund& fund, const Prize& prize) {
    sheet.countdown(common("ENDS_IN"), fund.end);
    sheet.status(text("FUND_POINTS"), amount(fund.points.reached));
    // The second argument is always true, so these points are either waiting or taken, never
    // ahead.
    if (fund.isBought)
        sheet.row(taskRow(text("TODAYS_POINTS"), {}, {}, claimState(!fund.canCollect, true), fund.collect));
    else sheet.row({.title = fund.name, .detail = text("FUND_HOW"), .actions = {fund.buy}});
    sheet.row(prizeRow(fund, prize));
}

std::string nameOf(Kind kind) { return text(kind == LimitFundMod::emperorFund ? "EMPEROR_FUND" : "CONSORT_FUND"); }

// Turns the server's record of a limited fund into a Prize. Kind, fund id and pick are copied into
// the deeds, which therefore act on what was shown.
Prize prizeOf(Kind kind, const Value& record) {
    const bool isConsort = kind == LimitFundMod::consortFund;
    const Value id = record["FundId"], chosen = record["ChooseGoods"]["Id"];
    const auto claim = [=](Done done) {
        // Looked up when the claim is pressed, not when the row is drawn, since the player may
        // have won the same person elsewhere in between. Whoever is there already is claimed as
        // strengthening, anyone else in person.
        const bool isAtCourt(isConsort ? haremMod().getConcubineInfo(chosen) : ministerMod().getMinisterInfo(chosen));
        limitFundMod().getActiveBossAward(kind, id, isAtCourt ? LimitFundMod::strengthening : inPerson, chosen, done);
    };
    // Only whether the prize is taken comes from the server's state; whether it is reached,
    // prizeRow works out from the points.
    return {.isConsort = isConsort,
        .offered = limitFundMod().getLimitFundCfg(kind)["UltimateAwardList"],
        .chosen = chosen,
        .isClaimed = claimState(record["ChooseGoodsStatus"]) == StepState::done,
        .choose = [=](const Value& prize, Done done) { limitFundMod().chooseBossId(kind, id, prize, done); },
        .claim = claim};
}

// The server may have taken the fund away, or put the next one in its place.
bool isOnSale(Kind kind, const Value& id) {
    // Compares the id the button was made with to the present one. If fund 3 gives way to fund 4,
    // a button made for 3 is off sale although the kind still has a running fund.
    return isSameId(limitFundMod().getLimitFundData(kind)["FundId"], id) &&
           !hasPassed(limitFundMod().getFundEndTime(kind));
}

// Used for the row and for the tab's dot, so the two can't disagree. Without a purchase there is
// nothing to collect.
bool hasPointsToday(Kind kind) {
    return limitFundMod().getFundStatus(kind) != 0 &&
           limitFundMod().getLimitFundData(kind)["CanReceiveLoginFund"].integer() != 0;
}

void showLimitFund(Sheet& sheet, Kind kind) {
    const Value record = limitFundMod().getLimitFundData(kind), cfg = limitFundMod().getLimitFundCfg(kind);
    // Taken once and copied into the deeds below, so each names the fund that was on the sheet
    // when it was drawn.
    const Value id = record["FundId"];
    // The values are those of this drawing, but the buy button's two questions go back to the
    // module, because the fund may be bought or end while the sheet is open.
    const Fund fund{.name = nameOf(kind),
        .end = limitFundMod().getFundEndTime(kind),
        .isBought = limitFundMod().getFundStatus(kind) != 0,
        .buy = store::buyButton(
            {productOf(welfareMod().getEmperorFundRechargeInfo(cfg["Amount"]), nameOf(kind), {kind, id}),
                [=] { return isOnSale(kind, id); },
                store::onceUnless([kind] { return limitFundMod().getFundStatus(kind) != 0; })}),
        .points = {record["CurrentFund"].integer(), record["UltimateTotalFund"].integer()},
        .canCollect = hasPointsToday(kind),
        .collect = [=](Done done) { limitFundMod().getLoginActiveAward(kind, id, done); }};
    showHead(sheet, fund, prizeOf(kind, record));
    // All rows measure the same total against their own goal: with 300 points, goals of 200 and
    // 500 show 300 each time. Whether a row can be claimed comes from the server's
    // FundAwardStatus, not from these points. `task` indexes the three lists and is also what the
    // claim sends.
    sheet.numberedRows(cfg["TaskAwardList"].length(), [=, reached = fund.points.reached](int task) {
        return taskRow(text("GATHER"), {reached, cfg["TaskFundList"][task].integer()}, cfg["TaskAwardList"][task],
            claimState(record["FundAwardStatus"][task]),
            [=](Done done) { limitFundMod().getActiveTaskAward(kind, id, task, done.after(showClaimed)); });
    });
}

// Goes from the activity to its theme and from there to the configured name. The result is the
// tab's label as well as what the poster passes to fundsPage, so both must keep using this
// function.
std::string nameOfGeneralFund(const Value& id) {
    return GeneralFundMod::getThemeCfg(generalFundMod().getThemeIdByActivityId(id))["Name"].text(text("GENERAL_FUND"));
}

bool isRunning(const Value& activity) { return activity["ActivityStatus"] == 1 && !hasPassed(activity["EndTime"]); }

void showGeneralFund(Sheet& sheet, const Value& id) {
    const GeneralFundMod& funds = generalFundMod();
    const Value role = funds.getRoleDataByActivity(id), cfg = funds.getMinisterFundCfg(id);
    const std::string name = nameOfGeneralFund(id);
    // Today's points can be collected unless the time of the last collection falls on today.
    const Fund fund{.name = name,
        .end = funds.getGeneralEndTime(id),
        .isBought = role["IsPurchase"].integer() != 0,
        .buy = store::buyButton({productOf(welfareMod().getGeneralFundRechargeInfo(cfg["Amount"]), name, {id}),
            [id] { return isRunning(generalFundMod().getThemeFundData(id)["ActivityData"]); }, store::onceUnless([id] {
                // Asked of the module again, since `role` is only the state at the time of
                // drawing.
                return generalFundMod().getRoleDataByActivity(id)["IsPurchase"].integer() != 0;
            })}),
        .points = {funds.getCumulativeActiviness(id), funds.getUltimateByActivity(id)},
        .canCollect = !isToday(funds.getDailyActivenessTime(id)),
        .collect = [id](Done done) { generalFundMod().updateActiveness(id, 1, 0, done); }};
    // A player for whom the module reports a repeat gets items in place of the person. Unlike in
    // prizeOf, this is settled when the sheet is drawn.
    const int awardType = funds.getIsRepeatRole(id) ? itemsInstead : inPerson;
    showHead(sheet, fund,
        {.isConsort = false,
            .offered = cfg["UltimateAwardList"],
            .chosen = role["UltimateAward"],
            .isClaimed = claimState(role["UltimateAwardStatus"]) == StepState::done,
            .choose = [id](const Value& prize, Done done) { generalFundMod().updateUltimateAward(id, prize, done); },
            .claim = [=](Done done) { generalFundMod().getUltimateAward(id, awardType, done); }});
    // Two lists side by side: entry `stage` of `activeness` is the goal for entry `stage` of
    // `awards`.
    const GeneralFundMod::Stages stages = funds.getStageAwardList(id);
    sheet.numberedRows(stages.awards.length(), [=, reached = fund.points.reached](int stage) {
        return taskRow(text("GATHER"), {reached, stages.activeness[stage].integer()}, stages.awards[stage],
            claimState(generalFundMod().getAwardState(id)[stage]),
            [=](Done done) { generalFundMod().getActivenessAward(id, stage, screenMiddle, done); });
    });
}

// Serves the page as well as the entrance's visibility and red dot, so the entrance is there just
// when a fund has a tab. The limited funds come first, then the general ones in the module's
// order.
std::vector<Tab> runningFunds() {
    std::vector<Tab> tabs;
    limitFundMod().getAllLimitFundData();    // a finished fund stays while it is red
    for (const Kind kind : {LimitFundMod::emperorFund, LimitFundMod::consortFund}) {
        if (limitFundMod().getLimitFundAwardStatus(kind) || hasPassed(limitFundMod().getFundEndTime(kind))) continue;
        // Reads the fund id when the tab is entered, so a fund that has changed since the tabs
        // were built is entered under its new id.
        const auto enter = [kind](Done done) {
            limitFundMod().enterLimitFund(kind, limitFundMod().getLimitFundData(kind)["FundId"], done);
        };
        // The dot has to ask for today's points too, or a fund whose only waiting thing is the
        // daily collection might show none.
        tabs.push_back({nameOf(kind), [kind](Sheet& sheet) { showLimitFund(sheet, kind); }, enter,
            [kind] { return limitFundMod().isRed(kind) || hasPointsToday(kind); }});
    }
    // Without this state the general funds are left out, but the limited ones found so far are
    // still returned.
    if (!GeneralFundMod::getRoleState()) return tabs;
    for (const Value& entry : generalFundMod().getMinisterFundData().items()) {
        const Value activity = entry["ActivityData"], id = activity["ActivityId"];
        if (!isRunning(activity)) continue;
        tabs.push_back({nameOfGeneralFund(id), [id](Sheet& sheet) { showGeneralFund(sheet, id); },
            [id](Done done) { generalFundMod().enterGenralFund(id, done); },
            [id] { return generalFundMod().isGeneralHaveRedData(id); }});
    }
    return tabs;
}

// `params` may have the `Fund` whose tab opens first, by its name.
Page fundsPage(const Value& params) {
    std::vector<Tab> tabs = runningFunds();
    // The name is compared with the tab labels. If none matches, as when the fund has ended
    // meanwhile, the page opens on the first tab.
    const auto wanted = std::ranges::find(tabs, params["Fund"].text(), &Tab::label);
    // Tabs count from 1: a match at offset 2 gives 3. This has to come before the push_back below,
    // which can make `wanted` invalid.
    const int first = wanted == tabs.end() ? 1 : int(wanted - tabs.begin()) + 1;
    // Stands in when no fund runs, so the page has a tab to say so; firstTab is 1 then and fits
    // it.
    if (tabs.empty()) tabs.push_back({.show = [](Sheet& sheet) { sheet.whenEmpty(common("NO_GOODS")); }});
    const auto closed = [] { newcomerQueue().flush(); };
    return {.title = text("FUNDS"),
        .tabs = std::move(tabs),
        .firstTab = first,
        .fetchOn = {"recharge_success"},
        .closed = closed};
}

// One poster serves all that are on sale: it shows the first, and the page has the others beside it.
Value fundsOnPoster() {
    return filter(generalFundMod().getGeneralFundThemePoster(),
        [](const Value& fund) { return fund["RoleData"]["IsPurchase"].integer() == 0; });
}
// Lists count from 1, so this is the first. If every fund is bought there is none, but then
// isPosterDue is false as well, since it filters the same list.
Value idOnPoster() { return fundsOnPoster()[1]["ActivityData"]["ActivityId"]; }

// The ministers are bare ids, while awards are lists of type, id and number: minister 12 becomes
// {MINISTER, 12, 1}. Only in that form can they be joined with the theme's awards.
Value awardsOnPoster() {
    const Value id = idOnPoster(), prizes = Value::table();
    for (const Value& minister : generalFundMod().getMinisterFundCfg(id)["UltimateAwardList"].items())
        prizes.push(Value::list({ITEMTYPE::MINISTER, minister, 1}));
    return joined({prizes, generalFundMod().getThemeFundAward(id)});
}

// One fund without its flag is enough: if two of three have been shown, one is left and the poster
// is due.
bool isPosterDue() {
    const Value unseen = filter(fundsOnPoster(), [](const Value& fund) {
        return !generalFundMod().getGeneralFundPopupsFlag(fund["ActivityData"]["ActivityId"]);
    });
    return unseen.size() > 0;
}

// Flags every fund on the poster, not just the first, as one showing stands for all. A fund that
// comes on sale later has its own flag and makes the poster due again.
void notePoster(bool wasShown) {
    for (const Value& fund : fundsOnPoster().items())
        generalFundMod().setGeneralFundPopupsFlag(fund["ActivityData"]["ActivityId"], wasShown);
}

const PageName fundsName(fundsScene, fundsPage);
// Both questions build the tabs anew, so the entrance keeps no state of its own that could grow
// old.
const EntranceOf fundsEntrance({.way = Entrance::event,
    .label = {"WELFARE", "FUNDS"},
    .glyph = "glyph_growth",
    .scene = fundsScene,
    .isShown = [] { return !runningFunds().empty(); },
    .hasRedDot = [] { return std::ranges::any_of(runningFunds(), [](const Tab& tab) { return tab.hasDot(); }); },
    .events = {"update_emperor_fund_btn_visible", "update_concubine_fund_btn_visible",
        "update_general_fund_btn_visible", "update_general_red_point_visible", "update_ministerFund_btn"}});
// Title, end, awards and the tab to open all start from idOnPoster, so they speak of the same
// fund.
const InvitationOf fundPoster({.name = "fund",
    .title = [] { return nameOfGeneralFund(idOnPoster()); },
    .text = [] { return text("FUND_HOW"); },
    .until = [] { return generalFundMod().getGeneralEndTime(idOnPoster()); },
    .awards = awardsOnPoster,
    .isDue = isPosterDue,
    .setShown = notePoster,
    .accept =
        [] {
            sceneManager().goTo(fundsScene, {{"Fund", nameOfGeneralFund(idOnPoster())}});
        }});
}
