/*
 * Runs the affairs a player meets in the festival: searching, fighting, collecting the award and
 * using treasures. The current affair is held in `login`, attack count and collected awards in
 * `kept`, and role values are passed on to NaadamMod. Both kinds of fight share one path, in which
 * takeFightState first notes how the affair stands and takeFightGains then books what was won.
 * Fights and awards may also concern an affair other than the held one, so the id is checked
 * before the current affair is touched.
 */
#include "modules/expeditions/naadam/NaadamAffairMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamAssistMod.h"
#include "modules/expeditions/naadam/NaadamPoolMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/timed/lateReplies.h"
#include "value/successors.h"

using namespace NAADAM_ACTIVITY::NAADAM_CLIENT_STATUS;

namespace {
// A fight nests its award under `DefeatNpcAward`, while the reply to collecting has it at the top.
// The callers of saveFlop follow the same difference.
const AwardFields ofNaadamFights{
    {{17307, 17323}, {"DefeatNpcAward.ActualFlopAwardList.1"}}, {{17308}, {"ActualFlopAwardList.1"}}};

// The last two both end the fight for takeFightState; `gone` leaves the fighting status unset.
enum AffairStatus { gone = 1, beatenByAllies, settled };
enum FightingStatus { goesOn = 1, over };

// Of the cards that a victory shows, the player gets one.
void saveFlop(const Value& victory) {
    // A fight that was not won has no such table, and nothing is saved.
    if (const Value award = victory["ActualFlopAwardList"][1]; award.isTable())
        itemMod().saveAward(ItemMod::getItemInfoDict(award));
}

// Adds to the `result` it is given and returns it. The card lists are copied only if there are
// cards to show, which `FlowAward` tells the screen.
Value withGains(const Value& result, const Value& victory) {
    const bool hasFlop = victory["ShowFlopAwardList"].size() > 0;
    result.merge(picked(victory, {"AddHadaValue", "AddPrestigeValue", "AddAllianceScore", "AffairAwardList"}));
    result.set("FlowAward", hasFlop);
    if (hasFlop) result.merge(picked(victory, {"ShowFlopAwardList", "ActualFlopAwardList"}));
    return result;
}
}

// The old points are read before the merge overwrites them. If the held affair has 500 and the
// change brings 380, `NpcPreHp` becomes 500 and `NpcHp` 380. A new affair has no earlier value and
// starts with both equal. For changes that are no npc fight `NpcPreHp` is emptied.
void NaadamAffairMod::updateCurAffairData(const Value& changes) {
    const Value lastHp = login->affair["AffairContent"]["NpcHp"];
    const bool isNew = mergeOrBegin(login->affair, changes, "AffairId");
    const Value hpBefore = isNew ? changes["AffairContent"]["NpcHp"] : lastHp;
    const Value content = tableOr(login->affair["AffairContent"]);
    content.set("NpcPreHp", changes["AffairType"] == npcFight ? hpBefore : Value());
    login->affair.set("AffairContent", content);
    raise(isNew ? "naadam_affair_new" : "naadam_affair_update");
}

// The old affair is dropped first, so that none of its fields survive a merge, even under the same
// id. Without a table there is simply no affair.
void NaadamAffairMod::replaceAffair(const Value& affair) {
    login->affair = {};
    if (!affair.isTable()) return;
    updateCurAffairData(affair);
    login->isUnmarked = affair["IsMark"] != 1;
}

// Fights are done when no points are left, welfare when its award was received. Having no affair
// counts as done; any other type does not.
bool NaadamAffairMod::checkAffairDone() const {
    const Value affair = login->affair, type = affair["AffairType"];
    if (type == npcFight || type == ministerFight) return affair["AffairContent"]["NpcHp"].number() <= 0;
    return !type || (type == welfare && affair["HasAward"] == 1);
}

void NaadamAffairMod::setAtkCount(const Value& count) {
    if (count) kept->attacks = count;
}

