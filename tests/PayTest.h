// A client whose publisher the test speaks for, as it does for the server.
#pragma once
#include "ClientTest.h"
#include "modules/store/recharge/OrderBook.h"
#include "sdkManager/SdkManager.h"

class PayTest : public ClientTest {
protected:
    PayTest();

    // A new order, which the server verifies with this reply. Its `Stat` is the kind of product.
    void deliver(const char* reply, OrderCheck order = {});
    void dropRequests(int action);    // all that are open

    std::vector<SdkManager::Payment> payments;    // that the publisher was asked for
    std::int64_t deviceTime = 1000;

private:
    int orders = 0;
};
