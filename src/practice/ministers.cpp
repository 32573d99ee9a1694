// Ministers are levelled, promoted, trained, awakened and recruited. Every attempt to grow succeeds.
#include "practice/ministers.h"

#include "enum/ITEMTYPE.h"
#include "enum/MINISTER_TALENT.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

#include <cmath>

using namespace practiceMinisters;

// The result is the record in the account itself, so what the rules set on it is kept. It is empty
// if the player does not have this minister.
Value practiceMinisters::find(const Court& court, const Value& id) {
    return findRecord(court.block("TbMinister"), {{"Id", id}});
}

// The pieces keep the order of the uids and are the records of the account, not copies.
Value practiceMinisters::piecesOf(const Court& court, const Value& uids) {
    const Value pieces = Value::table();
    for (const Value& uid : uids.items())
        pieces.push(findRecord(court.block("Equipment")["RoleEquipmentList"], {{"EquipmentUid", uid}}));
    return pieces;
}

Value practiceMinisters::starTalents(const Value& ids, int activityType) {
    const Value talents = Value::table();
    for (const auto& [name, type] : {std::pair("SelfTalentBuff", int(StarMinisters::eventTalent)),
             {"TeamTalentBuff", int(MINISTER_TALENT::TEAM_POWER)}}) {
        const Value multipliers = Value::record({});
        // A bonus of 0.25 is stored as 1.25 under the minister's id. Ministers without a bonus are
        // left out.
        for (const Value& id : ids.items())
            if (const double bonus = ministerTalentMod().getStarMinisterTalentAddPercent(id, type, {}, activityType);
                bonus > 0)
                multipliers.set(id.text(), 1 + bonus);
        talents.set(name, multipliers);
    }
    return talents;
}

// Three sums are kept in step: the ministers' share by type, the named indicator and the total.
// Military parts of 100 and 20 add 120 to each of them, and a sign of -1 takes the same off again.
void practiceMinisters::addToPower(const Court& court, const Value& attributes, int sign) {
    // The order must follow the attribute types 1 to 4.
    constexpr const char* names[] = {"Business", "Agricultural", "Political", "Military"};
    const Value power = court.block("TbIndicators");
    for (int type = 1; type <= 4; ++type)
        for (const Value& part : attributes[type].items()) {
            const double amount = sign * part.number();
            power["ByMinister"].add(type, amount);
            power.add(names[type - 1], amount);
            power.add("Comprehensive", amount);
        }
}

// The wearing is merged first, since the power is then added from the Attribute that the minister
// has after it. The account gets a copy, so later growth does not alter the award in the reply.
void practiceMinisters::admit(const Court& court, const Value& minister) {
    minister.merge(equipWearMod().getMinisterWearing({minister["Id"], minister, {}, {}}));
    court.block("TbMinister").push(minister.copy());
    addToPower(court, minister["Attribute"]);
}

// Whatever changes a minister's attributes or aptitude should run inside this. The old power must
// come off before the change, which may edit the attributes in place; afterwards the minister is
// worked out anew and the new power is added. The result holds what was worked out, ready for the
// reply.
Value practiceMinisters::develop(const Court& court, const Value& minister, const std::function<void()>& change) {
    // Copied because the pieces are shared with the account: without it, before and after would be
    // the same records.
    const Value before = piecesOf(court, minister["EquipmentDict"]).copy();
    addToPower(court, minister["Attribute"], -1);
    change();
    const Value after = piecesOf(court, minister["EquipmentDict"]);
    const Value changes = equipWearMod().getMinisterWearing({minister["Id"], minister, before, after});
    minister.merge(changes);
    addToPower(court, minister["Attribute"]);
    return changes;
}

Value practiceMinisters::promote(const Court& court, const Value& minister) {
    constexpr int perRank = 15;
    const Value changes = develop(court, minister, [&] {
        minister.add("Rank", 1);
        addToAll(minister, "Rank", perRank);
    });
    // Rank is set on the minister by the change itself and has to be added for the reply.
    changes.set("Rank", minister["Rank"]);
    return changes;
}

// Each attribute consists of parts named after their source, and the power is their sum. A gain
// therefore goes to its own part and leaves the others alone.
void practiceMinisters::addToAll(const Value& minister, Key part, const Value& gain) {
    for (const Value& attribute : minister["Attribute"].items()) attribute.add(part, gain);
}

