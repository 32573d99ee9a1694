/*
 * Carries out the steps towards a marriage: offering an heir, proposing, withdrawing, and
 * answering the proposals of others. Steps that cost an item check for it before they send, and
 * take the new count from the reply. Replies reach the heir's record and the unmarried list
 * through changeRow and dropRow, and weddings reach the record through marry, whether they come as
 * news, after a withdrawal or from the player's own consent. Withdrawal and marriage call the
 * protocol directly and judge Stat themselves, since an answer other than 0 has consequences there
 * too.
 */
#include "enum/ITEMTYPE.h"
#include "modules/Module.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"

namespace {
constexpr int isGone = 100;    // a `Stat`: somebody else was faster

void tell(const char* tip) { Module::toast("TIPS", tip); }

// Only looks: the item is not taken from the count here, but by takeItemLeft when the server has
// answered.
bool hasItem(const Value& prince, bool cross, const PrinceMarryMod::NoItem& noItem) {
    const int id = PrinceMarryMod::judgeMarryNeedItemId(prince, cross);
    if (itemMod().getItemNum(ITEMTYPE::PRINCESEEKMATE, id) >= 1) return true;
    noItem(itemMod().getItemName(ITEMTYPE::PRINCESEEKMATE, id));
    return false;
}

void takeItemLeft(const Value& prince, bool cross, const Value& reply) {
    const int id = PrinceMarryMod::judgeMarryNeedItemId(prince, cross);
    if (const Value left = reply["LeftItemCount"]) itemMod().updateItemNum(ITEMTYPE::PRINCESEEKMATE, id, left);
}

void marry(const Value& prince, const Value& mateId, const Value& mateAttributes) {
    const Value own = princeMod().getPrinceInfo(prince["Id"]);
    // This has to come before the indicators, or the mate's attributes would be added once for
    // each message about the same wedding.
    if (own["Stage"] == PrinceMod::married) return;    // the server may tell of it twice
    if (mateAttributes) roleMod().addIndicators(mateAttributes);
    if (own) {
        own.set("Stage", PrinceMod::married);
        own.set("MateId", mateId ? mateId : own["MateId"].integer());    // by it he counts as married
    }
}

void tellCouple(const Value& prince, const Value& mate) {
    eventManager().dispatchEvent("marryRoom_marriage",
        {{"coupleData", {{"PrinceIcon", prince["IconId"]}, {"PrinceSexual", prince["Sexual"]},
                            {"MatePrinceIcon", mate["IconId"]}, {"MatePrinceSexual", mate["Sexual"]}}}});
}
}

// The count in waiting is filled by getRequestMarryList alone, which leaves the flag as it is.
// Called before that list has come, this finds 0 and puts out a flag that getNpcInfo may have lit.
void PrinceMarryMod::updateAskSeekStatus(bool cross) {
    kept->proposals[cross].isShown = kept->proposals[cross].waiting > 0;
}

void PrinceMarryMod::dropProposal(bool cross) {
    // With 2 waiting, one answer leaves 1 and the flag stays. The next leaves 0 and puts it out.
    // The count does not go below 0, even if the list was never fetched.
    if (std::int64_t& waiting = kept->proposals[cross].waiting; waiting > 0) --waiting;
    updateAskSeekStatus(cross);
}

void PrinceMarryMod::getNpcInfo(Reply done) {
    askQuietly(life, 13701, {{"notLoading", true}}, [=, this](const Value& reply) {
        if (!reply) return;
        // The listener runs before the flags and the weddings are taken in, so it cannot rely on
        // either.
        done(reply);
        // A flag that the reply does not mention keeps its former value.
        for (auto [cross, name] : {std::pair(false, "AskSeekNpcShow"), {true, "CrossAskSeekNpcShow"}})
            if (const Value flag = reply[name]; !flag.isNone()) kept->proposals[cross].isShown = flag.integer() == 1;
        const Value weddings = reply["FinishMarryList"];    // of heirs who have found a mate meanwhile
        if (weddings) reply.merge({{"NewMarryNum", weddings.size()}, {"MarryNum", weddings.size()}});
        // A wedding of an heir whom the player does not have is passed over, so its attributes are
        // not added either.
        for (const Value& wedding : weddings.items())
            if (const Value heir = princeMod().getPrinceInfo(wedding["PrinceId"]))
                marry(heir, wedding["MateId"], wedding["MateAttr"]);
    });
}

