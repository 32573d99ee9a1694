/*
 * Follows a purchase from the tap to the publisher and back: what is handed over for payment, what
 * the game server is asked or told, and which toast a refused player sees. A test logs a role in,
 * sets the client's region, RetailId or language, and then calls buy or newPay. Some go on to play
 * the publisher, by calling the callbacks that came with the payment. Between two purchases the
 * device clock must move two seconds, or the later one is dropped as a double tap.
 */
#include "modules/store/recharge/RechargeMod.h"

#include "PayTest.h"
#include "configs/CfgManager.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/store/recharge/CashMod.h"
#include "runtime/Switches.h"
#include "ui/BanAdditctUi.h"
#include "ui/Finger.h"

namespace {
class RechargeModTest : public PayTest {
protected:
    void enter(const char* roleRecord = "{}") {
        login({{"TbRole", Value::parse(roleRecord)}, {"TbResources", {{"Golds", 70}}}});
        switches().i18n.merge({{"GROWTH_PLAN_CURRENCY_TYPE", "USD"},
            {"CASH_GIFT_BAG_PRICE_TXT_CFG", "#{symbol}##{num}#"}, {"CURRENCY_SYMBOL_TXT", "$"}});
        // Both products have Amount 6, so a row is found by ProductId and Amount together: "4" at
        // 6 exists, "4" at 7 does not. Row 2 has no dollar figure in ShowAmount.
        setTable("TcRecharge", R"([
            {"Id": 1, "ProductId": "4", "PurchaseId": 41, "Amount": 6, "ShowAmount": {"USD": 0.99}, "USD": 5},
            {"Id": 2, "ProductId": "5", "PurchaseId": 51, "Amount": 6, "ShowAmount": {"EUR": 1}, "USD": 6}])");
    }

    // Two seconds just pass the double-tap guard, and the list is emptied first, so that the
    // answer concerns this call alone.
    bool reachesPublisher(double amount = 1) {
        deviceTime += 2;
        payments.clear();
        rechargeMod().newPay({.index = 1, .rmb = amount, .payProductIndex = "4"});
        return !payments.empty();
    }

    static void playAs(int app, int retail) {
        sdkManager().getCurrentRegionId = [=] { return app; };
        sdkManager().getRetailId = [=] { return retail; };
    }
};
}

TEST_F(RechargeModTest, AProductIsLoggedAndHandedToBothInterfacesAtItsRealAmount) {
    enter(R"({"RoleGuid": 7, "NickName": "Ann", "RoleLv": 3, "VipLv": 1})");
    // The id joins the product and its event, "4" and {501, 2} giving "4_501_2", while purchaseId
    // 41 comes from the table row. The name loses its brackets.
    rechargeMod().buy({"4", 6, {501, 2}, "Pack (small)"});
    const Value log = answer(90110);
    log.remove("Uid");
    EXPECT_TRUE(same(log, R"({"ActionId": 90110, "RetailId": 2, "ProductId": "4_501_2", "Amount": 6, "OrderId": "",
        "HandleTime": "2026-05-01 12:00:00", "HandleType": 1, "HandleResult": "click"})"));
    ASSERT_EQ(payments.size(), 1u);
    EXPECT_TRUE(same(payments[0].newParams, R"({"purchaseId": 41, "productId": "4_501_2", "productName": "Pack small",
        "roleId": 7, "roleName": "Ann", "serverId": "1", "serverName": "S1 Practice"})"));
    EXPECT_TRUE(
        same(payments[0].oldParams, R"({"iapInfo": {"index": 41, "productName": "Pack small", "productId": "4_501_2"},
        "roleBasicInfo": {"roleId": 7, "roleName": "Ann", "roleLv": 3, "roleVip": 1, "roleGold": 70}})"));

    deviceTime += 2;
    rechargeMod().buy({"4", 7});
    EXPECT_EQ(payments.size(), 1u);
    EXPECT_EQ(toasts().back(), "This is not for sale.");
}