// Costs are lists of type, id and number. The first pass only counts, so a cost that cannot be met
// leaves the earlier ones untaken. The result has the same shape, with what remains as the number,
// and is empty if the player is too poor.
Value practiceMinisters::pay(const Court& court, const Value& costs) {
    for (const Value& cost : costs.items())
        if (court.count(cost[1], cost[2]) < cost[3].integer()) return {};
    const Value left = Value::table();
    for (const Value& cost : costs.items())
        left.push(Value::list({cost[1], cost[2], court.take(cost[1], cost[2], cost[3].integer()).value_or(0)}));
    return left;
}

namespace {
// The most levels that one request may add, for the level as well as for destiny.
constexpr int mostLevels = 10;

// A rule about the minister whom the request names.
template <Value (*rule)(const Court&, const Value& minister, const Value& fields)>
Value about(Court& court, const Value& fields) {
    // The minister is looked up here, so the rules behind this template can rely on having one.
    const Value minister = find(court, fields["MinisterId"]);
    return minister ? rule(court, minister, fields) : Court::refusal("You have no such minister.");
}

// Writes into the first value and returns it. A record of the account passed there would be
// changed as well.
Value with(const Value& reply, const Value& more) {
    reply.merge(more);
    return reply;
}

Value levelUp(const Court& court, const Value& minister, const Value& fields) {
    const Value rank = ministerCfgMod().getMinisterRankCfg(minister["Rank"]);
    // From level 10 an UpgradeTime of 5 leads to 15, and the costs of levels 11 to 15 are added up
    // below. The limit is that of the present rank.
    const std::int64_t from = minister["Lv"].integer(), to = from + fields["UpgradeTime"].within(1, mostLevels);
    if (to > rank["MaxLv"].integer()) return Court::refusal("He must be promoted first.");
    double price = 0;
    for (std::int64_t level = from + 1; level <= to; ++level)
        price +=
            std::floor(ministerCfgMod().getMinisterLevelCfg(level)["Cost"].number() * rank["LevelCostRatio"].number());
    const auto left = court.take(ITEMTYPE::SILVER, 0, saturated(price));
    if (!left) return tooPoor();
    return with(develop(court, minister, [&] { minister.set("Lv", to); }),
        {{"Level", to}, {"Exp", 0}, {"RemainSilver", *left}});
}

Value rankUp(const Court& court, const Value& minister, const Value&) {
    const Value next = ministerCfgMod().getMinisterRankCfg(minister["Rank"].integer() + 1);
    if (!next) return Court::refusal("There is no higher rank.");
    // The price stands in the row of the rank to be reached, and it is paid before the promotion
    // changes anything.
    const Value left = pay(court, next["ItemCost"]);
    if (!left) return tooPoor();
    return with(promote(court, minister), {{"RemainItem", left}});
}

Value confer(const Court& court, const Value& minister, const Value&) {
    constexpr int perGrade = 20;
    const Value next = ministerCfgMod().getMinisterGradeCfg(minister["Grade"].integer() + 1);
    // The highest grade and too little exploit get the same refusal. Exploit is spent, not just
    // reached: 120 with a need of 100 leaves 20.
    if (!next || minister["Exploit"].integer() < next["NeedExploit"].integer()) return tooPoor();
    minister.add("Exploit", -next["NeedExploit"].integer());
    minister.add("Grade", 1);
    return with(develop(court, minister, [&] { addToAll(minister, "Grade", perGrade); }),
        picked(minister, {"Exploit", "Grade"}));
}

// Takes one step of growth if the points suffice, and changes nothing otherwise. The need depends
// on how often this type has grown already. It alters the aptitude, so it is called inside
// develop.
bool grow(const Value& minister, int type) {
    const Value need =
        ministerCfgMod().getMinisterMaxGrowPointBySuccessTimes(minister["GrowSuccessTime"][type].integer());
    if (!need || minister["GrowPoint"][type].integer() < need.integer()) return false;
    minister["GrowPoint"].add(type, -need.integer());
    minister["GrowSuccessTime"].add(type, 1);
    minister["Aptitude"][type].add("Grow", 1);
    return true;
}

bool learn(const Value& minister, int skill) {
    // The cost is that of the next level. Without a row for it there is nothing more to learn.
    const Value cost = ministerCfgMod().getSkillLevelCfg(minister["DrillSkill"][skill].within(0, 99) + 1)["Cost"];
    if (!cost || minister["SkillPoint"].integer() < cost.integer()) return false;
    minister.add("SkillPoint", -cost.integer());
    minister["DrillSkill"].add(skill, 1);
    return true;
}

Value growthOf(const Value& minister) {
    return {{"IsSuccess", 1}, {"GrowPoint", minister["GrowPoint"]}, {"SuccessTime", minister["GrowSuccessTime"]},
        {"FailTime", minister["GrowFailTime"]}};
}

Value growOnce(const Court& court, const Value& minister, const Value& fields) {
    bool hasGrown = false;
    // The request counts attributes from 0 and the account from 1, so an AttrIndex of 3 means type
    // 4. If nothing grows, develop takes the power off and puts it back.
    const Value changes =
        develop(court, minister, [&] { hasGrown = grow(minister, fields["AttrIndex"].within(0, 3) + 1); });
    return hasGrown ? with(changes, growthOf(minister)) : tooPoor();
}

// Learning touches only the skill and its points, not the attributes, so it does not need develop.
Value learnOnce(const Court&, const Value& minister, const Value& fields) {
    return learn(minister, fields["Index"].within(0, 3) + 1) ? picked(minister, {"DrillSkill", "SkillPoint"})
                                                             : tooPoor();
}

Value developAll(const Court& court, const Value& minister, const Value&) {
    // One develop surrounds all the steps, so the attributes and the power are worked out once,
    // not after each step.
    const Value changes = develop(court, minister, [&] {
        for (int at = 1; at <= 4; ++at)
            while (grow(minister, at) || learn(minister, at)) {}
    });
    return with(with(changes, growthOf(minister)), picked(minister, {"DrillSkill", "SkillPoint"}));
}

Value strengthen(const Court& court, const Value& minister, const Value& fields) {
    const std::map<std::int64_t, int> tasksByGroup{{2, 4}, {1, 5}, {5, 6}, {6, 7}};    // of the showdown
    // Asked before the payment, so this answer costs nothing.
    if (practiceMinisters::isAskedBack(court, fields)) return {{"ParagonErrorCode", 2}};
    const Value row = ministerCfgMod().getTcMinisterGroup(minister["Id"]);
    // There is a single cost here, wrapped in a list because pay expects several.
    const Value left = row ? pay(court, Value::list({row["NeedItem"]})) : Value();
    if (!left) return tooPoor();
    // Groups missing from the map count for no task. What counts is the number of items paid, and
    // only after the payment.
    if (const auto task = tasksByGroup.find(row["GroupId"].integer()); task != tasksByGroup.end())
        practiceMinisters::countForShowdown(court, fields, task->second, row["NeedItem"][3].integer());
    const Value levels = court.block("TbMinisterGroupData").make(row["GroupId"].text()).make("StrengthenLv");
    levels.add(minister["Id"].text(), 1);
    return {{"RemainItemList", left}, {"StrengthenLv", levels}};
}

// The rows hold totals up to their level, not the gain of one level. They are therefore set
// instead of added, and a rise from 3 to 6 needs only row 6.
Value gainTotals(const Court& court, const Value& minister, Key part, const Value& row) {
    return develop(court, minister, [&] {
        for (int type = 1; type <= 4; ++type) {
            minister["Attribute"][type].set(part, row["CumulativeAttribute"][type]);
            if (const Value aptitude = row["CumulativeAptitude"][type]) minister["Aptitude"][type].set(part, aptitude);
        }
    });
}

Value raiseDestiny(const Court& court, const Value& minister, const Value& fields) {
    const std::int64_t from = minister["DestinyLv"].integer(), to = from + fields["UpgradeCount"].within(1, mostLevels);
    const Value row = destinyAwakenMod().destinyLvCfg(to);
    // The row must be of the very level asked for; any other, or none, means that the level does
    // not exist.
    if (row["Lv"] != to) return Court::refusal("There is no higher level.");
    std::int64_t price = 0;
    // Unlike the totals, the costs are per level, so each level on the way is added up.
    for (std::int64_t level = from + 1; level <= to; ++level)
        price += destinyAwakenMod().destinyLvCfg(level)["NeedExp"].integer();
    const auto left = court.take(ITEMTYPE::PERCEPTION, 0, price);
    if (!left) return tooPoor();
    minister.set("DestinyLv", to);
    return with(gainTotals(court, minister, "Destiny", row),
        {{"DestinyLv", to}, {"DestinyExp", 0}, {"RemainPerception", *left}});
}

Value awaken(const Court& court, const Value& minister, const Value&) {
    const std::int64_t level = minister["DestinyWakeLv"].integer() + 1;
    const Value row = destinyAwakenMod().destinyAwakenLvCfg(minister["Id"], level);
    // Awakening goes one level at a time and also needs enough destiny. Both are checked before
    // anything is paid.
    if (row["Lv"] != level || minister["DestinyLv"].integer() < row["NeedDestinyLv"].integer())
        return Court::refusal("He cannot be awakened now.");
    const Value left = pay(court, row["NeedItemList"]);
    if (!left) return tooPoor();
    minister.set("DestinyWakeLv", level);
    return with(gainTotals(court, minister, "DestinyWake", row), {{"DestinyWakeLv", level}, {"RemainItemList", left}});
}

Value activateTalent(const Court& court, const Value& minister, const Value& fields) {
    const Value row = ministerCfgMod().getTcMinisterGroup(minister["Id"]);
    const Value talents = court.block("TbMinisterGroupData").make(row["GroupId"].text()).make("Talent");
    talents.make(minister["Id"].text()).push(fields["TalentType"]);
    return {{"Talent", talents}};
}

Value breakThrough(const Court& court, const Value& minister, const Value&) {
    constexpr int perLevel = 100;
    const Value id = minister["Id"], group = ministerCfgMod().getTcMinisterGroup(id)["GroupId"];
    // The levels are kept in the data of the group, by minister id, and not in the minister's own
    // record.
    const Value levels = court.block("TbMinisterGroupData").make(group.text()).make("BreakThroughLv");
    const Value next = ministerGrowthMod().getTcMinisterBreakThrough(id, levels[id.text()].integer() + 1);
    const Value left = next ? pay(court, next["NeedItem"]) : Value();
    if (!left) return tooPoor();
    const Value changes = develop(court, minister, [&] { addToAll(minister, "BreakThrough", perLevel); });
    const Value power = {{"CfgId", id}, {"FightPower", changes["FightPower"]}};
    // The level rises only here, after the payment, and the reply gets the new value.
    return {{"RemainItemList", left}, {"BreakThroughLv", levels.add(id.text(), 1)}, {"Attribute", changes["Attribute"]},
        {"MinisterPower", Value::list({power})}};
}

Value raiseGuard(const Court& court, const Value& minister, const Value& fields) {
    // The guards are the minister's own table, so the level added inside develop is there when his
    // attributes are worked out.
    const Value guard = fields["GuardId"], guards = minister.make("GuardList");
    const Value next = ministerCfgMod().getTcMinisterGuard(guards[guard.text()].integer() + 1, guard);
    const Value left =
        next ? pay(court, Value::list({Value::list({ITEMTYPE::GUARD_ITEM, guard, next["NeedGuardSoul"]})})) : Value();
    if (!left) return tooPoor();
    const Value changes = develop(court, minister, [&] { guards.add(guard.text(), 1); });
    // The first guard is shown at once. A choice made earlier stays.
    if (minister["AdornGuardId"].integer() == 0) minister.set("AdornGuardId", guard);
    return with(changes, {{"GuardList", guards}, {"AdornGuardId", minister["AdornGuardId"]}, {"RemainItem", left[1]}});
}

Value showGuard(const Court&, const Value& minister, const Value& fields) {
    minister.set("AdornGuardId", fields["AdornGuardId"]);
    return Value::table();
}

Value showBefore(const Court&, const Value& minister, const Value& fields) {
    minister.set("BackgroundId", fields["BackgroundId"]);
    return {{"MinisterBackgroundData",
        Value::list({{{"CfgId", minister["Id"]}, {"BackgroundId", fields["BackgroundId"]}}})}};
}

Value buyPoint(const Court& court, const Value& minister, const Value&) {
    const auto left = court.pay(11010);
    if (!left) return tooPoor();
    return {{"AptitudePoint", minister.add("AptitudePoint", 1)}, {"GameGold", *left}};
}

Value allotPoints(const Court& court, const Value& minister, const Value& fields) {
    std::int64_t spent = 0;
    // The same bounds apply here and where the points are added, so a negative entry cannot win
    // points back. An AllotList of 2, 0, 1, 0 costs 3.
    for (const Value& points : fields["AllotList"].items()) spent += points.within(0, 99);
    if (spent > minister["AptitudePoint"].integer()) return tooPoor();
    minister.add("AptitudePoint", -spent);
    const Value changes = develop(court, minister, [&] {
        for (int type = 1; type <= 4; ++type)
            minister["Aptitude"][type].add("Base", fields["AllotList"][type].within(0, 99));
    });
    return with(changes, picked(minister, {"AptitudePoint"}));
}

Value recruit(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 13902, fields);
    // Only a reply that brings a minister under Extra changes the court.
    if (const Value minister = reply["Award"]["Extra"]) admit(court, minister);
    return reply;
}

