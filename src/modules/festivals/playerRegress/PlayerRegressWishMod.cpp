/*
 * Keeps two things that mature for a returning player, the wish and the rebate of the gold gift,
 * in the record and choices held by playerRegressMod(). Each has a status and a finish time in
 * that record, and the same helper turns maturing into ready once the time has passed. No timer
 * does this: the red point and show checks refresh the status first, so they write as well as
 * read. Requests put the server's reply into the record through updateData before they save
 * awards, raise events or call back, so that whoever is told finds the new state.
 */
#include "modules/festivals/playerRegress/PlayerRegressWishMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
using Status = PlayerRegressWishMod::Status;

Value record() { return playerRegressMod().getRoleRecord(); }
Value& wishes() { return playerRegressMod().choices().wishes; }

// A given status is written as it stands, with no look at the time. Without one, only maturing can
// change, and a finish time equal to now already counts as reached; notBegun, claimed and ready
// stay, so repeated calls do no harm.
void setStatus(const char* field, const char* finishTime, std::optional<Status> status) {
    if (status) record().set(field, *status);
    else if (record()[field] == Status::maturing && dateToSec(record()[finishTime]) <= dataMod().getNowTime())
        record().set(field, Status::ready);
}
}

Value PlayerRegressWishMod::getPlayerRegressWishPool() const { return record()["WishPoolCfg"]; }

Value PlayerRegressWishMod::getPlayerRegressWishSelectNum() const {
    return dataMod().getEnvCfg("PlayerRegressWishSelectNum");
}

std::int64_t PlayerRegressWishMod::getPlayerRegressWishEndTimeCfg() const {
    return dataMod().getEnvCfg("PlayerRegressLimitGiftTime").integer(oneDay);
}

void PlayerRegressWishMod::initPlayerRegressWishList() { wishes() = Value::table(); }

// The server counts the positions from 0.
void PlayerRegressWishMod::addPlayerRegressWishList(int position, const Value& value) {
    // Position 3 is stored as {2, value}. Nothing here looks for an earlier entry, so adding a
    // position twice puts it in the list twice.
    wishes().push(Value::list({position - 1, value}));
}

void PlayerRegressWishMod::deletePlayerRegressWishList(int position) {
    // wish[1] is the stored position, already lowered by one: deleting position 3 looks for 2.
    wishes().removeIf([=](const Value& wish) { return wish[1] == position - 1; });
}

bool PlayerRegressWishMod::getPlayerRegressWishCheckFlag(int position) const {
    return containsId(record()["WishAwardIndexList"], position - 1);
}

void PlayerRegressWishMod::setPlayerRegressWishStatus(std::optional<Status> status) {
    setStatus("WishStatus", "WishFinishTime", status);
}

bool PlayerRegressWishMod::getPlayerRegressWishRed() {
    setPlayerRegressWishStatus();
    // The point is lit both while a wish can still be made and when its award waits, but not while
    // it matures.
    return record()["WishStatus"] == notBegun || record()["WishStatus"] == ready;
}

bool PlayerRegressWishMod::getPlayerRegressWishShowFlag() {
    setPlayerRegressWishStatus();
    // An unmade wish is shown only while enough time is left: with a limit of 7200 seconds, 7200
    // left still shows it and 7199 hides it. Once made, it stays until it is claimed, whatever
    // time is left.
    if (record()["WishStatus"] == notBegun) return playerRegressMod().secondsLeft() >= getPlayerRegressWishEndTimeCfg();
    return record()["WishStatus"] != claimed;
}

void PlayerRegressWishMod::getPlayerRegressWish(Callback<> done) {
    send(18603, {{"WishList", wishes().json()}}, [=](const Value& reply) {
        playerRegressMod().updateData(reply);
        eventManager().dispatchEvent("player_regress_wish_show");
        done();
    });
}

void PlayerRegressWishMod::getPlayerRegressWishAward(Reply done) {
    send(18604, {}, [=](const Value& reply) {
        playerRegressMod().updateData(reply);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply["AwardList"]);
    });
}

Value PlayerRegressWishMod::getPlayerRegressPlayerRegressGoldGift() const { return record()["GoldGiftCfg"]; }

void PlayerRegressWishMod::setPlayerRegressGoldGiftStatus(std::optional<Status> status) {
    setStatus("GoldGiftStatus", "GoldGiftFinishTime", status);
}

bool PlayerRegressWishMod::getPlayerRegressGoldGiftRed() {
    setPlayerRegressGoldGiftStatus();
    return record()["GoldGiftStatus"] == ready;
}

bool PlayerRegressWishMod::getPlayerRegressTimeoutFlag() const {
    // Despite the name, true means that there is still time: the seconds left cover RebateTime, or
    // one day if that is not set.
    return playerRegressMod().secondsLeft() >= getPlayerRegressPlayerRegressGoldGift()["RebateTime"].integer(oneDay);
}

int PlayerRegressWishMod::getPlayerRegressReturnGiftShowId() const {
    const std::int64_t status = record()["GoldGiftStatus"].integer();
    // With RebateTime 7200 and 7000 seconds left, a gift not yet bought gives 2, but one that is
    // maturing or ready still gives 1.
    return status == claimed || (status == notBegun && !getPlayerRegressTimeoutFlag()) ? 2 : 1;
}

void PlayerRegressWishMod::getPlayerRegressBuyGoldGift(Callback<> done) {
    send(18607, {}, [=](const Value& reply) {
        playerRegressMod().updateData(reply);
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().receive(reply["AwardList"]);
        done();
    });
}

void PlayerRegressWishMod::getPlayerRegressRebateGold(Callback<> done) {
    send(18608, {}, [=, this](const Value& reply) {
        playerRegressMod().updateData(reply);
        roleMod().updateResource("Golds", reply["GameGold"]);    // the rebate is in it
        // This row is only for the award effect. Saving it as an award too would count the gold
        // twice.
        const Value rebate = {{"ItemType", ITEMTYPE::GAME_GOLD}, {"ItemId", 1},
            {"Count", getPlayerRegressPlayerRegressGoldGift()["NeedGold"]}};
        gameUi().showNewGettAwardEffect({.itemList = Value::list({rebate})});
        done();
    });
}
