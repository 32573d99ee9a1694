/*
 * Holds an entry for each fund activity and brings it up to date from syncs, purchases and the
 * replies to its own requests. The shared steps updateRoleData and updateGeneralRed store first
 * and dispatch afterwards, so a listener reads the new values. The getters read these entries;
 * stages, prize list and cap come from MinisterFundCfg, which enterGenralFund puts there. The
 * badge of a fund not yet entered is the exception: its mark lies in the device's archive and
 * outlasts a login.
 */
#include "modules/rewards/welfare/GeneralFundMod.h"

#include "modules/activities/activity/ActivityMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/task/claimed.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
constexpr int activityType = 50;

// The player's rid is part of the name, so players who share a device keep separate marks.
std::string markName(const Value& id) { return runtime().rid.text() + id.text(); }

// A value that did not come keeps the old one: updateUltimateAward passes no activeness, and
// RealActiveness must survive that.
void setIfGiven(const Value& entry, Key field, const Value& value) {
    if (value) entry.set(field, value);
}
}

void GeneralFundMod::init() {
    login = {};
    login.funds = tableOr(dataMod().getRoleData("MinisterFund"));
}

void GeneralFundMod::updateMinisterFund(const Value& funds) {
    const Value added = Value::table();
    for (auto [id, fund] : funds.fields()) {
        // This must come before entryOf, which makes the entry: afterwards no fund would look new
        // and the button event would never go out.
        if (!login.funds[id] && fund["ActivityData"]) added.push(fund["ActivityData"]);
        const Value entry = entryOf(id);
        // An empty part is skipped, so a sync that brings only one of the two leaves the other as
        // it was.
        for (const char* part : {"ActivityData", "MinisterFundRedData"})
            if (fund[part].size() > 0) entry.set(part, fund[part]);
    }
    if (added.size() > 0) eventManager().dispatchEvent("update_ministerFund_btn", {{"ministerFund", added}});
}

void GeneralFundMod::setGenralFund(const Value& role, const Value& reds, const Value& activeness) {
    if (const Value id = role["ActivityId"]) {
        entryOf(id).set("RoleData", role);
        setIfGiven(entryOf(id), "MinisterFundRedData", reds);
        setIfGiven(entryOf(id), "RealActiveness", activeness);
    }
    eventManager().dispatchEvent("update_general_red_point_visible");
    eventManager().dispatchEvent("update_general_fund_btn_visible");
}

void GeneralFundMod::updateRoleData(const Value& id, const Value& role, const Value& activeness) {
    setIfGiven(entryOf(id), "RoleData", role);
    setIfGiven(entryOf(id), "RealActiveness", activeness);
    // Each name ends in the id, as in update_progress_event7 for fund 7, so a listener hears only
    // the fund it registered for.
    for (const char* event :
        {"update_fund_task_status", "update_progress_event", "update_general_fund_btn", "update_activeness_event"})
        eventManager().dispatchEvent(event + id.text());
}

void GeneralFundMod::updateGeneralRed(const Value& id, const Value& reds) {
    setIfGiven(entryOf(id), "MinisterFundRedData", reds);
    eventManager().dispatchEvent("update_general_red_point_visible");
    eventManager().dispatchEvent("update_general_fund_red_" + id.text());
    eventManager().dispatchEvent("update_general_fund_left_btn_red" + id.text());
}

Value GeneralFundMod::getThemeFundData(const Value& id) const { return tableOr(login.funds[id]); }
Value GeneralFundMod::getMinisterFundCfg(const Value& id) const { return tableOr(login.funds[id]["MinisterFundCfg"]); }

std::int64_t GeneralFundMod::getTodayActiviness(const Value& id) const {
    return getRoleDataByActivity(id)["DailyActiveness"].integer();
}

Value GeneralFundMod::getAwardState(const Value& id) const {
    return tableOr(getRoleDataByActivity(id)["ActivenessAwardStatus"]);
}

std::int64_t GeneralFundMod::getUltimateByActivity(const Value& id) const {
    return getMinisterFundCfg(id)["UltimateActiveness"].integer();
}

std::int64_t GeneralFundMod::getCumulativeActiviness(const Value& id) const {
    // With a cap of 100, activeness 130 gives 100 and 80 stays 80.
    return std::min(login.funds[id]["RealActiveness"].integer(), getUltimateByActivity(id));
}

GeneralFundMod::Stages GeneralFundMod::getStageAwardList(const Value& id) const {
    const Value cfg = getMinisterFundCfg(id);
    return {cfg["StageActivenessAwardList"], cfg["StageActivenessList"]};
}

// Walks from the last award of the last stage to the front until six are found. Awards whose first
// two fields match share one place: the one met later, from an earlier stage or position, replaces
// the other there and adds nothing. Stages {{A, B}, {C, A}} are met as A, C, B, A and give {A, C,
// B}, with the first stage's A in front.
Value GeneralFundMod::getThemeFundAward(const Value& id) const {
    constexpr int previewed = 6;
    const Value stages = getStageAwardList(id).awards, awards = Value::table(), places = Value::table();
    for (int stage = stages.length(); stage > 0; --stage)
        for (int at = stages[stage].length(); at > 0 && awards.size() < previewed; --at) {
            const Value award = stages[stage][at];
            const std::string key = award[1].text() + award[2].text();
            if (places[key]) awards.set(places[key], award);
            else {
                awards.push(award);
                places.set(key, awards.length());
            }
        }
    return awards;
}

