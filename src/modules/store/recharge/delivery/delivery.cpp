/*
 * Carries out a verified order on the client. `apply` first settles which event sold the product,
 * then raises the role's totals, saves and shows the awards, runs the features' rows, and only
 * then calls the buyers' listeners and asks for a sync. The rows come from the registries
 * `Display` and `Update`, which must be filled before the first order. `Sold` carries the reply
 * and its event through these steps, so that rows are matched against the edition that was paid
 * for and not simply the current one.
 */
#include "modules/store/recharge/delivery/delivery.h"

#include "configs/CfgManager.h"
#include "enum/PRODUCTID_CFG.h"
#include "log/log.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/delivery/rows.h"
#include "modules/timed/lastEvent.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <algorithm>

namespace delivery {
namespace {
void step(const std::function<void()>& run) { guarded("delivery", run); }

struct Sold {
    Value reply, event;    // by which it was sold; none if nothing tells

    // An event may be meant by its own id or by the id its items are counted under, so either
    // counts as a match. With no known event the current edition is taken to be the seller.
    bool isBy(const EventModule& seller) const {
        return !event || isSameId(event, seller.eventId()) || isSameId(event, seller.itemsId());
    }
    // While no event is known, there is no next one whose records it could change.
    template <class Row> bool isFor(const Row& row) const {
        return row.applies(reply) && (!row.event || !row.event().eventId() || isBy(row.event()));
    }
};

// The id of a product names its kind, the event and the thing, as in "13_31_3", but an event's pass has the same one in each
// edition. Of two pieces the second is the event only if this client has made the id.
std::string eventNamedBy(const Value& productId, bool isOwnId) {
    // From the server "13_31_3" gives "31", while "13_31" gives nothing, as its second piece may
    // be the thing sold. If this client made the id, "13_31" gives "31" too.
    const std::vector<std::string> pieces = split(productId.text(), "_");
    return pieces.size() > (isOwnId ? 1 : 2) && pieces.front() != PRODUCTID_CFG::PASS_CHASH ? pieces[1] : "";
}

// The surest source goes first: the event in the reply's unlock, then the one noted with the
// order, then the product's id. A note counts as this client's own if it has a `Role`, and then
// its product id is read in place of the reply's.
Value eventOf(const Value& reply, const Value& note) {
    if (const Value named = reply["RechargeUnlock"]["ActivityId"]) return named;
    const bool isNoted = bool(note["Role"]);
    std::string id = note["Event"].text();
    if (id.empty()) id = eventNamedBy((isNoted ? note : reply)["ProductId"], isNoted);
    // "31" becomes the number 31. An id that does not come through the conversion unchanged stays
    // text.
    const Value number = Value(id).integer();    // items are counted under ids as the server sends them
    return id.empty() ? Value() : isSameId(id, number) ? number : Value(id);
}

// Leaves out on purpose whether the event is still the one that sold: the caller has to learn the
// kind of seller even when its next edition has begun.
template <class Rows> EventOf sellerAmong(const Rows& rows, const Value& reply) {
    for (const auto& [order, row] : rows)
        if (row.event && row.applies(reply)) return row.event;
    return {};
}

// Items are counted under the edition that was paid for. If the seller still runs that edition,
// its `itemsId` is used; if it has moved on, the awards are treated as those of the last event and
// saved under the old id. Without a seller they are saved with no event.
void saveAwards(const Sold& sold) {
    const Value awards = sold.reply["AwardList"];
    EventOf seller = sellerAmong(Display::all(), sold.reply);
    if (!seller) seller = sellerAmong(Update::all(), sold.reply);
    if (!seller) itemMod().saveAwardList(awards);
    else if (sold.isBy(seller())) itemMod().saveAwardList(awards, seller().itemsId());
    else itemMod().saveAwardList(awardsOfLastEvent(awards, sold.event), sold.event);
}

// The map is sorted by order, so the first match is the row with the lowest number. `plain` is
// static because a reference to it is returned.
const Display::Row& displayOf(const Sold& sold) {
    static const Display::Row plain{.applies = {}, .show = showPlainAwards};
    const auto found = std::ranges::find_if(Display::all(), [&](const auto& row) { return sold.isFor(row.second); });
    return found == Display::all().end() ? plain : found->second;
}

// Both functions hold their own copy of the callers, as a box may run them long after `apply` has
// returned. Each caller has its own step, so one that fails does not keep the others from hearing.
Listeners listenersOf(const std::vector<OrderCheck>& callers) {
    const auto success = [callers](const Value& reply) {
        for (const OrderCheck& caller : callers) step([&] { caller.successListener(reply); });
    };
    const auto awardClose = [callers] {
        for (const OrderCheck& caller : callers) step([&] { caller.rechargeAwardClose(); });
    };
    return {success, awardClose};
}

void tellOfVipRise() {
    const RoleMod& role = roleMod();
    const Value older = {
        {"roleId", role.getRid()}, {"serverId", loginMod().getData("sid")}, {"extra", role.getBasicInfo()}};
    sdkManager().sendEvent("roleviplvup", {{"oldParam", older}, {"newParam", role.getNewRoleBasic()}});
}

// Total and VIP experience are added up here: 20 and an `Amount` of 6 make 26. The same reply
// applied twice would therefore count twice. Level, month and time are taken over as the server
// states them, and the mark of the first recharge is only ever set, not cleared.
void updateRole(const Value& reply) {
    const auto set = [](const char* name, const Value& value) { step([&] { roleMod().updateRoleInfo(name, value); }); };
    const auto add = [&](const char* name) {
        set(name, roleMod().getRoleInfo(name).number() + reply["Amount"].number());
    };
    add("TotalRecharge");
    set("VipLv", reply["VipLv"]);
    add("VipExp");
    set("MonthRecharge", reply["MonthRecharge"]);
    if (reply["HasFirstRecharge"] == 1) set("HasFirstRecharge", 1);
    set("RechargeTime", reply["RechargeTime"]);
}

void giveWebShopExtras(const Value& awards) {
    if (awards.size() == 0) return;
    itemMod().saveAwardList(awards);
    gameUi().awardPopupBox2(awards, cfgManager().contents("PAYMENT")["WEB_EXTRAS"].text());
}

// Awards are saved before any box opens, unless the row does so in `before`. `before` and `after`
// run even with nothing to show, since records depend on them.
void giveAwards(const Sold& sold, Listeners& listeners) {
    const Value& reply = sold.reply;
    const bool hasAwards = reply["AwardList"] || reply["ReissueAwardList"] || reply["BuffList"];
    const Display::Row& row = displayOf(sold);
    if (!row.savesAwards) step([&] { saveAwards(sold); });
    step([&] { row.before(reply); });
    if (hasAwards) step([&] { row.show(reply, listeners); });
    step([&] { row.after(reply); });
}

void updateFeatures(const Sold& sold) {
    for (const auto& [order, row] : Update::all())
        if (sold.isFor(row)) step([&run = row.run, &sold] { run(sold.reply); });
}

// Asks only at levels 3 to 6, only while the evaluation award stands at 0, and then only on a draw
// of 3 or less.
void perhapsAskForReview(std::int64_t vipLevel) {
    constexpr int lowest = 3, highest = 6, inTen = 3;
    if (accountAwardMod().getEvaluationAward() != 0 || !gameUi().createCommentCondition()) return;
    if (lowest <= vipLevel && vipLevel <= highest && randomNumber(1, 10) <= inTen) gameUi().createCommentBox(1000);
}
}

void apply(const Value& reply, const std::vector<OrderCheck>& callers, const Value& note) {
    constexpr int goldPerUnit = 10;
    const Sold sold{reply, eventOf(reply, note)};
    // Must be worked out before `updateRole`: with a role at 3 and a reply of 4 it is true now,
    // but afterwards 4 would be compared with 4.
    const bool hasVipRisen = reply["VipLv"].integer() > roleMod().getVipLv();
    const double amount = reply["Amount"].number();
    Listeners listeners = listenersOf(callers);
    if (hasVipRisen) step(tellOfVipRise);
    updateRole(reply);
    step([&] { giveWebShopExtras(reply["XqWebPaySourceAwardList"]); });
    giveAwards(sold, listeners);
    updateFeatures(sold);
    // Comes behind the records, so that listeners find them up to date. A box that has taken
    // `success` runs it on closing instead.
    listeners.success(reply);
    step([&] { syncReply::tell({"recharge_success"}, reply); });
    step([] { updateTaskMod().compulsorySyncGameData(syncReply::entrances); });
    step([&] { sdkManager().statistics({{"cmd", "spPay"}, {"amount", amount}, {"gold", amount * goldPerUnit}}); });
    if (hasVipRisen) step([&] { perhapsAskForReview(reply["VipLv"].integer()); });
}

// An id without "_" is returned whole, as `find` then gives `npos` and `substr` takes everything.
Value kindOf(const Value& productId) {
    const std::string id = productId.text();
    return id.substr(0, id.find('_'));
}
}
