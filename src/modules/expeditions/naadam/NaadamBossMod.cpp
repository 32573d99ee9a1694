/*
 * Holds the present boss, its ranking and the prestige that summons the next one, and derives
 * stages, prices and entry conditions from them. Summaries pass through updateBigBossInfo, which
 * notices a change of boss before it merges; a scene reply replaces the records, and a fight reply
 * is merged by way of naadamMod(). The stored BossGuid goes out with scene and fight requests, so
 * these rely on an earlier update to have set it. When a scene reply announces awards, they are
 * fetched by a request of their own.
 */
#include "modules/expeditions/naadam/NaadamBossMod.h"

#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "scene/naadam/NaadamUi.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/successors.h"

#include <limits>

namespace {
// These paths name the same award lists that receiveEndingAward walks, one for bosses and one for
// secret places.
const AwardFields ofNaadamBosses{{{17335}, {"BossAwardList.*.AwardList", "SecretAwardList.*.AwardList"}}};

// The attack count stands beside the boss in a reply, not within it, so it is copied in before the
// record is stored. Anything but a table passes through unchanged.
Value withAttacks(const Value& boss, const Value& reply) {
    if (boss.isTable()) boss.merge(picked(reply, {"BossBattleNum"}));
    return boss;
}

void takeBossAward(const Value& entry) {
    itemMod().saveAwardList(entry["AwardList"]);
    naadamMod().addToRoleField("HadaValue", entry["Hada"]);
    const Value end = entry["BossEndType"], tally = picked(entry, {"AwardList", "AllianceScore", "Rank"});
    tally.set("HurtNum", entry["Score"]);
    // The award and the Hada are booked whatever the end type; only 1 and 2 have a popup to show.
    if (end != 1 && end != 2) return;
    const auto kind = end == 1 ? NaadamUi::Tally::killed : NaadamUi::Tally::escaped;
    naadamVisitMod().whenInside([tally, kind] { naadamUi().createBossCalPopups(tally, kind); });
}
}

void NaadamBossMod::updateBigBossInfo(const Value& summary) {
    const Value changes = picked(summary, {"BossGuid", "BossId", "BossMaxBlood", "BossBlood", "BossStatus",
                                              "BossCreateTime", "BossEndTime", "KillNickName"});
    // Chat and sync name the next boss without telling how it is.
    if (const Value last = login->boss;
        last["BossGuid"] && changes["BossGuid"] && !isSameId(last["BossGuid"], changes["BossGuid"])) {
        // These fields would otherwise survive the merge and describe the previous boss. Since
        // last shares its table with login->boss, setting them here clears the stored record.
        for (const char* field : {"BossBlood", "KillNickName", "BossBattleNum"}) last.set(field, {});
        login->ranking = {};
        // A boss with no blood told is taken as unhurt: if only its BossGuid came and the last
        // maximum was 5000, it starts at 5000. Without any BossBlood, getBossCurrentWindow would
        // find no stage.
        changes.set("BossBlood", firstOf({changes["BossBlood"], changes["BossMaxBlood"], last["BossMaxBlood"]}));
    }
    updateBossInfo(changes);
    naadamSecretMod().updateSecretInfo(picked(summary, {"SecretCreateTime", "SecretEndTime", "SecretStatus"}));
    if (const Value seconds = summary["BossCleanTime"]) updateBossCleanTime(seconds);
}

void NaadamBossMod::updateBossInfo(const Value& changes) {
    mergeInto(login->boss, changes);
    if (changes["BossBlood"]) raise("naadam_boss_hp_update");
}

void NaadamBossMod::updateBossRankInfo(const Value& changes) {
    mergeInto(login->ranking, changes);
    raise("naadam_update_boss_rank");
}

void NaadamBossMod::updatePrestigeInfo(const Value& changes) {
    mergeInto(login->prestige, changes);
    raise("naadam_cross_prestige_update");
}

void NaadamBossMod::replaceBoss(const Value& summary) {
    // Updates merge field by field, so the old record must go first, or fields missing from the
    // summary would stay.
    login->boss = {};
    naadamSecretMod().clearSecretInfo();
    if (summary) updateBigBossInfo(summary);
}

