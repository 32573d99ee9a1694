/*
 * Reads the fund tables and statuses of the login, tells which fund may be bought and which has a
 * step to claim, and sends the requests that enter a fund, claim a step or reset them all. The
 * answers go back into the same login state that the questions read. A fund counts as on sale only
 * once enterNationalFund has had its answer for it. A reset runs through beginAnew, which takes
 * back the purchases of all kinds together.
 */
#include "modules/rewards/welfare/NationalFundMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void NationalFundMod::init() {
    login = {};
    int kind = 0;
    for (const char* name : {"FundData", "AdvancedFundData", "SuperFundData", "SpecialFundData"}) {
        const Value block = dataMod().getRoleData(name);
        login.data.set(++kind, block["TbFundData"]);
        if (block["FundStatus"].isTable()) login.statuses.set(kind, block["FundStatus"]);
    }
    login.reset = dataMod().getRoleData("FundResetData");
}

bool NationalFundMod::getAwardStatus(int kind) const {
    const Value steps = login.statuses[kind]["AchieveStatus"];
    for (Value step : steps.items())
        if (step != claimed) return false;
    // Without a table of steps the loop has nothing to refuse, so this keeps a fund whose status
    // is unknown from counting as finished.
    return steps.isTable();
}

bool NationalFundMod::areFinishedBelow(int kind) const {
    for (int lower = 1; lower < kind; ++lower)
        if (!getAwardStatus(lower)) return false;
    return true;
}

bool NationalFundMod::getHasPurchase(int kind) const {
    // Exactly the lower funds must be bought. For kind 3 that means 1 and 2 are bought while 3 and
    // 4 are not, and the last line also wants the steps of 1 and 2 claimed.
    for (int other = 1; other <= kinds; ++other)
        if (isBought(other) != (other < kind)) return false;
    return login.statuses[kind] && areFinishedBelow(kind);
}

bool NationalFundMod::getAwardStatusUnderLv(int kind) const {
    // A close state that was never received differs from 1 and so passes here; isOnSale asks for
    // the entry first for that reason.
    return getFundOpenStatus(kind) != 1 && (isBought(kind) || areFinishedBelow(kind));
}

bool NationalFundMod::isOnSale(int kind) const {
    return login.wasEntered.at(std::size_t(kind)) && getHasPurchase(kind) && getAwardStatusUnderLv(kind);
}

// The first step asks for no power. It lies ready from the purchase on, which shows it, and needs no badge.
bool NationalFundMod::setGetNationalFunRed(int kind) const {
    const Value status = login.statuses[kind];
    if (status["HasPurchase"].integer() == 0) return false;
    for (auto [step, state] : status["AchieveStatus"].fields())
        if (step != 1 && state == claimable) return true;
    return false;
}

void NationalFundMod::setGetNationalFunRed(const Value& kind, int step, const Value& state) {
    const Value status = login.statuses[kind];
    if (state && status["HasPurchase"].integer() != 0) status.make("AchieveStatus").set(step, state);
}

void NationalFundMod::setFundBuyStatus(const Value& hasPurchase, const Value& kind) {
    if (hasPurchase && kind) login.statuses.make(kind.integer()).set("HasPurchase", hasPurchase);
}

void NationalFundMod::enterNationalFund(int kind, Callback<> done) {
    send(17601, {{"FundType", kind}}, [=, this](const Value& reply) {
        login.closeStates.set(kind, reply["CloseStatus"]);
        // Set before `done` runs, so that the caller can ask isOnSale at once. The array has one
        // slot more than there are kinds, since kinds count from 1.
        login.wasEntered.at(std::size_t(kind)) = true;
        if (!reply["CloseStatus"] && reply["FundStatus"].isTable()) login.statuses.set(kind, reply["FundStatus"]);
        done();
    });
}

void NationalFundMod::getAward(int step, int kind, Reply done) {
    send(17602, {{"Index", step}, {"FundType", kind}}, [=, this](const Value& reply) {
        // Only the steps are taken over, and the purchase mark beside them stays.
        login.statuses.make(kind).merge(picked(reply, {"AchieveStatus"}));
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

void NationalFundMod::takeResetRecord(const Value& record) {
    if (!record) return;
    login.reset = record;
    beginAnew(record["RoleFundData"]);
}

void NationalFundMod::beginAnew(const Value& stepsByKind) {
    if (!stepsByKind) return;
    // With `HasPurchase` at 0 no fund is bought, so getHasPurchase holds for kind 1 again and the
    // row starts from there.
    for (int kind = 1; kind <= kinds; ++kind)
        login.statuses.make(kind).merge({{"AchieveStatus", stepsByKind[kind]}, {"HasPurchase", 0}});
}

NationalFundMod::ResetOffer NationalFundMod::getFundDataStatus() const {
    if (!login.reset["CanReset"]) return noOffer;
    return login.reset["FinishAllFund"] ? afterAll : login.reset["FinishPartFund"] ? afterSome : noOffer;
}

void NationalFundMod::setFundDateRedState() {
    // Once the offer is closed, further calls send no event.
    if (!login.reset["CanReset"]) return;
    login.reset.set("CanReset", false);
    eventManager().dispatchEvent("ui_update_welfare_btn_point");
}

void NationalFundMod::resetFundData(const Value& isReset, Callback<> done) {
    send(17603, {{"IsReset", isReset}}, [=, this](const Value& reply) {
        // An answer without steps leaves the funds as they are, yet the offer closes either way.
        // The new steps are in place before the event makes the badges ask for them.
        beginAnew(reply["RoleFundData"]);
        setFundDateRedState();
        done();
    });
}
