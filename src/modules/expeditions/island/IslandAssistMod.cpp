/*
 * Sends the player's calls for help to the server, pages through the lists of such calls, fights
 * for others and collects what helpers have won. Replies are folded into the shared `role()`
 * record and the grid module before the caller hears of them, so a callback can read the new
 * state. The page request fills `selfBattleAssistList`; collecting an award and working out the
 * red points then use that list. Popups come last and are chained through callbacks, one opening
 * the next.
 */
#include "modules/expeditions/island/IslandAssistMod.h"

#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandFightMod.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/assistEntries.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/names.h"
#include "modules/expeditions/island/tables.h"
#include "scene/island/IslandUi.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace island;

namespace {
// For tables that hold one entry under a key not known beforehand. An empty record gives an empty
// field, so the caller can go on reading from it.
Value::Field firstField(const Value& record) {
    for (const Value::Field& field : record.fields()) return field;
    return {};
}

// A PVE enemy is named by his `NpcId`. A PVP one is a real player only if `PvpCfgId` equals
// `pvpPlayers`; otherwise he goes by the common name for `pvpNpc`. Other affair types yield an
// empty name.
std::string enemyNameOf(const Value& record) {
    const Value type = record["AffairType"], enemyType = getAffairTypeFightEnum(type);
    if (type == ISLAND::AFFAIR_TYPE::PVE) return getIslandShowName(enemyType, record["AffairContent"]["NpcId"]);
    if (type != ISLAND::AFFAIR_TYPE::PVP) return {};
    if (record["PvpCfgId"] != pvpPlayers) return getIslandShowName(enemyType, pvpNpc);
    const Value defender = firstField(record["SelectPvpDict"]).value;
    return getServerNickName(defender["ServerId"], defender["NickName"]);
}

void showSpoils(const Value& reply, const Value& awards, const Callback<>& done) {
    // The popup runs this after `showSpoils` has returned, so it holds its own copies of the
    // captive and of `done`. With a `MinisterId` of 0 nobody was caught and `done` follows
    // directly.
    const auto showCaptive = [captive = reply["CaptureData"], done] {
        if (captive["MinisterId"].integer() == 0) return done();
        islandUi().captureMinisterEffect(captive["MinisterId"], done);
    };
    islandUi().createRedPopups("succeed_with_help_ally",
        {{"NpcName", enemyNameOf(reply["AffairRecord"])}, {"awardList", awards}}, showCaptive);
}
}

void IslandAssistMod::markIslandEvent(
    const Value& affairId, bool isCoverage, const Value& defenseRid, Reply done, Reply failed) {
    // The affair is set in the grid module first, so that `done` already finds the marked state
    // there.
    const auto take = [done](const Value& reply) {
        islandGridMod().setCurrentAffair(reply);
        done(reply);
    };
    ask(19311, {{"AffairId", affairId}, {"IsCoverage", isCoverage}, {"DefenseRid", defenseRid}}, take,
        std::move(failed));
}

void IslandAssistMod::getIsLandHelfListData(int affairType, Reply done) {
    // The time stored for this affair type is the cursor: the server gets the `LastMarkTime` that
    // its previous reply for the same type brought.
    const Value fields = {
        {"AffairType", affairType}, {"PageSize", 10}, {"LastMarkTime", role()["lastMarkTimeT"][affairType]}};
    send(19312, fields, [affairType, done](const Value& reply) {
        const Value own = markedOwn(reply["SelfAssistList"]);
        // False sorts before true, so claimable and killed entries form the first group. Within a
        // group the earlier mark comes first: a claimable entry from noon stands before a running
        // one from the morning.
        sortBy(own, [](const Value& entry) {
            const AssistStatus status = judgeAssistStatus(entry);
            return std::pair(
                status != AssistStatus::claimable && status != AssistStatus::killed, dateToSec(entry["MarkTime"]));
        });
        role().merge({{"selfBattleAssistList", own}, {"isFinishT", {{affairType, reply["IsFinish"]}}},
            {"lastMarkTimeT", {{affairType, reply["LastMarkTime"]}}}});
        done(joined({own, reply["OtherAssistList"]}));
    });
}