void NaadamBossMod::replacePrestige(const Value& prestige) {
    login->prestige = {};
    if (prestige.isTable()) updatePrestigeInfo(prestige);
}

// The stretch is an index into cleanTimes, counted from 1, and the entry is in seconds. With
// cleanTimes of 30 and 90, secretPreparation adds 90; a missing entry counts as 60.
std::string NaadamBossMod::after(const Value& moment, CleanTime stretch) const {
    constexpr int usual = 60;
    return secToDate(dateToSec(moment) + kept->cleanTimes[stretch].integer(usual));
}

// The stages follow one another without gaps. With an end at 20:00:00 and stretches of 60 and 120
// seconds, the tally lasts until 20:01:00 and the secret preparation until 20:03:00.
std::optional<StageWindow> NaadamBossMod::getBossCurrentWindow() const {
    using namespace NAADAM_ACTIVITY::NAADAM_BOSS_STAGE;
    const Value boss = login->boss, start = boss["BossCreateTime"], end = boss["BossEndTime"];
    if (!start || !end || !boss["BossBlood"]) return {};
    const std::string tallyEnd = after(end, bossTally);
    std::vector<StageWindow> windows{
        {BOSS_FIGHTING, start.text(), end.text()}, {TB_CLEAR, end.text(), tallyEnd, Edges::closing}};
    // Only a beaten boss opens the way to the secret place; after one that still has blood, the
    // tally is the last stage.
    if (boss["BossBlood"].number() <= 0)
        windows.push_back({SECRET_PREPARTION, tallyEnd, after(tallyEnd, secretPreparation), Edges::closing});
    return currentWindow(windows);
}

NaadamMod::Stage NaadamBossMod::getBossCurrentStage() const { return stageOf(getBossCurrentWindow()); }
std::string NaadamBossMod::getBossCurrentRemain() const { return remainOf(getBossCurrentWindow()); }

Value NaadamBossMod::getBossCfg(const Value& bossId) { return configRow("TcCrossNaadamBoss", {{"BossId", bossId}}); }

// CrossPrestige is a running total, so the share spent on earlier bosses is taken off: 3500 with a
// base of 1000 and 3 bosses leaves 500.
std::int64_t NaadamBossMod::getProgressCurCrossPrestige() const {
    const Value prestige = login->prestige;
    return saturated(
        prestige["CrossPrestige"].number() - prestige["BasePrestige"].number() * prestige["BossNum"].number());
}

Value NaadamBossMod::getNextBossInfo() const {
    constexpr int bosses = 3;
    const std::int64_t summoned = login->prestige["BossNum"].integer(),
                       base = login->prestige["BasePrestige"].integer();
    // Three bosses take turns. After 3 summonings now is 3 and next is 1, after 4 they are 1 and
    // 2, and before the first they are 0 and 1.
    const std::int64_t now = summoned > 0 ? (summoned - 1) % bosses + 1 : 0, next = now % bosses + 1;
    const std::int64_t progress = getProgressCurCrossPrestige();
    const Value info = {{"BasePrestige", base}, {"CrossPrestige", progress}, {"NowBossId", now}, {"NextBossId", next},
        {"NextBossName", getBossCfg(next)["Name"]}, {"ShowType", now > 0 && progress >= base ? 2 : 1}};
    if (now > 0) info.set("NowBossName", getBossCfg(now)["Name"]);
    return info;
}

Value NaadamBossMod::getNeedVitOnAttackBoss(std::int64_t attacks, const Value& consumeType) {
    Value cost;
    // Both ends of a range belong to it. If ranges overlap the later row wins, and if none fits
    // the cost stays empty.
    for (const Value& row : filtered(configTable("TcCrossNaadamConsumeParam"), {{"ConsumeType", consumeType}}).items())
        if (row["RangeList"][1].integer() <= attacks && attacks <= row["RangeList"][2].integer())
            cost = row["NeedValue"];
    return cost;
}

bool NaadamBossMod::checkShowAttackingBossPopup() const {
    const Value bound = configTable("TcCrossNaadamConsumeParam")[1]["RangeList"][2];
    // With a first range of 1 to 10, the tenth attack already makes this true.
    return bound && login->boss["BossBattleNum"].integer() >= bound.integer();
}

