/*
 * Finds the VIP level whose award waits, from the claimed levels in the welfare record and the
 * player's own level, and claims it. The award of the first payment goes before those of the
 * levels. A claim passes its awards to receive, notes the level as claimed, calls back and ends
 * with tellClaim, so that the badges are drawn from the new record.
 */
#include "modules/rewards/welfare/VipAwardMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
constexpr int firstLevel = 2;

// A level above the highest counts as the highest: with a maximum of 8, level 10 is treated as 8.
std::int64_t capped(std::int64_t vipLv) { return std::min<std::int64_t>(vipLv, welfareMod().returnMaxVipLv()); }

Value newcomersIn(const Value& awards) {
    const Value newcomers = Value::table();
    for (Value entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry), type = award["ItemType"];
        if (type == ITEMTYPE::MINISTER || type == ITEMTYPE::CONCUBINE) newcomers.push(award);
    }
    return newcomers;
}
}

bool VipAwardMod::vipAwardsGetStatus(std::int64_t vipLv) const {
    return !containsId(welfareMod().getWelfareData("VipGiftAchieveStatus"), capped(vipLv));
}

// Gives the lowest unclaimed level that is reached. At level 5 with 2 and 3 claimed it is 4; below
// level 2 the loop does not run and the result is 0.
std::int64_t VipAwardMod::firstWaitingLevel() const {
    for (std::int64_t level = firstLevel; level <= capped(roleMod().getVipLv()); ++level)
        if (vipAwardsGetStatus(level)) return level;
    return 0;
}

bool VipAwardMod::allVipAwardsStatus() const {
    return FirstRechargeMod::hasPaid() && (firstRechargeMod().isPlainAwardWaiting() || firstWaitingLevel() > 0);
}

std::int64_t VipAwardMod::getVipAwardsLv() const {
    if (!FirstRechargeMod::hasPaid() || firstRechargeMod().isPlainAwardWaiting()) return 1;
    if (const std::int64_t waiting = firstWaitingLevel()) return waiting;
    // Nothing waits here, so the next level is shown, but never one below 2: a paying player at
    // level 0 gets 2, not 1.
    return std::max<std::int64_t>(firstLevel, roleMod().getVipLv() + 1);
}

Value VipAwardMod::getVipAwards(const Value& vipLv) const { return welfareMod().getVipCfg(vipLv)["Award"]; }
Value VipAwardMod::getMyVipInfo() const { return welfareMod().getVipCfg(roleMod().getVipLv()); }

void VipAwardMod::getVIPAwards(const Value& vipLv, Callback<> done) {
    send(13301, {{"VipLv", vipLv}}, [=, this](const Value& reply) {
        // The group that comes with a newcomer is stored before receive puts the newcomer in the
        // queue.
        for (Value newcomer : newcomersIn(reply["AwardList"]).items())
            if (const Value group = newcomer["Extra"]["TbMinisterGroup"]) ministerMod().setMiniserGroup(group);
        receive(reply["AwardList"]);
        welfareMod().getWelfareData().make("VipGiftAchieveStatus").push(vipLv);
        done();
        tellClaim();
    });
}

void VipAwardMod::receive(const Value& awards) {
    if (awards.size() > 0) gameUi().showNewGettAwardEffect({.itemList = awards});
    // Once true it stays so until the next login, even if later awards bring nobody.
    hasBroughtNewcomer |= newcomersIn(awards).size() > 0;
    // Empty awards skip the effect above but still go through the queue.
    newcomerQueue().saveAwardList(awards, [] { eventManager().dispatchEvent("ui_update_vip_info_after_get_npc"); });
}

void VipAwardMod::tellClaim() {
    eventManager().dispatchEvent("ui_update_vip_info_btn_img");
    eventManager().dispatchEvent("ui_update_welfare_btn_point");
}
