/*
 * Shows the hub of the boss activity and keeps it current while it is open. The constructor puts
 * up the scenery, controls, bars and ticker; from then on a clock asks the module for its schedule
 * each second and passes the phase to the module, the top bar and the scenery. Badges and defeated
 * bosses arrive as events of the edition instead. Entering the activity and opening the ranks wait
 * for an answer of the module and share one request, so that the two cannot overlap.
 */
#include "scene/activity/reusable/hub/ReusableActivityOverlay.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "modules/activities/reusable/CrossReusableMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/reusable/BossTicker.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/hub/EnterButton.h"
#include "scene/activity/reusable/hub/Scenery.h"
#include "scene/activity/reusable/hub/ScoreShop.h"
#include "scene/activity/reusable/hub/bars.h"
#include "scene/activity/reusable/hub/rulesBox.h"
#include "scene/activity/reusable/inside/ReusableActivityMainUi.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/inside/storyGuide.h"
#include "scene/activity/reusable/leaveWarning.h"
#include "scene/activity/reusable/rank/ReusableActivityRank.h"
#include "scene/activity/reusable/storeHouse.h"
#include "scene/activity/reusable/wording.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr double slideTime = 200;
constexpr float tickerY = 80, tickerAway = -80;
// The clock ticks once in 1000 ms, so the notices are fetched anew every ten seconds while the
// activity is open.
constexpr int ticksPerRefresh = 10, storyTheme = 6;

class Hub : public ActivityScreen {
public:
    explicit Hub(const Edition& ofEdition);

private:
    void addControls();
    std::shared_ptr<Button> addSideButton(int place, const char* art, ButtonLook look);
    void addTicker();
    void addRulesButton();
    void greet();
    void startClock();
    void evaluatePhase();
    void showPeriod();
    void refreshTicker();

    void enter();
    void openRanks();
    void openShop() const;
    void askToLeave();
    void closed() override;
    ReusableMod& mod() const { return edition.mod(); }

    // Held by reference, so the edition has to outlive the hub. It is declared first because
    // `theme` below is initialised through mod(), which reads it.
    const Edition& edition;
    const int theme = mod().theme();
    const std::int64_t openedAt = dataMod().getNowTime();
    ReusablePhase phase = ReusablePhase::unknown;
    Timer::Handle clock;
    int ticks = 0;

    std::shared_ptr<Scenery> scenery;
    std::shared_ptr<EnterButton> enterButton;
    std::shared_ptr<TopBar> topBar;
    GroupPtr tickerGroup;
    std::shared_ptr<BossTicker> ticker;
    GroupPtr bottom;
    std::string period;              // as it stands there
    OneRequest opening{*group()};    // of all controls, so that no screen opens above another that was asked for
};

Hub::Hub(const Edition& ofEdition) : ActivityScreen(Backdrop{.maskAlpha = 1, .showsBars = true}), edition(ofEdition) {
    musicMod().play("scene", hubThemeOf(edition).music);
    onBackEvent(edition.hubBackEvent, [this] { leave(); });
    scenery = group()->add<Scenery>(edition);
    addControls();
    topBar = openView<TopBar>(*group(), edition, [this] { askToLeave(); });
    addTicker();
    bottom = group()->add<Group>();
    // Evaluates the phase at once, which uses topBar, scenery and bottom; all three have to exist
    // by now.
    startClock();
    addRulesButton();
    greet();
}

void Hub::addControls() {
    const Value labels = texts()["HUB"];
    const auto look = [&](const char* label, const char* glyph, Callback<> pressed) {
        constexpr float labelWidth = 108;
        return ButtonLook{
            .label = {.text = labels[label].text(), .width = labelWidth}, .glyph = glyph, .onRelease = pressed};
    };
    addSideButton(
        2, "btn_reusableactivity_recharge", look("EXCHANGE", "glyph_coin", [this] { openView<ScoreShop>(edition); }));
    enterButton = group()->add<EnterButton>(hubThemeOf(edition), [this] { enter(); });
    enterButton->popIn();
    addSideButton(3, "btn_reusableactivity_shop", look("SHOP", "glyph_shop", [this] { openShop(); }));
    const auto ranks =
        addSideButton(1, "btn_reusableactivity_rank", look("RANK", "glyph_rank", [this] { openRanks(); }));

    const auto showEnterBadge = [this](const Value&) {
        enterButton->showBadge(mod().reusableActivityShowRedPoint() || mod().getReusableActivitySilverPoint());
    };
    const auto showRankBadge = [this, ranks = ranks.get()](const Value&) {
        const bool isRed = mod().getReusableRankRedPint().first;
        ranks->setBadge(isRed ? -1 : 0);
    };
    hear(edition.event("reusable_activity_get_box_award"), showEnterBadge);
    hear(edition.event("update_reusable_all_rank_redPoint"), showRankBadge);
    // The events tell of later changes; these calls show what the module knows already.
    showEnterBadge({});
    showRankBadge({});
}

// They come in one after another, from the top.
std::shared_ptr<Button> Hub::addSideButton(int place, const char* art, ButtonLook look) {
    constexpr float x = 1076, comesFrom = x + 100, firstY = 236, apart = 112;
    auto button = group()->add<Button>(withArt(art, std::move(look)));
    // Places 1, 2 and 3 rest at y 236, 348 and 460. Each button starts 100 to the right of its x
    // and waits 100 ms per place, so the third sets off after 300 ms.
    button->setXY(comesFrom, firstY + apart * float(place - 1));
    transition().to(button, {.x = x, .time = slideTime, .delay = 100. * place});
    return button;
}