bool PrinceMarryMod::recruitMarry(const Value& prince, Callback<> done, NoItem noItem, bool cross) {
    if (!hasItem(prince, cross, noItem)) return false;
    send(cross ? 13720 : 13703, {{"PrinceId", prince["Id"]}}, [=, this](const Value& reply) {
        tell("RELEASE_SUCCESS");
        changeRow(prince["Id"], picked(reply, {"Stage", "SeekTime"}));
        takeItemLeft(prince, cross, reply);
        done();
    });
    // True says only that the request has gone out. Whether it succeeded is known when done is
    // called.
    return true;
}

bool PrinceMarryMod::requestMarry(const Value& target, const Value& prince, Reply done, NoItem noItem, bool cross) {
    if (!hasItem(prince, cross, noItem)) return false;
    const Value fields{{"PrinceId", prince["Id"]}};
    // On another server the mate's player is named by server and role, on this one by ServiceId
    // alone.
    if (cross) fields.merge({{"MateSrvId", target["SrvId"]}, {"MateRid", target["RoleGuid"]}});
    else fields.set("ServiceId", target["ServiceId"]);
    send(cross ? 13727 : 13712, fields, [=, this](const Value& reply) {
        tell("FOR_SUCCESS");
        const Value changes = picked(reply, {"AskSeekTime"});
        // The reply calls it PrinceStage, but changeRow looks for Stage to update the heir's own
        // record.
        changes.set("Stage", reply["PrinceStage"]);
        changes.set("MateNickName", target["NickName"]);
        changeRow(prince["Id"], changes);
        takeItemLeft(prince, cross, reply);
        done(reply);
    });
    return true;
}

void PrinceMarryMod::searchPlayer(const Value& serviceId, bool cross, Reply done) {
    // The player's own id ends here with a tip, and done is not called.
    if (isSameId(serviceId, roleMod().getRoleInfo("ServiceId"))) return tell("CAN_NOT_SELF");
    send(13711, {{"ServiceId", serviceId}, {"IsCross", cross ? 1 : 0}}, [=](const Value& reply) {
        // The id goes into the reply so that the listener knows whom it is about.
        reply.set("ServiceId", serviceId);
        done(reply);
    });
}

void PrinceMarryMod::intoMarryHouse(const Value& princeId, Reply done, bool cross) {
    send(cross ? 13721 : 13704, {{"PrinceId", princeId}}, done);
}

void PrinceMarryMod::refreshMarryHouse(const Value& princeId, Reply done, bool cross) {
    send(cross ? seekOtherMatesAcross : seekOtherMates, {{"PrinceId", princeId}}, done);
}

void PrinceMarryMod::cancelMarray(const Withdrawal& withdrawal) {
    const auto answered = [=, this](const Value& reply) {
        // When somebody else was faster, the heir's state has changed as well, so that answer is
        // taken in like a success. Others only show their text.
        if (reply["Stat"] == 0 || reply["Stat"] == isGone) takeWithdrawal(withdrawal, reply);
        else toast(reply["Info"].text());
    };
    netProtocol().action(withdrawal.marryType ? 13725 : 13709,
        {{"PrinceId", withdrawal.princeData["Id"]}, {"CancelType", withdrawal.cancelType}}, life.whileAlive(answered));
}

