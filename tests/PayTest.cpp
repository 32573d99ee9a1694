/*
 * Payments are only noted, device time is a plain variable, and `deliver` checks an order before
 * its answer.
 */
#include "PayTest.h"

#include "engine/DeviceClock.h"
#include "ui/Finger.h"

PayTest::PayTest() {
    sdkManager().pay = [this](const SdkManager::Payment& payment) { payments.push_back(payment); };
    process<DeviceClock>().seconds = [this] { return deviceTime; };
}

void PayTest::deliver(const char* reply, OrderCheck order) {
    order.orderId = "order" + std::to_string(++orders);
    orderBook().orderCheck(order);
    passTime(3000);
    answer(90102, Value::parse(reply));
    passTime(500);    // its box has opened
}

// Answers until none is open, so one asked meanwhile goes too.
void PayTest::dropRequests(int action) {
    while (isAsked(action)) answer(action);
}