Value recruitWithItem(Court& court, const Value& fields) {
    const Value award = court.fixedReply(13902)["Award"];
    // The item buys only the minister of the fixed reply, and only while the player does not have
    // him. Otherwise nothing is paid.
    const Value left = isSameId(award["ItemId"], fields["MinisterId"]) && !find(court, fields["MinisterId"])
                           ? pay(court, Value::list({ministerCfgMod().getTcMinisterGroup(award["ItemId"])["NeedItem"]}))
                           : Value();
    if (!left) return tooPoor();
    admit(court, award["Extra"]);
    return {{"Award", award}, {"RemainItemList", left}};
}

// Who has brought the recruited minister farthest. Whoever has him at court is among them.
Value rankOwners(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 13906, fields), players = reply["RankData"],
                own = find(court, fields["CfgId"]), role = court.block("TbRole");
    // Without the minister the player has no place among the owners, and the reply stays as it is.
    if (!own) return reply;
    const Value entry = picked(role, {"NickName", "SmallHeadId"});
    entry.merge({{"Rid", role["RoleGuid"]}, {"Score", own["FightPower"]}});
    players.push(entry);
    // The minus puts the highest score first. Among 900 and 700, a player with 800 comes second,
    // so the position can only be sought after sorting.
    sortBy(players, [](const Value& player) { return -player["Score"].integer(); });
    reply.merge({{"Rank", positionOf(players, {{"Rid", role["RoleGuid"]}})}, {"Score", own["FightPower"]}});
    return reply;
}

