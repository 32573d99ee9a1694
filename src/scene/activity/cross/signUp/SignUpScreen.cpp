/*
 * Runs the sign-up screen, with the ranking on the left and either the door or a waiting notice on
 * the right. Both of the latter are built at once, and showWaiting() swaps them, either on opening
 * or when the sign-up clock runs out. A press on the door sends the player's power; the answer
 * refreshes ranking and door and then fetches the times anew, which resets both clocks. When the
 * waiting clock runs out, start() fetches the activity, opens the poster and leaves.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/activity/cross/CrossRankScreen.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/activity/cross/signUp/Door.h"
#include "scene/activity/cross/signUp/SignRankPanel.h"
#include "scene/activity/cross/signUp/signUpBoxes.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr Point panelAt{24, 94}, doorAt{740, 296};

bool isSignedUp() { return crossRankMod().getActivityPrepareInfo()["PersonalRank"].integer() != 0; }

// Strictly greater: with 500 already sent, 500 is no growth and 501 is.
bool hasGrown() {
    return roleMod().getIndicators("Comprehensive") >
           crossRankMod().getActivityPrepareInfo()["PersonalScore"].integer();
}

// reason is a key into the tips: pressDoor() passes 1 if the power hasn't grown, and the activity
// type if the level is lacking.
void refuse(const Value& reason) {
    uiCommon().prompt(cfgManager().contents("CROSS_ANCIENT_SEAL")["TIPS"][reason].text());
}

// Players sign up with their national power and then wait for the start, at which the poster takes over.
class SignUpScreen : public CrossRankScreen {
public:
    SignUpScreen();

private:
    void addSignUp();
    void addWaiting();
    void showWaiting();
    // The label depends on being signed up, while the red dot needs both a sufficient level and
    // more power than was last sent.
    void showDoor() { door->show(isSignedUp(), hasSignUpLevel(type) && hasGrown()); }
    void pressDoor();
    void sendPower(void (*showResult)());
    void showClocks();
    void renewTimes();
    void start();
    void closed() override;

    // Replaced by renewTimes(), so lambdas read it through this instead of keeping a copy. type is
    // taken from it once and stays.
    Value activity = current();
    const Value type = activity["ActivityType"];
    const GroupPtr signUp = group()->add<Group>(), waiting = group()->add<Group>();
    // The clocks are made inside the groups of the line above, so these two lines can't change
    // places.
    const GroupPtr signUpClock = signUp->add<Group>(), waitingClock = waiting->add<Group>();
    std::shared_ptr<Door> door;
    std::shared_ptr<SignRankPanel> ranks;
    OneRequest sending{*group()};
    bool hasStarted = false;
};

SignUpScreen::SignUpScreen()
    : CrossRankScreen("cross_activity_poster_bg_" + current()["ActivityType"].text() + "_sign") {
    addPeriod(cfgManager().contents("ACTIVITY")["TOP_UP"]["TXT"][1].text(), activity["ShowTime"], activity["EndTime"]);
    ranks = group()->add<SignRankPanel>();
    ranks->setXY(panelAt.x, panelAt.y);
    addSignUp();
    addWaiting();
    showClocks();
    // Covers a screen opened after the sign-up has ended but before the start.
    if (isNowBetween(activity["PrepareEndTime"], activity["StartTime"], Edges::opening)) showWaiting();

    addSideButton(0, "glyph_gift", "AWARDS", [] { showRankAwards(1); });
    addSaintButton(1, activity["Score"].integer());
    if (hasSignUp(type)) addRulesButton([] { showRules(); });
    addReturnButton([this] { returnToHub(); });
}

void SignUpScreen::addSignUp() {
    constexpr float barY = 222;
    signUp->setXY(doorAt.x, doorAt.y);
    door = signUp->add<Door>([this] { pressDoor(); });
    door->breathe();
    showDoor();
    signUp->add<Panel>("panel_tip", 440.f, 48.f)->y = barY;
    signUpClock->y = barY;
    // The clock's group was created with the members, before door and bar, and would otherwise lie
    // beneath them.
    signUpClock->toFront();
}

void SignUpScreen::addWaiting() {
    waiting->setXY(doorAt.x, doorAt.y);
    waiting->isVisible = false;
    waiting->add<Panel>("box_lacquer", 480.f, 170.f);
    addText(
        *waiting, {0, -26}, txt(17), {.size = 22, .colour = Colour::heading, .width = 420, .face = TextStyle::title});
    // Brought forward for the same reason, here above the box.
    waitingClock->toFront();
}

void SignUpScreen::showClocks() {
    // Without this a second call, as from renewTimes(), would lay new countdowns over the old
    // ones.
    for (const GroupPtr& clock : {signUpClock, waitingClock}) clock->clear();
    addCountdown(*signUpClock, {0, 0},
        {cfgManager().contents("ANCIENT_SEAL")["MAIN_VIEW_TEXT"][2].text(), activity["PrepareEndTime"],
            [this] { showWaiting(); }});
    addCountdown(*waitingClock, {0, 36},
        {.label = cfgManager().contents("GAME_NEWS")["COUNT_DOWN"].text(),
            .endTime = activity["StartTime"],
            .onFinish = [this] { start(); },
            .warns = false});
}

void SignUpScreen::showWaiting() {
    signUp->isVisible = false;
    waiting->isVisible = true;
}

void SignUpScreen::pressDoor() {
    if (sending.isOpen()) return;
    // Somebody already signed up may only send a higher power; the same door then serves as the
    // update button.
    if (isSignedUp()) return hasGrown() ? sendPower(updateSignPowerBox) : refuse(1);
    // Tracked ahead of the level check, so presses that are then refused count as well.
    if (type == crossRankType::equipment) track("CROSS_EQUIPMENT_JOIN");
    if (hasSignUpLevel(type)) sendPower(showSignSuccessBox);
    else refuse(type);
}

void SignUpScreen::sendPower(void (*showResult)()) {
    crossRankMod().updateRankAndPower(sending.answer([this, showResult](const Value&) {
        // The result box differs between first sign-up and update, hence the function pointer; the
        // steps after it are the same for both.
        showResult();
        ranks->update();
        showDoor();
        renewTimes();
    }));
}

// The sign-up may have moved them.
void SignUpScreen::renewTimes() {
    crossRankMod().getCrossActivitySignInfoData(activity["ActivityId"], whileOpen([this](const Value&) {
        // Has to come before showClocks(), which takes both end times from activity.
        activity = current();
        showClocks();
    }));
}

void SignUpScreen::start() {
    crossRankMod().getCrossActivityData(activity["ActivityId"], whileOpen([this](const Value&) {
        // Set before leave(), so that closed() finds it and doesn't send the show event.
        hasStarted = true;
        showCrossActivityPosterDialog();
        leave();
    }));
}

void SignUpScreen::closed() {
    if (!hasStarted) eventManager().dispatchEvent("__main_dialog_show_effect");    // else the poster covers the palace
}
}

std::shared_ptr<View> createSignInfoGroup() { return openView<SignUpScreen>(); }
