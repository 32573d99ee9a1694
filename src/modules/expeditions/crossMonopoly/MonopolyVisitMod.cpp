/*
 * Runs a visit to the board, from loading its data to closing it, and decides what pops up there.
 * `initPopEventList` turns the affair in a reply into entries of the popup queue; at the other end
 * `showPopup` opens the view for an entry's kind, and `showCell` chooses by the class of the cell.
 * The queue has to wait while the board is closed or the token moves, which `InSecondView` and the
 * token's `IsInMove` record. The main data is loaded first, then the board itself.
 */
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"

#include "configs/CfgManager.h"
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAffairMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyPoolMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyShopMod.h"
#include "modules/expeditions/crossMonopoly/awards.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossMonopoly/MonopolyGridUi.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_MONOPOLY_ACTIVITY::POP_EVENT;
using namespace crossMonopoly;

namespace {
// The helper's fields may lie in the affair or in its content; the affair's own are preferred.
Value helperIn(const Value& affair) {
    const auto field = [&](const char* name) { return firstOf({affair[name], affair["AffairContent"][name]}); };
    return {{"headId", field("HeadId")}, {"nickName", field("NickName")}, {"clothesColor", field("ClothesColor")}};
}

void showSecretStage(const Value& affair) {
    const Value content = affair["AffairContent"];
    if (getSecretAwardCfg(content["SecretId"], content["StageId"])["StageType"] == rareStage)
        monopolyGridUi().createRareAwardEffect(affair);
    else crossMonopolyUi().createMonopolyRedPopups("secret_normal_award_pop", affair);
}
}

MonopolyVisitMod::MonopolyVisitMod()
    : EventVisit(crossMonopolyMod(), {.bundle = 20000,
                                         .scene = "scene.crossMonopoly.crossMonopolyScene",
                                         .limit = {.level = 15, .ministers = 0},
                                         .viewsWaitForQueue = true}) {}

void MonopolyVisitMod::getMonopolyMainData(Reply done) {
    send(20001, {}, [this, done](const Value& reply) {
        // The activity record is renewed before the shop is set up, as `initMonopolyImageAmount`
        // writes its offers into that record.
        event.updateActivity(reply["ActivityData"]);
        role().merge(reply["MonopolyRole"]);
        event.takePartial(reply["MonopolyRole"]);
        role().merge(picked(reply, {"JoinStatus", "PersonRankList", "Rank"}));
        crossMonopolyMod().initPartialRed(reply);
        monopolyShopMod().initMonopolyImageAmount();
        monopolyShopMod().initShopCfgData();
        beginVisit();
        done(reply);
    });
}

void MonopolyVisitMod::arrive() {
    *group = pushMod().addPushLabel(eventId());
    EventVisit::arrive();
}

void MonopolyVisitMod::end() {
    *group = {};
    closeBoard();
    // The red mark is worked out before the base class ends the visit, and only if there was one.
    if (isVisiting()) CrossMonopolyMod::getMonopolyData().set("ShowRed", badge());
    EventVisit::end();
}

Value MonopolyVisitMod::badge() const {
    const Value reds = event.reds();
    return firstOf(
        {reds["MainBtn"], reds["ActiveRed"], reds["TaskRed"], monopolyRankMod().getRankBtnRed(), reds["SeasonRed"]});
}

void MonopolyVisitMod::enterMonopolySecondDialog(Reply loaded) {
    send(20002, {}, [this, loaded](const Value& reply) {
        event.activity().merge(picked(reply, {"MemberInfoList", "AllianceBuildings", "MaterialProduct"}));
        role().merge(reply["MonopolyRole"]);
        event.takePartial(reply);
        crossMonopolyMod().takeReds(reply["RedDict"]);
        // The token is set down at rest on the recorded cell, or on cell 1 if none is known. A
        // move broken off earlier would otherwise leave `IsInMove` set and hold up the queue.
        crossMonopolyMod().updateOwnToken({{"OldGridId", role()["GridId"].integer(1)}, {"IsInMove", false}});
        openView();
        // The token already stands on its cell, so a move still waiting must not be played.
        popups().drop(MOVE);

        const Value affair = picked(role(), {"AffairClass", "AffairType", "AffairContent"});
        // This affair comes from the role record and not from a new move. The mark makes
        // `initPopEventList` replace entries that are still waiting, and queue no move.
        affair.set("IsInterrupt", true);
        if (reply["VitReceive"].size() > 0) affair.set("VitReceive", reply["VitReceive"]);
        initPopEventList({{"AffairInfo", affair}});
        // Without `loaded` the queue is filled but not started here.
        if (!loaded) return;
        loaded(reply);
        startPopEvent();
    });
}

