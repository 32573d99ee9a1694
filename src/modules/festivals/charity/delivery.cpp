/*
 * Registers how a charity purchase is shown once delivered: a reply whose Stat is the charity
 * product opens the award box, and the after step merges its records into CharityMod and then
 * tells the buy button's listeners.
 */
#include "enum/PRODUCTID_CFG.h"
#include "modules/festivals/charity/CharityMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"
#include "ui/GameUi.h"

namespace delivery {
namespace {
void showAwards(const Value& reply, Listeners&) { gameUi().getAwardBox(reply["AwardList"]); }

bool isCharity(const Value& reply) { return reply["Stat"].text() == PRODUCTID_CFG::CHARITY; }

void countCharity(const Value& reply) {
    if (reply["CharityRole"]) charityMod().updateRoleData(reply);
    if (const Value purchases = reply["CharityGiftBuyList"]) {
        charityMod().updateGiftBuyData(reply);
        // The gift id comes from the first purchase record.
        syncReply::tell({"charity_update_buy_btn"}, purchases[1]["GiftId"].integer(1));
    }
}

const Display charityBox(200, {.applies = isCharity, .event = charityMod, .show = showAwards, .after = countCharity});
}
}
