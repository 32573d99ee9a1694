/*
 * Keeps the list of ascensions in `kept`, and in `login` the player's own part, his visit and the
 * chat messages that wait for the screen. Data come in through `updateCrossSaintAscendActivity`
 * and `updateTAscendRoleData`, which merge fields and then dispatch an event. Stage, remaining
 * time and votes left are not stored but worked out from these records at each call.
 */
#include "modules/rewards/annals/AnnalsAscendMod.h"

#include "enum/ANNALS_ASCEND_STAGE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/time.h"

#include <algorithm>

void AnnalsAscendMod::init() {
    // The reset comes first, since the poster button's status set below is a part of `login`.
    login = {};
    const Value block = dataMod().getRoleData("CrossSaintAscendActivity");
    updateCrossSaintAscendActivity(block);
    setCrossSaintBtnStatus(block["IsOpenSaint"]);
}

void AnnalsAscendMod::updateCrossSaintAscendActivity(const Value& data, const Value& activityId) {
    // Values share their table, so the merge after the push also fills the record in the list.
    // Fields that the new data lack stay as they were.
    const auto take = [this](const Value& id, const Value& fields) {
        Value activity = getCrossSaintAscendActivity(id);
        if (!activity) kept->activities.push(activity = {{"ActivityId", id}});
        activity.merge(fields);
    };
    if (activityId) take(activityId, data);
    else {
        const Value listed = Value::table();
        for (const Value& activity : data["ActivityList"].items()) {
            take(activity["ActivityId"], activity);
            if (activity["ActivityId"]) listed.push(activity["ActivityId"]);
        }
        // Known records are merged and not replaced, so an ascension that is still listed keeps
        // what single updates added, such as `BoxList`. An empty `ActivityList` removes them all.
        kept->activities.removeIf([&](const Value& activity) { return !containsId(listed, activity["ActivityId"]); });
    }
    eventManager().dispatchEvent("annals_ascend_data_update");
}

Value AnnalsAscendMod::getCrossSaintAscendActivity(const Value& activityId) const {
    for (const Value& activity : kept->activities.items())
        if (isSameId(activity["ActivityId"], activityId)) return activity;
    return {};
}

Value AnnalsAscendMod::getCrossSaintAscendActivityByType(const Value& relativeType) const {
    return findRecord(kept->activities, {{"RelativeActivityType", relativeType.integer()}});
}

// With the start at 100, the ascension at 200 and the end at 300, a time of 150 gives preparation.
// 250 gives the reign stage while `ReignId` is 0, and the award stage once a reign is chosen.
// Outside the whole span there is no stage.
std::optional<int> AnnalsAscendMod::getAscendCurStage(const Value& activityId) const {
    using namespace ANNALS_ASCEND_STAGE;
    const Value activity = getCrossSaintAscendActivity(activityId);
    const std::int64_t now = dataMod().getNowTime();
    if (!isNowBetween(activity["StartTime"], activity["EndTime"])) return std::nullopt;
    if (now < dateToSec(activity["AscendStartTime"])) return STAGE_PREPARTION;
    if (activity["ReignId"].integer() == 0) return STAGE_REIGN;
    // The comparison is strict, so at `EndTime` itself the award stage is over.
    return now < dateToSec(activity["EndTime"]) ? std::optional<int>(STAGE_AWARD) : std::nullopt;
}

std::int64_t AnnalsAscendMod::getAutoReignRemainTime(const Value& activityId) const {
    const std::int64_t start = dateToSec(getCrossSaintAscendActivity(activityId)["AscendStartTime"]);
    // An ascension that starts at 1000 with a `ReignTime` of 600 leaves 400 seconds at 1200.
    return secondsUntil(start + dataMod().getEnvCfg("CrossSaintAscendTimeDict")["ReignTime"].integer()).value_or(0);
}

bool AnnalsAscendMod::checkAscendSaintRole(const Value& activityId) const {
    return isSameId(getCrossSaintAscendActivity(activityId)["SaintRid"], roleMod().getRid());
}

std::int64_t AnnalsAscendMod::getAscendFinalConditionCount(const Value& activityId) const {
    const Value activity = getCrossSaintAscendActivity(activityId), counts = joined({activity["CumulativeData"]});
    // The first entry of `CumulativeData` is the count; `Score` stands in where there is none.
    return counts[1].integer(activity["Score"].integer());
}

void AnnalsAscendMod::updateTAscendRoleData(const Value& changes, const Value& activityId) {
    // A late reply about one ascension must not mix its counts into another's. While no ascension
    // is current, changes are taken whatever their id.
    if (login.currentId && !isSameId(activityId, login.currentId)) return;
    login.role.merge(changes);
    eventManager().dispatchEvent("annals_ascend_role_data_update");
}

Value AnnalsAscendMod::getReignCfg(const Value& reignId) {
    return tableOr(findRecord(dataMod().getTcData("TcCrossSaintReignCfg"), {{"ReignId", reignId.integer()}}));
}

Value AnnalsAscendMod::transformReignFormat(const Value& heatById) {
    const Value pairs = Value::table();
    for (const auto& [id, heat] : heatById.fields()) pairs.push(Value::list({id.text(), heat}));
    // `pair[1]` is the id, compared as text: heat of 50 for reign 2 and 70 for reign 10 becomes
    // {"10", 70}, {"2", 50}.
    sortBy(pairs, [](const Value& pair) { return pair[1].text(); });
    return pairs;
}

Value AnnalsAscendMod::getReignData(const Value& activityId, const Value& reignId) const {
    // The pairs hold their ids as text, so the id sought is made text too.
    return findRecord(getCrossSaintAscendActivity(activityId)["ReignHeat"], {{1, reignId.text()}});
}

bool AnnalsAscendMod::checkAscendVoting() const {
    return getReignVotedCount() < dataMod().getEnvCfg("CrossSaintAscendVoteLimit").integer();
}

// Nobody takes them while the screen is closed.
void AnnalsAscendMod::enqueue(std::deque<Value>& queue, const Value& message) {
    constexpr std::size_t longest = 200;
    queue.push_back(message);
    // The 201st message pushes out the oldest, which bounds the queue.
    if (queue.size() > longest) queue.pop_front();
}

Value AnnalsAscendMod::takeFirst(std::deque<Value>& queue, const Value& messageId) {
    const auto first =
        std::ranges::find_if(queue, [&](const Value& message) { return isSameId(message["MessageId"], messageId); });
    if (first == queue.end()) return {};
    // Taken out before the erase, which invalidates the iterator. Messages ahead of it stay in the
    // queue.
    const Value taken = *first;
    queue.erase(first);
    return taken;
}

void AnnalsAscendMod::saintChatPushSwitch(bool isOn) {
    eventManager().dispatchEvent(isOn ? "open_saint_chat_bullet_data" : "close_saint_chat_bullet_data");
    // Switching either way drops the waiting pushes, while the messages in `spoken` stay.
    login.pushed.clear();
}
