/*
 * Handles worship, welfare and the red boxes that welfare leaves behind. Apart from one hiding
 * flag it holds no state: boxes and their receivers lie in the ascension's record in
 * `AnnalsAscendMod`, the player's counts and opened boxes in the role table there. Replies and
 * chat pushes both change them, through that module's update methods, so its events go out each
 * time. Sorting is the exception, as it reorders the list in place and dispatches nothing.
 */
#include "modules/rewards/annals/AnnalsBoxMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/openedGifts.h"
#include "tools/time.h"

#include <algorithm>
#include <tuple>

namespace {
Value role() { return annalsAscendMod().getTAscendRoleData(); }
Value activityOf(const Value& id) { return annalsAscendMod().getCrossSaintAscendActivity(id); }
Value worshipRows() { return dataMod().getTcData("TcCrossSaintAscendWorship"); }
std::int64_t provided(const Value& welfareId) { return role()["WelfareCountStat"][welfareId].integer(); }

// The shared end of welfare and worship. `counts` names the reply's field that replaces the one of
// the same name in the role table; if the reply lacks it, the old counts stay.
void takeDeed(const Value& activityId, const Value& reply, const char* counts) {
    if (reply[counts]) annalsAscendMod().updateTAscendRoleData({{counts, reply[counts]}}, activityId);
    itemMod().takeLeft(reply["RemainItemList"]);
    // The gold display is told only if the first of the remaining items carries `GameGold`.
    if (reply["RemainItemList"][1]["GameGold"]) eventManager().dispatchEvent("annals_gold_update");
}

void setReceivers(const Value& activityId, const Value& boxId, const Value& receivers) {
    // The first receiver of an ascension may find no dictionary, so the table is written back
    // rather than just changed. That also dispatches the update event.
    const Value byBox = tableOr(activityOf(activityId)["ReceiveInfoDict"]);
    byBox.set(boxId.text(), receivers);
    annalsAscendMod().updateCrossSaintAscendActivity({{"ReceiveInfoDict", byBox}}, activityId);
}

void takeNewBox(const Value& activityId, const Value& news) {
    const Value boxId = news["CrossRedBoxGuid"], kind = news["RedBoxCfgId"];
    // Kinds without a welfare row belong to other red boxes, and a push may speak of another
    // ascension; neither may enter this list.
    if (!AnnalsBoxMod::getAscendWelfareCfgByRedId(kind) || !isSameId(news["ActivityId"], activityId)) return;
    // A box that is already listed is not added again if its push is repeated.
    if (AnnalsBoxMod::getAscendRedDataByGuid(activityId, boxId).record) return;
    const Value boxes = tableOr(activityOf(activityId)["BoxList"]), box{{"BoxGuid", boxId}, {"BoxCfgId", kind}};
    boxes.push(box);
    annalsAscendMod().updateCrossSaintAscendActivity({{"BoxList", boxes}}, activityId);
    // Listeners get a copy, so what they do to it does not reach the listed record.
    eventManager().dispatchEvent("annals_ascend_red_insert", box.copy());
}

void takeReceipt(const Value& activityId, const Value& news) {
    const Value boxId = news["ReBoxGuid"];
    const auto [box, receivers] = AnnalsBoxMod::getAscendRedDataByGuid(activityId, boxId);
    // This also ends pushes that are no receipts at all, as they name no box of the list.
    if (!box) return;
    // At this event the receivers still lack the newcomer. The remain event comes after he is
    // stored, so that `getRedRemainCount` then counts him.
    eventManager().dispatchEvent("annals_ascend_red_received", news);
    receivers.push(picked(news, {"NickName", "RoleLv"}));
    setReceivers(activityId, boxId, receivers);
    eventManager().dispatchEvent("annals_ascend_red_remain_update", boxId);
}
}

