// Sees to it that what was paid for arrives. It reads the account's unverified orders at each login, and again while a
// payment is fresh. What this ruler has noted is asked for quietly. An order that nobody has noted here may be his, as
// after a new installation: he is asked to collect it.
#pragma once
#include "modules/Module.h"

#include <set>

class OrderWatch : public Module {
public:
    void begin();        // a login
    void lookLater();    // in a minute, within which a publisher's late notice has mostly come
    void takeFailure() { login.isSettled = false; }    // of an order that was asked for quietly

    // The orders to offer: each once in a session, and for a week, as some stay listed for good.
    Value getStrayOrders() const;
    void setOffered();                                  // all of these
    static Value firstOfferOf(const Value& orderId);    // its time, or none

private:
    struct Login {
        Value found = Value::table();    // unverified, and not noted by this ruler
        std::set<std::string> offered;
        bool isSettled = false;    // nothing has failed since the last look began
    };
    void logout() override;
    void look(int repeats = 0);
    void keepLooking();
    void take(const Value& orders, bool areAll);

    Login login;
};

inline OrderWatch& orderWatch() { return module<OrderWatch>(); }
