/*
 * Holds the welfare record that the other welfare modules read and change, and deals out the parts
 * of the hub's answer to the modules they belong to before the caller hears of it. Changes made
 * through updateWelfareData are also marked by name, which wasUpdated tells until the next login.
 */
#include "modules/rewards/welfare/WelfareMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void WelfareMod::init() {
    login = {};
    login.record = tableOr(dataMod().getRoleData("TbRoleWelfare"));
    login.todayFirstLogin = dataMod().getRoleData("TodayFirstLogin");
}

void WelfareMod::enterWelfareDialog(Reply done) {
    send(13300, {}, [=, this](const Value& reply) {
        growthPlanMod().takePlanList(reply["NewGrowthPlanData"]);
        limitFundMod().updateNewLimitFundData(reply["LimitFundData"], LimitFundMod::Missing::isOver);
        vipPackMod().takeGiftData(reply["VipLimitGiftData"]);
        nationalFundMod().takeResetRecord(reply["PowerFundRedData"]);
        receiveFrames(reply);
        done(reply);
    });
}

void WelfareMod::receiveFrames(const Value& reply) {
    const Value frames = reply["MonthHeadFrames"];
    // An entry without frames keeps the earlier ones, which may not have been shown yet.
    if (!frames) return;
    itemMod().saveAwardList(frames);
    login.frames = frames;
}

void WelfareMod::updateWelfareData(Key name, const Value& value) {
    login.record.set(name, value);
    login.updated.set(name, true);
}

void WelfareMod::updateWelfareData(Key name, const Value& value, Key subKey, const Value& index) {
    // With an index the value goes one table deeper, under the index as text: index 3 writes to
    // field "3" of the record's entry. The mark below covers the entire entry, not the part.
    const Value field = login.record.make(name);
    (index ? field.make(index.text()) : field).set(subKey, value);
    login.updated.set(name, true);
}

void WelfareMod::changeTodayFirstLogin() {
    login.todayFirstLogin = 0;
    eventManager().dispatchEvent("ui_update_welfare_btn_point");
}