void IslandAssistMod::cleanLastMarkTimeT() {
    role().merge({{"lastMarkTimeT", Value::table()}, {"isFinishT", Value::table()}});
}

void IslandAssistMod::assistAtk(const Assist& assist) {
    const Value fields = {
        {"AffairId", assist.affairId}, {"IsUseGold", assist.isUseGold}, {"DefenseRid", assist.defenseRid}};
    // The reply is worked off in a fixed order: gains, current affair, refusal, then the show of
    // the fight. A refused attack thus still updates the grid with the enemy's latest record.
    sendIslandAction(19310, fields, [assist](const Value& reply) {
        const Value gains = dealWithAwardData(reply);
        // A reply without a record must not wipe the affair that the grid is showing.
        if (reply["AffairRecord"].size() > 0) {
            islandGridMod().setCurrentAffair(reply);
            islandGridMod().setNowUseData({{"DealAwardList", gains}});
        }
        // Any status but 0 means that there was no fight to show. 2 and 4 bring tip 4, others,
        // such as 1, bring tip 17.
        if (const std::int64_t status = reply["AffairStatus"].integer(); status != 0) {
            constexpr int goneTip = 4, closedTip = 17;
            assist.failLitener(status);
            return toastTip(status == 2 || status == 4 ? goneTip : closedTip);
        }
        IslandFightMod::showFight(assist.defenseRid, reply["Damage"], [assist, reply, gains](const Value& fight) {
            // The raw reply is tested here, while the popup lists the prepared `gains`.
            if (pickPositiveGains(reply).size() == 0) return;
            islandUi().createRedPopups("help_ally",
                {{"ServerId", assist.serverId}, {"NickName", assist.nickName}, {"awardList", gains},
                    {"HurtNum", fight["hurtNum"]}},
                [ended = assist.endListener, reply] { ended(reply); });
        });
    });
}

void IslandAssistMod::takeDebris(const Value& reply) {
    const Value award = reply["DefeatAward"];
    if (!award["AddDebrisId"]) return;
    // The pieces are counted here only if the reply brings no `DebrisData` of its own. With 3 held
    // and 2 won, 5 are stored under the id as text. The notice below goes out in both cases.
    if (!reply["IslandRoleRecord"]["DebrisData"]) {
        const Value held = role().make("DebrisData");
        const std::string id = award["AddDebrisId"].text();
        held.set(id, held[id].integer() + award["AddDebrisCount"].integer());
    }
    tell("island_second_update_patch_info");
}

void IslandAssistMod::getAssistAward(const Value& affairId, Callback<> done) {
    sendIslandAction(19314, {{"AffairId", affairId}}, [affairId, done](const Value& reply) {
        const Value awards = takeDefeatAward(reply), fights = reply["AffairRecord"]["AffairContent"]["AssistInfo"];
        // The entry is changed in place, so the list shows the award as taken without being asked
        // for again. If the list is not loaded or lacks the affair, nothing is marked.
        if (const Value call = findById(role()["selfBattleAssistList"], "AffairId", affairId)) call.set("HasAward", 1);
        takeDebris(reply);
        if (fights.size() > 0) islandUi().threeAttackPopups(fights, [=] { showSpoils(reply, awards, done); });
    });
}

std::int64_t IslandAssistMod::getIslandGoldAssistLeftNum() {
    // With a limit of 5 and 2 bought, 3 are left.
    return getIslandGoldAssistLimit() - role()["FightAssistVitBuyCount"].integer();
}

void IslandAssistMod::setIslandAssistRed() {
    const auto isClaimable = [](const Value& entry) { return judgeAssistStatus(entry) == AssistStatus::claimable; };
    islandMod().setIslandRed("FightAwardRed", filter(role()["selfBattleAssistList"], isClaimable).size() > 0);
    // `RedemptionRed` is also set by IslandCaptiveMod from `RedeemList`. An empty list here says
    // nothing about that one, so the mark is left as it is instead of being put out.
    if (const Value captives = role()["selfRedempAssistList"]; captives.size() > 0)
        islandMod().setIslandRed("RedemptionRed", bool(findRecord(captives, {{"CaptureStatus", redeemable}})));
}