void Hub::addTicker() {
    constexpr float belowTheTitle = 32;
    tickerGroup = group()->add<Group>();
    tickerGroup->y = tickerY;
    ticker = tickerGroup->add<BossTicker>(edition);
    ticker->setXY(screenMiddle.x, belowTheTitle);
    const auto putFirst = [this](const Value& entry) { ticker->addPushData(entry, true); };
    hear(edition.event("reusable_defeat_boss_get_award"), putFirst);
    hear(edition.event("reusable_kill_boss"), putFirst);
    if (const Value kill = mod().lastKill()) putFirst(kill);
}

void Hub::addRulesButton() {
    constexpr float restingY = 25;
    constexpr Point place{56, 23};
    const auto holder = group()->add<Group>();
    const ButtonLook look{.glyph = "glyph_rule", .onRelease = [this] { getInfoBox(edition); }};
    holder->add<Button>(withArt("btn_rule_default", look))->setXY(place.x, place.y);
    holder->y = aboveTheScreen;
    transition().to(holder, {.y = restingY, .time = slideTime});
}

void Hub::greet() {
    // May be called twice, below and by the guide, so it asks the module's flag first and sets it
    // after showing the box.
    const auto showRulesOnce = whileOpen([this] {
        if (mod().getHasShowRule()) return;
        getInfoBox(edition);
        mod().setHasShowRule();
    });
    // With a guide id of 1 the rules are not opened from here; in theme 6 outside the cross
    // edition the story guide gets the same function to call.
    if (guideMod().getSceneGuideId("reusableActivityGuide") != 1) showRulesOnce();
    if (!edition.isCross && theme == storyTheme)
        createMainGuidePolt(cfgManager()["enum"]["REUSABLE_ACTIVITY_GUIDE_SCENE"]["GUIDE_SECOND_SCENE"], showRulesOnce);
}

void Hub::startClock() {
    const auto tick = [this] {
        if (++ticks % ticksPerRefresh == 0) refreshTicker();
        evaluatePhase();
        // The button lights up on the first tick, a second after opening, and not again if the
        // phase turns to open later.
        if (ticks == 1 && phase == ReusablePhase::open) enterButton->lightUp();
        // Neither phase has a countdown to redraw, so the clock stops here, and with it the
        // fetching of notices.
        if (phase == ReusablePhase::closedForToday || phase == ReusablePhase::over) timer().cancel(clock);
    };
    clock = group()->performWithDelay(1000, tick, 0);
    // The phase must be known before refreshTicker(), which does nothing unless it is open. Both
    // run now so that the player need not wait for the first tick.
    evaluatePhase();
    refreshTicker();
}

void Hub::evaluatePhase() {
    // Read once, so that the phase and the time left until opening belong to the same moment.
    const std::int64_t now = dataMod().getNowTime();
    const ReusableSchedule schedule = mod().schedule();
    phase = schedule.phaseAt(now);
    mod().setReusableActivityStatus(phase);
    topBar->showPhase(phase, schedule.opensAfter(now));
    showPeriod();
    scenery->show(phase == ReusablePhase::open);
    // Lets the listeners, the rank button's badge among them, look again once the activity is
    // over.
    if (phase == ReusablePhase::over)
        eventManager().dispatchEvent(edition.event("update_reusable_all_rank_redPoint"), Value::table());
}

// A sync may bring another end.
void Hub::showPeriod() {
    // Called each second, so the bar is rebuilt just when its words have changed. `period` is
    // empty at first, which lets the first call build it.
    if (period == periodText(edition)) return;
    period = periodText(edition);
    bottom->clear();
    bottom->insert(createBottomBar(edition));
}

void Hub::refreshTicker() {
    if (phase != ReusablePhase::open || !mod().showsNotices()) return;
    mod().getReusableActivityBossHp(ReusableMod::rollWithState,
        whileOpen([this](const Value& reply) { ticker->addOthers(reply["MarqueeFlowList"]); }));
}

void Hub::enter() {
    if (opening.isOpen()) return;
    mod().enterReusableActivity(opening.answer([this](const Value&) {
        // The ticker moves from y 80 to -80, out of the inner screen's way, and the callback given
        // to that screen brings it back.
        tickerGroup->y = tickerAway;
        showReusableInside(edition, whileOpen([this] { tickerGroup->y = tickerY; }));
    }));
}

void Hub::openRanks() {
    if (opening.isOpen()) return;
    mod().getReusableRank(
        mod().getReusableActivityId(), opening.answer([this](const Value&) { showReusableActivityRank(edition); }));
}

void Hub::openShop() const {
    if (phase == ReusablePhase::over) uiCommon().prompt(hubText(HubText::eventOver));
    else storeHouse(edition);
}

void Hub::askToLeave() {
    constexpr const char* warning = "reusable_activity_score";
    // A question is put for a score above 0 in the cross edition during an award period; with a
    // score of 0 the hub is left at once.
    const bool wouldLoseScore = edition.isCross && mod().getRoleReusableActivity()["ActivityScore"].integer() > 0 &&
                                crossReusableMod().duringawardPeriod() != CrossReusableMod::AwardPeriod::none;
    if (!wouldLoseScore || crossReusableMod().getShowPopupFlag(warning)) return leaveSoon();
    scoreItemUnusedPopup(warning, texts()["UNUSED_SCORE_TIP"].text(),
        whileOpen([this] { openView<ScoreShop>(edition); }), whileOpen([this] { leaveSoon(); }));
}

void Hub::closed() {
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["REUSABLE_ACTIVITY_STANDBY"],
        {{"IsCrossActivity", edition.trackingNumber}, {"ActivityType", theme},
            {"time", dataMod().getNowTime() - openedAt}, {"id", mod().getReusableActivityId()}});
    musicMod().newStop();
    mod().setChooseItem();
    mod().setReusableRedPoint();
}
}
}

void showReusableHub(const Edition& edition) { openView<reusable::Hub>(edition); }