void AnnalsBoxMod::provideSaintWelfare(const Value& activityId, const Value& welfareId, Reply done) {
    send(13534, {{"ActivityId", activityId}, {"WelfareCfgId", welfareId}}, [=](const Value& reply) {
        takeDeed(activityId, reply, "WelfareCountStat");
        done(reply);
    });
}

Value AnnalsBoxMod::getAscendWelfareCfg(const Value& welfareId) {
    const Value rows = dataMod().getTcData("TcCrossSaintWelfareCfg");
    return welfareId ? rows[welfareId] : rows;
}

Value AnnalsBoxMod::getAscendWelfareCfgByRedId(const Value& redBoxId) {
    return findRecord(getAscendWelfareCfg(), {{"RedBoxCfgId", redBoxId}});
}

Value AnnalsBoxMod::getRedBoxCfg(const Value& redBoxId) {
    return findRecord(dataMod().getTcData("TcRedBoxCfg"), {{"RedBoxId", redBoxId}});
}

Value AnnalsBoxMod::getRedBoxCfgByWelfareId(const Value& welfareId) {
    return getRedBoxCfg(getAscendWelfareCfg(welfareId)["RedBoxCfgId"]);
}

std::int64_t AnnalsBoxMod::getAscendWelfareRemainCount(const Value& welfareId) {
    // A limit of 5 with 2 provided leaves 3. Welfare that was never provided counts as 0.
    return getAscendWelfareCfg(welfareId)["WelfareLimitCount"].integer() - provided(welfareId);
}

std::int64_t AnnalsBoxMod::getAscendWelfareConsume(const Value& welfareId) {
    const Value row = getAscendWelfareCfg(welfareId);
    // With `IsFirstFree` at 1 the price is 0 until one was provided, and from then on the third
    // entry of the first needed item, its count.
    return row["IsFirstFree"] == 1 && provided(welfareId) == 0 ? 0 : row["NeedItemList"][1][3].integer();
}

