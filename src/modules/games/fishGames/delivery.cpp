/*
 * Brings two kinds of purchase results into the fishing records: new shop counts and unlocks of
 * the pass.
 */
#include "configs/CfgManager.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "value/lists.h"

namespace delivery {
namespace {
const Update fishShop(240, hasEntries("ShopBuyStat"), fishGamesMod, [](const Value& reply) {
    // Only the counts are taken from the reply, and before the events go out, so that listeners
    // read the new ones.
    fishGamesMod().setActivityData(picked(reply, {"ShopBuyStat"}));
    for (const char* event : {"update_cross_fish_cash_gift_Limit", "update_fish_games_ordinary_coin_num",
             "update_fish_games_senior_coin_num", "update_fish_games_super_coin_num", "update_fish_games_gold_num"})
        eventManager().dispatchEvent(event);
});

const Unlock fishPass({25, 26}, fishGamesMod, [](const Value& unlockId, const Value&) {
    if (const Value way = fishGamesMod().getRoleData()["enterType"])
        adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["FISH_GAMES_BUY"], Value::list({way}));
    const Value held = fishGamesMod().getRoleData()["RechargeUnlockType"];
    // The held unlock is weighed against the bought one, so that the better of them stays.
    fishGamesMod().setRoleData({{"RechargeUnlockType", betterUnlock(unlockId, held)}});
});
}
}
