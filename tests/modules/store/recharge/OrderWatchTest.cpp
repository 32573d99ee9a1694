/*
 * Checks what becomes of paid orders from one login to the next: which noted ones are checked
 * quietly and which others are offered to the ruler who is playing. A login asks for the order
 * list (90103), list() answers it, and 3 seconds later the checks (90102) follow. getStrayOrders()
 * gives what may be offered until setOffered() marks it as seen. The notes outlast enter(), so the
 * tests build up payments of rulers 7 and 8 at several dates and then compare what each is
 * offered.
 */
#include "modules/store/recharge/OrderWatch.h"

#include "PayTest.h"
#include "interceptRequests.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/store/recharge/orderNotes.h"
#include "ui/Finger.h"
#include "ui/Loading.h"

namespace {
class OrderWatchTest : public PayTest {
protected:
    OrderWatchTest() { enter(); }

    void enter(const char* now = "2026-05-01 12:00:00", int who = 7) {
        role = who;
        // Otherwise list() could answer a request that an earlier login has left open.
        dropRequests(90103);    // of earlier logins
        login(Value::table(), now);
    }

    Value payment(const char* product = "4") const {
        // Ruler and time are those of the session at the moment of the call, so the enter() before
        // it decides whose payment this is and how old.
        return {{"Role", std::to_string(role)}, {"Uid", loginMod().getData("uid").text()},
            {"PaidAt", dataMod().getNowTime()}, {"ProductId", product}};
    }
    void notePaid(const char* orderId) const { orderNotes::add(orderId, "4", payment()); }

    // The server lists these orders, of one product.
    void list(std::initializer_list<const char*> ids) {
        const Value orders = Value::table();
        for (const char* id : ids) orders.push({{"OrderId", id}, {"ProductId", "4"}, {"HasVerify", 0}});
        answer(90103, {{"Stat", 0}, {"OrderList", orders}});
    }
    void refuseList() { answer(90103, {{"Stat", 1}, {"Info", "Busy"}}); }

    static std::string offered() {
        std::string ids;
        for (const Value& order : orderWatch().getStrayOrders().items()) ids += order["OrderId"].text() + " ";
        return ids;
    }
    // Those of a new login
    std::string offeredAt(const char* now, std::initializer_list<const char*> listed, int who = 7) {
        enter(now, who);
        list(listed);
        const std::string ids = offered();
        // Has to come after offered(), because from here on the same login offers these orders no
        // more.
        orderWatch().setOffered();
        return ids;
    }
};
}

TEST_F(OrderWatchTest, NotedOrdersAreAskedForOnceAndQuietlyAndOthersAreOffered) {
    for (const char* id : {"second page", "verified", "unlisted"}) notePaid(id);
    enter();
    const Value full = Value::table();
    // Nine strays and the verified order make ten, a full page, so page 2 is asked for. The single
    // order there ends the reading.
    for (int id = 1; id < 10; id++) full.push({{"OrderId", id}, {"HasVerify", 0}});
    full.push({{"OrderId", "verified"}, {"HasVerify", 1}});
    answer(90103, {{"Stat", 0}, {"OrderList", full}});
    EXPECT_EQ(agree(90103, R"({"OrderList": [{"OrderId": "second page", "HasVerify": 0}]})")["Page"], 2);
    EXPECT_FALSE(isAsked(90103));
    EXPECT_EQ(offered(), "1 2 3 4 5 6 7 8 9 ");
    passTime(3000);
    EXPECT_FALSE(loading().isShown());
    // Of the three noted orders only this one is both listed and unverified, so only it is asked
    // for. One refusal ends a quiet check, and its Info is not shown.
    EXPECT_EQ(answer(90102, {{"Stat", 9}, {"Info", "Not yet"}})["OrderId"], "second page");
    passTime(30000);
    EXPECT_FALSE(isAsked(90102));
    EXPECT_TRUE(toasts().empty());
}

