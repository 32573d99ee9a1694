/*
 * Holds the tournament's state in three parts: the activity record, the stores of the present run,
 * and the leader for the banner. A reply enters through route, which splits it by field name and
 * hands each part to a setter; the setter merges it and then works out derived fields such as the
 * team list or the number of wins. A block of the activity is checked for its FightId before it is
 * stored, since forgetEvent empties the run's stores and strips the record. The getters give
 * access to the stores themselves, so a write through them is seen by the other modules.
 */
#include "modules/expeditions/crossFight/CrossFightMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
constexpr const char* roleFields[] = {"GroupRank", "GroupScore", "GroupRankList", "ReputationPersonRank",
    "ReputationScore", "ReputationRankList", "OrdinaryCoin", "SeniorCoin", "Vit", "MatchId", "MatchType", "TeamData",
    "IsJoin", "HasUpgrade", "PvPRoleBuff", "BuffList", "LastId", "MatchAwardList", "MatchRankAwardStat", "AchieveCfg",
    "PreMatchId", "HourAwardCount", "TodayDeductScore", "VitBuyTimes", "DragonEmperorSkill"};
constexpr const char* activityFields[] = {"ReportStatus", "IsPlacementMatches", "IsNpc", "Affair", "BattleTimes",
    "ChangeTimes", "RangeList", "AwardList", "ExtraAwardList", "ExtraScoreList", "ReputationRangeList",
    "ReputationAwardList", "ReputationExtraAwardList", "ReputationExtraScoreList", "LastFirstRankRole",
    "HourRankFirstPerson", "HourGroupId", "ActivityIdType", "CrossFightActivity", "WorshipRole", "TempleRole",
    "FightActivityCount", "GroupId", "StartTime", "EndTime", "StageId", "PeakRankList", "RedList", "IsSelect",
    "GenerateRosterTime", "GenerateTeamTime", "NewAwardEndTime", "AffairId"};
constexpr const char* fightFields[] = {"AtkMinisters", "DefMinisters", "EnemyRoleData", "BattleAtkTeam",
    "BattleDefTeam", "DefeatMinisterNum", "TeamBattleResult", "WinTeamNum", "IsPerfectWin", "RoleBuffDict",
    "EnemyRoleBuffDict", "RevoltTimes", "ActtackStatus", "ActtackMinisters", "DefMinisterData"};

const char* coinOf(const Value& id) {
    return id.integer() == 1 ? "OrdinaryCoin" : id.integer() == 2 ? "SeniorCoin" : nullptr;
}

Value getBuffAddData(const Value& buffs) {
    const Value types = Value::table();
    for (const auto& [type, ofType] : buffs.fields()) types.push(type.integer());
    return types;
}

// Counts the entries whose second element is 1: {{7, 1}, {8, 0}, {9, 1}} gives 2.
int getWinNum(const Value& results) { return filtered(results, {{2, 1}}).size(); }
}

void CrossFightMod::init() {
    run = {};
    topRole = {};
    const Value block = tableOr(dataMod().getRoleData("CrossFightActivity"));
    // The run is noted while the record is still the old one. After the assignment, forgetEvent
    // would strip Affair, HourGroupId and the like from the new block.
    noteRun(block);
    activity = block;
    syncCrossFightData(block);
    followPushGroup();
}

void CrossFightMod::noteRun(const Value& block) {
    // An id of 1 is not noted as a run, so it does not clear here what the last run has left.
    if (block["FightId"].integer() != noRun) noteEvent(block["FightId"]);
}

// The temple's champions outlive the run.
void CrossFightMod::forgetEvent() {
    const Value page = run.role["page"];
    run = {};
    run.role.set("page", page);
    for (const char* ofRun : {"HourGroupId", "HourListData", "HourRankFirstPerson", "LastFirstRankRole",
             "LastHourStageId", "Affair", "AffairId", "SelectEnemyDict"})
        activity.remove(ofRun);
    // The lists are emptied and not removed, because the presence of a RedList decides whether
    // marks are kept.
    for (const char* red : {"RedList", "ShowRedList"})
        if (activity[red]) activity.set(red, Value::table());
}

void CrossFightMod::syncCrossFightData(const Value& block, bool fromSync) {
    if (block.size() == 0) {
        activity = Value::table();
        run.role.set("page", {});    // of the temple's list, which has gone with the record
        return;
    }
    takeActivity(block);
    // A sync that names no FightId means that the run is over: a stored 57 becomes 1. The merge
    // above has left the old id in place, so it has to be overwritten here.
    if (fromSync && activity["FightId"] && !block["FightId"]) activity.set("FightId", noRun);
    const Value leader = block["LastFirstRankRole"];
    if (leader.size() == 0) return setCrossFightTopRoleData({});
    setCrossFightTopRoleData({{"LastHourStageId", block["LastHourStageId"].integer()}, {"LastFirstRankRole", leader}});
}

void CrossFightMod::takeActivity(const Value& block) {
    noteRun(block);
    setActivityData(block);
}