Value tellOfOwner(Court& court, const Value& fields) {
    const Value id = fields["CfgId"], own = find(court, id);
    // Live figures exist only for the player's own minister; any other question gets the fixed
    // reply.
    if (!own || !isSameId(fields["OtherRid"], court.block("TbRole")["RoleGuid"]))
        return fixedReplies::booked(court, 13907, fields);
    const Value group = ministerCfgMod().getTcMinisterGroup(id)["GroupId"];
    return with(picked(own, {"Lv", "FightPower"}),
        {{"StrengthenLv", court.block("TbMinisterGroupData")[group]["StrengthenLv"][id].integer()}});
}

Value examine(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 11211, fields);
    // Each award in this reply must bring a minister under Extra, as it is admitted without a
    // test.
    for (const Value& award : reply["AwardList"].items()) admit(court, award["Extra"]);
    return reply;
}

Value welcome(const Court& court, const Value& minister, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 11020, fields);
    // Kept on the minister too, so the account agrees with the reply from then on.
    minister.merge(picked(reply, {"HasFirstAward"}));
    return reply;
}

// The rules inside about get the minister whom MinisterId names, or the request is refused before
// them. The bare ones must do without him, as the player may not have him yet or may ask about
// another's.
const PracticeRule rules[] = {{11003, about<levelUp>}, {11004, about<rankUp>}, {11007, about<growOnce>},
    {11010, about<buyPoint>}, {11011, about<allotPoints>}, {11012, about<confer>}, {11013, about<learnOnce>},
    {11015, about<strengthen>}, {11016, about<raiseGuard>}, {11017, about<showGuard>}, {11020, about<welcome>},
    {11021, about<developAll>}, {11022, about<activateTalent>}, {11023, about<breakThrough>},
    {11030, about<raiseDestiny>}, {11031, about<awaken>}, {11032, about<showBefore>}, {11211, examine},
    {13902, recruit}, {13903, recruitWithItem}, {13906, rankOwners}, {13907, tellOfOwner}};
}