// The callback returned is for whoever opened the board, to be run when it closes; it does nothing
// once this object is gone.
Callback<> MonopolyVisitMod::noteBoardOpen() {
    event.local().set("InSecondView", true);
    return life.whileAlive([this] { closeBoard(); });
}

void MonopolyVisitMod::closeBoard() {
    event.local().set("InSecondView", {});
    if (const Value token = crossMonopolyMod().ownToken()) token.set("IsInMove", false);
    popups().closeView();
}

// Popups need both an open board and a token that stands still. `isAtRest` asks further that none
// is showing or queued.
bool MonopolyVisitMod::mustWait() const {
    return !event.local()["InSecondView"] || crossMonopolyMod().ownToken()["IsInMove"];
}

bool MonopolyVisitMod::isAtRest() const { return !mustWait() && popups().isFree() && popups().isEmpty(); }

void MonopolyVisitMod::initPopEventList(const Value& reply) {
    if (event.isIn(DailyEvent::awards)) return;
    // The local mark keeps the choice from being queued again with every reply while
    // `LapAwardType` is still 0.
    if (role()["LapAwardType"] == 0 && !event.local()["selectLapAward"]) {
        event.local().set("selectLapAward", true);
        initForcePopEventList(SELECT_MINIMUM_REWARD);
    }
    const Value affair = reply["AffairInfo"], content = affair["AffairContent"];
    if (affair) queueCell(affair);
    if (!affair["IsInterrupt"] && reply["GridId"]) initForcePopEventList(MOVE, reply);
    if (content && (content["PoolAwardList"] || affair["ChoosePoolAward"])) offerPool(affair);
    // A trap's content that also names a head tells of an ally who helped, and `helperIn` later
    // reads him from the same affair.
    if (content["TrapId"] && content["HeadId"]) {
        monopolyAffairMod().clearTrapOldHelp(content["TrapId"]);    // or the next pit would seem to be called from
        queueFor(affair, ASSISTED, affair);
    }
    const Value gifts = affair["VitReceive"];
    // Vitality announced by `ReceiveVit` is shown at once, with the affair itself as the only
    // entry if it lists no gifts. Otherwise gifts wait their turn in the queue.
    if (affair["SpecialType"] == "ReceiveVit")
        crossMonopolyUi().vitReceiveView(gifts.size() > 0 ? gifts : Value::list({affair}));
    else if (gifts) queueFor(affair, VIT_IS_GIVEN, gifts);
    if (affair["SpecialType"] == "ChatSkip") initForcePopEventList(MARK_EVENT, affair);
}

// An affair that comes back with the board may have left the same entry waiting.
void MonopolyVisitMod::queueFor(const Value& affair, int kind, const Value& data) {
    if (affair["IsInterrupt"]) queueAnew(kind, data);
    else initForcePopEventList(kind, data);
}

void MonopolyVisitMod::queueCell(const Value& affair) {
    const Value special = affair["SpecialType"];
    // A new affair gets a cell popup unless it is one of three special types; an interrupted one
    // comes back only with status 0, and as `INTERRUPT_GRID`. The older `NORMAL_GRID` entry is
    // dropped then, so that the cell does not show twice.
    if (!affair["IsInterrupt"]) {
        if (special != "TrapHelp" && special != "ChatSkip" && special != "ReceiveVit")
            initForcePopEventList(NORMAL_GRID, affair);
    } else if (affair["AffairContent"]["AffairStatus"] == 0) {
        popups().drop(NORMAL_GRID);
        queueAnew(INTERRUPT_GRID, affair);
    }
}

