/*
 * Keeps the server's data in three tables, for the activity, the role and pvp. init starts them
 * afresh from the login data, while later pushes and replies are merged in, so fields they leave
 * out keep their values.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void CrossPatrolMod::init() {
    login = {};
    const Value block = dataMod().getRoleData("CrossPatrolActivity");
    noteEvent(block["ActivityId"]);
    login.activity = tableOr(block);
    // These two counts arrive with the activity but are read from the role.
    login.role.merge(picked(login.activity, {"InvitedNum", "ApplyedNum"}));
    joinPushGroup();
}

void CrossPatrolMod::syncPatrolData(const Value& block) {
    noteEvent(block["ActivityId"]);
    // An empty block empties the activity table; role and pvp are not touched here.
    if (block.size() != 0) login.activity.merge(block);
    else login.activity = Value::table();
}

void CrossPatrolMod::takeReply(const Value& reply) {
    login.activity.merge(reply["ActivityData"]);
    login.role.merge(reply["PatrolRole"]);
    login.pvp.merge(reply["PvpRole"]);
    // Loose fields are merged after the nested PatrolRole, so they win if both carry the same
    // field. A new reply field must be listed here or below to be kept.
    login.role.merge(
        picked(reply, {"GroupData", "MinisterList", "CrossPatrolMinisters", "PatrolTasks", "CurrentQuestId", "Quests",
                          "CrossPatrolTask", "Coin", "TotalFeat", "RemoveQuests", "Vit", "VitBuyCountStat", "Rank",
                          "Score", "AlliesRank", "AlliesScore", "JoinStatus", "PersonalAchieveList",
                          "AlliesAchieveList", "PersonalAchieveStatus", "AlliesAchieveStatus", "RedDict",
                          "StarLvRedDict", "RankFirstRed", "ApplyedNum", "InvitedNum"}));
    login.activity.merge(picked(reply, {"SpotDataList", "EnemyPvpRole", "ActivityFeatBase", "TeamFeat", "ServerBuff",
                                           "PersonRankList", "AlliesRankList", "OfflineCache", "GiftList", "CountryId",
                                           "AlliesId", "NameChangeTimes", "CountryName", "AlliesNo", "CurDamage"}));
    login.pvp.merge(picked(reply, {"GroupId"}));
}
