/*
 * Takes a payment through the publisher's SDK and keeps track of it on the device. begin reports
 * the tap, makes a Payment, which notes itself before the SDK is called, and gives the SDK
 * callbacks that share it. An answer with an order goes to the order book and ends the note. A
 * refusal marks the note, and an answer that settles nothing leaves it open.
 */
#include "modules/store/recharge/payment.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/orderNotes.h"
#include "runtime/Runtime.h"
#include "scene/welfare/OrderListBox.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "ui/BanAdditctUi.h"

namespace {
// The callback is taken out of `held` before it runs, so that a repeated call, even one from
// within it, finds it empty. Copies of the result share `held` and therefore run it once between
// them.
template <class... Arguments> Callback<Arguments...> once(Callback<Arguments...> run) {
    const auto held = std::make_shared<Callback<Arguments...>>(std::move(run));
    return [held](Arguments... arguments) { std::exchange(*held, {})(arguments...); };
}

// The publisher may answer long after the tap, more than once and through both of its interfaces. By then another
// player may be logged in and every module made anew, so this holds on to none.
class Payment {
public:
    explicit Payment(PayRequest asked) : request(std::move(asked)) {
        request.listener = once(request.listener);
        request.awardCloseListener = once(request.awardCloseListener);
    }

    void log(const Value& result = {}) const {
        payment::uploadRechargeRecord(payment::Handle::answered, request.rmb, request.payProductIndex, result);
    }

    // The note is only marked. If an order still comes, takeOrder ends it by the same number.
    void refuse() const { orderNotes::refuse(number); }

    // An order counts whatever else the publisher tells of its payment, before it or later.
    void takeOrder(const Value& orderId) const {
        if (orderId.text().empty()) return;
        OrderCheck order{orderId, request.payProductIndex};
        // The caller's listeners belong to the login in which the player tapped. After another
        // login the order is still taken, but without them, since what they refer to may be gone.
        if (session == runtime().loginCount) {
            order.successListener = request.listener;
            order.rechargeAwardClose = request.awardCloseListener;
        }
        // The note was made at the tap and names the role that paid, so the order stays with that
        // role whoever is logged in now.
        orderBook().takePaid(order, note);
        orderNotes::end(number);    // only now, so that nothing is lost in between
    }

    void takeResult(const Value& result) const {
        // Three cases: above 0 shows the limit box, below 0 is only logged, and both count as
        // refused. With 0, an order id is taken, while a result without one is logged and the
        // payment stays open, as its order may come through the other interface.
        const double status = result["statusCode"].number();
        if (status != 0) refuse();
        if (status > 0) banAdditctUi().showReachargeLimitBox(result);
        else if (status < 0 || result["orderId"].text().empty()) log(result);
        else takeOrder(result["orderId"]);
    }

    // Of the interface that tells of no order. That it went well says nothing about the end.
    void takeNotice(const Value& result) const {
        if (result["statusCode"].number() < 0) refuse();
        log(result);
    }

private:
    // The order of these members matters, as they are initialised from top to bottom: `note` reads
    // `request`, and `number` comes from handing `note` to orderNotes. Role, account and time are
    // fixed here, at the tap, and not when the answer comes.
    PayRequest request;
    const int session = runtime().loginCount;
    const Value note = {{"Role", runtime().rid.text()}, {"Uid", loginMod().getData("uid").text()},
        {"PaidAt", dataMod().getNowTime()}, {"ProductId", request.payProductIndex.text()}, {"Amount", request.rmb},
        {"Event", request.event.text()}, {"ProductName", request.productName}, {"Till", sdkManager().getTill()}};
    // Making a Payment already writes its note to the device. If the program ends while the
    // publisher is at work, the next session still knows that something was begun.
    const std::int64_t number = orderNotes::begin(note);
};

Value currentOrder(const PayRequest& request) {
    return {{"purchaseId", request.index}, {"productId", request.payProductIndex}, {"productName", request.productName},
        {"roleId", roleMod().getRid()}, {"roleName", roleMod().getNickName()}, {"serverId", loginMod().getData("sid")},
        {"serverName", loginMod().getData("getServerInfo")["name"]}};
}

Value olderOrder(const PayRequest& request) {
    const Value role = roleMod().getRoleInfo();
    const Value product = {
        {"index", request.index}, {"productName", request.productName}, {"productId", request.payProductIndex}};
    const Value payer = {{"roleId", role["RoleGuid"]}, {"roleName", role["NickName"]}, {"roleLv", role["RoleLv"]},
        {"roleVip", role["VipLv"]}, {"roleGold", roleMod().getResource("Golds")}};
    return {{"iapInfo", product}, {"isexamount", request.isexamount}, {"roleBasicInfo", payer}};
}
}

void payment::begin(PayRequest request) {
    // A request without a product index goes as 0. That is the id for which
    // orderNotes::isSameProduct compares the amounts, too.
    if (!request.payProductIndex) request.payProductIndex = 0;
    uploadRechargeRecord(Handle::tapped, request.rmb, request.payProductIndex);
    // The callbacks share ownership, so the Payment lives as long as the SDK holds one of them,
    // even after this function has returned.
    const auto made = std::make_shared<const Payment>(request);
    // The same order may also come through payOnComplete. Taking it twice is provided for: the
    // listeners run once, and a number that has ended finds no note to remove.
    const auto paid = [made](const Value& orderId) {
        made->takeOrder(orderId);
        made->log();
    };
    // The SDK reports an earlier order in place of this payment, so this one is marked as refused
    // and the player gets the list of orders.
    const auto showEarlierOrder = [made] {
        made->refuse();
        orderBook().getOrders(orderListBox::open);
    };
    sdkManager().pay({.newParams = currentOrder(request),
        .successListener = paid,
        .consumeOrderListener = showEarlierOrder,
        .oldParams = olderOrder(request),
        .payOnComplete = [made](const Value& result) { made->takeResult(result); },
        .afterIAPCallback = [made](const Value& result) { made->takeNotice(result); }});
}

void payment::uploadRechargeRecord(Handle type, double amount, const Value& productId, const Value& result) {
    // Answers can arrive after a logout. Without a login nothing is sent, and the step goes
    // unreported.
    if (!runtime().alreadyLogin) return;
    netProtocol().action(90110,
        {{"Uid", loginMod().getData("uid")}, {"RetailId", loginMod().getData("retailId")},
            {"ProductId", productId.text()}, {"Amount", amount}, {"OrderId", ""},
            {"HandleTime", secToDate(dataMod().getNowTime())}, {"HandleType", type},
            {"HandleResult", result["msg"].text("click")}},
        {});
}
