/*
 * Keeps one record for each of the two kinds of fund and updates it from syncs and from the
 * replies to its five requests. A reply handler merges the fields it picked into the record and
 * calls done last, after any flags and events. The red flags lie inside the record under
 * LimitFundRedData, so they are replaced along with it. The badge for a fund just unlocked lies in
 * the device's archive instead, by player and kind.
 */
#include "modules/rewards/welfare/LimitFundMod.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "value/successors.h"

namespace {
constexpr LimitFundMod::Kind kinds[] = {LimitFundMod::emperorFund, LimitFundMod::consortFund};

// No mark at all is a third case: neither unlockFundRed nor enterLimitFund has met the fund yet.
enum FirstBadge { due = 1, seen };

Value markOf(LimitFundMod::Kind kind) {
    return archiveMod().getLocalData()["unlockFundFirst"][runtime().rid.text()][std::to_string(kind)];
}

void mark(LimitFundMod::Kind kind, FirstBadge badge) {
    if (markOf(kind) == badge) return;
    archiveMod().getLocalData().make("unlockFundFirst").make(runtime().rid.text()).set(std::to_string(kind), badge);
    archiveMod().save();
}
}

void LimitFundMod::init() {
    records = Value::table();
    for (const Kind kind : kinds) records.set(kind, dataMod().getRoleData("LimitFundData")[kind]);
}

void LimitFundMod::updateNewLimitFundData(const Value& funds, Missing missing) {
    for (const Kind kind : kinds) {
        if (Value fund = records[kind]; funds[kind].size() > 0) {
            mergeOrBegin(fund, funds[kind], "FundId");
            records.set(kind, fund);
        } else if (missing == Missing::isOver) {
            // Only isOver empties a kind that funds says nothing about; otherwise its record
            // stays, so a partial update leaves the other kind alone.
            records.set(kind, Value::table());
        }
    }
}

Value LimitFundMod::getAllLimitFundData() {
    const Value funds = Value::table();
    for (const Kind kind : kinds) {
        // With two arguments getServerFundRed writes IconRed, so the records handed out carry the
        // current flag.
        getServerFundRed(kind, isRed(kind));
        funds.set(kind, getLimitFundData(kind));
    }
    return {{"LimitFundData", funds}};
}

bool LimitFundMod::getLimitFundAwardStatus(Kind kind) const {
    const std::int64_t status = getFundStatus(kind);
    // False for status 0 and 1, and for 2 while getServerFundRed holds; true for 2 without it, for
    // other statuses and for a fund that is not offered.
    return !isOffered(kind) || !(status == 0 || status == 1 || (status == 2 && getServerFundRed(kind)));
}

Value LimitFundMod::getLimitFundCfg(Kind kind) const {
    const Value rows = tableOr(dataMod().getTcData("TcLimitFundCfg"));
    for (Value row : rows.items())
        if (row["FundType"].integer() == kind) return row;
    // No row is of this kind: the caller gets the whole table instead of none.
    return rows;
}

int LimitFundMod::getChooseListTabIndex(Kind kind, const Value& prizeId) const {
    for (auto [position, id] : getLimitFundCfg(kind)["UltimateAwardList"].fields())
        if (isSameId(id, prizeId)) return int(position.integer());
    return 1;
}

// What is cleared in a record without flags is cleared nowhere.
Value LimitFundMod::redsOf(Kind kind) const { return tableOr(records[kind]["LimitFundRedData"]); }

// IconRed is not asked: getAllLimitFundData stores this result there, and reading it back would
// keep a badge lit for good.
bool LimitFundMod::isRed(Kind kind) {
    const Value reds = redsOf(kind);
    if (firstUnlockRed(kind) || reds["LoginFundRed"] || reds["GoodsRed"]) return true;
    for (Value flag : reds["ActivateRed"].items())
        if (flag) return true;
    return false;
}

void LimitFundMod::getServerFundRed(Kind kind, bool flag) {
    if (isOffered(kind)) records[kind].make("LimitFundRedData").set("IconRed", flag);
}

bool LimitFundMod::unlockFundRed(Kind kind) {
    // The first look decides. With status 0 the mark becomes due and stays so until the fund is
    // entered; with any other status it becomes seen at once, and this badge never shows for the
    // kind.
    if (!markOf(kind)) mark(kind, getFundStatus(kind) == 0 ? due : seen);
    return markOf(kind) == due;
}