TEST_F(OrderWatchTest, WhateverIsNotAnsweredWellIsAskedForTwiceMoreInALogin) {
    struct Case {
        const char* what;
        std::function<void()> answer;
        int readings;
    };
    int readings = 0;
    interceptRequests([&](const auto& server, int action, const Value& fields, const Reply& answer) {
        readings += action == 90103;
        server(action, fields, answer);
    });
    // The 3 seconds until the check is sent make a round of such a case 60 seconds long; the
    // others take 57.
    const auto answerOrder = [this](const Value& reply) {
        list({"a"});
        passTime(3000);
        answer(90102, reply);
    };
    notePaid("a");
    for (const auto& [what, answer, expected] :
        {Case{"all is well", [this] { list({}); }, 1}, Case{"the list is refused", [this] { refuseList(); }, 3},
            Case{"its answer is lost", [this] { this->answer(90103); }, 3}, Case{"its answer never comes", [] {}, 3},
            Case{"an order is refused",
                [=] {
                    answerOrder({{"Stat", 9}});
                },
                3},
            Case{"an order's answer is lost", [=] { answerOrder({}); }, 3}}) {
        // Two days after the order was noted, so that the readings every five minutes, which last
        // for a day, add nothing to the count.
        enter("2026-05-03 12:00:00");
        // The login has just asked once; what earlier cases have counted is dropped.
        readings = 1;
        for (int minute = 0; minute < 8; minute++) {
            if (isAsked(90103)) answer();
            passTime(57000);
        }
        EXPECT_EQ(readings, expected) << what;
    }
}

TEST_F(OrderWatchTest, TheListIsReadEveryFiveMinutesForADayAfterAPayment) {
    struct Case {
        const char* what;
        std::function<void()> pay;
    };
    // All three leave a trace that keeps the list being read, even the refusal, since the money
    // may have been taken all the same.
    for (const auto& [what, pay] : {Case{"its order is known", [this] { notePaid("a"); }},
             Case{"nobody has told what came of it", [this] { orderNotes::begin(payment()); }},
             Case{"the publisher says that it failed", [this] { orderNotes::refuse(orderNotes::begin(payment())); }}}) {
        SCOPED_TRACE(what);
        enter();
        list({});
        pay();
        for (int times = 0; times < 2; times++) {
            passTime(299000);
            EXPECT_FALSE(isAsked(90103));
            passTime(1000);
            list({});
        }
        // The payment is now 25 hours old and its day is over. Ten minutes would otherwise have
        // room for two more readings.
        setNow("2026-05-02 13:00:00");
        passTime(600000);
        EXPECT_FALSE(isAsked(90103));
        // The first case leaves a noted order and the others a begun payment. Both are cleared
        // each time, or the next case would start with the trace of the last.
        orderNotes::remove("a");
        orderNotes::endOneFor(payment());
    }
}

TEST_F(OrderWatchTest, AnOrderThatNobodyHasNotedIsOfferedOnceALoginForAWeek) {
    // The week runs from when the order was first seen: 11:00 on May 8 is 6 days and 23 hours
    // after that, 13:00 is an hour too late. By then b is new and starts a week of its own.
    for (const char* now : {"2026-05-01 12:00:00", "2026-05-01 12:10:00", "2026-05-08 11:00:00"})
        EXPECT_EQ(offeredAt(now, {"a"}), "a ") << now;
    EXPECT_EQ(offeredAt("2026-05-08 13:00:00", {"a", "b"}), "b ");
    EXPECT_EQ(offered(), "");
    // A new payment makes the list be read again within the same login, and that must not bring
    // back what was already offered.
    notePaid("c");
    passTime(300000);
    list({"a", "b"});
    EXPECT_EQ(offered(), "") << "the player has seen it";
}

TEST_F(OrderWatchTest, WhatIsNotedOrDeliveredMeanwhileIsNotOfferedAnyMore) {
    list({"a", "b", "c"});
    notePaid("a");
    orderBook().orderCheck({"b", "4"});
    passTime(3000);
    answer(90102, {{"Stat", 4}});
    EXPECT_EQ(offered(), "c ");
}

TEST_F(OrderWatchTest, WhatAnotherRulerHasBegunToPayForIsNotOffered) {
    const char *now = "2026-05-01 12:00:00", *afterAWeek = "2026-05-09 12:00:00";
    enter(now, 8);
    // The unnoted order a is of the same product as this payment, so it may have come from it, and
    // ruler 7, who has begun nothing, is not offered it. Ruler 8 is offered a, but for the first
    // week not the noted order, which needs no offer to be checked.
    orderNotes::refuse(orderNotes::begin(payment()));
    notePaid("noted");
    EXPECT_EQ(offeredAt(now, {"noted", "a"}, 7), "");
    EXPECT_EQ(offeredAt(now, {"a"}, 8), "a ");
    EXPECT_EQ(offeredAt(afterAWeek, {"noted", "a"}, 7), "a ") << "it may be his all the same";
    EXPECT_EQ(offeredAt(afterAWeek, {"noted"}, 8), "noted ");
    enter(now, 7);
    // An unanswered payment outweighs a refused one, so b goes to ruler 7 at first. Later his own
    // is refused, by its number and while ruler 8 is playing, and ruler 8 has an unanswered one:
    // now b is his.
    const std::int64_t own = orderNotes::begin(payment());
    EXPECT_EQ(offeredAt(now, {"noted", "b"}, 7), "b ");
    enter(now, 8);
    orderNotes::begin(payment());
    orderNotes::refuse(own);    // the store's answer comes late
    EXPECT_EQ(offeredAt(now, {"noted", "b"}, 7), "") << "he has cancelled his own payment";
    EXPECT_EQ(offeredAt(now, {"b"}, 8), "b ");
}

