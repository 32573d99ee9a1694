/*
 * Follows a purchase from the shop to the gold in the player's hands, and through the ways it can
 * break off: cancelled, its reply lost, the program ended, the practice server gone. The fixture
 * gives the court two products, buy() answers the payment box, and gold() reads what the client
 * knows, which may lag behind the court until the data is loaded again. The last tests look at the
 * notes of orders kept on the device and at a setup with a named server.
 */
#include "Fault.h"
#include "PracticeTest.h"
#include "engine/files.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "modules/store/recharge/orderNotes.h"
#include "practice/Till.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"

namespace {
class PaymentTest : public PracticeTest {
protected:
    // The two products differ in gold, 1 against 500, so the balance tells which one was
    // delivered. Detail 1 makes 5_900_1 and brings 500. Detail 11 has no entry of its own and
    // falls back to 5_900 for 1; it must not be taken for 5_900_1, although its id begins that
    // way.
    PaymentTest() {
        for (const char* product :
            {R"({"ProductId": "5_900", "Reply": {"AwardList": [[203, 0, 1]]}})",
                R"({"ProductId": "5_900_1", "Reply": {"AwardList": [[203, 0, 500]]}, "Account": {"TbRole": {"TitleId": 4}}})"})
            court().state("Products").push(Value::parse(product));
    }

    void buy(int detail, const char* answer) {
        rechargeMod().buy({"5", 20, {900, detail}, "Jade Pass"});
        passTime(500);
        tapText(answer);
        passTime(4000);
    }
    static std::int64_t gold() { return roleMod().getResource("Golds"); }
};
}

TEST_F(PaymentTest, OnThePracticeServerAPurchaseCostsNothingAndStays) {
    enter();
    const std::int64_t before = gold();
    buy(1, "Cancel");
    EXPECT_EQ(court().state("Orders").size(), 0);
    buy(1, "Pay Nothing");
    EXPECT_EQ(gold(), before + 500);
    tapText("OK");
    buy(11, "Pay Nothing");
    EXPECT_EQ(gold(), before + 501);
    // The newest order was delivered by the purchase itself, so asking for it again is refused
    // with Stat 9 and the gold stays at 501 more.
    EXPECT_EQ(Till(court()).verify(court().state("Orders")[1]["OrderId"], 1001)["Stat"], 9) << "it is delivered once";

    enter();
    EXPECT_EQ(gold(), before + 501);
    // Two purchases at 20 each; the cancelled one does not count.
    EXPECT_EQ(roleMod().getRoleInfo("TotalRecharge"), 40);
    EXPECT_EQ(roleMod().getRoleInfo("TitleId"), 4);
}

// The palace opens anew by itself to show it.
TEST_F(PaymentTest, ADeliveryWhoseReplyIsLostIsShownAllTheSame) {
    enter();
    const std::int64_t before = gold();
    disturbRequests([isFirst = true](int action, const Value&) mutable {
        // Only the first 90102 loses its answer. The server has carried it out by then, which is
        // why the gold is there once the palace has loaded anew.
        return action == 90102 && std::exchange(isFirst, false) ? Fault::answerLost : Fault::none;
    });
    buy(1, "Pay Nothing");
    passTime(12000);
    picture("store_unseen_delivery");
    EXPECT_EQ(gold(), before);
    tapText("Show It");
    passTime(3000);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    EXPECT_EQ(gold(), before + 500);
}

// Even the player who does not look for it is led to what he paid for.
TEST_F(PaymentTest, AnOrderWhoseAnswerWentWithTheProgramIsOfferedAtTheNextStart) {
    enter();
    const std::int64_t before = gold();
    // Places the order with the till but calls none of the payment's callbacks, so the client is
    // left as if it had ended before the answer came.
    sdkManager().pay = [](const SdkManager::Payment& payment) { Till(court()).place(payment.newParams, 20); };
    rechargeMod().buy({"5", 20, {900, 1}, "Jade Pass"});
    hasSeenInvitations = false;
    enter();
    passTime(3000);
    picture("store_stray_order");
    tapText("Collect");
    passTime(4000);
    EXPECT_EQ(gold(), before + 500);
}

TEST_F(PaymentTest, NothingIsLeftOfAPaymentOnceItsBoxOrThePracticeServerHasGone) {
    const auto begun = [] { return orderNotes::begunBy(runtime().rid).size(); };
    enter();
    rechargeMod().buy({"5", 20, {900, 1}, "Jade Pass"});
    EXPECT_EQ(begun(), 1);
    logout();
    enter();
    EXPECT_EQ(begun(), 0) << "a logout closes the box";

    sdkManager().pay = {};
    passTime(2000);
    rechargeMod().buy({"5", 20, {900, 1}, "Jade Pass"});
    // P1 is a paid order that bears the present till, and so removeVoid(0) keeps it, as it keeps
    // the purchase begun above.
    orderNotes::add("P1", "5_900_1", {{"Role", runtime().rid}, {"PaidAt", 0}, {"Till", sdkManager().getTill()}});
    orderNotes::removeVoid(0);
    EXPECT_EQ(begun(), 1);
    EXPECT_TRUE(orderNotes::find("P1"));
    // The program and its server were started anew.
    sdkManager().getTill = [next = SdkManager().getTill()] { return next; };
    enter();
    EXPECT_EQ(begun(), 0);
    EXPECT_FALSE(orderNotes::find("P1"));
}

TEST_F(PaymentTest, OnAnotherServerNothingCanBeBought) {
    enter();
    files::write(Folder::documents, "resources/configs/sdk.json", R"({"Root": {"servers": [{"id": "1"}]}})");
    // The folder is switched only while the SdkManager is built, so that it reads the settings
    // with a named server. The rest of the test uses the usual resources again.
    files::setRoot(Folder::resources, documents / "resources");
    const SdkManager named;
    files::setRoot(Folder::resources, "resources");
    sdkManager().pay = named.pay;
    buy(1, "OK");
    EXPECT_EQ(court().state("Orders").size(), 0);
}
