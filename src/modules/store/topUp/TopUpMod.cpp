/*
 * Holds the top-up activities and works out whether an award waits. `askTopUpList` loads the list,
 * the single requests refresh one entry, and claiming updates its award states. Until the list is
 * loaded, the flag `isAnnounced` from the login data or a sync stands in for it.
 */
#include "modules/store/topUp/TopUpMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

void TopUpMod::init() { noteWelfare(dataMod().getRoleData("ShowWelfare")); }

void TopUpMod::noteWelfare(const Value& block) {
    // Only raises the flag; a list reply or a claim lowers it.
    if (containsId(block[takeStates], 1)) kept->isAnnounced = true;
}

void TopUpMod::askTopUpList(Reply done) {
    send(11810, {}, [=, this](const Value& reply) {
        kept->activities = joined({reply["TbWelfareActivity"]});
        kept->isAnnounced = false;
        done(reply);
    });
}

void TopUpMod::askSingleTopUpData(const Value& activityId, Callback<> done) {
    send(11811, {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        const Value fresh = reply["WelfareActivity"];
        for (const auto& [at, activity] : kept->activities.fields()) {
            // Without a usable table in the reply the old entry stays, and `done` below still
            // runs.
            if (!fresh.isTable() || !isSameId(activity["ActivityId"], activityId)) continue;
            fresh.set("HaveSelect", 1);
            kept->activities.set(at, fresh);
        }
        done();
    });
}

Value TopUpMod::getSingleTopUpData(const Value& activityId) const {
    return findById(kept->activities, "ActivityId", activityId);
}

void TopUpMod::setSingleTopUpdata(const Value& activityId) {
    // For an unknown activity `tableOr` gives a spare table, so nothing kept is changed.
    tableOr(getSingleTopUpData(activityId)).merge({{"AchieveDict", Value::table()}, {"AwardDict", Value::table()}});
}

void TopUpMod::askAwards(const Value& activityId, int index, Callback<bool> done, const Value& kind) {
    send(11812, {{"ActivityId", activityId}, {"Index", index}}, [=, this](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        kept->isAnnounced = false;    // if more waits than the list knows, the next sync tells it again
        const Value activity = tableOr(getSingleTopUpData(activityId));
        if (reply["AchieveStatus"]) activity.set("AchieveState", reply["AchieveStatus"]);
        activity.merge(picked(reply, {"AchieveDict", "AwardDict"}));
        // Judged after the merge, so that the award just claimed no longer counts.
        const bool isRed = canClaimAny(activity, kind);
        activity.set("ShowRed", isRed);
        done(isRed);
        eventManager().dispatchEvent("top_up_get_recharge_item_award");
        eventManager().dispatchEvent("jpu_refresh_puzzle_omnipotentnum");
    });
}

// Other kinds have one state per step, where 1 is claimable. The counted kind can be claimed
// repeatedly: reached 3 times with a limit of 2, it is claimable after 1 claim, as 1 < min(3, 2),
// but not after 2.
bool TopUpMod::canClaim(const Value& activity, int index, const Value& kind) {
    if (kind != countedKind) return activity["AchieveState"][index] == 1;
    const std::string key = activity["ConfigData"][index][1].text();
    const Value reached = activity["AchieveDict"][key], claimed = activity["AwardDict"][key];
    return reached &&
           (!claimed || claimed.integer() < std::min(reached.integer(), activity["AwardLimit"][index].integer()));
}

bool TopUpMod::canClaimAny(const Value& activity, const Value& kind) {
    // The steps are counted in the same list that `canClaim` reads for this kind; indexes start at
    // 1.
    const int steps = activity[kind == countedKind ? "ConfigData" : "AchieveState"].length();
    for (int index = 1; index <= steps; index++)
        if (canClaim(activity, index, kind)) return true;
    return false;
}

bool TopUpMod::hasAward() const {
    const auto canBeClaimed = [](const Value& activity) { return canClaimAny(activity, activity["ActivityType"]); };
    return kept->isAnnounced || filter(kept->activities, canBeClaimed).size() > 0;
}

Value TopUpMod::getNewSkinList(const Value& itemType) const {
    const Value skins = dataMod().getRoleData("SkinOfNew"), ids = Value::table();
    // A first entry that is no table means a plain list of IDs without types, which is taken to
    // hold costumes.
    if (!skins[1].isTable()) return itemType == ITEMTYPE::COSTUME_ITEM ? joined({skins}) : ids;    // the older form
    // Here an entry is a pair of ID and item type, so the second place is matched and the first is
    // returned.
    for (const Value& skin : filtered(skins, {{2, itemType}}).items()) ids.push(skin[1]);
    return ids;
}