// A spouse in the reply means that the withdrawal came too late: the heir is married first, so
// that the listener already finds him so, and the couple is announced after it. Without a spouse
// the heir gets the stage that the server names, or leaves the list.
void PrinceMarryMod::takeWithdrawal(const Withdrawal& withdrawal, const Value& reply) {
    constexpr int isOut = 10;
    const Value prince = withdrawal.princeData, stage = reply["PrinceStage"], spouse = reply["SpouseInfo"];
    if (spouse) marry(prince, spouse["Id"], spouse["MateAttr"]);
    if (reply["Stat"] == isGone || stage == isOut) dropRow(prince["Id"]);
    // With a spouse, marry has set the stage already and it must not be overwritten. For stage 10
    // the row is gone by now, and changeRow keeps 10 out of the heir's own record.
    if (stage && !spouse) changeRow(prince["Id"], {{"Stage", stage}});
    if (const Value awards = reply["AwardList"]) itemMod().receive(awards);
    withdrawal.listener(reply);
    if (!spouse) return;
    tellCouple(prince, spouse);
    tell("CAN_NOT_STOP");
}

void PrinceMarryMod::getRequestMarryList(bool cross, Reply done) {
    send(cross ? 13724 : 13707, {{"Page", 1}, {"Limit", 50}}, [=, this](const Value& reply) {
        // The index is the same as in proposals: 0 for this server, 1 for the others. A reply may
        // bring either list, and one that is missing leaves its count alone. Only the first page
        // of 50 is asked for, so the count covers no more than that page.
        const Value lists[] = {reply["AskSeekList"], reply["CrossAskSeekList"]};
        for (bool kind : {false, true})
            if (lists[kind]) kept->proposals[kind].waiting = lists[kind].size();
        done(lists[cross]);
    });
}

void PrinceMarryMod::refusedMarray(const Value& mateId, bool cross, Callback<> done) {
    send(cross ? 13726 : 13710, {{"MateId", mateId}}, [=, this](const Value&) {
        // The flag is renewed before done, so a listener that reads it sees the state after the
        // refusal.
        dropProposal(cross);
        done();
    });
}

void PrinceMarryMod::getFitPrinceList(const Fitting& fitting) {
    const bool cross = bool(fitting.marryType);
    // The same mateId travels under another name across servers, where the mate's attributes and
    // sex have to be sent along.
    const Value fields{{cross ? "PrinceId" : "MateId", fitting.mateId}};
    if (cross)
        fields.merge({{"MatePrinceAttribute", fitting.matePrinceAttribute}, {"MatePrinceSex", fitting.matePrinceSex}});
    send(
        cross ? 13728 : 13713, fields, [=](const Value& reply) { fitting.listener(reply["PrinceList"]); },
        [=](const Value& reply) {
            // Other failures do not reach errorListener, which is there to drop a mate who can no
            // longer be had.
            if (reply["Stat"] == isGone) fitting.errorListener();
        });
}

bool PrinceMarryMod::marriage(const Marriage& marriage) {
    const bool cross = marriage.crossMarry;
    if (!hasItem(marriage.princeData, cross, marriage.noItemListener)) return false;
    // Across servers the mate's record carries its id as PrinceId. The request calls it MateId in
    // both cases.
    const Value mateId = marriage.mateData[cross ? "PrinceId" : "Id"];
    const auto answered = [=, this](const Value& reply) {
        if (reply["Stat"] == 0) takeMarriage(marriage, mateId, reply);
        else {
            if (reply["Stat"] == isGone) marriage.refreshListener(reply);
            toast(reply["Info"].text());
        }
        dropProposal(cross);
    };
    netProtocol().action(cross ? 13723 : 13706,
        {{"PrinceId", marriage.princeData["Id"]}, {"MateId", mateId}, {"MarryType", marriage.marryType}},
        life.whileAlive(answered));
    return true;
}

// The list, the item count and the heir's record are brought up to date before the listener runs,
// so it can draw from them. The announcement of the couple comes last.
void PrinceMarryMod::takeMarriage(const Marriage& marriage, const Value& mateId, const Value& reply) {
    const Value prince = marriage.princeData;
    dropRow(prince["Id"]);
    takeItemLeft(prince, marriage.crossMarry, reply);
    marry(prince, mateId, reply["MateAttr"]);
    if (!marriage.crossMarry) reply.set("MarryNum", 1);
    marriage.listener(reply);
    tellCouple(prince, marriage.mateData);
}
