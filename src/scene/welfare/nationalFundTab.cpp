/*
 * Shows the national funds one at a time: presentKind picks the fund, showFund draws its head with
 * the buy button, and stepRow draws each award. Everything is read from the module at each
 * drawing, so the tab moves on by itself once a fund is finished. The dot, in contrast, looks at
 * all kinds and not just the one shown.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/welfare/welfarePieces.h"

using namespace page;

namespace welfare {
namespace {
Value stepsOf(int kind) { return nationalFundMod().getNationalFundData()[kind]["PowerFundCfg"]; }

// The first that is not finished, or else the last; 0 if none is open.
int presentKind() {
    int present = 0;
    for (int kind = 1; kind <= NationalFundMod::kinds; ++kind) {
        if (!stepsOf(kind) || !nationalFundMod().getAwardStatusUnderLv(kind)) continue;
        // Kept before the test, so the last open fund remains if all are finished. With 1 finished
        // and 2 not, the loop stops at 2; with both finished and 3 not open, it is still 2.
        present = kind;
        if (!nationalFundMod().getAwardStatus(kind)) break;
    }
    return present;
}

Row stepRow(int kind, int step) {
    const Value cfg = stepsOf(kind)[step],
                state = nationalFundMod().getNationalFundStatus()[kind]["AchieveStatus"][step];
    const std::string title =
        step == 1 ? text("AT_PURCHASE") : text("POWER_ABOVE", {{"{num}", amount(cfg["Indicator"])}});
    // Until the fund is bought every step is ahead, whatever state the server has for it.
    return taskRow(title, {}, cfg["AwardList"], nationalFundMod().isBought(kind) ? claimState(state) : StepState::ahead,
        [=](Done done) {
            // With the last award the next fund comes up, and only the server knows whether that one is open.
            nationalFundMod().getAward(step, kind, [=](const Value& reply) {
                (presentKind() == kind ? done : done.thenFetch()).after(showClaimed)(reply);
            });
        });
}

void showFund(Sheet& sheet) {
    constexpr int yes = 1;
    sheet.status(text("POWER"), amount(roleMod().getIndicators("Comprehensive")));
    sheet.whenEmpty(common("NO_GOODS"));
    // Comes before the return below, so the reset can be reached even when no fund is open.
    if (nationalFundMod().getFundDataStatus() != NationalFundMod::noOffer)
        sheet.button({.label = text("RESET"),
            .run = [](Done done) { nationalFundMod().resetFundData(yes, done.thenFetch()); },
            .style = Action::plain,
            .question = text("RESET_ASK")});
    const int kind = presentKind();
    if (kind == 0) return;
    const std::string name = textsOf("WELFARE")["NATIONAL_FUNDS"][kind].text();
    Row head{.icon = Icon::picture("mark_silver"), .title = name, .detail = text("NATIONAL_FUND_HOW")};
    // Asked here to decide on the button and again by the button itself, since the offer can end
    // while the sheet is open.
    if (nationalFundMod().isOnSale(kind))
        head.actions = {store::buyButton({productOf(welfareMod().getNationalFundRechargeInfo(kind), name, {kind}),
            [kind] { return nationalFundMod().isOnSale(kind); }, store::once})};
    head.isMarked = nationalFundMod().isBought(kind);
    sheet.row(head);
    sheet.numberedRows(stepsOf(kind).length(), [kind](int step) { return stepRow(kind, step); });
}
}

bool isNationalFundRed() {
    for (int kind = 1; kind <= NationalFundMod::kinds; ++kind)
        if (nationalFundMod().setGetNationalFunRed(kind) && nationalFundMod().getAwardStatusUnderLv(kind)) return true;
    return false;
}

Tab nationalFundTab() {
    // presentKind gives 0 when no fund is open, as before any data has come. Kinds start at 1, so
    // 0 asks for 1, while 3 stays 3.
    const auto enter = [](Done done) { nationalFundMod().enterNationalFund(std::max(1, presentKind()), done); };
    return {text("NATIONAL_FUND"), showFund, enter, isNationalFundRed};
}
}
