/*
 * Sets up the war pass: its page with levels and tasks, its entrance on the map and a poster that
 * invites the player to buy. The module's visible condition governs them all, closing the page,
 * hiding the entrance and holding back the poster. Accepting the poster leads to the same scene as
 * the entrance.
 */
#include "enum/envset.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"
#include "scene/SceneManager.h"
#include "scene/monthlyPass/passTabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/store/buyButton.h"

using namespace page;

namespace {
constexpr const char* warScene = "scene.monthlyPass.kingWarMakesScene";

std::string title() { return words("KING_WAR_MAKES", "TITLE"); }

// An offer for one track of the pass. Product and ownership are looked up through functions, so
// the button can follow a purchase made while the page is open.
Action warOffer(int buyLv) {
    const std::string track = monthlyPass::trackName(newKingWarMakesMod(), buyLv);
    const auto product = [track] {
        const Value premium = newKingWarMakesMod().getPremiumCfgData();
        return Product{premium["ProductId"], premium["Amount"], {newKingWarMakesMod().getActivityData()["ActivityId"]},
            title() + ", " + track};
    };
    return store::buyButton({.product = product,
        .isOnOffer = [] { return newKingWarMakesMod().getVisibleCondition(); },
        .left = store::onceUnless([buyLv] { return newKingWarMakesMod().owns(buyLv); }),
        .label = track});
}

// This check also acts: each call that finds the pass no longer visible runs the module's end
// operation before it answers. Calling it merely to look would therefore have effects.
bool isOver() {
    if (newKingWarMakesMod().getVisibleCondition()) return false;
    newKingWarMakesMod().activityEndOperation();
    return true;
}

// The red state of the main view's button is set on closing, after whatever was claimed on the
// page.
Page warPage() {
    NewKingWarMakesMod& pass = newKingWarMakesMod();
    return {.title = title(),
        .tabs = {monthlyPass::levelTab(pass, warOffer), monthlyPass::taskTab(pass, "TASKRED")},
        .fetch = [](const Done& done) { newKingWarMakesMod().reqNewKingWarMakesEnterTBActivity(done); },
        .refreshOn = {"king_war_makes_recharge_success"},
        .closeOn = {"king_war_makes_out_side_close"},
        .isOver = isOver,
        .closed = [] { newKingWarMakesMod().setMainViewBtnRed(); }};
}

constexpr const char* posterFlag = "poster";    // it was shown
constexpr int paidTrack = envset::KING_WAR_MAKES_BUY_LV_CFG::NORMAL;

// The awards of the paid track alone, as the list passed on holds just that one.
Value paidAwards() { return newKingWarMakesMod().getPosterShowAward(Value::list({paidTrack})); }

// The poster is due while the pass runs, the paid track is not owned, the poster has not been
// shown and there are awards to show. An empty award list keeps it back even when all the rest
// holds.
bool isPosterDue() {
    const NewKingWarMakesMod& pass = newKingWarMakesMod();
    return pass.getVisibleCondition() && !pass.owns(paidTrack) && !pass.getMonthlyPassFlag(posterFlag) &&
           paidAwards().size() > 0;
}

const PageName warName(warScene, warPage);
const EntranceOf warEntrance({.way = Entrance::event,
    .label = {"KING_WAR_MAKES", "TITLE"},
    .glyph = "glyph_helmet",
    .order = 200,
    .scene = warScene,
    .isShown = [] { return newKingWarMakesMod().getVisibleCondition(); },
    .hasRedDot = [] { return newKingWarMakesMod().getRedPointStatus("Cross_set"); },
    .events = {"ui_update_king_war_makes_btn_visible", "ui_update_king_war_makes_btn_point"}});
// `setShown` writes the flag that `isPosterDue` reads. Once it is set to true the poster is no
// longer due, and setting it to false makes it possible again.
const InvitationOf warPoster({.name = "warOrder",
    .title = title,
    .text = [] { return words("KING_WAR_MAKES", "INVITATION"); },
    .until = [] { return newKingWarMakesMod().getActivityData()["EndTime"]; },
    .awards = paidAwards,
    .isDue = isPosterDue,
    .setShown = [](bool wasShown) { newKingWarMakesMod().setMonthlyPassFlag(posterFlag, wasShown); },
    .accept = [] { sceneManager().goTo(warScene); }});
}
