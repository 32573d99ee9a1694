/*
 * Sends the draw's requests, takes their replies into the module's state and leads the player on
 * to the shops. A turn is the long path: reqUnlockGrid() settles the turn before, takeTurn()
 * stores the reply, and holdBackDebris() keeps back what the buff's further cells brought.
 * setAddDebrisTaskCount() later releases that part, whether a screen or the next turn calls it.
 * Awards are saved with the item module on the way, and a top win goes to the notices.
 */
#include "configs/CfgManager.h"
#include "enum/SHOP_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/games/blissActivity/BlissAchievementMod.h"
#include "modules/games/blissActivity/BlissNoticeMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/timed/lateReplies.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "scene/blissActivity/blissActivityDialog.h"
#include "tools/time.h"
#include "ui/GameUi.h"

namespace {
const AwardFields ofTurns{{{21203}, {"AllAwardList", "SecretDebrisAwardList"}}};
const ResourcesLeft ofScrolls(21207, [](const Value& reply) -> Value { return {{"Golds", reply["LeftGold"]}}; });

constexpr int topLevel = 3;

void unmask(const Value&) { eventManager().dispatchEvent("bliss_clear_mask_grid"); }
}

void BlissActivityMod::reqBlissEnterTBActivity(Callback<> done) {
    // A block that lacks a template has no tables to ask for, so the entry follows directly.
    if (getTemplateId() == "") return reqBlissEnterActivity(done);
    withServerTables(21209, getTemplateId(), [=, this] { reqBlissEnterActivity(done); });
}

void BlissActivityMod::reqBlissEnterActivity(Callback<> done) {
    send(21201, {{"ActivityId", getActivityID()}}, [=, this](const Value& reply) {
        setActivityEntranceData(reply);
        // Allots from the server's achievement table, which is why reqBlissEnterTBActivity()
        // fetches the tables before it comes here.
        blissAchievementMod().entranceAchieveDataAllot();
        done();
    });
}

void BlissActivityMod::reqBlissSelectRoundAward(int awardIndex, Callback<> done) {
    const auto agreed = [=, this](const Value& reply) {
        // This reply is itself the board, unlike that of a turn, which carries it in RoleData.
        setBoard(reply);
        done();
    };
    getReqAvtivityEnd([&] { send(21202, {{"AwardIdx", awardIndex}}, agreed, unmask); });
}

void BlissActivityMod::reqUnlockGrid(int cellIndex, Reply done) {
    // The debris gain of the new turn is added to the board's count, so that count must be
    // complete first.
    setAddDebrisTaskCount();
    const auto agreed = [=, this](const Value& reply) {
        takeTurn(reply);
        done(reply);
    };
    send(21203, {{"ActivityId", getActivityID()}, {"GridIdx", cellIndex}}, agreed, unmask);
}

void BlissActivityMod::takeTurn(const Value& reply) {
    setAddDebrisTaskCount();    // of a turn that was answered meanwhile
    // Goes first because it may empty SecretDebrisAwardList in the reply. The stored turn and the
    // saving below must see it emptied, or the held award would be saved twice.
    if (reply["RoleData"].isTable()) holdBackDebris(reply);
    upCurrentOverturnData(reply);
    if (const Value scrolls = reply["SecretScrollNum"]) {
        setActivityEntranceData("SecretScrollNum", scrolls);
        // Compares the new number of scrolls with the price on the new board, so both must be in
        // place by now.
        setSecretScrollRed(!getIsNoOpenGrid());
    }
    for (const char* awards : {"AllAwardList", "SecretDebrisAwardList"})
        itemMod().saveAwardList(reply[awards], itemsId());
    // Other levels end here. The player's own top win passes the same filter as the server's
    // notices and is announced like them.
    if (reply["AwardLv"] != topLevel) return;
    blissNoticeMod().addUpdataNotice(
        Value::list({{{"Time", secToDate(dataMod().getNowTime())}, {"NickName", roleMod().getNickName()},
            {"RoleGuid", roleMod().getRid()}, {"AwardList", getCurrentOverturnBoardAward()}, {"AwardLv", "3"}}}));
}

