/*
 * Puts the screen of the boss fight together and keeps it in step with the schedule. A timer
 * evaluates the phase each second, which switches between an open and a closed look and sets the
 * status line. Replies with the boss's state go through showBossState to the play area, the ticker
 * and the ranking. The order in the constructor matters twice over: parts added later lie on top,
 * and the first evaluation needs the parts it switches.
 */
#include "scene/activity/reusable/inside/ReusableActivityMainUi.h"

#include "configs/CfgManager.h"
#include "engine/display/Text.h"
#include "modules/activities/reusable/CrossReusableMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/reusable/BossTicker.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/bossBoxes.h"
#include "scene/activity/reusable/inside/AwardPanels.h"
#include "scene/activity/reusable/inside/BossBar.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/inside/RankPanel.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/inside/useSwitches.h"
#include "scene/activity/reusable/leaveWarning.h"
#include "scene/activity/reusable/play/themes.h"
#include "tools/time.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr float sideButtonsX = 1080, beyondTheEdge = 1200;

class InsideScreen : public ActivityScreen {
public:
    InsideScreen(const Edition& edition, Callback<> onClose);

private:
    void addScenery();
    void addPlayArea();
    void addTicker();
    void addReturnButton();
    void addBoxButton();
    void evaluatePhase();
    void showLook(bool isOpenLook);
    void showStatus(Status shown, const std::string& countdown = {});
    void showBossState(const Value& reply);
    bool isTickerAllowed() const { return phase == ReusablePhase::open && edition.mod().showsNotices(); }
    void askToLeave();
    void closed() override;

    const Edition& edition;
    const Theme& theme = themeOf(edition);
    const std::int64_t openedAt = dataMod().getNowTime();
    // Uses `edition` and `openedAt`, so it has to stay declared after them. A screen opened after
    // the end starts with true and does not ask for the state again on account of the end.
    bool hasEnded = edition.mod().schedule().end < openedAt;
    ReusablePhase phase = ReusablePhase::waiting;
    Timer::Handle phaseTimer;

    // Parts shown in one look only. A part that is in neither list stays visible in both.
    std::vector<DisplayPtr> whileOpenLook, whileClosedLook;
    GroupPtr status;
    // Optional so that closed() can end it ahead of the other members. The play area holds a
    // reference to what is inside.
    std::optional<AwardPanels> awardPanels{edition};
    std::shared_ptr<PlayArea> playArea;
    std::shared_ptr<BossTicker> ticker;
    std::shared_ptr<RankPanel> rankPanel;
};

InsideScreen::InsideScreen(const Edition& ofEdition, Callback<> onClose)
    : ActivityScreen(Backdrop{.maskAlpha = 1}), edition(ofEdition) {
    addScenery();
    addPlayArea();
    status = group()->add<Group>();
    addTicker();
    // Repeats until evaluatePhase cancels it. The handle has to be stored before the direct call
    // below, which may already do so.
    phaseTimer = group()->performWithDelay(
        1000, [this] { evaluatePhase(); }, 0);
    evaluatePhase();
    // `phase` starts as waiting, so this test means something only after evaluatePhase has run.
    if (isTickerAllowed()) edition.mod().getReusableActivityBossHp(ReusableMod::rollWithState);
    rankPanel = group()->add<RankPanel>(edition);
    // Registered once the ranking exists, because showBossState passes each reply on to it.
    hear(edition.event("reusable_activity_get_hp"), [this](const Value& reply) { showBossState(reply); });
    onBackEvent(edition.isCross ? "crossRemoveResuableActivity" : "removeResuableActivity", [this] { leave(); });
    addReturnButton();
    addBoxButton();
    // Captures the edition and not the screen, so it does not depend on the screen still being
    // there. The caller's callback runs before the event for the red point goes out.
    handOver([&ofEdition, onClose = std::move(onClose)] {
        onClose();
        eventManager().dispatchEvent(ofEdition.event("update_reusable_all_rank_redPoint"), Value::table());
    });
}

