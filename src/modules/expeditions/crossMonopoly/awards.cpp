/*
 * Hands the shared event classes their descriptions of the board event's achievements, pass card
 * and rankings: tables, record fields and action numbers. The classes are built on the same
 * crossMonopolyMod(), so a claim or a list taken by one of them lands in the record that the
 * others read. What is written out below is what the descriptions can't say: which fields of a
 * claim are kept, how a range of ranks is asked for and how rows are cut down for a short list.
 */
#include "modules/expeditions/crossMonopoly/awards.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "tools/displayNames.h"
#include "value/lists.h"

using namespace CLASS_TASK_TYPE_CFG;

MonopolyAchievementMod::MonopolyAchievementMod()
    : EventAchievements(crossMonopolyMod(),
          {.table = "TbCrossMonopolyAchievementCfg",
              .own = {CROSS_MONOPOLY_PERSONAL_CLASSID, "PersonAchieveList", "PersonAchieveStatus", "PersonAchieveList"},
              .allied = {CROSS_MONOPOLY_ALLIANCE_CLASSID, "AllianceAchieveList", "AllianceAchieveStatus",
                  "AllianceAchieveList"},
              .further = {},
              .progressAction = 20034,
              .claimAction = 20035,
              .claimAllAction = 20045,
              .asksByClass = true}) {}

// The unlocks 13 and 14 are the same pair for which delivery.cpp updates `RechargeUnlockType`, so
// a change here must be made there too.
MonopolyPassMod::MonopolyPassMod()
    : EventPass(crossMonopolyMod(), {.table = "TbCrossMonopolyActiveCfg",
                                        .value = "Score",
                                        .unlocks = {.upToLevel = 13, .everyRow = 14},
                                        .claimAction = 20032,
                                        .claimAllAction = 20033}) {}

// Picks out the two claim states; whatever else the reply carries stays out of the player's
// record.
void MonopolyPassMod::takeClaims(const Value& reply) {
    role().merge(picked(reply, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}));
}

MonopolyRankMod::MonopolyRankMod()
    : EventRanks(crossMonopolyMod(), {.redChanged = "update_cross_monopoly_rank_redPoint",
                                         .listAction = 20037,
                                         .awardAction = 20038,
                                         .finalAwardAction = 0,
                                         .score = "Score",
                                         .alliance = {.rank = "AllianceRank",
                                             .rows = "AllianceRankList",
                                             .claimed = "IsGetAllianceAward",
                                             .red = "AllianceRankRed",
                                             .ranges = "AllianceRangeList",
                                             .leaderAwards = "AllianceLeaderAwardList",
                                             .memberAwards = "AllianceMemberAwardList"}}) {}

void MonopolyRankMod::getRankDataListPort(int rankType, Reply done, int start, int end) {
    send(20037, {{"RankType", rankType}, {"Start", start}, {"End", end}}, [this, done](const Value& reply) {
        // Must come before takePartial: the record keeps the score as `Score`, the field that the
        // pass card and the ranking are set up to read.
        if (const Value score = reply["PersonScore"]) reply.set("Score", score);
        event.takePartial(reply);
        done(reply);
    });
}

Value MonopolyRankMod::getRankDataForTenWithPersonalAndAlliance(int rankType) const {
    constexpr int shown = 10;
    const bool ofPlayers = rankType == personal;
    const Value top = Value::table();
    // For players the third and fourth columns change places, so {a, b, c, d} becomes {a, b, d,
    // c}. Fewer than ten rows give a shorter list.
    for (const Value& row : (ofPlayers ? personRankRows(role()["PersonRankList"]) : allianceRows()).items())
        if (top.size() < shown) top.push(Value::list({row[1], row[2], row[ofPlayers ? 4 : 3], row[ofPlayers ? 3 : 4]}));
    return top;
}

std::string MonopolyRankMod::getServerNickName(const Value& serverId, const Value& nickName) {
    return "[" + getServerName(serverId) + "]" + nickName.text();
}
