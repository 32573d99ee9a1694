/*
 * Plays the phones, the line, the publisher and the server around the client, with mishaps drawn
 * from a seed. connect() puts bring() in the way of order requests and takePayment() in the way of
 * payments; what follows from them is entered by time in two agendas, atServer and atClient.
 * wait() moves the clock and runs what is due. A restart empties only atClient, so requests
 * already sent still reach the server. market keeps what was really paid and delivered, while
 * shown() tells what the client believes.
 */
#include "modules/store/recharge/Phones.h"

#include "debug/DebugManager.h"
#include "engine/DeviceClock.h"
#include "engine/Loop.h"
#include "engine/files.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "ui/widgets/StackPopup.h"

Phones::Phones(unsigned seed) : chance(seed) {
    // Each installation has a folder of its own, so the client finds its saved files after a
    // restart but not after being installed anew.
    files::setRoot(Folder::documents, documents / std::to_string(installation()));
    connect(sdkManager().distributeToGameServer);
}

Phones::~Phones() {
    atClient.clear();
    if (runtime().alreadyLogin) logout();
}

// The program

void Phones::connect(const std::function<void(int, Value, Reply)>& others) {
    // The constructor passes the very function that is replaced here, so the lambda has to hold a
    // copy of it and not the reference.
    sdkManager().distributeToGameServer = [=, this](int action, Value fields, Reply answer) {
        action >= 90102 && action <= 90104 ? bring(action, fields, answer) : others(action, fields, answer);
    };
    sdkManager().pay = [this](const SdkManager::Payment& payment) { takePayment(payment); };
    sdkManager().getTill = [] { return Value(); };    // its payments outlive the program
    // Each start of the practice server would take longer than all the rest.
    sdkManager().getServerId = [] { return Value("1"); };
    sdkManager().getServerInfo = [](const Value&) { return Value{{"id", "1"}}; };
    sdkManager().getRoute = [] { return Value::table(); };
    sdkManager().initPush = {};
    process<DeviceClock>().seconds = [this] { return deviceTime; };
}

void Phones::enter(int ruler) {
    // Each request with a mask holds a copy of this pointer until its answer has run, so the use
    // count tells how many are open. A new pointer leaves out those of the earlier login.
    masks = std::make_shared<int>();
    if (ruler) role = ruler;
    stackPopup().cleanStack();
    login({{"CrossTowerActivity", {{"ActivityId", market.edition}}}}, secToDate(market.date()).c_str());
    if (market.bought(role, Market::pass) > 0)
        crossTowerMod().updateCrossTowerRoleData({{"RechargeUnlockType", Market::unlock}});
    setTable("TcRecharge",
        R"([{"PurchaseId": 6, "ProductId": "5", "Amount": 6}, {"PurchaseId": 6, "ProductId": "4", "Amount": 6},
        {"PurchaseId": 6, "ProductId": "0", "Amount": 6}, {"PurchaseId": 30, "ProductId": "0", "Amount": 30}])");
    seen.clear();
    for (const Paid& paid : market.payments)
        if (paid.ruler == role && paid.isDelivered()) seen.emplace_back(paid.ware, paid.deliveredAt);
    tell("ruler", role, "enters on installation", installation());
    eventManager().addEventListener("recharge_success", onDelivery);
}

void Phones::startAnew(const Part& between) {
    atClient.clear();
    // Fetched before the process ends, because connect() needs it to set up the next one.
    const auto others = sdkManager().distributeToGameServer;
    registry::endProcess();
    // Has to run before the folder is set, since a change of phone or installation decides which
    // folder that is.
    between();
    files::setRoot(Folder::documents, documents / std::to_string(installation()));
    switches().BUILDVER = false;
    process<ToolsOnOffer>().areWanted = false;
    sdkManager().isZVGame = sdkManager().getThirdUserInfo = [] { return Value(); };
    connect(others);
}

void Phones::kill() {
    tell("the program is killed");
    startAnew();
}

void Phones::installAnew() {
    tell("the program is installed anew");
    startAnew([this] { installations[phone] += 2; });
}

void Phones::take(std::size_t other) {
    startAnew([=, this] { phone = other; });
}

void Phones::travel(double days) {
    tell("nobody plays for", days, "days");
    startAnew();
    // Whatever this jump passes over in atServer is overdue and runs in the first step of the next
    // wait().
    market.now += days * oneDay;
    if (days > 1 && happens(50)) market.edition++;
    deviceTime += std::int64_t(days * oneDay);
}

void Phones::wait(double seconds) {
    // Half a second of the market is 500 milliseconds of the client's loop, so both clocks keep
    // the same pace.
    for (const double end = market.now + seconds; market.now < end; market.now += 0.5) {
        loop().advance(500);
        for (Agenda* agenda : {&atServer, &atClient})
            while (!agenda->empty() && agenda->begin()->first <= market.now) {
                // Taken out before it runs, because a part may enter new ones or clear the agenda.
                // The loop looks at begin() afresh each time, so a new part that is already due
                // runs in the same step.
                const Part part = agenda->extract(agenda->begin()).mapped();
                part();
            }
    }
}

int Phones::shown(int ware) const {
    if (ware == Market::pass) return crossTowerMod().getCrossTowerRoleData()["RechargeUnlockType"] == Market::unlock;
    const bool isDaily = market.wares[std::size_t(ware)].limitedFor == Ware::daily;
    return int(std::ranges::count_if(seen,
        [&](const auto& bought) { return bought.first == ware && (!isDaily || market.isOfToday(bought.second)); }));
}

