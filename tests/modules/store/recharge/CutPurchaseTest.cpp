// A purchase is cut at every step in every way. What was paid arrives once, at the role that paid, and nothing else does.
#include "modules/store/recharge/OrderLine.h"
#include "modules/store/recharge/RechargeMod.h"
#include "runtime/Runtime.h"

namespace {
// Where the purchase stands when it is cut, in the order in which it passes through these steps.
// reach and cut compare the values, so their order must stay.
enum class Step { paying, waiting, requestOnItsWay, replyOnItsWay, delivered };
enum class Cut {
    refusal,
    refusalsUntilItGivesUp,
    loss,
    logout,
    restart,
    anotherRole,
    secondReport,
    reportsAfterRestart,
    noticeAfterAMinute
};

class CutPurchaseTest : public OrderLine, public testing::WithParamInterface<std::tuple<Step, Cut, bool>> {
protected:
    // Plays the purchase forward one step at a time and keeps in reached how far it has come, so a
    // later call goes on from there. From paying to requestOnItsWay it reports A1 as paid and then
    // lets 3000 pass. A goal already passed does nothing.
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
            // The line is emptied before anything is answered, so that a request made in response
            // stays on the new line.
            for (const Exchange& lost : std::exchange(line, {})) lost.answer({});
        } else if (how == Cut::secondReport) {
            reportAgain();
        } else if (how == Cut::noticeAfterAMinute) {
            // Until the request is served the ledger has not used the order, so its notice can
            // still be held back.
            if (reached <= Step::requestOnItsWay) late = std::exchange(ledger.orders, {});
        } else {
            // Replies still arrive, late.
            std::erase_if(line, [](const Exchange& exchange) { return !exchange.reply; });
            logout();
            if (how == Cut::restart || how == Cut::reportsAfterRestart) setLanguage("en");
            if (how == Cut::logout)
                reach(std::max(reached, Step::waiting));    // the publisher answers on the login screen
            enterAs(how == Cut::anotherRole ? other : payer);
            // A client that never saw the reply cannot know; that repetition is the server's to refuse.
            if (how == Cut::reportsAfterRestart && reached != Step::replyOnItsWay) reportAgain();
        }
    }

    void bringLateNotice() {
        ledger.orders.insert(ledger.orders.end(), late.begin(), late.end());
        late.clear();
    }

private:
    void reportAgain() { payments[0].payOnComplete({{"statusCode", 0}, {"orderId", "A1"}}); }

    std::vector<Ledger::Order> late;
    Step reached = Step::paying;
};
}

TEST_P(CutPurchaseTest, ArrivesOnceIfItWasPaid) {
    const auto [step, how, isPaid] = GetParam();
    int told = 0;
    enterAs(payer);
    // The listener belongs to this login. A delivery made after a later login must not call it.
    const int session = runtime().loginCount;
    const auto listener = [&](Value) {
        told++;
        EXPECT_EQ(runtime().loginCount, session);
    };
    rechargeMod().newPay({.index = 1, .rmb = 6, .payProductIndex = "5", .event = 301, .listener = listener});
    // Without this the client still hears of a success, but the ledger does not know A1 and
    // refuses it with Stat 9.
    if (isPaid) ledger.orders.push_back({"A1", "5"});

    reach(step);
    cut(how);
    reach(Step::delivered);
    settle();
    const bool needsNoLogin = how == Cut::refusal || how == Cut::loss || how == Cut::secondReport;
    // These cuts leave the login standing, so the listener must have heard by now, without help
    // from the next login.
    if (needsNoLogin) { EXPECT_EQ(told, int(isPaid)); }

    enterAs(payer);
    press(pass());
    EXPECT_EQ(payments.size(), 1u) << "the pass was paid for";

    bringLateNotice();
    enterAs(payer);
    settle();
    EXPECT_EQ(ledger.goldOf[payer], isPaid ? gold : 0);
    EXPECT_EQ(ledger.goldOf[other], 0);
    // At most once, not exactly once: a purchase delivered after another login has no listener
    // left to tell.
    EXPECT_LE(told, int(isPaid));
    press(pass());
    EXPECT_EQ(payments.size(), 1u);
}

// 5 steps, 9 cuts, paid or not: 90 purchases.
INSTANTIATE_TEST_SUITE_P(Every, CutPurchaseTest,
    testing::Combine(
        testing::Values(Step::paying, Step::waiting, Step::requestOnItsWay, Step::replyOnItsWay, Step::delivered),
        testing::Values(Cut::refusal, Cut::refusalsUntilItGivesUp, Cut::loss, Cut::logout, Cut::restart,
            Cut::anotherRole, Cut::secondReport, Cut::reportsAfterRestart, Cut::noticeAfterAMinute),
        testing::Bool()));
