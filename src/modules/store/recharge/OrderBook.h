// Orders between payment and delivery. The server is asked to verify each; its agreement is the delivery. An order is
// checked by one chain of requests at a time, delivered once, and only in a session of the role that paid.
#pragma once
#include "enum/ORDER_TYPE.h"
#include "modules/Module.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

struct OrderCheck {
    Value orderId, productId;
    Reply successListener = {};
    Callback<> rechargeAwardClose = {};
    bool reCheck = false;    // the player asks for it, from the list of pending orders
};

class OrderBook : public Module {
public:
    // The publisher has reported this payment: {Role, PaidAt ...} of the order's note.
    void takePaid(const OrderCheck& order, const Value& payment);
    bool orderCheck(const OrderCheck& order);    // true: the player was told at once why it fails
    void checkQuietly(const Value& orderId) { join(orderId.text(), std::nullopt); }
    bool isAskedFor(const Value& orderId) const { return checks.contains(orderId.text()); }    // now

    // The account's orders, {OrderId, ProductId, HasVerify ...}. Any type but UN_VERIFY asks for the verified ones.
    void getOrdersByType(int orderType, int page, Reply done, Callback<> failed = {});
    void getOrders(Reply done) { getOrdersByType(ORDER_TYPE::UN_VERIFY, 1, std::move(done)); }
    // Whether an order of this product, or of one in this list, waits to be verified. The server's ids are texts.
    void haveNoValidation(const Value& productIds, Callback<bool> done);
    void getAllOrders(int orderType, Reply done, Callback<> failed = {});    // the whole list, page by page

    // Asks the server whether noted orders that it does not list as waiting were delivered, unless it has said so since
    // they were last checked.
    void lookForDeliveries(const Value& notes, Callback<> done, Callback<> failed = {});
    // The notes of orders that were delivered by a reply that never came, after the records at hand were written or so
    // shortly before that they may lack what it brought.
    const Value& getUnseen() const { return unseen; }
    static void offerToShowUnseen();    // by a new login

    static bool isDelivered(const Value& orderId);    // since the program began
    static bool isTryingDeliveries();    // a developer's switch: nothing is paid, waiting orders are checked instead

private:
    struct Check {
        std::vector<OrderCheck> callers;
        int failures = 0, request = 0;                      // that is under way
        bool isReplyLost = false;                           // it may have brought the delivery
        bool isQuiet() const { return callers.empty(); }    // nobody waits for it: one request, no indicator, no toast
    };
    void logout() override;
    void join(const std::string& id, const std::optional<OrderCheck>& caller);
    void attempt(const std::string& id);
    void ask(const std::string& id);
    void fail(const std::string& id, const Value& reply);
    void deliver(const std::string& id, const Value& reply);
    void showIndicator() const;
    void lookForDelivery(const std::string& id);    // after a check whose reply was lost
    void takeVerified(const Value& orders);

    std::map<std::string, Check> checks;    // by order id
    int lastRequest = 0;
    std::set<std::string> lookedFor;    // among the verified orders, since they were last checked
    Value unseen = Value::table();
    Value lost = Value::table();    // {OrderId, ProductId} without a note, of which a reply was lost in this session
    std::optional<std::map<std::string, std::string>> failedForGood;    // why, since the last first page of a list
};

inline OrderBook& orderBook() { return module<OrderBook>(); }