void LimitFundMod::enterLimitFund(Kind kind, const Value& fundId, Reply done) {
    send(18301, {{"FundType", kind}, {"FundId", fundId}}, [=, this](const Value& reply) {
        getLimitFundData(kind).merge(picked(reply, {"FundAwardStatus", "ChooseGoodsStatus", "FundStatus", "ChooseGoods",
                                                       "CurrentFund", "DailyFund", "UltimateTotalFund"}));
        updateLimitFundData("CanReceiveLoginFund", reply["CanReceiveLoginFund"], kind);
        mark(kind, seen);
        reply.set("fundType", kind);    // for the tracking, which hears the reply next
        done(reply);
    });
}

void LimitFundMod::chooseBossId(Kind kind, const Value& fundId, const Value& prizeId, Reply done) {
    send(18302, {{"FundType", kind}, {"FundId", fundId}, {"AwardId", prizeId}}, [=, this](const Value& reply) {
        getLimitFundData(kind).merge(picked(reply, {"ChooseGoodsStatus", "ChooseGoods"}));
        eventManager().dispatchEvent("update_limit_emperor_Img", kind);
        done(reply);
    });
}

void LimitFundMod::getLoginActiveAward(Kind kind, const Value& fundId, Reply done) {
    send(18303, {{"FundType", kind}, {"FundId", fundId}}, [=, this](const Value& reply) {
        constexpr int claimable = 1;
        getLimitFundData(kind).merge(
            picked(reply, {"CurrentFund", "DailyFund", "FundAwardStatus", "ChooseGoodsStatus"}));
        updateLimitFundData("CanReceiveLoginFund", reply["CanReceiveLoginFund"], kind);
        // Sets the flag of each task in the reply anew: states {101: 1, 102: 2} light 101 and
        // clear 102. Tasks not in it keep their flags.
        for (auto [task, state] : reply["FundAwardStatus"].fields())
            redsOf(kind).make("ActivateRed").set(task, state == claimable);
        redsOf(kind).set("LoginFundRed", false);
        eventManager().dispatchEvent("update_limit_task_status", kind);
        done(reply);
    });
}

void LimitFundMod::getActiveTaskAward(Kind kind, const Value& fundId, const Value& awardId, Reply done) {
    send(18305, {{"FundType", kind}, {"FundId", fundId}, {"AwardId", awardId}}, [=, this](const Value& reply) {
        getLimitFundData(kind).merge(picked(reply, {"FundAwardStatus", "FundStatus"}));
        itemMod().saveAwardList(reply["AwardList"]);
        redsOf(kind).make("ActivateRed").set(awardId, false);
        eventManager().dispatchEvent("update_limit_left_btn_red");
        done(reply);
    });
}

void LimitFundMod::getActiveBossAward(Kind kind, const Value& fundId, int awardType, const Value& prizeId, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        getLimitFundData(kind).merge(picked(reply, {"FundStatus", "ChooseGoodsStatus"}));
        if (const Value prize = reply["AwardList"][1]; prize.isTable()) prize.set("FundType", kind);
        itemMod().saveAwardList(reply["AwardList"]);
        // This replaces the whole consort record, flags included. The steps that follow must look
        // it up again, as redsOf does, or they would change the old one.
        if (const Value record = reply[consortFund]) records.set(consortFund, record);
        if (awardType == strengthening) takeStrengthening(kind, prizeId, reply);
        redsOf(kind).set("GoodsRed", false);
        eventManager().dispatchEvent("update_limit_left_btn_red");
        done(reply);
    };
    const auto failed = [=](const Value& reply) {
        // Of the failures only Stat 100 reaches done; after any other the caller hears nothing
        // from it.
        if (reply["Stat"] == 100) done(reply);
    };
    send(18304, {{"FundType", kind}, {"FundId", fundId}, {"AwardType", awardType}, {"AwardId", prizeId}}, agreed,
        failed);
}

void LimitFundMod::takeStrengthening(Kind kind, const Value& prizeId, const Value& reply) {
    // For the emperor fund StrengthenLv is a table by prize, so {12: 3} gives 3 for prize 12; for
    // the other it is the level itself. Without a level nothing is stored, but the two events at
    // the end still go out.
    if (const Value level = kind == emperorFund ? reply["StrengthenLv"][prizeId] : reply["StrengthenLv"]) {
        if (kind == consortFund) haremMod().setConcubineStrengthenLv(prizeId, level);
        else ministerMod().nStrengthenMinister(prizeId, ministerCfgMod().getTcMinisterGroup(prizeId)["GroupId"], level);
        getLimitFundData(kind).make("ChooseGoods").set("StrengthLv", level);
        eventManager().dispatchEvent("update_limit_emperor_Img", kind);
    }
    eventManager().dispatchEvent("minister_strengthen_success", reply);
    eventManager().dispatchEvent("event_minister_show_group_2", prizeId);
}
