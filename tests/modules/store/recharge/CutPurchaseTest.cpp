// A purchase is cut at every step in every way. What was paid arrives once, at the role that paid, and nothing else does.
#include "PayTest.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "runtime/Runtime.h"
#include "ui/Finger.h"
#include "ui/Loading.h"

namespace {
enum class Step { paying, waiting, requestOnItsWay, replyOnItsWay, delivered };
enum class Cut {
    refusal,
    refusalsUntilItGivesUp,
    loss,
    logout,
    restart,
    anotherRole,
    secondReport,
    reportsAfterRestart
};
constexpr int payer = 7, other = 8, gold = 60;

// The least helpful server that is still honest: it pays whichever role asks first, and tells everybody who asks
// afterwards of the same delivery again.
struct Ledger {
    bool isPaid = false, isVerified = false;
    int refusals = 0;
    std::map<std::int64_t, int> goldOf;

    Value replyTo(int action, const Value& fields) {
        if (action == 90103) {
            const Value orders = Value::table();
            if (isPaid && !isVerified) orders.push({{"OrderId", "A1"}, {"ProductId", "0"}, {"HasVerify", 0}});
            return {{"Stat", 0}, {"OrderList", orders}};
        }
        if (!isPaid || refusals-- > 0) return {{"Stat", 9}, {"Info", "No such payment"}};
        if (!std::exchange(isVerified, true)) goldOf[fields["Rid"].integer()] += gold;
        return {{"Stat", 0}, {"Amount", 6}, {"AwardList", Value::list({Value::list({203, 0, gold})})}};
    }
};

class CutPurchaseTest : public PayTest, public testing::WithParamInterface<std::tuple<Step, Cut, bool>> {
protected:
    CutPurchaseTest() {
        sdkManager().distributeToGameServer = [this, script = sdkManager().distributeToGameServer](
                                                  int action, Value fields, Reply answer) {
            if (action == 90102 || action == 90103) line.push_back({action, fields, answer});
            else script(action, fields, answer);
        };
    }

    void enterAs(int who) {
        role = who;
        login({{"TbResources", {{"Golds", ledger.goldOf[who]}}}});
    }

    void reach(Step goal) {
        for (; reached < goal; reached = Step(int(reached) + 1)) {
            if (reached == Step::paying) payments[0].successListener("A1");
            if (reached == Step::waiting) passTime(3000);
            if (reached == Step::requestOnItsWay) serve();
            if (reached == Step::replyOnItsWay) bringReplies();
        }
    }

    void cut(Cut how) {
        if (how == Cut::refusal || how == Cut::refusalsUntilItGivesUp) {
            ledger.refusals = how == Cut::refusal ? 1 : 4;
        } else if (how == Cut::loss) {
            for (const Exchange& lost : std::exchange(line, {})) lost.answer({});
        } else if (how == Cut::secondReport) {
            reportAgain();
        } else {
            std::erase_if(
                line, [](const Exchange& exchange) { return !exchange.reply; });    // replies still arrive, late
            logout();
            if (how == Cut::restart || how == Cut::reportsAfterRestart) setLanguage("en");
            if (how == Cut::logout)
                reach(std::max(reached, Step::waiting));    // the publisher answers on the login screen
            enterAs(how == Cut::anotherRole ? other : payer);
            // A client that never saw the reply cannot know; that repetition is the server's to refuse.
            if (how == Cut::reportsAfterRestart && reached != Step::replyOnItsWay) reportAgain();
        }
    }

    void settle() {
        for (int round = 0; round < 10; round++) {
            passTime(3000);
            serve();
            bringReplies();
        }
        EXPECT_EQ(roleMod().getResource("Golds"), ledger.goldOf[role])
            << "client and server disagree for role " << role;
        EXPECT_FALSE(loading().isShown());
    }

    Ledger ledger;

private:
    struct Exchange {
        int action;
        Value fields;
        Reply answer;
        Value reply = {};
    };

    void reportAgain() { payments[0].payOnComplete({{"statusCode", 0}, {"orderId", "A1"}}); }
    void serve() {
        for (Exchange& exchange : line)
            if (!exchange.reply) exchange.reply = ledger.replyTo(exchange.action, exchange.fields);
    }
    void bringReplies() {
        for (const Exchange& exchange : std::exchange(line, {}))
            if (exchange.reply) exchange.answer(exchange.reply);
            else line.push_back(exchange);
    }

    std::vector<Exchange> line;
    Step reached = Step::paying;
};
}

TEST_P(CutPurchaseTest, ArrivesOnceIfItWasPaid) {
    const auto [step, how, isPaid] = GetParam();
    int told = 0;
    enterAs(payer);
    const int session = runtime().loginCount;
    const auto listener = [&](Value) {
        told++;
        EXPECT_EQ(runtime().loginCount, session);
    };
    rechargeMod().newPay({.index = 1, .rmb = 6, .payProductIndex = "0", .listener = listener});
    ledger.isPaid = isPaid;

    reach(step);
    cut(how);
    reach(Step::delivered);
    settle();
    const bool needsNoLogin = how == Cut::refusal || how == Cut::loss || how == Cut::secondReport;
    if (needsNoLogin) { EXPECT_EQ(told, int(isPaid)); }

    enterAs(payer);
    settle();
    EXPECT_EQ(ledger.goldOf[payer], isPaid ? gold : 0);
    EXPECT_EQ(ledger.goldOf[other], 0);
    EXPECT_LE(told, int(isPaid));
}

INSTANTIATE_TEST_SUITE_P(Every, CutPurchaseTest,
    testing::Combine(
        testing::Values(Step::paying, Step::waiting, Step::requestOnItsWay, Step::replyOnItsWay, Step::delivered),
        testing::Values(Cut::refusal, Cut::refusalsUntilItGivesUp, Cut::loss, Cut::logout, Cut::restart,
            Cut::anotherRole, Cut::secondReport, Cut::reportsAfterRestart),
        testing::Bool()));