// Takes the reply's board, with the debris as they stand after the turned cell alone.
void BlissActivityMod::holdBackDebris(const Value& reply) {
    constexpr int opensCells = 1;    // `BuffId`
    const Value next = reply["RoleData"], bout = next["DebrisTaskBout"], count = next["DebrisTaskCount"];
    // These lines read the old board, so they must stay above setBoard().
    const std::int64_t gain = getAwardLvAddTaskCount(reply["AwardLv"]), need = getNextFragmentAmount();
    const std::int64_t gathered = getCurrentFragmentAmount() + gain;
    login.boutOfTurn = finishedTasks();
    // The edits to next further down count on the board holding this same table. The call also
    // clears isStandingDue, which is therefore set after it.
    setBoard(next);
    if (bout && count) login.heldStanding = {bout.integer(), count.integer()};
    login.isStandingDue = bout && count;
    // With nothing to hold back, the board keeps the server's numbers, and a standing that is due
    // merely writes them again.
    if (reply["BuffId"] != opensCells || reply["BuffExtra"].size() == 0 || !count || gain <= 0) return;

    next.set("DebrisTaskCount", gathered);
    if (!bout) return;
    // The turned cell fills the task by itself. With 3 gathered in bout 2, a gain of 4 and a need
    // of 6, the board shows 7 - 6 = 1 in bout 3, and the award stays in the reply. With a need of
    // 10 it shows 7 in bout 2.
    if (need <= gathered) {
        next.merge({{"DebrisTaskCount", gathered - need}, {"DebrisTaskBout", ++login.boutOfTurn}});
        return;
    }
    next.set("DebrisTaskBout", login.boutOfTurn);
    // The turned cell alone fills no task here, so the award belongs to the second step and waits
    // for setAddDebrisTaskCount().
    if (const Value award = reply["SecretDebrisAwardList"]) {
        login.heldAward = tableOr(award);
        reply.set("SecretDebrisAwardList", Value::table());
    }
}

// Both exchanges clear what they take, so a second call changes nothing. The standing replaces the
// board's numbers rather than adding to them.
void BlissActivityMod::setAddDebrisTaskCount() {
    if (std::exchange(login.isStandingDue, false) && board().isTable())
        board().merge({{"DebrisTaskBout", login.heldStanding.bout}, {"DebrisTaskCount", login.heldStanding.count}});
    const Value award = std::exchange(login.heldAward, Value::table());
    if (award.size() == 0) return;
    // Put back into the turn so that getProgressFullAward() finds it. It is saved here because
    // takeTurn() met an empty list.
    upCurrentOverturnData("SecretDebrisAwardList", award);
    itemMod().saveAwardList(award, itemsId());
}

void BlissActivityMod::reqGoldBuyDenseVolume(Point button, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        if (const Value awards = reply["AwardList"]; awards.size() > 0) {
            itemMod().saveAwardList(awards, itemsId());
            gameUi().showNewGettAwardEffect(
                {.itemList = awards, .setX = button.x + HALF_W + 20, .setY = button.y + 180});
        }
        // Merged before the event, so a listener that runs at once reads the new scrolls, though
        // still the former LeftGoldBuyTimes.
        kept->entrance.merge(picked(reply, {"SecretScrollNum"}));
        eventManager().dispatchEvent("bliss_update_scroll_resource");
        kept->entrance.merge(picked(reply, {"LeftGoldBuyTimes"}));
        done(reply);
    };
    getReqAvtivityEnd([&] { send(21207, {}, agreed); });
}

bool BlissActivityMod::getCurrentIsLastDay() const {
    return getIsBlissActivityTime() && isToday(getActivityTimeCfg()["EndTime"]) && !getIsNoOpenGrid();
}

void BlissActivityMod::closeActivityIsLastDay(const Callback<>& action) const {
    // The warning receives the action; nothing is closed from here in that case.
    if (getCurrentIsLastDay()) blissActivityDialog::showFinishWarning(action);
    else action();
}

void BlissActivityMod::gotoActivity(const Value& way) {
    constexpr int bookmark = 21, fromThisEvent = 7;
    const auto state = getBlissActivityTimeState();
    // Before the start the state is none, which passes here, as does noEvent.
    if (state == awarding || state == over) return toast("BLISSACTIVITY", "BLISS_TXT_ACTIVITY_IS_OVER");
    if (way == giftShop) {
        commonMod().gotoToShopView(
            {.selectedIndex = SHOP_TYPE::GIFT, .otherParams = {}, .listener = {}, .endListener = {}});
        const Value enumerations = cfgManager()["enum"];
        adExtMod().sendAdExt(enumerations["AD_EXT_BURIED"]["COMMON_ENTER_SYSTEM"],
            Value::list(
                {enumerations["SYSTEM_ICON_ID"]["SHOP"], enumerations["SYSTEM_ENTER_TYPE"]["SHOP"][fromThisEvent]}));
    }
    // The gift shop ends here too, as does a way that is neither of the two.
    if (way != cashGifts) return;
    if (!cashGiftShopMod().getCashGiftShopIsExist(bookmark))
        return toast(cfgManager().contents("GROUP_PURCHASE")["DUANWU_LOTTERY"][36].text());
    // The overlay waits for this callback. Its tab is named by the key of the cash gift tab
    // followed by 21.
    groupShopPackMod().enterGiftMainScene([](const Value&) {
        const std::string tab = GroupShopPackMod::keyOf(GroupShopPackMod::Tab::cashGift) + std::to_string(bookmark);
        sceneManager().showOverlay(GroupShopPackMod::scene, {{"tabName", tab}, {"isBackUnOpenPoster", true}});
    });
}
