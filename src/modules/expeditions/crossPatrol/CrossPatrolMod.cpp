/*
 * Holds the records that the patrol's classes share: the event's activity, the player's role, his
 * part in the spots and the shop. Login fills them from the role data, and syncs and replies then
 * merge into them, so that a field which a reply lacks keeps its value. The event's id is noted
 * before new data goes in, because forgetting an event empties all four records and would take the
 * new data along.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

using crossPatrol::store;

void CrossPatrolMod::init() {
    login = {};
    const Value block = dataMod().getRoleData("CrossPatrolActivity");
    noteEvent(block["ActivityId"]);
    login.activity = tableOr(block);
    // These two counts arrive with the event's block but belong in the role record, where
    // `takeReply` puts them too.
    login.role.merge(picked(login.activity, {"InvitedNum", "ApplyedNum"}));
    followPushGroup();
}

void CrossPatrolMod::setActivityData(const Value& changes, bool reset) { store(login.activity, changes, reset); }
void CrossPatrolMod::setRoleData(const Value& changes, bool reset) { store(login.role, changes, reset); }
void CrossPatrolMod::setPvpRoleData(const Value& changes, bool reset) { store(login.pvp, changes, reset); }

void CrossPatrolMod::syncPatrolData(const Value& block) {
    noteEvent(block["ActivityId"]);
    // An empty block replaces the activity record, since merging it would leave the old fields
    // standing.
    if (block.size() != 0) login.activity.merge(block);
    else login.activity = Value::table();
}

// The nested records go in first and the loose fields after them, so the loose one wins:
// `PatrolRole` with a `Coin` of 5 beside a loose `Coin` of 8 leaves 8. A new loose field has to be
// named in the list of the record that shall hold it, otherwise it is not stored.
void CrossPatrolMod::takeReply(const Value& reply) {
    noteEvent(reply["ActivityData"]["ActivityId"]);
    login.activity.merge(reply["ActivityData"]);
    login.role.merge(reply["PatrolRole"]);
    login.pvp.merge(reply["PvpRole"]);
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

Value CrossPatrolMod::getCrossPatrolAlliesData() const { return tableOr(login.activity["AlliesData"]); }

// Either record may carry the mark, and one of them is enough.
bool CrossPatrolMod::getCrossPatrolIsTemp() const {
    return login.role["IsTemp"] == 1 || getCrossPatrolAlliesData()["IsTemp"] == 1;
}

std::string CrossPatrolMod::getCrossPatrolAlliesName() const {
    constexpr int ownAlliance = 1, temporaryAlliance = 2;
    // Picked into a table of its own, because `AlliesType` is added just for the name and must
    // stay out of the activity record.
    const Value alliance = picked(login.activity, {"NameChangeTimes", "CountryId", "CountryName", "AlliesNo"});
    alliance.set("AlliesType", getCrossPatrolIsTemp() ? temporaryAlliance : ownAlliance);
    return crossSiegeLordMod().getAlliesName(alliance);
}

// With a `CountryId` of 12, "temp_5_12" matches; the middle part is not compared. The size is
// tested before the parts are read. Until the alliance is known the answer is false.
bool CrossPatrolMod::getCrossPatrolAddTempMessageFlag(const std::vector<std::string>& parts) const {
    const Value alliance = getCrossPatrolAlliesData();
    return parts.size() >= 3 && parts[0] == "temp" && alliance["AlliesId"] && isSameId(parts[2], alliance["CountryId"]);
}