// The line

void Phones::bring(int action, const Value& fields, const Reply& answer) {
    const std::shared_ptr<void> mask = fields["notLoading"] ? nullptr : masks;
    // The publisher's connection may hold an answer back for minutes, or for ever.
    const bool isHeldBack = !mask && !isCalm && happens(6);
    if (isHeldBack && happens(50)) return tell(action, "is never answered");
    const auto lost = [&] { return !isCalm && happens(15); };
    const auto reply = [=, this](const Value& what) {
        atClient.emplace(soon(isHeldBack ? 200 : 4), [answer, what, mask] { answer(what); });
    };
    // Lost on the way there, the request never reaches the server. With isReplyLost below, the
    // server has acted and may have delivered, yet the client gets the same empty answer and
    // cannot tell the two apart.
    if (lost()) {
        tell(action, "is lost");
        return reply({});
    }
    const bool isReplyLost = lost(), isBusy = !isCalm && happens(10);
    atServer.emplace(soon(4), [=, this] {
        const Value busy = {{"Stat", action == 90102 ? -1 : 1}, {"Info", "Busy"}};
        // Worked out on arrival and not when the request was sent, so what has changed at the
        // market meanwhile counts. A busy server does not touch the market at all.
        const Value what = isBusy ? busy : market.replyTo(action, fields);
        if (action == 90102) tell("the server is asked for", fields["OrderId"].text(), what.json());
        reply(isReplyLost ? Value() : what);
    });
}

// The publisher

int Phones::wareOf(const Value& order) const {
    // The id alone is not enough: in the table above, product "0" is sold for 6 and for 30. An
    // order that fits no ware gives the number of wares.
    const auto isAsked = [&](const Ware& ware) {
        const Product& product = ware.product;
        return order["productId"] == product.id() && order["purchaseId"] == product.amount;
    };
    return int(std::ranges::find_if(market.wares, isAsked) - market.wares.begin());
}

Paid Phones::newPayment(int ware) {
    const auto within = [this](int seconds) { return market.now + random(0, seconds); };
    const int kind = random(1, 100);
    Paid paid{.order = "P" + std::to_string(market.payments.size()),
        .ruler = role,
        .ware = ware,
        .edition = market.edition,
        .installation = installation(),
        .at = market.now,
        .isListedFrom = within(20)};
    // Later lines overwrite earlier ones: a kind of 80 is listed within ten minutes, 95 within
    // three days, 99 never, and up to 75 the 20 seconds stand.
    if (kind > 75) paid.isListedFrom = within(600);
    if (kind > 92) paid.isListedFrom = within(3 * oneDay);
    if (kind > 97) paid.isListedFrom = Paid::never;
    if (happens(10)) paid.isRefundedFrom = happens(50) ? market.now : within(2 * oneDay);
    paid.isGoneWhenRefunded = happens(50);
    return paid;
}

void Phones::takePayment(const SdkManager::Payment& payment) {
    const bool isKept = !isCalm && happens(70);
    const int ware = wareOf(payment.newParams);
    // The index the payment will have if it is kept, and also the number in its order id. The
    // answers keep the index and not a reference, because the list may grow before they run.
    const std::size_t at = market.payments.size();
    tell("the publisher is asked by", role, "for", ware, isKept ? "and paid" : "and not paid", at);
    expectAgreement(ware);
    wasAsked = true;
    if (isKept) market.payments.push_back(newPayment(ware));
    const auto tellOrder = [=, this](const Reply& answer, const Value& what) {
        return [=, this] {
            tell("the publisher tells of order", at);
            // Set when the answer runs and not when it is planned, since a restart may throw the
            // answer away before the client hears it.
            market.payments[at].isOrderTold = true;
            answer(what);
        };
    };
    const auto refuse = [=, this](const Reply& answer) {
        return [=, this] {
            tell("the publisher refuses", at);
            // Without a kept payment, the index belongs to none or to a later one, which must not
            // be marked.
            if (isKept) market.payments[at].isRefusalTold = true;
            answer({{"statusCode", happens(50) ? -1 : 2}, {"msg", "no"}});
        };
    };
    const std::string order = "P" + std::to_string(at);
    std::vector<Part> answers;
    // Each answer is drawn by itself, so a kept payment may bring several, none at all, or even a
    // refusal although the money was taken.
    if (isKept) {
        if (happens(60)) answers.push_back(tellOrder(payment.successListener, order));
        if (happens(40)) answers.push_back(tellOrder(payment.payOnComplete, {{"orderId", order}}));
        if (happens(20)) answers.push_back([=] { payment.payOnComplete({{"statusCode", 0}}); });
        if (happens(30)) answers.push_back([=] { payment.afterIAPCallback({{"statusCode", 0}}); });
        if (happens(10)) answers.push_back(refuse(payment.payOnComplete));
    } else if (happens(80)) answers.push_back(refuse(payment.payOnComplete));
    else if (happens(30)) answers.push_back([=] { payment.consumeOrderListener(); });
    // The inner condition draws anew at each test. The first time passes either way, the second
    // only if happens(20) comes true, and a third never does; so some answers come twice, each
    // with its own delay and in any order.
    for (const Part& answer : answers)
        for (int time = 0; time < (happens(20) ? 2 : 1); time++) atClient.emplace(soon(30), answer);
}
