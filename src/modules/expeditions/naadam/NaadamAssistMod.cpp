/*
 * Keeps the player's ministers and the marks on his own affairs in step with the server's replies,
 * and tells from them whether a minister rests or an award waits. Shared records are passed on
 * through naadamMod(), while naadamAffairMod() supplies the current affair and knows which awards
 * were collected. The list of own marks enters through takeOwnMarks, is judged by isAwardWaiting
 * and then decides, by way of the waiting table, whether the award button is red.
 */
#include "modules/expeditions/naadam/NaadamAssistMod.h"

#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
const AwardFields ofAssistance{{{NaadamAssistMod::helpAlly}, {"AssistAwardList"}}};
}

Value NaadamAssistMod::minister(const Value& ministerId) const {
    return findById(login->ministers, "MinisterCfgId", ministerId);
}

// Rows count from 1, so rows[rows.size()] is the last match. Its VitCd is in seconds: help given
// at 12:00:00 with a VitCd of 600 yields 12:10:00.
Value NaadamAssistMod::getMinisterLastTime(const Value& ministerId) const {
    const Value entry = minister(ministerId);
    if (!entry) return {};
    const Value rows = filtered(configTable("TcCommonVitCfg"), {{"VitType", 3}, {"VitId", 1}});
    return secToDate(dateToSec(entry["LastVitTime"]) + rows[rows.size()]["VitCd"].integer());
}

std::optional<bool> NaadamAssistMod::getMinisterCooling(const Value& ministerId) const {
    const Value end = getMinisterLastTime(ministerId);
    // At the exact second of the end he no longer counts as resting.
    return end ? std::optional(dataMod().getNowTime() < dateToSec(end)) : std::nullopt;
}

void NaadamAssistMod::takePlayArea(const Value& reply) {
    // updateMinisterList merges by position, so without this a shorter new list would keep the old
    // one's tail.
    login->ministers = {};
    naadamMod().updateNaadamData(picked(reply, {"MinisterList"}));
    kept->awardRed = bool(reply["AffairAwardRed"]);
    kept->assistRed = bool(reply["AssistRed"]);
}

void NaadamAssistMod::syncAssistListRed(Reply done) {
    send(17316, {}, [this, done](const Value& reply) {
        const Value red = reply["AssistRed"];
        // A reply without the field keeps the stored flag, while a sent false clears it.
        if (!red.isNone()) kept->assistRed = bool(red);
        raise("update_naadam_affairaward_red", red || getAssistAwardBtnRed());
        done(reply);
    });
}

// The local record of collected awards has the last word, even where the affair still says
// HasAward 0.
bool NaadamAssistMod::isAwardWaiting(const Value& affair) {
    const Value content = affair["AffairContent"];
    return affair["HasAward"] == 0 && content["NpcHp"] == 0 && content["AssistInfo"].size() > 0 &&
           !naadamAffairMod().getMaskAwardStatus(affair["AffairId"]);
}

void NaadamAssistMod::setHandleSelfAssistList(const Value& affair) {
    kept->waiting.set(affair["AffairId"].text(), isAwardWaiting(affair));
}

bool NaadamAssistMod::getAssistAwardBtnRed() const {
    for (const Value& waits : kept->waiting.items())
        if (waits) return true;
    return false;
}

void NaadamAssistMod::takeOwnMarks(const Value& affairs) {
    // With no list no award can wait, so the old marks go and the button is told at once.
    if (!affairs) {
        kept->waiting = Value::table();
        return raise("update_naadam_affairaward_red", false);
    }
    for (const Value& affair : affairs.items()) {
        // The first affair whose npc still has HP ends the walk: its attack count is kept and
        // later entries are not looked at. So canReplace ends true only if each listed npc is at
        // 0.
        kept->canReplace = affair["AffairContent"]["NpcHp"].number() == 0;
        if (!kept->canReplace) return naadamAffairMod().setAtkCount(affair["AffairContent"]["AtkCount"]);
        setHandleSelfAssistList(affair);
    }
}

void NaadamAssistMod::getMarkList(Reply done, int pageSize, bool isOnlySelf) {
    send(17310, {{"PageSize", pageSize}, {"IsOnlySelf", isOnlySelf}}, [this, done](const Value& reply) {
        naadamMod().takeRoleField("VitData", reply["VitData"]);
        naadamMod().updateNaadamData(picked(reply, {"AffairData"}));
        takeOwnMarks(reply["SelfAssistList"]);
        done(reply);
    });
}

void NaadamAssistMod::crossNaadamMarkTarget(bool isCoverage, Reply done) {
    const auto marked = [done](const Value& reply) {
        naadamMod().updateNaadamData({{"AffairData", reply["MarkAffairData"]}});
        naadamMod().takeRoleField("MarkAffairId", naadamAffairMod().idOrCurrent({}));
        raise("cross_naadam_mark_target", reply);
        raise("update_naadam_btnmask_status", false);
        done(reply);
    };
    send(17312, {{"AffairId", naadamAffairMod().idOrCurrent({})}, {"IsCoverage", isCoverage}}, marked);
}

void NaadamAssistMod::crossNaadamAssistTarget(
    const Value& affairId, const Value& ministerId, bool usesGold, Reply done) {
    const auto helped = [this, done](const Value& reply) {
        const Value record = reply["MinisterRecord"];
        // Entries share their table with the list, so the merge changes the stored minister. The
        // new LastVitTime starts his rest; fields such as MinisterCombat stay, and an unlisted
        // minister is not added.
        for (const Value& entry : login->ministers.items())
            if (isSameId(entry["MinisterCfgId"], record["MinisterCfgId"]))
                entry.merge(picked(record, {"LastVitTime", "VitGoldBuyCount"}));
        roleMod().updateResource("Golds", reply["GameGold"]);
        raise("update_naadam_minister_assist_gold");
        itemMod().saveAwardList(reply["AssistAwardList"]);
        naadamMod().takeRoleField("Score", reply["ScoreValue"]);
        naadamMod().takePersonRank(reply);
        if (reply["AffairStatus"]) raise("update_naadam_minister_assist_clean");
        raise("close_minister_naadam_select_class");
        done(reply);
    };
    send(helpAlly,
        {{"AffairId", naadamAffairMod().idOrCurrent(affairId)}, {"MinisterCfgId", ministerId}, {"IsUseGold", usesGold}},
        helped);
}