// Prizes {11, 12, 13} with 12 stored as the choice give 2. An id that is not offered, or no
// choice, gives 1, so the result names a tab even then.
int GeneralFundMod::getFundChooseListTabIndex(const Value& id, const Value& awardId) const {
    const Value wanted = firstOf({awardId, getRoleDataByActivity(id)["UltimateAward"]});
    for (auto [position, offered] : getMinisterFundCfg(id)["UltimateAwardList"].fields())
        if (isSameId(offered, wanted)) return int(position.integer());
    return 1;
}

Value GeneralFundMod::getThemeCfg(const Value& themeId) {
    return findRecord(dataMod().getTcData("TcFestivalTheme"), {{"ThemeId", themeId}, {"ActivityType", activityType}});
}

bool GeneralFundMod::getRoleState() {
    const Value limit = activityMod().getTcActivityLimitCfg(activityType)["RoleLvLimit"];
    return roleMod().getRoleInfo("RoleLv").integer() >= limit.integer();
}

Value GeneralFundMod::getGeneralFundThemePoster() const {
    const Value entries = Value::table();
    if (!getRoleState()) return entries;
    for (Value entry : login.funds.items()) {
        const Value activity = entry["ActivityData"];
        const bool runs = activity["ActivityStatus"] == 1 && dateToSec(activity["EndTime"]) > dataMod().getNowTime();
        // size counts the flags whatever they hold, so an entry with red data is left out even if
        // all its flags are 0. An EndTime equal to now is already over.
        if (runs && entry["MinisterFundRedData"].size() == 0) entries.push(entry);
    }
    return entries;
}

void GeneralFundMod::enterGenralFund(const Value& id, Reply done) {
    send(21101, {{"ActivityId", id}}, [=, this](const Value& reply) {
        // A reply without ActivityData stores nothing and keeps the first-entry badge, yet done
        // still hears it.
        if (reply["ActivityData"]) {
            entryOf(id).merge(
                picked(reply, {"ActivityData", "RoleData", "MinisterFundCfg", "IsExist", "RealActiveness"}));
            setfirstEnterRedData(id);
        }
        done(reply);
    });
}

void GeneralFundMod::updateUltimateAward(const Value& id, const Value& choice, Callback<> done) {
    send(21102, {{"ActivityId", id}, {"ChooseId", choice}}, [=, this](const Value& reply) {
        updateRoleData(id, reply["RoleData"]);
        entryOf(id).set("IsExist", reply["IsExist"]);
        updateGeneralRed(id, reply["MinisterFundRedData"]);
        eventManager().dispatchEvent("update_general_fund_Img" + id.text());
        done();
    });
}

void GeneralFundMod::updateActiveness(const Value& id, const Value& isLogin, const Value& count, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        updateRoleData(id, reply["RoleData"], reply["RealActiveness"]);
        if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
        updateGeneralRed(id, reply["MinisterFundRedData"]);
        done(reply);
    };
    // done stands in the place of the failure handler too, so it also gets replies after which
    // nothing was stored and must tell them apart.
    send(21103, {{"ActivityId", id}, {"IsLogin", isLogin}, {"Count", count}}, agreed, done);
}

void GeneralFundMod::getActivenessAward(const Value& id, const Value& awardId, Point button, Callback<> done) {
    send(21104, {{"ActivityId", id}, {"AwardId", awardId}}, [=, this](const Value& reply) {
        updateRoleData(id, reply["RoleData"]);
        receiveBeside(button, reply["AwardList"]);
        updateGeneralRed(id, reply["MinisterFundRedData"]);
        done();
    });
}

void GeneralFundMod::getUltimateAward(const Value& id, int awardType, Callback<> done) {
    constexpr int itemsInstead = 2;
    // The prize comes from the stored RoleData, so the choice must have reached it before this
    // claim.
    const Value chosen = getRoleDataByActivity(id)["UltimateAward"];
    send(21105, {{"ActivityId", id}, {"AwardId", chosen}, {"AwardType", awardType}}, [=, this](const Value& reply) {
        updateRoleData(id, reply["RoleData"]);
        itemMod().saveAwardList(reply["AwardList"]);
        if (awardType == itemsInstead && reply["AwardList"]) gameUi().getAwardBox(reply["AwardList"]);
        if (const Value consort = reply["MatchConcubineAward"]) {
            haremMod().setConcubineStrengthenLv(firstOf({consort["CfgId"], consort["Extra"]["CfgId"]}), 0);
            newcomerQueue().add(consort);
        }
        done();
    });
}

bool GeneralFundMod::isGeneralHaveRedData(const Value& id) const {
    for (Value flag : getRedDataByActivity(id).items())
        if (flag.integer() != 0) return true;
    return getfirstEnterRedData(id);
}

bool GeneralFundMod::getfirstEnterRedData(const Value& id) {
    return !archiveMod().getLocalData()["generalFund"][markName(id)];
}

void GeneralFundMod::setfirstEnterRedData(const Value& id) {
    // The archive is written only the first time; the event goes out on every entry.
    if (getfirstEnterRedData(id)) {
        archiveMod().getLocalData().make("generalFund").set(markName(id), true);
        archiveMod().save();
    }
    eventManager().dispatchEvent("update_general_red_point_visible");
}

Value GeneralFundMod::getEnterType(Key key) {
    // The false stored below is not none, so it marks the key as asked. With 3 under "welfare", a
    // new key gives 3 once and then false.
    if (!login.enterTypes[key].isNone()) return false;
    const Value wayIn = login.enterTypes["welfare"];
    setEnterType(key, false);
    return wayIn;
}
