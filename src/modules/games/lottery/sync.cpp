/*
 * Handles the `CrossLotteryActivity` block of a cross-server sync: it updates the lottery's event
 * data, tells the screens about visibility, then stores the core award.
 */
#include "modules/games/lottery/LotteryMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "value/lists.h"

namespace {
const SyncBlock lotteryBlock(
    syncReply::crossServer, 60, "CrossLotteryActivity", [](const Value& lottery, const Value& reply) {
        lotteryMod().updateActivityData(tableOr(lottery["ActivityData"]));
        syncReply::tell({"ui_update_lottery_visible", "ui_update_lottery_btn_visible"}, reply);
        lotteryMod().setCrossLotteryCoreAward(lottery["CrossLotteryCoreAward"]);
    });
}
