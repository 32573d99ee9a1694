/*
 * Lists the time-limited activities as a column of tabs and shows the chosen one in a panel beside
 * them. choose() selects an activity at once if its record has an AwardList, and otherwise asks
 * for the detail first; `wanted` holds the latest choice, so an answer to an earlier one selects
 * nothing. The screen stays hidden until the first select(), which is why open() makes a choice
 * right after construction. A check every second then takes away the tabs whose time is over.
 */
#include "scene/activity/list/ActivityListDialog.h"

#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/activity/typeOrder.h"
#include "modules/session/music/MusicMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/ActivityTab.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/list/ActivityInfoDialog.h"
#include "tools/time.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/ScrollView.h"

using namespace activityLook;

namespace {
constexpr Size tabSize{224, 78};
constexpr float tabsApart = 86, dotRoom = 6;    // a red dot stands out of its tab
constexpr Point panelCorner{266, 88};

// Of one listed type the last comes first; the other types follow as they are.
std::vector<Value> inTabOrder(const Value& activities) {
    const auto placeOf = [](const Value& activity) { return placeOfType(activity["ActivityType"]); };
    std::vector<Value> ordered;
    // Listed types are put in front and so reversed, unlisted ones at the end. With A listed and
    // U, V unlisted, A1, U, A2, V becomes A2, A1, U, V; the stable sort keeps this order among
    // equals.
    for (const Value& activity : activities.items())
        ordered.insert(placeOf(activity) == unlistedTypePlace ? ordered.end() : ordered.begin(), activity);
    std::ranges::stable_sort(ordered, {}, placeOf);
    return ordered;
}

// Its awards can be claimed after its own end.
std::int64_t endOf(const Value& activity) {
    return dateToSec(activity[activity["AwardEndTime"] ? "AwardEndTime" : "EndTime"]);
}

bool isAnyLeft() {
    for (const Value& activity : activityMod().getTimeLimitActivityList().items())
        if (endOf(activity) > dataMod().getNowTime()) return true;
    return false;
}
}

std::shared_ptr<ActivityListDialog> ActivityListDialog::open(const Value& aType, bool inOverlay) {
    // firstToShow() falls back on entries.front(), which needs at least one entry.
    if (activityMod().getTimeLimitActivityList().size() == 0) return nullptr;
    auto list = openView<ActivityListDialog>(inOverlay);
    list->choose(list->firstToShow(aType));
    // The timer holds a plain pointer, so it has no share in owning the list.
    everySecond(*list->group(), [list = list.get()] { list->removeEnded(); });
    return list;
}

ActivityListDialog::ActivityListDialog(bool inOverlay) : ActivityScreen(Backdrop{.maskAlpha = 0.8f}) {
    constexpr Bounds room = FullScreen::room;
    screen = group()->add<FullScreen>(texts()["TIME_LIMIT_TITLE"].text(), [this] { closeList(); });
    stackPopup().takeBackKey(group(), [this] { closeList(); });
    screen->isVisible = false;
    column = screen->add<ScrollView>(ScrollArea{.left = room.xMin,
        .top = room.yMin - dotRoom,
        .width = tabSize.width + dotRoom,
        .height = room.height() + dotRoom,
        .fade = "fade_lacquer"});
    for (const Value& activity : inTabOrder(activityMod().getTimeLimitActivityList())) addTab(activity);
    stackTabs();
    showRedDots();

    panel = openView<ActivityInfoDialog>(screen->add<Group>());
    panel->group()->setXY(panelCorner.x, panelCorner.y);
    hear("activity_update_achieve_status", [this](const Value&) { showRedDots(); });
    if (inOverlay) handOver([] { sceneManager().hideOverlay(); });
}

void ActivityListDialog::addTab(const Value& activity) {
    constexpr Bounds nameRoom{page::TabPictures::room, 6, 214, 72};
    // Entries live in a std::list because the tab's callback, `selected` and `wanted` keep their
    // addresses, which must hold while other entries come and go.
    Entry& entry = entries.emplace_back();
    entry.activityId = activity["ActivityId"];
    entry.activityType = activity["ActivityType"];
    entry.end = endOf(activity);
    entry.tab = column->content()->add<ActivityTab>(tabSize, [this, &entry] { choose(entry); });
    pictures.addTo(*entry.tab, nameOf(entry.activityType));
    entry.tab->setName(nameOf(entry.activityType), nameRoom);
}