TEST_F(OrderWatchTest, ARefusedPaymentMayStillHaveBeenTaken) {
    const char *now = "2026-05-01 12:00:00", *weeksAgo = "2026-04-10 12:00:00";
    struct Begun {
        int who;
        const char* when;
        bool isRefused;
    };
    struct Case {
        const char* what;
        std::vector<Begun> payments;
        const char* offeredToSeven;
    };
    // A refused payment still counts, only less than an unanswered one, and neither counts when it
    // is weeks old: April 10 lies 21 days before the login. In the third case the old unanswered
    // payment of ruler 8 thus gives him no lead, and two fresh refusals leave the order open to
    // both. In the fourth, ruler 7's own old payment does not help him against a fresh refusal of
    // ruler 8.
    for (const auto& [what, payments, offeredToSeven] :
        {Case{"both rulers were refused", {{7, now, true}, {8, now, true}}, "a "},
            Case{"the other one was, and weeks ago he was never answered", {{8, weeksAgo, false}, {8, now, true}}, ""},
            Case{"both were, and weeks ago the other one was never answered",
                {{8, weeksAgo, false}, {7, now, true}, {8, now, true}}, "a "},
            Case{"the other one was, and his own payment of weeks ago was never answered",
                {{7, weeksAgo, false}, {8, now, true}}, ""},
            Case{"both were, but he himself weeks ago", {{7, weeksAgo, true}, {8, now, true}}, ""}}) {
        std::vector<std::int64_t> numbers;
        for (const auto& [who, when, isRefused] : payments) {
            // Each payment needs its own login, because payment() reads the ruler and the time
            // from the session.
            enter(when, who);
            numbers.push_back(orderNotes::begin(payment()));
            if (isRefused) orderNotes::refuse(numbers.back());
        }
        EXPECT_EQ(offeredAt(now, {"a"}, 7), offeredToSeven) << what;
        EXPECT_EQ(offeredAt(now, {"a"}, 8), "a ") << what;
        for (const std::int64_t number : numbers) orderNotes::end(number);
    }
}

TEST_F(OrderWatchTest, WhatIsBegunOnceAnOrderWasOfferedSaysNothingOfWhoseItIs) {
    const char *paid = "2026-05-01 12:00:00", *appeared = "2026-05-09 12:00:00", *later = "2026-05-10 12:00:00";
    const auto isAnothers = [] { return bool(orderNotes::ofAnother({{"OrderId", "a"}, {"ProductId", "4"}})); };
    enter(paid, 7);
    orderNotes::begin(payment());    // and its answer never comes
    EXPECT_EQ(offeredAt(appeared, {"a"}, 7), "a ");
    EXPECT_EQ(offeredAt(later, {"a"}, 8), "a ") << "after a week it may be his all the same";
    // Ruler 8 now begins a payment a second after the order was offered, so the order cannot have
    // come from it. For him it remains another's, while for ruler 7, who began before it appeared,
    // it does not.
    passTime(1000);
    orderNotes::refuse(orderNotes::begin(payment()));
    EXPECT_TRUE(isAnothers());
    EXPECT_EQ(offeredAt(later, {"a"}, 7), "a ");
    EXPECT_FALSE(isAnothers());
}

TEST_F(OrderWatchTest, WhoeverChangesHisMindAgainIsStillOfferedWhatHeMayHavePaidFor) {
    const char *refused = "2026-05-01 12:00:00", *appeared = "2026-05-02 12:00:00", *later = "2026-05-03 12:00:00";
    for (const int who : {8, 7}) {
        enter(refused, who);
        orderNotes::refuse(orderNotes::begin(payment()));
    }
    EXPECT_EQ(offeredAt(appeared, {"a"}, 7), "a ");
    // The next attempt is younger than the offered order and cannot explain it. It must not hide
    // his refused payment of May 1, which still gives him a claim on May 3.
    passTime(1000);
    orderNotes::refuse(orderNotes::begin(payment()));
    EXPECT_EQ(offeredAt(later, {"a"}, 7), "a ");
}