void NaadamAffairMod::dispatchMinister(const Value& ministerId, Reply done) {
    send(17303, {{"MinisterCfgId", ministerId}}, [done](const Value& reply) {
        naadamMod().takeRoleField("MinisterCfgId", reply["MinisterCfgId"]);
        raise("close_minister_naadam_select_class");
        done(reply);
    });
}

// Only an explicit 0 or 1 changes the mark; a reply without it leaves the flag alone.
void NaadamAffairMod::searchAffair(Reply done) {
    send(17306, {}, [this, done](const Value& reply) {
        musicMod().play("cross_siege", 2, {.duration = 2500});
        naadamMod().updateRoleRecord(picked(reply, {"VitData", "VitUseCount"}));
        naadamMod().updateNaadamData(picked(reply, {"AffairData"}));
        if (const Value mark = reply["AffairData"]["IsMark"]; mark == 0 || mark == 1) login->isUnmarked = mark == 0;
        raise("update_naadam_treasureNum_btn_red");
        raise("cross_naadam_hide_btn_enemy");
        done(reply);
    });
}

// `ScoreValue` replaces the score, whereas `AddAllianceScoreValue` is added to the one held. The
// used treasure is taken off the items here.
void NaadamAffairMod::useTreasure(const Value& treasureId, Reply done) {
    send(17313, {{"TreasureId", treasureId}}, [done](const Value& reply) {
        NaadamMod& festival = naadamMod();
        festival.updateRoleRecord(picked(reply, {"VitData", "VitUseCount", "HadaValue", "PrestigeValue"}));
        festival.updateNaadamData(picked(reply, {"PrestigeInfo"}));
        festival.takePersonRank(reply);
        festival.takeRoleField("Score", reply["ScoreValue"]);
        festival.addToRoleField("AllianceScore", reply["AddAllianceScoreValue"]);
        const Value gains = Value::table();
        // The list is read by position, so each gain gets its place even when the reply lacks it.
        for (const char* gain : {"AddScoreValue", "AddPrestigeValue", "AddHadaValue", "AddAllianceScoreValue"})
            gains.push(reply[gain].integer());
        reply.set("specialAwardList", gains);
        itemMod().saveAwardList(reply["AwardList"]);
        itemMod().reuduceItemNum(ITEMTYPE::SPECIAL_ITEM, treasureItem, 1);
        raise("update_naadam_treasureNum_btn_red");
        done(reply);
    });
}

void NaadamAffairMod::fightNpc(const Value& affairId, bool isAssistScene, Reply done) {
    fight(17307, FIGHTING_NPC, idOrCurrent(affairId), isAssistScene, std::move(done));
}

void NaadamAffairMod::fightRoleNpc(const Value& affairId, bool isAssistScene, Reply done) {
    fight(17323, FIGHTING_ROLE_NPC, idOrCurrent(affairId), isAssistScene, std::move(done));
}

// The prestige is noted before sending, because the reply changes it. State is taken before gains,
// and the caller's callback comes last.
void NaadamAffairMod::fight(int action, int status, const Value& affairId, bool isAssistScene, Reply done) {
    naadamPoolMod().notePrestige();
    send(action, {{"AffairId", affairId}, {"IsAssistScene", isAssistScene}}, [=, this](const Value& reply) {
        naadamMod().savetStatusRecord(status);
        takeFightState(reply, affairId, isAssistScene);
        takeFightGains(reply);
        done(reply);
    });
}

// Where the state of a fight is noted. A content made up in the reply would replace the one that is held.
Value NaadamAffairMod::contentIn(const Value& reply, const Value& affairId) const {
    if (const Value content = reply["AffairData"]["AffairContent"]; content.isTable()) return content;
    // For an affair that is not the held one this gives a table of its own, and the notes made in
    // it do not reach the current affair.
    return tableOr(isCurrent(affairId) ? login->affair["AffairContent"] : Value());
}