TEST_F(RechargeModTest, ASecondTapWithinTwoSecondsIsDropped) {
    enter();
    struct Tap {
        int at;
        bool isDropped;
    };
    // newPay returns true for a dropped tap. Time counts from the last tap let through: 1002
    // passes, being two after 1000, although 1001 was tried in between. At 500 the clock has been
    // set back, which must not lock the player out.
    for (const Tap tap : {Tap{1000, false}, {1000, true}, {1001, true}, {1002, false}, {500, false}}) {
        deviceTime = tap.at;
        EXPECT_EQ(rechargeMod().newPay({}), tap.isDropped) << tap.at;
    }
    ASSERT_EQ(payments.size(), 3u);
    EXPECT_EQ(payments[0].newParams["productId"], 0);
}

TEST_F(RechargeModTest, OnlyKnownAdultsMayPassTheMonthlyCap) {
    struct Case {
        const char* role;
        Value adultFlag;
        double amount;
        bool pays;
    };
    const char* spent = R"({"MonthRecharge": 8})";
    // With 8 spent this month, 2 more make 10 and pass, while 2.5 make 10.5 and are stopped. An
    // empty flag or -2 is capped like 0, and 1 lifts the cap. A role without MonthRecharge pays
    // even 99.
    for (const Case& c : {Case{spent, 0, 2, true}, {spent, 0, 2.5, false}, {spent, {}, 3, false}, {spent, -2, 3, false},
             {spent, 1, 3, true}, {"{}", 0, 99, true}}) {
        enter(c.role);
        dropRequests(90110);
        banAddictMod().setAdultFlag(c.adultFlag);
        EXPECT_EQ(reachesPublisher(c.amount), c.pays) << c.role << c.adultFlag.json() << c.amount;
        EXPECT_EQ(isAsked(90110), c.pays);
    }
    EXPECT_EQ(toasts().back(), cfgManager().contents("TIPS")["RECHARGE_LIMIT_TIPS"].text());
}

TEST_F(RechargeModTest, ARolePaysOnlyInTheStoreItWasMadeIn) {
    struct Case {
        int client;
        const char* role;
        const char* language;
        int refusal;
    };
    // Clients 43 and 44 are refused with text 9, the former even for a role of its own RetailId.
    // Client 2 is refused a role of 1 in English, but not in vi-vn.
    for (const Case& c : {Case{43, R"({"RetailId": 43})", "vi-vn", 9}, {44, "{}", "en", 9},
             {1, R"({"RetailId": 2})", "en", 6}, {2, R"({"RetailId": 1})", "en", 7}, {3, R"({"RetailId": 1})", "en", 0},
             {2, R"({"RetailId": 1})", "vi-vn", 0}}) {
        enter(c.role);
        playAs(1001, c.client);
        switches().LANGUAGE = c.language;
        const auto refusals = cfgManager().contents("VIP")["GET_PLAY_FLAG"];
        EXPECT_EQ(reachesPublisher(), c.refusal == 0) << c.client << c.role;
        switches().LANGUAGE = "en";
        if (c.refusal) { EXPECT_EQ(toasts().back(), refusals[c.refusal].text()); }
    }
}

TEST_F(RechargeModTest, AnIncompleteAccountIsLedToThePublishersViews) {
    std::string opened;
    sdkManager().showTouristCenterView = [&] { opened += "register "; };
    sdkManager().showBindingIdentityView = [&] { opened += "identity "; };
    const auto withAccount = [](int status) {
        sdkManager().getAuthAccountInfo = [=] { return Value{{"Status", status}, {"IsExtraBonus", 0}}; };
    };
    enter();
    playAs(1010, 43);
    // Status 2 leads to registering and 1 to the identity view, each opened by its button. Client
    // 43 would be refused with a toast, so the empty toast list proves which check comes first.
    withAccount(2);
    EXPECT_FALSE(reachesPublisher());
    passTime(500);
    tapText("Register");
    withAccount(1);
    EXPECT_FALSE(reachesPublisher());
    passTime(500);
    tapText("Confirm");
    EXPECT_EQ(opened, "register identity ");
    EXPECT_TRUE(toasts().empty()) << "the account comes before the channel";

    playAs(1001, 2);
    enter(R"({"RetailId": 162})");
    playAs(1010, 2);
    EXPECT_TRUE(reachesPublisher());
}

