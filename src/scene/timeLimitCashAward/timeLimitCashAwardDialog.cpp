// The gifts that the player's progress has unlocked. One that is pending is unlocked, and its time begins, on entering.
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace {
constexpr const char* giftScene = "scene.mainUi.timeLimitCashAwardDialog";

// A record can lack its gift configuration. Such a record is dropped here, because giftRow takes
// the name, awards and limit from it.
Value giftsOnSale() {
    return filter(timeLimitCashAwardMod().getRoleRecordList(),
        [](const Value& record) { return bool(record["cashTimeLimitCfgList"]); });
}

Value recordOf(const Value& giftId) { return timeLimitCashAwardMod().getRoleRecordByCashTimeLimitId(giftId); }

// The button keeps only the id, name and limit, and looks up price, end time and purchases again
// when asked, so that a row drawn earlier doesn't sell by old data.
Row giftRow(const Value& record) {
    const Value gift = record["cashTimeLimitCfgList"];
    const std::string name = gift["Name"].text(words("CASH_GIFT", "PACK"));
    const Value condition = TimeLimitCashAwardMod::getCashTimeLimitGiftCondition(gift["ConditionId"]);
    const Value id = gift["CashTimeLimitId"];
    const auto product = [id, name] {
        const Value price = timeLimitCashAwardMod().getCashTimeLimitCfgList(id)["Amount"];
        return Product{TimeLimitCashAwardMod::productKind, price, {id}, name};
    };
    // A limit of 3 with 1 bought leaves 2. A gift without a limit is counted as having a limit of
    // 1.
    const auto left = [id, limit = gift["BuyLimit"].integer(1)] { return limit - recordOf(id)["BuyCount"].integer(); };
    return {.title = name,
        .detail = filled(condition["Desc"], {{"{num}", amount(gift["ConditionParam"])}}),
        .note = timeLeft(record["EndTime"]),
        .awards = gift["AwardList"],
        .actions = {store::buyButton({product, [id] { return !hasPassed(recordOf(id)["EndTime"]); }, left})}};
}

void showGifts(Sheet& sheet) {
    sheet.whenEmpty(words("CASH_GIFT", "NO_OFFERS"));
    sheet.rows(giftsOnSale(), giftRow);
}

// Without an answer nobody knows whether it was unlocked: it stays pending, and is asked for again.
void unlock(const Value& giftId) {
    // Another gift may have become pending while the request was under way, so the mark is removed
    // only if it still names this gift. The same function serves both callbacks: whichever is
    // called, an answer settles the matter.
    const auto settle = [giftId](const Value& answer) {
        TimeLimitCashAwardMod& gifts = timeLimitCashAwardMod();
        if (answer && isSameId(gifts.getUnlockCashTimeLimitId(), giftId)) gifts.setUnlockCashTimeLimitId();
    };
    timeLimitCashAwardMod().unlockAward(giftId, settle, settle);
}

void fetch(const Done& done) {
    TimeLimitCashAwardMod& gifts = timeLimitCashAwardMod();
    gifts.resetHasSort();
    // The gifts that are on sale already are shown even if this one is refused.
    if (const Value pending = gifts.getUnlockCashTimeLimitId()) unlock(pending);
    // Only this request reports to `done`; the unlocking is not waited for. Its result reaches the
    // page through the unlock event, on which giftPage fetches again.
    gifts.enterMainView(done);
}

Page giftPage() {
    return {.title = words("SHOP", "MILESTONES"),
        .tabs = {{.show = showGifts, .fetch = fetch}},
        .fetchOn = {"recharge_success", "time_limit_cash_unlock_update"}};
}

bool isPending() { return bool(timeLimitCashAwardMod().getUnlockCashTimeLimitId()); }

const PageName name(giftScene, giftPage);

// A pending gift has to show the entrance by itself, because its time begins only on entering and
// there may be no end time yet.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"SHOP", "MILESTONES"},
    .glyph = "glyph_milestone",
    .order = 210,
    .scene = giftScene,
    .isShown = [] { return isPending() || timeLimitCashAwardMod().getEndTime(); },
    .hasRedDot = isPending,
    .events = {"ui_update_limit_cash_aWard_btn_visible"}});
}