void CrossFightMod::route(const Value& reply) {
    // The block goes first because it may bring another FightId. If forgetEvent ran after the
    // setters below, it would throw away what they had just stored from the same reply.
    if (const Value block = reply["CrossFightActivity"]) takeActivity(block);
    setRoleData(reply["FightRole"]);
    setCfgData(reply["ActivityTbCfg"]);
    setRoleData(reply["RankInfo"]);
    updateRoleCoin(reply["ScoreStat"]);
    // The fields of Affair are spread over the record, while activityFields below also keeps the
    // whole table under its own name.
    setActivityData(reply["Affair"]);
    if (const Value awards = reply["MatchAwardCfg"]; awards.isTable()) {
        // CrossFightRankMod inserts promotion tickets into GroupAwardList in place, so it gets a
        // copy instead of being a second name for AwardList.
        if (awards["AwardList"]) awards.set("GroupAwardList", awards["AwardList"].copy());
        setActivityData(awards);
    }
    setRoleData(picked(reply, roleFields));
    setCfgData(picked(reply, {"AchieveCfg", "CommonShopCfg"}));
    setActivityData(picked(reply, activityFields));
    setFightData(picked(reply, fightFields));
}

// Only the login's block has a `ShowRedList`, and that block is the record itself.
void CrossFightMod::setActivityData(const Value& fields, bool reset) {
    if (fields == activity) return;
    if (reset) activity = Value::table();
    for (const auto& [name, value] : fields.fields())
        if (name != "ShowRedList") activity.set(name, value);
}

// The raw fields are merged first and the derived ones written over them, so TeamData ends as a
// sorted list and BuffList as the buff types held. PvPRoleBuff itself stays as sent, since the
// battle values need its counts. The event goes out once for each shown field present, so a reply
// with a coin and a rank raises it twice.
void CrossFightMod::setRoleData(const Value& fields, bool reset) {
    if (reset) run.role = Value::table();
    run.role.merge(fields);
    if (const Value teams = fields["TeamData"]) run.role.set("TeamData", getMinisterData(teams));
    if (const Value buffs = fields["PvPRoleBuff"]) run.role.set("BuffList", getBuffAddData(buffs));
    for (const char* shown : {"OrdinaryCoin", "SeniorCoin", "GroupRank", "GroupScore"})
        if (fields[shown]) eventManager().dispatchEvent("update_cross_fight_role_data");
}

void CrossFightMod::setFightData(const Value& fields, bool reset) {
    if (reset) run.fight = Value::table();
    run.fight.merge(fields);
    // Set after the merge, so the count made from the team results replaces a WinTeamNum that came
    // along.
    if (const Value results = fields["TeamBattleResult"]) run.fight.set("WinTeamNum", getWinNum(results));
}

void CrossFightMod::setCfgData(const Value& fields, bool reset) {
    if (reset) run.cfg = Value::table();
    run.cfg.merge(fields);
}

void CrossFightMod::setFightShopCfg(const Value& fields) {
    for (const auto& [name, value] : fields.fields())
        run.shop.set(name, name == "ShopList" || name == "ShopGiftList" ? handleShopData(value) : value);
}

// Turns {"2": a, "1": b} into {b, a} with teamId 1 and 2. Each team is copied before its number is
// written into it, and the sort makes the result independent of the order in which the fields are
// visited.
Value CrossFightMod::getMinisterData(const Value& teams) {
    const Value list = Value::table();
    for (const auto& [number, sent] : teams.fields()) {
        const Value team = tableOr(sent.copy());
        team.set("teamId", number.integer());
        list.push(team);
    }
    sortBy(list, [](const Value& team) { return team["teamId"].integer(); });
    return list;
}

// Goods without an Ext are dropped. The map keeps the tiers ascending, and a tier without goods
// has no group, so a group's place is not its tier: goods of tiers 2 and 4 give groups 1 and 2.
// Within a group the higher LimitType comes first, then the lower BuyType and ShopId.
Value CrossFightMod::handleShopData(const Value& goods) {
    std::map<std::int64_t, Value> tiers;
    for (const Value& item : goods.items())
        if (item["Ext"].size() > 0)
            tiers.try_emplace(item["Ext"]["MatchType"].integer(), Value::table()).first->second.push(item);
    const Value groups = Value::table();
    for (const auto& [tier, group] : tiers) {
        sortBy(group, [](const Value& item) {
            return std::tuple(-item["LimitType"].integer(), item["BuyType"].integer(), item["ShopId"].integer());
        });
        group.set("MatchType", tier);
        groups.push(group);
    }
    return groups;
}

// Compares whether there was a leader with whether there is one now. A change either way has the
// banner set up anew, a leader after a leader only refreshes its content, and none after none
// sends nothing.
void CrossFightMod::setCrossFightTopRoleData(const Value& leader) {
    const bool wasShown = bool(std::exchange(topRole, leader));
    if (wasShown != bool(leader)) eventManager().dispatchEvent("main_chat_inputGroup_create_rank_banner");
    else if (leader) eventManager().dispatchEvent("update_cross_fight_top_role_banner_info", leader.copy());
}

void CrossFightMod::updateRoleCoin(const Value& totals) {
    for (const auto& [id, total] : totals.fields())
        if (const char* coin = coinOf(id)) setRoleData({{coin, total}});
}

// These are gains, unlike the totals that updateRoleCoin takes. The balance is read again for each
// entry, so awards of 30 and 20 of one coin turn 100 into 150.
void CrossFightMod::updateCrossFightCoin(const Value& awards) {
    for (const Value& entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry);
        const char* coin = coinOf(award["ItemId"]);
        if (coin && award["ItemType"] == ITEMTYPE::CROSS_FIGHT_COIN_TYTE)
            setRoleData({{coin, run.role[coin].integer() + award["Count"].integer()}});
    }
}
