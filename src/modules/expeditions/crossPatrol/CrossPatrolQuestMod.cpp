/*
 * Follows the quests by their rising ids. Dispatched ones stand in the `Quests` of the role record
 * until they are removed, and those still to come are made up as previews. A dispatched quest's
 * status is worked out from its times and the clock at each call, so it changes without any reply.
 * The list to show joins both kinds, and positions, counts and scroll distances come from that
 * list. Updates go back into the same shared record, so the queries see them at once.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"

#include "configs/CfgManager.h"
#include "enum/CROSS_PATROL.h"
#include "modules/timed/vitality.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>
#include <map>

using namespace crossPatrol;
using namespace CROSS_PATROL::QUEST_STATUS;

namespace {
using Quests = CrossPatrolQuestMod;
constexpr int animated = 5;    // how many quests of one change are shown moving

Value levels() { return getCrossPatrolCfg("TcCrossPatrolQuestLv"); }
// Positions start at 1, so the size is the last position. The rows have to stand in rising order
// of level for this to be the top.
Value topLevel() { return levels()[levels().size()]; }

// With the clock at 1000, a start at 1060 gives ON_LINE with 60 seconds to wait, and a start at
// 940 with an end at 1300 gives DOING with 300 left. An end at exactly 1000 is already END_AWARD.
Phase statusOfDispatched(const Value& quest) {
    const std::int64_t now = dataMod().getNowTime();
    if (const std::int64_t wait = dateToSec(quest[Quests::start]) - now; wait > 0) return {ON_LINE, wait};
    if (const std::int64_t left = dateToSec(quest[Quests::end]) - now; left > 0) return {DOING, left};
    return {END_AWARD};
}

Value lastOf(const Value& quests, int count) {
    // Counts down once per quest: of 8 quests with a `count` of 5 it starts at 3, drops three and
    // keeps the fourth onwards. With no more than `count` quests it starts at 0 or below, and all
    // stay.
    int skipped = quests.size() - count;
    return filter(quests, [&](const Value&) { return skipped-- <= 0; });
}

Value byId(Value quests) {
    sortBy(quests, [](const Value& quest) { return quest[Quests::id].integer(); });
    return quests;
}

Value idsOf(const Value& quests) {
    const Value ids = Value::table();
    // The ids become text keys, so that an id matches whether it came as a number or as text.
    for (const Value& quest : quests.items()) ids.set(quest[Quests::id].text(), true);
    return ids;
}
}

Value CrossPatrolQuestMod::getCrossPatrolQuestLv() const {
    return levels()[lastReached(levels(), "QuestExp", getCrossPatrolNowExp())]["QuestLv"];
}

Value CrossPatrolQuestMod::getCrossPatrolMaxQuestLv() const { return topLevel()["QuestLv"]; }

// Gives the total experience at which the next level begins, not the amount still missing. The cap
// makes the top level answer with its own total: if 10 is the top, levels 9 and 10 both read the
// row of 10.
std::int64_t CrossPatrolQuestMod::getCrossPatrolUpdateNeedExp(const Value& ofLevel) const {
    const Value reached = ofLevel ? ofLevel : getCrossPatrolQuestLv();
    if (!reached) return 0;
    const std::int64_t next = std::min(reached.integer() + 1, getCrossPatrolMaxQuestLv().integer());
    return getCrossPatrolCfg("TcCrossPatrolQuestLv", next)["QuestExp"].integer();
}

bool CrossPatrolQuestMod::getCrossPatrolFullFlag() const {
    // Without a table there is no top level; the first test keeps a missing threshold from
    // counting as reached.
    return topLevel() && getCrossPatrolNowExp() >= topLevel()["QuestExp"].integer();
}

Value CrossPatrolQuestMod::getCrossPatrolQuestCfg(const Value& questType, const Value& questLevel) {
    return findRecord(getCrossPatrolCfg("TcCrossPatrolQuest"), {{"QuestType", questType}, {"QuestLv", questLevel}});
}

Value CrossPatrolQuestMod::getCrossPatrolQuestType(std::int64_t questId) {
    const Value cycle = getCrossPatrolConstantValue("QUEST_SORT");
    // Ids and positions both start at 1, hence the shift: in a cycle of 4, id 4 gives position 4
    // and id 5 position 1 again. The size is tested first because a remainder by 0 is undefined.
    return cycle.size() == 0 ? Value() : cycle[(questId - 1) % cycle.size() + 1];
}

std::string CrossPatrolQuestMod::getCrossPatrolQuestImgPath(const Value& questType, const Value& questLevel) {
    std::string image = "img_1";
    // The loop does not stop at a match, so the last entry that lists the level wins; "img_1"
    // stays if none does.
    for (const Value& entry : cfgManager()["crossPatrolEnvset"]["QUEST_IMG_CFG"].items())
        if (containsId(entry["lvCfg"], questLevel)) image = entry["imgId"].text();
    return "quest_img_" + questType.text() + "/" + image;
}

Value CrossPatrolQuestMod::getCommentRecoverVit(int vitId, int vitType) { return getCommonVit(vitType, vitId); }

std::int64_t CrossPatrolQuestMod::getCrossPatrolNowShowQuestNum() const {
    // The next quest is itself one of those shown, hence the 1 taken off: with 12 next and 3 to
    // show, the last is 14.
    return getCrossPatrolNowDispatchIndex() + getCrossPatrolConstantValue("QUEST_BACK_TO_SHOW").integer() - 1;
}

Value CrossPatrolQuestMod::getCrossPatrolSubQuestData(const Value& questId) const {
    return findRecord(role()["Quests"], {{id, questId}});
}

Phase CrossPatrolQuestMod::getCrossPatrolQuestStatus(const Value& questId) const {
    // Stored quests have to be looked up first, since their ids lie below the next one too and
    // would read as END. With 12 next, a quest 9 that is no longer stored is END, and 12 is
    // NO_DISPATCH.
    if (const Value quest = getCrossPatrolSubQuestData(questId)) return statusOfDispatched(quest);
    return {questId.integer() < getCrossPatrolNowDispatchIndex() ? END : NO_DISPATCH};
}

bool CrossPatrolQuestMod::getCrossPatrolOneKeyAwardShowFlag() const {
    for (const Value& quest : role()["Quests"].items())
        if (statusOfDispatched(quest).stage == END_AWARD) return true;
    return false;
}

// The ids between the oldest quest and the next are not counted through: there may be any number of them.
Value CrossPatrolQuestMod::getCrossPatrolQuestShowData() const {
    const Value quests = role()["Quests"];
    const std::int64_t next = getCrossPatrolNowDispatchIndex(), last = getCrossPatrolNowShowQuestNum();
    // The map puts the ids in order, and `emplace` keeps what is there, so a stored quest wins
    // over a preview with the same id.
    std::map<std::int64_t, Value> known;
    for (const Value& quest : quests.items()) known.emplace(quest[id].integer(), quest);
    for (std::int64_t ahead = next; ahead <= last; ahead++)
        known.emplace(ahead, Value::list({ahead, getCrossPatrolQuestType(ahead), getCrossPatrolQuestLv()}));
    // Starts at the first stored quest, or at the next one if none is stored. With 7 and 9 stored,
    // 10 next and 12 last, the list is 7, 9, 10, 11, 12; the gap at 8 stays.
    const std::int64_t first = quests[1][id].integer(next);
    const Value shown = Value::table();
    for (const auto& [questId, quest] : known)
        if (first <= questId && questId <= last) shown.push(quest);
    return shown;
}

int CrossPatrolQuestMod::getCrossPatrolNoOverNum() const {
    const auto isUnderWay = [](const Value& quest) { return statusOfDispatched(quest).stage != END_AWARD; };
    return filter(getCrossPatrolQuestShowData(), isUnderWay).size();    // one without times counts as over
}

std::pair<Value, int> CrossPatrolQuestMod::getCrossPatrolHandleSubAffairsInfo(const Value& questId) const {
    const Value shown = getCrossPatrolQuestShowData();
    const int position = positionOf(shown, {{id, questId}});
    return {shown[position], position};
}

int CrossPatrolQuestMod::getCrossPatrolDispatchedNeedMoveNum(const Value& questId) const {
    // Up to two entries stay in front of the quest's place: position 5 moves the list by 3,
    // positions 1 and 2 not at all.
    return std::max(getCrossPatrolHandleSubAffairsInfo(questId).second - 2, 0);
}

Value CrossPatrolQuestMod::getCrossPatrolDispatchUpdateOrderId() const {
    // The choice goes by the order in `AddQuests`, and only the chosen ones are sorted by id;
    // sorting first could choose others.
    return byId(lastOf(role()["AddQuests"], animated));
}

Value CrossPatrolQuestMod::getCrossPatrolUpdateLvQuestList() const {
    return lastOf(getCrossPatrolQuestShowData(), animated);
}

// A reply may have brought them in its `Quests` already.
void CrossPatrolQuestMod::crossPatrolUpdateQuestData(const Value& added) {
    // Ids are checked only against the stored quests, so `added` itself should hold each id once.
    // The stored version of a quest stays.
    const Value quests = role()["Quests"], known = idsOf(quests);
    role().set("Quests", joined({quests, filter(added, [&](const Value& quest) { return !known[quest[id].text()]; })}));
}

void CrossPatrolQuestMod::crossPatrolRemoveQuestData(const Value& removed) {
    // Ids that are not stored are passed over, so removing the same quests again changes nothing.
    const Value gone = idsOf(removed);
    role().set("Quests", filter(role()["Quests"], [&](const Value& quest) { return !gone[quest[id].text()]; }));
}

// Replaces the quest at its position and keeps the order. One that is not stored is not added.
void CrossPatrolQuestMod::setCrossPatrolQuestData(const Value& quest) {
    const Value quests = role()["Quests"];
    for (const auto& [position, stored] : quests.fields())
        if (isSameId(stored[id], quest[id])) quests.set(position, quest);
}

Value CrossPatrolQuestMod::getCrossPatrolQuestAwardList(const Value& awardLists, const Value& coins) {
    // The coins come first, as a single entry in a list of its own, because `joined` strings lists
    // together and not entries.
    return joined({Value::list({Value::list({CROSS_PATROL::TYPE_ITEM::PVP_MONEY, coins[1]})}), flattened(awardLists)});
}

// Puts the old start and end back into the stored quests, while the list returned holds them as
// changed. Until a quest is stored again with its new times, for example through
// `setCrossPatrolQuestData`, its status follows the old ones. `oldQuests` must still hold the
// state before the change.
Value CrossPatrolQuestMod::getCrossPatrolSpeedUpQuestList(int count, const Value& changed) {
    const Value shown = lastOf(changed, count);
    for (const Value& quest : shown.items()) {
        const Value before = findRecord(role()["oldQuests"], {{id, quest[id]}});
        // A copy, so that the old times cannot reach a record that `changed` may share with the
        // stored list.
        const Value waiting = getCrossPatrolSubQuestData(quest[id]).copy();
        // A quest missing from either list keeps its times, since there is nothing to restore or
        // nowhere to put it.
        if (!before || !waiting) continue;
        for (const Place time : {start, end}) waiting.set(time, before[time]);
        setCrossPatrolQuestData(waiting);
    }
    return shown;
}
