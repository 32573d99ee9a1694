// The activities that reward recharging, a tab for each. It is opened once `askTopUpList` has answered.
#include "enum/ITEMTYPE.h"
#include "modules/store/topUp/TopUpMod.h"
#include "modules/store/topUp/TopUpPosterMod.h"
#include "scene/SceneManager.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace {
constexpr const char* dialog = "mainUi.topUpAwardDialog";
constexpr const char* synced = "ui_update_top_up_btn_visible";

std::string text(Key key, const Value& values = {}) { return words("SHOP", key, values); }

// An entry of the configuration is {the amount to recharge, its awards}.
Row stepRow(const Value& activity, int index) {
    const Value id = activity["ActivityId"], kind = activity["ActivityType"], step = activity["ConfigData"][index];
    // The values are captured by copy because the claim runs long after this function has
    // returned.
    const Deed claim = [=](const Done& done) { topUpMod().askAwards(id, index, done, kind); };
    const Value needed{{"{num}", amount(step[1])}};
    // This kind is measured by the sum of all recharges, so the progress compares that sum with
    // the step's amount. The other kind below counts how often a step was claimed.
    if (kind != TopUpMod::countedKind)
        return taskRow(text("RECHARGE_IN_ALL", needed), {activity["Recharge"].integer(), step[1].integer()}, step[2],
            claimState(activity["AchieveState"][index]), claim);
    // The claims are keyed by the step's amount as text, but the limits by the step's position.
    // For a step of 100, AwardDict["100"] = 2 and a limit of 5 show 2 of 5, and the step is done
    // when the two are equal.
    const Progress claims{activity["AwardDict"][step[1].text()].integer(), activity["AwardLimit"][index].integer()};
    return taskRow(text("RECHARGE_AT_ONCE", needed), claims, step[2],
        claimState(claims.reached >= claims.goal, TopUpMod::canClaim(activity, index, kind)), claim);
}

// The tab keeps just the activity's id and reads its data anew for each drawing and each dot, so
// it shows whatever askSingleTopUpData brought last. The listed entry serves only for the id and
// the label.
Tab activityTab(const Value& listed) {
    const Value id = listed["ActivityId"];
    const auto show = [id](Sheet& sheet) {
        const Value activity = topUpMod().getSingleTopUpData(id);
        sheet.countdown(common("ENDS_IN"), activity["EndTime"]);
        sheet.numberedRows(activity["ConfigData"].length(), [activity](int index) { return stepRow(activity, index); });
        sheet.button(store::rechargeButton());
    };
    const auto hasDot = [id] {
        const Value activity = topUpMod().getSingleTopUpData(id);
        return TopUpMod::canClaimAny(activity, activity["ActivityType"]);
    };
    return {.label = listed["Name"].text(text("TOP_UP")),
        .show = show,
        .fetch = [id](const Done& done) { topUpMod().askSingleTopUpData(id, done); },
        .hasDot = hasDot};
}

// The tabs are made from the list as it stands when the page is built; an activity that isn't in
// it by then gets no tab.
Page topUpPage() {
    Page page{.title = text("TOP_UP"), .fetchOn = {"recharge_success"}};
    for (const Value& activity : topUpMod().getTopUpList().items()) page.tabs.push_back(activityTab(activity));
    return page;
}

// An empty list ends in a toast, since the page would have no tabs to show.
void enter() {
    topUpMod().askTopUpList([](const Value&) {
        topUpMod().getTopUpList().size() > 0 ? sceneManager().goTo(dialog) : Module::toast(text("NO_TOP_UP"));
    });
}

// The last event told decides, even if its list is empty. Only before the first event does the
// poster's own data stand in.
bool isRunning() {
    const Value sync = lastTold(synced);
    return (sync ? sync["ShowWelfare"] : topUpPosterMod().getTotalRecharge()).size() > 0;
}

// The first check is a plain yes or no, while the others also carry ids. The invitation can
// therefore be due although newTreasures returns an empty list.
bool hasNewTreasure() {
    const TopUpPosterMod& prizes = topUpPosterMod();
    return prizes.checkShowRechargeJoinBox() || prizes.checkShowDoubletenthBox().isDue ||
           prizes.checkShowHeadFramePopups().isDue || prizes.checkShowExpressionPopups().isDue ||
           prizes.checkShowPalaceCostumePopups().isDue;
}

// Each id of a poster that is due becomes one award of count 1: a head frame poster with ids 7 and
// 9 gives two entries, {HEAD_FRAME, 7, 1} and {HEAD_FRAME, 9, 1}.
Value newTreasures() {
    const TopUpPosterMod& prizes = topUpPosterMod();
    const Value treasures = Value::table();
    for (const auto& [type, poster] : {std::pair(ITEMTYPE::HEAD_ITEM, prizes.checkShowDoubletenthBox()),
             {ITEMTYPE::HEAD_FRAME, prizes.checkShowHeadFramePopups()},
             {ITEMTYPE::ITEM_EMOTICONS, prizes.checkShowExpressionPopups()},
             {ITEMTYPE::SPECIAL_ITEM, prizes.checkShowPalaceCostumePopups()}})
        if (poster.isDue)
            for (const Value& id : poster.ids.items()) treasures.push(Value::list({type, id, 1}));
    return treasures;
}

// One invitation speaks for all the posters, so its outcome is written to each of their flags. A
// poster added to hasNewTreasure needs its flag set here as well, or nothing would record that it
// was shown.
void noteTreasuresShown(bool wereShown) {
    TopUpPosterMod& prizes = topUpPosterMod();
    prizes.setRechargeTipsBoxFlag(wereShown);
    prizes.setShowDoubletenthBoxFlag(wereShown);
    prizes.setHeadFrameShowPopups(wereShown);
    prizes.setExpressionShowPopups(wereShown);
    prizes.setGetShowBoxFlag("showPalaceCostume", wereShown);
}

const PageName name(dialog, topUpPage);

// The entrance opens through `enter` and not straight by its scene, because the list must have
// arrived before the page is built.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"SHOP", "TOP_UP"},
    .glyph = "glyph_tally",
    .order = 210,
    .scene = dialog,
    .open = enter,
    .isShown = isRunning,
    .hasRedDot = [] { return topUpMod().hasAward(); },
    .events = {synced, "ui_update_top_up_btn_point"}});
const InvitationOf invitation({.name = "topUp",
    .title = [] { return text("TOP_UP"); },
    .text = [] { return text("TOP_UP_INVITATION"); },
    .awards = newTreasures,
    .isDue = [] { return isRunning() && hasNewTreasure(); },
    .setShown = noteTreasuresShown,
    .accept = enter});
}