TEST_F(OrderWatchTest, WhatWasRefusedBeforeACollectedOrderClaimsNoOther) {
    // Ruler 7 is refused twice, and the delivery of a must use up both payments. If one were left,
    // both rulers would have a fresh refusal and b would be offered to him as well.
    for (const int who : {8, 7, 7}) {
        enter("2026-05-01 12:00:00", who);
        orderNotes::refuse(orderNotes::begin(payment()));
    }
    EXPECT_EQ(offeredAt("2026-05-02 12:00:00", {"a"}, 7), "a ");
    orderBook().orderCheck({"a", "4"});
    passTime(3000);
    answer(90102, {{"Stat", 4}});
    EXPECT_EQ(offeredAt("2026-05-03 12:00:00", {"b"}, 7), "") << "it is the other ruler's";
}

TEST_F(OrderWatchTest, AnOrderStaysWithTheRulerToWhomItWasOfferedThoughHisPaymentGrowsOld) {
    enter("2026-05-01 12:00:00", 7);
    orderNotes::begin(payment());
    enter("2026-05-04 12:00:00", 8);
    orderNotes::refuse(orderNotes::begin(payment()));
    // On May 9 the payment of ruler 7 is eight days old and that of ruler 8 only five, so by age
    // alone the order would change hands. The offer of May 5 keeps it with ruler 7.
    for (const char* now : {"2026-05-05 12:00:00", "2026-05-09 12:00:00"})
        EXPECT_EQ(offeredAt(now, {"a"}, 7), "a ") << now;
}

TEST_F(OrderWatchTest, ForAWeekAnotherRulerCannotCollectTheOrder) {
    notePaid("a");
    // The note dates from noon on May 1, so the two times lie an hour before and an hour after the
    // end of its week. orderCheck returns true when it turns the caller away, and then no request
    // may follow.
    for (const auto& [now, isRefused] : {std::pair{"2026-05-08 11:00:00", true}, {"2026-05-08 13:00:00", false}}) {
        enter(now, 8);
        EXPECT_EQ(orderBook().orderCheck({"a", "4", {}, {}, true}), isRefused) << now;
        passTime(3000);
        EXPECT_EQ(isAsked(90102), !isRefused);
    }
}

TEST_F(OrderWatchTest, AQuietCheckEndsWithTheFirstLostAnswerAndTheOrderArrivesOnceTheLineIsBack) {
    notePaid("a");
    enter();
    list({"a"});
    passTime(3000);
    orderBook().orderCheck({"a", "4", {}, {}, true});    // the player does not want to wait
    EXPECT_TRUE(answer(90102)["notRequest"]) << "or he would look at a mask until the line is back";
    passTime(3000);
    EXPECT_FALSE(answer(90102)["notRequest"]) << "he is asked whether to send again";

    enter();
    list({"a"});
    passTime(3000);
    answer(90102);
    // A lost answer has the list read again within the minute, and that reading starts the quiet
    // check anew.
    passTime(60000);
    list({"a"});
    passTime(3000);
    answer(90102, {{"Stat", 4}});
    EXPECT_FALSE(orderNotes::find("a"));
    EXPECT_TRUE(toasts().empty());
}

TEST_F(OrderWatchTest, AQuietCheckThatIsNeverAnsweredIsRepeatedAndMayStillDeliverOnce) {
    notePaid("a");
    enter();
    Heard heard{"recharge_success"};
    list({"a"});
    passTime(60000);
    list({"a"});
    passTime(3000);
    // The request of the first reading and its repetition are both still open, and both report the
    // delivery. The event may be heard only once, or the purchase would be announced twice.
    for (int answers = 0; answers < 2; answers++) EXPECT_EQ(answer(90102, {{"Stat", 4}})["OrderId"], "a");
    EXPECT_EQ(heard.take().size(), 1u);

    notePaid("b");
    enter();
    list({"b"});
    passTime(3000);
    orderBook().orderCheck({"b", "4", {}, {}, true});
    // The player's check waits for the quiet request that is still open. Its late answer delivers
    // the order for both, so his own request becomes needless and the mask has to go.
    passTime(41000);
    answer(90102, {{"Stat", 4}});
    passTime(3000);
    EXPECT_FALSE(isAsked(90102)) << "it came just before the player's own request was sent";
    EXPECT_FALSE(loading().isShown());
}

TEST_F(OrderWatchTest, AnOrderThatWasOfferedBeforeAPaymentBeganSaysNothingOfThat) {
    list({"a"});
    orderWatch().setOffered();
    setNow("2026-05-01 12:05:00");
    // Begun five minutes after a was offered, so a cannot be its order. The delivery of a must
    // leave this payment in place, which is why one is still counted at the end.
    orderNotes::begin(payment());
    orderBook().orderCheck({"a", "4"});
    passTime(3000);
    answer(90102, {{"Stat", 4}});
    EXPECT_EQ(orderNotes::begunBy(role).size(), 1);
}