// Take limits of 5 prizes and 2 discards. With 5 held, the offer is queued only if today's mark is
// set and fewer than 2 discards are used; with 2 used, or without the mark, the prize is declined
// at the server. With 3 held it is queued, unless `IsUnlockAwardPool` is 1, which declines in any
// case.
void MonopolyVisitMod::offerPool(const Value& affair) {
    const Value limits = getMonopolyOptionalAwardPool(), held = role()["PoolAwardList"];
    const bool isFull = held.size() >= limits["AwardLimit"].integer();
    const bool isAsked = crossMonopolyMod().checkTodayMonopolyLocalData(fullPoolMark);
    const bool canDiscard = role()["DiscardTimes"].integer() < limits["DiscardLimit"].integer();
    // The offer that comes back replaces the one left waiting, even if it is then declined.
    if (affair["IsInterrupt"]) popups().drop(PRIZE_POOL_AWARD);
    if (role()["IsUnlockAwardPool"] == 1 || (held && isFull && !(isAsked && canDiscard)))
        monopolyPoolMod().forgiveSelectAwardPool();
    else if (!isAsked || canDiscard || !isFull) initForcePopEventList(PRIZE_POOL_AWARD, affair);
}

void MonopolyVisitMod::clearPopEventList() {
    // This must be asked before the queue is emptied. A choice that was never shown loses its
    // mark, so that the next reply queues it again.
    if (isWaiting(SELECT_MINIMUM_REWARD)) event.local().set("selectLapAward", {});
    clearForcePopEventList();
}

void MonopolyVisitMod::showPopup(int kind, const Value& data) {
    switch (kind) {
    case MARK_EVENT: return crossMonopolyUi().createAllianceHelpBoxWindowView();
    case SELECT_MINIMUM_REWARD: return crossMonopolyUi().selectMinimumRewardPopups();
    case INTERRUPT_GRID:
    case NORMAL_GRID: return showCell(data);
    case MOVE:
        // The data is the server's reply, so the player's own id is added to tell listeners whose
        // token moves.
        data.set("RoleGuid", role()["RoleGuid"]);
        return eventManager().dispatchEvent("monopoly_move_func", data);
    case PRIZE_POOL_AWARD: return crossMonopolyUi().poolAwardSelectView(data);
    case ASSISTED: return monopolyGridUi().getPlayerAssistToTrap(helperIn(data));
    case VIT_IS_GIVEN: return crossMonopolyUi().vitReceiveView(data);
    }
}

void MonopolyVisitMod::showCell(const Value& affair) {
    using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;
    MonopolyGridUi& ui = monopolyGridUi();
    switch (affair["AffairClass"].integer()) {
    case STARTING: return ui.startingGridPopups(affair);
    case SCORE: return ui.scoreGridPopups(affair);
    case CHEST: return ui.chestPlacePopups(affair);
    case BUFF: return ui.buffGridPopups();
    case GIFT: return ui.enterGiftPlacePopups(affair);
    case TRAP: return ui.enterTrapPlacePopups(affair);
    case BLANK:
        // A blank cell opens no popup, just a toast, so the pending changes are passed to the
        // views right here.
        updateViewData();
        return toast(cfgManager().contents("CROSS_MONOPOLY")["BLANK_GRID_EVENT_UI"][1].text());
    case PLOT: return ui.plotPlacePopups(affair);
    case SECRET_ENTRANCE:
        // The token learns the secret path's id before the entrance is shown.
        crossMonopolyMod().updateOwnToken(picked(affair["AffairContent"], {"SecretId"}));
        return ui.enterSecretPlace(affair);
    case BATTLE: return ui.battlePlacePopups(affair);
    case BULID: return ui.buildPlaceLevelUpPopups(affair);
    case TREASURE: return ui.createRareAwardEffect(affair);
    case SECRET: return showSecretStage(affair);
    }
}

// Changes noted during a move are held as local flags and told to the views here, each only if its
// flag was set.
void MonopolyVisitMod::updateViewData() {
    EventManager& events = eventManager();
    // The buff's id is read before `takeFlag`, since the flag and the id are the same field.
    if (const Value buffId = event.local()["updateBuff"]; takeFlag("updateBuff"))
        events.dispatchEvent("update_monopoly_role_buff", buffId);
    if (takeFlag("addScore")) events.dispatchEvent("update_monopoly_score_info");
    if (takeFlag("addCoin")) events.dispatchEvent("update_monopoly_coupon_info");
    if (takeFlag("updateRank")) events.dispatchEvent("update_monopoly_rank_info");
}