void InsideScreen::addScenery() {
    const auto addBackground = [this](const char* name) {
        const std::string folder = edition.isCross ? "assets/unpack/bg/reusable_activity/" : "assets/unpack/bg/";
        auto image = group()->add<Image>(artOr(folder + name + ".jpg", theme.skinScene), contentWidth, contentHeight);
        image->setXY(screenMiddle.x, screenMiddle.y);
        return image;
    };
    const DisplayPtr open = addBackground(theme.openBgPath);
    // Without a picture for the closed look the open one joins neither list and serves for both.
    if (theme.closeBgPath) {
        whileOpenLook.push_back(open);
        whileClosedLook.push_back(addBackground(theme.closeBgPath));
    }
    // emplace_back returns the new element, so the part is listed for its look and put on the
    // screen in one step.
    if (theme.openFunc) group()->insert(whileOpenLook.emplace_back(theme.openFunc()));
    if (theme.placeholder) group()->insert(whileClosedLook.emplace_back(theme.placeholder(edition)));
}

void InsideScreen::addPlayArea() {
    // Both are made before the play area, which gets references to them, but inserted after it so
    // that they lie above. The group then keeps them alive.
    auto itemPanel = std::make_shared<ItemPanel>(edition, theme.number);
    auto bossBar = std::make_shared<BossBar>(edition, theme.bar);
    playArea = theme.mainFunc({.edition = edition,
        .screen = *group(),
        .itemPanel = *itemPanel,
        .bossBar = *bossBar,
        .awardPanels = *awardPanels,
        .isOpenPhase = [this] { return phase == ReusablePhase::open; }});
    group()->insert(whileOpenLook.emplace_back(playArea));
    if (theme.springFun) group()->insert(theme.springFun());
    // Not in whileOpenLook, so the name and the bar stay when the play area and the controls are
    // hidden.
    group()->insert(bossBar);
    auto controls = group()->add<Group>();
    controls->insert(createTenTimesToggle(edition));
    controls->insert(itemPanel);
    // The play area is looked up at the call and not now, through the member that was set above.
    controls->insert(createAutoUseControl(edition, [this] { return playArea->startAutomaticUse(); }));
    whileOpenLook.push_back(controls);
}

void InsideScreen::addTicker() {
    constexpr float crossingY = 24, stackedY = 82;    // with room for the two lines that have risen
    const bool isCrossing = theme.hasCrossingTicker;
    ticker =
        group()->add<BossTicker>(edition, TickerStyle{.way = isCrossing ? Notice::Way::crossing : Notice::Way::stacked,
                                              .anchorX = 0.5f,
                                              .wrapWidth = edition.isCross ? 750.f : 0});
    ticker->setXY(screenMiddle.x, isCrossing ? crossingY : stackedY);
    // Awards that are reported while the screen is open go in ahead, unlike the list that comes
    // with a boss state.
    const auto putFirst = [this](const Value& entry) { ticker->addPushData(entry, true); };
    hear(edition.event("reusable_defeat_boss_get_award"), putFirst);
    if (!edition.isCross) hear("reusable_kill_boss", putFirst);
}

void InsideScreen::addReturnButton() {
    auto button = group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = [this] { askToLeave(); }});
    button->setXY(sideButtonsX, 52);
    slideIn(button, beyondTheEdge);
}

void InsideScreen::addBoxButton() {
    auto button = group()->add<Button>(ButtonLook{.label = {.text = texts()["GET_AWARD_BOX"].text(), .width = 104},
        .glyph = "glyph_gift",
        .onRelease = [this] { getAwardBox(edition); }});
    button->setXY(sideButtonsX, 148);
    slideIn(button, beyondTheEdge);
    const auto showDot = [this, button = button.get()](const Value&) {
        const bool isRed = edition.mod().reusableActivityShowRedPoint();
        button->setBadge(isRed ? -1 : 0);
    };
    hear(edition.event("reusable_activity_get_box_award"), showDot);
    // The handler reads the mod and ignores its argument, so an empty value will do for the first
    // look.
    showDot({});
}

