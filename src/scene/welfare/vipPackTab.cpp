/*
 * Builds the tab that sells VIP packs and hands out their gifts. A fetch loads the pack data and
 * then refreshes a stored red flag, which the tab's dot reads. Showing the tab writes the player's
 * VIP level, up to two gift rows and the rows of the configured packs. Both gift claims end in the
 * same refresh as the fetch.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/welfare/welfarePieces.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

using namespace page;

namespace welfare {
namespace {
Value ownPack() { return vipPackMod().getVipLimitGiftCfgByLv(roleMod().getVipLv()); }

// A level without a pack has no gifts either.
StepState freeState() { return claimState(vipPackMod().getFreeVipState() != 1, ownPack().size() > 0); }
// The daily gift counts as taken while the recorded time falls on today, so a new day frees it
// without any reset.
StepState dailyState() {
    return claimState(isToday(vipPackMod().getRoleRecord()["LastDailyTime"]), ownPack().size() > 0);
}

void updatePackRed() {
    // The dot reads this stored flag and not the two states, so it must be set again after
    // whatever changes them.
    vipPackMod().setLimitPurchseRed(freeState() == StepState::claimable || dailyState() == StepState::claimable);
}

Row packRow(const Value& pack) {
    const Value level = pack["VipLv"];
    const std::int64_t left = vipPackMod().getVipLimitNum(level);
    const std::string name = text("PACK", {{"{num}", level}});
    // The button keeps this test and reads the VIP level when it runs. At VIP 3 the pack of level
    // 3 passes, while that of level 4 gets the refusal below.
    const auto isReached = [level] { return level.integer() <= roleMod().getVipLv(); };
    Action buy = store::buyButton({productOf(welfareMod().getVipPackchargeInfo(pack["Amount"]), name, {level}),
        isReached, [level] { return vipPackMod().getVipLimitNum(level); }});
    if (!isReached()) buy.refusal = text("NEEDS_VIP", {{"{num}", level}});
    // The mark compares the level with the tab number less one: tab 4 marks the pack of level 3.
    return {.title = name,
        .detail = store::leftText(left),
        .awards = pack["AwardList"],
        .actions = {buy},
        .isMarked = level == vipPackMod().getVipPackTab() - 1};
}

// Whoever has no gifts yet sees those of the next level that has some.
void showGifts(Sheet& sheet) {
    const bool hasGifts = ownPack().size() > 0;
    // Lists count from one, so [1] is the first match in the table's order: the next level, as
    // long as the table ascends. Without a match the pack is empty and no gift row appears.
    const Value pack = hasGifts ? ownPack() : filter(vipPackMod().getTcVipLimitGiftCfg(), [](const Value& one) {
        return one["VipLv"].integer() > roleMod().getVipLv();
    })[1];
    if (!pack) return;
    Row daily = taskRow(text("DAILY_GIFT"), {}, pack["DailyAwardList"], dailyState(),
        [](Done done) { vipPackMod().getDailyAward(screenMiddle, done.after(updatePackRed)); });
    Row once = taskRow(words("VIP", "FREE_PACK"), {}, pack["FreeAwardList"], freeState(),
        [](Done done) { vipPackMod().getFreeVipPack(roleMod().getVipLv(), done.after(updatePackRed)); });
    for (Row* gift : {&daily, &once}) {
        if (!hasGifts) gift->detail = text("GIFTS_FROM_VIP", {{"{num}", pack["VipLv"]}});
        sheet.row(*gift);
    }
}

void showPacks(Sheet& sheet) {
    sheet.status(text("VIP_LEVEL"), amount(roleMod().getVipLv()));
    showGifts(sheet);
    sheet.rows(vipPackMod().getTcVipLimitGiftCfg(), packRow);
}
}

Tab vipPackTab() {
    return {.label = text("VIP_PACKS"),
        .show = showPacks,
        .fetch = [](Done done) { vipPackMod().getVipLimitGiftData(done.after(updatePackRed)); },
        .hasDot = [] { return vipPackMod().getLimitPurchseRed(); },
        .isShown = [] { return vipPackMod().getTcVipLimitGiftCfg().size() > 0; }};
}
}