// The notes go into the content before updateNaadamData takes the reply, so they arrive together
// with it. An affair that is gone is cleared only outside the assist scene, where the fight was
// the player's own.
void NaadamAffairMod::takeFightState(const Value& reply, const Value& affairId, bool isAssistScene) {
    constexpr int beatenText = 16, goneText = 17;
    const Value status = reply["AffairStatus"], content = contentIn(reply, affairId);
    const Value texts = cfgManager().contents("NAADAM")["MASK_HELP_TXT"];
    if (status != gone) content.set("FightingStatus", status == beatenByAllies || status == settled ? over : goesOn);
    if (status == beatenByAllies) toast(texts[beatenText].text());
    if (status == gone && !isAssistScene) {
        login->affair = Value::table();
        raise("naadam_clean_cur_affair");
    }
    if (status == gone || status == settled) toast(texts[goneText].text());
    content.merge(picked(reply, {"CurDamage", "OldNpcHp"}));
    if (!isCurrent(affairId)) return;
    naadamMod().updateNaadamData(reply);
    raise("naadam_affair_fighting");
}

// Runs after lost or unfinished fights too. Without a victory no card is saved, and without
// `AtkCount` the held count stays.
void NaadamAffairMod::takeFightGains(const Value& reply) {
    naadamMod().updateNaadamData(picked(reply, {"RoleRecord"}));
    raise("naadam_update_role_info");
    naadamMod().updateNaadamData(picked(reply, {"PrestigeInfo"}));
    saveFlop(reply["DefeatNpcAward"]);
    setAtkCount(reply["AffairData"]["AffairContent"]["AtkCount"]);
    naadamMod().takeRoleField("VitData", reply["VitData"]);
    naadamMod().takePersonRank(reply);
    raise("update_naadam_treasureNum_btn_red");
}

// The id comes from what was sent, as the current affair can change before the reply arrives.
void NaadamAffairMod::getNpcAward(const Value& affairId, Reply done) {
    naadamPoolMod().notePrestige();
    send(17308, {{"AffairId", idOrCurrent(affairId)}}, [this, done](const Value& reply, const Value& sent) {
        const Value id = sent["AffairId"];
        naadamMod().savetStatusRecord(RECEIVING_NPC_AWARD);
        contentIn(reply, id).set("FightingStatus", over);
        // For another affair only the two role values are taken; the whole reply would touch the
        // held affair.
        if (isCurrent(id)) naadamMod().updateNaadamData(reply);
        else naadamMod().updateRoleRecord(picked(reply["RoleRecord"], {"HadaValue", "PrestigeValue"}));
        kept->collected.set(id.text(), true);
        naadamMod().takePersonRank(reply);
        naadamMod().updateNaadamData(picked(reply, {"PrestigeInfo"}));
        saveFlop(reply);
        naadamAssistMod().noteCollected(id);
        done(reply);
    });
}

// The fight counts as won exactly when the reply has a `DefeatNpcAward`.
Value NaadamAffairMod::getChallengeNpcAward(const Value& fightReply) {
    const Value victory = fightReply["DefeatNpcAward"];
    return withGains({{"AddScoreValue", fightReply["AddScoreValue"]}, {"HurtValue", fightReply["CurDamage"]},
                         {"NpcID", fightReply["AffairData"]["AffairContent"]["NpcId"]}, {"Success", bool(victory)}},
        victory);
}

Value NaadamAffairMod::getmaskNpcAwardList(const Value& awardReply) {
    return withGains(picked(awardReply["AffairData"]["AffairContent"], {"NpcId"}), awardReply);
}

// Costumes are keyed by their id, and the last one listed wins. The guard is shown only if the
// list has a level for it: guard 7 with an entry of 3 under "7" gives `guardId` 7 and `guardLv` 3.
Value NaadamAffairMod::getMinisterNaadamCfg(const Value& snapshot) {
    const Value look = Value::table(), guard = snapshot["AdornGuardId"];
    for (const auto& [costume, worn] : snapshot["CurrentCostume"].fields()) look.set("costumeId", costume);
    if (const Value level = snapshot["GuardList"][guard.text()]) look.merge({{"guardId", guard}, {"guardLv", level}});
    return look;
}