void InsideScreen::evaluatePhase() {
    const std::int64_t now = dataMod().getNowTime();
    const ReusableSchedule schedule = edition.mod().schedule();
    // The exchange is reached only once the end has come, and yields false a single time: the
    // final state is asked for once and not at every tick.
    if (now >= schedule.end && !std::exchange(hasEnded, true))    // which may come sooner than was told
        edition.mod().getReusableActivityBossHp(ReusableMod::rollWithState);
    phase = schedule.phaseAt(now);
    const bool isOpenPhase = phase == ReusablePhase::open;
    // In the open phase a theme still needs a standing boss, unless it can be played without one.
    // Otherwise the closed look appears, with the theme's own status for it.
    const bool isPlayed =
        isOpenPhase && (edition.mod().getReusableActivity()["BossId"].integer() > 0 || theme.isPlayedWithoutBoss);
    showLook(isPlayed);
    if (isOpenPhase) return showStatus(isPlayed ? Status::none : theme.withoutBoss);
    // Returns with the timer running, so the countdown is written anew each second.
    if (phase == ReusablePhase::waiting) return showStatus(Status::opensIn, formatTime(schedule.opensAfter(now)));
    showStatus(phase == ReusablePhase::closedForToday ? Status::closedForToday : Status::eventOver);
    // Reached only when the day or the event is over. The open and waiting phases return earlier
    // and keep the timer; from here on this screen no longer follows the schedule.
    timer().cancel(phaseTimer);
}

void InsideScreen::showLook(bool isOpenLook) {
    for (const DisplayPtr& part : whileOpenLook) part->isVisible = isOpenLook;
    for (const DisplayPtr& part : whileClosedLook) part->isVisible = !isOpenLook;
}

// The status is also the index of its text in OTHER_TXT, so the order of the enum and of the texts
// belong together. The line is rebuilt at each call, and Status::none leaves it empty.
void InsideScreen::showStatus(Status shown, const std::string& countdown) {
    constexpr float narrowest = 322, padding = 24, height = 44;
    constexpr float aboveTheBoss = 124;    // between the ticker and a bar that stands high
    status->clear();
    if (shown == Status::none) return;
    const std::string text = texts()["OTHER_TXT"][int(shown)].text() + countdown;
    auto line = std::make_shared<Text>(text, TextStyle{.size = 18, .isBold = true});
    // Texts up to 274 wide share the plate of 322; one of 300 gets 348.
    status->add<Panel>("panel_tip", std::max(narrowest, line->width() + 2 * padding), height);
    status->insert(line);
    status->setXY(screenMiddle.x, shown == Status::allDefeated ? aboveTheBoss : screenMiddle.y);
}

// Play area and ranking take each reply, but the notices are added only in the open phase and if
// the player has them switched on.
void InsideScreen::showBossState(const Value& reply) {
    playArea->update(reply);
    if (isTickerAllowed()) ticker->addOthers(reply["MarqueeFlowList"]);
    rankPanel->update(reply);
}

void InsideScreen::askToLeave() {
    constexpr const char* warning = "reusable_activity_item";
    // Items are at stake only across servers, with something left in the store house, on the last
    // day of the award period. The edition is tested first, so the other one never asks the
    // cross-server mod.
    const bool losesItems = edition.isCross && edition.mod().getStoreHouseData(theme.number).second.size() > 0 &&
                            crossReusableMod().duringawardPeriod() == CrossReusableMod::AwardPeriod::lastDay;
    // The same key serves for the flag and the popup, so a warning that has been turned off there
    // lets the player leave at once.
    if (!losesItems || crossReusableMod().getShowPopupFlag(warning)) return leave();
    scoreItemUnusedPopup(warning, texts()["UNUSED_ITEM_TIP"].text(), {}, whileOpen([this] { leave(); }));
}

void InsideScreen::closed() {
    // Ends the award panels with the screen, instead of when its last owner lets go of it.
    awardPanels.reset();
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["REUSABLE_ACTIVITY_INTERIOR_STANDBY"],
        {{"IsCrossActivity", edition.trackingNumber}, {"ActivityType", theme.number},
            {"time", dataMod().getNowTime() - openedAt}, {"id", edition.mod().getReusableActivityId()}});
}
}
}

// The screen and its parts keep `edition` as a reference, and the closing callback uses it too, so
// it has to outlive them all.
void showReusableInside(const Edition& edition, Callback<> onClose) {
    openView<reusable::InsideScreen>(edition, std::move(onClose));
}
