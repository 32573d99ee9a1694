// Deliveries of what the festivals sell.
#include "enum/PRODUCTID_CFG.h"
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "modules/festivals/celebration/CelebrationMod.h"
#include "modules/festivals/charity/CharityMod.h"
#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/calendarActivity/CalendarActivityDialog.h"
#include "scene/store/purchaseBoxes.h"
#include "ui/GameUi.h"

namespace delivery {
namespace {
using syncReply::tell;

// Leaves the listeners alone, so `success` is run by `apply` once the records are updated and does
// not wait for this box.
void showAwards(const Value& reply, Listeners&) { gameUi().getAwardBox(reply["AwardList"]); }

// Returning players

bool isOfReturningPlayer(const Value& reply) { return ofKind(10)(reply) || ofKind(11)(reply); }
// Writes into the reply itself. It has to be the row's `before`, so that `cashName` is there when
// `showReturnerGift` passes the reply on.
void nameGift(const Value& reply) { reply.set("cashName", reply["PlayerRegressGiftName"]); }
void showReturnerGift(const Value& reply, Listeners&) { cashGifyShopDialog::getAwardPack(reply); }

const Display regressBox(
    Box::playerRegress, {.applies = isOfReturningPlayer, .before = nameGift, .show = showReturnerGift});

// Goes by the record in the reply and not by the kind of product, so it runs for whatever sale
// brings that record.
const Update regressCashGift(Step::playerRegressCashGift, has("PlayerRegressCashGiftRecord"), [](const Value& reply) {
    playerRegressGiftMod().updatePlayerRegressCashBuyTimes(reply["PlayerRegressCashGiftRecord"]);
});

const Update regressLimitGift(
    Step::playerRegressLimitGift, has("PlayerRegressLimitGiftRecord"), [](const Value& reply) {
        playerRegressGiftMod().updatePlayerRegressRoleLimitGiftimes(reply["PlayerRegressLimitGiftRecord"]);
    });

// The calendar's advanced track, which pays at once for the days that are signed

Value lateAwards(const Value& reply) {
    return CalendarActivityMod::changeArrListToAwardList(reply["ReissueAwardList"]);
}
void unlockCalendar(const Value&) { calendarActivityMod().updateCalendarActivityRole("IsUnlockAdvancedAward", 1); }

// The delivery saves only `AwardList` by itself; the awards for days already signed come in
// `ReissueAwardList` and are saved here. The track is unlocked first.
void payLateAwards(const Value& reply) {
    unlockCalendar(reply);
    itemMod().saveAwardList(lateAwards(reply));
}

// No list means no dialog. A list that turns out empty still opens one, of type 4, to show that
// the track is open; with awards in it the type is 3 and they are handed over.
void showLateAwards(const Value& reply, Listeners&) {
    constexpr int withLateAwards = 3, without = 4;
    if (!reply["ReissueAwardList"]) return;
    const Value awards = lateAwards(reply);
    calendarActivityDialog::createReissueAwardDialog(
        awards.size() > 0 ? Value{{"lockList", awards}, {"type", withLateAwards}} : Value{{"type", without}});
}

const Display calendarBox(
    Box::calendar, {.applies = isOne("IsUnlockAdvancedAward"), .before = payLateAwards, .show = showLateAwards});
// Unlocks once more what `payLateAwards` has unlocked. Only the first matching display row is
// used, so this row makes sure of the unlock if another box goes first; setting 1 twice changes
// nothing.
const Update calendar(Step::calendar, isOne("IsUnlockAdvancedAward"), unlockCalendar);

// The anniversary

constexpr int anniversaryGift = 15;

// The coins are saved before the event is told, so that a screen which reads the number on hearing
// it gets the new one.
void takeCoins(const Value& reply) {
    saveEventItems(reply, celebrationMod().itemsId());
    tell({"update_celebration_coin_num"});
}

const Display celebrationBox(
    Box::celebration, {.applies = ofKind(anniversaryGift), .before = takeCoins, .show = showAwards});

// Asks for more than the box does: the kind must be 15 and the record must be there. A reply
// without the record still shows its awards but leaves the stored one as it is.
const Update celebration(Step::celebration, ofKind(anniversaryGift, "AnniversaryPayRecord"), [](const Value& reply) {
    celebrationMod().updateRoleData({{"PayRecord", reply["AnniversaryPayRecord"]}});
    tell({"celebration_success_recharge"});
});

// Charity

bool isCharity(const Value& reply) { return reply["Stat"].text() == PRODUCTID_CFG::CHARITY; }

// Either part may be missing from the reply, and what is missing leaves its record untouched. As
// the row's `after` it runs behind the box, and also when there are no awards. The buttons are
// told last, when the purchases are counted.
void countCharity(const Value& reply) {
    if (reply["CharityRole"]) charityMod().updateRoleData(reply);
    if (const Value purchases = reply["CharityGiftBuyList"]) {
        charityMod().updateGiftBuyData(reply);
        tell({"charity_update_buy_btn"}, purchases[1]["GiftId"].integer(1));
    }
}

const Display charityBox(Box::charity, {.applies = isCharity, .show = showAwards, .after = countCharity});

// The jade-fish promotion

const Update jadeFishGift(Step::jadeFishGift, ofKind(37, "GiftData"), [](const Value& reply) {
    saveEventItems(reply, jadeFishMod().itemsId());
    jadeFishShopMod().updateGiftDataList(reply["GiftData"]);
    tell({"update_cash_gift_Limit"});
});
}
}