TEST_F(RechargeModTest, OnlyAResultWithAnOrderIsVerified) {
    struct Case {
        const char* result;
        const char* logged;
        bool showsLimit, isVerified;
    };
    enter();
    // Orders "a" and "b" are not verified because of their statuses, and status 0 is not enough
    // without an order. Where msg is missing, the log says "click".
    for (const Case& c : {Case{R"({"statusCode": -1, "msg": "cancelled", "orderId": "a"})", "cancelled", false, false},
             {R"({"statusCode": 3, "orderId": "b"})", nullptr, true, false},
             {R"({"statusCode": 0})", "click", false, false}, {R"({"orderId": "c"})", nullptr, false, true}}) {
        SCOPED_TRACE(c.result);
        reachesPublisher();
        // newPay has logged its own click, which would be mistaken for the log of the result.
        dropRequests(90110);
        const std::size_t limits = banAdditctUi().shownRechargeLimits().size();
        payments[0].payOnComplete(Value::parse(c.result));
        passTime(3000);
        EXPECT_EQ(isAsked(90102), c.isVerified);
        EXPECT_EQ(banAdditctUi().shownRechargeLimits().size() > limits, c.showsLimit);
        ASSERT_EQ(isAsked(90110), c.logged != nullptr);
        if (c.logged) { EXPECT_EQ(answer(90110)["HandleResult"], c.logged); }
    }
}

TEST_F(RechargeModTest, ADeveloperChecksAWaitingOrderInsteadOfPaying) {
    enter();
    // Answers the list asked for on entering, so that the next 90103 is the one sent in place of a
    // payment.
    agree(90103);
    switches().DEBUG_CFG.CHECK_VALIDATION = true;
    EXPECT_FALSE(reachesPublisher());
    agree(90103, R"({"OrderList": [{"OrderId": "a", "ProductId": "4", "HasVerify": 1},
        {"OrderId": "b", "ProductId": "5", "HasVerify": 0}, {"OrderId": "c", "ProductId": "4", "HasVerify": 0}]})");
    passTime(3000);
    // "a" is verified already and "b" is another product, which leaves "c".
    EXPECT_EQ(agree(90102)["OrderId"], "c");
    switches().BUILDVER = true;
    EXPECT_TRUE(reachesPublisher());
}

TEST_F(RechargeModTest, PricesAreThoseOfTheEditionUnlessTheChannelHasItsOwn) {
    enter();
    setTable("TcUnlockRecharge", R"([{"UnlockId": 22, "Amount": 6}, {"UnlockId": 23, "Amount": 7}])");
    const RechargeMod& prices = rechargeMod();
    EXPECT_EQ(prices.getTcRechargeAmount(Value::table(), 1), Value(0.99));
    // The row passed in outweighs the id, as id 1 alone gives 0.99.
    EXPECT_EQ(prices.getTcRechargeAmount(cashMod().getCashGiftRechargeInfo(6, "5"), 1), 6);
    EXPECT_TRUE(prices.getTcRechargeAmount({}, 3).isNone());
    EXPECT_EQ(cashMod().getPassCardRechargeNum(22), "$6");
    EXPECT_EQ(cashMod().getPassCardRechargeNum(23), "");

    // The new price has no effect on row 2 here, before playAs. As client 5 in region 1001, pass
    // 22 shows it, while row 1 keeps its 0.99.
    cfgManager()["rechargeAmountConfig"].set("1001", Value::parse(R"({"5": {"6": "5.49"}})"));
    EXPECT_EQ(prices.getTcRechargeAmount({}, 2), 6);
    playAs(1001, 5);
    EXPECT_EQ(cashMod().getPassCardRechargeNum(22), "$5.49");
    EXPECT_EQ(prices.getTcRechargeAmount({}, 1), Value(0.99));
}
