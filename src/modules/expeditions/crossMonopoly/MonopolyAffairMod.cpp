/*
 * Sends the requests that answer an affair on the board, such as gifts, traps, invitations and
 * fights, and takes in their replies. The reply handlers written out here update the records first
 * and run the caller's done afterwards, so that it finds the new values. The role's record is
 * shared: AffairId names the affair of the player's own cell, and TrapAppeal holds the calls for
 * help.
 */
#include "modules/expeditions/crossMonopoly/MonopolyAffairMod.h"

#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/gains.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/lateReplies.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "value/lists.h"

using namespace crossMonopoly;

namespace {
const AwardFields ofBoardFights{{{20021}, {"KillAwardList", "AssistAwardList"}}};

Reply withoutReply(Callback<> done) {
    return [done](const Value&) { done(); };
}

Reply refreshing(Callback<> refresh, Reply failed = {}) {
    return [refresh, failed](const Value& refusal) {
        // refresh runs if the refusal asks for it, while failed hears of the refusal in either
        // case.
        if (refusal["Refresh"]) refresh();
        failed(refusal);
    };
}
}

void MonopolyAffairMod::goldBuyGiftPort(const Value& giftId, Reply done) {
    sendFromBoard(20010, {{"GiftId", giftId}}, [this, done](const Value& reply) {
        // Gold, awards and records are in place before done runs.
        takeGold(reply);
        takeAwardsAndGains(reply);
        event.takePartial(reply);
        noteDoubling(reply);
        done(reply);
    });
}

void MonopolyAffairMod::forGiveGiftPort(Reply done) {
    sendFromBoard(20011, {}, [this, done](const Value& reply) {
        event.takePartial(reply);
        const Value gains = getExtraAwardList(Value::table(), reply["AddScore"], reply["AddCoin"]);
        const auto held = monopolyVisitMod().holdPopups();    // or the next popup would slip in between the two boxes
        done(reply);
        // Comes after done, so that this box is the second one; with no gains there is none.
        if (gains.size() > 0) crossMonopolyUi().getAwardInSecondDialogBox(gains);
    });
}

void MonopolyAffairMod::trapUseVit(Callback<> done) {
    sendFromBoard(20012, {}, merging([this, done](const Value&) {
        for (const char* changed : {"trap_time_count_down", "update_monopoly_vit", "update_battle_ui_vit"})
            eventManager().dispatchEvent(changed);
        // The call for help ends with the trap, and is gone before done runs.
        role().set("TrapAppeal", {});
        done();
    }));
}

void MonopolyAffairMod::trapAssistHelp(Callback<> done) {
    sendFromBoard(20013, {}, [this, done](const Value& reply) {
        // Kept as a list of one, since getTrapOldHelp and clearTrapOldHelp walk through a list. A
        // reply without AppealData leaves the old one.
        if (const Value appeal = reply["AppealData"]) role().set("TrapAppeal", Value::list({appeal}));
        done();
    });
}

void MonopolyAffairMod::exactTrapHelp(Callback<> done) { sendFromBoard(20015, {}, merging(withoutReply(done))); }

void MonopolyAffairMod::trapAllianceHelp(const Value& affairId, Reply done, Callback<> refresh) {
    sendFromBoard(20014, {{"AffairId", affairId}}, savingAwards(done), refreshing(refresh));
}

Value MonopolyAffairMod::getTrapOldHelp() const {
    // The first trap that has not run out counts; one that ends in this very second is over.
    for (const Value& appeal : role()["TrapAppeal"].items())
        if (endOfTrap(appeal["AffairContent"]) > dataMod().getNowTime()) return appeal;
    return {};
}

void MonopolyAffairMod::clearTrapOldHelp(const Value& trapId) {
    // One match empties the whole list, and the return ends the loop over it.
    for (const Value& appeal : role()["TrapAppeal"].items())
        if (isSameId(appeal["AffairContent"]["TrapId"], trapId)) return role().set("TrapAppeal", {});
}

void MonopolyAffairMod::inviteMemberToSecretEnter(const Value& memberRid, Reply done) {
    sendFromBoard(20018, {{"MemberRid", memberRid}}, merging(std::move(done)));
}

void MonopolyAffairMod::handleInvitation(const Value& isAdopt, const Value& affairId, Reply done) {
    send(20020, {{"AffairId", affairId}, {"IsAdopt", isAdopt}}, [this, done](const Value& reply) {
        // The invitation goes whether it was taken or turned down.
        role().set("SecretInvitation", Value::table());
        done(reply);
    });
}

void MonopolyAffairMod::attackPveNpc(
    int fightType, Reply done, const Value& affairId, Callback<> refresh, Reply failed) {
    // With an affairId, a type other than these two sends nothing, and neither done nor failed is
    // called.
    if (affairId && fightType != ownFight && fightType != helping) return;
    const auto fought = [this, done, isMarked = bool(affairId)](const Value& reply) {
        for (const char* list : {"KillAwardList", "AssistAwardList"}) itemMod().saveAwardList(reply[list], itemsId());
        // A copy, so that done still sees the affair in the reply: a fight in affair 7 while the
        // own cell holds affair 3 leaves 3 in the record and gives done 7.
        const Value own = Value::table();
        own.merge(reply);
        if (isMarked)    // the player's cell keeps its affair
            for (const char* field : {"AffairId", "AffairClass", "AffairType", "AffairContent"}) own.set(field, {});
        event.takePartial(own);
        eventManager().dispatchEvent("update_battle_ui_vit");
        done(reply);
        eventManager().dispatchEvent("update_monopoly_vit");
    };
    const Value fields = {{"FightType", fightType}};
    fields.set("AffairId", affairId);
    sendFromBoard(20021, fields, fought, refreshing(refresh, failed));
}

void MonopolyAffairMod::giveUpPveNpc(Callback<> done) {
    // The affair is the one in the player's record, not one the caller names.
    sendFromBoard(20022, picked(role(), {"AffairId"}), merging(withoutReply(done)));
}

void MonopolyAffairMod::markPveNpc(Reply done) { sendFromBoard(20023, picked(role(), {"AffairId"}), merging(done)); }

void MonopolyAffairMod::takeBattleAward(const Value& affairId, Reply done) {
    send(20025, {{"AffairId", affairId}}, savingAwards(done));
}

void MonopolyAffairMod::getOldMarkNpcData(Reply done, Reply failed) {
    const auto found = [done](const Value& reply) {
        // The last mark with HP left wins: HP of 0, 50 and 20 picks the third. If there is none,
        // done gets an empty value.
        Value last;
        for (const Value& mark : reply["MarkDataList"].items())
            if (mark["AffairContent"]["HP"].number() > 0) last = mark;
        done(last);
    };
    // During the awards phase the refusal also goes to closeSecondView, after failed has run.
    send(20041, {}, found, [this, failed](const Value& refusal) {
        failed(refusal);
        if (event.isIn(DailyEvent::awards)) event.closeSecondView(refusal);
    });
}
