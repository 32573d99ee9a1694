/*
 * Turns the registered events into the hub's list and leads the player in and back. Each event
 * becomes an entry with its stage, mark and rank. The entries are sorted by stage, and both the
 * order of keys and the rank on the hub's button are read from that list. Entering an event leaves
 * a mark and a position, which decide on the way back whether and where the hub opens.
 */
#include "modules/expeditions/crossSet/CrossSetMod.h"

#include "configs/CfgManager.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "scene/mainUi/CrossSetDialog.h"

#include <algorithm>

using namespace crossSet;
using Stage = HubEntry::Stage;

namespace {
// The first yes decides: an event both in progress and in award counts as in progress.
Stage stageOf(const HubEvent& event) {
    if (event.inProgress()) return Stage::inProgress;
    if (event.inSignUp()) return Stage::inSignUp;
    return event.inAward() ? Stage::inAward : Stage::other;
}

// An absent event is asked nothing more, since its other questions hold only for one that exists.
// Its entry keeps the defaults: stage absent, no mark, rank 0.
HubEntry entryOf(const Value& key, const HubEvent& event) {
    if (!event.exists()) return {key, event.activityType};
    return {.key = key,
        .activityType = event.activityType,
        .stage = stageOf(event),
        .isRed = event.hasNews(),
        .rank = event.ownRank().integer()};
}
}

Value CrossSetMod::getCrossOrder() {
    Value members = Value::table();
    for (const HubEvent& event : hubEvents()) members.push(event.member);
    return members;
}

bool CrossSetMod::checkCrossSetExistStatus() {
    return std::ranges::any_of(hubEvents(), [](const HubEvent& event) { return bool(event.exists()); });
}

bool CrossSetMod::checkCrossSetRedStatus() {
    return std::ranges::any_of(hubEvents(), [](const HubEvent& event) { return event.exists() && event.isRed(); });
}

bool CrossSetMod::hasNews() {
    if (checkCrossSetRedStatus()) return true;    // which is quickly told, while the pages have to be written
    return std::ranges::any_of(hubEvents(), [](const HubEvent& event) { return event.exists() && event.hasNews(); });
}

std::vector<HubEntry> CrossSetMod::getCrossEntries() {
    std::vector<HubEntry> entries;
    for (const HubEvent& event : hubEvents()) {
        // The rankings are registered as one member but listed one line per type, each with a
        // stage and rank of its own.
        if (event.member != CROSS_ACTIVITY_BTN::CROSS_RANK) entries.push_back(entryOf(event.member, event));
        else
            for (const Value& type : cfgManager()["enum"]["CROSS_RANK_TYPES"].items())
                entries.push_back(entryOf("crossRank" + type.text(), crossRanking(type)));
    }
    // Absent entries are sorted as `other`, and the stable sort keeps the hub's order within a
    // stage. An absent A, a B in award and an `other` C come out as B, A, C.
    std::ranges::stable_sort(entries, {}, [](const HubEntry& entry) { return std::min(entry.stage, Stage::other); });
    return entries;
}

Value CrossSetMod::getCrossStageOrder() {
    Value keys = Value::table();
    for (const HubEntry& entry : getCrossEntries()) keys.push(entry.key);
    return keys;
}

// The first event in progress decides, also when the player has no rank in it.
std::int64_t CrossSetMod::getFirstCrossRank() {
    // Entries in progress come first in the list. One of them with rank 0 ends the search with 0,
    // while one in award with rank 0 is passed over for the next.
    for (const HubEntry& entry : getCrossEntries())
        if (entry.stage == Stage::inProgress || (entry.stage == Stage::inAward && entry.rank > 0)) return entry.rank;
    return 0;
}

void CrossSetMod::openCrossSetDialog(Callback<> onOpened, bool forceSync) {
    // Without a sync the list opens at the position noted by setCrossEnterTag.
    if (!forceSync) return open(*position, onOpened);
    // After the sync the list may be ordered differently, so it opens without a position. If a
    // reason comes back instead, it is only shown, and `onOpened` does not run.
    updateTaskMod().compulsorySyncGameData(15306, life.whileAlive([this, onOpened] { open({}, onOpened); }),
        [](const std::string& reason) { toast(reason); }, {{"needLoading", true}});
}

void CrossSetMod::open(const Value& xPos, const Callback<>& onOpened) {
    showCrossSetDialog(xPos);
    setEnterSetTag();
    eventManager().dispatchEvent("main_scene_bg_position");
    onOpened();
}

void CrossSetMod::returnToHub(Callback<> close) {
    // Reading the mark also clears it, so a second return without a new entry just runs `close`.
    if (std::exchange(login.hasEnteredEvent, false)) openCrossSetDialog(std::move(close));
    else close();
}

void CrossSetMod::setCrossEnterTag(const Value& xPos) {
    login.hasEnteredEvent = true;
    *position = xPos;
}
