/*
 * Loads the hour ranking, pays homage to its leaders and decides whether the list should open by
 * itself. Cheers and worships are counted by slot in two maps, which the ranking and the role data
 * share, so that a new count shows in both. What is judged is the slot before the running one. If
 * the player leads it himself, a mark for each slot is used in place of the homage counts.
 */
#include "modules/expeditions/crossFight/CrossFightHourMod.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace CROSS_FIGHT_PVP::RED_POINT;

namespace {
constexpr const char* shownTopic = "crossFightHoursList";
constexpr int afterLastSlot = 10000;
}

void CrossFightHourMod::getCrossFightHoursListData(Reply done) {
    sendWithoutId(20635, withIds(fightId | activityId | serverId), [=](const Value& reply) {
        // Group 0 means that there is no result yet. Nothing is stored then, and the caller's
        // callback isn't called.
        if (reply["HourRankInfo"]["HourGroupId"] == 0)
            return toast(cfgManager().contents("CROSS_FIGHT")["CHAT_TXT"][3].text());
        crossFightMod().route(reply);
        activity().set("HourListData", reply);
        setRed(HOUR_RANK, false);
        done(reply);
    });
}

void CrossFightHourMod::payHomage(
    int action, const char* counts, const Value& roleGuid, const Value& slot, Reply after) {
    const Value fields = withIds(fightId | activityId, {{"RoleGuid", roleGuid}, {"HourStageId", slot}});
    ask(action, fields, after, [=, this](const Value& reply) {
        // Missing tables are created on the way, so the count is kept even if the ranking has not
        // been loaded.
        const Value bySlot = activity().make("HourListData").make("FightRole").make(counts);
        bySlot.add(slot.text(), 1);
        // The role gets this same map and not a copy, so one addition is enough. Adding to both
        // would count one homage twice when they are shared.
        if (!role()[counts]) role().set(counts, bySlot);    // else the router has made them one map
        receive(reply["AwardList"]);
    });
}

void CrossFightHourMod::getCrossFightHoursListCheerData(const Value& roleGuid, const Value& slot, Reply done) {
    payHomage(20627, "CheerStat", roleGuid, slot, [=](const Value& reply) {
        // Only the reputation is taken over, so the rest of the loaded ranking stays as it is.
        activity()["HourListData"].make("HourRankInfo").merge(picked(reply, {"Reputation"}));
        const Value gain{{"AddType", "cross_fight_cheer"},
            {"AddNum", CrossFightMod::getCrossFightConstantValue("CROSS_FIGHT_REPUTATION_ADD")}};
        // The amount shown comes from the configuration, and this window stores nothing.
        gameUi().showNewGettAwardEffect({.itemList = Value::list({gain}), .notInBag = true});
        setRed(CHEER, false);
        done(reply);
    });
}

void CrossFightHourMod::getCrossFightHoursListWorshipData(const Value& roleGuid, const Value& slot, Reply done) {
    payHomage(20628, "WorshipStat", roleGuid, slot, [=](const Value& reply) {
        setRed(WORSHIP, false);
        done(reply);
    });
}

std::int64_t CrossFightHourMod::getCrossFightGetNeedHourGroupId(const Value& slot) const {
    const std::int64_t running = (slot ? slot : activity()["HourGroupId"]).integer();
    // While slot 3 is running, the result shown is that of slot 2. After the last slot the id is
    // 10000, where subtracting 1 would be wrong, so the number of slots is used: with 8 slots it
    // is slot 8.
    return running == afterLastSlot ? activity()["CrossFightHourRankTimeList"].size() : running - 1;
}

CrossFightHourMod::Homage CrossFightHourMod::getCrossFightHoursListCheerStatus(
    const Value& worships, const Value& cheers, const Value& slot) {
    return {worships[slot].integer(), cheers[slot].integer()};
}

bool CrossFightHourMod::getCrossFightShowHoursListFlag() {
    const Value leader = activity()["LastFirstRankRole"];
    if (leader.size() == 0) return false;
    if (isSameId(leader[4], roleMod().getRid())) {
        // The mark must be read before it is set, or the answer would be false from the start. A
        // second call for the same slot therefore returns false.
        const bool isNew = getDefaultHoursListLocalData();
        setDefaultHoursListLocalData();
        return isNew;
    }
    const Homage paid = getCrossFightHoursListCheerStatus(
        role()["WorshipStat"], role()["CheerStat"], getCrossFightGetNeedHourGroupId());
    // One missing homage is enough to open the list. While HourGroupId is 0 it stays closed,
    // although the counts would read as unpaid.
    return (paid.worships == 0 || paid.cheers == 0) && getCrossFightEnterHourFlag();
}

bool CrossFightHourMod::getDefaultHoursListLocalData() const {
    // The mark belongs to the slot whose result is shown, so the next slot starts without one.
    return !crossFightMod().marksOfRun(shownTopic).get(getCrossFightGetNeedHourGroupId());
}

void CrossFightHourMod::setDefaultHoursListLocalData() {
    crossFightMod().marksOfRun(shownTopic).set(getCrossFightGetNeedHourGroupId());
}