Value NaadamBossMod::getNeededPrestige() const {
    // Before a boss is known, the first one sets the demand.
    const int bossId = firstOf({login->boss["BossId"], 1}).within(0, std::numeric_limits<int>::max());
    return naadamMod().getNpcCfg(bossId, NaadamMod::NpcKind::boss)["RolePrestige"];
}

void NaadamBossMod::enterBossScene(Reply entered) {
    if (!checkBossPrestigeLimit()) return naadamUi().lackPopularityPopups([] { naadamUi().createTreasure(); });
    getBossSceneData([entered](const Value& reply) {
        naadamVisitMod().whenInside([] { naadamUi().naadamBossDialog(); });
        entered(reply);
    });
}

void NaadamBossMod::getBossSceneData(Reply done) {
    send(17330, picked(login->boss, {"BossGuid"}), [this, done](const Value& reply) {
        // Replaced, not merged, since the scene brings the whole record; a reply without a boss
        // leaves the old one.
        if (const Value boss = withAttacks(reply["BossInfo"], reply); boss.isTable()) login->boss = boss;
        if (const Value ranking = reply["RankInfo"]) login->ranking = ranking;
        naadamMod().updateNaadamData(picked(reply, {"BossCleanTime"}));
        if (reply["IsAward"] == 1) receiveEndingAward();
        done(reply);
    });
}

void NaadamBossMod::fightBoss(Reply done) {
    send(17331, picked(login->boss, {"BossGuid"}), [this, done](const Value& reply, const Value& sent) {
        NaadamMod& festival = naadamMod();
        // The boss may have changed while the request was under way. The battle and ranking then
        // belong to the former one and are dropped, but the player's own gains below still count.
        if (!isAnother(login->boss["BossGuid"], sent["BossGuid"]))
            festival.updateNaadamData(
                {{"BossInfo", withAttacks(reply["BattleInfo"], reply)}, {"BossRankInfo", reply["RankInfo"]}});
        festival.updateNaadamData(picked(reply, {"RoleRecord"}));
        // The kill reward takes the place of the ordinary one and is not added to it: 50 and 10
        // give 50.
        if (const Value gains = reply["AwardInfo"])
            festival.addToRoleField("HadaValue", firstOf({gains["AddKillHada"], gains["AddHada"], 0}));
        festival.takePersonRank(reply);
        raise("naadam_fighting_boss");
        raise("update_naadam_treasureNum_btn_red");
        done(reply);
    });
}

void NaadamBossMod::receiveEndingAward() {
    send(17335, {}, [](const Value& reply) {
        naadamMod().updateNaadamData(picked(reply, {"RoleRecord", "PersonRankData", "AllianceRankData"}));
        for (const Value& entry : reply["BossAwardList"].items()) takeBossAward(entry);
        for (const Value& entry : reply["SecretAwardList"].items()) {
            itemMod().saveAwardList(entry["AwardList"]);
            naadamVisitMod().whenInside([entry] { naadamUi().createSecretSuccess(entry); });
        }
    });
}

void NaadamBossMod::getNaadamBossBoardData(Reply done) {
    send(17336, {{"BossGuid", firstOf({login->boss["BossGuid"], 1})}}, [done](const Value& reply) {
        naadamMod().updateNaadamData({{"BossRankInfo", reply["RankInfo"]}});
        done(reply);
    });
}

void NaadamBossMod::setBossRankAwardData(const Value& reply) {
    // The first row's rank ranges and awards serve for whichever boss is present.
    const Value awards = configTable("TcCrossNaadamBoss")[1];
    kept->rankAward = {{"StartTime", activity()["StartTime"]}, {"AwardEndTime", activity()["AwardEndTime"]},
        {"EndTime", after(login->boss["BossEndTime"], bossTally)}, {"AchieveStatus", 0},
        {"Rank", reply["RankInfo"]["Rank"]}, {"Range", awards["RankList"]}, {"AwardList", awards["AwardList"]},
        {"SpecialAwardList", awards["AllianceScoreList"]}};
}

void NaadamBossMod::setNaadamBossGuideFlag(bool isGuiding) {
    // The event marks the end of guiding, so clearing a flag that is already false raises nothing.
    if (login->isGuiding && !isGuiding) raise("naadam_push_guide");
    login->isGuiding = isGuiding;
}