void ActivityListDialog::stackTabs() {
    // With a spacing of 86 the tabs stand at 6, 92, 178 and so on; as they are 78 high, 8 is left
    // between them.
    for (float top = dotRoom; const Entry& entry : entries) entry.tab->y = std::exchange(top, top + tabsApart);
    column->scrollTo(column->contentY());
}

// The type asked for comes first, then an activity with something to claim, then the topmost tab.
ActivityListDialog::Entry& ActivityListDialog::firstToShow(const Value& aType) {
    for (Entry& entry : entries)
        if (isSameId(entry.activityType, aType)) return entry;
    for (Entry& entry : entries)
        if (activityMod().checkActivityCanGetAward(entry.activityId)) return entry;
    return entries.front();
}

void ActivityListDialog::choose(Entry& entry) {
    // Set before the early returns: a player who comes back to a tab that is still being fetched
    // makes it wanted again, and one who returns to the selected tab calls off the other choice.
    wanted = &entry;
    if (selected == &entry || entry.fetching.isOpen()) return;
    musicMod().play("button", 1);
    if (activityMod().getTimeActivityInfoWithId(entry.activityId)["AwardList"]) return select(entry);

    // Both answers refer to the entry, so they are tied to its tab, which removeEnded() removes
    // together with it.
    const auto fetched = entry.tab->whileAlive([this, &entry](const Value&) {
        if (wanted == &entry) select(entry);
    });
    const auto failed = entry.tab->whileAlive([this, &entry](const Value&) {
        // If something is already selected it simply stays on view, and a failure for a tab that
        // is no longer wanted changes nothing.
        if (selected || wanted != &entry) return;
        if (screen->isVisible) panel->update({});    // the player may choose another, or this one again
        else closeList();                            // there is nothing to show
    });
    activityMod().getActivityDetail(
        entry.activityId, ACTIVITY_CLASS::TIME_LIMIT, entry.fetching.answer(fetched), failed);
}

void ActivityListDialog::select(const Entry& entry) {
    if (selected) selected->tab->setSelected(false);
    selected = &entry;
    entry.tab->setSelected(true);
    panel->update(entry.activityId);
    screen->isVisible = true;
    showRedDots();    // a detail may know better than the list did
}

void ActivityListDialog::showRedDots() {
    for (const Entry& entry : entries)
        entry.tab->dot->show(activityMod().checkActivityCanGetAward(entry.activityId) ? -1 : 0);
}

void ActivityListDialog::removeEnded() {
    const auto removed = entries.remove_if([this](const Entry& entry) {
        // An entry whose end is 500 is still kept at 500 and goes at 501.
        if (entry.end >= dataMod().getNowTime()) return false;
        // Both pointers are cleared before the entry is destroyed, as select() and choose() would
        // otherwise work with a dead entry.
        if (selected == &entry) selected = nullptr;
        if (wanted == &entry) wanted = nullptr;
        entry.tab->removeSelf();
        return true;
    });
    if (removed == 0) return;
    stackTabs();
    // The closing is put off until this call, which comes from the list's own timer, has returned.
    if (entries.empty()) group()->performWithDelay(1, [this] { closeList(); });
    else if (!selected) choose(entries.front());
}

// Sends the map entrance its new state before leaving: whether a claim is waiting, judged by the
// remaining tabs, and whether it should be seen at all, judged by activityMod's list.
void ActivityListDialog::closeList() {
    const bool anyClaimable = std::ranges::any_of(
        entries, [](const Entry& entry) { return activityMod().checkActivityCanGetAward(entry.activityId); });
    eventManager().dispatchEvent(
        "ui_update_timelimit_btn_point", {{"ShowActivity", Value::list({true, anyClaimable})}});
    eventManager().dispatchEvent("ui_update_timelimit_btn_visible", {{"ShowActivity", Value::list({isAnyLeft()})}});
    leave();
}
