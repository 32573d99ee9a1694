/*
 * Turns auction results into a queue of boxes and shows them one at a time. takeResults saves the
 * awards and queues the boxes, showAwardPopups starts the queue, and each box gets a callback that
 * brings up the next. Once the queue is empty, the callbacks collected meanwhile are run.
 */
#include "modules/expeditions/crossSeaAuction/AuctionResultMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "tools/firstOf.h"
#include "tools/text.h"

#include <tuple>

using namespace crossSeaAuction;

namespace {
const AwardFields ofLots{{{21760, 21761, 21765, 21767, 21773}, {"LotAwardList.*.AwardList"}}};

bool isPlayer(const Value& winner) { return isSameId(winner[bidder::roleId], roleMod().getRid()); }

// Winner data may be keyed by position or by name; the position is tried first, then the name,
// then a default.
Value lostTo(const Value& winner, const Value& award) {
    const auto field = [&](int position, const char* name, const Value& otherwise) {
        return firstOf({winner[position], winner[name], otherwise});
    };
    return {{"Award", award}, {"NickName", field(bidder::nickName, "NickName", "")},
        {"GoldNum", field(bidder::price, "GoldNum", 0)}, {"ServerId", field(bidder::serverId, "ServerId", 1)},
        {"HeadId", field(bidder::head, "HeadId", 1)},
        {"ClothesColor", field(bidder::clothesColours, "ClothesColor", Value::table())}};
}

// Each box must receive next, or the queue would stop at it.
void show(const Value& box, const Callback<>& next) {
    CrossSeaTradeUi& ui = crossSeaTradeUi();
    switch (box["BoxType"].integer()) {
    case AuctionResultMod::ascendingWon: return ui.getNormalAuctionItemsPopups(box["Award"], box["GoldNum"], next);
    case AuctionResultMod::ascendingLost:
        return ui.showFailNormalAuctionItemPopups(lostTo(box["RoleInfo"], box["Award"]), next);
    case AuctionResultMod::sealedWon: return ui.getUnknownAuctionItemsPopups(box["AwardCfg"], next);
    case AuctionResultMod::sealedWinners: return ui.createUnknownBidResultBoxView(box["InfoList"], next);
    case AuctionResultMod::won: return ui.getCommonAuctionSucceedPopups(box["AwardList"], next);
    default: return ui.getBoxPopup("common_auction_bid_fail", next);
    }
}
}

void AuctionResultMod::takeResults(const Value& reply, bool withRanks) {
    if (!reply["IsGetAward"]) return;
    const Value awards = Value::table();
    for (const Value& lot : reply["LotAwardList"].items()) {
        // Saved before the choice of boxes, so the items arrive whichever boxes are shown.
        itemMod().saveAwardList(lot["AwardList"], itemsId());
        for (const Value& award : lot["AwardList"].items()) awards.push(award);
    }
    if (withRanks) queueWinners(reply["AuctionRankInfo"]);
    else if (awards.size() > 0) setInitAwardPopupsData({{"BoxType", won}, {"AwardList", awards}});
    else setInitAwardPopupsData({{"BoxType", nothingWon}});
}

void AuctionResultMod::queueWinners(const Value& winnersByLot) {
    const Value sealed = Value::table(), own = Value::table();
    for (const auto& [key, winners] : winnersByLot.fields()) {
        // Keys join order and lot: "8801_3" is lot 3 of order 8801. Keys without both parts, and
        // lots without winners, are skipped.
        const std::vector<std::string> ids = split(key.text(), "_");
        if (ids.size() < 2 || winners.size() == 0) continue;
        const Value lotId = Value(ids[1]).integer(), type = getAuctionTypeByOrderId(ids[0]);
        const Value award = lotAward(type, lotId), first = winners[1];
        // An ascending lot has its box queued at once, judged by its first winner alone. Sealed
        // lots can have several winners and are gathered across all lots first.
        if (type == AUCTION_TYPE::NORMAL)
            setInitAwardPopupsData(
                isPlayer(first) ? Value{{"BoxType", ascendingWon}, {"Award", award}, {"GoldNum", first[bidder::price]}}
                                : Value{{"BoxType", ascendingLost}, {"Award", award}, {"RoleInfo", first}});
        if (type != AUCTION_TYPE::UNKNOWN) continue;
        for (const Value& winner : winners.items()) {
            sealed.push({{"Award", award}, {"LotId", lotId}, {"RoleInfo", winner}, {"IsSelf", isPlayer(winner)}});
            if (isPlayer(winner)) own.push({{"Award", award}, {"GoldNum", winner[bidder::price]}});
        }
    }
    if (sealed.size() == 0) return;
    // If the player won no sealed lot, the list of winners is not shown either.
    if (own.size() == 0) return setInitAwardPopupsData({{"BoxType", nothingWon}});
    sortBy(sealed, [](const Value& win) {
        const Value winner = win["RoleInfo"], role = winner[bidder::roleId];
        // Sorts by lot, then by highest price through the minus sign: 800 comes before 500 because
        // -800 is smaller. The role id settles ties, so the order is stable.
        return std::tuple(win["LotId"].integer(), -winner[bidder::price].number(), role.number(), role.text());
    });
    setInitAwardPopupsData({{"BoxType", sealedWon}, {"AwardCfg", own}});
    setInitAwardPopupsData({{"BoxType", sealedWinners}, {"InfoList", sealed}});
}

void AuctionResultMod::setInitAwardPopupsData(const Value& entry) {
    if (entry) boxes->waiting.push_back(entry);
}

void AuctionResultMod::showAwardPopups(Callback<> done) {
    // Kept until the queue runs empty, even if a box is already open; with nothing waiting it runs
    // at once.
    if (done) boxes->afterwards.push_back(std::move(done));
    if (boxes->shown.expired()) showNext();
}

void AuctionResultMod::showNext() {
    boxes->shown.reset();
    if (boxes->waiting.empty()) {
        // The list is emptied before the callbacks run, so one that calls showAwardPopups again
        // adds to a new list and not to the one being walked.
        for (const Callback<>& done : std::exchange(boxes->afterwards, {})) done();
        return;
    }
    const Value box = boxes->waiting.front();
    boxes->waiting.pop_front();
    const auto shown = std::make_shared<char>();
    // Only a weak reference is kept here, while the callback owns the token. A box that discards
    // its callback unused lets the token expire, and showAwardPopups can start the queue again.
    boxes->shown = shown;
    show(box, life.whileAlive([this, shown] {
        // A second call from the same box no longer matches the token and is ignored, so no box is
        // skipped.
        if (boxes->shown.lock() == shown) showNext();
    }));
}
