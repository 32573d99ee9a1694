/*
 * Sends the requests for fighting over spots, collecting their coins, guarding them and reading
 * reports, then folds the replies into the held pvp data and tells the views. Most requests first
 * ask for a reason to refuse; if there is one, it is shown as a toast, nothing is sent and the
 * caller's callback is not run. Reply handlers update the state before they dispatch events or
 * call back, so listeners read the new values.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolSpotMod.h"

namespace {
// Positions in the TIPS texts; ministerRests follows as 18.
enum Tip { spotsAreClosed = 17, ministerRests };

// The id is part of the event name: spot 12 dispatches "update_cross_patrol_mountain_status12".
void tellOfSpot(const Value& spotId) {
    eventManager().dispatchEvent("update_cross_patrol_mountain_status" + spotId.text());
}
}

// An empty text means that pvp is open.
std::string CrossPatrolSpotMod::whyClosed() {
    return crossPatrolMod().getCrossPatrolPvpTips() ? crossPatrol::texts("TIPS")[spotsAreClosed].text() : "";
}

// Resting is checked first, so its text wins when pvp is closed as well.
std::string CrossPatrolSpotMod::whyNoFight() {
    const bool isResting = secondsUntil(pvp()["NextFightTime"]) > 0;
    return isResting ? crossPatrol::texts("TIPS")[ministerRests].text() : whyClosed();
}

void CrossPatrolSpotMod::getCrossPatrolPvpOccupyPointData(const Value& spotId, const Value& holderId, Reply done) {
    if (const std::string why = whyNoFight(); !why.empty()) return toast(why);
    const auto fought = [this, spotId, done](const Value& reply) {
        takeOccupation(reply, spotId);
        done(reply);
    };
    send(22708, {{"SpotId", spotId}, {"OccupyRid", holderId}}, fought, [](const Value& refusal) {
        if (refusal["Refresh"]) tell("cross_patrol_close_mountain_info");
    });
}

void CrossPatrolSpotMod::takeOccupation(const Value& reply, const Value& askedSpot) {
    // Both old values must be read before takeReply merges new ones over them.
    const Value former = pvp()["OccupySpot"];
    pvp().set("oldPvpCoin", pvp()["PvpCoin"]);
    crossPatrolMod().takeReply(reply);
    // Moving from spot 5 to spot 8 clears spot 5 and announces it. A former spot of 0 means none
    // was held, and an unchanged spot needs no clearing.
    if (former.integer() != 0 && !isSameId(former, pvp()["OccupySpot"])) {
        setCrossPatrolSpotData({}, false, former);
        tellOfSpot(former);
    }
    save(reply["AwardList"]);
    tell("update_cross_patrol_get_award_btn_show");
    // Asked after the merge, so it judges the state that the fight has left.
    if (getCrossPatrolOccupySpotFlag()) {
        setCrossPatrolSpotData(reply["PvpRole"]);
        tellOfSpot(askedSpot);
    }
    tell("cross_patrol_update_pvp_role_info");
    tell("update_cross_patrol_btn_red_point", {{"key", "Cover"}, {"upType", "view"}});
    tell("update_cross_patrol_return_back_show");
}

// Does not ask whyClosed, so coins can be collected outside the pvp hours.
void CrossPatrolSpotMod::getCrossPatrolPvpGetOccupyPointAward(Reply done) {
    send(22709, {}, [this, done](const Value& reply) {
        const Value since = pvp()["AwardStartTime"], before = pvp()["PvpCoin"], after = reply["PvpRole"]["PvpCoin"];
        crossPatrolMod().takeReply(reply);
        pvp().set("oldAwardStartTime", since);
        pvp().set("oldPvpCoin", before);
        // The credit is the difference: 100 coins before and 130 after credit 30. If either count
        // is missing there is nothing to compare.
        if (before && after) creditCoins(reply, after.integer() - before.integer());
        save(reply["AwardList"]);
        tell("cross_patrol_update_pvp_role_info");
        tell("update_cross_patrol_get_award_btn_show");
        done(reply);
    });
}

void CrossPatrolSpotMod::getCrossPatrolPvpClearCountDown(Reply done) {
    if (const std::string why = whyClosed(); !why.empty()) return toast(why);
    sendAndTake(22710, {}, [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        done(reply);
    });
}

void CrossPatrolSpotMod::getCrossPatrolPvpUseGuardItem(std::int64_t count, Reply done) {
    if (const std::string why = whyClosed(); !why.empty()) return toast(why);
    sendAndTake(protectSpot, {{"Count", count}}, [this, done](const Value& reply) {
        setCrossPatrolSpotData(reply["PvpRole"]);
        if (const Value spotId = pvp()["OccupySpot"]) tellOfSpot(spotId);
        takeLeft(reply["RemainItemList"]);
        done(reply);
    });
}

void CrossPatrolSpotMod::getCrossPatrolGetSpotInfo(const Value& spotId, Reply done) {
    if (const std::string why = whyClosed(); !why.empty()) return toast(why);
    sendAndTake(22742, {{"SpotId", spotId}}, [this, spotId, done](const Value& reply) {
        if (const Value spot = reply["SpotData"]) setCrossPatrolSpotData(spot, false, spotId);
        tellOfSpot(spotId);
        done(reply);
    });
}

void CrossPatrolSpotMod::getCrossPatrolPvpGetReportData(int page, int historyType, Reply done) {
    constexpr int allAtOnce = 3;
    const Value fields = {{"HistoryType", historyType}, {"PageSize", 10}, {"Page", reports->turnTo(page)}};
    // This type replaces the paging fields set above: the page size is emptied and the page is 1.
    if (historyType == allAtOnce) {
        fields.set("PageSize", {});
        fields.set("Page", 1);
    }
    // turnTo has already moved the pager when the request leaves, so a failure has to move it
    // back.
    sendAndTake(22712, fields, done, [this](Value) { reports->stepBack(); });
}

void CrossPatrolSpotMod::getCrossPatrolRealTimeSituation(int last, Reply done) {
    sendAndTake(22713, {{"Start", 0}, {"End", last}}, done);
}
