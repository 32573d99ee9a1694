#include "modules/store/recharge/delivery/delivery.h"

#include "configs/CfgManager.h"
#include "log/log.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/delivery/rows.h"
#include "sdkManager/SdkManager.h"
#include "tools/random.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <algorithm>

namespace delivery {
namespace {
void step(const std::function<void()>& run) { guarded("delivery", run); }

void showPlainAwards(const Value& reply, Listeners& listeners) {
    gameUi().rechargeAwardBox(GameUi::Recharge::plain, reply["AwardList"], listeners.awardClose);
}

const Display::Row& displayOf(const Value& reply) {
    static const Display::Row plain{.applies = {}, .show = showPlainAwards};
    const auto found = std::ranges::find_if(Display::all(), [&](const auto& row) { return row.second.applies(reply); });
    return found == Display::all().end() ? plain : found->second;
}

Listeners listenersOf(const std::vector<OrderCheck>& callers) {
    const auto success = [callers](const Value& reply) {
        for (const OrderCheck& caller : callers) step([&] { caller.successListener(reply); });
    };
    const auto awardClose = [callers] {
        for (const OrderCheck& caller : callers) step([&] { caller.rechargeAwardClose(); });
    };
    return {success, awardClose};
}

void tellOfVipRise() {
    const RoleMod& role = roleMod();
    const Value older = {
        {"roleId", role.getRid()}, {"serverId", loginMod().getData("sid")}, {"extra", role.getBasicInfo()}};
    sdkManager().sendEvent("roleviplvup", {{"oldParam", older}, {"newParam", role.getNewRoleBasic()}});
}

void updateRole(const Value& reply) {
    const auto set = [](const char* name, const Value& value) { step([&] { roleMod().updateRoleInfo(name, value); }); };
    const auto add = [&](const char* name) {
        set(name, roleMod().getRoleInfo(name).number() + reply["Amount"].number());
    };
    add("TotalRecharge");
    set("VipLv", reply["VipLv"]);
    add("VipExp");
    set("MonthRecharge", reply["MonthRecharge"]);
    if (reply["HasFirstRecharge"] == 1) set("HasFirstRecharge", 1);
    set("RechargeTime", reply["RechargeTime"]);
}

void giveWebShopExtras(const Value& awards) {
    if (awards.size() == 0) return;
    itemMod().saveAwardList(awards);
    gameUi().awardPopupBox2(awards, cfgManager().contents("PAYMENT")["WEB_EXTRAS"].text());
}

void giveAwards(const Value& reply, Listeners& listeners) {
    constexpr int monopolyInvestment = 17, siegeLordGift = 21;
    const std::int64_t kind = reply["Stat"].integer();
    const bool hasAwards = reply["AwardList"] || reply["ReissueAwardList"] || reply["BuffList"];
    if (kind != monopolyInvestment)
        step([&] {
            itemMod().saveAwardList(reply["AwardList"]);
        });    // the fortune board saves what an investment brings
    if (kind == siegeLordGift && hasAwards) {
        const Value vitality = {{"ItemType", "VIT"}, {"Count", reply["AddVit"]}};    // only shown: it is no item
        reply.set("AwardList", joined({reply["AwardList"], Value::list({vitality})}));
    }
    const Display::Row& row = displayOf(reply);
    step([&] { row.before(reply); });
    if (hasAwards) step([&] { row.show(reply, listeners); });
    step([&] { row.after(reply); });
}

void updateFeatures(const Value& reply) {
    for (const auto& entry : Update::all())
        if (entry.second.applies(reply)) step([&] { entry.second.run(reply); });
}

void perhapsAskForReview(std::int64_t vipLevel) {
    constexpr int lowest = 3, highest = 6, inTen = 3;
    if (accountAwardMod().getEvaluationAward() != 0 || !gameUi().createCommentCondition()) return;
    if (lowest <= vipLevel && vipLevel <= highest && randomNumber(1, 10) <= inTen) gameUi().createCommentBox(1000);
}
}

void apply(const Value& reply, const std::vector<OrderCheck>& callers) {
    constexpr int goldPerUnit = 10;
    const bool hasVipRisen = reply["VipLv"].integer() > roleMod().getVipLv();
    const double amount = reply["Amount"].number();
    Listeners listeners = listenersOf(callers);
    if (hasVipRisen) step(tellOfVipRise);
    updateRole(reply);
    step([&] { giveWebShopExtras(reply["XqWebPaySourceAwardList"]); });
    giveAwards(reply, listeners);
    updateFeatures(reply);
    listeners.success(reply);
    step([&] { syncReply::tell({"recharge_success"}, reply); });
    step([] { updateTaskMod().compulsorySyncGameData(syncReply::entrances); });
    step([&] { sdkManager().statistics({{"cmd", "spPay"}, {"amount", amount}, {"gold", amount * goldPerUnit}}); });
    if (hasVipRisen) step([&] { perhapsAskForReview(reply["VipLv"].integer()); });
}

Value kindOf(const Value& productId) {
    const std::string id = productId.text();
    return id.substr(0, id.find('_'));
}
}
