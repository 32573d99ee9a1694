/*
 * Takes the synced gift rows and records and updates the button. Two sync groups can carry the
 * same block, so both register the same handler.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"

namespace {
void takeCashAwards(const Value& gifts, const Value&) {
    TimeLimitCashAwardMod& awards = timeLimitCashAwardMod();
    // A list that is absent from the block leaves the kept one as it was.
    if (const Value list = gifts["CashTimeLimitCfgList"]) awards.setCashTimeLimitCfgList(list);
    if (const Value records = gifts["RoleRecordList"]) awards.setRoleRecordList(records);
    syncReply::tell({"ui_update_limit_cash_aWard_btn_visible"});
}

const SyncBlock cashAwards(syncReply::state, 130, "CashTimeLimitGift", takeCashAwards, SyncBlock::ifFilled);
const SyncBlock cashAwardsAlone(syncReply::cashGifts, 10, "CashTimeLimitGift", takeCashAwards, SyncBlock::ifFilled);
}
