/*
 * Runs the draw from three sources: the login block for the poster, the record kept for the role
 * with its ladder progress, and configuration tables for beads, outputs and posters. enterActivity
 * loads the progress and the stages, twistedEgg brings in new use counts, and getAward claims a
 * stage. The last two merge their part of the record before sending the red-point event, because
 * showRed works its answer out from that record.
 */
#include "modules/festivals/guardActivity/GuardActivityMod.h"

#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/chosenItem.h"

namespace {
constexpr int beadType = 23;

Value beads() { return dataMod().getTcData("TcItemTwistedEgg"); }

Value rowOr(const char* table, Key field, const Value& id, int otherwise) {
    const Value rows = dataMod().getTcData(table), row = findRecord(rows, {{field, id}});
    return row ? row : rows[otherwise];
}
}

// The event has no id: one that runs at another time is another one.
void GuardActivityMod::init() {
    login = {.block = dataMod().getRoleData("TwistedEggActivity")};
    const Value time = login.block["ActivityTime"];
    // Replaces the whole kept record, bead choice and progress included. Without a time in the
    // login data there is nothing to compare, and the record stays.
    if (time && !time.sameContent(kept->activityTime)) *kept = {.activityTime = time};
}

bool GuardActivityMod::showAdvertiseBox() const {
    return login.block["ShowPoster"] && !login.isPosterShown && !guideMod().isRunning() &&
           !springFestivalActivityPosterMod().ifShowEnter();
}

bool GuardActivityMod::isClaimed(int stage) const { return kept->role["AwardStatus"][stage].integer() >= 2; }

// For stages {1, 10}, {2, 5}, {1, 30} and kind 1 the result is 1 at first, then 3 once stage 1 is
// claimed, and still 3 when both are, since 30 is above 10. The result is a position in the full
// list, not within the kind, and the first unclaimed stage is the first in list order.
int GuardActivityMod::getAwardIndex(int kind) const {
    const Value stages = kept->activity["ConfigData"];
    int highest = 0;
    for (int stage = 1; stage <= stages.size(); stage++) {
        if (stages[stage][1] != kind) continue;
        if (!isClaimed(stage)) return stage;
        if (!highest || stages[stage][2].integer() > stages[highest][2].integer()) highest = stage;
    }
    return highest;
}

std::int64_t GuardActivityMod::getMax(int kind) const {
    return kept->activity["ConfigData"][getAwardIndex(kind)][2].integer();
}

bool GuardActivityMod::showRed() const {
    const auto canClaim = [this](int kind) {
        const int stage = getAwardIndex(kind);
        // getAwardIndex also returns a stage when all are claimed, and 0 when the kind has none,
        // so both cases are ruled out before the uses are compared.
        return stage > 0 && !isClaimed(stage) && getuseTime(kind) >= getMax(kind);
    };
    return canClaim(1) || canClaim(2);
}

Value GuardActivityMod::getTcItemTwistedEgg(const Value& itemId) const {
    return findRecord(beads(), {{"ItemId", itemId}});
}

Value GuardActivityMod::getReusableActivityUseItem() const { return chosenItem({}, beads(), beadType); }

Value GuardActivityMod::getChooseItem() const { return chosenItem(kept->chosen, beads(), beadType); }

Value GuardActivityMod::getTcItemTwistedOutPutCfg(const Value& outputId, bool elseSecond) const {
    return rowOr("TcItemOutPutCfg", "OutPutId", outputId, elseSecond ? 2 : 1);
}

Value GuardActivityMod::getTcItemTwistedOutPutMain(const Value& posterId, const Value& outputId) const {
    const Value featured = Value::table(), shownIds = getTwistePosterCfg(posterId)["ShowProp"];
    // Goes through the outputs on the outside, so the result keeps their order and not that of the
    // poster's ids.
    for (const Value& output : getTcItemTwistedOutPutCfg(outputId)["RandomAwardList"].items())
        for (const Value& id : shownIds.items())
            if (isSameId(output[2], id)) featured.push(output);
    return featured;
}

Value GuardActivityMod::getTwistePosterCfg(const Value& posterId) const {
    return rowOr("TcPoster", "PosterId", posterId, 1);
}

void GuardActivityMod::enterActivity(Callback<> done) {
    send(16201, {}, [=, this](const Value& reply) {
        if (const Value record = reply["RoleRecord"]) setRoleRecord(record);
        if (const Value record = reply["ActivityCfg"]) setActivityCfg(record);
        // An empty time makes this a mere read, so the earlier time stays.
        setOrGetOpenTime(reply["OpenTime"]);
        setOrGetCloseTime(reply["CloseTime"]);
        done();
    });
}

void GuardActivityMod::twistedEgg(const Value& itemId, int count, Reply done) {
    send(16202, {{"ItemId", itemId}, {"Count", count}}, [=, this](const Value& reply) {
        kept->role.merge(picked(reply, {"StatData"}));
        itemMod().saveAwardList(reply["AwardList"]);
        itemMod().takeLeft(reply["RemainItem"]);
        eventManager().dispatchEvent("twisted_egg_update_stage_times", itemId);
        eventManager().dispatchEvent("twisted_egg_update_red_point");
        done(reply);
    });
}

void GuardActivityMod::getAward(int kind, Callback<> done) {
    send(16203, {{"AwardIndex", getAwardIndex(kind)}}, [=, this](const Value& reply) {
        kept->role.merge(picked(reply, {"AwardStatus"}));
        itemMod().receive(reply["AwardList"]);
        eventManager().dispatchEvent("twisted_egg_update_red_point");
        done();
    });
}
