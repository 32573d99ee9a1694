/*
 * Shows one activity at a time, a banner with a countdown above its list of steps, and carries
 * claims into the activity's record. update() throws the page away and builds it anew from
 * activityMod's record, while takeClaim() changes the order of the steps and refills the list in
 * place. A single claim comes back as an event, to which the constructor listens. Answers can
 * arrive after the player has turned to another activity, so they are compared with shownId before
 * the page is touched.
 */
#include "scene/activity/list/ActivityInfoDialog.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/sheet/RankingClock.h"
#include "scene/activity/list/StepOrder.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

using namespace activityLook;

namespace {
constexpr Size panelSize{846, 528};
constexpr Bounds bannerBox{22, 22, 824, 114}, stepsBox{22, 124, 824, 506};
}

ActivityInfoDialog::ActivityInfoDialog(GroupPtr place) : View(std::move(place)) {
    constexpr float fadeHeight = 28;
    group()->add<Panel>("box_paper", panelSize.width, panelSize.height)->setAnchor(0, 0);
    page = group()->add<Group>();
    // Added after the page so that it lies over the rows, with its lower edge on that of the
    // steps.
    auto fade = group()->add<Panel>("fade_paper", stepsBox.width(), fadeHeight);
    fade->setAnchor(0, 1);
    fade->setXY(stepsBox.xMin, stepsBox.yMax);
    hear("activity_get_time_limit_award",
        [this](const Value& claimed) { takeClaim(claimed["ActivityId"], int(claimed["Index"].integer())); });
    // The page is rebuilt here because several steps may have changed at once: update() compares
    // claimedNum with the statuses and drops an order that no longer fits.
    hear("activity_get_all_time_limit_award", [this](const Value&) {
        update(shownId);
        eventManager().dispatchEvent("activity_update_achieve_status");
    });
}

void ActivityInfoDialog::update(const Value& activityId) {
    iconPool.recycleAll();
    page->clear();
    // Stays null if the id has no record, which leaves the page empty; takeClaim() checks for
    // this.
    steps = nullptr;
    shownId = activityId;
    const Value activity = activityMod().getTimeActivityInfoWithId(activityId);
    if (!activity) return;
    // Has to come before the StepList, which would otherwise take over the old order from the
    // record.
    StepOrder::dropIfOutdated(activity);
    addBanner(activity);
    steps = page->add<StepList>(activity, stepsBox.height(), iconPool, [this](int row) { claim(row); });
    steps->setXY(stepsBox.xMin, stepsBox.yMin);
}

void ActivityInfoDialog::addBanner(const Value& activity) {
    constexpr float edge = 24, nameY = 32, periodY = 68, clockWidth = 360, buttonWidth = 170, buttonHeight = 40;
    constexpr int lastSecond = 1;    // still belongs to the activity
    const float inner = bannerBox.width() - 2 * edge;
    const GroupPtr banner = addPicture(*page, activity["ActivityType"], bannerBox);
    addLine(*banner, {.x = edge, .y = nameY, .room = inner - clockWidth}, nameOf(activity["ActivityType"]), heading);
    addPieces(*banner, {.x = edge, .y = periodY, .room = inner - buttonWidth - edge},
        {{texts()["ACTIVITY_TIME"].text(), Colour::onPicture},
            {getTimePeriod(activity["StartTime"], activity["EndTime"]), Colour::value}},
        {.size = 18, .outline = Colour::outline});

    // Anchored at its right edge, which stands at 24 + 754 = 778, as far from the banner's right
    // side as the name is from its left.
    auto clock = banner->add<RankingClock>(clockWidth);
    clock->anchorChildren = true;
    clock->anchorX = 1;
    clock->setXY(edge + inner, nameY);
    // Without a separate time for claiming, the end of the activity calls for no new fetch.
    if (activity["AwardEndTime"]) clock->onEnd = [this] { refetch(); };
    clock->start(activity, lastSecond);
    addClaimAll(*banner, {edge + inner - buttonWidth / 2, periodY}, {buttonWidth, buttonHeight});
}

void ActivityInfoDialog::addClaimAll(Group& banner, Point place, Size size) {
    claimAllButton = banner.add<Button>(ButtonLook{.label = {.text = cfgManager().contents("PAGE")["CLAIM_ALL"].text(),
                                                       .size = 20,
                                                       .width = size.width,
                                                       .height = size.height},
        .onRelease = [this] { claimAll(); }});
    claimAllButton->setXY(place.x, place.y);
    showClaimAll();
}

// A single step has its own button.
void ActivityInfoDialog::showClaimAll() {
    int claimable = 0;
    for (const Value& status : activityMod().getTimeActivityInfoWithId(shownId)["AchieveStatus"].items())
        claimable += status == achieveStatus::claimable;
    claimAllButton->isVisible = claimable > 1;
}

void ActivityInfoDialog::claim(int row) {
    // Claimed steps are kept behind the others, so row 1 is the first unclaimed step as long as
    // one is left. A claimable step further down has to wait its turn.
    if (row != 1) return uiCommon().prompt(texts()["AWARD_TIP"].text());
    if (claiming.isOpen()) return;
    // Row and id are resolved before the request, since both the order and the shown activity may
    // be different when the answer comes.
    const int step = StepOrder(tableOr(activityMod().getTimeActivityInfoWithId(shownId))).stepAt(row);
    const auto claimed = whileOpen([activityId = shownId, step](const Value&) {
        eventManager().dispatchEvent("activity_get_time_limit_award", {{"ActivityId", activityId}, {"Index", step}});
    });
    activityMod().getTimeLimitActivityAward(shownId, step, claiming.answer(claimed));
}

void ActivityInfoDialog::claimAll() {
    if (!claiming.isOpen()) activityMod().getAllTimeLimitAward(shownId, claiming.answer([](const Value&) {}));
}

// The player may have turned to another activity since he claimed.
void ActivityInfoDialog::takeClaim(const Value& activityId, int step) {
    // The record is brought up to date whichever activity is shown, and before refill(), which
    // reads the new order from it.
    if (const Value activity = activityMod().getTimeActivityInfoWithId(activityId))
        StepOrder(activity).markClaimed(step);
    if (steps && isSameId(activityId, shownId)) {
        steps->refill();
        showClaimAll();
    }
    eventManager().dispatchEvent("activity_update_achieve_status");
}

// The final score may have reached further steps.
void ActivityInfoDialog::refetch() {
    // The id is copied now, so that a late answer does not rebuild the page of another activity.
    // The event goes out in either case.
    const auto rebuild = [this, activityId = shownId] {
        if (isSameId(activityId, shownId)) update(activityId);
        eventManager().dispatchEvent("activity_update_achieve_status", activityId);
    };
    activityMod().getActivityDetail(shownId, ACTIVITY_CLASS::TIME_LIMIT,
        whileOpen([this, rebuild](const Value&) { group()->performWithDelay(rebuildDelay, rebuild); }));
}