void AnnalsBoxMod::worshipAscendSaint(const Value& activityId, const Value& kind, Reply done) {
    send(13535, {{"ActivityId", activityId}, {"WorshipCfgId", kind}}, [=](const Value& reply) {
        // Counts and items are booked before `done`, so a screen that refreshes there reads the
        // new numbers.
        takeDeed(activityId, reply, "WorshipCountStat");
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

// The limit stands in the second row, and the server counts under the first.
std::int64_t AnnalsBoxMod::getAscendWorshipRemainCount() {
    return worshipRows()[2]["LimitCount"].integer() - role()["WorshipCountStat"]["1"].integer();
}

Value AnnalsBoxMod::getWorshipItemInfo(const Value& kind) { return worshipRows()[kind]["NeedItemList"][1]; }

std::int64_t AnnalsBoxMod::getWorshipItemCount(const Value& kind) {
    const Value item = getWorshipItemInfo(kind);
    return itemMod().getItemNum(item[1], item[2]);
}

bool AnnalsBoxMod::checkWorshipItemCount(const Value& kind) {
    return getWorshipItemCount(kind) >= getWorshipItemInfo(kind)[3].integer();
}

void AnnalsBoxMod::getAscendRed(const Value& boxId, const Value& activityId, Reply done) {
    // Counts afresh at each call, while `before` keeps the number from the moment of sending.
    const auto held = [=] { return getAscendRedDataByGuid(activityId, boxId).receivers.size(); };
    send(18035, {{"RedBoxGuid", boxId}}, [=, before = held()](const Value& reply) {
        const Value receivers = reply["RedBoxInfo"];
        // Asked at 3 receivers, with receipts raising them to 5 meanwhile, a reply of 4 is out of
        // date and dropped. If no receipt came in between, the reply replaces the list even when
        // it is shorter.
        const bool isOlder = held() > before && receivers.size() < held();    // than a receipt told of meanwhile
        if (receivers && !isOlder) setReceivers(activityId, boxId, receivers);
        // Only a reply with items counts as an opening. Without them neither the archive nor
        // `SelfReceiveList` changes, but the remain event still goes out, since the receivers may
        // be new.
        if (const Value awards = reply["RedBoxItemList"]; awards.size()) {
            itemMod().saveAwardList(awards);
            archiveMod().saveRedPacketRecord(boxId, 1);
            annalsAscendMod().updateTAscendRoleData(
                {{"SelfReceiveList", joined({role()["SelfReceiveList"], Value::list({boxId})})}}, activityId);
        }
        eventManager().dispatchEvent("annals_ascend_red_remain_update", boxId);
        done(reply);
    });
}

AnnalsBoxMod::Box AnnalsBoxMod::getAscendRedDataByGuid(const Value& activityId, const Value& boxId) {
    const Value activity = activityOf(activityId);
    // An unknown box gives an empty record and an empty table of receivers, so callers can take
    // the size without a test.
    return {findRecord(activity["BoxList"], {{"BoxGuid", boxId}}), tableOr(activity["ReceiveInfoDict"][boxId])};
}

std::int64_t AnnalsBoxMod::getRedRemainCount(const Value& activityId, const Value& boxId) {
    const auto [box, receivers] = getAscendRedDataByGuid(activityId, boxId);
    // A `RedBoxNum` of 10 with 4 receivers leaves 6. More receivers than that still give 0, and so
    // does a box that is not listed.
    return std::max<std::int64_t>(getRedBoxCfg(box["BoxCfgId"])["RedBoxNum"].integer() - receivers.size(), 0);
}

bool AnnalsBoxMod::checkRoleReceivedAscendRed(const Value& boxId) {
    return containsId(role()["SelfReceiveList"], boxId);
}

AnnalsBoxMod::Status AnnalsBoxMod::getAscendRedReceivedStatus(const Value& activityId, const Value& boxId) {
    // Tested first, so a box that the player opened and that has since run out is `empty` and not
    // `received`.
    if (getRedRemainCount(activityId, boxId) == 0) return Status::empty;
    return chat::isOpened(boxId) ? Status::received : Status::open;
}

void AnnalsBoxMod::sortAscendBoxList(const Value& activityId) {
    const Value boxes = activityOf(activityId)["BoxList"];
    if (!boxes.isTable()) return;
    // A status looks into the list, so all are worked out before it moves. A box from a push is the newest.
    using Order = std::tuple<bool, bool, std::int64_t, std::int64_t>;
    std::vector<std::pair<Order, Value>> ordered;
    for (const Value& box : boxes.items()) {
        const Status status = getAscendRedReceivedStatus(activityId, box["BoxGuid"]);
        // False sorts before true: empty boxes give (false, false), received ones (true, false),
        // open ones (true, true). Within each group the lower `WelfareId` comes first, then the
        // older box; one without `CreateAt` gets the largest time and goes behind its equals.
        ordered.emplace_back(Order(status != Status::empty, status == Status::open,
                                 getAscendWelfareCfgByRedId(box["BoxCfgId"])["WelfareId"].integer(),
                                 box["CreateAt"] ? dateToSec(box["CreateAt"]) : largestInteger),
            box);
    }
    std::ranges::stable_sort(ordered, {}, &std::pair<Order, Value>::first);
    // The list is the ascension's own table, so it is emptied and refilled rather than replaced.
    // `ordered` holds the records meanwhile.
    boxes.clear();
    for (const auto& [order, box] : ordered) boxes.push(box);
}

void AnnalsBoxMod::handleAscendRedPushData(const Value& activityId, const Value& push) {
    const Value news = push["data"], extension = news["Ext"];
    // A new box is known by both ids in `Ext`. Everything else is tried as a receipt.
    if (extension["CrossRedBoxGuid"] && extension["RedBoxCfgId"]) takeNewBox(activityId, extension);
    else takeReceipt(activityId, news);
}
